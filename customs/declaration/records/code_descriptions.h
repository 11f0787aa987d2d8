// Descriptions of codes are not stored: they are looked up in the host's dictionaries when somebody needs them.
#pragma once

#include "base/core/date_time.h"
#include "base/core/text.h"
#include <optional>

class ISlowniki;
class TListaBazowa;
class TObiektBazowy;

constexpr int KontekstSlownikaDakosy = 9;  // the codes of a transit that is lodged in Germany

inline bool BrakOpisuKodu(QStringView opis) { return opis.isEmpty() || opis == u"???"; }

// Asks without showing anything to the user. None: the dictionary does not know the code on that day.
std::optional<QString> DajOpisZeSlownika(
    ISlowniki& slowniki, int slownik, QString kod, TDateTime data, int kontekst = 0);

// Fills the missing descriptions of a list's elements, and answers whether it has written any. One that is valid only
// on another day begins with "(?) ". With a `poleKontekstu` of -1 all are looked up in `kontekstListy`.
bool UzupelnijOpisyZeSlownika(TListaBazowa& lista, int slownik, int poleKodu, int poleKontekstu, int poleOpisu,
    TDateTime data, int kontekstListy = 0);

// The missing names of countries, as of the date of the given declaration, or of the list's own, or of today.
void WczytajBrakujaceNazwyKrajow(TListaBazowa& lista, int poleKodu, int poleNazwy, const TObiektBazowy* sad);

// As UzupelnijOpisyZeSlownika, on the date of the given declaration, or of the list's own, or today.
bool WczytajBrakujaceOpisyDla(TListaBazowa& lista, int slownik, int poleKodu, int poleOpisu,
    const TObiektBazowy* sad = nullptr, int kontekst = 0);
