#include "customs/declaration/grouping/buffered_declaration.h"
#include "base/text/unique_ids.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/grouping/manual_entries.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/sets/import_data.h"
#include "customs/declaration/sets/set.h"
#include "services/access.h"
#include "services/interfaces/goods_services.h"

namespace {

void ZacznijOd(TSADUE& sad, TSADUE& pierwszy) {
    sad.PrzepnijLubKopiuj(pierwszy);
    for (TSADPole2lub8* pole : {&sad.P2Nadawca(), &sad.P8Odbiorca()})
        pole->Firmy().UsunDuplikaty({}, rlRozmLiterNiewazny, true);

    const TDateTime dzis = DajDateZSerweraCzasu();
    TSADKontekst& kontekst = sad.P1Kontekst();
    kontekst.SetGUIDSADu(NowyIdentyfikator());
    if (!kontekst.GetMaWartosc(TSADKontekst::nrDataDekl)) kontekst.SetDataDekl(dzis);
    if (kontekst.RodzajSADu() != rsadDoRejestru) kontekst.SetRodzajSADu(rsadZwykly);
    if (!kontekst.SADTypuTranzyt()) sad.P54MiejsceData().SetData(dzis);
    for (TSADZestawSAD& zestaw : sad.ZestawySADu())
        zestaw.DaneCeliny().SetMaWartosc(TSADZestawCeliny::nrVizovoNrSADu, false);
    sad.SetIleSADowPom(1);
}

template<class TLista>
void WpiszDoFaktur(TSADUE& sad, const TLista& wpisy, int nrFlagi, bool (TSADFaktura::*zapisz)(const TZmianyWszedzie&)) {
    for (const TObiekt& wpis : wpisy)
        for (TSADFaktura& faktura : sad.FakturySADu())
            if (wpis.Czytaj<TPoleBoolean>(nrFlagi)) (faktura.*zapisz)({.DoDodania = &wpis});
}

// What stands everywhere in one of the joined declarations holds for its own goods only.
void PrzepiszWpisyWszedzieDoFaktur(TSADUE& sad, bool usun) {
    TSADPozycjaSADu* pierwsza = sad.Pozycje()[0];
    if (!pierwsza) return;
    TSADPole31& pole31 = pierwsza->P31ZnakiINumery();
    TSADPole40& pole40 = pierwsza->P40DokumPoprz();
    TSADPole44& pole44 = pierwsza->P44DodInfo();
    const TSADKontener* kontener = PierwszyTaki(pole31.Kontenery(), std::mem_fn(&TSADKontener::Wszedzie));
    if (kontener && !sad.FakturySADu().PoleTowNiepuste(TSADTowarFakt::nrNrKontenera))
        for (TSADFaktura& faktura : sad.FakturySADu())
            faktura.WpiszKontener(kontener->Numer());
    WpiszDoFaktur(sad, pole40.DokumPoprz(), TSADDokumPoprz::nrJestWszedzie, &TSADFaktura::ZapiszZmianyDokPoprz);
    WpiszDoFaktur(sad, pole44.DokumWymag(), TSADDokumPola44::nrWszedzie, &TSADFaktura::ZapiszZmianyDokumTow);
    WpiszDoFaktur(sad, pole44.DokumWymagWPT(), TSADDokWymagWPT::nrWszedzie, &TSADFaktura::ZapiszZmianyDokumTowWPT);
    if (!usun) return;

    pole31.Kontenery().UsunObiekty({TSADKontener::nrWszedzie}, {true});
    pole31.Opakowania().UsunObiekty({TSADOpakowanie::nrWszedzie}, {true});
    pole31.Wagony().UsunObiekty({TSADWagon::nrWszedzie}, {true});
    pole40.DokumPoprz().UsunObiekty({TSADDokumPoprz::nrJestWszedzie}, {true});
    pole40.DokumPoprzWPT().UsunObiekty({TSADDokumPoprzWPT::nrJestWszedzieWPT}, {true});
    pole44.DokumWymag().UsunObiekty({TSADDokumPola44::nrWszedzie}, {true});
    pole44.DokumWymagWPT().UsunObiekty({TSADDokWymagWPT::nrWszedzie}, {true});
}

// The goods refer to their collective corrections, and those to their transport invoices: all move together.
void PrzeniesFaktury(TSADUE& sad, TSADUE& skad) {
    if (skad.Kontekst().GrupujRecznie()) OddajKorektyFakturom(skad);
    TSADListaRozbic& zbiorcze = skad.KorektyZbiorcze();
    for (int nr = zbiorcze.GetIleObiektow() - 1; nr >= 0; --nr) {
        TSADRozbicie& rozbicie = *zbiorcze[nr];
        const auto maUdzial = [&](const TSADTowarFakt& towar) { return towar.OplataObejmujeTowar(rozbicie); };
        if (rozbicie.Agregowana() || !skad.FakturySADu().DajTowarWgFunc(maUdzial)) continue;
        if (const TSADFakturaTransp* transportowa = rozbicie.FakturaTransp()) {
            TSADListaFakturTransp& wlasne = sad.FakturyTransp();
            const TZnalezione taka =
                wlasne.JestFakturaTransp(transportowa->NrFaktury(), LubPusty(transportowa->PrzewoznikLubNic()).Nazwa());
            if (!taka) wlasne.DopiszObiekt(*transportowa, taka.Gdzie);
            rozbicie.SetFakturaTransp(wlasne[taka.Gdzie]);
        }
        rozbicie.SetMaWartosc(TSADRozbicie::nrKorektySkojarzone, false);
        sad.KorektyZbiorcze().PrzeniesZListy(zbiorcze, nr, sad.KorektyZbiorcze().JestTakaKorekta(rozbicie).Gdzie);
    }
    for (TSADFaktura& faktura : skad.FakturySADu())
        if (sad.P22WalutaSADu() != skad.P22WalutaSADu()) faktura.SetWalutaFaktury(faktura.WalutaTowarow());
    sad.FakturySADu().PrzeniesDane(skad.FakturySADu());
}

void DopiszFirmy(TSADPole2lub8& pole, TSADPole2lub8& skad) {
    for (const TSADFirma2lub8& firma : skad.Firmy())
        if (!pole.ZnajdzFirme(firma)) pole.Firmy().DopiszObiekt(firma);
}

}  // namespace

void TBuforowanieSADu::UtworzSADZBuf() { sad().ZerujDane(); }

void TBuforowanieSADu::DolaczDoSADZBuf(TSADUE& dolaczany, bool pierwszy) {
    TSADUE& wynik = sad();
    if (pierwszy) return ZacznijOd(wynik, dolaczany);
    if (wynik.IleSADowPom() == 1) PrzepiszWpisyWszedzieDoFaktur(wynik, true);
    wynik.SetIleSADowPom(wynik.IleSADowPom() + 1);
    PrzepiszWpisyWszedzieDoFaktur(dolaczany, false);
    PrzeniesFaktury(wynik, dolaczany);

    wynik.P1Kontekst().KopiujDanePol(dolaczany.Kontekst(), {TSADKontekst::nrTypSADu}, tkpGdyCelPusty);
    wynik.KopiujDanePol(dolaczany,
        {TSADUE::nrP15aKodKrajuWys, TSADUE::nrP20WarDostawy, TSADUE::nrP22WalutaSADu, TSADUE::nrP24RodzTransakcji,
            TSADUE::nrP37ProceduraCz1},
        tkpGdyCelPusty);
    DopiszFirmy(wynik.P2Nadawca(), dolaczany.P2Nadawca());
    DopiszFirmy(wynik.P8Odbiorca(), dolaczany.P8Odbiorca());
    for (const TSADKursWaluty& kurs : dolaczany.P22KursyWalut())
        wynik.P22KursyWalut().DopiszKurs(kurs.Waluta(), kurs.Kurs(), kurs.Mnoznik());
}

void TBuforowanieSADu::ZamknijSADZBuf() {
    sad().SetMaWartosc(TSADUE::nrIleSADowPom, false);
    sad().FakturySADu().WyznaczIloscWgPozw(TSADUE::DajUslugiJednZwycz().Wsk(), true);
    sad().PogrupujWgFaktur(true);
    if (!sad().OpcjeGrupowania().Przerwano()) sad().ZestawySADu().OdswiezDane(odzVizovoNrSADu | odzWPR1PoleC49);
}

void TBuforowanieSADu::PosortujPozSADuUzup() {
    sad().PrzygotujKodyPomAB();
    sad().PozycjeSADu().PosortujWgFun([](const TObiektBazowy& a, const TObiektBazowy& b) {
        return PorownajPozSADuUzup(static_cast<const TSADPozycjaSADu&>(a), static_cast<const TSADPozycjaSADu&>(b));
    });
}
