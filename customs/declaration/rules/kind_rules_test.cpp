/*
 * Checks the rules on the kind of a declaration together with those on statuses, guarantees,
 * transit dates and export of values and packages. Each test builds a small declaration with
 * TBudowaSADu or NowySAD, calls the rule on the finished object and compares the answer. In the
 * builder a step such as InfoDod or Dokument applies to the position added last, so the order of
 * the calls decides which position gets the data. Several tests change the same declaration
 * between checks, and there the later expectations depend on the earlier steps.
 */
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/guarantees/box52_guarantees.h"
#include "customs/declaration/permits/permits.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/sets/import_data.h"
#include "testing/customs/declaration_builder.h"
#include "testing/printing.h"
#include <QStringList>

TEST(RegulyRodzaju, TypZProcedury) {
    // Each row gives the requested procedure, the previous one and the expected type. The first
    // two differ only in the previous procedure, and the last one is a procedure that belongs to
    // no type.
    const std::array<QStringView, 3> przypadki[] = {{u"31", u"78", u"D"}, {u"31", u"10", u"C"}, {u"23", u"", u"A"},
        {u"77", u"", u"B"}, {u"22", u"", u"E"}, {u"07", u"", u"H"}, {u"92", u"", u"I"}, {u"78", u"", u"J"},
        {u"99", u"", u""}};
    for (const auto& [wnioskowana, poprzednia, typ] : przypadki)
        EXPECT_EQ(TSADUE::DajTypSADuNaPodstProc(wnioskowana, poprzednia), typ.toString());
}

TEST(RegulyRodzaju, PusteZgloszenieMaObojetneOdpowiedzi) {
    // No position is added, so these rules must cope with a missing first position and with empty
    // lists.
    const auto sad = TBudowaSADu(u"H"_s).Kontekst({u"RodzajSADu=1"_s}).Gotowy();
    TPozwolenieProcUpr pozwolenie;
    EXPECT_TRUE(sad->BrakCRNWPozycjach());
    EXPECT_FALSE(sad->Zbiorczy() || sad->WymagaWyslaniaPWD(pozwolenie) || sad->JestInfOGwar() || sad->ZawieraClo()
        || sad->ZaMiesBedaKodyNieaktualne() || sad->ZaDuzoWPolu44WPR1(0));
    EXPECT_EQ(sad->DajProcSADu(), u"  "_s);
    EXPECT_EQ(sad->DajNrLRN(0), QString());
    EXPECT_EQ(sad->DajTekstRejestru(1), QString());
}

TEST(RegulyRodzaju, WspolnaProceduraPoprzednia) {
    const auto wspolna = [](const QStringList& procedury) {
        TBudowaSADu budowa(u"H"_s);
        for (const QString& procedura : procedury)
            budowa.Pozycja({.ProceduraPoprz = procedura});
        return budowa.Gotowy()->DajProcSADuCz2();
    };
    // An empty procedure between filled ones counts as a difference, while one at the start does
    // not.
    EXPECT_EQ(wspolna({u"00"_s, {}, u"00"_s}), QString());
    EXPECT_EQ(wspolna({{}, u"00"_s, u"00"_s}), u"00"_s);
}

TEST(RegulyRodzaju, KodySumowaniaIlosci) {
    // A row holds the type, the requested and the previous procedure, then the expected document
    // codes and invoice codes on the two sides of the bar. The word stare marks rows in which
    // nothing is summed.
    const std::array<QString, 4> przypadki[] = {
        {u"I"_s, u"51"_s, u"71"_s, u"C601|N935,N325,N380"_s},
        {u"J"_s, u"71"_s, u"51"_s, u"|N935,N325,N380"_s},
        {u"H"_s, u"61"_s, u"11"_s, u"N990,C601|"_s},
        {u"H"_s, u"42"_s, u"00"_s, u"N990|"_s},
        {u"H"_s, u"61"_s, u""_s, u"stare|stare"_s},
        {u"E"_s, u"21"_s, u"00"_s, u"C019|N380,N325"_s},
        {u"E"_s, u"21"_s, u"10"_s, u"stare|stare"_s},
        {u"F"_s, u"11"_s, u"00"_s, u"stare|stare"_s},
    };
    for (const auto& [typ, wnioskowana, poprzednia, kody] : przypadki) {
        const auto sad = TBudowaSADu(typ)
                             .Procedura(wnioskowana)
                             .Pozycja({.ProceduraPoprz = poprzednia})
                             .Pozycja({.ProceduraPoprz = poprzednia})
                             .InfoDod(u"00100"_s)
                             .Gotowy();
        TStringList dokumenty, faktury;
        // The lists start with an old entry, which shows whether the call replaced their content
        // or left them as they were.
        dokumenty.Add(u"stare"_s);
        faktury.Add(u"stare"_s);
        const bool sumuje = sad->SumujIloscWgPozw(*sad->Pozycje()[0], &dokumenty, &faktury);
        EXPECT_EQ(dokumenty.CommaText() + u'|' + faktury.CommaText(), kody);
        EXPECT_EQ(sumuje, !kody.startsWith(u"stare"));
        // The lists still hold the codes of the first position. In rows that sum, the call
        // replaces them, and the information 00100 leaves no document codes: the first row goes
        // from C601|N935,N325,N380 to |N935,N325,N380.
        sad->SumujIloscWgPozw(*sad->Pozycje()[1], &dokumenty, &faktury);
        EXPECT_EQ(dokumenty.CommaText() + u'|' + faktury.CommaText(), sumuje ? u"|N935,N325,N380"_s : kody);
    }
}

TEST(RegulyRodzaju, Informacja1PL05) {
    const auto uzupelniajacy = [] {
        // Kind 3 is the supplementary one, and with the date of the entry in the register it meets
        // the conditions for 1PL05. Each check below changes a single thing against this base.
        return std::move(TBudowaSADu::Import()
                             .Z({u"P1Kontekst.RodzajSADu", u"P1Kontekst.DataWpisuWRej"}, {3, TBudowaSADu::DzienSADu()})
                             .Pozycja());
    };
    EXPECT_TRUE(uzupelniajacy().Gotowy()->MusiWystapic1PL05());
    // The position added here is the second one, so a single position with previous procedure 54
    // releases the whole declaration.
    EXPECT_FALSE(uzupelniajacy().Pozycja({.ProceduraPoprz = u"54"_s}).Gotowy()->MusiWystapic1PL05());
    EXPECT_FALSE(uzupelniajacy().Dokument(u"1PG4"_s, u"1"_s).Gotowy()->MusiWystapic1PL05());
    EXPECT_FALSE(uzupelniajacy().Kontekst({u"DoPUESC=1"_s}).Gotowy()->MusiWystapic1PL05());

    const auto sad = uzupelniajacy().InfoDod(u"1PL05"_s).Pozycja().InfoDod(u"1PL05"_s).Gotowy();
    // Both positions have the code, but the mark and the identifier 41 are given to the entry of
    // the second one. The search therefore has to pass over the first position.
    InfoDodPozycji(*sad->Pozycje()[1])[0]->WpiszDane({u"IDInfo", u"Wszedzie"}, {41, true});
    TSADInfoDod info;
    sad->PrzygotujInfoDodOKodzie(info, u"1PL05"_s);
    EXPECT_EQ(info.IDInfo(), 41);
    EXPECT_TRUE(info.Wszedzie());
}

TEST(RegulyRodzaju, PowiadomienieWgProceduryZPozwolenia) {
    const auto sad = TBudowaSADu::Import()
                         .Kontekst({u"RodzajSADu=2"_s})
                         .Pozycja({.ProceduraPoprz = u"00"_s})
                         .Pozycja({.ProceduraPoprz = u"71"_s})
                         .Gotowy();
    // A code of two characters is compared with the previous procedure, and 71 stands only in the
    // second position, so the first alone does not decide. A code of four characters must agree in
    // both parts: 4071 fits and 4271 does not. The requested procedure 40 alone is not enough.
    for (const auto& [procedura, wymaga] :
        {std::pair{u"71"_s, true}, {u"4071"_s, true}, {u"4271"_s, false}, {u"40"_s, false}}) {
        TPozwolenieProcUpr pozwolenie;
        pozwolenie.DaneDodatkowe().ProceduryPoprzPWD().Wartosc.Add(procedura);
        EXPECT_EQ(sad->WymagaWyslaniaPWD(pozwolenie), wymaga) << procedura;
    }
}

TEST(RegulyStatusow, ObowiazekVATOdKwietnia2011) {
    const auto obowiazek = [](TDateTime data, const QStringList& kontekst, bool wpisyTez) {
        return TBudowaSADu(u"I"_s)
            .Data(data)
            .Kontekst(kontekst)
            .Pozycja()
            .Pozycja()
            .InfoDod(u"4PL05"_s)
            .Gotowy()
            ->ObowiazekRozliczVAT(wpisyTez);
    };
    // The duty begins on this day; the day before gives false even when register entries are
    // counted too.
    const TDateTime dzien = EncodeDate(2011, 4, 1);
    EXPECT_FALSE(obowiazek(EncodeDate(2011, 3, 31), {}, true));
    EXPECT_TRUE(obowiazek(dzien, {}, false));
    // A declaration of kind 2 counts only when the caller asks for register entries as well,
    // whereas the supplementary one with Z below counts without that.
    EXPECT_FALSE(obowiazek(dzien, {u"RodzajSADu=2"_s}, false));
    EXPECT_TRUE(obowiazek(dzien, {u"RodzajSADu=2"_s}, true));
    EXPECT_TRUE(obowiazek(dzien, {u"RodzajSADu=3"_s, u"Dekl2=Z"_s}, false));
}

TEST(RegulyStatusow, KwotyObcychGwarancji) {
    const auto sad = TBudowaSADu::Import()
                         .Pozycja()
                         .Oplata(u"A00"_s, 10.01, u"M"_s)
                         .Oplata(u"B00"_s, 99, u"H"_s)
                         .Dokument(u"5DK5"_s, u"G1"_s)
                         .Dokument(u"5DK5"_s, u"G2"_s)
                         .Pozycja()
                         .Oplata(u"A00"_s, 3, u"F"_s)
                         .Dokument(u"5DK5"_s, u"G2"_s)
                         .Gotowy();
    const auto kwoty = [&] {
        TListaKwotObcGwar lista;
        sad->WyznaczObcGwar(lista, 0);
        QString opis;
        for (const TKwotaObcGwar& kwota : lista)
            opis += kwota.NrGwar() + u'=' + QString::number(kwota.Kwota()) + u' ';
        return opis;
    };
    // The fee of 10.01 is split between the two documents of the first position: half is 5.005,
    // and each share is rounded to 5.01. G2 also gets the 3 of the second position, which makes
    // 8.01. The 99 with method H is left out.
    EXPECT_EQ(kwoty(), u"G1=5.01 G2=8.01 "_s);
    EXPECT_FALSE(sad->JestInfOGwar());  // the documents have no remarks

    sad->P1Kontekst().SetDoPUESC(true);
    for (const auto& [pozycja, grn] : {std::pair{0, u"A"_s}, {1, u"A"_s}, {1, u"B"_s}})
        sad->Pozycje()[pozycja]->DaneAIS().ListaZabezpieczen().Dodaj().WpiszDane({u"GRN", u"Kwota"}, {grn, 2});
    // Now the guarantees of the positions count instead of the documents. The first position has
    // one, which takes its whole fee of 10.01 and not the 2 entered; the second has two, which
    // count with 2 each. So A is 10.01 + 2 = 12.01 and B is 2.
    EXPECT_EQ(kwoty(), u"A=12.01 B=2 "_s);
    const TPoleIntList drugiZestaw{1};
    EXPECT_TRUE(sad->JestInfOGwar());
    EXPECT_FALSE(sad->JestInfOGwar(&drugiZestaw));
    // A filter that refuses every position leaves nothing to report, even though guarantees are
    // present.
    EXPECT_FALSE(sad->JestInfOGwar(nullptr, [](TSADPozycjaSADu&) { return false; }));
}

TEST(RegulyStatusow, DataTrafiaDoDokumentowTegoTranzytu) {
    const auto sad = TBudowaSADu::Import()
                         .DokumentPoprz(u"Z"_s, u"821"_s, u"24PL1"_s)
                         .Pozycja()
                         .Dokument(u"Z821"_s, u"24PL1"_s)
                         .Gotowy();
    const TDateTime dzien = EncodeDate(2024, 3, 1);
    EXPECT_FALSE(sad->DopiszDateDoDokSADu(dzien, u"24PL2"));
    // The number is found although its letters differ in case, while the unknown number above
    // changes nothing and gives false.
    EXPECT_TRUE(sad->DopiszDateDoDokSADu(dzien, u"24pl1"));
    EXPECT_EQ(DokumWymagPozycji(*sad->Pozycje()[1])[0]->DataDokum(), dzien);

    QString mrn;
    TDateTime data;
    sad->DajMRNiDateZwolTran(mrn, data, 0);
    EXPECT_EQ(std::pair(mrn, data), std::pair(u"24PL1"_s, dzien));
    // A second transit with another number makes the answer ambiguous: the text for differing
    // numbers replaces the MRN, and the date becomes empty.
    sad->Pozycje()[1]->P40DokumPoprz().DokumPoprz().Dodaj().WpiszDane(
        {u"Kategoria", u"Kod", u"Numer"}, {u"Z", u"821", u"24PL2"});
    sad->DajMRNiDateZwolTran(mrn, data, 0);
    EXPECT_EQ(std::pair(mrn, data), std::pair(u"(różne)"_s, TDateTime()));
}

TEST(RegulyRodzaju, Informacja1PL05StoiRazWKazdejPozycji) {
    const auto sad = NowySAD(u"H"_s, 1);
    sad->DopiszWszedzie1PL05();
    sad->PozycjeSADu().Dodaj();
    // The second call reaches the position added in between, and the first position must not get
    // the entry twice.
    sad->DopiszWszedzie1PL05();
    const auto pole44 = [&](int nr) { return sad->DaneDrukuPola(nr, 44, 1); };
    EXPECT_EQ(pole44(1) + u'|' + pole44(2), u"1PL05|1PL05"_s);
    sad->UsunWszedzie1PL05();
    EXPECT_EQ(pole44(1) + pole44(2), QString());
}

TEST(RegulyEksportu, WartosciIOpakowania) {
    struct TPrzypadek {
        QStringList Kontekst;
        bool Wartosci, Opakowania, SumaOpakowan;
    };
    // The three flags vary independently: type F sends packages without values, and the first J
    // row sends packages without their sum. The two J rows show that the type alone does not
    // settle the matter.
    const TPrzypadek przypadki[] = {{{u"TypSADu=H"_s}, true, true, true}, {{u"TypSADu=F"_s}, false, true, true},
        {{u"TypSADu=B"_s, u"^P37ProceduraCz1=76"_s}, false, false, false},
        {{u"TypSADu=J"_s, u"^P37ProceduraCz1=71"_s, u"RodzajSADu=1"_s}, false, true, false},
        {{u"TypSADu=J"_s, u"^P49SkladCelny.Typ=E"_s}, true, true, true}};
    for (const TPrzypadek& p : przypadki) {
        SCOPED_TRACE(qPrintable(p.Kontekst.join(u' ')));
        const auto sad = TBudowaSADu::Import().Kontekst(p.Kontekst).Gotowy();
        EXPECT_EQ(sad->EksportWartosciDoCelinyECS(true, {}), p.Wartosci);
        // With 11 as the second argument the values are sent in each row, including those where
        // the flag above is false.
        EXPECT_TRUE(sad->EksportWartosciDoCelinyECS(true, u"11"));
        EXPECT_EQ(sad->EksportOpakowanDoAIS(), p.Opakowania);
        EXPECT_EQ(sad->EksportSumyOpakowanDoAIS(), p.SumaOpakowan);
    }
}
