#include "base/model/lists/text_list_field.h"
#include "testing/printing.h"

namespace {

template<class T> std::unique_ptr<T> Lista(std::initializer_list<QStringView> linie) {
    auto lista = std::make_unique<T>();
    for (const QStringView linia : linie)
        lista->Wartosc.Add(linia.toString());
    return lista;
}

}  // namespace

TEST(ListyTekstowPola, WartoscIOpis) {
    TPoleStrList lista;
    lista.SetJakoString(u"A\nB\r\n"_s);
    EXPECT_EQ(lista.GetJakoString(), u"A\r\nB\r\n");
    EXPECT_EQ(lista.VariantowoElemNr(1).Typ(), varUString);
    EXPECT_EQ(lista.VariantowoElemNr(2).Typ(), varNull);

    TPoleWideStrList szeroka;
    szeroka.Wartosc.Add(u"ł"_s);
    EXPECT_EQ(szeroka.GetJakoString(), u"\u0139\u201A\r\n");  // the carrier
    EXPECT_EQ(szeroka.GetJakoQVAnsiString(), "\xC5\x82\r\n");
    EXPECT_EQ(szeroka.GetJakoVariant().JakoTekst(), u"ł\r\n");
    TPoleWideStrList kopia;
    kopia.SetJakoString(szeroka.GetJakoString());
    EXPECT_EQ(kopia.TekstowoElemNr(0), u"ł");
    kopia.SetJakoString(u"Żółć"_s);  // a text that is no carrier
    EXPECT_EQ(kopia.TekstowoElemNr(0), u"Żółć");

    EXPECT_EQ(Lista<TPoleStrList>({u" a ", u"", u"b"})->OpisTekstowy(), u"a, b");
    EXPECT_EQ(Lista<TPoleWideStrList>({u"a", u"b  c"})->OpisTekstowy(), u"a b c");
}

TEST(ListyTekstowPola, DolaczaniePorownanieCzyszczenie) {
    const auto lista = Lista<TPoleStrList>({u"1"});
    EXPECT_TRUE(lista->DolaczWartosc(TPoleIntList{1, 2}, -1, {.DuplikatyOk = false}));
    EXPECT_TRUE(lista->DolaczWartosc(*lista));
    EXPECT_EQ(lista->OpisTekstowy(), u"1, 1, 2, 1, 1, 2");

    const auto male = Lista<TPoleStrList>({u"a"});
    const auto duze = Lista<TPoleStrList>({u"A"});
    EXPECT_EQ(male->Porownaj(*duze), 0);
    EXPECT_NE(male->PorownajZObiektem(*duze, {.RozmLiter = rlRozmLiterWazny}), 0);
    EXPECT_EQ(male->Porownaj(*Lista<TPoleStrList>({u"A", u"b"})), -1);

    const auto brudna = Lista<TPoleStrList>({u"b\7\tx", u"\1a"});
    brudna->Wartosc.SetSorted(true);
    brudna->UsunZnakiSterujZPol(false);
    EXPECT_EQ(brudna->GetJakoString(), u"a\r\nb\tx\r\n");
}
