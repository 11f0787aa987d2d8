#include "base/core/errors.h"
#include "export/xlsx/columns.h"
#include "testing/printing.h"

TEST(KolumnyArkusza, NazwyINumerySaSwoimiOdwrotnosciami) {
    QString nazwa, poprzednia;
    for (int numer = 1; numer <= 16384; ++numer) {
        poprzednia = nazwa;
        NastepnaKolumnaExcela(nazwa);
        ASSERT_EQ(NumerKolumnyExcela(nazwa), numer);
        ASSERT_EQ(PorownajAdresyKomorek(poprzednia, nazwa), -1);
    }
    EXPECT_EQ(nazwa, u"XFD"_s);
    EXPECT_EQ(NazwaKolumnyExcela(702) + NazwaKolumnyExcela(703) + NazwaKolumnyExcela(0), u"ZZAAA"_s);
    EXPECT_EQ(TrescBledu([] { NumerKolumnyExcela(u"Ab"); }), u"NumerKolExcela:\"b\" w \"Ab\""_s);
    EXPECT_THROW(NumerKolumnyExcela(u"ZZZZZZZZ"), QVException);
}
