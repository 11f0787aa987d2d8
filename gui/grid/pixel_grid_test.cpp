/*
 * Drives a TQVSpecGrid with simulated mouse, wheel and keyboard input and compares scroll offsets,
 * widths, the current cell and the events fired with exact numbers. The fixture builds one grid of
 * fixed size whose handlers append to a shared log, and a test takes that log with WezSlad to
 * check what happened and in which order. The pixel coordinates rest on rows 18 pixels high and
 * columns 48 wide, so a change to those defaults or to the fixture's size shifts many
 * expectations. The last two tests place the grid in a form, to check opening and the passing of
 * focus.
 */
#include "gui/forms/form.h"
#include "gui/grid/drag_windows.h"
#include "testing/grid/grid_test.h"
#include <QScrollBar>
#include <random>

namespace {

// The view is 180 pixels high and the header takes 18, which leaves 162 pixels, or nine full rows,
// for scrolling. A million rows below the header make 18'000'000 pixels.
struct Siatka : testing::Test {
    TQVSpecGrid g;
    int Komorek = 0;
    QStringList Slad;

    Siatka() {
        g.setFrameShape(QFrame::NoFrame);
        g.resize(300, 180);
        g.SetOptions(g.Options() | goColSizing | goColMoving);
        g.SetRowCount(1'000'001);
        g.OnDrawCell = [this](QWidget&, int kol, int wiersz, const QRect& r, TCellState stan) {
            // Counts each cell painted, so that a test can tell a partial repaint from a full one.
            ++Komorek;
            g.DefDrawCell(kol, wiersz, r, stan, true);
            // The text depends on the row and on the column's original number, so a cell left
            // behind by a scroll or a column move shows a wrong number. Row 3 with original column
            // 1 gives 31; numbers stay distinct for up to ten columns.
            g.Canvas.TextRect(
                WnetrzeKomorki(r), r.left() + 2, r.top(), QString::number(wiersz * 10 + g.GetColOrder(kol)));
        };
        Sledz(g.OnFixedClick, u"fixed"_s);
        Sledz(g.OnClick, u"click"_s);
        Sledz(g.OnDblClick, u"dbl"_s);
        Sledz(g.OnColMoved, u"moved"_s);
        Sledz(g.OnColResized, u"sized"_s);
        PokazAktywne(g);
        g.setFocus();
    }
    void Sledz(TQVSpecGrid::TCellEvent& zdarzenie, const QString& nazwa) {
        zdarzenie = [this, nazwa](QWidget&, int a, int b) { Slad += u"%1 %2 %3"_s.arg(nazwa).arg(a).arg(b); };
    }
    // Taking the log also empties it, so each check covers only the events since the previous one.
    QString WezSlad() { return std::exchange(Slad, {}).join(u','); }
};

}  // namespace

TEST_F(Siatka, PasekPrzyMilionieWierszy) {
    QScrollBar& pasek = *g.verticalScrollBar();
    EXPECT_EQ(g.GetClientRect(), g.viewport()->rect());
    g.SetStartY(5'000'000);
    // The expected values fit a bar of 32767 units over 18'000'000 pixels: 5'000'000 * 32767 /
    // 18'000'000 is 9101.9, rounded to 9102.
    EXPECT_EQ(pasek.value(), 9102);
    pasek.triggerAction(QAbstractSlider::SliderSingleStepAdd);
    pasek.triggerAction(QAbstractSlider::SliderPageStepAdd);
    // The steps start from the exact offset, not from the rounded bar value, which would stand for
    // about 5'000'030. A single step is 8 pixels and a page is the 162 below the header.
    EXPECT_EQ(g.StartY(), 5'000'000 + 8 + 162);
    pasek.setSliderPosition(20000);
    pasek.triggerAction(QAbstractSlider::SliderMove);
    // The same scale backwards: 20000 * 18'000'000 / 32767 is 10'986'663.4.
    EXPECT_EQ(g.StartY(), 10'986'663);
    pasek.triggerAction(QAbstractSlider::SliderToMaximum);
    // The end is 18'000'000 - 162, where the last row touches the bottom of the view.
    EXPECT_EQ(g.StartY(), 17'999'838);
    g.SetRowCount(5);
    EXPECT_FALSE(g.VertScrBarVisible());
    EXPECT_EQ(g.StartY(), 0);
}

TEST_F(Siatka, PasekPoziomyTylkoGdyPotrzebny) {
    g.SetColWidths(0, 400);
    g.SetStartX(1000);
    // An offset that is too large is cut to the last one that still fills the view.
    EXPECT_EQ(g.StartX(), g.GridWidth() - g.viewport()->width());
    EXPECT_EQ(g.GetClientRect(), g.viewport()->rect());
    g.SetColWidths(0, 40);
    EXPECT_FALSE(g.HorzScrBarVisible());
    EXPECT_EQ(g.StartX(), 0);
    EXPECT_THROW(g.SetColWidths(5, 1), EGridError);
}

TEST_F(Siatka, MalujeTylkoToCoTrzebaIBezSladow) {
    g.SetStartY(9'000'000);
    NaEkranie(g);
    // Reset only after the first painting has reached the screen, so that just the scroll by one
    // row is counted.
    Komorek = 0;
    g.SetStartY(g.StartY() + 18);
    NaEkranie(g);
    EXPECT_LE(Komorek, 3 * 5) << "the new row, the one below and the header; the rest is copied";
    g.SetColCount(9);
    g.SetFixedCols(1);
    // The fixed seed repeats the same 150 steps in each run, and the step number in the message
    // finds the failing one.
    std::mt19937 los(2);
    for (int krok = 0; krok < 150; ++krok) {
        // Gives -100 to 99. Negative widths become 0 below, so hidden columns are exercised too.
        const int ile = int(los() % 200) - 100;
        const int kol = 1 + int(los() % 8);
        switch (los() % 6) {
        case 0: g.SetStartX(g.StartX() + ile); break;
        case 1: g.SetStartY(g.StartY() + ile); break;
        case 2: g.SetRow(g.Row() + ile / 10); break;
        case 3: g.SetCol(kol); break;
        case 4: g.SetColWidths(kol, std::max(ile, 0)); break;
        default: g.MoveCol(kol, 1 + std::abs(ile) % 8);
        }
        ASSERT_TRUE(BezSladow(g)) << krok;
    }
}

TEST_F(Siatka, KlikniecieIMenu) {
    Kliknij(*g.viewport(), {100, 60});
    KliknijDwaRazy(*g.viewport(), {10, 40});
    Kliknij(*g.viewport(), {70, 8});
    // Points turn into cells by division: x 100 / 48 is column 2 and y 60 / 18 is row 3. A double
    // click logs its first click as well.
    EXPECT_EQ(WezSlad(), u"click 2 3,click 0 2,dbl 0 2,fixed 1 0");
    TQVPopupMenu menu;
    int wybrano = 0;
    menu.addAction(u"Kopiuj"_s, [&] { wybrano = g.Row(); });
    g.PopupMenu = &menu;
    Kliknij(*g.viewport(), {10, 5 * 18 + 3}, Qt::RightButton);
    ASSERT_TRUE(menu.isVisible());
    Klawisz(Qt::Key_Down);
    Klawisz(Qt::Key_Return);
    // The right button has to move the current row to 5 before the menu item reads it, yet without
    // a click event, as the empty log shows.
    EXPECT_EQ(wybrano, 5);
    EXPECT_EQ(WezSlad(), u"");
}

TEST_F(Siatka, ZmianaSzerokosciMysza) {
    // x = 95 is the last pixel of column 1, so the drag takes its border along: 48 + 25 = 73.
    Przeciagnij(*g.viewport(), {95, 8}, {120, 8});
    EXPECT_EQ(g.GetColWidths(1), 73);
    // A drag by 48 to the left would leave a width of 0; the result stops at 8.
    Przeciagnij(*g.viewport(), {49, 8}, {1, 8});
    EXPECT_EQ(g.GetColWidths(0), 8);
    EXPECT_TRUE(BezSladow(g));
    g.SetOptions(g.Options() & ~goColSizing);
    Przeciagnij(*g.viewport(), {7, 8}, {60, 8});
    EXPECT_EQ(WezSlad(), u"sized 1 1,sized 0 1,fixed 0 0");
}

TEST_F(Siatka, PrzenoszenieKolumnMysza) {
    // A shift of three pixels is still a click on the header, not a move.
    Przeciagnij(*g.viewport(), {70, 8}, {73, 11});
    Przeciagnij(*g.viewport(), {70, 8}, {225, 8});
    EXPECT_EQ(g.GetColOrder(4), 1);
    Przeciagnij(*g.viewport(), {215, 8}, {60, 8});
    Przeciagnij(*g.viewport(), {70, 8}, {225, 100});  // onto the rows
    EXPECT_EQ(WezSlad(), u"fixed 1 0,moved 1 4,moved 4 1");

    QTest::mousePress(g.windowHandle(), Qt::LeftButton, {}, {24, 8});
    QTest::mouseMove(g.windowHandle(), {130, 8});
    // The pointer went from 24 to 130, so the dragged picture of column 0 lies 106 to the right of
    // its place. The insertion mark stands at 144, the border behind column 2. Press and release
    // are separate calls here because both windows are checked in the middle of the drag.
    EXPECT_EQ(g.findChild<TMovingCellWnd*>()->geometry(), QRect(g.mapToGlobal(QPoint(106, 0)), QSize(48, 18)));
    EXPECT_EQ(g.findChild<TInsertTipWnd*>()->geometry().topLeft(), g.mapToGlobal(QPoint(144 - 6, -10)));
    QTest::mouseRelease(g.windowHandle(), Qt::LeftButton, {}, {130, 8});
    EXPECT_FALSE(g.findChild<TMovingCellWnd*>());
}

TEST_F(Siatka, WierszeZmieniajaWysokoscIMiejsce) {
    g.SetFixedCols(1);
    g.SetOptions(g.Options() | goRowSizing | goRowMoving);
    Sledz(g.OnRowMoved, u"row"_s);
    Przeciagnij(*g.viewport(), {20, 35}, {20, 47});
    EXPECT_EQ(g.GetRowHeights(1), 30);
    // Row 1 now spans 18 to 47, so y = 30 is inside it and away from its border, and y = 75 falls
    // in row 3, which spans 66 to 83.
    Przeciagnij(*g.viewport(), {20, 30}, {20, 75});
    EXPECT_EQ(WezSlad(), u"row 1 3");
}

TEST_F(Siatka, KlawiszeOmijajaUkryteINiedostepne) {
    g.SetRowCount(40);
    g.SetColWidths(1, 0);
    g.OnCanSelect = [](QWidget&, int kol, int wiersz) {
        return kol < 5 && wiersz > 0 && wiersz != 2 && wiersz != 12 && wiersz < 39;
    };
    // Column 1 is hidden, so Right lands on 2. Page Down from row 3 aims at 3 + 9 = 12, which is
    // refused, and stops at 11; Page Up aims at 2 and stops at 3. Alt with an arrow moves the
    // column and Shift with an arrow changes its width by one pixel.
    const std::tuple<Qt::Key, Qt::KeyboardModifiers, int, int> kroki[] = {{Qt::Key_Right, {}, 2, 1},
        {Qt::Key_Down, {}, 2, 3}, {Qt::Key_PageDown, {}, 2, 11}, {Qt::Key_PageUp, {}, 2, 3}, {Qt::Key_End, {}, 4, 3},
        {Qt::Key_End, Qt::ControlModifier, 4, 38}, {Qt::Key_Left, Qt::AltModifier, 3, 38},
        {Qt::Key_Right, Qt::ShiftModifier, 3, 38}, {Qt::Key_Home, {}, 0, 38},
        {Qt::Key_Home, Qt::ControlModifier, 0, 1}};
    for (const auto& [klawisz, mod, kol, wiersz] : kroki) {
        Klawisz(klawisz, mod);
        ASSERT_EQ(std::pair(g.Col(), g.Row()), std::pair(kol, wiersz)) << std::hex << klawisz;
    }
    EXPECT_EQ(WezSlad(), u"moved 4 3,sized 3 38");
    EXPECT_EQ(g.GetColWidths(3), 49);
    g.SetCol(1);
    EXPECT_EQ(g.Col(), 2);
}

TEST_F(Siatka, KolkoTrzymaBiezacyWierszWMiejscu) {
    g.SetRow(4);
    Kolko(*g.viewport(), -3);
    // Three notches move both the row and the offset by three rows, 54 pixels. Going back by five,
    // the offset stops at 0 while the row still goes the whole way, from 7 to 2.
    EXPECT_EQ(std::pair(g.Row(), g.StartY()), std::pair(7, 54));
    Kolko(*g.viewport(), 5);
    EXPECT_EQ(std::pair(g.Row(), g.StartY()), std::pair(2, 0));
}

TEST_F(Siatka, KolkoNadPaskiemRobiToSamo) {
    Kolko(*g.verticalScrollBar(), -3);
    EXPECT_EQ(std::pair(g.Row(), g.StartY()), std::pair(4, 54));
}

TEST_F(Siatka, KomorkaSzerszaNizWidokNieSkacze) {
    g.SetColWidths(1, 900);
    g.SetCol(1);
    // At each of these offsets column 1, which starts at 48, covers the whole view, so a key must
    // not scroll sideways. At 0 column 0 still takes part of the view.
    for (const int start : {g.StartX(), 100, 48}) {
        g.SetStartX(start);
        Klawisz(Qt::Key_Down);
        EXPECT_EQ(g.StartX(), start);
    }
    g.SetStartX(0);
    Klawisz(Qt::Key_Down);
    EXPECT_EQ(g.CellRect(1, 0).right(), g.ClientWidth() - 1) << "it did not fill the view yet";
}

TEST_F(Siatka, WylaczonaNieSluchaMyszy) {
    QTest::mousePress(g.windowHandle(), Qt::LeftButton, {}, {70, 8});
    QTest::mouseMove(g.windowHandle(), {130, 8});
    // Disabling in the middle of a drag has to end it at once; the later release must not move the
    // column.
    g.setEnabled(false);
    EXPECT_FALSE(g.findChild<TMovingCellWnd*>());
    QTest::mouseRelease(g.windowHandle(), Qt::LeftButton, {}, {225, 8});
    Kliknij(*g.viewport(), {100, 60});
    Kliknij(*g.viewport(), {70, 8});
    Kolko(*g.viewport(), -1);
    Kolko(*g.verticalScrollBar(), -1);
    EXPECT_EQ(WezSlad(), u"");
    EXPECT_EQ(std::pair(g.Row(), g.StartY()), std::pair(1, 0));
}

TEST(SiatkaWOknie, BiezacyWierszWidacPoOtwarciu) {
    TQVForm okno(u"frm"_s, {});
    TQVSpecGrid g(&okno);
    g.resize(300, 150);
    g.SetRowCount(101);
    g.SetRow(50);
    PokazAktywne(okno);
    EXPECT_GT(g.StartY(), 0);
    EXPECT_LE(g.CellRect(0, 50).bottom(), g.ClientHeight());
}

TEST(SiatkaWOknie, TrzymanyKlawiszNieOpuszczaGrida) {
    TQVForm okno(u"frm"_s, {});
    TQVSpecGrid g(&okno);
    TQVSpecGrid nizej(&okno);
    g.resize(300, 150);
    g.UstawSasiada(sasDol, &nizej);
    g.SetRowCount(101);
    PokazAktywne(okno);
    g.setFocus();
    // The first event is a real press and the rest are repeats. More of them come than there are
    // rows, so many arrive on the last row, where only a fresh press may pass focus to the
    // neighbour.
    for (int i = 0; i < 200; ++i)
        QTest::simulateEvent(okno.windowHandle(), true, Qt::Key_Down, {}, {}, i > 0);
    EXPECT_EQ(g.Row(), 100);
    EXPECT_TRUE(g.hasFocus());
    QTest::keyRelease(okno.windowHandle(), Qt::Key_Down);
    Klawisz(Qt::Key_Down);
    EXPECT_TRUE(nizej.hasFocus());
}
