// The mouse on the header, the group bar, group rows, check boxes and summary rows.
#include "gui/forms/messages/operation_window.h"
#include "gui/grid/count_panel.h"
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/summaries.h"

constexpr int WierszeDoUkrycia = 3;  // a column that is dropped so many rows below the header is hidden

static TQVLGColumn& KolumnaGrupujaca(const TQVListGrid& grid, int nr) {
    return *grid.DaneGrupow().KolumnyGrupuj()[nr]->KolGrida;
}

static int IleGrupujacych(const TQVListGrid& grid) { return grid.DaneGrupow().KolumnyGrupuj().GetIleObiektow(); }

// MouseDown, MouseMove and a right-button MouseUp classify the point here before they use
// FClickedArea. The footer and the area are reset first, but FKliknietaKol and FKliknietyWiersz
// change only in the branch that finds them. Right of the last column the row is new, the column
// is still the earlier one and the area stays caNone, so a reader must look at the area first. The
// result is true over the header, the group bar and a footer.
bool TQVListGrid::UstalKliknietyObszar(QPoint punkt) {
    FClickedFooter.UstawWartosc(nullptr);
    FClickedArea = TClickedArea::caNone;
    if (WPaskuGrup(punkt.y())) {
        const TKolumnaGrupujaca* przycisk = FDaneGrupow->DajKolumne(punkt);
        FClickedArea = caTopMargin;
        FKliknietaKol = przycisk ? przycisk->KolGrida->Index() : -1;
    } else if (punkt.y() >= TopMargin()) {
        const auto [kol, wiersz] = MouseToGrid(punkt);
        FKliknietyWiersz = wiersz;
        if (kol >= 0 && kol < ColCount()) {
            // kol is a position on the screen, and GetColOrder turns it into the index of the
            // column. FindCol goes the other way, so calls that take a cell wrap the index in it.
            FKliknietaKol = GetColOrder(kol);
            FClickedFooter.UstawWartosc(DefGetObiekt<TStopka>(wiersz));
            if (wiersz < FixedRows()) {
                FClickedArea = caFixed;
            } else if (DefGetObiekt(wiersz)) {
                FClickedArea = FClickedFooter.Wartosc() ? caFooter : caCells;
            }
        }
    }
    return FPopupMyszka = FClickedArea == caFixed || FClickedArea == caTopMargin || FClickedArea == caFooter;
}

// ---- The press.

void TQVListGrid::MouseDown(const TMyszSiatki& mysz) {
    if (focusPolicy() != Qt::NoFocus) setFocus(Qt::MouseFocusReason);
    const bool lewy = mysz.Przycisk == Qt::LeftButton;
    // Asked before the base class, because a press handled here must not also reach
    // TQVSpecGrid::MouseDown as a press on a cell.
    if (lewy && WcisnietoPozaKomorka(mysz)) {
        FClickedCell = {-1, -1};  // the release is no click on a cell
        return;
    }
    // Kept before the base class handles the press, since Row() afterwards is the row that was
    // clicked.
    const int kotwica = Row();
    TQVSpecGrid::MouseDown(mysz);
    UstalKliknietyObszar(mysz.Punkt);
    if (!lewy) return;
    // The comparison with ShiftModifier is exact, so Ctrl+Shift selects no range. The state is
    // read after the base class has run, which leaves out presses that began a move or a resize.
    const bool zakres = FGridState == gsNormal && mysz.Shift == Qt::ShiftModifier && !mysz.Podwojne
        && FClickedArea == caCells && FLGOptions.testFlag(lgRowSelecting);
    if (zakres && !Jako<TGrupaWierszy>(CurGridItem())) {
        // The anchor row decides the new state of the whole range. With row 2 current and
        // unselected, Shift and a click on row 5 give ChangeSelection(2, 5, true); had row 2 been
        // selected, the last argument would be false.
        ChangeSelection(kotwica, Row(), !GetObjectSelected(DefGetObiekt(kotwica)));
    } else if (FClickedArea == caCells && TrafionoKratke(FKliknietaKol, FKliknietyWiersz, mysz.Punkt)) {
        PrzelaczPoleLogiczne(FKliknietaKol, FKliknietyWiersz);
    }
}

// Whether the left button went down on the group bar, on a node, or twice on a column's border.
bool TQVListGrid::WcisnietoPozaKomorka(const TMyszSiatki& mysz) {
    const bool zShiftem = mysz.Shift.testFlag(Qt::ShiftModifier);
    if (WPaskuGrup(mysz.Punkt.y())) {
        if (const TKolumnaGrupujaca* przycisk = FDaneGrupow->DajKolumne(mysz.Punkt)) {
            // FMovingCol marks that a button of the bar is carried and not a header. FMovingCell
            // still gets the position of the column's own header, because MoveCol needs it when
            // the button is dropped outside the bar.
            FMovingCol = przycisk->KolGrida;
            FMovingCell = FindCol(FMovingCol->Index());
            BeginCellMoving(gsColMoving, przycisk->BtnRect, mysz.Punkt, true);
            UstawInfoORozgrupowaniu();
        } else {
            // Nothing is toggled yet. MouseUp compares this box with the one under the release,
            // and FAllJoinBoxes carries the Shift key of the press until then.
            FClickedJoinBox.UstawWartosc(FDaneGrupow->DajJoinBox(mysz.Punkt));
            FAllJoinBoxes = zShiftem;
        }
        return true;
    }
    if (TGrupaWierszy* grupa = TrafionoWezelGrupy(mysz.Punkt)) {
        SetCurGridItem(grupa);
        ZwinRozwinBiezaca(zShiftem);
        return true;
    }
    TKomorkaSiatki komorka;
    if (!mysz.Podwojne || !Options().testFlag(goColSizing) || HitTest(mysz.Punkt, komorka) != gsColSizing) return false;
    if (TQVLGColumn* kolumna = KolumnaNaPozycji(komorka.Col)) DopasujKolumne(*kolumna, false);
    FClickedArea = TClickedArea::caNone;
    return true;
}

// Works out the rectangle of the icon inside the cell and looks for the point in it. In a cell 150
// wide that starts at 40, a centred icon 15 wide starts at 40 + 135 / 2 = 107. Read-only cells and
// rows without an object give false, so MouseDown toggles nothing there.
bool TQVListGrid::TrafionoKratke(int indeksKol, int wiersz, QPoint punkt) {
    TQVLGColumn* kolumna = FColumns.KolumnaLubNic(indeksKol);
    TObiektBazowy* obiekt = DefGetObiekt(wiersz);
    if (!kolumna || !kolumna->ShowCheckBox || !obiekt || Jako<TSpecElemDispListy>(obiekt)) return false;
    if (!kolumna->IsEditable(wiersz, obiekt)) return false;
    TIkonaGrida ikona;
    TIconPosition poz = icpLeft;
    DefGetIcon(indeksKol, wiersz, obiekt, ikona, poz);
    const QSize rozmiar(DefGetIconWidth(ikona, poz), DefGetIconHeight(ikona));
    const QRect r = CellRect(FindCol(indeksKol), wiersz);
    int x = r.left() + (r.width() - rozmiar.width()) / 2;
    if (poz != icpCenter) x = poz == icpLeft ? r.left() + OdstepIkon : r.right() - rozmiar.width() - OdstepIkon;
    return QRect({x, r.top() + (r.height() - rozmiar.height()) / 2}, rozmiar).contains(punkt);
}

// With AllowGrayed, true becomes false, false loses its value, and an empty field that reads as
// false becomes true. Without it the value just flips.
void TQVListGrid::PrzelaczPoleLogiczne(int indeksKol, int wiersz) {
    TQVLGColumn* kolumna = FColumns.KolumnaLubNic(indeksKol);
    TObiektBazowy* element = DefGetObiekt(wiersz);
    if (!kolumna || !element) return;
    const TQVFieldType typ = kolumna->CheckFieldType(&element->Klasa());
    if (typ != ftVolatile && typ != ftNormal) return;
    const auto [wlasciciel, nrPola] = typ == ftVolatile ? element->ObiektIPole(kolumna->FieldName(), true)
                                                        : TObiektBazowy::TMiejscePola{element, kolumna->FieldID()};
    auto* obiekt = Jako<TObiekt>(wlasciciel);
    // Czytaj and Pisz below work on a boolean field, so the owner, the number and the type are
    // checked before the first read.
    if (!obiekt || nrPola < 0 || !obiekt->PoleNrJestTypu(nrPola, TPoleBoolean::KlasaStat())) return;
    const bool bylo = obiekt->Czytaj<TPoleBoolean>(nrPola);
    if (kolumna->AllowGrayed && !bylo && obiekt->GetMaWartosc(nrPola)) {
        obiekt->SetMaWartosc(nrPola, false);
    } else {
        obiekt->Pisz<TPoleBoolean>(nrPola, !bylo);
    }
    InvalidateCell(FindCol(indeksKol), wiersz, false);
}

// ---- The move.

void TQVListGrid::MouseMove(const TMyszSiatki& mysz) {
    if (PnlLiczbaRek()) PnlLiczbaRek()->UkryjRamke();
    // The marked cell is cleared and found anew on each move, and the old one is kept for the
    // comparison at the end. After the base class has run, only the saved index is used and the
    // old column is not dereferenced.
    const TQVLGColumn* bylaKolumna = std::exchange(FColUnderCursor, nullptr);
    const int bylIndeks = bylaKolumna ? bylaKolumna->Index() : -1;
    const int bylWiersz = std::exchange(FRowUnderCursor, -1);
    UstalKliknietyObszar(mysz.Punkt);
    if (FGridState != gsNormal) {
        TQVSpecGrid::MouseMove(mysz);
        if (FGridState == gsColMoving) viewport()->setCursor(KursorPrzeciagania());
        if (FMovingCol) UstawInfoORozgrupowaniu();
    } else if (FClickedArea == caTopMargin && FKliknietaKol >= 0) {
        viewport()->setCursor(Qt::OpenHandCursor);
    } else if (FClickedArea == caTopMargin ? bool(FDaneGrupow->DajJoinBox(mysz.Punkt))
                                           : bool(TrafionoWezelGrupy(mysz.Punkt))) {
        viewport()->setCursor(Qt::PointingHandCursor);
    } else if (FClickedArea == caTopMargin) {
        viewport()->unsetCursor();
    } else {
        TQVSpecGrid::MouseMove(mysz);
        TQVLGColumn* kolumna =
            Jako<TWierszSum>(FClickedFooter.Wartosc()) ? FColumns.KolumnaLubNic(FKliknietaKol) : nullptr;
        if (kolumna && kolumna->SummaryType() == suNone) {  // its empty cell invites a right click
            FColUnderCursor = kolumna;
            FRowUnderCursor = FKliknietyWiersz;
        }
    }
    if (FColUnderCursor == bylaKolumna && FRowUnderCursor == bylWiersz) return;
    if (bylaKolumna) InvalidateCell(FindCol(bylIndeks), bylWiersz, false);
    if (FColUnderCursor) InvalidateCell(FindCol(FColUnderCursor->Index()), FRowUnderCursor, false);
}

QCursor TQVListGrid::KursorPrzeciagania() {
    if (!ObrazekWGridzie()) return Qt::ForbiddenCursor;
    if (FMovingCol) return Qt::ClosedHandCursor;
    // Tested before the plain place below the header, because a picture three rows down is below
    // it too and would get the forbidden cursor.
    if (ObrazekPodNaglowkiem(WierszeDoUkrycia) && FLGOptions.testFlag(lgColumnsOnOff)) return KursorProgramu(crUsun);
    const bool nieGrupuje = WPaskuGrup(FMovingRect.bottom()) && !MoznaUpuscicNaPasku();
    return ObrazekPodNaglowkiem(0) || nieGrupuje ? Qt::ForbiddenCursor : Qt::ClosedHandCursor;
}

bool TQVListGrid::ObrazekPodNaglowkiem(int oWierszy) const {
    // With one fixed row, rows 20 high and a top margin of 30, the limit for three more rows is (1
    // + 3) * 20 + 30 = 110.
    return FMovingRect.top() >= (FixedRows() + oWierszy) * DefRowHeight() + TopMargin();
}

// The header of a column that groups already stays where it is. Its button on the bar may move.
bool TQVListGrid::MoznaUpuscicNaPasku() {
    const int indeks = GetColOrder(FMovingCell);
    return MoznaGrupowacPoKol(indeks) && (FMovingCol || !FindGroupingCol(FColumns.KolumnaLubNic(indeks)));
}

int TQVListGrid::MiejsceWPaskuGrup() const {
    // The place is a gap between buttons, from 0 before the first to their number after the last,
    // and the centre of the carried picture picks it.
    return FDaneGrupow->KolumnyGrupuj().GdzieWstawicWgPoz(FMovingRect.center().x());
}

bool TQVListGrid::CanMoveCols() {
    return TQVSpecGrid::CanMoveCols() || (FLGOptions.testFlag(lgGroupingOnOff) && FGroupBarVisible);
}

std::optional<QRect> TQVListGrid::GetInsertRect() {
    if (!ObrazekWGridzie()) return {};
    if (!WPaskuGrup(FMovingRect.bottom())) return TQVSpecGrid::GetInsertRect();
    if (!SaKolumnyGrupuj() || !MoznaUpuscicNaPasku()) return {};
    const TListaKolumnGrupujacych& przyciski = FDaneGrupow->KolumnyGrupuj();
    const int miejsce = MiejsceWPaskuGrup();
    const TKolumnaGrupujaca* lewy = przyciski[miejsce - 1];
    const TKolumnaGrupujaca* prawy = przyciski[miejsce];
    const QRect pierwszy = przyciski[0]->BtnRect;
    const int odstep = pierwszy.left() / 2;
    int x = pierwszy.left() - odstep;
    // For two buttons at 8 and 76, each 60 wide, odstep is 4. Gap 0 gives 4, gap 1 gives (68 + 76)
    // / 2 + 1 = 73, and gap 2 gives 136 + 4 = 140.
    if (lewy) {
        const int koniec = lewy->BtnRect.left() + lewy->BtnRect.width();
        x = prawy ? (koniec + prawy->BtnRect.left()) / 2 + 1 : koniec + odstep;
    }
    return QRect(x, pierwszy.top(), 0, pierwszy.height());
}

// ---- The release.

void TQVListGrid::MouseUp(const TMyszSiatki& mysz) {
    ZwolnijOknaPrzeciagania();
    const bool spoczywal = FGridState == gsNormal;
    if (TQVLGColumn* kolumna = std::exchange(FMovingCol, nullptr)) {
        FGridState = gsNormal;
        viewport()->unsetCursor();
        if (ObrazekWGridzie()) UpuscPrzyciskGrupy(*kolumna);
        // Cleared only after the drop, because UpuscPrzyciskGrupy tells a click from a move by it.
        FCellMoved = false;
    } else if (const auto* zlacze = Jako<TKolumnaGrupujaca>(FClickedJoinBox.Wartosc())) {
        FClickedJoinBox.UstawWartosc(nullptr);
        if (FDaneGrupow->DajJoinBox(mysz.Punkt) == zlacze) PrzelaczZlacze(*zlacze->KolGrida);
    } else if (FGridState == gsColMoving && FCellMoved) {
        FGridState = gsNormal;
        viewport()->unsetCursor();
        if (TQVLGColumn* niesiona = KolumnaNaPozycji(FMovingCell); niesiona && ObrazekWGridzie())
            UpuscKolumne(*niesiona);
    } else {
        const bool naWierszu = FClickedArea == caCells && FClickedCell.Row == Row();
        TQVSpecGrid::MouseUp(mysz);
        const bool zCtrl = mysz.Przycisk == Qt::LeftButton && mysz.Shift == Qt::ControlModifier;
        if (spoczywal && naWierszu && zCtrl && FLGOptions.testFlag(lgRowSelecting)) ToggleCurRow();
    }
    if (mysz.Przycisk == Qt::RightButton) UstalKliknietyObszar(mysz.Punkt);  // for the menu that opens next
}

void TQVListGrid::UpuscPrzyciskGrupy(TQVLGColumn& kolumna) {
    if (!FCellMoved) {
        kolumna.CycleSortType();
        return UstawInfoORozgrupowaniu();
    }
    if (!WPaskuGrup(FMovingRect.bottom())) {
        const int indeks = kolumna.Index();
        if (const std::optional<int> dokad = FindDropCol()) MoveCol(FMovingCell, *dokad);
        if (FColumns.KolumnaLubNic(indeks) != &kolumna) return;  // a handler has changed the columns
        const int licznik = FUngrInfoCounter;
        kolumna.FJoinToPrev = false;
        kolumna.SetGrouping(false);
        return PoRozgrupowaniuMysza(licznik);
    }
    const TZnalezione skad = FindGroupingCol(&kolumna);
    const int dokad = MiejsceWPaskuGrup();
    // Both gaps next to the button mean its present place. The second button has number 1, and
    // gaps 1 and 2 leave it there.
    if (!skad || dokad == skad.Gdzie || dokad == skad.Gdzie + 1) return;
    const bool wPrawo = skad.Gdzie < dokad;
    // The joins stay where they are in the bar, whichever columns stand around them.
    if (dokad == 0) {
        // The first button has nothing to join to, so the moved column gives its flag to the one
        // that was first.
        KolumnaGrupujaca(*this, 0).FJoinToPrev = std::exchange(kolumna.FJoinToPrev, false);
    } else if (dokad < IleGrupujacych(*this)) {
        // Going right, the next neighbour inherits the flag of the leaving column. This has to
        // happen before the line below overwrites that flag.
        if (wPrawo) KolumnaGrupujaca(*this, skad.Gdzie + 1).FJoinToPrev = kolumna.JoinToPrev();
        kolumna.FJoinToPrev = KolumnaGrupujaca(*this, dokad).JoinToPrev();
    }
    // Gaps are counted with the moved button still in place, so going right takes one off. From
    // number 1 to gap 3 the button ends at number 2.
    MoveGroupingCol(skad.Gdzie, wPrawo ? dokad - 1 : dokad);
}

void TQVListGrid::PrzelaczZlacze(TQVLGColumn& kolumna) {
    // The clicked box sets the value. If Shift was down at the press, every grouping column gets
    // it, written straight into the field so that one RefreshGrouping at the end covers them all.
    const bool zlaczona = !kolumna.JoinToPrev();
    if (!FAllJoinBoxes) return kolumna.SetJoinToPrev(zlaczona);
    for (const TKolumnaGrupujaca& grupujaca : FDaneGrupow->KolumnyGrupuj())
        grupujaca.KolGrida->FJoinToPrev = zlaczona;
    RefreshGrouping();
}

void TQVListGrid::UpuscKolumne(TQVLGColumn& kolumna) {
    if (WPaskuGrup(FMovingRect.bottom())) {
        if (!MoznaUpuscicNaPasku()) return;
        const int miejsce = MiejsceWPaskuGrup();
        // Dropped between two buttons, the column takes the flag of the right one and so enters a
        // joined pair as joined. At either end it keeps its own.
        if (miejsce > 0 && miejsce < IleGrupujacych(*this))
            kolumna.FJoinToPrev = KolumnaGrupujaca(*this, miejsce).JoinToPrev();
        AddGroupingCol(&kolumna, miejsce);
    } else if (const std::optional<int> dokad = FindDropCol()) {
        MoveCol(FMovingCell, *dokad);
    } else if (FLGOptions.testFlag(lgColumnsOnOff) && ObrazekPodNaglowkiem(WierszeDoUkrycia)) {
        UkryjKolumne(kolumna);
    }
}

// ---- Clicks.

void TQVListGrid::FixedClick(int kol, int wiersz, const TMyszSiatki& mysz) {
    const bool sortuje = mysz.Przycisk == Qt::LeftButton && FLGOptions.testFlag(lgSortingOnOff) && wiersz < FixedRows()
        && KolumnaNaPozycji(kol) && !BlokadaZmianySort && (!OnCanSortCol || OnCanSortCol(*this, kol));
    if (TQVLGColumn* kolumna = sortuje ? KolumnaNaPozycji(kol) : nullptr) {
        if (!mysz.Shift.testFlag(Qt::ShiftModifier)) {
            // Without Shift the sorting of the other columns is dropped, except for those that
            // group. The clicked column is not reset, because CycleSortType goes on from its
            // present type.
            SortedCols.clear();
            for (TQVLGColumn& inna : FColumns)
                if (&inna != kolumna && !FindGroupingCol(&inna)) inna.FSortType = stNotSorted;
        }
        if (!kolumna->JestNumeremWiersza()) {
            kolumna->CycleSortType();
        } else if (!mysz.Shift.testFlag(Qt::AltModifier)) {
            RefreshSorting();
        }
    }
    TQVSpecGrid::FixedClick(kol, wiersz, mysz);
}

void TQVListGrid::CellDblClick(int kol, int wiersz) {
    if (!DefGetObiekt<TGrupaWierszy>(wiersz)) return TQVSpecGrid::CellDblClick(kol, wiersz);
    // The row has to be current before ZwinRozwinBiezaca, which gets no row. A handler replaces
    // the folding.
    SetRow(wiersz);
    if (OnGroupDblClick) return OnGroupDblClick(*this, kol, wiersz);
    ZwinRozwinBiezaca(FOstatniaMysz.Shift.testFlag(Qt::ShiftModifier));
}
