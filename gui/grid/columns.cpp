/*
 * Keeps the columns of a list grid and passes their changes on to it. A setter stores its value,
 * and if the column sits in a collection that isn't being updated, it tells the grid what to
 * repaint, resize or sort. The collection owns the columns, and PoZmianie renumbers them after
 * each change of their order or number. Changes made inside WJednejZmianie reach the grid as one
 * new layout, when the outermost update ends. A separate set of live columns lets JakoKolumna
 * recognise whether an object is a column at all.
 */
#include "gui/grid/columns.h"
#include "base/core/text_cuts.h"
#include "gui/grid/list_grid.h"

KLASA_DEF(TKolumnaGrida);      // not registered: never stored
LISTA_DEF(TListaKolumnGrida);  // not registered: never stored

TZnalezione TListaKolumnGrida::JestKolGrida(const TQVLGColumn* kolumna) const {
    return JestObiektWgFun(TFunNumeru([&](int nr) { return (*this)[nr]->KolGrida == kolumna; }));
}

// The enum value is the index here, so the order must follow TQVLGSummaryType: suMostFreq is 8 and
// finds "MostFreq".
static constexpr QStringView NazwyRodzajowSum[] = {
    u"None", u"Sum", u"Min", u"Max", u"Avg", u"NotNull", u"Null", u"Variety", u"MostFreq", u"LeastFreq", u"Median"};

QString NazwaRodzajuSumy(TQVLGSummaryType rodzaj) { return NazwyRodzajowSum[rodzaj].toString(); }

// An unknown name gives an empty result, which differs from suNone: that one is the answer to
// "None".
std::optional<TQVLGSummaryType> RodzajSumyONazwie(QStringView nazwa) {
    for (int rodzaj = suNone; rodzaj <= suMedian; ++rodzaj)
        if (PorownajTeksty(nazwa, NazwyRodzajowSum[rodzaj]) == 0) return TQVLGSummaryType(rodzaj);
    return {};
}

// It is never freed, because a host may end its grids after our static objects.
static std::set<const TQVLGColumn*>& ZyweKolumny() {
    static auto& kolumny = *new std::set<const TQVLGColumn*>;
    return kolumny;
}

TQVLGColumn::TQVLGColumn() { ZyweKolumny().insert(this); }
TQVLGColumn::~TQVLGColumn() { ZyweKolumny().erase(this); }

// The address is only looked up among the live columns, so an object of another kind gives null.
TQVLGColumn* TQVLGColumn::JakoKolumna(TObiektLinii obiekt) {
    return ZyweKolumny().contains(obiekt.Wskaznik<TQVLGColumn>()) ? obiekt.Wskaznik<TQVLGColumn>() : nullptr;
}

// ---- A column's settings.

template<class T> static bool Zmien(T& pole, const T& wartosc) { return std::exchange(pole, wartosc) != wartosc; }

TQVListGrid* TQVLGColumn::Grid() const { return FKolumny ? FKolumny->Grid() : nullptr; }
// Null for a column outside a collection, for a collection without a grid and during an update. A
// setter that gets null here has stored its value and tells nobody.
TQVListGrid* TQVLGColumn::AktywnyGrid() const { return FKolumny && !FKolumny->FUpdateCount ? Grid() : nullptr; }

void TQVLGColumn::SetIndex(int indeks) {
    // With four columns, 9 becomes 3 and -2 becomes 0. The upper bound can't fall below 0, because
    // this column is itself in the collection.
    if (FKolumny) FKolumny->Przenies(FIndex, std::clamp(indeks, 0, FKolumny->Count() - 1));
}

void TQVLGColumn::Assign(const TQVLGColumn& zrodlo) {
    const auto przepisz = [&] {
        SetColName(zrodlo.FColName);
        // The name goes before the type and the sorting: SetFieldName resets the type to unknown,
        // and SetSortType looks at the new name to refuse "*".
        SetFieldName(zrodlo.FFieldName);
        SetAlignment(zrodlo.FAlignment);
        SetMask(zrodlo.FMask);
        SetWidth(zrodlo.FWidth);
        SetVisible(zrodlo.FVisible);
        SetFieldID(zrodlo.FFieldID);
        SetFieldType(zrodlo.FFieldType);
        SetSortType(zrodlo.FSortType);
        SetIsWide(zrodlo.FIsWide);
    };
    // A column outside a collection has no grid to spare from repeated refreshes, so its setters
    // run directly.
    FKolumny ? FKolumny->WJednejZmianie(przepisz) : przepisz();
}

void TQVLGColumn::RefreshGridCol(bool calaKolumna) {
    TQVListGrid* grid = AktywnyGrid();
    if (!grid || !grid->isVisible()) return;
    calaKolumna ? grid->InvalidateCol(FIndex) : grid->InvalidateCell(grid->FindCol(FIndex), 0, false);
}

QString TQVLGColumn::ColTitle() const { return PrzytnijTekst(FColName.section(u'|', 0, 0)); }

QString TQVLGColumn::GetDisplayName() const {
    if (!FColName.isEmpty()) return FColName.section(u'|', 0, 0);
    return FFieldName.isEmpty() ? u"TQVLGColumn"_s : FFieldName;
}

void TQVLGColumn::SetColName(const QString& nazwa) {
    if (Zmien(FColName, nazwa)) RefreshGridCol(false);
}

void TQVLGColumn::SetFieldName(const QString& nazwa) {
    if (!Zmien(FFieldName, nazwa)) return;
    // The type was that of the old field.
    FFieldType = TQVFieldType::ftUnknown;
    RefreshGridCol(true);
    if (!JestNumeremWiersza() || !Zmien(FSortType, stNotSorted)) return;
    // Grid() is used here so that the column leaves the sorted ones even during an update. Only
    // the refresh needs an active grid.
    if (TQVListGrid* grid = Grid()) std::erase(grid->SortedCols, this);
    if (TQVListGrid* grid = AktywnyGrid()) grid->RefreshSorting();
}

void TQVLGColumn::SetFieldType(TQVFieldType typ) {
    if (Zmien(FFieldType, typ)) RefreshGridCol(true);
}

void TQVLGColumn::SetMask(const QString& maska) {
    if (Zmien(FMask, maska)) RefreshGridCol(true);
}

void TQVLGColumn::SetAlignment(TAlignment wyrownanie) {
    if (Zmien(FAlignment, wyrownanie)) RefreshGridCol(true);
}

void TQVLGColumn::SetIsWide(bool szeroka) {
    FIsWide = szeroka;
    RefreshGridCol(true);
}

void TQVLGColumn::UstawSzerokoscWGridzie() {
    // Hiding gives the grid width 0 and leaves FWidth alone. A column of 80 that is hidden and
    // shown again gets its 80 back.
    if (TQVListGrid* grid = AktywnyGrid()) grid->SetColWidths(grid->FindCol(FIndex), FVisible ? FWidth : 0);
}

void TQVLGColumn::SetWidth(int szerokosc) {
    if (Zmien(FWidth, szerokosc)) UstawSzerokoscWGridzie();
}

void TQVLGColumn::SetVisible(bool widoczna) {
    if (!Zmien(FVisible, widoczna)) return;
    UstawSzerokoscWGridzie();
    // Called after hiding as well as after showing, when the grid already has the new width.
    if (TQVListGrid* grid = AktywnyGrid()) grid->PoWlaczeniuKolumny(*this);
}

void TQVLGColumn::SetSortType(TQVLGSortType typ) {
    if (JestNumeremWiersza() || !Zmien(FSortType, typ)) return;
    TQVListGrid* grid = AktywnyGrid();
    if (!grid) return;
    if (typ == stNotSorted) {
        std::erase(grid->SortedCols, this);
    } else if (std::ranges::count(grid->SortedCols, this) == 0) {
        grid->SortedCols.push_back(this);
    }
    grid->RefreshSorting();
}

void TQVLGColumn::CycleSortType() {
    SetSortType(FSortType == stNotSorted ? stAscending : FSortType == stAscending ? stDescending : stNotSorted);
}

void TQVLGColumn::SetGrouping(bool grupuje) {
    if (JestNumeremWiersza() || !Zmien(FGrouping, grupuje)) return;
    // FGrouping already holds the new value when the grid is called.
    if (TQVListGrid* grid = AktywnyGrid()) grupuje ? grid->AddGroupingCol(this) : grid->DeleteGroupingCol(this);
}

void TQVLGColumn::SetJoinToPrev(bool zlaczona) {
    if (JestNumeremWiersza() || !Zmien(FJoinToPrev, zlaczona)) return;
    if (TQVListGrid* grid = AktywnyGrid()) grid->RefreshGrouping();
}

void TQVLGColumn::SetSummaryType(TQVLGSummaryType rodzaj) {
    if (JestNumeremWiersza() || !Zmien(FSummaryType, rodzaj)) return;
    if (TQVListGrid* grid = AktywnyGrid()) grid->UstawAgregatKolumny(*this);
}

bool TQVLGColumn::IsEditable(int wiersz, TObiektBazowy* obiekt) {
    // A handler decides alone: Editable counts only when there is none.
    return OnIsEditable ? OnIsEditable(*this, wiersz, obiekt) : Editable;
}

// ---- The collection.

TQVLGColumn* TQVLGColumnList::KolumnaLubNic(int indeks) const {
    return indeks >= 0 && indeks < Count() ? FKolumny[indeks].get() : nullptr;
}

bool TQVLGColumnList::Zawiera(const TQVLGColumn* kolumna) const {
    // Compares addresses and never reads through the pointer that was passed.
    return std::ranges::any_of(FKolumny, [&](const auto& swoja) { return swoja.get() == kolumna; });
}

TQVLGColumn& TQVLGColumnList::GetColumn(int indeks) const {
    TQVLGColumn* kolumna = KolumnaLubNic(indeks);
    if (!kolumna) throw EListError(Format(u"List index out of bounds (%d)", {indeks}));
    return *kolumna;
}

TQVLGColumn& TQVLGColumnList::Add(std::unique_ptr<TQVLGColumn> kolumna) {
    TQVLGColumn& nowa = *FKolumny.emplace_back(std::move(kolumna));
    nowa.FKolumny = this;
    // Width 0 means that none was given. The field is written directly, because SetWidth could
    // call the grid while the index is still -1; PoZmianie assigns it below.
    if (FGrid && nowa.FWidth == 0) nowa.FWidth = FGrid->DefColWidth;
    PoZmianie();
    return nowa;
}

TQVLGColumn& TQVLGColumnList::Add(const QString& colName, const QString& fieldName, int width) {
    // The column is set up before it joins the collection, so its setters notify nobody and the
    // grid hears only of the finished column.
    auto kolumna = std::make_unique<TQVLGColumn>();
    kolumna->SetColName(colName);
    kolumna->SetFieldName(fieldName);
    kolumna->SetWidth(width);
    return Add(std::move(kolumna));
}

void TQVLGColumnList::Delete(int indeks) {
    // Called for its range check: a wrong index throws before anything has changed.
    GetColumn(indeks);
    // The local pointer keeps the column alive to the end of the method, since ZapomnijKolumne and
    // Grouping() still need it after it has left the list.
    const std::unique_ptr<TQVLGColumn> usuwana = std::move(FKolumny[indeks]);
    FKolumny.erase(FKolumny.begin() + indeks);
    usuwana->FKolumny = nullptr;
    const bool zmieniaWiersze = FGrid && FGrid->ZapomnijKolumne(*usuwana);
    // The remaining columns get their new indexes before the rows are refreshed.
    PoZmianie();
    if (zmieniaWiersze) usuwana->Grouping() ? FGrid->RefreshGrouping() : FGrid->RefreshView();
}

void TQVLGColumnList::Clear() {
    WJednejZmianie([this] {
        while (Count() > 0)
            Delete(Count() - 1);
    });
}

void TQVLGColumnList::Assign(const TQVLGColumnList& zrodlo) {
    // Clear would otherwise empty the very list that is to be copied.
    if (&zrodlo == this) return;
    WJednejZmianie([&] {
        // Clear opens a nested update. Its end brings the counter from 2 to 1, so the grid still
        // waits for the outer one.
        Clear();
        for (const TQVLGColumn& kolumna : zrodlo)
            Add().Assign(kolumna);
    });
}

// The target is the index after the move. For A B C D, moving 0 to 2 first leaves B C D and then
// gives B C A D.
void TQVLGColumnList::Przenies(int skad, int dokad) {
    if (skad == dokad) return;
    std::unique_ptr<TQVLGColumn> kolumna = std::move(FKolumny[skad]);
    FKolumny.erase(FKolumny.begin() + skad);
    FKolumny.insert(FKolumny.begin() + dokad, std::move(kolumna));
    PoZmianie();
}

void TQVLGColumnList::PoZmianie() {
    // The indexes are kept right during an update too; only the grid's layout waits until the
    // counter is 0.
    for (int indeks = 0; indeks < Count(); ++indeks)
        FKolumny[indeks]->FIndex = indeks;
    if (FGrid && !FUpdateCount) FGrid->OdswiezUkladKolumn();
}

void TQVLGColumnList::EndUpdate() {
    --FUpdateCount;
    PoZmianie();
}

void TQVLGColumnList::WJednejZmianie(const std::function<void()>& zmiany) {
    BeginUpdate();
    try {
        zmiany();
    } catch (...) {
        // Without this an exception would leave the counter raised, and the columns would stop
        // notifying the grid for good.
        EndUpdate();
        throw;
    }
    EndUpdate();
}

TZnalezione TQVLGColumnList::JestKolONazPola(QStringView nazwaPola) const {
    // Searching from the end finds the last match: among "Kod", "Nazwa", "KOD" the name "kod"
    // gives 2.
    for (int indeks = Count() - 1; indeks >= 0; --indeks)
        if (PorownajTeksty(FKolumny[indeks]->FFieldName, nazwaPola) == 0) return {true, indeks};
    return {};
}

TQVLGColumn* TQVLGColumnList::DajKolONazPola(QStringView nazwaPola) const {
    return KolumnaLubNic(JestKolONazPola(nazwaPola).Gdzie);
}

void TQVLGColumnList::ResetFieldTypes() {
    for (TQVLGColumn& kolumna : *this)
        kolumna.SetFieldType(TQVFieldType::ftUnknown);
}
