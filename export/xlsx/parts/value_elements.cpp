/*
 * Turns small style elements into plain flags and colours, and back. A flag given as a bare
 * element is marked on reading, and a colour is stored in one form at a time.
 */
#include "export/xlsx/parts/value_elements.h"

// None of these classes is registered: no message names them.
KLASA_DEF(TExcelString);
KLASA_DEF(TExcelInteger);
KLASA_DEF(TExcelDouble);
KLASA_DEF(TExcelBoolean);
KLASA_DEF(TExcelColor);
KLASA_DEF(TExcelFontSize);
KLASA_DEF(TExcelFontFamily);
KLASA_DEF(TExcelFontName);
KLASA_DEF(TExcelFontCharSet);
KLASA_DEF(TExcelFontScheme);
KLASA_DEF(TExcelBold);
KLASA_DEF(TExcelItalic);
KLASA_DEF(TExcelUnderline);
KLASA_DEF(TExcelStrikeOut);

QString KolorExcelaARGB(TColor kolor) {
    const int bgr = int(kolor.BGR());
    return Format(u"FF%.2x%.2x%.2x", {bgr & 0xFF, bgr >> 8 & 0xFF, bgr >> 16});
}

bool TExcelBoolean::Wlaczony() const {
    return zapisz() || (GetMaWartosc(nrval) && val() != u"0" && val() != u"false" && val() != u"none");
}

void TExcelBoolean::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    TObiekt::WykonajOdczytXML(odczytywacz, nazwaObiektu);
    // A bare element has no val, so it is marked as on; one with val 0 keeps that value and stays
    // off.
    if (!GetMaWartosc(-1)) Setzapisz(true);
}

bool TExcelColor::MaTakieCechy(TColor kolor) const {
    if (kolor == clNone) return !GetMaWartosc(-1);
    if (kolor == clDefault) return auto_() == 1 && PolaPusteOprocz({nrauto_});
    return rgb() == KolorExcelaARGB(kolor) && PolaPusteOprocz({nrrgb});
}

void TExcelColor::WpiszTakieCechy(TColor kolor) {
    // Clearing first keeps an old theme or tint from staying beside the new colour, which the
    // comparison above would reject.
    ZerujDane();
    if (kolor == clDefault) {
        Setauto_(1);
    } else if (kolor != clNone) {
        Setrgb(KolorExcelaARGB(kolor));
    }
}
