// What the import systems know of a set, and the guarantees of a position.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/everywhere.h"

// Data of one set that UstawStatusCLNT and the message states read and write through DaneCeliny().
// Its field numbers end at 22, and TStatusCelnyAIS continues from 23, so a field added here would
// collide with the derived class unless that is renumbered.
class TSADZestawCeliny : public TObiekt {
    KLASA(TSADZestawCeliny, TObiekt);
    POLE(0, VizovoNrSADu, TPoleString, .rozmiar = 22);
    POLE(1, VizovoID, TPoleString, .rozmiar = 30);
    POLE(2, VizovoOGL, TPoleString, .rozmiar = 30);
    POLE(3, VizovoDTO, TPoleString, .rozmiar = 30);
    POLE(4, VizovoNrPowiad, TPoleString, .rozmiar = 30);
    POLE(5, VizovoDataPowiad, TPoleDateTime);
    POLE(6, VizovoDataPotwier, TPoleDateTime);
    POLE(7, StatusSADu, TPoleSmallint);
    POLE(8, StatusWysylki, TPoleSmallint);
    POLE(9, NrWyslanegoSprost, TPoleInteger);
    POLE(10, StatusPWD, TPoleSmallint);
    POLE(11, StatusWysylkiPWD, TPoleSmallint);
    PODOBIEKT(12, DaneTRO, TDaneTRO);
    POLE(13, LoginWysylki, TPoleString);
    // The only field of this class kept out of what is saved; the login and its type are saved.
    POLE(14, HasloWysylki, TPoleString, .zapisywane = false);
    POLE(15, TypLoginWysylki, TPoleByte);
    POLE(16, WczytanoPOD, TPoleBoolean);
    POLE(17, WczytanoPZC, TPoleBoolean);
    POLE(18, DataOtrzymPZC, TPoleDateTime);
    PODOBIEKT(19, StatusWyslKomImp, TStatusWyslaniaKomImp);
    // Takes 0 for not sent, 1 for sent and 2 for failed. Having no value differs from 0: such a
    // set is passed over when the common state is counted.
    POLE(20, StatusCLNT, TPoleByte);
    // The time after which a status of 0 becomes a failure. While it is empty, the status does not
    // expire.
    POLE(21, StatusCLNTCzas, TPoleDateTime);
    POLE(22, WczytanoPZC1Raz, TPoleBoolean);

    QString DajSkrotVizovoOGL() const;  // "OGL/1/2" gives "OG12"
    static int DajStatDokZLink(bool wczytano) { return wczytano ? 1 : 0; }
    // Only answers the question; UstawStatusCLNT is what then stores the failure.
    bool CzyPrzeterminCLNT(TDateTime czas) const;
};

class TListaSADZestawCeliny : public TListaTyp<TSADZestawCeliny> {
    LISTA(TListaSADZestawCeliny);
};

// One byte for each group of messages, with the states of TStanRozeslania. The fields are reached
// by number from the PolaRozeslania table, so a new flag needs a row there as well to be counted
// into the declaration.
class TStatusWyslaniaKomImp : public TObiekt {
    KLASA(TStatusWyslaniaKomImp, TObiekt);
    POLE(0, WyslanyImp, TPoleByte);
    POLE(1, WyslanyPOD, TPoleByte);
    POLE(2, WyslanyPZC, TPoleByte);
    POLE(3, WyslanyWpisImp, TPoleByte);

    // Whether `zmiany` differs at all. `kom` tells it of the flags of POD and PZC, `wpis` of that of the register
    // entry.
    bool ZmianyFlagWyslany(bool& kom, bool& wpis, const TStatusWyslaniaKomImp& zmiany) const;
};

// Extends the import data, so its numbers go on after the inherited ones and must not repeat any
// of them.
class TStatusCelnyAIS : public TSADZestawCeliny {
    KLASA(TStatusCelnyAIS, TSADZestawCeliny);
    POLE(23, StanAIS, TPoleInteger);
    POLE(24, StanKontyngentu, TPoleInteger);
    POLE(25, StanZabezpiecz, TPoleInteger);
    POLE(26, StatusAIS, TPoleInteger);
    POLE(27, StanICSAIS, TPoleInteger);
    POLE(28, OplatyZPODKompletne, TPoleBoolean);
    POLE(29, OplatyZPZCKompletne, TPoleBoolean);
};

// Numbered on from the class above for the same reason, 30 following 29.
class TStatusCelnyZestawuAIS : public TStatusCelnyAIS {
    KLASA(TStatusCelnyZestawuAIS, TStatusCelnyAIS);
    POLE(30, MRNAIS, TPoleString);
    POLE(31, NrUPOZgl, TPoleString);
    POLE(32, StanAISMieszany, TPoleBoolean);
    POLE(33, MRZZawOPrzybyciu, TPoleString);
    // Holds the flags for messages that go through AIS, apart from the inherited StatusWyslKomImp.
    // With PUESC the release and the register entry are kept here instead of there.
    PODOBIEKT(34, StatusWyslaniaPowAIS, TStatusWyslaniaPowAIS);
};

class TStatusWyslaniaPowAIS : public TObiekt {
    KLASA(TStatusWyslaniaPowAIS, TObiekt);
    POLE(0, WyslanyZwol, TPoleByte);
    POLE(1, WyslanyUniew, TPoleByte);
    // Serves both the plain and the H7 kind of the message, and so does the ZC299 flag below.
    POLE(2, WyslanyZC291, TPoleByte);
    POLE(3, WyslanyZC299, TPoleByte);
    POLE(4, WyslanyWpisAIS, TPoleByte);

    // Whether `zmiany` differs at all. `kom` tells it of the flags of ZC291 and ZC299, `wpis` of that of the register
    // entry.
    bool ZmianyFlagWyslany(bool& kom, bool& wpis, const TStatusWyslaniaPowAIS& zmiany) const;
};

// A guarantee is recognised by its access code, TIN, GRN and other kind. The amount may differ
// between two entries for the same guarantee.
class TZabezpieczeniePozycjaAIS : public TObiekt {
    KLASA(TZabezpieczeniePozycjaAIS, TObiekt);
    POLE(0, KodDostepu, TPoleString, .rozmiar = 4);
    POLE(1, TIN, TPoleString, .rozmiar = 17);
    POLE(2, GRN, TPoleString, .rozmiar = 24);
    POLE(3, InnyRodzajZabezp, TPoleString, .rozmiar = 35);
    POLE(4, Kwota, TPoleDouble);
    // Works together with Wszedzie: when that field changes, SetBylyZmiany has this number
    // assigned.
    POLE(5, IDDokum, TPoleInteger);
    POLE(6, Wszedzie, TPoleBoolean);

    bool ZgodneZ(const TZabezpieczeniePozycjaAIS& inne) const;  // the same guarantee, of any amount
    QString TrescDlaPolaSAD() const;
    void SetBylyZmiany(int nrPola) override;
};

class TListaZabezpieczeniePozycjaAIS : public TListaTyp<TZabezpieczeniePozycjaAIS> {
    LISTA(TListaZabezpieczeniePozycjaAIS);

    // Finds by the rule of ZgodneZ, so the amount of the entry found may differ from the one asked
    // about.
    TZabezpieczeniePozycjaAIS* DajZabezpieczenieZgodneZ(const TZabezpieczeniePozycjaAIS& zgodne) const;
    bool ZapiszZmianyZabezpAIS(const TZmianyWszedzie& zmiany) { return ZapiszZmianyWszedzie(*this, zmiany); }
    void UsunZbedneIDDokum() { UsunZbedneIDWszedzie(*this); }
};

// ---- Certificates of authorised economic operators: the codes of their documents, and their types.
inline constexpr QStringView KodyDokumAEO[] = {u"Y022", u"Y023", u"Y024", u"Y025", u"Y026", u"Y027", u"Y028", u"Y029"};
// The first five of the codes above; a code added here belongs in that list too.
inline constexpr QStringView KodyDokumAEOStron[] = {u"Y022", u"Y023", u"Y024", u"Y025", u"Y026"};
// SprawdzNumerAEO accepts only these types, so a number with a new type is rejected until it is
// added.
inline constexpr QStringView TypySwiadectwAEO[] = {u"AEOC", u"AEOS", u"AEOF"};

// True leaves blad empty, and false puts one message for the user in it. Whatever blad held before
// is lost.
bool SprawdzNumerAEO(const QString& numer, QString& blad);
