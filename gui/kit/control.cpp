#include "gui/kit/control.h"
#include "gui/kit/screen_events.h"
#include <QApplication>
#include <QInputMethodEvent>
#include <QSet>
#include <QWindow>

namespace {

struct TStraznikOkna : QObject {
    bool eventFilter(QObject* okno, QEvent* e) override {
        return ObsluzBezBledow(*e, [&] { return okno->event(e), true; });
    }
};

// Qt's own parts of a control, such as an open list, a row of tabs or a scroll bar, call handlers past the events of
// the control. So all that the desktop sends to the windows of our controls is guarded as well.
struct TStraznikOkien : QObject {
    TStraznikOkien() : QObject(qApp) { qApp->installEventFilter(this); }
    bool eventFilter(QObject* obiekt, QEvent* e) override {
        if (e->type() != QEvent::WinIdChange) return false;
        QWidget* w = static_cast<QWidget*>(obiekt);
        QWindow* okno = w->windowHandle();
        while (w && !JakoKontrolka(w))
            w = w->parentWidget() ? w->parentWidget() : w->focusProxy();  // the list of a completer has no parent
        if (okno && w) okno->installEventFilter(&FStraznik);
        return false;
    }

private:
    TStraznikOkna FStraznik;
};

}  // namespace

TKontrolkaBazowa::TKontrolkaBazowa(QWidget& w) : FWidget(w) {
    static QPointer<QObject> sledzona;
    if (sledzona == qApp) return;
    sledzona = qApp;
    new TStraznikOkien;
    QObject::connect(qApp, &QApplication::focusChanged, &ZmianaFokusu);
    SledzEkran();
}

TKontrolkaBazowa::~TKontrolkaBazowa() {
    // Qt lets a widget delete its siblings, also while the parent goes. Children are left to Qt: their end would send
    // an event to a control that is half gone.
    for (auto& w : FWlasne) {
        if (w && w->parentWidget() != &FWidget) delete w.data();
    }
}

void TKontrolkaBazowa::UstawWlasciciela(TKontrolkaBazowa& w) {
    if (auto* dawny = JakoKontrolka(FWlasciciel)) std::erase(dawny->FWlasne, &FWidget);
    FWlasciciel = &w.FWidget;
    std::erase(w.FWlasne, nullptr);
    w.FWlasne.emplace_back(&FWidget);
}

// ---- Neighbours

QWidget* TKontrolkaBazowa::DajSasiada(int nr) const {
    if (nr == 0) return &FWidget;
    return nr >= sasGora && nr <= IleSasiadow() ? FSasiedzi[nr - 1].data() : nullptr;
}

void TKontrolkaBazowa::UstawSasiada(int nr, QWidget* sasiad) {
    if (nr < sasGora || nr > IleSasiadow() || sasiad == &FWidget || sasiad == FSasiedzi[nr - 1]) return;
    FSasiedzi[nr - 1] = sasiad;
    auto* tamten = JakoKontrolka(sasiad);
    const int powrot = PrzeciwnyKierunek(nr);
    if (tamten && !tamten->DajSasiada(powrot)) tamten->UstawSasiada(powrot, &FWidget);
}

bool MozeMiecFokus(const QWidget& w) {
    return w.focusPolicy() != Qt::NoFocus && w.isEnabled() && w.isVisibleTo(w.window());
}

bool AktywujKontrolke(QWidget* w, int kierunek) {
    if (!w) return false;
    QWidget* cel = w;
    std::vector<QWidget*> odwiedzone;
    while (kierunek) {
        const auto* k = JakoKontrolka(cel);
        if (!k || k->IleSasiadow() == 0) break;
        odwiedzone.push_back(cel);
        cel = k->DajSasiada(kierunek);
        if (!cel || std::ranges::count(odwiedzone, cel)) return false;
        if (MozeMiecFokus(*cel)) break;
    }
    if (!MozeMiecFokus(*cel) || (cel->isWindow() && !cel->inherits("QDialog"))) return false;
    if (auto* k = JakoKontrolka(cel); k && odwiedzone.size() == 1) k->UstawSasiada(PrzeciwnyKierunek(kierunek), w);
    cel->setFocus(Qt::TabFocusReason);  // an edit selects its text; a window that is not active yet remembers it
    return true;
}

int KierunekKlawisza(int klawisz) {
    static constexpr int klawisze[] = {Qt::Key_Up, Qt::Key_Left, Qt::Key_Right, Qt::Key_Down, Qt::Key_Return};
    const auto* k = std::ranges::find(klawisze, klawisz);
    return k == std::end(klawisze) ? 0 : int(k - klawisze) + 1;
}
void TKontrolkaBazowa::IdzDo(int nr, int& klawisz) {
    klawisz = 0;
    AktywujKontrolke(&FWidget, nr);
}

// ---- Keys

static char16_t ZnakKlawisza(const QKeyEvent& e, int klawisz, Qt::KeyboardModifiers mod) {
    if (klawisz == Qt::Key_Return) return znEnter;
    if (klawisz == Qt::Key_Backspace) return znBackspace;
    if (klawisz == Qt::Key_Escape) return znEsc;
    const bool ctrl =
        mod.testFlag(Qt::ControlModifier) && !mod.testFlag(Qt::AltModifier);  // Ctrl+Alt writes letters, too
    if (ctrl) return klawisz >= Qt::Key_A && klawisz <= Qt::Key_Z ? char16_t(klawisz - Qt::Key_A + 1) : 0;
    if (mod.testFlag(Qt::AltModifier) && !mod.testFlag(Qt::ControlModifier)) return 0;  // an accelerator
    return e.text().size() == 1 && e.text()[0].isPrint() ? e.text()[0].unicode() : 0;
}
void TKontrolkaBazowa::PytajOZnak(char16_t& znak) {
    QPointer<QWidget> ja = &FWidget;
    if (OnKeyPress) OnKeyPress(FWidget, znak);
    if (ja && znak) KeyPress(znak);
}

void TKontrolkaBazowa::PrzeprowadzKlawisz(QKeyEvent& e) {
    QPointer<QWidget> ja = &FWidget;  // any handler may delete the control
    const auto mod = e.modifiers() & ~Qt::KeypadModifier;
    const int byl = e.key() == Qt::Key_Enter ? int(Qt::Key_Return) : e.key();
    int klawisz = byl;
    e.accept();
    auto* forma = JakoKontrolka(FormaKontrolki(FWidget));
    if (forma && forma->KlawiszDialogu(klawisz, mod)) return;
    if (forma && forma != this) {
        if (forma->OnKeyDown) forma->OnKeyDown(forma->FWidget, klawisz, mod);
        if (ja && klawisz) forma->KeyDown(klawisz, mod);
    }
    if (ja && klawisz && OnKeyDown) OnKeyDown(FWidget, klawisz, mod);
    if (ja && klawisz) KeyDown(klawisz, mod);
    if (!ja) return;

    const char16_t bylZnak = ZnakKlawisza(e, byl, mod);
    char16_t znak = bylZnak;
    if (znak) PytajOZnak(znak);
    if (!ja || !klawisz || (bylZnak && !znak)) return;
    const bool innyZnak = znak != bylZnak;
    QKeyEvent nowy(e.type(), innyZnak ? 0 : klawisz, innyZnak ? Qt::NoModifier : e.modifiers(),
        innyZnak ? QString(QChar(znak)) : QString());
    // Qt would write the letter of an accelerator that nobody has, past every key filter.
    const bool akcelerator = !bylZnak && mod.testFlag(Qt::AltModifier) && !mod.testFlag(Qt::ControlModifier)
        && !e.text().isEmpty() && e.text()[0].isPrint();
    QKeyEvent& zostalo = innyZnak || akcelerator || klawisz != byl ? nowy : e;
    ZdarzenieQt(zostalo);
    e.setAccepted(zostalo.isAccepted());
}

// Qt offers an unused key to every parent in turn. It belongs to the control that has the focus or, when a plain Qt
// widget has it, to the control around that widget.
bool TKontrolkaBazowa::MojKlawisz() const {
    QWidget* f = QApplication::focusWidget();
    if (!f || !FWidget.isAncestorOf(f)) return true;
    while (!JakoKontrolka(f))
        f = f->parentWidget();
    return f == &FWidget;
}

bool TKontrolkaBazowa::ObsluzZdarzenie(QEvent& e) {
    // A control that prevents Qt's menu opens its own, as a grid does at the current cell.
    if (e.type() == QEvent::ContextMenu && PopupMenu && FWidget.isEnabled()
        && FWidget.contextMenuPolicy() != Qt::PreventContextMenu) {
        PopupMenu->Popup(static_cast<QContextMenuEvent&>(e).globalPos(), &FWidget);
        e.accept();
        return true;
    }
    if (e.type() != QEvent::KeyPress && e.type() != QEvent::KeyRelease && e.type() != QEvent::InputMethod)
        return ZdarzenieQt(e);
    if (!FWidget.isEnabled()) return ZdarzenieQt(e);
    const QPointer<QWidget> ja = &FWidget;
    if (e.type() == QEvent::KeyPress && MojKlawisz()) {
        PrzeprowadzKlawisz(static_cast<QKeyEvent&>(e));
        return true;
    }
    if (e.type() == QEvent::InputMethod) {  // composed characters come without keys
        auto& im = static_cast<QInputMethodEvent&>(e);
        if (FWidget.inputMethodQuery(Qt::ImReadOnly).toBool()) return true;
        QString wynik;
        for (const QChar c : QString(im.commitString())) {
            if (!wynik.isEmpty() && !c.isLowSurrogate()) {  // a filter judges by the text that is there already
                QInputMethodEvent czesc;
                czesc.setCommitString(std::exchange(wynik, {}), im.replacementStart(), im.replacementLength());
                im.setCommitString({});
                ZdarzenieQt(czesc);
                if (!ja) return true;
            }
            char16_t znak = c.unicode();
            PytajOZnak(znak);
            if (!ja) return true;
            if (znak) wynik += QChar(znak);
        }
        im.setCommitString(wynik, im.replacementStart(), im.replacementLength());
    }
    const bool wynik = ZdarzenieQt(e);
    if (!ja || e.type() != QEvent::KeyRelease) return wynik;
    auto& k = static_cast<QKeyEvent&>(e);
    if (!k.isAutoRepeat() && MojKlawisz()) KeyUp(k.key(), k.modifiers() & ~Qt::KeypadModifier);
    return wynik;
}

namespace {

// Drops the repetitions of the held keys, until any key is pressed anew.
struct TStraznikPowtorzen : QObject {
    TStraznikPowtorzen() : QObject(qApp) { qApp->installEventFilter(this); }
    bool eventFilter(QObject*, QEvent* e) override {
        if (Trzymane.isEmpty() || (e->type() != QEvent::KeyPress && e->type() != QEvent::KeyRelease)) return false;
        const auto& k = static_cast<QKeyEvent&>(*e);
        const bool trzymany = Trzymane.contains(k.key() == Qt::Key_Enter ? int(Qt::Key_Return) : k.key());
        if (e->type() == QEvent::KeyRelease) {
            if (trzymany && k.nativeScanCode() != 0) Zwolniono = k.timestamp();
            return trzymany && k.isAutoRepeat();
        }
        // X repeats a key as a release and a press of the same moment, and Qt often fails to mark them.
        if (k.isAutoRepeat() || Zwolniono == k.timestamp()) return trzymany;
        Trzymane.clear();
        return false;
    }

    QSet<int> Trzymane;
    std::optional<quint64> Zwolniono;
};

}  // namespace

void PominPowtorzenia(int klawisz) {
    static QPointer<TStraznikPowtorzen> straznik;
    if (!qApp) return;
    if (!straznik) straznik = new TStraznikPowtorzen;
    straznik->Trzymane += klawisz;
}

// ---- Enter and exit

void TKontrolkaBazowa::ZmianaFokusu(QWidget*, QWidget* teraz) {
    if (!teraz) return;  // another window, another program, or a menu
    QWidget* okno = teraz->window();
    auto bylo = okno->property("ostatniaKontrolka").value<QPointer<QWidget>>();
    if (bylo == teraz) return;
    okno->setProperty("ostatniaKontrolka", QVariant::fromValue(QPointer<QWidget>(teraz)));
    const QPointer<QWidget> jest = teraz;
    WykonajWOknie([&] {
        if (auto* k = JakoKontrolka(bylo)) k->DoExit();
        if (auto* k = JakoKontrolka(jest)) k->DoEnter();
    });
}
