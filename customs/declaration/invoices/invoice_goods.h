// The goods on an invoice.
#pragma once

#include "base/core/text_cuts.h"
#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"

class IUslugiJednostekZwyczajowych;
struct TZmianyWszedzie;

using TFunTowaru = std::function<bool(TSADTowarFakt& towar)>;

// The additional field in which a good remembers corrections, as grouping/manual_entries.h tells.
constexpr QStringView PoleKorektWPozycji = u"KorektyWPozycji";

class TSADTowarFakt : public TObiekt {
    KLASA(TSADTowarFakt, TObiekt);
    POLE(0, NrPozNaFakt, TPoleInteger);
    POLE(1, KodCNTow, TPoleString, .rozmiar = 8);
    POLE(2, KodTaricTow, TPoleString, .rozmiar = 2);
    POLE(3, KodDodUE1, TPoleString, .rozmiar = 4);
    POLE(4, KodDodUE2, TPoleString, .rozmiar = 4);
    POLE(5, KodDodPL1, TPoleString, .rozmiar = 4);
    POLE(6, KodDodPL2, TPoleString, .rozmiar = 4);
    POLE(7, WyroznikTow, TPoleInteger);
    POLE(8, BylyZmiany, TPoleBoolean);
    using TObiekt::SetBylyZmiany;  // with a number it is the hook, with a bool the setter of the field
    POLE(9, NazwaPolska, TPoleString, .rozmiar = 104);
    POLE(10, NazwaObca, TPoleString, .rozmiar = 50);
    PODOBIEKT(11, DodOpis, TPoleStrList);
    POLE(12, SymbolTow, TPoleString, .rozmiar = 60);
    POLE(13, IloscTow, TPoleDouble);
    POLE(14, IloscUzupTow, TPoleDouble);
    POLE(15, IloscWgPozw, TPoleDouble);
    POLE(16, JednMiary, TPoleString, .rozmiar = 50, .etykieta = u"Jednostka miary");
    POLE(17, JednUzup, TPoleString, .rozmiar = 50);
    POLE(18, JednWgPozw, TPoleString, .rozmiar = 3);
    POLE(19, WartoscTow, TPoleDouble, .etykieta = u"Wartość");
    POLE(20, InneKosztyTow, TPoleDouble);
    POLE(21, PreferTow, TPoleString, .rozmiar = 3);
    POLE(22, KrajPochTow, TPoleString, .rozmiar = 2);
    POLE(23, MasaNettoTow, TPoleDouble);
    POLE(24, MasaBruttoTow, TPoleDouble);
    POLE(25, LiczbaOpakTow, TPoleInteger);
    POLE(26, RodzajOpakTow, TPoleString, .rozmiar = 2);
    POLE(27, ZnakiOpakTow, TPoleString, .rozmiar = 42);
    POLE_REF(28, RefPozSADuTow, TSADPozycjaSADu);
    PODOBIEKT(29, KorektyTow, TSADListaKorekt);
    PODOBIEKT(30, DokumTow, TSADListaDokumPola44);
    PODOBIEKT(31, DokumTowWPT, TSADListaDokWymagWPT);
    PODOBIEKT(32, DokumPoprz, TSADListaDokumPoprz);
    PODOBIEKT(33, DokPoprzWPT, TSADListaDokPoprzWPT);
    PODOBIEKT(34, InfoDodTow, TSADListaInfoDod);
    PODOBIEKT(35, InfoDodWPTTow, TSADListaInfoDodWPT);
    POLE(36, NrKontenera, TPoleString, .rozmiar = 17);
    POLE(37, P1c, TPoleString, .rozmiar = 4);
    POLE(38, JestSamochodem, TPoleBoolean);
    PODOBIEKT(39, DaneSamochodu, TSADDaneSamoch);
    POLE(40, SurowceWCenie, TPoleDouble);
    PODOBIEKT(41, PolaDodTow, TListaPolDod);
    POLE(42, KontekstEdycji, TPoleInteger);
    POLE(43, IDTowaruSkladu, TPoleInteger);
    POLE(44, MatPowierzTow, TPoleDouble);
    POLE(45, ObjetoscTow, TPoleDouble);
    POLE(46, KodReceptury, TPoleString, .rozmiar = 34);
    POLE(47, Niepochodzacy, TPoleBoolean);
    POLE(48, CRNTow, TPoleString, .rozmiar = 70);
    POLE(49, TowNiebezp, TPoleString, .rozmiar = 4);
    PODOBIEKT(50, Wagony, TSADListaWagonow);
    POLE(51, Militarny, TPoleBoolean);
    POLE(52, KodPaskowy, TPoleString);
    POLE(53, TypKoduPaskowego, TPoleSmallint);
    PODOBIEKT(54, DaneOplatTow, TSADDaneOplat, .zapisywane = false);
    PODOBIEKT(55, OpisyObceTow, TListaOpisowTow);
    POLE(56, MetWartoscTow, TPoleString, .rozmiar = 1);
    PODOBIEKT(57, DaneMilitarneTow, TDaneMilitarne);
    PODOBIEKT(58, PartieProd, TListaPartiiProd, .etykieta = u"Partie produkcyjne");
    POLE_REF(59, RefDaneTymcz, TObiekt);
    PODOBIEKT(60, IlosciTowaru, TSADListaIloscTow);
    POLE(61, NrPartii, TPoleString, .rozmiar = 20);
    POLE(62, KorektyTowOpisTekst, TPoleString);
    PODOBIEKT(63, DaneAIS, TSADDaneTowarAIS);
    PODOBIEKT(64, KorektyDoDrukuTow, TSADListaKorekt, .zapisywane = false);
    PODOBIEKT(65, OdniesPodatTow, TListaSADOdniesieniePodatkowe);
    PODOBIEKT(66, StawkaKwotaVAT, TStawkaKwotaVAT);
    POLE(67, WartoscTowWPLN, TPoleDouble, .zapisywane = false);
    POLE(68, GUID, TPoleString, .rozmiar = 22);
    POLE(69, KodDodUE3, TPoleString, .rozmiar = 4);
    POLE(70, KodDodPL3, TPoleString);

    TSADFaktura* FakturaTow() const;  // none outside of an invoice
    QString KodCNTaric() const { return KodCNTow() + KodTaricTow(); }
    void SetKodCNTaric(const QString& kod);
    void ZerujKodyDodatkowe();

    bool SaDaneOpakDlaSAD(bool& jestLiczbaOpak) const;  // it has a number of packages, or comes in bulk
    bool MaOpakMasowe() const;
    bool MaKrajPoch(const TStringList& kraje) const;  // "BRAK" as the first of them stands for no country
    bool OplataObejmujeTowar(const TSADRozbicie& oplata) const;
    bool SaOdniesPodatIOSS() const;

    // ---- Entries that stand everywhere. These answer whether the list has changed, and then set BylyZmiany.
    bool ZapiszZmianyDokumTow(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyDokTowWPT(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyDokPoprz(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyDokPoprzWPT(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyInfoDod(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyInfoDodWPT(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyWagonow(const TZmianyWszedzie& zmiany);
    bool ZapiszZmianyOdniesPodat(const TZmianyWszedzie& zmiany);

    // ---- VAT, in whole zlotys. False means that a rate is missing. An empty `waluta` means that of the invoice.
    bool WyznaczPodstaweVAT(TSADListaKursowWalut* kursy, bool tylkoGdyBrak = false, const QString& waluta = {});
    void WyznaczKwoteVAT();
    bool WyznaczPodstaweIKwoteVAT(TSADListaKursowWalut* kursy);

    // ---- Quantities in the units of customs.
    // An unknown unit gives false, its own name in the usual spelling, and the factor 1.
    static bool DajJednSADwgZwycz(
        QString& jednSAD, double& przelicznik, const QString& jednZwycz, IUslugiJednostekZwyczajowych* uslugi);
    QString DajJednWgPozw(IUslugiJednostekZwyczajowych* uslugi, TJednZwycz* jednostka = nullptr) const;
    bool WyznaczIloscWgPozw(IUslugiJednostekZwyczajowych* uslugi, bool tylkoGdyBrak);  // whether anything changed
    // Writes the unit and the quantity of this good into the document, and answers whether a unit was found.
    // They may come from the good's only document with the code `wezZKodu`. No `uslugi` means the host's.
    bool PrzepiszIloscDoDokWymag(TSADDokumPola44& dokument, int precyzja, IUslugiJednostekZwyczajowych* uslugi,
        const QString& wezZKodu = {}) const;
    // Converts the quantity into the supplementary unit, unless that quantity was entered. What was converted before
    // is made anew: PolaDodTow remembers it, so that it is not taken for an entered one.
    void WyznaczIloscUzup(IUslugiJednostekZwyczajowych* uslugi);
    // None when it cannot be converted. An empty unit is the same as any.
    static std::optional<double> PrzeliczIloscUzup(
        double ilosc, const QString& zJednostki, const QString& naJednostke, IUslugiJednostekZwyczajowych* uslugi);
    void WpiszDokWymZIloscia(const TSADDokumPola44& dokument, int precyzja, IUslugiJednostekZwyczajowych* uslugi);
    // Computes the quantity by the permit anew, and those in the good's own permits. Here too the entered ones stay.
    void OdswiezIlosciPozwolen(IUslugiJednostekZwyczajowych* uslugi);
    void ZerujPolaDod();  // but for those in which the program remembers something
};

class TSADListaTowarowFakt : public TListaTyp<TSADTowarFakt> {
    LISTA(TSADListaTowarowFakt);

    QString KodCNTowarow() const;  // the CN and TARIC code that all share; "*" when they differ
    bool ZrenumerujTowary(int odTowaru, bool zaznaczZmiany);                 // whether any number changed
    void DodajMasyTowarow(double& netto, double& brutto, bool zeruj) const;  // a net mass stands in for a gross one
    TQVFunResult SaOdniesPodatkowe() const;  // tfrUnknown when only some have them, or when there are no goods
    bool SaOdniesPodatIOSS() const;
    TZnalezione DajTowarWgFunc(const TFunTowaru& warunek) const;  // the first one
};

class TSADListaRefTowFakt : public TListaTyp<TSADTowarFakt, TListaRefObiektow> {
    LISTA(TSADListaRefTowFakt);

    // One that goes away marks another as changed, so that the next grouping refreshes their position.
    void ZerujRefDo(TObiektBazowy& obiekt) override;
};

class TSADListaWskTowFakt : public TListaTyp<TSADTowarFakt, TListaWskObiektow> {
    LISTA(TSADListaWskTowFakt);
};

class TSADDaneTowarAIS : public TObiekt {
    KLASA(TSADDaneTowarAIS, TObiekt);
    POLE(0, DataDoKalkulacji1, TPoleDate);
    POLE(1, DataDoKalkulacji2, TPoleDate);
    POLE(2, KodKrajuPrzeznaczenia, TPoleString, .rozmiar = 2);
    POLE(3, RegionKrajuPrzeznaczenia, TPoleString, .rozmiar = 2);
    POLE(4, KodKrajuWysylki, TPoleString, .rozmiar = 2);
};

class TPartiaProd : public TObiekt {
    KLASA(TPartiaProd, TObiekt);
    POLE(0, Nr, TPoleString, .etykieta = u"Numer");
    POLE(1, DataPrzydSpoz, TPoleDate, .etykieta = u"Data przydatności do spożycia");

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

class TListaPartiiProd : public TListaTyp<TPartiaProd> {
    LISTA(TListaPartiiProd);
};

// ---- Rules that goods share with positions.
bool JestWsrodKrajowPoch(const QString& kraj, const TStringList& kraje);
bool OplataObejmujeKorekty(const TSADRozbicie& oplata, const TSADListaKorekt& korekty);
const TSADDokumPola44* JedynyDokumentOKodzie(const TSADListaDokumPola44& dokumenty, QStringView kod);  // or none
