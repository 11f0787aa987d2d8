#include "base/forms/string_cache.h"
#include <QHash>

bool TStringCache::UseOn(QString& tekst) {
    if (tekst.isEmpty() || tekst.size() > NajdluzszyTekst) return false;
    if (FIle * 2 >= FTeksty.size()) Powieksz();
    QString& wspolny = FTeksty[Miejsce(tekst)];
    if (wspolny.isNull()) {
        wspolny = tekst;
        ++FIle;
    } else {
        tekst = wspolny;
    }
    return true;
}

QString TStringCache::Daj(QStringView tekst) {
    if (tekst.isEmpty() || tekst.size() > NajdluzszyTekst) return tekst.toString();
    if (FIle * 2 >= FTeksty.size()) Powieksz();
    QString& wspolny = FTeksty[Miejsce(tekst)];
    if (wspolny.isNull()) {
        wspolny = tekst.toString();
        ++FIle;
    }
    return wspolny;
}

// Where the text stands, or the free place for it.
std::size_t TStringCache::Miejsce(QStringView tekst) const {
    const std::size_t maska = FTeksty.size() - 1;
    std::size_t miejsce = qHash(tekst) & maska;
    while (!FTeksty[miejsce].isNull() && FTeksty[miejsce] != tekst)
        miejsce = (miejsce + 1) & maska;
    return miejsce;
}

void TStringCache::Powieksz() {
    std::vector<QString> poprzednie(std::max<std::size_t>(FTeksty.size() * 2, 64));
    poprzednie.swap(FTeksty);
    for (QString& tekst : poprzednie)
        if (!tekst.isNull()) FTeksty[Miejsce(tekst)] = std::move(tekst);
}
