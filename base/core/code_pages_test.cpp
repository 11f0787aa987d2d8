#include "base/core/text.h"
#include "testing/printing.h"

TEST(StronyKodowe, KazdyBajtWracaZTekstu) {
    QByteArray bajty;
    for (int bajt = 0; bajt < 256; ++bajt)
        bajty += char(bajt);
    for (const TStronaKodowa strona : {cpWin1250, cpWin1251, cpISO88591, cpISO88592})
        EXPECT_EQ(UnicodeNaAnsi(AnsiNaUnicode(bajty, strona), strona), bajty) << strona;
}

TEST(StronyKodowe, Znaki) {
    EXPECT_EQ(AnsiNaUnicode("\x8C\xB9\xF3\x80", cpWin1250), u"Śąó€"_s);
    EXPECT_EQ(AnsiNaUnicode("\xC6\xB9\xFF", cpWin1251), u"Ж№я"_s);
    EXPECT_EQ(AnsiNaUnicode("\xE3\xA4", cpISO88591), u"ã¤"_s);
    EXPECT_EQ(AnsiNaUnicode("\xB1\xA6\xF3", cpISO88592), u"ąŚó"_s);
    EXPECT_EQ(AnsiNaUnicode("\xC5\x81", cpUTF8), u"Ł"_s);
    EXPECT_EQ(AnsiNaUTF8("\xA3", cpWin1250), QByteArray("\xC5\x81"));
}

TEST(StronyKodowe, ZnakBezBajtuJestZastapiony) {
    struct {
        QStringView Tekst;
        TStronaKodowa Strona;
        QByteArray Bajty;
        bool Zastapiono;
    } const przypadki[] = {
        {u"aЖó", cpWin1250, "a#\xF3", true},
        {u"aЖ", cpWin1251, "a\xC6", false},
        {u"ąЖ", cpUTF8, "\xC4\x85\xD0\x96", false},
        {u"a\u0328z\u0301", cpWin1250, "\xB9\x9F", false},  // letters with their accents apart
        {u"a\u0328Ж", cpWin1250, "\xB9#", true},
    };
    for (const auto& [tekst, strona, bajty, zastapiono] : przypadki) {
        bool wynik = !zastapiono;
        EXPECT_EQ(UnicodeNaAnsi(tekst, strona, '#', &wynik), bajty);
        EXPECT_EQ(wynik, zastapiono) << bajty.constData();
    }
}

TEST(StronyKodowe, TekstBezPodanegoKodowania) {
    for (const QString& tekst : {u""_s, u"Sp. z o.o."_s, u"Żółć"_s, u"SPÓŁKA"_s, u"CZĘŚCI WZIĘŁA PODRÓŻ WIĘŹ"_s,
             u"RÓŻA KSIĘŻYC PÓŹNO KRÓŚCIENKO"_s, u"ciężą"_s}) {
        EXPECT_EQ(UTF8LubAnsiNaString(tekst.toUtf8()), tekst);
        EXPECT_EQ(UTF8LubAnsiNaString(StringNaPolskiAnsi(tekst)), tekst);
        EXPECT_EQ(TekstZNosnika(PolskiAnsiNaString(tekst.toUtf8())), tekst);
        EXPECT_EQ(TekstZNosnika(tekst), tekst);
    }
    // Their bytes may be Polish letters in Windows-1250, too.
    for (const QString& tekst : {u"Əliyev"_s, u"LƯU"_s, u"柳"_s, u"я"_s, u"\uFEFFPoz. 1"_s})
        EXPECT_TRUE(WygladaNaUTF8(tekst.toUtf8())) << tekst;
}

TEST(StronyKodowe, KodowanieXMLMaNazwe) {
    for (int i = tkxWin1250; i <= tkxISO88591; ++i)
        EXPECT_EQ(KodowanieXMLWgNazwy(NazwaKodowaniaXML(TTypKodowaniaXML(i))), i);
    EXPECT_EQ(KodowanieXMLWgNazwy("UTF-8"), tkxUTF8);
    EXPECT_EQ(KodowanieXMLWgNazwy("latin2"), tkxDomyslny);
    EXPECT_EQ(NazwaKodowaniaXML(tkxDomyslny), "windows-1250");
    EXPECT_EQ(StronaKodowaniaXML(tkxISO88592), cpISO88592);
}
