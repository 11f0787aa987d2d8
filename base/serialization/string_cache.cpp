#include "base/serialization/string_cache.h"
#include <string_view>

QString& TStringCache::Miejsce(QByteArrayView bajty) {
    const std::string_view znaki(bajty.data(), std::size_t(bajty.size()));
    return FTeksty[std::hash<std::string_view>()(znaki) % FTeksty.size()];
}

QString TStringCache::DajASCII(QByteArrayView tekst) {
    const QLatin1StringView znaki(tekst.data(), tekst.size());
    if (tekst.isEmpty() || tekst.size() > NajdluzszyTekst) return znaki;
    QString& wspolny = Miejsce(tekst);
    if (wspolny != znaki) wspolny = znaki;
    return wspolny;
}

bool TStringCache::UseOn(QString& tekst) {
    if (tekst.isEmpty() || tekst.size() > NajdluzszyTekst) return false;
    const QStringView znaki(tekst);
    QString& wspolny = Miejsce({reinterpret_cast<const char*>(znaki.utf16()), znaki.size() * 2});
    if (wspolny == tekst) {
        tekst = wspolny;
    } else {
        wspolny = tekst;
    }
    return true;
}
