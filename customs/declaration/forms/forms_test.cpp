#include "base/text/text_changes.h"
#include "customs/declaration/forms/dw1.h"
#include "customs/declaration/forms/wpr1.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"

TEST(DW1, TekstyPol) {
    TDW1 dw1;
    for (int nr = 0; nr < 4; ++nr)
        dw1.DWTowary().Dodaj().WpiszDane({u"DW12SumaA", u"DW24SumaABC"}, {1231.5 + nr, 99.6});
    dw1.WpiszDane({u"DW13KosztyKupuj.Koszty13aWCenie", u"DW7a", u"DW9B", u"DW17KosztyDost.MiejsceWprow", u"DW11Kurs"},
        {true, false, true, u"Gdynia", u"4,30"});
    dw1.DW21InneOplaty().Wartosc.SetText(u"a\rb"_s);
    dw1.DWUwagi().Dodaj();
    dw1.DWUwagi().Dodaj().Uwagi3Poz().Wartosc.Add(u"uwaga"_s);
    const std::tuple<int, int, char16_t, int, QStringView> przypadki[] = {{2, 10, u'A', 0, u"1"},
        {3, 12, u' ', 1, u"     1 234,50"}, {3, 12, u' ', 2, u"- - - - - - -"}, {3, 11, u'0', 1, u"4"},
        {3, 11, u'0', 2, u""}, {2, 11, u'D', 0, u"4,30"}, {2, 24, u' ', 3, u"          100"},
        {2, 13, u'A', 1, u"ujęto w cenie"}, {2, 13, u'B', 1, u" nie dotyczy "}, {2, 7, u'N', 1, u"X"},
        {2, 7, u'T', 1, u""}, {2, 7, u'N', 2, u""}, {2, 7, u'T', 9, u"X"}, {2, 17, u'0', 0, u"Gdynia"},
        {2, 21, u'B', 0, u"b"}, {3, 25, u' ', 1, u"uwaga"}, {4, 25, u' ', 1, u""}, {1, 12, u' ', 1, u"- - - - - - -"}};
    for (const auto& [arkusz, pole, litera, podpole, tekst] : przypadki)
        EXPECT_EQ(dw1.DaneDrukuPola(arkusz, pole, litera, podpole), tekst) << arkusz << ' ' << pole << ' ' << podpole;

    // Every row of costs finds its own fields.
    for (int pole = 11; pole <= 24; ++pole)
        for (const QChar litera : u"0ABCD"_s)
            for (const int kolumna : {0, 1})
                EXPECT_NO_THROW(dw1.DaneDrukuPola(2, pole, litera, kolumna));
}

TEST(DW1, ZbytWieleFakturIdzieDoZalacznika) {
    TDW1 dw1;
    dw1.DWFaktury().Wartosc.SetText(u"F1\rF2"_s);
    dw1.GenerujDW4DoDruku();
    EXPECT_EQ(dw1.DaneDrukuPola(2, 4, u' ', 1), u"F1, F2"_s);
    EXPECT_FALSE(dw1.DW4WgZalacz());
    dw1.DWFaktury().Wartosc.Add(QString(80, u'F'));
    dw1.GenerujDW4DoDruku();
    EXPECT_TRUE(dw1.DW4WgZalacz());
    EXPECT_EQ(dw1.DaneDrukuPola(2, 4, u' ', 2), Spacje(17) + u"(wg załącznika)"_s + Spacje(17));
}

TEST(WPR1, PoleC49JestMniejszeNaDalszychArkuszach) {
    TWPR1PoleC49 pole;
    for (int nr = 0; nr < 3; ++nr)
        pole.DeklUzup().Dodaj().WpiszDane({u"KodDekl", u"DodOpis"}, {u"K"_s + QString::number(nr), QString(40, u'x')});
    pole.OdswiezTrescDoDruku(true, false);
    EXPECT_EQ(pole.ZalacznikDoWPR1(1), QString());
    EXPECT_TRUE(pole.OpisTekstowy().startsWith(u"K0 "_s + QString(40, u'x') + u"; K1"_s));

    pole.OdswiezTrescDoDruku(false, false);
    EXPECT_EQ(pole.OpisTekstowy(), u"\r\n      (wg załącznika)      \r\n"_s);
    const QString zalacznik = pole.ZalacznikDoWPR1(2);
    EXPECT_TRUE(zalacznik.startsWith(u"\u00A0Pozycja towarowa nr 2. Załącznik do pola C49\rK0 x"));
    EXPECT_EQ(zalacznik.count(u'x'), 120);

    pole.DeklUzup().SkrocListe(1);
    pole.OdswiezTrescDoDruku(false, false);
    EXPECT_TRUE(pole.WgZalacznika());
    pole.OdswiezTrescDoDruku(false, true);
    EXPECT_FALSE(pole.WgZalacznika());
}

TEST(WPR1, UrzedyIOsoby) {
    TKartotekiTestowe kartoteki;
    kartoteki.Urzedy[u"PL441020"_s] = QString(35, u'U');
    TWPR1Pole53 pole;
    for (const auto& [kod, tekst] :
        {std::pair(u"PL441020"_s, QString(30, u'U') + u" (PL)"_s), {u"PL000000"_s, u"PL000000"_s}}) {
        pole.SetKodUC(kod);
        pole.GenerujTrescDoDruku();
        EXPECT_EQ(pole.TrescDoDruku(), tekst);
    }
    TWPR1ZawiadPole2 urzad;
    urzad.UrzadCelny().WpiszDane({u"NazwaUC", u"Ulica", u"Miasto", u"Kraj"}, {u"OC", u"Polna 1", u"Koło", u"PL"});
    urzad.GenerujTrescDoDruku();
    EXPECT_EQ(urzad.TrescDoDruku().Wartosc.Text(), u"OC\r\nPolna 1\r\nKoło\r\n"_s);
    TWPR1ZawiadPole5 osoba;
    osoba.DaneOsoby().WpiszDane({u"Nazwa", u"Miasto", u"REGON", u"CRP"}, {u"Młyn", u"Koło", u"12", u"34"});
    osoba.GenerujTrescDoDruku();
    EXPECT_TRUE(osoba.TrescDoDruku().Wartosc.Text().endsWith(u"Koło\r\nREGON: 12   CRP : 34\r\n"));
}
