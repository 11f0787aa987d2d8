// The objects behind boxes 28, 30, 49 to 53 and D, and the options of emptying.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/errors_and_places.h"

class TSADSkladCelny : public TObiekt {
    KLASA(TSADSkladCelny, TObiekt);
    POLE(0, Typ, TPoleString, .rozmiar = 1);
    POLE(1, Miejsce, TPoleString, .rozmiar = 17);
    POLE(2, Kraj, TPoleString, .rozmiar = 2);

    QString OpisTekstowy() const override { return Typ() + Miejsce() + Kraj(); }
};

class TSADListaSklCelnych : public TListaTyp<TSADSkladCelny> {
    LISTA(TSADListaSklCelnych);
};

class TSADPrzewUrzTranz : public TObiekt {
    KLASA(TSADPrzewUrzTranz, TObiekt);
    POLE(0, KodUC, TPoleString, .rozmiar = 8);
    POLE(1, OpisUC, TPoleString, .zapisywane = false);
    POLE(2, CzasPrzybycia, TPoleDateTime, .etykieta = u"Czas przybycia");
};

class TSADListaPrzewUrzTranz : public TListaTyp<TSADPrzewUrzTranz> {
    LISTA(TSADListaPrzewUrzTranz);

    QString OpisTekstowy() const override;  // each code once: "DE2, PL1"
};

class TSADPole53 : public TObiekt {
    KLASA(TSADPole53, TObiekt);
    POLE(0, UCPrzeznacz, TPoleString, .rozmiar = 8);
    POLE(1, UpowOdbiorca, TPoleString, .rozmiar = 17);
};

// The control by the office of departure. Each line of Uwagi is printed right behind that line of TrescDoDruku.
class TSADDanePolaD : public TObiekt {
    KLASA(TSADDanePolaD, TObiekt);
    POLE(0, KodKontroli, TPoleString, .rozmiar = 2);
    POLE(1, Nakladajacy, TPoleString, .rozmiar = 35);
    POLE(2, IleZamkniec, TPoleSmallint);
    PODOBIEKT(3, Zamkniecia, TSADListaZamkniec);
    POLE(4, TerminDostarcz, TPoleDateTime);
    PODOBIEKT(5, TrescDoDruku, TPoleStrList);
    PODOBIEKT(6, Uwagi, TPoleStrList);

    void GenerujTrescDoDruku();  // the remarks stay in their column
    void WpiszPotwierdzenie();   // in place of the remarks
    QString OpisTekstowy() const override;
};

class TSADKrajTrasyECS : public TObiekt {
    KLASA(TSADKrajTrasyECS, TObiekt);
    POLE(0, KodKraju, TPoleString, .rozmiar = 2);
    POLE(1, OpisKraju, TPoleString, .zapisywane = false);
};

class TSADListaKrajTrasyECS : public TListaTyp<TSADKrajTrasyECS> {
    LISTA(TSADListaKrajTrasyECS);

    QString DajTrescSekcji(int nrSekcji) const;  // four countries each; sections count from 1
    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);
};

class TWartMiejscaDost : public TObiekt {
    KLASA(TWartMiejscaDost, TObiekt);
    POLE(0, Miejsce, TPoleString);
    POLE(1, Wartosc, TPoleDouble);
};

class TListaWartMiejscaDost : public TListaTyp<TWartMiejscaDost> {
    LISTA(TListaWartMiejscaDost);
};

class TSADPole50InneDane : public TObiekt {
    KLASA(TSADPole50InneDane, TObiekt);
    PODOBIEKT(0, TrescDoDruku, TPoleStrList);

    QString OpisTekstowy() const override;
};

class TSADPole50 : public TSADGlownyZobow {
    KLASA(TSADPole50, TSADGlownyZobow);
    PODOBIEKT(3, Przedstawiciel, TSADPrzedstawiciel);
    POLE(4, WlascicielTIR, TPoleBoolean, .etykieta = u"Jest właścicielem karnetu");

    QString DajTINZobow() const;  // of the representative, if there is one
};

class TSADPrzedstawiciel : public TObiekt {
    KLASA(TSADPrzedstawiciel, TObiekt);
    POLE(0, TIN, TPoleString);
    POLE(1, NrSwiadAEO, TPoleString);
};

class TSADLokalizacjaAIS : public TSADLokalizacja {
    KLASA(TSADLokalizacjaAIS, TSADLokalizacja);
    PODOBIEKT(2, AdresLokalizacji, TSADLokalizacjaAdres);
    POLE(3, RodzajLokalizacji, TPoleString);
    POLE(4, KwalfikatorLokalizacji, TPoleString);
    POLE(5, DodatkowyIdentyfikator, TPoleString);
};

class TSADLokalizacjaAdres : public TObiekt {
    KLASA(TSADLokalizacjaAdres, TObiekt);
    POLE(0, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(1, Kraj, TPoleString, .rozmiar = 2);
    POLE(2, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(3, UlicaINr, TPoleString, .rozmiar = 70);
};

class TSADAdnotFinIBank : public TObiekt {
    KLASA(TSADAdnotFinIBank, TObiekt);
    PODOBIEKT(0, TrescDoDruku, TPoleStrList);
};

class TSADOpcjeZerowania : public TObiektITS {
    KLASA(TSADOpcjeZerowania, TObiektITS);
    POLE(0, Masy, TPoleBoolean);
    POLE(1, Wartosci, TPoleBoolean);
    POLE(2, Waluta, TPoleBoolean);
    POLE(3, GlZobow, TPoleBoolean);
    POLE(4, Opakowania, TPoleBoolean);
    POLE(5, Ilosci, TPoleBoolean);
    POLE(6, JednUzup, TPoleBoolean);
    POLE(7, Pole7, TPoleBoolean);
    POLE(8, DataDekl, TPoleDateTime);
    POLE(9, NieZeruj, TPoleBoolean);
    POLE(10, PolaDod, TPoleBoolean);
    POLE(11, DaneBezp, TPoleBoolean);
    POLE(12, DokPoprz, TPoleBoolean);
    POLE(13, DokumPowiazane, TPoleBoolean);
    POLE(14, OdswDaneFirm, TPoleBoolean);
    POLE(15, NrKontenerow, TPoleBoolean);
    POLE(16, KasujDaneGwarDlaSAD, TPoleBoolean);
    POLE(17, NieZerujUC, TPoleBoolean);
    POLE(18, NieUaktualniajFlag, TPoleBoolean);
    POLE(19, DanePola52, TPoleBoolean);
    PODOBIEKT(20, DokumWymagPole44, TZerowanieDokWymPole44);
    POLE(21, Zleceniodawca, TPoleBoolean);
    POLE(22, ZnakiSrodkowTransportu, TPoleBoolean);
    POLE(23, DanePola54zOpcjiProg, TPoleBoolean);
};
