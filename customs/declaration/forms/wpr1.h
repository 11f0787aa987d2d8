// The WPR1 document and its notification.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/everywhere.h"

class TWPR1 : public TObiekt {
    KLASA(TWPR1, TObiekt);
    PODOBIEKT(0, PC1TypWniosku, TWPR1PoleC1);
    PODOBIEKT(1, P9NrTypWniosku, TWPR1Pole9);
    POLE(2, P11KodKrajuHandlu, TPoleString, .rozmiar = 2);
    PODOBIEKT(3, P14ZglaszPrzedst, TZglaszPrzedst);
    POLE(4, P16KrajPochodzenia, TPoleString, .rozmiar = 27);
    POLE(5, KodKrajuPochSADu, TPoleString, .rozmiar = 2);
    POLE(6, NazKrajuPochSADu, TPoleString, .rozmiar = 27);
    POLE(7, P17InneDane, TPoleString, .rozmiar = 27);
    POLE(8, P27MiejsceZalad, TPoleString, .rozmiar = 33);
    PODOBIEKT(9, P30Lokalizacja, TSADLokalizacja);
    PODOBIEKT(10, P50GlownyZobow, TSADGlownyZobow);
    PODOBIEKT(11, P53UCPrzeznacz, TWPR1Pole53);
    PODOBIEKT(12, P54MiejsceData, TSADMiejsceData);
    PODOBIEKT(13, P49DaneIndentMag, TWPR1Pole49);
    PODOBIEKT(14, Zawiadomienie, TWPR1Zawiadom);
};

class TWPR1Pozycja : public TObiekt {
    KLASA(TWPR1Pozycja, TObiekt);
    PODOBIEKT(0, P31ZnakiINumery, TWPR1Pole31);
    POLE(1, P35MasaBrutto, TPoleDouble);
    POLE(2, P38MasaNetto, TPoleDouble);
    POLE(3, P40DokumPoprz, TPoleString, .rozmiar = 40);
    POLE(4, PC42KodReceptury, TPoleString, .rozmiar = 44);
    PODOBIEKT(5, P44DodInfo, TWPR1Pole44);
    POLE(6, PC45Pochodzenie, TPoleString, .rozmiar = 1);
    POLE(7, PC46KartaKontrT5, TPoleByte);
    PODOBIEKT(8, P47DaneIlosciowe, TWPR1TListaSkladn47, .etykieta = u"Podst. dane ilościowe");
    PODOBIEKT(9, PC48SwiadRefun, TWPR1ListaSwiadRefun, .etykieta = u"C48 Nr świadectwa");
    PODOBIEKT(10, PC49DeklUzup, TWPR1PoleC49);
};

class TWPR1PoleC1 : public TObiekt {
    KLASA(TWPR1PoleC1, TObiekt);
    POLE(0, TypWniosku, TPoleString, .rozmiar = 2);
    POLE(1, KodUszczeg, TPoleString, .rozmiar = 2);
};

class TWPR1Pole9 : public TObiekt {
    KLASA(TWPR1Pole9, TObiekt);
    POLE(0, NrWniosku, TPoleSmallint);
    POLE(1, TypWniosku, TPoleString, .rozmiar = 2);
};

class TWPR1Pole53 : public TObiekt {
    KLASA(TWPR1Pole53, TObiekt);
    POLE(0, KodUC, TPoleString, .rozmiar = 8);
    POLE(1, TrescDoDruku, TPoleString);

    void GenerujTrescDoDruku();  // the name of the office, or its code when the host does not know it
};

class TWPR1Pole49 : public TObiekt {
    KLASA(TWPR1Pole49, TObiekt);
    POLE(0, KodSkladu, TPoleString);
};

class TWPR1Pole31 : public TObiekt {
    KLASA(TWPR1Pole31, TObiekt);
    POLE(0, DrukWgWPR, TPoleBoolean);
    POLE(1, WgZalacznika, TPoleBoolean);
    PODOBIEKT(2, TrescDoDruku, TPoleStrList);
};

class TWPR1Pole44 : public TObiekt {
    KLASA(TWPR1Pole44, TObiekt);
    PODOBIEKT(0, TrescDoDruku, TPoleStrList);
    POLE(1, DrukWgWPR, TPoleBoolean);
    POLE(2, WgZalacznika, TPoleBoolean);

    QString OpisTekstowy() const override;
};

class TWPR1Skladnik : public TObiekt {
    KLASA(TWPR1Skladnik, TObiekt);
    POLE(0, KodCN, TPoleString, .rozmiar = 8);
    POLE(1, KodRefun, TPoleString, .rozmiar = 4);
    POLE(2, Ilosc, TPoleDouble);
    POLE(3, JednMiary, TPoleString, .rozmiar = 1);
    POLE(4, SugKwotaRef, TPoleDouble);
};

class TWPR1TListaSkladn47 : public TListaTyp<TWPR1Skladnik> {
    LISTA(TWPR1TListaSkladn47);

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TWPR1SwiadRefun : public TObiekt {
    KLASA(TWPR1SwiadRefun, TObiekt);
    POLE(0, NrSwiad, TPoleString, .rozmiar = 35);
    POLE(1, Wszedzie, TPoleBoolean);
    POLE(2, IDDokum, TPoleInteger);
    POLE(3, WgSADu, TPoleBoolean);

    QString OpisTekstowy() const override;
    void SetBylyZmiany(int nrPola) override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

class TWPR1ListaSwiadRefun : public TListaTyp<TWPR1SwiadRefun> {
    LISTA(TWPR1ListaSwiadRefun);

    bool ZapiszZmianyWPR1C48(const TZmianyWszedzie& zmiany) { return ZapiszZmianyWszedzie(*this, zmiany); }
    void UsunZbedneIDDokum() { UsunZbedneIDWszedzie(*this); }
    QString OpisTekstowy() const override;
    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TWPR1DeklUzup : public TObiekt {
    KLASA(TWPR1DeklUzup, TObiekt);
    POLE(0, KodDekl, TPoleString, .rozmiar = 20);
    POLE(1, DodOpis, TPoleString);
    POLE(2, OpisKodu, TPoleString, .zapisywane = false);
};

class TWPR1ListaDeklUzup : public TListaTyp<TWPR1DeklUzup> {
    LISTA(TWPR1ListaDeklUzup);

    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);
};

class TWPR1PoleC49 : public TObiekt {
    KLASA(TWPR1PoleC49, TObiekt);
    PODOBIEKT(0, TrescDoDruku, TPoleStrList);
    PODOBIEKT(1, DeklUzup, TWPR1ListaDeklUzup);
    POLE(2, PierwszaPoz, TPoleBoolean);
    POLE(3, WgZalacznika, TPoleBoolean);

    // The first position of a set has a larger box. Without `generuj` the text is made only when that has changed.
    void OdswiezTrescDoDruku(bool pierwsza, bool generuj);
    bool GenerujTresc(QString& tresc, TTablica<int> obszarOpisu, bool doZalacznika) const;  // whether it fits
    QString ZalacznikDoWPR1(int nrPozSADu) const;
    QString OpisTekstowy() const override;
};

class TWPR1Zawiadom : public TObiekt {
    KLASA(TWPR1Zawiadom, TObiekt);
    PODOBIEKT(0, NrIdata, TWPR1ZawiadPole1);
    PODOBIEKT(1, WskazanieUC, TWPR1ZawiadPole2);
    PODOBIEKT(2, KtoWywozi, TWPR1ZawiadPole5);
    POLE(3, DataWaznDec, TPoleDateTime);
    PODOBIEKT(4, KiedyZaladunek, TWPR1ZawiadPole10);
    PODOBIEKT(5, SzacowCzasZal, TWPR1ZawiadPole11);
    PODOBIEKT(6, UwagiZawiad, TPoleStrList);
};

class TWPR1ZawiadPole1 : public TObiekt {
    KLASA(TWPR1ZawiadPole1, TObiekt);
    POLE(0, NrZawiad, TPoleString, .rozmiar = 17);
    POLE(1, DataZawiad, TPoleDateTime);
};

class TWPR1ZawiadPole2 : public TObiekt {
    KLASA(TWPR1ZawiadPole2, TObiekt);
    PODOBIEKT(0, UrzadCelny, TUrzadCelny);
    PODOBIEKT(1, TrescDoDruku, TPoleStrList);

    void GenerujTrescDoDruku();
};

class TWPR1ZawiadPole5 : public TObiekt {
    KLASA(TWPR1ZawiadPole5, TObiekt);
    PODOBIEKT(0, DaneOsoby, TFirma);
    PODOBIEKT(1, TrescDoDruku, TPoleStrList);

    void GenerujTrescDoDruku();
};

class TWPR1ZawiadPole10 : public TDataGodzina {
    KLASA(TWPR1ZawiadPole10, TDataGodzina);
};

class TWPR1ZawiadPole11 : public TObiekt {
    KLASA(TWPR1ZawiadPole11, TObiekt);
    POLE(0, TrescDoDruku, TPoleString, .rozmiar = 25);
};

class TWPR1ZawiadOpcje : public TObiektITS {
    KLASA(TWPR1ZawiadOpcje, TObiektITS);
    POLE(0, WskazUrzCel, TPoleString);
    POLE(1, OsobaDokWyw, TPoleString);
    POLE(2, DataWaznDecyz, TPoleDateTime);
    POLE(3, AutoDataZalad, TPoleBoolean);
    POLE(4, ZaIleDniZalad, TPoleSmallint);
    POLE(5, GodzinaZalad, TPoleDateTime);
    POLE(6, SzacCzasZalad, TPoleString);
};
