/*
 * Pins down the text queries: search in arrays and sorted arrays, fragments, beginnings and ends,
 * blank ranges, character sets, masks, patterns and regular expressions. The tests share no state
 * and can run in any order. Two ways of counting meet here: places in an array start at 0, while
 * positions inside a text start at 1, with 0 for a fragment that was not found. Comparison is
 * exact unless a mode says otherwise, and the two modes that ignore case differ in whether they
 * fold letters beyond A to Z.
 */
#include "base/core/text.h"
#include "base/records/second_names.h"
#include "base/text/text_queries.h"
#include "testing/printing.h"

TEST(PytaniaOTeksty, SzukanieWTablicy) {
    constexpr QStringView Kraje[] = {u"PL", u"DE", u"PL", u"Łódź"};
    // PL stands at 0 and at 2, and 2 is expected: the last of equal elements wins.
    EXPECT_EQ(IndeksTekstuWTablicy(u"PL", Kraje), 2);
    // The third argument is the answer for a text that is not there.
    EXPECT_EQ(IndeksTekstuWTablicy(u"pl", Kraje, 7), 7);
    EXPECT_EQ(IndeksTekstuWTablicy(u"pl", Kraje, 7, zlBezWielkosciAZ), 2);
    // The d is written as \x64 because a hex escape swallows the hex digits behind it, so \xF3d
    // would be one number too large for a char.
    EXPECT_EQ(IndeksAnsiWTablicy("\xA3\xF3\x64\x9F", Kraje), 3);
    EXPECT_TRUE(TekstWTablicy(u"ŁÓdź", {u"ŁÓDź"}, zlBezWielkosciAZ));
    EXPECT_FALSE(TekstWTablicy(u"łódź", Kraje, zlBezWielkosciAZ));  // Ł and ł stay different
    EXPECT_TRUE(TekstWTablicy(u"łódź", Kraje, zlBezWielkosci));
    // Whole elements are compared, so neither a part of PL nor a longer text counts.
    EXPECT_FALSE(TekstWTablicy(u"P", Kraje));
    EXPECT_FALSE(TekstWTablicy(u"PLN", Kraje));
    EXPECT_TRUE(LiczbaWTablicy(3, {1, 3}));
    EXPECT_FALSE(LiczbaWTablicy(2, {1, 3}));
    EXPECT_TRUE(ZnakWTablicy(u"b", u"ab"));
    // The first argument has to be one character; ab is refused although the set contains it as a
    // run.
    EXPECT_FALSE(ZnakWTablicy(u"ab", u"ab"));
}

TEST(PytaniaOTeksty, SzukanieBinarne) {
    // The order is that of the code units, b after B and ą behind both, and a binary search relies
    // on it.
    constexpr QStringView Posortowane[] = {u"A", u"B", u"B", u"b", u"ą"};
    EXPECT_EQ(SzukajBinarnieTekstu(u"A", Posortowane), 0);
    // Of equal elements the first is expected, unlike in the search above. The middle of these
    // five is index 2, the second B, so stopping at the first hit would give the wrong one.
    EXPECT_EQ(SzukajBinarnieTekstu(u"B", Posortowane), 1);
    EXPECT_EQ(SzukajBinarnieTekstu(u"ą", Posortowane), 4);
    EXPECT_EQ(SzukajBinarnieTekstu(u"C", Posortowane), -1);
    EXPECT_EQ(SzukajBinarnieTekstu(u"ź", Posortowane), -1);
    // A search without case needs a list sorted without case: by code units B would have to stand
    // before a.
    EXPECT_EQ(SzukajBinarnieTekstu(u"b", {u"a", u"B", u"c"}, true), 1);
    EXPECT_FALSE(ZnajdzBinarnie(u"a", {}));
}

TEST(PytaniaOTeksty, FragmentyIPoczatki) {
    // Ż is the eighth character. Upper-casing the text first could turn ß into SS and shift the
    // answer to 9.
    EXPECT_EQ(ZnajdzFragment(u"Straße ŻÓŁTA", u"żółta", zlBezWielkosci), 8);
    EXPECT_EQ(ZnajdzFragment(u"Straße ŻÓŁTA", u"żółta", zlBezWielkosciAZ), 0);
    EXPECT_EQ(ZnajdzFragment(u"abab", u"b"), 2);
    EXPECT_EQ(ZnajdzFragment(u"ab", u"abc", zlBezWielkosci), 0);
    // An empty fragment is contained in nothing. The fragment comes first here, but second in
    // ZnajdzFragment.
    EXPECT_FALSE(ZawieraTekst(u"", u"abc"));
    EXPECT_TRUE(ZawieraTekst(u"bc", u"abc"));

    EXPECT_TRUE(TekstZaczynaSieOd(u" \tPLN", u"pl", zlBezWielkosci, true));
    EXPECT_FALSE(TekstZaczynaSieOd(u" PLN", u"PL"));
    EXPECT_TRUE(TekstKonczySieNa(u"abc\r\n", u"bc", zlDokladna, true));
    // With the last argument set, line breaks at the end are passed over, but a space there still
    // counts.
    EXPECT_FALSE(TekstKonczySieNa(u"abc ", u"bc", zlDokladna, true));
    EXPECT_TRUE(TekstMaNaPozycji(u"abc", 2, u"bc"));
    EXPECT_FALSE(TekstMaNaPozycji(u"abc", 0, u"a"));

    EXPECT_TRUE(ZgodnePoczatki(u"abc", u"abd", 2));
    EXPECT_FALSE(ZgodnePoczatki(u"abc", u"abd", 3));
    // A text shorter than the count is compared as it is: ab against abd differs, while ab against
    // AB below agrees, although neither has three characters.
    EXPECT_FALSE(ZgodnePoczatki(u"ab", u"abd", 3));
    EXPECT_TRUE(ZgodnePoczatki(u"ab", u"AB", 3, zlBezWielkosciAZ));
    EXPECT_THROW(ZgodnePoczatki(u"ab", u"ab", -1), ERangeError);
    EXPECT_TRUE(TakiSamTekst(u"ŁÓDŹ", u"łódź"));
    EXPECT_FALSE(TakiSamTekst(u"Łódź", u"Lodz"));
}

TEST(PytaniaOTeksty, Puste) {
    struct {
        QStringView Tekst;
        // Both ends are positions counted from 1 and belong to the range. A start below 1 is cut
        // to the text, and a range that lies behind the end is blank.
        qsizetype Pierwszy, Ostatni;
        bool Pusty;
    } const przypadki[] = {
        {u"", 1, DoKonca, true},
        {u"\t ", 1, DoKonca, true},
        {u"a", 2, DoKonca, true},
        {u"a  b", 2, 3, true},  // to the third character, not three characters
        {u"a  b", 2, 4, false},
        {u" a", -5, 1, true},
        {u" \xA0", 1, DoKonca, false},
    };
    for (const auto& p : przypadki) {
        EXPECT_EQ(JestPusty(p.Tekst, p.Pierwszy, p.Ostatni), p.Pusty) << p.Tekst.toUtf8().constData();
        // The same cases go through the Latin-1 form, so a text added to the table must fit into
        // Latin-1.
        EXPECT_EQ(NiePustyAnsi(p.Tekst.toLatin1(), p.Pierwszy, p.Ostatni), !p.Pusty) << p.Tekst.toUtf8().constData();
    }
}

TEST(PytaniaOTeksty, ZbioryZnakow) {
    // A start behind the end leaves nothing to check and passes if the end is left open, but an
    // explicit end that the text does not reach fails.
    EXPECT_TRUE(SkladaSieZeZnakow(u"ab", u"0", 5));
    EXPECT_FALSE(SkladaSieZeZnakow(u"ab", u"0", 5, 6));
    EXPECT_FALSE(SkladaSieZeZnakow(u"", u"0"));
    EXPECT_FALSE(SkladaSieZeZnakow(u"00", u"0", 0));
    EXPECT_FALSE(SkladaSieZeZnakow(u"00", u"0", 2, 1));
    EXPECT_TRUE(SameCyfry(u"PL123", 3));
    EXPECT_FALSE(SameCyfry(u"PL12A", 3));
    EXPECT_TRUE(SameCyfry(u"PL12A", 3, 4));
    EXPECT_TRUE(SameDuzeLitery(u"AZ") && !SameDuzeLitery(u"Aa") && !SameDuzeLitery(u"A0"));
    EXPECT_TRUE(SameLitery(u"AZaz") && !SameLitery(u"ą") && !SameLitery(u"a0"));
    EXPECT_TRUE(SameCyfryIDuzeLitery(u"09AZ") && !SameCyfryIDuzeLitery(u"a"));
    EXPECT_TRUE(SameCyfryILitery(u"09AZaz") && !SameCyfryILitery(u"-"));
    // The third argument is a count here, 12 being two characters from position 2; in SameCyfry
    // above it is the last position.
    EXPECT_TRUE(ZnakiZeZbioru(u"a12", 2, 2, u"0123456789"));
    EXPECT_FALSE(ZnakiZeZbioru(u"a12", 2, 3, u"0123456789"));
    // A count of zero passes wherever it starts.
    EXPECT_TRUE(ZnakiZeZbioru(u"", 7, 0, u""));
    EXPECT_TRUE(JestPolskaLitera(u'Ń') && !JestPolskaLitera(u'N') && !JestPolskaLitera(u'ň'));
    EXPECT_TRUE(JestObcaLitera(u'č') && !JestObcaLitera(u'ć') && !JestObcaLitera(u'Ü'));
    EXPECT_TRUE(JestSamogloska(u'Ó') && JestSamogloska(u'y') && !JestSamogloska(u'ł'));
}

TEST(PytaniaOTeksty, MaskiIWzorce) {
    EXPECT_TRUE(PasujeDoMaski(u"AB12/Z", u"XX00/*"));
    // X takes A and B but not a and b, and the mask has to cover the whole text: one character too
    // many or too few fails.
    EXPECT_FALSE(PasujeDoMaski(u"ab12", u"XX00"));
    EXPECT_FALSE(PasujeDoMaski(u"AB123", u"XX00"));
    EXPECT_FALSE(PasujeDoMaski(u"AB1", u"XX00"));

    struct {
        // A % stands for any run of characters. The beginning and the end are checked apart and
        // may share characters: ab%bc fits abc, with b used by both.
        QStringView Tekst, Wzorzec;
        bool BezWielkosci, PominBiale, Pasuje;
    } const przypadki[] = {
        {u"Kowalski", u"Kow%", false, false, true},
        {u"Kowalski", u"%ski", false, false, true},
        {u"Kowalski", u"%wal%", false, false, true},
        {u"Kowalski", u"%WAL%", false, false, false},
        {u"Kowalski", u"%WAL%", true, false, true},
        {u"Kowalski", u"kow%SKI", true, false, true},
        {u"Kowalski", u"Kow%a", false, false, false},
        {u"Kowalski", u"%", false, false, true},
        {u"Kowalski", u"%%", false, false, false},
        {u"Kowalski", u"Kowal", false, false, false},
        {u"Kowalski", u"KOWALSKI", true, false, true},
        {u"abc", u"ab%bc", false, false, true},
        {u"abc", u"a%b%", false, false, false},  // the second one behind a beginning is itself
        {u" abc\r\n", u"a%c", false, true, true},
        {u" abc\r\n", u"a%c", false, false, false},
    };
    for (const auto& p : przypadki)
        EXPECT_EQ(PasujeDoWzorca(p.Tekst, p.Wzorzec, p.BezWielkosci, p.PominBiale), p.Pasuje)
            << p.Tekst.toUtf8().constData() << " " << p.Wzorzec.toUtf8().constData();
}

TEST(PytaniaOTeksty, Wyrazenia) {
    // The expression may match anywhere in the text unless it is anchored.
    EXPECT_TRUE(PasujeDoWyrazenia(u"nr SENT123", u"[S][E][N][T][0-9]{3}"_s));
    EXPECT_FALSE(PasujeDoWyrazenia(u"nr SENT123", u"^SENT"_s));
    EXPECT_FALSE(PasujeDoWyrazenia(u"abc", u"x*"_s));  // would match nothing at all
    EXPECT_FALSE(PasujeDoWyrazenia(u"", u".*"_s));
    EXPECT_FALSE(PasujeDoWyrazenia({}, u".*"_s));
    EXPECT_FALSE(PasujeDoWyrazenia(u"a", {}));
    EXPECT_TRUE(PasujeDoWyrazenia(u"Łódź", u"^Ł...$"_s));
    // Half of a surrogate pair is not valid UTF-16, yet the rest of such a text must still be
    // searched. The closing 0 ends the text.
    const char16_t polowaZnaku[] = {0xD800, u'a', 0};
    EXPECT_TRUE(PasujeDoWyrazenia(polowaZnaku, u"a"_s));
    // A broken expression is an error, not a text that does not match.
    EXPECT_THROW(PasujeDoWyrazenia(u"a", u"(a"_s), QVException);
}
