// Steps of a path such as "Pozycje[2].Kod".
#pragma once

#include "base/model/composite.h"
#include <optional>

struct TKrokSciezki {
    QStringView Nazwa;   // up to the first "." or "["; of a path that begins with "[" nothing
    QStringView Reszta;  // without the "."
};
TKrokSciezki PodzielSciezke(QStringView sciezka);

// "[2].Kod" is the selector "2" and the rest "Kod". Nothing when the path does not begin so.
struct TIndeksSciezki {
    QStringView Selektor;
    QStringView Reszta;
};
std::optional<TIndeksSciezki> PodzielIndeksSciezki(QStringView sciezka);

// Where a path goes on behind a field: in the object or list that stands there, or in the one pointed to.
TObiektBazowy* ObiektPola(TPole* pole);

// The object that answers for a class; none for an abstract one.
const TPole* WzorLubNic(const TKlasa* klasa);

[[noreturn]] void ZglosBlednaSciezke(QStringView kto, QStringView sciezka);
