#include "base/model/class_kernel.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/permits/permit_numbers.h"
#include "customs/declaration/positions/position_reading.h"
#include "services/interfaces/customs_registers.h"

bool TOpcjeISprawdzenia::DajNumeryPozwPU(
    TListaNumPozw& numPozw, TTeksty kodyProcUpr, bool dodKodyPUTez, bool ignorujKodCN, bool ignorujPozwJednMRN) {
    numPozw.Clear();
    int nrPozycji = 0;
    const auto rozwaz = [&](const QString& kod, const QString& numer, bool wszedzie, TSADDokumPola44* dokument,
                            TSADInfoDodWPT* info) {
        const bool gospodarcze = TekstWTablicy(kod, {u"C601", u"C516", u"C019", u"N990"});
        if (JestPusty(numer) || (ignorujPozwJednMRN && gospodarcze && numer.startsWith(u"MRN"))) return;
        if (!TekstWTablicy(kod, kodyProcUpr)
            && !(dodKodyPUTez && (gospodarcze || TekstWTablicy(kod, {u"C520", u"C522"}))))
            return;
        int nr = 0;
        if (!numPozw.DodajNumPozw(numer, nr) && wszedzie) return;
        TDaneDokPola44& dane = numPozw.GetDokPola44(nr).Dodaj();
        dane.SetNrPozycjiSAD(nrPozycji);
        dane.SetWskSADDokumPola44(dokument);
        dane.SetWskSADInfoDodWPT(info);
    };
    for (const TSADPozycjaSADu& pozycja : sad().PozycjeSADuZNum(nrPozycji)) {
        if (sad().Kontekst().SADTypuTranzyt()) {
            for (TSADInfoDodWPT& info : LubPusty(LubPusty(pozycja.P44DodInfoLubNic()).InfoDodWPTLubNic()))
                rozwaz(info.Kod(), info.Tekst(), info.WszedzieWPT(), nullptr, &info);
        } else if (ignorujKodCN || !LubPusty(pozycja.P33KodTowaruLubNic()).KodCN().isEmpty()) {
            for (TSADDokumPola44& dokument : DokumWymagPozycji(pozycja))
                rozwaz(dokument.KodDokum(), dokument.NrDokum(), dokument.Wszedzie(), &dokument, nullptr);
        }
    }
    return numPozw.Count() > 0;
}

// The firms that may hold the permits of a declaration. `zglaszajacy` is room for the declarant as a firm.
static std::vector<const TFirma*> FirmyZgloszenia(TSADUE& sad, bool tranzyt, bool wszystkie, TFirma& zglaszajacy) {
    std::vector<const TFirma*> firmy;
    TSADPole50& pole50 = sad.P50GlownyZobow();
    if ((tranzyt || wszystkie)
        && (!pole50.GetMaWartosc(TSADPole50::nrPrzedstawiciel) || sad.Kontekst().Dekl3() != u"TIR"))
        firmy.push_back(&pole50.GlZobow());
    if (tranzyt && !wszystkie) return firmy;

    const bool eksport = sad.Kontekst().SADTypuEksport();
    for (const bool nadawcy : {true, false})
        if (wszystkie || nadawcy == eksport)
            for (const TFirma& firma : (nadawcy ? sad.P2Nadawca() : sad.P8Odbiorca()).Firmy())
                firmy.push_back(&firma);
    if (const QString guid = sad.P14ZglaszPrzedst().GUIDFirmy(); !guid.isEmpty()) {
        sad.P14ZglaszPrzedst().KopiujDaneDoFirmy(zglaszajacy);
        zglaszajacy.SetGUIDFirmy(guid);
        firmy.push_back(&zglaszajacy);
    }
    return firmy;
}

bool TOpcjeISprawdzenia::DajGUIDyFirm(TStringList& guidyFirm, bool sprawdzWBazieFirm, bool tranzyt, bool wszystkie) {
    guidyFirm.Clear();
    guidyFirm.SetCaseSensitive(true);
    guidyFirm.SetSorted(true);
    TStringList skroty;
    skroty.SetSorted(true);
    TFirma zglaszajacy;
    const std::vector<const TFirma*> firmy = FirmyZgloszenia(sad(), tranzyt, wszystkie, zglaszajacy);
    for (const TFirma* firma : firmy) {
        if (!firma->GUIDFirmy().isEmpty())
            guidyFirm.Add(firma->GUIDFirmy());
        else if (!firma->Skrot().isEmpty())
            skroty.Add(firma->Skrot());
    }
    if (guidyFirm.Count() > 0 && !sprawdzWBazieFirm) return true;

    const TRef<IKartotekaFirm> kartoteka = JadroKlas().DajInterfejs<IKartotekaFirm>();
    TListaFirm zKartoteki;
    if (guidyFirm.Count() + skroty.Count() == 0 || !kartoteka
        || !kartoteka->WczytajFirmy(guidyFirm, skroty, zKartoteki))
        return false;
    zKartoteki.PrzytnijNazwyFirm();

    // A firm whose data were overwritten in the declaration is no longer that of the register.
    guidyFirm.Clear();
    for (const TFirma* firma : firmy) {
        const TFirma* znana = PierwszyTaki(zKartoteki, [firma](const TFirma& kolejna) {
            if (!firma->GUIDFirmy().isEmpty()) return kolejna.GUIDFirmy() == firma->GUIDFirmy();
            return !firma->Skrot().isEmpty() && TakiSamTekst(kolejna.Skrot(), firma->Skrot());
        });
        if (znana && znana->FirmaZgodna(*firma)) guidyFirm.Add(znana->GUIDFirmy());
    }
    return guidyFirm.Count() > 0;
}
