// Where a form stands: its stored settings, and the maximising that fills the reference window.
#include "gui/forms/form.h"
#include "gui/kit/clock.h"
#include "gui/kit/parameter_list.h"
#include "gui/kit/placement.h"
#include <QLayout>
#include <QMoveEvent>

TStringList& KonfiguracjaOkien() {
    static TStringList konfiguracja;
    return konfiguracja;
}

static void WczytajListe(const QString& klucz, TParameters& ustawienia) {
    ustawienia.SetText(KonfiguracjaOkien().Values(klucz).replace(u'|', u'\r'));
}

// The size of the frame is unknown until a window is shown, so it is left out: else a window would grow at each
// opening.
static QRect Prostokat(const QWidget& okno) { return {okno.pos(), okno.size()}; }

static QPoint RogNaSrodku(const QRect& obszar, QSize rozmiar) {
    return obszar.topLeft() + QPoint((obszar.width() - rozmiar.width()) / 2, (obszar.height() - rozmiar.height()) / 2);
}

QRect TQVForm::ObszarOdniesienia() const {
    return FOknoRobocze ? Prostokat(*FOknoRobocze) : DajObszarOdniesienia(nullptr);
}

QPoint TQVForm::WyznaczPozycjeSrodka(QSize rozmiar) const { return RogNaSrodku(ObszarOdniesienia(), rozmiar); }

void TQVForm::UstawProstokat(const QRect& r) {
    resize(r.size());
    move(r.topLeft());
}

QRect TQVForm::DajPolozenieNormalne() const {
    if (FOgraniczona || (WindowState() != wsNormal && FNormalPosition.isValid())) return FNormalPosition;
    if (WindowState() == wsNormal || !normalGeometry().isValid()) return Prostokat(*this);
    return normalGeometry().translated(pos() - geometry().topLeft());
}

// ---- Look

void TQVForm::UstawFlagi() {
    if (!isWindow()) return;
    const bool narzedzie = FBorderStyle == bsToolWindow || FBorderStyle == bsSizeToolWin;
    Qt::WindowFlags flagi = FShowOnTaskbar ? Qt::Window : narzedzie ? Qt::Tool : Qt::Dialog;
    if (FBorderStyle == bsNone)
        flagi |= Qt::FramelessWindowHint;
    else
        flagi |= Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowSystemMenuHint | Qt::WindowCloseButtonHint;
    if (FBorderStyle == bsSizeable) flagi |= Qt::WindowMaximizeButtonHint;
    if (FShowOnTaskbar) flagi |= Qt::WindowMinimizeButtonHint;
    const bool widoczna = isVisible();
    setWindowFlags(flagi | (windowFlags() & Qt::WindowStaysOnTopHint));  // hides it
    if (widoczna) QDialog::setVisible(true);
}

void TQVForm::UstawBorderStyle(TFormBorderStyle styl) {
    if (std::exchange(FBorderStyle, styl) != styl) UstawFlagi();
}

void TQVForm::UstawShowOnTaskbar(bool tak) {
    if (std::exchange(FShowOnTaskbar, tak) != tak) UstawFlagi();
}

// A form that nobody has given a size takes that of its layout.
void TQVForm::UstalRozmiar() {
    const bool wgUkladu = layout() && !testAttribute(Qt::WA_Resized);
    if (wgUkladu && !Rozciagalna()) layout()->setSizeConstraint(QLayout::SetFixedSize);
    if (layout()) layout()->activate();
    if (wgUkladu)
        adjustSize();
    else if (!Rozciagalna())
        setFixedSize(size());
}

// ---- State

TWindowState TQVForm::WindowState() const {
    if (isMinimized()) return wsMinimized;
    return FOgraniczona || isMaximized() ? wsMaximized : wsNormal;
}

void TQVForm::UstawWindowState(TWindowState stan) {
    if (stan == WindowState()) return;
    if (WindowState() == wsNormal) FNormalPosition = Prostokat(*this);
    if (stan == wsMinimized) {
        setWindowState(windowState() | Qt::WindowMinimized);
    } else if (stan == wsNormal) {
        const QRect normalne = FRozmiarMaks.isValid() ? FNormalPosition : QRect();  // else the desktop knows the place
        FOgraniczona = false;
        setWindowState(Qt::WindowNoState);
        if (normalne.isValid()) UstawProstokat(normalne);
    } else if (!WypelnijOknoOdniesienia()) {
        setWindowState(Qt::WindowMaximized);
    }
    SprawdzStanOkna();
}

// For the desktop the form stays a normal window.
bool TQVForm::WypelnijOknoOdniesienia() {
    const QRect odniesienie = ObszarOdniesienia();
    if (!FLimitedMax || !FOknoRobocze || FOknoRobocze->isMaximized() || !FNormalPosition.isValid()
        || odniesienie.width() < FNormalPosition.width() || odniesienie.height() < FNormalPosition.height())
        return false;
    FOgraniczona = true;
    FRozmiarMaks = odniesienie.size().boundedTo(maximumSize());
    ZacznijUkladanie();
    setWindowState(Qt::WindowNoState);
    UstawProstokat(odniesienie);
    return true;
}

void TQVForm::ZacznijUkladanie() {
    constexpr int CzasUkladaniaMs = 1000;
    FUkladanaDo = ZegarOkien().Milisekundy() + CzasUkladaniaMs;
}

static bool WypelniaMonitor(const QWidget& okno) {
    const QSize monitor = DajObszarRoboczy(okno.frameGeometry()).size();
    return okno.frameSize().width() >= monitor.width() && okno.frameSize().height() >= monitor.height();
}

// The desktop's title bar acts as our own: it fills the reference window, then the monitor, then comes back.
// The desktop does not ask first, and tells of the new state and the new size in either order.
void TQVForm::ZmianaOdPulpitu(const QEvent& e) {
    if (isMinimized()) return;
    if (e.type() == QEvent::WindowStateChange) {
        if (static_cast<const QWindowStateChangeEvent&>(e).oldState().testFlag(Qt::WindowMaximized) == isMaximized())
            return;
        if (isMaximized()) {
            if (FOgraniczona || !WypelnijOknoOdniesienia()) FLimitedMax = FOgraniczona = false;
        } else if (FRozmiarMaks.isValid() && !FOgraniczona) {
            UstawProstokat(QRect(FNormalPosition));  // the desktop would bring back the size of the reference window
        }
        return;
    }
    if (!FOgraniczona || WypelniaMonitor(*this) || ZegarOkien().Milisekundy() < FUkladanaDo) return;
    if (size() != FRozmiarMaks) {
        FOgraniczona = false;                                   // the user has pulled its edge
    } else if (e.type() == QEvent::Move && isActiveWindow()) {  // the one that is dragged leads
        const auto& ruch = static_cast<const QMoveEvent&>(e);
        FNormalPosition.translate(ruch.pos() - ruch.oldPos());
        if (auto* odniesienie = qobject_cast<TQVForm*>(FOknoRobocze))
            odniesienie->PrzesunMax(pos() - odniesienie->pos());
    }
}

void TQVForm::SprawdzStanOkna() {
    const TWindowState poprzedni = std::exchange(FStan, WindowState());
    if (FStan == wsNormal) {
        FRozmiarMaks = {};
        if (isWindow() && !WypelniaMonitor(*this)) FNormalPosition = Prostokat(*this);
    }
    if (poprzedni != FStan) PoZmianieStanuOkna(poprzedni);
}

void TQVForm::PoZmianieStanuOkna(TWindowState) {
    if (WindowState() == wsNormal) FLimitedMax = !FOknoNiemodalne;
}

void TQVForm::MaksymalizujPelnie() {
    UstawWindowState(wsNormal);
    FLimitedMax = false;
    UstawWindowState(wsMaximized);
}

void TQVForm::PrzesunMax(QPoint oIle) {
    // Two forms that were shown in turn may have each other as the reference window.
    std::vector<TQVForm*> razem = {this};
    while (razem.back()->CzyOgraniczenieMaks()) {
        auto* nastepna = qobject_cast<TQVForm*>(razem.back()->FOknoRobocze);
        if (!nastepna || std::ranges::count(razem, nastepna)) break;
        razem.push_back(nastepna);
    }
    for (TQVForm* forma : razem) {
        forma->FNormalPosition.translate(oIle);
        forma->move(forma->pos() + oIle);
    }
}

// ---- Settings

static void DlaKontrolekZUstawieniami(
    const QWidget& rodzic, const std::function<void(IUstawieniaKontrolki&, const QString&)>& akcja) {
    for (QWidget* w : rodzic.findChildren<QWidget*>(Qt::FindDirectChildrenOnly)) {
        if (w->isWindow()) continue;
        if (auto* kontrolka = dynamic_cast<IUstawieniaKontrolki*>(w))
            akcja(*kontrolka, w->objectName() + u'.');
        else
            DlaKontrolekZUstawieniami(*w, akcja);
    }
}

void TQVForm::WczytajUstawieniaKontrolek(const TParameters& ustawienia) {
    DlaKontrolekZUstawieniami(
        *this, [&](IUstawieniaKontrolki& k, const QString& prefiks) { k.WczytajUstawienia(ustawienia, prefiks); });
}

void TQVForm::ZapiszUstawieniaKontrolek(TParameters& ustawienia) {
    DlaKontrolekZUstawieniami(
        *this, [&](IUstawieniaKontrolki& k, const QString& prefiks) { k.ZapiszUstawienia(ustawienia, prefiks); });
}

// A damaged number must not overflow the arithmetic of places.
static int Piksele(int liczba) {
    constexpr int Najwiecej = 100'000;
    return std::clamp(liczba, -Najwiecej, Najwiecej);
}

void TQVForm::WczytajUstawieniaOkna() {
    const bool zUstawien = QVFormOptions & qvfAutoConfig;
    TParameters ustawienia;
    if (zUstawien) WczytajListe(DajKluczUstawien(), ustawienia);
    if (isWindow()) {
        if (zUstawien || FOgraniczona) UstawWindowState(wsNormal);
        FOknoRobocze = DajOknoOdniesienia(this);
        UstalRozmiar();
        int x = 0, y = 0;
        if (Position == poDesigned && ustawienia.Odczytano(u"OffsetX", x) && ustawienia.Odczytano(u"OffsetY", y)) {
            QSize rozmiar = size();
            if (Rozciagalna()) {
                rozmiar = QSize(Piksele(ustawienia.GetInteger(u"Width", width())),
                    Piksele(ustawienia.GetInteger(u"Height", height())));
                rozmiar = rozmiar.expandedTo(minimumSize()).expandedTo({1, 1});
            }
            TPolozenie polozenie =
                ProstokatNaPolozenie({WyznaczPozycjeSrodka(rozmiar) + QPoint(Piksele(x), Piksele(y)), rozmiar});
            DopasujDoObszaruMonitora(polozenie);
            UstawProstokat(PolozenieNaProstokat(polozenie));
        } else {
            Position = poDesigned;
            WysrodkujForme(*this);
        }
    }
    FLimitedMax = !FOknoNiemodalne && ustawienia.GetBoolean(u"Limited", true);
    if (!zUstawien) return;
    WczytajUstawieniaKontrolek(ustawienia);
    if (isWindow() && ustawienia.GetInteger(u"State", DefWindowState) == wsMaximized && Rozciagalna()
        && windowFlags().testFlag(Qt::WindowMaximizeButtonHint))
        UstawWindowState(wsMaximized);
}

void TQVForm::ZapiszUstawieniaOkna() {
    TParameters ustawienia;
    WczytajListe(DajKluczUstawien(), ustawienia);
    const QRect r = DajPolozenieNormalne();
    if (isWindow() && WindowState() == wsNormal && r == ObszarOdniesienia()) {
        ustawienia.SetInteger(u"State", wsMaximized);
    } else if (isWindow()) {
        const QPoint przesuniecie = r.topLeft() - WyznaczPozycjeSrodka(r.size());
        ustawienia.SetInteger(u"State", WindowState() == wsMaximized ? wsMaximized : wsNormal);
        ustawienia.SetInteger(u"OffsetX", przesuniecie.x());
        ustawienia.SetInteger(u"OffsetY", przesuniecie.y());
        ustawienia.SetInteger(u"Width", r.width());
        ustawienia.SetInteger(u"Height", r.height());
        ustawienia.SetBoolean(u"Fit", CzyProstokatWObszarzeMonitora(r));
        ustawienia.SetBoolean(u"Limited", FLimitedMax);
    }
    ZapiszUstawieniaKontrolek(ustawienia);
    QStringList linie;
    ustawienia.ForEach([&](const QString& linia) { linie += linia; });
    KonfiguracjaOkien().SetValues(DajKluczUstawien(), linie.join(u'|'));
}
