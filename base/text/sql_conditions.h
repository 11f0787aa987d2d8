// Conditions of generated SQL.
#pragma once

#include <QString>
#include <vector>

// The numbers of a list as ranges and short lists: (f between 1 and 7 or f=10). Empty for none.
QString WarunekSQLDlaListyLiczb(QStringView pole, std::vector<int> liczby, int najwiecejNaLiscie);
