#include "base/text/file_names.h"
#include "testing/printing.h"

TEST(NazwyPlikow, DozwolonaNazwa) {
    const struct {
        QString Nazwa;
        QChar Zastepczy;
        bool Bezpieczne;
        QString Wynik;
    } przypadki[] = {
        {u"a:b?.txt"_s, u'_', false, u"a_b_.txt"_s},
        {u"a:b?.txt"_s, {}, false, u"ab.txt"_s},
        {u"con.txt"_s, u'_', false, u"con_.txt"_s},
        {u"a/b\\..x*"_s, u'_', false, u"a_b_..x_"_s},
        {u"Żółć 1.xm~l"_s, u'-', true, u"Zolc-1.xm-l"_s},
        {u"bez"_s, u'_', false, u"bez"_s},
        {u"kropka."_s, u'_', false, u"kropka"_s},
        {QString(300, u'a') + u".txt"_s, u'_', false, QString(235, u'a') + u".txt"_s},
        {QString(300, u'ł') + u".txt"_s, u'_', false, QString(125, u'ł') + u".txt"_s},  // 254 bytes
        {u"Zał. "_s + QString(300, u'a'), u'_', false, u"Zał. "_s + QString(230, u'a')},
    };
    for (const auto& [nazwa, zastepczy, bezpieczne, wynik] : przypadki)
        EXPECT_EQ(DajUnikalnaNazwePliku(nazwa, zastepczy, bezpieczne), wynik);
}

TEST(NazwyPlikow, Sciezki) {
    const struct {
        QStringView Baza;
        QString Sciezka, Wynik;
    } przypadki[] = {
        {u"C:\\a\\b", u"..\\c\\d.txt"_s, u"C:\\a\\c\\d.txt"_s},
        {u"C:\\a\\b\\", u".\\c.d\\e"_s, u"C:\\a\\b\\c.d\\e\\"_s},
        {u"C:\\a", u"\\\\serwer\\x"_s, u"\\\\serwer\\x"_s},
        {u"C:\\a", u"d:x"_s, u"d:x"_s},
        {u"/a/b", u"../../c.xml"_s, u"/c.xml"_s},
        {u"/a", u"../../../c.xml"_s, u"/c.xml"_s},
        {u"/a", u"/b"_s, u"/b"_s},
        {u"/a", u"..x/b.c"_s, u"/a/..x/b.c"_s},
        {u"/a/b", u"..\\c\\d.txt"_s, u"/a/c/d.txt"_s},  // settings come from other systems
        {u"/a/b", u""_s, u"/a/b/"_s},
    };
    for (const auto& [baza, sciezka, wynik] : przypadki)
        EXPECT_EQ(RozwinSciezke(baza, sciezka), wynik) << sciezka.toStdString();

    EXPECT_TRUE(MaRozszerzenie(u"/a.b/c.XML", u".xml"));
    EXPECT_FALSE(MaRozszerzenie(u"/a.xml/c", u".xml"));
}
