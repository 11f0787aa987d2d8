// Documents of box 44.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/documents/required_documents.h"

struct TZmianyWszedzie;

class TSADDokumPola44 : public TSADDokumWymag {
    KLASA(TSADDokumPola44, TSADDokumWymag);
    POLE(6, UwagiDokum, TPoleString, .rozmiar = 35);
    POLE(7, WgFaktur, TPoleBoolean);
    POLE(8, Wszedzie, TPoleBoolean);
    POLE(9, IDDokum, TPoleInteger);
    POLE(10, DataDokum, TPoleDateTime);
    POLE(11, Brakujacy, TPoleBoolean);
    POLE(12, DrukujNa, TPoleByte);
    POLE(13, BezUwag, TPoleBoolean);
    POLE_REF(14, RefDokumPowiaz, TWiazanieSkladDok);
    POLE(15, DrukDaty, TPoleBoolean);
};

class TSADListaDokumPola44 : public TListaTyp<TSADDokumPola44> {
    LISTA(TSADListaDokumPola44);

    QString DajNumerDokum(QStringView kodDok) const;  // of the first document with this code

    // Adds a missing one in its place. None only for an empty number with `pominBezNumeru`.
    TSADDokumPola44* DajDokument(const QString& kod, const QString& numer, bool pominBezNumeru = false);
    bool UsunDokum(const QString& kodDok, const QString& nrDok);
    bool ZapiszZmianyDokWymag(const TZmianyWszedzie& zmiany);
};

class TListaWskSADDokumPola44 : public TListaTyp<TSADDokumPola44, TListaWskObiektow> {
    LISTA(TListaWskSADDokumPola44);
};

class TSADDokWymagWPT : public TObiekt {
    KLASA(TSADDokWymagWPT, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 4);
    POLE(1, Nr, TPoleString, .rozmiar = 35);
    POLE(2, Uwagi, TPoleString, .rozmiar = 26);
    POLE(3, OpisKodu, TPoleString, .zapisywane = false);
    POLE(4, WgFaktur, TPoleBoolean);
    POLE(5, Wszedzie, TPoleBoolean);
    POLE(6, IDDokum, TPoleInteger);
    POLE(7, DataDokWPT, TPoleDateTime);
};

class TSADListaDokWymagWPT : public TListaTyp<TSADDokWymagWPT> {
    LISTA(TSADListaDokWymagWPT);

    TSADDokWymagWPT& DajDokumWPT(const QString& kod, const QString& numer);  // adds a missing one in its place
};

class TDaneDokPola44 : public TObiekt {
    KLASA(TDaneDokPola44, TObiekt);
    POLE(0, NrPozycjiSAD, TPoleInteger);
    POLE_WSK(1, WskSADDokumPola44, TSADDokumPola44);
    POLE_WSK(2, WskSADInfoDodWPT, TSADInfoDodWPT);
};

class TListaDanychDokPola44 : public TListaTyp<TDaneDokPola44> {
    LISTA(TListaDanychDokPola44);
};
