// What tests of windows share: real events, sent to the window that has the keyboard.
#pragma once

#include "gui/kit/colours.h"
#include "gui/kit/desktop.h"
#include "testing/printing.h"
#include <QApplication>
#include <QTest>
#include <QWidget>
#include <functional>

inline void PrintTo(const TColor& kolor, std::ostream* strumien) {
    *strumien << "0x" << std::hex << kolor.v << std::dec;
}
inline void PrintTo(const QColor& kolor, std::ostream* strumien) { *strumien << kolor.name().toStdString(); }
inline void PrintTo(const QRect& r, std::ostream* strumien) {
    *strumien << r.x() << ',' << r.y() << ' ' << r.width() << 'x' << r.height();
}

void PokazAktywne(QWidget& okno);  // shows it and waits until it has the keyboard

void Klawisz(Qt::Key klawisz, Qt::KeyboardModifiers mod = {});  // to the open list or menu, else the active window
void Pisz(QStringView tekst);                                   // letter by letter, Polish ones too

// The names of the controls that Tab reaches one after the other, up to this one.
QString DrogaTab(const QString& doKontrolki);

// Through the window, as the mouse does. Without a point: the middle of the control.
void Kliknij(
    QWidget& w, QPoint punkt = {-1, -1}, Qt::MouseButton przycisk = Qt::LeftButton, Qt::KeyboardModifiers mod = {});
void KliknijDwaRazy(QWidget& w, QPoint punkt = {-1, -1});
void Przeciagnij(QWidget& w, QPoint od, QPoint doPunktu, Qt::KeyboardModifiers mod = {});
void Kolko(QWidget& w, int zabki, Qt::KeyboardModifiers mod = {});  // above 0: upward

// Runs inside the next window that is shown modally. If the action leaves it open, the test fails and it is closed.
void WOknieModalnym(std::function<void(QWidget&)> akcja);

// Saves gallery/<nazwa>.png in the build folder, or <nazwa>@2x.png and <nazwa>_dark.png. The widget is shown for it.
void Zdjecie(QWidget& w, const QString& nazwa);

// Gives Pulpit() its events back at the end of a scope in which a test replaces some.
class TProbnyPulpit {
public:
    ~TProbnyPulpit() { Pulpit() = FPoprzedni; }
    TPulpit* operator->() const { return &Pulpit(); }

private:
    const TPulpit FPoprzedni = Pulpit();
};
