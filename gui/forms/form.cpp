#include "gui/forms/form.h"
#include "base/core/user_port.h"
#include "base/system/process.h"
#include "base/system/start_parameters.h"
#include "gui/forms/caption_bar.h"
#include "gui/forms/modeless_windows.h"
#include "gui/forms/page_control.h"
#include "gui/kit/application.h"
#include "gui/kit/gui_services.h"
#include "gui/kit/layout.h"
#include "gui/kit/owner_window.h"
#include "services/access.h"
#include "services/object_overlay.h"
#include <QAbstractEventDispatcher>
#include <QApplication>
#include <QScopedValueRollback>
#include <QWindow>

void ZakonczSesje(const QString& tekst, bool zglos) {
    if (zglos) ZglosWyjatek(tekst.isEmpty() ? u"ZakonczSesje"_s : tekst);
    PortUzytkownika().ZakonczSesje();
}

static QAbstractButton* Przycisk(const QWidget& forma, const QString& nazwa) {
    return qobject_cast<QAbstractButton*>(Komponent(forma, nazwa));
}

TQVForm::TQVForm(const QString& nazwa, const QString& tytul, QWidget* rodzic) : TQVFormBazowe(rodzic) {
    setObjectName(nazwa);
    setWindowTitle(tytul);
    UstawFlagi();
}

TQVForm::TQVForm(const QString& nazwa, const QString& tytul, QWidget* rodzic, IQVDostep* uchwytDostep)
    : TQVForm(nazwa, tytul, rodzic) {
    UstawUchwytDostep(uchwytDostep);
}

TQVForm::TQVForm(const QString& nazwa, const QString& tytul, QWidget* rodzic, const TObiektBazowy& obiektBazowy)
    : TQVForm(nazwa, tytul, rodzic) {
    if (const auto* nakladka = dynamic_cast<const TNakladkaObiekt*>(obiektBazowy.Rodzic()))
        UstawUchwytDostep(nakladka->GetQVDostep().Wsk());
}

TQVForm::~TQVForm() {
    disconnect(FBezczynnosc);
    TObslugaOkienNiemodalnych::WyrejestrujOkno(*this);
    ZakonczOkno();
    if (FNakladkaObiekt) FNakladkaObiekt->QVDostep = nullptr;
}

void TQVForm::ZakonczOkno() {
    if (std::exchange(FZakonczona, true)) return;
    WykonajWOknie([this] { ZwolnijZasobyOkna(); });
    const auto ramki = findChildren<TQVFrameBazowa*>();
    for (const auto& ramka : QList<QPointer<TQVFrameBazowa>>(ramki.begin(), ramki.end())) {
        if (ramka && FormaKontrolki(*ramka) == this) ramka->BeforeDestruction();
    }
}

void TQVForm::ZwolnijZasobyOkna() {
    const auto ramki = findChildren<TQVFrameBazowa*>();
    for (const auto& ramka : QList<QPointer<TQVFrameBazowa>>(ramki.begin(), ramki.end())) {
        if (ramka && Wlasciciel(*ramka) == this) ramka->ZwolnijZasobyRamki();
    }
}

TQVNaglowek& TQVForm::DodajNaglowek(const QString& napis, const QString& nazwa) {
    auto* naglowek = new TQVNaglowek(this);
    naglowek->setObjectName(nazwa);
    naglowek->SetCaption(napis);
    if (layout()) layout()->setMenuBar(naglowek);  // that place lies outside the margins
    return *naglowek;
}

TQVNaglowek* TQVForm::DajNaglowek() const {
    for (TQVNaglowek* naglowek : findChildren<TQVNaglowek*>()) {
        if (Wlasciciel(*naglowek) == this) return naglowek;
    }
    return nullptr;
}

// ---- Access

void TQVForm::UstawUchwytDostep(IQVDostep* uchwyt) {
    FOknoDostepu = dynamic_cast<QObject*>(uchwyt);
    FUchwytDostep = FOknoDostepu ? nullptr : uchwyt;
}

IQVDostep* TQVForm::UchwytDostep() const {
    return FOknoDostepu ? dynamic_cast<IQVDostep*>(FOknoDostepu.data()) : FUchwytDostep.Wsk();
}

IInterface* TQVForm::Owner() const {
    for (QWidget* wyzej = parentWidget(); wyzej; wyzej = wyzej->parentWidget()) {
        // A frame would ask the outermost form, which is never this one.
        if (auto* dostep = dynamic_cast<IQVDostep*>(wyzej)) return dostep;
    }
    return dynamic_cast<IInterface*>(parentWidget());
}

TRef<IInterface> TQVForm::DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) {
    if (IQVDostep* uchwyt = UchwytDostep()) {
        if (TRef<IInterface> interfejs = uchwyt->DajInterfejsWgOpisu(opis, ident)) return interfejs;
    }
    return DajInterfejsObiektu(opis, Owner(), ident);
}

bool TQVForm::JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) {
    IQVDostep* uchwyt = UchwytDostep();
    return (uchwyt && uchwyt->JestInterfejsWgOpisu(opis, ident)) || JestInterfejsObiektu(opis, Owner(), ident);
}

TObiekt* TQVForm::DajKonfigProg() {
    return UchwytDostep() ? UchwytDostep()->DajKonfigProg() : DajKonfigProgDla(Owner());
}
TObiekt* TQVForm::DajKonfigUzyt() {
    return UchwytDostep() ? UchwytDostep()->DajKonfigUzyt() : DajKonfigUzytDla(Owner());
}

TNakladkaObiekt& TQVForm::DajNakladkeObiekt() {
    if (!FNakladkaObiekt) {
        const TRef<TNakladkaObiekt> nakladka = Utworz<TNakladkaObiekt>();
        nakladka->QVDostep = static_cast<IQVDostep*>(this);
        FNakladkaObiekt = nakladka.Wsk();
        // The connection holds it: Qt drops that after the controls, which may own such objects, have ended.
        connect(this, &QObject::destroyed, [nakladka] {});
    }
    return *FNakladkaObiekt;
}

std::unique_ptr<TPole> TQVForm::QVCreateObject(const TKlasa& klasa) { return klasa.Utworz(&DajNakladkeObiekt()); }

// ---- Showing and closing

void TQVForm::Loaded() {
    const auto podpowiedz = [](QAbstractButton* przycisk, const QString& hint) {
        if (przycisk && DajHintKontrolki(*przycisk).isEmpty()) UstawHintKontrolki(*przycisk, hint);
    };
    QAbstractButton* ok = Przycisk(*this, u"butOk"_s);
    podpowiedz(ok ? ok : Przycisk(*this, u"butZamknij"_s), u"Shift+Enter"_s);
    podpowiedz(Przycisk(*this, u"butAnuluj"_s), u"Esc"_s);
}

int TQVForm::ShowModal() {
    const int wynik = exec();
    return wynik ? wynik : mrCancel;
}

void TQVForm::setVisible(bool widoczna) {
    if (!widoczna || isVisible() || FTrwaPokazywanie || FTrwaZamykanie) return QDialog::setVisible(widoczna);
    FModalResult = mrNone;
    const QScopedValueRollback pokazywanie(FTrwaPokazywanie, true);
    WykonajWOknie([this] {
        ensurePolished();
        if (!std::exchange(FZaladowana, true)) Loaded();
        DoShow();
    });
    QDialog::setVisible(true);
    if (FBezczynnosc) return;
    FBezczynnosc = connect(QAbstractEventDispatcher::instance(), &QAbstractEventDispatcher::aboutToBlock, this, [this] {
        try {
            if (isVisible() && isEnabled()) UpdateActions();
        } catch (const std::exception& blad) {
            ZglosBladOkna(blad, /*pokaz=*/false);  // a message would bring the program to rest again
        }
    });
}

void TQVForm::DoShow() {
    WczytajUstawieniaOkna();
    // Only once it is placed: a window that the system already has would take the corner of its frame for that of its
    // inside, and climb by its title at each opening.
    if (!parentWidget() && !RodzicOknaPulpit) PrzypnijDoWlasciciela(*this);
    QDialog::setVisible(true);
    if (OnShow) OnShow();
}

bool TQVForm::CloseQuery() {
    bool mozna = !FTrwaZamykanie;
    if (mozna && OnCloseQuery) OnCloseQuery(mozna);
    return mozna;
}

void TQVForm::DoClose(TCloseAction& akcja) {
    if (FOknoNiemodalne) akcja = caFree;
    const bool znika = akcja == caHide || akcja == caFree;
    if (QVFormOptions & qvfAutoConfig && znika && (Position == poDesigned || Rozciagalna())) ZapiszUstawieniaOkna();
    if (OnClose) OnClose(akcja);
}

void TQVForm::done(int wynik) {
    if (FTrwaPokazywanie) {  // the modal loop has not begun, and would never end
        QMetaObject::invokeMethod(
            this, [this, wynik] { done(wynik); }, Qt::QueuedConnection);
        return;
    }
    if (FTrwaZamykanie) return;
    FModalResult = wynik == mrNone ? mrCancel : wynik;
    if (!isVisible()) return QDialog::done(wynik);

    const QPointer<TQVForm> ja = this;
    TCloseAction akcja = caNone;
    WykonajWOknie([&] {
        if (!CloseQuery() || !ja) return;
        FTrwaZamykanie = true;
        TCloseAction wybrana = caHide;
        DoClose(wybrana);
        akcja = wybrana;  // after an error the window stays
    });
    if (!ja) return;
    FTrwaZamykanie = false;
    if (akcja == caNone || akcja == caMinimize) {
        FModalResult = mrNone;
        if (akcja == caMinimize) UstawWindowState(wsMinimized);
        return;
    }
    TObslugaOkienNiemodalnych::WyrejestrujOkno(*this);
    if (akcja == caFree) deleteLater();
    QDialog::done(wynik);
}

void TQVForm::UstawNiemodalne(bool niemodalne) {
    if (isVisible()) ZglosBlad(Format(u"okno %s jest już widoczne", {NazwaKlasyKontrolki(*this)}));
    if (niemodalne) {
        QAbstractButton* zamykajacy = nullptr;
        for (const QString& nazwa : {u"butOk"_s, u"butZamknij"_s, u"butAnuluj"_s}) {
            QAbstractButton* przycisk = Przycisk(*this, nazwa);
            if (!zamykajacy && przycisk && przycisk->isEnabled() && przycisk->isVisibleTo(this)) zamykajacy = przycisk;
        }
        if (!zamykajacy) ZglosBlad(u"nie znaleziono przycisku zamknięcia okna"_s);
        disconnect(zamykajacy, &QAbstractButton::clicked, nullptr, nullptr);
        connect(zamykajacy, &QAbstractButton::clicked, this, &QDialog::reject);
    }
    FOknoNiemodalne = niemodalne;
}

static QString OpisOkna(const QWidget& okno) { return okno.objectName() + u':' + NazwaKlasyKontrolki(okno); }

static QStringList OpisyOkien() {
    QStringList opisy;
    for (const QWidget* okno : QApplication::topLevelWidgets()) {
        if (okno->inherits("QDialog")) opisy += OpisOkna(*okno);
    }
    return opisy;
}

void TQVForm::UpdateActions() {
    if (!OnUpdateActions) return;
    if (!DajFlagePrzelacznika()) return OnUpdateActions();
    const QString wlasny = OpisOkna(*this);
    QStringList byly = OpisyOkien();
    OnUpdateActions();
    const QStringList sa = OpisyOkien();
    if (sa.size() == byly.size()) return;
    byly.removeIf([&](const QString& opis) { return sa.contains(opis, Qt::CaseInsensitive); });
    byly.removeDuplicates();
    byly.sort(Qt::CaseInsensitive);
    ZapiszLogAkcji(wlasny + u" - brak "_s + byly.join(u','));
}

bool TQVForm::event(QEvent* e) {
    const QEvent::Type typ = e->type();
    if (typ == QEvent::DeferredDelete) ZakonczOkno();
    const QPointer<TQVForm> ja = this;
    const bool wynik = TQVFormBazowe::event(e);
    if (!ja) return wynik;
    WykonajWOknie([&] {
        if (typ == QEvent::Show) ZacznijUkladanie();
        if (typ == QEvent::WindowActivate && OnEveryActivate) OnEveryActivate();
        if (typ == QEvent::Move && OnFormMove) OnFormMove();
        if (!ja || (typ != QEvent::WindowStateChange && typ != QEvent::Resize && typ != QEvent::Move)) return;
        if (e->spontaneous()) ZmianaOdPulpitu(*e);
        SprawdzStanOkna();
    });
    return wynik;
}

// ---- Keys

void TQVForm::KeyDown(int& klawisz, Qt::KeyboardModifiers mod) {
    if (klawisz != Qt::Key_Return || mod != Qt::ShiftModifier) return;
    QWidget* ok = Komponent(*this, u"butOk"_s);
    if (QWidget* wybierz = Przycisk(*this, u"butWybierz"_s); !ok && wybierz && !wybierz->isHidden()) ok = wybierz;
    if (!ok) ok = Komponent(*this, u"butZamknij"_s);
    if (ok) ObsluzEnterWFormie(*this, klawisz, mod, qobject_cast<QAbstractButton*>(ok));
}

static bool KliknijPrzycisk(const QWidget& forma, const char* rola) {
    for (QAbstractButton* przycisk : forma.findChildren<QAbstractButton*>()) {
        if (przycisk->property(rola).toBool() && przycisk->isEnabled() && przycisk->isVisible()
            && przycisk->window() == forma.window()) {
            przycisk->click();
            return true;
        }
    }
    return false;
}

bool TQVForm::KlawiszDialogu(int klawisz, Qt::KeyboardModifiers mod) {
    if (klawisz == Qt::Key_Tab || klawisz == Qt::Key_Backtab)
        return ObsluzTab(klawisz == Qt::Key_Tab && !mod.testFlag(Qt::ShiftModifier), mod);
    if (klawisz != Qt::Key_Escape || mod || ObslugaKeyDown) return false;
    PominPowtorzenia(klawisz);  // held a little too long, it would cancel the window underneath as well
    return KliknijPrzycisk(*this, "Cancel");
}

bool TQVForm::ObsluzTab(bool dalej, Qt::KeyboardModifiers mod) {
    if (FOddajeTab || mod.testFlag(Qt::AltModifier)) return false;
    const QPointer<QWidget> byla = focusWidget();
    if (mod.testFlag(Qt::ControlModifier)) return byla && TQVPageControl::ObsluzCtrlTab(*byla, dalej);

    const QPointer<TQVForm> ja = this;
    focusNextPrevChild(dalej);
    for (const QWidget* pierwsza = nullptr; ja && qobject_cast<TQVFrameBazowa*>(focusWidget());) {
        if (focusWidget() == pierwsza) break;
        if (!pierwsza) pierwsza = focusWidget();
        focusNextPrevChild(dalej);
    }
    if (!ja || !byla || !ObslugaKeyDown) return true;
    FOddajeTab = true;
    QKeyEvent tab(QEvent::KeyPress, Qt::Key_Tab, mod);
    static_cast<QObject*>(byla)->event(&tab);  // not through the application, which would offer it to the parents
    if (ja) FOddajeTab = false;
    return true;
}

bool TQVForm::focusNextPrevChild(bool nastepna) { return FOddajeTab || QDialog::focusNextPrevChild(nastepna); }

void TQVForm::keyPressEvent(QKeyEvent* e) {
    const bool enter = e->key() == Qt::Key_Return || e->key() == Qt::Key_Enter;
    if (enter && !(e->modifiers() & ~Qt::KeypadModifier)) KliknijPrzycisk(*this, "default");
}
