#include "customs/declaration/declaration.h"
#include "base/core/value_order.h"
#include "base/model/class_kernel.h"
#include "base/records/additional_fields.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/documents/previous_documents.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/forms/wpr1.h"
#include "customs/declaration/guarantees/box52_guarantees.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/parties/firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_list.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "customs/declaration/records/document_links.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/records/small_records.h"
#include "customs/declaration/records/vat_settlement.h"
#include "customs/declaration/requests/requests.h"
#include "customs/declaration/security/security_data.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/payments.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/transport/transport.h"
#include "services/interfaces/access.h"
#include "services/interfaces/goods_services.h"
#include "services/interfaces/program_config.h"
#include "services/interfaces/shared_settings.h"

KLASA_DEF(TSADUE, WLASCIWOSC(DataSADu), WLASCIWOSC(TenSADJuzZaStary));

const TSADKontekst& TSADUE::Kontekst() const { return LubPusty(P1KontekstLubNic()); }
const TSADListaPozSADu& TSADUE::Pozycje() const { return LubPusty(PozycjeSADuLubNic()); }

// Only dropping is held back by FOchronaZestawow; missing sets are added even then. While a guard
// lives the list can therefore be longer than the positions need, and it is shortened at the first
// call after the last guard is gone.
TSADListaZestawowSAD& TSADUE::ZestawyBezNumerowania() {
    TSADListaZestawowSAD& zestawy = ZestawySADu<>();
    const int potrzeba = IleZestawowSADu(IlePozycjiSADu());
    if (zestawy.GetIleObiektow() > potrzeba && FOchronaZestawow == 0) zestawy.SkrocListe(potrzeba);
    while (zestawy.GetIleObiektow() < potrzeba)
        zestawy.Dodaj();
    return zestawy;
}

TSADListaZestawowSAD& TSADUE::ZestawySADu() {
    // The form with <> reads the field itself; without the brackets this method would call itself
    // without end.
    const int bylo = ZestawySADu<>().GetIleObiektow();
    // All are there before the first is numbered, since numbering asks for this list again.
    TSADListaZestawowSAD& zestawy = ZestawyBezNumerowania();
    // Sets that were there before keep their numbers. With one set and a need for three, only
    // indexes 1 and 2 are numbered. If the list has become shorter, the loop does not run.
    for (int nr = bylo; nr < zestawy.GetIleObiektow(); ++nr)
        zestawy[nr]->OdswiezNrWlasny(nr);
    return zestawy;
}

// The number is written only while the field has no value, so one already stored stays as it is.
static TSADTransport& WPolu(int nrPolaSAD, TSADTransport& transport) {
    if (!transport.GetMaWartosc(TSADTransport::nrNrPolaSAD)) transport.SetNrPolaSAD(nrPolaSAD);
    return transport;
}

TSADTransport& TSADUE::P18Transport() { return WPolu(18, P18Transport<>()); }
TSADTransport& TSADUE::P21TranspNaGranicy() { return WPolu(21, P21TranspNaGranicy<>()); }

TDateTime TSADUE::DataSADu() const {
    // A default TDateTime stands for an unfilled box 54.
    const TDateTime zPola54 = LubPusty(P54MiejsceDataLubNic()).Data();
    return zPola54 != TDateTime() ? zPola54 : Kontekst().DataDekl();
}

// The limit itself is still allowed: 31 December 2014 is too old, 1 January 2015 is not.
bool TSADUE::TenSADJuzZaStary() const { return DataSADu() < EncodeDate(2015, 1, 1); }

TDateTime TSADUE::DataSprawdzPoprSADu(ISerwerCzasu* serwerCzasu) const {
    // A declaration dated yesterday is checked as of today, one dated tomorrow as of tomorrow.
    // Without serwerCzasu the local clock gives today.
    return std::max(serwerCzasu ? serwerCzasu->DajBiezacaDate() : Now().Data(), DataSADu());
}

bool TSADUE::MaIdentyfikator() const {
    return Kontekst().GetMaWartosc(TSADKontekst::nrIDSADu) || Kontekst().GetMaWartosc(TSADKontekst::nrIDNruWlas);
}

// Outside AIS the answer comes from the context alone. Within AIS the sets are asked for too,
// which may add, number or drop some of them.
TKontekstOperacji TSADUE::DajKontekstOperacji() {
    if (!Kontekst().DoAIS()) return Kontekst().DoAES() || Kontekst().JestTypu(u"G") ? koAES : koNieokreslony;
    bool maMRN = false;
    // An MRN in a single set is enough to turn 215 into 213 for the whole declaration. A set
    // without an AIS status counts as having none.
    for (const TSADZestawSAD& zestaw : ZestawySADu())
        maMRN = maMRN || LubPusty(zestaw.StatusCelnyAISLubNic()).GetMaWartosc(TStatusCelnyZestawuAIS::nrMRNAIS);
    // The register entry is tested before H7, and the ordinary message is what remains, so the
    // order matters if a context answers yes to both.
    if (Kontekst().JestWpisemDoRejestru()) return maMRN ? koAIS_PW213 : koAIS_PW215;
    if (Kontekst().SADImportowyH7()) return maMRN ? koAIS_ZC213H7 : koAIS_ZC215H7;
    return maMRN ? koAIS_ZC213 : koAIS_ZC215;
}

// Rates go by the context's date even when box 54 holds another, unlike DataSADu().
TDateTime TSADUE::DajDateKursow() { return Kontekst().DataDekl(); }
TSADListaKursowWalut& TSADUE::DajKursyWalut() { return P22KursyWalut(); }

TRef<IUslugiJednostekZwyczajowych> TSADUE::DajUslugiJednZwycz() {
    return JadroKlas().DajInterfejs<IUslugiJednostekZwyczajowych>();
}

// Only the exact answer T counts as yes. A missing service is remembered as no, so the host is not
// asked again until the stored option is cleared.
bool TSADUE::GetWeryfPrzesylkiWOndrav() {
    std::optional<bool>& weryfikacja = OpcjeUzytkownika.WeryfPrzesylkiWOndrav;
    if (!weryfikacja) {
        const TRef<IUstawWspolne> ustawienia = JadroKlas().DajInterfejs<IUstawWspolne>();
        weryfikacja = ustawienia && ustawienia->GetUstawWspolne(u"WeryfPrzesylkiWOndrav"_s) == u"T";
    }
    return *weryfikacja;
}

void TSADUE::ZerujKodyPomAB() {
    KodyPomA().Wartosc.Clear();
    KodyPomB().Wartosc.Clear();
}

// Duplicates are kept because PorownajKodyPomAB also compares how many entries there are. Call
// this before filling the lists: it throws away what they hold.
void TSADUE::PrzygotujKodyPomAB() {
    ZerujKodyPomAB();
    for (const int nrPola : {nrKodyPomA, nrKodyPomB})
        UstawSortowanieListy(nrPola, dupAccept, rlRozmLiterNiewazny);
}

// The first differing pair decides, and if there is none the shorter list comes first: N935
// against N935, Y900 gives -1. Two missing lists are equal. Both must be sorted alike, or the same
// codes in another order would count as a difference.
int TSADUE::PorownajKodyPomAB() const {
    const TStringList& a = LubPusty(KodyPomALubNic()).Wartosc;
    const TStringList& b = LubPusty(KodyPomBLubNic()).Wartosc;
    for (int i = 0; i < std::min(a.Count(), b.Count()); ++i)
        if (const int roznica = PorownajTeksty(a[i], b[i])) return roznica;
    return (a.Count() > b.Count()) - (a.Count() < b.Count());
}

// The parameter depends on the kind at the time of the call, so a change to or from transit needs
// another call. Without the configuration service the code becomes empty and DefKodFakturySADu
// falls back on its fixed ones.
void TSADUE::UstawDefKodFaktPom() {
    const TRef<IKonfigProgramu> konfiguracja = JadroKlas().DajInterfejs<IKonfigProgramu>();
    const QString nazwa = Kontekst().SADTypuTranzyt() ? u"KontekstUzyt.DefKodWPTFakt"_s : u"KontekstUzyt.DefKodFakt"_s;
    SetDefKodFaktPom(konfiguracja ? konfiguracja->OdczytajParametr(nazwa) : QString());
}

// DefKodFaktPom is not saved with the declaration, so after reading one back the fixed codes apply
// until UstawDefKodFaktPom is called.
QString TSADUE::DefKodFakturySADu() const {
    if (!DefKodFaktPom().isEmpty()) return DefKodFaktPom();
    if (Kontekst().SADTypuImport()) return u"N935"_s;
    return Kontekst().SADTypuTranzyt() ? u"380"_s : u"N380"_s;
}

QString TSADUE::NazwaEdycjiPolaNr(int nrPola) const {
    // Here -1 stands for the declaration as a whole, not for one of its fields.
    return nrPola == -1 ? u"SAD"_s : TObiekt::NazwaEdycjiPolaNr(nrPola);
}

// In these three lists a repeated code is dropped, also when only the case of its letters differs.
// The A and B lists get their own rule from PrzygotujKodyPomAB.
void TSADUE::UstawOpcjeList(int nrPola) {
    if (nrPola == nrKodyPom21 || nrPola == nrKodyPom24 || nrPola == nrKodyPom48)
        UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
    else
        TObiekt::UstawOpcjeList(nrPola);
}
