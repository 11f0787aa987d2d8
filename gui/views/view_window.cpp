/*
 * Creates windows around view frames and leads them from preparation to closing. Przygotuj makes
 * the window and puts in a described frame; Inicjuj then collects the frames, reads settings and
 * gives each view its services, after which the window is shown modally or modelessly. DoClose
 * saves the settings but leaves the views open, because the choosing methods read the result from
 * the main frame after ShowModal returns. The views are closed in ZwolnijZasobyOkna.
 */
#include "gui/views/view_window.h"
#include "base/system/settings_store.h"
#include "base/text/text_queries.h"
#include "gui/forms/caption_bar.h"
#include "gui/forms/modeless_windows.h"
#include "gui/kit/application.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/layout.h"
#include "services/interfaces/program_config.h"
#include <QApplication>

constexpr QSize RozmiarOknaWidoku{760, 480};

// The stretch of 1 gives spare height to the frames, not to the row of buttons. The choose button
// is not hidden here: its visibility is settled when Inicjuj calls UstawTryb.
TfrmWidokZRamka::TfrmWidokZRamka(const QString& nazwa, const QString& tytul, QWidget* owner)
    : TQVForm(nazwa, tytul, owner), FUkladRamek(new QVBoxLayout),
      butWybierz(Nowa<TQVButton>(u"butWybierz"_s, u"&Wybierz"_s)),
      butZamknij(Zamykajacy(u"butZamknij"_s, u"&Zamknij"_s, mrCancel)) {
    auto* uklad = new QVBoxLayout(this);
    uklad->addLayout(FUkladRamek, 1);
    uklad->addLayout(Wiersz({{}, butWybierz, butZamknij}));
    DodajNaglowek(tytul);
    resize(RozmiarOknaWidoku);
    DefWindowState = wsMaximized;
    UstawHintKontrolki(*butWybierz, u"Enter"_s);
    UstawHintKontrolki(*butZamknij, u"Shift+Enter"_s);
    connect(butWybierz, &TQVButton::clicked, this, [this] { WykonajWOknie([this] { butWybierzClick(); }); });
}

// Has to be called at this level: once the base destructor runs, the override of ZwolnijZasobyOkna
// below is out of reach and FListaRamek is gone.
TfrmWidokZRamka::~TfrmWidokZRamka() { ZakonczOkno(); }

// Not at the closing: the choice is read through the frame's services after that.
void TfrmWidokZRamka::ZwolnijZasobyOkna() {
    DlaWidokow([](TfraWidokBazowaBezGrida& widok) { widok.ZamknijRamke(); });
    TQVForm::ZwolnijZasobyOkna();
}

// ---- The frames

TfraWidokBazowaBezGrida* TfrmWidokZRamka::RamkaGlowna() const {
    // Null when there are no frames, and also when the main one is not a view, so callers check
    // it.
    return qobject_cast<TfraWidokBazowaBezGrida*>(FListaRamek.DajRamkeGlowna());
}

void TfrmWidokZRamka::DlaWidokow(const std::function<void(TfraWidokBazowaBezGrida&)>& proc) const {
    FListaRamek.WykonajDlaRamek([&](TQVFrame& ramka) {
        if (auto* widok = qobject_cast<TfraWidokBazowaBezGrida*>(&ramka)) proc(*widok);
    });
}

void TfrmWidokZRamka::WstawRamke(TQVFrame& ramka) { FUkladRamek->addWidget(&ramka); }

// Tries the plain name, then adds _1, _2 and so on until no top-level widget has it, ignoring
// case. The lambda holds `nazwa` by reference, so each round tests the new candidate.
static QString WolnaNazwaOkna(const QString& podstawa) {
    const QWidgetList okna = QApplication::topLevelWidgets();
    QString nazwa = podstawa;
    const auto zajeta = [&](const QWidget* okno) {
        const auto* forma = qobject_cast<const TQVForm*>(okno);
        if (forma && forma->OknoNiemodalne() && forma->isHidden()) return false;  // closed, and about to be freed
        return okno->objectName().compare(nazwa, Qt::CaseInsensitive) == 0;
    };
    for (int nr = 1; std::ranges::any_of(okna, zajeta); ++nr)
        nazwa = podstawa + u'_' + QString::number(nr);
    return nazwa;
}

// The window becomes the frame's owner. This runs before RejestrujRamki, so the described frame
// stands first in the list and is the one to receive `dane`. The limits come last, since they are
// measured on a layout that already holds the frame.
void TfrmWidokZRamka::DodajOpisanaRamke(const TDaneOpisRamkiWidok& opis) {
    TQVFrame& ramka = *opis.KlasaRamki(this);
    WstawRamke(ramka);
    FListaRamek.DodajRamke(ramka, opis.GUIDIntUslug, nullptr, /*ramkaGlowna=*/false);
    DajNaglowek()->SetCaption(opis.OpisOkna());
    setWindowTitle(opis.OpisOkna());
    PrzejmijOgraniczenia(ramka);
}

void TfrmWidokZRamka::PrzejmijOgraniczenia(const QWidget& ramka) {
    // What the window adds around the frames: in height the whole layout less the frames' part, in
    // width the side margins. With hints of 460 and 400 and margins of 9, a frame of at least
    // 600x400 makes the window at least 618x460.
    const QSize obrzeze = QSize(0, layout()->totalSizeHint().height() - FUkladRamek->sizeHint().height())
        + QSize(layout()->contentsMargins().left() + layout()->contentsMargins().right(), 0);
    const QSize najmniej = ramka.minimumSize() + obrzeze;
    // A minimum of 0 means the frame sets none, so the window's own stays. The maximum can only
    // shrink; a frame without one leaves it unchanged.
    if (ramka.minimumWidth() > 0) setMinimumWidth(std::max(minimumWidth(), najmniej.width()));
    if (ramka.minimumHeight() > 0) setMinimumHeight(std::max(minimumHeight(), najmniej.height()));
    setMaximumSize(maximumSize().boundedTo(ramka.maximumSize() + obrzeze));
}

// ---- Opening

std::unique_ptr<TfrmWidokZRamka> TfrmWidokZRamka::Przygotuj(
    TKlasaOkna klasa, QWidget* owner, const TDaneOpisRamkiWidok* opis) {
    if (!ZapewnijAplikacje()) return {};
    if (opis && !opis->KlasaRamki.Opis) ZglosBlad(u"Nie zdefiniowano klasy ramki widoku"_s);
    std::unique_ptr<TfrmWidokZRamka> okno(klasa.Utworz(owner));
    // Windows of derived classes keep their own names. For a frame TfraFaktury the name is
    // TfrmWidokZRamka_TfraFaktury; a second such window open at the same time gets _1, and with it
    // separate settings. It must be set before Inicjuj reads them.
    if (&klasa.Opis == &staticMetaObject) {  // the name is the key of its settings
        const QString ramka = opis ? u'_' + QString::fromLatin1(opis->KlasaRamki.Opis->className()) : QString();
        okno->setObjectName(WolnaNazwaOkna(u"TfrmWidokZRamka"_s + ramka));
    }
    if (opis) okno->DodajOpisanaRamke(*opis);
    return okno;
}

void TfrmWidokZRamka::PokazNiemodalne(
    TKlasaOkna klasa, bool podglad, QWidget* owner, const TDaneOpisRamkiWidok* opis, TObiektBazowy* obiektSter) {
    using TRejestr = TObslugaOkienNiemodalnych;
    if (!ZapewnijAplikacje()) return;
    // A described window is looked up by the class of its frame, since many of them share one
    // window class. If one is open, it is brought forward as it is, and the new `podglad`, `opis`
    // and `obiektSter` are not applied.
    const QMetaObject* klasaRamki = opis ? opis->KlasaRamki.Opis : nullptr;
    if (QWidget* otwarte =
            klasaRamki ? TRejestr::ZarejestrowanoRamke(*klasaRamki) : TRejestr::ZarejestrowanoOknoWgKlasy(klasa.Opis)) {
        // Clears just the minimised flag, so a maximised window returns maximised.
        otwarte->setWindowState(otwarte->windowState() & ~Qt::WindowMinimized);
        otwarte->raise();
        otwarte->activateWindow();
        return;
    }
    auto nowe = Przygotuj(klasa, owner, opis);
    // A refusal destroys the window here, before anything is registered.
    if (!nowe->Inicjuj(nullptr, podglad, obiektSter, false)) return;
    nowe->UstawNiemodalne(true);
    TfrmWidokZRamka& okno = *nowe.release();  // it frees itself
    // DoClose decides by this field how to unregister, so it has to agree with the registration
    // below.
    okno.FKlasaRamkiNiemodalnej = klasaRamki;
    okno.show();
    klasaRamki ? TRejestr::RejestrujRamke(*klasaRamki, okno) : TRejestr::RejestrujOknoWgKlasy(okno);
}

void TfrmWidokZRamka::Otworz(bool podglad, TObiektBazowy* obiektSter) {
    if (Inicjuj(nullptr, podglad, obiektSter, false)) ShowModal();
}

bool TfrmWidokZRamka::Inicjuj(TObiektBazowy* dane, bool podglad, TObiektBazowy* obiektSter, bool trybWyboru) {
    // The order matters: the settings are handed to frames already in the list and read through
    // FKonfigProgramu, and InicjujRamki passes on the mode set here. Any step that gives false
    // stops the rest. Meant for one call per window, as each call registers the frames again.
    RejestrujRamki(FListaRamek);
    FKonfigProgramu = DajInterfejsLubBlad<IKonfigProgramu>();
    UstawTryb(podglad, trybWyboru);
    const bool wlasneUstawienia = WczytajUstawienia();
    return PrzedInicjacjaRamek() && InicjujRamki(dane, obiektSter, wlasneUstawienia) && PoInicjacjiRamek();
}

// A frame gets its details only here, so it reads its own settings once more for their sake.
bool TfrmWidokZRamka::InicjujRamki(TObiektBazowy* dane, TObiektBazowy* obiektSter, bool wlasneUstawienia) {
    for (const TDaneRamkiWidok& wpis : FListaRamek) {
        auto* widok = qobject_cast<TfraWidokBazowaBezGrida*>(wpis.UchwytRamki);
        if (!widok) continue;
        auto uslugi = JakoInterfejs<IQVOperacje>(DajInterfejsWgOpisu(wpis.GUIDIntUslug, {}));
        if (!uslugi) ZglosBrakInterfejsu(wpis.GUIDIntUslug.IID, {});
        // `dane` is used up by the first view, and later ones see null. With `dane` D, a second
        // view with its own object S and `obiektSter` G, three views get D, S and G.
        TObiektBazowy* sterujacy = std::exchange(dane, nullptr);
        if (!sterujacy) sterujacy = wpis.ObiektSter() ? wpis.ObiektSter() : obiektSter;
        if (!widok->InicjujRamke(std::move(uslugi), FPodglad, FTrybWyboru, sterujacy, wlasneUstawienia)) return false;
    }
    return true;
}

void TfrmWidokZRamka::DoShow() {
    TQVForm::DoShow();
    TfraWidokBazowaBezGrida* widok = RamkaGlowna();
    if (!widok) return;
    // A default control that is missing or cannot take focus gives way to the view's main
    // component.
    QWidget* kontrolka = widok->DajDomyslnaKontrolke();
    if (!kontrolka || !MozeMiecFokus(*kontrolka)) kontrolka = widok->DajGlownyKomponentWidoku();
    AktywujKontrolke(kontrolka);
    widok->GdyShowOkna();
}

void TfrmWidokZRamka::DoClose(TCloseAction& akcja) {
    TQVForm::DoClose(akcja);
    // The base may have changed the action, so it is checked after the call: unless the window is
    // really going away, it stays registered and nothing is saved. FKonfigProgramu is empty if
    // Inicjuj has not run.
    if (akcja != caHide && akcja != caFree) return;
    if (FKonfigProgramu && CzyZapisacUstawienia()) WykonajWOknie([this] { ZapiszUstawienia(); });  // closes anyway
    if (!OknoNiemodalne()) return;
    if (FKlasaRamkiNiemodalnej)
        TObslugaOkienNiemodalnych::WyrejestrujRamke(*FKlasaRamkiNiemodalnej);
    else
        TObslugaOkienNiemodalnych::WyrejestrujOknoWgKlasy(*this);
}

// ---- Choosing

void TfrmWidokZRamka::UstawTryb(bool podglad, bool trybWyboru) {
    FPodglad = podglad;
    UstawTrybWyboru(trybWyboru);
}

void TfrmWidokZRamka::UstawTrybWyboru(bool trybWyboru) {
    // Every property is set from the flag in both directions, so the mode can be switched back and
    // forth. The Cancel property goes with the Esc hint.
    FTrybWyboru = trybWyboru;
    butWybierz->setVisible(trybWyboru);
    butWybierz->setDefault(trybWyboru);
    butZamknij->setText(trybWyboru ? u"Anuluj"_s : u"Zamknij"_s);
    UstawHintKontrolki(*butZamknij, trybWyboru ? u"Esc"_s : u"Shift + Enter"_s);
    butZamknij->Cancel = trybWyboru;
}

void TfrmWidokZRamka::butWybierzClick() {
    const TfraWidokBazowaBezGrida* widok = RamkaGlowna();
    // With no current object the window stays open and says so, which keeps an empty choice from
    // ending in mrOk.
    if (widok && widok->JestAktObiekt()) return done(mrOk);
    PokazKomunikatFmt(u"Brak %s do wybrania.", {DajOdmianeNazwy(widok, pDopelniacz, false)}, mtInformation);
}

bool TfrmWidokZRamka::Wybierz(bool podglad, TObiektBazowy* obiektSter) {
    // The last condition lets callers use RamkaGlowna without checking it again after true.
    return Inicjuj(nullptr, podglad, obiektSter, true) && ShowModal() == mrOk && RamkaGlowna();
}

void TfrmWidokZRamka::SpakujWybor(TObiektBazowy& cel) {
    if (TfraWidokBazowaBezGrida* widok = RamkaGlowna()) widok->SpakujDane(cel);
}

bool TfrmWidokZRamka::OtworzIWybierz(TObiektBazowy& cel, bool podglad, TObiektBazowy* obiektSter) {
    // When the user cancels, `cel` is left untouched.
    if (!Wybierz(podglad, obiektSter)) return false;
    SpakujWybor(cel);
    return true;
}

bool TfrmWidokZRamka::OtworzIKopiujBiezacy(TObiekt& cel, bool podglad, TObiektBazowy* obiektSter) {
    // Copies the object held by the view, which may be less than SpakujDane would deliver, for
    // instance a header without items. False also when there is no current object.
    const TObiekt* biezacy = Wybierz(podglad, obiektSter) ? RamkaGlowna()->DajAktObiekt() : nullptr;
    if (biezacy) cel.KopiujDane(*biezacy);
    return biezacy;
}

bool TfrmWidokZRamka::OtworzIDodajZaznaczone(
    TListaObiektow& cel, TStale ktorePola, bool podglad, TObiektBazowy* obiektSter) {
    if (!Wybierz(podglad, obiektSter)) return false;
    RamkaGlowna()->DodajZaznaczoneWgPol(cel, ktorePola);
    // True says that the user confirmed, not that anything was added.
    return true;
}

// ---- Settings

bool TfrmWidokZRamka::WczytajUstawienia() {
    const auto ustawienia = Utworz<TMemoRegistry>(FKonfigProgramu->OdczytajParametr(KluczUstawienRamek()));
    const QString daneGlowne = ustawienia->ReadString(u"DaneGlowne");
    // A filled DaneGlowne goes to the main frame in place of its own settings, and the other views
    // read nothing here. The false result then travels through InicjujRamki to each view.
    const bool wlasne = JestPusty(daneGlowne);
    if (wlasne)
        DlaWidokow([](TfraWidokBazowaBezGrida& widok) { widok.WczytajUstawieniaRamki(); });
    else if (TfraWidokBazowaBezGrida* glowna = RamkaGlowna())
        glowna->WprowadzUstawieniaRamki(daneGlowne);
    PoOdczycieUstawien(*ustawienia);
    return wlasne;
}

void TfrmWidokZRamka::ZapiszUstawienia() {
    DlaWidokow([](TfraWidokBazowaBezGrida& widok) { widok.ZapiszUstawieniaRamki(); });
    // Starts from an empty store, so whatever PrzedZapisemUstawien does not put in is lost from
    // the saved text. That includes DaneGlowne: without it, the next opening uses each frame's own
    // settings, saved just above.
    const auto ustawienia = Utworz<TMemoRegistry>();
    PrzedZapisemUstawien(*ustawienia);
    FKonfigProgramu->ZapiszParametr(KluczUstawienRamek(), ustawienia->Text());
}
