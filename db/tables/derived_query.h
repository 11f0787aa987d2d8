// A query that stands inside of another one.
#pragma once

#include <QString>

struct TZapytanieWewnetrzne {
    QString Sql;
    QString Porzadek;  // for the outer query, which knows the columns by their names only
};

// The server wants each column of such a query to have a name, and no name twice. The parts are those that
// RozdzielPorzadek gives. What stands behind "*" keeps its names.
TZapytanieWewnetrzne JakoWewnetrzne(const QString& sql, const QString& porzadek);
