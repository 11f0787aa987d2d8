// The printers of the machine, and what a report remembers of them.
#pragma once

#include "base/core/events.h"
#include <QStringList>

class QPrinter;

// Events, so that a test can bring its own printers.
struct TDrukarki {
    TZdarzenie<QStringList()> Nazwy;
    TZdarzenie<QString()> Domyslna;  // empty without one
    TZdarzenie<void(QPrinter& drukarka, const QString& nazwa)> Wybierz;
};
TDrukarki& Drukarki();

constexpr int DrukarkaDomyslna = -1;
constexpr QStringView BladBrakuDrukarki =
    u"Brak drukarki domyślnej w systemie. Ustaw drukarkę domyślną i uruchom ponownie program.";
constexpr QStringView BladNumeruDrukarki = u"Printer index out of range";
constexpr QStringView BladPrzerwaniaWydruku = u"Printer is not currently printing";

struct TUstawieniaDrukarki {
    int PrinterIndex = DrukarkaDomyslna;  // in Drukarki().Nazwy()
    int Duplex = 0;                       // a QPrinter::DuplexMode
    int OutputBin = 0;                    // a QPrinter::PaperSource
    int Copies = 1;
    int FirstPage = 0, LastPage = 0;  // from 1; 0: no limit

    QString NazwaDrukarki() const;             // empty for the default one, and for one that is gone
    void UstawDrukarke(const QString& nazwa);  // the default one when there is no such printer
    void WpiszDo(QPrinter& drukarka) const;
    void WczytajZ(const QPrinter& drukarka);
};
