// Closing a supplementary declaration.
#include "base/model/class_kernel.h"
#include "base/records/additional_fields.h"
#include "base/text/line_operations.h"
#include "base/text/numbers.h"
#include "customs/declaration/boxes/header_boxes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/everywhere.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/supplementary/supplementary_options.h"
#include "customs/declaration/transport/transport.h"
#include "services/interfaces/goods_services.h"

namespace {

using TDok = TSADDokumPola44;
using TPoprz = TSADDokumPoprz;

void UstalDaneZgloszenia(TSADUE& sad) {
    if (sad.IleSADowPom() > 1) {
        sad.ZestawySADu()[0]->SetP7NrAkt({});
        sad.ZerujDanePol({u"P1Kontekst.DaneECS.CRNZgloszenia", TSADUE::nrZleceniodawca});
    }
    sad.P21TranspNaGranicy().SetKraj(DajNajczestszyTekst(sad.KodyPom21().Wartosc));
    sad.SetP24RodzTransakcji(DajNajczestszyTekst(sad.KodyPom24().Wartosc));
    sad.SetP48PlatnoscOdrocz(DajNajczestszyTekst(sad.KodyPom48().Wartosc));

    TListaWartMiejscaDost& miejsca = sad.P20WarDostawy().SkladWarDostPom();
    miejsca.PosortujWgPol({TWartMiejscaDost::nrWartosc}, {rsMalejaco});
    if (!miejsca.ListaPusta()) sad.P20WarDostawy().SetMiejsce(miejsca[0]->Miejsce());
    miejsca.ZerujDane();
}

void PrzygotujInfoDod(TSADUE& sad, const TSADOpcjeSADUzup& opcje, TSADListaInfoDod& informacje) {
    const auto dodaj = [&](const QString& kod) { sad.PrzygotujInfoDodOKodzie(informacje.Dodaj(), kod); };
    if (sad.MusiWystapic1PL05()) dodaj(u"1PL05"_s);
    if (opcje.ObowiazInstrSAD2_1() && !LubPusty(sad.Kontekst().WymaganiePWDLubNic()).Wymaga()) dodaj(u"1PL18"_s);
    if (sad.Kontekst().DoAIS()
        && (sad.P8Odbiorca().Firmy().GetIleObiektow() > 1
            || (sad.P2Nadawca().Firmy().GetIleObiektow() > 1 && sad.CzyEksportujDaneNadawcyAIS())))
        dodaj(u"00200"_s);
}

bool LiczonaNaDzienWpisu(const TSADUE& sad, const TPoz& pozycja) {
    if (!sad.Kontekst().DoAIS() || !pozycja.GetMaWartosc(TPoz::nrDataWpisuRPU)) return false;
    const auto procedura = [&](QStringView wnioskowana, QStringView poprzednia, QStringView szczegol) {
        return sad.P37ProceduraCz1() == wnioskowana && pozycja.P37ProceduraCz2() == poprzednia
            && pozycja.JestP37Szczegoly(szczegol);
    };
    return procedura(u"40", u"51", u"F44") || (procedura(u"61", u"31", u"F04") && MaInfoDod(pozycja, u"1PL16"));
}

QString OpisTowaru(TSADUE& sad, TPoz& pozycja, const TSADOpcjeSADUzup& opcje) {
    if (opcje.SposobGenPola31() != TSADOpcjeGrupow::OpisWgKoduCN) {
        const TSADOpcjeGrupow& jak = LubPusty(sad.OpcjeGrupowaniaLubNic());
        return pozycja.OpisWgFaktur().DajOpisTowaru(jak.OpisIloscJedn(), jak.OpisObjetosc(), jak.OpisRozdzielaj());
    }
    const TRef<IUslugiOpisowTowarow> opisy = JadroKlas().DajInterfejs<IUslugiOpisowTowarow>();
    if (!opisy) return u"(opis wg słownika)"_s;
    const TSADPole33& kod = pozycja.P33KodTowaru();
    return opisy->DajOpisTowaru(kod.KodCN(), kod.KodTaric(), pozycja.DajKontekstDlaOpisyTow());
}

void ZamknijPole44(TSADPole44& pole, const TSADListaInfoDod& informacje, bool eksport) {
    for (TDok& dokument : pole.DokumWymag()) {
        QString uwagi = dokument.UwagiDokum().replace(u'\r', u';');
        if (uwagi.endsWith(u';')) uwagi.chop(1);
        dokument.SetUwagiDokum(uwagi);
    }
    pole.DokumWymag().PosortujDokumenty();  // the remarks are one of their keys
    pole.KorektyDoDruku().UsunZbedneKorekty(eksport);
    pole.KorektyZrodlowe().KopiujDane(pole.KorektyDoDruku());
    pole.ZapiszZmianyInfoDod({.DoDodania = &informacje});
    pole.GenerujTrescDoDruku();
}

void ZamknijPozycje(TSADUE& sad, const TSADOpcjeSADUzup& opcje) {
    TSADListaInfoDod informacje;
    PrzygotujInfoDod(sad, opcje, informacje);
    for (TPoz& pozycja : sad.Pozycje()) {
        if (LiczonaNaDzienWpisu(sad, pozycja)) pozycja.DaneAIS().SetDataDoKalkulacji1(pozycja.DataWpisuRPU().Data());
        pozycja.P31ZnakiINumery().SetOpisTowaru(OpisTowaru(sad, pozycja, opcje));
        pozycja.SetMaWartosc(TPoz::nrOpisWgFaktur, false);
        pozycja.P31ZnakiINumery().GenerujTrescDoDruku();
        pozycja.P40DokumPoprz().GenerujTrescDoDruku();
        for (TSADOplataPola47& oplata : OplatyPozycji(pozycja)) {
            if (oplata.Typ() == u"A10") oplata.SetTyp(u"A00"_s);
            oplata.SetAutomatycznie(true);  // so that the sums of the sources are not computed anew
        }
        ZamknijPole44(pozycja.P44DodInfo(), informacje, sad.Kontekst().SADTypuEksport());
    }
}

// Copies of the first position's entries that every position has, flagged as standing everywhere.
template<class TLista, class TMaWpis>
std::unique_ptr<TLista> WspolneWpisy(const TSADUE& sad, const TLista& pierwszej, int nrFlagi, const TMaWpis& maWpis) {
    auto wspolne = std::make_unique<TLista>();
    for (const auto& wpis : pierwszej)
        if (!PierwszyTaki(sad.Pozycje(), [&](TPoz& pozycja) { return !maWpis(pozycja, wpis); }))
            static_cast<TObiekt&>(wspolne->DopiszObiekt(wpis)).Pisz<TPoleBoolean>(nrFlagi, true);
    return wspolne;
}

bool MaKontener(TPoz& pozycja, const TSADKontener& kontener) {
    return pozycja.P31ZnakiINumery().Kontenery().JestKontener(kontener.Numer()).Jest;
}

// A document that each position cites with a quantity of its own is not common to them.
bool MaDokumPoprz(const TPoz& pozycja, const TPoprz& dokument) {
    return PierwszyTaki(DokumPoprzPozycji(pozycja), [&](const TPoprz& inny) {
        return !inny.GetMaWartosc(TPoprz::nrDaneDokPoprzAIS)
            && inny.PorownajWgPol(dokument,
                   {TPoprz::nrKategoria, TPoprz::nrKod, TPoprz::nrTyp, TPoprz::nrNumer, TPoprz::nrNrVizovo,
                       TPoprz::nrDataDok, TPoprz::nrJM, TPoprz::nrIlosc, TPoprz::nrOpakowanie},
                   rlRozmLiterWazny)
            == 0;
    });
}

bool MaDokumWymag(const TPoz& pozycja, const TDok& dokument) {
    return PierwszyTaki(DokumWymagPozycji(pozycja), [&](const TDok& inny) {
        return inny.PorownajWgPol(dokument,
                   {TDok::nrKodDokum, TDok::nrNrDokum, TDok::nrDataDokum, TDok::nrUwagiDokum, TDok::nrJmDokum,
                       TDok::nrIloscDokum},
                   rlRozmLiterWazny)
            == 0;
    });
}

void OznaczWspolneWpisy(TSADUE& sad) {
    TSADListaPozSADu& pozycje = sad.PozycjeSADu();
    if (pozycje.ListaPusta()) return;
    TPoz& pierwsza = *pozycje[0];
    const auto kontenery =
        WspolneWpisy(sad, pierwsza.P31ZnakiINumery().Kontenery(), TSADKontener::nrWszedzie, MaKontener);
    const auto poprzednie = WspolneWpisy(sad, DokumPoprzPozycji(pierwsza), TPoprz::nrJestWszedzie, MaDokumPoprz);
    const auto wymagane = WspolneWpisy(sad, DokumWymagPozycji(pierwsza), TDok::nrWszedzie, MaDokumWymag);
    pozycje.ZapiszZmianyKontenerow({.DoDodania = kontenery.get()});
    pozycje.ZapiszZmianyDokPoprz({.DoDodania = poprzednie.get()});
    pozycje.ZapiszZmianyDokWymag({.DoDodania = wymagane.get()});
}

void OdswiezZestawy(TSADUE& sad) {
    constexpr int MiejscaMasy = 3;
    sad.ZestawySADu().OdswiezDane(odzWszystkoSAD | odzVizovoNrSADu | odzP6LiczbaOpakowan | odzP22WartoscZestawu
        | odzWPR1PoleC49 | odzSumyOplatZestawu | odzListaPWDPoleB | odzP46WartStatZestawu);
    int nrZestawu = 0;
    for (TSADZestawSAD& zestaw : sad.ZestawySADuZNum(nrZestawu)) {
        double masa = 0;
        for (const TPoz& pozycja : sad.PozycjeZestawu(nrZestawu))
            masa += pozycja.MasaBruttoPom();
        zestaw.SetP35BruttoZestawu(ZaokraglijDoMiejsc(MiejscaMasy, masa));
    }
    sad.PozycjeSADu().ZerujDanePol({TPoz::nrMasaBruttoPom});
}

void ZapamietajOpcje(TSADUE& sad, const TSADOpcjeSADUzup& opcje) {
    const auto zapisywane = opcje.KlonujObiekt();
    zapisywane->SetNazwaSkrocRej({});
    zapisywane->ZerujDanePolZDefWart();
    sad.PolaDodSADu().WritePoleString(u"OpcjeSADUzup", zapisywane->GetJakoString());
}

}  // namespace

void TSADUzupelniajacy::ZamknijSADUzup(const TSADOpcjeSADUzup& opcje) {
    UstalDaneZgloszenia(sad());
    if (opcje.PosortujWynik()) sad().PosortujPozSADuUzup();
    ZamknijPozycje(sad(), opcje);
    OznaczWspolneWpisy(sad());

    const bool saKontenery = PierwszyTaki(
        sad().Pozycje(), [](TPoz& pozycja) { return pozycja.P31ZnakiINumery().GetMaWartosc(TSADPole31::nrKontenery); });
    sad().SetP19Kontenery(saKontenery ? 1 : 0);
    for (TSADPole2lub8* pole : {&sad().P2Nadawca(), &sad().P8Odbiorca()}) {
        pole->Firmy().ZerujDanePol({TSADFirma2lub8::nrWgFaktur});
        pole->GenerujTrescDoDruku();
    }
    sad().OdswiezObliczenia();
    OdswiezZestawy(sad());
    ZapamietajOpcje(sad(), opcje);
}
