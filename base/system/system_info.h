// The computer, and this process on it.
#pragma once

#include "base/core/text.h"

QString DajNazweKomputera();
QString DajAdresIP();  // "192.168.1.17"; empty without a network

int DajLiczbeProcesorow();   // that this process may use
qint64 DajZajetaPamiec();    // in bytes
qint64 DajZajetaPamiecMM();  // of it, what the program has asked for

enum TRodzajZdarzenia { rzBlad, rzOstrzezenie, rzInformacja };
void ZapiszWDziennikuZdarzen(const QString& tekst, TRodzajZdarzenia rodzaj, const QString& zrodlo = {});

// This code runs inside somebody else's program, whose user it does not bother with its own start.
bool JestBibliotekaWHoscie();

// What has to be found out on other systems.
constexpr bool CzyWersjaSystemu() { return false; }  // of a terminal server
constexpr bool SprawdzWow64() { return false; }      // a 32-bit process on a 64-bit system
