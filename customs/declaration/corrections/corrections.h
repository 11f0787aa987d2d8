// Corrections of the value, their splits over positions, and transport invoices.
#pragma once

#include "base/model/lists/lists.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/amount_splitter.h"
#include <optional>

class ISlowniki;

enum TKtoreKorekty { kkWszystkie, kkTylkoTransp, kkTylkoInne };  // by JestKosztemH7

class TSADKorektaBazowa : public TObiekt {
    KLASA(TSADKorektaBazowa, TObiekt);
    POLE(0, KodKorekty, TPoleString, .rozmiar = 5);
    POLE(1, WalutaKorekty, TPoleString, .rozmiar = 3);
    POLE(2, RozbijWg, TPoleSmallint);

    // RozbijWg holds the numbers of TTypRozbicia. Setting wgNieznany puts the kind aside by making it negative.
    static TTypRozbicia DajTypWgRodzRozbicia(int rozbijWg);
    TTypRozbicia TypRozbicia() const { return DajTypWgRodzRozbicia(RozbijWg()); }
    void SetTypRozbicia(TTypRozbicia typ);

    bool TenSamKod(const TSADKorektaBazowa& inna) const {  // and currency
        return KodKorekty() == inna.KodKorekty() && WalutaKorekty() == inna.WalutaKorekty();
    }
};

// By what the corrections of an invoice were split: an entry for each code and currency, in their order.
class TListaSADKorektaBazowa : public TListaTyp<TSADKorektaBazowa> {
    LISTA(TListaSADKorektaBazowa);

    TSADKorektaBazowa* DajTypRozbiciaDla(const TSADKorektaBazowa& korekta) const;
    TTypRozbicia TypRozbiciaKorekty(const TSADKorektaBazowa& korekta) const;  // wgNieznany without an entry
    void SetTypRozbiciaKorekty(const TSADKorektaBazowa& korekta, TTypRozbicia typ);
};

// An amount that changes the value of goods. It is positive: the code gives the sign.
class TSADKorekta : public TSADKorektaBazowa {
    KLASA(TSADKorekta, TSADKorektaBazowa);
    POLE(3, WartKorekty, TPoleDouble);
    POLE(4, KorWgFakt, TPoleBoolean);
    POLE(5, OpisKodu, TPoleString, .zapisywane = false);
    PODOBIEKT(6, PolaDodKor, TListaPolDod);
    POLE_REF(7, RefKorZbiorcza, TSADRozbicie);
    POLE(8, IleObejmuje, TPoleInteger, .zapisywane = false);

    TSADRozbicie* KorektaZbiorcza() const;  // the split that this is a share of
    void SetKorektaZbiorcza(TSADRozbicie* rozbicie);
    bool ZachowajRozbicie() const;
    virtual TSADFakturaTransp* MaFaktureTransp() const;

    // ---- What the code means.
    bool KorektaBanderol() const;
    bool KorektaDoAkc() const;
    bool KorektaDoVAT() const;
    bool JestKosztemTransp() const;
    bool JestKosztemH7() const { return JestKosztemTransp() || KorektaDoVAT(); }
    bool KorektaTypuEksport() const;
    char16_t ZnakKorekty() const;  // '+', '-', or a blank for what does not change the value

    QString OpisTekstowy() const override;
    void DodajWartosc(double wartosc);  // and counts it in IleObejmuje
    void WypelnijWgKorektyZbiorczej(TSADRozbicie& rozbicie, double wartosc);
    void WczytajBrakujacyOpis(const TObiektBazowy* sad, ISlowniki* slowniki);
};

// Ordered by code, currency, KorWgFakt and split.
class TSADListaKorekt : public TListaTyp<TSADKorekta> {
    LISTA(TSADListaKorekt);

    QString OpisTekstowy() const override;
    QString LegendaKorekt();
    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr, ISlowniki* slowniki = nullptr);

    // ---- Searching.
    TZnalezione JestKorektaOKodzie(const QString& kod) const;
    TZnalezione JestKorektaOKodzieIWalucie(const QString& kod, const QString& waluta) const;
    virtual TZnalezione JestTakaKorekta(const TSADKorekta& korekta) const;
    TZnalezione JestTakaKorekta(
        const QString& kod, const QString& waluta, bool korWgFakt, const TSADRozbicie* rozbicie) const;
    bool SaKorektyReczne() const;
    bool SaKorektyOKodach(TTeksty kody) const;
    bool SaZbedneKorekty(bool eksport, QString* przyklad = nullptr) const;  // such as belong to the other direction
    int IleFakturDoPola44(bool tranzyt, TTeksty pomijaneKody = {}) const;

    // ---- Changing. An amount is added to an equal correction where there is one.
    TSADKorekta* DodajNowaKorekte(const QString& kod, const QString& waluta, double wartosc, bool korWgFakt = false,
        TSADRozbicie* rozbicie = nullptr, bool tylkoDodatnia = false);
    TSADKorekta& DodajKorekteZbiorcza(TSADRozbicie& rozbicie, double wartosc);  // always a new one
    void DodajKorektyZFakt(const TSADListaKorekt& korekty);
    void DodajKorektyUzup(const TSADListaKorekt& korekty);  // which are in PLN
    void UsunZbedneKorekty(bool eksport);
    bool UsunKorektyOKodach(TTeksty kody);
    void PosortujKorekty();
    static void KopiujSortowanePola(const TSADKorekta& skad, TSADKorekta& dokad);

    // ---- Sums. No `kursy` means those of the declaration. False or none: a rate is missing.
    double DajSumeKorektWWalucieOryg(bool doliczKorektyVAT, TKtoreKorekty ktore = kkWszystkie) const;
    bool DajSumeKorektPLN(
        double& suma, TSADListaKursowWalut* kursy, bool doliczKorektyVAT, TKtoreKorekty ktore = kkWszystkie) const;
    // Of the corrections as they are printed, with those to VAT.
    bool DajSumeKorektPLNDoObliczen(double& suma, TSADListaKursowWalut* kursy, TKtoreKorekty ktore = kkWszystkie) const;
    bool TworzKorektyDoDruku(
        const TSADListaKorekt& zrodlo, TSADListaKursowWalut* kursy);  // one rounded amount in PLN for each code
    bool DodajWartoscKorektyPLN(
        double poczatkowa, double& suma, const TSADKorekta& korekta, TSADListaKursowWalut* kursy) const;

    // Of one code. Outside of a declaration they are 0.
    std::optional<double> DajSumeWPLN(const QString& kod) const;
    std::optional<double> DajSumeWWalSADu(const QString& kod) const;
    std::optional<double> DajSumeMatPowPLN() const { return DajSumeWPLN(u"MP"_s); }
};

class TSADListaRefKorekt : public TListaTyp<TSADKorekta, TListaRefObiektow> {
    LISTA(TSADListaRefKorekt);

    void WpiszKorekte(
        TSADKorekta& korekta, int pozycja, TSADKorekta& wypelniacz);  // the filler takes the gaps before it
};

// An amount entered once for many goods. Each of them holds its share as a correction that refers to this one.
class TSADRozbicie : public TSADKorekta {
    KLASA(TSADRozbicie, TSADKorekta);
    PODOBIEKT(9, KorektySkojarzone, TSADListaRefKorekt, .zapisywane = false);
    POLE(10, Agregowana, TPoleBoolean);
    POLE(11, RozbitoWgKraju, TPoleString);
    POLE_REF(12, RefFakturaTransp, TSADFakturaTransp);
    POLE(13, Czesciowe, TPoleBoolean);

    TSADFakturaTransp* FakturaTransp() const;
    void SetFakturaTransp(TSADFakturaTransp* faktura);
    TSADFakturaTransp* MaFaktureTransp() const override;
    QString OpisTekstowy() const override;
    void ObliczIWpiszSumeKorekt();
};

class TSADListaRozbic : public TListaTyp<TSADRozbicie, TSADListaKorekt> {
    LISTA(TSADListaRozbic);

    // Splits of one code and currency differ in their transport invoices.
    using TSADListaKorekt::JestTakaKorekta;
    TZnalezione JestTakaKorekta(const TSADKorekta& korekta) const override;
    TZnalezione JestTakaKorekta(const TSADKorekta& korekta, bool agregowana) const;
};

class TSADListaWskSADRozbicie : public TListaTyp<TSADRozbicie, TListaWskObiektow> {
    LISTA(TSADListaWskSADRozbicie);

    // Takes in the kept splits that goods have a share of, once each. No `rodzaje` (of RozbijWg) means all.
    void WyznaczKorZbiorczeDoOdswiez(const TSADTowarFakt& towar, TTablica<int> rodzaje = {});
    void WyznaczKorZbiorczeDoOdswiez(const TSADFaktura& faktura, TTablica<int> rodzaje = {});
};

class TSADFakturaTransp : public TObiekt {
    KLASA(TSADFakturaTransp, TObiekt);
    POLE(0, NrFaktury, TPoleString, .rozmiar = 40);
    PODOBIEKT(1, Przewoznik, TFirma);
    POLE(2, KodDokWym, TPoleString);
    POLE(3, KodDokWPT, TPoleString);

    QString OpisTekstowy() const override;
};

// Ordered by number and carrier's name.
class TSADListaFakturTransp : public TListaTyp<TSADFakturaTransp> {
    LISTA(TSADListaFakturTransp);

    TZnalezione JestFakturaTransp(const QString& nrFaktury, const QString& nazwaPrzewoznika) const;
    void PosortujFakturyTransp();
    bool UsunFakturyOKodach(TTeksty kody, bool wpt);
};
