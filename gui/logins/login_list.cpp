#include "gui/logins/login_list.h"
#include "base/records/login_options.h"
#include "base/text/literal_text.h"
#include "gui/grid/list_grid.h"
#include "gui/kit/clipboard.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/file_dialogs.h"
#include "gui/kit/fonts.h"
#include "gui/kit/layout.h"
#include "gui/kit/menus.h"
#include "gui/kit/view_mode.h"
#include <QFile>

TfraEdycjaListyOpcjiLogow::TfraEdycjaListyOpcjiLogow() : TQVFrameBazowa(u"fraEdycjaListyOpcjiLogow"_s) {
    constexpr int SzerokoscNumeru = 30, SzerokoscNazwy = 140, SzerokoscOpisu = 300;
    setLayout(BezMarginesow(Kolumna({
        Napis(u"Lista opcji logowania:"_s),
        Wiersz({
            lgrLista = Nowa<TQVListGrid>(u"lgrLista"_s),
            Kolumna({
                butDodaj = Nowa<TQVButton>(u"butDodaj"_s, u"&Dodaj"_s),
                butEdytuj = Nowa<TQVButton>(u"butEdytuj"_s, u"&Edytuj"_s),
                butUsun = Nowa<TQVButton>(u"butUsun"_s, u"&Usuń"_s),
                butZmienNazwe = Nowa<TQVButton>(u"butZmienNazwe"_s, u"&Zmień nazwę"_s),
                Wiersz({butWGore = Nowa<TQVBitBtn>(u"butWGore"_s), butWDol = Nowa<TQVBitBtn>(u"butWDol"_s)}),
                {},
            }),
        }),
    })));
    butWGore->setIcon(Ikona(u"choice/up"_s));
    butWDol->setIcon(Ikona(u"choice/down"_s));
    lgrLista->SetOptions(lgrLista->Options() | goThumbTracking | goColSizing);
    lgrLista->SetLGOptions({});  // unsorted, so that a row is a place in the list
    lgrLista->Columns().Add(u"L.p."_s, u"*"_s, SzerokoscNumeru);
    lgrLista->Columns().Add(u"Nazwa"_s, u"Nazwa"_s, SzerokoscNazwy);
    lgrLista->Columns().Add(u"Opis"_s, u"OpisOpcji"_s, SzerokoscOpisu);
    ZbudujMenu();

    lgrLista->OnKeyDown = Metoda<&TfraEdycjaListyOpcjiLogow::KlawiszListy>(this);
    lgrLista->OnDblClick = [this](QWidget&, int, int) { Wybierz(); };
    connect(butDodaj, &TQVButton::clicked, this, &TfraEdycjaListyOpcjiLogow::Dodaj);
    connect(butEdytuj, &TQVButton::clicked, this, &TfraEdycjaListyOpcjiLogow::Edytuj);
    connect(butUsun, &TQVButton::clicked, this, &TfraEdycjaListyOpcjiLogow::Usun);
    connect(butZmienNazwe, &TQVButton::clicked, this, &TfraEdycjaListyOpcjiLogow::ZmienNazwe);
    connect(butWGore, &TQVButton::clicked, this, [this] { Przenies(-1); });
    connect(butWDol, &TQVButton::clicked, this, [this] { Przenies(1); });
}

TfraEdycjaListyOpcjiLogow::~TfraEdycjaListyOpcjiLogow() = default;

void TfraEdycjaListyOpcjiLogow::ZbudujMenu() {
    auto* menu = new TQVPopupMenu(this);
    menu->setObjectName(u"pmLista"_s);
    QAction* edytuj = DodajPozycjeMenu(*menu, u"Edytuj"_s, u"&Edytuj"_s, [this](QAction&) { Edytuj(); });
    QAction* usun = DodajPozycjeMenu(*menu, u"Usun"_s, u"&Usuń"_s, [this](QAction&) { Usun(); });
    QAction* eksport = DodajPozycjeMenu(*menu, u"Eksport"_s, u"Eksport"_s, [this](QAction&) { Eksportuj(); });
    QAction* wczytaj = DodajPozycjeMenu(*menu, u"Import"_s, u"Import"_s, [this](QAction&) { Importuj(); });
    menu->OnPopup = [=, this](TQVPopupMenu&) {
        edytuj->setEnabled(butEdytuj->isEnabled());
        usun->setEnabled(butUsun->isEnabled());
        eksport->setEnabled(Biezace());
        wczytaj->setEnabled(butDodaj->isEnabled());
    };
    lgrLista->PopupMenu = menu;
}

void TfraEdycjaListyOpcjiLogow::RozpakujDane(bool podglad, const TListaOpcjiLogow& lista, const TOpcjeLogow* opcje) {
    FPodglad = podglad;
    FLista = Klonuj(lista);
    lgrLista->SetListaGrida(FLista.get());
    const TZnalezione nazwane = opcje ? FLista->JestObiekt({TOpcjeLogow::nrNazwa}, {opcje->Nazwa()}) : TZnalezione();
    Odswiez(nazwane ? (*FLista)[nazwane.Gdzie] : nullptr);
    AktywujKontrolke(lgrLista);
}

void TfraEdycjaListyOpcjiLogow::SpakujDane(TListaOpcjiLogow& lista, TOpcjeLogow* opcje) const {
    if (opcje && Biezace()) opcje->KopiujDane(*Biezace());
    if (!FPodglad) lista.KopiujDane(*FLista);
}

TOpcjeLogow* TfraEdycjaListyOpcjiLogow::Biezace() const { return lgrLista->DajBiezacyObiekt<TOpcjeLogow>(); }

std::unique_ptr<TOpcjeLogow> TfraEdycjaListyOpcjiLogow::NoweOpcje() const {
    return Przejmij<TOpcjeLogow>(FLista->TworzElemListy());
}

void TfraEdycjaListyOpcjiLogow::Odswiez(TObiektBazowy* biezace) {
    lgrLista->RefreshView(/*keepStartX=*/true, /*keepStartY=*/true);
    if (biezace) lgrLista->SetCurListItem(biezace);
    const int ile = FLista->GetIleObiektow();
    butDodaj->setEnabled(!FPodglad);
    for (TQVButton* przycisk : {butEdytuj, butUsun, butZmienNazwe})
        przycisk->setEnabled(!FPodglad && ile > 0);
    for (TQVButton* przycisk : {butWGore, butWDol})
        przycisk->setEnabled(!FPodglad && ile > 1);
    if (OnZmianaListy) OnZmianaListy(ile == 0);
}

void TfraEdycjaListyOpcjiLogow::Dodaj() {
    auto opcje = NoweOpcje();
    if (opcje->EdytujDane()) Odswiez(FLista->DodajOpcjeDoListy(std::move(opcje)));
}

void TfraEdycjaListyOpcjiLogow::Edytuj() {
    if (Biezace() && Biezace()->EdytujDane(nullptr, FPodglad)) lgrLista->InvalidateCurRow();
}

void TfraEdycjaListyOpcjiLogow::Usun() {
    if (!Biezace()
        || PokazKomunikatTyp(u"Czy na pewno usunąć wybrany element?"_s, mtConfirmation, {mbYes, mbNo}) != mrYes)
        return;
    FLista->UsunTenObiekt(*Biezace());
    Odswiez();
}

void TfraEdycjaListyOpcjiLogow::ZmienNazwe() {
    TOpcjeLogow* opcje = Biezace();
    if (!opcje) return;
    QString nazwa = opcje->Nazwa();
    while (ZapytajOTekst(u"Nazwa opcji logowania"_s, u"Podaj nazwę:"_s, nazwa)) {
        if (!nazwa.trimmed().isEmpty()) {
            opcje->SetNazwa(nazwa.trimmed());
            return lgrLista->InvalidateCurRow();
        }
        PokazKomunikatOK(u"Nazwa opcji nie może być pusta"_s, mtError);
    }
}

void TfraEdycjaListyOpcjiLogow::Przenies(int oIle) {
    const int nr = lgrLista->Row() - lgrLista->FixedRows();
    if (FLista->PrzeniesObiekt(nr, nr + oIle)) Odswiez((*FLista)[nr + oIle]);
}

// The reader's error is dropped: it may quote the text, and with it a password.
static bool WczytajOpcjeZTekstu(TOpcjeLogow& opcje, const QString& tekst) {
    try {
        opcje.WczytajZTekstu(tekst);
        return opcje.GetMaWartosc(-1);
    } catch (const Exception&) {
        return false;
    }
}

void TfraEdycjaListyOpcjiLogow::Wklej() {
    auto opcje = NoweOpcje();
    if (WczytajOpcjeZTekstu(*opcje, DajSchowek().GetAsWideText()))
        Odswiez(&FLista->DodajObiekt(std::move(opcje)));
    else
        PokazKomunikatOK(u"Dane ze schowka mają niewłaściwy format!"_s, mtError);
}

static bool WybierzPlikOpcji(TOpenDialog& okno, const QString& tytul, const QString& nazwaOpcji) {
    okno.Title = tytul;
    okno.Filter = u"Pliki XML|*.xml"_s;
    okno.DefaultExt = u"xml"_s;
    okno.FileName = TOpcjeLogow::DefNazwaPlikuOpcji(nazwaOpcji);
    return okno.Execute();
}

void TfraEdycjaListyOpcjiLogow::Eksportuj() {
    const TOpcjeLogow* opcje = Biezace();
    TSaveDialog okno;
    if (!opcje || !WybierzPlikOpcji(okno, u"Wskaż plik eksportu"_s, opcje->Nazwa())) return;
    const QString pytanie = u"Wybrany plik już istnieje.\rCzy chcesz go nadpisać?"_s;
    if (!QFile::exists(okno.FileName) || PokazKomunikatTyp(pytanie, mtConfirmation, {mbYes, mbNo}) == mrYes)
        opcje->ZapiszOpcjeWPliku(okno.FileName);
}

void TfraEdycjaListyOpcjiLogow::Importuj() {
    TOpenDialog okno;
    if (!WybierzPlikOpcji(okno, u"Wskaż plik importu"_s, {})) return;
    auto opcje = NoweOpcje();
    QString blad;
    if (!opcje->WczytajOpcjeZPliku(okno.FileName, blad, /*komunikaty=*/true, {}))
        PokazKomunikatOK(u"Błąd odczytu opcji logowania:\r"_s + TekstDoslowny(blad), mtError);
    else if (FLista->ZnajdzOpcjeLogow(*opcje))
        PokazKomunikatOK(u"Wczytywane opcje znajdują się już na liście"_s, mtInformation);
    else
        Odswiez(&FLista->DodajObiekt(std::move(opcje)));
}

void TfraEdycjaListyOpcjiLogow::KlawiszListy(QWidget&, int& klawisz, Qt::KeyboardModifiers mod) {
    const int wcisniety = std::exchange(klawisz, 0);
    if (wcisniety == Qt::Key_Return)
        Wybierz();
    else if (wcisniety == Qt::Key_Up && mod == Qt::AltModifier)
        butWGore->ClickIfEnabled();
    else if (wcisniety == Qt::Key_Down && mod == Qt::AltModifier)
        butWDol->ClickIfEnabled();
    else if (wcisniety == Qt::Key_Insert)
        butDodaj->ClickIfEnabled();
    else if (wcisniety == Qt::Key_Delete)
        butUsun->ClickIfEnabled();
    else if (wcisniety == Qt::Key_V && mod == Qt::ControlModifier && !FPodglad)
        Wklej();
    else
        klawisz = wcisniety;
}

// ---- The window

TOknoEdytujListeOpcjiLogow::TOknoEdytujListeOpcjiLogow(bool wybor)
    : TQVForm(u"OknoEdytujListeOpcjiLogow"_s, wybor ? u"Wybór danych logowania"_s : u"Edycja listy opcji logowania"_s),
      Wybor(wybor) {
    constexpr QSize Poczatkowy(640, 340);
    setLayout(Kolumna({
        fraLista = new TfraEdycjaListyOpcjiLogow,
        Wiersz({{}, butOk = Zamykajacy(u"butOk"_s, u"&Ok"_s, mrOk),
            butAnuluj = Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}),
    }));
    DodajNaglowek(Wybor ? u"Wybierz opcje logowania:"_s : u"Konfiguracja opcji logowania"_s);
    resize(Poczatkowy);
    if (!Wybor) return;
    fraLista->OnWybor = [this] { butOk->ClickIfEnabled(); };
    fraLista->OnZmianaListy = [this](bool pusta) { butOk->setEnabled(!pusta); };
}

bool TOknoEdytujListeOpcjiLogow::Wykonaj(
    TListaOpcjiLogow& lista, TOpcjeLogow* opcje, bool podglad, bool bezAnulowania) {
    fraLista->RozpakujDane(podglad, lista, opcje);
    if (podglad) UstawTrybPodgladuOkna(*this, Wybor ? TWykluczone{butOk, butAnuluj} : TWykluczone{});
    if (bezAnulowania) butAnuluj->hide();
    if (ShowModal() != mrOk) return false;
    fraLista->SpakujDane(lista, opcje);
    return true;
}
