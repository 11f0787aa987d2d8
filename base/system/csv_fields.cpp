#include "base/system/csv_fields.h"

static TStronaKodowa StronaKodowaniaCSV(TTypKodowaniaCSV kodowanie) {
    switch (kodowanie) {
    case tkcUTF8: return cpUTF8;
    case tkcISO88592: return cpISO88592;
    default: return cpWin1250;
    }
}

// Spreadsheets take a carriage return alone for no end of line.
static QByteArray WCudzyslowach(const QByteArray& bajty) {
    QByteArray wynik = "\"";
    for (qsizetype i = 0; i < bajty.size(); ++i) {
        wynik += bajty[i];
        if (bajty[i] == '"') wynik += '"';
        const bool przedLF = i + 1 < bajty.size() && bajty[i + 1] == '\n';
        if (bajty[i] == '\r' && !przedLF) wynik += '\n';
    }
    return wynik + '"';
}

void ZapiszTekstWKodowaniu(
    const QString& tekst, TStream& strumien, char separator, bool zawszeCudzyslow, TTypKodowaniaCSV kodowanie) {
    if (tekst.isEmpty()) return;
    const QByteArray bajty = UnicodeNaAnsi(tekst, StronaKodowaniaCSV(kodowanie));
    const auto wymagaCudzyslowu = [separator](char znak) {
        return znak == '\n' || znak == '\r' || znak == '"' || znak == separator;
    };
    const bool zwykly = !zawszeCudzyslow && std::ranges::none_of(bajty, wymagaCudzyslowu);
    strumien.WriteBuffer(zwykly ? bajty : WCudzyslowach(bajty));
}
