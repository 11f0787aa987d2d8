#include "gui/grid/clipboard/saved_options_window.h"
#include "gui/forms/page_control.h"
#include "gui/grid/clipboard/clipboard_service.h"
#include "gui/grid/list_grid.h"
#include "gui/kit/application.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/layout.h"
#include "gui/kit/view_mode.h"
#include <QStyle>

constexpr int StronaCudzych = 1;

static void DodajKratke(TQVListGrid& grid, const QString& tytul, const QString& pole) {
    TQVLGColumn& kolumna = grid.Columns().Add(tytul, pole, 60);
    kolumna.ShowCheckBox = kolumna.Editable = true;
}

static void Przesun(TQVListGrid& grid, int krok) {
    const int nr = grid.Row() - grid.FixedRows();
    grid.ListaGrida()->ZamienObiekty(nr, nr + krok);
    grid.RefreshView();
    grid.SetRow(grid.Row() + krok);
}

TQVButton* TOknoEdytujKonfKopiowDlaGrida::Przycisk(
    const QString& nazwa, const QString& napis, const std::function<void()>& akcja) {
    auto* przycisk = Nowa<TQVButton>(nazwa, napis);
    connect(przycisk, &QAbstractButton::clicked, this, [this, akcja] {
        WykonajWOknie(akcja);
        UstawDostepnosc();
    });
    return przycisk;
}

auto TOknoEdytujKonfKopiowDlaGrida::NowaLista(const QString& nazwa, const QString& napisEdycji) -> TLista {
    auto* grid = Nowa<TQVListGrid>(u"lgr"_s + nazwa);
    grid->SetOptions(grid->Options() | goColSizing);
    grid->SetLGOptions(grid->LGOptions() | lgColumnsOnOff | lgAutoConfig);
    grid->SetScrollBars(Qt::Vertical);
    grid->Columns().Add(u"L.p."_s, u"*"_s, 30).SetAlignment(taRightJustify);
    grid->Columns().Add(u"Nazwa opcji"_s, u"NazwaOpcji"_s, 150);
    TQVLGColumn& wiersze = grid->Columns().Add(u"Ktore wiersze"_s, u"KtoreWiersze"_s, 80);
    wiersze.SetAlignment(taRightJustify);
    wiersze.SetVisible(false);
    const TLista lista{grid, Przycisk(u"butEdytuj"_s + nazwa, napisEdycji, [this, grid] { Edytuj(*grid); }),
        Przycisk(u"butWGore"_s + nazwa, {}, [grid] { Przesun(*grid, -1); }),
        Przycisk(u"butWDol"_s + nazwa, {}, [grid] { Przesun(*grid, 1); })};
    lista.WGore->setIcon(style()->standardIcon(QStyle::SP_ArrowUp));
    lista.WDol->setIcon(style()->standardIcon(QStyle::SP_ArrowDown));
    grid->OnDblClick = [lista](QWidget&, int, int) { lista.Edytuj->ClickIfEnabled(); };
    return lista;
}

TOknoEdytujKonfKopiowDlaGrida::TOknoEdytujKonfKopiowDlaGrida()
    : TQVForm(u"OknoEdytujKonfKopiowDlaGrida"_s, u"Edycja opcji kopiowania do schowka"_s) {
    FWlasne = NowaLista(u"Wlasne"_s, u"&Edytuj"_s);
    FCudze = NowaLista(u"Cudze"_s, u"&Podgląd"_s);
    DodajKratke(*FWlasne.Grid, u"Publiczna"_s, u"Publiczna"_s);
    FCudze.Grid->Columns().Add(u"Uzytkownik"_s, u"Uzytkownik"_s, 80);
    DodajKratke(*FCudze.Grid, u"Użyj"_s, u"Uzyj"_s);
    FDodaj = Przycisk(u"butDodaj"_s, u"&Dodaj"_s, [this] { Dodaj(); });
    FUsun = Przycisk(u"butUsun"_s, u"&Usuń"_s, [this] { Usun(); });
    FZmienNazwe = Przycisk(u"butZmienNazwe"_s, u"&Zmień nazwę"_s, [this] { ZmienNazwe(); });

    FStrony = Nowa<TQVPageControl>(u"pcOpcje"_s);
    const auto dodajStrone = [this](const QString& nazwa, const QString& tytul, const QString& opis,
                                 const TLista& lista, QLayout* przyciski) {
        auto* strona = Nowa<QWidget>(nazwa);
        strona->setLayout(
            Kolumna({Napis(opis), Wiersz({lista.Grid, Kolumna({przyciski, {}, lista.WGore, lista.WDol})})}));
        FStrony->addTab(strona, tytul);
    };
    dodajStrone(u"tsWlasne"_s, u"&1. Opcje własne "_s, u"Opcje kopiowania:"_s, FWlasne,
        Kolumna({FDodaj, FWlasne.Edytuj, FUsun, FZmienNazwe}));
    dodajStrone(u"tsCudze"_s, u"&2. Opcje cudze "_s, u"Wspólne opcje kopiowania:"_s, FCudze, Kolumna({FCudze.Edytuj}));
    setLayout(Kolumna({FStrony,
        Wiersz({{}, Zamykajacy(u"butOk"_s, u"&Ok"_s, mrOk), Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)})}));
    DodajNaglowek(u"Opcje kopiowania"_s);
    setMinimumSize(QSize(334, 290).expandedTo(minimumSizeHint()));
    resize(396, 290);
    Position = poScreenCenter;

    FWlasne.Grid->OnKeyDown = Metoda<&TOknoEdytujKonfKopiowDlaGrida::KlawiszWlasnych>(this);
    for (TQVListGrid* grid : {FWlasne.Grid, FCudze.Grid})
        grid->OnRowChanged = [this](QWidget&, int, int) { UstawDostepnosc(); };
}

void TOknoEdytujKonfKopiowDlaGrida::RozpakujDane(
    const TKonfKopiowDlaGrida& konf, const TOpcjeKopiowDlaGrida* zGrida, bool podglad) {
    FKonf.KopiujDane(konf);
    if (zGrida && zGrida->KolumnyGridaLubNic()) FKolumnyGrida.KopiujDane(*zGrida->KolumnyGridaLubNic());
    FPodglad = podglad;
    FWlasne.Grid->SetListaGrida(&FKonf.KonfKopiow());
    FCudze.Grid->SetListaGrida(&FKonf.KonfCudze());
    FStrony->setTabVisible(StronaCudzych, !FKonf.KonfCudze().ListaPusta());
    if (podglad) UstawPodgladFormy(*this);
    for (const TQVListGrid* grid : {FWlasne.Grid, FCudze.Grid})
        for (TQVLGColumn& kolumna : grid->Columns())
            kolumna.Editable = kolumna.ShowCheckBox && !podglad;
    UstawDostepnosc();
}

void TOknoEdytujKonfKopiowDlaGrida::DoShow() {
    TQVForm::DoShow();
    for (TQVListGrid* grid : {FWlasne.Grid, FCudze.Grid}) {
        grid->Loaded();
        grid->DopasujKolumny(false);
    }
    FWlasne.Grid->setFocus();
}

void TOknoEdytujKonfKopiowDlaGrida::UstawDostepnosc() {
    for (const TLista& lista : {FWlasne, FCudze}) {
        const TQVListGrid& grid = *lista.Grid;
        const bool przesuwa = !FPodglad && grid.JestBiezObiekt();
        lista.Edytuj->setEnabled(!grid.CzyPusto());
        lista.WGore->setEnabled(przesuwa && grid.Row() > grid.FixedRows());
        lista.WDol->setEnabled(przesuwa && grid.DefGetObiekt(grid.Row() + 1));
    }
    FDodaj->setEnabled(!FPodglad);
    for (TQVButton* przycisk : {FUsun, FZmienNazwe})
        przycisk->setEnabled(!FPodglad && !FWlasne.Grid->CzyPusto());
}

void TOknoEdytujKonfKopiowDlaGrida::KlawiszWlasnych(QWidget&, int& klawisz, Qt::KeyboardModifiers shift) {
    TQVButton* przycisk = nullptr;
    if (!shift && klawisz == Qt::Key_Return) przycisk = FWlasne.Edytuj;
    if (!shift && klawisz == Qt::Key_Insert) przycisk = FDodaj;
    if (!shift && klawisz == Qt::Key_Delete) przycisk = FUsun;
    if (shift == Qt::AltModifier && klawisz == Qt::Key_Up) przycisk = FWlasne.WGore;
    if (shift == Qt::AltModifier && klawisz == Qt::Key_Down) przycisk = FWlasne.WDol;
    if (!przycisk) return;
    klawisz = 0;
    przycisk->ClickIfEnabled();
}

// A saved option may be used while the grid groups, whatever the grid does now.
bool TOknoEdytujKonfKopiowDlaGrida::EdytujOpcje(TOpcjeKopiowDlaGrida& opcje, bool podglad) {
    opcje.KolumnyGrida().KopiujDane(FKolumnyGrida);
    opcje.SetJestGrupow(true);
    return opcje.EdytujDane(nullptr, podglad);
}

void TOknoEdytujKonfKopiowDlaGrida::Dodaj() {
    TOpcjeKopiowDlaGrida opcje;
    QString nazwa;
    if (!EdytujOpcje(opcje, false) || !PodajNazweOpcjiKopiow(nazwa, &FKonf.KonfKopiow())) return;
    opcje.SetNazwaOpcji(nazwa);
    TKonfKopiowaniaUzyt& nowa = FKonf.KonfKopiow().Dodaj();
    nowa.KopiujDane(opcje);
    FWlasne.Grid->RefreshView();
    FWlasne.Grid->SetCurListItem(&nowa);
}

void TOknoEdytujKonfKopiowDlaGrida::Edytuj(TQVListGrid& grid) {
    auto* opcja = grid.DajBiezacyObiekt<TKonfKopiowania>();
    if (!opcja) return;
    const auto* wlasna = Jako<TKonfKopiowaniaUzyt>(opcja);
    TOpcjeKopiowDlaGrida opcje;
    opcje.KopiujDaneKlas(*opcja, {&TKonfKopiowania::KlasaStat()});
    opcje.SetPubliczna(!wlasna || wlasna->Publiczna());
    if (!EdytujOpcje(opcje, FPodglad || !wlasna)) return;
    opcja->KopiujDane(opcje);
    grid.InvalidateCurRow();
}

void TOknoEdytujKonfKopiowDlaGrida::Usun() {
    if (PokazKomunikatTyp(u"Czy na pewno usunąć wybraną opcję?"_s, mtConfirmation, {mbYes, mbNo}) != mrYes) return;
    FKonf.KonfKopiow().UsunObiekt(FWlasne.Grid->Row() - FWlasne.Grid->FixedRows());
    FWlasne.Grid->RefreshView();
}

void TOknoEdytujKonfKopiowDlaGrida::ZmienNazwe() {
    auto* opcja = FWlasne.Grid->DajBiezacyObiekt<TKonfKopiowania>();
    QString nazwa = opcja ? opcja->NazwaOpcji() : QString();
    if (!opcja || !PodajNazweOpcjiKopiow(nazwa, &FKonf.KonfKopiow())) return;
    opcja->SetNazwaOpcji(nazwa);
    FWlasne.Grid->InvalidateCurRow();
}

bool EdytujKonfKopiowDlaGrida(TPole& pole, bool podglad, TObiektBazowy* opcjeZGrida) {
    if (!ZapewnijAplikacje()) return false;
    auto& konf = JakoLubBlad<TKonfKopiowDlaGrida>(pole);
    TOknoEdytujKonfKopiowDlaGrida okno;
    okno.RozpakujDane(konf, Jako<TOpcjeKopiowDlaGrida>(opcjeZGrida), podglad);
    if (okno.ShowModal() != mrOk || podglad) return false;
    okno.SpakujDane(konf);
    return true;
}
