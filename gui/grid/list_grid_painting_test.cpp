/*
 * Checks the painting on rendered pictures of the grid and on the texts and rectangles that its
 * handlers receive. The fixture reads the background of a cell or the extent of a colour from such
 * a picture. A test shows some rows, changes options, fields or handlers, and paints again, so the
 * expected pixels depend on the column widths and row heights of the shared grid.
 */
#include "testing/grid/grid_test.h"
#include "testing/gui/fake_clock.h"

namespace {

struct Malowanie : TProbaGrida {
    TColor Tlo(int kol, int wiersz) {
        return TColor::Z(NaEkranie(Grid).pixelColor(Grid.CellRect(kol, wiersz).topLeft()));
    }

    // The smallest rectangle around the pixels of a colour.
    QRect Plama(TColor kolor) {
        // A null rectangle united with the first pixel becomes that pixel, so a colour that is
        // nowhere gives QRect().
        const QImage obraz = NaEkranie(Grid);
        const QRgb szukany = QColor(kolor).rgb();
        QRect plama;
        for (int y = 0; y < Grid.ClientHeight(); ++y) {
            for (int x = 0; x < Grid.ClientWidth(); ++x)
                if (obraz.pixel(x, y) == szukany) plama |= QRect(x, y, 1, 1);
        }
        return plama;
    }
};

}  // namespace

TEST_F(Malowanie, KoloryWierszy) {
    Grid.SetLGOptions(lgOddEvenColors);
    Pokaz(5);
    Grid.SetObjectSelected(&Przesylka(3), true);
    // Row 1 is current, with the focused cell in column 0. Rows 2 and 3 show the even and the odd
    // stripe, and Przesylka(3) stands in row 4 because the header takes row 0.
    EXPECT_EQ((std::vector{Tlo(0, 1), Tlo(1, 1), Tlo(1, 2), Tlo(1, 3), Tlo(1, 4)}),
        (std::vector{clBlue, clNavy, TColor{0xF0F0F0}, clWhite, clGreen}));
    Grid.SetRow(4);
    EXPECT_EQ((std::vector{Tlo(0, 4), Tlo(1, 4), Tlo(1, 1)}), (std::vector{clBlue, TColor{0x404000}, clWhite}));
    Grid.clearFocus();
    // Both colours of the base class are back, since the dark brush of a selected row needs the
    // keyboard focus.
    EXPECT_EQ((std::vector{Tlo(0, 4), Tlo(1, 4)}), (std::vector{TColor::Z(clBtnFace), TColor::Z(clBtnShadow)}));
}

TEST_F(Malowanie, BezSladowTakzeBezLinii) {
    Pokaz(100);
    for (const TQVSpecGridOptions opcje : {Grid.Options(), TQVSpecGridOptions(goRowSelect), TQVSpecGridOptions()}) {
        Grid.SetOptions(opcje);
        for (const Qt::Key klawisz :
            {Qt::Key_Down, Qt::Key_Right, Qt::Key_PageDown, Qt::Key_Up, Qt::Key_Left, Qt::Key_PageUp}) {
            NaEkranie(Grid);
            Klawisz(klawisz);
            ASSERT_TRUE(BezSladow(Grid)) << opcje.toInt() << ' ' << std::hex << klawisz;
            Grid.ToggleCurRow();
            ASSERT_TRUE(BezSladow(Grid));
        }
    }
}

TEST_F(Malowanie, IkonyZabierajaMiejsceTekstowi) {
    Pokaz(u"Cedr"_s);
    QImage czerwony(10, 8, QImage::Format_RGB32);
    czerwony.fill(Qt::red);
    QString slad;
    Grid.OnDrawText = [&](QWidget&, int kol, int, const QRect& r, TCellState, QPoint, const QString& tresc) {
        if (kol == kolOdbiorca) slad = u"%1-%2 %3"_s.arg(r.left()).arg(r.right()).arg(tresc);
    };
    // The cell spans 40 to 189. A picture of 10 with its gap of 2 moves the text to 52, and two on
    // the right end it at 189 - 24 = 165. The null image takes no room, and a centred icon leaves
    // the whole field but no text.
    const std::tuple<TIkonaGrida, TIconPosition, QRect, QStringView> przypadki[] = {
        {czerwony, icpLeft, {42, 22, 10, 8}, u"52-189 Cedr"}, {czerwony, icpCenter, {109, 22, 10, 8}, u"40-189 "},
        {TIkonaGrida({czerwony, QImage(), czerwony}), icpRight, {165, 22, 22, 8}, u"40-165 Cedr"}};
    for (const auto& przypadek : przypadki) {
        Grid.OnGetIcon = [&](QWidget&, int kol, int, TObiektBazowy*, TIkonaGrida& ikona, TIconPosition& poz) {
            if (kol == kolOdbiorca) std::tie(ikona, poz, std::ignore, std::ignore) = przypadek;
        };
        Grid.Invalidate();
        EXPECT_EQ(Plama(clRed), std::get<QRect>(przypadek));
        EXPECT_EQ(slad, std::get<QStringView>(przypadek));
    }
}

TEST_F(Malowanie, KratkaWgWartosci) {
    Pokaz(u"tak,nie,brak"_s);
    Przesylka(0).SetOdprawiona(true);
    Przesylka(1).SetOdprawiona(false);
    // Each case gives Editable, AllowGrayed, the row and the picture. Rows 1 and 2 hold true and
    // false, and row 3 was never set, so it tells an empty field from a grayed one.
    const std::tuple<bool, bool, int, QString> przypadki[] = {{true, false, 1, u"LGCHECKBOXON"_s},
        {true, false, 2, u"LGCHECKBOXOFF"_s}, {true, false, 3, u"LGCHECKBOXNULL"_s},
        {true, true, 3, u"LGCHECKBOXGRAYED"_s}, {false, false, 1, u"LGINACTBOXON"_s},
        {false, false, 2, u"LGINACTBOXOFF"_s}, {false, true, 3, u"LGINACTBOXGRAYED"_s}};
    for (const auto& [edytowalna, szara, wiersz, nazwa] : przypadki) {
        Kolumna(kolOdprawiona).Editable = edytowalna;
        Kolumna(kolOdprawiona).AllowGrayed = szara;
        TIkonaGrida ikona;
        TIconPosition poz = icpLeft;
        Grid.DefGetIcon(kolOdprawiona, wiersz, Grid.DefGetObiekt(wiersz), ikona, poz);
        ASSERT_EQ(Grid.DefGetIconWidth(ikona, poz), 15);
        EXPECT_EQ(ikona.Obrazy()[0].toImage(), ObrazekGrida(nazwa).toImage()) << QStringView(nazwa);
    }
}

TEST_F(Malowanie, SzerokieTekstyIdaSwojaDroga) {
    Pokaz(u"a"_s);
    Przesylka(0).SetUwagi(u"Żółć"_s);
    Kolumna(kolKraj).SetFieldName(u"Uwagi"_s);
    Kolumna(kolOdbiorca).SetIsWide(true);
    QString slad;
    Grid.OnDrawTextWide = [&](QWidget&, int, int, const QRect&, TCellState, QPoint, const QString& tresc) {
        slad += tresc;
    };
    Grid.grab();
    Grid.OnGetTextWide = [](QWidget&, int kol, int) { return QString::number(kol); };
    Grid.grab();
    // The first painting adds only the text of Uwagi, because the wide column over a narrow field
    // has no handler to ask. In the second, OnGetTextWide answers for both columns with their
    // indexes, 1 and 2.
    EXPECT_EQ(slad, u"Żółć12");
}

TEST_F(Malowanie, SzukanaFrazaJestZolta) {
    Pokaz(u"Żuraw Trans"_s);
    bool wszedzie = false;
    Grid.OnDrawText = [&](QWidget&, int kol, int wiersz, const QRect& r, TCellState stan, QPoint poz,
                          const QString& tresc) {
        Grid.DefDrawSearchedText(kol, wiersz, r, stan, poz, tresc, u"tra"_s, wszedzie, true);
    };
    // The phrase stands inside the text and not at its start, so without wszedzie nothing is
    // marked.
    EXPECT_EQ(Plama(clYellow), QRect());
    wszedzie = true;
    Grid.Invalidate();
    const QRect plama = Plama(clYellow);
    // The cell starts at 40 and 18, and the text margin of 2 gives 42 and 20. The six characters
    // before the phrase move the mark further right.
    EXPECT_EQ(plama,
        QRect(42 + Grid.Canvas.TextWidth(u"Żuraw "_s), 20, Grid.Canvas.TextWidth(u"Tra"_s), Grid.Canvas.TextHeight()));
}

TEST_F(Malowanie, TytulIPodpowiedzWgSzerokosci) {
    Pokaz(u" Nazwa o wiele za długa jak na tę kolumnę ,Cedr"_s);
    EXPECT_EQ(Grid.DajTytulKol(Kolumna(kolKraj), 500), u"Kraj przeznaczenia");
    EXPECT_EQ(Grid.DajTytulKol(Kolumna(kolKraj), 1), u"Kraj");
    QString podpowiedz;
    EXPECT_FALSE(Grid.DefGetHint(podpowiedz, nullptr, kolOdbiorca, 2));
    EXPECT_TRUE(Grid.DefGetHint(podpowiedz, nullptr, kolOdbiorca, 1));
    EXPECT_EQ(podpowiedz, u"Nazwa o wiele za długa jak na tę kolumnę");
}

TEST_F(Malowanie, BlyskGasniePrzedPowrotem) {
    const TSztucznyZegar zegar;
    Pokaz(5);
    Grid.SetRow(3);
    NaEkranie(Grid);
    QRect ramka;
    // The sound comes after the repaint and before the wait, so its handler sees the frame while
    // it is lit.
    Pulpit().DzwiekSystemowy = [&](const QString&) { ramka = Plama(TColor{0x00EA00}); };
    Grid.PodswietlWiersz();
    // The frame runs from -1 to 500, and the client area cuts it to 0 to 499.
    EXPECT_EQ(ramka, QRect(0, 51, 500, 23));
    EXPECT_EQ(Plama(TColor{0x00EA00}), QRect());
}
