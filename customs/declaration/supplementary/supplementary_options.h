// Options of a supplementary declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

// The settings that steer how declarations are joined into a supplementary one. Fields marked
// zapisywane = false serve the current run: they are left out of the text of options that the
// result keeps, so code that reads that text back has to supply them again.
class TSADOpcjeSADUzup : public TObiekt {
    KLASA(TSADOpcjeSADUzup, TObiekt);
    // A plain byte that takes the choices of TSADOpcjeGrupow, such as OpisWgKoduCN.
    POLE(0, SposobGenPola31, TPoleByte);
    POLE(1, NieLaczPozycji, TPoleBoolean);
    POLE(2, ZgodnePola20, TPoleBoolean);
    POLE(3, PosortujWynik, TPoleBoolean);
    POLE(4, SkracajOpis, TPoleBoolean);
    POLE(5, NumWgSADow, TPoleBoolean, .zapisywane = false);
    POLE(6, TylkoNrWpisu, TPoleBoolean);
    POLE(7, NrPoczWpisu, TPoleInteger, .zapisywane = false);
    POLE(8, NrPoczWgTow, TPoleInteger, .zapisywane = false);
    POLE(9, DataWpisu, TPoleDateTime, .zapisywane = false);
    POLE(10, RozniZglaszOk, TPoleBoolean);
    POLE(11, ZgodneRodzZglasz, TPoleBoolean);
    POLE(12, TylkoYCLE, TPoleBoolean);
    POLE(13, NrWCelinieDo44, TPoleBoolean);
    POLE(14, NadawcyZgodni, TPoleBoolean);
    POLE(15, NieLaczZClemIBez, TPoleBoolean);
    POLE(16, OdbiorcyZgodni, TPoleBoolean);
    POLE(17, NieLaczSADowUzup, TPoleBoolean);
    POLE(18, SposobWyboruDaty, TPoleSmallint);
    POLE(19, SaStareKodyCN, TPoleBoolean, .zapisywane = false);
    POLE(20, NajpoznDataDekl, TPoleDateTime, .zapisywane = false);
    POLE(21, NieLaczRoznych5DK5, TPoleBoolean);
    // When set, a position with the detail A00PL in box 44 may join one that has no such detail;
    // otherwise that difference keeps them apart.
    POLE(22, BrakOTJakoA00PL, TPoleBoolean);
    POLE(23, NazwaSkrocRej, TPoleString, .zapisywane = false);
    POLE(24, NieLaczRoznychProc, TPoleBoolean);
    POLE(25, NieLaczRoznTransak, TPoleBoolean);
    POLE(26, IgnorujCwCz2SADu, TPoleBoolean);
    POLE(27, NieLaczRoznychOddz, TPoleBoolean);
    POLE(28, ZgodneDaneAIS, TPoleBoolean);
    POLE(29, ZgodnePola19, TPoleBoolean);
    POLE(30, ObowiazInstrSAD2_1, TPoleBoolean, .zapisywane = false);
    POLE(31, OstDzienNastMies, TPoleDateTime, .zapisywane = false);
    POLE(32, IleRecznych, TPoleInteger, .zapisywane = false);
    POLE(33, LiczbaPozWZestSADu, TPoleSmallint);

    // The caller owns the copy. By default it has no parent; with zRodzicem it is given the parent
    // of this object.
    std::unique_ptr<TSADOpcjeSADUzup> KlonujObiekt(bool zRodzicem = false) const {
        return Klonuj(*this, zRodzicem ? Rodzic() : nullptr);
    }
};
