// The windows' step of the start: they take the port to the user and the hooks of the kit, and let Qt's loop run what
// other threads leave for the main one. It needs no application and makes none.
#pragma once

#include "base/core/events.h"
#include <QMargins>

bool InicjujOkna();          // false: a port that somebody has set before stays, and gets the messages
void ZamknijOknaProgramu();  // the modeless ones, the calculator and the window of operations
void ZakonczOkna();

// The errors of a document, as plain text. True: the user was asked, and wants to go on.
bool PokazListeBledow(
    const QString& tytul, const QString& naglowek, const QString& tresc, const QString& szczegoly, bool pytaj);

QMargins DajRamkeOkna();  // that of a visible window, the host's too; empty without one, and on other threads

void PokazKalkulator();  // see calculator_window.h

// What happens in the plug-in's own windows, for its message handler.
struct TZdarzeniaOkien {
    TZdarzenie<bool(int klawisz, Qt::KeyboardModifiers)> OnKlawisz;  // true: the key is used up
    TZdarzenie<bool()> OnBezczynnosc;  // while one of them is modal; false: there is more to do
    TZdarzenie<void()> OnZmianaAktOkna;
    TZdarzenie<void(bool widoczne)> OnWidocznoscOperacji;  // the window of long operations has come or gone
};
TZdarzeniaOkien& ZdarzeniaOkien();
