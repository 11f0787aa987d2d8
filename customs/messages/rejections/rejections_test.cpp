/*
 * Reads rejections from short XML texts and checks what the methods draw from them. The gateway's
 * message is then changed in place, so that the second round shows which content wins and how the
 * description grows with the number of errors.
 */
#include "customs/messages/rejections/gateway_rejection.h"
#include "customs/messages/rejections/platform_rejection.h"
#include "testing/printing.h"

TEST(PWK2, OpisujeBledyIOddajeOdrzuconyDokument) {
    TPWK2 pwk;
    // An object with nothing read must give two empty results rather than fail on a missing
    // branch.
    EXPECT_EQ(pwk.TrescKomOdrzucWPWK2() + pwk.TrescBleduVizovo().toUtf8(), QByteArray());
    pwk.WczytajZeStringuXML(
        "<PWK2 Id=\"7\"><Odrzucenie Data=\"wczoraj\"><Blad Tekst=\"Zły kod\" Wskaznik=\"Towar(1)\"/>"
        "<Dokument Zawartosc=\"&lt;Ł/>\"/><Email Zawartość=\"list\"/></Odrzucenie></PWK2>");
    EXPECT_EQ(pwk.Id(), u"7"_s);
    EXPECT_EQ(pwk.Odrzucenie().Email().Zawartosc(), u"list"_s);
    // "wczoraj" is not a date, so it is shown as it came. The two spaces are the one after the
    // bracket and the one that begins each item.
    EXPECT_EQ(pwk.TrescBleduVizovo(), u"[wczoraj]  1. Zły kod[Towar(1)]"_s);
    EXPECT_EQ(pwk.TrescKomOdrzucWPWK2(), "<Ł/>"_ba);

    // The byte A3 alone is not valid UTF-8, so it comes back unchanged only if nothing converts
    // it. Zawartosc is still filled, which shows that the Base64 form goes first.
    pwk.Odrzucenie().Dokument().SetZawartoscB64("<\xA3/>"_ba.toBase64());
    pwk.Odrzucenie().SetCzasOdrzucenia(u"2024-03-05 14:07:09"_s);
    pwk.Odrzucenie().Blad().Dodaj().SetTekst(u"Drugi"_s);
    EXPECT_EQ(pwk.TrescBleduVizovo(), u"[24-03-05 14:07] 2 błędy: 1. Zły kod[Towar(1)] 2. Drugi"_s);
    EXPECT_EQ(pwk.TrescKomOdrzucWPWK2(), "<\xA3/>"_ba);
    // Index 11 makes the list grow to 12 entries, which calls for the third plural form, "błędów".
    pwk.Odrzucenie().Blad().DajLubDodaj(11);
    EXPECT_TRUE(pwk.TrescBleduVizovo().contains(u"] 12 błędów: 1."));
}

TEST(OdrzucenieKomunikatu, ZbieraTresciWszystkichInformacji) {
    TOdrzucenieKomunikatu odrzucenie;
    TStringList linie;
    // An old line that must vanish even when there is nothing to add.
    linie.Add(u"stara"_s);
    EXPECT_FALSE(odrzucenie.Informacja().WpiszTrescBledowDoStrings(linie));
    // The upper case in XMLNS:XSI shows that attribute names are matched regardless of case.
    EXPECT_TRUE(odrzucenie.WczytajZeStringuXML(R"(<OdrzucenieKomunikatu XMLNS:XSI="urn:i" xmlns="urn:o"
        NazwaSystemuWydajacego="AIS-ICS" NazwaPodmiotuWydającego="Izba">
      <Informacja><WskaznikXpath>/a/b</WskaznikXpath><Tresc Tekst="Błąd" Jezyk="pl"/><Tresc Tekst=" "/></Informacja>
      <Informacja><Tresc Tekst="Drugi"/><Tresc Tekst="Second" Jezyk="en"/></Informacja></OdrzucenieKomunikatu>)"));
    EXPECT_TRUE(odrzucenie.Informacja().WpiszTrescBledowDoStrings(linie));
    // Three lines from four texts: the blank one is left out, and the English one stays beside the
    // Polish ones.
    EXPECT_EQ(linie.Text(), u"Błąd\r\nDrugi\r\nSecond\r\n"_s);
    EXPECT_EQ(odrzucenie.Informacja()[0]->WskaznikXpath()[0]->Xpath(), u"/a/b"_s);
    EXPECT_EQ(odrzucenie.NazwaPodmiotuWydajacego() + odrzucenie.xsi() + odrzucenie.xmlns(), u"Izbaurn:iurn:o"_s);
    EXPECT_TRUE(odrzucenie.WydanePrzezAIS() && !odrzucenie.WydanePrzezAES());
}
