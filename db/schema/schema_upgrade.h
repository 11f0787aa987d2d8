// Brings the tables and SQL objects of a database in line with a schema, and records its version in Wersjonator.
#pragma once

#include <QString>
#include <optional>

class IQVDBSchema;
class IQVDatabase;
class TdtmQVDatabase;

constexpr QStringView PoleWersjiRekordu = u"recordversion";

// Under the database's opening lock, and for any other schema only after the versioner's. A failure is shown or logged.
// The version is written last, so the next opening takes up an upgrade that has failed.
bool AktualizujSchemeBazy(TdtmQVDatabase& baza, IQVDBSchema& schema, bool naprawa);

std::optional<int> WersjaSchemyWBazie(IQVDatabase& baza, const QString& nazwaSchemy);

bool MoznaPytacUzytkownika();  // this is the main thread, and somebody sits in front of the program
