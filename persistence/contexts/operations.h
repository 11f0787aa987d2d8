// What can be done with one kind of stored object. A context does it, and the services in front of it pass it on.
//
//     uslugi->Wczytaj(&lista, &filtr);
//     uslugi->Wczytaj(&lista, u"Nazwa like :0 order by Nazwa"_s, {wzorzec});
//     if (uslugi->Otworz(&firma, id) == woOK) ... uslugi->Zapisz(firma, {.Bledy = &bledy}); uslugi->Zwolnij(firma);
//
// Callers use the overloaded names. The virtual function behind each has a name of its own, so that overriding one
// hides no other.
#pragma once

#include "base/records/document_nouns.h"
#include "db/interfaces.h"
#include "services/interfaces/access.h"

class IQVObjSelectResult;
class TObiektBazowy;
class TPoleIntList;
class TPoleMaperaRelacjaDB;
class TQVBledyBazowe;
class TQVDaneFiltraBazowe;
class TQVMetaDok;

// Decides on each object that was read.
enum TDecyzjaWczytania { dwZachowaj, dwPrzerwij, dwPomin };
using TFunWczytaj = std::function<TDecyzjaWczytania(TObiekt& obiekt)>;

enum TDecyzjaOperacji { doNic, doZapisz, doUsun };
using TFunWykonajOperacje =
    std::function<TDecyzjaOperacji(TObiekt& obiekt, bool& przerwij, TObiektBazowy* param, TQVBledyBazowe* bledy)>;

using TProcUsun = std::function<void(const TPoleIntList& listaID, TPolaczenieLubNic transakcja)>;

// What every operation may be given besides its subject.
struct TOpcjeOperacji {
    TRef<IQVDBConnection> Transakcja{};  // the caller's, from DajTransakcje; none: one of the operation's own
    TQVBledyBazowe* Bledy = nullptr;     // with it a failed change is listed there, and the answer is false or 0
    TObiektBazowy* Param = nullptr;      // a control object
    TFunWczytaj FuncWczyt{};             // for loading and opening
};

enum TTrybRelacjiMasterDetail { ttrBezRelacji, ttrMaster, ttrDetail };

// Under which identifier an instance was asked for.
class IQVIdentyfikacja : public virtual IInterface {
public:
    static constexpr QUuid IID = "{6D1C0B7E-52A3-4F0D-9C64-1E8B7A30D5F2}"_guid;
    virtual QString GetIdentyfikacja() const = 0;
    virtual void SetIdentyfikacja(const QString& identyfikacja) = 0;
};

class IQVOperacjeBazowe : public virtual IQVDostep {
public:
    static constexpr QUuid IID = "{A4E27C19-8B56-4D3A-B1F0-73C95D2E6084}"_guid;

    // The given connection, or a new one with savepoints. Prefer TTransakcja to starting the level here.
    virtual TRef<IQVDBConnection> DajTransakcje(TPolaczenieLubNic transakcja = {},
        TQVTransIsolationLevel poziomIzolacji = QVTILReadCommited, bool startujTransakcje = false) = 0;
    virtual TDateTime DajBiezacyCzas() = 0;
};

// Named locks that all stations see. One that is held answers false at once.
class IQVBlokadyZasobow : public virtual IInterface {
public:
    virtual bool ZablokujZasob(int id) = 0;
    virtual bool ZablokujZasob(const QString& identBlokady) = 0;
    virtual void OdblokujZasob(int id) = 0;
    virtual void OdblokujZasob(const QString& identBlokady) = 0;
    virtual bool ZablokujZasoby(const TPoleIntList& listaID) = 0;  // all or none
    virtual void OdblokujZasoby(const TPoleIntList& listaID) = 0;
    virtual bool Zablokowano(int id) = 0;
    virtual bool Zablokowano(const QString& identBlokady) = 0;
};

class IQVKontekstBazowy : public virtual IQVOperacjeBazowe {
public:
    static constexpr QUuid IID = "{3F90D6B2-17CE-4A85-8E2D-C05B49A1F763}"_guid;
    virtual QString DajIdentKontekstu() const = 0;
};

class IQVKontekstBazowyEx : public virtual IQVOperacjeBazowe {
public:
    static constexpr QUuid IID = "{C85A3E40-9D21-47B6-A7F3-2B6E08D14C9A}"_guid;
    virtual TRef<IQVDatabase> DajBazeDanych() = 0;
    virtual void UstawBazeDanych(const TRef<IQVDatabase>& baza) = 0;  // throws if another database is set
    virtual TTrybRelacjiMasterDetail GetTrybRelacjiMasterDetail() const = 0;
    virtual void SetTrybRelacjiMasterDetail(TTrybRelacjiMasterDetail tryb) = 0;
    virtual bool PolaczenieTejBazy(TPolaczenieLubNic polaczenie) = 0;
};

// Fields are numbers or paths. A query is one of the object query language, with the values of :0, :1 and so on.
// An empty list of identifiers, also as a filter's ListaID, changes and locks nothing.
class IQVOperacje : public virtual IQVOperacjeBazowe, public virtual IQVBlokadyZasobow {
public:
    static constexpr QUuid IID = "{8702E4DF-C489-4DEB-BD3C-24D17047F43D}"_guid;
    using TOpcje = const TOpcjeOperacji&;

    // ---- Loading into an object, a list of objects, a list of numbers or texts (the first column), or nothing.
    // The answer is whether a row was found. Without a filter an object is loaded by its own identifier.
    bool Wczytaj(TObiektBazowy* co, TQVDaneFiltraBazowe* filtr = nullptr, TOpcje opcje = {}) {
        return WczytajWgFiltra(co, filtr, opcje);
    }
    bool Wczytaj(TObiektBazowy* co, std::same_as<int> auto id, TStale ktoreKolumny = {}, TOpcje opcje = {}) {
        return WczytajWgKlucza(co, id, ktoreKolumny, opcje);
    }
    bool Wczytaj(TObiektBazowy* co, const QString& zapytanie, TWartosciSQL parametry = {}, TOpcje opcje = {}) {
        return WczytajWgZapytania(co, zapytanie, parametry, opcje);
    }
    TRef<IQVObjSelectResult> Wczytaj(const QString& zapytanie, TWartosciSQL parametry = {}, TOpcje opcje = {});
    bool WczytajWgPol(TObiektBazowy* co, TStale polaFiltra, TStale wartosci, TOpcje opcje = {});

    // ---- Writing. An object or a list is saved with its details, whole or not at all.
    virtual bool Zapisz(TObiektBazowy& co, TOpcje opcje = {}) = 0;
    virtual int Wstaw(TStale pola, TWartosciSQL wartosci, TOpcje opcje = {}) = 0;  // the new key, or 0
    int Aktualizuj(TStale pola, TWartosciSQL wartosci, TQVDaneFiltraBazowe& filtr, TOpcje opcje = {}) {
        return AktualizujWgFiltra(pola, wartosci, filtr, opcje);  // the number of rows
    }
    int Aktualizuj(TStale pola, TWartosciSQL wartosci, int id, TOpcje opcje = {}) {
        return AktualizujWgKlucza(pola, wartosci, id, opcje);
    }
    int Aktualizuj(
        TStale pola, TWartosciSQL wartosci, const QString& zapytanie, TWartosciSQL parametry = {}, TOpcje opcje = {}) {
        return AktualizujWgZapytania(pola, wartosci, zapytanie, parametry, opcje);
    }

    // ---- Deleting, with the details. Only the form with a query lets an error of the database pass.
    bool Usun(TQVDaneFiltraBazowe& filtr, TOpcje opcje = {}) { return UsunWgFiltra(filtr, opcje); }
    bool Usun(int id, TOpcje opcje = {});
    bool Usun(const TPoleIntList& listaID, TOpcje opcje = {});
    bool Usun(const QString& zapytanie, TWartosciSQL parametry = {}, TOpcje opcje = {}) {
        return UsunWgZapytania(zapytanie, parametry, opcje);
    }
    bool UsunWgPol(TStale polaFiltra, TStale wartosci, TOpcje opcje = {});  // an empty value is refused

    // ---- Opening for editing: what was loaded stays locked until Zwolnij.
    TWynikOtworz Otworz(TObiektBazowy* co, TQVDaneFiltraBazowe& filtr, TOpcje opcje = {}) {
        return OtworzWgFiltra(co, filtr, opcje);
    }
    TWynikOtworz Otworz(TObiektBazowy* co, const QString& zapytanie, TWartosciSQL parametry = {}, TOpcje opcje = {}) {
        return OtworzWgZapytania(co, zapytanie, parametry, opcje);
    }
    TWynikOtworz Otworz(TObiektBazowy* co, std::same_as<int> auto id, TOpcje opcje = {}) {
        return OtworzWgKlucza(co, id, opcje);
    }
    TWynikOtworz Otworz(TObiektBazowy* co, const TPoleIntList& listaID, TOpcje opcje = {}) {
        return OtworzWgKluczy(co, listaID, opcje);
    }
    virtual TWynikOtworz OtworzWgPol(TObiektBazowy* co, TStale polaFiltra, TStale wartosci, TOpcje opcje = {}) = 0;
    void Zwolnij(const TObiektBazowy& co) { ZwolnijObiekt(co); }  // also a list of objects or of identifiers
    void Zwolnij(int id) { ZwolnijKlucz(id); }

    // For each object that the filter selects, in one transaction.
    virtual bool WykonajOperacjeDla(
        const TFunWykonajOperacje& operacja, TQVDaneFiltraBazowe& filtr, bool blokujZasob, TOpcje opcje = {}) = 0;
    virtual bool WykonajMetode(const QString& nazwa, TWartosciSQL parametry = {}) = 0;  // false: there is none

    // ---- The kind of object. The classes may be none.
    virtual TQVMetaDok& DajMetaDok() = 0;
    virtual const TKlasa* TypObiektu() = 0;
    virtual const TKlasa* TypListyObiektow() = 0;
    virtual const TKlasa* TypDaneFiltra() = 0;
    virtual TQVDaneFiltraBazowe& DaneFiltra() = 0;  // the context's own
    virtual TQVDaneFiltraBazowe& DaneFiltraPuste() = 0;
    std::unique_ptr<TQVDaneFiltraBazowe> NoweDaneFiltra();

    // ---- Behind the overloaded names.
    virtual bool WczytajWgFiltra(TObiektBazowy* co, TQVDaneFiltraBazowe* filtr, TOpcje) = 0;
    virtual bool WczytajWgKlucza(TObiektBazowy* co, int id, TStale ktoreKolumny, TOpcje) = 0;
    virtual bool WczytajWgZapytania(TObiektBazowy* co, const QString& zapytanie, TWartosciSQL parametry, TOpcje) = 0;
    virtual TRef<IQVObjSelectResult> WczytajWynik(const QString& zapytanie, TWartosciSQL parametry, TOpcje) = 0;
    virtual int AktualizujWgFiltra(TStale pola, TWartosciSQL wartosci, TQVDaneFiltraBazowe& filtr, TOpcje) = 0;
    virtual int AktualizujWgKlucza(TStale pola, TWartosciSQL wartosci, int id, TOpcje) = 0;
    virtual int AktualizujWgZapytania(
        TStale pola, TWartosciSQL wartosci, const QString& zapytanie, TWartosciSQL parametry, TOpcje) = 0;
    virtual bool UsunWgFiltra(TQVDaneFiltraBazowe& filtr, TOpcje) = 0;
    virtual bool UsunWgZapytania(const QString& zapytanie, TWartosciSQL parametry, TOpcje) = 0;
    virtual TWynikOtworz OtworzWgFiltra(TObiektBazowy* co, TQVDaneFiltraBazowe& filtr, TOpcje) = 0;
    virtual TWynikOtworz OtworzWgZapytania(
        TObiektBazowy* co, const QString& zapytanie, TWartosciSQL parametry, TOpcje) = 0;
    virtual TWynikOtworz OtworzWgKlucza(TObiektBazowy* co, int id, TOpcje) = 0;
    virtual TWynikOtworz OtworzWgKluczy(TObiektBazowy* co, const TPoleIntList& listaID, TOpcje) = 0;
    virtual void ZwolnijObiekt(const TObiektBazowy& co) = 0;
    virtual void ZwolnijKlucz(int id) = 0;
};

// A context's own interface derives from this one virtually.
class IQVKontekst : public virtual IQVOperacje {
public:
    static constexpr QUuid IID = "{52B7F8A6-E03D-4C19-95AB-6D74C2E18F30}"_guid;

    // Deletes the master's stored details that the list no longer holds, or gives their identifiers to `procUsun`.
    virtual void UsunBrakujaceRekordy(const TObiektBazowy& co, const TPoleMaperaRelacjaDB& relacja, int idMastera,
        TPolaczenieLubNic transakcja, const TProcUsun& procUsun = {}) = 0;
    virtual const TKlasa& DajKlaseObiektuSterKontekstu(TTypOperSterKonteksty typ) = 0;
};
