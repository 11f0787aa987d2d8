// The DW1 declaration of customs value.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"

class TDW1 : public TObiekt {
    KLASA(TDW1, TObiekt);
    PODOBIEKT(0, DW1Sprzedawca, TPoleStrList);
    PODOBIEKT(1, DW2aKupujacy, TPoleStrList);
    PODOBIEKT(2, DW2bZglaszajacy, TPoleStrList);
    POLE(3, DW2bJakWyzej, TPoleBoolean);
    POLE(4, DW3WarunkiDost, TPoleString);
    PODOBIEKT(5, DW4NrIDataFakt, TPoleStrList);
    POLE(6, DW4WgZalacz, TPoleBoolean);
    PODOBIEKT(7, DWFaktury, TPoleStrList);
    PODOBIEKT(8, DW5Umowa, TPoleStrList);
    POLE(9, DW6WczesnDecyzje, TPoleString);
    POLE(10, DW7a, TPoleBoolean);
    POLE(11, DW7b, TPoleBoolean);
    POLE(12, DW7c, TPoleBoolean);
    POLE(13, DW7Szczegoly, TPoleString);
    POLE(14, DW8a, TPoleBoolean);
    POLE(15, DW8b, TPoleBoolean);
    POLE(16, DW9a, TPoleBoolean);
    POLE(17, DW9B, TPoleBoolean);
    POLE(18, DW8Szczegoly, TPoleString);
    POLE(19, DW9Szczegoly, TPoleString);
    PODOBIEKT(20, DWTowary, TDW1ListaTowarow);
    PODOBIEKT(21, DWUwagi, TDW1Uwagi);
    PODOBIEKT(22, DW10bDataPodpis, TDW1Pole10b);
    POLE(23, DW11Kurs, TPoleString, .rozmiar = 25);
    PODOBIEKT(24, DW13KosztyKupuj, TDW1Pole13);
    PODOBIEKT(25, DW14TowaryUslugi, TDW1Pole14);
    POLE(26, DW15Honoraria, TPoleString);
    POLE(27, DW16DochodyZOdsp, TPoleString);
    PODOBIEKT(28, DW17KosztyDost, TDW1Pole17);
    POLE(29, DW19KosztyTransp, TPoleString);
    POLE(30, DW20PraceBud, TPoleString);
    PODOBIEKT(31, DW21InneOplaty, TPoleStrList);
    POLE(32, DW22NaleznCelne, TPoleString);
    POLE(33, Koszty15WCenie, TPoleBoolean);
    POLE(34, DWSzczegDotWart, TPoleString);

    void GenerujDW4DoDruku();  // from DWFaktury
    // The first sheet has the number 2. `nrPodpola` is a line of the box, or one of the sheet's three columns of goods.
    QString DaneDrukuPola(int nrDokum, int nrPola, QChar znakPola = u' ', int nrPodpola = 0) const;
};

class TDW1Pole10b : public TObiekt {
    KLASA(TDW1Pole10b, TObiekt);
    POLE(0, Miasto, TPoleString);
    POLE(1, Data, TPoleDateTime);
    POLE(2, Podpis, TPoleString);
};

class TDW1Pole13 : public TObiekt {
    KLASA(TDW1Pole13, TObiekt);
    POLE(0, Prowizji, TPoleString);
    POLE(1, Posrednictwa, TPoleString);
    POLE(2, Pojemnikow, TPoleString);
    POLE(3, Koszty13aWCenie, TPoleBoolean);
    POLE(4, Koszty13bWCenie, TPoleBoolean);
    POLE(5, Koszty13cWCenie, TPoleBoolean);
};

class TDW1Pole14 : public TObiekt {
    KLASA(TDW1Pole14, TObiekt);
    POLE(0, MaterialySklad, TPoleString);
    POLE(1, Narzedzia, TPoleString);
    POLE(2, MaterZuzyte, TPoleString);
    POLE(3, PraceTech, TPoleString);
    POLE(4, Koszty14aWCenie, TPoleBoolean);
    POLE(5, Koszty14bWCenie, TPoleBoolean);
    POLE(6, Koszty14cWCenie, TPoleBoolean);
    POLE(7, Koszty14dWCenie, TPoleBoolean);
};

class TDW1Pole17 : public TObiekt {
    KLASA(TDW1Pole17, TObiekt);
    POLE(0, MiejsceWprow, TPoleString);
    POLE(1, Transport, TPoleString);
    POLE(2, OplatyZalad, TPoleString);
    POLE(3, Ubezpiecz, TPoleString);
    POLE(4, Koszty17aWCenie, TPoleBoolean);
    POLE(5, Koszty17bWCenie, TPoleBoolean);
    POLE(6, Koszty17cWCenie, TPoleBoolean);
};

class TDW1Towar : public TObiekt {
    KLASA(TDW1Towar, TObiekt);
    POLE(0, DW11aCenaNetto, TPoleDouble);
    POLE(1, DW11bPlanosci, TPoleDouble);
    POLE(2, DW12SumaA, TPoleDouble);
    POLE(3, DW13aProwizja, TPoleDouble);
    POLE(4, DW13bPosred, TPoleDouble);
    POLE(5, DW13cPojemniki, TPoleDouble);
    POLE(6, DW14aMaterialy, TPoleDouble);
    POLE(7, DW14bNarzedzia, TPoleDouble);
    POLE(8, DW14cMatZuzyte, TPoleDouble);
    POLE(9, DW14dPrace, TPoleDouble);
    POLE(10, DW15Honoraria, TPoleDouble);
    POLE(11, DW16Dochody, TPoleDouble);
    POLE(12, DW17aTranspZagr, TPoleDouble);
    POLE(13, DW17bZaladunek, TPoleDouble);
    POLE(14, DW17cUbezp, TPoleDouble);
    POLE(15, DW18SumaB, TPoleDouble);
    POLE(16, DW19TranspKrajowy, TPoleDouble);
    POLE(17, DW20Budowlane, TPoleDouble);
    POLE(18, DW21Inne, TPoleDouble);
    POLE(19, DW22NalezosciCelne, TPoleDouble);
    POLE(20, DW23SumaC, TPoleDouble);
    POLE(21, DW24SumaABC, TPoleDouble);
};

class TDW1ListaTowarow : public TListaTyp<TDW1Towar> {
    LISTA(TDW1ListaTowarow);
};

class TDW1UwagiGrupy : public TObiekt {
    KLASA(TDW1UwagiGrupy, TObiekt);
    PODOBIEKT(0, Uwagi3Poz, TPoleStrList);
};

class TDW1Uwagi : public TListaTyp<TDW1UwagiGrupy> {
    LISTA(TDW1Uwagi);
};
