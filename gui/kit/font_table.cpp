#include "gui/kit/font_table.h"
#include "gui/kit/fonts.h"

namespace {

struct TQVFontProps {
    QStringView AName;
    TColor AColor;
    int AHeight = {};
    int AStyle = 0;
};

}  // namespace

static constexpr TQVFontProps TabelaCzcionek[] = {
    {u"Tahoma", clNavy, -11, fsBold},
    {u"Courier New", clBlue, -12},
    {u"Small font", clGreen, -9},
    {u"Tahoma", clBlue, -11},
    {u"Tahoma", clNavy, -11},
    {u"Tahoma", clBlue, -11},
    {u"Small font", clBlue, -9},
    {u"Tahoma", clAqua, -11},
    {u"Small font", clAqua, -9},
    {u"Tahoma", clBlue, -11, fsUnderline},
    {u"Courier New", clRed, -12},
    {u"Tahoma", clBlack, -11},
};

bool UstawCzcionkeWgID(QWidget& w, TQVFontID id) {
    if (id < 1 || id > std::ssize(TabelaCzcionek)) return false;
    const TQVFontProps& wpis = TabelaCzcionek[id - 1];
    w.setFont(Czcionka(wpis.AName.toString(), wpis.AHeight, wpis.AStyle));
    UstawKolorTekstu(w, wpis.AColor);
    return true;
}

TQVFontID DajIDCzcionki(const QWidget& w) {
    const QFont& czcionka = w.font();
    const TColor kolor = DajKolorTekstu(w);
    const auto* wpis = std::ranges::find_if(TabelaCzcionek, [&](const TQVFontProps& kolejny) {
        return kolejny.AColor == kolor && kolejny.AHeight == -czcionka.pixelSize()
            && kolejny.AStyle == StylCzcionki(czcionka) && kolejny.AName == czcionka.family();
    });
    return wpis == std::end(TabelaCzcionek) ? 0 : int(wpis - TabelaCzcionek) + 1;
}
