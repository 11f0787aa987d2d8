// An entry summary declaration as the program keeps it, and the request to send it.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/messages/entry/summary.h"
#include "customs/messages/entry/summary_parts.h"

class TQVIE315DeklaracjaPrzywozowa;
class TQVListaIE315Towar;
class TListaPolDod;
class TOpcjeEksportuCeliny;

// In place of the declaration's status or error: each item has its own.
constexpr qint16 RozneWPozycjachICS = -5;
constexpr qint16 BezZmianyStatusuICS = 32767;

enum TPrzywozDeklSkrocOdswDaneZest { odpWszystko = 1, odpNrPDS = 2 };
using TPrzywozDeklSkrocOdswPowiadomCo = QFlags<TPrzywozDeklSkrocOdswDaneZest>;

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

    // Its own, or else that of the whole declaration.
    qint16 GetTowarStatDok() const;
    qint16 GetBladStatDok() const;
    qint16 TowarStatDok() const { return GetTowarStatDok(); }
    qint16 TowarBladDok() const { return GetBladStatDok(); }
    // Without zmieniajGdyMniejszy both only rise, but with czyZmieniamyStatus the error is always taken.
    // The answer is whether the status was set, or without czyZmieniamyStatus, the error.
    bool ZmienStatusBlad(
        qint16 nowyStatusDok, qint16 nowyStatusBledu, bool zmieniajGdyMniejszy, bool czyZmieniamyStatus);
};

class TQVListaIE315Towar : public TListaTyp<TQVIE315Towar, TListaIE315Towar> {
    LISTA(TQVListaIE315Towar);

    TZnalezione JestTowarONumerze(int nr) const { return JestObiekt({TIE315Towar::nrNr}, {nr}); }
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

    void OdswiezDane(TPrzywozDeklSkrocOdswPowiadomCo coOdswiezyc);  // gives it a new own number
    void ZerujDaneWKopii();
    void DostosujDaneDlaICS();  // "PL Gdynia" becomes "PLGdynia"

    // With RozneWPozycjachICS the items take over what has held for them so far. Both answer true.
    bool UstawStatusICSPDS(qint16 nowyStatus, bool ustawBlCzesciowy);
    bool UstawBladICSPDS(qint16 nowyBlad);
    void ZerujDaneICSWPozTow(bool zerowacStatus, bool zerowacBlad);
    // What all items agree in becomes the declaration's again. True when there is a hint about it for the user.
    bool ZwinStatusyPozycji(bool bylStatusCzesciowy, bool bylBladCzesciowy, bool czyZmieniamyStatus,
        QString& trescPodpowiedziOK, QString& trescPodpowiedziBl);

private:
    TQVListaIE315Towar& Towary();
};

class TDanePDSPlug : public TObiekt {
    KLASA(TDanePDSPlug, TObiekt);
    PODOBIEKT(0, PDS, TPrzywozDeklSkroc);
    POLE(1, Blad, TPoleString);
    PODOBIEKT(2, OpcjeEksportu, TOpcjeEksportuCeliny);
    POLE(3, ProcAwar, TPoleBoolean);
};
