// What windows ask of the machine, as events that a test replaces. Messages and questions go through dialogs.h.
#pragma once

#include "base/core/events.h"
#include <QRect>

struct TPulpit {
    TZdarzenie<bool(const QString& tytul, QString& katalog)> WybierzKatalog;
    TZdarzenie<bool(const QString& cel)> Otworz;  // a web address or an existing document, never a program
    TZdarzenie<void(const QString& plik, bool wPetli)> Dzwiek;  // returns at once; an empty name stops the sound
    TZdarzenie<void(const QString& nazwa)> DzwiekSystemowy;     // "SystemAsterisk" and the like; empty: the plain beep
    TZdarzenie<int()> JezykKlawiatury;                          // 0x0415 Polish, 0x0409 English, 0x0408 Greek …
    TZdarzenie<void(int jezyk)> UstawJezykKlawiatury;
    TZdarzenie<QRect()> PasekZadan;                    // empty without one
    TZdarzenie<bool()> OtworzSchowek;                  // false while another program holds the clipboard
    TZdarzenie<Qt::KeyboardModifiers()> Modyfikatory;  // those held now
};

TPulpit& Pulpit();
