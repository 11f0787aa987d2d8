/*
 * Puts a query result into a grid, either with a row for each object and nested results behind a
 * double click, or with masters and details joined in one table. UnpackData takes the result and
 * picks the first view; PokazWidok then clears the grid, builds the columns and hands over the
 * rows. In the default view the grid calls back for cells, comparisons and computed values, and
 * these find their record through NrRekordu. WyczyscGrid has to come before the result is replaced
 * or released, because the grid holds its rows. Choosing leads from selected rows back to the main
 * objects and their ids in the view.
 */
#include "gui/views/queries/result_window.h"
#include "base/model/lists/value_lists.h"
#include "base/model/objects/paths.h"
#include "gui/forms/caption_bar.h"
#include "gui/grid/filter_row.h"
#include "gui/grid/row_order.h"
#include "gui/kit/application.h"
#include "gui/kit/layout.h"

constexpr QStringView NapisJednejTabeli = u"Pokaż dane w jednej tabeli";
constexpr QStringView TekstBrakuDanych = u"Brak danych";
constexpr QStringView TytulOkna = u"Lista obiektów";
constexpr int SzerokoscZnakuSortowania = 12;
constexpr int SzerokoscListyKolumn = 150;  // for "(wszystkie widoczne)" in the fonts that stand in for ours

bool PokazWynikZapytania(
    const TRef<IQVObjSelectResult>& wynik, int wysokosc, bool wybor, const QString& tytul, TObiektBazowy** obiekt) {
    // Cleared first, so a caller gets null unless the window closes with OK and `wybor` is set.
    if (obiekt) *obiekt = nullptr;
    if (!ZapewnijAplikacje()) return false;
    TfrmQVObjSelectResult okno;
    // No view is passed, so selecting objects in it stays switched off in this window.
    okno.UnpackData(wynik, tytul, nullptr);
    if (wysokosc > 0) {
        okno.QVFormOptions = 0;  // a stored height would take its place
        okno.resize(okno.width(), wysokosc);
    }
    okno.butWybierz->setVisible(wybor);
    if (okno.ShowModal() != mrOk) return false;
    if (wybor && obiekt) *obiekt = okno.lgObjects->CurListItem();
    return true;
}

// ---- Rules

static bool JestPolemZagniezdzonym(const TQVObjectField& pole) { return pole.QVDataType() == qdtObjectList; }

static TRef<IQVObjSelectResult> WynikZagniezdzony(const TQVFieldRec& pole) {
    return pole.SelectResultExists() ? pole.ExistsSelectResult() : nullptr;
}

// Tells whether each record can be joined with its nested results into plain rows. Nested results
// must not be empty, must pass the same test themselves, and at most one for a record may have
// several rows. Details of 1 and 3 rows pass; with 2 and 3 rows `ileWielokrotnych` reaches 2 and
// the answer is false.
static bool RekordyDajaTabele(IQVObjSelectResult& wynik, bool glowny) {
    for (int nr = 0; nr < wynik.Count(); ++nr) {
        int ileZagniezdzonych = 0, ileWielokrotnych = 0;
        for (TQVObjectField& pole : wynik.ObjectFields()) {
            if (!JestPolemZagniezdzonym(pole)) continue;
            ++ileZagniezdzonych;
            const auto szczegoly = WynikZagniezdzony({pole, *wynik.GetObject(nr), nr});
            if (!szczegoly || szczegoly->IsEmpty() || !RekordyDajaTabele(*szczegoly, false)) return false;
            if (szczegoly->Count() > 1 && ++ileWielokrotnych > 1) return false;
        }
        // The count of nested fields is the same for all records, so this returns at the first
        // record or not at all. With none, the answer is true inside a nested result but false at
        // the top. With two or more, later records are checked too, as their row counts may
        // differ.
        if (ileZagniezdzonych <= 1) return ileZagniezdzonych == 1 || !glowny;  // the first record decides
    }
    return !wynik.IsEmpty();
}

bool MoznaPokazacWJednejTabeli(IQVObjSelectResult& wynik) {
    bool saZagniezdzone = false, saObliczane = false;
    for (const TQVObjectField& pole : wynik.ObjectFields()) {
        saZagniezdzone |= JestPolemZagniezdzonym(pole);
        saObliczane |= !pole.IsQVField();
    }
    // Without nested fields the one table is offered only when some field is computed.
    return saZagniezdzone ? RekordyDajaTabele(wynik, true) : saObliczane;
}

static bool JestTypemCzasu(int typ) { return typ >= qdtDate && typ <= qdtDateTime; }

TQVLGSummaryTypes DozwoloneSumyTypu(int typDanych) {
    // The type constants are compared as ranges, so their order matters: a constant added inside a
    // range takes over its summaries. Each return below ends a group. Objects and lists get just
    // the two null counts, the range from boolean to wide string gets no minimum or maximum, and
    // dates and times get no sum or average.
    TQVLGSummaryTypes sumy{suNotNull, suNull};
    if ((typDanych >= qdtStrList && typDanych <= qdtObject) || typDanych == qdtObjectList) return sumy;
    sumy.insert({suVariety, suMostFreq, suLeastFreq, suMedian});
    if (typDanych >= qdtBoolean && typDanych <= qdtWideString) return sumy;
    sumy.insert({suMin, suMax});
    if (!JestTypemCzasu(typDanych)) sumy.insert({suNone, suSum, suAvg});
    return sumy;
}

// ---- Life

TfrmQVObjSelectResult::TfrmQVObjSelectResult(QWidget* rodzic)
    : TQVForm(u"frmQVObjSelectResult"_s, TytulOkna.toString(), rodzic),
      lgfFiltr(Nowa<TQVListGridFilter>(u"lgfFiltr"_s)), lgObjects(Nowa<TQVListGrid>(u"lgObjects"_s)),
      butWybierz(Zamykajacy(u"butWybierz"_s, u"&Wybierz"_s, mrOk)),
      butAnuluj(Zamykajacy(u"butAnuluj"_s, u"Zamknij"_s, mrCancel)), pmlgObjects(new TQVPopupMenu(this)),
      opcSelectObjects(pmlgObjects->addAction(u"Wybierz zaznaczone"_s)),
      opcChangeView(pmlgObjects->addAction(NapisJednejTabeli.toString())) {
    // The two menu actions above are made from pmlgObjects, so that member has to stay declared
    // before them: members are initialised in the order of their declaration.
    setLayout(Kolumna({lgfFiltr, lgObjects, Wiersz({{}, butWybierz, butAnuluj})}));
    DodajNaglowek(TekstBrakuDanych.toString());
    setMinimumSize(500, 120);
    resize(784, 562);
    Position = poScreenCenter;
    lgfFiltr->SetColumnsWidth(SzerokoscListyKolumn);

    pmlgObjects->setObjectName(u"pmlgObjects"_s);
    opcSelectObjects->setObjectName(u"opcSelectObjects"_s);
    opcChangeView->setObjectName(u"opcChangeView"_s);
    // Both actions stay disabled until UnpackData finds a result that allows them.
    opcSelectObjects->setEnabled(false);
    opcChangeView->setEnabled(false);
    connect(
        opcSelectObjects, &QAction::triggered, this, [this] { WykonajWOknie([this] { opcSelectObjectsClick(); }); });
    connect(opcChangeView, &QAction::triggered, this, [this] { WykonajWOknie([this] { PokazWidok(!FDefaultView); }); });
    PodlaczGrid();
}

void TfrmQVObjSelectResult::PodlaczGrid() {
    TQVListGrid& grid = *lgObjects;
    grid.SetOptions(
        goFixedVertLine | goFixedHorzLine | goVertLine | goHorzLine | goRowSelect | goColSizing | goColMoving);
    grid.SetLGOptions(
        lgSortingOnOff | lgInternalSorting | lgAutoSearch | lgRowSelecting | lgSummaryOnOff | lgDontStoreSummary);
    grid.SetFooter(true);
    grid.SetGroupFooters(true);
    grid.SetAlwaysFooters(true);
    grid.SetFiltered(true);
    grid.PopupMenu = pmlgObjects;
    grid.OnGetText = [this](QWidget&, int indeksKol, int wiersz) { return lgObjectsGetText(indeksKol, wiersz); };
    grid.OnDblClick = [this](QWidget&, int kol, int wiersz) { lgObjectsDblClick(kol, wiersz); };
    grid.OnCompareFields = Metoda<&TfrmQVObjSelectResult::lgObjectsCompareFields>(this);
    grid.OnCanAggregateCol = [this](QWidget&, int indeksKol, TQVLGSummaryTypes& dozwolone) {
        // Computed columns of the default view carry their type as a negative tag, hence the
        // absolute value.
        dozwolone = DozwoloneSumyTypu(std::abs(lgObjects->Columns()[indeksKol].Tag));
    };
    grid.Loaded();
    grid.setFocus();

    lgfFiltr->SetOptions(lgfColumnChoice | lgfAnywhere | lgfFilter);
    lgfFiltr->OnAcceptSearchCol = [this](QWidget&, TQVLGColumn& kolumna, bool& przyjeta) {
        // The cells of a nested column show the same prompt, so there is nothing in them to search
        // for.
        przyjeta = !JestZagniezdzona(kolumna);
    };
    lgfFiltr->SetListGrid(lgObjects);
}

// The grid ends later than the result.
TfrmQVObjSelectResult::~TfrmQVObjSelectResult() {
    // The grid is a child widget, deleted by the base class after the members here are gone, so it
    // has to let go of its rows and columns now.
    WykonajMimoBledow(u"TfrmQVObjSelectResult", [this] { WyczyscGrid(); });
}

void TfrmQVObjSelectResult::Dokuj(QWidget& panel) {
    // Inside a panel the layout of that panel sets the size and place.
    QVFormOptions = 0;
    Position = poDesigned;
    butWybierz->hide();
    butAnuluj->hide();
    // Lifts the minimum of 500 by 120 from the constructor, which would keep the panel from
    // getting smaller.
    setMinimumSize(1, 1);
    layout()->setContentsMargins(0, layout()->contentsMargins().top() / 2, 0, 0);
    setParent(&panel, Qt::Widget);
    panel.setLayout(BezMarginesow(Kolumna({this})));
    // Qt hides a widget when its parent changes, so it has to be shown again.
    show();
}

// ---- Loading

void TfrmQVObjSelectResult::UnpackData(TRef<IQVObjSelectResult> wynik, const QString& tytul, IGUIDok* guiDok) {
    // Has to come before the result is replaced: the grid may still show rows of the old one, and
    // the assignment may release it.
    WyczyscGrid();
    FDefaultView = true;
    FIQVObjSelectResult = std::move(wynik);
    FGUIDok = guiDok;
    FTitle = tytul;
    // The keys are addresses of the old result's objects and mean nothing for the new one.
    FObjectIndexes.clear();
    opcSelectObjects->setEnabled(false);
    opcChangeView->setEnabled(false);
    UstawTytul();
    // The grid stays empty and both actions disabled.
    if (!FIQVObjSelectResult || FIQVObjSelectResult->IsEmpty()) return;

    bool jednaTabela = MoznaPokazacWJednejTabeli(*FIQVObjSelectResult);
    try {
        // Builds the records now, while a failure can still be answered with the default view.
        // MoznaPokazacWJednejTabeli may have looked at the first record alone.
        if (jednaTabela) FIQVObjSelectResult->ObjectRecords();
    } catch (const Exception&) {
        jednaTabela = false;  // a later record is not like the first
    }
    // The one table is shown first wherever it is possible; the action then leads to the default
    // view and back.
    PokazWidok(!jednaTabela);
    opcChangeView->setEnabled(jednaTabela);
    opcSelectObjects->setEnabled(FGUIDok != nullptr);
    if (FGUIDok) opcSelectObjects->setText(u"Wybierz zaznaczone wiersze"_s);
}

void TfrmQVObjSelectResult::UstawTytul() {
    QString tytul = FTitle;
    // A given title wins. Otherwise the name comes from the first object, or from the class if
    // that name is empty or there is no object. Without a class the window gets its general title
    // and the caption says that there is no data.
    if (const TKlasa* klasa = FIQVObjSelectResult ? FIQVObjSelectResult->ObjectClass() : nullptr;
        klasa && tytul.isEmpty()) {
        const TObiekt* pierwszy = FIQVObjSelectResult->GetObject(0);
        const QStringView nazwa = pierwszy ? pierwszy->NazwaPolaNr(-1) : QStringView();
        tytul = Format(u"Dane typu \"%s\"", {nazwa.isEmpty() ? klasa->Nazwa() : nazwa});
    }
    setWindowTitle(tytul.isEmpty() ? TytulOkna.toString() : tytul);
    DajNaglowek()->SetCaption(tytul.isEmpty() ? TekstBrakuDanych.toString() : tytul);
}

void TfrmQVObjSelectResult::WyczyscGrid() {
    // The handler goes first, so that clearing the sorting below cannot reach it.
    lgObjects->OnSortChange = {};
    lgObjects->SetListaGrida(nullptr);
    lgObjects->ClearSorting();
    lgObjects->Columns().Clear();
    // PokazZnakiSortowania may have switched internal sorting off for the previous view.
    lgObjects->SetLGOptions(lgObjects->LGOptions() | lgInternalSorting);
    lgObjects->SetPokazIleRekordow(false);
    // Emptied after the rows and columns are gone, because the column callbacks work with both
    // containers.
    FPolaKolumn.clear();
    FObliczone.clear();
}

void TfrmQVObjSelectResult::PokazWidok(bool domyslny) {
    WyczyscGrid();
    FDefaultView = domyslny;
    opcChangeView->setText(domyslny ? NapisJednejTabeli.toString() : u"Widok domyślny"_s);
    try {
        TListaBazowa& wiersze = domyslny ? KolumnyWidokuDomyslnego() : KolumnyJednejTabeli();
        // With a single column there is nothing to group by, so the group bar is hidden.
        const bool grupowanie = lgObjects->Columns().Count() > 1;
        lgObjects->SetLGOptions(lgObjects->LGOptions().setFlag(lgGroupingOnOff, grupowanie));
        lgObjects->SetGroupBarVisible(grupowanie);
        lgObjects->SetPokazIleRekordow(true);
        lgObjects->SetListaGrida(&wiersze);
        lgObjects->RefreshView();
        lgObjects->DopasujKolumny(false);
        // Done after the fitting, which would otherwise set the width again. A sorted column
        // fitted to 80 becomes 92, which leaves room for the sort mark.
        for (TQVLGColumn* kolumna : lgObjects->SortedCols)
            kolumna->SetWidth(kolumna->Width() + SzerokoscZnakuSortowania);
    } catch (...) {
        // An error midway would leave columns without matching rows, so the grid is emptied before
        // the error goes on.
        WyczyscGrid();
        throw;
    }
}

TQVLGColumn& TfrmQVObjSelectResult::DodajKolumne(const QString& tytul, const QString& nazwaPola, int tag) {
    constexpr int marginesy = 5;
    TQVLGColumn& kolumna = lgObjects->Columns().Add(tytul, nazwaPola, lgObjects->TextWidth(tytul) + marginesy);
    // The absolute value is the data type. A negative tag marks a computed column of the default
    // view, and lgObjectsCompareFields decides by it.
    kolumna.Tag = tag;
    const int typ = std::abs(tag);
    if (typ == qdtByte || (typ >= qdtSmallint && typ <= qdtDouble)) kolumna.SetAlignment(taRightJustify);
    if (typ == qdtBoolean || JestTypemCzasu(typ)) kolumna.SetAlignment(taCenter);
    if (typ == qdtBoolean) kolumna.SetMask(u"Tak;Nie"_s);
    return kolumna;
}

static QString TytulKolumny(const TQVObjectField& pole, const TKlasa* klasa) {
    QString tytul = pole.QVFieldAlias();
    const auto* wzor = Jako<TObiekt>(WzorLubNic(klasa));
    // The alias from the query comes first, then the class's own edit name, but that only for a
    // stored field whose path has one step. The field name is the last resort.
    if (tytul.isEmpty() && wzor && pole.IsQVField() && pole.Indexes().size() == 1)
        tytul = wzor->NazwaEdycjiPolaNr(pole.Indexes().front());
    return tytul.isEmpty() ? pole.QVFieldName() : tytul;
}

// Both compute what is computed at once: that gives it its type, and an error does not come back at every painting.
TListaBazowa& TfrmQVObjSelectResult::KolumnyWidokuDomyslnego() {
    IQVObjSelectResult& wynik = *FIQVObjSelectResult;
    for (int nrPola = 0; nrPola < wynik.FieldCount(); ++nrPola) {
        TQVObjectField& pole = *wynik.ObjectFields()[nrPola];
        bool saSzczegoly = false;
        // Stops at the first record that has a nested result. A nested field without one in any
        // record gets no column.
        for (int nr = 0; nr < wynik.Count() && JestPolemZagniezdzonym(pole) && !saSzczegoly; ++nr)
            saSzczegoly = TQVFieldRec(pole, *wynik.GetObject(nr), nr).SelectResultExists();
        if (JestPolemZagniezdzonym(pole) && !saSzczegoly) continue;
        // Has to run before the data type is read below, as a computed field gets its type from
        // its values.
        for (int nr = 0; nr < wynik.Count() && !pole.IsQVField(); ++nr)
            pole.GetFieldValue(*wynik.GetObject(nr));

        // Skipped fields make column and field numbers differ: if field 1 is skipped, columns 0
        // and 1 stand for fields 0 and 2.
        FPolaKolumn.push_back(nrPola);
        // An empty field name is what JestZagniezdzona knows a nested column by.
        TQVLGColumn& kolumna = DodajKolumne(TytulKolumny(pole, wynik.ObjectClass()),
            saSzczegoly ? QString() : pole.QVFieldName(), pole.IsQVField() ? pole.QVDataType() : -pole.QVDataType());
        if (pole.IsQVField()) continue;
        kolumna.OnZnajdzPole = [this, nrPola](const TObiektBazowy& obiekt) { return PoleObliczane(obiekt, nrPola); };
    }
    // Needs the finished columns and FPolaKolumn to match the sort keys to them.
    PokazZnakiSortowania();
    return wynik.ObjList();
}

TListaBazowa& TfrmQVObjSelectResult::KolumnyJednejTabeli() {
    TQVObjectRecordList& rekordy = FIQVObjSelectResult->ObjectRecords();
    for (const TQVObjectRecord& rekord : rekordy)
        for (const TQVFieldRec& pole : rekord.GetFieldRecList())
            if (!pole.ObjectField()->IsQVField()) pole.DajWartosc();
    if (rekordy.ListaPusta()) return rekordy;
    // The first record gives the columns for the whole table. The field name is the column's
    // position as text: the count is taken before the column is added, so the third one gets "2".
    for (const TQVFieldRec& pole : rekordy[0]->GetFieldRecList()) {
        DodajKolumne(pole.DajOpis().isEmpty() ? pole.DajNazwe() : pole.DajOpis(),
            QString::number(lgObjects->Columns().Count()), pole.DajTypDanych());
    }
    return rekordy;
}

// The query may order by fields that it does not select, so the rows keep its order until the user asks for another.
void TfrmQVObjSelectResult::PokazZnakiSortowania() {
    IQVObjSelectResult& wynik = *FIQVObjSelectResult;
    if (wynik.OrderByFields().ListaPusta()) return;
    // Switched off before the marks are set, so that the grid does not sort by them.
    lgObjects->SetLGOptions(lgObjects->LGOptions().setFlag(lgInternalSorting, false));
    for (const TQVSorting& klucz : wynik.OrderByFields()) {
        for (TQVLGColumn& kolumna : lgObjects->Columns()) {
            if (wynik.ObjectFields()[FPolaKolumn[kolumna.Index()]] != klucz.ObjectFieldRef()) continue;
            kolumna.SetSortType(klucz.Desc() ? stDescending : stAscending);
        }
    }
    // Remembers the sorting as the query gave it. The first different sorting turns internal
    // sorting on and sorts the rows; from then on the handler returns at once, as the grid does
    // the work itself.
    lgObjects->OnSortChange = [this, klucze = lgObjects->SortingConfig()](QWidget&) {
        if (lgObjects->LGOptions().testFlag(lgInternalSorting) || lgObjects->SortingConfig() == klucze) return;
        lgObjects->SetLGOptions(lgObjects->LGOptions() | lgInternalSorting);
        lgObjects->RefreshSorting();
    };
}

// ---- Cells

int TfrmQVObjSelectResult::NrRekordu(const TObiektBazowy* obiekt) {
    // Filled at the first question and kept until UnpackData brings another result, so later
    // lookups do not search the list.
    if (FObjectIndexes.isEmpty()) {
        for (int nr = 0; nr < FIQVObjSelectResult->Count(); ++nr)
            FObjectIndexes.insert(FIQVObjSelectResult->GetObject(nr), nr);
    }
    return FObjectIndexes.value(obiekt, -1);
}

TQVFieldRec TfrmQVObjSelectResult::PoleRekordu(const TObiektBazowy& obiekt, const TQVLGColumn& kolumna) {
    // Moves the result to another record as a side effect, so nothing may rely on its current
    // record across this call. The object must belong to the result.
    FIQVObjSelectResult->SetRecNo(NrRekordu(&obiekt));
    return FIQVObjSelectResult->Field(FPolaKolumn[kolumna.Index()]);
}

// The cells of a record give a computed value a field of its kind, so that it is shown, searched and summed like
// others.
TObiektBazowy::TMiejscePola TfrmQVObjSelectResult::PoleObliczane(const TObiektBazowy& obiekt, int nrPola) {
    const int nr = NrRekordu(&obiekt);
    if (nr < 0) return {};
    std::unique_ptr<TQVObjectRecord>& rekord = FObliczone[nr];
    if (!rekord) {
        rekord = std::make_unique<TQVObjectRecord>();
        // Takes in all fields of the result, not just the shown ones, so the field number and not
        // the column number is the position in this record. It is built once for a record and
        // serves its other computed columns too.
        for (TQVObjectField& pole : FIQVObjSelectResult->ObjectFields())
            rekord->GetFieldRecList().emplace_back(pole, *FIQVObjSelectResult->GetObject(nr), nr);
    }
    return rekord->ZnajdzPole(QString::number(nrPola));
}

QString TfrmQVObjSelectResult::lgObjectsGetText(int indeksKol, int wiersz) {
    const TQVLGColumn* kolumna = lgObjects->Columns().KolumnaLubNic(indeksKol);
    // The prompt is for rows that stand for a record of the result; any other row keeps the grid's
    // own text.
    const bool zagniezdzona = kolumna && JestZagniezdzona(*kolumna) && NrRekordu(lgObjects->DefGetObiekt(wiersz)) >= 0;
    return zagniezdzona ? u"Kliknij..."_s : lgObjects->DefGetText(indeksKol, wiersz);
}

int TfrmQVObjSelectResult::lgObjectsCompareFields(
    TQVLGColumn& kolumna, const TObiektBazowy& a, const TObiektBazowy& b) {
    // Nested results have no order among themselves, so such a column leaves the rows equal.
    if (JestZagniezdzona(kolumna)) return 0;
    if (!FDefaultView || kolumna.Tag > 0) return kolumna.DefCompareFields(a, b);
    // Reached by computed columns of the default view, whose values are compared directly and not
    // through a field of the object.
    return PorownajWartosciKomorek(PoleRekordu(a, kolumna).JakoVariant(), PoleRekordu(b, kolumna).JakoVariant());
}

void TfrmQVObjSelectResult::lgObjectsDblClick(int kol, int wiersz) {
    const TQVLGColumn* kolumna = lgObjects->KolumnaNaPozycji(kol);
    const TObiektBazowy* obiekt = lgObjects->DefGetObiekt(wiersz);
    // Goes on only for a nested cell in a row of the result, which also gives PoleRekordu the
    // valid record that it needs.
    if (!kolumna || !JestZagniezdzona(*kolumna) || NrRekordu(obiekt) < 0) return;
    const TQVFieldRec pole = PoleRekordu(*obiekt, *kolumna);
    const auto szczegoly = WynikZagniezdzony(pole);
    if (!szczegoly) return;

    constexpr int wierszeStale = 3, naSumy = 24, ramka = 2;
    const int margines = layout()->contentsMargins().left(), przyciski = butAnuluj->sizeHint().height();
    const int pozaGridem = lgObjects->y() + przyciski + layout()->spacing() + margines;
    const int pasekGrup = szczegoly->FieldCount() < 2 ? 0 : TQVListGrid::WysokoscPaskaGrup;
    // The row count is capped before it is multiplied by the row height, so a huge result cannot
    // overflow the number. Two records count as 2 + 3 = 5 rows.
    const int wierszy = std::min(szczegoly->Count(), NajwyzszeZagniezdzone) + wierszeStale;
    const int wysokosc = pozaGridem + wierszy * lgObjects->DefRowHeight() + pasekGrup + naSumy + ramka;
    // The height is capped again, now in pixels. As it is above 0, the new window does not take a
    // stored height.
    PokazWynikZapytania(szczegoly, std::min(wysokosc, NajwyzszeZagniezdzone), false, pole.DajOpis());
}

// ---- Choosing

// A row of the one table may begin with a field of a detail.
const TObiektBazowy* TfrmQVObjSelectResult::ObiektGlowny(const TObiektBazowy& wiersz) {
    const TObiektBazowy* obiekt = &wiersz;
    // A joined row is a record and not an object of the model, so the climb starts from the object
    // of its first field and goes up through the parents until one belongs to the result. It gives
    // null if none does.
    if (const auto* rekord = Jako<TQVObjectRecord>(obiekt)) obiekt = rekord->GetFieldRecList().front().Object();
    while (obiekt && NrRekordu(obiekt) < 0)
        obiekt = obiekt->Rodzic();
    return obiekt;
}

void TfrmQVObjSelectResult::opcSelectObjectsClick() {
    if (!FGUIDok || lgObjects->CzyPusto()) return;
    TListaWskObiektow wybrane;
    TPoleIntList listaID;
    QSet<int> dodane;
    for (const TObiektBazowy& wiersz : lgObjects->DajListeWybranych(wybrane, true)) {
        const TObiektBazowy* obiekt = ObiektGlowny(wiersz);
        if (!obiekt) continue;
        const int id = FGUIDok->DajIdZObiektu(obiekt);
        // Several rows of the one table can lead to the same master: three selected details of one
        // master add its id once.
        if (dodane.contains(id)) continue;
        dodane.insert(id);
        listaID.DodajWartosc(id);
    }
    // With no object found the view keeps the selection that it has.
    if (dodane.isEmpty()) return;
    FGUIDok->ZaznaczWgListyID(listaID, true);
    if (FOnSelectObjects) FOnSelectObjects();
}
