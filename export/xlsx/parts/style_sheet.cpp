/*
 * Builds the style sheet of a workbook and hands out indexes into its lists. A request comes as
 * plain features; the list is searched for the first entry that has them, and a new one is put at
 * the end when none does. Fonts, fills and borders come first, since their indexes go into the
 * features from which DajStyl makes a cell format. That call also takes over from a named style
 * what the features leave open. Nothing here removes or moves an entry, so indexes given out stay
 * good as the lists grow.
 */
#include "export/xlsx/parts/style_sheet.h"
#include "base/core/value_texts.h"

// None of these classes is registered: no message names them.
KLASA_DEF(TFontsFont);
LISTA_DEF(TListaFontsFont);
KLASA_DEF(TFonts);
KLASA_DEF(TFillsFillPatternFill);
KLASA_DEF(TFillsFill);
LISTA_DEF(TListaFillsFill);
KLASA_DEF(TFills);
KLASA_DEF(TBorderVal);
KLASA_DEF(TBordersBorder);
LISTA_DEF(TListaBordersBorder);
KLASA_DEF(TBorders);
KLASA_DEF(TCellAlignment);
KLASA_DEF(TCellFormat);
LISTA_DEF(TListaCellFormat);
KLASA_DEF(TCellFormats);
KLASA_DEF(TCellStylesCellStyle);
LISTA_DEF(TListaCellStylesCellStyle);
KLASA_DEF(TCellStyles);
KLASA_DEF(TDxfs);
KLASA_DEF(TTableStyles);
KLASA_DEF(TNumFmtsNumFmt);
LISTA_DEF(TListaNumFmtsNumFmt);
KLASA_DEF(TNumFmts);
KLASA_DEF(TStyleSheet);
KLASA_DEF(TWyrownanieCelki);

// ---- Single entries

bool TFontsFont::MaTakieCechy(const TCechyCzcionki& cechy) {
    // The four on-off elements are gathered into the same bits as cechy.Styl, so a flag that is on
    // without being asked for also counts as a difference.
    const int styl = (b().Wlaczony() ? fsBold : 0) | (i().Wlaczony() ? fsItalic : 0)
        | (u().Wlaczony() ? fsUnderline : 0) | (strike().Wlaczony() ? fsStrikeOut : 0);
    return _name().val() == cechy.Nazwa && sz().val() == cechy.Rozmiar && color().MaTakieCechy(cechy.Kolor)
        && family().val() == cechy.Rodzina && charset().val() == cechy.Charset && scheme().val() == cechy.Schema
        && styl == cechy.Styl;
}

void TFontsFont::WpiszTakieCechy(const TCechyCzcionki& cechy) {
    // Clearing first means that what is skipped below, such as a family of 0 or an unset style
    // bit, does not linger from the earlier font.
    ZerujDane();
    scheme().Setval(cechy.Schema);
    _name().Setval(cechy.Nazwa);
    sz().Setval(cechy.Rozmiar);
    color().WpiszTakieCechy(cechy.Kolor);
    if (cechy.Rodzina > 0) family().Setval(cechy.Rodzina);
    if (cechy.Charset > 0) charset().Setval(cechy.Charset);
    if (cechy.Styl & fsUnderline) u().Setzapisz(true);
    if (cechy.Styl & fsStrikeOut) strike().Setzapisz(true);
    if (cechy.Styl & fsItalic) i().Setzapisz(true);
    if (cechy.Styl & fsBold) b().Setzapisz(true);
}

bool TFillsFillPatternFill::MaTakieCechy(TColor kolorTla, const QString& typ, TColor kolorDesenia) {
    return patternType() == typ && fgColor().MaTakieCechy(kolorTla) && bgColor().MaTakieCechy(kolorDesenia);
}

void TFillsFillPatternFill::WpiszTakieCechy(TColor kolorTla, const QString& typ, TColor kolorDesenia) {
    SetpatternType(typ);
    // The background goes into fgColor, because a solid fill is painted in the foreground colour
    // of its pattern.
    fgColor().WpiszTakieCechy(kolorTla);
    bgColor().WpiszTakieCechy(kolorDesenia);
}

bool TFillsFill::MaTakieCechy(TColor kolorTla, const QString& typ, TColor kolorDesenia) {
    return patternFill().MaTakieCechy(kolorTla, typ, kolorDesenia);
}

void TFillsFill::WpiszTakieCechy(TColor kolorTla, const QString& typ, TColor kolorDesenia) {
    patternFill().WpiszTakieCechy(kolorTla, typ, kolorDesenia);
}

// Other programs refuse a fill that holds nothing.
void TFillsFill::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    TObiekt::WykonajOdczytXML(odczytywacz, nazwaObiektu);
    // Field number -1 stands for the object as a whole, so this asks whether anything at all was
    // read.
    if (!GetMaWartosc(-1)) patternFill().SetpatternType(u"none"_s);
}

bool TBorderVal::MaTakieCechy(const QString& styl, TColor kolor) {
    return style() == styl && color().MaTakieCechy(kolor);
}

void TBorderVal::WpiszTakieCechy(const QString& styl, TColor kolor) {
    Setstyle(styl);
    color().WpiszTakieCechy(kolor);
}

void TBorderVal::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    TObiekt::WykonajOdczytXML(odczytywacz, nazwaObiektu);
    if (!GetMaWartosc(-1)) Setzapisz(true);  // a bare side is written back
}

// Pairs the five lines with the colours asked for, so that comparing and writing walk the same
// table. Both diagonals share one line element: the colour of the upward one is used, and that of
// the downward one only when the other is clNone.
static std::array<std::pair<TBorderVal*, TColor>, 5> Linie(TBordersBorder& ramka, const TKoloryRamki& kolory) {
    return {{{&ramka.left(), kolory.Lewa}, {&ramka.right(), kolory.Prawa}, {&ramka.top(), kolory.Gorna},
        {&ramka.bottom(), kolory.Dolna},
        {&ramka.diagonal(), kolory.UkosWGore != clNone ? kolory.UkosWGore : kolory.UkosWDol}}};
}

static QString StylLinii(TColor kolor) { return kolor == clNone ? QString() : u"thin"_s; }

bool TBordersBorder::MaTakieCechy(const TKoloryRamki& kolory) {
    for (const auto& [linia, kolor] : Linie(*this, kolory))
        if (!linia->MaTakieCechy(StylLinii(kolor), kolor)) return false;
    return ProbujTekstNaBoolean(diagonalUp()) == (kolory.UkosWGore != clNone)
        && ProbujTekstNaBoolean(diagonalDown()) == (kolory.UkosWDol != clNone);
}

void TBordersBorder::WpiszTakieCechy(const TKoloryRamki& kolory) {
    ZerujDane();
    if (kolory.UkosWDol != clNone) SetdiagonalDown(u"1"_s);
    if (kolory.UkosWGore != clNone) SetdiagonalUp(u"1"_s);
    for (const auto& [linia, kolor] : Linie(*this, kolory))
        linia->WpiszTakieCechy(StylLinii(kolor), kolor);
}

bool TBorders::PoleNiepuste(int nrPola) const {
    // While the list has no border, each field is reported empty, the count included, so that no
    // bare count is written.
    return TObiekt::PoleNiepuste(nrborder) && TObiekt::PoleNiepuste(nrPola);
}

void TCellAlignment::WpiszTakieCechy(
    const QString& poziome, const QString& pionowe, TUlozenieTekstu ulozenie, qint16 pochylenie) {
    ZerujDane();
    if (ulozenie == utZawijaj) SetwrapText(u"1"_s);
    if (ulozenie == utZmniejszaj) SetshrinkToFit(u"1"_s);
    if (pochylenie != 0) SettextRotation(pochylenie);
    Setvertical(pionowe);
    Sethorizontal(poziome);
}

// A flag that is not there is on.
static QString TekstFlagi(bool flaga) { return flaga ? QString() : u"0"_s; }
// An absent flag agrees with true only, "0" with false and "1" with true.
static bool FlagaZgodna(const QString& tekst, bool flaga) {
    return tekst.isEmpty() ? flaga : ProbujTekstNaBoolean(tekst) == flaga;
}

bool TCellFormat::MaTakieCechy(int defStylu, const TCechyStylu& cechy) {
    // When no alignment is asked for, applyAlignment has to be off, and the alignment the format
    // holds is not looked at. Otherwise the two alignments are compared by content, not by
    // address.
    return xfId() == defStylu && numFmtId() == cechy.FormatLiczb && fontId() == cechy.Czcionka
        && fillId() == cechy.Wypelnienie && borderId() == cechy.Obramowanie
        && FlagaZgodna(applyNumberFormat(), cechy.UzyjFormat) && FlagaZgodna(applyFont(), cechy.UzyjCzcionke)
        && FlagaZgodna(applyFill(), cechy.UzyjWypeln) && FlagaZgodna(applyBorder(), cechy.UzyjObramow)
        && FlagaZgodna(applyAlignment(), cechy.Wyrownanie != nullptr)
        && (!cechy.Wyrownanie || alignment().Porownaj(*cechy.Wyrownanie) == 0);
}

void TCellFormat::WpiszFlagi(const TCechyStylu& cechy) {
    SetapplyBorder(TekstFlagi(cechy.UzyjObramow));
    SetapplyFill(TekstFlagi(cechy.UzyjWypeln));
    SetapplyFont(TekstFlagi(cechy.UzyjCzcionke));
    SetapplyNumberFormat(TekstFlagi(cechy.UzyjFormat));
}

void TCellFormat::WpiszTakieCechy(int defStylu, const TCechyStylu& cechy) {
    ZerujDane();
    if (cechy.Wyrownanie) alignment().KopiujDane(*cechy.Wyrownanie);
    SetapplyAlignment(TekstFlagi(cechy.Wyrownanie != nullptr));
    WpiszFlagi(cechy);
    // Fields and values are matched by position, with border before fill; a change in one list
    // needs the same change in the other.
    WpiszDane({nrxfId, nrnumFmtId, nrfontId, nrborderId, nrfillId},
        {defStylu, cechy.FormatLiczb, cechy.Czcionka, cechy.Obramowanie, cechy.Wypelnienie});
}

// ---- The lists

QString TStyleSheet::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"styleSheet"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

// The standard wants the formats of numbers before all other lists.
std::span<const qint16> TStyleSheet::DajKolejnoscPolXML() const {
    // Field numbers cannot serve as the order, since numFmts has the highest. A field added to the
    // class needs its place here as well.
    static constexpr qint16 kolejnosc[] = {nrxmlns, nrmc, nrIgnorable, nrx14ac, nrx16r2, nrxr, nrnumFmts, nrfonts,
        nrfills, nrborders, nrcellStyleXfs, nrcellXfs, nrcellStyles, nrdxfs, nrtableStyles};
    return kolejnosc;
}

// Each list stands in an element that tells its length.
template<class TOslona, class TLista> static auto& Dopisz(TOslona& oslona, TLista& lista) {
    // The count is made from the real length, so a wrong one read from a file is put right at the
    // next addition. With three entries it becomes 4, and then the fourth is added.
    oslona.Setcount(lista.GetIleObiektow() + 1);
    return lista.Dodaj();
}

// Walks the list from the start, so equal requests give the same index. The two methods of an
// entry must agree: MaTakieCechy has to recognise what WpiszTakieCechy has just written, or each
// request would add another entry.
template<class TOslona, class TLista, class... TCechy>
static int ZnajdzLubDopisz(TOslona& oslona, TLista& lista, const TCechy&... cechy) {
    for (int nr = 0; nr < lista.GetIleObiektow(); ++nr)
        if (lista[nr]->MaTakieCechy(cechy...)) return nr;
    Dopisz(oslona, lista).WpiszTakieCechy(cechy...);
    return lista.GetIleObiektow() - 1;
}

TFonts& TStyleSheet::DajFonts() {
    if (fonts().font().ListaPusta()) {
        constexpr int Bezszeryfowa = 2, Srodkowoeuropejski = 238, KolorTekstuMotywu = 1;
        TFontsFont& czcionka = Dopisz(fonts(), fonts().font());
        czcionka.WpiszTakieCechy({u"Calibri"_s, 11, 0, clNone, Bezszeryfowa, Srodkowoeuropejski, u"minor"_s});
        // Set last, because WpiszTakieCechy clears the font and puts in a colour of its own.
        czcionka.color().Settheme(KolorTekstuMotywu);
    }
    return fonts();
}

TFills& TStyleSheet::DajFills() {
    // Spreadsheet programs reserve the first two fills for these patterns, so the first fill of
    // one's own must get index 2.
    if (fills().fill().ListaPusta())
        for (const QString& typ : {u"none"_s, u"gray125"_s})
            Dopisz(fills(), fills().fill()).patternFill().SetpatternType(typ);
    return fills();
}

TBorders& TStyleSheet::DajBorders() {
    if (borders().border().ListaPusta()) Dopisz(borders(), borders().border());
    return borders();
}

static TCellFormat& DopiszZerowy(TCellFormats& formaty) {
    TCellFormat& format = Dopisz(formaty, formaty.xf());
    format.WpiszDane({format.nrfillId, format.nrborderId, format.nrfontId, format.nrnumFmtId}, {0, 0, 0, 0});
    return format;
}

TCellFormats& TStyleSheet::DajCellXfs() {
    // Only a cell format refers to a style format, so xfId is set here and not in DopiszZerowy,
    // which serves both lists.
    if (cellXfs().xf().ListaPusta()) DopiszZerowy(cellXfs()).SetxfId(0);
    return cellXfs();
}

TCellFormats& TStyleSheet::DajCellStyleXfs() {
    if (cellStyleXfs().xf().ListaPusta()) DopiszZerowy(cellStyleXfs());
    return cellStyleXfs();
}

TCellStyles& TStyleSheet::DajCellStyles() {
    using TStyl = TCellStylesCellStyle;
    // The built-in number 0 marks the default style, whatever its name is in the user's language.
    if (cellStyles().cellStyle().ListaPusta())
        Dopisz(cellStyles(), cellStyles().cellStyle())
            .WpiszDane({TStyl::nr_name, TStyl::nrxfId, TStyl::nrbuiltinId}, {u"Normalny", 0, 0});
    return cellStyles();
}

int TStyleSheet::DajCzcionke(const TCechyCzcionki& cechy) { return ZnajdzLubDopisz(DajFonts(), fonts().font(), cechy); }

int TStyleSheet::DajWypelnienie(TColor kolorTla, const QString& typ, TColor kolorDesenia) {
    return ZnajdzLubDopisz(DajFills(), fills().fill(), kolorTla, typ, kolorDesenia);
}

int TStyleSheet::DajObramowanie(const TKoloryRamki& kolory) {
    return ZnajdzLubDopisz(DajBorders(), borders().border(), kolory);
}

int TStyleSheet::DajDefStylu(const QString& nazwa, const TCechyStylu& cechy) {
    auto& style = DajCellStyles().cellStyle();
    TCellFormats& formaty = DajCellStyleXfs();
    const TZnalezione znany = style.JestObiekt({TCellStylesCellStyle::nr_name}, {nazwa}, rlRozmLiterWazny);
    TCellStylesCellStyle& styl = znany ? *style[znany.Gdzie] : Dopisz(cellStyles(), style);
    styl.Set_name(nazwa);
    // A style that names no format, or one outside the list, gets a new one. With two formats in
    // the list, xfId becomes 2, the place that DopiszZerowy then fills.
    if (!styl.GetMaWartosc(styl.nrxfId) || !formaty.xf()[styl.xfId()]) {
        styl.SetxfId(formaty.xf().GetIleObiektow());
        DopiszZerowy(formaty);
    }
    TCellFormat& format = *formaty.xf()[styl.xfId()];
    // A 0 leaves what the style had, while the flags below are overwritten in any case. Cell
    // formats that DajStyl made earlier have their own numbers and do not follow the change.
    if (cechy.Obramowanie) format.SetborderId(cechy.Obramowanie);
    if (cechy.FormatLiczb) format.SetnumFmtId(cechy.FormatLiczb);
    if (cechy.Czcionka) format.SetfontId(cechy.Czcionka);
    if (cechy.Wypelnienie) format.SetfillId(cechy.Wypelnienie);
    if (cechy.Wyrownanie) format.alignment().KopiujDane(*cechy.Wyrownanie);
    format.WpiszFlagi(cechy);
    return styl.xfId();
}

void TStyleSheet::UzupelnijDomyslne() {
    DajFonts();
    DajFills();
    DajBorders();
    DajCellStyleXfs();
    DajCellXfs();
    DajCellStyles();
}

int TStyleSheet::DajStyl(int bazaStylu, TCechyStylu cechy) {
    UzupelnijDomyslne();
    // A base of -1 finds no format, and the features stay as they came.
    if (TCellFormat* baza = DajCellStyleXfs().xf()[bazaStylu]) {
        // A number other than 0 wins over the style. With font 3 in the style, a request for 0
        // takes 3 and a flag set from the style's, while a request for 5 keeps 5 and its own flag.
        const auto przejmij = [](int& numer, bool& flaga, int numerBazy, const QString& flagaBazy) {
            if (numer != 0) return;
            numer = numerBazy;
            flaga = flagaBazy == u"1";
        };
        przejmij(cechy.FormatLiczb, cechy.UzyjFormat, baza->numFmtId(), baza->applyNumberFormat());
        przejmij(cechy.Czcionka, cechy.UzyjCzcionke, baza->fontId(), baza->applyFont());
        przejmij(cechy.Wypelnienie, cechy.UzyjWypeln, baza->fillId(), baza->applyFill());
        przejmij(cechy.Obramowanie, cechy.UzyjObramow, baza->borderId(), baza->applyBorder());
        // The pointer leads into cellStyleXfs, while the call below adds to cellXfs, so it stays
        // valid until the alignment is copied.
        if (!cechy.Wyrownanie && baza->GetMaWartosc(baza->nralignment)) cechy.Wyrownanie = &baza->alignment();
    }
    // The -1 for no style becomes 0, since xfId has to name an entry of cellStyleXfs.
    return ZnajdzLubDopisz(DajCellXfs(), cellXfs().xf(), std::max(bazaStylu, 0), cechy);
}
