// What the messages of import and export control have in common.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/records/small_records.h"

// Takes field number 0, so the fields of a derived message start at 1, as in TIE347.
class TKomICS_ECS_SEAP : public TObiekt {
    KLASA(TKomICS_ECS_SEAP, TObiekt);
    POLE(0, DoPUESC, TPoleBoolean, .pomijaneWXML = true);
};

// One party of a message. Either TIN is filled or the name and the four address fields are;
// SprawdzPelneDane reports a party that has neither.
class TOsobaICS_ECS : public TObiekt {
    KLASA(TOsobaICS_ECS, TObiekt);
    POLE(0, Miejscowosc, TPoleString, .rozmiar = 35, .etykieta = u"Miejscowość");
    POLE(1, KodPocztowy, TPoleString, .rozmiar = 9, .etykieta = u"Kod pocztowy");
    POLE(2, Kraj, TPoleString, .rozmiar = 2, .etykieta = u"Kraj");
    POLE(3, UlicaNumer, TPoleString, .rozmiar = 35, .etykieta = u"Adres");
    POLE(4, Nazwa, TPoleString, .rozmiar = 35, .etykieta = u"Nazwa");
    POLE(5, TIN, TPoleString, .rozmiar = 17, .etykieta = u"TIN");
    // Marked as neither saved nor put in the XML, so nothing that must outlast the object belongs
    // here.
    POLE(6, Skrot, TPoleString, .zapisywane = false, .pomijaneWXML = true);
    POLE(7, EmailPodmiotu, TPoleString, .rozmiar = 70);

    // These add to the list. pozTowarowa counts from 0; below that the party is one of the whole message.
    void SprawdzPelneDane(TStringList* listaBledow, QStringView rolaDopelniacz, int pozTowarowa = -1) const;
    // Compares the postcode with the Polish pattern, and only when Kraj is PL.
    void ICSSprawdzKodPoczt(TStringList* listaBledow, QStringView rolaDopelniacz, int pozTowarowa = -1) const;
    // Rejects the text NATURAL PERSON in TIN; it does not check the form of a real number.
    void SprawdzEORI(TStringList* listaBledow, QStringView rolaMianownik, int pozTowarowa = -1) const;
    void SprawdzDanePodmICS(TStringList* listaBledow, QStringView rolaMianownik, int pozTowarowa,
        QStringView rolaDopelniacz) const;  // all three

    QString AliasXMLPolaNr(int nrPola) const override;
    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

// Adds Rodzaj under number 2, so further fields here go on from 3.
class TICS_ECSTransportNaGranDekl : public TICS_ECS_TransportNaGranicyTow {
    KLASA(TICS_ECSTransportNaGranDekl, TICS_ECS_TransportNaGranicyTow);
    POLE(2, Rodzaj, TPoleString, .rozmiar = 2, .etykieta = u"Rodzaj");
};
