// Duties and taxes of box 47, with the tariff measures behind them.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/value_lists.h"
#include "base/text/text_queries.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/small_records.h"

class TSADOplataPola47 : public TSADOplataBaz {
    KLASA(TSADOplataPola47, TSADOplataBaz);
    POLE(5, DoPodstVAT, TPoleBoolean);
    PODOBIEKT(6, SrodekTar, TSADSrodekTar);
    POLE(7, OpisTypu, TPoleString, .zapisywane = false);
    POLE(8, NrEdytPola, TPoleSmallint, .zapisywane = false);
    POLE(9, Automatycznie, TPoleBoolean);
    POLE(10, Wyrazenie, TPoleString, .zapisywane = false);
    POLE(11, KwotaSur, TPoleDouble);
    POLE(12, UkryjStawke, TPoleBoolean);
    PODOBIEKT(13, OIDySrodkowI3, TPoleInt64List);
    PODOBIEKT(14, NrWyrDlaOIDI3, TPoleIntList);
    PODOBIEKT(15, IlosciTowarow, TListaRefSADIloscTow);

    static bool TypDoPodstVAT(QStringView typ);  // for these the field DoPodstVAT decides
    // Takes as much of that duty off its amount as it can, and leaves the rest for the next line.
    void OdejmijCloZaSurowce(double& cloZaSurowce, TDateTime dataObliczen);
    // While the values of the position lack an exchange rate there is no base, and no amount that follows from it.
    void WpiszPodstawe(const TSADPozycjaSADu& pozycja, double podstawa);
    bool WyliczKwote(TDateTime dataObliczen);  // in whole zlotys; false, with nothing changed, without a rate or a base
    bool BrakKwoty() const;                    // it ought to have been computed, but could not
};

// Duties first, then excise, VAT and the rest.
class TSADListaOplatPola47 : public TListaTyp<TSADOplataPola47, TSADListaOplatBaz> {
    LISTA(TSADListaOplatPola47);

    int IleOplat() const { return GetIleObiektow(); }
    void PosortujOplaty();

    // ---- The sums that enter later bases; the answers tell whether there is such a line. With `koryguj` the lines
    // that are not the tariff's get their bases and amounts anew. `dataObliczen` changes nothing so far.
    bool SaOplatyCla(
        const TSADPozycjaSADu& pozSADu, double& suma, bool koryguj, bool pominTypuM, TDateTime dataObliczen = {});
    bool SaOplatyAkcyzy(const TSADPozycjaSADu& pozSADu, double& suma, bool koryguj, double cla, bool pominTypuM,
        TDateTime dataObliczen = {});
    void PrzeniesKwotySur(bool doPolaKwota);  // of the duties, between Kwota and KwotaSur

    // ---- Amounts. The first two leave out lines without a method of payment, and those with "Z".
    double SumaOplat() const;
    bool ZnaneKwoty() const;  // whether that sum takes in all that it should
    double SumaOplatExt(TTeksty ignTypOpl, bool rowniezOplL) const;
    double DajKwoteDlaTypu(QStringView typ) const;     // of all such lines
    double DajPodstaweDlaTypu(QStringView typ) const;  // these two of the first one
    bool DajStawkeDlaTypu(QStringView typ, double& stawka, bool& stawkaSpecyficzna) const;

    // ---- Searching from the beginning.
    TZnalezione JestOplata(QStringView typ) const;
    bool JestOplata(QStringView typ, QStringView mp) const;
    bool JestOplata(QStringView typ, TTeksty mp) const;
    bool SaPodwojneOplaty() const;  // of the same type and rate
    bool WszystkieMPWsrod(TTeksty metPlatnosci) const;
    bool WszystkieMPWsrod(TTeksty typyOplat, TTeksty metPlatnosci) const;
    bool ZadnaMPWsrod(TTeksty typyOplat, TTeksty metPlatnosci) const;
    bool SaRozneMP(TTeksty typyOplat) const;

    // ---- Texts from the host.
    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);
    void WyznaczWyrazenia();
};

class TSADSrodekTar : public TObiekt {
    KLASA(TSADSrodekTar, TObiekt);
    POLE(0, TypSrodka, TPoleString, .rozmiar = 3);
    PODOBIEKT(1, KompWyrStawek, TSADListaKompWyrStawki);
};

class TSADKompWyrStawki : public TObiekt {
    KLASA(TSADKompWyrStawki, TObiekt);
    POLE(0, KodOper, TPoleString, .rozmiar = 2);
    POLE(1, LiczbaIlosc, TPoleDouble);
    POLE(2, JednMiary, TPoleString, .rozmiar = 3);
    POLE(3, JednMonet, TPoleString, .rozmiar = 3);
    POLE(4, KwalJednMiary, TPoleString, .rozmiar = 1);
};

class TSADListaKompWyrStawki : public TListaTyp<TSADKompWyrStawki> {
    LISTA(TSADListaKompWyrStawki);
};
