/*
 * Feeds the text form of a user to a plain person, who takes the name although the data is of the
 * derived class, and checks descriptions and a caption.
 */
#include "base/records/personal_data.h"
#include "testing/printing.h"

TEST(DaneOsobowe, CzytaDaneUzytkownika) {
    TDaneOsoboweUzytBazowe uzytkownik;
    uzytkownik.SetImie(u"Łucja"_s);
    uzytkownik.SetMiasto(u"Łódź"_s);
    TDaneOsobowe osoba;
    osoba.SetJakoString(uzytkownik.GetJakoString());
    EXPECT_EQ(osoba.OpisOsoby(), u"Łucja");
    osoba.SetNazwisko(u"Nowak"_s);
    EXPECT_EQ(osoba.OpisOsoby(), u"Nowak Łucja");
    EXPECT_EQ(uzytkownik.NazwaEdycjiPolaNr(TDaneOsoboweUzytBazowe::nrNrWpisuAgenta), u"Nr wpisu agenta");
}
