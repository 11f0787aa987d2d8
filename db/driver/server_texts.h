// The texts by which a session steers transactions on the server, and outside texts made safe for a statement.
#pragma once

#include "db/driver/provider.h"

QString NazwaSQL(QString nazwa);    // in brackets
QString LiteralSQL(QString tekst);  // in apostrophes

QString TekstPoziomuIzolacji(TQVTransIsolationLevel poziom);
QString TekstPoczatkuTransakcji(TQVTransIsolationLevel poziom);  // between transactions a session reads committed data
constexpr QStringView TekstZatwierdzenia = u"COMMIT TRANSACTION";
constexpr QStringView TekstWycofania = u"ROLLBACK TRANSACTION";
QString TekstPunktuZapisu(const QString& nazwa);
QString TekstWycofaniaDoPunktu(const QString& nazwa);

constexpr int BladZakleszczenia = 1205;  // the server has rolled the whole transaction back
constexpr int BladPrzerwanaTransakcja = 3930;

// Why a session sends nothing.
inline EBladSterownika BladZerwania() { return {BladZerwanePolaczenie, u"połączenie z bazą danych jest zerwane"_s}; }
inline EBladSterownika BladPrzerwania() { return {BladPrzerwanaTransakcja, u"baza danych wycofała transakcję"_s}; }
inline EBladSterownika BladNieodczytanychWierszy() { return {0, u"sesja ma nieodczytane wiersze"_s}; }
