// Which columns are summed, when the sums are refreshed, how they read, and the panel that shows the totals.
#include "base/core/value_texts.h"
#include "base/model/objects/paths.h"
#include "gui/grid/count_panel.h"
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/summaries.h"
#include <QScopedValueRollback>
#include <cmath>

// ---- What a column allows.

static TQVLGSummaryTypes RodzajeOd(TQVLGSummaryType pierwszy) {
    // Relies on the kinds being numbered in a row up to suMedian: a start at suSum yields ten of
    // them, suMin and suMax included, and a start at suNotNull the last six.
    TQVLGSummaryTypes rodzaje;
    for (int rodzaj = pierwszy; rodzaj <= suMedian; ++rodzaj)
        rodzaje.insert(TQVLGSummaryType(rodzaj));
    return rodzaje;
}

// Works from the sample object of the element class, not from the rows, so the answer is the same
// for an empty list. Without a sample, or for a path it does not know, the kinds for texts are
// returned.
static TQVLGSummaryTypes RodzajeDlaPola(const TKlasa* klasaElementow, const QString& sciezka) {
    TQVLGSummaryTypes tekstowe = RodzajeOd(suNotNull);
    const auto* wzor = Jako<TObiektBazowy>(WzorLubNic(klasaElementow));
    if (!wzor || !wzor->SciezkaIstnieje(sciezka)) return tekstowe;
    const TObiektBazowy::TMiejsceKlasy miejsce = wzor->KlasaIPole(sciezka);
    const auto* wlasciciel = Jako<TObiekt>(WzorLubNic(miejsce.Klasa));
    // A negative field number means that the path ends at the class itself, which then serves as
    // the type.
    const TKlasa* pole = miejsce.NrPola < 0 ? miejsce.Klasa
        : wlasciciel                        ? wlasciciel->TypPolaNr(miejsce.NrPola)
                                            : nullptr;
    if (!pole) return tekstowe;
    for (const TKlasa* klasa : {&TPoleString::KlasaStat(), &TPoleRawByteString::KlasaStat(),
             &TPoleWideString::KlasaStat(), &TPoleBoolean::KlasaStat()})
        if (pole->DziedziczyPo(*klasa)) return tekstowe;
    // Dates can be ordered but not added, so they get two kinds more than texts: eight.
    if (pole->DziedziczyPo(TPoleDateTimeBazowe::KlasaStat())) {
        tekstowe.insert({suMin, suMax});
        return tekstowe;
    }
    // A single object can only be present or absent. Lists are let through to the full set,
    // because they are summed by their number of elements.
    if (pole->DziedziczyPo(TObiektBazowy::KlasaStat()) && !pole->DziedziczyPo(TListaBazowa::KlasaStat()))
        return {suNotNull, suNull};
    return RodzajeOd(suSum);
}

// The name tells the first two kinds also before a row was painted.
TQVLGSummaryTypes TQVListGrid::WyznaczDostepneAgregaty(TQVLGColumn& kolumna) {
    // Must come before the test for an asterisk, since the field name of the row number is a lone
    // "*" and would pass it too.
    if (!ListaGrida() || kolumna.JestNumeremWiersza() || kolumna.FieldType() == ftRowNumber) return {suNone};
    if (kolumna.FieldName().endsWith(u'*') || kolumna.FieldType() == ftCount) return RodzajeOd(suSum);
    if (kolumna.FieldType() == TQVFieldType::ftWideString) return RodzajeOd(suNotNull);
    return RodzajeDlaPola(ListaGrida()->KlasaElementow(), kolumna.FieldName());
}

// A handler replaces the default choice altogether: it starts from an empty set, and what it does
// not insert is not available.
TQVLGSummaryTypes TQVListGrid::DajDostepneAgregaty(TQVLGColumn& kolumna) {
    if (!OnCanAggregateCol) return WyznaczDostepneAgregaty(kolumna);
    TQVLGSummaryTypes dozwolone;
    OnCanAggregateCol(*this, kolumna.Index(), dozwolone);
    return dozwolone;
}

// Gives suSum to the columns that allow it and suNone to the rest. Returns true only when a change
// called for a refresh and the caller wanted one.
bool TQVListGrid::UstawDefAgregaty(bool odswiezPoZmianie) {
    FBylyDefAgregaty = true;
    // Within a running refresh the flag may hold a request that its loop has yet to see, so it is
    // cleared only outside one.
    if (!FTrwaRefreshAggregates) FNeedsAggregRefresh = false;
    {
        // While this is set, RefreshAggregates only notes the request, so changing many columns
        // costs one refresh at the end.
        const QScopedValueRollback wstrzymane(FTrwaRefreshAggregates, true);
        for (TQVLGColumn& kolumna : FColumns) {
            const bool sumowalna = DajDostepneAgregaty(kolumna).contains(suSum);
            // The handler asked above may have removed the column, hence the check by address
            // before it is touched.
            if (FColumns.Zawiera(&kolumna)) kolumna.SetSummaryType(sumowalna ? suSum : suNone);
        }
    }
    if (!odswiezPoZmianie || !FNeedsAggregRefresh) return false;
    RefreshAggregates(true);
    return true;
}

// Once defaults have been set they are not set again here, even if no column is summed any more,
// so sums that were switched off stay off.
bool TQVListGrid::UstawDefAgregatyGdyBrak(bool odswiezPoZmianie) {
    return !FBylyDefAgregaty && !SaKolumnyAgreguj() && UstawDefAgregaty(odswiezPoZmianie);
}

// ---- The summary columns.

bool TQVListGrid::SaKolumnyAgreguj() const { return !FDaneAgregow->KolumnyAgreguj().ListaPusta(); }

// False also means that the column is summed already; UstawAgregatKolumny depends on that to tell
// a new column from a changed kind.
bool TQVListGrid::AddAggregCol(TQVLGColumn* kolumna) {
    if (!kolumna || kolumna->SummaryType() == suNone || FDaneAgregow->JestKolGrida(kolumna)) return false;
    // Read before the column is added. The first summed column may bring the titles, and with them
    // higher summary rows, which is why OnResize follows.
    const bool pierwsza = !SaKolumnyAgreguj();
    FDaneAgregow->KolumnyAgreguj().Dodaj().KolGrida = kolumna;
    RefreshAggregates(false);
    if (FColumns.Zawiera(kolumna)) DopasujKolumne(*kolumna, true);
    if (pierwsza && OnResize) OnResize(*this);
    return true;
}

bool TQVListGrid::UsunKolumneSum(const TQVLGColumn& kolumna) {
    const TZnalezione miejsce = FDaneAgregow->JestKolGrida(&kolumna);
    // The groups keep their aggregates by the position of the column, so theirs must go while that
    // position is still valid.
    if (miejsce) FDaneGrupow->UsunAgregat(miejsce.Gdzie);
    return FDaneAgregow->UsunKolGrida(kolumna);
}

void TQVListGrid::DeleteAggregCol(TQVLGColumn* kolumna) {
    if (!kolumna || !UsunKolumneSum(*kolumna)) return;
    // Only the loss of the last summed column changes the layout. Otherwise the remaining sums
    // still hold and a repaint will do.
    if (!SaKolumnyAgreguj() && (SaKolumnyGrupuj() || FShowSumTitles)) {
        RefreshAggregates(true);  // the summary rows lose their titles
        if (OnResize) OnResize(*this);
    }
    Invalidate();
    if (FPnlLiczbaRek) FPnlLiczbaRek->update();
}

void TQVListGrid::UstawAgregatKolumny(TQVLGColumn& kolumna) {
    // A hidden column counts as one without a summary.
    if (kolumna.SummaryType() == suNone || !kolumna.Visible()) return DeleteAggregCol(&kolumna);
    if (AddAggregCol(&kolumna)) return;
    RefreshAggregates(false);
    if (FColumns.Zawiera(&kolumna)) DopasujKolumne(kolumna, true);
}

// ---- Refreshing.

// A handler that changes a summary or the selection from within gets its sums, but cannot keep the grid busy for ever.
constexpr int NajwiecejPrzeliczen = 3;

// A call made during a refresh only raises the flag, and the running loop takes it up with another
// pass. A handler that asks again every time thus gets three passes and no more.
void TQVListGrid::RefreshAggregates(bool dopasujKolumny) {
    FNeedsAggregRefresh = true;
    if (FTrwaRefreshAggregates) return;
    const QScopedValueRollback trwa(FTrwaRefreshAggregates, true);
    for (int nr = 0; nr < NajwiecejPrzeliczen && std::exchange(FNeedsAggregRefresh, false); ++nr) {
        if (!SaKolumnyGrupuj()) {
            RefreshView();  // with the sums of the selection
            continue;
        }
        FDaneAgregow->PrzedAgregowaniem();
        OdswiezWidokGrupWMiejscu();  // summary rows may come or go above the current one
        OdswiezSumyZaznaczonych();
    }
    if (dopasujKolumny) DopasujKolumny(true);
    // Drops a request left over from the last pass or raised while the widths were being fitted.
    FNeedsAggregRefresh = false;
}

void TQVListGrid::OdswiezSumyWidoku() {
    TWierszSum& sumy = FDaneAgregow->WierszSum();
    sumy.PrzedAgregowaniem(*FDaneAgregow);
    // The index list is put in order before it is summed, and the row becomes the reference only
    // after it has been filled.
    IndeksListy().Uporzadkuj();
    sumy.AgregujDane(IndeksListy(), *FDaneAgregow, nullptr);
    FDaneAgregow->SetRefSumyWierszy(&sumy);
}

void TQVListGrid::OdswiezSumyZaznaczonych() {
    FPonowSumyZaznaczonych = true;
    if (FTrwajaSumyZaznaczonych) return;
    TWierszSum& sumy = FDaneAgregow->SumyZaznacz();
    for (int nr = 0; nr < NajwiecejPrzeliczen && std::exchange(FPonowSumyZaznaczonych, false); ++nr) {
        // Set for each pass and not for the whole method, so a call that comes from
        // UstawPanelStopki below is carried out in full.
        const QScopedValueRollback trwa(FTrwajaSumyZaznaczonych, true);
        // Cleared also when the selection has no footer, so that no old sums remain.
        sumy.ZerujDane();
        if (SelectionFooter()) sumy.AgregujDane(SelectedRows(), *FDaneAgregow, nullptr);
    }
    UstawPanelStopki();
}

static QString TekstAgregatu(const TVariant& wartosc, TQVLGSummaryType rodzaj, const QString& maska) {
    const bool zmiennoprzecinkowa = wartosc.Typ() == varDouble || wartosc.Typ() == varSingle;
    if (maska.isEmpty()) {
        // Only sums and averages with a fraction are cut to five decimals: a third reads 0.33333.
        // A minimum or maximum keeps the text of the value it came from.
        const bool ulamek = zmiennoprzecinkowa && wartosc.JakoDouble() != std::trunc(wartosc.JakoDouble());
        return ulamek && (rodzaj == suSum || rodzaj == suAvg)
            ? DoubleWgFormatu(wartosc.JakoDouble(), u"0.#####")
            : wartosc.JakoTekst();  // amounts have four decimals at most
    }
    // A mask describes the values of the column, not their number: with "0.00" a count of five
    // still reads "5".
    const bool licznik = rodzaj == suNotNull || rodzaj == suNull || rodzaj == suVariety;
    if (licznik) return wartosc.JakoTekst();
    // Sums are kept in 64 bits, for which a mask is never read as a list of words.
    const bool mala = wartosc.Calkowity() && std::abs(wartosc.JakoDouble()) <= std::numeric_limits<int>::max();
    // A whole number that fits an int is passed as one, so a mask with a list of words can pick
    // its word. Comparing as double avoids the overflow of abs on the lowest 64-bit value.
    return FormatujVariant(maska, mala ? TVariant(wartosc.JakoInteger()) : wartosc);
}

QString TQVListGrid::DajTrescAgregatu(const TQVLGColumn& kolumna, TWierszSum& sumy) {
    const TZnalezione miejsce = FDaneAgregow->JestKolGrida(&kolumna);
    if (!miejsce) return u"???"_s;
    // Aggregates stand in the same order as the summed columns, so one position serves both.
    const TAgregatPola* agregat = sumy.Agregaty()[miejsce.Gdzie];
    if (!agregat) return {};
    const QString tekst = TekstAgregatu(agregat->WartAgregatu, kolumna.SummaryType(), kolumna.Mask());
    const bool elementy =
        FDaneAgregow->KolumnyAgreguj()[miejsce.Gdzie]->TypWyniku() == TKolumnaAgregujaca::LiczbaElementow;
    return elementy ? tekst + u" elem."_s : tekst;
}

// ---- Which summary rows are shown, and how high they are.

void TQVListGrid::UstawOpcjeStopek(bool& opcja, bool wartosc) {
    if (std::exchange(opcja, wartosc) == wartosc) return;
    Invalidate();
    if (OnGroupSumChange) OnGroupSumChange(*this);
    // The handler may have switched the option back. That nested call has then done its own
    // refresh, and a second one would be wasted.
    if (opcja == wartosc) RefreshAggregates(true);
    UstawPanelStopki();  // also without a list
}

void TQVListGrid::SetFooter(bool jest) { UstawOpcjeStopek(FFooter, jest); }
void TQVListGrid::SetGroupFooters(bool sa) { UstawOpcjeStopek(FGroupFooters, sa); }
void TQVListGrid::SetAlwaysFooters(bool sa) { UstawOpcjeStopek(FAlwaysFooters, sa); }

void TQVListGrid::SetShowSumTitles(bool pokazuj) {
    if (std::exchange(FShowSumTitles, pokazuj) == pokazuj) return;
    UstawPanelStopki();
    if (SaKolumnyGrupuj()) {
        const QScopedValueRollback bezKopiowania(FastUpdate, false);
        // Keeps the bottom of the current row where it was on the screen. If it ends at 300 with
        // StartY 100, and two summary rows above it grow by 13 each, it ends at 326 and StartY
        // becomes 126.
        const int naEkranie = FWiersze.Koniec(Row()) - StartY();
        WyznaczKonceWierszy();
        UpdateScrollRange();
        SetStartY(FWiersze.Koniec(Row()) - naEkranie);
    }
    Invalidate();
    if (OnResize) OnResize(*this);
}

bool TQVListGrid::PokazujTytulySum() const { return FShowSumTitles && SaKolumnyAgreguj(); }

int TQVListGrid::WysokoscWierszaSum() const {
    constexpr int ramka = 4;
    // Used for rows in the grid and for strips in the panel alike. With rows of 18 this gives 22,
    // or 35 with a title of 13.
    return DefRowHeight() + ramka + (PokazujTytulySum() ? WysokoscTytuluSumy : 0);
}

void TQVListGrid::WyznaczKonceWierszy() {
    FWiersze.Wyrownaj();
    if (!FIndeksListy) return;
    const int wysokosc = WysokoscWierszaSum();
    // Places in the index list do not count the fixed rows, so these are added to get the grid
    // row.
    for (const int nr : FIndeksListy->MiejscaStopek())
        FWiersze.UstawWysokosc(FixedRows() + nr, wysokosc);
}

// ---- The panel.

int TQVListGrid::WysokoscPaneluStopki() const {
    // The two conditions add up as 0 or 1. Two footers of 35 below the 18 of the count line make
    // 88.
    const int stopki = FFooter + JestStopkaZaznaczonych();
    if (stopki == 0 && !FPokazIleRekordow) return 0;
    return TQVPanelLiczbaRek::WysokoscLiniiLiczby + stopki * WysokoscWierszaSum();
}

void TQVListGrid::UstawPanelStopki() {
    if (FKonczy) return;
    const int wysokosc = WysokoscPaneluStopki();
    const bool inna = wysokosc != (FPnlLiczbaRek ? FPnlLiczbaRek->height() : 0);
    if (wysokosc < 1 && FPnlLiczbaRek) {
        // Deletion comes later, and by then the count may have been switched on again; the
        // destroyed signal would switch it off.
        FPnlLiczbaRek->disconnect(this);
        FPnlLiczbaRek->hide();
        FPnlLiczbaRek->deleteLater();  // this may be one of its own events
        // Cleared at once, so that a call before the actual deletion creates a new panel and does
        // not use the dying one.
        FPnlLiczbaRek.clear();
    } else if (wysokosc >= 1 && !FPnlLiczbaRek) {
        FPnlLiczbaRek = new TQVPanelLiczbaRek(*this);
        connect(FPnlLiczbaRek, &QObject::destroyed, this, [this] { FPokazIleRekordow = false; });
        FPnlLiczbaRek->show();
    }
    if (FPnlLiczbaRek) FPnlLiczbaRek->resize(width(), wysokosc);
    if (inna) {
        TQVSpecGrid::UpdateScrollRange();  // the rows have more room now, or less
        Invalidate();
    }
    if (!FPnlLiczbaRek) return;
    // Comes after the resize, because the panel starts where the room left for the rows ends.
    FPnlLiczbaRek->move(0, ClientHeight());
    FPnlLiczbaRek->update();
    OdswiezLiczbeWierszy();
}

void TQVListGrid::OdswiezLiczbeWierszy() {
    if (!FPnlLiczbaRek) return;
    const int wybrane = SelectedRows().GetIleObiektow();
    QLabel& liczba = *PnlLiczbaRek()->FLbOdswiezIleRek;
    liczba.setText(u"Liczba wierszy: "_s
        + (wybrane > 0 ? Format(u"%d / %d", {wybrane, IleRekordow()}) : QString::number(IleRekordow())));
    liczba.adjustSize();
    if (FPokazIleRekordow) OdswiezInfoOOgraniczeniu();
    // Checked again, as the call above may have led to the panel being removed.
    if (FPnlLiczbaRek) FPnlLiczbaRek->update();
}
