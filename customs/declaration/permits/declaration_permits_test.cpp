/*
 * Checks two lookups of a declaration on small examples put together by the test builder: the
 * permit numbers named among the documents of its positions, and the GUIDs of its firms. The first
 * fills a TListaNumPozw and the second a plain list of texts, and the result of each call tells
 * whether it succeeded.
 */
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/permits/permit_numbers.h"
#include "customs/declaration/positions/position_reading.h"
#include "testing/customs/declaration_builder.h"
#include "testing/customs/host_services.h"
#include "testing/printing.h"

TEST(PozwoleniaSADu, NumeryZPola44) {
    const auto sad = TBudowaSADu::Import()
                         .Pozycja()
                         .Dokument(u"C514"_s, u"BEZ KODU"_s)
                         .Pozycja({.KodCN = u"1"_s})
                         .Dokument(u"C514"_s, u"P1"_s)
                         .Dokument(u"C601"_s, u"MRN1"_s)
                         .Dokument(u"C520"_s, u"MRN2"_s)
                         .Dokument(u"N935"_s, u"F"_s)
                         .Pozycja({.KodCN = u"2"_s})
                         .Dokument(u"C514"_s, u"P1"_s)
                         .Gotowy();
    TListaNumPozw numery;
    EXPECT_TRUE(sad->DajNumeryPozwPU(numery, {u"C514"}, true, false, true));
    // The numbers come out sorted, so MRN2 stands at 0 and P1 at 1. The number under C601 and the
    // one of the position given no goods code are left out.
    EXPECT_EQ(numery.Numery().CommaText(), u"MRN2,P1"_s);
    ASSERT_EQ(numery.GetDokPola44(1).GetIleObiektow(), 2);
    // Two positions name P1, which gives one number with two documents; the second of them leads
    // back to the last position.
    EXPECT_EQ(numery.GetDokPola44(1)[1]->WskSADDokumPola44(), DokumWymagPozycji(*sad->Pozycje()[2])[0]);
    EXPECT_FALSE(sad->DajNumeryPozwPU(numery, {u"C512"}, false, true, false));
}

TEST(PozwoleniaSADu, FirmaMusiZgadzacSieZKartoteka) {
    const auto sad = TBudowaSADu::Import().Odbiorca({.Nazwa = u"Inna"_s, .NIP = u"1111111111"_s}).Gotowy();
    const TSADListaFirm2lub8& odbiorcy = sad->P8Odbiorca().Firmy();
    odbiorcy[0]->SetSkrot(u"MLYN"_s);
    odbiorcy[1]->SetGUIDFirmy(u"g2"_s);
    TStringList guidy;
    EXPECT_TRUE(sad->DajGUIDyFirm(guidy, false));
    EXPECT_EQ(guidy.CommaText(), u"g2"_s);
    EXPECT_FALSE(sad->DajGUIDyFirm(guidy, true));

    TKartotekiTestowe kartoteki;
    for (const QString& guid : {u"g1"_s, u"g2"_s}) {
        TFirma& firma = kartoteki.Firmy.Dodaj();
        firma.KopiujDanePrzodkow(*odbiorcy[0]);
        firma.SetGUIDFirmy(guid);
    }
    // Until here the two records differ in their GUID alone. With the Skrot of g2 emptied, just g1
    // is expected.
    kartoteki.Firmy[1]->SetSkrot({});
    EXPECT_TRUE(sad->DajGUIDyFirm(guidy, true));
    EXPECT_EQ(guidy.CommaText(), u"g1"_s);
}
