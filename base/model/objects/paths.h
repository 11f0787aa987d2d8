// Steps of a path such as "Pozycje[2].Kod", and fields given by number, name or path.
#pragma once

#include "base/model/objects/composite.h"
#include <map>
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
inline const TObiektBazowy* ObiektPola(const TPole* pole) { return ObiektPola(const_cast<TPole*>(pole)); }

// The object that answers for a class; none for an abstract one.
const TPole* WzorLubNic(const TKlasa* klasa);

[[noreturn]] void ZglosBlednaSciezke(QStringView kto, QStringView sciezka);

// Each field needs its value, or its counterpart.
void SprawdzPary(TStale pola, TStale wartosci, QStringView operacja);

// The name or path that a constant gives. Errors bear the code of the operation.
QString SciezkaPola(const TStala& pole, QStringView operacja);

// Fields of the object itself, given by number or name. A name that it does not have stands for none.
// What a path says behind the name is an error, unless the caller takes parts of fields.
using TNumeryPol = QVarLengthArray<int, 16>;
using TCzesciPol = std::map<int, std::vector<TStala>>;
TNumeryPol NumeryPol(const TObiekt& obiekt, TStale pola, QStringView operacja, TCzesciPol* czesci = nullptr);
