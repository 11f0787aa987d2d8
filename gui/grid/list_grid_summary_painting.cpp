// Painting summary rows, in the grid and in the panel below it.
#include "gui/grid/count_panel.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/summaries.h"
#include "gui/kit/gradients.h"
#include <QScopedValueRollback>

// The background comes first because the cells are drawn over it. The top is passed as 0, since a
// row of the grid takes its place from CellRect; only a negative row uses goraY.
void TQVListGrid::RysujWierszSum(const TZakresKomorek& zakres, int wiersz, TWierszSum& sumy, int wciecie) {
    RysujTloStopki(Canvas, CellRect(0, wiersz), false, wciecie, GridWidth() - StartX() - 1);
    RysujKomorkiSum(
        Canvas, zakres.PoczX, zakres.KonX, wiersz, sumy, FColUnderCursor, FRowUnderCursor, wciecie, 0, false);
}

void TQVListGrid::RysujTloStopki(TKanwa& kanwa, const QRect& wiersz, bool zaznaczone, int lewyX, int prawyX) {
    const TColor a = zaznaczone ? TColor::RGB(0x7B, 0xBB, 0x7B) : TColor::RGB(0xF7, 0xF7, 0xF7);
    const TColor b = zaznaczone ? TColor::RGB(0x74, 0xB4, 0x74) : TColor::RGB(0xE8, 0xE8, 0xE8);
    // The left edge is given in grid coordinates and still has to be scrolled, while the right
    // edge is already a screen position.
    const QRect pasek(QPoint(lewyX - StartX(), wiersz.top()), QPoint(prawyX - 1, wiersz.bottom()));
    if (!pasek.isEmpty()) RysujPasekGradientowy(kanwa, pasek, a, b);
    kanwa.Pioro = zaznaczone ? b : LinesColor();
    zaznaczone ? kanwa.LiniaPozioma(0, prawyX, wiersz.top())
               : kanwa.LiniaPionowa(prawyX, wiersz.top(), wiersz.bottom() + 1);
}

void TQVListGrid::RysujKomorkiSum(TKanwa& kanwa, int odKol, int doKol, int wiersz, TWierszSum& sumy,
    const TQVLGColumn* kolPodMysza, int wierszPodMysza, int wciecie, int goraY, bool zaznaczone) {
    UstawCzcionkeKanwy();
    // The canvas may be another one than that of the grid, so the font just set has to be copied
    // to it.
    kanwa.Font = Canvas.Font;
    // With nothing summed and no column under the mouse, a row of the grid stays blank, and the
    // strip in the panel shows a prompt in its place.
    if (!SaKolumnyAgreguj() && !kolPodMysza) {
        if (wiersz >= 0) return;
        kanwa.KolorTekstu = zaznaczone ? clGreen : LinesColor();
        return kanwa.TextOut(TQVPanelLiczbaRek::MarginesZachety,
            goraY + (WysokoscWierszaSum() - kanwa.TextHeight()) / 2 - 2, TQVPanelLiczbaRek::Zacheta.toString());
    }
    const TColor ramka = zaznaczone ? TColor::RGB(0x5C, 0x9C, 0x5C) : LinesColor();
    for (int kol = odKol; kol <= doKol; ++kol) {
        const TQVLGColumn* kolumna = KolumnaNaPozycji(kol);
        if (!kolumna || GetColWidths(kol) == 0) continue;
        // A column without a summary gets an empty frame only while the mouse is over it in this
        // very row.
        if (kolumna->SummaryType() != suNone || (kolumna == kolPodMysza && wiersz == wierszPodMysza))
            RysujKomorkeSumy(kanwa, kol, wiersz, sumy, wciecie, goraY, ramka);
    }
}

// Its corners stay open. A frame that begins inside the indent has no left side.
static void RysujRamkeSumy(TKanwa& kanwa, const QRect& wnetrze, bool zLewymBokiem) {
    // The lines run one pixel outside the interior, so filling it later does not wipe them out.
    if (zLewymBokiem) kanwa.LiniaPionowa(wnetrze.left() - 1, wnetrze.top(), wnetrze.bottom() + 1);
    kanwa.LiniaPionowa(wnetrze.right() + 1, wnetrze.top(), wnetrze.bottom() + 1);
    kanwa.LiniaPozioma(wnetrze.left(), wnetrze.right() + 1, wnetrze.top() - 1);
    kanwa.LiniaPozioma(wnetrze.left(), wnetrze.right() + 1, wnetrze.bottom() + 1);
}

void TQVListGrid::RysujKomorkeSumy(
    TKanwa& kanwa, int kol, int wiersz, TWierszSum& sumy, int wciecie, int goraY, TColor ramka) {
    constexpr int jasniejszyRog = 29;
    constexpr int ciemniejszyTytul = -48;
    const TQVLGColumn& kolumna = *KolumnaNaPozycji(kol);
    // A negative row has no rectangle of its own; row 0 then supplies only the left and right
    // edges.
    const QRect komorka = CellRect(kol, std::max(wiersz, 0));
    const int goraTytulu = wiersz < 0 ? goraY : komorka.top();
    const int gora = goraTytulu + (PokazujTytulySum() ? WysokoscTytuluSumy : 0) + 1;
    // Fixed columns do not scroll, so for them the end of the indent is not shifted.
    const int koniecWciecia = wciecie - (kol < FixedCols() ? 0 : StartX());
    // The first visible column starts at the indent, not at its own cell, so its frame keeps the
    // same distance from the edge however far the grid is scrolled.
    const int lewa = kol == FirstVisibleCol() ? koniecWciecia + (wciecie == 0 ? 1 : 2) : komorka.left();
    const int prawa = komorka.right() - (kol == ColCount() - 1);
    // With rows of 18, no titles and a top at 0, the interior spans 2 to 18 and its frame lies on
    // 1 and 19, which fits the row height of 22.
    const QRect wnetrze(
        QPoint(std::max(lewa, koniecWciecia) + 1, gora + 1), QPoint(prawa - 2, gora + DefRowHeight() - 1));
    // Happens when a column is too narrow or lies wholly inside the indent.
    if (wnetrze.isEmpty()) return;
    kanwa.Pioro = ramka;
    RysujRamkeSumy(kanwa, wnetrze, lewa >= koniecWciecia);

    if (kolumna.SummaryType() != suNone) {
        if (FShowSumTitles) {
            kanwa.KolorTekstu = RozjasnijKolor(ramka, ciemniejszyTytul);
            kanwa.TextRect({wnetrze.left(), goraTytulu, wnetrze.width(), WysokoscTytuluSumy + 1}, wnetrze.left() + 1,
                goraTytulu, DajTytulKol(kolumna, wnetrze.width() - 2));
        }
        kanwa.Pedzel = Color();
        kanwa.KolorTekstu = FontColor();
        kanwa.FillRect(wnetrze);
        const int szerZnaku = RozmiarZnakuSumy.width() + 2 * OdstepIkon;
        // In a narrow column the sign is left out, but the text keeps its place behind the gap.
        if (wnetrze.width() >= szerZnaku)
            kanwa.Malarz().drawPixmap(wnetrze.topLeft() + QPoint(OdstepIkon, 3), ObrazekSumy(kolumna.SummaryType()));
        const QRect naTekst = wnetrze.adjusted(szerZnaku, 0, 1, 1);
        // The alignment is shared with the painting of ordinary cells, so it is put back when the
        // block ends.
        const QScopedValueRollback wyrownanie(WyrownanieTekstu, kolumna.Alignment());
        QPoint poz(naTekst.left() + 1, naTekst.top() + 2);
        // The point is an anchor: the right end of the text here, its middle for a centred column.
        if (WyrownanieTekstu == taRightJustify) poz.setX(naTekst.right() - 3);
        if (WyrownanieTekstu == taCenter) poz.setX(naTekst.center().x());
        DefDrawText(kolumna.Index(), wiersz, naTekst, csNormal, poz, DajTrescAgregatu(kolumna, sumy), &kanwa);
    }
    // Done last, because filling the interior would cover these four single pixels, which round
    // off the corners.
    kanwa.Pedzel = RozjasnijKolor(ramka, jasniejszyRog);
    for (const QPoint rog : {wnetrze.topLeft(), wnetrze.topRight(), wnetrze.bottomLeft(), wnetrze.bottomRight()})
        kanwa.FillRect({rog, rog});
}
