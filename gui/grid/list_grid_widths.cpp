// The widths of columns, and which of them are shown.
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include "gui/grid/summaries.h"
#include "gui/kit/cursor.h"
#include <QScopedValueRollback>

constexpr int MarginesyTekstu = 6;

void TQVListGrid::OdswiezUkladKolumn() {
    FKolumny.UstawIle(FColumns.Count(), 0);
    int koniec = 0;
    for (int kol = 0; kol < ColCount(); ++kol) {
        const TQVLGColumn& kolumna = *KolumnaNaPozycji(kol);
        SetColEnds(kol, koniec += kolumna.Visible() ? kolumna.Width() : 0);
    }
    SetColCount(ColCount());  // the current column may be gone
    UpdateScrollRange();
    Invalidate();
}

void TQVListGrid::SetColWidths(int kol, int szerokosc) {
    TQVSpecGrid::SetColWidths(kol, szerokosc);
    if (szerokosc == 0) {
        PoszerzPierwszaKolumne();
        WyrownajDoPrawej();
    } else if (TQVLGColumn* kolumna = KolumnaNaPozycji(kol)) {
        kolumna->SetWidth(szerokosc);
    }
    if (FPnlLiczbaRek) FPnlLiczbaRek->update();
}

void TQVListGrid::ColResized(int kol) {
    PoszerzPierwszaKolumne();
    WyrownajDoPrawej();
    TQVSpecGrid::ColResized(kol);
}

void TQVListGrid::ColMoved(int skad, int dokad) {
    if (skad == 0 || dokad == 0) PoszerzPierwszaKolumne();
    TQVSpecGrid::ColMoved(skad, dokad);
    if (FPnlLiczbaRek && (FFooter || SaZaznaczone())) FPnlLiczbaRek->update();
}

void TQVListGrid::WyrownajDoPrawej() {
    constexpr int najmniejDlaOstatniej = 32;
    if (FLGOptions.testFlag(lgNoLastColAlign)) return;
    int kol = ColCount() - 1;
    while (kol >= 0 && !(KolumnaNaPozycji(kol) && KolumnaNaPozycji(kol)->Visible()))
        --kol;
    if (kol < 0) return;
    const int szerokosc = ClientWidth() - GetColEnds(kol - 1);
    if (GetColEnds(kol) >= ClientWidth() && szerokosc < najmniejDlaOstatniej) return;
    TQVSpecGrid::SetColWidths(kol, std::max(szerokosc, KolumnaNaPozycji(kol)->Width()));  // Width stays as it is
}

// ---- Fitting to the content.

int TQVListGrid::DefCalcCellWidth(int indeksKol, int wiersz, TObiektBazowy* element) {
    if (auto* sumy = Jako<TWierszSum>(element)) {
        constexpr int marginesySumy = 9;
        const TQVLGColumn* kolumna = FColumns.KolumnaLubNic(indeksKol);
        if (!kolumna) return 0;
        const int znak = kolumna->SummaryType() == suNone ? 0 : RozmiarZnakuSumy.width() + 2 * OdstepIkon;
        return TextWidth(DajTrescAgregatu(*kolumna, *sumy)) + znak + marginesySumy;
    }
    TIkonaGrida ikona;
    TIconPosition poz = icpLeft;
    DefGetIcon(indeksKol, wiersz, element, ikona, poz);
    const int tekst = ikona && poz == icpCenter ? 0 : TextWidth(GetCellText(indeksKol, wiersz));
    return DefGetIconWidth(ikona, poz) + tekst + MarginesyTekstu;
}

int TQVListGrid::WyznaczMinSzer(TQVLGColumn& kolumna, bool wgAgregatu) {
    constexpr int najwezszyKrotkiTytul = 25;
    constexpr int prawieTytul = 12;
    const QScopedValueRollback trwa(TrwaDopasowanie, true);
    UstawCzcionkeKanwy();
    const int tytul = TextWidth(kolumna.GetDisplayName()) + MarginesyTekstu;
    const int krotkiTytul = kolumna.ColName().contains(u'|')
        ? std::max(najwezszyKrotkiTytul, TextWidth(kolumna.ColName().section(u'|', -1)) + MarginesyTekstu)
        : tytul;
    if (!DispLista() || DispLista()->ListaPusta()) return tytul;

    const int indeksKol = kolumna.Index();
    int wynik = 0;
    const auto zmierz = [&](int wiersz, TObiektBazowy* element) {
        if (!element || Jako<TGrupaWierszy>(element)) return;
        wynik = std::max(wynik,
            OnCalcCellWidth ? OnCalcCellWidth(*this, indeksKol, wiersz, element)
                            : DefCalcCellWidth(indeksKol, wiersz, element));
    };
    if (!wgAgregatu) {
        for (int wiersz = FixedRows(); wiersz < RowCount(); ++wiersz)
            zmierz(wiersz, DefGetObiekt(wiersz));
    } else if (FIndeksListy) {
        for (const int nr : std::vector(FIndeksListy->MiejscaStopek()))
            zmierz(FixedRows() + nr, DefGetObiekt(FixedRows() + nr));
    }
    if (FFooter) zmierz(0, FDaneAgregow->SumyWierszy());
    if (SelectionFooter() && !SelectedRows().ListaPusta()) zmierz(0, &FDaneAgregow->SumyZaznacz());
    if (kolumna.SummaryType() != suNone && (FFooter || FGroupFooters)) wynik += RozmiarZnakuSumy.width() + OdstepIkon;
    if (wynik >= tytul) return wynik;
    return tytul - wynik < prawieTytul ? tytul : std::max(wynik, krotkiTytul);
}

// None when the column may not be sized.
std::optional<int> TQVListGrid::SzerokoscDopasowana(TQVLGColumn& kolumna, bool wgAgregatu) {
    const int kol = FindCol(kolumna.Index());
    int najmniej = 0;
    int najwiecej = 0;
    if (!CanResCol(kol, najmniej, najwiecej)) return {};
    const int potrzebna = WyznaczMinSzer(kolumna, wgAgregatu) + (kol == FirstVisibleCol() ? WciecieGrup() : 0);
    const int szerokosc = std::max(najmniej, std::min(potrzebna, najwiecej));
    return wgAgregatu && szerokosc <= kolumna.Width() ? std::nullopt : std::optional(szerokosc);
}

void TQVListGrid::DopasujKolumne(TQVLGColumn& kolumna, bool wgAgregatu) {
    if (FTrwaRefreshAggregates) return;
    const TZKursorem klepsydra;
    const std::optional<int> szerokosc = SzerokoscDopasowana(kolumna, wgAgregatu);
    if (!szerokosc) return;
    kolumna.SetWidth(*szerokosc);
    ColResized(FindCol(kolumna.Index()));
}

void TQVListGrid::DopasujKolumny(bool wgAgregatu) {
    const TZKursorem klepsydra;
    const TKolumnySiatki przed = FKolumny;
    std::vector<std::pair<int, int>> nowe;  // an index and its width
    for (TQVLGColumn& kolumna : FColumns) {
        if (!kolumna.Visible() || (wgAgregatu && kolumna.SummaryType() == suNone)) continue;
        if (const auto szerokosc = SzerokoscDopasowana(kolumna, wgAgregatu))
            nowe.emplace_back(kolumna.Index(), *szerokosc);
    }
    // This runs after each change of the selection, and then mostly has nothing to lay out.
    if (!nowe.empty()) {
        FColumns.WJednejZmianie([&] {
            for (const auto& [indeks, szerokosc] : nowe)
                FColumns[indeks].SetWidth(szerokosc);
        });
    }
    WyrownajDoPrawej();
    for (int kol = 0; kol < std::min(ColCount(), przed.Ile()); ++kol)
        if (GetColWidths(kol) != przed.Szerokosc(kol)) ColResized(kol);
}

// ---- Hiding and showing.

void TQVListGrid::PoWlaczeniuKolumny(TQVLGColumn& kolumna) {
    const int indeks = kolumna.Index();
    if (OnColumnOnOff) OnColumnOnOff(*this, indeks);
    FColumnOnOffEvent.Wywolaj(*this, indeks);
    if (FColumns.KolumnaLubNic(indeks) == &kolumna) UstawAgregatKolumny(kolumna);  // a handler may have deleted it
    OdswiezUkladKolumn();  // the column that was stretched may have less room now, or not be the last one any more
    PoszerzPierwszaKolumne();
    WyrownajDoPrawej();
    if (FTrwaZmianaPoWybKolumn) return;
    SetCol(Col());  // it may be hidden now
    if (AfterGridColsChange) AfterGridColsChange(*this);
}

void TQVListGrid::UkryjKolumne(TQVLGColumn& kolumna) {
    if (!kolumna.Visible()) return;
    const int kol = FindCol(kolumna.Index());
    if (FindNextCol(kol) || FindPrevCol(kol)) kolumna.SetVisible(false);
}

void TQVListGrid::UkryjKolumnePola(QStringView nazwaPola) {
    if (TQVLGColumn* kolumna = FColumns.DajKolONazPola(nazwaPola)) UkryjKolumne(*kolumna);
}

void TQVListGrid::PokazKolumnePola(QStringView nazwaPola, int naPozycji) {
    TQVLGColumn* kolumna = FColumns.DajKolONazPola(nazwaPola);
    if (!kolumna || kolumna->Visible()) return;
    kolumna->SetVisible(true);
    if (naPozycji >= 0) kolumna->SetIndex(naPozycji);
}

void TQVListGrid::UstawWidocznoscKolumnyPola(QStringView nazwaPola, bool widoczna) {
    widoczna ? PokazKolumnePola(nazwaPola) : UkryjKolumnePola(nazwaPola);
}

bool TQVListGrid::KolumnaPolaWidoczna(QStringView nazwaPola) const {
    const TQVLGColumn* kolumna = FColumns.DajKolONazPola(nazwaPola);
    return kolumna && kolumna->Visible();
}

bool TQVListGrid::KtorasKolumnaWidoczna(TStale pola, const TKlasa* klasa) const {
    if (!klasa) klasa = KlasaWierszy();
    return std::ranges::any_of(pola, [&](const TStala& pole) {
        if (pole.Rodzaj() != vtInteger) return KolumnaPolaWidoczna(pole.Wartosc().JakoTekst());
        if (!klasa) ZglosBlad(u"błędne wywołanie"_s);
        return KolumnaPolaWidoczna(JakoLubBlad<TObiekt>(klasa->Wzor()).NazwaPolaNr(pole.Wartosc().JakoInteger()));
    });
}

int TQVListGrid::FirstVisibleCol() const {
    for (int kol = 0; const TQVLGColumn* kolumna = KolumnaNaPozycji(kol); ++kol)
        if (kolumna->Visible()) return kol;
    return -1;
}

int TQVListGrid::VisbleColCount() const {
    int ile = 0;
    for (const TQVLGColumn& kolumna : FColumns)
        ile += kolumna.Visible();
    return ile;
}
