// Conditions of generated SQL.
#pragma once

#include <QStringList>
#include <vector>

// The numbers of a list as ranges and short lists: (f between 1 and 7 or f=10). Empty for none.
QString WarunekSQLDlaListyLiczb(QStringView pole, std::vector<int> liczby, int najwiecejNaLiscie);

// The same for values of any kind, as they stand in SQL: (f in('a','b') or f='c').
QString WarunekSQLDlaListyWartosci(QStringView pole, const QStringList& wartosci, int najwiecejNaLiscie);
