/*
 * Checks editing, locking, sorting, ranges, bookmarks, filters and master links of TQVMSSQLDataSet
 * against a SQLite database. Each test starts with table T opened through Uslugi, holding three
 * records stored by Insert and Post, with the cursor on the first; the expected ids follow from
 * those records. Some tests change the database behind the set's back or add a second connection,
 * to see what stale rows and locks do. Kolumna joins a column into one line, so an order or a
 * selection takes a single comparison.
 */
#include "db/login/opening.h"
#include "db/tables/mssql_data_set.h"
#include "db/tables/table_services.h"
#include "testing/db/connections.h"
#include "testing/db/stations.h"

namespace {

class Tabele : public TTestStacji {
protected:
    Tabele() {
        UstawPytanieORestrukturyzacje(false);
        UtworzBazeSQLite(Plik);
        Polacz(Polaczenie);
        Tabela.UstawParamDomyslne(&Polaczenie, &Wzorzec);
        EXPECT_TRUE(Uslugi.OtwarcieTablicy(Tabela, false, false)) << Log().toStdString();
        // Gives id 1 (B, 2 January), 2 (O'A, 13 January) and 3 (null, 3 January). By Kod the ids
        // run 3 1 2, by descending Dzien 2 3 1. The apostrophe tries the quoting of values.
        for (const auto& [kod, dzien] : {std::pair(u"B"_s, 2), {u"O'A"_s, 13}, {QString(), 3}}) {
            Tabela.Insert();
            Tabela.SetFieldValue(u"Kod", kod);
            Tabela.SetFieldValue(u"Dzien", EncodeDate(2024, 1, dzien));
            Tabela.Post();
        }
        Tabela.First();
    }

    void Polacz(TPolaczenieBazy& polaczenie) {
        polaczenie.Dostawca = &Dostawca;
        polaczenie.Ustawienia = {{}, 0, Plik, {}, {}, {{u"LockTimeout"_s, u"2000"_s}}};
        polaczenie.Connect();
    }
    // Leaves the cursor past the last record. A null gives an empty text, so C and null read as "C
    // ".
    static QString Kolumna(TTabelaBazy& tabela, QStringView pole = u"id") {
        QStringList wartosci;
        for (tabela.First(); !tabela.Eof(); tabela.Next())
            wartosci += tabela.FieldValue(pole).JakoTekst();
        return wartosci.join(u' ');
    }

    const TWzorzecTablicy Wzorzec{u"T.db"_s,
        {{u"id"_s, ftAutoInc}, {u"Kod"_s, ftString, 5}, {u"Dzien"_s, ftDate, 0, faRequired}},
        {{{}, u"id"_s, ixPrimary | ixUnique}, {u"iKod"_s, u"Kod"_s, ixUnique},
            {u"iDzien"_s, u"Dzien;id"_s, ixDescending}}};
    TPolaczenieBazy Polaczenie;
    TQVMSSQLDataSet Tabela;
    TUslugiTablicMSBazowe Uslugi;
};

TEST_F(Tabele, ZmianyIdaDoBazyASluchaczeZnajaKroki) {
    QStringList kroki;
    Tabela.DataLinks.emplace_back([&](TDataEvent zdarzenie, int krok) {
        if (zdarzenie == deKrokTabeli) kroki += QString::number(krok);
    });
    Tabela.Edit();
    Tabela.SetFieldValue(u"Kod", u"C"_s);
    EXPECT_EQ(TrescBledu([&] { Uslugi.ZamkniecieTablicy(Tabela); }),
        u"Próba zamknięcia uchwytu DataSet T będącego w trybie 2");
    Tabela.Next();  // posts
    Tabela.Delete();
    Tabela.Insert();
    Tabela.Cancel();
    EXPECT_THROW(Tabela.GotoBookmark({}), QVException);
    Tabela.Refresh();
    // Pins the order in which the steps are announced; moving a Do... call in the editing methods
    // would fail here.
    EXPECT_EQ(kroki.join(u' '), u"7 3 4 0 1 2 8 9 10 15");
    // Next stored C in record 1 and Delete removed record 2, so 3 is current.
    EXPECT_EQ(Tabela.FieldValue(u"id").JakoInteger(), 3);
    EXPECT_TRUE(Tabela.FieldValue(u"Kod").Pusty());
    EXPECT_EQ(Kolumna(Tabela, u"Kod"), u"C ");
    // The listener refers to the local `kroki`, and Tabela outlives it.
    Tabela.DataLinks.clear();
}

TEST_F(Tabele, BledyZapisuMajaSwojeKody) {
    Tabela.Insert();
    Tabela.SetFieldValue(u"Kod", u"B"_s);
    // Dzien is required and unset. Once it is set, the same insert meets the unique iKod, which
    // already has B; the state stays dsInsert, so Post can be repeated.
    EXPECT_EQ(KodBledu([&] { Tabela.Post(); }), kbWymaganaWartosc);
    Tabela.SetFieldValue(u"Dzien", EncodeDate(2024, 1, 1));
    EXPECT_EQ(KodBledu([&] { Tabela.Post(); }), kbJuzIstnieje);
    EXPECT_EQ(Tabela.State(), dsInsert);
    Tabela.Cancel();

    // Goes past Tabela, which still holds the old rows: record 1 is gone and record 2 has another
    // Kod.
    WykonajWprost(Polaczenie, u"delete from T where id=1; update T set Kod='X' where id=2"_s);
    EXPECT_EQ(KodBledu([&] { Tabela.Edit(); }), kbBrakRekordu);
    EXPECT_EQ(KodBledu([&] { Tabela.Delete(); }), kbBrakRekordu);
    Tabela.OdswiezRekord();
    Tabela.Next();
    Tabela.OdswiezRekord();
    EXPECT_EQ(Tabela.FieldValue(u"Kod").JakoTekst(), u"X");
}

TEST_F(Tabele, EdytowanyRekordJestZablokowanyDoKoncaEdycjiAlboTransakcji) {
    const auto druga = KlonujTabeleMS(Tabela, true);
    Tabela.Edit();
    // Refused although both sets share one connection.
    EXPECT_EQ(KodBledu([&] { druga->Edit(); }), kbRekordZablokowany);
    Tabela.Cancel();
    druga->Edit();
    druga->Post();

    TPolaczenieBazy inne;
    Polacz(inne);
    inne.StartTransaction();
    // `druga` now works in a transaction of another connection, so the end of its edit does not
    // free the record; Commit does.
    druga->UstawParamDlaTransakcji(&inne);
    druga->Open();
    Notuj(u"lock_timeout"_s);
    druga->Edit();
    druga->Post();
    // No field was changed, so no update is sent. The wait is cut to 20 ms for the lock, then set
    // back to the 2000 given in Polacz.
    EXPECT_EQ(Wyslane.join(u'|'),
        u"set lock_timeout 20;\rselect 0 from T with (rowlock,updlock,holdlock) where id=1|set lock_timeout 2000");
    EXPECT_EQ(KodBledu([&] { Tabela.Edit(); }), kbRekordZablokowany);
    inne.Commit();
    Tabela.Edit();
    ZamknijPolaczenieMS(Polaczenie, true);
    EXPECT_FALSE(Tabela.Active());
}

TEST_F(Tabele, SortujeWedlugIndeksuAlboPol) {
    EXPECT_EQ(Tabela.DajSortowanie(), u"NULL");
    Tabela.Sortuj = true;
    // The order set, the ids it gives and the name returned. An index is found by its name in any
    // case or by its field; "Kod desc;id asc" fits none and sorts by the fields: O'A, B, null.
    const std::array<QStringView, 3> przypadki[] = {{u"idzien", u"2 3 1", u"IDZIEN"}, {u"", u"1 2 3", u""},
        {u"Kod", u"3 1 2", u"IKOD"}, {u"Kod desc;id asc", u"2 1 3", u"KOD,ID"}};
    for (const auto& [sortowanie, kolejnosc, nazwa] : przypadki) {
        Tabela.SetSortowanie(sortowanie.toString());
        EXPECT_EQ(Kolumna(Tabela), kolejnosc);
        EXPECT_EQ(Tabela.DajSortowanie(), nazwa);
    }
    for (const QString& zle : {u"Brak"_s, u"id delete from T"_s})
        EXPECT_TRUE(TrescBledu([&] { Tabela.SetSortowanie(zle); }).contains(u"UstawSortowanie (%1):\r"_s.arg(zle)));
    EXPECT_EQ(Kolumna(Tabela), u"2 1 3");
}

TEST_F(Tabele, ZakresWybieraRekordyWedlugIndeksu) {
    const auto zakres = [&](TStale od, const QString& indeks, TStale po, const QString& filtr = {}) {
        Uslugi.UstawZakres(Tabela, od, filtr, indeks, po);
        return Kolumna(Tabela);
    };
    // An empty text as both bounds selects the record whose Kod is null.
    EXPECT_EQ(zakres({u""}, u"iKod"_s, {u""}), u"3");
    EXPECT_EQ(zakres({u"O'A"}, {}, {u"O'A"}), u"2");
    // iDzien is descending, so the range runs from the 13th to the 2nd and the SQL swaps the
    // bounds. All three days fit, and the filter takes out id 3.
    EXPECT_EQ(zakres({EncodeDate(2024, 1, 13)}, u"iDzien"_s, {EncodeDate(2024, 1, 2)}, u"id<>3"_s), u"2 1");
    EXPECT_EQ(Tabela.SQL,
        u"select id,Kod,Dzien\rfrom T\r where (Dzien between '20240102' and '20240113') and id<>3\r"
        "order by Dzien desc, id desc");
    EXPECT_EQ(Tabela.LiczbaRekordow(false), 2);
    EXPECT_TRUE(TrescBledu([&] { zakres({Currency(1)}, {}, {Currency(1)}); }).endsWith(u"obcy typ wartości = 12"));
    EXPECT_TRUE(TrescBledu([&] { zakres({1}, u"iBrak"_s, {1}); }).endsWith(u"brak indeksu iBrak"));
}

TEST_F(Tabele, ZakladkaToWartoscKlucza) {
    const TBookmark pierwszy = Tabela.GetBookmark();
    ASSERT_TRUE(Tabela.Locate(u"Kod"_s, {u"o'a"_s}, true));
    const TBookmark drugi = Tabela.GetBookmark();
    EXPECT_EQ(Tabela.CompareBookmarks(drugi, pierwszy), 1);
    EXPECT_EQ(TrescBledu([&] { Tabela.CompareBookmarks(drugi, {}); }), u"invalid bookmark");
    Tabela.First();
    Tabela.Delete();
    Tabela.Last();
    // The bookmark holds the key, so record 2 is found although the deletion of record 1 has made
    // it the first.
    Tabela.GotoBookmark(drugi);
    EXPECT_EQ(Tabela.RecNo(), 1);
    EXPECT_TRUE(Tabela.BookmarkValid(drugi));
    EXPECT_FALSE(Tabela.BookmarkValid(pierwszy) || Tabela.BookmarkValid({}));
}

TEST_F(Tabele, FiltrWidziPolaWyliczane) {
    Tabela.OnAddCalcFields = [](TQVMSSQLDataSet& tabela) { tabela.DodajPoleCalc(u"Razy10"_s, ftInteger); };
    Tabela.OnCalcFields = [](TTabelaBazy& t) { t.SetFieldValue(u"Razy10", t.FieldValue(u"id").JakoInteger() * 10); };
    Tabela.OnFilterRecord = [](TTabelaBazy& tabela) { return tabela.FieldValue(u"Razy10").JakoInteger() > 10; };
    Tabela.Filter = u"Kod is not null"_s;
    Tabela.Filtered = true;
    // Razy10 is 10, 20 and 30: the handler drops the first, and Filter the third, whose Kod is
    // null.
    EXPECT_EQ(Tabela.LiczbaRekordow(true), 1);
    EXPECT_EQ(Kolumna(Tabela, u"Razy10"), u"20");
}

// Inside of another query the server takes no name twice, and the outer one does not know the aliases.
TEST_F(Tabele, FiltrujeZapytanieOPowtorzonychNazwach) {
    Tabela.Close();
    Tabela.SQL = u"select a.id, b.id*10 as id, a.Dzien from T a, T b where a.id=b.id order by a.Dzien desc, b.id*10"_s;
    Tabela.Options.FetchAll = Tabela.Options.QueryRecCount = false;
    Tabela.Open();
    EXPECT_EQ(Tabela.LiczbaRekordow(false), 3);
    Tabela.Close();
    Tabela.Filter = u"id > 1"_s;
    Tabela.Filtered = true;
    Tabela.Open();
    // The filter works on the first `id`; the second is 10, 20 and 30 and would let all three
    // through. By descending Dzien 2 comes before 3.
    EXPECT_EQ(Kolumna(Tabela), u"2 3"_s);
}

TEST_F(Tabele, KlonyGrupySaPowiazaneJakOryginaly) {
    WykonajWprost(Polaczenie, u"create table D (id int, Rodzic int); insert into D values (7,1), (8,2), (9,2)"_s);
    TQVMSSQLDataSet detal;
    detal.SetConnection(&Polaczenie);
    detal.TableName = u"D"_s;
    detal.MasterFields = u"id"_s;
    detal.DetailFields = u"Rodzic"_s;
    detal.SetMasterSource(&Tabela);
    detal.Open();

    TGrupaTablic klony = Uslugi.KlonujGrupeTablic({&detal, &Tabela}, true);
    EXPECT_EQ(Kolumna(*klony[0]), u"7");
    klony[1]->Next();
    // The cloned detail follows the cloned master, while the original stays with its own.
    EXPECT_EQ(Kolumna(*klony[0]), u"8 9");
    EXPECT_EQ(Kolumna(detal), u"7");
    Uslugi.ZwolnijGrupeTablic(klony);
    EXPECT_TRUE(klony.empty());

    EXPECT_FALSE(Uslugi.OtwarcieTablicy(detal, false, true));
    EXPECT_EQ(Komunikaty, QStringList{u"Błąd otwarcia tabeli D: brak wzorca tabeli"_s});
}

TEST_F(Tabele, WstawianyDetalZostajePrzySwoimMasterze) {
    WykonajWprost(Polaczenie, u"create table D (id int, Rodzic int)"_s);
    TQVMSSQLDataSet detal;
    detal.SetConnection(&Polaczenie);
    detal.TableName = u"D"_s;
    detal.MasterFields = u"id"_s;
    detal.DetailFields = u"Rodzic"_s;
    detal.SetMasterSource(&Tabela);
    detal.Open();
    // Rodzic is left unset, for Wstaw to fill from the master at posting.
    const auto zacznij = [&](int id) {
        detal.Insert();
        detal.SetFieldValue(u"id", id);
    };
    zacznij(7);
    // Stores 7 with Rodzic 1 before moving; Delete below stores 8 with Rodzic 2 before the master
    // goes.
    Tabela.Next();
    zacznij(8);
    Tabela.Delete();
    Tabela.Insert();
    Tabela.SetFieldValue(u"Kod", u"N"_s);
    Tabela.SetFieldValue(u"Dzien", EncodeDate(2024, 5, 1));
    zacznij(9);  // its master has no key yet
    // Posts the master first, which gets id 4, then the detail with Rodzic 4.
    Tabela.First();

    detal.SetMasterSource(nullptr);
    detal.Refresh();
    EXPECT_EQ(Kolumna(detal, u"Rodzic"), u"1 2 4");
}

TEST_F(Tabele, ParametrRozpakowujeSieTylkoZPary) {
    TVariant wartosc;
    int typ = 0;
    EXPECT_TRUE(Uslugi.RozpakujParam(Uslugi.PakujParam(u"a"_s, ftMemo), wartosc, typ));
    EXPECT_EQ(std::pair(wartosc.JakoTekst(), typ), std::pair(u"a"_s, 16));
    // A plain number is no such pair: the answer is false and the earlier "a" is cleared.
    EXPECT_FALSE(Uslugi.RozpakujParam(5, wartosc, typ));
    EXPECT_EQ(wartosc.Typ(), varEmpty);
}

}  // namespace
