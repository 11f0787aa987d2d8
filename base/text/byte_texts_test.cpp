#include "base/text/byte_texts.h"
#include "testing/printing.h"

TEST(TekstyAnsi, PytaniaZnajaPolskieLitery) {
    EXPECT_TRUE(JestPolskaLiteraAnsi('\xB9'));
    EXPECT_FALSE(JestPolskaLiteraAnsi('\xB1'));
    EXPECT_TRUE(ZnakWTablicyAnsi("b", "ab"));
    EXPECT_FALSE(ZnakWTablicyAnsi("ab", "ab"));
    EXPECT_TRUE(ZawieraTekstAnsi("\xB9", "m\xB9ka"));
    EXPECT_FALSE(ZawieraTekstAnsi("", "m\xB9ka"));
    EXPECT_TRUE(ZaczynaSieOdAnsi(" m\xB9ka", "M\xA5", zlBezWielkosci, true));
    EXPECT_FALSE(ZaczynaSieOdAnsi("m\xB9ka", "M\xA5"));
}

TEST(TekstyAnsi, ZmianyZachowujaInneBajty) {
    EXPECT_EQ(ZamienTekstAnsi("\x81    \xB9", "  ", " ", true), "\x81 \xB9");
    EXPECT_EQ(ObnizKodyZnakowAnsi("b\xB9"), "a\xB8");
    EXPECT_EQ(UsunZnakiAnsi("\xB3\xB9ka", u"ąk"), u"ła");
}
