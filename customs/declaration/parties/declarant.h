// Box 14: the declarant and the representative.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/common_records.h"

// The parts of the identifier of an authorisation.
struct TIdentMoc {
    QString Typ, Identyfikator, Opis;
};

class TSADZglaszPrzedst : public TZglaszPrzedst {
    KLASA(TSADZglaszPrzedst, TZglaszPrzedst);
    POLE(19, RodzajZglasz, TPoleString, .rozmiar = 5);
    POLE(20, NrWpisu, TPoleString, .rozmiar = 35);
    POLE(21, DataWpisu, TPoleDateTime);
    POLE(22, RejPolPodm, TPoleByte);
    POLE(23, IdentMoc, TPoleString);
    POLE(24, ZmianaIdentMoc, TPoleBoolean, .zapisywane = false);

    bool PrzedstawicielBezp() const { return RodzajZglasz() == u"2"; }
    bool JestPrzedstawicielem() const { return PrzedstawicielBezp() || RodzajZglasz() == u"3"; }
    QString NazwaRodzajuZglasz() const;     // "Nadawca"
    QString EtykietaRodzajuZglasz() const;  // "Nadawca - 00300"; empty for a representative

    bool OsobaFizBezObowiazkuNIP() const;
    QString DajIdentOsobyFizDlaAES() const;
    QString DajIdentDlaAES() const;

    static TIdentMoc DekodujIdentMoc(const QString& identMoc);
    QString DajIdentMoc(const TIdentMoc& czesci, bool skroc) const;  // with the separator of the declaration's system

    void SkorygujDaneWgECS(bool doECS);  // only the export system wants the data of a party that declares for itself
    void GenerujTrescDoDruku(bool doECS);
};
