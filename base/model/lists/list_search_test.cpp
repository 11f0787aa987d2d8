/*
 * Checks searching, adding, removing duplicates, moving between lists and sorting on short lists
 * of goods whose right order can be read from the code. Towary builds a list from pairs of code
 * and quantity, and Kody turns a list back into one text for comparing. A search is judged by two
 * things at once, whether it found anything and at which place, because the place matters after a
 * miss too. Within a case the list is often changed step by step, so an expectation may rest on
 * the calls before it.
 */
#include "base/text/cases.h"
#include "example/goods.h"
#include "testing/printing.h"
#include <random>
#include <set>

// Stands outside the unnamed namespace because the test library finds a printer through the
// namespace of the type printed.
static void PrintTo(const TZnalezione& wynik, std::ostream* strumien) { *strumien << wynik.Jest << " " << wynik.Gdzie; }

namespace {

constexpr int nrKodCN = TTowar::nrKodCN;
constexpr int nrIlosc = TTowar::nrIlosc;

// A field left out here stays without a value, which is not the same as setting an empty text or
// 0.
struct TDane {
    const char16_t* KodCN = nullptr;  // none: no value
    std::optional<int> Ilosc = {};
};

TTowar& Wypelnij(TTowar& towar, const TDane& dane) {
    if (dane.KodCN) towar.SetKodCN(QString::fromUtf16(dane.KodCN));
    if (dane.Ilosc) towar.SetIlosc(*dane.Ilosc);
    return towar;
}

std::unique_ptr<TListaTowarow> Towary(std::initializer_list<TDane> towary) {
    auto lista = std::make_unique<TListaTowarow>();
    for (const TDane& dane : towary)
        Wypelnij(lista->Dodaj(), dane);
    return lista;
}

// A quantity is written only where there is one: "a0" has the quantity 0 and "a" has none.
QString Kody(const TListaTowarow& lista) {
    QString kody;
    for (const TTowar& towar : lista)
        kody += towar.KodCN() + (towar.GetMaWartosc(nrIlosc) ? QString::number(towar.Ilosc()) : QString()) + u' ';
    return kody.trimmed();
}

bool Rowne(const TZnalezione& a, const TZnalezione& b) { return a.Jest == b.Jest && a.Gdzie == b.Gdzie; }
// The parentheses keep the commas inside the braces from splitting the macro's arguments.
#define EXPECT_ZNALEZIONE(WYNIK, JEST, GDZIE) EXPECT_PRED2(Rowne, (WYNIK), (TZnalezione{JEST, GDZIE}))

// A field of type double is needed for the sorting test with values that are not numbers.
class TPomiar : public TObiekt {
    KLASA(TPomiar, TObiekt);
    POLE(0, Wynik, TPoleDouble);
};
KLASA_DEF(TPomiar);

class TListaPomiarow : public TListaTyp<TPomiar> {
    LISTA(TListaPomiarow);
};
LISTA_DEF(TListaPomiarow);

}  // namespace

TEST(Szukanie, PoKolei) {
    const auto lista = Towary({{u"a", 1}, {u"B", 2}, {u"b", 3}, {u"a", 4}});
    const TStala b = u"b";
    // With no direction given the search runs from the end.
    EXPECT_ZNALEZIONE(lista->JestObiekt({nrKodCN}, {b}), true, 2);
    // With case ignored B at 1 comes before b at 2, so going forward finds it first.
    EXPECT_ZNALEZIONE(lista->JestObiekt({nrKodCN}, {b}, rlRozmLiterNiewazny, {rwOdPoczatku}), true, 1);
    EXPECT_ZNALEZIONE(lista->JestObiekt({u"kodcn"}, {b}, rlRozmLiterWazny, {rwOdPoczatku}), true, 2);
    // The start belongs to the search: from 1 forward the next a is at 3, and from 2 backward it
    // is at 0.
    EXPECT_ZNALEZIONE(lista->JestObiekt({nrKodCN}, {u"a"}, rlRozmLiterWazny, {rwOdPoczatku, 1}), true, 3);
    EXPECT_ZNALEZIONE(lista->JestObiekt({nrKodCN}, {u"a"}, rlRozmLiterWazny, {rwOdKonca, 2}), true, 0);
    // Both fields must match in the same element. The quantity 4 belongs to an a, so b with 4 is a
    // miss, and backward that gives -1.
    EXPECT_ZNALEZIONE(lista->JestObiekt({nrKodCN, nrIlosc}, {b, 4}), false, -1);
    // A miss going forward gives the number of elements, here 4.
    EXPECT_ZNALEZIONE(lista->JestObiekt({nrIlosc}, {5}, {}, {rwOdPoczatku}), false, 4);
    // From the end, 3 is an a, so the first other one is b at 2.
    EXPECT_ZNALEZIONE(lista->JestInnyObiekt({nrKodCN}, {u"a"}), true, 2);
    EXPECT_ZNALEZIONE(lista->JestObiektWgFun([](int nr) { return nr < 2; }), true, 1);
    EXPECT_ZNALEZIONE(
        lista->JestObiektWgFun([&](const TObiektBazowy& obiekt) { return &obiekt == (*lista)[0]; }), true, 0);
    // Only the code is compared, so from the end the a at 3 is met before the pattern itself at 0.
    EXPECT_ZNALEZIONE(lista->JestObiektTakiJak(*lista->GetObiekty(0), {nrKodCN}), true, 3);
    // A copy is another object with the same content, so this comparison goes by values and not by
    // address.
    EXPECT_ZNALEZIONE(lista->JestTakiObiekt(*Klonuj(*(*lista)[1])), true, 1);
}

TEST(Szukanie, PorownywaczNiePamietaPoprzednich) {
    const auto towary = Towary({{u"a"}, {u"b"}});
    TFaktura szukana;
    szukana.Wybrane().DodajObiekt(*(*towary)[0]);
    TKolekcjaObiektow faktury;
    static_cast<TFaktura&>(faktury.DopiszObiekt(TFaktura())).Wybrane().DodajObiekt(*(*towary)[1]);
    TPorownywaczDanych porownywacz(nullptr, nullptr);
    // The invoices differ only in the goods they point to. The same comparer serves both searches,
    // and the second must not take those goods for equal because of what the first left behind.
    EXPECT_FALSE(faktury.JestTakiObiekt(szukana, {}, &porownywacz));
    EXPECT_FALSE(faktury.JestTakiObiekt(szukana, {}, &porownywacz));
}

TEST(Szukanie, Polowkami) {
    // Two equal quantities lie in the middle, to show that the first of them is found from either
    // direction.
    const auto lista = Towary({{u"a", 10}, {u"b", 20}, {u"c", 20}, {u"d", 30}});
    const auto malejaca = Towary({{u"a", 30}, {u"b", 20}, {u"c", 20}, {u"d", 10}});
    struct TPrzypadek {
        int Ilosc;
        bool Jest;
        int Gdzie, GdzieMalejaco;
    };
    // For an absent quantity the two places are where it would be inserted. 15 goes before the
    // first 20 in the ascending list, at 1, and before 10 in the descending one, at 3.
    for (const auto& [ilosc, jest, gdzie, gdzieMalejaco] : {TPrzypadek{5, false, 0, 4}, {10, true, 0, 3},
             {15, false, 1, 3}, {20, true, 1, 1}, {25, false, 3, 1}, {30, true, 3, 0}, {35, false, 4, 0}}) {
        // Only the field searched by is filled, since the others take no part.
        TTowar wzor;
        wzor.SetIlosc(ilosc);
        EXPECT_ZNALEZIONE(lista->WyszukajWgPol({nrIlosc}, {ilosc}), jest, gdzie) << ilosc;
        EXPECT_ZNALEZIONE(lista->WyszukajWgPol(wzor, {nrIlosc}), jest, gdzie) << ilosc;
        EXPECT_ZNALEZIONE(malejaca->WyszukajWgPol({u"Ilosc"}, {ilosc}, {}, rsMalejaco), jest, gdzieMalejaco) << ilosc;
        EXPECT_ZNALEZIONE(malejaca->WyszukajWgPol(wzor, {nrIlosc}, {}, rsMalejaco), jest, gdzieMalejaco) << ilosc;
    }
    // In an empty list the place for inserting is 0.
    EXPECT_ZNALEZIONE(TListaTowarow().WyszukajWgPol({nrIlosc}, {1}), false, 0);
    const TZnalezionyZakres zakres = lista->WyszukajZakres({nrIlosc}, {20});
    EXPECT_TRUE(zakres.Jest && zakres.GdziePocz == 1 && zakres.GdzieKon == 2);
    // 25 would go between the last 20 and 30, so both ends of the missing range are 3.
    const TZnalezionyZakres brak = lista->WyszukajZakres({nrIlosc}, {25});
    EXPECT_TRUE(!brak.Jest && brak.GdziePocz == 3 && brak.GdzieKon == 3);
}

// Every element of a sorted list is found by itself and by its values, whatever these are.
TEST(Szukanie, ZnajdujeWszystkoCoPosortowano) {
    // Polish letters, both cases, negative and zero quantities and missing values are mixed,
    // because there a sort and a search that differ slightly in their rules would part.
    const auto lista = Towary({{u"Żyto", 3}, {u"zboże", -5}, {nullptr, 0}, {u"Ćma"}, {u"cis", -1}, {u"łan"},
        {u"Lód", 2}, {u"ósmy", 0}, {nullptr}, {u"pięć", -7}, {u"ąę", 1}, {u"A", 4}});
    for (const int nrPola : {nrKodCN, nrIlosc}) {
        for (const TRodzajSortowania kierunek : {rsRosnaco, rsMalejaco}) {
            for (const TRozmiarLiter rozmLiter : {rlRozmLiterWazny, rlRozmLiterNiewazny}) {
                // The same field, direction and case go to the sort, the check and both searches;
                // halving works only when they agree.
                lista->PosortujWgPol({nrPola}, {kierunek}, rozmLiter);
                EXPECT_TRUE(lista->ListaMaPosortowanie({nrPola}, {kierunek}, rozmLiter));
                for (const TTowar& towar : *lista) {
                    // For an element without a value this takes what the getter gives, so the
                    // search must treat a missing value and that one as equal.
                    const TStala wartosc = nrPola == nrKodCN ? TStala(towar.KodCN()) : TStala(towar.Ilosc());
                    EXPECT_TRUE(lista->WyszukajWgPol(towar, {nrPola}, rozmLiter, kierunek)) << Kody(*lista);
                    EXPECT_TRUE(lista->WyszukajWgPol({nrPola}, {wartosc}, rozmLiter, kierunek)) << Kody(*lista);
                }
            }
        }
    }
}

TEST(Szukanie, DodajeCzegoBrakuje) {
    const auto lista = Towary({{u"a", 1}, {u"c", 3}});
    int gdzie = -1;
    bool dodano = false;
    // b is put between a and c, which keeps the list sorted, and its place 1 is reported.
    TObiekt& nowy = lista->DodajObiektGdyBrak({nrKodCN}, {u"b"}, {}, rsRosnaco, &gdzie, &dodano);
    EXPECT_EQ(lista->GetObiekty(1), &nowy);
    EXPECT_TRUE(dodano);
    EXPECT_EQ(gdzie, 1);
    // The second call finds the element just added and returns that very object, with the flag
    // false.
    EXPECT_EQ(&lista->DodajObiektGdyBrak({nrKodCN}, {u"b"}, {}, rsRosnaco, nullptr, &dodano), &nowy);
    EXPECT_FALSE(dodano);
    // Without a given case rule B counts as b, so nothing is appended.
    EXPECT_EQ(&lista->DopiszObiektGdyBrak({u"KodCN"}, {u"B"}), &nowy);
    // Now case matters and the quantity must be 2, so nothing fits and a new element goes to the
    // end, at 3.
    lista->DopiszObiektGdyBrak({nrKodCN, nrIlosc}, {u"B", 2}, rlRozmLiterWazny, rwOdPoczatku, &gdzie);
    EXPECT_EQ(gdzie, 3);
    // A mistyped field name throws and leaves the list as it was, which the next check confirms.
    EXPECT_THROW(lista->DopiszObiektGdyBrak({u"Literowka"}, {1}), QVException);
    EXPECT_EQ(Kody(*lista), u"a1 b c3 B2");
}

TEST(Szukanie, Duplikaty) {
    const auto lista = Towary({{u"a", 1}, {u"b", 2}, {u"A", 3}, {u"a", 4}, {u"b", 2}});
    // By default case is ignored, so A at 2 already repeats a at 0.
    EXPECT_ZNALEZIONE(lista->SaDuplikaty({nrKodCN}), true, 2);
    EXPECT_ZNALEZIONE(lista->SaDuplikaty({nrKodCN}, rlRozmLiterWazny), true, 3);
    // With both fields only the last b with 2 repeats an earlier element.
    EXPECT_ZNALEZIONE(lista->SaDuplikaty({nrKodCN, nrIlosc}, rlRozmLiterWazny), true, 4);
    TTowar wskazujacy;
    // The object refers to a4, which protects it in the second removal below.
    wskazujacy.SetRefOpakowanie((*lista)[3]);
    // With no fields whole objects are compared, so only the second b2 goes.
    EXPECT_TRUE(lista->UsunDuplikaty());
    EXPECT_EQ(Kody(*lista), u"a1 b2 A3 a4");
    // With true, an element that something refers to is kept: A3 is removed and a4 stays, though
    // both repeat a1.
    EXPECT_TRUE(lista->UsunDuplikaty({nrKodCN}, rlRozmLiterNiewazny, true));
    EXPECT_EQ(Kody(*lista), u"a1 b2 a4");
    // Without that argument the reference does not help and a4 goes too.
    EXPECT_TRUE(lista->UsunDuplikaty({nrKodCN}));
    EXPECT_EQ(Kody(*lista), u"a1 b2");
    EXPECT_ZNALEZIONE(lista->SaDuplikaty({nrKodCN}), false, -1);
    EXPECT_FALSE(lista->UsunDuplikaty({nrKodCN}));
}

TEST(Szukanie, ObiektyObcychKlasNieSaTakieSame) {
    TKolekcjaObiektow kolekcja;
    kolekcja.DopiszObiekt(TTowar());
    kolekcja.DopiszObiekt(TFaktura());
    kolekcja.DopiszObiekt(TTowarCelny());
    // The search starts at the end and passes over the goods at 2, as their class is unrelated to
    // the invoice.
    EXPECT_ZNALEZIONE(kolekcja.JestTakiObiekt(TFaktura()), true, 1);
    EXPECT_TRUE(kolekcja.UsunDuplikaty());  // a descendant is like its ancestor
    ASSERT_EQ(kolekcja.GetIleObiektow(), 2);
    EXPECT_TRUE(Jako<TFaktura>(kolekcja.GetObiekty(1)));
}

TEST(Lista, BierzeZInnejWedlugCech) {
    const auto zrodlo = Towary({{u"a", 1}, {u"b", 2}, {u"A", 3}, {u"c", 4}, {u"c", 5}});
    const auto lista = Towary({{u"c", 0}});
    // Case is ignored, so both a1 and A3 come over in the order of the source.
    EXPECT_TRUE(lista->DopiszObiektyOCechach(*zrodlo, {nrKodCN}, {u"a"}));
    EXPECT_FALSE(lista->DopiszObiektyOCechach(*zrodlo, {nrKodCN}, {u"d"}));
    EXPECT_EQ(Kody(*lista), u"c0 a1 A3");
    // The list is its own source here: its content is replaced by its own elements that match, and
    // with case mattering only a1 is left.
    EXPECT_TRUE(lista->KopiujObiektyOCechach(*lista, {nrKodCN}, {u"a"}, rlRozmLiterWazny));
    EXPECT_EQ(Kody(*lista), u"a1");
    // a and A are already there. c5 is left out because c4 has just been added and now counts as
    // present.
    EXPECT_TRUE(lista->DopiszObiektyGdyBrak(*zrodlo, {nrKodCN}));
    EXPECT_EQ(Kody(*lista), u"a1 b2 c4");
    EXPECT_EQ(zrodlo->GetIleObiektow(), 5);
    // With case mattering only A3 is missing from the list, so it alone is moved out of the
    // source.
    EXPECT_TRUE(lista->PrzeniesObiektyGdyBrak(*zrodlo, {nrKodCN}, rlRozmLiterWazny));
    // Everything but the c elements is moved, even a1 and b2, which the list already has.
    EXPECT_TRUE(lista->PrzeniesObiektyOprocz(*zrodlo, {nrKodCN}, {u"c"}));
    EXPECT_EQ(Kody(*lista), u"a1 b2 c4 A3 a1 b2");
    EXPECT_EQ(Kody(*zrodlo), u"c4 c5");
    EXPECT_TRUE(lista->UsunObiektyOprocz({nrKodCN}, {u"a"}));
    EXPECT_TRUE(lista->UsunObiekty({nrIlosc}, {3}));
    // The argument is itself an element of the list. Of the two equal a1 one is removed and one
    // stays.
    EXPECT_TRUE(lista->UsunTakiObiekt(*(*lista)[0]));
    EXPECT_EQ(Kody(*lista), u"a1");
}

// ---- Sorting.

TEST(Sortowanie, KilkaKluczyIKierunkow) {
    const auto lista = Towary({{u"b", 1}, {u"a", 1}, {u"B", 2}, {u"a", 3}, {u"a"}, {u"b", -1}});
    // Codes go up and, within equal codes, quantities go down. A missing quantity stands where 0
    // would, after 1 for a.
    EXPECT_TRUE(lista->PosortujWgPol({nrKodCN, u"Ilosc"}, {rsRosnaco, rsMalejaco}, rlRozmLiterNiewazny));
    EXPECT_EQ(Kody(*lista), u"a3 a1 a B2 b1 b-1");
    // The result tells whether the order changed, and here it was already right.
    EXPECT_FALSE(lista->PosortujWgPol({nrKodCN, nrIlosc}, {rsRosnaco, rsMalejaco}, rlRozmLiterNiewazny));
    // One direction serves both fields, so among the quantities equal to 1 b goes before a.
    lista->PosortujWgPol({nrIlosc, nrKodCN}, {rsMalejaco});
    EXPECT_EQ(Kody(*lista), u"a3 B2 b1 a1 a b-1");
    EXPECT_FALSE(lista->ListaMaPosortowanie({nrKodCN}));
    // A fraction cannot name a field. The error comes before anything is moved, as the next check
    // shows.
    EXPECT_EQ(TrescBledu([&] { lista->PosortujWgPol({1.5}); }), u"PWP: Błędny typ indeksu");
    EXPECT_EQ(Kody(*lista), u"a3 B2 b1 a1 a b-1");
    EXPECT_TRUE(Towary({{u"a"}, {u"a"}})->PosortujWgPol({nrKodCN}));  // equal ones change places
    lista->PosortujWgFun([](const TObiektBazowy& a, const TObiektBazowy& b) {
        return static_cast<const TTowar&>(a).Ilosc() - static_cast<const TTowar&>(b).Ilosc();
    });
    EXPECT_TRUE(lista->ListaMaPosortowanie({nrIlosc}));
    // Without a function the elements are ordered by their fields, the code first and then the
    // quantity, with case ignored.
    lista->PosortujWgFun();
    EXPECT_TRUE(lista->ListaMaPosortowanie({nrKodCN, nrIlosc}, {rsRosnaco}, rlRozmLiterNiewazny));
}

// What is no number compares as greater even with itself: the sort must not run out of the list.
TEST(Sortowanie, ToCoNieJestLiczba) {
    TListaPomiarow lista;
    // Every third element, counted from 0, gets a value that is not a number.
    for (int i = 0; i < 1000; ++i)
        lista.Dodaj().SetWynik(i % 3 ? i : std::numeric_limits<double>::quiet_NaN());
    lista.PosortujWgPol({TPomiar::nrWynik});
    // Only the addresses are counted, since no order can be expected here: 1000 different ones
    // mean that none was lost or doubled.
    std::set<const TObiektBazowy*> rozne;
    for (const TPomiar& pomiar : lista)
        rozne.insert(&pomiar);
    EXPECT_EQ(rozne.size(), 1000);
}

// Some of these orders take a plain division around the middle a time that grows with the square of the length.
TEST(Sortowanie, KazdaKolejnoscWRozsadnymCzasie) {
    constexpr int ile = 20'000;
    // A fixed seed gives the same numbers in every run, so a failure can be repeated.
    std::mt19937 losowe(1);
    const std::vector<std::pair<const char*, std::function<int(int)>>> kolejnosci = {
        {"ascending", [](int i) { return i; }},
        {"descending", [](int i) { return -i; }},
        {"equal", [](int) { return 7; }},
        {"random", [&](int) { return int(losowe() % 1000); }},
        {"two sorted lists", [](int i) { return i * 2 % ile; }},
        {"up and down", [](int i) { return std::min(i, ile - i); }},
    };
    for (const auto& [nazwa, ilosc] : kolejnosci) {
        TListaTowarow lista;
        for (int i = 0; i < ile; ++i)
            lista.Dodaj().SetIlosc(ilosc(i));
        // Comparisons are counted instead of time, so the result does not depend on the machine.
        qint64 porownan = 0;
        lista.PosortujWgFun([&](const TObiektBazowy& a, const TObiektBazowy& b) {
            ++porownan;
            return static_cast<const TTowar&>(a).Ilosc() - static_cast<const TTowar&>(b).Ilosc();
        });
        EXPECT_TRUE(lista.ListaMaPosortowanie({nrIlosc})) << nazwa;
        // The limit is 2,000,000. Halving takes about 20,000 times 14, or 290,000, while comparing
        // every pair would take some 200 million.
        EXPECT_LT(porownan, 100 * ile) << nazwa;
    }
}

TEST(Wyszukiwanie, ZnajdujeToCoDodanoZDomyslnymiRegulami) {
    // By character codes C goes before b, and with case ignored after it. If adding and searching
    // had different defaults, the search would turn to the wrong half.
    TListaTowarow lista;
    for (const QString& kod : {u"b"_s, u"C"_s})
        lista.DodajObiektGdyBrak({TTowar::nrKodCN}, {kod});
    for (const QString& kod : {u"b"_s, u"C"_s})
        EXPECT_TRUE(lista.WyszukajWgPol({TTowar::nrKodCN}, {kod})) << QStringView(kod);
}
