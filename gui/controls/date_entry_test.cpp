#include "gui/controls/date_entry.h"
#include "testing/gui/sample_window.h"

TEST(WpisywanieDat, KalendarzZaczynaOdTekstu) {
    const TBezZdarzenia bezOkna(ObslugaKalendarza());
    QString tekst = u"2024-05-06 13:45:00"_s;
    EXPECT_FALSE(WybierzDateCzasDoTekstu(tekst));
    ObslugaKalendarza() = [](TDateTime& data, const QString&, TDateTime, TDateTime) { return (data.Dni += 1) > 0; };
    EXPECT_TRUE(WybierzDateCzasDoTekstu(tekst));
    EXPECT_EQ(tekst, u"2024-05-07 13:45:00");

    const TDateTime przed = Now();
    tekst = u"____-__-__ __:__:__"_s;
    EXPECT_TRUE(WybierzDateCzasDoTekstu(tekst));
    EXPECT_GE(DataCzasZTekstuLubTeraz(tekst).Dni, przed.Dni + 0.999);

    for (const auto& [byl, jest] : {std::pair(u"2024-05-06 12:34:__"_s, u"2024-05-07 12:34:00"_s),
             {u"2024-5_-6_ 7_:__:__"_s, u"2024-05-07 07:00:00"_s}, {u"2024-5-6 12:30"_s, u"2024-05-07 12:30:00"_s}}) {
        tekst = byl;
        EXPECT_TRUE(WybierzDateCzasDoTekstu(tekst));
        EXPECT_EQ(tekst, jest);
    }
    tekst = u"2024-05-06 __:__:__"_s;
    EXPECT_TRUE(WybierzDateCzasDoTekstu(tekst));
    EXPECT_TRUE(tekst.startsWith(u"2024-05-07 ")) << tekst;
    tekst = u"____-__-__ 13:45:00"_s;
    EXPECT_TRUE(WybierzDateCzasDoTekstu(tekst));
    EXPECT_TRUE(tekst.endsWith(u" 13:45:00")) << tekst;

    TOknoProbne o;
    o.a.setText(u"2024-02-28"_s);
    EXPECT_TRUE(WybierzDateDoKontrolki(o.a, &o.b));
    EXPECT_EQ(o.a.text(), u"2024-02-29");
    EXPECT_TRUE(o.b.hasFocus());
}

TEST(WpisywanieDat, Filtry) {
    const auto zostaje = [](void (*filtr)(char16_t&)) {
        QString wynik;
        for (char16_t znak : {u'1', u'-', u':', u' ', u'a', znBackspace, znCtrlX}) {
            filtr(znak);
            if (znak) wynik += znak;
        }
        return wynik;
    };
    EXPECT_EQ(zostaje(FiltrujZnakDaty), u"1-\b\x18");
    EXPECT_EQ(zostaje(FiltrujZnakGodziny), u"1:\b");
    EXPECT_EQ(zostaje(FiltrujZnakDatyICzasu), u"1-: \b\x18");
}
