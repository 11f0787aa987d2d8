#include "base/core/escaping.h"
#include "base/core/values.h"
#include "testing/printing.h"

TEST(Znaki, KazdyBajtPrzechodziPrzezXMLIJSON) {
    for (int bajt = 0; bajt < 256; ++bajt) {
        const QByteArray zrodlo = "a" + QByteArray(1, char(bajt)) + "b";
        const QString tekst = PolskiAnsiNaString(zrodlo);
        for (const TOpcjeZnakowXML opcje :
            {TOpcjeZnakowXML{false, false}, {false, true}, {true, false}, {true, true}}) {
            const QByteArray xml = KodujZnakiXMLAnsi(zrodlo, opcje);
            EXPECT_EQ(DlugoscAnsiWXML(zrodlo, opcje), xml.size()) << bajt;
            EXPECT_EQ(DlugoscTekstuWXML(tekst, opcje), xml.size()) << bajt;
            const bool znika = opcje.BezSterujacych && bajt < ' ' && bajt != '\t' && bajt != '\n';
            EXPECT_EQ(DekodujZnakiXML(PolskiAnsiNaString(xml)), znika ? u"ab"_s : tekst) << bajt;
        }
        const QByteArray json = KodujZnakiJSONAnsi(zrodlo);
        EXPECT_EQ(DlugoscAnsiWJSON(zrodlo), json.size()) << bajt;
        EXPECT_EQ(DekodujZnakiJSON(PolskiAnsiNaString(json)), tekst) << bajt;
    }
}

TEST(Znaki, Zapis) {
    const QByteArray zrodlo = "<a b=\"1\">&'\t\r\x1F/\\\x7F";
    EXPECT_EQ(KodujZnakiXMLAnsi(zrodlo), "&lt;a b=&quot;1&quot;&gt;&amp;&apos;&#9;&#13;&#31;/\\\x7F");
    EXPECT_EQ(
        KodujZnakiXMLAnsi(zrodlo, {.Znormalizowany = true}), "&lt;a b=&quot;1&quot;>&amp;'&#x9;&#xD;&#x1F;/\\\x7F");
    EXPECT_EQ(KodujZnakiXMLAnsi("\t\r\n\x1F", {.BezSterujacych = true}), "&#9;&#10;");
    EXPECT_EQ(KodujZnakiJSONAnsi(zrodlo), "<a b=\\\"1\\\">&'\\t\\r\\u001F/\\\\\x7F");
    EXPECT_EQ(KodujZnakiXMLAnsi("\1\1\1\1&"_ba, {.BezSterujacych = true}), "&amp;");  // as long as before
    EXPECT_EQ(DlugoscTekstuWXML(u"Ж&"), 6);
}

TEST(Znaki, BezZmianNieMaKopii) {
    const QByteArray bajty = "zwykły tekst";
    EXPECT_EQ(KodujZnakiXMLAnsi(bajty).constData(), bajty.constData());
    EXPECT_EQ(KodujZnakiJSONAnsi(bajty).constData(), bajty.constData());
    const QString tekst = u"zwykły tekst"_s;
    EXPECT_EQ(DekodujZnakiXML(tekst).constData(), tekst.constData());
    EXPECT_EQ(DekodujZnakiJSON(tekst).constData(), tekst.constData());
}

TEST(Znaki, OdczytXML) {
    const std::pair<QString, QString> przypadki[] = {
        {u"&#65;&#x41;&#x0000000000061;"_s, u"AAa"_s}, {u"&#x1F600;&#55357;&#56832;"_s, u"😀😀"_s},
        {u"x&AMP;y&amp"_s, u"x&AMP;y&amp"_s},
        {u"a & b &lt; c &lt;"_s, u"a & b &lt; c <"_s},  // up to the semicolon it is one unknown reference
    };
    for (const auto& [xml, tekst] : przypadki) {
        EXPECT_EQ(DekodujZnakiXML(xml), tekst);
        EXPECT_EQ(DekodujUTF8WXML(xml.toUtf8()), tekst);
    }
    for (const QString& bledny : {u"&#1x;"_s, u"&#;"_s, u"&#x;"_s, u"&#X41;"_s, u"&#65"_s, u"&#-1;"_s, u"&#x110000;"_s,
             u"&#4294967361;"_s, u"&#x4@;"_s})
        EXPECT_THROW(DekodujZnakiXML(bledny), QVException) << qPrintable(bledny);
}

TEST(Znaki, OdczytJSON) {
    EXPECT_EQ(DekodujZnakiJSON(uR"(\u0105\u01Fa\/\"\\n\n)"_s), u"ą\u01FA/\"\\n\n"_s);
    for (const QString& bledny : {uR"(\x)"_s, uR"(a\)"_s, uR"(\u010)"_s, uR"(\u010g)"_s, uR"(\u010`)"_s, uR"(\Ж)"_s})
        EXPECT_THROW(DekodujZnakiJSON(bledny), QVException) << qPrintable(bledny);
}

TEST(Znaki, OdczytZUTF8) {
    for (char32_t kod = 1; kod <= QChar::LastValidCodePoint; kod += kod < 0x900 ? 1 : 251) {
        if (QChar::isSurrogate(kod)) continue;
        for (const qsizetype przed : {0, 15, 16, 40}) {
            const QString tekst = QString(przed, u'a') + QString::fromUcs4(&kod, 1) + QString(20, u'b');
            EXPECT_EQ(DekodujUTF8WJSON(KodujZnakiJSONAnsi(tekst.toUtf8())), tekst) << uint(kod);
            EXPECT_EQ(DekodujUTF8WXML(KodujZnakiXMLAnsi(tekst.toUtf8())), tekst) << uint(kod);
        }
    }
    for (const QByteArray& bajty : {"\x80"_ba, "\xC4"_ba, "\xC4z"_ba, "\xC0\x80"_ba, "\xE0\x9F\xBF"_ba,
             "\xED\xA0\x80"_ba, "\xF4\x90\x80\x80"_ba, "\xF8\x88\x80\x80\x80"_ba, "&x\xFF;"_ba}) {
        EXPECT_FALSE(bajty.isValidUtf8());
        EXPECT_EQ(DekodujUTF8WXML(bajty), std::nullopt) << bajty.toHex().constData();
    }
}

TEST(Liczby, ZapisDziesietny) {
    for (const qint64 liczba : {0LL, 7LL, -10LL, 12345678901234LL, LLONG_MAX, LLONG_MIN})
        EXPECT_EQ(IntNaAnsi(liczba), std::to_string(liczba).c_str());
}
