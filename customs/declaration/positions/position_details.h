// Details of a position: containers, additional codes, quotas, bases, source positions.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/invoices/invoice_goods.h"

class TSADKontener : public TObiekt {
    KLASA(TSADKontener, TObiekt);
    POLE(0, Numer, TPoleString, .rozmiar = 17);
    POLE(1, WgFaktur, TPoleBoolean);
    POLE(2, Wszedzie, TPoleBoolean);
    POLE(3, IDKont, TPoleInteger);

    void SetBylyZmiany(int nrPola) override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

// Ordered by number, in any letter case.
class TSADListaKontenerow : public TListaTyp<TSADKontener> {
    LISTA(TSADListaKontenerow);

    TZnalezione JestKontener(const QString& numer) const;
    TSADKontener& DolaczKontener(const QString& numer, bool wgFakt);  // clears `Wszedzie` of one that is there
    void DodajKontZFakt(const TSADListaKontenerow& kontZFakt);
    void PosortujKontenery();
    bool ZapiszZmianyKontenerow(const TZmianyWszedzie& zmiany);
    QString OpisTekstowy() const override;
};

class TListaWskSADKontener : public TListaTyp<TSADKontener, TListaWskObiektow> {
    LISTA(TListaWskSADKontener);
};

class TSADTowarWrazliwy : public TObiekt {
    KLASA(TSADTowarWrazliwy, TObiekt);
    POLE(0, KodTowWraz, TPoleString, .rozmiar = 2);
    POLE(1, IloscTowWraz, TPoleDouble);
    POLE(2, OpisKodTowWraz, TPoleString, .zapisywane = false);
};

class TSADListaTowWraz : public TListaTyp<TSADTowarWrazliwy> {
    LISTA(TSADListaTowWraz);

    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);
};

class TSADKodDod : public TObiekt {
    KLASA(TSADKodDod, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 4);
    POLE(1, Opis, TPoleString, .zapisywane = false);
};

class TSADListaKodowDod : public TListaTyp<TSADKodDod> {
    LISTA(TSADListaKodowDod);

    bool JestKodDod(const QString& kodDod) const;
    bool DodajKodGdyBrak(const QString& kodDod);  // whether it was added
    QString DajListeKodow() const;
};

class TSADKontyngent : public TObiekt {
    KLASA(TSADKontyngent, TObiekt);
    POLE(0, Typ, TPoleByte);
    POLE(1, NumerKontyng, TPoleString, .rozmiar = 6, .etykieta = u"Numer");
    POLE(2, WnioskIlosc, TPoleDouble, .etykieta = u"Wniosk. ilość");
    POLE(3, Jm, TPoleString, .rozmiar = 1, .etykieta = u"\"Stara\" j.m.");
    POLE(4, OpisJm, TPoleString, .zapisywane = false);
    POLE(5, JmNowa, TPoleString, .rozmiar = 3, .etykieta = u"Jednostka miary");
    POLE(6, KwalifJm, TPoleString, .rozmiar = 1, .etykieta = u"Kwalifikator j.m.");

    bool JestPlafonem() const { return Typ() != 0; }
    bool ObslugiwanyPrzezTaric() const;
    QString OpisTekstowy() const override;
};

class TSADListaKontyng : public TListaTyp<TSADKontyngent> {
    LISTA(TSADListaKontyng);
};

class TSADListaWskKontyng : public TListaTyp<TSADKontyngent, TListaWskObiektow> {
    LISTA(TSADListaWskKontyng);

    void WczytajDaneZ(const TSADListaKontyng& lista);  // ordered by type, number and unit
};

class TSADTypPodstawy : public TObiekt {
    KLASA(TSADTypPodstawy, TObiekt);
    POLE(0, TypPodstawyObl, TPoleByte);
    POLE(1, KwotaZa100kg, TPoleDouble);
    POLE(2, KodWaluty, TPoleString, .rozmiar = 3);
    POLE(3, KursWaluty, TPoleDouble);
    POLE(4, Przeterminowana, TPoleBoolean, .zapisywane = false);

    double DajKwoteTransakc100kg() const;  // what its position costs, in the currency of the basis
};

class TSADPodstawaOblZbiorczego : public TStawkaKwotaVAT {
    KLASA(TSADPodstawaOblZbiorczego, TStawkaKwotaVAT);
    POLE(3, Uzyj, TPoleBoolean);

    bool DaneKompletne() const;
};

class TPotwierdzoneOplaty : public TObiekt {
    KLASA(TPotwierdzoneOplaty, TObiekt);
    PODOBIEKT(0, Oplaty, TSADListaOplatBaz);
    POLE(1, StatusOplat, TPoleSmallint);
    POLE(2, MRNPotwOplat, TPoleString);
    POLE(3, KosztTranspH7, TPoleDouble);
    POLE(4, WalutaTranspH7, TPoleString);
};

class TListaPotwierdzoneOplaty : public TListaTyp<TPotwierdzoneOplaty> {
    LISTA(TListaPotwierdzoneOplaty);
};

class TPozSADuZrod : public TObiekt {
    KLASA(TPozSADuZrod, TObiekt);
    POLE(0, IDSADu, TPoleInteger);
    POLE(1, NrPoz, TPoleInteger);
};

// Ordered by declaration and position.
class TListaPozSADuZrod : public TListaTyp<TPozSADuZrod> {
    LISTA(TListaPozSADuZrod);

    TZnalezione JestPozycjaSADuZrod(int idSADu, int nrPoz) const;
    void DodajPozycjeSADuZrod(int idSADu, int nrPoz);  // unless it is there
};

class TSADDanePozycjaAIS : public TSADDaneTowarAIS {
    KLASA(TSADDanePozycjaAIS, TSADDaneTowarAIS);
    PODOBIEKT(5, ListaZabezpieczen, TListaZabezpieczeniePozycjaAIS);
    POLE(6, PrzeniesDoWszystkich, TPoleBoolean, .etykieta = u"Wpisz do wszystkich pozycji");
    PODOBIEKT(7, OdniesieniaPodatkowe, TListaSADOdniesieniePodatkowe);
    POLE_REF(8, RefEksporterTow, TSADFirma2lub8);

    TSADFirma2lub8* EksporterTow() const;
    void SetEksporterTow(TSADFirma2lub8* firma);
    void DopiszDaneAIS(const TSADDanePozycjaAIS& daneAIS);  // adds its amounts to the securities that match
};

class TSADDefIgnSrodki : public TObiekt {
    KLASA(TSADDefIgnSrodki, TObiekt);
    POLE(0, KodTypuSrodka, TPoleString);
    POLE(1, NazwaTypuSrodka, TPoleString, .zapisywane = false);
    POLE(2, Ignoruj, TPoleBoolean);
};

class TSADListaDefIgnSrodki : public TListaTyp<TSADDefIgnSrodki> {
    LISTA(TSADListaDefIgnSrodki);
};
