// Painting the visible cells, and the default look of one.
#include "gui/grid/icons.h"
#include "gui/grid/pixel_grid.h"
#include <QPaintEvent>

// Without kerning and ligatures a text is as wide as its characters together, so TextWidth need not lay it out.
void TQVSpecGrid::UstawCzcionkeKanwy() {
    Canvas.Font = font();
    Canvas.Font.setKerning(false);
    Canvas.Font.setStyleStrategy(QFont::PreferNoShaping);
}

int TQVSpecGrid::TextWidth(const QString& tekst) const {
    constexpr char16_t koniecLacinskich = 0x180;
    if (Canvas.Font.kerning()) return Canvas.TextWidth(tekst);
    if (FSzerokosciZnakow.empty() || FZmierzonaCzcionka != Canvas.Font) FSzerokosciZnakow.assign(koniecLacinskich, -1);
    FZmierzonaCzcionka = Canvas.Font;
    qreal suma = 0;
    for (const QChar znak : tekst) {
        if (znak.unicode() >= koniecLacinskich || !znak.isPrint()) return Canvas.TextWidth(tekst);
        qreal& szerokosc = FSzerokosciZnakow[znak.unicode()];
        if (szerokosc < 0) szerokosc = QFontMetricsF(Canvas.Font).horizontalAdvance(QString(znak));
        suma += szerokosc;
    }
    return qRound(suma);
}

void TQVSpecGrid::paintEvent(QPaintEvent* e) {
    const TKanwa::TMalowanie malowanie(Canvas, *viewport());
    QPainter& malarz = Canvas.Malarz();
    malarz.fillRect(e->rect(), QColor(FColor));
    malarz.setClipRect(GetClientRect());
    UstawCzcionkeKanwy();
    Paint(e->rect() & GetClientRect());
    malarz.setClipRect(GetClientRect());
    RysujLinieRozmiaru();
}

void TQVSpecGrid::Paint(const QRect& obszar) {
    const TZakresKomorek zakres = CalcRangeToDraw(obszar);
    RysujStale(zakres);
    for (int wiersz = zakres.PoczY; wiersz <= zakres.KonY; ++wiersz)
        RysujKomorki(zakres.PoczX, zakres.KonX, wiersz);
}

void TQVSpecGrid::RysujStale(const TZakresKomorek& zakres) {
    const auto przytnijOd = [this](int x, int y) { Canvas.Malarz().setClipRect(GetClientRect().adjusted(x, y, 0, 0)); };
    const int podNaglowkiem = FTopMargin + FixedHeight();
    for (int wiersz = 0; wiersz < FFixedRows; ++wiersz) {
        przytnijOd(0, FTopMargin);
        RysujKomorki(0, FFixedCols - 1, wiersz);
        przytnijOd(FixedWidth(), FTopMargin);
        RysujKomorki(zakres.PoczX, zakres.KonX, wiersz);
    }
    przytnijOd(0, podNaglowkiem);
    for (int wiersz = zakres.PoczY; wiersz <= zakres.KonY; ++wiersz)
        RysujKomorki(0, FFixedCols - 1, wiersz);
    przytnijOd(FixedWidth(), podNaglowkiem);
}

void TQVSpecGrid::RysujKomorki(int odKol, int doKol, int wiersz) {
    for (int kol = odKol; kol <= doKol; ++kol)
        if (GetColWidths(kol) > 0) DrawCell(kol, wiersz, CellRect(kol, wiersz), GetCellState(kol, wiersz));
}

void TQVSpecGrid::DrawCell(int kol, int wiersz, const QRect& r, TCellState stan) {
    OnDrawCell ? OnDrawCell(*this, kol, wiersz, r, stan) : DefDrawCell(kol, wiersz, r, stan, true);
}

void TQVSpecGrid::DefCellColors(int, int, TCellState stan) {
    const bool fokus = hasFocus();
    if (stan == csNormal) Canvas.Pedzel = FColor;
    if (stan == csSelected) Canvas.Pedzel = fokus ? clNavy : clBtnShadow;
    if (stan == csFocused) Canvas.Pedzel = fokus ? clBlue : clBtnFace;
    Canvas.KolorTekstu = stan == csSelected || (stan == csFocused && fokus) ? clWhite : FFontColor;
}

void TQVSpecGrid::DefDrawCell(int kol, int wiersz, const QRect& r, TCellState stan, bool wypelnij) {
    if (stan == csFixed) {
        Canvas.Pedzel = clBtnFace;
        Canvas.KolorTekstu = clBlack;
    } else {
        DefCellColors(kol, wiersz, stan);
    }
    if (wypelnij) Canvas.FillRect(r);
    stan == csFixed ? RysujRamkeStalej(r) : DrawRightBottomEdge(r);
}

void TQVSpecGrid::RysujRamkeStalej(const QRect& r) {
    const auto linie = [&](TColor kolor, int x, int y) {
        Canvas.Pioro = kolor;
        if (FOptions.testFlag(goFixedHorzLine)) Canvas.LiniaPozioma(r.left(), r.right() + 1, y);
        if (FOptions.testFlag(goFixedVertLine)) Canvas.LiniaPionowa(x, r.top(), r.bottom() + 1);
    };
    linie(clBtnShadow, r.right() - 1, r.bottom() - 1);
    linie(clWhite, r.left(), r.top());
    linie(clBlack, r.right(), r.bottom());
}

void TQVSpecGrid::DrawRightBottomEdge(const QRect& r) {
    Canvas.Pioro = FLinesColor;
    if (FOptions.testFlag(goHorzLine)) Canvas.LiniaPozioma(r.left(), r.right() + 1, r.bottom());
    if (FOptions.testFlag(goVertLine)) Canvas.LiniaPionowa(r.right(), r.top(), r.bottom() + 1);
}

int TQVSpecGrid::SzerOpisuNrSort(const QString& opisNrSort) const { return TextWidth(opisNrSort); }

void TQVSpecGrid::RysujSortowanie(
    bool malejaco, QRect& obszar, const QString& opis, bool przezroczyste, const QString& opisNrSort) {
    const QSize znak = RozmiarZnakuSortowania;
    const int najdalej = obszar.right() - znak.width() - SzerOpisuNrSort(opisNrSort) - 2;
    int x = obszar.left() + TextWidth(opis) + 6;
    if (x > najdalej) {
        x = najdalej;
        QRect tlo = WnetrzeKomorki(obszar);
        tlo.setLeft(std::max(x - 2, obszar.left() + 1));
        if (!przezroczyste) Canvas.FillRect(tlo);
        obszar.setRight(x - 1);
    }
    const auto naSrodku = [&](int wysokosc) { return obszar.top() + (obszar.height() - wysokosc) / 2; };
    if (x > obszar.left())
        Canvas.Malarz().drawPixmap(
            x, naSrodku(znak.height()), ObrazekGrida(malejaco ? u"PGSORTUJDOWN"_s : u"PGSORTUJUP"_s));
    if (opisNrSort.isEmpty() || x + znak.width() <= obszar.left()) return;
    const QColor kolor = std::exchange(Canvas.KolorTekstu, QColor(clBlue));
    Canvas.TextOut(x + znak.width(), naSrodku(Canvas.TextHeight()), opisNrSort);
    Canvas.KolorTekstu = kolor;
}

// Black and white dots show on any colour.
void TQVSpecGrid::RysujLinieRozmiaru() {
    if (FGridState != gsColSizing && FGridState != gsRowSizing) return;
    const QLine linia = FGridState == gsColSizing ? QLine(FSizingPos, FTopMargin, FSizingPos, ClientHeight())
                                                  : QLine(0, FSizingPos, ClientWidth(), FSizingPos);
    for (const QPen& pioro : {QPen(Qt::white), QPen(Qt::black, 1, Qt::DotLine)}) {
        Canvas.Malarz().setPen(pioro);
        Canvas.Malarz().drawLine(linia);
    }
}
