#include "base/forms/string_cache.h"
#include <string_view>

QString& TStringCache::Miejsce(QStringView tekst) {
    const std::u16string_view znaki(tekst.utf16(), std::size_t(tekst.size()));
    return FTeksty[std::hash<std::u16string_view>()(znaki) % FTeksty.size()];
}

QString TStringCache::Daj(QStringView tekst) {
    if (tekst.size() > NajdluzszyTekst) return tekst.toString();
    QString& wspolny = Miejsce(tekst);
    if (wspolny != tekst) wspolny = tekst.toString();
    return wspolny;
}

bool TStringCache::UseOn(QString& tekst) {
    if (tekst.isEmpty() || tekst.size() > NajdluzszyTekst) return false;
    QString& wspolny = Miejsce(tekst);
    if (wspolny == tekst) {
        tekst = wspolny;
    } else {
        wspolny = tekst;
    }
    return true;
}
