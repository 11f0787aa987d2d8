#include "gui/kit/any_control.h"
#include "gui/kit/balloon.h"
#include "gui/kit/late.h"
#include "testing/gui/fake_clock.h"
#include "testing/gui/sample_window.h"
#include <random>

TEST(Dymek, ZostajeNaEkranie) {
    const struct {
        QPoint Miejsce, Rog;
        TTypeShowHint Typ;
    } przypadki[] = {
        {{300, 300}, {300, 238}, tsRightTop},
        {{750, 300}, {649, 238}, tsLeftTop},
        {{750, 30}, {649, 9}, tsLeftBottom},
        {{300, 30}, {199, 13}, tsLeftBottom},
        {{50, 30}, {50, 30}, tsRightBottom},
    };
    for (const auto& przypadek : przypadki) {
        const TMiejsceDymku miejsce = UmiescDymek({przypadek.Miejsce, QSize(100, 40)}, {0, 0, 800, 600});
        EXPECT_EQ(miejsce.Obszar, QRect(przypadek.Rog, QSize(100, 40)));
        EXPECT_EQ(miejsce.Typ, przypadek.Typ);
    }
}

TEST(Dymek, NaglowekIRozmiar) {
    TOknoDymku okno;
    const QSize maly = okno.CalcHintRect(u"i"_s);
    EXPECT_EQ(maly.width(), 29);
    EXPECT_GT(okno.CalcHintRect(u" Pole |a|b"_s).height(), maly.height());
    EXPECT_EQ(okno.Naglowek + u'/' + okno.Tresc, u"Pole/a|b");
    EXPECT_LE(okno.CalcHintRect(u"słowo "_s.repeated(100)).width(), 410);
}

TEST(Dymek, OstatniaLiniaSieMiesci) {
    std::mt19937 los(24);
    TOknoDymku okno;
    for (int nr = 0; nr < 1500; ++nr) {
        QString hint;
        for (int slow = 1 + int(los() % 40); slow > 0; --slow)
            hint += QString(1 + int(los() % 12), u"ilmwżó"[los() % 6]) + u' ';
        const QSize rozmiar = okno.CalcHintRect(hint);
        const QFontMetrics metryka(Czcionka(u"Tahoma"_s, WysokoscCzcionki(8)));
        const QRect tekst = metryka.boundingRect(QRect(0, 0, rozmiar.width() - 10, 0), Qt::TextWordWrap, okno.Tresc);
        ASSERT_LE(tekst.height(), rozmiar.height() - 20) << hint.toStdString();
    }
}

TEST(Dymek, PojawiaSiePoPauzieIZnika) {
    TSztucznyZegar zegar;
    TDymek& dymek = Nowy<TDymek>(nullptr);
    TOknoProbne o;
    UstawHintKontrolki(o.b, u"Opis"_s);
    const auto widoczny = [] { return TPozne<TOknoDymku>::Daj()->isVisible(); };
    QTest::mouseMove(o.windowHandle(), {390, 190});
    QTest::mouseMove(o.windowHandle(), o.b.geometry().center());
    zegar.Przesun(dymek.Ustawienia.Pause - 1);
    EXPECT_FALSE(widoczny());
    zegar.Przesun(1);
    EXPECT_TRUE(widoczny());
    QTest::mouseMove(o.windowHandle(), {390, 190});
    EXPECT_FALSE(widoczny());
    QTest::mouseMove(o.windowHandle(), o.b.geometry().center());
    zegar.Przesun(0);
    EXPECT_TRUE(widoczny());
    zegar.Przesun(dymek.Ustawienia.HidePause);
    EXPECT_FALSE(widoczny());

    auto* c = new TQVEdit(&o);
    c->move(0, 60);
    c->show();
    UstawHintKontrolki(*c, u"Opis"_s);
    QTest::mouseMove(o.windowHandle(), c->geometry().center());
    zegar.Przesun(dymek.Ustawienia.Pause);
    EXPECT_TRUE(widoczny());
    delete c;
    EXPECT_FALSE(widoczny());
    Zwolnij(dymek);
}
