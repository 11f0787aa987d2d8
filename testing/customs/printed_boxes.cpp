/*
 * Builds a declaration and fills its boxes from tables of text, so that a test of a form needs to
 * state only what differs. WypelnionySAD first creates the positions, then passes the four tables
 * and the caller's changes to Wpisz, one after another. Wpisz splits each text into entries of a
 * path and a value and writes them in the order in which they stand. A later entry therefore
 * replaces an earlier one with the same path.
 */
#include "testing/customs/printed_boxes.h"

static void Wpisz(TSADUE& sad, QStringView dane) {
    // A semicolon ends an entry, so no value can contain one. The line break and indentation after
    // it become part of the next entry, in front of its path, and are trimmed there.
    for (const QString& wpis : dane.toString().split(u';', Qt::SkipEmptyParts)) {
        // Only the path has its "@" replaced, so one inside a value, as in the Email entry, stays.
        // "@P34KrajPochodz=CN" is written to "PozycjeSADu[0].P34KrajPochodz".
        QString sciezka = wpis.section(u'=', 0, 0).trimmed().replace(u'@', u"PozycjeSADu[0]."_s);
        // ".Dekl3=T1" becomes "P1Kontekst.Dekl3".
        if (sciezka.startsWith(u'.')) sciezka.prepend(u"P1Kontekst");
        // The value is everything after the first "=", so it may contain further ones, and nothing
        // after "=" clears the field's text. It is not trimmed: a blank before the semicolon is
        // kept, and a line break before the end of a table would get into its last value.
        sad.WpiszDane({sciezka}, {wpis.section(u'=', 1).replace(u'|', u'\r')});
    }
}

// The context, the boxes shared by the whole declaration, and its sets. With five positions and
// four to a set, the fifth falls into a second set, which is why ZestawySADu[1] has values of its
// own. Texts such as "nad 1", "odb 1" and "zob 1" differ from box to box, so a form that takes the
// wrong one shows it. The "1" and "2" at their ends tell the lines apart.
constexpr QStringView Naglowek = uR"(
    .LiczbaPozWZest=4; .LiczbaPozWZestAIS=4; .Dekl3=T1; .UCZgloszenia=PL441020; .GUIDSADu=guid;
    .DaneNCTS.DataPrzedstawienia=2024-03-06 07:08:00; .DaneECS.drukEAD=1; .DaneECS.drukSRD=2; .DaneECS.SpecyfOkolicz=A;
    .DaneECS.TowarNiebezp=1203; .DaneECS.Skladowanie=1; .DaneECS.MiejsceSkladow.DaneMiejsca=Hala 3;
    .DaneECS.WnioskTerminPrzedlStatWsp=2024-06-01; .DaneECS.UzasadnWnioskPrzedlStatWsp=strajk;
    .DaneAIS.NrRefPrzesylki=UCR1; .DaneAIS.UCPrzedstawieniaTowaru=PL322010;
    .DaneAIS.OdniesieniaPodatkowe[0].NumerVAT=DE123; .DaneAIS.OdniesieniaPodatkowe[0].Rola=FR2;
    P2Nadawca.TrescDoDruku=nad 1|nad 2; P2Nadawca.Firmy[0].CRP=CRP7; P8Odbiorca.TrescDoDruku=odb 1|odb 2;
    P4ListyTowarowe=2; P12SzczegDotWart=N; P14ZglaszPrzedst.TrescDoDruku=zgł 1|zgł 2;
    P15KrajWysylki=Norwegia; P15aKodKrajuWys=NO; P17KrajPrzeznacz=Polska; P17aKodKrajuPrzeznacz=PL;
    P17KrajPrzeznaczRegion=22; P18Transport.Rodzaj=30; P18Transport.Znaki=GD 1; P18Transport.Kraj=PL;
    P18Transport.OznSrodTransp=31; P19Kontenery=0; P20WarDostawy.Kod=FCA; P20WarDostawy.Miejsce=Oslo;
    P20WarDostawy.KodMiejsca=1; P21TranspNaGranicy.Rodzaj=10; P21TranspNaGranicy.Znaki=Wawel;
    P21TranspNaGranicy.Kraj=CY; P21TranspNaGranicy.OznSrodTransp=11; P24RodzTransakcji=12;
    P28AdnotFiniBank.TrescDoDruku=bank 1|bank 2; P29UCGraniczny=PL321030; P30Lokalizacja.DaneLokalizacji=Terminal;
    P48PlatnoscOdrocz=ODR1; P49SkladCelny.Typ=C; P49SkladCelny.Miejsce=1234; P49SkladCelny.Kraj=PL;
    P50GlownyZobow.TrescDoDruku=zob 1|zob 2; P50InneDane.TrescDoDruku=inne 1|inne 2;
    P51PrzewUrzTranzyt[0].KodUC=DE1; P51PrzewUrzTranzyt[1].KodUC=CH2; P51KrajeTrasyECS[0].KodKraju=SE;
    P52Gwarancje.TrescDoDruku=gwar 1|gwar 2; P53UCPrzeznacz.UCPrzeznacz=IT3; P53UCPrzeznacz.UpowOdbiorca=upoważniony;
    P54MiejsceData.Miejsce=Koło; P54MiejsceData.NazwiskoImie=Nowak Ewa; P54MiejsceData.Stanowisko=agent;
    P54MiejsceData.Telefon=123; P54MiejsceData.Email=a@b.pl; P54MiejsceData.Uwagi=pilne;
    PAUCPrzeznacz=A 1|A 2; PBElemKalkul=B 1|B 2; PCUCWyjscia=C 1|C 2; PDKontrolaPrzezUC.KodKontroli=A3;
    PDKontrolaPrzezUC.IleZamkniec=2; PDKontrolaPrzezUC.Zamkniecia[0].Numer=Z9; PDKontrolaPrzezUC.TerminDostarcz=2024-03-12;
    ZestawySADu[0].P6LiczbaOpakowan=17; ZestawySADu[0].P7NrAkt=akta; ZestawySADu[0].DaneCeliny.VizovoNrSADu=24S1;
    ZestawySADu[0].P22WartoscZestawu=1234567,5; ZestawySADu[0].P35BruttoZestawu=2500,25; ZestawySADu[0].DaneECS.MRN=24PL9;
    ZestawySADu[1].P6LiczbaOpakowan=3; ZestawySADu[1].DaneCeliny.VizovoNrSADu=24S2; ZestawySADu[1].P22WartoscZestawu=0,5;
    ZestawySADu[1].P35BruttoZestawu=1000)";

// The first position in full, and two fields of the second, whose P43MetWartosc is 0 where the
// first has 1. The charge A00 is complete: 2,5 percent of 4250 is 106,25, entered as 106. B00 has
// only its type, which gives a row with the other columns not filled in here. P47Razem is entered
// by itself and is not the sum of these rows. P44DodInfo mixes Polish letters with others, such as
// "ö" and "é".
constexpr QStringView Pozycje = uR"(
    @P31ZnakiINumery.TrescDoDruku=opis 1|opis 2; @P31ZnakiINumery.TrescDoDrukuKontenery=kont 1|kont 2;
    @P31ZnakiINumery.TrescDoDrukuOpak=opak 1|opak 2; @P31ZnakiINumery.TrescDoDrukuOpisTow=tow 1|tow 2;
    @P31ZnakiINumery.OpisObcyDoDruku=goods 1|goods 2 ; @P33KodTowaru.KodCN=84713000; @P33KodTowaru.KodTaric=90;
    @P33KodTowaru.KodDodUE[0].Kod=4099; @P33KodTowaru.KodDodUE[1].Kod=9100; @P33KodTowaru.KodDodUE[2].Kod=9200;
    @P34KrajPochodz=CN; @P35MasaBrutto=1500,5; @P36Preferencje=100; @P37ProceduraCz2=00; @P37Szczegoly=C07;
    @P37ListaSzczegolow=F48|1V1|2V0; @TowarPowracajacy=1; @P38MasaNetto=1200,1234; @P39Kontyngent[0].NumerKontyng=091;
    @P40DokumPoprz.TrescDoDruku=Z-740-1; @P41IloscUzupJm=1234,5; @P42WartoscPozycji=1000; @P43MetWartosc=1;
    @P44DodInfo.TrescDoDruku44=Köln Łódź|é|ü; @P46WartStatystyczna=4250; @CRNPozycji=CRN1;
    @P47Oplaty[0].Typ=A00; @P47Oplaty[0].Podstawa=4250; @P47Oplaty[0].Stawka=2,5; @P47Oplaty[0].Kwota=106;
    @P47Oplaty[0].MP=H; @P47Oplaty[1].Typ=B00; @P47Razem=1108;
    @DaneAIS.ListaZabezpieczen[0].GRN=G1; @DaneAIS.ListaZabezpieczen[0].TIN=T1; @DaneAIS.ListaZabezpieczen[0].Kwota=7,25;
    @DaneAIS.DataDoKalkulacji1=2024-01-02; @DaneAIS.DataDoKalkulacji2=2024-02-03; @DaneAIS.KodKrajuWysylki=US;
    @DaneAIS.KodKrajuPrzeznaczenia=DE; @DaneAIS.RegionKrajuPrzeznaczenia=09;
    PozycjeSADu[1].P35MasaBrutto=1001; PozycjeSADu[1].P43MetWartosc=0)";

// Many boxes exist both for the whole declaration and for a position; "Z odb" and "T odb" tell
// which of the two was printed. The long reference numbers work as rulers: in NrRefPrzewozu the
// "X" is the 31st character, and in NrRefPrzesylki "reszta" begins at the 56th, so a cut after 55
// characters removes exactly that word.
constexpr QStringView Bezpieczenstwo = uR"(
    Bezpieczenstwo.SCI=E; Bezpieczenstwo.Przewoznik.TrescDoDruku=prz 1|prz 2; Bezpieczenstwo.Trasa.TrescDoDruku=NO|SE;
    Bezpieczenstwo.NrRefPrzewozu=123456789 123456789 123456789 X; Bezpieczenstwo.CzasPrzyb1Miej=2024-03-07 13:04:00;
    Bezpieczenstwo.Kod1Miejsca=PL1; Bezpieczenstwo.UrzKolWprow=uc 1|uc 2; Bezpieczenstwo.Odbiorca.TrescDoDruku=Z odb;
    Bezpieczenstwo.OsobaKont.TrescDoDruku=Z kont; Bezpieczenstwo.Nadawca.TrescDoDruku=Z nad;
    Bezpieczenstwo.MiejsceZal=Z zał; Bezpieczenstwo.MiejsceWyl=Z wył; Bezpieczenstwo.MPOplTransp=H;
    Bezpieczenstwo.NrRefPrzesylki=123456789 123456789 123456789 123456789 123456789 12345reszta;
    Bezpieczenstwo.TrescDoDrukuZamk=Z zamk; Bezpieczenstwo.TrescDoDrukuZamkESS=ESS zamk;
    Bezpieczenstwo.SkladajacyDekl.TrescDoDruku=Z skł; Bezpieczenstwo.PrzedstSkladaj.TrescDoDruku=Z przedst;
    Bezpieczenstwo.NumeryKontenDlaPDS=PDS kont; ZnakiOpakDlaPDS=PDS znaki;
    @BezpieczTow.Odbiorca.TrescDoDruku=T odb; @BezpieczTow.OsobaKont.TrescDoDruku=T kont;
    @BezpieczTow.Nadawca.TrescDoDruku=T nad; @BezpieczTow.MiejsceZal=T zał; @BezpieczTow.MiejsceWyl=T wył;
    @BezpieczTow.NrRefPrzesylki=T ref; @BezpieczTow.TrescDoDrukuZamk=T zamk; @BezpieczTow.MPOplTransp=Y;
    @BezpieczTow.TrescDoDrukuSroTran=T tran; @BezpieczTow.TrescDoDrukuUwagi=T uwagi; @BezpieczTow.UNDG=1090;
    @BezpieczTow.NrRefPrzewozu=T przewóz; @BezpieczTow.Zamkniecia[0].Numer=T7)";

// Some of these boxes have a namesake in the tables above, so their texts differ: box 50 holds "W
// zob" here and "zob 1" in Naglowek. Within the table, "W urząd" and "N urząd" keep the office of
// box 53 apart from that of Zawiadomienie.
constexpr QStringView WPR1 = uR"(
    WPR1.PC1TypWniosku.TypWniosku=01; WPR1.PC1TypWniosku.KodUszczeg=U; WPR1.P9NrTypWniosku.NrWniosku=12;
    WPR1.P9NrTypWniosku.TypWniosku=W; WPR1.P11KodKrajuHandlu=UA; WPR1.KodKrajuPochSADu=CN; WPR1.NazKrajuPochSADu=Chiny;
    WPR1.P27MiejsceZalad=rampa; WPR1.P49DaneIndentMag.KodSkladu=MAG; WPR1.P50GlownyZobow.TrescDoDruku=W zob;
    WPR1.P53UCPrzeznacz.TrescDoDruku=W urząd; WPR1.Zawiadomienie.NrIdata.NrZawiad=7/24;
    WPR1.Zawiadomienie.NrIdata.DataZawiad=2024-03-04; WPR1.Zawiadomienie.WskazanieUC.TrescDoDruku=N urząd;
    WPR1.Zawiadomienie.KtoWywozi.TrescDoDruku=N kto; WPR1.Zawiadomienie.DataWaznDec=2024-12-31;
    WPR1.Zawiadomienie.SzacowCzasZal.TrescDoDruku=2 godz.; WPR1.Zawiadomienie.UwagiZawiad=N uwagi;
    @DaneWPR1.PC42KodReceptury=R1; @DaneWPR1.PC45Pochodzenie=UE; @DaneWPR1.PC46KartaKontrT5=1;
    @DaneWPR1.P47DaneIlosciowe[0].KodCN=17019910; @DaneWPR1.P47DaneIlosciowe[0].KodRefun=9950;
    @DaneWPR1.P47DaneIlosciowe[0].SugKwotaRef=3,5; @DaneWPR1.P47DaneIlosciowe[0].Ilosc=1,25;
    @DaneWPR1.P47DaneIlosciowe[0].JednMiary=KGM; @DaneWPR1.PC49DeklUzup.TrescDoDruku=C49)";

std::unique_ptr<TSADUE> WypelnionySAD(QStringView zmiany) {
    // The positions have to exist before the tables are written, since these address them by
    // index.
    auto sad = TBudowaSADu::Import().Waluta(u"EUR"_s, 4.25).Pozycje(5).Gotowy();
    // The changes come last so that they win: "P29UCGraniczny=" empties the box that Naglowek set
    // to PL321030. Without changes Wpisz finds no entry and leaves the declaration as the tables
    // made it.
    for (const QStringView dane : {Naglowek, Pozycje, Bezpieczenstwo, WPR1, zmiany})
        Wpisz(*sad, dane);
    return sad;
}
