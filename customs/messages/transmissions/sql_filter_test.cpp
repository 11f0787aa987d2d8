/*
 * Compares the SQL made from filters and sort orders with exact expected texts, and checks that
 * text which is no plain column, value or list raises instead of reaching the query. The SQL
 * helper builds a filter of one condition and leaves out the where. The last test covers a
 * document list that is sorted and holds each entry once.
 */
#include "customs/messages/transmissions/view_filter.h"
#include "testing/printing.h"

static QString SQL(QStringView kolumna, QStringView wartosc, quint8 typ, quint8 warunek, bool bezWielkosci = false) {
    TFiltrujWg filtr;
    filtr.PolaFiltra().DodajFiltr(kolumna.toString(), wartosc.toString(), typ, warunek, bezWielkosci);
    // In the mask the double quotes enclose literal text, so each apostrophe is copied out and the
    // date becomes '20240305'.
    return filtr.JakoSQL(u"\"'\"yyyymmdd\"'\""_s, true);
}

TEST(FiltrSQL, ZapisujeWarunki) {
    EXPECT_EQ(SQL(u"A", u"o'b", pdString, wfRozne), u"(A <> 'o''b' or A is NULL)"_s);
    EXPECT_EQ(SQL(u"w.A", u"łoś%", pdString, wfLike, true), u"(UPPER (w.A) like 'ŁOŚ%')"_s);
    EXPECT_EQ(SQL(u"A", u"-9007199254740993", pdInteger, wfWiekszeRowne), u"(A >= -9007199254740993)"_s);
    EXPECT_EQ(SQL(u"A", u"12%", pdInteger, wfLike), u"(A like '12%')"_s);
    EXPECT_EQ(SQL(u"A", u"1,5", pdDouble, wfMniejsze), u"(A < 1.5)"_s);
    EXPECT_EQ(SQL(u"A", u"2024-03-05", pdDate, wfMniejszeRowneLubNull), u"(A <= '20240305' or A is NULL)"_s);
    EXPECT_EQ(SQL(u"A", u"1, -2.5,'a''),--'", pdString, wfNaLiscie), u"(A in (1, -2.5,'a''),--'))"_s);
    // This makes a list of 35001 characters, long enough to show that the pattern copes with many
    // items.
    const QString dluga = u"123456,"_s.repeated(5000) + u'7';
    EXPECT_EQ(SQL(u"A", dluga, pdInteger, wfNaLiscie), u"(A in ("_s + dluga + u"))"_s);

    TFiltrWysylkiKom filtr;
    // Empty lists must give no bare where or order by.
    EXPECT_EQ(filtr.FiltrWgAnd().JakoSQL({}) + filtr.SortujWg().JakoSQL(), QString());
    for (const QString& kolumna : {u"A"_s, u"B"_s}) {
        filtr.FiltrWgAnd().PolaFiltra().DodajFiltr(kolumna, u"1"_s, pdInteger, wfRowne);
        filtr.SortujWg().SortKolumny().DodajSortowanie(kolumna, kolumna == u"B");
    }
    // Neither clause adds a space at its ends, hence the joined )order.
    EXPECT_EQ(
        filtr.FiltrWgAnd().JakoSQL({}) + filtr.SortujWg().JakoSQL(), u"where (A = 1) and (B = 1)order by A, B desc"_s);
}

TEST(FiltrSQL, ObcyTekstNieZmieniaZapytania) {
    EXPECT_THROW(SQL(u"A=1 or B", u"1", pdString, wfRowne), QVException);
    EXPECT_THROW(SQL(u"A\n", u"1", pdString, wfRowne), QVException);
    EXPECT_THROW(SQL(u"A", u"1 or 1=1", pdInteger, wfRowne), QVException);
    EXPECT_THROW(SQL(u"A", u"", pdDouble, wfRowne), QVException);
    EXPECT_THROW(SQL(u"A", u"jutro", pdDate, wfRowne), EConvertError);
    // In turn these have a closing bracket, a bare word, a literal left open by a doubled
    // apostrophe, a missing last item, a comment mark and nothing at all.
    for (const QString& lista : {u"1) or (1=1"_s, u"select 1"_s, u"'a'' "_s, u"1,"_s, u"1--"_s, QString()})
        EXPECT_THROW(SQL(u"A", lista, pdString, wfNaLiscie), QVException) << QStringView(lista);
    TSortujWg kolejnosc;
    kolejnosc.SortKolumny().DodajSortowanie(u"1; drop table T"_s);
    EXPECT_THROW(kolejnosc.JakoSQL(), QVException);
}

TEST(DaneOknaWysylek, DokumentJestNaLiscieRaz) {
    TDaneSterOknaWysKom dane;
    // B equals b when case is ignored, so only the first spelling stays.
    dane.ListaDok().Wartosc.SetText(u"b\na\nB"_s);
    EXPECT_EQ(dane.ListaDok().Wartosc.Text(), u"a\r\nb\r\n"_s);
}
