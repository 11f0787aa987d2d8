// DS, the short declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/records/common_records.h"

class TDSAdresuDoDruku : public TObiekt {
    KLASA(TDSAdresuDoDruku, TObiekt);
    POLE(0, DrukUlica, TPoleString, .zapisywane = false, .pomijaneWXML = true);
    POLE(1, DrukNrDomu, TPoleString, .zapisywane = false, .pomijaneWXML = true);
    POLE(2, DrukNrLokalu, TPoleString, .zapisywane = false, .pomijaneWXML = true);
};

class TDSLokalizacja : public TObiekt {
    KLASA(TDSLokalizacja, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 17);
    POLE(1, UC, TPoleString, .rozmiar = 8);
    POLE(2, Opis, TPoleString, .rozmiar = 35);
    POLE(3, MiejsceAdres, TPoleString, .rozmiar = 35, .pomijaneWXML = true);
    POLE(4, MiejsceKod, TPoleString, .rozmiar = 9, .pomijaneWXML = true);
    POLE(5, MiejsceMiejscowosc, TPoleString, .rozmiar = 35, .pomijaneWXML = true);
    PODOBIEKT(6, MiejsceAdresuDoDruku, TDSAdresuDoDruku, .zapisywane = false, .pomijaneWXML = true);
};

class TDSUC : public TObiekt {
    KLASA(TDSUC, TObiekt);
    POLE(0, UCDeklaracji, TPoleString, .rozmiar = 8);
    PODOBIEKT(1, Lokalizacja, TDSLokalizacja);
};

class TDSPrzedstawiajacy : public TObiekt {
    KLASA(TDSPrzedstawiajacy, TObiekt);
    POLE(0, Nazwa, TPoleString, .rozmiar = 35);
    POLE(1, UlicaNumer, TPoleString, .rozmiar = 35);
    POLE(2, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(3, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(4, Kraj, TPoleString, .rozmiar = 2);
    POLE(5, TIN, TPoleString, .rozmiar = 17);
    POLE(6, Regon, TPoleString, .rozmiar = 14);
    POLE(7, EORI, TPoleString, .rozmiar = 17);
    POLE(8, EMail, TPoleString, .rozmiar = 35, .pomijaneWXML = true);
    POLE(9, Telefon, TPoleString, .rozmiar = 35, .xml = u"TelefonFaks");  // in XML only inside of a declaration
    POLE(10, NrSwiadAEO, TPoleString, .rozmiar = 18, .xml = u"AEO");      // in XML only inside of a declaration
    PODOBIEKT(11, AdresDoDruku, TDSAdresuDoDruku, .zapisywane = false, .pomijaneWXML = true);

    bool PominPoleWXML(int nrPola, const TZapisywaczXML& zapisywacz) const override;
};

class TDSOdbiorca : public TObiekt {
    KLASA(TDSOdbiorca, TObiekt);
    POLE(0, Nazwa, TPoleString, .rozmiar = 35);
    POLE(1, UlicaNumer, TPoleString, .rozmiar = 35);
    POLE(2, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(3, Miejscowosc, TPoleString, .rozmiar = 35);
    PODOBIEKT(4, AdresDoDruku, TDSAdresuDoDruku, .zapisywane = false, .pomijaneWXML = true);
};

class TDSListaOdbiorcy : public TListaTyp<TDSOdbiorca> {
    LISTA(TDSListaOdbiorcy);
};

class TDSZamkniecie : public TObiekt {
    KLASA(TDSZamkniecie, TObiekt);
    POLE(0, Ilosc, TPoleSmallint);
    POLE(1, Nr, TPoleWideString, .rozmiar = 20);
    POLE(2, Rodzaj, TPoleInteger, .pomijaneWXML = true);
    POLE(3, RodzajSlownie, TPoleString, .rozmiar = 35, .xml = u"Rodzaj");  // in XML only inside of a declaration

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow = nullptr);
    bool PominPoleWXML(int nrPola, const TZapisywaczXML& zapisywacz) const override;

    // Two fields are called "Rodzaj", one by its name and one in XML. Documents with both must not mix them up.
    QString AliasXMLPolaNr(int nrPola) const override;
    int NrPolaOAliasieXML(QAnyStringView nazwa) const override;
    void WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) override;

private:
    bool FCzytaJSON = false;
};

class TDSListaZamkniecie : public TListaTyp<TDSZamkniecie> {
    LISTA(TDSListaZamkniecie);

    QString OpisTekstowy() const override;  // "A1 [2]; B7 [1, plomba]"
};

class TDSTransport : public TTransportZOznacz {
    KLASA(TDSTransport, TTransportZOznacz);
    PODOBIEKT(4, Zamkniecie, TDSListaZamkniecie);
    POLE(5, BlokadaEdycji, TPoleBoolean);
    POLE(6, Opis, TPoleString);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow = nullptr);
    QString OpisTekstowy() const override;
    bool MoznaCzytacDaneTypu(QStringView nazwaTypu) const override;
};

class TDSListaTransport : public TListaTyp<TDSTransport> {
    LISTA(TDSListaTransport);

    // Takes over, or copies, those whose marks are not here yet, and tells whether there were any.
    bool DopiszBrakujTransp(TDSListaTransport& skad, bool przenies);
};

class TDSKontener : public TObiekt {
    KLASA(TDSKontener, TObiekt);
    POLE(0, Nr, TPoleString, .rozmiar = 17);
    PODOBIEKT(1, Zamkniecie, TDSListaZamkniecie);

    // The check digit counts only where the user may decide to ignore it.
    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow = nullptr);
};

class TDSListaKontener : public TListaTyp<TDSKontener> {
    LISTA(TDSListaKontener);
};

class TDSDokumentPoprzedni : public TObiekt {
    KLASA(TDSDokumentPoprzedni, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 3);
    POLE(1, Nr, TPoleWideString, .rozmiar = 35);
    POLE(2, NrVizovo, TPoleString, .rozmiar = 25);

    virtual bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow = nullptr);
};

class TDSListaDokumentPoprzedni : public TListaTyp<TDSDokumentPoprzedni> {
    LISTA(TDSListaDokumentPoprzedni);

    TDSDokumentPoprzedni& DajDokumPoprz(const QString& kod, const QString& nr);  // added when it is not there
    bool DajNrDokOKodzie(QString& nrDok, const QString& kod) const;              // of the first one
};

class TDSDokumentWymagany : public TDSDokumentPoprzedni {
    KLASA(TDSDokumentWymagany, TDSDokumentPoprzedni);
    CECHY_POLA(Kod, cechy.rozmiar = 4);
    CECHY_POLA(NrVizovo, cechy.xml = u"Uwagi");

    bool DokumentPoprawny(
        bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow = nullptr) override;
};

class TDSListaDokumentWymagany : public TListaTyp<TDSDokumentWymagany, TDSListaDokumentPoprzedni> {
    LISTA(TDSListaDokumentWymagany);
};

class TDSMiejsceData : public TObiekt {
    KLASA(TDSMiejsceData, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 35);
    POLE(1, Data, TPoleDateTime);
    POLE(2, NazwiskoImie, TPoleString, .rozmiar = 35);
    POLE(3, Telefon, TPoleString, .rozmiar = 15);
    POLE(4, Regon, TPoleString, .rozmiar = 14);
    POLE(5, Pouczenie, TPoleString);  // in XML only inside of a declaration

    bool PominPoleWXML(int nrPola, const TZapisywaczXML& zapisywacz) const override;
};

class TDSOpakowanie : public TObiekt {
    KLASA(TDSOpakowanie, TObiekt);
    POLE(0, RodzOpak, TPoleString, .etykieta = u"Rodzaj");
    POLE(1, Ilosc, TPoleInteger, .etykieta = u"Ilość");
};

class TDSListaOpakowan : public TListaTyp<TDSOpakowanie> {
    LISTA(TDSListaOpakowan);

    int SumaOpakowan() const;  // goods in bulk count as one
    TDSOpakowanie& DodajObiektGdyBrak(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterWazny,
        TRodzajSortowania sortowanie = rsRosnaco, int* gdzie = nullptr, bool* dodano = nullptr) {
        return static_cast<TDSOpakowanie&>(
            TListaObiektow::DodajObiektGdyBrak(pola, wartosci, rozmLiter, sortowanie, gdzie, dodano));
    }
};

class TDSDeklaracjaSkrocona : public TObiekt {
    KLASA(TDSDeklaracjaSkrocona, TObiekt);
    POLE(0, NrWlasny, TPoleString, .rozmiar = 14);
    POLE(1, LiczbaOpakowan, TPoleInteger);
    POLE(2, MasaBrutto, TPoleDouble);
    POLE(3, OpisTowaru, TPoleString, .rozmiar = 260);
    PODOBIEKT(4, UC, TDSUC);
    PODOBIEKT(5, Przedstawiajacy, TDSPrzedstawiajacy);
    PODOBIEKT(6, Transport, TDSListaTransport);
    PODOBIEKT(7, Kontener, TDSListaKontener);
    PODOBIEKT(8, DokumentPoprzedni, TDSListaDokumentPoprzedni);
    PODOBIEKT(9, MiejsceData, TDSMiejsceData);
    PODOBIEKT(10, Odbiorcy, TDSListaOdbiorcy, .xml = u"Odbiorca");
    POLE(11, MasaNetto, TPoleDouble);
    POLE(12, DokumPoprzOpis, TPoleWideString, .pomijaneWXML = true);
    POLE(13, OpakowaniaSlownie, TPoleString, .xml = u"Opakowanie");
    POLE(14, UwagiDotTowaru, TPoleString, .rozmiar = 260, .xml = u"Uwagi");
    PODOBIEKT(15, Opakowania, TDSListaOpakowan, .pomijaneWXML = true);
    POLE(16, NieDopisujDoOpisu, TPoleBoolean, .pomijaneWXML = true);
    PODOBIEKT(17, DokumentWymagany, TDSListaDokumentWymagany);
};

class TDSSprostowanie : public TObiekt {
    KLASA(TDSSprostowanie, TObiekt);
    POLE(0, NrVizovo, TPoleString);
    POLE(1, Nr, TPoleSmallint);
    POLE(2, Data, TPoleDateTime);
    POLE(3, JestSprost, TPoleBoolean, .zapisywane = false);
};

class TDS : public TObiekt {
    KLASA(TDS, TObiekt);
    POLE(0, xmlns, TPoleString, .rozmiar = 255);
    POLE(1, EmailPodmiotu, TPoleString, .rozmiar = 35);
    PODOBIEKT(2, DeklaracjaSkrocona, TDSDeklaracjaSkrocona);
    PODOBIEKT(3, Sprostowanie, TDSSprostowanie);

    void SprawdzDane(TStringList& bledy);  // appends
    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow);
    bool DobryNrWlasnyDS();                               // of the year of the declaration's date
    QString DajOpisTowExt(qint16& pozostaloZnakowOpisu);  // only tells the room that is left; the text is empty

    using TObiekt::PrzytnijPolaWgRozm;
    void PrzytnijPolaWgRozm(
        bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto = {}) override;
};
