#include "example/goods.h"
#include "testing/printing.h"

namespace {

class TWezel : public TObiekt {
    KLASA(TWezel, TObiekt);
    POLE(0, Nazwa, TPoleString);
    POLE(1, Ile, TPoleInteger);
    PODOBIEKT(2, Czesc, TWezel);
    POLE_REF(3, RefInny, TObiekt);
    PODOBIEKT(4, Towary, TListaTowarow);
    POLE_WSK(5, WskInny, TObiekt);
};
KLASA_DEF(TWezel);

// Both go on from the same ancestor, each in its own way.
class TWezelA : public TWezel {
    KLASA(TWezelA, TWezel);
    POLE(6, Kwota, TPoleCurrency);
    POLE(7, Sam, TPoleInteger);
};
KLASA_DEF(TWezelA);

class TWezelB : public TWezel {
    KLASA(TWezelB, TWezel);
    POLE(6, Opis, TPoleString);
    PODOBIEKT(7, Dalszy, TWezel);
};
KLASA_DEF(TWezelB);

template<class T = TWezel> std::unique_ptr<T> ZTekstu(QStringView pola) {
    auto obiekt = std::make_unique<T>();
    obiekt->SetJakoString(u"object %1 %2 end"_s.arg(T::KlasaStat().Nazwa(), pola));
    return obiekt;
}

// "Nazwa='a' object Czesc Ile=1 end"
QString Pola(const TObiekt& obiekt) {
    const QString tekst = obiekt.GetJakoString().simplified().replace(u'"', u'\'');
    return tekst.isEmpty() ? tekst : tekst.section(u' ', 2, -2);
}

constexpr int nrNazwa = TWezel::nrNazwa;
constexpr int nrIle = TWezel::nrIle;
constexpr int nrCzesc = TWezel::nrCzesc;

struct TPrzypadekKopii {
    const char* Opis;
    QStringView Zrodlo;
    QStringView Cel;
    QStringView Wynik;
    std::function<void(TWezel& cel, TWezel& zrodlo)> Krok;
};

void Sprawdz(const std::vector<TPrzypadekKopii>& przypadki) {
    for (const TPrzypadekKopii& przypadek : przypadki) {
        const auto zrodlo = ZTekstu(przypadek.Zrodlo);
        const auto cel = ZTekstu(przypadek.Cel);
        przypadek.Krok(*cel, *zrodlo);
        EXPECT_EQ(Pola(*cel), przypadek.Wynik) << przypadek.Opis;
    }
}

}  // namespace

TEST(Zerowanie, WybranePola) {
    constexpr QStringView pelny = u"Nazwa='a' Ile=0 object Czesc Nazwa='b' Ile=2 end";
    Sprawdz({
        {"by number and path", {}, pelny, u"Ile=0 object Czesc Ile=2 end",
            [](auto& cel, auto&) {
                cel.ZerujDanePol({nrNazwa, u"czesc.NAZWA", u"Czesc.Towary", u"Nieznane.X"});
            }},
        {"all but", {}, pelny, u"Ile=0 object Czesc Nazwa='b' Ile=2 end",
            [](auto& cel, auto&) {
                cel.ZerujDaneOprocz({u"ILE", nrCzesc});
            }},
        {"defaults", {}, pelny, u"Nazwa='a' object Czesc Nazwa='b' Ile=2 end",
            [](auto& cel, auto&) {
                EXPECT_TRUE(cel.ZerujDanePolZDefWart());
                EXPECT_FALSE(cel.ZerujDanePolZDefWart());
            }},
        {"all, nested objects stay", {}, pelny, u"",
            [](auto& cel, auto&) {
                const TWezel* czesc = &cel.Czesc();
                cel.ZerujDaneBezZwalniania();
                EXPECT_EQ(cel.CzescLubNic(), czesc);
            }},
    });
}

TEST(Kopiowanie, WybranePola) {
    constexpr QStringView zrodlo = u"Nazwa='a' object Czesc Nazwa='b' end";
    constexpr QStringView cel = u"Nazwa='x' Ile=1 object Czesc Nazwa='y' Ile=2 end";
    Sprawdz({
        {"always", zrodlo, cel, u"Nazwa='a' object Czesc Nazwa='y' end",
            [](auto& c, auto& z) {
                c.KopiujDanePol(z, {nrNazwa, nrNazwa, u"Ile", u"Czesc.Ile"});
            }},
        {"only what has a value", zrodlo, cel, u"Nazwa='a' Ile=1 object Czesc Nazwa='b' Ile=2 end",
            [](auto& c, auto& z) {
                c.KopiujDanePol(z, {nrNazwa, nrIle, u"Czesc.Nazwa", u"Czesc.Ile"}, tkpGdyZrodloNiepuste);
            }},
        {"only where there is none", zrodlo, u"Nazwa='x'", u"Nazwa='x' object Czesc Nazwa='b' end",
            [](auto& c, auto& z) {
                c.KopiujDanePol(z, {nrNazwa, nrIle, u"Czesc.Nazwa"}, tkpGdyCelPusty);
            }},
        {"a number that this class does not have", zrodlo, cel, cel,
            [](auto& c, auto&) { c.KopiujDanePol(*ZTekstu<TWezelA>(u"Sam=3"), {TWezelA::nrSam}); }},

        {"all but, always", zrodlo, cel, u"Nazwa='a' Ile=1 object Czesc Nazwa='b' Ile=2 end",
            [](auto& c, auto& z) {
                c.KopiujDaneOprocz(z, {u"ILE", u"czesc.Ile", u"Nieznane"});
            }},
        {"all but a part that the source lacks", u"", cel, u"object Czesc Ile=2 end",
            [](auto& c, auto& z) { c.KopiujDaneOprocz(z, {u"Czesc.Ile"}); }},
        {"all but, where there is none", zrodlo, u"Ile=1", u"Ile=1 object Czesc Nazwa='b' end",
            [](auto& c, auto& z) { c.KopiujDaneOprocz(z, {nrNazwa}, tkpGdyCelPusty); }},

        {"to other kinds", u"Nazwa='12' Ile=3", cel, u"Nazwa='3' Ile=12 object Czesc Nazwa='y' Ile=2 end",
            [](auto& c, auto& z) {
                c.PrzepiszDane(z, {nrIle, nrNazwa}, {nrNazwa, nrIle});
            }},
        {"the whole into a part", zrodlo, cel, u"Nazwa='x' Ile=1 object Czesc Nazwa='a' object Czesc Nazwa='b' end end",
            [](auto& c, auto& z) { c.PrzepiszDane(z, {-1}, {u"Czesc"}); }},
        {"a part into the whole", zrodlo, cel, u"Nazwa='b'",
            [](auto& c, auto& z) { c.PrzepiszDane(z, {nrCzesc}, {-1}); }},
        {"within one object, in turn", {}, u"Nazwa='1' Ile=2", u"Nazwa='2' Ile=2",
            [](auto& c, auto&) {
                c.PrzepiszDane(c, {nrIle, nrNazwa}, {nrNazwa, nrIle});
            }},
        {"within one object, by the others: nothing", {}, cel, cel,
            [](auto& c, auto&) {
                c.KopiujDanePol(c, {nrNazwa});
                c.KopiujDaneOprocz(c, {nrNazwa});
                c.KopiujDaneKlas(c, {&TWezel::KlasaStat()});
            }},
    });
}

TEST(Kopiowanie, PolaKlas) {
    const auto zrodlo = ZTekstu<TWezelA>(u"Nazwa='a' Kwota=2.5");
    const auto cel = ZTekstu<TWezelA>(u"Nazwa='x' Ile=1 Kwota=1 Sam=7");
    cel->KopiujDaneKlas(*zrodlo, {&TWezelA::KlasaStat()});
    EXPECT_EQ(Pola(*cel), u"Nazwa='x' Ile=1 Kwota=2.5");
    cel->KopiujDaneKlas(*zrodlo, {&TObiekt::KlasaStat(), &TWezel::KlasaStat()});
    EXPECT_EQ(Pola(*cel), u"Nazwa='a' Kwota=2.5");
}

TEST(Kopiowanie, KlasySpokrewnione) {
    const auto a = ZTekstu<TWezelA>(u"Nazwa='a' Kwota=2");
    TWezelB b;
    b.KopiujDane(*a);  // one number, two kinds
    EXPECT_EQ(Pola(b), u"Nazwa='a' Opis='2'");
    b.Czesc().SetIle(1);
    b.KopiujDanePrzodkow(*a);
    EXPECT_EQ(Pola(b), u"Nazwa='a'");
    a->SetSam(1);
    EXPECT_THROW(b.KopiujDane(*a), EInvalidCast);  // a number is no object
    b.SetOpis(u"słowo"_s);
    EXPECT_THROW(a->KopiujDane(b), EConvertError);

    // Between places, objects of different classes share what their ancestor has.
    TWezelB inny;
    inny.PrzepiszDane(*a, {-1}, {-1});
    EXPECT_EQ(Pola(inny), u"Nazwa='a'");
}

TEST(Kopiowanie, Referencje) {
    TWezel zrodlo;
    TTowar& towar = zrodlo.Towary().Dodaj();
    TTowar obcy;
    zrodlo.SetRefInny(&towar);
    zrodlo.SetWskInny(&towar);
    towar.SetRefOpakowanie(&towar);

    TWezel cel;
    cel.KopiujDanePol(zrodlo, {u"RefInny"});  // without what it points at
    EXPECT_EQ(cel.RefInny(), &towar);
    cel.SetWskInny(&towar);
    cel.KopiujDanePol(zrodlo, {u"RefInny", u"Towary"});
    EXPECT_EQ(cel.RefInny(), cel.Towary()[0]);
    EXPECT_EQ(cel.Towary()[0]->RefOpakowanie(), cel.Towary()[0]);
    EXPECT_EQ(cel.WskInny(), &towar);  // was not copied

    zrodlo.SetRefInny(&zrodlo);
    cel.KopiujDaneOprocz(zrodlo, {u"Nazwa"});
    EXPECT_EQ(cel.RefInny(), &cel);
    EXPECT_EQ(cel.WskInny(), cel.Towary()[0]);

    cel.SetRefInny(&zrodlo);
    cel.KopiujDaneOprocz(zrodlo, {u"RefInny"});
    EXPECT_EQ(cel.RefInny(), &zrodlo);  // a copy may remember what it was made from
    EXPECT_EQ(cel.WskInny(), cel.Towary()[0]);

    TWezel inny;
    inny.KopiujDaneKlas(zrodlo, {&TWezel::KlasaStat()});
    EXPECT_EQ(inny.WskInny(), inny.Towary()[0]);
}

// A part without data is not copied, but the source may soon be gone.
TEST(Kopiowanie, KopiaNieWskazujeCzesciZrodla) {
    TWezel zrodlo;
    TWezel obcy;
    zrodlo.SetNazwa(u"a"_s);
    zrodlo.SetRefInny(&zrodlo.Czesc());
    zrodlo.SetWskInny(&zrodlo.Czesc().Towary());
    const auto kopia = Klonuj(zrodlo);
    EXPECT_FALSE(kopia->RefInny());
    EXPECT_FALSE(kopia->WskInny());

    zrodlo.SetRefInny(&obcy.Czesc());
    EXPECT_EQ(Klonuj(zrodlo)->RefInny(), &obcy.Czesc());

    TWezelB dluzszy;
    dluzszy.Dalszy().Towary().Dodaj();
    dluzszy.SetRefInny(dluzszy.Dalszy().Towary()[0]);
    TWezel krotszy;
    krotszy.KopiujDanePrzodkow(dluzszy);
    EXPECT_FALSE(krotszy.RefInny());
}

TEST(Kopiowanie, ZeSwojejCzesciIDoNiej) {
    const auto przygotuj = [] {
        auto wezel =
            ZTekstu(u"Nazwa='a' object Czesc Nazwa='b' object Czesc Nazwa='c' end object Towary object end end end");
        TWezel& czesc = wezel->Czesc();
        czesc.SetRefInny(&czesc.Czesc());
        czesc.SetWskInny(czesc.Towary()[0]);
        return wezel;
    };
    auto wezel = przygotuj();
    wezel->KopiujDane(wezel->Czesc());
    EXPECT_EQ(wezel->Nazwa(), u"b");
    EXPECT_EQ(wezel->RefInny(), &wezel->Czesc());
    EXPECT_EQ(wezel->WskInny(), wezel->Towary()[0]);

    wezel = przygotuj();
    wezel->KopiujDanePol(wezel->Czesc(), {u"Czesc", u"Nazwa", u"RefInny", u"Czesc.Nazwa"});
    EXPECT_EQ(wezel->Nazwa(), u"b");
    EXPECT_EQ(wezel->Czesc().Nazwa(), u"c");
    EXPECT_EQ(wezel->RefInny(), &wezel->Czesc());

    wezel = przygotuj();
    wezel->KopiujDanePol(wezel->Czesc(), {u"WskInny"});
    EXPECT_EQ(wezel->WskInny(), wezel->Czesc().Towary()[0]);

    wezel = przygotuj();
    wezel->Czesc().KopiujDaneOprocz(*wezel, {u"Nazwa"});
    EXPECT_EQ(wezel->Czesc().Nazwa(), u"b");
    EXPECT_EQ(wezel->Czesc().Czesc().Czesc().Nazwa(), u"c");
}

TEST(Kopiowanie, HakUstawiaInnePola) {
    TTowarCelny zrodlo;
    zrodlo.GetPola(TTowarCelny::nrKilogramy).SetJakoString(u"2"_s);
    zrodlo.TObiekt::UstawNiepuste(TTowarCelny::nrKilogramy, true);  // past the hook, which makes grams of it
    constexpr int nrKg = TTowarCelny::nrKilogramy;
    constexpr int nrG = TTowarCelny::nrGramy;
    const std::vector<std::pair<const char*, std::function<void(TTowarCelny&)>>> drogi = {
        {"KopiujDanePol",
            [&](auto& cel) {
                cel.KopiujDanePol(zrodlo, {nrKg, u"Gramy"});
            }},
        {"KopiujDaneOprocz", [&](auto& cel) { cel.KopiujDaneOprocz(zrodlo, {TTowar::nrIlosc}); }},
        {"KopiujDaneKlas", [&](auto& cel) { cel.KopiujDaneKlas(zrodlo, {&TTowarCelny::KlasaStat()}); }},
        {"PrzepiszDane",
            [&](auto& cel) {
                cel.PrzepiszDane(zrodlo, {nrG, nrKg}, {nrG, nrKg});
            }},
        {"PrzepnijLubKopiuj", [&](auto& cel) { cel.PrzepnijLubKopiuj(zrodlo); }},  // the last: takes it away
    };
    for (const auto& [nazwa, droga] : drogi) {
        TTowarCelny cel;
        cel.SetGramy(7);
        droga(cel);
        EXPECT_EQ(cel.Gramy(), 2000) << nazwa;
        EXPECT_FALSE(cel.GetMaWartosc(nrKg)) << nazwa;
    }
}

TEST(Przepinanie, ObiektyPolZmieniajaWlasciciela) {
    const auto zrodlo = ZTekstu(u"Nazwa='a' Ile=5 object Czesc Ile=1 end object Towary object end end");
    const auto cel = ZTekstu(u"Nazwa='x'");
    const TPole* nazwa = zrodlo->PoleLubNic(nrNazwa);
    const TWezel* czesc = &zrodlo->Czesc();

    cel->PrzepnijLubKopiuj(*zrodlo, nrNazwa, nrNazwa);
    EXPECT_EQ(cel->PoleLubNic(nrNazwa), nazwa);
    EXPECT_FALSE(zrodlo->PoleLubNic(nrNazwa));
    cel->PrzepnijLubKopiuj(*zrodlo, nrIle, nrNazwa);  // another kind
    EXPECT_EQ(cel->Nazwa(), u"5");
    EXPECT_EQ(zrodlo->Ile(), 5);

    cel->PrzepnijLubKopiuj(*zrodlo, {u"Czesc", nrCzesc, u"Towary[0]", u"Nazwa"});
    EXPECT_EQ(cel->CzescLubNic(), czesc);
    EXPECT_EQ(czesc->Rodzic(), cel.get());
    EXPECT_EQ(Pola(*cel), u"object Czesc Ile=1 end");
    EXPECT_EQ(Pola(*zrodlo), u"Ile=5 object Towary object end end");

    cel->PrzepnijLubKopiuj(*zrodlo);
    EXPECT_EQ(Pola(*cel), u"Ile=5 object Towary object end end");
    cel->PrzepnijLubKopiuj(*cel, nrIle, nrNazwa);
    cel->PrzepnijLubKopiuj(*cel);
    EXPECT_EQ(cel->Nazwa(), u"5");
}

TEST(Przepinanie, CaloscICzesc) {
    constexpr QStringView zagniezdzony = u"Nazwa='a' object Czesc Nazwa='b' object Czesc Nazwa='c' end end";
    Sprawdz({
        {"into a part", u"Ile=1", zagniezdzony, u"Nazwa='a' object Czesc Ile=1 end",
            [](auto& c, auto& z) { c.PrzepnijLubKopiuj(z, -1, nrCzesc); }},
        {"from a part", zagniezdzony, u"Ile=1", u"Nazwa='b' object Czesc Nazwa='c' end",
            [](auto& c, auto& z) { c.PrzepnijLubKopiuj(z, nrCzesc, -1); }},
        {"from a part that is not there", u"", u"Ile=1", u"",
            [](auto& c, auto& z) { c.PrzepnijLubKopiuj(z, nrCzesc, -1); }},
        {"from its own part", {}, zagniezdzony, u"Nazwa='b' object Czesc Nazwa='c' end",
            [](auto& c, auto&) { c.PrzepnijLubKopiuj(c.Czesc()); }},
        {"fields of its own part", {}, zagniezdzony, u"Nazwa='b' object Czesc Nazwa='c' end",
            [](auto& c, auto&) {
                c.PrzepnijLubKopiuj(c.Czesc(), {nrCzesc, nrNazwa});
            }},
        {"into its own part", {}, u"Nazwa='a' object Czesc Nazwa='b' end",
            u"Nazwa='a' object Czesc Nazwa='a' object Czesc Nazwa='b' end end",
            [](auto& c, auto&) { c.PrzepnijLubKopiuj(c, -1, nrCzesc); }},
        {"itself out of its owner", {}, u"Nazwa='a' object Czesc Nazwa='b' end",
            u"Nazwa='a' object Czesc Nazwa='b' object Czesc Nazwa='b' end end",
            [](auto& c, auto&) { c.Czesc().PrzepnijLubKopiuj(c, nrCzesc, nrCzesc); }},
    });
}

TEST(Przepinanie, ReferencjeMiedzyPolami) {
    auto zrodlo = std::make_unique<TFaktura>();
    zrodlo->SetRefGlowny(&zrodlo->Towary().Dodaj());
    const TTowar* towar = zrodlo->Towary()[0];
    TFaktura cel;
    cel.PrzepnijLubKopiuj(*zrodlo);
    EXPECT_EQ(cel.Towary()[0], towar);
    TFakturaCelna celna;  // has goods of another class, so they cannot move
    celna.PrzepnijLubKopiuj(cel);
    zrodlo.reset();
    cel.ZerujDane();
    EXPECT_EQ(celna.RefGlowny(), celna.Towary()[0]);
}

TEST(Przepinanie, PustyZeSwojejListy) {
    TTowar towar;
    towar.SetKodCN(u"1"_s);
    TTowar& skladnik = towar.Skladniki().Dodaj();
    skladnik.Skladniki();
    towar.PrzepnijLubKopiuj(skladnik);
    EXPECT_FALSE(towar.GetMaWartosc(-1));
}

TEST(Przepinanie, CoWpieteZostajeUWlasciciela) {
    const auto cudza = ZTekstu(u"Ile=3");
    TWezel zrodlo;
    TWezel cel;
    {
        const TWpiecie wpiecie(zrodlo, nrCzesc, *cudza);
        cel.PrzepnijLubKopiuj(zrodlo);
        EXPECT_EQ(&zrodlo.Czesc(), cudza.get());
    }
    EXPECT_EQ(cel.Czesc().Ile(), 3);
}

TEST(Kopiowanie, Bledy) {
    TWezel a;
    TWezel b;
    a.SetNazwa(u"a"_s);
    a.SetIle(1);
    a.Czesc().SetIle(1);
    const std::vector<std::pair<std::function<void()>, QStringView>> przypadki = {
        {[&] { a.ZerujDanePol({1.5}); }, u"ZDP: Błędny typ indeksu"},
        {[&] { a.ZerujDanePol({u"Nazwa.Dalej"}); }, u"ZP: Błędny typ pola Nazwa"},
        {[&] { a.ZerujDaneOprocz({nullptr}); }, u"ZDO: Błędny typ indeksu"},
        {[&] { a.ZerujDaneOprocz({u"Czesc.Ile"}); }, u"ZDO: Błędne podpole = \"Ile\""},
        {[&] { b.KopiujDanePol(a, {true}); }, u"KDP: Błędny typ indeksu"},
        {[&] { b.KopiujDaneOprocz(a, {qint64(1)}); }, u"TWezel.KDO: Błędny typ indeksu"},
        {[&] { b.KopiujDaneOprocz(a, {u"Towary[0].KodCN"}); }, u"TWezel.KDO: Błędne podpole = \"Towary\""},
        {[&] { b.PrzepiszDane(a, {1.5}, {nrNazwa}); }, u"PD: Błędny typ indeksu"},
        {[&] { b.PrzepiszDane(a, {nrNazwa}, {u"Nieznane"}); }, u"PD: Błędne podpole = \"Nieznane\""},
        {[&] { b.PrzepiszDane(a, {nrNazwa}, {}); }, u"PD: pola i wartości nie są parami"},
        {[&] { b.PrzepnijLubKopiuj(a, -2, 1); },
            u"Błędne parametry TWezel.PrzepnijLubKopiuj (TWezel,-2,1) - pole źródłowe nie istnieje"},
        {[&] { b.PrzepnijLubKopiuj(a, 0, 9); },
            u"Błędne parametry TWezel.PrzepnijLubKopiuj (TWezel,0,9) - pole docelowe nie istnieje"},
        {[&] { b.PrzepnijLubKopiuj(a, -1, nrIle); },
            u"Błędne parametry TWezel.PrzepnijLubKopiuj (TWezel,-1,1) - pole docelowe nie dziedziczy po TObiekt"},
        {[&] { b.PrzepnijLubKopiuj(a, nrIle, -1); },
            u"Błędne parametry TWezel.PrzepnijLubKopiuj (TWezel,1,-1) - pole źródłowe nie dziedziczy po TObiekt"},
    };
    for (const auto& [krok, tresc] : przypadki)
        EXPECT_EQ(TrescBledu(krok), tresc);
}

TEST(Przepisywanie, KazdaParaWidziSkutkiPoprzednich) {
    const auto cel = ZTekstu(u"");
    cel->PrzepiszDane(*ZTekstu(u"Nazwa='a'"), {nrNazwa, nrIle}, {nrNazwa, nrNazwa});
    EXPECT_EQ(Pola(*cel), u""_s);

    const auto sam = ZTekstu<TWezelB>(u"Nazwa='1' Ile=2");
    sam->PrzepiszDane(*sam, {nrNazwa, nrIle}, {nrIle, TWezelB::nrOpis});
    EXPECT_EQ(Pola(*sam), u"Nazwa='1' Ile=1 Opis='1'"_s);
}

TEST(Przepinanie, JednoPoleWKlamrachPrzechodziTezOdPotomka) {
    const auto cel = ZTekstu(u"Ile=1");
    const auto zrodlo = ZTekstu<TWezelA>(u"object Czesc Ile=2 end");
    const TWezel* czesc = &zrodlo->Czesc();
    cel->PrzepnijLubKopiuj(*zrodlo, {nrCzesc});
    EXPECT_EQ(Pola(*cel), u"Ile=1 object Czesc Ile=2 end"_s);
    EXPECT_EQ(&cel->Czesc(), czesc);
}

TEST(Referencje, ZwolnijLinkiSiegaDoPodobiektow) {
    TWezel wezel, obcy;
    obcy.SetRefInny(&wezel.Czesc().Towary().Dodaj());
    wezel.Czesc().SetRefInny(&obcy);
    wezel.ZwolnijLinki();
    EXPECT_FALSE(obcy.RefInny());
    EXPECT_FALSE(wezel.Czesc().RefInny());
}

TEST(Referencje, DlugiLancuchPorownujeSieDoKonca) {
    TListaTowarow listy[2];
    for (TListaTowarow& lista : listy) {
        for (int nr = 0; nr < 50'000; ++nr) {
            TTowar& towar = lista.Dodaj();
            if (nr > 0) lista[nr - 1]->SetRefOpakowanie(&towar);
        }
    }
    EXPECT_EQ(listy[0].Porownaj(listy[1]), 0);
    listy[1][49'999]->SetIlosc(1);
    EXPECT_EQ(listy[0][0]->Porownaj(*listy[1][0]), -1);
}

TEST(Sciezki, NajwiekszyNumerNaEkranie) {
    EXPECT_EQ(TWezel().SciezkaNaEkran(u"Towary[2147483647]"), u"Towary (2147483648)"_s);
}
