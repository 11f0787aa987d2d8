// Errors of positions, locations of goods, the principal, and the place and date of a declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/common_records.h"

class TListaBledowPozycji : public TListaTyp<TBledyPozycji, TListaBledowPozDokum> {
    LISTA(TListaBledowPozycji);
};

class TSADLokalizacja : public TObiekt {
    KLASA(TSADLokalizacja, TObiekt);
    POLE(0, TypLokalizacji, TPoleByte);
    POLE(1, DaneLokalizacji, TPoleString, .rozmiar = 35);
};

class TSADListaLokalizacji : public TListaTyp<TSADLokalizacja> {
    LISTA(TSADListaLokalizacji);
};

class TSADGlownyZobow : public TObiekt {
    KLASA(TSADGlownyZobow, TObiekt);
    PODOBIEKT(0, TrescDoDruku, TPoleStrList);
    PODOBIEKT(1, GlZobow, TFirma);
    PODOBIEKT(2, MiejsceData, TMiejsceData);
};

class TSADMiejsceData : public TMiejsceData {
    KLASA(TSADMiejsceData, TMiejsceData);
    POLE(6, NieDrukujDaty, TPoleBoolean);
    POLE(7, Uwagi, TPoleString);
    POLE(8, Imie, TPoleString, .rozmiar = 30);
    POLE(9, Nazwisko, TPoleString, .rozmiar = 30);
};
