// What each box of the declaration's own form shows of a filled declaration.
#include "base/records/additional_fields.h"
#include "testing/customs/printed_boxes.h"

using PolaSADu = TTestDruku;
constexpr auto SAD = &TSADUE::DaneDrukuPola;

TEST_F(PolaSADu, Pole1) {
    Sprawdz(u"", SAD,
        {{1, 1, 2, u"A"}, {5, 1, 1, u"IM"}, {1, 1, 3, u"", u"T1"}, {1, 1, 4, u"Przedst. tow.: 06-03-2024 07:08"},
            {1, 1, 5, u"", u"druk EAD: 1   specyf. okol.: A   towar niebezp.: 1203"},
            {1, 1, 6, u"", u"Składowanie: Hala 3"}, {1, 1, 8, u"", u"PL441020 2024-03-05"},
            {1, 1, 9, u"", u"Nr ref. przesyłki: UCR1"}, {1, 1, 10, u"", u"UC przedst. towaru: PL322010"},
            {1, 1, 11, u"", u"Odnies. podat. - Nr VAT: DE123 | Rola: FR2"}});
    Sprawdz(u".TypH6H7=2; .Dekl1=CO; .DaneAIS.OdniesieniaPodatkowe[1].Rola=FR1; .DaneECS.SpecyfOkolicz=; "
            u".DaneECS.TowarNiebezp=; .DaneAIS.NrRefPrzesylki=",
        SAD,
        {{1, 1, 1, u"", u"IM"}, {1, 1, 2, u"", u"H7"}, {1, 1, 5, u"", u"druk EAD: 1"}, {1, 1, 9, u""},
            {1, 1, 11, u"", u"Liczba odniesień podatkowych: 2"}});
    Sprawdz(u".TypSADu=G; .DoPUESC=1", SAD,
        {{1, 1, 1, u"", u"IM"}, {1, 1, 3, u"T1"},
            {1, 1, 5, u"", u"druk SRD: 2    Wn. o przedł. terminu do : 2024-06-01"},
            {1, 1, 6, u"", u"Uzasadnienie: strajk"}});
    // Only a declaration without a type has no rule that keeps this line off the paper.
    Sprawdz(u".TypSADu=", SAD, {{1, 1, 7, u""}});
    Sprawdz(u".TypSADu=; @CRNPozycji=", SAD, {{1, 1, 7, u"CRN: guid (numer zastępczy)", u""}});
    Sprawdz(u".TypSADu=; .DaneECS.CRNZgloszenia=C1", SAD, {{1, 1, 7, u"CRN: C1", u""}});
}

TEST_F(PolaSADu, Naglowek) {
    Sprawdz(u"", SAD,
        {{0, 2, 2, u"nad 2"}, {5, 2, 2, u"nad 2"}, {4, 3, 1, u"2", u"1/3"}, {4, 3, 2, u"2", u"1/3"},
            {1, 4, 0, u"", u"2"}, {1, 5, 0, u"  4", u"  5"}, {1, 6, 0, u"     17", u"(wg zestawu)"},
            {5, 6, 0, u"     3", u"(wg zestawu)"}, {1, 7, 0, u"24S1/akta", u"(wg zestawu)"},
            {5, 7, 0, u"24S2", u"(wg zestawu)"}, {1, 8, 2, u"odb 2"}, {1, 8, 3, u""}, {1, 12, 0, u"N"},
            {1, 14, 2, u"zgł 2"}, {1, 15, 2, u"NO"}, {1, 15, 2, u"", u"NO", u'B'}, {1, 17, 1, u"", u"Polska"},
            {1, 17, 2, u"PL"}, {1, 17, 2, u"", {}, u'B'}, {1, 18, 1, u"GD 1"}, {1, 18, 2, u"PL"},
            {1, 18, 3, u"", u"31"}, {1, 19, 0, u"0"}, {1, 20, 1, u"FCA"}, {1, 20, 2, u"Oslo"}, {1, 20, 3, u"1"},
            {1, 21, 1, u"Wawel"}, {1, 21, 2, u"CY"}, {1, 22, 1, u"EUR"},
            {1, 22, 2, u"    1 234 567,50", u"    1 234 568,00"}, {5, 22, 2, u"            0,50", u"    1 234 568,00"},
            {1, 23, 0, u"", u"4,2500"}, {1, 24, 1, u"1", u"12"}, {1, 25, 0, u"10"}, {1, 26, 0, u"30"},
            {1, 28, 2, u"bank 2"}, {1, 29, 0, u"PL321030"}, {1, 30, 0, u"Terminal"}, {1, 48, 0, u"ODR1"},
            {1, 49, 0, u"C1234PL"}, {1, 50, 3, u"inne 2"}, {1, 52, 2, u"", u"gwar 2"}, {1, 54, 2, u"Nowak Ewa"},
            {1, 54, 3, u"agent"}, {1, 54, 4, u"123"}, {1, 54, 5, u"a@b.pl"}, {1, 54, 6, u"pilne"}, {1, 27, 0, u""}});
    Sprawdz(u".DoPUESC=1; .DrukujNazKraj=1; .DrukujKursWal=1; .LiczbaPozWZestAIS=9; P54MiejsceData.NieDrukujDaty=1",
        SAD,
        {{1, 6, 0, u"     17"}, {1, 7, 0, u"24S1/akta"}, {1, 15, 1, u"Norwegia"}, {1, 17, 1, u"Polska"},
            {1, 17, 2, u"PL / 22"}, {1, 18, 3, u"31"}, {1, 21, 3, u"11"}, {1, 23, 0, u"4,2500"}, {1, 54, 1, u"Koło"}});
    Sprawdz(u".BezWartWPolu22=1", SAD, {{1, 22, 1, u"EUR"}, {1, 22, 2, u"", u"    1 234 568,00"}});
    Sprawdz(u"ZestawySADu[0].IstnWyliczOWartStand=1", SAD, {{1, 22, 2, u""}});
    Sprawdz(u".TypSADu=A", SAD, {{2, 2, 1, u"nad 1"}, {1, 98, 1, u"nad 1"}, {1, 50, 1, u"zob 1"}});
    Sprawdz(u".TypSADu=A; .Dekl1=EX; .DoECS=1", SAD, {{1, 51, 1, u"SE"}});
    Sprawdz(u".TypSADu=F", SAD,
        {{1, 4, 0, u"2"}, {1, 22, 1, u"", u"EUR"}, {1, 22, 2, u""}, {1, 51, 2, u"CH2"}, {1, 51, 3, u""},
            {1, 52, 1, u"gwar 1"}, {1, 53, 1, u"IT3"}, {1, 53, 2, u"IT3", u"upoważniony"}});
    Sprawdz(u".TypSADu=G; .Dekl3=T2LF; .LiczbaPozWZest=9", SAD, {{1, 7, 0, u"", u"24S1/akta"}});
}

TEST_F(PolaSADu, PolaEdytowaneBezDrukuWidacTylkoNaEkranie) {
    Sprawdz(u".TypSADu=J; .OpcjeObliczen.KalkulujZabezp=1", SAD,
        {{1, 2, 1, u"", u"nad 1"}, {1, 6, 0, u"", u"(wg zestawu)"}, {1, 18, 1, u"", u"GD 1"}, {1, 20, 1, u"", u"FCA"},
            {1, 21, 1, u"", u"Wawel"}, {1, 36, 0, u"", u"100"}, {1, 47, 1, u"", u"A00"}});
    Sprawdz(u".TypSADu=J; .DrukTranspWPolu18=1", SAD, {{1, 18, 1, u"GD 1"}});
    Sprawdz(u".TypSADu=F; .OpcjeObliczen.KalkulujZabezp=1", SAD,
        {{1, 22, 1, u"", u"EUR"}, {1, 34, 1, u"", u"CN"}, {1, 42, 1, u"", u"    1 000,00"}, {1, 46, 0, u"", u"  4 250"},
            {1, 47, 1, u"", u"A00"}});
    Sprawdz(u".TypSADu=F; .OpcjeObliczen.KalkulujZabezp=1; .OpcjeObliczen.NalezCelne=1", SAD,
        {{1, 22, 1, u"EUR"}, {1, 42, 1, u"    1 000,00"}, {1, 46, 0, u"  4 250"}, {1, 47, 1, u"A00"}});
    Sprawdz(u".TypSADu=A", SAD, {{1, 42, 1, u"    1 000,00"}});
}

TEST_F(PolaSADu, Pozycja) {
    Sprawdz(u"", SAD,
        {{1, 31, 2, u"opis 2"}, {0, 31, 1, u""}, {0, 32, 0, u""}, {4, 32, 0, u"4"}, {5, 32, 0, u"1", u"5"},
            {6, 32, 0, u""}, {1, 33, 2, u"90"}, {1, 33, 3, u"4099"}, {1, 33, 4, u"9100", u""},
            {1, 33, 4, u"9200", u"", u'B'}, {1, 34, 1, u"CN"}, {1, 35, 1, u"  2 500,250", u"  3 500,250"},
            {5, 35, 1, u"  1 000,000"}, {2, 35, 1, u""}, {2, 35, 2, u"  1 001,000"}, {1, 35, 3, u"  1 500,500"},
            {3, 35, 2, u""}, {1, 36, 0, u"100"}, {1, 37, 2, u"C07"}, {1, 37, 3, u"", u"TP"}, {1, 37, 4, u""},
            {1, 38, 0, u"  1 200,123"}, {2, 38, 0, u""}, {1, 39, 1, u"091"}, {1, 39, 2, u""}, {1, 40, 1, u"Z-740-1"},
            {1, 41, 0, u"  1 234,5"}, {2, 41, 0, u""}, {1, 42, 2, u"    1 000,00", u""}, {2, 42, 1, u""},
            {1, 43, 0, u"1"}, {2, 43, 0, u"", u"0"}, {1, 44, 1, u"Köln Łódź"}, {1, 46, 0, u"  4 250"}, {2, 46, 0, u""},
            {1, 47, 1, u"       4 250", {}, u'B'}, {1, 47, 1, u"     2,5", {}, u'C'},
            {1, 47, 1, u"         106", {}, u'D'}, {1, 47, 1, u"H", {}, u'E'}, {1, 47, 2, u"B00"},
            {1, 47, 2, u"", {}, u'D'}, {1, 47, 10, u"       1 108"}, {1, 47, 10, u"", {}, u'D'},
            {1, 60, 0, u"", u"GRN: G1; TIN: T1; 7,25"}, {1, 60, 1, u""}});
    Sprawdz(u".DoPUESC=1; .DrukMasBruttoDlaPoz=1; @P39Kontyngent[1].NumerKontyng=092; P44UCKontrolny.Kraj=DE; "
            u"@P31ZnakiINumery.TowaryWraz[0].KodTowWraz=1",
        SAD,
        {{1, 33, 1, u"847130"}, {2, 35, 1, u"  1 001,000", u""}, {1, 37, 2, u""}, {1, 37, 4, u"C07,F48"},
            {1, 37, 5, u"1V1,2V0"}, {1, 39, 1, u""}, {1, 39, 2, u"091"}, {1, 39, 3, u"092"},
            {1, 44, 1, u"Koln Łódź", u"Köln Łódź"}, {1, 44, 2, u"e", u"é"}, {1, 44, 3, u"ü"}});
    Sprawdz(u".DoPUESC=1; @P37ListaSzczegolow=F48", SAD, {{1, 37, 4, u"C07"}, {1, 37, 5, u"F48"}});
    Sprawdz(u".NieDrukujMas=1", SAD, {{1, 35, 3, u"", u"  1 500,500"}, {1, 38, 0, u"", u"  1 200,123"}});
    Sprawdz(u".TypSADu=F; .NieEkspCNTran=1", SAD, {{1, 33, 1, u"", u"84713000"}, {1, 33, 3, u"", u"4099"}});
    // The raw materials of 425 PLN are 100 EUR of the price.
    Sprawdz(
        u"P37ProceduraCz1=61; @P37ProceduraCz2=21; @P37Szczegoly=B05; @P44DodInfo.KorektyZrodlowe[0].KodKorekty=080B; "
        u"@P44DodInfo.KorektyZrodlowe[0].WartKorekty=425",
        SAD,
        {{1, 42, 1, u"      900,00", u""}, {1, 42, 2, u"      900,00", u"    1 000,00"}, {1, 42, 3, u"      900,00"}});

    const auto sad = WypelnionySAD();
    EXPECT_EQ(sad->DaneDrukuPolaWide(1, 31, 2) + sad->DaneDrukuPolaWide(1, 44, 2) + sad->DaneDrukuPolaWide(6, 31, 2),
        u"goods 2"_s);
}

TEST_F(PolaSADu, PodliczeniaStojaNaOstatnimArkuszu) {
    const auto sad = WypelnionySAD(u".LiczbaPozWZest=9; PozycjeSADu[4].P47Oplaty[0].Typ=A00; "
                                   u"PozycjeSADu[4].P47Oplaty[0].Kwota=2000; PozycjeSADu[4].P47Oplaty[0].MP=D");
    sad->WyznaczPodliczBIS(0);
    Sprawdz(*sad, SAD,
        {{4, 80, 1, u""}, {5, 80, 1, u"A00"}, {5, 80, 1, u"           2 106", {}, u'B'}, {5, 80, 1, u"D", {}, u'C'},
            {5, 80, 2, u""}, {5, 80, 10, u"             106"}});
}

TEST_F(PolaSADu, PolaUrzedowe) {
    Sprawdz(u"", SAD,
        {{1, NrPolaA, 1, u"   A 1"}, {1, NrPolaA, 3, u""}, {1, NrPolaC, 2, u"C 2"}, {1, NrPolaD, 1, u"  A3"},
            {1, NrPolaD, 3, u"  Z9"}, {1, NrPolaD, 4, u"        2024-03-12"}});
    Sprawdz(u".TypSADu=A; .NrWpisuWRej=40; .DataWpisuWRej=2024-03-01; .NumWgSADow=1", SAD,
        {{1, NrPolaA, 1, u""}, {5, NrPolaA, 2, u"   000041 2024-03-01"}, {1, NrPolaA, 3, u"   A 1"}});
    Sprawdz(u".TypSADu=F; .NrWpisuWRej=40; .DataWpisuWRej=2024-03-01; .NumWgSADow=1", SAD,
        {{1, NrPolaA, 1, u"   A 1"}, {1, NrPolaC, 1, u"C 1"},
            {1, NrPolaC, 1, u"   000040                     2024-03-01", {}, u'*'}});
    Sprawdz(u"PDKontrolaPrzezUC.TrescDoDruku=a|b; PDKontrolaPrzezUC.Uwagi=u", SAD,
        {{1, NrPolaD, 1, u"  a  u"}, {1, NrPolaD, 2, u"           b"}, {1, NrPolaD, 3, u""}});
    Sprawdz(
        u".TypSADu=G; ZestawySADu[0].DaneCeliny.VizovoOGL=OGL", SAD, {{1, NrPolaB, 0, u""}, {1, NrPolaB, 1, u"B 1"}});

    const auto sad = WypelnionySAD(u".Dekl2=Z; ZestawySADu[0].DaneCeliny.VizovoOGL=OGL; "
                                   u"ZestawySADu[0].DaneCeliny.DataOtrzymPZC=2024-03-09; "
                                   u"@P40DokumPoprz.DokumPoprz[0].Kategoria=Y; @P40DokumPoprz.DokumPoprz[0].Kod=CLE; "
                                   u"@P40DokumPoprz.DokumPoprz[0].Numer=7");
    sad->PolaDodSADu().WritePoleString(u"SADNazwaSkrocRej"_s, u"REJ"_s);
    sad->OpcjeUzytkownika.DrukPZCdataPoleB = sad->OpcjeUzytkownika.DrukNrWpisRejPoleB = true;
    Sprawdz(*sad, SAD,
        {{1, NrPolaB, 0, u"", u"OGL ZC299:2024-03-09"}, {1, NrPolaB, 1, u"", u"REJ-7"}, {1, NrPolaB, 2, u"", u"B 1"}});
}
