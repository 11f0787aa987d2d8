#include "base/text/cases.h"
#include "example/goods.h"
#include "testing/printing.h"

namespace {

class TRzecz : public TObiekt {
    KLASA(TRzecz, TObiekt);
    POLE(0, Nazwa, TPoleString);
    POLE(1, Ile, TPoleInteger);
    POLE(2, Waga, TPoleDouble);
    POLE(3, Nowa, TPoleBoolean);
    POLE(4, Podglad, TPoleString, .zapisywane = false);
    PODOBIEKT(5, Czesc, TRzecz);
    POLE_REF(6, RefInna, TRzecz);
    PODOBIEKT(7, Towary, TListaTowarow);
};
KLASA_DEF(TRzecz);

std::unique_ptr<TRzecz> PrzykladowaRzecz() {
    auto rzecz =
        NowyObiekt<TRzecz>({u"Nazwa", u"Ile", u"Waga", u"Nowa", u"Czesc.Nazwa"}, {u"Łódź abc", 5, 1.5, true, u"koło"});
    rzecz->SetRefInna(&rzecz->Czesc());
    return rzecz;
}

}  // namespace

TEST(Cechy, MaCeche) {
    const auto rzecz = PrzykladowaRzecz();
    const TRzecz pusta;
    struct TPrzypadek {
        const TRzecz& Rzecz;
        TStala Pole;
        TStala Wartosc;
        bool Ma;
        TRozmiarLiter RozmLiter = rlRozmLiterNiewazny;
    };
    const std::vector<TPrzypadek> przypadki = {
        {*rzecz, TRzecz::nrNazwa, u"Łódź ABC", true},
        {*rzecz, TRzecz::nrNazwa, u"Łódź ABC", false, rlRozmLiterWazny},
        {*rzecz, TRzecz::nrNazwa, u"Łódź abc", true, rlRozmLiterWazny},
        {*rzecz, TRzecz::nrNazwa, StringNaPolskiAnsi(u"Łódź abc"_s), true},
        {*rzecz, TRzecz::nrNazwa, u"", false},
        {*rzecz, TRzecz::nrIle, 5, true},
        {*rzecz, TRzecz::nrIle, 5.5, false},
        {*rzecz, TRzecz::nrIle, u"5", true},
        {*rzecz, TRzecz::nrIle, TVariant::Null(), false},
        {*rzecz, TRzecz::nrWaga, Currency::ZDouble(1.5), true},
        {*rzecz, TRzecz::nrNowa, false, false},
        {*rzecz, TRzecz::nrRefInna, &rzecz->Czesc(), true},
        {*rzecz, TRzecz::nrRefInna, rzecz.get(), false},
        {*rzecz, u"czesc.nazwa", u"koło", true},
        {*rzecz, u"RefInna.Nazwa", u"koło", true},
        {*rzecz, u"Nieznane", 0, false},
        {*rzecz, -1, 0, false},

        // No value counts as the empty one of each kind.
        {pusta, TRzecz::nrNazwa, u"", true},
        {pusta, TRzecz::nrNazwa, u"a", false},
        {pusta, TRzecz::nrIle, 0, true},
        {pusta, TRzecz::nrIle, 1, false},
        {pusta, TRzecz::nrWaga, 0.0, true},
        {pusta, TRzecz::nrNowa, false, true},
        {pusta, TRzecz::nrNowa, true, false},
        {pusta, TRzecz::nrIle, TVariant(), true},
        {pusta, TRzecz::nrIle, TVariant(0), false},
        {pusta, TRzecz::nrRefInna, static_cast<TPole*>(nullptr), true},
        {pusta, TRzecz::nrRefInna, rzecz.get(), false},
        {pusta, TRzecz::nrNazwa, nullptr, false},
        {pusta, u"Czesc.Czesc.Ile", 0, true},
        {pusta, u"RefInna.Ile", 0, false},
    };
    for (const auto& [jego, pole, wartosc, ma, rozmLiter] : przypadki)
        EXPECT_EQ(jego.MaCechy({pole}, {wartosc}, rozmLiter), ma)
            << VarRecNaTekst(pole) << " = " << VarRecNaTekst(wartosc);
    EXPECT_EQ(pusta.OstUzywanePole(), -1);  // questions create nothing

    EXPECT_TRUE(rzecz->MaCechy({}, {}));
    EXPECT_FALSE(rzecz->MaCechy({TRzecz::nrIle, TRzecz::nrNowa}, {5, false}));
}

// The trait goes first: a smaller one gives -1.
TEST(Cechy, Porownanie) {
    const auto rzecz = PrzykladowaRzecz();
    const TRzecz pusta;
    EXPECT_EQ(rzecz->PorownajCechy({TRzecz::nrIle}, {4}), -1);
    EXPECT_EQ(rzecz->PorownajCechy({TRzecz::nrNowa, TRzecz::nrIle, TRzecz::nrWaga}, {true, 6, 0}), 1);
    EXPECT_EQ(rzecz->PorownajCechy({u"Czesc.Nazwa", u"RefInna.Nazwa"}, {u"KOłO", u"koła"}), -1);
    EXPECT_EQ(rzecz->PorownajCechy({}, {}), 0);
    EXPECT_EQ(pusta.PorownajCechy({TRzecz::nrIle}, {-1}), -1);  // or bisection would miss them among negative ones
    EXPECT_EQ(pusta.PorownajCechy({TRzecz::nrIle, TRzecz::nrNazwa}, {0, u"a"}), 1);
    EXPECT_EQ(pusta.PorownajCechy({u"RefInna.Ile", u"Nieznane", u"Czesc.Ile"}, {0, u"", 0}), 0);
}

TEST(Cechy, Bledy) {
    const auto rzecz = PrzykladowaRzecz();
    const std::vector<std::pair<std::function<void()>, QStringView>> przypadki = {
        {[&] { rzecz->MaCechy({1.5}, {0}); }, u"OMC: Błędny typ indeksu"},
        {[&] {
             rzecz->MaCechy({1, 2}, {0});
         },
            u"OMC: pola i wartości nie są parami"},
        {[&] { rzecz->MaCechy({u"Nazwa.Dalej"}, {0}); }, u"PMC: Błędny typ pola Nazwa"},
        {[&] { rzecz->MaCechy({TRzecz::nrIle}, {nullptr}); }, u"błędny typ parametru: 5"},
        {[&] { rzecz->PorownajCechy({true}, {0}); }, u"POC: Błędny typ indeksu"},
        {[&] { rzecz->PorownajCechy({u"Waga.Dalej"}, {0}); }, u"PPONZC: Błędny typ pola Waga"},
        {[&] { rzecz->PorownajWgPol(TRzecz(), {1.5}); }, u"PWP: Błędny typ indeksu"},
        {[&] { rzecz->PorownajOproczPol(TRzecz(), {u"Czesc.Ile"}); }, u"POP: Błędne podpole = \"Ile\""},
    };
    for (const auto& [krok, tresc] : przypadki)
        EXPECT_EQ(TrescBledu(krok), tresc);
}

TEST(Porownywanie, CaleObiekty) {
    const auto a = PrzykladowaRzecz();
    const auto b = PrzykladowaRzecz();
    EXPECT_EQ(a->Porownaj(*b), 0);
    b->Czesc().SetIle(0);
    b->SetPodglad(u"x"_s);
    EXPECT_EQ(a->Porownaj(*b), -1);
    EXPECT_EQ(b->Porownaj(*a), 1);
    EXPECT_EQ(a->PorownajZObiektem(*b, {.Pola = rpBezChwilowych}), 0);  // a default is no difference
    b->Czesc().SetIle(-1);
    EXPECT_EQ(a->PorownajZObiektem(*b, {.Pola = rpBezChwilowych}), -1);
    b->Czesc().SetMaWartosc(TRzecz::nrIle, false);
    b->SetNazwa(u"łódź abc"_s);
    EXPECT_NE(a->PorownajZObiektem(*b, {.Pola = rpBezChwilowych}), 0);
    b->SetNazwa(u"Łódź ABC"_s);
    EXPECT_EQ(a->PorownajZObiektem(*b, {.Pola = rpBezChwilowych}), 0);
    EXPECT_NE(a->PorownajZObiektem(*b, {.Pola = rpBezChwilowych, .RozmLiter = rlRozmLiterWazny}), 0);

    TTowar towar;
    TTowarCelny celny;
    celny.SetGramy(1);
    EXPECT_EQ(towar.Porownaj(celny), -1);
    EXPECT_EQ(towar.PorownajDanePrzodkow(celny), 0);
}

TEST(Porownywanie, WybranePola) {
    const auto a = PrzykladowaRzecz();
    const auto b = PrzykladowaRzecz();
    b->SetIle(6);
    b->Czesc().SetNazwa(u"oś"_s);
    b->SetMaWartosc(TRzecz::nrNowa, false);
    EXPECT_EQ(a->PorownajWgPol(*b, {TRzecz::nrNazwa, u"Waga"}), 0);
    EXPECT_EQ(a->PorownajWgPol(*b, {TRzecz::nrIle, TRzecz::nrNowa}), -1);
    EXPECT_EQ(a->PorownajWgPol(*b, {TRzecz::nrNowa, TRzecz::nrIle}), 1);
    EXPECT_EQ(a->PorownajWgPol(*b, {u"Czesc.Nazwa"}), -1);
    EXPECT_EQ(a->PorownajOproczPol(*b, {TRzecz::nrIle, u"NOWA", u"Czesc", u"RefInna"}), 0);
    EXPECT_EQ(a->PorownajOproczPol(*b, {u"Nowa", u"Czesc", u"RefInna"}), -1);
}
