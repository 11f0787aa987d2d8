// Letting the user choose the visible columns and the grouping ones in a window.
#include "gui/grid/column_chooser.h"
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include <QScopedValueRollback>

// Opens a window in which the user picks either the grouping columns or the visible ones, then
// applies the choice. Both methods fill two lists, chosen and available, with column names that
// carry pointers to the columns, and pass them to WybierzKolumnyZList, which runs the handlers
// around the window. Afterwards KolumnyZListy turns the lists back into columns, and the order of
// the chosen list becomes the order in the grid.
static void DopiszKolumne(TStringList& lista, TQVLGColumn& kolumna) {
    lista.AddObject(kolumna.GetDisplayName(), &kolumna);
}

// Handlers may have added lines of their own, or deleted columns.
static std::vector<TQVLGColumn*> KolumnyZListy(const TStringList& lista, const TQVLGColumnList& kolumny) {
    std::vector<TQVLGColumn*> wynik;
    for (int nr = 0; nr < lista.Count(); ++nr) {
        auto* kolumna = lista.Objects(nr).Wskaznik<TQVLGColumn>();
        // The pointer counts only if the grid still has such a column, and a repeated one counts
        // once, at its first place: A, B, A gives A, B.
        if (kolumny.Zawiera(kolumna) && std::ranges::count(wynik, kolumna) == 0) wynik.push_back(kolumna);
    }
    return wynik;
}

// The single handler runs before the event's subscribers, so they receive the lists and the result
// as it left them.
void TQVListGrid::WywolajAfterColsChoosing(TStringList& wybrane, TStringList& dostepne, bool grupujace, bool& wynik) {
    if (AfterColsChoosing) AfterColsChoosing(*this, wybrane, dostepne, grupujace, wynik);
    FAfterColsChoosingEvent.Wywolaj(*this, wybrane, dostepne, grupujace, wynik);
}

bool TQVListGrid::WybierzKolumnyZList(TStringList& wybrane, TStringList& dostepne, bool grupujace) {
    if (BeforeColsChoosing) BeforeColsChoosing(*this, wybrane, dostepne, grupujace);
    const QPointer<QWidget> zywy(this);  // the grid's window may close while the chooser is open
    bool wynik = WybierzKolumny(wybrane, dostepne,
        grupujace ? u"Wybierz kolumny grupujące"_s : u"Wybierz kolumny tabeli"_s, SaKolumnyGrupuj(), !grupujace);
    if (!zywy) return false;
    // This runs after a cancelled choice too. The result goes by reference, so a handler can still
    // turn it either way.
    WywolajAfterColsChoosing(wybrane, dostepne, grupujace, wynik);
    return wynik;
}

bool TQVListGrid::WybierzKolGrupowania() {
    TStringList wybrane;
    TStringList dostepne;
    for (const TKolumnaGrupujaca& kolumna : FDaneGrupow->KolumnyGrupuj())
        DopiszKolumne(wybrane, *kolumna.KolGrida);
    for (int kol = 0; TQVLGColumn* kolumna = KolumnaNaPozycji(kol); ++kol) {
        if (!FindGroupingCol(kolumna) && MoznaGrupowacPoKol(kolumna->Index()) && FColumns.Zawiera(kolumna))
            DopiszKolumne(dostepne, *kolumna);
    }
    if (!WybierzKolumnyZList(wybrane, dostepne, true)) return false;

    // Showing and hiding may refresh the view, so it is done while the old tree still fits the grouping columns.
    for (TQVLGColumn* kolumna : KolumnyZListy(dostepne, FColumns)) {
        // Checked anew at each step, since showing the previous column may have removed this one.
        // Columns that were not grouping before are passed over, so a hidden one stays hidden.
        if (!FColumns.Zawiera(kolumna) || !kolumna->Grouping()) continue;
        kolumna->HiddenByGrouping = false;
        kolumna->SetVisible(true);
    }
    for (TQVLGColumn* kolumna : KolumnyZListy(wybrane, FColumns))
        if (FColumns.Zawiera(kolumna)) UkryjKolumne(*kolumna);

    TListaKolumnGrupujacych& grupujace = FDaneGrupow->KolumnyGrupuj();
    // The flags are cleared while the list still names its columns; once it is emptied, nothing
    // here would lead back to them.
    for (const TKolumnaGrupujaca& kolumna : grupujace)
        kolumna.KolGrida->FGrouping = false;
    grupujace.ZerujDane();
    // The list is read again, because hiding the columns above may have deleted some.
    for (TQVLGColumn* kolumna : KolumnyZListy(wybrane, FColumns)) {
        kolumna->FGrouping = true;
        grupujace.Dodaj().KolGrida = kolumna;
    }
    RefreshGrouping();
    return true;
}

bool TQVListGrid::WybierzKolTabelki() {
    TStringList wybrane;
    TStringList dostepne;
    for (int kol = 0; TQVLGColumn* kolumna = KolumnaNaPozycji(kol); ++kol)
        DopiszKolumne(kolumna->Visible() ? wybrane : dostepne, *kolumna);
    if (!WybierzKolumnyZList(wybrane, dostepne, false)) return false;
    {
        // Both flags hold until the end of this block, so the layout work and the handler below
        // already run with their former values.
        const QScopedValueRollback bezSum(FTrwaRefreshAggregates, true);
        const QScopedValueRollback bezZawiadomien(FTrwaZmianaPoWybKolumn, true);
        const std::vector<TQVLGColumn*> widoczne = KolumnyZListy(wybrane, FColumns);
        int kol = 0;
        for (TQVLGColumn* kolumna : widoczne) {
            // The present place is looked up for each column, because every move shifts the
            // others. With A, B, C shown and C, A chosen, C goes to 0, then A is found at 1 and
            // stays there, and B is hidden afterwards.
            if (FColumns.Zawiera(kolumna)) DefMoveCol(FindCol(kolumna->Index()), kol++);
            if (FColumns.Zawiera(kolumna)) kolumna->SetVisible(true);
        }
        for (TQVLGColumn& kolumna : FColumns)
            if (std::ranges::count(widoczne, &kolumna) == 0) kolumna.SetVisible(false);
    }
    OdswiezUkladKolumn();  // the column that was stretched may have moved
    WyrownajDoPrawej();
    SetCol(Col());  // it may be hidden now
    if (AfterGridColsChange) AfterGridColsChange(*this);
    // Makes up for a refresh of the summaries that was asked for but not yet done.
    if (FNeedsAggregRefresh) RefreshAggregates(true);
    return true;
}
