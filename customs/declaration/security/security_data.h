// Safety and security data.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/rules/fill_mode.h"

// A party of the security data. Older data name a person in NazwiskoImie, and lack RodzKon or the printed text.
class TFirmaBezp : public TFirma {
    KLASA(TFirmaBezp, TFirma);
    POLE(69, NazwiskoImie, TPoleString);
    PODOBIEKT(70, TrescDoDruku, TPoleStrList);

    bool CzySaDaneDoNCTS() const;

    using TPole::EdytujDane;
    bool EdytujDane(TObiektBazowy* parametry = nullptr, bool podglad = false) override {
        return WykonajEdycjeDanych(parametry, podglad, TFirma::KlasaStat());
    }
    void UstawNiepuste(int nrPola, bool niepuste) override;
    void WykonajOdczyt(TOdczytywaczDanych& odczytywacz) override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;

private:
    void OdswiezPoOdczycie();

    bool FOdswiezTresc = false;
};

class TFirmaBezpPrzewoznik : public TFirmaBezp {
    KLASA(TFirmaBezpPrzewoznik, TFirmaBezp);
};

class TSADBezpieczBaz : public TObiekt {
    KLASA(TSADBezpieczBaz, TObiekt);
    POLE(0, NrRefPrzewozu, TPoleString);
    POLE(1, NrRefPrzesylki, TPoleString);
    POLE(2, MPOplTransp, TPoleString, .rozmiar = 1);
    PODOBIEKT(3, OsobaKont, TFirmaBezp, .etykieta = u"Osoba kontaktowa");
    POLE(4, MiejsceZal, TPoleString);
    POLE(5, MiejsceWyl, TPoleString);
    PODOBIEKT(6, Zamkniecia, TSADListaZamkniec, .etykieta = u"Zamknięcia");
    POLE(7, Uwagi, TPoleString);
    POLE(8, UNDG, TPoleString, .rozmiar = 4, .etykieta = u"Kod tow. niebezp.");
    PODOBIEKT(9, TrescDoDrukuUwagi, TPoleStrList);
    PODOBIEKT(10, TrescDoDrukuZamk, TPoleStrList);
    PODOBIEKT(11, SrodkiTransp, TListaICS_ECSTransportNaGranicyTow);
    POLE(12, TrescDoDrukuSroTran, TPoleString);

    QString GenerujTrescDoDrukuZamk(TTablica<int> obszar) const;  // `obszar` holds the widths of the lines
    void GenerujTrescDoDrukuUwagi();
    void GenerujTrescDoDrukuTransp();
    void GenerujDaneDoDruku();  // all texts of the position's security sheet
};

class TSADBezpieczTow : public TSADBezpieczBaz {
    KLASA(TSADBezpieczTow, TSADBezpieczBaz);
    PODOBIEKT(13, Nadawca, TFirmaBezp);
    PODOBIEKT(14, Odbiorca, TFirmaBezp);

    bool SaDaneBezpNCTSTow() const;  // any that the transit system takes
};

class TSADKrajPrzewozu : public TObiekt {
    KLASA(TSADKrajPrzewozu, TObiekt);
    POLE(0, Kraj, TPoleString, .rozmiar = 2);
    POLE(1, OpisKodu, TPoleString, .zapisywane = false);
};

class TSADListaKrajPrzew : public TListaTyp<TSADKrajPrzewozu> {
    LISTA(TSADListaKrajPrzew);

    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);
};

class TTrasaBezp : public TObiekt {
    KLASA(TTrasaBezp, TObiekt);
    PODOBIEKT(0, Kraje, TSADListaKrajPrzew);
    PODOBIEKT(1, TrescDoDruku, TPoleStrList);

    void GenerujTrescDoDruku(TTablica<int> obszar);
};

class TUrzadKolWprow : public TObiekt {
    KLASA(TUrzadKolWprow, TObiekt);
    POLE(0, UC, TPoleString);
    POLE(1, Opis, TPoleString, .zapisywane = false);
};

class TListaUrzKolWprow : public TListaTyp<TUrzadKolWprow> {
    LISTA(TListaUrzKolWprow);

    void GenerujTrescDoDruku(TTablica<int> obszar, TStringList& tresc) const;
};

class TSADBezpieczZgl : public TObiekt {
    KLASA(TSADBezpieczZgl, TObiekt);
    POLE(0, SCI, TPoleString, .etykieta = u"Specyficzne okoliczności");
    POLE(1, NrRefPrzewozu, TPoleString, .etykieta = u"Numer referencyjny przewozu");
    POLE(2, NrRefPrzesylki, TPoleString, .etykieta = u"Numer ref. przesyłki");
    POLE(3, MPOplTransp, TPoleString, .rozmiar = 1, .etykieta = u"Metoda płatn. opł. transp.");
    PODOBIEKT(4, Przewoznik, TFirmaBezpPrzewoznik, .etykieta = u"Przewoźnik");
    PODOBIEKT(5, Nadawca, TFirmaBezp);
    PODOBIEKT(6, Odbiorca, TFirmaBezp);
    PODOBIEKT(7, Trasa, TTrasaBezp, .etykieta = u"Trasa przewozu");
    POLE(8, CzasPrzyb1Miej, TPoleDateTime, .etykieta = u"Czas przyb. do 1 miejsca na o.c.");
    POLE(9, Kod1Miejsca, TPoleString, .etykieta = u"Kod 1. miejsca przybycia");
    PODOBIEKT(10, UrzKolWprow, TPoleStrList, .etykieta = u"Urzędy kolejnego wpr.");
    PODOBIEKT(11, UrzKolWprowDane, TListaUrzKolWprow);
    PODOBIEKT(12, OsobaKont, TFirmaBezp);
    POLE(13, MiejsceZal, TPoleString, .etykieta = u"Miejsce załadunku");
    POLE(14, MiejsceWyl, TPoleString, .etykieta = u"Miejsce wyładunku");
    PODOBIEKT(15, Zamkniecia, TSADListaZamkniec, .etykieta = u"Zamknięcia celne");
    PODOBIEKT(16, SkladajacyDekl, TFirmaBezp, .etykieta = u"Osoba skł. dekl. skróc.");
    PODOBIEKT(17, PrzedstSkladaj, TFirmaBezp, .etykieta = u"Przedstawiciel składającego:");
    PODOBIEKT(18, TrescDoDrukuZamk, TPoleStrList);
    PODOBIEKT(19, TrescDoDrukuZamkESS, TPoleStrList, .zapisywane = false);
    PODOBIEKT(20, NumeryKontenDlaPDS, TPoleStrList, .zapisywane = false);

    bool SaDaneBezpNCTS() const;  // any that the transit system takes
    TSposobWypelnienia JakWypelnic(int indeksPola) const;
    void ZerujDaneWgDekl();  // the fields that such a declaration does not fill

    QString GenerujTrescDoDrukuZamk(TTablica<int> obszar) const;
    void GenerujDaneDoDrukuZgl();
    void GenerujDaneDoDruku();  // those of the positions too
    void GenerujDaneDoDrukuESS();
};
