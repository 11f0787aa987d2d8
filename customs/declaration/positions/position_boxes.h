// Boxes 31, 33, 40 and 44 of a position.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"

// Which form a text of box 44 is made for; the entries say the same of themselves in DrukujNa.
enum TDrukNa { dnWszystko, dnWPR1, dnSAD };

class TSADPole31 : public TObiekt {
    KLASA(TSADPole31, TObiekt);
    POLE(0, OpisTowaru, TPoleString, .rozmiar = 280);
    PODOBIEKT(1, IlosciTow, TSADListaIloscTow);
    PODOBIEKT(2, Opakowania, TSADListaOpakow);
    PODOBIEKT(3, Kontenery, TSADListaKontenerow);
    PODOBIEKT(4, TowaryWraz, TSADListaTowWraz);
    PODOBIEKT(5, TrescDoDruku, TPoleStrList);
    POLE(6, WgZalacznika, TPoleBoolean);
    POLE(7, TowarJestSamoch, TPoleBoolean);
    PODOBIEKT(8, DaneSamoch, TSADDaneSamoch);
    PODOBIEKT(9, TrescDoDrukuKontenery, TPoleStrList);
    PODOBIEKT(10, TrescDoDrukuOpisTow, TPoleStrList);
    PODOBIEKT(11, TrescDoDrukuOpak, TPoleStrList);
    POLE(12, OpisWgBazyOpisow, TPoleString);
    PODOBIEKT(13, Wagony, TSADListaWagonow);
    POLE(14, OpisObcy, TPoleWideString);
    PODOBIEKT(15, OpisObcyDoDruku, TPoleWideStrList);
};

class TSADPole33 : public TObiekt {
    KLASA(TSADPole33, TObiekt);
    POLE(0, KodCN, TPoleString, .rozmiar = 8);
    POLE(1, KodTaric, TPoleString, .rozmiar = 2);
    PODOBIEKT(2, KodDodUE, TSADListaKodowDod);
    PODOBIEKT(3, KodDodPL, TSADListaKodowDod);
    POLE(4, WPR1P33KodRef, TPoleString, .rozmiar = 12);
    POLE(5, DrukujEx, TPoleBoolean);
    POLE(6, NieDrukuj, TPoleBoolean);
    POLE(7, DrukujOgraniczCN, TPoleByte);
    POLE(8, Drukuj6CyfrCN, TPoleBoolean, .zapisywane = false);
    POLE(9, KodCUS, TPoleString, .rozmiar = 8);
    POLE(10, P1c, TPoleString, .rozmiar = 5);
};

class TSADPole40 : public TObiekt {
    KLASA(TSADPole40, TObiekt);
    PODOBIEKT(0, TrescDoDruku, TPoleStrList);
    POLE(1, WgZalacznika, TPoleBoolean);
    PODOBIEKT(2, DokumPoprz, TSADListaDokumPoprz);
    PODOBIEKT(3, DokumPoprzWPT, TSADListaDokPoprzWPT);
};

class TSADPole44 : public TObiekt {
    KLASA(TSADPole44, TObiekt);
    PODOBIEKT(0, TrescDoDruku44, TPoleStrList);
    POLE(1, WgZalacznika44, TPoleBoolean);
    PODOBIEKT(2, DokumWymag, TSADListaDokumPola44);
    PODOBIEKT(3, DokumWymagWPT, TSADListaDokWymagWPT);
    PODOBIEKT(4, InfoDod, TSADListaInfoDod);
    PODOBIEKT(5, InfoDodWPT, TSADListaInfoDodWPT);
    PODOBIEKT(6, KorektyDoDruku, TSADListaKorekt);
    PODOBIEKT(7, KorektyZrodlowe, TSADListaKorekt);
    PODOBIEKT(8, SzczegWart, TSADListaSzczegWart);
    PODOBIEKT(9, DaneUCKontr, TSADUCKontrolny);
    PODOBIEKT(10, WartosciH7, TSADWartosciH7);

    void GenerujTrescDoDruku(const TSADUCKontrolny* ucKontr, TDrukNa drukNa = dnSAD);
    void GenerujTrescDlaWPR1(TWPR1Pole44& wpr1Pole44, int nrPoz, const TSADUCKontrolny* ucKontr);
    bool TworzKorektyDoDruku(TSADListaKursowWalut* listaKursow);
};

class TSADWartosciH7 : public TObiekt {
    KLASA(TSADWartosciH7, TObiekt);
    POLE(0, KosztyTransportu, TPoleDouble, .etykieta = u"Koszty transportu");
    POLE(1, WalutaKosztTransp, TPoleString, .rozmiar = 3, .etykieta = u"Waluta transportu");
    POLE(2, InneKosztyWWalSAD, TPoleDouble, .etykieta = u"Inne koszty");
};
