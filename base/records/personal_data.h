// Persons.
#pragma once

#include "base/model/objects/object.h"

class TDaneOsobowe : public TObiekt {
    KLASA(TDaneOsobowe, TObiekt);
    POLE(0, Imie, TPoleString);
    POLE(1, Nazwisko, TPoleString);
    POLE(2, Telefon, TPoleString);
    POLE(3, Email, TPoleString);

    // Surname first, trimmed, so a person without one gives "Łucja" with no space in front.
    QString OpisOsoby() const;
    bool MoznaCzytacDaneTypu(QStringView nazwaTypu) const override;
};

// A user of the program.
class TDaneOsoboweUzytBazowe : public TDaneOsobowe {
    KLASA(TDaneOsoboweUzytBazowe, TDaneOsobowe);
    // The numbers continue after the four fields of the base, so a person and a user agree on 0 to
    // 3.
    POLE(4, Miasto, TPoleString, .rozmiar = 35);
    POLE(5, Stanowisko, TPoleString, .rozmiar = 35);
    POLE(6, NrWpisuAgenta, TPoleString, .rozmiar = 35, .etykieta = u"Nr wpisu agenta");
    POLE(7, DataWpisuAgenta, TPoleDate);
};
