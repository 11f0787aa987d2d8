// xl/styles.xml: fonts, fills, borders, and the formats that cells name by their index. Equal ones are stored once, so
// each kind can tell whether it has given features (MaTakieCechy) and take them on (WpiszTakieCechy).
#pragma once

#include "export/xlsx/parts/value_elements.h"

class TCellAlignment;

// The choices exclude each other: wrapping and shrinking are not set together, and utDomyslne sets
// neither attribute.
enum TUlozenieTekstu { utDomyslne, utZawijaj, utZmniejszaj };

// A font as plain values, to be compared with a TFontsFont or written into one. A 0 in Rodzina or
// Charset means that the element is left out when written.
struct TCechyCzcionki {
    QString Nazwa = {};
    double Rozmiar = 0;
    int Styl = 0;  // bits of TFontStyle
    TColor Kolor = clNone;
    int Rodzina = 0;
    int Charset = 0;
    // The value minor ties a font to the body font of the theme.
    QString Schema = {};
};

// Each line with a colour is drawn thin.
struct TKoloryRamki {
    // A line with clNone gets an empty style. The two diagonals have one line between them, so
    // when both have a colour, that of UkosWGore is used.
    TColor Lewa = clNone, Prawa = clNone, Gorna = clNone, Dolna = clNone, UkosWGore = clNone, UkosWDol = clNone;
};

// The numbers are places in the lists of the style sheet; 0 is the default entry.
struct TCechyStylu {
    // Goes into numFmtId, which by the standard is matched against the ids of built-in and listed
    // formats, not against places in a list.
    int FormatLiczb = 0;
    // Not owned: it has to live until the call that takes these features is over. Null means that
    // no alignment is asked for.
    const TCellAlignment* Wyrownanie = nullptr;
    int Czcionka = 0;
    int Obramowanie = 0;
    int Wypelnienie = 0;
    // True is written by leaving the attribute out, false as "0".
    bool UzyjFormat = true, UzyjCzcionke = true, UzyjObramow = true, UzyjWypeln = true;
};

class TFontsFont : public TObiekt {
    KLASA(TFontsFont, TObiekt);
    PODOBIEKT(0, b, TExcelBold);
    PODOBIEKT(1, i, TExcelItalic);
    PODOBIEKT(2, strike, TExcelStrikeOut);
    PODOBIEKT(3, u, TExcelUnderline);
    PODOBIEKT(4, sz, TExcelFontSize);
    PODOBIEKT(5, color, TExcelColor);
    PODOBIEKT(6, _name, TExcelFontName, .xml = u"name");
    PODOBIEKT(7, family, TExcelFontFamily);
    PODOBIEKT(8, charset, TExcelFontCharSet);
    PODOBIEKT(9, scheme, TExcelFontScheme);

    bool MaTakieCechy(const TCechyCzcionki& cechy);
    void WpiszTakieCechy(const TCechyCzcionki& cechy);
};

class TListaFontsFont : public TListaTyp<TFontsFont> {
    LISTA(TListaFontsFont);
};

class TFonts : public TObiekt {
    KLASA(TFonts, TObiekt);
    // Like the counts of the other lists, set when the style sheet adds an entry; one added
    // straight to the list would leave it behind.
    POLE(0, count, TPoleInteger, .atrybut = true);
    PODOBIEKT(1, font, TListaFontsFont);
};

class TFillsFillPatternFill : public TObiekt {
    KLASA(TFillsFillPatternFill, TObiekt);
    POLE(0, patternType, TPoleString, .atrybut = true);
    PODOBIEKT(1, fgColor, TExcelColor);
    PODOBIEKT(2, bgColor, TExcelColor);

    bool MaTakieCechy(TColor kolorTla, const QString& typ, TColor kolorDesenia);
    void WpiszTakieCechy(TColor kolorTla, const QString& typ, TColor kolorDesenia);
};

class TFillsFill : public TObiekt {
    KLASA(TFillsFill, TObiekt);
    PODOBIEKT(0, patternFill, TFillsFillPatternFill);

    bool MaTakieCechy(TColor kolorTla, const QString& typ, TColor kolorDesenia);
    void WpiszTakieCechy(TColor kolorTla, const QString& typ, TColor kolorDesenia);
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
};

class TListaFillsFill : public TListaTyp<TFillsFill> {
    LISTA(TListaFillsFill);
};

class TFills : public TObiekt {
    KLASA(TFills, TObiekt);
    POLE(0, count, TPoleInteger, .atrybut = true);
    PODOBIEKT(1, fill, TListaFillsFill);
};

class TBorderVal : public TObiekt {
    KLASA(TBorderVal, TObiekt);
    POLE(0, style, TPoleString, .atrybut = true);
    PODOBIEKT(1, color, TExcelColor);
    POLE(2, zapisz, TPoleBoolean, .zapisywane = false);

    bool MaTakieCechy(const QString& styl, TColor kolor);
    void WpiszTakieCechy(const QString& styl, TColor kolor);
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
};

class TBordersBorder : public TObiekt {
    KLASA(TBordersBorder, TObiekt);
    PODOBIEKT(0, left, TBorderVal);
    PODOBIEKT(1, right, TBorderVal);
    PODOBIEKT(2, top, TBorderVal);
    PODOBIEKT(3, bottom, TBorderVal);
    // One element serves both directions, and the two flags below tell which of them are drawn.
    PODOBIEKT(4, diagonal, TBorderVal);
    POLE(5, diagonalDown, TPoleString, .atrybut = true);
    POLE(6, diagonalUp, TPoleString, .atrybut = true);

    bool MaTakieCechy(const TKoloryRamki& kolory);
    void WpiszTakieCechy(const TKoloryRamki& kolory);
};

class TListaBordersBorder : public TListaTyp<TBordersBorder> {
    LISTA(TListaBordersBorder);
};

class TBorders : public TObiekt {
    KLASA(TBorders, TObiekt);
    POLE(0, count, TPoleInteger, .atrybut = true);
    PODOBIEKT(1, border, TListaBordersBorder);

    bool PoleNiepuste(int nrPola) const override;
};

class TCellAlignment : public TObiekt {
    KLASA(TCellAlignment, TObiekt);
    POLE(0, horizontal, TPoleString, .atrybut = true);
    POLE(1, vertical, TPoleString, .atrybut = true);
    POLE(2, textRotation, TPoleInteger, .atrybut = true);
    POLE(3, wrapText, TPoleString, .atrybut = true);
    POLE(4, shrinkToFit, TPoleString, .atrybut = true);

    // Replaces the whole alignment: a rotation of 0 leaves its attribute unset.
    void WpiszTakieCechy(const QString& poziome, const QString& pionowe, TUlozenieTekstu ulozenie, qint16 pochylenie);
};

// Serves two lists. In cellStyleXfs it is the base of a named style; in cellXfs it is what a cell
// names, and its xfId is the index of its base in cellStyleXfs.
class TCellFormat : public TObiekt {
    KLASA(TCellFormat, TObiekt);
    POLE(0, xfId, TPoleInteger, .atrybut = true);
    POLE(1, numFmtId, TPoleInteger, .atrybut = true);
    POLE(2, fontId, TPoleInteger, .atrybut = true);
    POLE(3, borderId, TPoleInteger, .atrybut = true);
    POLE(4, fillId, TPoleInteger, .atrybut = true);
    POLE(5, pivotButton, TPoleString, .atrybut = true);
    POLE(6, quotePrefix, TPoleString, .atrybut = true);
    // The apply flags are texts and not booleans, so that an absent one can be told from one that
    // is off.
    POLE(7, applyNumberFormat, TPoleString, .atrybut = true);
    POLE(8, applyFont, TPoleString, .atrybut = true);
    POLE(9, applyFill, TPoleString, .atrybut = true);
    POLE(10, applyBorder, TPoleString, .atrybut = true);
    POLE(11, applyAlignment, TPoleString, .atrybut = true);
    POLE(12, applyProtection, TPoleString, .atrybut = true);
    PODOBIEKT(13, alignment, TCellAlignment);

    bool MaTakieCechy(int defStylu, const TCechyStylu& cechy);
    void WpiszTakieCechy(int defStylu, const TCechyStylu& cechy);
    void WpiszFlagi(const TCechyStylu& cechy);
};

class TListaCellFormat : public TListaTyp<TCellFormat> {
    LISTA(TListaCellFormat);
};

class TCellFormats : public TObiekt {
    KLASA(TCellFormats, TObiekt);
    POLE(0, count, TPoleInteger, .atrybut = true);
    PODOBIEKT(1, xf, TListaCellFormat);
};

class TCellStylesCellStyle : public TObiekt {
    KLASA(TCellStylesCellStyle, TObiekt);
    POLE(0, _name, TPoleString, .xml = u"name", .atrybut = true);
    // An index into cellStyleXfs, not cellXfs. DajDefStylu gives a new one when no format stands
    // there.
    POLE(1, xfId, TPoleInteger, .atrybut = true);
    POLE(2, builtinId, TPoleInteger, .atrybut = true);
    POLE(3, customBuiltin, TPoleString, .atrybut = true);
};

class TListaCellStylesCellStyle : public TListaTyp<TCellStylesCellStyle> {
    LISTA(TListaCellStylesCellStyle);
};

class TCellStyles : public TObiekt {
    KLASA(TCellStyles, TObiekt);
    POLE(0, count, TPoleInteger, .atrybut = true);
    PODOBIEKT(1, cellStyle, TListaCellStylesCellStyle);
};

class TDxfs : public TObiekt {
    KLASA(TDxfs, TObiekt);
    POLE(0, count, TPoleInteger, .atrybut = true);
};

class TTableStyles : public TObiekt {
    KLASA(TTableStyles, TObiekt);
    POLE(0, count, TPoleInteger, .atrybut = true);
    POLE(1, defaultTableStyle, TPoleString, .atrybut = true);
    POLE(2, defaultPivotStyle, TPoleString, .atrybut = true);
};

class TNumFmtsNumFmt : public TObiekt {
    KLASA(TNumFmtsNumFmt, TObiekt);
    // An id that formats refer to, whatever the entry's place. By convention, ids below 164 are
    // kept for built-in formats.
    POLE(0, numFmtId, TPoleInteger, .atrybut = true);
    POLE(1, formatCode, TPoleString, .atrybut = true);
};

class TListaNumFmtsNumFmt : public TListaTyp<TNumFmtsNumFmt> {
    LISTA(TListaNumFmtsNumFmt);
};

class TNumFmts : public TObiekt {
    KLASA(TNumFmts, TObiekt);
    POLE(0, count, TPoleInteger, .atrybut = true);
    PODOBIEKT(1, numFmt, TListaNumFmtsNumFmt);
};

// To style a cell, get the indexes of its font, fill and border, put them into TCechyStylu and
// pass that to DajStyl, whose result is the index for the cell. A named style comes before that,
// as DajDefStylu gives the base that DajStyl expects. The fields hand out the lists as they are,
// perhaps empty; the Daj methods see to the default entries.
class TStyleSheet : public TObiekt {
    KLASA(TStyleSheet, TObiekt);
    POLE(0, xmlns, TPoleString, .atrybut = true);
    POLE(1, mc, TPoleString, .xml = u"xmlns:mc", .atrybut = true);
    POLE(2, Ignorable, TPoleString, .xml = u"mc:Ignorable", .atrybut = true);
    POLE(3, x14ac, TPoleString, .xml = u"xmlns:x14ac", .atrybut = true);
    POLE(4, x16r2, TPoleString, .xml = u"xmlns:x16r2", .atrybut = true);
    POLE(5, xr, TPoleString, .xml = u"xmlns:xr", .atrybut = true);
    PODOBIEKT(6, fonts, TFonts);
    PODOBIEKT(7, fills, TFills);
    PODOBIEKT(8, borders, TBorders);
    PODOBIEKT(9, cellStyleXfs, TCellFormats);
    PODOBIEKT(10, cellXfs, TCellFormats);
    PODOBIEKT(11, cellStyles, TCellStyles);
    PODOBIEKT(12, dxfs, TDxfs);
    PODOBIEKT(13, tableStyles, TTableStyles);
    // Numbered last but written ahead of the other lists, as DajKolejnoscPolXML lays down.
    PODOBIEKT(14, numFmts, TNumFmts);

    // These first make the default entry of an empty list.
    TFonts& DajFonts();
    TFills& DajFills();
    TBorders& DajBorders();
    TCellFormats& DajCellXfs();
    TCellFormats& DajCellStyleXfs();
    TCellStyles& DajCellStyles();
    void UzupelnijDomyslne();  // of all lists: a format may name the first entry of each

    // These give the index of the first entry with the features, and add one when there is none.
    int DajCzcionke(const TCechyCzcionki& cechy);
    // The type is compared as text, so it has to be spelled as in the file, such as "none" or
    // "gray125".
    int DajWypelnienie(TColor kolorTla, const QString& typ, TColor kolorDesenia);
    int DajObramowanie(const TKoloryRamki& kolory);
    // The features come by value, since the gaps in them are filled from the base without touching
    // the caller's.
    int DajStyl(int bazaStylu, TCechyStylu cechy);  // what is left 0 comes from the named style; -1 means none
    // The result is a base for DajStyl and not an index for a cell. A 0 in the features keeps what
    // an existing style has.
    int DajDefStylu(const QString& nazwa, const TCechyStylu& cechy);  // makes or changes the style of this name

    QString AliasXMLPolaNr(int nrPola) const override;
    std::span<const qint16> DajKolejnoscPolXML() const override;
};

// An alignment that is not part of a format yet, and lives while somebody holds it.
class TWyrownanieCelki : public TCellAlignment, public TLiczony {
    // A format takes a copy of the content, so the holder may let go once the call with the
    // features has returned.
    KLASA(TWyrownanieCelki, TCellAlignment);
};
