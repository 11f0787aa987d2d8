#include "customs/declaration/positions/position_tariff.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "services/interfaces/tariff.h"

TSADUE* TTaryfaIDrukPozycji::DajSAD() const { return pozycja().DajRodzica<TSADUE>(); }

void TTaryfaIDrukPozycji::WyznaczTypPodstawyZTaryfy(ITaryfaUESAD& taryfa) {
    TSADUE* sad = DajSAD();
    if (!sad || !taryfa.Gotowa()) return;
    for (const int rodzaj : {1, 0}) {
        const TSADPole33& pole33 = LubPusty(pozycja().P33KodTowaruLubNic());
        const auto zTaryfy = taryfa.DajPodstawe(
            rodzaj, pole33.KodCN(), pole33.KodTaric(), pozycja().P34KrajPochodz(), sad->Kontekst().DataDekl());
        if (!zTaryfy) continue;
        TSADTypPodstawy& podstawa = pozycja().PodstawaObliczen();
        podstawa.SetTypPodstawyObl(rodzaj + 1);  // there 0 means none
        podstawa.SetKwotaZa100kg(zTaryfy->KwotaZa100kg);
        podstawa.SetKodWaluty(zTaryfy->KodWaluty);
        podstawa.SetPrzeterminowana(zTaryfy->Przeterminowana);
        break;
    }

    const QString waluta = LubPusty(pozycja().PodstawaObliczenLubNic()).KodWaluty();
    if (waluta == u"EUC") {
        // A missing rate must not become a factor.
        if (const double kurs = sad->P22KursyWalut().KursWaluty(u"EUR"_s, true); kurs > 0)
            pozycja().PodstawaObliczen().SetKursWaluty(kurs);
        else
            pozycja().PodstawaObliczen().SetMaWartosc(TSADTypPodstawy::nrKursWaluty, false);
    } else if (!waluta.isEmpty()) {
        if (const auto kurs = taryfa.DajKursDoPLN(waluta, *sad)) pozycja().PodstawaObliczen().SetKursWaluty(*kurs);
    }
}

void TTaryfaIDrukPozycji::PrzygotujDoDruku(TSADUE& sad, int nrPozycji) {
    TSADPole44& pole44 = pozycja().P44DodInfo();
    pole44.TworzKorektyDoDruku(&sad.P22KursyWalut());
    pole44.GenerujTrescDoDruku(sad.P44UCKontrolnyLubNic());
    if (sad.Kontekst().JestWPR1lubCOM7())
        pole44.GenerujTrescDlaWPR1(pozycja().DaneWPR1().P44DodInfo(), nrPozycji, sad.P44UCKontrolnyLubNic());
    pozycja().OdswiezWartStat(true);
}

static bool DoDodania(const QString& kod, const TStringList* pominKody) {
    return !kod.isEmpty() && !(pominKody && pominKody->IndexOf(kod) >= 0);
}

void DodajDokumPola44ZKorekt(
    TSADListaDokumPola44& dokumenty, const TSADListaKorekt& korekty, bool wgFaktur, const TStringList* pominKody) {
    for (TSADKorekta& korekta : korekty) {
        const TSADFakturaTransp* faktura = korekta.MaFaktureTransp();
        if (!faktura || !DoDodania(faktura->KodDokWym(), pominKody)) continue;
        TSADDokumPola44& dokument = *dokumenty.DajDokument(faktura->KodDokWym(), faktura->NrFaktury(), false);
        dokument.ZerujDaneOprocz({TSADDokumPola44::nrKodDokum, TSADDokumPola44::nrNrDokum});
        dokument.SetWgFaktur(wgFaktur);
    }
}

void DodajDokWymagWPTZKorekt(
    TSADListaDokWymagWPT& dokumenty, const TSADListaKorekt& korekty, bool wgFaktur, const TStringList* pominKody) {
    for (TSADKorekta& korekta : korekty) {
        const TSADFakturaTransp* faktura = korekta.MaFaktureTransp();
        if (!faktura || !DoDodania(faktura->KodDokWPT(), pominKody)) continue;
        TSADDokWymagWPT& dokument = dokumenty.DajDokumWPT(faktura->KodDokWPT(), faktura->NrFaktury());
        dokument.ZerujDaneOprocz({TSADDokWymagWPT::nrKod, TSADDokWymagWPT::nrNr});
        dokument.SetWgFaktur(wgFaktur);
    }
}

void DodajOpakowaniaZTowaru(TSADListaOpakow& opakowania, const TSADTowarFakt& towar) {
    if (bool jestLiczba = false; towar.SaDaneOpakDlaSAD(jestLiczba))
        opakowania.DodajOpakZFakt(towar.LiczbaOpakTow(), jestLiczba, towar.RodzajOpakTow(), towar.ZnakiOpakTow());
}
