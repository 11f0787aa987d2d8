/*
 * Keeps the security data of a transit declaration in step with its parties, and does related
 * cleaning of firm names and document links. WypelnijBezpieczenstwo copies consignor, consignee
 * and principal into the security records, at the level of the declaration or of its positions.
 * The other methods remove or detect such data, shorten names wherever firms are stored, and drop
 * links that were made automatically. Fields that may be absent are mostly reached through
 * accessors ending in LubNic, so that looking at them does not need a record to exist.
 */
#include "customs/declaration/transport/transport_rules.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/document_links.h"
#include "customs/declaration/records/reference_numbers.h"
#include "customs/declaration/security/security_data.h"

// Only what all firms have: the classes number their own fields alike, but mean different things by them.
static void WpiszFirme(TFirmaBezp& cel, const TFirma& firma) {
    cel.KopiujDanePrzodkow(firma);
    TSADUE::DajTrescFirmy(cel, cel.TrescDoDruku().Wartosc);
}

// One firm stands in the security data of the declaration, several in those of their positions.
static void WypelnijStrone(
    TSADUE& sad, const TSADListaFirm2lub8& firmy, int nrWZgloszeniu, int nrWPozycji, int nrRefFirmy) {
    TSADBezpieczZgl& zgloszenie = sad.Bezpieczenstwo();
    // With exactly one firm the declaration holds it and the positions are cleared. With several
    // the declaration's field is cleared and the positions hold them. With none both are cleared,
    // so a firm from an earlier filling does not linger.
    if (firmy.GetIleObiektow() == 1)
        WpiszFirme(JakoLubBlad<TFirmaBezp>(zgloszenie.GetPola(nrWZgloszeniu)), *firmy[0]);
    else
        zgloszenie.SetMaWartosc(nrWZgloszeniu, false);

    for (TSADPozycjaSADu& pozycja : sad.Pozycje()) {
        if (firmy.GetIleObiektow() <= 1)
            pozycja.BezpieczTow().SetMaWartosc(nrWPozycji, false);
        else if (const TFirma* firma =
                     Jako<TFirma>(LubPusty(pozycja.DaneNCTSLubNic()).Czytaj<TPoleRefObiektu>(nrRefFirmy)))
            WpiszFirme(JakoLubBlad<TFirmaBezp>(pozycja.BezpieczTow().GetPola(nrWPozycji)), *firma);
    }
}

// A missing owner, a missing field or a field that is not a firm is passed over, so callers can
// hand in optional records directly.
static void PrzytnijNazwy(TObiekt* wlasciciel, std::initializer_list<int> polaFirm) {
    if (!wlasciciel) return;
    for (const int nrPola : polaFirm)
        if (TFirma* firma = Jako<TFirma>(wlasciciel->PoleLubNic(nrPola))) firma->PrzytnijNazweFirmy();
}

void TRegulyTransportu::UsunDaneBezpieczenstwa(bool kopia) {
    sad().SetMaWartosc(TSADUE::nrBezpieczenstwo, false);
    // A copy keeps the reference numbers of its consignments unless its positions are grouped by
    // hand; in the other cases the whole security record of each position goes.
    const bool zostawNumery = kopia && !sad().Kontekst().GrupujRecznie();
    for (TSADPozycjaSADu& pozycja : sad().Pozycje()) {
        if (zostawNumery)
            pozycja.BezpieczTow().ZerujDaneOprocz({TSADBezpieczTow::nrNrRefPrzesylki});
        else
            pozycja.SetMaWartosc(TSADPozycjaSADu::nrBezpieczTow, false);
    }
}

void TRegulyTransportu::WypelnijBezpieczenstwo() {
    // Outside transit nothing is touched, not even security data entered earlier.
    if (!sad().Kontekst().SADTypuTranzyt()) return;
    WypelnijStrone(sad(), sad().P2Nadawca().Firmy(), TSADBezpieczZgl::nrNadawca, TSADBezpieczTow::nrNadawca,
        TSADDaneNCTSTow::nrRefNadawcaTow);
    WypelnijStrone(sad(), sad().P8Odbiorca().Firmy(), TSADBezpieczZgl::nrOdbiorca, TSADBezpieczTow::nrOdbiorca,
        TSADDaneNCTSTow::nrRefOdbiorcaTow);
    // The principal from box 50 is entered as the carrier. Without one the carrier is cleared, so
    // repeating the call follows later changes in box 50.
    if (sad().P50GlownyZobow().GetMaWartosc(TSADPole50::nrGlZobow))
        WpiszFirme(sad().Bezpieczenstwo().Przewoznik(), sad().P50GlownyZobow().GlZobow());
    else
        sad().Bezpieczenstwo().SetMaWartosc(TSADBezpieczZgl::nrPrzewoznik, false);
}

// Security data of the declaration itself counts for whichever set is asked about; nrZestawu
// narrows down just the search through positions. One position with such data is enough.
bool TRegulyTransportu::SaDaneBezpTranz(int nrZestawu) const {
    if (!sad().Kontekst().SADTypuTranzyt()) return false;
    return LubPusty(sad().BezpieczenstwoLubNic()).SaDaneBezpNCTS()
        || PierwszyTaki(
            sad().PozycjeZestawu(nrZestawu), [](TSADPozycjaSADu& pozycja) { return pozycja.SaDaneBezpTowNCTS(); });
}

void TRegulyTransportu::PrzytnijNazwyFirmSAD() {
    using Z = TSADBezpieczZgl;
    using T = TSADBezpieczTow;
    sad().P2Nadawca().PrzytnijNazwyFirm();
    sad().P8Odbiorca().PrzytnijNazwyFirm();
    sad().P14ZglaszPrzedst().PrzytnijNazweZglaszPrzedst();
    PrzytnijNazwy(&sad().Bezpieczenstwo(),
        {Z::nrNadawca, Z::nrOdbiorca, Z::nrOsobaKont, Z::nrPrzewoznik, Z::nrSkladajacyDekl, Z::nrPrzedstSkladaj});
    PrzytnijNazwy(&sad(), {TSADUE::nrZleceniodawca});
    for (TSADFakturaTransp& faktura : sad().FakturyTransp())
        PrzytnijNazwy(&faktura, {TSADFakturaTransp::nrPrzewoznik});
    for (TSADFaktura& faktura : sad().FakturySADu())
        PrzytnijNazwy(&faktura, {TSADFaktura::nrKontrahent});
    // The security record is fetched as an optional field here, so positions without one are
    // skipped by PrzytnijNazwy.
    for (const TSADPozycjaSADu& pozycja : sad().Pozycje())
        PrzytnijNazwy(Jako<TObiekt>(pozycja.PoleLubNic(TSADPozycjaSADu::nrBezpieczTow)),
            {T::nrNadawca, T::nrOdbiorca, T::nrOsobaKont});
}

void TRegulyTransportu::UsunAutomatycznePowiazania() {
    TListaWiazanSkladDok& wiazania = sad().DokumPowiazane().ListaWiazanSkladDok();
    // The function is asked by index and reads the list that is being pruned. Links not marked as
    // automatic stay.
    wiazania.UsunObiektyWgFun([&](int nr) { return wiazania[nr]->IsAutomatic(); });
}
