/*
 * Checks the lookups of message kinds, status texts, declaration letters and the parsing of reply
 * texts. Most tests run a table of cases through one loop, so a new case is usually one more row.
 * Many cases pin down the edges: unknown codes, codes shared by an older and a newer system, and
 * empty input.
 */
#include "base/model/lists/value_lists.h"
#include "customs/codes/declaration_types.h"
#include "customs/codes/message_kinds.h"
#include "customs/codes/status_texts.h"
#include "customs/codes/transmission_texts.h"
#include "testing/printing.h"

// Code 15 changes both name and system with the flag, while 70 has no newer row and keeps its old
// one. Code 550 has a name but an empty text, which shows that an empty text in the table is not
// replaced by the name. Code 449 has a text without a name or system, because its text comes from
// a separate list.
TEST(RodzajeKomunikatow, NastepcaSystemuMaWlasnyWiersz) {
    const struct {
        int Kod;
        bool Nowy;
        QStringView Nazwa, Tekst;
        int System;
    } przypadki[] = {
        {15, false, u"IE15", u"IE15", sysNCTS},
        {15, true, u"IE015", u"IE015", sysNCTS2},
        {28, false, u"IE28", u"IE28", sysNCTS},
        {70, true, u"IE140", u"IE140", sysNCTS},
        {3, false, u"IST", u"IST", sysVizovo},
        {3, true, u"IST", u"IST", sysAISIntrastat},
        {502, true, u"IE801", u"IE801", sysEMCS},
        {501, false, u"OdpEMCS", u"EMCS", sysEMCS},
        {530, false, u"IE881", u"IE881", sysEMCS2},
        {550, false, u"PL000", u"", sysEMCS2},
        {570, false, u"DD839pack", u"DD839pack", sysEMCS},
        {449, false, u"", u"TDT z ATLAS-a", sysNieznany},
        {800, false, u"SENT_100", u"SENT100", sysSENT},
        {422, false, u"OdrzucenieKomunikatu", u"Odrzucenie", sysPUESC},
        {-1, true, u"", u"", sysNieznany},
    };
    for (const auto& p : przypadki) {
        SCOPED_TRACE(p.Kod);
        EXPECT_EQ(NazwaRodzajuKom(p.Kod, p.Nowy), p.Nazwa.toString());
        EXPECT_EQ(TekstRodzajuKom(p.Kod, p.Nowy), p.Tekst.toString());
        EXPECT_EQ(SystemRodzajuKom(p.Kod, p.Nowy), p.System);
    }
    // Starts at 7 so that the reset to 0 on failure can be seen.
    int indeks = 7;
    EXPECT_FALSE(IndeksRodzajuKom(4000, indeks));
    EXPECT_EQ(indeks, 0);
    // An assertion, because the next lines use the index to read the table.
    ASSERT_TRUE(IndeksRodzajuKom(13, indeks, true));
    EXPECT_EQ(TabelaRodzajowKom()[indeks].Nazwa.toString(), u"IE013"_s);
    EXPECT_EQ(TabelaRodzajowKom()[indeks].Status1, -3);
}

// The lookup by name does not simply reverse the one by code: SAD gives 15 for the older systems,
// yet 15 is named IE15 above. The last case shows that letter case counts.
TEST(RodzajeKomunikatow, NazwaWKilkuSystemach) {
    const struct {
        QStringView Nazwa;
        int Stary, Nowy;
    } przypadki[] = {{u"SAD", 15, 0}, {u"Rejection", 207, 456}, {u"PDF", 30, 30}, {u"UPO", 100, 100}, {u"sad", -1, -1}};
    for (const auto& p : przypadki) {
        EXPECT_EQ(RodzajKomONazwie(p.Nazwa, false), p.Stary);
        EXPECT_EQ(RodzajKomONazwie(p.Nazwa, true), p.Nowy);
    }
}

TEST(RodzajeKomunikatow, ListaKodowSystemuObejmujePoprzednikaBezPowtorzen) {
    std::unique_ptr<TPoleIntList> lista;
    EXPECT_TRUE(UtworzListeKodowWgTypu(lista, sysSzprot));
    // Compared unsorted, so the order of the rows in the table is checked too.
    EXPECT_EQ(lista->Wartosci(), (std::vector{350, 351, 103, 98, 99}));
    EXPECT_TRUE(UtworzListeKodowWgTypu(lista, sysBramkaTranzytu));
    EXPECT_EQ(lista->OpisWartosci(), u"440..449"_s);
    EXPECT_TRUE(UtworzListeKodowWgTypu(lista, sysEMCS2));
    // Sorted first, so that the expected ranges do not depend on the order of the rows. Codes 502
    // and 570 belong to sysEMCS and get in as those of the predecessor.
    lista->PosortujWartosci();
    EXPECT_EQ(lista->OpisWartosci(), u"501..530,550..570"_s);
    EXPECT_FALSE(UtworzListeKodowWgTypu(lista, sysECS));
}

// The mark must end within the first 11 bytes. Eight characters and PDF make exactly 11; with
// nine, only PD is left inside the limit.
TEST(RodzajeKomunikatow, ZnacznikPDFTylkoNaPoczatku) {
    EXPECT_TRUE(ZawieraZnacznikPDF("%PDF"));
    EXPECT_TRUE(ZawieraZnacznikPDF("12345678PDF-1.4"));
    EXPECT_FALSE(ZawieraZnacznikPDF("123456789PDF"));
    EXPECT_FALSE(ZawieraZnacznikPDF(""));
}

TEST(TekstyStatusow, KodySpozaTabeliIDopiski) {
    // The functions are called while this table is built, so a failure below shows the two texts
    // but not the code that was asked for.
    const std::pair<QString, QStringView> przypadki[] = {
        {DajTekstStatusuWysylki(-1), u"Wysłano część zestawów"},
        {DajTekstStatusuWysylki(12), u"12"},
        {OpisStatusuCeliny(-1), u"nieznany status"},
        {OpisStatusuSAD(-100), u"Brak statusu SAD"},
        {DajTekstStatusuIN(1, u"x"_s), u": x"},
        {DajTekstStatusuIN(5), u"IN - Błąd nieznany"},
        {OpisStatusuECS(25, 7), u"Wysł. wniosek o uniew. (IE6UNW)"},
        {OpisStatusuECS(25), u"Wysł. wniosek o uniew. (IE014)"},
        {DajTekstStatusuPaczki(48, 3), u"Odebrano dokumenty (3)"},
        {DajTekstStatusuPaczki(47, 3), u"Odbieranie dokumentów"},
        {DajTekstStatusuECS(48), u"Odebrano dokumenty"},
        {DajTekstStatusuECS(51), u""},
        {DajTekstStatusuTranzytuTab(10), u""},
        {DajTekstStatusuTranzytuTab(14), u"nieznany status"},
        {OpisOperacjiTransmisji(53), u"wysyłaniePUESC IN"},
        {NazwaSystemuKom(sysSzprot), u""},
    };
    for (const auto& [jest, maByc] : przypadki)
        EXPECT_EQ(jest, maByc.toString());
    EXPECT_TRUE(JestTypSADuAdoE(u"E"));
    // Two letters, a small letter, an empty type and G, which lies between the two ranges, must
    // all be refused.
    EXPECT_FALSE(JestTypSADuAdoE(u"AB") || JestTypSADuAdoE(u"a") || JestTypSADuHdoK(u"") || JestTypSADuHdoK(u"G"));
}

TEST(TrescOdpowiedzi, NumerIUzasadnienie) {
    const struct {
        QStringView Tresc, MRN, Wlasny, Uzasadnienie;
    } przypadki[] = {
        {u"Zgł. nr 21PL301010E0123456, uzasadnienie odrzucenia:\r\n brak", u"21PL301010E0123456", u"",
            u"uzasadnienie odrzucenia: brak"},
        {u"Zgł.\t nr 12/2021", u"", u"12", u"Zgł. nr 12/2021"},
        {u"Zgł. nr A 1", u"", u"", u""},
        {u"Zgł. nr ", u"", u"", u""},
    };
    for (const auto& p : przypadki) {
        // All three start as x, so an output that the function leaves untouched fails the
        // comparison with an empty text.
        QString mrn = u"x"_s, wlasny = mrn, uzasadnienie = mrn;
        // The result must be true exactly when a reason is expected. Runs of white space in it
        // shrink to one space, as the first two cases show.
        EXPECT_EQ(DajNrIUzasadnienieZTresci(mrn, wlasny, uzasadnienie, true, p.Tresc), !p.Uzasadnienie.isEmpty());
        EXPECT_EQ(mrn, p.MRN.toString());
        EXPECT_EQ(wlasny, p.Wlasny.toString());
        EXPECT_EQ(uzasadnienie, p.Uzasadnienie.toString());
    }
}
