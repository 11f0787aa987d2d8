// The markup of the suite's messages:
//     [fsBold,clRed,Name=Arial,Size=10]a style[] and {a link|https://example.org}; "[[" and "{{" are the brackets.
// "\r" breaks the line. A tag replaces the whole style, and "[]" is the label's own.
#pragma once

#include "base/text/literal_text.h"
#include "gui/kit/colours.h"
#include <QFont>
#include <QRect>
#include <QStringList>
#include <optional>

std::optional<TColor> KolorZNazwy(QStringView nazwa);  // "clYellow", "$00FFFF" or a decimal number

enum TFontStyleEx { fsOutline = 1, fsShadow = 2 };

struct TDaneStylu {
    TColor Kolor = clNone;  // what is not given is as in the label's own style
    int Styl = 0, StylEx = 0;
    QString Kroj;
    int Rozm = 0;  // in points
    bool operator==(const TDaneStylu&) const = default;

    static TDaneStylu ZeZnacznika(QStringView tresc);
    QFont Czcionka(const QFont& bazowa) const;
};

// A run of text in one style on one line.
struct TElemDispListy {
    QString Tekst;
    int XPocz = 0, YPocz = 0, XKon = 0, YKon = 0;
    int AscTekstu = 0;
    int NrLinku = 0;  // from 1; 0: no link
    int NrStylu = 0;
    QRect Obszar() const { return {XPocz, YPocz, XKon - XPocz, YKon - YPocz}; }
};

struct TUkladTresci {
    std::vector<TElemDispListy> DispLista;
    std::vector<TDaneStylu> ListaStylow;  // the first is the label's own
    QStringList TresciLinkow;
    QSize Rozmiar{0, 0};
};

constexpr int BezGranicySzerokosci = 1'000'000;
TUkladTresci UlozTresc(QStringView tekst, const QFont& czcionka, int szerokosc);  // from the point (0, 0)
