#include "customs/messages/entry/short_declaration.h"
#include "customs/messages/entry/short_declaration_document.h"
#include "testing/customs/host_services.h"
#include "testing/customs/message_checks.h"

namespace {

using DeklaracjaSkrocona = TTestKontroli;

constexpr char Deklaracja[] =
    R"(<DS><DeklaracjaSkrocona NrWlasny='15DS0000000001' LiczbaOpakowan='3' MasaBrutto='10' MasaNetto='9' OpisTowaru='O'>
    <UC UCDeklaracji='PL321010'><Lokalizacja Miejsce='M' MiejsceAdres='Polna 7'/></UC>
    <Przedstawiajacy TIN='PL1' Nazwa='N' UlicaNumer='Długa 12/3' KodPocztowy='K' Miejscowosc='M' Kraj='PL' Regon='12345678512347' TelefonFaks='123' EMail='a@b.pl'/>
    <Transport Rodzaj='3' Znaki='GA1'/><Kontener Nr='CSQU3054384'/><Opakowania RodzOpak='CT' Ilosc='3'/>
    <MiejsceData Miejsce='M' Data='2015-10-11' NazwiskoImie='N' Regon='123456785'/></DeklaracjaSkrocona></DS>)";

}  // namespace

TEST_F(DeklaracjaSkrocona, Kontrola) {
    Sprawdz<TDS>(Deklaracja, u"DeklaracjaSkrocona."_s,
        {
            {u"", u""},
            {u"MiejsceData.Data=2015-10-12", u"brak numeru EORI lub wartości \"NATURAL PERSON\" przedstawiającego"},
            {u"NrWlasny=14DS0000000001", u"niepoprawny numer własny deklaracji..."},
            {u"Opakowania[1].RodzOpak=VR;Opakowania[1].Ilosc=7",
                u"wpisana liczba opakowań (3) nie zgadza się z sumą opakowań z listy opakowań (4)|do Celiny "
                u"wysłane..."},
            {u"MasaBrutto=0;OpisTowaru= ",
                u"masa brutto musi być większa od zera|masa brutto nie może być mniejsza niż masa netto|błędny "
                u"(pusty..."},
            {u"MasaBrutto=;UC.UCDeklaracji=pl1;UC.Lokalizacja.Miejsce=",
                u"brak masy brutto|błędny numer kodu urzędu celnego deklaracji...|brak lokalizacji towaru"},
            {u"Przedstawiajacy.Regon=123456785;MiejsceData.Regon=123456789",
                u"błędny REGON przedstawiającego - musi...|błędny REGON składającego"},
            {u"Transport[0].Rodzaj=;Transport[0].Zamkniecie[9].Nr=Z",
                u"błędny środek transp. nr 1: \"brak rodzaju transportu\",\"nie może być więcej niż 9 zamknięć "
                u"celnych\""},
            {u"Transport=;Kontener[1].Nr=a",
                u"musi być co najmniej jeden...|błędny kontener nr 2: \"błędny numer \"\"a\"\" kontenera..."},
            {u"DokumentPoprzedni[0].Kod=355;DokumentWymagany[0].NrVizovo=X;Odbiorcy[1].Nazwa=N",
                u"błędne dane dokumentu poprz. nr 1: \"Numer musi...|błędne dane dokumentu wymag. nr 1: \"brak kodu "
                u"dokumentu wymaganego\"|brak nazwy odbiorcy o numerze 1"},
        });
    Sprawdz<TDSZamkniecie>("<DSZamkniecie Ilosc='1' Nr='Z'/>", {},
        {
            {u"", u""},
            {u"Ilosc=;Nr=", u"brak ilości zamknięcia|brak numeru zamknięcia celnego"},
            {u"Ilosc=0;Nr= ", u"ilość zamknięć musi być większa od zera|błędny numer zamknięcia"},
        });
    TDSKontener kontener;
    kontener.SetNr(u"CSQU3054384"_s);
    EXPECT_FALSE(kontener.DokumentPoprawny(false, true));
    kontener.SetNr(u"CSQU3054383"_s);
    EXPECT_TRUE(kontener.DokumentPoprawny(false, true));
}

TEST_F(DeklaracjaSkrocona, BladPodajePrzekroczonaGranice) {
    TDS komunikat;
    komunikat.WczytajZeStringuXML(Deklaracja);
    TDSDeklaracjaSkrocona& tresc = komunikat.DeklaracjaSkrocona();
    tresc.SetOpisTowaru(QString(262, u'x'));
    while (tresc.Kontener().GetIleObiektow() < 100)
        tresc.Kontener().Dodaj().SetNr(u"CSQU3054383"_s);
    TStringList bledy;
    komunikat.SprawdzDane(bledy);
    EXPECT_EQ(bledy.CommaText(),
        u"\"maksymalna liczba 260 znaków opisu towaru przekroczona o 2 \","
        "\"może być co najwyżej 99 kontenerów\""_s);
}

TEST_F(DeklaracjaSkrocona, WysylanyXMLNieMaPolWydruku) {
    TDS komunikat, odczytany;
    komunikat.WczytajZeStringuXML(Deklaracja);
    Zmien(komunikat, u"DeklaracjaSkrocona.Transport[0].Zamkniecie"_s,
        u"[0].Nr=A1;[0].Ilosc=2;[1].Nr=B7;[1].Ilosc=1;[1].Rodzaj=5;[1].RodzajSlownie=plomba");
    const QByteArray xml = DoWysylki(komunikat);
    EXPECT_TRUE(xml.contains("TelefonFaks=\"123\""));
    for (const char* pominiete : {"EMail", "MiejsceAdres", "<Opakowania", "Rodzaj=\"5\""})
        EXPECT_FALSE(xml.contains(pominiete)) << pominiete;
    EXPECT_FALSE(DoWysylki(*Klonuj(komunikat.DeklaracjaSkrocona().Przedstawiajacy())).contains("TelefonFaks"));
    odczytany.WczytajZeStringuXML(xml);
    EXPECT_TRUE(odczytany.DeklaracjaSkrocona().Transport()[0]->OpisTekstowy().endsWith(
        u"\rZamknięcia: A1 [2]; B7 [1, plomba]"));
}

TEST_F(DeklaracjaSkrocona, TransportyNiePowtarzajaSieTakzeWNieposortowanejLiscie) {
    TDSDeklaracjaSkrocona cel, zrodlo;
    Zmien(cel, u"Transport"_s, u"[0].Znaki=Z;[1].Znaki=M;[2].Znaki=A");
    Zmien(zrodlo, u"Transport"_s, u"[0].Znaki=A;[1].Znaki=K;[2].Znaki=Z");
    EXPECT_TRUE(cel.Transport().DopiszBrakujTransp(zrodlo.Transport(), true));
    EXPECT_EQ(cel.Transport().GetIleObiektow(), 4);
    EXPECT_EQ(zrodlo.Transport().DajListeWartPola(TDSTransport::nrZnaki, {}), u"A,Z"_s);
    EXPECT_FALSE(cel.Transport().DopiszBrakujTransp(zrodlo.Transport(), false));
}

TEST_F(DeklaracjaSkrocona, DokumentNadajeNumerIPrzygotowujeWydruk) {
    TSlownikiTestowe slowniki;
    slowniki.Wpisy = {{33, u"CT", u"karton"}, {33, u"BX", u"pudło"}};
    TDeklSkrocUE dokument;
    dokument.DS().WczytajZeStringuXML(Deklaracja);
    TDSDeklaracjaSkrocona& tresc = dokument.DS().DeklaracjaSkrocona();
    Zmien(dokument, u"DS.DeklaracjaSkrocona."_s,
        u"^dbID=37;^IDOddzialu=1;^DaneCeliny.NrWyslanegoSprost=11;Opakowania[1].RodzOpak=??;Opakowania[2].RodzOpak=BX;"
        u"DokumentPoprzedni[0].Kod=821;DokumentPoprzedni[0].Nr=A1;DokumentWymagany[1].Kod=N380");
    dokument.OdswiezDane(odzWszystkoDS);
    EXPECT_EQ(tresc.NrWlasny().left(10), u"15DS1B0011"_s);
    EXPECT_FALSE(dokument.NrWlasnyDoZmiany(11));
    EXPECT_TRUE(dokument.NrWlasnyDoZmiany(1));

    dokument.WypelnijDaneNowegoWydruku();
    EXPECT_EQ(tresc.DokumPoprzOpis(), u"821 A1; N380"_s);
    EXPECT_EQ(tresc.OpakowaniaSlownie(), u"karton; pudło"_s);
    EXPECT_EQ(tresc.Przedstawiajacy().AdresDoDruku().DrukNrLokalu(), u"3"_s);
    EXPECT_EQ(tresc.UC().Lokalizacja().MiejsceAdresuDoDruku().DrukNrDomu(), u"7"_s);
    TStringList numery;
    EXPECT_TRUE(dokument.DajMRNyTranzytowe(&numery));
    EXPECT_EQ(numery.CommaText(), u"A1"_s);
}
