// Columns, texts, sorting, filtering and finding.
#include "base/model/lists/parameters.h"
#include "gui/grid/row_order.h"
#include "testing/grid/grid_test.h"
#include <random>

using GridListy = TProbaGrida;

// The row count includes the header and never falls below 2: without objects one blank row
// remains, and three objects make 4. A required grid is coloured only as long as it is empty.
TEST_F(GridListy, BezListyIZPusta) {
    Grid.RefreshView();
    EXPECT_EQ(Grid.RowCount(), 2);
    EXPECT_FALSE(Grid.DispLista() || Grid.CurGridItem() || Grid.FindValue(1));
    Grid.SetWymagalnosc(wWymagane);
    Grid.SetListaGrida(Lista.get());
    EXPECT_EQ(std::tuple(Grid.RowCount(), Grid.IleRekordow(), Grid.Color()), std::tuple(2, 0, TColor{0xBEBEFF}));
    Lista->DodajPrzykladowe(3);
    Grid.RefreshView();
    EXPECT_EQ(std::tuple(Grid.RowCount(), Grid.IleRekordow(), Grid.Color()), std::tuple(4, 3, clWhite));
    EXPECT_EQ(Grid.DispLista(), Lista.get()) << "no index list without a need";
}

TEST_F(GridListy, TekstyKolumnNiczegoNieTworza) {
    Pokaz(u"A,B"_s);
    Przesylka(0).SetUwagi(u"Żółć"_s);
    Przesylka(0).Glowny().SetIlosc(7);
    Przesylka(0).Towary().Dodaj();
    // Field, mask and the texts of both rows. Case does not matter in a field name, an unknown
    // field gives empty texts, and a row number has its dot only without a mask.
    const char16_t* przypadki[][3] = {{u"*", u"", u"1.,2."}, {u"*", u"000", u"001,002"}, {u"uwagi", u"", u"Żółć,"},
        {u"Id", u"00", u"01,02"}, {u"Glowny.Ilosc", u"00", u"07,"}, {u"Towary.*", u"", u"1,"}, {u"Brak", u"", u","}};
    for (const auto& [pole, maska, teksty] : przypadki) {
        Kolumna(0).SetFieldName(QString::fromUtf16(pole));
        Kolumna(0).SetMask(QString::fromUtf16(maska));
        EXPECT_EQ(Teksty(0), QStringView(teksty));
    }
    // Reading the texts must not create the parts of the second consignment. Glowny() would make
    // one on access, so the variants that may return null are used to look.
    EXPECT_FALSE(Przesylka(1).GlownyLubNic() || Przesylka(1).TowaryLubNic());
    EXPECT_EQ(Grid.GetTextForCurRow(u"Uwagi"_s, true), u"Żółć");
    EXPECT_EQ(Grid.GetCellText(kolKraj, 0), u"Kraj przeznaczenia");
    EXPECT_EQ(Grid.GetCellText(99, 1), u"");

    TQVParam pola;
    Grid.UkryjKolumnePola(u"Data");
    Grid.WpiszWidoczneKolumny(pola);
    // Six columns less the hidden one. The first now goes by the name Brak, the last field set in
    // the loop.
    EXPECT_EQ(pola.IleParam(), 5);
    EXPECT_TRUE(pola.JestTakiParam(u"Brak") && pola.JestTakiParam(TPrzesylka::nrKwota)
        && !pola.JestTakiParam(TPrzesylka::nrData));
}

TEST_F(GridListy, ObiektyRoznychKlas) {
    TKolekcjaObiektow rozne;
    rozne.DodajObiekt(NowyObiekt<TFaktura>({TFaktura::nrNumer}, {u"F1"}));
    rozne.DodajObiekt(NowyObiekt<TPrzesylka>({TPrzesylka::nrId, TPrzesylka::nrOdbiorca}, {5, u"Cedr"}));
    Grid.SetLGOptions(Grid.LGOptions() | lgNoCacheFldID);
    Grid.SetListaGrida(&rozne);
    // The two classes do not share their fields: the invoice has no recipient, which gives an
    // empty text and sorts last when descending.
    EXPECT_EQ(Teksty(), u",Cedr");
    Kolumna(kolOdbiorca).SetSortType(stDescending);
    EXPECT_EQ(Teksty(), u"Cedr,");
}

TEST_F(GridListy, SortujePoPolskuITrzymaBiezacyObiekt) {
    Pokaz(u"Żak,łoś,Zebra,,Lis,Ćma,cis"_s);
    Kolumna(kolOdbiorca).CycleSortType();
    // Accented letters follow their plain ones, so ć comes after c and ł after l, case is no
    // criterion, and the empty name comes first.
    EXPECT_EQ(Teksty(), u",cis,Ćma,Lis,łoś,Zebra,Żak");
    EXPECT_EQ(Biezacy(), u"Żak");
    Przesylka(2).SetKraj(u"PL"_s);
    Kolumna(kolKraj).SetSortType(stDescending);
    Kolumna(kolOdbiorca).CycleSortType();
    EXPECT_EQ(Grid.SortingConfig(), u"-Odbiorca|-Kraj") << "a new direction keeps the priority";
    // The third step of the cycle, after ascending and descending, takes the column out of the
    // sorting. The country then decides, which puts Zebra with its PL first, and the row number
    // keeps the others in list order.
    Kolumna(kolOdbiorca).CycleSortType();
    Kolumna(kolLp).SetSortType(stAscending);
    EXPECT_EQ(Teksty(), u"Zebra,Żak,łoś,,Lis,Ćma,cis");
    Grid.SetLGOptions({});
    EXPECT_EQ(Grid.DispLista(), Lista.get());
}

TEST_F(GridListy, RangiDajaTenSamPorzadekCoPorownania) {
    Pokaz(300);
    // A fixed seed makes the run repeatable. The narrow ranges produce many equal values and about
    // half the consignments stay without a main item, so ties and nulls are covered as well.
    std::mt19937 los(3);
    for (TPrzesylka& p : *Lista) {
        p.SetUwagi(p.Odbiorca().left(los() % 3));
        p.SetMasa(int(los() % 9) - 4.5);
        if (los() % 2) p.Glowny().SetKodCN(p.Odbiorca().left(2).toLower());
        if (los() % 2) p.Glowny().SetIlosc(int(los() % 20) - 10);
        for (auto ile = los() % 3; ile > 0; --ile)
            p.Towary().Dodaj();
        p.SetMaWartosc(int(los() % 8), false);
    }
    for (const QString& pole :
        u"Id,Odbiorca,Kwota,Data,Odprawiona,Uwagi,Masa,Glowny.KodCN,Glowny.Ilosc,Towary.*"_s.split(u',')) {
        Kolumna(0).SetFieldName(pole);
        Grid.SetSortingConfig(u"-%1|+Kraj"_s.arg(pole));
        // Row 0 is the header, so the first pair is rows 1 and 2. Neighbours in the right order
        // prove the whole order, and equal ones may stand either way.
        for (int wiersz = 2; wiersz < Grid.RowCount(); ++wiersz)
            ASSERT_LE(Grid.PorownajWgSortowania(*Grid.DefGetObiekt(wiersz - 1), *Grid.DefGetObiekt(wiersz)), 0)
                << QStringView(pole);
    }
}

TEST_F(GridListy, SprzecznePorownanieNieGubiWierszy) {
    Pokaz(500);
    std::mt19937 los(4);
    // Such answers contradict each other, which std::sort does not allow: its behaviour would be
    // undefined. The grid must still end up with all 500 rows, and a lost one would show in the
    // count of selected objects.
    Grid.OnCompareFields = [&](TQVLGColumn&, const TObiektBazowy&, const TObiektBazowy&) { return int(los() % 3) - 1; };
    Kolumna(kolKwota).SetSortType(stAscending);
    Grid.ZaznaczWszystkie();
    EXPECT_EQ(Grid.SelectedRows().GetIleObiektow(), 500);
}

TEST_F(GridListy, FiltrPytaObslugeIWszystkichSluchaczy) {
    Pokaz(u"a,b,c,d,e,f"_s);
    // A row has to pass the handler and the added listener alike, with numbers counted from 0: 0,
    // 2 and 4 pass the first, and the second rejects 0, which leaves c and e. The current row f is
    // filtered out, so e, the last one left, becomes current.
    Grid.OnFilterRows = [](QWidget&, int nr) { return nr % 2 == 0; };
    Grid.FilterRowsEvent().Add([](QWidget&, int nr) { return nr > 0; });
    Grid.SetRow(6);
    Grid.SetFiltered(true);
    EXPECT_EQ(Teksty(), u"c,e");
    EXPECT_EQ(Biezacy(), u"e");
    Grid.SetFiltered(false);
    EXPECT_EQ(Grid.IleRekordow(), 6);
}

TEST_F(GridListy, PoZmianieWartosciWierszIdzieNaSwojeMiejsce) {
    Pokaz(u"a,b,c"_s);
    Grid.SetSortingConfig(u"+Odbiorca"_s);
    Przesylka(0).SetOdbiorca(u"z"_s);
    // Only a column that takes part in the sorting moves rows. The changed object goes from row 1
    // to row 3 and stays current.
    EXPECT_FALSE(Grid.RefreshAfterColValueChange(Kolumna(kolKraj)));
    EXPECT_TRUE(Grid.RefreshAfterColValueChange(Kolumna(kolOdbiorca)));
    EXPECT_EQ(Grid.Row(), 3);
}

TEST_F(GridListy, UsunietaKolumnaZnikaZewszad) {
    Pokaz(u"b,a"_s);
    Grid.MoveCol(kolOdprawiona, 0);
    Grid.SetCol(5);
    Grid.SetSortingConfig(u"+Odbiorca"_s);
    // Takes the only sort key with it, so the grid shows the plain list again, and the current
    // column moves from 5 to 4 to stay on the same field.
    Grid.Columns().Delete(kolOdbiorca);
    EXPECT_EQ(Grid.ColumnsConfig(), u"Odprawiona=60|*=40|Kraj=50|Kwota=90|Data=80");
    EXPECT_EQ(Grid.DispLista(), Lista.get());
    EXPECT_EQ(Grid.Col(), 4);
}

TEST_F(GridListy, SzukaTekstu) {
    Pokaz(u"Nowak,Kowalski,kowalik,Zając"_s);
    // The search text, whether it may stand inside the value, the result and the current row
    // afterwards. A hit that is only a prefix or differs in case still moves the current row but
    // returns false. The spelling with the same case wins, so "kow" passes over Kowalski.
    const std::tuple<QStringView, bool, bool, QStringView> przypadki[] = {{u"kow", false, false, u"kowalik"},
        {u"KOW", false, false, u"Kowalski"}, {u"Zając", false, true, u"Zając"}, {u"wal", false, false, u"Zając"},
        {u"wal", true, true, u"Kowalski"}, {u"JĄ", true, false, u"Zając"}};
    for (const auto& [szukany, wszedzie, jest, biezacy] : przypadki) {
        EXPECT_EQ(Grid.FindValue(szukany, kolOdbiorca, wszedzie), jest) << szukany;
        EXPECT_EQ(Biezacy(), biezacy) << szukany;
    }
    // The search begins with the given object itself, so Kowalski, which stands before it, is not
    // found.
    EXPECT_TRUE(Grid.FindValueByFieldName(u"wal", u"odbiorca", true, &Przesylka(2)));
    EXPECT_EQ(Biezacy(), u"kowalik");
}

TEST_F(GridListy, SzukaLiczbyINumeruWiersza) {
    Pokaz(u"a,b,c,d"_s);
    for (const auto& [nr, kwota] : {std::pair(0, 30.0), {1, -10.0}, {3, 20.5}})
        Przesylka(nr).SetVariantowo(TPrzesylka::nrKwota, kwota);
    for (const QString& sortowanie : {u""_s, u"+Kwota"_s, u"-Kwota"_s}) {
        Grid.SetSortingConfig(sortowanie);
        // A miss goes to the nearest amount in whatever order the rows are: 24 is 3.5 away from
        // 20.5 but 6 away from 30, so d becomes current. Values beyond either end stop at the
        // highest or lowest amount.
        for (const auto& [kwota, jest, biezacy] :
            {std::tuple(-10.0, true, u"b"), {24.0, false, u"d"}, {99.0, false, u"a"}, {-50.0, false, u"b"}}) {
            EXPECT_EQ(Grid.FindValue(kwota, kolKwota), jest);
            EXPECT_EQ(Biezacy(), QStringView(biezacy)) << QStringView(sortowanie) << kwota;
        }
    }
    // Typed text is read as a number, with spaces ignored and a comma as the decimal sign.
    EXPECT_TRUE(Grid.FindValue(u"2 0,5", kolKwota));
    Grid.ClearSorting();
    EXPECT_FALSE(Grid.FindValue(u"30", kolKwota) || Grid.FindValue(u"x", kolLp));
    // The failed searches leave the current row on d, with two sounds counted by then.
    EXPECT_EQ(std::pair(Dzwieki, Biezacy()), std::pair(2, u"d"_s));
    EXPECT_TRUE(Grid.FindValue(u" 2 ", kolLp));
    EXPECT_EQ(Grid.Row(), 2);
    // The greatest int would overflow if the header row were added to it. A number that is too
    // high has to end on the last row and return false.
    EXPECT_FALSE(Grid.FindValue(u"2147483647", kolLp));
    EXPECT_EQ(Grid.Row(), 4);
}

TEST_F(GridListy, ZnajdujeObiektNaZadanejWysokosci) {
    Pokaz(300);
    Grid.Columns().Add(u"Id"_s, u"Id"_s);
    for (const QString& sortowanie : {u""_s, u"-Id"_s, u"+Odbiorca"_s}) {
        Grid.SetSortingConfig(sortowanie);
        // Ids start at 1, so 120 belongs to the object at index 119 and 301 to none of the 300.
        // The three orders cover the plain list, sorting by the field searched for and sorting by
        // another one.
        EXPECT_TRUE(Grid.ZnajdzNaLiscieWgID(u"Id"_s, 120));
        EXPECT_EQ(Grid.CurListItem(), &Przesylka(119));
        EXPECT_FALSE(Grid.ZnajdzNaLiscieWgID(TPrzesylka::nrId, 301));
    }
    TObiektBazowy* srodkowy = Grid.DefGetObiekt(150);
    Grid.ZnajdzNaLiscie(srodkowy, 100);
    EXPECT_EQ(Grid.CellRect(0, 150).top(), 100);
    EXPECT_EQ(Grid.DajKolejnyWiersz(true), Grid.DefGetObiekt(149));
    Grid.SetSortingConfig(u"-Odbiorca"_s);
    // Sorting moves the object to another row, but it stays current and at the same height on the
    // screen.
    EXPECT_EQ(std::pair(Grid.CurListItem(), Grid.DajBiezPozGrida().PozY), std::pair(srodkowy, 100));
    for (TPrzesylka& p : *Lista) {  // often enough for the map of rows
        Grid.SetCurListItem(&p);
        ASSERT_EQ(Grid.CurListItem(), &p);
    }
}

TEST_F(GridListy, PodmianaWierszyKonczySieZZakresem) {
    Pokaz(u"a,b,c"_s);
    {
        TListaWierszy inne;
        inne.DodajObiekt(Przesylka(2));
        // The replacements are nested: the first swaps the whole list, the second a single row of
        // what is then shown. Leaving the block undoes them in reverse order, which brings back
        // the original texts.
        const TPodmianaWierszy lista(Grid, inne);
        EXPECT_EQ(Teksty(), u"c");
        const TPodmianaWierszy wiersz(Grid, 1, &Przesylka(1));
        EXPECT_EQ(Teksty(), u"b");
    }
    EXPECT_EQ(Teksty(), u"a,b,c");
}
