// Signing in to a mail account by OAuth 2.0: what an account remembers, and the providers that are known.
#pragma once

#include "base/model/objects/object.h"

class TKonfOAuth : public TObiektITS {
    KLASA(TKonfOAuth, TObiektITS);
    POLE(0, IDKlienta, TPoleString);
    POLE(1, KluczTajny, TPoleString, .zapisywane = false);
    POLE(2, KodAutoryzacyjny, TPoleString);
    POLE(3, PortSerwZwr, TPoleInteger, .zapisywane = false);
    POLE(4, DataWygasnienia, TPoleDateTime);
    POLE(5, TypDostawcy, TPoleByte);
    POLE(6, KodOdswiezenia, TPoleString);

    // The client's identifier, its secret and both codes, in place.
    void SzyfrujDane();
    bool DeszyfrujDane();  // tells the user of a failure, and stops at that field
};

struct TDostawca {
    QString Dostawca;
    QString IDKlienta;   // cipher text
    QString KluczTajny;  // cipher text
    QString PktKonTokenaDef;
    QString PktKonAutoryzacjiDef;
    QString Zakres;
    QString UprawnieniaUzupelniajace;

    QString JawnyIDKlienta() const;
    QString JawnyKluczTajny() const;
};

// The parameters OAuth<Dostawca>IDKlienta, OAuth<Dostawca>KluczTajny and OAuth<Dostawca>Host complete them.
std::array<TDostawca, 2> DostawcyOAuth();
