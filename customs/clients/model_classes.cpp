#include "customs/clients/model_classes.h"
#include "base/model/class_kernel.h"
#include "customs/clients/declaration_records.h"
#include "customs/clients/print_options.h"
#include "customs/clients/register_entries.h"
#include "customs/clients/register_requests.h"
#include "customs/clients/registers.h"
#include "customs/clients/sending_requests.h"

void RejestrujKlasyKlientow() {
    JadroKlas().RejestrujKlasy({
        &TOpcjeDrukuSAD::KlasaStat(),
        &TKonfExpSadDoPdf::KlasaStat(),
        &TDaneDodatkoweRaportuSADow::KlasaStat(),
        &TPozycjaDodRaportuSADow::KlasaStat(),
        &TListaPozycjiDodatkowychRaportuSADow::KlasaStat(),
        &TSzczegDodRaportuSADowDlaSadu::KlasaStat(),
        &TListaSzczegDodRaportuSADowDlaSadu::KlasaStat(),
        &TZwolnionySAD::KlasaStat(),
        &TDanePlugUslugiSAD::KlasaStat(),
        &TDanePlugUslugiFakturSAD::KlasaStat(),
        &TDaneZakresuSAD::KlasaStat(),
        &TDaneSaFakturyONumerze::KlasaStat(),
        &TDaneTworzSADPDF::KlasaStat(),
        &TDaneZakladekSAD::KlasaStat(),
        &TDaneDokumPowiazanychSAD::KlasaStat(),
        &TDaneDajSADyDlaGenDokum::KlasaStat(),
        &TRejProcedura::KlasaStat(),
        &TRejListaProcedur::KlasaStat(),
        &TRejFiltrDokSAD::KlasaStat(),
        &TRejOpcjeWydruku::KlasaStat(),
        &TOpcjeDokPrzew::KlasaStat(),
        &TOpcjeDodRejestr::KlasaStat(),
        &TSADListaInfoDodRPU::KlasaStat(),
        &TRejRejestr::KlasaStat(),
        &TRejListaRejestrow::KlasaStat(),
        &TRejFirma::KlasaStat(),
        &TRejRejestryFirmy::KlasaStat(),
        &TRejWpisRejestru::KlasaStat(),
        &TRejListaWpisow::KlasaStat(),
        &TRejWpisPolaWyliczane::KlasaStat(),
        &TRejDodDaneWpisu::KlasaStat(),
        &TRejGdzieWpisySADu::KlasaStat(),
        &TDaneFiltraRejWpis::KlasaStat(),
        &TDaneMoznaZapisacDaneSADuWgWpisuWRej::KlasaStat(),
        &TDaneWynikMoznaZapisacDaneSADuWgWpisuWRej::KlasaStat(),
        &TDanePlugRejProcUpr::KlasaStat(),
        &TDaneDoWpisuWRej::KlasaStat(),
        &TDaneDoZabWpisu::KlasaStat(),
        &TDaneWpisowRejProcUpr::KlasaStat(),
        &TDaneZakresuWpisow::KlasaStat(),
        &TDanePlugBazaWysylekVizovo::KlasaStat(),
        &TWysylkaIE007Ext::KlasaStat(),
    });
}
