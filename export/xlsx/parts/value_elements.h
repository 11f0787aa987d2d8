// Small elements that the style sheet and the rich texts share.
#pragma once

#include "base/core/colours.h"
#include "base/model/lists/lists.h"

class TExcelString : public TObiekt {
    KLASA(TExcelString, TObiekt);
    POLE(0, val, TPoleString, .atrybut = true);
};

class TExcelInteger : public TObiekt {
    KLASA(TExcelInteger, TObiekt);
    POLE(0, val, TPoleInteger, .atrybut = true);
};

class TExcelDouble : public TObiekt {
    KLASA(TExcelDouble, TObiekt);
    POLE(0, val, TPoleDouble, .atrybut = true);
};

// A flag is on when its element is there. `zapisz` gives the bare element a value, so that it is written.
class TExcelBoolean : public TObiekt {
    KLASA(TExcelBoolean, TObiekt);
    POLE(0, val, TPoleString, .atrybut = true);
    POLE(1, zapisz, TPoleBoolean, .zapisywane = false);

    bool Wlaczony() const;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
};

class TExcelColor : public TObiekt {
    KLASA(TExcelColor, TObiekt);
    POLE(0, auto_, TPoleByte, .atrybut = true, .klucz = u"auto");
    POLE(1, indexed, TPoleInteger, .atrybut = true);
    POLE(2, rgb, TPoleString, .atrybut = true);
    POLE(3, theme, TPoleInteger, .atrybut = true);
    POLE(4, tint, TPoleDouble, .atrybut = true);

    // clDefault is the automatic colour, and clNone is none at all.
    bool MaTakieCechy(TColor kolor) const;
    void WpiszTakieCechy(TColor kolor);
};

class TExcelFontSize : public TExcelDouble {
    KLASA(TExcelFontSize, TExcelDouble);
};

class TExcelFontFamily : public TExcelInteger {
    KLASA(TExcelFontFamily, TExcelInteger);
};

class TExcelFontName : public TExcelString {
    KLASA(TExcelFontName, TExcelString);
};

class TExcelFontCharSet : public TExcelInteger {
    KLASA(TExcelFontCharSet, TExcelInteger);
};

class TExcelFontScheme : public TExcelString {
    KLASA(TExcelFontScheme, TExcelString);
};

class TExcelBold : public TExcelBoolean {
    KLASA(TExcelBold, TExcelBoolean);
};

class TExcelItalic : public TExcelBoolean {
    KLASA(TExcelItalic, TExcelBoolean);
};

class TExcelUnderline : public TExcelBoolean {
    KLASA(TExcelUnderline, TExcelBoolean);
};

class TExcelStrikeOut : public TExcelBoolean {
    KLASA(TExcelStrikeOut, TExcelBoolean);
};

QString KolorExcelaARGB(TColor kolor);  // "FFFF0000" for red
