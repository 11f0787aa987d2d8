#include "platform/message_masks.h"
#include <algorithm>

static QStringView OdetnijPole(QStringView& tekst) {
    const qsizetype kropka = tekst.indexOf(u'.');
    const QStringView pole = kropka < 0 ? tekst : tekst.first(kropka);
    tekst = kropka < 0 ? QStringView() : tekst.sliced(kropka + 1);
    return pole;
}

bool MaskaPokrywa(QStringView maska, QStringView adres) {
    while (!maska.isEmpty() && !adres.isEmpty()) {
        const QStringView pole = OdetnijPole(maska);
        if (pole.compare(OdetnijPole(adres), Qt::CaseInsensitive) != 0) return pole == u"*";
    }
    return maska.isEmpty() && adres.isEmpty();
}

void TMaskiWiad::Dodaj(QStringView maska) {
    const std::lock_guard blokada(FZamek);
    FMaski.push_back(StringNaPolskiAnsi(maska));
}

void TMaskiWiad::Rejestruj(QStringView maska) {
    const QByteArray bajty = StringNaPolskiAnsi(maska);
    const QString nowa = PolskiAnsiNaString(bajty);  // as the host will see it
    const std::lock_guard blokada(FZamek);
    const auto pokrywaNowa = [&](const QByteArray& stara) { return MaskaPokrywa(PolskiAnsiNaString(stara), nowa); };
    if (std::ranges::any_of(FMaski, pokrywaNowa)) return;
    std::erase_if(FMaski, [&](const QByteArray& stara) { return MaskaPokrywa(nowa, PolskiAnsiNaString(stara)); });
    FMaski.push_back(bajty);
}

int TMaskiWiad::Ile() const {
    const std::lock_guard blokada(FZamek);
    return int(FMaski.size());
}

const char* TMaskiWiad::Maska(int nrMaski) const {
    const std::lock_guard blokada(FZamek);
    return nrMaski >= 1 && nrMaski <= int(FMaski.size()) ? FMaski[nrMaski - 1].constData() : "";
}
