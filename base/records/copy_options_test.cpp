#include "base/records/copy_options.h"
#include "testing/printing.h"

TEST(OpcjeKopiowania, ZCudzychZapisujeSieTylkoKtoreToSa) {
    TKonfKopiowaniaCudza cudza;
    cudza.WpiszDane({u"GUIDOpcji", u"Separator", u"CoKopiowac[0].NazPola", u"NazwaOpcji", u"Uzytkownik", u"Uzyj"},
        {u"G", u";", u"MRN", u"Raport", u"Anna", true});
    TKonfKopiowaniaCudza odczytana;
    odczytana.SetJakoString(cudza.GetJakoString());
    EXPECT_TRUE(odczytana.PolaPusteOprocz(
        {TKonfKopiowaniaCudza::nrGUIDOpcji, TKonfKopiowaniaCudza::nrNazwaOpcji, TKonfKopiowaniaCudza::nrUzyj}));
    EXPECT_TRUE(odczytana.Uzyj());

    cudza.UsunCudzeDane();
    EXPECT_TRUE(cudza.PolaPusteOprocz({TKonfKopiowaniaCudza::nrNazwaOpcji}));
    EXPECT_EQ(cudza.NazwaOpcji(), u"Raport"_s);
}
