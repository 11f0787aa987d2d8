#include "base/system/text_compression.h"
#include "base/text/text_changes.h"
#include "testing/printing.h"

TEST(ZmianyTekstow, ZamianaTekstu) {
    EXPECT_EQ(ZamienTekst(u"aaa"_s, u"a", u"b"), u"bbb"_s);
    EXPECT_EQ(ZamienTekst(u"abab"_s, u"ab", u"x"), u"xx"_s);
    EXPECT_EQ(ZamienTekst(u"aaa"_s, u"aa", u"a"), u"aa"_s);
    EXPECT_EQ(ZamienTekst(u"aaaa"_s, u"aa", u"a", true), u"a"_s);
    EXPECT_EQ(ZamienTekst(u"a b"_s, u" ", u""), u"ab"_s);
    EXPECT_EQ(ZamienTekst(u"ab"_s, u"", u"x"), u"ab"_s);
    EXPECT_EQ(ZamienTekst(u"aa"_s, u"a", u"a", true), u"aa"_s);
    EXPECT_THROW(ZamienTekst(u"a"_s, u"a", u"aa", true), QVException);
}

TEST(ZmianyTekstow, UsuwanieIPodwajanie) {
    EXPECT_EQ(ZostawZnaki(u"a-b-c"_s, u"-c"), u"--c"_s);
    EXPECT_EQ(TylkoCyfry(u"a1ą2"_s), u"12"_s);
    EXPECT_EQ(TylkoLitery(u"a1ąZ"_s), u"aZ"_s);
    EXPECT_EQ(TylkoCyfryILitery(u"a1ą-Z"_s), u"a1Z"_s);
    EXPECT_EQ(UsunZnaki(u"a-b+c"_s, u"+-"), u"abc"_s);
    EXPECT_EQ(UsunZnak(u"a-b-"_s, u'-'), u"ab"_s);
    EXPECT_EQ(UsunKonceLinii(u"a\r\nb\tc\n"_s), u"ab\tc"_s);
    EXPECT_EQ(UsunZnakiSterujaceWide(u"a\r\nb\t c"_s), u"ab c"_s);
    EXPECT_EQ(UsunOstatniZnak(u';', u"a;;"_s), u"a;"_s);
    EXPECT_EQ(UsunOstatniZnak(u';', u";a"_s), u";a"_s);
    EXPECT_EQ(UsunZnakiSkrotu(u"&Zapisz && &wyślij &&& co&"_s), u"Zapisz && wyślij && co"_s);
    EXPECT_EQ(PodwojApostrofy(u"d'Arc'"_s), u"d''Arc''"_s);
    EXPECT_EQ(PoleCSV(u"ab"_s, u';'), u"ab"_s);
    EXPECT_EQ(PoleCSV(u"a;b"_s, u';'), u"\"a;b\""_s);
    EXPECT_EQ(PoleCSV(u"a\"b"_s, u';'), u"\"a\"\"b\""_s);
    EXPECT_EQ(PoleCSV(u"a\nb"_s, u';'), u"\"a\nb\""_s);
    EXPECT_EQ(PolaczZSeparatorem(u"a"_s, u"b"_s, u", "), u"a, b"_s);
    EXPECT_EQ(PolaczZSeparatorem(u""_s, u"b"_s, u", "), u"b"_s);
    EXPECT_EQ(PolaczZSeparatorem(u"a"_s, u""_s, u", "), u"a"_s);
}

TEST(ZmianyTekstow, ZakazaneEncjeXML) {
    struct {
        QByteArray Xml, Wynik;
        bool Usunieto;
    } const przypadki[] = {
        {"a&#8;b&#65;c", "ab&#65;c", true},
        {"a&#x1F;b", "ab", true},
        {"&#0;&#11;&#x9;&#10;&#13;&amp;&#31;", "&#x9;&#10;&#13;&amp;", true},
        {"a & b &lt;", "a & b &lt;", false},
        {"&#128230;&#x10FFFF;", "&#128230;&#x10FFFF;", false},  // allowed, though no single UTF-16 unit
        {"", "", false},
    };
    for (const auto& p : przypadki) {
        QByteArray xml = p.Xml;
        EXPECT_EQ(UsunZakazaneEncjeXML(xml), p.Usunieto) << p.Xml.toStdString();
        EXPECT_EQ(xml, p.Wynik);
    }
    for (const char* bledny : {"&#8;&#X1F;", "&#8;&#8", "&#8;&#;", "&#8;&#x8 ;", "&#8;&#-8;"}) {
        QByteArray xml = bledny;
        EXPECT_THROW(UsunZakazaneEncjeXML(xml), QVException) << bledny;
        EXPECT_EQ(xml, QByteArray(bledny));
    }
    QByteArray duzy = "&#x110000;";
    EXPECT_THROW(UsunZakazaneEncjeXML(duzy), ERangeError);
    duzy = "&#99999999999;";
    EXPECT_THROW(UsunZakazaneEncjeXML(duzy), ERangeError);
}

TEST(ZmianyTekstow, ZwykleLitery) {
    EXPECT_EQ(DuzeLitery(u"Straße żółć"_s), u"STRAßE ŻÓŁĆ"_s);  // the same length
    EXPECT_EQ(DuzeLitery(u"5 µg"_s), u"5 µG"_s);
    EXPECT_EQ(MaleLitery(u"ŻÓŁĆ-A"_s), u"żółć-a"_s);
    EXPECT_EQ(UsunPolskieZnaki(u"Zażółć gęślą jaźń, ŁÄŚ"_s), u"Zazolc gesla jazn, LÄS"_s);
    EXPECT_EQ(UsunObceZnaki(u"Müller Škoda Dvořák ß Ü ł"_s), u"Muller Skoda Dvorak S Ü ł"_s);
    EXPECT_EQ(UproscTekst(u"Żółć 12-b"_s, true), u"ZOLC 12B"_s);
    EXPECT_EQ(UproscTekst(u"Źdźbło ß"_s), u"ZDZBLOS"_s);
    EXPECT_EQ(UproscTekstZeZnakami(u"Ü-č.x"_s, u"Ü-"), u"Ü-CX"_s);
}

TEST(ZmianyTekstow, Podobienstwo) {
    EXPECT_EQ(OdlegloscEdycyjna(u"", u"abc", 2, 3, 5), 6);
    EXPECT_EQ(OdlegloscEdycyjna(u"abc", u"", 2, 3, 5), 15);
    EXPECT_EQ(OdlegloscEdycyjna(u"kot", u"koty", 1, 3, 6), 1);
    EXPECT_EQ(OdlegloscEdycyjna(u"koty", u"kot", 1, 3, 6), 6);
    EXPECT_EQ(OdlegloscEdycyjna(u"kitten", u"sitting", 1, 1, 1), 3);
    EXPECT_TRUE(PodobneTeksty(u"Kowalski"_s, u"Kowalskich"_s));
    EXPECT_FALSE(PodobneTeksty(u"Kowalskich"_s, u"Kowalski"_s));
    EXPECT_TRUE(PodobneTeksty(u"Żółć Sp. z o.o."_s, u"zolc spzoo"_s, true));
}

TEST(ZmianyTekstow, StronyKodowe) {
    const auto naZwykle = BudujTabliceZnakow(1, 0);
    const auto naISO = BudujTabliceZnakow(1, 4);
    const auto zISO = BudujTabliceZnakow(4, 1);
    int zmienione = 0;
    for (int bajt = 0; bajt < 256; ++bajt)
        zmienione += quint8(naZwykle[bajt]) != bajt;
    EXPECT_EQ(zmienione, 18);
    EXPECT_EQ(naZwykle[0xB9], 'a');
    EXPECT_EQ(quint8(naISO[0x9C]), 0xB6);  // ś
    EXPECT_EQ(quint8(zISO[0xB6]), 0x9C);
    EXPECT_EQ(quint8(BudujTabliceZnakow(0, 1)['a']), 'a');
    EXPECT_EQ(ObnizKodyZnakow(u"bcą"_s), u"abĄ"_s);
    EXPECT_THROW(ObnizKodyZnakow(Zera(256)), ERangeError);
}

TEST(ZmianyTekstow, DlugoscISkroty) {
    EXPECT_EQ(Spacje(2) + Zera(1) + Spacje(-1), u"  0"_s);
    EXPECT_EQ(DopelnijDoDlugosci(u"12"_s, 4, false, u'.'), u"12.."_s);
    EXPECT_EQ(DopelnijDoDlugosci(u"12345"_s, 4), u"12345"_s);
    EXPECT_EQ(DopelnijDoDlugosci(u"12345"_s, 4, true), u"1234"_s);
    EXPECT_EQ(DopelnijDoDlugosciZLewej(u"123"_s, 5, false, u'0'), u"00123"_s);
    EXPECT_EQ(DopelnijDoDlugosciZLewej(u"123456"_s, 5, true, u'0'), u"12345"_s);
    EXPECT_EQ(DopelnijDoDlugosciZLewej(u"123456"_s, 5, false, u'0'), u"123456"_s);
    EXPECT_EQ(WysrodkujTekst(u"ab"_s, 5), u" ab  "_s);
    EXPECT_EQ(WysrodkujTekst(u"abc"_s, 2), u"abc"_s);
    EXPECT_EQ(WysrodkujTekst(u"abc"_s, 2, true), u"ab"_s);

    struct {
        QString Wyraz;
        int MaxDlugosc;
        bool BezKropki;
        QString Skrot;
    } const przypadki[] = {
        {u"towarowy"_s, 5, false, u"towar."_s},
        {u"towarowy"_s, 5, true, u"towar"_s},
        {u"towar"_s, 5, false, u"towar"_s},
        {u"Według"_s, 5, false, u"wg"_s},
        {u"samochód"_s, 5, false, u"samoch."_s},
        {u"marka"_s, 4, false, u"marka"_s},  // the next vowel is the last letter
        {u"a"_s, 0, false, u"a"_s},
    };
    for (const auto& p : przypadki)
        EXPECT_EQ(SkrocWyraz(p.Wyraz, p.MaxDlugosc, p.BezKropki), p.Skrot);
    EXPECT_EQ(SkrocTekst(u" wagon  towarowy\r\nwedług listy"_s, 5), u"wagon towar. wg listy"_s);
    EXPECT_EQ(SkrocTekst(u"towarowy\twagon"_s, 5), u"towar. wagon"_s);
}

TEST(ZmianyTekstow, Kompresja) {
    const QByteArray tekst = "za\xBF\xF3\xB3\xE6";
    const QByteArray skompresowany = QByteArray::fromHex("789c63636060a84adcff79f333000d28042d");
    EXPECT_EQ(KompresujTekst(tekst), skompresowany);  // checksums are made of it
    EXPECT_EQ(DekompresujTekst(skompresowany), tekst);
    EXPECT_EQ(DekompresujTekst(KompresujTekst({})), QByteArray());
    const QByteArray duzy(1'000'000, 'x');
    EXPECT_EQ(DekompresujTekst(KompresujTekst(duzy)), duzy);

    EXPECT_THROW(DekompresujTekst("to nie zlib"), EZlibError);
    EXPECT_THROW(DekompresujTekst(skompresowany.first(10)), EZlibError);
    // Promises two billion bytes and has three.
    EXPECT_THROW(DekompresujTekst(QByteArray::fromHex("789c6398625a9e98940c0008ae0267")), EReadError);
}
