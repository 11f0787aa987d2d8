// All SQL on the table Zorvan. Loading gives rows of the view, TWidokZorvan, the newest first.
#pragma once

#include "persistence/contexts/context.h"

class TSADGuidTypIDLista;
class TZorvankniecieSADSklad;

constexpr int DniDoPrzeterminowania = 21;  // the other applications have so long to take a record over
constexpr int LataDoUsuniecia = 2;
constexpr int WpisowNaRaz = 500;  // in one statement

class IBazaZorvan : public virtual IQVKontekst {
public:
    static constexpr QUuid IID = "{57F30EF2-DA59-462A-B696-2DB60ED2E044}"_guid;

    virtual void UstawPrzetrminowawny(int idZorvan) = 0;
    virtual void UstawDoPrzetworzenia(int idZorvan) = 0;
    virtual int UstawPrzeterminowane() = 0;  // how many rows it has changed, as with the next one
    virtual int UsunPrzeterminowane() = 0;
    virtual void ZapiszDaneZamkniecia(const TZorvankniecieSADSklad& zamkniecie) = 0;
    virtual void DajSADyWchodzaceDoUzup(int idSADuUzup, TSADGuidTypIDLista& lista) = 0;  // from the host's own tables
    virtual bool UsunWgId(int idZorvan) = 0;

    // Many records with one statement, each as above. All of them or, after an error, none.
    virtual void UstawPrzetrminowawny(const std::vector<int>& wpisy) = 0;
    virtual void UstawDoPrzetworzenia(const std::vector<int>& wpisy) = 0;
    virtual bool UsunWgId(const std::vector<int>& wpisy) = 0;  // false, and all stay: some are not there any more
};

class TBazaZorvan : public TQVKontekst, public IBazaZorvan {
public:
    using TQVKontekst::TQVKontekst;

    void UstawPrzetrminowawny(int idZorvan) override;
    void UstawDoPrzetworzenia(int idZorvan) override;
    int UstawPrzeterminowane() override;
    int UsunPrzeterminowane() override;
    void ZapiszDaneZamkniecia(const TZorvankniecieSADSklad& zamkniecie) override;
    void DajSADyWchodzaceDoUzup(int idSADuUzup, TSADGuidTypIDLista& lista) override;
    bool UsunWgId(int idZorvan) override;
    void UstawPrzetrminowawny(const std::vector<int>& wpisy) override;
    void UstawDoPrzetworzenia(const std::vector<int>& wpisy) override;
    bool UsunWgId(const std::vector<int>& wpisy) override;

protected:
    QString IdentKontekstu() const override { return u"Zorvan"_s; }
    const TKlasa* DefTypObiekt() const override;
    const TKlasa* DefTypListyObiektow() const override;
    const TKlasa* DefTypFiltr() const override;
    void PoUtworzeniuMetaDok(TQVMetaDok& metaDok) override;
    TRef<IQVDataSetRO> OtworzZbiorWczytaj(IGenZapytSQL& zapytanie, TOpcje opcje) override;
    void WczytajDokZWidoku(TObiekt& obiekt, IQVDataSetRO& zbior, IGenZapytSQL& zapytanie, TOpcje opcje) override;

private:
    QString OpisZeZnacznikiem(const QString& opis);
    int WykonajNaWpisach(
        const QString& sql, TWartosciSQL wartosci, const std::vector<int>& wpisy, TPolaczenieLubNic transakcja = {});
};
