// Movement reference numbers, register numbers and transit records.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

// A Polish MRN in its parts.
class TStrukturaNumeruMRN : public TObiekt {
    KLASA(TStrukturaNumeruMRN, TObiekt);
    POLE(0, Rok, TPoleString, .rozmiar = 2, .etykieta = u"Rok");
    POLE(1, Kraj, TPoleString, .rozmiar = 2, .etykieta = u"Kraj");
    POLE(2, KodJednostki, TPoleString, .rozmiar = 6, .etykieta = u"Kod jednostki");
    POLE(3, RodzajMRN, TPoleString, .rozmiar = 1, .etykieta = u"Rodzaj numeru w jednostce");
    POLE(4, Numer, TPoleString, .rozmiar = 6, .etykieta = u"Numer w jednostce");
    POLE(5, ZnakKontrolny, TPoleString, .rozmiar = 1, .etykieta = u"Cyfra kontrolna");

    QString NumerMRN() const;
    void SetNumerMRN(const QString& numer);  // a blank one gives a pattern to fill in, a bad one an error
    bool NrUstawiony() const { return FNrUstawiony; }
    static QString SprawdzStruktureMRN(const QString& numer);  // what is wrong with it; the check digit is not verified
    static QString DomyslnyRodzajMRN(const TSADKontekst& kontekst);

private:
    bool FNrUstawiony = false;
};

// A number in a customs register: "OGL/301010/000123/2024", also with a lane behind the office.
class TNumerWCelinie : public TObiekt {
    KLASA(TNumerWCelinie, TObiekt);
    POLE(0, RodzEwid, TPoleString, .rozmiar = 3);
    POLE(1, KodUC, TPoleString, .rozmiar = 6);
    POLE(2, NrPasa, TPoleString, .rozmiar = 2);
    POLE(3, NrEwid, TPoleString, .rozmiar = 6);
    POLE(4, Rok, TPoleString, .rozmiar = 4);

    QString NumerWCelinie() const;
    void SetNumerWCelinie(const QString& wartosc);  // a bad one is an error
    static bool NrWCelinieZPasem(QStringView wartosc, bool pozwolNaPustyUC);
    static QString SprawdzNrWCelinie(const QString& wartosc, bool pozwolNaPustyUC);  // what is wrong with it
};

class TMRNEksport : public TObiekt {
    KLASA(TMRNEksport, TObiekt);
    POLE(0, MRN, TPoleString);
    POLE(1, Status, TPoleSmallint);
    POLE(2, PozostawWLiscie, TPoleBoolean, .zapisywane = false);

    void UstalStatusMRN(int typDocelowy);  // after a message or document of that kind has come
};

class TListaMRNEksport : public TListaTyp<TMRNEksport> {
    LISTA(TListaMRNEksport);
};

class TDaneNCTS : public TObiekt {
    KLASA(TDaneNCTS, TObiekt);
    POLE(0, MRN, TPoleString, .rozmiar = 18);
    POLE(1, StatusNCTS, TPoleSmallint);
    POLE(2, StatusBledow, TPoleSmallint);

    // The paths that comparisons of transit data name.
    static constexpr QStringView SciezkiPorownania[] = {u"DokumWymag....", u"DokumWymagWPT....", u"Dokumenty....",
        u"DokumWPT....", u"AktualNrZestawu", u"NazwaKomunikatu"};

    virtual void SprawdzDane(TListaBledowPozDokum& /*bledy*/) {}
};

class TSADDaneNCTSTow : public TObiekt {
    KLASA(TSADDaneNCTSTow, TObiekt);
    POLE(0, P1cTow, TPoleString, .rozmiar = 5);
    POLE(1, P15KrajWysTow, TPoleString, .rozmiar = 2);
    POLE(2, P17KrajPrzeznTow, TPoleString, .rozmiar = 2);
    POLE_REF(3, RefNadawcaTow, TSADFirma2lub8);
    POLE_REF(4, RefOdbiorcaTow, TSADFirma2lub8);

    TSADFirma2lub8* NadawcaTow() const;
    void SetNadawcaTow(TSADFirma2lub8* firma);
    TSADFirma2lub8* OdbiorcaTow() const;
    void SetOdbiorcaTow(TSADFirma2lub8* firma);
};
