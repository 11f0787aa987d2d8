#include "base/core/digits.h"
#include "base/core/number_text.h"
#include "base/core/text_cuts.h"
#include "base/model/class_names.h"
#include "example/goods.h"
#include "testing/printing.h"

TEST(Teksty, BezBialych) {
    EXPECT_EQ(PrzytnijTekst(u"  abcdef\t"_s), u"abcdef"_s);
    EXPECT_EQ(PrzytnijTekst(u"  abcdef\t"_s, 3), u"abc"_s);
    EXPECT_EQ(PrzytnijTekst(u" ab cd"_s, 3), u"ab"_s);
    EXPECT_EQ(PrzytnijTekst(u" \r\n\t"_s), QString());
    const QString tekst = u"a b"_s;
    EXPECT_EQ(PrzytnijTekst(tekst, 3).constData(), tekst.constData());

    EXPECT_TRUE(CzyFragmentPusty(u"a \tb", 2, 3));
    EXPECT_FALSE(CzyFragmentPusty(u"a \tb", 2));
    EXPECT_TRUE(CzyFragmentPusty(u"a", 2, 9));
    EXPECT_FALSE(CzyFragmentPusty(u"a", -5));
    EXPECT_EQ(UsunZnakiSterujace(u"a\x01\t\r\n\x1F b"_s), u"a\t\r\n b"_s);
}

TEST(Teksty, ZlaczWiersze) {
    struct {
        QString Tekst, Zlaczony, ZBialymi;
    } const przypadki[] = {
        {u"a  b"_s, u"a b"_s, u"a  b"_s},
        {u"a \r\n  b  c"_s, u"a b c"_s, u"a b  c"_s},
        {u"\n a\n\n \nb \t"_s, u"a b"_s, u"a b"_s},
        {u"a\tb"_s, u"a\tb"_s, u"a\tb"_s},
        {u"a\tb c\n"_s, u"a b c"_s, u"a\tb c"_s},
        {u" \n"_s, {}, {}},
    };
    for (const auto& [tekst, zlaczony, zBialymi] : przypadki) {
        EXPECT_EQ(ZlaczWiersze(tekst), zlaczony);
        EXPECT_EQ(ZlaczWiersze(tekst, true), zBialymi);
    }
}

TEST(Teksty, PoczatekIKoniec) {
    EXPECT_TRUE(TekstZaczynaSieOd(u"", u""));
    EXPECT_FALSE(TekstZaczynaSieOd(u"a", u"ab"));
    EXPECT_FALSE(TekstZaczynaSieOd(u"Żaba", u"ŻA"));
    EXPECT_TRUE(TekstZaczynaSieOd(u"Żaba", u"ŻA", zlBezWielkosciAZ));
    EXPECT_FALSE(TekstZaczynaSieOd(u"Żaba", u"ża", zlBezWielkosciAZ));
    EXPECT_TRUE(TekstZaczynaSieOd(u" \tŻaba", u"ża", zlBezWielkosci, true));
    EXPECT_FALSE(TekstZaczynaSieOd(u"  ", u" ", zlDokladna, true));

    EXPECT_TRUE(AnsiZaczynaSieOd("\n\xAF"
                                 "aba",
        "\xBF"
        "A",
        zlBezWielkosci, true));
    EXPECT_FALSE(AnsiZaczynaSieOd("\xAF"
                                  "aba",
        "\xBF"
        "A",
        zlBezWielkosciAZ));

    EXPECT_TRUE(TekstKonczySieNa(u"raport.PDF\r\n", u".pdf", zlBezWielkosciAZ, true));
    EXPECT_FALSE(TekstKonczySieNa(u"raport.pdf ", u".pdf", zlDokladna, true));
    EXPECT_FALSE(TekstKonczySieNa(u"f", u"pdf"));

    EXPECT_TRUE(TekstMaNaPozycji(u"abc", 3, u"c"));
    EXPECT_FALSE(TekstMaNaPozycji(u"abc", 0, u"a"));
    EXPECT_FALSE(TekstMaNaPozycji(u"abc", 4, u""));
    EXPECT_FALSE(TekstMaNaPozycji(u"abc", 3, u"cd"));

    EXPECT_EQ(PorownajBezWielkosciLiter(u"ŁÓdź", u"łódŹ", 9), 0);
    EXPECT_EQ(PorownajBezWielkosciLiter(u"abc", u"ABd", 2), 0);
    EXPECT_EQ(PorownajBezWielkosciLiter(u"abc", u"ABd", 3), 'C' - 'D');
    EXPECT_EQ(PorownajBezWielkosciLiter(u"ab", u"a", 3), 'B');
}

TEST(Teksty, PodzialNaZnaku) {
    struct {
        QStringView Tekst, Przed, Po, Pierwsza, Druga;
    } const przypadki[] = {
        {u"ns: a:b ", u"ns", u"a:b", u"ns", u"a:b"},
        {u" ab ", u"", u"ab", u"ab", u""},
        {u":", u"", u"", u"", u""},
    };
    for (const auto& [tekst, przed, po, pierwsza, druga] : przypadki) {
        EXPECT_EQ(TekstPrzedZnakiem(tekst, u':', true), przed);
        EXPECT_EQ(TekstPoZnaku(tekst, u':', true), po);
        EXPECT_EQ(AnsiPoZnaku(tekst.toLatin1(), ':', true).toByteArray(), po.toLatin1());
        EXPECT_EQ(PodzielTekstNaZnaku(tekst, u':', true), std::pair(pierwsza, druga));
    }
    EXPECT_EQ(TekstPoZnaku(u"a: b", u':'), u" b");
}

TEST(Liczby, Dlugosc) {
    for (const qint64 liczba : {0LL, -1LL, 10'000'000'000'000LL, -1'000'000'000'000'000'000LL, LLONG_MAX, LLONG_MIN})
        EXPECT_EQ(DlugoscLiczby(liczba), std::to_string(liczba).size());
}

TEST(Liczby, Zaokraglanie) {
    struct {
        int Miejsca;
        double Liczba, Wynik;
    } const przypadki[] = {
        {2, 2.675, 2.68},
        {2, -2.675, -2.68},
        {0, 0.5, 1},
        {0, 0.49, 0},
        {2, 0.345, 0.35},  // 35 * 0.01 would not be the nearest
        {4, 1.00005, 1.0001},
        {2, 1234567890.125, 1234567890.13},
        {20, 1e300, 1e300},
        {200, 1.5, 1.5},
    };
    for (const auto& [miejsca, liczba, wynik] : przypadki)
        EXPECT_EQ(ZaokraglijLiczbe(miejsca, liczba), wynik) << liczba;
    EXPECT_TRUE(std::isnan(ZaokraglijLiczbe(2, std::nan(""))));
}

TEST(Liczby, OpisRozmiaru) {
    const TPolskiUzytkownik uzytkownik;
    EXPECT_EQ(OpisRozmiaru(512), u"512"_s);
    EXPECT_EQ(OpisRozmiaru(1536), u"1 536 (1,5 kB)"_s);
    EXPECT_EQ(OpisRozmiaru(1536, true), u"1,5 kB"_s);
    EXPECT_EQ(OpisRozmiaru(1 << 20, true), u"1 MB"_s);
    EXPECT_EQ(OpisRozmiaru(5LL << 40, true), u"5120 GB"_s);
}

TEST(Bity, TablicaRosnieDlaUstawionego) {
    QByteArray tablica;
    UstawBitWTablicy(tablica, 17, true);
    EXPECT_EQ(tablica, QByteArray("\0\0\2", 3));
    UstawBitWTablicy(tablica, 40, false);
    UstawBitWTablicy(tablica, -1, true);
    EXPECT_EQ(tablica, QByteArray("\0\0\2", 3));
    UstawBitWTablicy(tablica, 23, true);
    UstawBitWTablicy(tablica, 17, false);
    EXPECT_EQ(tablica, QByteArray("\0\0\x80", 3));
}

TEST(Klasy, PoNazwie) {
    EXPECT_TRUE(KlasaDziedziczyPoNazwie(TTowar::KlasaStat(), u"tobiekt"));
    EXPECT_TRUE(KlasaDziedziczyPoNazwie(TTowar::KlasaStat(), u"TTowar"));
    EXPECT_FALSE(KlasaDziedziczyPoNazwie(TObiekt::KlasaStat(), u"TTowar"));
    EXPECT_EQ(TekstPustegoObiektu(TTowar()), "object TTowar end");
}
