#include "base/text/line_operations.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/permits/permit_numbers.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_boxes.h"
#include "customs/declaration/positions/position_list.h"
#include "services/access.h"
#include "services/interfaces/customs_registers.h"

bool TOpcjeISprawdzenia::DajNumeryPozwPU(
    TListaNumPozw& numPozw, TTeksty kodyProcUpr, bool dodKodyPUTez, bool ignorujKodCN, bool ignorujPozwJednMRN) {
    // The record to fill, or none when the number is not wanted or is known from another position.
    const auto dodaj = [&](int nrPozycji, const QString& kod, const QString& numer, bool wszedzie) -> TDaneDokPola44* {
        const bool gospodarcze = TekstWTablicy(kod, {u"C516", u"C601", u"C019", u"N990"});
        if (JestPusty(numer) || (ignorujPozwJednMRN && gospodarcze && numer.startsWith(u"MRN"))) return nullptr;
        if (!TekstWTablicy(kod, kodyProcUpr) && !(dodKodyPUTez && (gospodarcze || kod == u"C520" || kod == u"C522")))
            return nullptr;
        int nr = 0;
        if (!numPozw.DodajNumPozw(numer, nr) && wszedzie) return nullptr;
        TDaneDokPola44& dane = numPozw.GetDokPola44(nr).Dodaj();
        dane.SetNrPozycjiSAD(nrPozycji);
        return &dane;
    };

    numPozw.Clear();
    const TSADListaPozSADu& pozycje = sad().Pozycje();
    for (int nr = 0; nr < pozycje.GetIleObiektow(); ++nr) {
        const TSADPole44& pole44 = LubPusty(pozycje[nr]->P44DodInfoLubNic());
        if (sad().Kontekst().SADTypuTranzyt()) {
            for (TSADInfoDodWPT& info : LubPusty(pole44.InfoDodWPTLubNic()))
                if (auto* dane = dodaj(nr, info.Kod(), info.Tekst(), info.WszedzieWPT()))
                    dane->SetWskSADInfoDodWPT(&info);
        } else if (ignorujKodCN || !LubPusty(pozycje[nr]->P33KodTowaruLubNic()).KodCN().isEmpty()) {
            for (TSADDokumPola44& dokument : LubPusty(pole44.DokumWymagLubNic()))
                if (auto* dane = dodaj(nr, dokument.KodDokum(), dokument.NrDokum(), dokument.Wszedzie()))
                    dane->SetWskSADDokumPola44(&dokument);
        }
    }
    return numPozw.Count() > 0;
}

// Those who may hold a permit. `zglaszajacy` lends its room to the declarant.
static std::vector<const TFirma*> FirmySADu(TSADUE& sad, bool tranzyt, bool wszystkie, TFirma& zglaszajacy) {
    std::vector<const TFirma*> firmy;
    if (tranzyt || wszystkie) {
        TSADPole50& pole50 = sad.P50GlownyZobow();
        if (!pole50.GetMaWartosc(TSADPole50::nrPrzedstawiciel) || sad.Kontekst().Dekl3() != u"TIR")
            firmy.push_back(&pole50.GlZobow());
        if (!wszystkie) return firmy;
    }
    const auto dodaj = [&](TSADPole2lub8& pole) {
        for (const TFirma& firma : pole.Firmy())
            firmy.push_back(&firma);
    };
    const bool eksport = sad.Kontekst().SADTypuEksport();
    if (wszystkie || eksport) dodaj(sad.P2Nadawca());
    if (wszystkie || !eksport) dodaj(sad.P8Odbiorca());
    sad.P14ZglaszPrzedst().KopiujDaneDoFirmy(zglaszajacy);
    firmy.push_back(&zglaszajacy);
    return firmy;
}

bool TOpcjeISprawdzenia::DajGUIDyFirm(TStringList& guidyFirm, bool sprawdzWBazieFirm, bool tranzyt, bool wszystkie) {
    TFirma zglaszajacy;
    const std::vector<const TFirma*> firmy = FirmySADu(sad(), tranzyt, wszystkie, zglaszajacy);
    TStringList skroty;
    UstawListeSortowana(skroty, false);
    UstawListeSortowana(guidyFirm, true);
    for (const TFirma* firma : firmy)
        firma->GUIDFirmy().isEmpty() ? AddIfNotEmpty(skroty, firma->Skrot()) : guidyFirm.Add(firma->GUIDFirmy());
    if (guidyFirm.Count() > 0 && !sprawdzWBazieFirm) return true;
    if (guidyFirm.Count() + skroty.Count() == 0) return false;

    TListaFirm zKartoteki;
    const auto kartoteka = TQVDostep::Daj<IKartotekaFirm>();
    if (!kartoteka || !kartoteka->WczytajFirmy(guidyFirm, skroty, zKartoteki)) return false;
    zKartoteki.PrzytnijNazwyFirm();

    // A firm that was taken from the register may have been overwritten with another one since.
    guidyFirm.Clear();
    for (const TFirma* firma : firmy) {
        const int klucz = firma->GUIDFirmy().isEmpty() ? TFirma::nrSkrot : TFirma::nrGUIDFirmy;
        if (!firma->GetMaWartosc(klucz)) continue;
        const TZnalezione znana = zKartoteki.JestObiektTakiJak(
            *firma, {klucz}, klucz == TFirma::nrSkrot ? rlRozmLiterNiewazny : rlRozmLiterWazny);
        if (znana && firma->FirmaZgodna(*zKartoteki[znana.Gdzie]))
            AddIfNotEmpty(guidyFirm, zKartoteki[znana.Gdzie]->GUIDFirmy());
    }
    return guidyFirm.Count() > 0;
}
