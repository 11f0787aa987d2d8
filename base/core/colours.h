// The suite's numbers of colours and of font styles, which windows and exported documents share.
#pragma once

#include <QtGlobal>

class QColor;

// 0x00BBGGRR, or 0xFF000000 + the number of a system colour.
struct TColor {
    quint32 v = 0;

    constexpr bool operator==(const TColor&) const = default;
    quint32 BGR() const;  // of a system colour, too

    // The windows define these two.
    operator QColor() const;  // clNone is transparent, clDefault black
    static TColor Z(const QColor& kolor);
    static constexpr TColor RGB(int r, int g, int b) { return {quint32(r | g << 8 | b << 16)}; }
};

constexpr TColor clBlack{0}, clMaroon{0x80}, clGreen{0x8000}, clOlive{0x8080}, clNavy{0x800000}, clPurple{0x800080};
constexpr TColor clTeal{0x808000}, clGray{0x808080}, clSilver{0xC0C0C0}, clRed{0xFF}, clLime{0xFF00}, clYellow{0xFFFF};
constexpr TColor clBlue{0xFF0000}, clFuchsia{0xFF00FF}, clAqua{0xFFFF00}, clWhite{0xFFFFFF};
constexpr TColor clNone{0x1FFFFFFF}, clDefault{0x20000000};

// System colours stand in one fixed table, so that the fixed colours beside them can always be read.
constexpr TColor clWindow{0xFF000005}, clWindowFrame{0xFF000006}, clWindowText{0xFF000008}, clHighlight{0xFF00000D};
constexpr TColor clHighlightText{0xFF00000E}, clBtnFace{0xFF00000F}, clBtnShadow{0xFF000010}, clGrayText{0xFF000011};
constexpr TColor clBtnText{0xFF000012}, clBtnHighlight{0xFF000014}, cl3DDkShadow{0xFF000015}, cl3DLight{0xFF000016};
constexpr TColor clInfoText{0xFF000017}, clInfoBk{0xFF000018};

enum TFontStyle { fsBold = 1, fsItalic = 2, fsUnderline = 4, fsStrikeOut = 8 };
