// An entry summary declaration as the program keeps it, and the request to send it.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/messages/entry/summary.h"
#include "customs/messages/entry/summary_parts.h"

class TQVIE315DeklaracjaPrzywozowa;
class TQVListaIE315Towar;
class TListaPolDod;
class TOpcjeEksportuCeliny;

class TDaneCelne : public TObiekt {
    KLASA(TDaneCelne, TObiekt);
    POLE(0, MRN, TPoleString, .rozmiar = 18);
    POLE(1, StatusDokumentu, TPoleSmallint);
    POLE(2, StatusBledu, TPoleSmallint);
    POLE(3, ICSId, TPoleString);
    POLE(4, NajwStatusDokWPDS, TPoleSmallint);
    POLE(5, NajwStatusBleduWPDS, TPoleSmallint);
    POLE(6, LoginWysylki, TPoleString);
    POLE(7, HasloWysylki, TPoleString, .zapisywane = false);
};

class TQVIE315 : public TIE315 {
    KLASA(TQVIE315, TIE315);
    PODOBIEKT_ZAWEZONY(DeklaracjaPrzywozowa, TQVIE315DeklaracjaPrzywozowa);
};

class TQVIE315DeklaracjaPrzywozowa : public TIE315DeklaracjaPrzywozowa {
    KLASA(TQVIE315DeklaracjaPrzywozowa, TIE315DeklaracjaPrzywozowa);
    PODOBIEKT_ZAWEZONY(Towary, TQVListaIE315Towar);
};

class TQVIE315Towar : public TIE315Towar {
    KLASA(TQVIE315Towar, TIE315Towar);
    POLE(17, StatusDokumentu, TPoleSmallint);
    POLE(18, StatusBledu, TPoleSmallint);
    PODOBIEKT(19, PolaDodatkowe, TListaPolDod);
    POLE(20, WDeklSkroc, TPoleInteger);
};

class TQVListaIE315Towar : public TListaTyp<TQVIE315Towar, TListaIE315Towar> {
    LISTA(TQVListaIE315Towar);
};

class TPrzywozDeklSkroc : public TObiekt {
    KLASA(TPrzywozDeklSkroc, TObiekt);
    POLE(0, dbId, TPoleInteger);
    POLE(1, IdOddz, TPoleByte);
    POLE(2, GUIDPrzywozDeklSkroc, TPoleString);
    PODOBIEKT(3, PrzywozDS, TQVIE315);
    PODOBIEKT(4, DaneICS, TDaneCelne);
    POLE(5, Zablokowane, TPoleBoolean);
    POLE(6, OpisPDS, TPoleString, .rozmiar = 100);
    PODOBIEKT(7, PolaDodatkowe, TListaPolDod);
    POLE(8, Sprostowanie, TPoleBoolean, .zapisywane = false);
    POLE(9, KodOddzialu, TPoleString, .rozmiar = 3);
};

class TDanePDSPlug : public TObiekt {
    KLASA(TDanePDSPlug, TObiekt);
    PODOBIEKT(0, PDS, TPrzywozDeklSkroc);
    POLE(1, Blad, TPoleString);
    PODOBIEKT(2, OpcjeEksportu, TOpcjeEksportuCeliny);
    POLE(3, ProcAwar, TPoleBoolean);
};
