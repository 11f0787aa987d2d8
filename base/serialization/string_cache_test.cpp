#include "base/serialization/string_cache.h"
#include "testing/printing.h"

TEST(PamiecNapisow, RowneTekstyDzielaPamiec) {
    TStringCache napisy;
    QString pierwszy = QString::fromUtf8("żółw"), drugi = QString::fromUtf8("żółw");
    EXPECT_TRUE(napisy.UseOn(pierwszy) && napisy.UseOn(drugi));
    EXPECT_EQ(pierwszy.constData(), drugi.constData());
    const QString kod = napisy.DajASCII("PL");
    EXPECT_EQ(napisy.DajASCII("PL").constData(), kod.constData());

    QString dlugi(TStringCache::NajdluzszyTekst + 1, u'a');
    EXPECT_FALSE(napisy.UseOn(dlugi));
}

// More texts than places, and some that people would take for the same.
TEST(PamiecNapisow, ZadenTekstNieStajeSieInnym) {
    TStringCache napisy;
    for (int i = 0; i < 10'000; ++i) {
        const QString numer = QString::number(i);
        ASSERT_EQ(napisy.DajASCII(numer.toLatin1()), numer);
        for (const QString& koniec : {u"ab"_s, u"AB"_s, u"a\u00ADb"_s}) {
            QString tekst = numer + koniec;
            napisy.UseOn(tekst);
            ASSERT_EQ(tekst, numer + koniec);
        }
    }
}
