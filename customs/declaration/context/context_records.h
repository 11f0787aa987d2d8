// The records that stand in the context of a declaration.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"

// One fee code, such as A00, with its one-character method of payment. The code is the key of
// TSADListaDefMP.
class TSADDefMP : public TObiekt {
    KLASA(TSADDefMP, TObiekt);
    POLE(0, KodOplaty, TPoleString, .rozmiar = 3);
    POLE(1, DefMP, TPoleString, .rozmiar = 1);
};

// The default methods of payment, in the order of the fee codes.
class TSADListaDefMP : public TListaTyp<TSADDefMP> {
    LISTA(TSADListaDefMP);

    QString GetMP(const QString& typOplaty) const;  // empty without an entry
    // Replaces the value of a code already listed and otherwise adds an entry, so the caller need
    // not check first.
    void SetMP(const QString& typOplaty, const QString& wartosc);
};

class TSADOpcjeObliczen : public TObiekt {
    KLASA(TSADOpcjeObliczen, TObiekt);
    POLE(0, DoliczAkcDoVAT, TPoleBoolean);
    POLE(1, KalkulujZabezp, TPoleBoolean);
    POLE(2, ZaokrRozDo10gr, TPoleBoolean);
    // Marked as not saved, unlike the three options above it, so code that reads a stored record
    // must not count on it.
    POLE(3, NalezCelne, TPoleBoolean, .zapisywane = false);
};

class TSADDaneKarty3 : public TObiekt {
    KLASA(TSADDaneKarty3, TObiekt);
    POLE(0, Odebrano, TPoleBoolean);
    POLE(1, DataOdbioru, TPoleDateTime);
    POLE(2, KtoOdebral, TPoleString, .rozmiar = 20);
};

class TSADMiejsceSkladowania : public TObiekt {
    KLASA(TSADMiejsceSkladowania, TObiekt);
    POLE(0, TypMiejsca, TPoleByte);
    POLE(1, DaneMiejsca, TPoleString, .rozmiar = 35);
};

class TSADDaneECS : public TObiekt {
    KLASA(TSADDaneECS, TObiekt);
    POLE(0, SpecyfOkolicz, TPoleString, .rozmiar = 1);
    POLE(1, TowarNiebezp, TPoleString, .rozmiar = 4);
    POLE(2, CRNZgloszenia, TPoleString, .rozmiar = 70);
    POLE(3, Skladowanie, TPoleBoolean);
    POLE(4, drukEAD, TPoleByte);
    // A nested record rather than a plain value, as is Przedstawiajacy below. It has fields of its
    // own and is reached through this record.
    PODOBIEKT(5, MiejsceSkladow, TSADMiejsceSkladowania);
    POLE(6, TranzytPoWywozie, TPoleBoolean);
    PODOBIEKT(7, Przedstawiajacy, TSADFirma2lub8);
    POLE(8, UCPrzedstawienia, TPoleString, .rozmiar = 8);
    POLE(9, OdprawaScentr, TPoleBoolean);
    POLE(10, drukSRD, TPoleByte);
    POLE(11, WnioskTerminPrzedlStatWsp, TPoleDate);
    POLE(12, UzasadnWnioskPrzedlStatWsp, TPoleString, .rozmiar = 512);
    POLE(13, EksportujMasyBruttoPoz, TPoleBoolean);
};

// These fields are bytes and not booleans, so a reader must not assume that they hold just yes or
// no.
class TSADWyslaneKom : public TObiekt {
    KLASA(TSADWyslaneKom, TObiekt);
    POLE(0, IE529, TPoleByte);
    POLE(1, IE599, TPoleByte);
    POLE(2, EAD, TPoleByte);
    POLE(3, Importowe, TPoleByte);
    POLE(4, POD, TPoleByte);
    POLE(5, PZC, TPoleByte);
    POLE(6, ImpWpis, TPoleByte);
    POLE(7, EksWpis, TPoleByte);
    POLE(8, IE29, TPoleByte);
    POLE(9, IE09, TPoleByte);
    POLE(10, TDT, TPoleByte);
    POLE(11, TranzWpis, TPoleByte);
    POLE(12, IE509, TPoleByte);
    POLE(13, Zwolnione, TPoleByte);
    POLE(14, Uniewaznienie, TPoleByte);
    POLE(15, ZC291, TPoleByte);
    POLE(16, ZC299, TPoleByte);
};

// Holds a stored answer that can differ from a computed one: in the tests Wymaga is set to false,
// yet CzySADWymagaPWD(true) still answers true.
class TSADWymaganiePWD : public TObiekt {
    KLASA(TSADWymaganiePWD, TObiekt);
    POLE(0, Wymaga, TPoleBoolean);
    POLE(1, TypWymogu, TPoleByte);
    POLE(2, NrPozwol, TPoleString);
};

class TSADDaneNCTS : public TObiekt {
    KLASA(TSADDaneNCTS, TObiekt);
    POLE(0, DataPrzedstawienia, TPoleDateTime, .etykieta = u"Data przedstawienia");
};

// The numbers in POLE and PODOBIEKT are also how callers address the fields. The tests fill 0, 1
// and 5 by number, so renumbering would send their values elsewhere.
class TDaneAIS : public TObiekt {
    KLASA(TDaneAIS, TObiekt);
    POLE(0, EmailPosiadPozwoleniaNaSkladCelny, TPoleString, .rozmiar = 35);
    POLE(1, EmailProwadzacegoOndrav, TPoleString, .rozmiar = 35);
    POLE(2, NrRefPrzesylki, TPoleString, .rozmiar = 35);
    POLE(3, UCPrzedstawieniaTowaru, TPoleString, .rozmiar = 8);
    PODOBIEKT(4, OdniesieniaPodatkowe, TListaSADOdniesieniePodatkowe);
    // Has room for 70 characters, twice that of the two other addresses, though all three go
    // through the same check.
    POLE(5, EmailOperatoraPocztowegoLubEkspresowego, TPoleString, .rozmiar = 70);

    // True means that nothing was added. Empty addresses count as good, and lines already in bledy
    // are kept.
    bool PoprawneDane(TStringList& bledy) const;  // adds a line for each bad e-mail address
};

// What the editor of a context's twelve statements about its goods is given.
class TFlagiTowaryNieSa : public TObiekt {
    KLASA(TFlagiTowaryNieSa, TObiekt);
    // A reference to a context that lives elsewhere, not a nested record. The tests point it at a
    // local variable, so the context must outlive its use here.
    POLE_REF(0, RefP1Kontekst, TSADKontekst);

    TSADKontekst* P1Kontekst() const;
    void SetP1Kontekst(TSADKontekst* kontekst);
    // Asks whether all the statements equal ustawione. A mixed set gives false for both values, so
    // a false answer to one question does not mean a true answer to the other.
    bool WszystkieSa(bool ustawione) const;
};
