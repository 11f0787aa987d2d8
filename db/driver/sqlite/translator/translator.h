// Queries and changes of rows, from the server's dialect into SQLite's.
// SQLite takes many of the server's constructs and means something else by them, so nothing is passed through: each
// name is looked up, each expression has a type, and what is not known here is refused.
#pragma once

#include "db/driver/provider.h"
#include "db/driver/sqlite/translator/token_reader.h"

// Typ is the declared one; ftAutoInc for an identity.
struct TKolumnaTabeli : TKolumnaBazy {
    bool RozrozniaWielkosc = false;  // of letters

    // Both are empty for what is no text.
    QString Porzadek() const;       // the name of the collation
    QString SlowoPorzadku() const;  // to stand behind the column
};

struct TOpisTabeli {
    QString NazwaSQLite;  // ready to stand behind FROM: "T", side."T", or a select in parentheses
    std::vector<TKolumnaTabeli> Kolumny;
};

class TKatalogTabel {
public:
    virtual ~TKatalogTabel() = default;

    // A table or a view, named in whatever letters, as TCzytnikLeksemow::NazwaObiektu gives it.
    virtual std::optional<TOpisTabeli> OpiszTabele(const QString& nazwa) = 0;
};

struct TPrzeklad {
    QString Sql;                          // ?1 is the first of the parameters' names
    bool Zapisuje = false;                // insert, update, delete
    QString Tabela;                       // the one that it writes to, by its NazwaSQLite
    std::vector<TKolumnaTabeli> Kolumny;  // of a select; ftUnknown only for a column that is always Null
    bool Laczy = false;                   // an update with a join or a sub-select
};

// One select, insert, update or delete, also behind "with"; a semicolon may end it.
// As on the server, the meaning depends on the types of the parameters: the translation holds while each of them is
// Null or of the type given here, and while the tables stay as they are. A type that is not given is ftUnknown. It
// needs the functions of functions.h, and leaves these to the session: db_name(), schema_name(), scope_identity(),
// ident_current(table), databasepropertyex(database, property).
TPrzeklad Przetlumacz(std::span<const TLeksem> leksemy, const QStringList& nazwyParametrow,
    std::span<const TTypPolaBazy> typyParametrow, TKatalogTabel& katalog);

// The expression at which the reader stands, without columns and parameters, as a value for a column of that type.
// In parentheses, as DEFAULT wants it.
QString PrzetlumaczWartosc(TCzytnikLeksemow& czytnik, TTypPolaBazy typ);
