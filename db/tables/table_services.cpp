/*
 * Carries out the opening, closing, cloning and ranges of table data sets, through the virtual
 * methods of a service object or the free functions that do the work for TQVMSSQLDataSet. The
 * service methods take the general TTabelaBazy, and those that need the SQL Server type cast it in
 * TabelaMS, which throws for another type. Opening and cloning turn an Exception into a recorded
 * message with false or null, so callers must check the result. Tables of a group are cloned first
 * and linked afterwards, and ZwolnijGrupeTablic detaches each one before destroying it.
 */
#include "db/tables/table_services.h"
#include "base/core/user_port.h"
#include "base/records/error_reporting.h"
#include "base/system/process.h"
#include "db/sql_dialect.h"
#include "db/tables/mssql_data_set.h"
#include "services/work_mode.h"
#include <QScopeGuard>

static TQVMSSQLDataSet& TabelaMS(TTabelaBazy& tablica) {
    auto* tabela = dynamic_cast<TQVMSSQLDataSet*>(&tablica);
    if (!tabela) throw EInvalidCast(Format(u"tabela %s nie jest typu TQVMSSQLDataSet", {tablica.TableName}));
    return *tabela;
}

static void SprawdzZamykana(const TTabelaBazy& tablica) {
    if (tablica.Edytowana())
        ZglosBladFmt(
            u"Próba zamknięcia uchwytu DataSet %s będącego w trybie %d", {tablica.TableName, int(tablica.State())});
}

void TUslugiTablic::ZamkniecieTablicy(TTabelaBazy& tablica) {
    SprawdzZamykana(tablica);
    tablica.Close();
}

void TUslugiTablic::ZwolnijGrupeTablic(TGrupaTablic& grupa) {
    for (std::unique_ptr<TTabelaBazy>& tablica : grupa) {
        // A clone that failed is a null entry in its group.
        if (!tablica) continue;
        ZwolnijTabMaster(*tablica);
        // Cleared before Close, so that closing cannot call a handler whose captured objects may
        // be gone.
        tablica->OnFilterRecord = {};
        tablica->Close();
        tablica.reset();
    }
    grupa.clear();
}

// Accepts an array of variants with at least two elements, the type and then the value, as
// PakujParam makes it. On false `typ` keeps what it had.
bool TUslugiTablic::RozpakujParam(const TVariant& parametr, TVariant& wartosc, int& typ) {
    if (int(parametr.Typ()) != int(varArray) + int(varVariant) || parametr.JakoTablica().size() < 2) {
        wartosc = {};
        return false;
    }
    typ = parametr.JakoTablica()[0].JakoInteger();
    wartosc = TVariant(parametr.JakoTablica()[1]);
    return true;
}

// ---- SQL Server

TUslugiTablicMSBazowe::TUslugiTablicMSBazowe() : TUslugiTablic(Utworz<TSQLWgBazyMSSQL>()) {}

QString TUslugiTablicMSBazowe::DajNazweTablicy(TTabelaBazy& tablica) { return TabelaMS(tablica).NazwaTablicy(); }
void TUslugiTablicMSBazowe::OdswiezTablice(TTabelaBazy& tablica) { OdswiezTabeleMS(TabelaMS(tablica)); }
void TUslugiTablicMSBazowe::OdswiezRekord(TTabelaBazy& tablica) { TabelaMS(tablica).OdswiezRekord(); }
QString TUslugiTablicMSBazowe::DajIndeksTab(TTabelaBazy& tablica) { return DajSortowanieTabeliMS(TabelaMS(tablica)); }
bool TUslugiTablicMSBazowe::DajSortuj(TTabelaBazy& tablica) { return TabelaMS(tablica).Sortuj; }
void TUslugiTablicMSBazowe::UstawSortuj(TTabelaBazy& tablica, bool sortuj) { TabelaMS(tablica).Sortuj = sortuj; }
void TUslugiTablicMSBazowe::ZwolnijTabMaster(TTabelaBazy& tablica) { tablica.SetMasterSource(nullptr); }

bool TUslugiTablicMSBazowe::OtwarcieTablicy(TTabelaBazy& tablica, bool naprawa, bool komunikaty) {
    return OtworzTabeleMS(TabelaMS(tablica), naprawa, komunikaty);
}

void TUslugiTablicMSBazowe::ZamkniecieTablicy(TTabelaBazy& tablica) {
    auto* tabela = dynamic_cast<TQVMSSQLDataSet*>(&tablica);
    // TabelaMS would throw here; a table of another type is closed the plain way instead.
    if (!tabela) return TUslugiTablic::ZamkniecieTablicy(tablica);
    SprawdzZamykana(tablica);
    tabela->ZamknijZPrywatnymi();
}

void TUslugiTablicMSBazowe::OdswiezWszystkie(TTabelaBazy& tablica) {
    if (tablica.Active()) tablica.Refresh();
}

void TUslugiTablicMSBazowe::UstawZakres(
    TTabelaBazy& tablica, TStale poczatek, const QString& filtr, const QString& indeks, TStale koniec) {
    UstawZakresTabeliMS(TabelaMS(tablica), poczatek, filtr, indeks, koniec);
}

std::unique_ptr<TTabelaBazy> TUslugiTablicMSBazowe::KlonujTablice(TTabelaBazy& tablica, bool otworz) {
    return KlonujTabeleMS(TabelaMS(tablica), otworz);
}

TGrupaTablic TUslugiTablicMSBazowe::KlonujGrupeTablic(const std::vector<TTabelaBazy*>& grupa, bool otworz) {
    TGrupaTablic klony;
    // All clones are made before any is linked, since a detail may stand before its master in the
    // group. A failed one stays as null, so klony[nr] keeps matching grupa[nr].
    for (TTabelaBazy* tablica : grupa)
        klony.push_back(KlonujTablice(*tablica, otworz));
    for (size_t nr = 0; nr < grupa.size(); ++nr) {
        const auto master = std::ranges::find(grupa, grupa[nr]->MasterSource());
        // A master outside the group is not taken over: the clone is left without one.
        if (master == grupa.end() || !klony[nr]) continue;
        klony[nr]->SetMasterSource(klony[master - grupa.begin()].get());
        // The clone was opened before it had a master, so its rows must be read again.
        OdswiezWszystkie(*klony[nr]);
    }
    return klony;
}

QString DajSortowanieTabeliMS(const TQVMSSQLDataSet& tabela) { return tabela.Sortowanie(); }

void UstawZakresTabeliMS(
    TQVMSSQLDataSet& tabela, TStale dolne, const QString& filtr, const QString& indeks, TStale gorne) {
    tabela.UstawZakres(dolne, filtr, indeks.isEmpty() ? QString(tabela.Sortowanie()) : indeks, gorne);
}

void OdswiezTabeleMS(TQVMSSQLDataSet& tabela) {
    if (tabela.Active()) tabela.Refresh();
}

// Copies settings, but no rows, handlers or master; KlonujGrupeTablic sets the master.
std::unique_ptr<TQVMSSQLDataSet> KlonujTabeleMS(const TQVMSSQLDataSet& tabela, bool otworz) {
    try {
        auto klon = std::make_unique<TQVMSSQLDataSet>();
        klon->SetConnection(tabela.Connection());
        klon->SetSourceConnection(tabela.SourceConnection());
        klon->SetProtectedEdit(tabela.ProtectedEdit());
        klon->TableName = tabela.TableName;
        klon->SQL = tabela.SQL;
        klon->Params = tabela.Params;
        klon->KeyFields = tabela.KeyFields;
        klon->Options = tabela.Options;
        klon->MasterFields = tabela.MasterFields;
        klon->DetailFields = tabela.DetailFields;
        klon->Zasady = {tabela.Zasady.TworzIdentity, tabela.Zasady.PokazujKomunikaty};
        klon->Sortuj = tabela.Sortuj;
        klon->SetSortowanie(tabela.Sortowanie());
        klon->SetWzorzec(tabela.Wzorzec());
        klon->Restrukturyzuj = false;
        if (otworz) klon->Open();
        return klon;
    } catch (const Exception& blad) {
        ZapiszWyjatekFmt(u"Błąd podczas klonowania tabeli %s:\r%s", {tabela.TableName, blad.Message}, /*pokaz=*/true);
        return nullptr;
    }
}

bool OtworzTabeleMS(TQVMSSQLDataSet& tabela, bool przebuduj, bool pokaz) {
    // Progress and a shown error need both the caller's wish and the main thread; otherwise the
    // error is only recorded.
    const bool widac = pokaz && JestWatekGlowny();
    std::optional<TPostep> postep;
    if (widac) postep.emplace(Format(u"Trwa otwieranie tabeli: %s", {tabela.TableName}));
    // Runs after success and failure alike, so the flag does not outlast this opening.
    const auto naKoniec = qScopeGuard([&] { tabela.Restrukturyzuj = false; });
    try {
        // Checked inside the try, so a missing pattern gives false and a message like other
        // failures.
        if (!tabela.Wzorzec()) ZglosBlad(u"brak wzorca tabeli"_s);
        if (!tabela.Connection()) ZglosBlad(u"brak połączenia"_s);
        tabela.Close();
        tabela.Restrukturyzuj = !tabela.BylaRestrukturyzacja;
        tabela.Zasady.PokazujKomunikaty = pokaz;
        tabela.Open();
        // Rebuilding needs the caller's wish and ZaznaczonoNaprawaTablic(). The table is closed
        // around it and opened again to read the result.
        if (przebuduj && ZaznaczonoNaprawaTablic()) {
            tabela.Close();
            PrzebudujTablice(*tabela.Connection(), tabela.TableName, /*pokazBlad=*/false, /*pominZablokowana=*/false);
            tabela.Open();
        }
        return true;
    } catch (const Exception& blad) {
        ZapiszWyjatekFmt(u"Błąd otwarcia tabeli %s: %s", {tabela.TableName, blad.Message}, widac);
        return false;
    }
}
