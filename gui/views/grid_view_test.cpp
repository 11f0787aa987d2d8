/*
 * Drives the grid view inside a test window, against stored deliveries whose identifiers count up
 * from 1 in the order of saving. The tests change the data or the settings, act through keys,
 * clicks or direct calls, and compare the visible numbers, the selection and the last filter that
 * the service received. Detail rows load after a delay, so a test that looks at them waits with
 * Odczekaj first.
 */
#include "gui/controls/standard.h"
#include "gui/grid/count_panel.h"
#include "testing/views/view_test.h"
#include <QScopedValueRollback>

using WidokZGridem = TProbaOknaDostaw;

static QAbstractButton& Przycisk(QWidget& okno, const QString& napis) {
    // Qt keeps the mark of the keyboard shortcut in a button's text, so it is taken out before
    // comparing.
    for (QAbstractButton* przycisk : okno.findChildren<QAbstractButton*>())
        if (przycisk->text().remove(u'&') == napis) return *przycisk;
    ZglosBlad(u"no button "_s + napis);
}

TEST_F(WidokZGridem, UstawienieProgramuZmieniaLimitAleGoNieWlacza) {
    ZapiszDostawy(8);
    // Each case gives the program's setting, the view's own limit, the rows expected from 8 and
    // whether the grid reports a cut. Zero and unreadable text leave the view's 3 in force, and a
    // view without a limit ignores the 5. The last two cases stand on either side of the boundary:
    // 8 rows at a limit of 8 are reported, at 9 they are not.
    const struct {
        QString Ustawienie;
        int Limit, Wierszy;
        bool Informacja;
    } przypadki[] = {{u"5"_s, 3, 5, true}, {u"0"_s, 3, 3, true}, {u"x"_s, 3, 3, true}, {u"5"_s, 0, 8, false},
        {{}, 8, 8, true}, {{}, 9, 8, false}};
    for (const auto& p : przypadki) {
        // Without this the value read in the first case would serve the later ones too.
        ZapomnijLimitWidokow();
        Host.Parametry[u"KontekstProg.OpcjeWydajnosci.OgraniczDoIlosci"_s] = p.Ustawienie;
        TOknoDostaw okno;
        okno.Dostawy.Limit = p.Limit;
        okno.Dostawy.InicjujRamke(Dostawy, false, false, nullptr, false);
        EXPECT_EQ(okno.Dostawy.UchwytListy()->GetIleObiektow(), p.Wierszy) << p.Limit;
        EXPECT_EQ(okno.Dostawy.DajGrid().OnOgraniczLiczbeRek().has_value(), p.Informacja) << p.Limit;
    }
}

TEST_F(WidokZGridem, PokazWszystkieZdejmujeLimitNaStale) {
    ZapiszDostawy(u"A,B,C"_s);
    Widok.Limit = 2;
    Otworz();
    Grid.SetRow(2);
    Kliknij(*Grid.PnlLiczbaRek()->FLbPokazWszystkie);
    // The refresh shows that the limit stays off after the click, not just for the one load.
    Klawisz(Qt::Key_F5);
    EXPECT_EQ(Numery(), u"A,B,C");
    EXPECT_EQ(Widok.DajIdZObiektu(), 2);
    EXPECT_FALSE(Grid.OgraniczonoLiczbeRek());
}

TEST_F(WidokZGridem, OdswiezenieZostawiaBiezacyNaJegoMiejscu) {
    ZapiszDostawy(100);
    Otworz();
    ASSERT_TRUE(Widok.ZnajdzNaLiscieWg({TDostawaProbna::nrNumer}, {u"D0050"}, 70));
    Baza->ExecSQL(u"delete from Dostawy where Id < 20"_s);
    Klawisz(Qt::Key_F5);
    // Identifiers 1 to 19 are gone, so number 50 moves up to row 50 - 19 = 31, while its pixel
    // position stays at 70.
    EXPECT_EQ(Grid.Row(), 31);
    EXPECT_EQ(Widok.DajIdZObiektu(), 50);
    EXPECT_EQ(Grid.DajBiezPozGrida().PozY, 70);
    EXPECT_FALSE(Widok.ZnajdzNaLiscieWg({TDostawaProbna::nrNumer}, {u"D0001"}));
}

TEST_F(WidokZGridem, F5OdswiezaWidokZFokusem) {
    ZapiszDostawy(u"A"_s);
    Otworz();
    // Lets the delayed load of the details finish before the database changes underneath it.
    Odczekaj();
    Baza->ExecSQL(u"update Dostawy set Numer='Z'"_s);
    Baza->ExecSQL(u"update Pozycje set Towar='z'"_s);
    Okno.Pozycje.DajGrid().setFocus();
    Klawisz(Qt::Key_F5);
    // Pressed twice, because Qt moves on to the next holder of an ambiguous shortcut at each
    // press. Both presses must reach the focused details, so the delivery still shows its old A.
    Klawisz(Qt::Key_F5);
    EXPECT_EQ(Numery() + u' ' + Towary(), u"A z,z");
    Grid.setFocus();
    Klawisz(Qt::Key_F5);
    EXPECT_EQ(Numery(), u"Z");
}

TEST_F(WidokZGridem, OdswiezenieBiezacychCzytaTylkoJe) {
    ZapiszDostawy(u"A,B,C,D"_s);
    Otworz();
    Widok.ZaznaczWgListyID({4, 1, 2}, true);
    Baza->ExecSQL(u"update Dostawy set Numer=lower(Numer)"_s);
    Dostawy->Usun(2);
    Widok.OdswiezWidok(true, true, -1);
    // C was not selected and keeps its old text although the database has changed; B was deleted
    // and drops out.
    EXPECT_EQ(Numery(), u"a,C,d");
    EXPECT_EQ(Wybrane(), u"1,4");
    // The chosen rows are read from the last to the first, so the final filter carries identifier
    // 1.
    EXPECT_EQ(Dostawy->OstatniFiltr.IdWidok(), 1);
    EXPECT_TRUE(Dostawy->OstatniFiltr.TylkoNaglowek());

    Grid.AnulujWszystkie();
    // With nothing selected the current row is meant. After the removal of B, row 2 is C, and it
    // is the one that changes.
    Grid.SetRow(2);
    Widok.OdswiezWidok(true, false, -1);
    EXPECT_EQ(Numery(), u"a,c,d");
}

TEST_F(WidokZGridem, WskazanyObiektDochodziSpozaFiltra) {
    ZapiszDostawy(u"A,B,C"_s);
    Widok.Numer = u"A"_s;
    Otworz();
    Widok.OdswiezWidok(false, true, 3);
    EXPECT_EQ(Numery(), u"A,C");
    EXPECT_EQ(Widok.DajIdZObiektu(), 3);
    // The first object is in the grid already, which counts as success; no delivery has identifier
    // 9.
    EXPECT_TRUE(Widok.DodajDoListyObiektWgID(1));
    EXPECT_FALSE(Widok.DodajDoListyObiektWgID(9));

    // Positions count from 0, so this hides the second row, C with identifier 3. It is in the list
    // though not visible, and must not be added again.
    Grid.OnFilterRows = [](QWidget&, int nr) { return nr != 1; };
    Grid.SetFiltered(true);
    EXPECT_FALSE(Widok.DodajDoListyObiektWgID(3));
    Widok.Przyjmij = [](TObiekt&) { return false; };
    EXPECT_FALSE(Widok.DodajDoListyObiektWgID(2));
    // Neither the hidden object nor the refused one has made the list longer.
    EXPECT_EQ(Widok.UchwytListy()->GetIleObiektow(), 2);
}

TEST_F(WidokZGridem, BazaSortujeTylkoPrzyjeteKolumny) {
    ZapiszDostawy(u"A,B,C"_s);
    Widok.Limit = 2;
    Otworz();
    Grid.SetSortingConfig(u"-Numer"_s);
    // The view accepts no column yet, so the grid sorts the two loaded rows by itself, without a
    // second read.
    EXPECT_EQ(Numery(), u"B,A");
    EXPECT_EQ(Dostawy->IleOdczytow, 1);

    Widok.SortowaneWBazie = {u"Numer"_s, u"Adres.Miasto"_s};
    Grid.SetSortingConfig(u"+Adres.Miasto|+Data|-Numer"_s);
    // Now the database sorts before the limit of 2 applies, so C comes in and A falls out.
    EXPECT_EQ(Numery(), u"C,B");
    EXPECT_EQ(Widok.DajIdZObiektu(), 2);
    const TQVListaDaneSortowania& klucze = Dostawy->OstatniFiltr.Sortowanie();
    // Data is not among the accepted columns and gives no key.
    ASSERT_EQ(klucze.GetIleObiektow(), 2);
    EXPECT_EQ(klucze[0]->SciezkaPola(), u"Adres.Miasto");
    EXPECT_FALSE(klucze[0]->Desc());
    EXPECT_EQ(klucze[1]->IndeksPola(), TDostawaProbna::nrNumer);
}

TEST_F(WidokZGridem, WybraneWiersze) {
    ZapiszDostawy(u"A,B,C"_s);
    Otworz();
    Grid.SetSortingConfig(u"-Numer"_s);
    EXPECT_EQ(Wybrane(), u"");
    // Nothing is selected, so the current row stands in for the selection.
    EXPECT_EQ(Widok.DajIdZaznObiektow(false, false).ListaWartosci(), u"1");
    Widok.ZaznaczWgListyID({9, 3, 8, 1, 7}, false);  // longer than the view, and in no order
    // Identifiers without a row are passed over, and the result follows the descending order of
    // the grid, not that of the argument.
    EXPECT_EQ(Wybrane(), u"3,1");
    Widok.ZaznaczWgListyID({2}, false);
    EXPECT_EQ(Wybrane(), u"3,2,1");
    Widok.ZaznaczWgListyID({2, 1}, true);

    TListaDostawProbnych lista;
    Widok.DodajZaznaczoneWgPol(lista, {TDostawaProbna::nrNumer});
    EXPECT_EQ(lista.DajListeWartPola(TDostawaProbna::nrNumer, {.Posortuj = true}), u"A,B");
    // The identifiers add up to 0 because Numer was the one field copied.
    EXPECT_EQ(lista.DajSumeWartPola(TDostawaProbna::nrdbID), 0);

    // Reading goes through the two selected deliveries, and the callback drops A. B arrives with
    // its items, which shows that whole objects are read, and the selection is cleared afterwards.
    Widok.WczytajWybraneDokum(
        lista, [](TObiekt& o) { return JakoLubBlad<TDostawaProbna>(o).Numer() == u"A" ? dwPomin : dwZachowaj; });
    ASSERT_EQ(lista.GetIleObiektow(), 1);
    EXPECT_EQ(lista[0]->Pozycje().DajListeWartPola(TPozycjaProbna::nrTowar, {}), u"b1,b2");
    EXPECT_EQ(Wybrane(), u"");
}

TEST_F(WidokZGridem, UzytkownikWybieraZakres) {
    ZapiszDostawy(u"A,B,C,D,E"_s);
    Widok.Limit = 4;
    Otworz();
    TPoleIntList listaID;
    EXPECT_TRUE(Widok.DajListeIDZWyborem(listaID, u"druku"_s, false, false, false));  // no window
    EXPECT_EQ(listaID.ListaWartosci(), u"1");

    // Hides the delivery with identifier 2. With the limit of 4 this makes the choices differ: 1,
    // 3 and 4 are visible, while the database holds 1 to 5.
    Grid.OnFilterRows = [](QWidget&, int nr) { return nr != 1; };
    Grid.SetFiltered(true);
    Widok.ZaznaczWgListyID({3}, true);
    const auto wybierz = [&](const QString& opcja, const QString& przycisk = u"OK"_s) {
        WOknieModalnym([&](QWidget& okno) {
            Przycisk(okno, opcja).click();
            Kliknij(Przycisk(okno, przycisk));
        });
        return Widok.DajListeIDZWyborem(listaID, u"druku"_s, true, true, false) ? listaID.ListaWartosci() : u"-"_s;
    };
    EXPECT_EQ(wybierz(u"Tylko bieżący wiersz"_s), u"1");
    EXPECT_EQ(wybierz(u"Zaznaczone wiersze"_s), u"3");
    EXPECT_EQ(wybierz(u"Wszystkie widoczne wiersze"_s), u"1,3,4");
    EXPECT_EQ(wybierz(u"Wszystkie rekordy z bazy danych"_s), u"1,2,3,4,5");
    EXPECT_EQ(wybierz(u"Zaznaczone wiersze"_s, u"Anuluj"_s), u"-");
    // Grouping adds rows that stand for no object, and these must not change the visible
    // identifiers.
    Grid.SetGroupingConfig(u"+Numer"_s);
    EXPECT_EQ(wybierz(u"Wszystkie widoczne wiersze"_s), u"1,3,4");
}

TEST_F(WidokZGridem, DwuklikWybieraTylkoWTrybieWyboru) {
    const auto dwuklik = [&] { Grid.OnDblClick(Grid, 1, 1); };
    Otworz();
    dwuklik();
    Widok.ZamknijRamke();
    Otworz(true);
    dwuklik();
    // Exactly one message: the double click outside the choice mode stayed silent, and the one on
    // an empty list in that mode was answered.
    EXPECT_EQ(Komunikaty, QStringList{u"Nie wybrano żadnego wiersza."_s});
    ZapiszDostawy(u"A,B"_s);
    Widok.ZmienWidok();
    KliknijDwaRazy(*Grid.viewport(), Grid.CellRect(1, 2).center());
    EXPECT_EQ(Okno.result(), mrOk);
    EXPECT_EQ(Widok.DajIdZObiektu(), 2);
}

TEST_F(WidokZGridem, WyszukiwanieDajeEdytorowiPelneObiekty) {
    QString dostal;
    // The editor is shared by the whole program, so the former one is put back when the test ends,
    // even by an exception.
    const QScopedValueRollback<TEdytorZapytan> edytor(
        EdytorZapytanWidoku(), [&](TListaBazowa& lista, const QString& tytul, IGUIDok* widok) {
            // Reads a field of the first item, which is there only if the objects were loaded with
            // their details.
            dostal = tytul + u':' + lista.DajListeWartPola(u"Pozycje[0].Towar", {});
            // Selects B for the search among selected rows further down, so the order of the
            // searches below matters.
            widok->ZaznaczWgListyID({2}, true);
        });
    Otworz();
    EXPECT_FALSE(Widok.aSzukajQVOF->isEnabled());
    // Called directly, as the disabled action would not run.
    Widok.aSzukajQVOFExecute();
    EXPECT_TRUE(Komunikaty.takeLast().startsWith(u"Na liście nie są widoczne żadne dane.\r"));
    ZapiszDostawy(u"A,B,C"_s);
    Widok.Limit = 2;
    Widok.ZamknijRamke();
    Otworz();

    // Answers No to the first warning, so the question about the range must not open.
    Odpowiedz = mrNo;
    Widok.aSzukajQVOF->trigger();
    Odpowiedz = mrYes;
    const auto szukaj = [&](const QString& przycisk) {
        WOknieModalnym([&](QWidget& okno) { Przycisk(okno, przycisk).click(); });
        Widok.aSzukajQVOF->trigger();
        return std::exchange(dostal, {});
    };
    EXPECT_EQ(szukaj(u"Anuluj wyszukiwanie"_s), u"");
    // The limit of 2 leaves C out of the visible rows, and so out of the search.
    EXPECT_EQ(szukaj(u"Wśród wszystkich widocznych"_s), u"Wyszukiwanie danych:a1,b1");
    EXPECT_EQ(szukaj(u"Wśród zaznaczonych"_s), u"Wyszukiwanie danych:b1");

    Grid.AnulujWszystkie();
    Grid.SetGroupingConfig(u"+Data"_s);
    Grid.SetRow(1);  // the group's own row: no object is meant, which must not mean all
    EXPECT_EQ(szukaj(u"Wśród zaznaczonych"_s), u"");
    EXPECT_EQ(Komunikaty.last(), u"Nie wczytano danych.");
}

TEST_F(WidokZGridem, WieleWierszyZaznaczaSieNaRaz) {
    constexpr int ile = 400;
    ZapiszDostawy(ile);
    Otworz();
    TPoleIntList listaID;
    listaID.DodajZakres(2, ile);
    int zmian = 0;
    Grid.OnSelChange = [&](QWidget&) { ++zmian; };
    Widok.ZaznaczWgListyID(listaID, false);
    // The 399 rows are selected in one step and reported once, not row by row.
    EXPECT_EQ(zmian, 1);
    Grid.OnSelChange = {};
    TListaDostawProbnych lista;
    Widok.WczytajWybraneDokum(lista);
    EXPECT_EQ(lista.GetIleObiektow(), ile - 1);
}

TEST_F(WidokZGridem, ZaznaczaTezWZamknietychGrupachADetaleZostajaPrzyBiezacym) {
    ZapiszDostawy(u"A,B,C"_s);
    Otworz();
    Grid.SetGroupingConfig(u"+Numer"_s);
    Widok.ZnajdzNaLiscieWgId(3);
    Klawisz(Qt::Key_F5);  // only its group is open now
    TPoleIntList listaID;
    listaID.DodajWartosc(1);
    // The group of A is closed, yet its row must be found and selected.
    Widok.ZaznaczWgListyID(listaID, true);
    EXPECT_EQ(Wybrane(), u"1");
    Klawisz(Qt::Key_A, Qt::ControlModifier);
    // Waits out the delay of the details, so that a wrong change of the current row would show in
    // the items.
    Odczekaj();
    EXPECT_EQ(Widok.DajIdZObiektu(), 3);
    EXPECT_EQ(Towary(), u"c1,c2");
}
