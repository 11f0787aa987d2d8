// The panel's menu, and what its items do.
#include "base/core/text_cuts.h"
#include "base/serialization/documents.h"
#include "base/text/literal_text.h"
#include "gui/controls/button.h"
#include "gui/filters/config_panel.h"
#include "gui/filters/element_window.h"
#include "gui/forms/open_save_dialogs.h"
#include "gui/kit/any_control.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/menus.h"
#include "gui/views/pick_window.h"
#include <QScopedValueRollback>

void TQVPanelFiltrowKonfig::UtworzMenu() {
    if (TQVPopupMenu* stare = std::exchange(FPopupMenu, nullptr))
        stare->deleteLater();  // one of its items may be running
    // OdswiezPozycjeKonfiguracji reuses these actions by index, so keeping them would put the new
    // names on items of the old menu.
    FPozycjeKonfiguracji.clear();
    // The menu exists only together with the configuration button, and the filter button shares
    // it. Without that button FPopupMenu stays null, and the next line takes the old menu off the
    // filter button as well.
    if (FButKonfig) FButKonfig->PopupMenu = FPopupMenu = new TQVPopupMenu(this);
    if (FbutFiltruj) FbutFiltruj->PopupMenu = FPopupMenu;
    if (!FPopupMenu) return;
    // States and names are refreshed at each opening, so the methods that change the saved list or
    // the layout need not touch the menu.
    FPopupMenu->OnPopup = [this](TQVPopupMenu&) { PrzygotujMenu(); };

    const auto dodaj = [this](const QString& nazwa, const QString& napis, auto czynnosc) {
        // The action is a pointer to a member, and a call through it is still virtual: a derived
        // panel's own ZerujFiltry runs from here.
        return DodajPozycjeMenu(*FPopupMenu, nazwa, napis, [this, czynnosc](QAction&) { (this->*czynnosc)(); });
    };
    using TPanel = TQVPanelFiltrowKonfig;
    // The caption names the type the item switches to, not the present one. It stays right because
    // SetOpcje rebuilds the menu whenever the type is set.
    if (ObaTypy())
        dodaj(u"TypFiltraMenu"_s, FTypFiltra == tfReczny ? u"Szybki filtr"_s : u"Filtrowanie ręczne"_s,
            &TPanel::ZmienTypFiltra);
    const bool zerowanie = !JestOpcja(opUkryjZerujFiltry);
    if (ObaTypy() && (zerowanie || JestOpcja(opZapamietajOstWybrany))) FPopupMenu->addSeparator();
    if (zerowanie) dodaj(u"ZerujFiltryMenu"_s, u"Zeruj filtry"_s, &TPanel::ZerujFiltry);
    if (JestOpcja(opZapamietajOstWybrany))
        dodaj(u"ZapamietajWybranyFiltr"_s, u"Zapamiętaj wybrany filtr"_s, &TPanel::PrzelaczZapamietywanie)
            ->setCheckable(true);
    if (!JestOpcja(opKonfig)) return;
    dodaj(u"KonfigurujMenu"_s, u"Konfiguruj..."_s, &TPanel::Konfiguruj);
    dodaj(u"UstawDomyslMenu"_s, u"Pokaż domyślny układ filtrów"_s, &TPanel::UstawDomyslnyUklad);
    if (!JestOpcja(opTworzKonfiguracje)) return;
    FPopupMenu->addSeparator();
    dodaj(u"ZapiszMenu"_s, u"Zapisz"_s, &TPanel::ZapiszFiltrowanie);
    dodaj(u"UsunMenu"_s, u"Usuń"_s, &TPanel::UsunFiltrowanie);
    dodaj(u"ImportMenu"_s, u"Importuj zapisaną konfigurację"_s, &TPanel::Importuj);
    dodaj(u"EksportMenu"_s, u"Eksportuj zapisaną konfigurację"_s, &TPanel::Eksportuj);
    FPopupMenu->addSeparator();
    // New items are added at the end of the menu, so the saved configurations have to come after
    // all the fixed ones.
    OdswiezPozycjeKonfiguracji();
}

void TQVPanelFiltrowKonfig::PrzygotujMenu() {
    const auto ustaw = [this](const QString& nazwa, void (QAction::*cecha)(bool), bool wartosc) {
        // The options decide which items were made, so a name that is not found is simply passed
        // over.
        if (QAction* pozycja = ZnajdzPozycjeMenuPoNazwie(*FPopupMenu, nazwa)) (pozycja->*cecha)(wartosc);
    };
    const bool saZapisane = FListaFiltrowania && !FListaFiltrowania->ListaPusta();
    ustaw(u"ZapamietajWybranyFiltr"_s, &QAction::setChecked, FZapamietajWybrany);
    // The layouts are compared as joined text, so order counts: the same filters in another order
    // still leave the default layout to be restored.
    ustaw(u"UstawDomyslMenu"_s, &QAction::setEnabled, KonfigFiltrow() != FiltryDomyslne().join(u'\r'));
    ustaw(u"UsunMenu"_s, &QAction::setEnabled, saZapisane);
    ustaw(u"EksportMenu"_s, &QAction::setEnabled, saZapisane);
    ustaw(u"ZapiszMenu"_s, &QAction::setVisible, FListaFiltrowania != nullptr);
    ustaw(u"ImportMenu"_s, &QAction::setVisible, FListaFiltrowania != nullptr);
    OdswiezPozycjeKonfiguracji();
}

// An item knows its configuration by its place, so a name may hold any character.
void TQVPanelFiltrowKonfig::OdswiezPozycjeKonfiguracji() {
    if (!FPopupMenu || !JestOpcja(opTworzKonfiguracje)) return;
    const int ile = FListaFiltrowania ? FListaFiltrowania->GetIleObiektow() : 0;
    // Surplus items go from the end, so the rest keep their numbers. With five items and three
    // configurations, items 4 and 3 are deleted, and 0 to 2 only get new captions.
    while (FPozycjeKonfiguracji.size() > ile)
        delete FPozycjeKonfiguracji.takeLast();
    for (int nr = 0; nr < ile; ++nr) {
        // Items are added in order, so this is true exactly when the item for this number does not
        // exist yet.
        if (nr == FPozycjeKonfiguracji.size()) {
            FPozycjeKonfiguracji += DodajPozycjeMenu(*FPopupMenu, u"Filtrowanie"_s + QString::number(nr), {},
                [this, nr](QAction&) { ZastosujFiltrowanie(nr); });
        }
        FPozycjeKonfiguracji[nr]->setText(NapisBezSkrotu((*FListaFiltrowania)[nr]->NazwaFiltrowania()));
    }
}

void TQVPanelFiltrowKonfig::ZmienTypFiltra() {
    SetTypFiltra(FTypFiltra == tfReczny ? tfSzybki : tfReczny);
    // Changes may have been waiting for the button, so going over to quick filtering applies them
    // at once. The type is read again because SetTypFiltra keeps manual filtering where the
    // settings switch the quick one off.
    if (FTypFiltra == tfSzybki && !FBlokujZmienWidok)
        WykonajZmianeFiltra(pzfZmianaTypuFiltrowania, nullptr, BiezacaZakladka);
}

void TQVPanelFiltrowKonfig::PrzelaczZapamietywanie() {
    FZapamietajWybrany = !FZapamietajWybrany;
    // value(0) gives null when no filter is shown, so an empty panel remembers none.
    FOstWybranyFiltr = FZapamietajWybrany ? WidoczneWKolejnosci().value(0) : nullptr;
    // The view has to lose the name too, or RozpakujDaneWidoku would find it and switch
    // remembering on again.
    if (FWidokBiezacy) FWidokBiezacy->SetWybranyFiltr(FOstWybranyFiltr ? FOstWybranyFiltr->objectName() : QString());
}

// ---- The layout

void TQVPanelFiltrowKonfig::UstawUklad(const QStringList& uklad, TPrzyczynaZmianyFiltra przyczyna) {
    // The reason stands in a field for the time of the change, and the earlier one returns
    // afterwards, also when SetKonfigFiltrow throws.
    const QScopedValueRollback powod(FPrzyczynaZmianyFiltra, przyczyna);
    SetKonfigFiltrow(uklad.join(u'\r'));
}

void TQVPanelFiltrowKonfig::UstawDomyslnyUklad() {
    // As in ZerujFiltry, MoznaZmienicFiltr then has no reason to make the change wait for the
    // button. Konfiguruj leaves the flag alone.
    const QScopedValueRollback odRazu(InformGdyRecznyFiltr, false);
    UstawUklad(FiltryDomyslne(), pzfDomyslneFiltry);
}

void TQVPanelFiltrowKonfig::Konfiguruj() {
    // The window shows captions while the layout holds object names, so names are turned into
    // captions here and back by DajNazweDlaOpisu below. A frame without a caption appears under
    // its name, and a name without a frame is left out.
    const auto dopisz = [this](TStringList& opisy, const QString& nazwa) {
        if (const TfraFiltr* filtr = FiltrPoNazwie(nazwa))
            opisy.Add(filtr->DajNazweFiltra().isEmpty() ? nazwa : filtr->DajNazweFiltra());
    };
    const QStringList biezace = NazwyZLinii(KonfigFiltrow());
    TStringList wybrane, dostepne, obowiazkowe;
    for (const QString& nazwa : biezace)
        dopisz(wybrane, nazwa);
    for (const QString& nazwa : FiltryDozwolone()) {
        if (!biezace.contains(nazwa)) dopisz(dostepne, nazwa);
    }
    for (const QString& nazwa : FiltryObowiazkowe())
        dopisz(obowiazkowe, nazwa);
    // The window works on wybrane itself, so the loop below reads the user's choice from it.
    // Cancelling leaves the layout as it was.
    if (!WybierzElementy(dostepne, wybrane, u"Konfiguracja filtrów"_s, &obowiazkowe)) return;
    QStringList uklad;
    for (const QString& opis : wybrane)
        uklad += DajNazweDlaOpisu(opis);
    // Choosing nothing means the default layout, not an empty panel. Mandatory filters need no
    // check here, as SetKonfigFiltrow adds the missing ones.
    UstawUklad(uklad.isEmpty() ? FiltryDomyslne() : uklad, pzfZmianaKonfiguracji);
}

// ---- Saved configurations

void TQVPanelFiltrowKonfig::ZapiszFiltrowanie() {
    const QString nazwa = PobierzTekst(u"Nazwa filtrowania"_s, u"Nazwa:"_s, {});
    if (nazwa.isEmpty() || !FListaFiltrowania || !FWidokBiezacy) return;
    if (FListaFiltrowania->JestObiekt({TDaneFiltrowania::nrNazwaFiltrowania}, {nazwa})) {
        const QString pytanie =
            Format(u"Filtr o nazwie \"%s\" już istnieje na liście.\rCzy chcesz go nadpisać?", {TekstDoslowny(nazwa)});
        if (PokazKomunikatTyp(pytanie, mtConfirmation, {mbYes, mbNo}) != mrYes) return;
    }
    // Packing waits until the question is answered, so a refusal leaves the current view
    // untouched. With dlaKonfig the layout is saved along with the values.
    PakujDaneFiltrow(*FWidokBiezacy, /*tylkoWidoczne=*/true, /*dlaKonfig=*/true);
    // The owner is called between packing and copying: what it adds to the current view gets into
    // the saved entry, while packing after it would clear that.
    if (GdyZapiszFiltry) GdyZapiszFiltry();
    TObiekt& wpis = FListaFiltrowania->DopiszObiektGdyBrak({TDaneFiltrowania::nrNazwaFiltrowania}, {nazwa});
    JakoLubBlad<TDaneFiltrowania>(wpis).ObiektFiltrowania().KopiujDane(*FWidokBiezacy);
    FZapisano = false;
}

void TQVPanelFiltrowKonfig::UsunFiltrowanie() {
    if (!FListaFiltrowania) return;
    QStringList nazwy;  // a line for each, whatever its name
    for (const TDaneFiltrowania& wpis : *FListaFiltrowania)
        nazwy += NapisBezSkrotu(ZlaczWiersze(wpis.NazwaFiltrowania())).leftJustified(1);
    qint16 wybor = 0;
    if (!WybierzZListy(u"Wybór filtrowania"_s, u"Wybierz filtrowanie do usunięcia"_s, nazwy.join(u'\r'), wybor)) return;
    // The lines were made in the order of the list, so the chosen line is also the index of the
    // entry. Sorting or skipping names above would remove the wrong one.
    FListaFiltrowania->UsunObiekt(wybor);
    FZapisano = false;
}

void TQVPanelFiltrowKonfig::ZastosujFiltrowanie(int nr) {
    TDaneFiltrowania* wpis = FListaFiltrowania ? (*FListaFiltrowania)[nr] : nullptr;
    if (!wpis || !FWidokBiezacy) return;
    // The panel works on a copy, so later changes in the frames do not reach the saved
    // configuration.
    FWidokBiezacy->KopiujDane(wpis->ObiektFiltrowania());
    // The change is blocked here and told once below, with its own reason. The waiting marks go in
    // between, because the chosen configuration applies without the button.
    RozpakujDaneWidoku(/*tylkoWidoczne=*/false, /*blokujZmiany=*/true);
    WlaczInfoORecznym(false);
    if (!FBlokujZmienWidok) WykonajZmianeFiltra(pzfWyborKonfiguracji, nullptr, BiezacaZakladka);
}

void TQVPanelFiltrowKonfig::Importuj() {
    TQVOpenDialog okno;
    okno.Title = u"Importuj konfigurację filtrów"_s;
    okno.Filter = u"Pliki xml|*.xml|Wszystkie pliki|*.*"_s;
    okno.DefaultExt = u"xml"_s;
    if (!FListaFiltrowania || !okno.Execute()) return;
    const QString pytanie =
        Format(u"Czy na pewno chcesz zaimportować konfigurację filtrów z pliku\r%s?", {TekstDoslowny(okno.FileName)});
    if (PokazKomunikatTyp(pytanie, mtConfirmation, {mbYes, mbNo}) != mrYes) return;
    try {
        // The file is read into a separate list of the same class. If reading throws, the present
        // configurations have not been touched yet.
        const auto nowa = Przejmij<TListaDanychFiltrowania>(FListaFiltrowania->Klasa().Utworz());
        WczytajZPlikuXML(*nowa, okno.FileName);
        FListaFiltrowania->PrzepnijLubKopiuj(*nowa);
    } catch (const Exception& blad) {
        PokazKomunikatFmt(u"Błąd importu konfiguracji filtrów dla %s.\rSkontaktuj się z Velmor Software.\r%s",
            {FiltrowanieCzego, TekstDoslowny(blad.Message)}, mtError);
        return;
    }
    // Reached only after a successful import, since the handler above returns. The cleared flag
    // lets the next ZapiszKonfig store the new list.
    FZapisano = false;
    PokazKomunikatOK(u"Konfiguracja filtrów została pomyślnie zaimportowana."_s, mtInformation);
}

void TQVPanelFiltrowKonfig::Eksportuj() {
    TQVSaveDialog okno;
    okno.FileName = u"KonfigFiltrow_"_s + FiltrowanieCzego;
    okno.Filter = u"pliki XML (*.XML)|*.XML"_s;
    okno.DefaultExt = u"xml"_s;
    if (!FListaFiltrowania || !okno.Execute()) return;
    // Writes the list as it stands in memory, including entries that ZapiszKonfig has not stored
    // yet. The message follows only when the writing has returned normally.
    ZapiszWPlikuXML(*FListaFiltrowania, okno.FileName);
    PokazKomunikatFmt(
        u"Wyeksportowano konfigurację filtrów do pliku %s.", {TekstDoslowny(okno.FileName)}, mtInformation);
}
