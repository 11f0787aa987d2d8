/*
 * Runs the certificate rules on an import whose consignee has changed its certificate, once to
 * report and once to repair. Both tests start from the same declaration, in which one position has
 * the new number and the other still has the old one.
 */
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/errors_and_places.h"
#include "testing/customs/declaration_builder.h"
#include "testing/printing.h"

// The consignee calls for NOWY in all positions. The second lacks it and holds STARY, which
// belongs to no party, so there is one fault of each kind.
static std::unique_ptr<TSADUE> ImportZCertyfikatem() {
    TBudowaSADu budowa(u"H"_s);
    budowa.Odbiorca({.NrSwiadAEO = u"NOWY"_s}).Pozycja().Dokument(u"Y023"_s, u"NOWY"_s);
    return budowa.Pozycja().Dokument(u"Y023"_s, u"STARY"_s).Gotowy();
}

TEST(CertyfikatyAEO, SprawdzenieZglaszaBrakujaceINiepowiazane) {
    const auto sad = ImportZCertyfikatem();
    TListaBledowPozycji bledy;
    sad->UzupCertAEO(&bledy);
    ASSERT_EQ(bledy.IleBledow(), 2);
    EXPECT_TRUE(bledy.JestBlad(bsNieWszedzieDokWymagZCertAEO, 44)->OpisBledu().contains(u"NOWY odbiorcy"));
    EXPECT_TRUE(bledy.JestBlad(bsDokWymagZCertAEONiepowiazany, 44)->OpisBledu().contains(u"STARY"));
}

TEST(CertyfikatyAEO, NowyZastepujeStaryWeWszystkichPozycjach) {
    const auto sad = ImportZCertyfikatem();
    TSADListaDokumPola44 poprzednie;
    // Only documents named here are removed. Without this list STARY would stay beside the new
    // one.
    poprzednie.DajDokument(u"Y023"_s, u"STARY"_s);
    sad->UzupCertAEO(nullptr, &poprzednie);
    // A position added later gets its copy from the second run, and must share the identifier of
    // the existing copies.
    sad->PozycjeSADu().Dodaj();
    sad->UzupCertAEO();
    for (const TSADPozycjaSADu& pozycja : sad->Pozycje()) {
        const TSADListaDokumPola44& dokumenty = DokumWymagPozycji(pozycja);
        // One document in each: the first position had NOWY for itself alone, and it was turned
        // into a linked copy, not doubled.
        ASSERT_EQ(dokumenty.GetIleObiektow(), 1);
        EXPECT_EQ(dokumenty[0]->NrDokum(), u"NOWY"_s);
        EXPECT_TRUE(dokumenty[0]->Wszedzie() && dokumenty[0]->IDDokum() != 0);
        EXPECT_EQ(dokumenty[0]->IDDokum(), DokumWymagPozycji(*sad->Pozycje()[0])[0]->IDDokum());
    }
    EXPECT_TRUE(poprzednie.ListaPusta());
}
