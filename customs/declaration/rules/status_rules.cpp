#include "customs/declaration/rules/status_rules.h"
#include "base/text/numbers.h"
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/guarantees/box52_guarantees.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/permits/permits.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/sets/import_data.h"
#include <QStringList>

bool TRegulyStatusow::ObowiazekRozliczVAT(bool rowniezWpisyDoRej) const {
    const TSADKontekst& kontekst = sad().Kontekst();
    if (!kontekst.SADTypuImport()) return false;
    if (!rowniezWpisyDoRej && kontekst.RodzajSADu() != rsadZwykly && !ZnakWTablicy(kontekst.Dekl2(), u"YZ"))
        return false;
    return LubPusty(sad().P54MiejsceDataLubNic()).Data() >= EncodeDate(2011, 4, 1)
        && PierwszyTaki(sad().Pozycje(), [](const TSADPozycjaSADu& pozycja) { return MaInfoDod(pozycja, u"4PL05"); });
}

bool TRegulyStatusow::ObowiazekNIPPLOdbiorcaAIS() const {
    return sad().Kontekst().DoAIS() && ObowiazekRozliczVAT(true) && JestKod33WSlowniku84(sad().DataSADu());
}

constexpr QStringView KodDokumGwarancji = u"5DK5";

static const TListaZabezpieczeniePozycjaAIS& ZabezpieczeniaAIS(const TSADPozycjaSADu& pozycja) {
    return LubPusty(LubPusty(pozycja.DaneAISLubNic()).ListaZabezpieczenLubNic());
}

bool TRegulyStatusow::JestInfOGwar(
    const TPoleIntList* zwolnZest, const std::function<bool(TSADPozycjaSADu&)>& sprawdzGwar) const {
    const bool doAIS = sad().Kontekst().DoAIS();
    const auto gwarancja = [](const TSADDokumPola44& dokument) {
        return dokument.KodDokum() == KodDokumGwarancji && !dokument.UwagiDokum().isEmpty();
    };
    const auto jestWZestawie = [&](int nrZestawu) {
        return PierwszyTaki(sad().PozycjeZestawu(nrZestawu), [&](TSADPozycjaSADu& pozycja) {
            const bool jest = doAIS ? !ZabezpieczeniaAIS(pozycja).ListaPusta()
                                    : PierwszyTaki(DokumWymagPozycji(pozycja), gwarancja) != nullptr;
            return jest && (!sprawdzGwar || sprawdzGwar(pozycja));
        }) != nullptr;
    };
    return zwolnZest ? std::ranges::any_of(zwolnZest->Wartosci(), jestWZestawie) : jestWZestawie(WszystkieZestawy);
}

void TRegulyStatusow::WyznaczObcGwar(TListaKwotObcGwar& listaKwot, int nrZestawu) const {
    if (sad().Kontekst().Dekl2() == u"X") return;
    for (const TSADPozycjaSADu& pozycja : sad().PozycjeZestawu(nrZestawu)) {
        double doZabezpieczenia = 0;
        for (const TSADOplataPola47& oplata : OplatyPozycji(pozycja))
            if (ZnakWTablicy(oplata.MP(), u"MF")) doZabezpieczenia += oplata.Kwota();

        if (sad().Kontekst().DoAIS()) {
            const TListaZabezpieczeniePozycjaAIS& zabezpieczenia = ZabezpieczeniaAIS(pozycja);
            for (const TZabezpieczeniePozycjaAIS& zabezpieczenie : zabezpieczenia)
                listaKwot.DodajKwoteDoGwar(zabezpieczenie.GRN(),
                    zabezpieczenia.GetIleObiektow() == 1 ? doZabezpieczenia : zabezpieczenie.Kwota());
            continue;
        }
        QStringList gwarancje;
        for (const TSADDokumPola44& dokument : DokumWymagPozycji(pozycja))
            if (dokument.KodDokum() == KodDokumGwarancji) gwarancje += dokument.NrDokum();
        for (const QString& numer : std::as_const(gwarancje))
            listaKwot.DodajKwoteDoGwar(numer, ZaokraglijDoGroszy(doZabezpieczenia / double(gwarancje.size())));
    }
}

static bool ImportH7ZeSzczegolem(const TSADUE& sad, const QString& kod) {
    return sad.Kontekst().SADImportowyH7()
        && PierwszyTaki(sad.Pozycje(), [&](const TSADPozycjaSADu& pozycja) { return pozycja.JestP37Szczegoly(kod); });
}

bool TRegulyStatusow::CzySADIOSS() const { return ImportH7ZeSzczegolem(sad(), u"F48"_s); }
bool TRegulyStatusow::CzySADUSZ() const { return ImportH7ZeSzczegolem(sad(), u"F49"_s); }
bool TRegulyStatusow::CzySADC08() const { return ImportH7ZeSzczegolem(sad(), u"C08"_s); }

void TRegulyStatusow::DajNumeryIOSS(TStringList& numery) const {
    for (TSADPozycjaSADu& pozycja : sad().Pozycje())
        pozycja.DajNumeryIOSS(numery);
}

void TRegulyStatusow::RozbijOplatySADNaTow() { RozbijOplatyZestNaTow(WszystkieZestawy); }

void TRegulyStatusow::RozbijOplatyZestNaTow(int nrZestawu) {
    for (TSADPozycjaSADu& pozycja : sad().PozycjeZestawu(nrZestawu))
        pozycja.RozbijOplatyPozNaTow();
}

void TRegulyStatusow::RozbijKorektyDoDrukuNaTow() {
    for (TSADPozycjaSADu& pozycja : sad().Pozycje())
        pozycja.RozbijKorektyDoDrukuNaTow();
}

void TRegulyStatusow::ZerujDaneOplatTow() {
    for (TSADFaktura& faktura : sad().FakturySADu())
        for (TSADTowarFakt& towar : faktura.TowaryFakt())
            towar.SetMaWartosc(TSADTowarFakt::nrDaneOplatTow, false);
}

void TRegulyStatusow::ZerujKosztyTranspLotn() {
    const auto usunLotnicze = [](TSADListaKorekt& korekty) {
        return korekty.UsunKorektyOKodach({u"031W", u"070P", u"071V"});
    };
    usunLotnicze(sad().KorektyZbiorcze());
    for (TSADFaktura& faktura : sad().FakturySADu())
        for (TSADTowarFakt& towar : faktura.Towary())
            if (towar.KorektyTowLubNic() && usunLotnicze(towar.KorektyTow())) towar.SetBylyZmiany(true);
    for (TSADPozycjaSADu& pozycja : sad().Pozycje()) {
        usunLotnicze(pozycja.P44DodInfo().KorektyZrodlowe());
        pozycja.P44DodInfo().SetMaWartosc(TSADPole44::nrKorektyDoDruku, false);
    }
}

bool TRegulyStatusow::JestKodWPolu40(QStringView kod, const TSADPozycjaSADu* dlaPozycji) const {
    const auto maKod = [kod](const TSADPozycjaSADu& pozycja) {
        return PierwszyTaki(DokumPoprzPozycji(pozycja), [kod](const TSADDokumPoprz& dokument) {
            return dokument.Kod() == kod;
        }) != nullptr;
    };
    return dlaPozycji ? maKod(*dlaPozycji) : PierwszyTaki(sad().Pozycje(), maKod) != nullptr;
}

bool TRegulyStatusow::DopiszDateDoDokSADu(TDateTime data, QStringView dlaNumeru) {
    const auto tenTranzyt = [dlaNumeru](const QString& kod, const QString& numer) {
        return kod == u"Z821" && numer.compare(dlaNumeru, Qt::CaseInsensitive) == 0;
    };
    bool dopisano = false;
    for (const TSADPozycjaSADu& pozycja : sad().Pozycje()) {
        for (TSADDokumPoprz& dokument : DokumPoprzPozycji(pozycja)) {
            if (!tenTranzyt(dokument.Kategoria() + dokument.Kod(), dokument.Numer())) continue;
            dokument.SetDataDok(data);
            dopisano = true;
        }
        for (TSADDokumPola44& dokument : DokumWymagPozycji(pozycja)) {
            if (!tenTranzyt(dokument.KodDokum(), dokument.NrDokum())) continue;
            dokument.SetDataDokum(data);
            dopisano = true;
        }
    }
    return dopisano;
}

void TRegulyStatusow::UsunZbedneFaktury() {
    if (sad().Kontekst().GrupujRecznie()) sad().SetMaWartosc(TSADUE::nrFakturySADu, false);
}

bool TRegulyStatusow::KursDoObliczenOk(QStringView kodWalutyPodst, double& kurs) const {
    const TSADKontekst& kontekst = sad().Kontekst();
    if (kodWalutyPodst != u"EUR" || !kontekst.KursEURDoOblReczny() || kontekst.KursEURDoObl() <= 0) return false;
    kurs = kontekst.KursEURDoObl();
    return true;
}

QString TRegulyStatusow::DajKodKrajuDoObliczen(const QString& krajZPozycji) const {
    const TSADKontekst& kontekst = sad().Kontekst();
    if (kontekst.TypSADu().isEmpty()) return {};
    if (kontekst.JestTypu(u"ABCDEG")) return sad().P17aKodKrajuPrzeznacz();
    return kontekst.SADTypuTranzyt() && krajZPozycji.isEmpty() ? u"1011"_s
                                                               : krajZPozycji;  // the tariff's "all countries"
}

bool TRegulyStatusow::JestKodDodUE9(const TSADPole33& pole33) {
    return PierwszyTaki(
        LubPusty(pole33.KodDodUELubNic()), [](const TSADKodDod& kod) { return kod.Kod().startsWith(u'9'); });
}
