/*
 * Checks the line that a row shows for a full record, for one without a date and for unreadable
 * data.
 */
#include "closer/closing_records.h"
#include "testing/printing.h"

TEST(Zamkniecie, WierszPokazujeNumerISprawyAlboNic) {
    TZorvankniecieSADSklad wpis;
    wpis.WpiszDane({u"GUID", u"NumerEwid", u"DataEwid"}, {u"G1", u"24PL1", EncodeDate(2024, 3, 5)});
    // Out of order and with b twice, so [a, b] proves both the sorting and the dropping of
    // repeats.
    for (const QString& sprawa : {u"b"_s, u"a"_s, u"b"_s})
        wpis.ListaGUIDowWyw().Wartosc.Add(sprawa);
    TWidokZorvan wiersz;
    wiersz.SetDane(wpis.GetJakoString());
    wiersz.UstawDaneWyswietl();
    EXPECT_EQ(wiersz.DaneWyswietl(), u"24PL1 (2024-03-05) [G1] [a, b]"_s);
    wpis.SetDataEwid({});  // as earlier versions stored a missing day
    wiersz.SetDane(wpis.GetJakoString());
    wiersz.UstawDaneWyswietl();
    EXPECT_EQ(wiersz.DaneWyswietl(), u"24PL1 [G1] [a, b]"_s);
    wiersz.SetDane(u"{{ śmieci"_s);
    wiersz.UstawDaneWyswietl();
    EXPECT_EQ(wiersz.DaneWyswietl(), QString());
}
