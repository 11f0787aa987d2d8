#include "base/model/lists/text_list_field.h"
#include "base/model/lists/value_lists.h"
#include "testing/printing.h"
#include <cmath>

namespace {

class TProbka : public TObiekt {
    KLASA(TProbka, TObiekt);
    POLE(0, Ile, TPoleInteger);
    POLE(1, Duzo, TPoleInt64);
    POLE(2, Waga, TPoleDouble);
    POLE(3, Cena, TPoleCurrency);
    POLE(4, Opis, TPoleWideString);
    PODOBIEKT(5, Kody, TPoleIntList);
    PODOBIEKT(6, Czesc, TProbka);
};
KLASA_DEF(TProbka);

class TProbki : public TListaTyp<TProbka> {
    LISTA(TProbki);
};
LISTA_DEF(TProbki);

QString Po(std::initializer_list<int> wartosci, const std::function<void(TPoleIntList&)>& krok) {
    TPoleIntList lista(wartosci);
    krok(lista);
    return lista.GetJakoString();
}

}  // namespace

TEST(ListyLiczb, Dodawanie) {
    const auto dodaj = [](int wartosc, auto gdzieLubJak) {
        return [=](TPoleIntList& lista) { lista.DodajWartosc(wartosc, gdzieLubJak); };
    };
    EXPECT_EQ(Po({1, 2}, dodaj(5, -3)), u"5 1 2");
    EXPECT_EQ(Po({1, 2}, dodaj(5, 1)), u"1 5 2");
    EXPECT_EQ(Po({1, 2}, dodaj(5, 7)), u"1 2 5");
    EXPECT_EQ(Po({1, 3}, dodaj(2, TJakDolaczyc{.Posortowana = true})), u"1 2 3");
    EXPECT_EQ(Po({3, 1}, dodaj(3, TJakDolaczyc{.DuplikatyOk = false})), u"3 1");
    EXPECT_EQ(Po({1, 3}, dodaj(3, TJakDolaczyc{.DuplikatyOk = false, .Posortowana = true})), u"1 3");
    EXPECT_EQ(Po({9}, [](auto& lista) { lista.DodajZakres(5, 3), lista.DodajZakres(3, 3), lista.DodajZakres(-1, 1); }),
        u"9 3 -1 0 1");

    TPoleIntList lista;
    EXPECT_TRUE(lista.DodajWartoscGdyBrak(2));
    EXPECT_FALSE(lista.DodajWartoscGdyBrak(2));
    TPoleInt64List szeroka;
    szeroka.DodajZakres(std::numeric_limits<qint64>::min(), std::numeric_limits<qint64>::max());
    EXPECT_EQ(szeroka.Rozmiar(), 0);  // more than a list can hold
    szeroka.DodajZakres(std::numeric_limits<qint64>::max() - 1, std::numeric_limits<qint64>::max());
    EXPECT_EQ(szeroka.Rozmiar(), 2);
}

TEST(ListyLiczb, DolaczanieListIPrzepinanie) {
    const auto dolacz = [](TJakDolaczyc jak) {
        return [=](TPoleIntList& lista) { lista.DolaczDane(TPoleIntList{3, 1, 3}, jak); };
    };
    EXPECT_EQ(Po({2}, dolacz({})), u"2 3 1 3");
    EXPECT_EQ(Po({2}, dolacz({.Posortowana = true})), u"1 2 3 3");
    EXPECT_EQ(Po({2}, dolacz({.DuplikatyOk = false})), u"2 3 1");
    EXPECT_EQ(Po({2}, dolacz({.DuplikatyOk = false, .Posortowana = true})), u"1 2 3");
    TPoleDoubleList ulamki{2};
    ulamki.DolaczDane(TPoleDoubleList{3, 1}, {.Posortowana = true});
    EXPECT_EQ(ulamki.Wartosci(), (std::vector<double>{2, 3, 1}));

    // With itself.
    EXPECT_EQ(Po({1, 2}, [](auto& lista) { lista.DolaczDane(lista); }), u"1 2 1 2");
    EXPECT_EQ(Po({1, 2}, [](auto& lista) { lista.DolaczDane(lista, {.Posortowana = true}); }), u"1 1 2 2");
    EXPECT_EQ(Po({1, 2}, [](auto& lista) { lista.PrzepnijDane(lista); }), u"1 2");
    EXPECT_EQ(Po({1, 2}, [](auto& lista) { lista.UsunWartosci(lista.Wartosci(), false); }), u"");

    TPoleIntList zrodlo{1, 2};
    TPoleIntList cel{3};
    cel.PrzepnijDane(zrodlo);
    EXPECT_EQ(cel.Rozmiar(), 2);
    EXPECT_EQ(zrodlo.Pojemnosc(), 0);
}

TEST(ListyLiczb, Usuwanie) {
    EXPECT_EQ(Po({2, 5, 2}, [](auto& lista) { EXPECT_TRUE(lista.UsunWartosc(2, false)); }), u"2 5");
    EXPECT_EQ(Po({2, 5, 2}, [](auto& lista) { EXPECT_TRUE(lista.UsunWartosc(2)); }), u"5");
    EXPECT_EQ(Po({2, 5, 2}, [](auto& lista) { EXPECT_FALSE(lista.UsunWartosc(3)); }), u"2 5 2");
    EXPECT_EQ(Po({2, 5, 2, 7}, [](auto& lista) { EXPECT_TRUE(lista.UsunWartosci({7, 2, 0})); }), u"5");
    EXPECT_EQ(Po({2, 5, 2, 7}, [](auto& lista) { EXPECT_TRUE(lista.UsunWartosci({7, 2}, false)); }), u"2 5");
    EXPECT_EQ(Po({1, 3, 3, 7}, [](auto& lista) { EXPECT_TRUE(lista.WyszukajIUsun(3)); }), u"1 7");
    EXPECT_EQ(Po({1, 3, 3, 7}, [](auto& lista) { EXPECT_TRUE(lista.WyszukajIUsun({3, 4}, false)); }), u"1 3 7");
    EXPECT_EQ(Po({3, 1, 3, 2, 1}, [](auto& lista) { EXPECT_TRUE(lista.UsunDuplikaty()); }), u"3 1 2");
    EXPECT_EQ(Po({4}, [](auto& lista) { EXPECT_FALSE(lista.UsunDuplikaty()); }), u"4");
    EXPECT_EQ(Po({7, 8}, [](auto& lista) { EXPECT_EQ(lista.UsunElement(0) + lista.UsunElement(9), 7); }), u"8");

    std::vector<int> kolejnosc;
    EXPECT_EQ(Po({7, 8, 9},
                  [&](auto& lista) {
                      lista.UsunElementyWgFun([&](int nr) { return kolejnosc.push_back(nr), lista[nr] != 8; });
                  }),
        u"8");
    EXPECT_EQ(kolejnosc, (std::vector{2, 1, 0}));
}

TEST(ListyLiczb, Szukanie) {
    const TPoleIntList rosnaca{1, 3, 3, 7};
    const TPoleIntList malejaca{7, 3, 3, 1};
    struct {
        int Wartosc;
        bool Jest;
        int WRosnacej, WMalejacej;
    } przypadki[] = {{0, false, 0, 4}, {1, true, 0, 3}, {3, true, 1, 1}, {4, false, 3, 1}, {9, false, 4, 0}};
    for (const auto& [wartosc, jest, wRosnacej, wMalejacej] : przypadki) {
        const TZnalezione a = rosnaca.WyszukajWartosc(wartosc);
        const TZnalezione b = malejaca.WyszukajWartosc(wartosc, rsMalejaco);
        EXPECT_TRUE(a.Jest == jest && a.Gdzie == wRosnacej && b.Jest == jest && b.Gdzie == wMalejacej) << wartosc;
    }
    const TPoleIntList lista{2, 5, 2};
    EXPECT_EQ(lista.JestWartosc(2, 1).Gdzie, 0);
    EXPECT_EQ(lista.JestWartosc(2, 99).Gdzie, 2);
    EXPECT_EQ(lista.JestWartosc(4).Gdzie, -1);
    EXPECT_FALSE(TPoleIntList().WyszukajWartosc(0));
    EXPECT_EQ(lista[5], 0);
}

TEST(ListyLiczb, SortowanieISumy) {
    EXPECT_EQ(Po({2, 9, 4}, [](auto& lista) { lista.PosortujWartosci(rsMalejaco); }), u"9 4 2");
    TPoleDoubleList ulamki{3, std::nan(""), 1, 2};
    ulamki.PosortujWartosci();
    EXPECT_EQ(ulamki[0] + ulamki[1] * 10 + ulamki[2] * 100, 321);

    constexpr int max = std::numeric_limits<int>::max();
    EXPECT_EQ(TPoleIntList({max, 1}).SumaWartosci(), std::numeric_limits<int>::min());
    EXPECT_EQ(TPoleCurrencyList({Currency::ZDouble(0.1), Currency::ZDouble(0.2)}).SumaWartosci().Skala, 3000);
    int gdzie = -1;
    EXPECT_EQ(TPoleIntList({7, 2, 7}).WartoscMax(&gdzie), 7);
    EXPECT_EQ(gdzie, 2);
    EXPECT_EQ(TPoleIntList().WartoscMin(&gdzie), max);
    EXPECT_EQ(gdzie, 0);
}

TEST(ListyLiczb, PojemnoscRosnieKrokami) {
    TPoleIntList lista;
    std::vector<int> pojemnosci;
    for (int nr = 0; nr < 160; ++nr) {
        lista.DodajWartosc(nr);
        if (pojemnosci.empty() || pojemnosci.back() != lista.Pojemnosc()) pojemnosci.push_back(lista.Pojemnosc());
    }
    EXPECT_EQ(pojemnosci, (std::vector{4, 8, 12, 28, 44, 60, 76, 92, 108, 124, 140, 157, 176}));
    EXPECT_EQ(lista.ZajmowanaPamiec() - TPoleIntList().ZajmowanaPamiec(), 176 * 4 + 4 - 16);
}

TEST(ListyLiczb, PetlaMozeDopisywac) {
    TPoleIntList lista{3};
    for (const int wartosc : lista)
        if (wartosc > 0) lista.DodajWartosc(wartosc - 1);
    EXPECT_EQ(lista.GetJakoString(), u"3 2 1 0");
}

TEST(ListyLiczb, Teksty) {
    const auto wczytane = [](const QString& tekst) {
        return Po({9}, [&](auto& lista) { lista.SetJakoString(tekst); });
    };
    EXPECT_EQ(wczytane(u"3, -4\r\n5"_s), u"3 -4 5");
    EXPECT_EQ(wczytane(u" ,7, - "_s), u"7");
    EXPECT_EQ(wczytane(u""_s), u"");
    EXPECT_EQ(wczytane(u"4294967297"_s), u"1");                                        // the low 32 bits
    EXPECT_EQ(wczytane(TPoleIntList({5, 6}).TObiektBazowy::GetJakoString()), u"5 6");  // as a whole object

    const std::pair<QString, QString> bledne[] = {
        {u"2 --1"_s, u"PIL: powtórzony minus"_s}, {u"1-2"_s, u"minus w środku liczby"_s}, {u"1;2"_s, u"obcy znak"_s}};
    for (const auto& [tekst, komunikat] : bledne) {
        TPoleIntList lista{9};
        EXPECT_EQ(TrescBledu([&, &bledny = tekst] { lista.SetJakoString(bledny); }), komunikat);
        EXPECT_EQ(lista.GetJakoString(), u"9") << tekst;
    }
    TPoleCurrencyList kwoty;
    kwoty.SetJakoString(u" 1,5  123456789012.3456 "_s);
    EXPECT_EQ(kwoty.Wartosci(), (std::vector{Currency::ZeSkali(15000), Currency::ZeSkali(1234567890123456)}));
    EXPECT_EQ(TrescBledu([&] { kwoty.SetJakoString(u"1 x"_s); }), u"'x' nie jest poprawną liczbą Currency");

    EXPECT_EQ(TPoleIntList({1, 2, 3, 5, 6, 9}).OpisTekstowy(), u"1..3,5,6,9");
    EXPECT_EQ(TPoleIntList({4, 4, 5}).OpisTekstowy(), u"4,5");
    EXPECT_EQ(TPoleIntList({5, 1}).OpisTekstowy(), u"5,1");
    EXPECT_EQ(TPoleIntList({1, 2, 3}).OpisWartosci(u", "), u"1 .. 3");
    EXPECT_EQ(TPoleIntList({0, 1, 2}).OpisWartosci(u",", u" - ", 1), u"1 - 3");
    EXPECT_EQ(TPoleInt64List({std::numeric_limits<qint64>::max(), std::numeric_limits<qint64>::min()}).OpisTekstowy(),
        u"9223372036854775807,-9223372036854775808");
    EXPECT_EQ(TPoleIntList({1, 2, 3}).ListaWartosci(u";", 1, 99, 10), u"12;13");
    EXPECT_EQ(TPoleIntList({1, 2, 3}).ListaWartosci(u";", 3), u"");
    EXPECT_EQ(TPoleIntList({1}).VariantowoElemNr(1).Typ(), varNull);
    EXPECT_EQ(TPoleCurrencyList({1}).VariantowoElemNr(0).Typ(), varCurrency);
}

TEST(ListyLiczb, PorownaniaIKopie) {
    EXPECT_EQ(TPoleIntList({1, 2}).Porownaj(TPoleIntList{1, 2, 0}), -1);
    EXPECT_EQ(TPoleIntList({1, 5}).Porownaj(TPoleIntList{1, 3}), 1);
    EXPECT_EQ(TPoleIntList({1, 5}).Porownaj(TPoleIntList{1, 5}), 0);
    TPoleInt64List szeroka;
    szeroka.KopiujDane(TPoleIntList{1, 5});  // of a related class
    EXPECT_EQ(szeroka.GetJakoString(), u"1 5");
    EXPECT_EQ(Klonuj(szeroka)->GetJakoString(), u"1 5");

    const std::vector<TStala> stale = {7, 1.5, Currency::ZDouble(2.25)};
    TPoleCurrencyList kwoty;
    kwoty.KopiujZArrayOfConst(stale);
    EXPECT_EQ(kwoty.Wartosci(), (std::vector{Currency(7), Currency::ZDouble(1.5), Currency::ZDouble(2.25)}));
    EXPECT_EQ(TrescBledu([&] {
        kwoty.KopiujZArrayOfConst({1, u"x"});
    }),
        u"Błąd kopiowania w TPoleCurrencyList:\rźródło danych jest typu 17");
    EXPECT_EQ(kwoty.Rozmiar(), 3);
}

TEST(ListyLiczb, ZPolObiektow) {
    TProbka pomiar;
    pomiar.SetIle(7);
    pomiar.SetWaga(2.5);
    pomiar.Kody().DodajZArray({2, 2});
    TPoleIntList lista{3};
    EXPECT_TRUE(lista.DolaczWartosc(pomiar, TProbka::nrIle, {.DuplikatyOk = false}));
    EXPECT_FALSE(lista.DolaczZObiektu(pomiar, {TProbka::nrIle, u"Duzo", u"Czesc.Ile"}, {.DuplikatyOk = false}));
    EXPECT_EQ(lista.GetJakoString(), u"3 7");
    EXPECT_EQ(pomiar.CzescLubNic(), nullptr);
    EXPECT_EQ(
        TrescBledu([&] { lista.DolaczZObiektu(pomiar, {1.5}); }), u"TPoleIntList.DolaczZObiektu: Błędny typ indeksu");
    EXPECT_EQ(TrescBledu([&] { lista.DolaczWartosc(TPoleInt64List{1}); }), u"błędne użycie metody");

    TPoleInt64List szeroka;
    EXPECT_TRUE(szeroka.DolaczZObiektu(pomiar, {u"Kody"}, {.DuplikatyOk = false}));
    EXPECT_EQ(szeroka.GetJakoString(), u"2");
    TPoleDoubleList ulamki;
    EXPECT_EQ(TrescBledu([&] { ulamki.DolaczWartosc(pomiar, TProbka::nrWaga); }), u"błędne użycie metody");
    TPoleCurrencyList kwoty;
    kwoty.DolaczWartosc(TPoleDoubleList{1.23456});
    EXPECT_EQ(kwoty[0].Skala, 12346);
}

TEST(ListyLiczb, KolumnaZListyObiektow) {
    TProbki pomiary;
    pomiary.Dodaj().SetIle(5);
    pomiary.Dodaj();
    pomiary.Dodaj().SetIle(9);
    pomiary[0]->Czesc().SetCena(Currency::ZDouble(1.25));

    TPoleIntList liczby{1};
    liczby.KopiujZPola(pomiary, u"ile");
    EXPECT_EQ(liczby.GetJakoString(), u"5 0 9");
    TPoleDoubleList ulamki;
    ulamki.KopiujZPola(pomiary, u"Czesc.Cena");
    EXPECT_EQ(ulamki.Wartosci(), (std::vector{1.25, 0.0, 0.0}));
    EXPECT_EQ(pomiary[1]->CzescLubNic(), nullptr);
    EXPECT_EQ(TrescBledu([&] { liczby.KopiujZPola(pomiary, TProbka::nrDuzo); }),
        u"Błąd kopiowania w TPoleIntList:\rźródło danych jest typu TPoleInt64");
    EXPECT_EQ(TrescBledu([&] { liczby.KopiujZPola(pomiary, u"Czesc"); }),
        u"Błąd kopiowania w TPoleIntList:\rźródło danych jest typu TProbka");
    EXPECT_EQ(liczby.GetJakoString(), u"5 0 9");
    liczby.KopiujZPola(TProbki(), TProbka::nrDuzo);  // nothing to refuse
    EXPECT_EQ(liczby.Rozmiar(), 0);
}
