#include "base/system/zip.h"
#include "testing/printing.h"

TEST(Zip, PlikWracaZArchiwum) {
    const QByteArray tresc = QByteArray("<Zgłoszenie/>\0\r\n", 17).repeated(10'000);
    const QByteArray archiwum = SpakujTekstDoZip(tresc, u"zgłoszenie.xml"_s);
    EXPECT_TRUE(archiwum.startsWith("PK"));
    EXPECT_LT(archiwum.size(), tresc.size() / 100);
    EXPECT_EQ(RozpakujPlikZZip(archiwum, u"zgłoszenie.xml"_s), tresc);
    EXPECT_EQ(SpakujTekstDoZip(tresc, u"zgłoszenie.xml"_s), archiwum);
    EXPECT_EQ(RozpakujPlikZZip(SpakujTekstDoZip({}, u"pusty"_s), u"pusty"_s), "");
}

TEST(Zip, UszkodzoneArchiwumToBlad) {
    const QByteArray archiwum = SpakujTekstDoZip("treść", u"a.xml"_s);
    EXPECT_THROW(RozpakujPlikZZip(archiwum, u"b.xml"_s), Exception);
    EXPECT_THROW(RozpakujPlikZZip("", u"a.xml"_s), Exception);
    EXPECT_THROW(RozpakujPlikZZip(archiwum.chopped(10), u"a.xml"_s), Exception);
    for (qsizetype gdzie = 0; gdzie < archiwum.size(); ++gdzie) {
        QByteArray zepsute = archiwum;
        zepsute[gdzie] = char(~zepsute[gdzie]);
        try {
            EXPECT_EQ(RozpakujPlikZZip(zepsute, u"a.xml"_s), "treść") << gdzie;
        } catch (const Exception&) {
        }
    }
}
