/*
 * Runs the delivery view through its whole life against a test platform: opening, moving between
 * rows, reading details after a pause, packing objects, storing settings and closing. Each test
 * fills the database with ZapiszDostawy and opens the frame by Otworz or InicjujRamke. Where
 * timing matters, it then moves Zegar by hand, so delayed reading happens at a known moment.
 * Results are compared as joined column texts, and caught errors through TrescBledu or Komunikaty.
 */
#include "gui/kit/layout.h"
#include "testing/views/view_test.h"

using Widoki = TProbaOknaDostaw;

TEST_F(Widoki, DetalePodazajaZaWierszemPoPauzie) {
    ZapiszDostawy(u"A,B,C"_s);
    Otworz();
    EXPECT_EQ(Numery(), u"A,B,C");
    EXPECT_TRUE(JakoLubBlad<TDostawaProbna>(*Widok.DajAktObiekt()).Pozycje().ListaPusta());  // only the headers
    EXPECT_EQ(Towary(), u"");
    Odczekaj();
    EXPECT_EQ(Towary(), u"a1,a2");

    // Each move restarts the pause of 500 ms. The second key comes at 499, so at 998 the details
    // still belong to A, and at 999 they go straight to C without showing B.
    Klawisz(Qt::Key_Down);
    Zegar.Przesun(499);
    Klawisz(Qt::Key_Down);
    Zegar.Przesun(499);
    EXPECT_EQ(Towary(), u"a1,a2");
    Zegar.Przesun(1);
    EXPECT_EQ(Towary(), u"c1,c2");

    // A filter that matches nothing still counts as a successful change of view: ZmienWidok gives
    // true, the details empty themselves and the id falls back to -1.
    Widok.Numer = u"brak"_s;
    EXPECT_TRUE(Widok.ZmienWidok());
    Odczekaj();
    EXPECT_EQ(Towary(), u"");
    EXPECT_EQ(Widok.DajIdZObiektu(), -1);
}

TEST_F(Widoki, DetalWgPolaFiltraIWyborBiezacegoDetalu) {
    ZapiszDostawy(u"A,B"_s);
    auto* drugi = new TfraPozycjeProbne;
    Okno.layout()->addWidget(drugi);
    // Both details hang on the same filter field, so which of them is read depends on the current
    // detail alone. The hook has to be set before Otworz, which is when the frame asks for its
    // details.
    Widok.DodajDetale = [&] {
        for (TfraPozycjeProbne* detal : {&Okno.Pozycje, drugi})
            Widok.DodajRamkeDetaila(*detal, OpisInterfejsu<IBazaPozycjiProbnych>, TFiltrPozycjiProbnych::nrIdDostawy);
    };
    Otworz(true);
    EXPECT_TRUE(drugi->TrybWyboru());
    Grid.SetRow(2);
    Odczekaj();
    EXPECT_EQ(Towary(), u"b1,b2");
    EXPECT_FALSE(drugi->CzySaDane());

    // Now the second detail is the current one: it follows to A, while the first keeps the rows of
    // B from before.
    Widok.OnDajAktRamkeDetaili = [&] { return drugi; };
    Grid.SetRow(1);
    Odczekaj();
    EXPECT_EQ(Towary() + u' ' + TekstyKolumny(drugi->DajGrid(), u"Towar"_s), u"b1,b2 a1,a2");

    // A true result means the hook has dealt with the change itself, so the frame's own reading is
    // left out and the second detail stays at A.
    Widok.OnZmienWidokDetaili = [] { return true; };
    Grid.SetRow(2);
    Odczekaj();
    EXPECT_EQ(TekstyKolumny(drugi->DajGrid(), u"Towar"_s), u"a1,a2");

    // The detail goes before its master here, and closing must still reach the one that is left.
    delete drugi;
    Widok.ZamknijRamke();
    EXPECT_FALSE(Okno.Pozycje.Zainicjowana());
}

TEST_F(Widoki, BledyInicjacji) {
    const auto bezListy = Utworz<TBazaPozycjiProbnych>(&Platforma);
    const auto inicjuj = [&](IQVOperacje* uslugi) {
        return TrescBledu([&] { Widok.InicjujRamke(uslugi, false, false, nullptr, false); });
    };
    // This failure comes before the frame counts as initialised, so the same frame may be tried
    // again below.
    EXPECT_EQ(inicjuj(bezListy.Wsk()), u"Nie zdefiniowano typu listy dokumentów");
    EXPECT_FALSE(Widok.Zainicjowana());

    // The failure over the details' interface comes later and leaves the frame half initialised.
    // Refreshing must then do nothing, and another attempt is refused as a repeated one.
    Platforma.Interfejsy.erase(IBazaPozycjiProbnych::IID);
    EXPECT_TRUE(inicjuj(Dostawy.Wsk()).contains(u"0D5F1A32", Qt::CaseInsensitive));
    Widok.OdswiezWidok(false, true, 1);  // half initialised, it has no list
    EXPECT_FALSE(Widok.ZmienWidok());
    EXPECT_EQ(inicjuj(Dostawy.Wsk()), u"Próba ponownej inicjalizacji ramki fraDostawy (frmDostawy\\fraDostawy)");
}

TEST_F(Widoki, ZamknietaRamkaMilczyIDaSieOtworzycZnowu) {
    ZapiszDostawy(u"A,B"_s);
    Widok.BlokujZmianeWidoku = true;
    Otworz();
    EXPECT_EQ(Dostawy->IleOdczytow, 0);
    // The changes come 400 ms apart, each before the pause of the previous one has run out, so
    // three changes end in one reading.
    for (int nr = 0; nr < 3; ++nr) {
        Widok.PanelFiltrowGdyZmianaFiltra(nullptr, 0);
        Zegar.Przesun(400);
    }
    Zegar.Przesun(5000);
    EXPECT_EQ(Dostawy->IleOdczytow, 1);

    // A reading is pending when the frame closes. It must neither run afterwards nor come back
    // with the second opening, so the count stays at 1.
    Widok.PanelFiltrowGdyZmianaFiltra(nullptr, 0);
    Widok.ZamknijRamke();
    Klawisz(Qt::Key_F5);
    EXPECT_EQ(Numery(), u"A,B");
    EXPECT_EQ(Widok.DajIdZObiektu(), -1);
    Otworz();
    Zegar.Przesun(5000);
    EXPECT_EQ(Dostawy->IleOdczytow, 1);
    EXPECT_EQ(Komunikaty, QStringList());
}

TEST_F(Widoki, BladBazyZostawiaOknoUzyteczne) {
    ZapiszDostawy(u"A,B"_s);
    Otworz();
    Odczekaj();
    ZepsujBaze();
    // Called directly, the methods pass the error on to the caller. Started by a key or by the
    // clock, as below, it ends up in Komunikaty instead.
    EXPECT_NE(TrescBledu([&] { Widok.OdswiezWidok(true, true, -1); }), u"");
    EXPECT_EQ(Numery(), u"A,B");  // the row that could not be reread is as it was
    EXPECT_NE(TrescBledu([&] { Widok.DodajDoListyObiektWgID(7); }), u"");
    EXPECT_EQ(Numery(), u"A,B");

    Klawisz(Qt::Key_F5);
    Widok.PanelFiltrowGdyZmianaFiltra(nullptr, 0);
    Zegar.Przesun(2000);
    // One message is from F5 and one from the delayed filter change. Unlike a failed reread of one
    // row, a failed full reading leaves the list empty.
    ASSERT_EQ(Komunikaty.size(), 2);
    EXPECT_TRUE(Komunikaty[0].contains(u"Pilna")) << QStringView(Komunikaty[0]);
    EXPECT_EQ(Numery() + Towary(), u"");
    EXPECT_FALSE(QApplication::overrideCursor());

    NaprawBaze();
    Klawisz(Qt::Key_F5);
    Odczekaj();
    EXPECT_EQ(Numery() + u' ' + Towary(), u"A,B a1,a2");
}

TEST_F(Widoki, PoBledziePierwszegoOdczytuWystarczyOdswiezyc) {
    ZapiszDostawy(u"A"_s);
    ZepsujBaze();
    EXPECT_NE(TrescBledu([&] { Widok.InicjujRamke(Dostawy, false, false, nullptr, true); }), u"");
    NaprawBaze();
    PokazAktywne(Okno);
    // The failed first reading has not undone the initialisation, so F5 is enough and InicjujRamke
    // is not called again.
    Klawisz(Qt::Key_F5);
    EXPECT_EQ(Numery(), u"A");
}

TEST_F(Widoki, SpakowaneObiektySaPelne) {
    ZapiszDostawy(u"A,B,C"_s);
    Otworz();
    Grid.SetRow(2);
    TDostawaProbna dostawa;
    // The list holds headers without items, so packing has to fetch the items itself; it does not
    // wait for the details' pause.
    Widok.SpakujDane(dostawa);
    EXPECT_EQ(dostawa.Pozycje().DajListeWartPola(TPozycjaProbna::nrTowar, {}), u"b1,b2");

    Widok.ZaznaczWgListyID({3, 1}, true);
    // The 9 put in beforehand must disappear: packing replaces the content of the target.
    TPoleIntList listaID{9};
    Widok.SpakujDane(listaID);
    listaID.PosortujWartosci();
    EXPECT_EQ(listaID.ListaWartosci(), u"1,3");

    // Document 1 is still marked but no longer in the database, so it is left out. The empty
    // element added beforehand goes too, which leaves document 3 with its two items.
    Dostawy->Usun(1);
    TListaDostawProbnych lista;
    lista.Dodaj();
    Widok.SpakujDane(lista);
    ASSERT_EQ(lista.GetIleObiektow(), 1);
    EXPECT_EQ(lista[0]->Pozycje().GetIleObiektow(), 2);

    TPoleStrList teksty;
    EXPECT_NE(TrescBledu([&] { Widok.SpakujDane(teksty); }), u"");

    // With no current object the target is cleared, so the number packed earlier does not linger.
    Widok.Numer = u"brak"_s;
    Widok.ZmienWidok();
    Widok.SpakujDane(dostawa);
    EXPECT_EQ(dostawa.Numer(), u"");
}

TEST_F(Widoki, RamkaBezGridaWczytujeWszystko) {
    ZapiszDostawy(u"A,B"_s);
    auto* ramka = new TfraWidokBazowaBezGrida(u"fraBez"_s, &Okno);
    EXPECT_TRUE(ramka->InicjujRamke(Dostawy, false, false, nullptr, false));
    EXPECT_EQ(ramka->UchwytListy()->GetIleObiektow(), 2);
    EXPECT_EQ(ramka->DajIdZObiektu(), 1);
    Dostawy->Usun(TPoleIntList{1, 2});
    ramka->OdswiezWidok(false, false, -1);
    EXPECT_FALSE(ramka->JestAktObiekt());
    EXPECT_EQ(ramka->DajIdZObiektu(), -1);
}

TEST_F(Widoki, UstawieniaRamkiIDetaluMajaSwojeKlucze) {
    const QString klucz = u"UstawOknafrmDostawy\\fraDostawy"_s, kluczDetalu = u"frmDostawy\\fraPozycje"_s;
    // Blank lines alone count as no settings. Saving through the main frame also writes those of
    // its detail, each under its own key.
    Host.Parametry = {{klucz, u"  \r\n\r\n"_s}, {kluczDetalu, u"Notatka=dół"_s}};
    Otworz();
    EXPECT_EQ(Widok.Notatka + u'|' + Okno.Pozycje.Notatka, u"|dół");
    Widok.Notatka = u"góra"_s;
    Okno.Pozycje.Notatka = u"inny"_s;
    Widok.ZapiszUstawieniaRamki();
    EXPECT_EQ(Host.Parametry, (QMap<QString, QString>{{klucz, u"Notatka=góra"_s}, {kluczDetalu, u"Notatka=inny"_s}}));
}

TEST_F(Widoki, OznaczoneOknoZapisujeGridaZUstawieniami) {
    // Both windows exist from the start, but the second reads its settings in InicjujRamke, after
    // the first has saved them.
    struct TOkno : TOknoDostaw, IOknoZapisujeKonfigGrida {
    } pierwsze, drugie;
    ZapiszDostawy(u"A,B"_s);
    pierwsze.Dostawy.InicjujRamke(Dostawy, false, false, nullptr, true);
    pierwsze.Dostawy.DajGrid().SetSortingConfig(u"-Numer"_s);
    pierwsze.Dostawy.DajGrid().UkryjKolumnePola(u"Data");
    pierwsze.Dostawy.ZapiszUstawieniaRamki();
    drugie.Dostawy.InicjujRamke(Dostawy, false, false, nullptr, true);
    EXPECT_EQ(TekstyKolumny(drugie.Dostawy.DajGrid(), u"Numer"_s), u"B,A");
    EXPECT_FALSE(drugie.Dostawy.DajGrid().KolumnaPolaWidoczna(u"Data"));
}

TEST_F(Widoki, Prawa) {
    Host.Prawa[u"prwCzytania"_s] = true;
    EXPECT_TRUE(Widok.MaPrawo(u"prwCzytania"_s, true));
    EXPECT_FALSE(Widok.MaPrawo(u"prwUsuwania"_s, false));
    EXPECT_FALSE(Widok.MaPrawo(u"prwUsuwania"_s, true));
    // Three questions give one message: it appears when the right is missing and the second
    // argument is true. With no rights interface at all, everything is allowed.
    EXPECT_EQ(Komunikaty, QStringList{u"Uwaga!\rNie masz uprawnień do korzystania z tej opcji"_s});
    Platforma.Interfejsy.erase(IPrawaUzytkownika::IID);
    EXPECT_TRUE(Okno.Pozycje.MaPrawo(u"prwUsuwania"_s, true));
}

TEST_F(Widoki, RamkaGlownaJestJedna) {
    TListaDaneRamkiWidok ramki;
    EXPECT_EQ(ramki.DajRamkeGlowna(), nullptr);
    // With no frame marked as main, the first one serves; a marked one takes over even if added
    // later. A second marked one is refused and not added.
    ramki.DodajRamke(Okno.Pozycje, {}, nullptr, false);
    EXPECT_EQ(ramki.DajRamkeGlowna(), &Okno.Pozycje);
    TDaneOpisRamkiWidok opis;
    TQVFrame* nowa = opis.Inicjuj({}, KlasaRamkiWidoku<TfraDostawyProbne>, u"Dostawy"_s).KlasaRamki(&Okno);
    ramki.DodajRamke(*nowa, {}, nullptr, true);
    EXPECT_EQ(ramki.DajRamkeGlowna(), nowa);
    EXPECT_EQ(TrescBledu([&] { ramki.DodajRamke(Okno.Pozycje, {}, nullptr, true); }),
        u"Istnieje już ramka główna (fraDostawy)");
    EXPECT_EQ(ramki.GetIleObiektow(), 2);
}
