// The selection, and objects that end while the grid holds them.
#include "testing/grid/grid_test.h"
#include <random>

namespace {

struct Zaznaczanie : TProbaGrida {
    int Zmian = 0;
    TOdpowiedz Odpowiedz = odpAnuluj;

    Zaznaczanie() {
        Grid.OnSelChange = [this](QWidget&) { ++Zmian; };
    }
    TOdpowiedz ZadajPytanie(
        const QString&, const QString& pytanie, const std::vector<TOdpowiedz>&, TOdpowiedz) override {
        Pytania += pytanie;
        return Odpowiedz;
    }
};

}  // namespace

TEST_F(Zaznaczanie, PojedynczoZakresemIWszystkie) {
    Pokaz(u"f,e,d,c,b,a"_s);
    Grid.SetSortingConfig(u"+Odbiorca"_s);
    for (const int nr : {0, 5, 2, 2})
        Grid.SetObjectSelected(&Przesylka(nr), true);
    EXPECT_EQ(std::pair(Wybrane(), Zmian), std::pair(u"a,d,f"_s, 3));
    Grid.ChangeSelection(99, 4, false);
    Grid.ChangeSelection(3, 0, true);
    EXPECT_EQ(std::pair(Wybrane(), Zmian), std::pair(u"a,b,c"_s, 5));
    Grid.AnulujWszystkie();
    Grid.AnulujWszystkie();
    Grid.BeforeSelChange = [](QWidget&, int nr, bool& zaznaczony) { zaznaczony = nr % 2 == 0; };
    Grid.ZaznaczWszystkie();
    Grid.SetRow(1);
    Grid.ToggleCurRow();
    EXPECT_EQ(std::pair(Wybrane(), Zmian), std::pair(u"a,c,e"_s, 7));

    EXPECT_TRUE(Grid.KolejnyZaznaczony(false) && Grid.KolejnyZaznaczony(false));
    EXPECT_FALSE(Grid.KolejnyZaznaczony(false));
    EXPECT_EQ(std::pair(Biezacy(), Dzwieki), std::pair(u"e"_s, 1));
    Grid.OnFilterRows = [](QWidget&, int nr) { return nr != 1; };
    Grid.SetFiltered(true);
    EXPECT_EQ(Wybrane(), u"e,a,c") << "what is not displayed comes first";
    Grid.SetListaGrida(nullptr);
    EXPECT_TRUE(Grid.SelectedRows().ListaPusta());
}

TEST_F(Zaznaczanie, PytaGdyNieWczytanoWszystkich) {
    Pokaz(u"a"_s);
    Grid.OnOgraniczLiczbeRek = [] {
        return std::optional(TOgraniczenieLiczbyRek{500, u"zgłoszeń"_s, u"zgłoszenia"_s});
    };
    Grid.ZaznaczWszystkie();
    Grid.OnPokazWszystkie = [this](QWidget&) {
        Lista->DodajOdbiorcow({u"b"_s});
        Grid.RefreshView();
    };
    for (const auto& [odpowiedz, wybrane] : {std::pair(odpAnuluj, u""), {odpNie, u"a"}, {odpTak, u"a,b"}}) {
        Odpowiedz = odpowiedz;
        Grid.ZaznaczWszystkie();
        EXPECT_EQ(Wybrane(), QStringView(wybrane));
    }
    EXPECT_EQ(Pytania[0], u"Ograniczono liczbę zgłoszeń do 500.\rCzy na pewno chcesz zaznaczyć tylko te zgłoszenia?");
    EXPECT_EQ(Pytania[1],
        u"Ograniczono liczbę zgłoszeń do 500.\rCzy chcesz wczytać i zaznaczyć wszystkie\rzgłoszenia w tym widoku?");
}

TEST_F(Zaznaczanie, PetlaMozeUsuwacObiekty) {
    Pokaz(u"a,b,c,d,e,f"_s);
    Grid.ChangeSelection(1, 3, true);
    for (TObiektBazowy& obiekt : Grid.SelectedRows().NaturalOrder())
        Lista->UsunTenObiekt(obiekt);
    EXPECT_EQ(Teksty(), u"d,e,f");
    Grid.ZaznaczWszystkie();
    int odwiedzono = 0;
    EXPECT_TRUE(Grid.WykonajDlaWybranych([&](TObiektBazowy&) { return Lista->SkrocListe(1), ++odwiedzono; }, false));
    EXPECT_EQ(odwiedzono, 1);
}

TEST_F(Zaznaczanie, TysiaceObiektowKonczaSieJednaZmiana) {
    Pokaz(12'000);
    Grid.SetSortingConfig(u"+Kwota"_s);
    Grid.ZaznaczWszystkie();
    Zmian = 0;
    Lista->UsunObiektyWgFun([](int nr) { return nr % 4 != 0; });
    EXPECT_EQ(Zmian, 0);
    NaEkranie(Grid);
    EXPECT_EQ(std::tuple(Zmian, Grid.IleRekordow(), Grid.SelectedRows().GetIleObiektow()), std::tuple(1, 3000, 3000));
    for (TPrzesylka& p : *Lista)
        ASSERT_TRUE(Grid.SelectedRows().WyszukajTenObiekt(p));
    Lista.reset();
    NaEkranie(Grid);
    EXPECT_EQ(std::tuple(Zmian, Grid.RowCount(), Grid.SelectedRows().GetIleObiektow()), std::tuple(2, 2, 0));
}

TEST_F(Zaznaczanie, LosoweAkcjeTakzeZWnetrzaZdarzen) {
    std::mt19937 los(5);
    const auto ktory = [&](int ile) { return int(los() % std::max(ile, 1)); };
    const auto akcja = [&] {
        const int wiersz = ktory(Grid.RowCount() + 1);
        switch (ktory(14)) {
        case 0: return Lista->DodajPrzykladowe(10), Grid.RefreshView();
        case 1: return Lista->UsunObiekt(ktory(Lista->GetIleObiektow()));
        case 2: return Lista->SkrocListe(ktory(60));
        case 3: return Kolumna(ktory(6)).CycleSortType();
        case 4: return Grid.SetFiltered(!Grid.Filtered());
        case 5: return Grid.ChangeSelection(Grid.Row(), wiersz, ktory(2));
        case 6: return Grid.ZaznaczWszystkie();
        case 7: return Grid.ToggleCurRow();
        case 8: return Grid.SetRow(wiersz);
        case 9: return Grid.UstawWidocznoscKolumnyPola(Kolumna(ktory(6)).FieldName(), ktory(2));
        case 10: return Grid.MoveCol(ktory(6), ktory(6));
        case 11: return Grid.DopasujKolumne(Kolumna(ktory(6)), false);
        case 12: return void(Grid.FindValue(wiersz, ktory(6)));
        default:
            if (ktory(5) == 0) Lista = std::make_unique<TListaPrzesylek>();
            Grid.SetListaGrida(Lista.get());
        }
    };
    const auto czasem = [&](int raz) { return ktory(raz) == 0 ? akcja() : void(); };
    Grid.OnSelChange = Grid.OnRefreshView = Grid.OnSortChange = [&](QWidget&) { czasem(6); };
    Grid.OnRowChanged = [&](QWidget&, int, int) { czasem(6); };
    Grid.BeforeSelChange = [&](QWidget&, int, bool&) { czasem(60); };
    Grid.OnFilterRows = [&](QWidget&, int nr) { return czasem(60), nr % 3 != 0; };
    for (int krok = 0; krok < 4000; ++krok) {
        if (krok == 2000) {
            Grid.OnCompareFields = [&](TQVLGColumn& kolumna, const TObiektBazowy& a, const TObiektBazowy& b) {
                const int wynik = kolumna.DefCompareFields(a, b);
                return czasem(400), wynik;
            };
        }
        akcja();
        if (krok % 20 == 0) NaEkranie(Grid);
        int zaznaczonych = 0;
        for (TPrzesylka& p : *Lista)
            zaznaczonych += Grid.GetObjectSelected(&p) && Grid.SelectedRows().WyszukajTenObiekt(p);
        ASSERT_EQ(zaznaczonych, Grid.SelectedRows().GetIleObiektow()) << krok;
    }
    EXPECT_EQ(Log(), u"");
}
