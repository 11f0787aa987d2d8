// Painting the header and the cells with their texts and icons.
#include "base/core/text_cuts.h"
#include "base/text/text_changes.h"
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/summaries.h"
#include "gui/kit/desktop.h"
#include <QScopedValueRollback>

constexpr TColor KolorZaznaczonego = TColor::RGB(0x00, 0x80, 0x00);
constexpr TColor KolorBiezacegoZaznaczonego = TColor::RGB(0x00, 0x40, 0x40);
constexpr TColor KolorParzystego = TColor::RGB(0xF0, 0xF0, 0xF0);
constexpr TColor KolorBlysku = TColor::RGB(0x00, 0xEA, 0x00);
constexpr int MarginesTekstu = 2;
constexpr int NajdluzszyTekst = 1023;
constexpr int NajdluzszySzerokiTekst = 1024;

void TQVListGrid::paintEvent(QPaintEvent* e) {
    if (!FPodmiana || !FPodmiana->FLista) TQVSpecGrid::paintEvent(e);
}

void TQVListGrid::Paint(const QRect& obszar) {
    if (FGroupBarVisible) RysujPasekGrup();
    UstawCzcionkeKanwy();
    const TZakresKomorek zakres = CalcRangeToDraw(obszar);
    const bool zGrupami = SaKolumnyGrupuj() && FIndeksListy && DefGetObiekt(FixedRows());
    zGrupami ? RysujWierszeZGrupami(zakres) : RysujWiersze(zakres);
    if (FBlysk.isEmpty()) return;
    QPainter& malarz = Canvas.Malarz();
    malarz.setClipRect(GetClientRect());
    malarz.setPen(QPen(QColor(KolorBlysku), 3));
    malarz.setBrush(Qt::NoBrush);
    // The pen is 3 wide and reaches one pixel past its line on both sides, so the line is pulled
    // inwards and the stroke ends on the edge of FBlysk.
    malarz.drawRoundedRect(FBlysk.adjusted(1, 1, -2, -2), 2, 2);
}

void TQVListGrid::RysujWiersze(const TZakresKomorek& zakres) {
    RysujStale(zakres);
    for (int wiersz = zakres.PoczY; wiersz <= zakres.KonY; ++wiersz) {
        if (auto* sumy = DefGetObiekt<TWierszSum>(wiersz)) {
            RysujWierszSum(zakres, wiersz, *sumy);
        } else {
            RysujKomorki(zakres.PoczX, zakres.KonX, wiersz);
        }
    }
}

// Blocks until the flash is over. The frame lives in FBlysk, which Paint draws while it is not
// empty, and the rollback empties it on return. A row out of view gets an empty frame, but the
// sound and the wait still happen.
void TQVListGrid::PodswietlWiersz() {
    constexpr int czasBlysku = 250;
    const QRect wiersz = CellRect(Col(), Row());
    // For row 3 at y 54, 18 high, in a client area 500 wide, this is (2, 54, 496, 17) grown by 3,
    // that is (-1, 51, 502, 23).
    const QRect ramka = QRect(2, wiersz.top(), ClientWidth() - 4, wiersz.height() - 1).adjusted(-3, -3, 3, 3);
    const QScopedValueRollback blysk(FBlysk, ramka.intersects(GetClientRect()) ? ramka : QRect());
    // repaint draws at once, so the frame is on the screen before the wait. The update at the end
    // only queues a paint, which comes after FBlysk has been rolled back and so wipes the frame.
    viewport()->repaint(FBlysk);
    Pulpit().DzwiekSystemowy(u"SystemNotification"_s);
    ZegarOkien().Czekaj(czasBlysku);
    viewport()->update(FBlysk);
}

void TQVListGrid::InvalidateGroupBar() {
    if (FGroupBarVisible) viewport()->update(0, 0, width(), WysokoscPaskaGrup);
}

// ---- A cell.

void TQVListGrid::DefCellColors(int kol, int wiersz, TCellState stan) {
    TQVSpecGrid::DefCellColors(kol, wiersz, stan);
    const TObiektBazowy* element = DefGetObiekt(wiersz);
    if (!element) return;
    const bool biezacy = stan == csSelected || stan == csFocused;
    // These colours go over those the base class has set. The focused cell keeps the brush of the
    // base class, and only its text shows that the object is selected. Without the keyboard focus
    // the selected state keeps that brush too.
    if (kol >= FixedCols() && GetObjectSelected(element)) {
        if (!biezacy) Canvas.Pedzel = KolorZaznaczonego;
        if (stan == csSelected && hasFocus()) Canvas.Pedzel = KolorBiezacegoZaznaczonego;
        Canvas.KolorTekstu = stan == csFocused && !hasFocus() ? clOlive : clYellow;
    } else if (!biezacy && FLGOptions.testFlag(lgOddEvenColors)) {
        // Rows are counted from the row of their group, so the stripes start alike in each group.
        // Under a group in row 7, row 8 is white and row 9 gets KolorParzystego. Without a group
        // the row number itself counts.
        Canvas.Pedzel = (wiersz - WierszGrupy(wiersz).value_or(0)) % 2 ? clWhite : KolorParzystego;
    }
}

void TQVListGrid::DefDrawCell(int kol, int wiersz, const QRect& r, TCellState stan, bool wypelnij) {
    TQVSpecGrid::DefDrawCell(kol, wiersz, r, stan, wypelnij && stan == csFixed);
    TQVLGColumn* kolumna = KolumnaNaPozycji(kol);
    if (wiersz == FixedRows() - 1) {
        if (kolumna) DrawHeader(*kolumna, r, false, kol == Col() ? FSearchBuf : QString());
        return;
    }
    // Where no lines are drawn, the field grows by one pixel at both ends of that direction.
    // Without vertical lines a cell from 40 to 189 becomes 39 to 190.
    const int wBok = !Options().testFlag(goVertLine);
    const int wPion = !Options().testFlag(goHorzLine);
    const QRect pole = r.adjusted(-wBok, -wPion, wBok, wPion);
    if (kolumna && wiersz < FixedRows() && DispLista()) {
        RysujTresc(kolumna->Index(), wiersz, pole, stan, taLeftJustify, false);
    } else if (kolumna && DefGetObiekt(wiersz)) {
        if (stan == csFixed) DefCellColors(kol, wiersz, stan);  // for the other states the frame has asked already
        RysujDane(*kolumna, wiersz, pole, stan);
    } else if (wypelnij) {
        Canvas.FillRect(WnetrzeKomorki(pole));
    }
}

void TQVListGrid::RysujDane(const TQVLGColumn& kolumna, int wiersz, const QRect& r, TCellState stan) {
    const int indeksKol = kolumna.Index();
    const TAlignment wyrownanie = kolumna.Alignment();
    const auto* grupa = DefGetObiekt<TGrupaWierszy>(wiersz);
    TIkonaGrida ikona;
    TIconPosition poz = icpLeft;
    DefGetIcon(indeksKol, wiersz, grupa ? grupa->DajObiektGrupy() : DefGetObiekt(wiersz), ikona, poz);
    // Leaves the text a field at least one pixel wide. An icon 30 wide in a cell 20 wide counts as
    // 19.
    const int szerIkon = std::min(DefGetIconWidth(ikona, poz), r.width() - 1);
    const QRect naTekst = r.adjusted(poz == icpLeft ? szerIkon : 0, 0, poz == icpRight ? -szerIkon : 0, 0);
    // RysujTresc fills only the part left for the text, so the whole cell is cleared first. The
    // icon comes last, or that fill could cover it.
    if (ikona) Canvas.FillRect(WnetrzeKomorki(r));
    RysujTresc(indeksKol, wiersz, naTekst, stan, wyrownanie, ikona && poz == icpCenter);
    if (ikona) RysujIkone(ikona, poz, r);
}

// None for a cell whose text goes the narrow way.
std::optional<QString> TQVListGrid::SzerokaTresc(int indeksKol, int wiersz) {
    TQVLGColumn* kolumna = FColumns.KolumnaLubNic(indeksKol);
    const TObiektBazowy* obiekt = DefGetObiekt(wiersz);
    if (!kolumna || !obiekt) return {};
    const TQVFieldType typ = kolumna->CheckFieldType(&obiekt->Klasa());
    // A volatile field passes this test because its type shows only on the field found below. If
    // that is no TPoleWideString and the column is not wide, the cell goes the narrow way after
    // all.
    if (!kolumna->IsWide() && typ != TQVFieldType::ftWideString && typ != ftVolatile) return {};
    const TPole* pole = kolumna->PoleObiektu(obiekt);
    if (kolumna->IsWide()) {
        // An empty string is still a wide text: the cell is drawn blank on the wide way, and
        // OnGetTextWide is not asked about a field that is missing.
        if (!pole) return QString();
        if (const auto* podobiekt = Jako<TObiektBazowy>(pole)) return podobiekt->OpisTekstowy();
        if (OnGetTextWide) return OnGetTextWide(*this, indeksKol, wiersz);
    }
    if (typ == TQVFieldType::ftWideString && !pole) return QString();
    const auto* szerokie = Jako<TPoleWideString>(pole);
    if (!szerokie) return {};
    return OnGetTextWide ? OnGetTextWide(*this, indeksKol, wiersz) : szerokie->Wartosc();
}

void TQVListGrid::RysujTresc(
    int indeksKol, int wiersz, const QRect& r, TCellState stan, TAlignment wyrownanie, bool bezTekstu) {
    // PiszWKomorce reads the alignment from this member. poz is only the anchor, at the left edge,
    // the centre or the right edge, and the width of the text is taken off there.
    const QScopedValueRollback naCzasKomorki(WyrownanieTekstu, wyrownanie);
    QPoint poz = r.topLeft() + QPoint(MarginesTekstu, MarginesTekstu);
    if (wyrownanie == taRightJustify) poz.setX(r.right() - MarginesTekstu);
    if (wyrownanie == taCenter) poz.setX(r.center().x());
    if (const std::optional<QString> szeroka = bezTekstu ? std::nullopt : SzerokaTresc(indeksKol, wiersz)) {
        if (OnDrawTextWide) return OnDrawTextWide(*this, indeksKol, wiersz, r, stan, poz, *szeroka);
        return DefDrawTextWide(indeksKol, wiersz, r, stan, poz, *szeroka);
    }
    const QString tresc = bezTekstu ? QString() : GetCellText(indeksKol, wiersz);
    OnDrawText ? OnDrawText(*this, indeksKol, wiersz, r, stan, poz, tresc)
               : DefDrawText(indeksKol, wiersz, r, stan, poz, tresc);
}

void TQVListGrid::RysujIkone(const TIkonaGrida& ikona, TIconPosition poz, const QRect& r) {
    int lewa = r.left();
    int prawa = r.right();
    // The loop adds OdstepIkon before it draws, so the gap is taken off here. With a gap of 2, a
    // picture 10 wide in a cell from 40 to 189 gives 114 - 5 - 2 = 107 and is drawn at 109. The
    // maximum keeps a wide icon from starting left of the cell.
    if (poz == icpCenter)
        lewa =
            std::max(lewa - !ikona.Lista() * OdstepIkon, r.center().x() - DefGetIconWidth(ikona, poz) / 2 - OdstepIkon);
    QPainter& malarz = Canvas.Malarz();
    malarz.save();
    malarz.setClipRect(WnetrzeKomorki(r), Qt::IntersectClip);
    for (const QPixmap& obraz : ikona.Obrazy()) {
        const QSize rozmiar = RozmiarObrazka(obraz);
        // Pictures on the right are laid from the edge inwards, so the first one stands outermost.
        // Two of width 10 with a gap of 2 and the edge at 189 start at 177 and 165.
        prawa -= rozmiar.width() + OdstepIkon;
        const int y = std::max(r.top(), r.center().y() - rozmiar.height() / 2);
        malarz.drawPixmap(poz == icpRight ? prawa : lewa + OdstepIkon, y, obraz);
        lewa += rozmiar.width() + OdstepIkon;
    }
    malarz.restore();
}

// ---- Texts.

void TQVListGrid::PiszWKomorce(TKanwa& kanwa, const QRect& r, QPoint poz, const QString& tekst) const {
    const QRect wnetrze = WnetrzeKomorki(r);
    if (wnetrze.isEmpty()) return;
    // Filled for an empty text as well, since this is what clears the old content of the cell.
    kanwa.FillRect(wnetrze);
    if (tekst.isEmpty()) return;
    if (WyrownanieTekstu != taLeftJustify) {
        const int szerokosc = &kanwa == &Canvas ? TextWidth(tekst) : kanwa.TextWidth(tekst);
        // A text 60 wide anchored at 114 starts at 84 when centred and at 54 when aligned right.
        poz.rx() -= WyrownanieTekstu == taCenter ? szerokosc / 2 : szerokosc;
    }
    kanwa.TextRect(wnetrze, poz.x(), poz.y(), tekst);
}

void TQVListGrid::DefDrawText(int, int, const QRect& r, TCellState, QPoint poz, const QString& tresc, TKanwa* kanwa) {
    PiszWKomorce(kanwa ? *kanwa : Canvas, r, poz, PrzytnijTekst(tresc.left(NajdluzszyTekst)));
}

void TQVListGrid::DefDrawTextWide(int, int, const QRect& r, TCellState, QPoint poz, const QString& tresc) {
    PiszWKomorce(Canvas, r, poz, tresc.left(NajdluzszySzerokiTekst).replace(u'\r', u' ').replace(u'\n', u' '));
}

// Returns false without drawing when the phrase is not found, so the caller still has to draw the
// cell. Unless wszedzie is set, only a match at the very start counts.
bool TQVListGrid::DefDrawSearchedText(int indeksKol, int, const QRect& r, TCellState, QPoint poz, const QString& tresc,
    const QString& szukany, bool wszedzie, bool rysujTresc) {
    const TQVLGColumn* kolumna = FColumns.KolumnaLubNic(indeksKol);
    if (!kolumna || szukany.isEmpty() || tresc.size() < szukany.size()) return false;
    // Only tresc is lowered, so szukany must come in small letters. The position is then used on
    // tresc itself, which needs a lowering that keeps the length.
    const qsizetype miejsce = MaleLitery(tresc).indexOf(szukany);
    if (miejsce < 0 || (miejsce > 0 && !wszedzie)) return false;
    // The start of the text is worked out here from the column, so PiszWKomorce must not shift it
    // a second time.
    const QScopedValueRollback doLewej(WyrownanieTekstu, taLeftJustify);
    if (kolumna->Alignment() == taRightJustify) poz.rx() -= TextWidth(tresc);
    if (kolumna->Alignment() == taCenter) poz.setX(r.center().x() - TextWidth(tresc) / 2);
    if (rysujTresc) PiszWKomorce(Canvas, r, poz, tresc);

    const QString czesc = tresc.mid(miejsce, szukany.size());
    poz.rx() += TextWidth(tresc.left(miejsce));
    const QScopedValueRollback pedzel(Canvas.Pedzel, QColor(clYellow));
    const QScopedValueRollback kolor(Canvas.KolorTekstu, QColor(clWindowText));
    // PiszWKomorce fills only the interior of the rectangle, hence the extra pixel each way. The
    // intersection with r keeps the yellow inside the cell when the phrase runs past its edge.
    PiszWKomorce(Canvas, QRect(poz, QSize(TextWidth(czesc) + 1, Canvas.TextHeight() + 1)) & r, poz, czesc);
    return true;
}

// ---- The header and the status area.

void TQVListGrid::DrawHeader(TQVLGColumn& kolumna, const QRect& r, bool przezroczysty, const QString& tytul) {
    OnDrawHeader ? OnDrawHeader(*this, kolumna, r, przezroczysty, tytul)
                 : DefDrawHeader(kolumna, r, przezroczysty, tytul);
}

void TQVListGrid::DefDrawHeader(TQVLGColumn& kolumna, const QRect& r, bool przezroczysty, const QString& tytul) {
    QRect obszar = r.adjusted(1, 1, -1, -1);
    const QScopedValueRollback kolor(Canvas.KolorTekstu, tytul.isEmpty() ? Canvas.KolorTekstu : QColor(clBlue));
    const bool posortowana = kolumna.SortType() != stNotSorted;
    const int miejsce = WnetrzeKomorki(obszar).width() - 2 - (posortowana ? RozmiarZnakuSortowania.width() : 0);
    const QString napis = tytul.isEmpty() ? DajTytulKol(kolumna, miejsce) : tytul;
    if (!przezroczysty) Canvas.FillRect(WnetrzeKomorki(obszar));
    if (posortowana) RysujSortowanie(kolumna.SortType() == stDescending, obszar, napis, przezroczysty, {});
    if (!WnetrzeKomorki(obszar).isEmpty())
        Canvas.TextRect(WnetrzeKomorki(obszar), obszar.left() + 1, obszar.top() + 1, napis);
}

QString TQVListGrid::DajTytulKol(const TQVLGColumn& kolumna, int szerokosc) const {
    const QStringList warianty = kolumna.ColName().split(u'|');
    // The first title that fits wins, so the variants between the bars should go from the longest
    // to the shortest. The last one is returned even if it is too wide, and split gives at least
    // one.
    for (const QString& wariant : warianty)
        if (TextWidth(wariant) <= szerokosc) return wariant;
    return warianty.last();
}

void TQVListGrid::DefDrawStatus(
    TKanwa& kanwa, QRect r, const QString& status, const TIkonaGrida& ikona, TIconPosition poz) {
    // The left edge of r serves as the pen: each text or picture moves it on for the next one. The
    // text goes before the icon or after it, and with a centred icon it is not written at all.
    const auto pisz = [&] {
        if (!r.isEmpty()) kanwa.TextRect(r, r.left(), r.top(), status);
        r.setLeft(r.left() + kanwa.TextWidth(status) + OdstepIkon);
    };
    if (ikona && poz == icpRight) pisz();
    for (const QPixmap& obraz : ikona.Obrazy()) {
        const QSize rozmiar = RozmiarObrazka(obraz);
        // In an area 18 high a picture 8 high is drawn at 20 / 2 - 4 - 2 = 4 below the top. One
        // too tall starts 2 above it.
        const int y = r.top() - 2 + std::max(0, (r.height() + 2) / 2 - rozmiar.height() / 2);
        kanwa.Malarz().drawPixmap(r.left(), y, obraz);
        r.setLeft(r.left() + rozmiar.width() + OdstepIkon);
    }
    if (!ikona || poz == icpLeft) pisz();
}
