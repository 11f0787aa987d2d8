#include "export/xlsx/cell_formats.h"
#include "export/xlsx/parts/style_sheet.h"
#include "testing/printing.h"

TEST(FormatyCelek, KodStajeSieMaskami) {
    const std::pair<QStringView, QStringView> przypadki[] = {
        {u"#,##0.00;[Red](#,##0.00)", u"1 2 #,##0.00|(#,##0.00)||"},
        {u"0;-0;\"a;b\";@;0", u"1 4 0|-0|\"a;b\"|@"},
        {u"[$€-415]#,##0.00_)", u"1 1 €#,##0.00 |||"},
        {u"[$USD] 0*x;", u"1 1 USD 0|||"},
        {u"0.0\\x'\\", u"1 1 0.0\"x\"\"'\"|||"},
        {u"[$-415]d mmm", u"2 1 d mmm|||"},
        {u"# d", u"3 1 # d|||"},
        {u"General", u"0 1 General|||"},
    };
    for (const auto& [kod, wynik] : przypadki) {
        TFormatCelki format;
        format.UstawFormat(tfcBrak, kod);
        EXPECT_EQ(Format(u"%d %d %s|%s|%s|%s",
                      {int(format.TypFormatu()), int(format.IleMasek()), format.Maska(), format.MaskaNeg(),
                          format.MaskaZero(), format.MaskaTxt()}),
            wynik);
    }
}

TEST(FormatyCelek, TekstWygladaJakKazeStyl) {
    const std::tuple<int, QString, QStringView> przypadki[] = {{10, u"0.125"_s, u"12.50"}, {1, u"3e9"_s, u"3000000000"},
        {2, u"abc"_s, u"abc"}, {49, u"1.50"_s, u"1.50"}, {21, u"0.75"_s, u"18:00:00"}, {45, u"0.0625"_s, u"30:00"},
        {14, u"1e300"_s, u"1e300"}, {164, u"0"_s, u"nic"}, {164, u"-2"_s, u"(2.0)"}};
    TStyleSheet style;
    style.numFmts().numFmt().Dodaj().WpiszDane({u"numFmtId", u"formatCode"}, {164, u"0.0;(0.0);\"nic\""});
    TListaFormatowCelki formaty;
    EXPECT_EQ(formaty.DajFormatCelki(99, style).Formatuj(u"1.0"_s, UstawieniaProgramu()), u"1.0"_s);
    for (const auto& [format, tekst, wynik] : przypadki) {
        const int styl = style.DajStyl(-1, {.FormatLiczb = format});
        EXPECT_EQ(formaty.DajFormatCelki(styl, style).Formatuj(tekst, UstawieniaProgramu()), wynik) << format;
    }
}
