// What windows and commands call to work with one kind of object. It finds that kind's context and passes all on:
//
//     class TUslugiFirm : public TQVUslugi, public IUslugiFirm {  // IUslugiFirm : public virtual IQVUslugi
//         TOpisInterfejsu InterfejsOperacji() const override { return OpisInterfejsu<IBazaFirm>; }
//         void Przelicz() override { Kontekst<IBazaFirm>().Przelicz(); }
#pragma once

#include "persistence/facade/base_services.h"

// Adds to the operations of a context only what is needed to tell the user of a failure. The
// inheritance is virtual so that a class joining TQVUslugi with an interface of its own, such as
// IUslugiFirm above, has one shared base and the methods passed on serve both.
class IQVUslugi : public virtual IQVOperacje {
public:
    static constexpr QUuid IID = "{E468BBBF-5702-4244-98FE-C1EBA007E035}"_guid;
    virtual void PokazInfoWynikOtworz(TWynikOtworz wynik, int id) = 0;  // why opening has failed; 0: several objects
};

// Brings no methods, only an identifier of its own, so that a service can be asked for by this
// narrower role.
class IQVUslugiGUI : public virtual IQVUslugi {
public:
    static constexpr QUuid IID = "{2E65DF40-E444-419C-8B7B-9921950A080A}"_guid;
};

// Also only a role; what implements it is an IQVUslugiGUI as well.
class IQVUslugiEdycyjne : public virtual IQVUslugiGUI {
public:
    static constexpr QUuid IID = "{C4C0FBEB-6C2B-4B3E-90CF-45D93BF3BB2C}"_guid;
};

// A subclass has to name the interface of its context and then has the whole set of operations.
// Methods of its own reach the context through Kontekst. The context is shared state of the calls:
// filter and locks used through one method are those seen by the next.
class TQVUslugi : public TQVUslugiCW, public virtual IQVUslugi {
public:
    using TQVUslugiCW::TQVUslugiCW;

    void PokazInfoWynikOtworz(TWynikOtworz wynik, int id) override;
    virtual const TKlasa* DajKlaseSterKontekstu(QStringView nazwaKlasy);  // a control class, or one of the context's
    // Not passed on: it answers false without looking for a context, whatever the name. A subclass
    // that can be called by name has to override it.
    bool WykonajMetode(const QString&, TWartosciSQL = {}) override { return false; }
    // Replaces the context for the calls that follow, until the service goes back to the pool. An
    // empty reference drops the present one, and the next call looks it up anew.
    virtual void UstawOperacje(TRef<IQVOperacje> operacje) { FQVOperacje = std::move(operacje); }

    // ---- Passed on.
    TRef<IQVDBConnection> DajTransakcje(TPolaczenieLubNic transakcja = {},
        TQVTransIsolationLevel poziomIzolacji = QVTILReadCommited, bool startujTransakcje = false) override;
    // Takes the time from the context in place of the order of sources in the base class, so
    // without a context it is an error. DajBiezacaDate of the base calls this one and follows the
    // same clock.
    TDateTime DajBiezacyCzas() override { return DajOperacje().DajBiezacyCzas(); }

    bool WczytajWgFiltra(TObiektBazowy* co, TQVDaneFiltraBazowe* filtr, TOpcje opcje) override;
    bool WczytajWgKlucza(TObiektBazowy* co, int id, TStale ktoreKolumny, TOpcje opcje) override;
    bool WczytajWgZapytania(TObiektBazowy* co, const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) override;
    TRef<IQVObjSelectResult> WczytajWynik(const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) override;
    bool Zapisz(TObiektBazowy& co, TOpcje opcje = {}) override { return DajOperacje().Zapisz(co, opcje); }
    int Wstaw(TStale pola, TWartosciSQL wartosci, TOpcje opcje = {}) override;
    int AktualizujWgFiltra(TStale pola, TWartosciSQL wartosci, TQVDaneFiltraBazowe& filtr, TOpcje opcje) override;
    int AktualizujWgKlucza(TStale pola, TWartosciSQL wartosci, int id, TOpcje opcje) override;
    int AktualizujWgZapytania(
        TStale pola, TWartosciSQL wartosci, const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) override;
    bool UsunWgFiltra(TQVDaneFiltraBazowe& filtr, TOpcje opcje) override { return DajOperacje().Usun(filtr, opcje); }
    bool UsunWgZapytania(const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) override;

    TWynikOtworz OtworzWgFiltra(TObiektBazowy* co, TQVDaneFiltraBazowe& filtr, TOpcje opcje) override;
    TWynikOtworz OtworzWgZapytania(
        TObiektBazowy* co, const QString& zapytanie, TWartosciSQL parametry, TOpcje opcje) override;
    TWynikOtworz OtworzWgKlucza(TObiektBazowy* co, int id, TOpcje opcje) override;
    TWynikOtworz OtworzWgKluczy(TObiektBazowy* co, const TPoleIntList& listaID, TOpcje opcje) override;
    TWynikOtworz OtworzWgPol(TObiektBazowy* co, TStale polaFiltra, TStale wartosci, TOpcje opcje = {}) override;
    void ZwolnijObiekt(const TObiektBazowy& co) override { DajOperacje().Zwolnij(co); }
    void ZwolnijKlucz(int id) override { DajOperacje().Zwolnij(id); }
    bool WykonajOperacjeDla(
        const TFunWykonajOperacje& operacja, TQVDaneFiltraBazowe& filtr, bool blokujZasob, TOpcje opcje = {}) override;

    TQVMetaDok& DajMetaDok() override { return DajOperacje().DajMetaDok(); }
    // This and the next two may be null; DajKlaseSterKontekstu checks for it before it compares
    // names.
    const TKlasa* TypObiektu() override { return DajOperacje().TypObiektu(); }
    const TKlasa* TypListyObiektow() override { return DajOperacje().TypListyObiektow(); }
    const TKlasa* TypDaneFiltra() override { return DajOperacje().TypDaneFiltra(); }
    // The filter belongs to the context, not to the service. Do not hold the reference beyond
    // OddajDoPuli or UstawOperacje, which may let that context go.
    TQVDaneFiltraBazowe& DaneFiltra() override { return DajOperacje().DaneFiltra(); }
    TQVDaneFiltraBazowe& DaneFiltraPuste() override { return DajOperacje().DaneFiltraPuste(); }

    // Locks are passed on like the rest and the service keeps no list of them. What was locked by
    // number is unlocked by number, and what was locked by text by the same text.
    bool ZablokujZasob(int id) override { return DajOperacje().ZablokujZasob(id); }
    bool ZablokujZasob(const QString& identBlokady) override { return DajOperacje().ZablokujZasob(identBlokady); }
    void OdblokujZasob(int id) override { DajOperacje().OdblokujZasob(id); }
    void OdblokujZasob(const QString& identBlokady) override { DajOperacje().OdblokujZasob(identBlokady); }
    bool ZablokujZasoby(const TPoleIntList& listaID) override { return DajOperacje().ZablokujZasoby(listaID); }
    void OdblokujZasoby(const TPoleIntList& listaID) override { DajOperacje().OdblokujZasoby(listaID); }
    bool Zablokowano(int id) override { return DajOperacje().Zablokowano(id); }
    bool Zablokowano(const QString& identBlokady) override { return DajOperacje().Zablokowano(identBlokady); }

protected:
    // Used twice by DajOperacje: to see whether the service itself answers the interface, and
    // otherwise to look for the context.
    virtual TOpisInterfejsu InterfejsOperacji() const = 0;  // that of the context
    virtual IQVOperacje& DajOperacje();                     // an error when nobody answers it
    // The context must implement I, or the cast to a reference throws std::bad_cast; there is no
    // null to check. After UstawOperacje with another kind of context this is where the mismatch
    // shows.
    template<class I> I& Kontekst() { return dynamic_cast<I&>(DajOperacje()); }
    void OddajDoPuli() override;

private:
    // Empty until the first call that needs the context, and it stays empty when the service is
    // its own context.
    TRef<IQVOperacje> FQVOperacje;
};
