// What program files tell of themselves, in lines such as ProductName=... and FileVersion=...
// This module has its lines from the build. Those of another file stand beside it: `program.ver` for `program`.
#pragma once

#include "base/core/text.h"
#include <optional>

void UstawInfoWersjiModulu(const QString& wiersze);  // ProductName=... FileVersion=5.0.0.0 ... by the program's start

QString DajNazwePlikuModulu();    // of the library or program that this code belongs to
QString DajNazwePlikuProgramu();  // of the running program, which may be somebody else's
QString DajNazweProgramu();       // its product name: "ZorvanMS"; without one, the name of its file

// An empty file name means this module. Unknown values are empty.
QString DajInfoWersji(QStringView nazwa, const QString& plik = {});
inline QString DajNazweProduktu(const QString& plik = {}) { return DajInfoWersji(u"ProductName", plik); }

struct TWersjaPliku {
    quint16 Glowna, Podrzedna, Kompilacja, Rewizja;
    bool operator==(const TWersjaPliku&) const = default;
};
std::optional<TWersjaPliku> DajWersjePliku(const QString& plik = {});
int DajWersjeModulu(const QString& plik = {});  // major * 100 + minor; 0 when unknown, as is the next one
int DajNumerKompilacjiModulu(const QString& plik = {});
QString DajTekstWersjiModulu();  // "5.00", "5.00.12" or "?.??"

// Texts such as "QVPlug_Nazwa=5.12".
QString TekstPoPodkreslniku(QStringView tekst);
QString TekstPoRownasie(QStringView tekst);
int DajWersjeZTekstu(QStringView tekst);
