// From the host's events to the rows of the table.
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/fees/fee_sums.h"
#include "customs/declaration/positions/position_boxes.h"
#include "testing/closer_fixture.h"

namespace {

// Po sends a release event and returns only the records added since they were last read, so one
// test can release the same declaration repeatedly.
struct Zamykanie : TTestOtwartegoZamykacza {
    QString Po(const TSADUE& sad, const QString& zdarzenie = u"ZwolnionoDoProc"_s) {
        Zwolnij(sad, zdarzenie);
        return NoweWpisy();
    }
    // The newest record has the highest Id_Zorvan. Its columns are joined with commas, so an empty
    // identifier leaves nothing between two of them.
    QString OstatnieKolumny() const {
        return Wiersze("select Proc_Cz1, Proc_Cz2, Ident_Cz1, Ident_Cz2 from Zorvan order by Id_Zorvan desc limit 1");
    }
    // The copy is allowed when the click goes back to the host exactly once as RunDefEvent with
    // the same sender; a refused copy sends no such message.
    bool Kopiuje() {
        Host.Wyslij(u"QVPlugMenu.OnClick.ZorvanKopiujSAD"_s, u"nadawca"_s);
        return Host.Rozmowa().count(u"<QVPlugMenu.RunDefEvent.ZorvanKopiujSAD nadawca") == 1;
    }
};

// With VizovoOGL cleared in each set, the number of a record has to come from the register or, for
// an import through AIS, from the MRN.
std::unique_ptr<TSADUE> ZRejestru(int zestawow) {
    auto sad = ZwolnionySAD(u"I"_s, u"5100"_s, zestawow);
    sad->WpiszDane({u"P1Kontekst.RodzajSADu", u"P1Kontekst.WymaganiePWD.Wymaga"}, {int(rsadWRejestrze), false});
    for (TSADZestawSAD& zestaw : sad->ZestawySADu())
        zestaw.ZerujPole(u"DaneCeliny.VizovoOGL");
    return sad;
}

}  // namespace

TEST_F(Zamykanie, KtoreRodzajeSaObslugiwane) {
    // The letter is the type and the digits are both procedure parts: H4010 is type H with 40 and
    // 10.
    for (const QStringView rodzaj :
        {u"B1000", u"C3171", u"D2300", u"E2100", u"F0000", u"H4010", u"H4071", u"I5100", u"J7100", u"K7800"}) {
        EXPECT_EQ(Po(*ZwolnionySAD(rodzaj.left(1).toString(), rodzaj.mid(1).toString())), u"A 0 A-0 [A0]"_s) << rodzaj;
        EXPECT_EQ(Ostatni.DataEwid().Dni, TBudowaSADu::DzienSADu().Dni) << rodzaj;
    }
    // Types A, G and X are not served at all; the H declarations fail because of their second
    // part: 00, 01 or 07.
    for (const QStringView rodzaj : {u"A1000", u"G1000", u"H4000", u"H4001", u"H4007", u"X1000"})
        EXPECT_EQ(Po(*ZwolnionySAD(rodzaj.left(1).toString(), rodzaj.mid(1).toString())), QString()) << rodzaj;
}

TEST_F(Zamykanie, KazdyZestawMaWpisAzDoNiezwolnionego) {
    const auto sad = ZwolnionySAD(u"E"_s, u"2100"_s, 3);
    EXPECT_EQ(Po(*sad), u"A 0 A-0 [A0]; A 1 A-1 [A1]; A 2 A-2 [A2]"_s);
    // Status 10 makes the middle set unreleased. That ends the run: set 2 gets no record either,
    // although nothing about it has changed.
    sad->WpiszDane({u"ZestawySADu[1].DaneECS.StatusECS"}, {10});
    EXPECT_EQ(Po(*sad), u"A 0 A-0 [A0]"_s);
}

// For each number the host would get the whole declaration, and there may be thousands.
TEST_F(Zamykanie, BrakujaceZestawyNieSaNumerowane) {
    const auto sad = ZwolnionySAD(u"C"_s, u"3171"_s, 3);
    // The goods of three sets remain but only set 0 is left, so sets 1 and 2 are the ones that
    // must not be numbered.
    sad->ZestawySADu<>().SkrocListe(1);
    TSADListaSADUE sady;
    sady.Dodaj().KopiujDane(*sad);
    Host.Odpowiadaj(u"BazaSADow.DajIDSADowWgMRNECS."_s, u"BazaSADow.IDSADow."_s, u"15"_s);
    Host.Odpowiadaj(u"BazaSADow.WczytajSADyWgID."_s, u"BazaSADow.DaneSADow."_s, sady.GetJakoString());
    // Drops the conversation so far, so that the last check covers only the release and the export
    // confirmation.
    Host.Rozmowa();
    Zwolnij(*sad);
    PotwierdzWywoz();
    EXPECT_EQ(NoweWpisy(), u"A 0 A-0 [A0]; A 0 A-0 [A0]X"_s);
    EXPECT_FALSE(Host.Rozmowa().contains(u"NrWlasny"));
}

TEST_F(Zamykanie, SprawyWszystkichFakturZestawuPoRazie) {
    const auto sad = ZwolnionySAD(u"C"_s, u"3171"_s, 3);
    // The second invoice now has two cases, one of them the same as the case of the first invoice.
    sad->FakturySADu()[1]->PolaDodFakt().WritePoleMemo(u"GUID_SPRAWY_WYW_SKLAD"_s, u"Z\r\nA0"_s);
    // Goods of the first invoice also appear in the second position, so that invoice is met in two
    // positions.
    sad->PozycjeSADu()[1]->TowaryPozycji().DodajObiekt(sad->FakturySADu()[0]->TowaryFakt().Dodaj());
    // Two positions for each set: set 0 takes positions 0 and 1 and so the cases A0, Z and A0
    // again, kept as [A0, Z]; set 1 takes position 2 with A2.
    sad->P1Kontekst().SetLiczbaPozWZest(2);
    EXPECT_EQ(Po(*sad), u"A 0 A-0 [A0, Z]; A 1 A-1 [A2]"_s);
}

TEST_F(Zamykanie, BezSprawWPierwszejFakturzeTylkoTranzyt) {
    for (const QString& typ : {u"C"_s, u"F"_s}) {
        // With type C the second invoice still has its case, yet nothing is recorded, because only
        // the first invoice is asked.
        const auto sad = ZwolnionySAD(typ, u"3171"_s, typ == u"F" ? 1 : 2);
        sad->FakturySADu()[0]->PolaDodFakt().ZerujDane();
        EXPECT_EQ(Po(*sad), typ == u"F" ? u"A 0 A-0 []"_s : QString());
        EXPECT_EQ(Log().count(u"pierwsza faktura nie ma sprawy"), 1);
        // Without invoices even a transit gets no record.
        sad->FakturySADu().ZerujDane();
        EXPECT_EQ(Po(*sad), QString());
    }
    // The last record written is that of the transit: T in both parts and no identifiers.
    EXPECT_EQ(OstatnieKolumny(), u"T,T,,"_s);
}

TEST_F(Zamykanie, IdentyfikatoryProcedur) {
    const QString dlugi(60, u'9');
    // In 2171, part 21 takes C019 although C601 is there too, and 71 takes the warehouse place. In
    // 5121, part 21 finds no C019 and stays empty. In 5351, C516 serves 53 but not 51. In 5353,
    // C601 goes before C516 whatever the order in which they were added.
    const struct {
        QString Procedura;
        QStringList Dokumenty;  // each has the number "nr" and its code
        QString Kolumny;
    } przypadki[] = {
        {u"2171"_s, {u"C601"_s, u"C019"_s}, u"21,71,nrC019,Łódź"_s},
        {u"5121"_s, {u"C601"_s, u"C516"_s}, u"51,21,nrC601,"_s},
        {u"5351"_s, {u"C516"_s}, u"53,51,nrC516,"_s},
        {u"5353"_s, {u"C516"_s, u"C601"_s}, u"53,53,nrC601,nrC601"_s},
    };
    for (const auto& [procedura, dokumenty, kolumny] : przypadki) {
        const auto sad = ZwolnionySAD(u"I"_s, procedura);
        sad->WpiszDane({u"P49SkladCelny.Miejsce"}, {u"Łódź"});
        for (const QString& kod : dokumenty)
            sad->PozycjeSADu()[0]->P44DodInfo().DokumWymag().DajDokument(kod, u"nr"_s + kod);
        Zwolnij(*sad);
        EXPECT_EQ(OstatnieKolumny(), kolumny);
    }
    const auto sad = ZwolnionySAD(u"I"_s, u"5100"_s);
    // Sixty digits, more than the 50 declared for IdentCz1 of a table row; the record itself must
    // keep them all.
    sad->PozycjeSADu()[0]->P44DodInfo().DokumWymag().DajDokument(u"C601"_s, dlugi);
    Po(*sad);
    EXPECT_EQ(Ostatni.IdentyfikatorCz1(), dlugi);
}

TEST_F(Zamykanie, FlagaPrzeniesienia) {
    const QString wszystkie = u"PrzenosSADyTypuE='T' PrzenosSADyTypuI='T' PrzenosSADyTypuJ='T'"_s;
    const struct {
        QString Rodzaj, Opcje;
        bool Wymuszone, Przenosi;
    } przypadki[] = {{u"I5100"_s, wszystkie, false, true}, {u"I5300"_s, wszystkie, false, true},
        {u"I7100"_s, wszystkie, false, false}, {u"J7100"_s, wszystkie, false, true},
        {u"E2100"_s, wszystkie, false, true}, {u"E2200"_s, wszystkie, true, false},
        {u"B2100"_s, wszystkie, true, false}, {u"I5100"_s, u"PrzenosSADyTypuJ='T'"_s, false, false},
        {u"J7100"_s, u"PrzenosSADyTypuE='T'"_s, false, false}, {u"E2100"_s, u"PrzenosSADyTypuI='T'"_s, true, false},
        {u"I7100"_s, {}, true, true}, {u"J7100"_s, {}, true, true}};
    for (const auto& [rodzaj, opcje, wymuszone, przenosi] : przypadki) {
        MaOpcje(opcje);
        const QString wpis = Po(
            *ZwolnionySAD(rodzaj.left(1), rodzaj.mid(1)), wymuszone ? u"ObsluzZwolnionySAD"_s : u"ZwolnionoDoProc"_s);
        EXPECT_EQ(wpis, przenosi ? u"A 0 A-0 [A0]M"_s : u"A 0 A-0 [A0]"_s) << QStringView(rodzaj) << QStringView(opcje);
    }
    EXPECT_FALSE(Host.Rozmowa().contains(u"Podpowiedzi"));
}

TEST_F(Zamykanie, OpcjeSaCzytaneRazITylkoGdyOdNichZalezyPrzeniesienie) {
    // The types with 1 are those for which OpcjaPrzeniesienia names an option. For the others it
    // gives -1, so the host is not asked.
    for (const auto& [rodzaj, razy] : std::map<QString, int>{
             {u"E2100"_s, 1}, {u"I5300"_s, 1}, {u"J7100"_s, 1}, {u"C3171"_s, 0}, {u"E3100"_s, 0}, {u"I7100"_s, 0}}) {
        // Empties the conversation, so that the counts below belong to one release.
        Host.Rozmowa();
        // Three sets, and still the options are read no more than once.
        Zwolnij(*ZwolnionySAD(rodzaj.left(1), rodzaj.mid(1), 3));
        const QString rozmowa = Host.Rozmowa();
        EXPECT_EQ(rozmowa.count(u"OpcjeZorvan"), razy) << QStringView(rodzaj);
        // No options are prepared in this test, so each reading also brings one notice that the
        // configuration is absent.
        EXPECT_EQ(rozmowa.count(u"Zorvan nie jest skonfigurowany"), razy) << QStringView(rodzaj);
    }
}

TEST_F(Zamykanie, ZmianaOGLWczytujeSADOdNowa) {
    const auto wZdarzeniu = ZwolnionySAD(u"J"_s, u"7100"_s);
    // The event carries declaration A while the database holds B, so records of B prove that the
    // data was loaded again.
    const auto wBazie = ZwolnionySAD(u"J"_s, u"7100"_s, 2, u"B"_s);
    MaSAD(15, *wBazie);
    EXPECT_EQ(Po(*wZdarzeniu, u"ZmienionoOGL"_s), u"B 0 B-0 [B0]; B 1 B-1 [B1]"_s);
    // One set without its OGL in the database is enough for nothing to be recorded, set 0
    // included, though the copy in the event is unchanged.
    wBazie->ZerujPole(u"ZestawySADu[1].DaneCeliny.VizovoOGL");
    MaSAD(15, *wBazie);
    EXPECT_EQ(Po(*wZdarzeniu, u"ZmienionoOGL"_s), QString());
}

TEST_F(Zamykanie, ZdarzenieBezDanychDotyczySADuZOkna) {
    MaSAD(15, *ZwolnionySAD(u"J"_s, u"7100"_s));
    // No data goes with the event, so declaration 15 is fetched from the host. The event is also
    // the one that forces a transfer, hence the M.
    Host.Wyslij(u"BazaSADow.ObsluzZwolnionySAD"_s);
    EXPECT_EQ(NoweWpisy(), u"A 0 A-0 [A0]M"_s);
}

TEST_F(Zamykanie, NumeryZRejestru) {
    const auto sad = ZRejestru(3);
    MaWpisyRejestru({});
    // The entries of each set become a range after the date: 10..14, then 15..19. The last set has
    // a single entry, 20, so no range is written.
    EXPECT_EQ(Po(*sad), u"A 0 20240301-10..14 [A0]; A 1 20240301-15..19 [A1]; A 2 20240301-20 [A2]"_s);
    // One question serves the whole declaration, not one for each set.
    EXPECT_EQ(Host.Rozmowa().count(u"SADJestWRejestrze"), 1);
    // With both options each set gets one number of its own: 7, 8 and 9.
    MaWpisyRejestru(u"NumWgSADow='T' TylkoNrWpisu='T'"_s);
    EXPECT_EQ(Po(*sad), u"A 0 20240301-7 [A0]; A 1 20240301-8 [A1]; A 2 20240301-9 [A2]"_s);
    // With NumWgSADow alone, the number 7 is followed by the range of entries, 10..14.
    MaWpisyRejestru(u"NumWgSADow='T'"_s);
    EXPECT_EQ(Po(*ZRejestru(1)), u"A 0 20240301-7/10..14 [A0]"_s);
}

TEST_F(Zamykanie, ZestawBezNumeruJestPomijany) {
    const auto sad = ZRejestru(3);
    sad->WpiszDane(
        {u"ZestawySADu[0].DaneCeliny.VizovoOGL", u"ZestawySADu[2].DaneCeliny.VizovoOGL"}, {u"OGL0", u"OGL2"});
    // Set 1 now has no source of a number. It is passed over and set 2 is still recorded, unlike
    // after an unreleased set, which ends the run.
    NieMaWpisowRejestru();
    EXPECT_EQ(Po(*sad), u"A 0 OGL0 [A0]; A 2 OGL2 [A2]"_s);
    EXPECT_TRUE(Log().contains(u"SAD o ID 15 nie zamyka wszystkich spraw wywozowych: zwolnione zestawy bez numeru: 1"));
}

TEST_F(Zamykanie, ImportPrzezAISMaMRN) {
    const auto sad = ZRejestru(1);
    sad->WpiszDane({u"P1Kontekst.DoPUESC", u"ZestawySADu[0].StatusCelnyAIS.MRNAIS",
                       u"ZestawySADu[0].StatusCelnyAIS.StanAIS", u"ZestawySADu[0].StatusCelnyAIS.DataOtrzymPZC"},
        {true, u"24PL", 80, TBudowaSADu::DzienSADu()});
    // While the register has entries, their number goes before the MRN; once it has none, the MRN
    // is used.
    MaWpisyRejestru({});
    EXPECT_EQ(Po(*sad), u"A 0 20240301-10..14 [A0]"_s);
    NieMaWpisowRejestru();
    EXPECT_EQ(Po(*sad), u"A 0 24PL [A0]"_s);
    // An ordinary declaration outside the register gets the MRN as well.
    sad->P1Kontekst().SetRodzajSADu(rsadZwykly);
    EXPECT_EQ(Po(*sad), u"A 0 24PL [A0]"_s);
    MaSAD(15, *sad);
    EXPECT_EQ(Po(*sad, u"ZmienionoOGL"_s), QString());  // its record is there already
}

TEST_F(Zamykanie, BezMomentuZwolnieniaWpisMaDateWpisuWRejestrzeLubZadnej) {
    // The day in the last record, or -1 if its date has no value.
    const auto dzien = [this] {
        return Ostatni.GetMaWartosc(TZorvankniecieSADSklad::nrDataEwid) ? Ostatni.DataEwid().Dni : -1;
    };
    MaWpisyRejestru({});
    const auto zRejestru = ZRejestru(1);
    // Without a release date the day of the register entry is used, the same 1 March 2024 that the
    // number 20240301 begins with.
    zRejestru->ZerujPole(u"ZestawySADu[0].DaneCeliny.DataOtrzymPZC");
    Po(*zRejestru);
    EXPECT_EQ(dzien(), EncodeDate(2024, 3, 1).Dni);

    const auto eksport = ZwolnionySAD(u"C"_s, u"3171"_s);
    // An hour without its day must not pass for a date, so the export record gets none.
    eksport->WpiszDane({u"ZestawySADu[0].DaneECS.DaneTRO.DecyzjaUC.Godzina"}, {EncodeTime(10, 20, 0)});
    eksport->ZerujPole(u"ZestawySADu[0].DaneECS.DaneTRO.DecyzjaUC.Data");
    EXPECT_EQ(Po(*eksport), u"A 0 A-0 [A0]"_s);
    EXPECT_EQ(dzien(), -1);
}

TEST_F(Zamykanie, UzupelniajacyZamykaSADyZRejestru) {
    Baza()->ExecSQL(u"create table Sadue (IdSadue int, GuidSadu varchar(22), TypSadu varchar(2))"_s);
    Baza()->ExecSQL(u"create table RejWpisy (IdSadu int, IdSaduUzup int)"_s);
    // ID, type and the supplementary declaration of each entry. Numbers 1 to 4 belong to 15, while
    // 5 belongs to 99 and must stay out of the results.
    const std::tuple<int, QString, int> wpisy[] = {
        {1, u"IA"_s, 15}, {2, u"H"_s, 15}, {3, u"H"_s, 15}, {4, u"J"_s, 15}, {5, u"J"_s, 99}};
    for (const auto& [id, typ, uzupelniajacy] : wpisy) {
        Baza()->ExecSQL(u"insert into Sadue values (:0, :1, :2)"_s, {id, u"G%1"_s.arg(id), typ});
        Baza()->ExecSQL(u"insert into RejWpisy values (:0, :1)"_s, {id, uzupelniajacy});
    }
    MaSAD(1, *ZwolnionySAD(u"I"_s, u"5100"_s, 2, u"B"_s));
    MaSAD(2, *ZwolnionySAD(u"H"_s, u"4071"_s, 1, u"C"_s));
    MaSAD(3, *NowySAD(u"H"_s, 1));  // has neither a GUID to give nor cases
    MaSAD(4, *ZwolnionySAD(u"J"_s, u"7100"_s, 1, u"D"_s));
    MaSAD(5, *ZwolnionySAD(u"J"_s, u"7100"_s));

    const auto sad = ZwolnionySAD(u"I"_s, u"5100"_s, 2, u"U"_s);
    sad->P1Kontekst().SetRodzajSADu(rsadUzupelniajacy);
    // Each set of a closed declaration is paired with both sets of U. Declaration 1 has two sets
    // and gives four records, its cases adding up from [B0] to [B0, B1]; 2 and 4 give two records
    // each, and 3 gives none.
    EXPECT_EQ(Po(*sad),
        u"G1 0 U-0 [B0]S; G1 0 U-1 [B0]S; G1 1 U-0 [B0, B1]S; G1 1 U-1 [B0, B1]S;  0 U-0 [C0]S;  0 U-1 [C0]S; "
        "G4 0 U-0 [D0]S; G4 0 U-1 [D0]S"_s);
    // Record 6 is the second one for H4071: the procedure comes from the closed declaration, not
    // from the supplementary one with its 51.
    EXPECT_EQ(Wiersze("select Proc_Cz1, Czy_SAD_Uzup from Zorvan where Id_Zorvan = 6"), u"40,1"_s);

    // Declaration 1 now answers with an error and 4 with no data. Both are reported together at
    // the end, after the records of declaration 2 have been saved.
    Host.Odpowiadaj(u"BazaSADow.WczytajSADWgID. 1"_s, u"BazaSADow.Blad."_s, u"brak dostępu"_s);
    MaSAD(4, {});
    // The second set of U loses its release date, so the last record, U-1, has no date.
    sad->ZerujPole(u"ZestawySADu[1].DaneCeliny.DataOtrzymPZC");
    const QString blad = TrescBledu([&] { Zwolnij(*sad); });
    EXPECT_TRUE(blad.endsWith(u"SAD o ID 1 (brak dostępu); SAD o ID 4 (brak danych)")) << QStringView(blad);
    EXPECT_EQ(NoweWpisy(), u" 0 U-0 [C0]S;  0 U-1 [C0]S"_s);
    EXPECT_FALSE(Ostatni.GetMaWartosc(TZorvankniecieSADSklad::nrDataEwid));

    MaSAD(1, *ZwolnionySAD(u"I"_s, u"5100"_s, 2, u"B"_s));
    // The second set of U is no longer released, and only the first of the eight records remains.
    sad->WpiszDane({u"ZestawySADu[1].DaneCeliny.StatusSADu"}, {1});
    EXPECT_EQ(Po(*sad), u"G1 0 U-0 [B0]S"_s);
    // Makes the database refuse each insert, so the error has to name the declaration and the
    // number that could not be saved.
    Wiersze("create trigger Odmowa before insert on Zorvan begin select raise(abort, 'zakleszczenie'); end");
    EXPECT_TRUE(TrescBledu([&] { Zwolnij(*sad); }).contains(u"zapisać: SAD o ID 15, U-0 (MSErrorCode"));
    // Now the reading of the register fails, which is reported apart from a failed save.
    Baza()->ExecSQL(u"drop table RejWpisy"_s);
    EXPECT_TRUE(TrescBledu([&] { Zwolnij(*sad); }).contains(u"odczytać: SAD o ID 15 w rejestrze"));
}

TEST_F(Zamykanie, IE599ZbieraSprawyPrzezWszystkieZestawy) {
    TSADListaSADUE sady;
    // Type A is not served on release, but a confirmed export records it.
    sady.DodajObiekt(ZwolnionySAD(u"A"_s, u"1000"_s, 2));
    sady.DodajObiekt(ZwolnionySAD(u"C"_s, u"3171"_s, 2, u"B"_s));
    // A set without an MRN gets no record, yet its case B0 is carried into the list of the next
    // set.
    sady[1]->ZerujPole(u"ZestawySADu[0].DaneECS.MRN");
    Host.Odpowiadaj(u"BazaSADow.DajIDSADowWgMRNECS. A-0"_s, u"BazaSADow.IDSADow."_s, u"15 16"_s);
    Host.Odpowiadaj(u"BazaSADow.WczytajSADyWgID."_s, u"BazaSADow.DaneSADow."_s, sady.GetJakoString());
    // The confirmation is accepted from either field with the same result.
    for (const QString& pole : {u"StatusXML"_s, u"PlikXML"_s}) {
        PotwierdzWywoz(pole);
        EXPECT_EQ(NoweWpisy(), u"A 0 A-0 [A0]X; A 1 A-1 [A0, A1]X; B 1 B-1 [A0, A1, B0, B1]X"_s);
        EXPECT_EQ(Ostatni.DataEwid().Dni, EncodeDate(2024, 4, 2).Dni);
    }
    // Result B1 also counts as an export; with no day given, the records are left without a date.
    PotwierdzWywoz(u"StatusXML"_s, u"A-0"_s, u"<WynikKontroli Kod=\"B1\"/>"_s, {});
    EXPECT_EQ(NoweWpisy().count(u"X"), 3);
    EXPECT_FALSE(Ostatni.GetMaWartosc(TZorvankniecieSADSklad::nrDataEwid));

    PotwierdzWywoz(u"StatusXML"_s, u"inny"_s);
    // Discards what the unknown MRN caused. The next two confirmations, one without an MRN and one
    // with result A2, must neither reach the host nor add a record.
    Host.Rozmowa();
    PotwierdzWywoz(u"StatusXML"_s, {});
    PotwierdzWywoz(u"StatusXML"_s, u"A-0"_s, u"<WynikKontroli Kod=\"A2\"/>"_s);  // the goods are still here
    EXPECT_EQ(Host.Rozmowa() + NoweWpisy(), QString());
}

TEST_F(Zamykanie, MRNBezSADuNieJestBledemABladHostaJest) {
    // An MRN for which no declaration is found raises no error.
    PotwierdzWywoz();
    const QString szukaj = u"BazaSADow.DajIDSADowWgMRNECS."_s, wczytaj = u"BazaSADow.WczytajSADyWgID."_s;
    Host.Odpowiadaj(szukaj, u"BazaSADow.Blad."_s, u"brak bazy"_s);
    EXPECT_TRUE(TrescBledu([&] { PotwierdzWywoz(); }).endsWith(u"SAD o MRN A-0 (brak bazy)"));
    // The search succeeds but the loading gives nothing, so both IDs are named.
    Host.Odpowiadaj(szukaj, u"BazaSADow.IDSADow."_s, u"15 16"_s);
    EXPECT_TRUE(TrescBledu([&] { PotwierdzWywoz(); }).endsWith(u"SAD o ID 15,16 (brak danych)"));

    // One declaration comes back for two IDs: it is recorded, and only 16 is reported.
    TSADListaSADUE sady;
    sady.DodajObiekt(ZwolnionySAD(u"C"_s, u"3171"_s));
    Host.Odpowiadaj(wczytaj, u"BazaSADow.DaneSADow."_s, sady.GetJakoString());
    EXPECT_TRUE(TrescBledu([&] { PotwierdzWywoz(); }).endsWith(u"SAD o ID 16 (brak danych)"));
    EXPECT_EQ(NoweWpisy(), u"A 0 A-0 [A0]X"_s);
}

TEST_F(Zamykanie, RejestrKtoryNieOdpowiadaKosztujeTylkoWpisyBezNumeru) {
    const auto sad = ZRejestru(3);
    // Only set 2 has a number of its own; sets 0 and 1 depend on the register.
    sad->WpiszDane({u"ZestawySADu[2].DaneCeliny.VizovoOGL"}, {u"OGL2"});
    const QString wRejestrze = u"SAD o ID 15 w rejestrze procedur uproszczonych (brak danych)"_s;
    EXPECT_TRUE(TrescBledu([&] { Zwolnij(*sad); }).endsWith(wRejestrze));
    MaWpisyRejestru({});
    // The register answers here except for one request, and the outcome is the same as with no
    // answer at all.
    Host.Odpowiadaj(u"RejestrProcUpr.DajDaneRejWgID. 4"_s, u"RejestrProcUpr.Blad."_s, u"awaria"_s);
    EXPECT_TRUE(TrescBledu([&] { Zwolnij(*sad); }).endsWith(wRejestrze));
    // One record from each of the two attempts: set 2 was saved before the error was raised.
    EXPECT_EQ(NoweWpisy(), u"A 2 OGL2 [A2]; A 2 OGL2 [A2]"_s);
}

// ---- Commands

TEST_F(Zamykanie, SADuZeSprawamiNieMoznaSkopiowac) {
    // A declaration that cannot be read brings a message but does not stop the copy.
    EXPECT_TRUE(Kopiuje());
    EXPECT_EQ(Komunikaty, QStringList{u"Nie udało się wczytać dokumentu SAD."_s});
    MaSAD(15, *ZwolnionySAD(u"I"_s, u"5100"_s));
    EXPECT_TRUE(Kopiuje());

    const auto sad = ZwolnionySAD(u"E"_s, u"2100"_s, 2);
    // The case in the second invoice is enough to refuse the copy, whereas closing asks only the
    // first invoice.
    sad->FakturySADu()[0]->PolaDodFakt().ZerujDane();
    MaSAD(15, *sad);
    EXPECT_FALSE(Kopiuje());
    EXPECT_TRUE(Komunikaty.last().endsWith(u"Nie można skopiować takiego SAD-u."));
    sad->FakturySADu()[1]->PolaDodFakt().ZerujDane();
    MaSAD(15, *sad);
    EXPECT_TRUE(Kopiuje());
}

TEST_F(Zamykanie, OpcjeSaZapisywanePoZatwierdzeniu) {
    bool zatwierdza = false;
    // The edit function changes the options both times; its result alone decides whether the
    // change is saved.
    JadroKlas().RejestrujFunEdycji(TZorvanKonfig::KlasaStat(), [&](TPole& opcje, bool, TObiektBazowy*) {
        JakoLubBlad<TZorvanKonfig>(opcje).SetPrzenosSADyTypuJ(true);
        return zatwierdza;
    });
    const auto konfiguruj = [&] {
        Host.Wyslij(u"QVPluginy.Konfiguruj.ZorvanMS"_s);
        // Leaves out the first line of the conversation, so a rejected edit gives an empty text.
        return Host.Rozmowa().section(u'\n', 1);
    };
    EXPECT_EQ(konfiguruj(), QString());
    zatwierdza = true;
    // The host has not been told to answer the save, which counts as a failure.
    EXPECT_TRUE(konfiguruj().contains(u"podczas zapisu opcji"));
    MaOpcje(u"UzyjIdentyfikatora='T'"_s);
    Host.Odpowiadaj(
        u"UstawWspolne.ZapiszUstawWspolne.OpcjeZorvan."_s, u"UstawWspolne.DaneZapisano.OpcjeZorvan."_s, u"True"_s);
    // The option that was set before is saved along with the changed one.
    EXPECT_TRUE(konfiguruj().endsWith(u"PrzenosSADyTypuJ='T'|UzyjIdentyfikatora='T'|end"));
}
