/*
 * Checks the printed texts of boxes 31, 33, 40 and 44 and the operations that run over a whole
 * list of positions. The box tests mostly fill a box by hand, generate its text and compare the
 * lines joined with a bar, so the order of the entries is tested along with their form. Print
 * texts are stored, so a test that changes a box directly must generate again before reading. The
 * list tests start from a built declaration and expect the list operations to renew the stored
 * texts themselves. Test dictionaries and countries are set up before the code that looks things
 * up in them.
 */
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/guarantees/guarantees.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/records/reference_numbers.h"
#include "testing/customs/position_samples.h"

namespace {

// Containers and wagons go in as B, A and must come out as A, B. The mark "." of the first package
// is left out of the text, while "ABC" of the second is printed.
TEST(Pole31, KolejnoscTresci) {
    TSlownikiTestowe slowniki;
    slowniki.Wpisy = {{110, u"001", u"Syrena"}};
    TSADPozycjaSADu pozycja;
    TSADPole31& pole = pozycja.P31ZnakiINumery();
    pole.WpiszDane({u"OpisTowaru", u"TowarJestSamoch", u"DaneSamoch.Marka", u"DaneSamoch.Pojemnosc",
                       u"DaneSamoch.RodzPaliwa", u"DaneSamoch.RokProd"},
        {u"Auto", true, u"001", 842, u"B", 1972});
    pole.IlosciTow().Dodaj().WpiszDane({u"Jm", u"Ilosc"}, {u"NAR", 1});
    pole.Opakowania().DodajOpakZFakt(2, true, u"CT"_s, u"."_s);
    pole.Opakowania().DodajOpakZFakt(1, true, u"PX"_s, u"ABC"_s);
    // The ceiling belongs to the position, not to box 31, so the box has to be part of a position
    // for the "Plafon" line to appear.
    pozycja.P39Kontyngent().Dodaj().WpiszDane({u"Typ", u"WnioskIlosc", u"JmNowa"}, {1, 2.5, u"KGM"});
    for (const QString& numer : {u"B"_s, u"A"_s}) {
        pole.Kontenery().DolaczKontener(numer, false);
        pole.Wagony().DajWagon(numer);
    }
    pole.GenerujTrescDoDruku();
    EXPECT_EQ(Linie(pole.TrescDoDruku()),
        u"Auto|Marka : Syrena (001)|Pojemność: 842 cm3 Rodz. paliwa: B|Rok prod.: 1972 1 NAR|CT 2; PX 1 ABC|"
        u"Plafon: 2.5; KGM|Kontenery: A; B|WGN: A,B"_s);
    // One call of GenerujTrescDoDruku also fills the separate container text, which has no
    // "Kontenery:" label.
    EXPECT_EQ(Linie(pole.TrescDoDrukuKontenery()), u"A; B"_s);
    EXPECT_FALSE(pozycja.WymagaDrukuZalacznika());
    // The export text depends on the declaration type: A adds the car data, H gives the bare
    // description and F adds the wagons. Quantities and packages stay out of all three.
    EXPECT_EQ(pole.OpisDoEksportu(u"A"),
        u"Auto; Marka : Syrena (001); Pojemność: 842 cm3 Rodz. paliwa: B; Rok prod.: 1972"_s);
    EXPECT_EQ(pole.OpisDoEksportu(u"H"), u"Auto"_s);
    EXPECT_EQ(pole.OpisDoEksportu(u"F"), u"Auto, WGN: A, B"_s);
}

// The first text has 906 characters in short words. The second has an unbroken run of 700, so
// wrapping at spaces alone cannot pass. Both exceed the box, which still has to fill exactly nine
// lines.
TEST(Pole31, ZalacznikNiczegoNieGubi) {
    for (const QString& opis : {u"towar "_s.repeated(150) + u"koniec"_s, QString(700, u'x') + u" koniec"_s}) {
        TSADPole31 pole;
        pole.SetOpisTowaru(opis);
        pole.GenerujTrescDoDruku();
        ASSERT_TRUE(pole.WgZalacznika());
        EXPECT_EQ(pole.TrescDoDruku().IleWartosci(), 9);
        EXPECT_TRUE(pole.ZalacznikDoPol(3).startsWith(u"\u00A0Pozycja towarowa nr 3. Załącznik do pola 31\r"));
        // Number 0 leaves out the heading, so the attachment can be compared with the description
        // itself. Spaces and line breaks are removed on both sides because wrapping moves them.
        EXPECT_EQ(pole.ZalacznikDoPol(0).remove(u'\r').remove(u' '), QString(opis).remove(u' '));
        TWPR1Pole31 wpr1;
        pole.GenerujTrescDlaWPR1(wpr1);
        EXPECT_TRUE(wpr1.WgZalacznika());
        EXPECT_EQ(wpr1.TrescDoDruku().Wartosc[4].trimmed(), u"Załącznik-OPLO1"_s);
    }
}

// Two 35-letter words with a space make 71 characters. The first pair is split over two lines
// while the second fits on the third, so the line widths are not all equal.
TEST(Pole31, OpisObcyMiesciSieWDziewieciuLiniach) {
    TSADPole31 pole;
    const auto linie = [&](const QString& opis) {
        pole.SetOpisObcy(opis);
        pole.GenerujOpisObcyDoDruku();
        return Linie(pole.OpisObcyDoDruku());
    };
    const QString slowo(35, u'ж'), dwa = slowo + u' ' + slowo;
    EXPECT_EQ(linie(dwa + u"\r\n"_s + dwa), slowo + u'|' + slowo + u'|' + dwa);
    // Ten short lines would exceed the limit of nine, so their breaks turn into spaces and the
    // text fits on one line.
    EXPECT_EQ(linie(u"a\r\n"_s.repeated(10)), u"a a a a a a a a a a"_s);
    // Text that is still too long is cut: the last line keeps 70 characters and ends with "(...)".
    // The count on the next line reads the result of this call, so it must stay ahead of the blank
    // case, which generates again.
    EXPECT_TRUE(linie((dwa + u' ').repeated(10)).endsWith(u'|' + dwa.left(70) + u"(...)"_s));
    EXPECT_EQ(pole.OpisObcyDoDruku().IleWartosci(), 9);
    EXPECT_EQ(linie(u" "_s), QString());
}

// Setting the old flag to true has to end up as a limit of 6 digits, with the flag itself left
// empty. False gives 0, which prints the full code.
TEST(Pole33, DawnaOpcjaSzesciuCyfr) {
    TSADPole33 pole;
    pole.SetDrukuj6CyfrCN(false);
    EXPECT_EQ(pole.DajDlugoscOgranCN(), 0);
    pole.SetDrukuj6CyfrCN(true);
    EXPECT_EQ(pole.DajDlugoscOgranCN(), 6);
    EXPECT_FALSE(pole.GetMaWartosc(TSADPole33::nrDrukuj6CyfrCN));
}

TEST(Pole40, JedenDokumentWPoluAWiecejWZalaczniku) {
    TSADPole40 pole;
    pole.DokumPoprz()
        .DajDokument(u"Z"_s, u"ZZZ"_s, u"7"_s, u"IM"_s)
        .WpiszDane({u"NrVizovo", u"ProcGosp"}, {u"OGL1", true});
    pole.GenerujTrescDoDruku();
    // Joining both texts checks two things at once: the box shows the single document and the
    // attachment is empty.
    EXPECT_EQ(Linie(pole.TrescDoDruku()) + pole.ZalacznikDoPol(1), u"Z-IM-7"_s);
    // The document in the second list counts towards the same limit, so one in each list already
    // moves both to the attachment. There the first one also shows ZZZ and its additional data,
    // which the box had left out.
    pole.DokumPoprzWPT().DajDokument(u"T1"_s, u"8"_s);
    pole.GenerujTrescDoDruku();
    EXPECT_EQ(Linie(pole.TrescDoDruku()), QString(19, u' ') + u"Różne"_s);
    EXPECT_EQ(pole.ZalacznikDoPol(0), u"Z-ZZZIM-7;  OGL1-proc. gosp.\rT1-8\r"_s);
}

// A single width of 500 keeps these short texts from wrapping, so a bar in the result marks a
// group that the box itself starts on a new line.
QString Tresc44(TSADPole44& pole, TDrukNa drukNa) {
    TStringList tresc;
    pole.GenerujTresc(tresc, {500}, drukNa, true, nullptr);
    return PolaczTekstyListy(tresc, u"|");
}

TEST(Pole44, DokumentyIKorekty) {
    TSADPole44 pole;
    pole.SzczegWart().DodajSzczegGdyBrak(u"A00PL"_s);
    pole.KorektyDoDruku().DodajNowaKorekte(u"-"_s, {}, 5);
    pole.KorektyDoDruku().DodajNowaKorekte(u"001W"_s, {}, 7);
    TSADListaDokumPola44& dokumenty = pole.DokumWymag();
    // A missing document is printed in square brackets and after the others, although it was added
    // first.
    dokumenty.DajDokument(u"C400"_s, u"1"_s)->SetBrakujacy(true);
    dokumenty.DajDokument(u"C601"_s, u"2"_s)
        ->WpiszDane({u"UwagiDokum", u"DataDokum", u"DrukDaty", u"IloscDokum", u"JmDokum"},
            {u"uw", EncodeDate(2024, 3, 5), true, 1.5, u"KGM"});
    // N380 is meant for WPR1 alone, so it is absent from the SAD text. The WPR1 text has it but
    // drops both corrections.
    dokumenty.DajDokument(u"N380"_s, u"3"_s)->SetDrukujNa(dnWPR1);
    dokumenty.DajDokument(u"Y022"_s, u"PLAEO"_s);
    EXPECT_EQ(
        Tresc44(pole, dnSAD), u"A00PL; 2STW=5.00; 001W=-7.00|C601-uw-2/2024-03-05(1.5 KGM); Y022PLAEO; [C400]-1"_s);
    EXPECT_EQ(Tresc44(pole, dnWPR1), u"A00PL|C601-uw-2/2024-03-05(1.5 KGM); N380-3; Y022PLAEO; [C400]-1"_s);
}

TEST(Pole44, Informacje) {
    TSlownikiTestowe slowniki;
    // The description of 00100 is printed up to its first full stop. 3PL05 has no text of its own
    // and shows its description, while 4PL01 and 5PL01 must not show "Nie".
    slowniki.Wpisy = {{36, u"00100", u"Pozwolenie. - art. 163"}, {36, u"3PL05", u"Wywóz"}, {36, u"4PL01", u"Nie"},
        {36, u"5PL01", u"Nie"}, {9010, u"5PL01", u""}};
    TSADPole44 pole;
    // The two 0PL10 entries merge into one: "1 2" loses its space and "3" follows after a comma,
    // giving "12,3".
    for (const auto& [kod, tekst] : {std::pair(u"00100"_s, u"a"_s), {u"0PL10"_s, u"1 2"_s}, {u"0PL10"_s, u"3"_s},
             {u"3PL05"_s, {}}, {u"4PL01"_s, u"b"_s}, {u"5PL01"_s, {}}})
        pole.InfoDod().DodajInfoGdyBrak(kod, tekst);
    EXPECT_EQ(Tresc44(pole, dnSAD), u"Pozwolenie - 00100-a; 0PL10 - 12,3; 3PL05 - Wywóz; 4PL01-b; 5PL01"_s);

    pole.ZerujDane();
    // The entries are added in the order WGN, WGN, DG0, CAL and come out sorted by code, with both
    // WGN numbers under one label.
    pole.InfoDodWPT().DajInfDodWPT(u"WGN"_s, u"1"_s);
    pole.InfoDodWPT().DajInfDodWPT(u"WGN"_s, u"2"_s);
    pole.InfoDodWPT().DajInfDodWPT(u"DG0"_s, u"x"_s).SetWywozZUE(true);
    pole.InfoDodWPT().DajInfDodWPT(u"CAL"_s).DaneCAL().WpiszDane({u"Kwota", u"Waluta", u"NrGwar"}, {10, u"PLN", u"G1"});
    EXPECT_EQ(Tresc44(pole, dnSAD), u"CAL 10.00 PLN G1; DG0 (wywóz z UE) x; WGN: 1, 2"_s);
}

TEST(ListaPozycji, WpisyWszedzieZmieniajaKazdaPozycjeIJejWydruk) {
    const auto sad = NowySAD(u"H"_s, 3);
    TSADListaPozSADu& pozycje = sad->PozycjeSADu();
    TSADPozycjaSADu& ostatnia = *pozycje[2];
    // The second text replaces the first, and an empty one removes the entry. The last of three
    // positions is examined, so a change that stopped at the first would fail.
    for (const QString& tresc : {u"a"_s, u"b"_s, QString()}) {
        pozycje.SetTresc4PL03(tresc);
        EXPECT_EQ(pozycje.Tresc4PL03(), tresc);
        EXPECT_EQ(ostatnia.P44DodInfo().TrescDoDruku44().Wartosc[0], tresc.isEmpty() ? tresc : u"4PL03-"_s + tresc);
    }

    TSADKontener kontener;
    kontener.WpiszDane({u"Numer", u"Wszedzie"}, {u"K1", true});
    // K2 is added without generating the text, so its appearance two lines below proves that the
    // list operation renews the print.
    ostatnia.P31ZnakiINumery().Kontenery().DolaczKontener(u"K2"_s, false);
    pozycje.ZapiszZmianyKontenerow({.DoDodania = &kontener});
    EXPECT_EQ(Linie(ostatnia.P31ZnakiINumery().TrescDoDruku()), u"Kontenery: K1; K2"_s);
    pozycje.UsunWpisyReczne();
    EXPECT_EQ(ostatnia.P31ZnakiINumery().Kontenery().OpisTekstowy(), u"K1"_s);
    EXPECT_EQ(Linie(ostatnia.P31ZnakiINumery().TrescDoDruku()), u"Kontenery: K1"_s);
    pozycje.ZapiszZmianyKontenerow({.DoUsuniecia = &kontener});
    EXPECT_EQ(Linie(ostatnia.P31ZnakiINumery().TrescDoDruku()), QString());
}

TEST(ListaPozycji, SumyIPytaniaOZestaw) {
    // Four positions in sets of two: set 0 holds positions 1 and 2, set 1 holds 3 and 4.
    const auto sad = TBudowaSADu::Import()
                         .Kontekst({u"LiczbaPozWZest=2"_s})
                         .Pozycje(2)
                         .Pozycja({.MasaBrutto = 10.0004})
                         .Pozycja({.MasaNetto = 5})
                         .Gotowy();
    TSADListaPozSADu& pozycje = sad->PozycjeSADu();
    double suma = 0, brutto = 0;
    bool sa = false, wszystkie = false;
    EXPECT_FALSE(pozycje.DajSumeSumeMasBrutto(suma, sa, brutto, wszystkie, 0));
    EXPECT_TRUE(pozycje.DajSumeSumeMasBrutto(suma, sa, brutto, wszystkie, 1));
    // The gross mass 10.0004 counts as 10, and position 4, having no gross mass, contributes its
    // net 5, which makes 15. The last answer is false because one gross mass is lacking.
    EXPECT_EQ(std::tuple(suma, sa, brutto, wszystkie), std::tuple(15., true, 10., false));

    pozycje[0]->SetP47Razem(1);
    pozycje[2]->SetP47Razem(20);
    TPoleIntList numery;
    // Set 1 takes the 20 of position 3 and ignores the 1 in set 0. The list receives number 4, the
    // position of the set without a total.
    EXPECT_EQ(pozycje.DajSumeNalCelPLN(1, &numery), 20);
    EXPECT_EQ(numery.Wartosci(), std::vector{4});

    for (TSADPozycjaSADu& pozycja : pozycje)
        pozycja.P44DodInfo().InfoDodWPT().DajInfDodWPT(u"CAL"_s);
    numery.ZerujDane();
    EXPECT_TRUE(pozycje.DajPozZbednychCAL(&numery, true));
    // The first position of each set keeps its CAL, so the superfluous ones are 2 and 4.
    EXPECT_EQ(numery.Wartosci(), (std::vector{2, 4}));
    EXPECT_FALSE(pozycje.DajPozZbednychCAL(nullptr, false));

    pozycje[3]->DaneNCTS().SetP17KrajPrzeznTow(u"FR"_s);
    // Just one position has the country, and differing values are answered with a question mark.
    EXPECT_EQ(pozycje.DajWartPolaDaneNCTS(TSADDaneNCTSTow::nrP17KrajPrzeznTow), u"?"_s);
}

TEST(ListaPozycji, OdbiorcaPrzyTowarzeTakzeDlaKrajuZTabeliKrajow) {
    TKrajeTestowe kraje;
    const auto sad = TBudowaSADu(u"F"_s).Odbiorca({u"Alfa"_s}).Odbiorca({u"Beta"_s}).Pozycja().Gotowy();
    const TSADListaPozSADu& pozycje = sad->Pozycje();
    TSADDaneNCTSTow& dane = pozycje[0]->DaneNCTS();
    dane.SetP17KrajPrzeznTow(u"XX"_s);
    EXPECT_FALSE(pozycje.OdbMaBycPrzyTowarze());
    dane.SetP17KrajPrzeznTow(u"DE"_s);
    EXPECT_TRUE(pozycje.OdbMaBycPrzyTowarze());
    dane.SetOdbiorcaTow(sad->P8Odbiorca().Firmy()[1]);
    EXPECT_FALSE(pozycje.OdbMaBycPrzyTowarze());
}

TEST(Pole44, NaWPR1BezKorektIDokumentowTylkoDlaSADu) {
    const auto sad = TBudowaSADu::Eksport().Dokument(u"N380"_s, u"F"_s).Dokument(u"X001"_s, u"W"_s).Gotowy();
    TSADPozycjaSADu& pozycja = *sad->PozycjeSADu()[0];
    TSADPole44& pole = pozycja.P44DodInfo();
    pole.KorektyDoDruku().DodajNowaKorekte(u"+"_s, {}, 1);
    pole.DokumWymag()[0]->SetDrukujNa(dnSAD);
    pole.DokumWymag()[1]->SetDrukujNa(dnWPR1);
    int nrRefundacji = -1;
    // An index of -1 adds a document. MoznaPodmienicRefundacje then sets the index to that
    // document, so the second call replaces 5 EUR with 6 EUR instead of adding another.
    pole.DodajKwoteRefundacji(u"5 EUR"_s, nrRefundacji);
    ASSERT_TRUE(pole.MoznaPodmienicRefundacje(nrRefundacji));
    pole.DodajKwoteRefundacji(u"6 EUR"_s, nrRefundacji);
    sad->PozycjeSADu().OdswiezOpisyWPR1();
    EXPECT_EQ(Linie(pozycja.DaneWPR1().P44DodInfo().TrescDoDruku()), u"X001-W; Y913-6 EUR"_s);
}

}  // namespace
