/*
 * Works out from a declaration alone whether it can be closed, which export cases its goods bring,
 * which setting governs its transfer and what the procedure fields of its record hold. The type
 * letter of the context is tested first, then the procedure code where the letter does not settle
 * the matter. Part 1 of that code is read from the declaration and part 2 from its first position,
 * so a declaration without positions has no part 2.
 */
#include "closer/closing_rules.h"
#include "base/records/additional_fields.h"
#include "base/text/text_queries.h"
#include "closer/closing_records.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_boxes.h"
#include "customs/declaration/positions/position_list.h"
#include <unordered_map>

namespace {

constexpr QStringView ProcUszlachetnianieBierne = u"21";
constexpr QStringView ProcUszlachetnianieCzynne = u"51";
constexpr QStringView ProcOdprawaCzasowa = u"53";
constexpr QStringView ProcSkladCelny = u"71";

constexpr QStringView PozwUszlachetnianieBierne = u"C019";
constexpr QStringView PozwUszlachetnianieCzynne = u"C601";
constexpr QStringView PozwOdprawaCzasowa = u"C516";

QString PoleSpraw() { return u"GUID_SPRAWY_WYW_SKLAD"_s; }

// Null when there are no positions, which callers have to check.
const TSADPozycjaSADu* PierwszaPozycja(const TSADUE& sad) {
    return sad.Pozycje().ListaPusta() ? nullptr : sad.Pozycje()[0];
}

// Code 71 gives the warehouse place, 21 the number of C019, and other codes that of C601. Code 53
// falls back on C516 only if C601 gives nothing: with both documents present it still gets C601's
// number.
QString IdentyfikatorProcedury(TSADUE& sad, const QString& procedura) {
    if (procedura == ProcSkladCelny) return sad.P49SkladCelny().Miejsce();
    const TSADPozycjaSADu* pozycja = PierwszaPozycja(sad);
    if (!pozycja) return {};
    const auto& dokumenty = LubPusty(LubPusty(pozycja->P44DodInfoLubNic()).DokumWymagLubNic());
    if (procedura == ProcUszlachetnianieBierne) return dokumenty.DajNumerDokum(PozwUszlachetnianieBierne);
    const QString numer = dokumenty.DajNumerDokum(PozwUszlachetnianieCzynne);
    return numer.isEmpty() && procedura == ProcOdprawaCzasowa ? dokumenty.DajNumerDokum(PozwOdprawaCzasowa) : numer;
}

}  // namespace

bool SADDoZamkniecia(TSADUE& sad) {
    // For type H the second procedure part decides: H4071 qualifies, H4000 does not, and neither
    // does an H without positions.
    if (!sad.Kontekst().JestTypu(u"H")) return sad.Kontekst().JestTypu(u"BCDEFIJK");
    const TSADPozycjaSADu* pozycja = PierwszaPozycja(sad);
    return pozycja && !TekstWTablicy(pozycja->P37ProceduraCz2(), {u"00", u"01", u"07"});
}

bool FakturyDoZamkniecia(TSADUE& sad) {
    const TSADListaFaktur& faktury = sad.FakturySADu();
    // Must come before faktury[0]; it also refuses a transit that has no invoices.
    if (faktury.ListaPusta()) return false;
    return sad.Kontekst().JestTypu(u"F") || faktury[0]->PolaDodFakt().ReadPoleMaWartosc(PoleSpraw());
}

// Thousands of goods may come from a few invoices, so each invoice's field is read once.
void DajGUIDySprawWyw(const TSADUE& sad, int nrZestawu, TStringList& guidy) {
    // Such a list drops repeats itself, so adding an invoice's cases once is enough. Any other
    // list gets them again for each of the goods.
    const bool bezPowtorzen = guidy.Sorted() && guidy.Duplicates() == dupIgnore;
    std::unordered_map<const TSADFaktura*, TStringList> sprawyFaktur;
    for (const TSADPozycjaSADu& pozycja : sad.PozycjeZestawu(nrZestawu)) {
        for (const TSADTowarFakt& towar : LubPusty(pozycja.TowaryPozycjiLubNic())) {
            const auto* faktura = towar.DajRodzica<TSADFaktura>();
            if (!faktura) continue;
            // try_emplace inserts only for an invoice not met before, so nowa is true for its
            // first goods alone.
            const auto [wpis, nowa] = sprawyFaktur.try_emplace(faktura);
            if (nowa) wpis->second.SetText(LubPusty(faktura->PolaDodFaktLubNic()).ReadPoleMemo(PoleSpraw()));
            if (nowa || !bezPowtorzen) guidy.AddStrings(wpis->second);
        }
    }
}

// I5100 and I5300 depend on the option for I, while I7100 gives -1; J needs no particular
// procedure, and E needs 21.
int OpcjaPrzeniesienia(const TSADUE& sad) {
    const TSADKontekst& kontekst = sad.Kontekst();
    const QString procedura = sad.P37ProceduraCz1();
    if (kontekst.JestTypu(u"I") && (procedura == ProcUszlachetnianieCzynne || procedura == ProcOdprawaCzasowa))
        return TZorvanKonfig::nrPrzenosSADyTypuI;
    if (kontekst.JestTypu(u"J")) return TZorvanKonfig::nrPrzenosSADyTypuJ;
    return kontekst.JestTypu(u"E") && procedura == ProcUszlachetnianieBierne ? TZorvanKonfig::nrPrzenosSADyTypuE : -1;
}

void UstawProcedury(TZorvankniecieSADSklad& zamkniecie, TSADUE& sad) {
    // Leaves both identifiers as they were.
    if (sad.Kontekst().JestTypu(u"F")) {
        zamkniecie.SetProcCz1(u"T"_s);
        zamkniecie.SetProcCz2(u"T"_s);
        return;
    }
    zamkniecie.SetProcCz1(sad.P37ProceduraCz1());
    zamkniecie.SetIdentyfikatorCz1(IdentyfikatorProcedury(sad, sad.P37ProceduraCz1()));
    if (const TSADPozycjaSADu* pozycja = PierwszaPozycja(sad)) {
        zamkniecie.SetProcCz2(pozycja->P37ProceduraCz2());
        zamkniecie.SetIdentyfikatorCz2(IdentyfikatorProcedury(sad, pozycja->P37ProceduraCz2()));
    }
}
