#include "gui/kit/colours.h"
#include <algorithm>

static quint32 KolorSystemowy(TColor kolor) {
    static constexpr quint32 tabela[] = {0xC8C8C8, 0x000000, 0xD1B499, 0xDBCDBF, 0xF0F0F0, 0xFFFFFF, 0x646464, 0x000000,
        0x000000, 0x000000, 0xB4B4B4, 0xFCF7F4, 0xABABAB, 0xD77800, 0xFFFFFF, 0xF0F0F0, 0xA0A0A0, 0x6D6D6D, 0x000000,
        0x000000, 0xFFFFFF, 0x696969, 0xE3E3E3, 0x000000, 0xE1FFFF};
    const quint32 nr = kolor.v & 0xFF;
    return nr < std::size(tabela) ? tabela[nr] : 0;
}

TColor::operator QColor() const {
    if (*this == clNone) return Qt::transparent;
    const quint32 bgr = v >> 24 == 0xFF ? KolorSystemowy(*this) : v;
    return {int(bgr & 0xFF), int(bgr >> 8 & 0xFF), int(bgr >> 16 & 0xFF)};
}

TColor TColor::Z(const QColor& kolor) {
    return kolor.isValid() && kolor.alpha() > 0 ? RGB(kolor.red(), kolor.green(), kolor.blue()) : clNone;
}

static TColor WKanalach(const QColor& a, const QColor& b, auto dzialanie) {
    const auto kanal = [&](int x, int y) { return std::clamp(dzialanie(x, y), 0, 255); };
    return TColor::RGB(kanal(a.red(), b.red()), kanal(a.green(), b.green()), kanal(a.blue(), b.blue()));
}

TColor RozjasnijKolor(TColor kolor, int oIle) {
    return WKanalach(kolor, kolor, [&](int kanal, int) { return kanal + oIle; });
}

TColor SkalujKolor(TColor kolor, int procent) {
    return WKanalach(kolor, kolor, [&](int kanal, int) { return kanal * procent / 100; });
}

TColor MieszajKolory(TColor a, TColor b, int procent) { return KolorPosredni(b, a, procent, 100); }

TColor KolorPosredni(TColor od, TColor doKoloru, int krok, int ileKrokow) {
    return WKanalach(od, doKoloru, [&](int x, int y) { return ileKrokow ? x + krok * (y - x) / ileKrokow : y; });
}
