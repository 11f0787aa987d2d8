#include "export/xlsx/package.h"
#include "export/xlsx/parts/part_xml.h"
#include "testing/printing.h"

// The part as it is written after it was read from this text. Apostrophes stand for the quotation marks.
template<class TCzesc> static QByteArray PoOdczycie(const QByteArray& tekst) {
    TCzesc czesc;
    czesc.WczytajZeStringuXML(tekst);
    TMemoryStream wynik;
    TZapisywaczXML_XSLX(wynik).ZapiszObiekt(czesc);
    wynik.SetPosition(0);
    return wynik.ReadToEnd().split('\n').last().replace('"', '\'');
}

TEST(CzesciSkoroszytu, StyleZachowujaGoleElementyAFormatyLiczbIdaPierwsze) {
    const QByteArray formaty = "<numFmts count='1'><numFmt numFmtId='164' formatCode='0.0'/></numFmts>";
    const QByteArray reszta = "<fonts count='1'><font><b/><i val='0'/><sz val='8.5'/></font></fonts>"
                              "<borders><border><left/><top style='thin'><color auto='1'/></top></border></borders>";
    EXPECT_EQ(PoOdczycie<TStyleSheet>("<styleSheet>" + reszta + "<colors><x/></colors>" + formaty + "</styleSheet>"),
        QByteArray("<styleSheet>" + formaty + reszta + "</styleSheet>"));
}

TEST(CzesciSkoroszytu, TekstyILancuchObliczenWracajaBezZmian) {
    const QByteArray teksty = "<sst count='3'><si><t xml:space='preserve'> a </t></si><si><t></t></si>"
                              "<si><r><rPr><b/></rPr><t xml:space='preserve'>b </t></r><r><t>c</t></r></si></sst>";
    EXPECT_EQ(PoOdczycie<TSst>(teksty), teksty);
    const QByteArray lancuch = "<calcChain><c r='A1' i='1' l='1'/><c r='B2'/></calcChain>";
    EXPECT_EQ(PoOdczycie<TCalcChain>(lancuch), lancuch);
}

TEST(CzesciSkoroszytu, ZKilkuNazwZostajeOstatnia) {
    const QByteArray ostatnia = "<definedName name='b'>B1</definedName></definedNames></workbook>";
    EXPECT_EQ(
        PoOdczycie<TWorkbook>("<workbook><definedNames><definedName name='a' hidden='1'>A1</definedName>" + ostatnia),
        QByteArray("<workbook><definedNames>" + ostatnia));
}

TEST(CzesciSkoroszytu, MotywDostajeElementyKtorychWymagaStandard) {
    const QByteArray pelne = "<a:solidFill><a:schemeClr val='phClr'/></a:solidFill>";
    const QByteArray cieniowane = "<a:gradFill><a:gsLst><a:gs pos='0'><a:schemeClr val='phClr'><a:satMod val='150%'/>"
                                  "<a:lumMod val='7'/></a:schemeClr></a:gs></a:gsLst></a:gradFill>";
    const auto tla = [](const QByteArray& wypelnienia) -> QByteArray {
        return "<a:fmtScheme><a:bgFillStyleLst>" + wypelnienia + "</a:bgFillStyleLst></a:fmtScheme></a:themeElements>";
    };
    EXPECT_EQ(PoOdczycie<TTheme>("<a:theme xmlns:a='n'><a:themeElements><a:fontScheme><a:minorFont>"
                                 "<a:latin typeface='X'/></a:minorFont></a:fontScheme>"
                  + tla(cieniowane + pelne) + "<a:objectDefaults><a:spDef/></a:objectDefaults></a:theme>"),
        QByteArray("<a:theme xmlns:a='n' name=''><a:themeElements><a:fontScheme><a:minorFont><a:latin typeface='X'/>"
                   "<a:ea typeface=''/><a:cs typeface=''/></a:minorFont></a:fontScheme>"
            + tla(pelne + cieniowane) + "<a:objectDefaults/><a:extraClrSchemeLst/><a:extLst/></a:theme>"));
}

TEST(CzesciSkoroszytu, PakietZachowujeTylkoRelacjeDoZapisywanychCzesci) {
    TRelationships relacje;
    relacje.WczytajZeStringuXML("<Relationships><Relationship Id='a' Target='docProps/thumbnail.jpeg'/>"
                                "<Relationship Id='b' Target='/xl/workbook.xml'/></Relationships>");
    relacje.WypelnijDlaPakietu();
    ASSERT_EQ(relacje.Relationship().GetIleObiektow(), 1);
    EXPECT_EQ(relacje.Relationship()[0]->Id(), u"b"_s);
}
