// What the handler and the windows do with closing records: TQVDostep::DajLubBlad<IUslugiZorvan>().
#pragma once

#include "closer/table/context.h"
#include "persistence/facade/services.h"

class IUslugiZorvan : public virtual IQVUslugi {
public:
    static constexpr QUuid IID = "{440864F6-2B3A-44D5-ABBC-0E72BB7FFC78}"_guid;

    // As in IBazaZorvan.
    virtual void UstawPrzetrminowawny(int idZorvan) = 0;
    virtual void UstawDoPrzetworzenia(int idZorvan) = 0;
    virtual int UstawPrzeterminowane() = 0;
    virtual int UsunPrzeterminowane() = 0;
    virtual void ZapiszDaneZamkniecia(const TZorvankniecieSADSklad& zamkniecie) = 0;
    virtual void DajSADyWchodzaceDoUzup(int idSADuUzup, TSADGuidTypIDLista& lista) = 0;

    virtual bool UsunWgId(int idZorvan, const QString& daneWyswietl) = 0;  // the log keeps that text
    virtual void WyswietlWpisy() = 0;  // without a display the user is told that there is no window

    // Many records at once, as in IBazaZorvan.
    virtual void UstawPrzetrminowawny(const std::vector<int>& wpisy) = 0;
    virtual void UstawDoPrzetworzenia(const std::vector<int>& wpisy) = 0;
    virtual bool UsunWgId(const std::vector<int>& wpisy, const QStringList& daneWyswietl) = 0;
};

// What a caller hears who asks for these services while there are none.
inline QString ModulNieOtwarty() {
    return u"Moduł Zorvan nie jest otwarty: aplikacja jeszcze go nie powitała, otwarcie się nie udało albo zakończono "
           "pracę (brak interfejsu %s)"_s;
}

class TUslugiZorvan : public TQVUslugi, public IUslugiZorvan {
public:
    using TQVUslugi::TQVUslugi;

    void UstawPrzetrminowawny(int idZorvan) override { Baza().UstawPrzetrminowawny(idZorvan); }
    void UstawDoPrzetworzenia(int idZorvan) override { Baza().UstawDoPrzetworzenia(idZorvan); }
    int UstawPrzeterminowane() override { return Baza().UstawPrzeterminowane(); }
    int UsunPrzeterminowane() override { return Baza().UsunPrzeterminowane(); }
    void ZapiszDaneZamkniecia(const TZorvankniecieSADSklad& zamkniecie) override;
    void DajSADyWchodzaceDoUzup(int idSADuUzup, TSADGuidTypIDLista& lista) override;
    bool UsunWgId(int idZorvan, const QString& daneWyswietl) override;
    void WyswietlWpisy() override;
    void UstawPrzetrminowawny(const std::vector<int>& wpisy) override { Baza().UstawPrzetrminowawny(wpisy); }
    void UstawDoPrzetworzenia(const std::vector<int>& wpisy) override { Baza().UstawDoPrzetworzenia(wpisy); }
    bool UsunWgId(const std::vector<int>& wpisy, const QStringList& daneWyswietl) override;

protected:
    TOpisInterfejsu InterfejsOperacji() const override { return OpisInterfejsu<IBazaZorvan>; }

private:
    IBazaZorvan& Baza() { return Kontekst<IBazaZorvan>(); }
};
