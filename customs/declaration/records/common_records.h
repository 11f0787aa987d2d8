// Records that all customs documents share: errors of fields and positions, transport, place and date, delivery terms.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"
#include <optional>

// Only dubDuplikatyOk lets an equal error stand twice.
enum TDuplikatyBledow { dubDefault, dubBezDuplikatow, dubDuplikatyOk };

// The type of an error is a set of bits, which a mask selects from.
constexpr int TypBleduZwykly = 1;
constexpr int KazdyTypBledu = 255;

class TBladPola : public TObiekt {
    KLASA(TBladPola, TObiekt);
    POLE(0, TypBledu, TPoleByte);
    POLE(1, KodBledu, TPoleSmallint);
    POLE(2, OpisBledu, TPoleString);
    POLE(3, NrPola, TPoleByte);
    POLE_REF(4, RefPola, TObiektBazowy);
    POLE(5, DodDaneBledu, TPoleString);
    POLE(6, NazKoduBledu, TPoleString);

    std::optional<int> DajNumerPozycji() const;  // the index of the position that the text names
};

// Ordered by field, code and type; equal ones stand as they were added.
class TListaBledowPola : public TListaTyp<TBladPola> {
    LISTA(TListaBledowPola);

    // Answers the new error, or the equal one that was there.
    TBladPola& DodajBlad(int typ, int kod, const QString& opis, int pole, TObiektBazowy* ref = nullptr,
        const QString& dodDane = {}, TDuplikatyBledow duplikaty = dubDefault);
    int IleBledow(int maska = KazdyTypBledu) const;
    TBladPola* SaBledy(int maska = KazdyTypBledu) const;  // the first of them
    QString OpisWgMaski(int maska) const;                 // a line for each
    QString OpisTekstowy() const override { return OpisWgMaski(KazdyTypBledu); }
};

class TBledyPozycji : public TObiekt {
    KLASA(TBledyPozycji, TObiekt);
    POLE(0, PozDokum, TPoleInteger);
    PODOBIEKT(1, Bledy, TListaBledowPola);

    QString OpisWgMaski(int maska) const;
    QString OpisTekstowy() const override { return OpisWgMaski(KazdyTypBledu); }
};

// The errors of a document: a group for each position that has any, in the order of their numbers.
class TListaBledowPozDokum : public TListaTyp<TBledyPozycji> {
    LISTA(TListaBledowPozDokum);

    virtual QString TekstBleduWgKodu(int kod) const;

    // An empty `tresc` means the text of the code.
    TBladPola& DodajBlad(int nrPoz, int kod, int pole, int typ, const QString& tresc = {}, TObiektBazowy* ref = nullptr,
        const QString& dodDane = {}, TDuplikatyBledow duplikaty = dubDefault);
    int IleBledow(int maska = KazdyTypBledu) const;

    // These answer the first such error, or none.
    TBladPola* SaBledy(int maska = KazdyTypBledu) const;
    TBladPola* JestBlad(int kod, int pole) const { return JestBladOTypie(kod, pole, TypBleduZwykly); }
    TBladPola* JestBladOTypie(int kod, int pole, int typBledu) const;
    TBladPola* JestBladOTypie(int kod, int typBledu) const;                       // of any field
    TBladPola* JestBladPoz(int pozDokum, int kod, int typBledu, int pole) const;  // also with KazdyTypBledu

    QString OpisTekstowy() const override;
};

class TTransport : public TObiekt {
    KLASA(TTransport, TObiekt);
    POLE(0, Rodzaj, TPoleString, .rozmiar = 1);
    POLE(1, Znaki, TPoleString, .rozmiar = 27);
    POLE(2, Kraj, TPoleString, .rozmiar = 2);
};

class TTransportZOznacz : public TTransport {
    KLASA(TTransportZOznacz, TTransport);
    POLE(3, OznSrodTransp, TPoleString, .rozmiar = 2, .etykieta = u"Oznacz. środka transp.");

    static QString DajOznaczenieWgRodzaju(const QString& rodzaj);  // "3" gives "30"
};

class TMiejsceData : public TObiekt {
    KLASA(TMiejsceData, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 35);
    POLE(1, Data, TPoleDateTime);
    POLE(2, NazwiskoImie, TPoleString, .rozmiar = 35);
    POLE(3, Stanowisko, TPoleString, .rozmiar = 35);
    POLE(4, Telefon, TPoleString, .rozmiar = 35);
    POLE(5, Email, TPoleString);

    QString OpisTekstowy() const override;
};

// A declarant or a representative.
class TZglaszPrzedst : public TObiekt {
    KLASA(TZglaszPrzedst, TObiekt);
    PODOBIEKT(0, TrescDoDruku, TPoleStrList);
    POLE(1, RodzKon, TPoleString, .rozmiar = 1);
    POLE(2, Nazwa, TPoleString, .rozmiar = 35);
    POLE(3, Imie, TPoleString, .rozmiar = 30);
    POLE(4, Nazwisko, TPoleString, .rozmiar = 30);
    POLE(5, UlicaDom, TPoleString, .rozmiar = 35);
    POLE(6, KodPoczt, TPoleString, .rozmiar = 9);
    POLE(7, Miasto, TPoleString, .rozmiar = 35);
    POLE(8, Kraj, TPoleString, .rozmiar = 2);
    POLE(9, NIP, TPoleString, .rozmiar = 13);
    POLE(10, REGON, TPoleString, .rozmiar = 14);
    POLE(11, TIN, TPoleString, .rozmiar = 17);
    POLE(12, EORI, TPoleString, .rozmiar = 17);
    POLE(13, NieGenEORI, TPoleBoolean);
    POLE(14, GUIDFirmy, TPoleString, .rozmiar = 22);
    POLE(15, NrSwiadAEO, TPoleString, .rozmiar = 4);
    POLE(16, PESEL, TPoleString, .rozmiar = 11);
    POLE(17, EmailPodmiotu, TPoleString, .rozmiar = 70);
    POLE(18, Identyfikator, TPoleString, .rozmiar = 30);

    // The identifiers are those of TFirma, except that a Polish party without a REGON counts as a natural person.
    QString TINlubNIP(bool nieGenDlaNatPerson = false) const;
    QString PelnyREGON() const;
    QString DajEORI(bool bezGenTIN = false) const;
    bool NiepewnyEORI() const;
    bool CzyOsobaFiz() const;

    void KopiujDaneDoFirmy(TFirma& firma) const;
    void KopiujDaneZFirmy(const TFirma& firma);
    void PrzytnijNazweZglaszPrzedst();
    QString OpisTekstowy() const override;
};

// A whole day, and the time as a fraction of a day.
class TDataGodzina : public TObiekt {
    KLASA(TDataGodzina, TObiekt);
    POLE(0, Data, TPoleDateTime);
    POLE(1, Godzina, TPoleDateTime);

    // Both copy fields of another object. With a negative `idPolaGodz` the field of the date also holds the time.
    void WpiszDateICzas(const TObiekt& obiekt, int idPolaDaty, int idPolaGodz = -1);
    void WpiszDate(const TObiekt& obiekt, int idPolaDaty);

    void RozpakujDateICzas(TDateTime dataICzas);  // 0 clears both fields
    TDateTime DataIGodz() const { return {Data().Dni + Godzina().Dni}; }
    bool PozniejNiz(const TDataGodzina& moment) const;  // false where the values that would decide are missing
    QString OpisTekstowy() const override;
};

class TAutoDataGodzina : public TDataGodzina {
    KLASA(TAutoDataGodzina, TDataGodzina);
    POLE(2, Automat, TPoleBoolean);
};

class TWarDostawy : public TObiekt {
    KLASA(TWarDostawy, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 3);
    POLE(1, Miejsce, TPoleString, .rozmiar = 35);
    POLE(2, KodMiejsca, TPoleString, .rozmiar = 1);

    virtual TDateTime DajDateWazn() const { return Now().Data(); }  // the day on which its codes are judged
    virtual void SprawdzDane(TListaBledowPozDokum& /*bledy*/) {}
    QString DajKodIMiejsce() const;
};

class TOperDokum : public TObiekt {
    KLASA(TOperDokum, TObiekt);

    // A mass whose text would be too long is given in whole kilograms.
    static QString DajTekstMasy(double masa, int maxDlugoscPolaMasy, bool masyDo3MiejscDzies);
};

// Identifiers that tie the copies of an entry together. They grow strictly within the process. Thread-safe.
int DajNowyUnikalnyID();
void UwzglednijUzytyID(int wartosc);  // new ones will be greater than this stored one

bool ListaNiepusta(const TObiektBazowy* obiekt);  // any object but an empty list
bool JakakolwiekListaNiepusta(const TObiektBazowy* obiekt1, const TObiektBazowy* obiekt2, const TObiektBazowy* obiekt3);
bool CzyTylkoLiteryICyfry(QStringView tekst);  // capitals from A to Z and digits, or nothing

QString WierszGdyJest(QStringView tekst);  // without leading blanks and with a line end; nothing for a blank text
