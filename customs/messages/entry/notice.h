// PWD, the notice of goods under a simplified procedure.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "base/text/text_queries.h"

class TFirma;
class TPWDFirma;
class TPWDListaDokumentPoprzedni;
class TPWDListaDokumentWymagany;
class TPWDListaInformacjaDodatkowa;
class TPWDListaKontener;
class TPWDListaTowar;
class TPWDListaTransport;
class TPWDLokalizacja;
class TPWDMiejsceData;
class TPWDPowiadomienie;
class TPWDRodzaj;
class TPWDSprostowanie;
class TPWDTranzyt;
class TPWDUC;
class TPWDZamknieciaCelne;

class TPWD : public TObiekt {
    KLASA(TPWD, TObiekt);
    POLE(0, xmlns, TPoleString, .rozmiar = 255);
    POLE(1, EmailPodmiotu, TPoleString, .rozmiar = 35);
    PODOBIEKT(2, Powiadomienie, TPWDPowiadomienie);
    PODOBIEKT(3, Sprostowanie, TPWDSprostowanie);
};

class TPWDSprostowanie : public TObiekt {
    KLASA(TPWDSprostowanie, TObiekt);
    POLE(0, NrVizovo, TPoleString);
    POLE(1, Nr, TPoleSmallint);
    POLE(2, Data, TPoleDateTime);
};

class TPWDPowiadomienie : public TObiekt {
    KLASA(TPWDPowiadomienie, TObiekt);
    POLE(0, NrWlasny, TPoleString, .rozmiar = 14);
    POLE(1, Procedura, TPoleString, .rozmiar = 2);
    POLE(2, LiczbaOpakowan, TPoleInteger);
    POLE(3, MasaBrutto, TPoleDouble);
    POLE(4, WartoscStatystyczna, TPoleInteger);
    POLE(5, NrRejestru, TPoleString, .rozmiar = 35);
    PODOBIEKT(6, Rodzaj, TPWDRodzaj);
    PODOBIEKT(7, UC, TPWDUC);
    PODOBIEKT(8, Upowazniony, TPWDFirma);
    PODOBIEKT(9, ZglaszajacyPrzedstawiciel, TPWDFirma);
    PODOBIEKT(10, Odbiorca, TPWDFirma);
    PODOBIEKT(11, Tranzyt, TPWDTranzyt);
    PODOBIEKT(12, Transport, TPWDListaTransport);
    PODOBIEKT(13, Towar, TPWDListaTowar);
    PODOBIEKT(14, DokumentPoprzedni, TPWDListaDokumentPoprzedni);
    PODOBIEKT(15, DokumentWymagany, TPWDListaDokumentWymagany);
    PODOBIEKT(16, ZamknieciaCelne, TPWDZamknieciaCelne);
    PODOBIEKT(17, MiejsceData, TPWDMiejsceData);
    POLE(18, NrWlasnyBezZmian, TPoleBoolean);
    PODOBIEKT(19, MRNzIE07, TPoleStrList);
    POLE(20, ZmianaMRNzIE07, TPoleBoolean, .zapisywane = false);

    void UstawOpcjeList(int nrPola) override;
};

class TPWDTransport : public TObiekt {
    KLASA(TPWDTransport, TObiekt);
    POLE(0, Rodzaj, TPoleString, .rozmiar = 1);
    POLE(1, Znaki, TPoleString, .rozmiar = 27);
    POLE(2, Kraj, TPoleString, .rozmiar = 2);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow = nullptr);
};

class TPWDListaTransport : public TListaTyp<TPWDTransport> {
    LISTA(TPWDListaTransport);
};

class TPWDTowar : public TObiekt {
    KLASA(TPWDTowar, TObiekt);
    POLE(0, KrajWysylki, TPoleString, .rozmiar = 2);
    POLE(1, OpisTowaru, TPoleString, .rozmiar = 1000);
    POLE(2, KodTowarowy, TPoleString, .rozmiar = 10);
    POLE(3, KrajPochodzenia, TPoleString, .rozmiar = 2);
    POLE(4, MasaNetto, TPoleDouble);
    POLE(5, IloscUzupelniajacaJm, TPoleDouble);
    POLE(6, WartoscStatystyczna, TPoleInteger);
    POLE(7, NrRejestru, TPoleString, .rozmiar = 35);
    POLE(8, DataRejestru, TPoleDateTime);
    PODOBIEKT(9, Kontener, TPWDListaKontener);
    PODOBIEKT(10, DokumentPoprzedni, TPWDListaDokumentPoprzedni);
    PODOBIEKT(11, DokumentWymagany, TPWDListaDokumentWymagany);
    PODOBIEKT(12, InformacjaDodatkowa, TPWDListaInformacjaDodatkowa);
};

class TPWDListaTowar : public TListaTyp<TPWDTowar> {
    LISTA(TPWDListaTowar);
};

class TPWDDokumentPoprzedni : public TObiekt {
    KLASA(TPWDDokumentPoprzedni, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 3);
    POLE(1, Kategoria, TPoleString, .rozmiar = 1);
    POLE(2, Nr, TPoleString, .rozmiar = 35);
    POLE(3, NrVizovo, TPoleString, .rozmiar = 25);

    bool DokumentPoprawny(
        bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow = nullptr, bool dokPrzyTow = false);
};

class TPWDListaDokumentPoprzedni : public TListaTyp<TPWDDokumentPoprzedni> {
    LISTA(TPWDListaDokumentPoprzedni);

    TPWDDokumentPoprzedni& DajDokumPoprz(const QString& kod, const QString& nr);  // added when it is not there
    bool DajNrDokOKodzie(QString& nrDok, const QString& kod) const;               // of the last one
    TZnalezione JestDokumCLE(const QString& nrCLE) const;
    void WpiszDokumCLE(const QString& nrCLE, bool vizovo2054);  // as the first one, unless it is there
};

class TPWDDokumentWymagany : public TObiekt {
    KLASA(TPWDDokumentWymagany, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 4);
    POLE(1, Nr, TPoleString, .rozmiar = 35);
    POLE(2, Uwagi, TPoleString, .rozmiar = 35);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow = nullptr);
    bool CzyDokument0PL12() const;
};

class TPWDListaDokumentWymagany : public TListaTyp<TPWDDokumentWymagany> {
    LISTA(TPWDListaDokumentWymagany);

    void PrzesortujDokumenty();                                      // by code and number, but the 0PL12 ones go first
    TZnalezione JestDokumentWymagOKodzie(TTeksty listaKodow) const;  // the first one
};

class TPWDKontener : public TObiekt {
    KLASA(TPWDKontener, TObiekt);
    POLE(0, Nr, TPoleString, .rozmiar = 17);
};

class TPWDListaKontener : public TListaTyp<TPWDKontener> {
    LISTA(TPWDListaKontener);
};

class TPWDInformacjaDodatkowa : public TObiekt {
    KLASA(TPWDInformacjaDodatkowa, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 5);
    POLE(1, Tekst, TPoleString, .rozmiar = 255);

    bool DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow, TStringList* zewnListaBledow = nullptr);
};

class TPWDListaInformacjaDodatkowa : public TListaTyp<TPWDInformacjaDodatkowa> {
    LISTA(TPWDListaInformacjaDodatkowa);
};

class TPWDZamkniecie : public TObiekt {
    KLASA(TPWDZamkniecie, TObiekt);
    POLE(0, Nr, TPoleString, .rozmiar = 20);
};

class TPWDListaZamkniecie : public TListaTyp<TPWDZamkniecie> {
    LISTA(TPWDListaZamkniecie);
};

class TPWDRodzaj : public TObiekt {
    KLASA(TPWDRodzaj, TObiekt);
    POLE(0, Typ, TPoleString, .rozmiar = 1);
    POLE(1, Zbiorcze, TPoleBoolean);
};

class TPWDUC : public TObiekt {
    KLASA(TPWDUC, TObiekt);
    POLE(0, UCPowiadomienia, TPoleString, .rozmiar = 8);
    PODOBIEKT(1, Lokalizacja, TPWDLokalizacja);
};

class TPWDLokalizacja : public TObiekt {
    KLASA(TPWDLokalizacja, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 17);
    POLE(1, Opis, TPoleString, .rozmiar = 35);
};

class TPWDFirma : public TObiekt {
    KLASA(TPWDFirma, TObiekt);
    POLE(0, Nazwa, TPoleString, .rozmiar = 35);
    POLE(1, UlicaNumer, TPoleString, .rozmiar = 35);
    POLE(2, KodPocztowy, TPoleString, .rozmiar = 9);
    POLE(3, Miejscowosc, TPoleString, .rozmiar = 35);
    POLE(4, Kraj, TPoleString, .rozmiar = 2);
    POLE(5, TIN, TPoleString, .rozmiar = 17);
    POLE(6, Regon, TPoleString, .rozmiar = 14);
    POLE(7, EORI, TPoleString, .rozmiar = 17);
    POLE(8, AEO, TPoleString);
    POLE(9, Przedstawicielstwo, TPoleString);

    void KopiujDaneFirmy(const TFirma& firma, bool kopiujAEO);
};

class TPWDTranzyt : public TObiekt {
    KLASA(TPWDTranzyt, TObiekt);
    POLE(0, Rodzaj, TPoleString, .rozmiar = 4);
    POLE(1, TerminDostarczenia, TPoleDateTime);
};

class TPWDZamknieciaCelne : public TObiekt {
    KLASA(TPWDZamknieciaCelne, TObiekt);
    POLE(0, Ilosc, TPoleSmallint);
    POLE(1, Zdejmujacy, TPoleString, .rozmiar = 35);
    PODOBIEKT(2, Zamkniecie, TPWDListaZamkniecie);
};

class TPWDMiejsceData : public TObiekt {
    KLASA(TPWDMiejsceData, TObiekt);
    POLE(0, Miejsce, TPoleString, .rozmiar = 35);
    POLE(1, Data, TPoleDateTime);
    POLE(2, NazwiskoImie, TPoleString, .rozmiar = 35);
    POLE(3, Telefon, TPoleString, .rozmiar = 15);
};
