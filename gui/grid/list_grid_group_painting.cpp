// The rows of a grouped view: group rows with their descriptions, and the tree left of the others.
#include "base/core/text_cuts.h"
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/summaries.h"
#include "gui/kit/fonts.h"
#include <QScopedValueRollback>

// Paints the rows of a grouped view and finds the group glyph under the mouse.
// RysujWierszeZGrupami walks the visible rows and sends each one to the painter for a group, a row
// of sums or plain cells, while RysujWciecie draws the tree at the left of them all. Positions are
// counted in the whole content and moved by StartX, so the tree scrolls along with the cells. In a
// description the rectangle r serves as a cursor: each piece is drawn at its left edge and then
// moves that edge past itself.
constexpr TColor KolorGrupy = TColor::RGB(0xE7, 0xEB, 0xF7);
constexpr TColor KolorGrupyZWybranymi = TColor::RGB(0xC0, 0xDC, 0xC0);
constexpr TColor KolorBiezacejZWybranymi = TColor::RGB(0x00, 0x40, 0x40);
constexpr TColor KolorOpisuGrupy = TColor::RGB(0x80, 0x82, 0x9B);

// How many levels stand left of a summary row.
static int PoziomyStopki(const TStopka& stopka) {
    // The footer of a group stands one level deeper than the group, so that of a group at level 0
    // gives 1. A footer without a group above it gives 0.
    const auto* grupa = stopka.DajRodzica<TGrupaWierszy>();
    return grupa ? grupa->Poziom() + 1 : 0;
}

bool TQVListGrid::WierszBezKomorek(int wiersz) const { return DefGetObiekt<TGrupaWierszy>(wiersz); }

void TQVListGrid::RysujWierszeZGrupami(const TZakresKomorek& zakres) {
    RysujStale(zakres);
    for (int wiersz = zakres.PoczY; wiersz <= zakres.KonY; ++wiersz) {
        TObiektBazowy* element = DefGetObiekt(wiersz);
        TGrupaWierszy* grupa = GrupaWiersza(wiersz);
        // A row without an element or a group ends the painting, so nothing below it is drawn.
        if (!element || !grupa) return;
        if (element == grupa) {
            RysujWierszGrupy(wiersz, *grupa);
            continue;
        }
        auto* sumy = Jako<TWierszSum>(element);
        const int poziomy = sumy ? PoziomyStopki(*sumy) : grupa->Poziom() + 1;
        const int wciecie = WciecieGrupy * poziomy;
        const TObiektBazowy* nastepny = DefGetObiekt(wiersz + 1);
        // The line below a row starts where the tree of the next row begins, so that the vertical
        // lines of levels that go on are not cut. A row at depth 2 before a group of level 0 gets
        // a line from the very left, and so does the last row.
        int poczatekLinii = nastepny ? wciecie - 1 : -1;
        if (const auto* nastepnaGrupa = Jako<TGrupaWierszy>(nastepny))
            poczatekLinii = WciecieGrupy * nastepnaGrupa->Poziom();
        if (const auto* stopka = Jako<TStopka>(nastepny)) poczatekLinii = WciecieGrupy * PoziomyStopki(*stopka);
        if (sumy) RysujWierszSum(zakres, wiersz, *sumy, wciecie);
        RysujWciecie(wiersz, poziomy, poczatekLinii);
        // Rows of sums were painted above and skip this loop.
        for (int kol = zakres.PoczX; !sumy && kol <= std::min(zakres.KonX, ColCount() - 1); ++kol) {
            QRect r = CellRect(kol, wiersz);
            // Keeps the cells out of the tree. With an indent of 40 and a scroll of 15 no cell
            // starts left of 26, and one that lies wholly under the tree is not drawn.
            r.setLeft(std::max(r.left(), wciecie - StartX() + 1));
            if (!r.isEmpty()) DrawCell(kol, wiersz, r, GetCellState(kol, wiersz));
        }
    }
}

// The band left of a row with a line for each level, and the line below the row.
void TQVListGrid::RysujWciecie(int wiersz, int ilePoziomow, int poczatekLinii) {
    const QRect r = CellRect(0, wiersz);
    Canvas.Pedzel = KolorGrupy;
    Canvas.FillRect({-StartX(), r.top(), WciecieGrupy * ilePoziomow, r.height()});
    Canvas.Pioro = LinesColor();
    // Each level's line takes the last pixel of its band, hence the 1 subtracted.
    for (int poziom = 1; poziom <= ilePoziomow; ++poziom)
        Canvas.LiniaPionowa(WciecieGrupy * poziom - 1 - StartX(), r.top(), r.bottom() + 1);
    Canvas.LiniaPozioma(poczatekLinii - StartX(), width(), r.bottom());
}

void TQVListGrid::RysujWierszGrupy(int wiersz, TGrupaWierszy& grupa) {
    const QRect r = CellRect(0, wiersz);
    const int wciecie = WciecieGrupy * grupa.Poziom();
    const int x = wciecie - StartX();
    const bool maWybrane = grupa.IleWybranych() > 0;
    const TColor kolor = maWybrane ? KolorGrupyZWybranymi : KolorGrupy;
    const TObiektBazowy* nastepny = DefGetObiekt(wiersz + 1);
    const auto* stopka = Jako<TStopka>(nastepny);
    int poczatekLinii = wciecie - 1;
    // An open group is followed by its own content, so the line starts one level deeper. Below a
    // closed one it depends on what comes next: a group at its own level, a footer at the footer's
    // depth, and otherwise this group's own indent.
    if (grupa.Otwarta()) {
        poczatekLinii = wciecie + WciecieGrupy - 1;
    } else if (const auto* nastepnaGrupa = Jako<TGrupaWierszy>(nastepny)) {
        poczatekLinii = WciecieGrupy * nastepnaGrupa->Poziom();
    } else if (stopka) {
        poczatekLinii = std::max(WciecieGrupy * PoziomyStopki(*stopka) - 1, 0);
    }
    Canvas.Pioro = kolor;
    // Drawn before the indent, because the line that RysujWciecie adds at the bottom has to stay
    // on top where the two overlap.
    if (grupa.Otwarta() || stopka) Canvas.LiniaPozioma(x, x + WciecieGrupy, r.bottom());
    RysujWciecie(wiersz, grupa.Poziom(), poczatekLinii);

    Canvas.Pedzel = kolor;
    Canvas.KolorTekstu = KolorOpisuGrupy;
    // Comes after the plain colours, since the current row replaces them. The line below then
    // overrides the background once more for a focused grid with selected rows in the group.
    if (wiersz == Row()) TQVSpecGrid::DefCellColors(Col(), wiersz, csSelected);
    if (wiersz == Row() && maWybrane && hasFocus()) Canvas.Pedzel = KolorBiezacejZWybranymi;
    const QRect pasek(QPoint(x, r.top()), QPoint(width(), r.bottom()));
    Canvas.FillRect(WnetrzeKomorki(pasek));
    RysujWezelGrupy(pasek.translated(-1, 0), grupa.Otwarta());
    RysujOpisGrupy(wiersz, pasek.adjusted(WciecieGrupy - 1, 0, 0, 0), grupa);
}

// ---- The glyph that opens and closes a group.

QRect TQVListGrid::ObszarWezlaGrupy(const QRect& obszar, const QPixmap& znak) {
    constexpr int odstep = 4;
    const QSize rozmiar = RozmiarObrazka(znak);
    return {QPoint(obszar.left() + odstep, obszar.top() + (obszar.height() - rozmiar.height()) / 2), rozmiar};
}

void TQVListGrid::RysujWezelGrupy(const QRect& obszar, bool otwarta) {
    const QPixmap znak = ObrazekWezlaGrupy(otwarta);
    Canvas.Malarz().drawPixmap(ObszarWezlaGrupy(obszar, znak).topLeft(), znak);
}

// Returns the group whose glyph lies under the point, or null when the view is not grouped, the
// row is no group or the point misses the glyph.
TGrupaWierszy* TQVListGrid::TrafionoWezelGrupy(QPoint punkt) {
    const int wiersz = MouseToGrid(punkt).Row;
    auto* grupa = SaKolumnyGrupuj() ? DefGetObiekt<TGrupaWierszy>(wiersz) : nullptr;
    if (!grupa) return nullptr;
    QRect r = CellRect(0, wiersz);
    // The cell rectangle starts at column 0, so it is first moved to the indent at which the
    // group's glyph is painted.
    r.moveLeft(WciecieGrupy * grupa->Poziom() - StartX());
    return WnetrzeKomorki(ObszarWezlaGrupy(r, ObrazekWezlaGrupy(grupa->Otwarta()))).contains(punkt) ? grupa : nullptr;
}

// ---- The description.

QString TQVListGrid::DajOpisGrupyDlaKG(int wiersz, TGrupaWierszy& grupa, TKolumnaGrupujaca& kolumna) {
    TObiektBazowy* obiekt = grupa.DajObiektGrupy();
    QString opis;
    if (OnGetText && obiekt) {
        // A named object, so that it lasts until the handler has returned.
        const TPodmianaWierszy podmiana(*this, wiersz, obiekt);
        opis = OnGetText(*this, kolumna.KolGrida->Index(), wiersz);
    } else {
        opis = kolumna.KolGrida->GetTextForObj(obiekt, 0);
    }
    return CzyFragmentPusty(opis) ? opis : PrzytnijTekst(opis);
}

void TQVListGrid::DefDrawGroupDescr(const QString& opis, QRect& r) {
    const QString linia = QString(opis).replace(u'\r', u' ').replace(u'\n', u' ');
    if (!WnetrzeKomorki(r).isEmpty()) Canvas.TextRect(WnetrzeKomorki(r), r.left(), r.top(), linia);
    // The edge moves on even when nothing could be drawn, so later pieces keep their places
    // instead of sliding into view.
    r.setLeft(r.left() + Canvas.TextWidth(linia) + 1);
}

void TQVListGrid::RysujWartoscGrupy(
    int wiersz, const QString& wartosc, const TIkonaGrida& ikona, TIconPosition poz, QRect& r) {
    const auto piszWartosc = [&] {
        // The font goes back when the lambda ends, so only the value is bold and not the titles or
        // counts.
        const QScopedValueRollback czcionka(Canvas.Font);
        Canvas.Font.setBold(true);
        if (!wartosc.isEmpty()) DefDrawGroupDescr(wartosc, r);
    };
    if (ikona.Obrazy().empty()) {
        if (!wartosc.isEmpty()) return piszWartosc();
        // The grey text for a missing value would suit the current row badly, so there it is
        // silver; the old colour returns at the end of the block.
        const QScopedValueRollback kolor(Canvas.KolorTekstu, wiersz == Row() ? QColor(clSilver) : Canvas.KolorTekstu);
        return DefDrawGroupDescr(u"(brak)"_s, r);
    }
    if (poz == icpRight) piszWartosc();
    r.setLeft(r.left() + OdstepIkon);
    for (const QPixmap& obraz : ikona.Obrazy()) {
        const QSize rozmiar = RozmiarObrazka(obraz);
        // Taking 2 away undoes the inset that RysujOpisGrupy gave the text, so the image is
        // centred in the row. One taller than the row starts at its top and is clipped below.
        const int y = r.top() - 2 + std::max(0, (r.height() + 1) / 2 - rozmiar.height() / 2);
        Canvas.Malarz().save();
        Canvas.Malarz().setClipRect(WnetrzeKomorki(r.adjusted(0, -2, 0, 0)), Qt::IntersectClip);
        Canvas.Malarz().drawPixmap(r.left(), y, obraz);
        Canvas.Malarz().restore();
        r.setLeft(r.left() + rozmiar.width() + OdstepIkon);
    }
    if (poz == icpLeft) piszWartosc();
}

void TQVListGrid::RysujOpisGrupy(int wiersz, const QRect& obszar, TGrupaWierszy& grupa) {
    const TPoleRefObiektu zywa(&grupa);  // each handler may rebuild the view
    // Gives null as soon as the group is gone, so the loop ends without touching grupa again.
    const auto kolumnaNr = [&](int nr) { return zywa.Wartosc() ? grupa.SekcjaGrupow()->KolGrupuj()[nr] : nullptr; };
    QRect r = obszar.adjusted(2, 2, 0, 0);
    const QScopedValueRollback doLewej(WyrownanieTekstu, taLeftJustify);
    const QScopedValueRollback czcionka(Canvas.Font);
    UstawCzcionkeKanwy();
    UstawStylCzcionki(Canvas.Font, 0);
    for (int nr = 0; TKolumnaGrupujaca* kolumna = kolumnaNr(nr); ++nr) {
        // Taken before the handlers run, because kolumna may no longer exist after them.
        const int indeksKol = kolumna->KolGrida->Index();
        if (nr > 0) DefDrawGroupDescr(u"; "_s, r);
        DefDrawGroupDescr(kolumna->KolGrida->GetDisplayName() + u" : "_s, r);
        const QString wartosc = DajOpisGrupyDlaKG(wiersz, grupa, *kolumna);
        TIkonaGrida ikona;
        TIconPosition poz = icpLeft;
        // Fetching the text may have run a handler, so the group is checked again before its
        // object is used.
        if (zywa.Wartosc()) DefGetIcon(indeksKol, wiersz, grupa.DajObiektGrupy(), ikona, poz);
        RysujWartoscGrupy(wiersz, wartosc, ikona, poz, r);
    }
    if (!zywa.Wartosc()) return;
    if (const QString liczby = grupa.OpisTekstowy(); !liczby.isEmpty()) DefDrawGroupDescr(u"  ("_s + liczby + u')', r);
    if (!OnGetGroupDescr) return;
    const QString opis = OnGetGroupDescr(*this, grupa);
    DefDrawGroupDescr(u" "_s, r);
    // Until now r reached to the width of the whole widget. A handler that draws by itself gets
    // only the part inside the client area.
    r.setRight(ClientWidth());
    OnDrawGroupDescr ? OnDrawGroupDescr(*this, wiersz, r, opis) : DefDrawGroupDescr(opis, r);
}
