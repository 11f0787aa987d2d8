// The page of the generated edit window that shows a list.
#include "gui/editor/edit_form.h"
#include "gui/grid/list_grid.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"
#include <QScopeGuard>
#include <QStackedWidget>

static TQVButton* PrzyciskPrzenoszenia(const QString& nazwa, const QString& ikona, const QString& hint) {
    auto* przycisk = Nowa<TQVBitBtn>(nazwa);
    przycisk->setIcon(Ikona(ikona));
    UstawHintKontrolki(*przycisk, hint);
    return przycisk;
}

QWidget* TOknoDefEdycjiObiektu::ZbudujStroneListy() {
    auto* strona = Nowa<QWidget>(u"Lista"_s);
    strona->setLayout(Wiersz({
        lgrTabelka = Nowa<TQVListGrid>(u"lgrTabelka"_s),
        Kolumna({
            butDodaj = Nowa<TQVButton>(u"butDodaj"_s, u"&Dodaj"_s),
            butEdytuj = Nowa<TQVButton>(u"butEdytuj"_s, u"&Edytuj"_s),
            butUsun = Nowa<TQVButton>(u"butUsun"_s, u"&Usuń"_s),
            Wiersz({
                butWGore =
                    PrzyciskPrzenoszenia(u"butWGore"_s, u"choice/up"_s, u"Przenieś wyżej (Alt + strzałka w górę)"_s),
                butWDol =
                    PrzyciskPrzenoszenia(u"butWDol"_s, u"choice/down"_s, u"Przenieś niżej (Alt + strzałka w dół)"_s),
            }),
            {},
        }),
    }));
    lgrTabelka->SetOptions(lgrTabelka->Options() | goThumbTracking | goColSizing | goColMoving);
    lgrTabelka->SetLGOptions(lgColumnsOnOff | lgAutoConfig | lgSortingOnOff | lgInternalSorting | lgAutoSearch
        | lgRowSelecting | lgGroupingOnOff);

    lgrTabelka->OnKeyDown = Metoda<&TOknoDefEdycjiObiektu::lgrTabelkaKeyDown>(this);
    lgrTabelka->OnDblClick = [this](QWidget&, int, int) { butEdytuj->click(); };
    lgrTabelka->OnRowChanged = [this](QWidget&, int, int) { UstawPrzyciskiPrzenoszenia(); };
    lgrTabelka->OnSortChange = lgrTabelka->OnGroupingChange = [this](QWidget&) { UstawPrzyciskiPrzenoszenia(); };
    connect(butDodaj, &TQVButton::clicked, this, &TOknoDefEdycjiObiektu::butDodajClick);
    connect(butEdytuj, &TQVButton::clicked, this, &TOknoDefEdycjiObiektu::butEdytujClick);
    connect(butUsun, &TQVButton::clicked, this, &TOknoDefEdycjiObiektu::butUsunClick);
    connect(butWGore, &TQVButton::clicked, this, [this] { PrzeniesBiezacy(-1); });
    connect(butWDol, &TQVButton::clicked, this, [this] { PrzeniesBiezacy(1); });
    return strona;
}

void TOknoDefEdycjiObiektu::PolaczSasiadowListy() {
    // The control, then its neighbours above, on the left, on the right and below.
    const std::array<QWidget*, sasDol + 1> tabela[] = {
        {lgrTabelka, nullptr, nullptr, butDodaj, butOk},
        {butDodaj, nullptr, lgrTabelka, nullptr, butEdytuj},
        {butEdytuj, butDodaj, lgrTabelka, nullptr, butUsun},
        {butUsun, butEdytuj, lgrTabelka, nullptr, butWGore},
        {butWGore, butUsun, lgrTabelka, butWDol, butAnuluj},
        {butWDol, butUsun, butWGore, nullptr, butAnuluj},
        {butOk, lgrTabelka, nullptr, butAnuluj, nullptr},
        {butAnuluj, butWDol, butOk, nullptr, nullptr},
    };
    for (const auto& wiersz : tabela) {
        for (int nr = sasGora; nr <= sasDol; ++nr) {
            if (wiersz[nr]) JakoKontrolka(wiersz[0])->UstawSasiada(nr, wiersz[nr]);
        }
    }
}

void TOknoDefEdycjiObiektu::PokazListe(TListaObiektow& lista) {
    constexpr int SzerokoscNumeru = 25;
    FLista = &lista;
    const TKlasa& klasa = lista.TypObiektowListy();
    lgrTabelka->Columns().Add(u"L.p."_s, u"*"_s, SzerokoscNumeru);
    if (klasa.DziedziczyPo(TObiekt::KlasaStat())) DodajKolumny(JakoLubBlad<TObiekt>(klasa.Wzor()));
    lgrTabelka->ConfigGUID = Format(u"%s.%s", {objectName(), klasa.Nazwa()});  // each class keeps its own columns
    lgrTabelka->Loaded();
    lgrTabelka->SetListaGrida(&lista);
    nbStrony->setCurrentWidget(lgrTabelka->parentWidget());
    OdswiezListe();
}

void TOknoDefEdycjiObiektu::DodajKolumny(const TObiekt& wzor) {
    constexpr int SzerokoscZnaku = 7, MarginesTytulu = 8, WgRozmiaru = -1;
    struct TWyglad {
        const TKlasa& Klasa;
        int IleZnakow;
        TAlignment Wyrownanie;
    };
    const TWyglad wyglady[] = {
        {TPoleString::KlasaStat(), WgRozmiaru, taLeftJustify},
        {TPoleWideString::KlasaStat(), WgRozmiaru, taLeftJustify},
        {TPoleBoolean::KlasaStat(), 0, taCenter},
        {TPoleByte::KlasaStat(), 3, taRightJustify},
        {TPoleSmallint::KlasaStat(), 5, taRightJustify},
        {TPoleWord::KlasaStat(), 5, taRightJustify},
        {TPoleInteger::KlasaStat(), 10, taRightJustify},
        {TPoleCardinal::KlasaStat(), 10, taRightJustify},
        {TPoleInt64::KlasaStat(), 15, taRightJustify},
        {TPoleDouble::KlasaStat(), 15, taRightJustify},
        {TPoleDateTime::KlasaStat(), 10, taCenter},
    };
    for (int nr = 0; nr <= wzor.RozmPolaNr(-1); ++nr) {
        const TKlasa* klasa = wzor.TypPolaNr(nr);
        if (!klasa || klasa->DziedziczyPo(TListaBazowa::KlasaStat())) continue;
        TQVLGColumn& kolumna = lgrTabelka->Columns().Add(wzor.NazwaEdycjiPolaNr(nr), wzor.NazwaPolaNr(nr).toString());
        int ileZnakow = 0;
        for (const TWyglad& wyglad : wyglady) {
            if (&wyglad.Klasa != klasa) continue;
            ileZnakow = wyglad.IleZnakow == WgRozmiaru ? wzor.RozmPolaNr(nr) : wyglad.IleZnakow;
            kolumna.SetAlignment(wyglad.Wyrownanie);
        }
        if (klasa == &TPoleBoolean::KlasaStat()) kolumna.SetMask(u"Tak;Nie"_s);
        kolumna.SetWidth(
            std::max(lgrTabelka->TextWidth(kolumna.GetDisplayName()) + MarginesTytulu, ileZnakow * SzerokoscZnaku));
        kolumna.SetVisible(wzor.PoleZapisywane(nr));
    }
}

void TOknoDefEdycjiObiektu::OdswiezListe() {
    lgrTabelka->RefreshView();
    butEdytuj->setEnabled(!FLista->ListaPusta());
    butUsun->setEnabled(!FLista->ListaPusta());
    UstawPrzyciskiPrzenoszenia();
}

// Sorted or grouped rows are not in the order of the list.
void TOknoDefEdycjiObiektu::UstawPrzyciskiPrzenoszenia() {
    const bool mozna = !TrybPodgladu && lgrTabelka->SortedCols.empty() && !lgrTabelka->SaKolumnyGrupuj();
    butWGore->setEnabled(mozna && lgrTabelka->Row() > 1);
    butWDol->setEnabled(mozna && lgrTabelka->Row() < lgrTabelka->RowCount() - 1);
}

void TOknoDefEdycjiObiektu::PrzeniesBiezacy(int oIle) {
    const int wiersz = lgrTabelka->Row(), nr = wiersz - 1;
    if (!FLista->PrzeniesObiekt(nr, nr + oIle)) return;
    lgrTabelka->RefreshView(/*keepStartX=*/true, /*keepStartY=*/true);
    lgrTabelka->SetRow(wiersz + oIle);
    UstawPrzyciskiPrzenoszenia();
}

void TOknoDefEdycjiObiektu::butDodajClick() {
    TObiektBazowy& nowy = FLista->DodajObiekt();
    auto wycofaj = qScopeGuard([&] { FLista->UsunTenObiekt(nowy); });
    if (!nowy.EdytujDane()) return;
    wycofaj.dismiss();
    OdswiezListe();
}

void TOknoDefEdycjiObiektu::butEdytujClick() {
    TObiektBazowy* obiekt = lgrTabelka->CurListItem();
    if (obiekt && obiekt->EdytujDane(nullptr, TrybPodgladu)) lgrTabelka->InvalidateCurRow();
}

void TOknoDefEdycjiObiektu::butUsunClick() {
    const TObiektBazowy* obiekt = lgrTabelka->CurListItem();
    if (!obiekt
        || PokazKomunikatTyp(u"Czy na pewno mam usunąć wybrany element?"_s, mtConfirmation, {mbYes, mbNo}) != mrYes)
        return;
    FLista->UsunTenObiekt(*obiekt);
    OdswiezListe();
}

void TOknoDefEdycjiObiektu::lgrTabelkaKeyDown(QWidget&, int& klawisz, Qt::KeyboardModifiers mod) {
    TQVButton* przycisk = nullptr;
    switch (klawisz) {
    case Qt::Key_Return: przycisk = butEdytuj; break;
    case Qt::Key_Insert: przycisk = butDodaj; break;
    case Qt::Key_Delete: przycisk = butUsun; break;
    case Qt::Key_Up: przycisk = mod == Qt::AltModifier ? butWGore : nullptr; break;
    case Qt::Key_Down: przycisk = mod == Qt::AltModifier ? butWDol : nullptr; break;
    default: break;
    }
    if (!przycisk) return;
    klawisz = 0;
    przycisk->ClickIfEnabled();
}
