#include "gui/grid/clipboard/copied_rows.h"
#include "gui/grid/groups.h"
#include "gui/kit/cursor.h"
#include "gui/kit/dialogs.h"
#include <QScopeGuard>

std::vector<int> KopiowaneKolumny(const TQVListGrid& grid, const std::vector<int>& nryKolumn) {
    std::vector<int> kolumny = nryKolumn;
    for (int kol = 0; nryKolumn.empty() && kol < grid.ColCount(); ++kol)
        if (const TQVLGColumn* kolumna = grid.KolumnaNaPozycji(kol); kolumna && kolumna->Visible())
            kolumny.push_back(kolumna->Index());
    return kolumny;
}

static void DlaWyswietlanych(
    TQVListGrid& grid, bool tylkoZaznaczone, const QString& postep, const std::function<void(int)>& krok) {
    constexpr int malo = 1000, coIle = 64;
    if (!grid.DispLista()) return;
    const int ile = tylkoZaznaczone ? grid.SelectedRows().GetIleObiektow() : grid.DispLista()->GetIleObiektow();
    const QPointer<QWidget> forma = ile > malo ? FormaKontrolki(grid) : nullptr;
    const auto przywroc = qScopeGuard([&forma, tytul = forma ? forma->windowTitle() : QString()] {
        if (forma) forma->setWindowTitle(tytul);
    });
    qint64 gotowe = 0;
    for (int wiersz = grid.FixedRows(); const TObiektBazowy* element = grid.DefGetObiekt(wiersz); ++wiersz) {
        if (tylkoZaznaczone ? !grid.GetObjectSelected(element) : bool(Jako<TStopka>(element))) continue;
        krok(wiersz);
        if (++gotowe % coIle == 0 && forma) forma->setWindowTitle(postep + QString::number(gotowe * 100 / ile) + u'%');
    }
}

void DlaKopiowanychWierszy(TQVListGrid& grid, bool tylkoZaznaczone, bool zNaglGrup, const QString& postep,
    const std::function<void(int wiersz)>& krok) {
    const TZKursorem klepsydra;
    if (!grid.SaKolumnyGrupuj()) return DlaWyswietlanych(grid, tylkoZaznaczone, postep, krok);
    TListaWierszy wiersze;
    TPoleIntList numery;
    grid.DaneGrupow().DajGrupowaneObiekty(wiersze, numery, grid.LGOptions().testFlag(lgContinuousNumbering),
        tylkoZaznaczone ? &grid.SelectedRows() : nullptr, zNaglGrup);
    const TPodmianaWierszy podmiana(grid, wiersze, &numery);
    DlaWyswietlanych(grid, false, postep, krok);
}

QString TekstDoKopii(TQVListGrid& grid, int indeksKol, int wiersz) {
    const TQVLGColumn* kolumna = grid.Columns().KolumnaLubNic(indeksKol);
    const bool szeroki = kolumna && kolumna->IsWide()
        && (grid.OnGetTextWide || Jako<TPoleWideString>(grid.DefGetPole(indeksKol, wiersz)));
    return szeroki ? grid.GetCellTextWide(indeksKol, wiersz) : grid.GetCellTextForCopy(indeksKol, wiersz);
}

bool IkonaZamiastTekstu(TQVListGrid& grid, int indeksKol, int wiersz) {
    if (!grid.OnGetText || !grid.OnGetIcon) return false;
    TIkonaGrida ikona;
    TIconPosition poz = icpLeft;
    grid.OnGetIcon(grid, indeksKol, wiersz, grid.DefGetObiekt(wiersz), ikona, poz);
    return bool(ikona);
}

QString TekstLubIkony(TQVListGrid& grid, int indeksKol, int wiersz, const QString& tekst) {
    return tekst.isEmpty() && IkonaZamiastTekstu(grid, indeksKol, wiersz) ? grid.DefGetText(indeksKol, wiersz) : tekst;
}

QString TekstBiezacejKomorki(TQVListGrid& grid) {
    const int indeksKol = grid.GetColOrder(grid.Col());
    return TekstLubIkony(grid, indeksKol, grid.Row(), grid.GetCellTextForCopy(indeksKol, grid.Row()));
}

std::vector<std::pair<QString, QString>> CzesciOpisuGrupy(TQVListGrid& grid, int wiersz, TGrupaWierszy& grupa) {
    std::vector<std::pair<QString, QString>> czesci;
    if (!grupa.SekcjaGrupow()) return czesci;
    for (TKolumnaGrupujaca& kolumna : grupa.SekcjaGrupow()->KolGrupuj())
        czesci.push_back({kolumna.KolGrida->ColTitle(), grid.DajOpisGrupyDlaKG(wiersz, grupa, kolumna)});
    return czesci;
}

void PokazBrakKopii(bool jako1Wiersz) {
    const QString powod = jako1Wiersz ? u"\rJako jeden wiersz można kopiować tylko jedną kolumnę."_s : QString();
    PokazKomunikatOK(u"Nie skopiowano żadnych danych."_s + powod, mtInformation);
}
