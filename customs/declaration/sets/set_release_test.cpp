/*
 * Checks release first for single sets and then for a whole declaration. The first test runs a
 * table of declaration types, context settings, and statuses through CzyZwolnionyZestaw; the
 * second releases the two sets of an import one after the other and follows the answer of the
 * declaration.
 */
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/records/common_records.h"
#include "customs/declaration/records/small_records.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/transit_export_data.h"
#include "testing/customs/declaration_builder.h"
#include "testing/printing.h"
#include <QStringList>

TEST(ZwolnienieZestawu, WgTypuIStatusu) {
    const QString ais = u"DoPUESC=1"_s, wRejestrze = u"RodzajSADu=2"_s, bezPWD = u"WymaganiePWD.Wymaga=0"_s;
    // Each row names the record to fill in, its number field, and its status field with a value.
    // The row with IDECS in place of MRN shows that a releasing status is not enough without the
    // number; the one of type G, that this type is not released through the export data.
    const struct {
        QString Typ;
        QStringList Kontekst;
        QString Dane, Numer, Status;
        int Wartosc;
        TStanZwolnienia Stan;
    } przypadki[] = {
        {u"A"_s, {}, u"DaneECS"_s, u"MRN"_s, u"StatusECS"_s, 70, szZwolniony},
        {u"A"_s, {}, u"DaneECS"_s, u"MRN"_s, u"StatusECS"_s, 10, szNiezwolniony},
        {u"A"_s, {}, u"DaneECS"_s, u"IDECS"_s, u"StatusECS"_s, 20, szNiezwolniony},
        {u"G"_s, {}, u"DaneECS"_s, u"MRN"_s, u"StatusECS"_s, 20, szNiezwolniony},
        {u"F"_s, {}, u"DaneNCTS"_s, u"MRN"_s, u"StatusNCTS"_s, 3, szZwolniony},
        {u"F"_s, {}, u"DaneNCTS"_s, u"MRN"_s, u"StatusNCTS"_s, 6, szNiezwolniony},
        {u"H"_s, {ais}, u"StatusCelnyAIS"_s, u"MRNAIS"_s, u"StanAIS"_s, 85, szZwolniony},
        {u"H"_s, {ais}, u"StatusCelnyAIS"_s, u"MRNAIS"_s, u"StanAIS"_s, 50, szNiezwolniony},
        {u"H"_s, {ais, u"RodzajSADu=1"_s}, u"StatusCelnyAIS"_s, u"MRNAIS"_s, u"StanAIS"_s, 80, szNiezwolniony},
        {u"H"_s, {ais, wRejestrze}, u"StatusCelnyAIS"_s, u"MRNAIS"_s, u"StanAIS"_s, 50, szNiezwolniony},
        {u"H"_s, {ais, wRejestrze, bezPWD}, u"StatusCelnyAIS"_s, u"MRNAIS"_s, u"StanAIS"_s, 50, szZwolniony},
        {u"H"_s, {ais, wRejestrze, bezPWD, u"ZnaWpisyRPU=1"_s}, u"StatusCelnyAIS"_s, u"MRNAIS"_s, u"StanAIS"_s, 80,
            szNiezwolniony},
        {u"H"_s, {}, u"DaneCeliny"_s, u"VizovoOGL"_s, u"StatusSADu"_s, 256, szZwolniony},
        {u"H"_s, {wRejestrze}, u"DaneCeliny"_s, u"VizovoOGL"_s, u"StatusSADu"_s, 256, szNiezwolniony},
        {u"H"_s, {wRejestrze}, u"DaneCeliny"_s, u"VizovoOGL"_s, u"StatusPWD"_s, 3, szZwolniony},
    };
    const TDateTime decyzja = TBudowaSADu::DzienSADu();
    for (const auto& p : przypadki) {
        const auto sad = TBudowaSADu(p.Typ).Kontekst(p.Kontekst).Gotowy();
        TSADZestawSAD& zestaw = *sad->ZestawySADu()[0];
        JakoLubBlad<TObiekt>(*zestaw.PoleONazwie(p.Dane, true))
            .WpiszDane({p.Numer, p.Status, u"DaneTRO.DecyzjaUC.Data"}, {u"1", p.Wartosc, decyzja});
        // Starts as something other than empty, so that the check below also proves that the
        // moment is cleared for a set that is not released.
        TDateTime moment{1};
        // The output on failure is the index of the row, counted from 0.
        EXPECT_EQ(zestaw.CzyZwolnionyZestaw(moment), p.Stan) << &p - przypadki;
        EXPECT_EQ(moment, p.Stan == szZwolniony ? decyzja : TDateTime());
    }
}

TEST(ZwolnienieZestawu, ZgloszenieJestZwolnioneZOstatnimZestawem) {
    const auto sad = TBudowaSADu::Import().Kontekst({u"DoPUESC=1"_s}).Zestawy(2).Gotowy();
    const auto zwolnij = [&](int nr, int dzien) {
        sad->ZestawySADu()[nr]->StatusCelnyAIS().WpiszDane(
            {u"MRNAIS", u"StanAIS", u"DataOtrzymPZC"}, {u"1", 80, EncodeDate(2024, 3, dzien)});
    };
    EXPECT_EQ(sad->CzyZwolnionySAD(), szNiezwolniony);
    // The second set goes first, so the declaration has to look beyond its first set to see a
    // partial release.
    zwolnij(1, 6);
    EXPECT_EQ(sad->CzyZwolnionySAD(), szCzesciowoZwolniony);
    zwolnij(0, 7);
    TDateTime moment;
    EXPECT_EQ(sad->CzyZwolnionySAD(moment), szZwolniony);
    // The sets were released on the 6th and the 7th; the declaration takes the later day.
    EXPECT_EQ(moment, EncodeDate(2024, 3, 7));
    // The state is still 80 and the number is there, but the mixed flag alone turns a full release
    // into a partial one.
    sad->ZestawySADu()[0]->StatusCelnyAIS().SetStanAISMieszany(true);
    EXPECT_EQ(sad->ZestawySADu()[0]->CzyZwolnionyZestaw(moment), szCzesciowoZwolniony);
}
