#include "base/model/class_kernel.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/sets/transit_export_data.h"
#include "services/interfaces/customs_registers.h"

// Of the principal of box 50, or of its representative.
static QString EORIGlownegoZobow(const TSADPole50& pole50) {
    const QString tin = LubPusty(pole50.PrzedstawicielLubNic()).TIN();
    if (tin.isEmpty()) return LubPusty(pole50.GlZobowLubNic()).DajEORI(false);
    TFirma firma;
    const TRef<IKartotekaFirm> kartoteka = JadroKlas().DajInterfejs<IKartotekaFirm>();
    if (!kartoteka || !kartoteka->WczytajFirmeWgTIN(tin, firma)) firma.Inicjuj({TFirma::nrTIN}, {tin});
    return firma.DajEORI(false);
}

QString TNumeryZgloszenia::DajNrLRN(int nrZestawu) {
    constexpr int znakowEORI = 12;
    const TSADZestawSAD* zestaw = sad().ZestawySADu()[nrZestawu];
    if (!zestaw) return {};
    if (QString lrn = LubPusty(zestaw->DaneNCTSLubNic()).LRN(); !lrn.isEmpty()) return lrn;

    const TSADPozycjaSADu& pierwsza = LubPusty(sad().Pozycje()[sad().PoczatekZestawu(nrZestawu)]);
    const auto karnetTIR = [](const TSADDokWymagWPT& dokument) { return dokument.Kod() == u"952"; };
    if (const TSADDokWymagWPT* karnet = PierwszyTaki(DokumWymagWPTPozycji(pierwsza), karnetTIR)) return karnet->Nr();

    const QString numerWlasny = LubPusty(zestaw->DaneCelinyLubNic()).VizovoNrSADu();
    return EORIGlownegoZobow(LubPusty(sad().P50GlownyZobowLubNic())).left(znakowEORI) + numerWlasny;
}

QString TNumeryZgloszenia::DajMRN(int nrZestawu) {
    TSADZestawSAD* zestaw = sad().ZestawySADu()[nrZestawu];
    return zestaw ? zestaw->DajMRN() : QString();
}

void TNumeryZgloszenia::DajMRNiDateZwolTran(QString& mrn, TDateTime& dataZwolnienia, int nrZestawu) {
    mrn.clear();
    dataZwolnienia = {};
    const TSADZestawSAD* zestaw = sad().ZestawySADu()[nrZestawu];
    if (!zestaw) return;
    if (sad().Kontekst().SADTypuTranzyt()) {
        mrn = LubPusty(zestaw->DaneNCTSLubNic()).MRN();
        dataZwolnienia = LubPusty(zestaw->DaneNCTSLubNic()).DataZwolnTran();
        return;
    }
    bool pierwszy = true;
    for (const TSADPozycjaSADu& pozycja : sad().PozycjeZestawu(nrZestawu)) {
        for (const TSADDokumPoprz& dokument : DokumPoprzPozycji(pozycja)) {
            if (dokument.Kategoria() + dokument.Kod() != u"Z821") continue;
            if (std::exchange(pierwszy, false)) mrn = dokument.Numer();
            if (dokument.Numer() != mrn) {
                mrn = u"(różne)"_s;
                dataZwolnienia = {};
                return;
            }
            if (dataZwolnienia == TDateTime()) dataZwolnienia = dokument.DataDok();
        }
    }
}

void TNumeryZgloszenia::WyznaczMRNEksportStatus() {
    constexpr int rozneStatusy = 10;
    const bool doRejestru = sad().Kontekst().RodzajSADu() == rsadDoRejestru;
    int wspolny = 0, nr = 0;
    for (TSADZestawSAD& zestaw : sad().ZestawySADuZNum(nr)) {
        if (doRejestru) {
            const int status = zestaw.DaneNCTS().WyznaczMRNEksportStatus();
            wspolny = nr == 0 || status == wspolny ? status : rozneStatusy;
        } else if (nr > 0) {
            zestaw.DaneNCTS().SetMRNEksportStatus(0);
        }
    }
    sad().P1Kontekst().SetMRNEksportStatus(qint16(wspolny));
}
