// A table as a module declares it, and how the table in the database differs from that.
#pragma once

#include "base/core/database_types.h"
#include <QFlags>
#include <QString>
#include <functional>
#include <vector>

enum TFieldAttribute { faReadonly = 1, faRequired = 2 };
using TFieldAttributes = QFlags<TFieldAttribute>;
Q_DECLARE_OPERATORS_FOR_FLAGS(TFieldAttributes)

enum TIndexOption {
    ixPrimary = 1,
    ixUnique = 2,
    ixDescending = 4,
    ixCaseInsensitive = 8,
    ixExpression = 16,
    ixNonMaintained = 32
};
using TIndexOptions = QFlags<TIndexOption>;
Q_DECLARE_OPERATORS_FOR_FLAGS(TIndexOptions)

struct TFieldDef {
    QString Name;
    TTypPolaBazy DataType = ftUnknown;
    int Size = 0;
    TFieldAttributes Attributes{};

    bool Required() const { return Attributes.testFlag(faRequired); }
    bool operator==(const TFieldDef&) const = default;
};

struct TIndexDef {
    QString Name;    // empty for the primary key
    QString Fields;  // separated by ";"
    TIndexOptions Options{};

    bool operator==(const TIndexDef&) const = default;
};

// A plain value: whoever needs it with further columns changes a copy.
struct TWzorzecTablicy {
    QString TableName;
    std::vector<TFieldDef> FieldDefs{};
    std::vector<TIndexDef> IndexDefs{};
    QString Name = TableName;  // the template's own, for messages

    const TFieldDef* ZnajdzPole(QStringView nazwa) const;  // in whatever letters; or none
};

// The statement that creates a procedure, a view, a trigger or the like.
struct TSkryptSQL {
    QString Name;
    QString SQL;
};

// ---- Differences

enum TBladPolaTablicy {
    bptBezBledu,
    bptBrakTablicy,
    bptBrakPola,
    bptInnyTyp,
    bptPoleZaMale,
    bptPoleZaDuze,
    bptZbednePole,
    bptBlednyOpis,
    bptBrakIndeksu,
    bptInnePolaIndeksu,
    bptInneOpcjeIndeksu,
    bptZbednyIndeks,
    bptZaMalyBlok
};

struct TZmianaPola {
    QString NazwaPola;
    TTypPolaBazy TypPola = ftUnknown;
    int RozmiarPola = 0;
    TBladPolaTablicy KodZmiany = bptBezBledu;
    QString OpisZmiany{};
    TTypPolaBazy PoprzTyp = ftUnknown;
    bool Wymagane = false;
    bool ZmianaWymagalnosci = false;
};

struct TPoleIndeksu {
    QString NazwaPola;
    TTypPolaBazy TypPola = ftUnknown;
    int RozmiarPola = 0;
};
using TPolaIndeksu = std::vector<TPoleIndeksu>;

struct TZmianaInd {
    QString NazwaInd;
    TPolaIndeksu PolaInd{};
    TIndexOptions OpcjeInd{};
    TBladPolaTablicy KodZmiany = bptBezBledu;
    QString OpisZmiany{};
};

using TListaZmianPol = std::vector<TZmianaPola>;
using TListaZmianInd = std::vector<TZmianaInd>;

// Before and after a table is brought in line; the former may change what is going to be done.
using TQVRestructure = std::function<void(const QString& tablica, TListaZmianPol& pola, TListaZmianInd& indeksy)>;
using TQVAfterFieldRestructure = std::function<void(const QString& tablica, const TZmianaPola& zmiana)>;

QString OpisBleduPolaTablicy(TBladPolaTablicy kod);  // "- brak pola ": a name follows
QString OpisRoznicTablicy(const TListaZmianPol& pola, const TListaZmianInd& indeksy);
QString OpcjeIndeksuJakoTekst(TIndexOptions opcje);  // of those that a server knows: "Primary,Unique,Descending"
