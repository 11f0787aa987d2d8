#include "base/core/text.h"
#include "base/text/text_fields.h"
#include "testing/printing.h"

TEST(PolaTekstow, CzesciTekstu) {
    struct {
        QString Tekst;
        int Pierwsze, Ostatnie;
        QString Wynik;
    } const przypadki[] = {
        {u"A.B.C"_s, 2, -1, u"B"_s},
        {u"A.B.C"_s, 1, 2, u"A.B."_s},
        {u"A.B.C"_s, 2, 3, u"B.C"_s},
        {u"A.B.C"_s, 3, std::numeric_limits<int>::max(), u"C"_s},
        {u"A.B.C"_s, 4, -1, u""_s},
        {u"A.B.C"_s, 4, 5, u""_s},
        {u"A.B.C"_s, 0, -1, u""_s},
        {u"A.B.C"_s, 3, 2, u""_s},
        {u"A.\"b.c\".D"_s, 2, -1, u"\"b.c\""_s},
        {u"A.\"b.c\".D"_s, 3, -1, u"D"_s},
        {u"A.\"b.c"_s, 2, -1, u"\"b.c"_s},
        {u"A..C"_s, 2, -1, u""_s},
        {u"A..C"_s, 2, 2, u""_s},
        {u""_s, 1, -1, u""_s},
    };
    for (const auto& p : przypadki) {
        EXPECT_EQ(DajCzescTekstu(p.Tekst, p.Pierwsze, p.Ostatnie).toString(), p.Wynik) << p.Tekst.toStdString();
        EXPECT_EQ(DajPolaTekstuAnsi(p.Tekst.toLatin1(), p.Pierwsze, p.Ostatnie), p.Wynik);
    }
    EXPECT_EQ(DajPolaTekstuAnsi("a;\xB9", 2, -1, ';'), u"ą"_s);
}

TEST(PolaTekstow, NaglowkiWiadomosci) {
    EXPECT_EQ(DajIdentSluch(u"PlugQVIdentSluch7.Daj.x").toString(), u"QVIdentSluch7"_s);
    EXPECT_TRUE(DajIdentSluch(u"Plug.QVIdentSluch7").isEmpty());
    EXPECT_EQ(UsunIdentSluch(u"PlugQVIdentSluch7.Daj"_s), u"Plug.Daj"_s);
    EXPECT_EQ(UsunIdentSluch(u"Plug.QVIdentSluch7"_s), u"Plug.QVIdentSluch7"_s);
    EXPECT_EQ(DopiszDoNaglowkaWiad(u"Plug.Daj"_s, u"QVIdentSluch7"), u"PlugQVIdentSluch7.Daj"_s);
    EXPECT_EQ(DopiszDoNaglowkaWiad(u".Daj"_s, u"x"), u".Daj"_s);
    EXPECT_EQ(DopiszDoNaglowkaWiadAnsi("Plug.Daj", "X"), QByteArray("PlugX.Daj"));
}

TEST(PolaTekstow, Wybor) {
    EXPECT_EQ(TekstPrzedKreska(u"a|b|c").toString(), u"a"_s);
    EXPECT_EQ(TekstPrzedKreska(u"abc").toString(), u"abc"_s);
    EXPECT_EQ(TekstPoZnaku(u"a= b ", u'=', true).toString(), u"b"_s);
    EXPECT_EQ(DajZTablicyTekstow({u"a", u"b"}, 1).toString(), u"b"_s);
    EXPECT_EQ(DajZTablicyTekstow({u"a", u"b"}, 2, u"?").toString(), u"?"_s);
    EXPECT_EQ(DajZTablicyTekstow({u"a", u"b"}, -1, u"?").toString(), u"?"_s);
    EXPECT_EQ(LiczbaWierszy(u""), 0);
    EXPECT_EQ(LiczbaWierszy(u"a\r\nb"), 2);
}

TEST(PolaTekstow, PodzialNaSlowa) {
    const auto slowa = [](QStringView tekst, int szerokosc) {
        QString wynik;
        for (const QStringView slowo : PodzielNaSlowa(tekst, szerokosc))
            wynik += u'[' + slowo.toString() + u']';
        return wynik;
    };
    EXPECT_EQ(slowa(u"abcdefg", 3), u"[abc][def][g]"_s);
    EXPECT_EQ(slowa(u"a,b;  c\r\nd:", 9), u"[a,][b;][c][d:]"_s);
    EXPECT_EQ(slowa(u"12 \xA0"
                    u"kg,\xA0"
                    u"x",
                  9),
        u"[12 \xA0"
        u"kg,\xA0"
        u"x]"_s);
    EXPECT_EQ(slowa(u"  ", 9), u""_s);
    EXPECT_THROW(PodzielNaSlowa(u"a", 0), QVException);
}

TEST(PolaTekstow, Zawijanie) {
    struct {
        QString Tekst;
        int IleWierszy, Szerokosc;
        bool Wypelnij;
        QString Wynik;
    } const przypadki[] = {
        {u"ala ma kota"_s, 2, 6, false, u"ala ma\r\nkota"_s},
        {u"ala ma kota"_s, 1, 6, false, u"a(...)"_s},
        {u"ala ma kota"_s, 1, 9, true, u"ala ma ko"_s},
        {u"ala ma kota"_s, 1, 10, false, u"ala m(...)"_s},
        {u"ala kotkowicza"_s, 1, 10, false, u"ala(...)"_s},
        {u"ala\nma kota"_s, 3, 5, false, u"ala\r\nma\r\nkota"_s},
        {u"a\nb\nc"_s, 2, 5, false, u"a b c"_s},  // its own line breaks give way
        {u"krótki"_s, 2, 9, false, u"krótki"_s},
        {u"abc"_s, 0, 9, false, u""_s},
        {u"abc"_s, 9, 0, false, u""_s},
    };
    for (const auto& p : przypadki)
        EXPECT_EQ(ZawinTekst(p.Tekst, p.IleWierszy, p.Szerokosc, p.Wypelnij), p.Wynik) << p.Tekst.toStdString();
}

TEST(PolaTekstow, CzesciDoDruku) {
    struct {
        QString Tekst;
        int Szerokosc;
        bool BezSkrotow;
        QString Calosc, Pierwszy, Drugi;
    } const przypadki[] = {
        {u"ala ma"_s, 6, false, u"ala ma"_s, {}, {}}, {u"ala ma kota"_s, 6, false, {}, u"ala ma"_s, u"kota"_s},
        {u"wagony towarowe kolejowe"_s, 12, false, {}, u"wagony"_s, u"towar. kolej"_s},
        {u"wagony towarowe kolejowe"_s, 12, true, {}, u"wagony towar"_s, u"owe kolejowe"_s},
        {u"12     b"_s, 6, false, {}, u"12 b"_s, {}},  // only blanks made it too long
    };
    for (const auto& p : przypadki) {
        EXPECT_EQ(DajCzescTekstuDoDruku(p.Tekst, p.Szerokosc, cdCalosc, p.BezSkrotow), p.Calosc);
        EXPECT_EQ(DajCzescTekstuDoDruku(p.Tekst, p.Szerokosc, cdPierwszyWiersz, p.BezSkrotow), p.Pierwszy);
        EXPECT_EQ(DajCzescTekstuDoDruku(p.Tekst, p.Szerokosc, cdDrugiWiersz, p.BezSkrotow), p.Drugi);
    }
}

TEST(PolaTekstow, Adresy) {
    struct {
        QString Adres, Ulica, NrDomu, NrMieszkania;
    } const przypadki[] = {
        {u"Długa 12/3"_s, u"Długa"_s, u"12"_s, u"3"_s},
        {u"Długa 12/3 m 4"_s, u"Długa"_s, u"12/3"_s, u"m 4"_s},
        {u"Długa  12 / 3"_s, u"Długa"_s, u"12"_s, u"3"_s},
        {u"Długa 12/A"_s, u"Długa"_s, u"12"_s, u"A"_s},
        {u"Aleja 3 Maja 12a "_s, u"Aleja 3 Maja"_s, u"12a"_s, {}},
        {u"Aleja 3 Maja"_s, u"Aleja 3 Maja"_s, {}, {}},
        {u"Zielona 12 k/Warszawy"_s, u"Zielona k/Warszawy"_s, u"12"_s, {}},
        {u"Zielona 12/3 k/Warszawy"_s, u"Zielona k/Warszawy"_s, u"12"_s, u"3"_s},
        {u"Zielona k/Warszawy"_s, u"Zielona k/Warszawy"_s, {}, {}},
        {u"Rynek"_s, u"Rynek"_s, {}, {}},
        {u"12"_s, {}, u"12"_s, {}},
        {u"Droga E1234567"_s, u"Droga E1234567"_s, {}, {}},
        {{}, {}, {}, {}},
    };
    for (const auto& p : przypadki) {
        const auto [ulica, nrDomu, nrMieszkania] = PodzielAdres(p.Adres);
        EXPECT_EQ(ulica, p.Ulica) << p.Adres.toStdString();
        EXPECT_EQ(nrDomu, p.NrDomu) << p.Adres.toStdString();
        EXPECT_EQ(nrMieszkania, p.NrMieszkania) << p.Adres.toStdString();
    }
}
