// The Qt application that windows need: the host's, or one made at the first need.
#pragma once

#include <exception>

class QEvent;

// Whatever may show a window begins with it. False on another thread than the main one and without a display:
// no widget may be made then.
bool ZapewnijAplikacje();

inline void (*GdyJestAplikacja)() = nullptr;  // runs whenever ZapewnijAplikacje answers true

bool JestAplikacjaOkien();  // whether windows can be made now, on this thread; makes nothing

bool MalujeOkno(const QEvent& e);  // errors of painting are not shown: a message would have the window painted anew

// Records an error of a handler and, when asked, tells the user.
void ZglosBladOkna(const std::exception& blad, bool pokaz = true) noexcept;

// What an event starts. No error may reach Qt's loop: it would end the host. A failed event counts as used up.
template<class TKrok> bool ObsluzBezBledow(const QEvent& e, TKrok krok) noexcept {
    try {
        return krok();
    } catch (const std::exception& blad) {
        ZglosBladOkna(blad, !MalujeOkno(e));
        return true;
    }
}

// For what Qt's loop calls outside the events of a control, such as a menu item or a timer: no error may reach it.
template<class TKrok> void WykonajWOknie(TKrok krok) noexcept {
    try {
        krok();
    } catch (const std::exception& blad) {
        ZglosBladOkna(blad);
    }
}
