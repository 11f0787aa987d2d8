// The steps of work with table data sets that differ between servers, and the dialect of SQL. A pool has one.
#pragma once

#include "db/interfaces.h"
#include <optional>

class TQVMSSQLDataSet;
class TTabelaBazy;

using TGrupaTablic = std::vector<std::unique_ptr<TTabelaBazy>>;

class TUslugiTablic {
public:
    virtual ~TUslugiTablic() = default;

    virtual QString DajNazweTablicy(TTabelaBazy& tablica) = 0;
    virtual bool OtwarcieTablicy(TTabelaBazy& tablica, bool naprawa, bool komunikaty) = 0;
    virtual void ZamkniecieTablicy(TTabelaBazy& tablica);  // an error while a record is being edited
    virtual void OdswiezTablice(TTabelaBazy& tablica) = 0;
    virtual void OdswiezRekord(TTabelaBazy& tablica) = 0;
    virtual void OdswiezWszystkie(TTabelaBazy& tablica) = 0;
    virtual void UstawZakres(
        TTabelaBazy& tablica, TStale poczatek, const QString& filtr, const QString& indeks, TStale koniec) = 0;
    virtual QString DajIndeksTab(TTabelaBazy& tablica) = 0;
    virtual int DajRozmiarPola(const TKolumnaBazy& pole) { return pole.Rozmiar; }
    virtual bool DajSortuj(TTabelaBazy& tablica) = 0;
    virtual void UstawSortuj(TTabelaBazy& tablica, bool sortuj) = 0;

    virtual std::unique_ptr<TTabelaBazy> KlonujTablice(TTabelaBazy& tablica, bool otworz) = 0;  // none after a failure
    // Masters and details inside the group are linked in the same way among the clones.
    virtual TGrupaTablic KlonujGrupeTablic(const std::vector<TTabelaBazy*>& grupa, bool otworz) = 0;
    virtual void ZwolnijGrupeTablic(TGrupaTablic& grupa);
    virtual void ZwolnijTabMaster(TTabelaBazy& tablica) = 0;
    virtual TRef<ISQLWgBazy> SQLWgBazy() const { return FSQLWgBazy; }

    static TVariant PakujParam(const TVariant& wartosc, int typ) { return TArrayOfVariant{typ, wartosc}; }
    static bool RozpakujParam(const TVariant& parametr, TVariant& wartosc, int& typ);  // false clears the value

protected:
    explicit TUslugiTablic(TRef<ISQLWgBazy> dialekt) : FSQLWgBazy(std::move(dialekt)) {}

private:
    const TRef<ISQLWgBazy> FSQLWgBazy;
};

// For tables that are a TQVMSSQLDataSet.
class TUslugiTablicMSBazowe : public TUslugiTablic {
public:
    TUslugiTablicMSBazowe();

    QString DajNazweTablicy(TTabelaBazy& tablica) override;
    bool OtwarcieTablicy(TTabelaBazy& tablica, bool naprawa, bool komunikaty) override;
    void ZamkniecieTablicy(TTabelaBazy& tablica) override;
    void OdswiezTablice(TTabelaBazy& tablica) override;
    void OdswiezRekord(TTabelaBazy& tablica) override;
    void OdswiezWszystkie(TTabelaBazy& tablica) override;
    void UstawZakres(
        TTabelaBazy& tablica, TStale poczatek, const QString& filtr, const QString& indeks, TStale koniec) override;
    QString DajIndeksTab(TTabelaBazy& tablica) override;
    bool DajSortuj(TTabelaBazy& tablica) override;
    void UstawSortuj(TTabelaBazy& tablica, bool sortuj) override;
    std::unique_ptr<TTabelaBazy> KlonujTablice(TTabelaBazy& tablica, bool otworz) override;
    TGrupaTablic KlonujGrupeTablic(const std::vector<TTabelaBazy*>& grupa, bool otworz) override;
    void ZwolnijTabMaster(TTabelaBazy& tablica) override;
};

QString DajSortowanieTabeliMS(const TQVMSSQLDataSet& tabela);
void UstawZakresTabeliMS(  // an empty `indeks` means the current order
    TQVMSSQLDataSet& tabela, TStale dolne, const QString& filtr, const QString& indeks, TStale gorne);
void OdswiezTabeleMS(TQVMSSQLDataSet& tabela);

// These two report a failure, and answer none or false.
std::unique_ptr<TQVMSSQLDataSet> KlonujTabeleMS(const TQVMSSQLDataSet& tabela, bool otworz);
bool OtworzTabeleMS(TQVMSSQLDataSet& tabela, bool przebuduj, bool pokaz);
