/*
 * Checks the small records of a customs declaration one after another: dates, masses, links,
 * wagons, quantities, fees, units, place codes, printed boxes and reference numbers. A test fills
 * a record by field name or setter, runs the operation and compares the result, mostly as text, so
 * that order, separators and empty parts count too. Some merges are run twice, to show what adds
 * up and what stays single. Where a result depends on the declaration, the test builds one first.
 */
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/records/declaration_view.h"
#include "customs/declaration/records/document_links.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/records/reference_numbers.h"
#include "customs/declaration/records/small_records.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"

TEST(DataIGodzina, RozdzielaChwileIPorownujeTylkoToCoMa) {
    TSADWidok zrodlo;
    zrodlo.SetDataSADu(EncodeDate(2024, 3, 5).OGodzinie(EncodeTime(14, 30, 0)));
    zrodlo.SetCzasPrzyjDok(EncodeTime(8, 15, 0));
    zrodlo.SetDataPrzyjDok(EncodeDate(2024, 3, 5));
    zrodlo.SetNadawca(u"nie data"_s);
    TDataGodzina pozna, wczesna, dzien, bledna;
    pozna.WpiszDateICzas(zrodlo, TSADWidok::nrDataSADu);
    wczesna.WpiszDateICzas(zrodlo, TSADWidok::nrDataPrzyjDok, TSADWidok::nrCzasPrzyjDok);
    dzien.WpiszDate(zrodlo, TSADWidok::nrDataSADu);
    // The sender's name is no date, so the date part stays empty while the time is still taken.
    bledna.WpiszDateICzas(zrodlo, TSADWidok::nrNadawca, TSADWidok::nrCzasPrzyjDok);
    EXPECT_EQ(pozna.OpisTekstowy(), u"2024-03-05 14:30"_s);
    EXPECT_EQ(wczesna.OpisTekstowy(), u"2024-03-05 08:15"_s);
    EXPECT_EQ(dzien.OpisTekstowy(), u"2024-03-05"_s);
    EXPECT_EQ(bledna.OpisTekstowy(), u"08:15"_s);
    EXPECT_TRUE(pozna.PozniejNiz(wczesna));
    // Where one side lacks the time or the date, the answer is false both ways: 14:30 on 5 March
    // is not later than 5 March alone, nor is the bare day later than 14:30.
    EXPECT_FALSE(
        wczesna.PozniejNiz(pozna) || pozna.PozniejNiz(dzien) || dzien.PozniejNiz(pozna) || pozna.PozniejNiz(bledna));
    pozna.RozpakujDateICzas({});
    EXPECT_FALSE(pozna.GetMaWartosc(-1));
}

TEST(TekstMasy, ZaDlugiTraciUlamek) {
    const TPolskiUzytkownik uzytkownik;
    EXPECT_EQ(TOperDokum::DajTekstMasy(1234.5, 8, true), u"1234.500"_s);
    // Three decimals would need eight characters. In six the whole fraction goes, although
    // "1234.5" would fit, as the next line shows.
    EXPECT_EQ(TOperDokum::DajTekstMasy(1234.5, 6, true), u"1234"_s);
    EXPECT_EQ(TOperDokum::DajTekstMasy(1234.5, 6, false), u"1234.5"_s);
}

TEST(Wiazania, KopiaTraciAutomatyczne) {
    TDokumPowiazane dokumenty, kopia;
    TListaWiazanSkladDok& lista = dokumenty.ListaWiazanSkladDok();
    for (const int kod : {1, 4, 8, 15, 25, 29, 40})
        lista.Dodaj().SetKodPowiazania(qint16(kod));
    EXPECT_EQ(lista[5]->KodPowiazaniaAsString(), u"Automatycznie - PW229"_s);
    EXPECT_EQ(lista[6]->KodPowiazaniaAsString(), u"Nieznany"_s);
    EXPECT_EQ(&lista[0]->DopiszPowiazany(u"K"_s, u"1"_s), &lista[0]->DopiszPowiazany(u"K"_s, u"1"_s));
    lista.UsunAutomWiaz();
    // Codes 4, 25 and 29 do not reach the copy, which leaves four links. The calls bring it to 4,
    // 4 and then 8 entries, because false does not append.
    for (const bool dopisz : {true, false, true})
        kopia.Zaktualizuj(dokumenty, dopisz);
    EXPECT_EQ(kopia.ListaWiazanSkladDok().DajListeWartPola(u"KodPowiazania", {.Duplikaty = dupAccept}),
        u"1,8,15,40,1,8,15,40"_s);
}

TEST(Wagony, ZFakturPrzestajaStacWszedzie) {
    TSADListaWagonow wagony, zFaktur;
    wagony.DajWagon(u"b2"_s).SetWszedzie(true);
    zFaktur.DajWagon(u"B2"_s);
    zFaktur.DajWagon(u"A1"_s);
    wagony.DodajWagonyZFakt(zFaktur);
    // "B2" meets the existing "b2" regardless of case and the older spelling stays; A1 goes in
    // before it.
    EXPECT_EQ(wagony.DajOpisWagonowNCTS(), u", WGN: A1, b2"_s);
    // The Wszedzie flag set above is gone: beside the number, just the invoice mark is left.
    EXPECT_TRUE(wagony[1]->WgFaktur() && wagony[1]->PolaPusteOprocz({TSADWagon::nrNumer, TSADWagon::nrWgFaktur}));
}

TEST(Ilosci, ZFakturZastepujaReczneISieSumuja) {
    TSADListaIloscTow ilosci, zFaktur;
    ilosci.Dodaj().WpiszDane({u"Jm", u"Ilosc"}, {u"NAR", 100});
    zFaktur.Dodaj().WpiszDane({u"Jm", u"Ilosc"}, {u"KGM", 1.25});
    zFaktur.Dodaj().WpiszDane({u"Jm", u"Ilosc"}, {u"NAR", 3});
    ilosci.DodajListeIlosci(zFaktur, true);
    // The first pass drops the manual 100 and takes 3 NAR. The second adds to that, 3 + 3 = 6, and
    // 1.25 KGM becomes 2.5.
    ilosci.DodajListeIlosci(zFaktur, true);
    EXPECT_EQ(ilosci.SumyIlosciWgJedn(), u"2.5 KGM; 6 NAR"_s);
}

TEST(OpisyKodow, BrakujaceBioraSieZeSlownikaNaDzienSADu) {
    const auto sad = TBudowaSADu::Import().Gotowy();
    TSADListaIloscTow ilosci(sad.get());
    for (const auto& [jm, opis] :
        {std::pair(u"KGM"_s, u"???"_s), {u"NAR"_s, {}}, {u"LTR"_s, {}}, {u"KGM"_s, u"własny"_s}, {u"XXX"_s, {}}})
        ilosci.Dodaj().WpiszDane({u"Jm", u"OpisJm"}, {jm, opis});
    ilosci.WczytajBrakujaceOpisy();
    EXPECT_EQ(ilosci[0]->OpisJm(), u"???"_s);

    TSlownikiTestowe slowniki;
    // The last value is the final day of validity. For the declaration's day, 5 March, an entry
    // that ended on the 4th gets "(?)" and one ending on the 5th still counts. The placeholder is
    // replaced by the trimmed text, a description of one's own is kept, and the unknown XXX adds
    // nothing to the list.
    slowniki.Wpisy = {{68, u"KGM", u" kilogram "}, {68, u"NAR", u"sztuka", -1, EncodeDate(2024, 3, 4)},
        {68, u"LTR", u"litr", -1, EncodeDate(2024, 3, 5)}};
    ilosci.WczytajBrakujaceOpisy();
    EXPECT_EQ(ilosci.DajListeWartPola(u"OpisJm", {}), u"kilogram,(?) sztuka,litr,własny"_s);

    TSADUE bezDaty;  // is judged as of today
    TSADListaIloscTow dzisiejsze(&bezDaty);
    dzisiejsze.Dodaj().SetJm(u"LTR"_s);
    dzisiejsze.WczytajBrakujaceOpisy();
    EXPECT_EQ(dzisiejsze[0]->OpisJm(), u"(?) litr"_s);
}

TEST(Oplaty, ZeroweOddajaPodstaweSasiadom) {
    TSADListaOplatBaz dodawane;
    const struct {
        QStringView Typ;
        double Stawka;
        QStringView MP;
        double Podstawa, Kwota;
    } wiersze[] = {{u"B00", 23, u"H", 64, 7}, {u"A00", 0, u"A", 1, 0}, {u"A00", 0, u"H", 2, 3},
        {u"A00", 10, u"A", 4, 50}, {u"A00", 10, u"H", 8, 1}, {u"A00", 10, u"R", 16, 0}, {u"A00", 12, u"H", 32, 0},
        {u"B00", 23, u"H", 64, 7}, {u"B00", 23, u"A", 1, 0}, {u"1A1", 1, u"H", 5, 5}};
    for (const auto& w : wiersze)
        dodawane.Dodaj().WpiszDane(
            {u"Typ", u"Stawka", u"MP", u"Podstawa", u"Kwota"}, {w.Typ, w.Stawka, w.MP, w.Podstawa, w.Kwota});
    TSADDaneOplat dane;
    // The two equal B00 rows join into basis 128 and amount 14, and the rows end up ordered by
    // type, rate and MP, whatever order they came in.
    dane.Oplaty().DolaczOplaty(dodawane);
    dane.Oplaty().ScalZeroweOplaty();
    // Of nine rows three zero ones go: a basis of 1 moves to the 2, 16 to the 4 and 1 to the 128.
    // The zero row at rate 12 has no partner and keeps its 32.
    EXPECT_EQ(dane.Oplaty().DajListeWartPola(u"Podstawa", {}), u"5,3,20,8,32,129"_s);
    EXPECT_EQ(std::tuple(dane.SumaCla(), dane.SumaAkcyzy(), dane.SumaVAT()), std::tuple(54, 5, 14));
}

TEST(JednostkaZwyczajowa, JestPorzadkowanaDopieroGdyKompletna) {
    TJednZwycz jednostka;
    jednostka.WpiszDane({u"JednZwycz", u"JednSAD"}, {u" szt. ", u"NARX"});
    QString bledy;
    EXPECT_FALSE(TJednZwycz::SprawdzDaneJednZwycz(jednostka, bledy));
    // A failed check leaves the record alone, so the name still has its spaces.
    EXPECT_EQ(bledy + jednostka.JednZwycz(), u"\r- brak przelicznika\r- brak rodzaju szt. "_s);
    jednostka.WpiszDane({u"Przelicznik", u"Rodzaj"}, {1, 0});
    // The text must be emptied first, because the check returns false as long as it holds an
    // earlier message.
    bledy.clear();
    EXPECT_TRUE(TJednZwycz::SprawdzDaneJednZwycz(jednostka, bledy));
    EXPECT_TRUE(jednostka.MaCechy({u"JednZwycz", u"JednSAD", u"Wybrana"}, {u"szt.", u"NAR", 1}));
}

TEST(Lokalizacja, PolskieKodyMiejscMajaSwojeWzory) {
    for (const QStringView kod : {u"PL123456SA1234", u"PL123456J", u"PL123456QQA1234", u"PLTST000000000000", u"DE?"})
        EXPECT_TRUE(TSADLokalizacja::DobryKodMiejsca(kod)) << kod;
    // "QQ" needs a further letter before its four digits, and small letters do not match, while
    // for another country even "DE?" is accepted.
    for (const QStringView kod : {u"PL123456QQ1234", u"PL12345", u"PL123456sa1234"})
        EXPECT_FALSE(TSADLokalizacja::DobryKodMiejsca(kod)) << kod;
}

TEST(GlownyZobowiazany, IdentyfikatorZalezyOdTypuSADu) {
    const auto druk = [](const QString& typ, const QString& nip) {
        const auto sad = NowySAD(typ);
        TSADGlownyZobow pole(sad.get());
        pole.GlZobow().WpiszDane(
            {u"Nazwa", u"NIP", u"REGON", u"Miasto", u"Kraj"}, {u"Alfa", nip, u"123456789", u"Koło", u"PL"});
        pole.MiejsceData().WpiszDane({u"NazwiskoImie", u"Data"}, {u"Nowak Jan", EncodeDate(2024, 3, 5)});
        pole.GenerujTrescDoDruku();
        return pole.TrescDoDruku().Wartosc.Text().replace(u"\r\n"_s, u"|"_s);
    };
    // Type F writes the number as PL and fifteen digits, type A as PL and the bare NIP. With no
    // NIP, F prints BN although a REGON is given, and A leaves the line empty.
    EXPECT_EQ(druk(u"F"_s, u"1234567890"_s), u"PL123456789000000|Alfa|Koło; (PL)||Nowak Jan|2024-03-05|"_s);
    EXPECT_TRUE(druk(u"A"_s, u"1234567890"_s).startsWith(u"PL1234567890|"));
    EXPECT_TRUE(druk(u"F"_s, {}).startsWith(u"BN|"));
    EXPECT_TRUE(druk(u"A"_s, {}).startsWith(u"|Alfa"));
}

TEST(MiejsceData, NazwiskoStoiPrzedImionami) {
    TSADMiejsceData pole;
    pole.SetNazwiskoImie(u" Nowak  Jan Maria "_s);
    pole.GenerujImieINazwiskoZNazwiskoImie();
    EXPECT_EQ(pole.OpisTekstowy(), u"Jan Maria\rNowak"_s);
    // A single word cannot be split, so the earlier first names and surname stay, and joining them
    // overwrites "Inny".
    pole.SetNazwiskoImie(u"Inny"_s);
    pole.GenerujImieINazwiskoZNazwiskoImie();
    pole.GenerujNazwiskoImieZImieINazwisko();
    EXPECT_EQ(pole.NazwiskoImie(), u"Nowak Jan Maria"_s);
}

TEST(NumerMRN, DzieliSieNaCzesciAlboMowiCoZle) {
    TStrukturaNumeruMRN mrn;
    mrn.SetNumerMRN(u"24PL301010E12A4567"_s);
    EXPECT_TRUE(
        mrn.NrUstawiony() && mrn.MaCechy({u"KodJednostki", u"RodzajMRN", u"Numer"}, {u"301010", u"E", u"12A456"}));
    mrn.SetNumerMRN(u" "_s);
    // The pattern starts with the current year, so the comparison skips its first two characters.
    EXPECT_EQ(std::pair(mrn.NrUstawiony(), mrn.NumerMRN().mid(2)), std::pair(false, u"PL000000I0000000"_s));
    // The numbers break one rule apiece: the country, an office code of zeros, a number of zeros.
    for (const auto& [numer, blad] : {std::pair(u"24DE301010E1234567"_s, u"Błędny format numeru MRN: "_s),
             {u"24PL000000E1234567"_s, u"Pusty kod jednostki dla numeru MRN: "_s},
             {u"24PL301010E0000007"_s, u"Pusty numer w jednostce dla MRN: "_s}}) {
        EXPECT_EQ(TrescBledu([&mrn, zly = numer] { mrn.SetNumerMRN(zly); }), blad + numer);
    }
}

TEST(NumerMRN, RodzajWynikaZKontekstu) {
    // A row gives the declaration type, the context fields and the expected kind. T1 yields NS
    // without RodzajSADu being set, so the builder's declaration counts as an ordinary one.
    const std::tuple<QString, QStringList, QString> przypadki[] = {{u"H"_s, {}, {}}, {u"H"_s, {u"DoPUESC=1"_s}, u"I"_s},
        {u"H"_s, {u"DoPUESC=1"_s, u"RodzajSADu=2"_s}, u"M"_s}, {u"A"_s, {}, u"E"_s},
        {u"A"_s, {u"DoECS=1"_s, u"Dekl2=X"_s}, u"U"_s}, {u"F"_s, {}, u"T"_s}, {u"F"_s, {u"Dekl2=T1"_s}, u"NS"_s},
        {u"F"_s, {u"Dekl2=TIR"_s, u"RodzajSADu=1"_s}, u"TU"_s}};
    for (const auto& [typ, pola, rodzaj] : przypadki)
        EXPECT_EQ(TStrukturaNumeruMRN::DomyslnyRodzajMRN(TBudowaSADu(typ).Kontekst(pola).Gotowy()->Kontekst()), rodzaj);
}

TEST(NumerWRejestrze, MozeMiecPas) {
    TNumerWCelinie numer;
    // The lane "02" shifts the parts, yet both texts give 000123 as NrEwid and come back
    // unchanged.
    for (const QString& tekst : {u"OGL/301010/02/000123/2024"_s, u"PWD/301010/000123/2024"_s}) {
        numer.SetNumerWCelinie(tekst);
        EXPECT_EQ(std::pair(numer.NumerWCelinie(), numer.NrEwid()), std::pair(tekst, u"000123"_s));
    }
    EXPECT_EQ(TrescBledu([&] { numer.SetNumerWCelinie(u"OGL//000123/2024"_s); }),
        u"Błędny format numeru OGL: OGL//000123/2024"_s);
    // The empty office code passes here because of true; the setter above asks with false.
    EXPECT_EQ(TNumerWCelinie::SprawdzNrWCelinie(u"OGL//000123/2024"_s, true), QString());
    EXPECT_EQ(TNumerWCelinie::SprawdzNrWCelinie(u"ABC/301010/000123/2024"_s, true),
        u"Numer ma nieprawidłowy rodzaj ewidencji: ABC"_s);
}

TEST(MRNEksportu, StatusIdzieZaKomunikatami) {
    TMRNEksport mrn;
    // One object goes through the rows, so their order matters: 5 has no effect at status 0 but
    // confirms at 1, and 8 rejects at 2 but changes nothing once 3 is reached.
    for (const auto& [komunikat, status] : {std::pair(5, 0), {13, 1}, {5, 2}, {8, 4}, {287, 3}, {8, 3}, {999, 3}}) {
        mrn.UstalStatusMRN(komunikat);
        EXPECT_EQ(mrn.Status(), status) << komunikat;
    }
}
