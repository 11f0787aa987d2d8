/*
 * Reaches the system's printers through three replaceable events and carries a report's settings
 * to and from a QPrinter. A printer is kept as an index into the current list of names, so each
 * use looks the list up again.
 */
#include "export/reports/printers.h"
#include <QPrinter>
#include <QPrinterInfo>

TDrukarki& Drukarki() {
    // Never deleted, so it can still be used while other static objects are destroyed.
    static auto& drukarki = *new TDrukarki{[] { return QPrinterInfo::availablePrinterNames(); },
        [] { return QPrinterInfo::defaultPrinterName(); },
        [](QPrinter& drukarka, const QString& nazwa) { drukarka.setPrinterName(nazwa); }};
    return drukarki;
}

QString TUstawieniaDrukarki::NazwaDrukarki() const {
    // An index past the end gives an empty name, which Wykonaj takes for a printer that is gone.
    return PrinterIndex < 0 ? QString() : Drukarki().Nazwy().value(PrinterIndex);
}

void TUstawieniaDrukarki::UstawDrukarke(const QString& nazwa) {
    const QStringList nazwy = Drukarki().Nazwy();
    const auto drukarka =
        std::ranges::find_if(nazwy, [&](const QString& inna) { return inna.compare(nazwa, Qt::CaseInsensitive) == 0; });
    PrinterIndex = drukarka == nazwy.end() ? DrukarkaDomyslna : int(drukarka - nazwy.begin());
}

void TUstawieniaDrukarki::WpiszDo(QPrinter& drukarka) const {
    Drukarki().Wybierz(drukarka, PrinterIndex < 0 ? Drukarki().Domyslna() : NazwaDrukarki());
    // Stored numbers are brought into the enum's range: 7 becomes DuplexShortSide.
    drukarka.setDuplex(QPrinter::DuplexMode(std::clamp<int>(Duplex, QPrinter::DuplexNone, QPrinter::DuplexShortSide)));
    if (OutputBin > 0 && OutputBin <= QPrinter::LastPaperSource)
        drukarka.setPaperSource(QPrinter::PaperSource(OutputBin));
    drukarka.setCopyCount(std::max(Copies, 1));
    drukarka.setFromTo(FirstPage, LastPage);
}

void TUstawieniaDrukarki::WczytajZ(const QPrinter& drukarka) {
    UstawDrukarke(drukarka.printerName());
    Duplex = drukarka.duplex();
    OutputBin = drukarka.paperSource();
    Copies = drukarka.copyCount();
    FirstPage = drukarka.fromPage();
    LastPage = drukarka.toPage();
}
