/*
 * Checks how packages merge in the list: by decision, from invoice goods, from another list, and
 * as entries made for every position. The results are compared as one text in list order, so the
 * sorting is checked along with the values.
 */
#include "customs/declaration/packages/packages.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/customs/list_text.h"
#include "testing/printing.h"

// Gives each package as kind/marks/count. A missing count leaves the last part empty, which tells
// it from 0.
static QString Tekst(const TSADListaOpakow& lista) {
    return TekstListy(lista, {TSADOpakowanie::nrRodzOpak, TSADOpakowanie::nrZnakiOpak, TSADOpakowanie::nrLiczbaOpak});
}

TEST(Opakowania, LiczbaIstniejacegoZalezyOdDecyzji) {
    const std::tuple<TDecyzjaLiczbaOpak, bool, QStringView> przypadki[] = {{tdloPomin, true, u"CT/a/3"},
        {tdloZastap, true, u"CT/a/5"}, {tdloZastap, false, u"CT/a/"}, {tdloDodaj, true, u"CT/a/8"},
        {tdloDodaj, false, u"CT/a/3"}};
    for (const auto& [decyzja, jestLiczba, oczekiwane] : przypadki) {
        TSADListaOpakow lista;
        EXPECT_TRUE(lista.DopiszOpakowanie(3, true, u"CT"_s, u"a"_s, decyzja));
        // The marks differ in letter case only, so the entry is found again, and it keeps the
        // spelling it was made with.
        EXPECT_FALSE(lista.DopiszOpakowanie(5, jestLiczba, u"CT"_s, u"A"_s, decyzja));
        EXPECT_EQ(Tekst(lista), oczekiwane);
    }
}

TEST(Opakowania, MasoweNieMaLiczbyALiczySieZaJedno) {
    TSADListaOpakow lista;
    lista.DopiszOpakowanie(7, true, u"VL"_s, {}, tdloDodaj);
    lista.DodajOpakZFakt(3, true, u"CT"_s, {});
    // Neither a count nor a kind: nothing is added, in spite of the marks.
    lista.DodajOpakZFakt(0, true, {}, u"nic"_s);
    EXPECT_EQ(Tekst(lista), u"CT//3 VL//"_s);
    EXPECT_EQ(lista.SumaOpakowan(), 4);
    EXPECT_EQ(lista.SumyOpakWgTypow(), u"3 CT; 0 VL"_s);
    EXPECT_TRUE(lista.ReczneIWgFaktur());
}

TEST(Opakowania, TowaryPrzejmujaReczneISumujaSie) {
    TSADListaOpakow lista;
    lista.DopiszOpakowanie(100, true, u"CT"_s, u"A"_s, tdloDodaj);
    lista[0]->SetWszedzie(true);
    EXPECT_TRUE(lista.SaOpakowaniaWszedzie());
    // The marks match once the space and the tab are gone. The 100 entered by hand gives way to 2,
    // and the next call adds 3 to it.
    lista.DodajOpakZFakt(2, true, u"CT"_s, u" a\t"_s);
    lista.DodajOpakZFakt(3, true, u"CT"_s, u"A"_s);
    EXPECT_EQ(Tekst(lista), u"CT/A/5"_s);
    // Taking over the entry also ended its link to other positions, so the flag and the identifier
    // are both gone.
    EXPECT_FALSE(
        lista.SaOpakowaniaWszedzie() || lista.ReczneIWgFaktur() || lista[0]->GetMaWartosc(TSADOpakowanie::nrIDOpak));

    TSADListaOpakow bezZnakow;
    // Without marks the two lists fall into one package, 5 + 5.
    bezZnakow.DodajListeOpak(lista, true);
    bezZnakow.DodajListeOpak(lista, true);
    EXPECT_EQ(Tekst(bezZnakow), u"CT//10"_s);
    lista.DodajOpakowaniaZFakt(bezZnakow);
    // Joining again leaves 10, unlike DodajListeOpak above, which adds.
    lista.DodajOpakowaniaZFakt(bezZnakow);
    EXPECT_EQ(Tekst(lista), u"CT//10 CT/A/5"_s);
}

TEST(Opakowania, WpisaneWszedzieMozeMiecLiczbeZero) {
    TSADListaOpakow lista;
    lista.DopiszOpakowanie(1, true, u"PX"_s, {}, tdloDodaj);
    TSADOpakowanie wzor;
    // ZerujLiczbeOpak outweighs the count of 9: the package is written with 0, a real value and
    // not an empty field.
    wzor.WpiszDane({u"RodzOpak", u"LiczbaOpak", u"ZerujLiczbeOpak"}, {u"CT", 9, true});
    wzor.SetWszedzie(true);
    EXPECT_TRUE(lista.ZapiszZmianyOpakowan({.DoDodania = &wzor}));
    EXPECT_EQ(Tekst(lista), u"CT//0 PX//1"_s);
    EXPECT_TRUE(lista.ZapiszZmianyOpakowan({.DoUsuniecia = &wzor}));
    EXPECT_EQ(Tekst(lista), u"PX//1"_s);
}

TEST(Opakowania, TranzytMaWlasneOpisy) {
    TSlownikiTestowe slowniki;
    // Both entries have the same code and differ in context alone. The transit one comes first, so
    // taking simply the first match would fail for type A.
    slowniki.Wpisy = {{33, u"CT", u"tranzytowy", 2}, {33, u"CT", u"zwykły", 0}};
    for (const auto& [typ, opis] : {std::pair(u"F"_s, u"tranzytowy"_s), {u"A"_s, u"zwykły"_s}}) {
        TSADListaOpakow lista;
        lista.DodajOpakZFakt(1, true, u"CT"_s, {});
        // The temporary declaration lives until the end of this statement, which is as long as the
        // call needs it.
        lista.WczytajBrakujaceOpisy(NowySAD(typ).get());
        EXPECT_EQ(lista[0]->OpisRodzOpak(), opis);
    }
}
