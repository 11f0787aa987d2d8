#include "gui/kit/fonts.h"

static QString CzcionkaZastepcza(const QString& nazwa) {
    for (const QString& stala : {u"Courier"_s, u"Consolas"_s, u"Lucida Console"_s}) {
        if (nazwa.startsWith(stala, Qt::CaseInsensitive)) return u"DejaVu Sans Mono"_s;
    }
    return nazwa.startsWith(u"Times", Qt::CaseInsensitive) ? u"DejaVu Serif"_s : u"DejaVu Sans"_s;
}

QFont Czcionka(const QString& nazwa, int wysokosc, int styl) {
    QFont czcionka;
    czcionka.setFamilies({nazwa, CzcionkaZastepcza(nazwa)});
    if (wysokosc != 0) czcionka.setPixelSize(std::abs(wysokosc));
    UstawStylCzcionki(czcionka, styl);
    return czcionka;
}

int StylCzcionki(const QFont& czcionka) {
    return (czcionka.bold() ? fsBold : 0) | (czcionka.italic() ? fsItalic : 0)
        | (czcionka.underline() ? fsUnderline : 0) | (czcionka.strikeOut() ? fsStrikeOut : 0);
}

void UstawStylCzcionki(QFont& czcionka, int styl) {
    czcionka.setBold(styl & fsBold);
    czcionka.setItalic(styl & fsItalic);
    czcionka.setUnderline(styl & fsUnderline);
    czcionka.setStrikeOut(styl & fsStrikeOut);
}

QIcon Ikona(const QString& nazwa) { return QIcon(u":/icons/"_s + nazwa + u".svg"_s); }
