// What the transit and the export system know of a set.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/reference_numbers.h"

class TSADZestawNCTS : public TDaneNCTS {
    KLASA(TSADZestawNCTS, TDaneNCTS);
    POLE(3, DataZamkTran, TPoleDateTime);
    PODOBIEKT(4, DaneTRO, TDaneTRO);
    POLE(5, DataZwolnTran, TPoleDateTime);
    POLE(6, ANR, TPoleString, .rozmiar = 18);
    POLE(7, NrSprost, TPoleInteger);
    PODOBIEKT(8, StatusWyslKomNCTS, TStatusWyslaniaKomNCTS);
    POLE(9, LRN, TPoleString, .rozmiar = 22);
    POLE(10, DataANR, TPoleDateTime);
    PODOBIEKT(11, ListaMRNEksport, TListaMRNEksport);
    POLE(12, MRNEksportStatus, TPoleSmallint);
    POLE(13, TerminDostarczenia, TPoleDateTime);
    POLE(14, DataUtwIE029, TPoleDateTime);
    POLE(15, DataUtwIE045, TPoleDateTime);

    // Adds the exports that box 40 of the set's positions names, to the given list or else to ListaMRNEksport.
    void DajMRNEksportSADTranz(TListaMRNEksport* listaMRNEksport, bool zerujListe);
    // Brings ListaMRNEksport up to date, and answers the status that its entries share.
    int WyznaczMRNEksportStatus();
    static constexpr int RozneStatusyMRNEksport = 10;
};

class TStatusWyslaniaKomNCTS : public TObiekt {
    KLASA(TStatusWyslaniaKomNCTS, TObiekt);
    POLE(0, WyslanyIE29, TPoleByte);
    POLE(1, WyslanyIE09, TPoleByte);
    POLE(2, WyslanyTDT, TPoleByte);
    POLE(3, WyslanyWpisNCTS, TPoleByte);

    // Whether `zmiany` differs: in the flag of some message (`kom`), or in that of the register entry (`wpis`).
    bool ZmianyFlagWyslany(bool& kom, bool& wpis, const TStatusWyslaniaKomNCTS& zmiany) const;
};

class TSADZestawECS : public TObiekt {
    KLASA(TSADZestawECS, TObiekt);
    POLE(0, IDECS, TPoleString);
    POLE(1, MRN, TPoleString, .rozmiar = 18, .etykieta = u"Numer MRN w ECS");
    POLE(2, StatusECS, TPoleSmallint);
    POLE(3, StatusBledowECS, TPoleSmallint);
    POLE(4, DataZwolnEksportu, TPoleDateTime);
    POLE(5, DataZamknEksportu, TPoleDateTime);
    PODOBIEKT(6, DaneTRO, TDaneTRO);
    POLE(7, LoginWysylki, TPoleString);
    POLE(8, HasloWysylki, TPoleString, .zapisywane = false);
    PODOBIEKT(9, StatusWyslKomECS, TStatusWyslaniaKomECS);
    POLE(10, TerminPrzedstawieniaTowaru, TPoleDateTime);
};

class TStatusWyslaniaKomECS : public TObiekt {
    KLASA(TStatusWyslaniaKomECS, TObiekt);
    POLE(0, WyslanyIE529, TPoleByte);
    POLE(1, WyslanyIE599, TPoleByte);
    POLE(2, WyslanyEAD, TPoleByte);
    POLE(3, WyslanyWpisECS, TPoleByte);
    POLE(4, WyslanyIE509, TPoleByte);
    POLE(5, WyslanyIE5PCK, TPoleByte);

    // Whether `zmiany` differs: in the flag of some message (`kom`), or in that of the register entry (`wpis`).
    bool ZmianyFlagWyslany(bool& kom, bool& wpis, const TStatusWyslaniaKomECS& zmiany) const;
};
