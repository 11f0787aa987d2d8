#include "gui/kit/gradients.h"
#include "testing/gui/gui_test.h"
#include <QBitmap>

TEST(Kolory, Rachunki) {
    EXPECT_EQ(RozjasnijKolor(TColor::RGB(250, 10, 128), 10), TColor::RGB(255, 20, 138));
    EXPECT_EQ(RozjasnijKolor(TColor::RGB(250, 10, 128), -20), TColor::RGB(230, 0, 108));
    EXPECT_EQ(MieszajKolory(clWindow, clBlack, 50), TColor::RGB(127, 127, 127));
    EXPECT_EQ(MieszajKolory(clBlack, clWhite, 50), TColor::RGB(128, 128, 128));
    EXPECT_EQ(SkalujKolor(TColor::RGB(200, 11, 0), 150), TColor::RGB(255, 16, 0));
    EXPECT_EQ(QColor(clNavy), QColor(0, 0, 128));
}

TEST(Gradienty, PasyIPasek) {
    QImage obraz(11, 29, QImage::Format_RGB32);
    TKanwa kanwa;
    const TKanwa::TMalowanie malowanie(kanwa, obraz);
    RysujGradient(kanwa, obraz.rect(), clBlack, false, TColor::RGB(0, 0, 4));
    QString pasy;
    for (int x = 0; x < obraz.width(); ++x)
        pasy += QString::number(obraz.pixelColor(x, 5).blue());
    EXPECT_EQ(pasy, u"11122233344");

    RysujPasekGradientowy(kanwa, obraz.rect(), TColor::RGB(100, 0, 0), TColor::RGB(180, 0, 0));
    for (const auto& [y, czerwony] : {std::pair(0, 177), {11, 142}, {12, 100}, {20, 140}, {28, 108}})
        EXPECT_EQ(obraz.pixelColor(3, y).red(), czerwony) << y;
}

TEST(Wyroznienie, KazdeWystapienieWeWlasnychLiterach) {
    const auto podzial = [](const QString& fragment, const QString& tekst) {
        QString wynik;
        for (const TKawalekTekstu& kawalek : PodzielWgFragmentu(fragment, tekst))
            wynik += kawalek.Wyrozniony ? u'[' + kawalek.Tekst + u']' : kawalek.Tekst;
        return wynik;
    };
    EXPECT_EQ(podzial(u"ło"_s, u"Łotwa, ßiało."_s), u"[Ło]twa, ßia[ło].");
    EXPECT_EQ(podzial(u"aa"_s, u"aaa"_s), u"[aa]a");
    EXPECT_EQ(podzial({}, u"abc"_s), u"abc");
}

TEST(Wyroznienie, TylkoZnalezioneMaSwojKolor) {
    const auto jestKolor = [](const QString& fragment, bool zaznaczony, TColor kolor) {
        QImage obraz(200, 50, QImage::Format_RGB32);
        TKanwa kanwa;
        kanwa.Font.setPixelSize(40);
        {
            const TKanwa::TMalowanie malowanie(kanwa, obraz);
            RysujTekstZWyroznieniem(fragment, u"Belgia"_s, kanwa, obraz.rect(), zaznaczony);
        }
        return !QRegion(QBitmap::fromImage(obraz.createMaskFromColor(QColor(kolor).rgb(), Qt::MaskOutColor))).isEmpty();
    };
    EXPECT_TRUE(jestKolor(u"EL"_s, false, clBlue));
    EXPECT_TRUE(jestKolor(u"EL"_s, true, clAqua));
    EXPECT_FALSE(jestKolor(u"x"_s, false, clBlue));
}
