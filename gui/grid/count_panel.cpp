/*
 * Paints the strip under the rows and tracks which column's footer the mouse is over. SzukajStopki
 * finds that column on presses and moves and stores it in FColUnderCursor, which the painting then
 * passes on to the grid and GetPopupMenu needs for its menu. The sums come from the grid's
 * DaneAgregow, and the grid's own methods draw them on this panel's canvas.
 */
#include "gui/grid/count_panel.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/summaries.h"
#include "gui/kit/any_control.h"
#include "gui/kit/fonts.h"
#include <QScopedValueRollback>

static TQVLabel* NowaEtykieta(QWidget& panel, int x, TColor kolor, const QString& tekst, int styl = 0) {
    constexpr int gora = 3;
    auto* etykieta = new TQVLabel(&panel);
    etykieta->setFont(Czcionka(u"Tahoma"_s, -11, styl));
    UstawKolorTekstu(*etykieta, kolor);
    etykieta->setText(tekst);
    etykieta->move(x, gora);
    etykieta->adjustSize();
    return etykieta;
}

// The labels can be made in this list because the widget base is already built. As their parent,
// the panel frees them.
TQVPanelLiczbaRek::TQVPanelLiczbaRek(TQVListGrid& grid)
    : TKontrolka(grid.viewport()), FLbOdswiezIleRek(NowaEtykieta(*this, 4, clBlue, u"Liczba wierszy: "_s)),
      FLbPokazInfoOWiecej(NowaEtykieta(*this, 120, clGreen, u"Ograniczenie"_s)),
      FLbPokazWszystkie(NowaEtykieta(*this, 120, clBlue, u"pokaż wszystkie"_s, fsUnderline)), FGrid(grid) {
    // Qt no longer clears the background, so paintEvent must fill the whole rectangle.
    setAttribute(Qt::WA_OpaquePaintEvent);
    setAttribute(Qt::WA_NoMousePropagation);
    setForegroundRole(QPalette::WindowText);  // else the labels take the role of the viewport and lose their colours
    setBackgroundRole(QPalette::Window);
    // The footer under the mouse has to be followed with no button pressed too.
    setMouseTracking(true);
    setCursor(Qt::ArrowCursor);
    // The right button then arrives as plain mouse events, and mouseReleaseEvent opens the menu.
    setContextMenuPolicy(Qt::PreventContextMenu);
    resize(grid.width(), WysokoscLiniiLiczby);
    FLbPokazInfoOWiecej->hide();
    FLbPokazWszystkie->hide();
    FLbPokazWszystkie->setCursor(Qt::PointingHandCursor);
    connect(FLbPokazWszystkie, &TQVLabel::clicked, this, [this] {
        if (FGrid.OnPokazWszystkie) FGrid.OnPokazWszystkie(FGrid);
    });
}

QRect TQVPanelLiczbaRek::ObszarStatusu() const {
    // isHidden tells the label's own state, even while the panel itself isn't on screen. A last
    // label at 120 with width 80 makes the area start at 204.
    const QLabel& ostatnia = FLbPokazWszystkie->isHidden() ? *FLbOdswiezIleRek : *FLbPokazWszystkie;
    const int lewa = ostatnia.x() + ostatnia.width() + 4;
    return {lewa, 0, FGrid.ClientWidth() - lewa, WysokoscLiniiLiczby};
}

// ---- Painting.

void TQVPanelLiczbaRek::paintEvent(QPaintEvent*) {
    const TKanwa::TMalowanie malowanie(FKanwa, *this);
    FKanwa.Pedzel = clBtnFace;
    FKanwa.FillRect(rect());
    FKanwa.Pioro = clBtnShadow;
    FKanwa.LiniaPozioma(0, width(), 0);
    if (FGrid.OnDrawStatus) {
        FKanwa.Font = FGrid.font();
        FKanwa.KolorTekstu = FGrid.FontColor();
        FGrid.OnDrawStatus(FGrid, FKanwa, ObszarStatusu());
    }
    TDaneAgregowania& dane = FGrid.DaneAgregow();
    // Footers stack from the bottom up. With height 58 and rows of 20, the footer of all rows
    // starts at 38 and that of the selected ones at 18. Without the first, the second takes the
    // bottom.
    int gora = height();
    if (FGrid.Footer())
        RysujStopke(
            gora -= FGrid.WysokoscWierszaSum(), dane.SumyWierszy() ? *dane.SumyWierszy() : dane.WierszSum(), false);
    if (FGrid.JestStopkaZaznaczonych()) RysujStopke(gora - FGrid.WysokoscWierszaSum(), dane.SumyZaznacz(), true);
}

void TQVPanelLiczbaRek::RysujStopke(int gora, TWierszSum& sumy, bool zaznaczone) {
    constexpr int wPanelu = -1;
    const TZakresKomorek zakres = FGrid.CalcRangeToDraw(FGrid.GetClientRect());
    FGrid.RysujTloStopki(FKanwa, {0, gora, width(), FGrid.WysokoscWierszaSum()}, zaznaczone, 0, width());
    FGrid.RysujKomorkiSum(
        FKanwa, zakres.PoczX, zakres.KonX, wPanelu, sumy, FColUnderCursor, wPanelu, 0, gora, zaznaczone);
}

void TQVPanelLiczbaRek::OdswiezStopke(const TQVLGColumn* kolumna) {
    // A column that has a summary falls through both branches, as nothing of its footer changes
    // with the mouse.
    if (kolumna && kolumna->SummaryType() == suNone) {
        const QRect r = FGrid.CellRect(FGrid.FindCol(kolumna->Index()), 0);
        update(r.left(), WysokoscLiniiLiczby, r.width(), height());
    } else if (!kolumna && !FGrid.SaKolumnyAgreguj()) {
        // The font must be set before TextWidth measures the prompt.
        FGrid.UstawCzcionkeKanwy();
        update(MarginesZachety, WysokoscLiniiLiczby, FGrid.TextWidth(Zacheta.toString()) + 1, height());
    }
}

// ---- The mouse.

void TQVPanelLiczbaRek::UkryjRamke() {
    if (!FColUnderCursor) return;
    // The pointer is cleared first, so that the repaint no longer finds the column.
    OdswiezStopke(std::exchange(FColUnderCursor, nullptr));
    OdswiezStopke(nullptr);
}

// Must be called before the column is destroyed, or FColUnderCursor would be left pointing to it.
void TQVPanelLiczbaRek::ZapomnijKolumne(const TQVLGColumn& kolumna) {
    if (FColUnderCursor == &kolumna) FColUnderCursor = nullptr;
}

void TQVPanelLiczbaRek::SzukajStopki(QPoint punkt) {
    const TQVLGColumn* poprzednia = std::exchange(FColUnderCursor, nullptr);
    if (punkt.y() > WysokoscLiniiLiczby && (FGrid.Footer() || FGrid.JestStopkaZaznaczonych())) {
        FColUnderCursor = FGrid.KolumnaNaPozycji(FGrid.MouseToGrid({punkt.x(), 0}).Col);
        // With both footers shown, height 58 and rows of 20, y = 40 is in the footer of all rows
        // and y = 25 in that of the selected ones.
        const bool wszystkie =
            FGrid.Footer() && (!FGrid.JestStopkaZaznaczonych() || punkt.y() >= height() - FGrid.WysokoscWierszaSum());
        TDaneAgregowania& dane = FGrid.DaneAgregow();
        FGrid.FClickedFooter.UstawWartosc(wszystkie ? dane.SumyWierszy() : &dane.SumyZaznacz());
    }
    // Checked only after FClickedFooter is set, because the mouse may pass from one footer to the
    // other within the same column.
    if (FColUnderCursor == poprzednia) return;
    OdswiezStopke(poprzednia);
    OdswiezStopke(FColUnderCursor);
}

void TQVPanelLiczbaRek::mousePressEvent(QMouseEvent* e) { SzukajStopki(e->position().toPoint()); }

void TQVPanelLiczbaRek::mouseMoveEvent(QMouseEvent* e) {
    SzukajStopki(e->position().toPoint());
    // The mouse has left the grid's cells, so the cell that was marked there loses its mark.
    if (const TQVLGColumn* wGridzie = std::exchange(FGrid.FColUnderCursor, nullptr))
        FGrid.InvalidateCell(FGrid.FindCol(wGridzie->Index()), FGrid.FRowUnderCursor, false);
}

void TQVPanelLiczbaRek::mouseReleaseEvent(QMouseEvent* e) {
    if (TQVPopupMenu* menu = e->button() == Qt::RightButton ? GetPopupMenu() : nullptr)
        menu->Popup(e->globalPosition().toPoint(), &FGrid);
}

TQVPopupMenu* TQVPanelLiczbaRek::GetPopupMenu() {
    if (!FColUnderCursor) return nullptr;
    FGrid.FKliknietaKol = FColUnderCursor->Index();
    // Both values hold only while the grid prepares its menu and then return to what they were.
    // FKliknietaKol stays set.
    const QScopedValueRollback myszka(FGrid.FPopupMyszka, true);
    const QScopedValueRollback obszar(FGrid.FClickedArea, caFooter);
    return FGrid.GetPopupMenu();
}
