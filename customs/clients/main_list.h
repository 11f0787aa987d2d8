// The list in the host's main window, from which the clients learn what the user has chosen.
#pragma once

#include <QString>

class TObslugaKomunikatowBazowa;
class TPoleIntList;

struct TListaGlowna {
    QStringView KolumnaID;
    QStringView GdyBrak;  // shown on request when nothing is chosen

    bool DajBiezacy(
        TObslugaKomunikatowBazowa& obsluga, QStringView kolumna, QString& wartosc, bool pokazKomunikat) const;
    bool DajIDBiezacego(TObslugaKomunikatowBazowa& obsluga, int& id, bool pokazKomunikat) const;
    bool DajIDZaznaczonych(
        TObslugaKomunikatowBazowa& obsluga, TPoleIntList& id, bool pokazKomunikat, bool biezacyGdyBrak) const;

private:
    bool Wynik(bool jest, bool pokazKomunikat) const;
};
