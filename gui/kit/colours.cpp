#include "gui/kit/colours.h"
#include <algorithm>

TColor::operator QColor() const {
    if (*this == clNone) return Qt::transparent;
    const quint32 bgr = BGR();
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
