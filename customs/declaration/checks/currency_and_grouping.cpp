// Changing the currency of a declaration and the way its positions are made.
#include "base/model/class_kernel.h"
#include "customs/declaration/checks/options_and_checks.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/grouping/manual_entries.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/parties/box2_8_firms.h"
#include "customs/declaration/parties/declarant.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "customs/declaration/sets/set.h"
#include "services/interfaces/dictionaries.h"
#include "services/interfaces/exchange_rates.h"
#include <cmath>

static bool WybierzWaluteZeSlownika(TSADUE& sad) {
    constexpr int SlownikWalut = 26;
    const TRef<ISlowniki> slowniki = JadroKlas().DajInterfejs<ISlowniki>();
    QString kod = sad.P22WalutaSADu();
    if (!slowniki || !slowniki->DajKodPozycji(SlownikWalut, kod, false, sad.Kontekst().DataDekl())) return false;
    sad.SetP22WalutaSADu(kod);
    return sad.P22KursyWalut().DajDaneKursu(kod);
}

bool TOpcjeISprawdzenia::WybierzWaluteSADu() {
    if (CzyRecznaEdycjaKursow()) return WybierzWaluteZeSlownika(sad());
    const TRef<ISerwisKursowWalut> serwis = JadroKlas().DajInterfejs<ISerwisKursowWalut>();
    TKursWaluty kurs;
    kurs.SetWaluta(sad().P22WalutaSADu());
    if (!serwis || !serwis->WybierzKursWaluty(kurs, sad().Kontekst().DataDekl())) return false;
    sad().P22KursyWalut().DopiszKurs(kurs.Waluta(), kurs.KursWaluty(), kurs.Mnoznik());  // first: it refuses a bad one
    sad().SetP22WalutaSADu(kurs.Waluta());
    return true;
}

// None when it is missing. Unlike a computation, this makes nobody enter rates by hand.
static std::optional<double> ZnanyKurs(TSADUE& sad, const QString& waluta) {
    if (waluta.isEmpty() || waluta == u"PLN") return 1;
    const TSADKursWaluty* kurs = sad.P22KursyWalut().DajDaneKursu(waluta, !CzyRecznaEdycjaKursow());
    return kurs && kurs->KursWalutyWgMnoznika() > 0 ? std::optional(kurs->KursWalutyWgMnoznika()) : std::nullopt;
}

static bool MaWlasnyKurs(TSADUE& sad, const TSADFaktura& faktura) {
    return !faktura.WalutaFaktury().isEmpty() && ZnanyKurs(sad, faktura.WalutaFaktury())
        && ZnanyKurs(sad, sad.P22WalutaSADu());
}

static void PrzeliczTowary(const TSADFaktura& faktura, double kurs) {
    using T = TSADTowarFakt;
    for (T& towar : faktura.Towary())
        for (const int nrPola : {T::nrWartoscTow, T::nrInneKosztyTow, T::nrSurowceWCenie, T::nrMatPowierzTow})
            if (towar.GetMaWartosc(nrPola)) towar.Pisz<TPoleDouble>(nrPola, towar.Czytaj<TPoleDouble>(nrPola) * kurs);
}

static void ZmienWalutyFaktur(
    TSADUE& sad, const std::vector<TSADFaktura*>& faktury, QString& uwagi, double przeliczPoKursie) {
    if (faktury.empty()) return;
    const QString waluta = sad.P22WalutaSADu(), pierwsza = faktury[0]->WalutaFaktury();
    const bool przelicz = przeliczPoKursie != 1;
    const bool rozneWaluty =
        std::ranges::any_of(faktury, [&](const TSADFaktura* faktura) { return faktura->WalutaFaktury() != pierwsza; });

    // One rate cannot serve several currencies. The given one is left to invoices without any, whose values were in the
    // former currency of the declaration.
    std::vector<double> kursy;
    for (const TSADFaktura* faktura : faktury) {
        const QString poprzednia = faktura->WalutaFaktury();
        double kurs = przeliczPoKursie;
        if (przelicz && rozneWaluty && !poprzednia.isEmpty())
            kurs = ZnanyKurs(sad, poprzednia).value_or(0) / ZnanyKurs(sad, waluta).value_or(0);
        if (!std::isfinite(kurs) || kurs <= 0)
            ZglosBladFmt(u"Brak kursu do przeliczenia faktur z %s na %s", {poprzednia, waluta});
        kursy.push_back(kurs);
    }

    for (size_t nr = 0; nr < faktury.size(); ++nr) {
        faktury[nr]->SetWalutaFaktury(waluta);
        if (przelicz) PrzeliczTowary(*faktury[nr], kursy[nr]);
        for (TSADTowarFakt& towar : faktury[nr]->Towary())
            towar.SetBylyZmiany(true);  // grouping refreshes only the positions of such goods
    }
    const QString koncowka = sad.FakturySADu().IleFaktur() == 1 ? u"y"_s : QString();
    uwagi += u'\r' + Format(u"- zmieniono walutę faktur%s SAD-u z %s na %s,\r", {koncowka, pierwsza, waluta});
    uwagi += przelicz ? u"  wartości zostały przeliczone"_s : u"  wartości nie zostały przeliczone."_s;
    if (przelicz && !sad.Kontekst().GrupujRecznie()) sad.PogrupujWgFaktur();
}

void TOpcjeISprawdzenia::SkorygujWalutyFaktur(QString& uwagi, double przeliczPoKursie, bool pominZKursem) {
    if (sad().Kontekst().JestTypu(u"F") && !LubPusty(sad().Kontekst().OpcjeObliczenLubNic()).KalkulujZabezp()) return;
    std::vector<TSADFaktura*> faktury;
    for (TSADFaktura& faktura : sad().FakturySADu())
        if (faktura.WalutaFaktury() != sad().P22WalutaSADu() && !(pominZKursem && MaWlasnyKurs(sad(), faktura)))
            faktury.push_back(&faktura);
    ZmienWalutyFaktur(sad(), faktury, uwagi, przeliczPoKursie);
    if (sad().Kontekst().GrupujRecznie()) return;
    // Their values are in the former currency of the declaration.
    for (TSADPozycjaSADu& pozycja : sad().Pozycje())
        if (!TowaryWPozycji(pozycja).ListaPusta()) pozycja.OdswiezWartoscWgFaktur();
}

// What has come from the invoices becomes the user's to edit.
static void OdlaczOdFaktur(TSADUE& sad) {
    sad.P2Nadawca().Firmy().ZerujDanePol({TSADFirma2lub8::nrWgFaktur});
    sad.P8Odbiorca().Firmy().ZerujDanePol({TSADFirma2lub8::nrWgFaktur});
    for (TSADPozycjaSADu& pozycja : sad.Pozycje()) {
        TSADPole31& pole31 = pozycja.P31ZnakiINumery();
        pole31.IlosciTow().ZerujDanePol({TSADIloscTow::nrWgFaktur});
        pole31.Opakowania().ZerujDanePol({TSADOpakowanie::nrWgFaktur});
        pole31.Kontenery().ZerujDanePol({TSADKontener::nrWgFaktur});
        pole31.Wagony().ZerujDanePol({TSADWagon::nrWgFaktur});
        TSADPole44& pole44 = pozycja.P44DodInfo();
        pole44.DokumWymag().ZerujDanePol({TSADDokumPola44::nrWgFaktur});
        pole44.DokumWymagWPT().ZerujDanePol({TSADDokWymagWPT::nrWgFaktur});
        // Only splits with a share here become the user's. One without any has lost its goods: as the user's it would
        // be split again, over the positions.
        for (const TSADKorekta& korekta : pole44.KorektyZrodlowe())
            if (TSADRozbicie* rozbicie = korekta.KorektaZbiorcza())
                rozbicie->SetMaWartosc(TSADRozbicie::nrKorWgFakt, false);
        pole44.KorektyZrodlowe().ZerujDanePol({TSADKorekta::nrKorWgFakt});
        pole44.KorektyZrodlowe().PosortujKorekty();  // the mark is one of their keys
        pozycja.P40DokumPoprz().DokumPoprz().ZerujDanePol({TSADDokumPoprz::nrJestWgFaktur});
        pozycja.P40DokumPoprz().DokumPoprzWPT().ZerujDanePol({TSADDokumPoprzWPT::nrWgFakturWPT});
    }
    sad.KorektyZbiorcze().PosortujKorekty();
}

void TOpcjeISprawdzenia::ZmienTypGrupowania(bool reczne, QString& uwagi) {
    const bool byloReczne = sad().Kontekst().GrupujRecznie();
    if (!reczne && byloReczne) OddajWpisyFakturom(sad());
    sad().P1Kontekst().SetGrupujRecznie(reczne);
    if (reczne) {
        if (!byloReczne) ZapamietajKorektyTowarow(sad());
        if (sad().IlePozycjiSADu() == 0) sad().PozycjeSADu().Dodaj();
        return OdlaczOdFaktur(sad());
    }
    sad().OpcjeGrupowania().EdytujDane();
    SkorygujWalutyFaktur(uwagi, 1, true);
    sad().PogrupujWgFaktur(true);
}

// What comes from invoices in other currencies follows the rates.
static void OdswiezWgKursow(TSADUE& sad) {
    if (sad.OdswiezRozbiciaNaFakt()) sad.PogrupujWgFaktur();
    const auto obcy = [waluta = sad.P22WalutaSADu()](const TSADTowarFakt& towar) {
        return LubPusty(towar.FakturaTow()).WalutaTowarow() != waluta;
    };
    for (TSADPozycjaSADu& pozycja : sad.Pozycje())
        if (PierwszyTaki(TowaryWPozycji(pozycja), obcy)) pozycja.OdswiezWartoscWgFaktur();
    sad.ZestawySADu().OdswiezDane(odzP22WartoscZestawu);
}

void TOpcjeISprawdzenia::OdswiezObliczenia() {
    if (!sad().Kontekst().GrupujRecznie()) OdswiezWgKursow(sad());
    sad().PozycjeSADu().OdswiezKorektyPol44(&sad().P22KursyWalut());
    sad().PozycjeSADu().OdswiezOpisyPol44();
    sad().PozycjeSADu().OdswiezWartStatPol46();
}

void TOpcjeISprawdzenia::OdswiezNumeryEORI() {
    sad().P2Nadawca().GenerujTrescDoDruku();
    sad().P8Odbiorca().GenerujTrescDoDruku();
    sad().P14ZglaszPrzedst().GenerujTrescDoDruku(sad().Kontekst().DoECS());
}
