/*
 * Checks the text routines of the host with GoogleTest: both directions of the conversion,
 * patterns with kept names, masks and the hiding of passwords.
 */
#include "host/texts.h"
#include <gtest/gtest.h>

TEST(TekstyHosta, TekstObiektuMaDwaKodowania) {
    // In the second case the word in double quotes stays UTF-8, while the letters around a double
    // quote within single quotes are converted.
    const std::pair<std::string, std::string> przypadki[] = {
        {"Łoś \"ą\"", "\xA3o\x9C \"\xB9\""},
        {"object T|A=\"Łoś\"|B='ą\"ą'|end", "object T|A=\"Łoś\"|B='\xB9\"\xB9'|end"},
    };
    for (const auto& [tekst, bajty] : przypadki) {
        EXPECT_EQ(NaLacze(tekst), bajty);
        EXPECT_EQ(ZLacza(bajty), tekst);
    }
}

TEST(TekstyHosta, WzorZapamietujePola) {
    TZmienne zmienne;
    EXPECT_TRUE(Pasuje("A.*.<id>", "A.B.C.x1", zmienne));
    EXPECT_EQ(Podstaw("D.<id>.<id>", zmienne), "D.x1.x1");
    // In turn: an empty last field, a dot too few, a small letter where patterns want a capital,
    // and no text at all.
    for (const char* inny : {"A.B.", "A.x1", "a.B.x1", ""})
        EXPECT_FALSE(Pasuje("A.*.<id>", inny, zmienne)) << inny;
    EXPECT_FALSE(Pasuje("A", "AB", zmienne));
    EXPECT_TRUE(Pasuje("<IE599>*</IE599>", "<IE599>1.5</IE599>", zmienne));
    EXPECT_FALSE(Pasuje("<IE599>", "<IE529>", zmienne));
}

TEST(TekstyHosta, MaskaObejmujeCalePola) {
    EXPECT_TRUE(MaskaObejmuje("A.*", "a.B.C"));
    // A.BC begins like the mask, but fields are compared whole.
    for (const char* inny : {"A", "A.BC", "A.B.C"})
        EXPECT_FALSE(MaskaObejmuje("A.B", inny)) << inny;
}

TEST(TekstyHosta, HaslaNieTrafiajaDoZapisu) {
    // The first password holds a bar and a doubled quote within its quotes, and the last one is
    // never closed.
    EXPECT_EQ(UkryjHasla("object T|HasloBazy=\"a|\"\"b\"#13'c'|LoginBazy=\"sa\"|Haslo='x"),
        "object T|HasloBazy=(hidden)|LoginBazy=\"sa\"|Haslo=(hidden)");
}
