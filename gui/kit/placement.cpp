#include "gui/kit/placement.h"
#include "gui/kit/any_control.h"
#include "gui/kit/application.h"
#include "gui/kit/desktop.h"
#include <QApplication>
#include <QComboBox>
#include <QScreen>
#include <QScrollArea>
#include <QScrollBar>
#include <QWindow>

void WysrodkujWProstokacie(const QRect& obszar, TPolozenie& polozenie) {
    polozenie.Left += obszar.x() + (obszar.width() - polozenie.Width) / 2;
    polozenie.Top += obszar.y() + (obszar.height() - polozenie.Height) / 2;
}

void DopasujOdcinek(int poczatekObszaru, int dlugoscObszaru, int& pozycja, int& dlugosc) {
    dlugosc = std::min(dlugosc, dlugoscObszaru);
    pozycja = std::clamp(pozycja, poczatekObszaru, poczatekObszaru + dlugoscObszaru - dlugosc);
}

// ---- Monitors

// The more they overlap, the less; without an overlap, how far apart they are.
static qint64 Oddalenie(const QRect& a, const QRect& b) {
    if (const QRect wspolny = a & b; !wspolny.isEmpty()) return -qint64(wspolny.width()) * wspolny.height();
    const qint64 dx = std::max({0, a.left() - b.right(), b.left() - a.right()});
    const qint64 dy = std::max({0, a.top() - b.bottom(), b.top() - a.bottom()});
    return dx * dx + dy * dy;
}

QRect DajObszarRoboczy(const QRect& r) {
    const QList<QScreen*> ekrany = QApplication::screens();
    if (ekrany.isEmpty()) return r;
    return std::ranges::min(ekrany, {}, [&](const QScreen* ekran) {
        return Oddalenie(ekran->geometry(), r);
    })->availableGeometry();
}

void DopasujDoObszaruMonitora(TPolozenie& polozenie) {
    const QRect obszar = DajObszarRoboczy(PolozenieNaProstokat(polozenie));
    DopasujOdcinek(obszar.x(), obszar.width(), polozenie.Left, polozenie.Width);
    DopasujOdcinek(obszar.y(), obszar.height(), polozenie.Top, polozenie.Height);
}

bool CzyFormaWObszarzeMonitora(const QWidget& forma) {
    return DajObszarRoboczy(forma.frameGeometry()).contains(forma.frameGeometry(), true);
}
bool CzyProstokatWObszarzeMonitora(const QRect& r) { return DajObszarRoboczy(r).contains(r); }

constexpr int RamkaPaskaZadan = 2;

int DajWysokoscPaskaZadan() {
    const QRect pasek = Pulpit().PasekZadan();
    return pasek.width() > pasek.height() ? pasek.height() - RamkaPaskaZadan : 0;
}

int DajSzerokoscPaskaZadan() {
    const QRect pasek = Pulpit().PasekZadan();
    return pasek.height() > pasek.width() ? pasek.width() - RamkaPaskaZadan : 0;
}

// ---- Windows

bool CzyOknoOdniesienia(const QWidget* okno) {
    return okno && okno->inherits("TQVFormBazowe") && !okno->inherits("TOknoPodglPodp")
        && !okno->inherits("TOknoListyPodp");
}

QWidget* DajOknoOdniesienia(const QWidget* forma) {
    if (QWidget* aktywne = QApplication::activeWindow(); aktywne != forma && CzyOknoOdniesienia(aktywne))
        return aktywne;
    for (const QWindow* kolejne : QApplication::topLevelWindows()) {  // the newest first
        QWidget* okno = kolejne->isVisible() ? QWidget::find(kolejne->winId()) : nullptr;
        if (okno != forma && CzyOknoOdniesienia(okno)) return okno;
    }
    return nullptr;
}

QRect DajObszarOdniesienia(const QWidget* okno) {
    if (okno) return okno->frameGeometry();
    return QApplication::primaryScreen() ? QApplication::primaryScreen()->availableGeometry() : QRect();
}

QRect DajObszarDlaFormy(const QWidget& forma) { return DajObszarOdniesienia(DajOknoOdniesienia(&forma)); }

void UstawPolozenieFormy(QWidget& forma, const TPolozenie& polozenie) {
    forma.resize(QSize(polozenie.Width, polozenie.Height) - (forma.frameSize() - forma.size()));
    forma.move(polozenie.Left, polozenie.Top);
}

void WysrodkujForme(QWidget& forma) {
    if (!forma.testAttribute(Qt::WA_Resized) && forma.layout()) forma.adjustSize();  // Qt would do it when showing it
    TPolozenie polozenie{0, 0, forma.frameSize().width(), forma.frameSize().height()};
    WysrodkujWProstokacie(DajObszarDlaFormy(forma), polozenie);
    DopasujDoObszaruMonitora(polozenie);
    UstawPolozenieFormy(forma, polozenie);
}

void OdswiezWszystkieFormy() {
    if (!JestAplikacjaOkien()) return;
    for (QWidget* okno : QApplication::topLevelWidgets()) {
        if (okno->isVisible()) okno->repaint();
    }
}

// ---- Controls

void PrzewinKolkiem(QWidget& w, bool wGore, int krok) {
    constexpr int MalychKrokow = 4;
    auto* obszar = qobject_cast<QScrollArea*>(&w);
    QScrollBar* pasek = obszar ? obszar->verticalScrollBar() : qobject_cast<QScrollBar*>(&w);
    if (!pasek) return;
    if (krok == 0) krok = MalychKrokow * pasek->singleStep();
    pasek->setValue(wGore ? std::max(pasek->value() - krok, 0) : pasek->value() + krok);
}

QWidget& DajKontrolkeWPunkcie(QWidget& w, int x, int y) {
    QWidget* kontrolka = w.childAt(x, y);
    if (!kontrolka) return w;
    // The edit inside a combo box and the viewport of a list are parts of their control.
    while (kontrolka != &w
        && (kontrolka->objectName().startsWith(u"qt_") || qobject_cast<QComboBox*>(kontrolka->parentWidget())))
        kontrolka = kontrolka->parentWidget();
    return *kontrolka;
}
