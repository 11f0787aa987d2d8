// A table of SQL Server that keeps itself in line with its template, sorts by indexes, reads ranges of keys and locks
// the record that is being edited.
#pragma once

#include "db/schema/restructuring.h"
#include "db/tables/table.h"
#include <optional>

class IQVDataSetInfo : public virtual IInterface {
public:
    static constexpr QUuid IID = "{76483818-80CB-4279-B06E-783A46C9B594}"_guid;
    virtual int LiczbaRekordow(bool odswiez) = 0;
    virtual QString NazwaTablicy() const = 0;
    virtual void ZastosujZmiany(const TListaZmianPol& pola, const TListaZmianInd& indeksy) = 0;
};

// What the data links get with deKrokTabeli. The second of a pair comes also when the step fails.
enum TKrokTabeli : quint8 {
    ktPrzedUsunieciem,
    ktPoUsunieciu,
    ktPrzedWstawieniem,
    ktPrzedZapisem,
    ktPoZapisie,
    ktPrzedOdswiezeniemRekordu,
    ktPoOdswiezeniuRekordu,
    ktPrzedEdycja,
    ktPoAnulowaniu,
    ktPrzedZakladka,
    ktPoZakladce,
    ktPrzedLocate,
    ktPoLocate,
    ktPrzedRecNo,
    ktPoRecNo,
    ktPoOdswiezeniu,
};

class TQVMSSQLDataSet : public TTabelaBazy, public IQVDataSetInfo, public TNieliczony {
public:
    TQVMSSQLDataSet();
    ~TQVMSSQLDataSet() override;

    // ---- The structure.
    const TWzorzecTablicy* Wzorzec() const { return FWzorzec ? &*FWzorzec : nullptr; }
    void SetWzorzec(const TWzorzecTablicy* wzorzec);  // keeps a copy, and switches Restrukturyzuj on

    bool Restrukturyzuj = false;  // the next opening checks the table, once for each template
    bool BylaRestrukturyzacja = false;
    bool UseRestructConnection = false;  // even when the table's own connection is idle
    TZasadyRestrukturyzacji Zasady{.PokazujKomunikaty = true};

    const std::vector<TFieldDef>& FieldDefs() const { return FDBFieldDefs; }  // as last read from the server
    const std::vector<TIndexDef>& IndexDefs() const { return FIndexDefs; }
    void OdswiezFieldDefs();  // this one and the next only while it is closed
    void SprawdzTablice();
    void OtworzTablice();
    void UsunTablice();
    void ZastosujZmiany(const TListaZmianPol& pola, const TListaZmianInd& indeksy) override;
    QString NazwaTablicy() const override { return TableName; }

    // ---- Connections.
    TPolaczenieBazy* SourceConnection() const { return FZrodlo.Connection(); }
    void SetSourceConnection(TPolaczenieBazy* polaczenie);
    void UstawParamDomyslne(TPolaczenieBazy* polaczenie, const TWzorzecTablicy* wzorzec);
    void UstawParamDlaTransakcji(TPolaczenieBazy* polaczenie);

    bool ClosePrivateConnection = true;  // the private ones end with each opening and closing
    void ZamknijPrywatnePolaczenie();
    void ZamknijZPrywatnymi();  // closes, whatever ClosePrivateConnection says

    // A record that another station is editing is an EQVDBError with kbRekordZablokowany. Needs SourceConnection.
    bool ProtectedEdit() const { return FProtectedEdit; }
    void SetProtectedEdit(bool chron);
    void OdblokujRekord();

    // ---- Order and ranges.
    bool Sortuj = true;  // Sortowanie is applied at each opening
    const QString& Sortowanie() const { return FSortowanie; }
    void SetSortowanie(const QString& sortowanie);  // the name of an index, or a list of fields
    QString DajSortowanie() const;                  // what the SQL is sorted by; "NULL" for nothing

    TZdarzenie<void(TQVMSSQLDataSet& tabela, QString& sql)> OnUstawZakres;
    void UstawZakres(TStale dolne, const QString& filtr, const QString& indeks, TStale gorne);

    // ---- Records.
    int LiczbaRekordow(bool odswiez) override;
    void OdswiezRekord();  // one that is gone is no error
    void RefreshRecord() override;
    void SetRecNo(int nr) override;
    bool Locate(const QString& pola, const TArrayOfVariant& wartosci, bool bezWielkosciLiter = false) override;

    TBookmark GetBookmark() const;  // the value of the key, or else the place of the record
    void GotoBookmark(const TBookmark& zakladka);
    bool BookmarkValid(const TBookmark& zakladka);
    static int CompareBookmarks(const TBookmark& pierwsza, const TBookmark& druga);

    TZdarzenie<void(TQVMSSQLDataSet& tabela)> OnAddCalcFields;  // the place for DodajPoleCalc
    void DodajPoleCalc(const QString& nazwa, TTypPolaBazy typ, int rozmiar = 0);
    QString DisplayFormat(QStringView pole) const;  // empty: the usual one of its type

private:
    // Forgets a connection that ends.
    class TZrodlo final : public TKlientPolaczenia {
        void OpuscSesje() noexcept override {}
    };

    void DoBeforeOpen() override;
    void DoAfterOpen() override;
    void DoAfterClose() override;
    void DoBeforeEdit() override;
    void DoBeforeInsert() override { DataEvent(deKrokTabeli, ktPrzedWstawieniem); }
    void DoBeforePost() override { OdblokujIPowiadom(ktPrzedZapisem); }
    void DoAfterPost() override { DataEvent(deKrokTabeli, ktPoZapisie); }
    void DoAfterCancel() override { OdblokujIPowiadom(ktPoAnulowaniu); }
    void DoBeforeDelete() override { OdblokujIPowiadom(ktPrzedUsunieciem); }
    void DoAfterDelete() override { OdblokujIPowiadom(ktPoUsunieciu); }
    void DoAfterRefresh() override { DataEvent(deKrokTabeli, ktPoOdswiezeniu); }
    void DodajPolaWyliczane() override;
    QStringList KluczGlowny() const override;
    void WDostepieDoRekordu(const std::function<void()>& krok) override;

    void OdblokujIPowiadom(TKrokTabeli krok);
    void ZPowiadomieniem(TKrokTabeli przed, const std::function<void()>& krok);
    void SprawdzZamkniecie() const;
    void NaPolaczeniuRestrukturyzacji(bool zawszePrywatne, const std::function<void(TPolaczenieBazy&)>& praca);
    void ZablokujRekord();
    QString WarunekBlokady() const;
    const std::vector<TIndexDef>& IndeksySortowania() const { return FWzorzec ? FWzorzec->IndexDefs : FIndexDefs; }
    void ZastosujSortowanie();
    QString ZapytanieZakresu(TStale dolne, const QString& filtr, const QString& indeks, TStale gorne) const;

    std::optional<TWzorzecTablicy> FWzorzec;
    std::vector<TFieldDef> FDBFieldDefs;
    std::vector<TIndexDef> FIndexDefs;
    std::vector<TKolumnaBazy> FPolaCalc;
    TZrodlo FZrodlo;
    TPolaczenieBazy FProtEditConnection;
    QString FSortowanie;
    int FBookmarkFieldIdx = -1;
    bool FProtectedEdit = false;
    bool FTrwaZmianaSQL = false;
};
