// Customs offices and their working periods.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

// Results of TypUC. typZlyKodUC means the code does not fit the mask at all, typInnyUC that it
// fits but does not start with "PL".
enum TTypUC { typUCPL, typICPL, typOCPL, typInnyUCPL, typInnyUC, typZlyKodUC };  // Polish office, chamber, branch ...
// The values 0 to 5 index KodyTransportu and TransportyRol, so a change of order here must be made
// in both tables. tucDowolny stays last, as it has no entry in either.
enum TTransportUC { tucMorski, tucKolejowy, tucDrogowy, tucLotniczy, tucRurociag, tucZeglugaSrodladowa, tucDowolny };

// The address and codes are plain fields, while roles are not stored as flags: they are worked out
// from the tree under DaneIE931 whenever somebody asks.
class TUrzadCelny : public TObiekt {
    KLASA(TUrzadCelny, TObiekt);
    POLE(0, DBId, TPoleInteger, .zapisywane = false);
    // Eight characters, the length that TypUC expects: two letters and six digits.
    POLE(1, KodUC, TPoleString, .rozmiar = 8);
    POLE(2, Kraj, TPoleString, .rozmiar = 2);
    POLE(3, NazwaUC, TPoleString, .rozmiar = 64, .poprzTyp = &TPoleWideString::KlasaStat);
    POLE(4, Miasto, TPoleString, .rozmiar = 36, .poprzTyp = &TPoleWideString::KlasaStat);
    POLE(5, KodPoczt, TPoleString, .rozmiar = 16);
    POLE(6, Ulica, TPoleString, .rozmiar = 66, .poprzTyp = &TPoleWideString::KlasaStat);
    POLE(7, Wybrany, TPoleSmallint);
    POLE(8, BlokadaImportu, TPoleBoolean);
    POLE(9, UrzadNadrzedny, TPoleString, .rozmiar = 8);
    POLE(10, UrzadGlowny, TPoleString, .rozmiar = 8);
    POLE(11, UrzadPrzejecia, TPoleString, .rozmiar = 8);
    // An office without this object plays no role at any time, because its seasons are then read
    // as an empty list.
    PODOBIEKT(12, DaneIE931, TDaneIE931);

    // The separator goes before the city and the street only; the postcode follows a space.
    QString OpisUC(QStringView sep) const;
    QString OpisTekstowy() const override { return OpisUC(u" "); }
    static QString SkrocOpisUrzCelnego(const QString& opis);  // "Oddział Celny w Kole" to "OC w Kole"
    static QString RozwinOpisUrzCelnego(const QString& opis);
    static TTransportUC DajKodTransportuUC(QStringView kodRodzajuTransportu);
    static TTypUC TypUC(QStringView kod);

    // Whether the office plays a role at that moment. The date 0 means any day.
    bool UrzadWyjscia(bool sprawdzGodzinyPracy, TTransportUC rodzajTransportu, TDateTime data) const;
    bool UrzadPrzeznaczenia(bool sprawdzGodzinyPracy, TTransportUC rodzajTransportu, TDateTime data) const;
    bool UrzadWprowadzenia(bool sprawdzGodzinyPracy, TTransportUC rodzajTransportu, TDateTime data) const;
    bool UrzadWyprowadzenia(bool sprawdzGodzinyPracy, TTransportUC rodzajTransportu, TDateTime data) const;
    bool UrzadTranzytowy(bool sprawdzGodzinyPracy, TTransportUC rodzajTransportu, TDateTime data) const;
    bool UrzadWywozu(bool sprawdzGodzinyPracy, TTransportUC rodzajTransportu, TDateTime data) const;
    // Checks the hours in every case, for any role and any transport.
    bool WGodzinachPracyUC(TDateTime data) const;
};

class TDaneIE931 : public TObiekt {
    KLASA(TDaneIE931, TObiekt);
    PODOBIEKT(0, CUSOFFTIM110, TListaCUSOFFTIM110);

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

// A season. Its dates are texts: "20240131".
class TCUSOFFTIM110 : public TObiekt {
    KLASA(TCUSOFFTIM110, TObiekt);
    POLE(0, SeaCod57, TPoleByte, .etykieta = u"Kod sezonu");
    POLE(1, SeaNam58, TPoleWideString, .etykieta = u"Nazwa sezonu");
    // Year, month and day with leading zeros, so that comparing the texts compares the dates.
    // Finding the latest season depends on this.
    POLE(2, SeaStaDat60, TPoleString, .etykieta = u"Data początkowa sezonu");
    POLE(3, SeaEndDat61, TPoleString, .etykieta = u"Data końcowa sezonu");
    PODOBIEKT(4, CUSOFFTIMLIN111, TListaCUSOFFTIMLIN111, .etykieta = u"Dni i godziny pracy w sezonie");

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

// Two seasons are the same one when both their dates agree; the code and name are not compared.
class TListaCUSOFFTIM110 : public TListaTyp<TCUSOFFTIM110> {
    LISTA(TListaCUSOFFTIM110);

    void PolaczDaneCUSOFFTIM110(const TListaCUSOFFTIM110& sezony);  // received ones replace those of the same dates
};

// Working days, from 1 for Monday, with one or two spans of hours: "0730".
class TCUSOFFTIMLIN111 : public TObiekt {
    KLASA(TCUSOFFTIMLIN111, TObiekt);
    POLE(0, DayInTheWeeBEGDA63, TPoleByte, .etykieta = u"Początkowy dzień tygodnia");
    POLE(1, OpeHouTimFirPerF64, TPoleString, .rozmiar = 4, .etykieta = u"Otwarty od godziny (1 przedział)");
    // May be "2400" for a span that lasts to the end of the day. The closing minute itself counts
    // only at its second 0.
    POLE(2, OpeHouTimFirPerT65, TPoleString, .rozmiar = 4, .etykieta = u"Otwarty do godziny (1 przedział)");
    // When it has no value there is no upper limit, so a first day of 1 alone covers the whole
    // week.
    POLE(3, DayInTheWeeENDDA66, TPoleByte, .etykieta = u"Końcowy dzień tygodnia");
    // With both texts of this span empty there is no second span, and midnight does not match it.
    POLE(4, OpeHouTimSecPerF67, TPoleString, .rozmiar = 4, .etykieta = u"Otwarty od godziny (2 przedział)");
    POLE(5, OpeHouTimSecPerT68, TPoleString, .rozmiar = 4, .etykieta = u"Otwarty do godziny (2 przedział)");
    // Roles belong to the period, so one office can play different roles on different days or
    // hours.
    PODOBIEKT(6, CUSOFFROLCOM112, TListaCUSOFFROLCOM112, .etykieta = u"Lista ról urzędu");

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TListaCUSOFFTIMLIN111 : public TListaTyp<TCUSOFFTIMLIN111> {
    LISTA(TListaCUSOFFTIMLIN111);
};

class TCUSOFFROLCOM112 : public TObiekt {
    KLASA(TCUSOFFROLCOM112, TObiekt);
    POLE(0, Rol70, TPoleString, .rozmiar = 3, .etykieta = u"Rola");
    // One of the texts in TransportyRol, such as "R" for tucDrogowy. Blank or "N/A" means any
    // transport.
    POLE(1, TraTyp71, TPoleString, .rozmiar = 3, .etykieta = u"Transport");

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TListaCUSOFFROLCOM112 : public TListaTyp<TCUSOFFROLCOM112> {
    LISTA(TListaCUSOFFROLCOM112);
};
