/*
 * Checks the rules of a declaration's context, from the codes of box 1 to the permits that can
 * lift the PWD duty. The simpler tests fill a context or record directly, while others build a
 * whole declaration and reach the context through it. The permit tests share a fixture in which
 * host records of firms and permits are matched against the consignee and documents of one import
 * declaration.
 */
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"

TEST(KontekstSADu, Pole1IdzieZaTypem) {
    const auto pole1 = [](const QString& typ, const QStringList& pola) {
        const auto sad = TBudowaSADu(typ).Kontekst(pola).Gotowy();
        TSADKontekst& kontekst = sad->P1Kontekst();
        kontekst.SkorygujDeklWgTypu();
        return kontekst.Dekl1() + u'/' + kontekst.Dekl2();
    };
    // Type A replaces IM with EX and fills the empty second code with A. Type H supplies IM when
    // the first code is missing but keeps a CO or C that is already there.
    EXPECT_EQ(pole1(u"A"_s, {u"Dekl1=IM"_s}), u"EX/A"_s);
    EXPECT_EQ(pole1(u"H"_s, {u"Dekl2=C"_s}), u"IM/C"_s);
    EXPECT_EQ(pole1(u"H"_s, {u"Dekl1=CO"_s}), u"CO/A"_s);
    // Without a type both codes are cleared, which leaves just the separator.
    EXPECT_EQ(pole1({}, {u"Dekl1=IM"_s, u"Dekl2=C"_s}), u"/"_s);
}

TEST(KontekstSADu, StaraFlagaSzesciuCyfrStajeSieOgraniczeniem) {
    TSADKontekst stary, kontekst;
    stary.GetPola(TSADKontekst::nrSADFDomysl6CyfrCN).SetJakoVariant(true);
    // The qualified call runs the TObiekt version, whatever TSADKontekst declares under this name,
    // so that the old flag gets into the text read back below.
    stary.TObiekt::UstawNiepuste(TSADKontekst::nrSADFDomysl6CyfrCN, true);
    kontekst.SetJakoString(stary.GetJakoString());
    // Reading the text turns the old flag into a limit of 1 and leaves the old field without a
    // value, so the setting is not held twice.
    EXPECT_EQ(kontekst.SADFDomyslOgranCN(), 1);
    EXPECT_FALSE(kontekst.GetMaWartosc(TSADKontekst::nrSADFDomysl6CyfrCN));
    kontekst.SetSADFDomyslOgranCN(0);
    // Writing false to the old flag must leave an explicit limit of 0 as it is.
    kontekst.SetSADFDomysl6CyfrCN(false);
    EXPECT_EQ(kontekst.SADFDomyslOgranCN(), 0);
}

TEST(KontekstSADu, OswiadczeniaOTowarach) {
    TSADKontekst kontekst;
    TFlagiTowaryNieSa flagi;
    flagi.SetP1Kontekst(&kontekst);
    // A statement set to false must count the same as those never set, so the whole group still
    // reads as false.
    kontekst.SetNieFoki(false);
    EXPECT_TRUE(flagi.WszystkieSa(false));
    EXPECT_EQ(kontekst.OpisPolaTowaryNieSa(77), u"mogą być odpadami (rozp. 1013/2006)"_s);
    kontekst.UstawWszystkieNieSa(true);
    EXPECT_TRUE(flagi.WszystkieSa(true));
    EXPECT_EQ(kontekst.OpisPolaTowaryNieSa(77), u"nie są odpadami (rozp. 1013/2006)"_s);
    // One statement out of step with the rest makes both questions answer false.
    kontekst.SetNieFoki(false);
    EXPECT_FALSE(flagi.WszystkieSa(true) || flagi.WszystkieSa(false));
    kontekst.UstawWszystkieNieSa(false);
    EXPECT_FALSE(kontekst.GetMaWartosc(-1));
}

TEST(KontekstSADu, MetodyPlatnosciIAdresy) {
    TSADListaDefMP metody;
    // Each value is the number of entries before the call: B00 gets 0, 1A1 gets 1, A00 gets 2, and
    // the second B00 overwrites 0 with 3. In code order that reads 1,2,3, then A00 adds its 2 and
    // the unlisted A10 adds nothing.
    for (const QString& kod : {u"B00"_s, u"1A1"_s, u"A00"_s, u"B00"_s})
        metody.SetMP(kod, QString::number(metody.GetIleObiektow()));
    EXPECT_EQ(metody.DajListeWartPola(u"DefMP", {}) + metody.GetMP(u"A00"_s) + metody.GetMP(u"A10"_s), u"1,2,32"_s);

    TDaneAIS dane;
    // Field 0 is a good address, field 1 is blank and passes, and field 5 lacks a full domain, so
    // one message is expected.
    dane.WpiszDane({0, 1, 5}, {u"a@b.pl", u" ", u"a@b"});
    TStringList bledy;
    EXPECT_FALSE(dane.PoprawneDane(bledy));
    EXPECT_EQ(bledy.Text(), u"nieprawidłowy adres e-mail operatora pocztowego lub ekspresowego\r\n"_s);
}

TEST(KontekstSADu, OdbiorcaBezReprezentantaWykluczaZgloszenieBezPapieru) {
    const auto sad = TBudowaSADu::Import().Odbiorca({.Nazwa = u"Druga"_s}).Gotowy();
    sad->P8Odbiorca().Firmy().WpiszDaneDoPol({u"RodzKon"}, {u"V"});
    EXPECT_FALSE(sad->P1Kontekst().SADImpNieMozeBycBezpap());
    sad->P14ZglaszPrzedst().SetRodzajZglasz(u"2"_s);
    sad->P8Odbiorca().Firmy()[0]->SetReprezPDR(true);
    TListaBledowPozycji bledy;
    EXPECT_TRUE(sad->P1Kontekst().SADImpNieMozeBycBezpap(&bledy));
    ASSERT_EQ(bledy.IleBledow(), 1);
    // The error must point at the second firm of box 8, because the first has just been marked
    // with ReprezPDR.
    EXPECT_EQ(bledy.JestBlad(bsFirmaNieZarejstrWPDR, 8)->RefPola(), sad->P8Odbiorca().Firmy()[1]);
}

class PozwoleniaSADu : public testing::Test {
protected:
    PozwoleniaSADu() {
        // The consignee's TIN, PL1, belongs to two host firms, odbiorca and oddzial, while obca
        // has PL2. This lets the tests tell matching by TIN from matching by a single firm record.
        SAD->P8Odbiorca().Firmy()[0]->WpiszDane({u"Skrot", u"TIN"}, {u"ODB", u"PL1"});
        Host.Firmy.Dodaj().WpiszDane({u"GUIDFirmy", u"Skrot", u"TIN"}, {u"odbiorca", u"ODB", u"PL1"});
        Host.Firmy.Dodaj().WpiszDane({u"GUIDFirmy", u"TIN"}, {u"oddzial", u"PL1"});
        Host.Firmy.Dodaj().WpiszDane({u"GUIDFirmy", u"TIN"}, {u"obca", u"PL2"});
    }
    TObiekt& Pozwolenie(QStringView typ, QStringView numer, QStringView firma) {
        return Host.Pozwolenia.Dodaj().WpiszDane({u"TypPozw", u"NumerPozw", u"GUIDFirmy"}, {typ, numer, firma});
    }

    // Members are built in the order of declaration and destroyed in reverse, so the host records
    // exist before the declaration and outlive it.
    TKartotekiTestowe Host;
    const std::unique_ptr<TSADUE> SAD = TBudowaSADu::Import()
                                            .Pozycja({.KodCN = u"84713000"_s})
                                            .Dokument(u"C512"_s, u"P1"_s)
                                            .Dokument(u"C514"_s, u"P2"_s)
                                            .Dokument(u"N935"_s, u"P3"_s)
                                            .Gotowy();
    // Refers into the object held by SAD and so must be declared after it.
    TSADKontekst& Kontekst = SAD->P1Kontekst();
};

TEST_F(PozwoleniaSADu, LiczaSieTylkoWymienioneWazneIWlasne) {
    Pozwolenie(u"C512", u"P1", u"odbiorca");
    Pozwolenie(u"C514", u"P2", u"oddzial");
    Pozwolenie(u"C514", u"P2", u"obca");
    Pozwolenie(u"C514", u"P1", u"odbiorca");
    Pozwolenie(u"N935", u"P3", u"odbiorca");
    Pozwolenie(u"C512", u"P1", u"odbiorca").WpiszDane({u"WazneDo"}, {EncodeDate(2024, 3, 4)});
    TListaPozwolenProcUpr wazne;
    EXPECT_TRUE(Kontekst.SaWaznePozwProcUpr(&wazne));
    // Two permits count: C512 P1 of odbiorca and C514 P2 of oddzial, which shares its TIN. Left
    // out are the one of a foreign firm, the one whose number is on a document of another type,
    // the one of type N935 and the one with WazneDo set.
    EXPECT_EQ(wazne.DajListeWartPola(u"GUIDFirmy", {.Duplikaty = dupAccept}), u"odbiorca,oddzial"_s);
    TFirma obcy;
    // A list argument of the wrong type is refused with an error that names the method and the
    // class passed.
    EXPECT_EQ(TrescBledu([&] { Kontekst.SaWaznePozwProcUpr(&obcy); }), u"TSADKontekst.SaWaznePozwProcUpr (TFirma)"_s);

    SAD->P8Odbiorca().Firmy()[0]->SetTIN(u"PL9"_s);  // typed over with another firm
    EXPECT_FALSE(Kontekst.SaWaznePozwProcUpr());
}

TEST_F(PozwoleniaSADu, MogaZwolnicZPWD) {
    const auto obowiazek = [&] {
        bool wymaga = false;
        // Starts with a stale text so that the test shows it being overwritten even when no permit
        // is found.
        QString numer = u"stary"_s;
        const int zwolnienie = Kontekst.DajObowWyslPWD(wymaga, numer);
        return std::tuple(zwolnienie, wymaga, numer);
    };
    EXPECT_EQ(obowiazek(), std::tuple(1, false, QString()));
    Kontekst.SetRodzajSADu(rsadDoRejestru);
    EXPECT_EQ(obowiazek(), std::tuple(0, true, QString()));
    TObiekt& pozwolenie = Pozwolenie(u"C512", u"P1", u"odbiorca");
    // With a permit present, an exemption of 0 leaves the duty in force, while 1 and 2 lift it.
    // The number of the permit is reported in all three cases.
    for (const auto& [zwolnienie, wymaga] : {std::pair(0, true), {1, false}, {2, false}}) {
        pozwolenie.WpiszDane({u"ZwolnienieZPWD"}, {zwolnienie});
        EXPECT_EQ(obowiazek(), std::tuple(zwolnienie, wymaga, u"P1"_s));
    }
    // The permit still has exemption 2 from the loop. The obligation for code 84713000, which is
    // the code of the declaration's item, outweighs it in the last check.
    Host.Pozwolenia[0]->KodyCN().DaneKodCNPozwProcUpr().Dodaj().WpiszDane(
        {u"KodCN", u"ObowiazekPWD"}, {u"84713000", true});
    Kontekst.WymaganiePWD().SetWymaga(false);
    EXPECT_FALSE(Kontekst.CzySADWymagaPWD(false));
    EXPECT_TRUE(Kontekst.CzySADWymagaPWD(true));
}
