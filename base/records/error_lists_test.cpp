#include "base/records/error_lists.h"
#include "testing/printing.h"

TEST(Bledy, StojaWKolejnosciZNaglowkiemNaPoczatku) {
    TQVBledyBazowe bledy;
    EXPECT_FALSE(bledy.SaBledy());
    EXPECT_EQ(bledy.OpisTekstowy(), QString());

    TStringList linie;
    linie.SetText(u"c\nd"_s);
    bledy.DodajTrescBladFmt(u"a%d", {1}, u"sz%d", {2});
    bledy.DodajTrescBlad(linie);
    bledy.DodajTrescBladFmt(u"b%s", {u"!"}, BezKoduBledu, 1);
    bledy.DodajNaglowekBledow(u"Błędy:"_s);
    EXPECT_EQ(bledy.IleBledow(), 5);
    EXPECT_EQ(bledy.OpisTekstowy(), u"Błędy:\r\na1\r\nb!\r\nc\r\nd\r\n"_s);
    EXPECT_EQ(bledy.OpisTekstowySzczegoly(), u"\r\nsz2\r\n\r\n\r\n\r\n"_s);
    bledy.WpiszDoStringList(linie);
    EXPECT_EQ(linie.CommaText(), u"c,d,Błędy:,a1,b!,c,d"_s);
}

TEST(Bledy, KodITypLiczaSieTylkoGdyJePodano) {
    TQVBledyBazowe bledy;
    EXPECT_FALSE(bledy.SaBledyOKodzie(0));
    bledy.DodajTrescBlad(u"bez kodu"_s).SetTypBledu(2);
    EXPECT_FALSE(bledy.SaBledyOKodzie(-1));
    EXPECT_FALSE(bledy.SaBledyOKodzie(0));
    EXPECT_FALSE(bledy.SaBledyKrytyczne());

    bledy.DodajTrescBlad(u"z kodem"_s, 0).SetTypBledu(BladKrytyczny);
    EXPECT_TRUE(bledy.SaBledyOKodzie(0));
    EXPECT_TRUE(bledy.SaBledyKrytyczne());
}

TEST(Bledy, PelnaTrescNieMaPustychLiniiNaKoncach) {
    TQVBledyBazowe bledy;
    bledy.OpisBledow().Wartosc.SetText(u"\nopis\n\n"_s);
    EXPECT_EQ(bledy.DajPelnaTrescBledow(), u"opis"_s);
    bledy.DodajTrescBlad(u"a"_s);
    bledy.DodajTrescBlad(u"b"_s);
    EXPECT_EQ(bledy.DajPelnaTrescBledow(), u"opis\r\na\r\nb"_s);
    bledy.OpisBledow().ZerujDane();
    EXPECT_EQ(bledy.DajPelnaTrescBledow(), u"a\r\nb"_s);
}
