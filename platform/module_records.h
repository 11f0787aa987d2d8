// What a module tells the host about itself.
#pragma once

#include "base/model/lists/text_list_field.h"
#include "base/model/objects/object.h"

// For the host's list of modules.
class TModulDod : public TObiekt {
    KLASA(TModulDod, TObiekt);
    POLE(0, Nazwa, TPoleString);
    POLE(1, Wersja, TPoleString);
    POLE(2, Opis, TPoleString);
    POLE(3, MaKonfig, TPoleBoolean);  // the host may ask it to edit its options
    POLE(4, BladOtwarcia, TPoleString);

    void WpiszDaneModulu();
};

class TInfoOPamieci : public TObiekt {
    KLASA(TInfoOPamieci, TObiekt);
    POLE(0, NazwaModulu, TPoleString);
    POLE(1, WersjaModulu, TPoleInteger);
    POLE(2, IleWgSys, TPoleInt64);
    POLE(3, IleWgFastMM, TPoleInt64);
    POLE(4, IleWgQVOK, TPoleInt64);  // this and the next one come from the memory tracer
    PODOBIEKT(5, OpisUzycia, TPoleStrList);

    QString NazwaIWersjaMod() const;
    QString DajOpisPamWgQVOK() const;
};

// This module's use of memory. With `tylkoTracer` the process is not measured.
std::unique_ptr<TInfoOPamieci> ZbierzInfoOPamieci(bool tylkoTracer);

// For the host's log of errors.
class TDaneZapisWyjatku : public TObiekt {
    KLASA(TDaneZapisWyjatku, TObiekt);
    POLE(0, Wyjatek, TPoleString);
    POLE(1, Pokaz, TPoleBoolean);
    POLE(2, Komunikat, TPoleString);
    POLE(3, LogujStos, TPoleBoolean);
    POLE(4, Stos, TPoleString);
};

void RejestrujKlasyPlatformy();
