#include "base/text/line_operations.h"
#include "testing/printing.h"

namespace {

struct TLista : TStringList {
    TLista(std::initializer_list<QStringView> linie) {
        for (const QStringView linia : linie)
            Add(linia.toString());
    }
};

QString Linie(const TStringList& lista) { return PolaczTekstyListy(lista, u"|"); }

}  // namespace

TEST(ListyTekstow, SortowanieISzukanie) {
    TLista lista{u"źle", u"żaba", u"Ala", u"ąb", u"ala"};
    SortStrings(lista, true);
    EXPECT_EQ(Linie(lista), u"ala|Ala|ąb|źle|żaba"_s);
    int nr = -1;
    EXPECT_TRUE(FindString(lista, u"ŹLE", nr, false));
    EXPECT_EQ(nr, 3);
    EXPECT_FALSE(FindString(lista, u"ŹLE", nr, true));
    EXPECT_FALSE(FindString(lista, u"b", nr, true));
    EXPECT_EQ(nr, 3);
    EXPECT_FALSE(FindString(lista, u"żz", nr, true));
    EXPECT_EQ(nr, 5);

    EXPECT_TRUE(JestNaLiscie(u"żaba", &lista));
    EXPECT_FALSE(JestNaLiscie(u"żaba", nullptr));
    EXPECT_TRUE(ContainsOneOfStrings(lista, {u"x", u"ąb"}));
    EXPECT_FALSE(ContainsOneOfStrings(lista, {u"x"}));
    EXPECT_EQ(IndexOfLineContaining(lista, u"AB"), -1);
    EXPECT_EQ(IndexOfLineContaining(lista, u"AB", true), 4);
    EXPECT_EQ(IndexOfLineContaining(lista, u"", true), -1);
}

TEST(ListyTekstow, Usuwanie) {
    TLista lista{u"a", u"B", u"a", u"b"};
    EXPECT_FALSE(DeleteString(lista, u"A"));
    EXPECT_TRUE(DeleteString(lista, u"a"));
    EXPECT_EQ(Linie(lista), u"B|b"_s);
    EXPECT_TRUE(DeleteStrings(lista, TLista{u"x", u"b"}));
    EXPECT_EQ(Linie(lista), u"B"_s);
    EXPECT_TRUE(DeleteStrings(lista, lista));
    EXPECT_EQ(lista.Count(), 0);

    TLista puste{u"", u"a", u" ", u""};
    EXPECT_TRUE(RemoveLastEmptyStrings(puste));
    EXPECT_EQ(Linie(puste), u"|a| "_s);
    EXPECT_FALSE(RemoveLastEmptyStrings(puste));
    EXPECT_TRUE(RemoveEmptyStrings(puste));
    EXPECT_FALSE(RemoveEmptyStrings(puste));
    EXPECT_FALSE(AllStringsEmpty(puste, true));
    EXPECT_TRUE(RemoveEmptyStrings(puste, true));
    EXPECT_EQ(Linie(puste), u"a"_s);
    EXPECT_TRUE(AllStringsEmpty(TLista{u" "}, true) && !AllStringsEmpty(TLista{u" "}));

    TLista linie{u"a", u"b", u"c"};
    ShrinkToSize(linie, 5);
    EXPECT_EQ(ExtractLastLine(linie), u"c"_s);
    EXPECT_EQ(LastLine(linie), u"b"_s);
    RemoveAllStrings(linie);
    EXPECT_EQ(ExtractLastLine(linie), QString());
}

TEST(ListyTekstow, Powtorzenia) {
    TLista lista{u"x", u"y", u"X", u"y", u"z"};
    lista.SetObjects(3, 4);
    EXPECT_TRUE(RemoveDuplicates(lista));
    EXPECT_EQ(Linie(lista), u"X|y|z"_s);
    EXPECT_EQ(lista.Objects(1).Liczba(), 4);  // the last one stayed
    EXPECT_FALSE(RemoveDuplicates(lista));

    TLista posortowana{u"b", u"a", u"b", u"b"};
    posortowana.SetSorted(true);
    EXPECT_TRUE(RemoveDuplicates(posortowana));
    EXPECT_EQ(Linie(posortowana), u"a|b"_s);
}

TEST(ListyTekstow, Przycinanie) {
    TLista lista{u" b ", u"", u"a"};
    lista.SetSorted(true);
    EXPECT_EQ(lista[0], QString());
    TrimAllStrings(lista, true);
    EXPECT_EQ(Linie(lista), u"a|b"_s);
    EXPECT_TRUE(lista.Sorted());

    TLista dlugie{u"abc", u"a"};
    EXPECT_TRUE(TrimToLength(dlugie, 2));
    EXPECT_FALSE(TrimToLength(dlugie, 2));
    EXPECT_EQ(Linie(dlugie), u"ab|a"_s);
}

TEST(ListyTekstow, Dodawanie) {
    TStringList lista;
    SetSortedDupIgnore(lista, false);
    int nr = -1;
    EXPECT_TRUE(AddedString(lista, u"b"_s));
    EXPECT_FALSE(AddedStringAt(lista, u"B"_s, nr));
    EXPECT_EQ(nr, 0);
    EXPECT_TRUE(AddedFormattedAt(lista, u"a%d", {1}, nr));
    EXPECT_EQ(AddIfMissing(lista, u"A1"_s), -1);
    EXPECT_EQ(AddIfMissing(lista, u""_s, true), -1);
    EXPECT_EQ(AddIfNotEmpty(lista, u""_s), -1);
    EXPECT_EQ(AddStringsIfMissing(lista, TLista{u"c", u"b"}), 2);
    DoInsert(lista, -5, u"z"_s);  // although it is sorted
    EXPECT_EQ(Linie(lista), u"z|a1|b|c"_s);

    TStringList grupy;
    AddStrings(grupy, TLista{u"a", u"b", u"c", u"d", u"e"}, 2, u",");
    EXPECT_EQ(Linie(grupy), u"a,b,|c,d,|e"_s);
    EXPECT_THROW(AddStrings(grupy, lista, 0, u","), QVException);
    AssignStrings(grupy, grupy);
    EXPECT_EQ(grupy.Count(), 3);
    EXPECT_EQ(Linie(AddWideStrings(grupy, TLista{u"x", u"y"})), u"x|y"_s);
}

TEST(ListyTekstow, Laczenie) {
    const TLista lista{u"a", u" ", u"b'c"};
    EXPECT_EQ(PolaczTekstyListy(lista, u";", true), u"a;;b'c"_s);
    EXPECT_EQ(PolaczTekstyListy(lista, u";", true, true), u"a;b'c"_s);
    EXPECT_EQ(PolaczTekstyListy(TLista{u"", u"a"}, u";"), u";a"_s);
    EXPECT_EQ(PolaczListe(lista, 0, 2, u"\"", u","), u"\"a\",\" \""_s);
    EXPECT_EQ(PolaczListe(lista, 3, 9, u"", u","), u"b'c"_s);
    EXPECT_EQ(PolaczListe(lista, 3, 2, u"'", u","), QString());
    EXPECT_EQ(GetApostrophedList(lista), u"'a',' ','b''c'"_s);
    EXPECT_EQ(GetApostrophedList(TLista{}), QString());
    EXPECT_EQ(TextLength(lista), lista.Text().size());
    EXPECT_EQ(DajWierszListy(lista, 3), u"b'c"_s);
    EXPECT_EQ(DajWierszListy(lista, 0) + DajWierszListy(lista, 4), QString());

    EXPECT_EQ(WrappedText(TLista{u"ab", u"cd", u"ef"}, 5, u","), u"ab,\rcd,ef"_s);
    EXPECT_EQ(WrappedText(TLista{u" abcdefg ", u"h"}, 5, u",", true), u"abcdefg,\rh"_s);

    TLista nazwy{u"a=1", u"abc=2=3", u"bez wartości"};
    AlignNames(nazwy);
    EXPECT_EQ(Linie(nazwy), u"a   = 1|abc = 2=3|bez wartości = "_s);

    QString budowany = u"x:"_s;
    DopiszListeDoBuildera(budowany, TLista{u"a", u"b"}, u", ");
    EXPECT_EQ(budowany, u"x:a, b"_s);
    EXPECT_EQ(OstatniZnakBuildera(budowany), u'b');
    EXPECT_EQ(OstatniZnakBuildera({}), QChar());
}

TEST(ListyTekstow, ListaKodow) {
    EXPECT_EQ(NormalizujListeKodow(u"b2; a1,,B2 c3"_s), u"a1,b2,c3"_s);
    EXPECT_EQ(NormalizujListeKodow(u"b2;a1"_s, nullptr, true), u"A1,B2"_s);
    TStringList kody;
    EXPECT_EQ(NormalizujListeKodow(u"b;a;b"_s, &kody), u"b,a,b"_s);
    EXPECT_EQ(kody.Count(), 3);
}

TEST(ListyTekstow, Przechodzenie) {
    const TLista lista{u"a", u"b", u"c"};
    QString odwiedzone;
    const auto niejestB = [&](const QString& linia) {
        odwiedzone += linia;
        return linia != u"b";
    };
    EXPECT_FALSE(DoWhile(lista, niejestB));
    EXPECT_EQ(odwiedzone, u"ab"_s);
    EXPECT_TRUE(AnyString(lista, niejestB));
    EXPECT_EQ(odwiedzone, u"aba"_s);
    ForEachString(lista, [&](const QString& linia) { odwiedzone += linia; });
    ForEachString(lista, [&](const QString&, int nr) { odwiedzone += QString::number(nr); });
    EXPECT_EQ(odwiedzone, u"abaabc012"_s);
}

TEST(ListyTekstow, Liczniki) {
    TStringList lista;
    SetSortedDupIgnore(lista, true);
    EXPECT_EQ(DajNajczestszyTekst(lista) + DajMedianeTekstu(lista), QString());
    for (const QStringView tekst : {u"", u"x", u"y", u"x", u"", u" "})
        ZliczTekst(tekst.toString(), lista, 1, tekst == u" ");
    EXPECT_EQ(lista.Count(), 3);
    EXPECT_EQ(DajNajczestszyTekst(lista), u"x"_s);  // counted as often as the empty text
    EXPECT_EQ(DajNajrzadszyTekst(lista), u"y"_s);
    EXPECT_EQ(DajMedianeTekstu(lista), u"x"_s);

    TStringList nieposortowana;
    for (const auto& [tekst, ile] : {std::pair(u"a"_s, 9), {u"b"_s, 1}, {u"c"_s, 5}})
        ZliczTekst(tekst, nieposortowana, ile);
    EXPECT_EQ(DajMedianeTekstu(nieposortowana), u"c"_s);
    EXPECT_EQ(Linie(nieposortowana), u"a|b|c"_s);
}

TEST(ListyTekstow, ObiektyIPamiec) {
    struct TZwalniany {
        explicit TZwalniany(int& zwolnione) : Zwolnione(zwolnione) {}
        ~TZwalniany() { ++Zwolnione; }
        int& Zwolnione;
    };
    int zwolnione = 0;
    TStringList lista;
    lista.AddObject(u"a"_s, new TZwalniany(zwolnione));
    lista.Add(u"b"_s);
    ClearWithObjects<TZwalniany>(lista);
    EXPECT_EQ(zwolnione, 1);

    const QString wspolny(100, u'x');
    lista.Add(wspolny);
    lista.Add(wspolny);
    lista.Add(QString(100, u'y'));
    EXPECT_EQ(SavedMemory(lista), 2 * 2 * 220);  // each line shares its block with two others
}
