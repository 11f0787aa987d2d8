/*
 * Checks the order of texts and the patterns of LIKE through their public functions. The order is
 * tested on a list already sorted and on pairs from the code page, the patterns on a table of
 * cases and on one that would be slow with full backtracking.
 */
#include "db/driver/sqlite/values/collation.h"
#include "testing/printing.h"

namespace {

int Porownaj(QStringView a, QStringView b, bool rozrozniaWielkosc) {
    return PorownajJakSerwer(a.toUtf8(), b.toUtf8(), rozrozniaWielkosc);
}

// Each with each: an order that is not transitive loses rows of an index.
TEST(PorzadekSerwera, JestPolski) {
    constexpr QStringView Rosnaco[] = {u"", u"-", u"\t", u" a", u"_", u"+", u"10", u"9", u"a", u"A", u"á", u"a b",
        u"ab", u"a'b", u"a-b", u"aB", u"Ab", u"áb", u"ac", u"az", u"ą", u"Ą", u"ąa", u"b", u"ć", u"lz", u"Ła", u"m",
        u"öa", u"oz", u"ó", u"z", u"ź", u"ż", u"ж", u"Ж", u"😀"};
    // The references point into the array, so comparing addresses gives the expected sign. Copies
    // of the elements would break this.
    for (const QStringView& a : Rosnaco)
        for (const QStringView& b : Rosnaco)
            EXPECT_EQ(Porownaj(a, b, true), (&a > &b) - (&a < &b)) << a << " " << b;
}

TEST(PorzadekSerwera, PomijaKoncoweSpacjeINaZyczenieWielkosc) {
    EXPECT_EQ(Porownaj(u"żółw  ", u"żółw", true), 0);
    EXPECT_EQ(Porownaj(u"ŻÓŁW", u"żółw ", false), 0);
    EXPECT_NE(Porownaj(u"zolw", u"żółw", false), 0);
    EXPECT_NE(Porownaj(u"Á", u"a", false), 0);
}

// Such columns also carry bytes of UTF-8: no two of them may pass for the same key.
TEST(PorzadekSerwera, RozrozniaWszystkieZnakiStronyKodowej) {
    // A lone blank is cut to an empty text, yet differs from U+0000, whose weight is 1 and not 0.
    for (int a = 0; a < 256; ++a)
        for (int b = 0; b < a; ++b)
            ASSERT_NE(Porownaj(QString(ZnakPolskiAnsi(char(a))), QString(ZnakPolskiAnsi(char(b))), true), 0)
                << a << " " << b;
}

TEST(WzorzecLike, Pasuje) {
    // Text, pattern, whether they match. In each case ! is the escape, case counts and trailing
    // blanks may be passed over.
    const std::tuple<QStringView, QStringView, bool> przypadki[] = {{u"", u"", true}, {u"", u"%", true},
        {u"", u"_", false}, {u"a", u"", false}, {u"abab", u"%ab", true}, {u"aba", u"%ab", false},
        {u"aab", u"%ab%", true}, {u"abxbc", u"a%b_", true}, {u"a", u"a%a", false}, {u"ab  ", u"%b", true},
        {u"a ", u"a_", true}, {u"a", u"a ", false}, {u"A", u"a", false}, {u"ą", u"[a-c]", true}, {u"B", u"[a-c]", true},
        {u"ć", u"[a-c]", false}, {u"x", u"[^a-cx]", false}, {u"y", u"[^a-cx]", true}, {u"-", u"[a-]", true},
        {u"-", u"[0-9]", false}, {u"%", u"[%]", true}, {u"a", u"[%]", false}, {u"[]", u"[[]]", true},
        {u"[a", u"[a", false}, {u"5%", u"5!%", true}, {u"55", u"5!%", false}, {u"[!", u"![!!", true},
        {u"a!", u"a!", false}};
    for (const auto& [tekst, wzorzec, pasuje] : przypadki)
        EXPECT_EQ(TWzorzecLike(wzorzec, u'!', true).Pasuje(tekst, true), pasuje) << tekst << " " << wzorzec;
}

// Trying each % anew would never end.
TEST(WzorzecLike, NieCofaSieWykladniczo) {
    // 401 elements against 20,000 characters: some 8 million steps at most.
    EXPECT_FALSE(TWzorzecLike(u"%a"_s.repeated(200) + u'b', {}, false).Pasuje(QString(20'000, u'a'), true));
}

}  // namespace
