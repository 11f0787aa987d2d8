// Translated expressions with their types, and the server's rules by which they are put together.
#pragma once

#include "db/driver/sqlite/translator/translator.h"
#include "db/driver/sqlite/values/conversions.h"

// Only a bare column has a Nazwa. A value of the type ftUnknown is Null.
struct TWyrazenie : TKolumnaTabeli {
    QString Sql;           // of a value: needs no parentheses beside any operator
    bool Warunek = false;  // true or false: on the server that is no value
    int Miejsca = -1;      // of an ftFloat that the server holds as an exact decimal number, such as 1.23
    std::optional<TWartoscSQL> Stala;
};
using TWyrazenia = std::vector<TWyrazenie>;

TWyrazenie WyrazenieTypu(TTypPolaBazy typ, QString sql);  // a text gets the greatest size of its type
TWyrazenie WyrazenieJak(const TWyrazenie& wzor, QString sql);
TWyrazenie WarunekSQL(QString sql);
TWyrazenie StalaSQL(TTypPolaBazy typ, TWartoscSQL wartosc);
QString WywolanieSQL(QStringView funkcja, const QStringList& argumenty);

// As the server does by itself, or with `jawnie` as CAST does.
TWyrazenie NaTyp(const TWyrazenie& wartosc, TTypPolaBazy typ, bool jawnie = false);
TWyrazenie NaTekst(const TWyrazenie& wartosc);                                // a text stays as it is
TWyrazenie Rzutuj(const TWyrazenie& wartosc, TTypPolaBazy typ, int rozmiar);  // cuts a text, unless the size is 0

// Gives all of them the one type that ranks highest, and answers a value of it, without Sql.
TWyrazenie Ujednolic(TWyrazenia& wartosci);
// The same for a comparison of the first with the others. A column stays bare wherever it can, for its index.
void PrzygotujPorownanie(TWyrazenia& wartosci);
QString ZPorzadkiem(const TWyrazenie& wartosc);  // with its collation, wherever SQLite compares or sorts it

TWyrazenie DzialanieSQL(const TWyrazenie& a, char dzialanie, const TWyrazenie& b);
TWyrazenie PrzeciwnaSQL(const TWyrazenie& liczba);
TWyrazenie WarunekLike(const TWyrazenie& wartosc, const TWyrazenie& wzorzec, const std::optional<TWyrazenie>& ucieczka);
TWyrazenie PolaczWarunki(QStringList warunki, QStringView spojnik);

[[noreturn]] void OdmowTypu(QStringView dzialanie, TTypPolaBazy typ);
