// The computer, and this process on it.
#pragma once

#include "base/model/text.h"

QString DajNazweKomputera();
QString DajAdresIP();  // "192.168.1.17"; empty without a network

int DajLiczbeProcesorow();   // that this process may use
qint64 DajZajetaPamiec();    // in bytes
qint64 DajZajetaPamiecMM();  // of it, what the program has asked for

enum TRodzajZdarzenia { rzBlad, rzOstrzezenie, rzInformacja };
void ZapiszWDziennikuZdarzen(const QString& tekst, TRodzajZdarzenia rodzaj, const QString& zrodlo = {});

// This code runs inside somebody else's program, whose user it does not bother with its own start.
bool JestBibliotekaWHoscie();
