#include "customs/declaration/positions/position_values.h"
#include "base/text/numbers.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/rules/common_rules.h"
#include "services/access.h"
#include "services/interfaces/tariff.h"

namespace {

const TSADListaKorekt& KorektyDoDruku(const TPoz& pozycja) {
    return LubPusty(LubPusty(pozycja.P44DodInfoLubNic()).KorektyDoDrukuLubNic());
}

const TSADListaKorekt& KorektyZrodlowe(const TPoz& pozycja) {
    return LubPusty(LubPusty(pozycja.P44DodInfoLubNic()).KorektyZrodloweLubNic());
}

const TSADKorekta* DrukowaneSurowce(const TPoz& pozycja) {
    return PierwszyTaki(
        KorektyDoDruku(pozycja), [](const TSADKorekta& korekta) { return korekta.KodKorekty() == u"080B"; });
}

double SumaWWalucieSADu(const TPoz& pozycja, const QString& kod) {
    return KorektyZrodlowe(pozycja).DajSumeWWalSADu(kod).value_or(0);
}

// In the currency of the basis.
double WartoscStandardowa(const TPoz& pozycja) {
    return ZaokraglijDoGroszy(pozycja.P38MasaNetto() / 100 * LubPusty(pozycja.PodstawaObliczenLubNic()).KwotaZa100kg());
}

// The functions below answer nothing when a rate is missing.

std::optional<double> WartoscStandardowaPLN(const TPoz& pozycja) {
    TSADUE* sad = pozycja.DajSAD();
    const QString waluta = LubPusty(pozycja.PodstawaObliczenLubNic()).KodWaluty();
    if (!sad || waluta.isEmpty()) return {};
    if (waluta == u"PLN") return WartoscStandardowa(pozycja);
    const TSADKursWaluty* kurs = sad->P22KursyWalut().DajDaneKursu(waluta == u"EUC" ? u"EUR"_s : waluta);
    if (!kurs || !(kurs->KursWalutyWgMnoznika() > 0)) return {};
    return WartoscStandardowa(pozycja) * kurs->KursWalutyWgMnoznika();
}

std::optional<double> WartoscH7(TPoz& pozycja, TSADUE& sad) {
    double kurs = 0;
    if (!pozycja.P44DodInfo().OdswiezWartosciH7() || !sad.DajKursSADu(kurs)) return {};
    const TSADWartosciH7& h7 = LubPusty(pozycja.P44DodInfo().WartosciH7LubNic());
    double kursTransportu = 0;
    if (h7.GetMaWartosc(TSADWartosciH7::nrKosztyTransportu)
        && !sad.P22KursyWalut().DajKursWaluty(kursTransportu, h7.WalutaKosztTransp()))
        return {};
    return pozycja.DajWartoscZInneKosztyH7() * kurs + h7.KosztyTransportu() * kursTransportu;
}

std::optional<double> WartoscTransakcyjna(const TPoz& pozycja, TSADUE& sad) {
    double kurs = 0;
    if (!sad.DajKursSADu(kurs)) return {};
    double wartosc = kurs * ZaokraglijDoGroszy(pozycja.P42WartoscPozycji());
    if (pozycja.WyliczanieWgB05(sad.P37ProceduraCz1())) {
        if (!KorektyZrodlowe(pozycja).DajSumeWPLN(u"080B"_s)) return {};
        wartosc = kurs * ZaokraglijDoGroszy(pozycja.WartoscP42DoDruku()) + pozycja.WartoscSurowcowWCenie();
    }
    if (!sad.Kontekst().JestTypu(u"G")) {
        double korekty = 0;
        // When a rate is missing, nothing is printed of any correction. That must not pass for having none.
        if (KorektyDoDruku(pozycja).ListaPusta() && !KorektyZrodlowe(pozycja).ListaPusta()
            && !TSADListaKorekt().TworzKorektyDoDruku(KorektyZrodlowe(pozycja), &sad.P22KursyWalut()))
            return {};
        if (!KorektyDoDruku(pozycja).DajSumeKorektPLN(korekty, &sad.P22KursyWalut(), false)) return {};
        wartosc += korekty;
    }
    if (sad.DoliczajMatPowierz()) {
        const auto zKorekt = KorektyZrodlowe(pozycja).DajSumeMatPowPLN();
        if (!zKorekt) return {};
        wartosc += kurs * pozycja.P47MatPowierzone() + *zKorekt;
    }
    return wartosc + pozycja.Wartosc080BPozaCena();
}

void DodajDoPola(TPoz& pozycja, int nrPola, double kwota) {
    pozycja.Pisz<TPoleDouble>(nrPola, pozycja.Czytaj<TPoleDouble>(nrPola) + kwota);
}

// Adds the printed corrections to the fields that they belong to. Answers by how much the customs value differs from
// the statistical one.
double RozdzielKorekty(TPoz& pozycja) {
    double roznica = 0;
    for (const TSADKorekta& korekta : KorektyDoDruku(pozycja)) {
        const double kwota = korekta.WartKorekty();
        if (korekta.KorektaBanderol()) DodajDoPola(pozycja, TPoz::nrP47WartBanderol, kwota);
        if (korekta.KorektaDoAkc()) DodajDoPola(pozycja, TPoz::nrP47DoliczDoAkc, kwota);
        if (korekta.KorektaDoVAT()) DodajDoPola(pozycja, TPoz::nrP47DoliczDoVAT, kwota);
        if (JestKodKorektySurowcow(korekta.KodKorekty())) DodajDoPola(pozycja, TPoz::nrP47SurowcePozaCena, kwota);
        if (korekta.KodKorekty() == u"1STW") roznica -= kwota;
        if (korekta.KodKorekty() == u"2STW") roznica += kwota;
    }
    if (const double pozaCena = pozycja.Wartosc080BPozaCena(); pozaCena != 0)
        DodajDoPola(pozycja, TPoz::nrP47SurowcePozaCena, pozaCena);
    return pozycja.WyliczenieWgWartStd() ? 0 : roznica;
}

void ZerujWartosci(TPoz& pozycja) {
    pozycja.ZerujDanePol({TPoz::nrP46WartStatystyczna, TPoz::nrP47WartCelna, TPoz::nrP47DoliczDoVAT,
        TPoz::nrP47DoliczDoAkc, TPoz::nrP47WartBanderol, TPoz::nrP47SurowcePozaCena});
}

void UstawWartStat(TPoz& pozycja, double wartosc) {
    pozycja.SetP46WartStatystyczna(std::max(1.0, ZaokraglijDoCalych(wartosc)));
}

}  // namespace

// ---- Values

bool TWartosciPozycji::WyliczenieWgWartStd() const {
    return LubPusty(pozycja().PodstawaObliczenLubNic()).TypPodstawyObl() != 0;
}

bool TWartosciPozycji::CenaBezKursu() const {
    TSADUE* sad = pozycja().DajSAD();
    if (!sad || pozycja().GetMaWartosc(TPoz::nrP42WartoscPozycji)) return false;
    const auto maKurs = [sad](const QString& waluta) {
        const TSADKursWaluty* kurs = sad->P22KursyWalut().DajDaneKursu(waluta, false);
        return waluta.isEmpty() || waluta == u"PLN" || (kurs && kurs->KursWalutyWgMnoznika() > 0);
    };
    return PierwszyTaki(TowaryWPozycji(pozycja()), [&](const TSADTowarFakt& towar) {
        return towar.GetMaWartosc(TSADTowarFakt::nrWartoscTow)
            && !(maKurs(sad->P22WalutaSADu()) && maKurs(LubPusty(towar.FakturaTow()).WalutaTowarow()));
    });
}

double TWartosciPozycji::DajKwoteWartStd() const {
    return WartoscStandardowa(pozycja()) * LubPusty(pozycja().PodstawaObliczenLubNic()).KursWaluty();
}

double TWartosciPozycji::DajKwoteWartStdP46() const { return WartoscStandardowaPLN(pozycja()).value_or(0); }

double TWartosciPozycji::DajWartoscCelna() const {
    return std::max(0.0, WyliczenieWgWartStd() ? DajKwoteWartStd() : pozycja().P47WartCelna());
}

double TWartosciPozycji::WartoscSurowcowWCenie(TDateTime) const {
    if (pozycja().Kor080BPozaCena() || !DrukowaneSurowce(pozycja())) return 0;
    return KorektyZrodlowe(pozycja()).DajSumeWPLN(u"080B"_s).value_or(0);
}

double TWartosciPozycji::Wartosc080BWCenie(TDateTime) const {
    return pozycja().Kor080BPozaCena() ? 0 : LubPusty(DrukowaneSurowce(pozycja())).WartKorekty();
}

double TWartosciPozycji::Wartosc080BPozaCena(TDateTime) const {
    return pozycja().Kor080BPozaCena() ? LubPusty(DrukowaneSurowce(pozycja())).WartKorekty() : 0;
}

double TWartosciPozycji::WyliczWartoscTowB05() const {
    const double cena = pozycja().P42WartoscPozycji();
    return pozycja().Kor080BPozaCena() ? cena : ZaokraglijDoGroszy(cena - SumaWWalucieSADu(pozycja(), u"080B"_s));
}

double TWartosciPozycji::WartoscP42DoDruku() const {
    const TPoz& poz = pozycja();
    if (WyliczenieWgWartStd()) {
        const double kurs = poz.PodstawaObliczenLubNic()->KursWaluty();
        return kurs == 0 ? 0 : ZaokraglijDoGroszy(DajPodstaweDoObliczen(false) / kurs);
    }
    const QString procedura = LubPusty(poz.DajSAD()).P37ProceduraCz1();
    if (procedura == u"51" && poz.P37ProceduraCz2() == u"21") {
        double surowce = SumaWWalucieSADu(poz, u"080B"_s);
        if (surowce == 0) surowce = SumaWWalucieSADu(poz, u"025W"_s);
        return ZaokraglijDoGroszy(surowce - SumaWWalucieSADu(poz, u"QV0"_s));
    }
    return WyliczanieWgB05(procedura) ? WyliczWartoscTowB05() : poz.P42WartoscPozycji();
}

double TWartosciPozycji::DajWartoscZInneKosztyH7() const {
    const TSADWartosciH7& h7 = LubPusty(LubPusty(pozycja().P44DodInfoLubNic()).WartosciH7LubNic());
    return ZaokraglijDoGroszy(pozycja().P42WartoscPozycji() + h7.InneKosztyWWalSAD());
}

// ---- Bases

bool TWartosciPozycji::PodstawyZnane() const {
    return pozycja().GetMaWartosc(TPoz::nrP47WartCelna)
        && (!WyliczenieWgWartStd() || pozycja().PodstawaObliczenLubNic()->KursWaluty() > 0);
}

double TWartosciPozycji::DajPodstaweDoObliczen(bool vatLubAkc, TDateTime dataObliczen) const {
    const TPoz& poz = pozycja();
    const double wartosc = DajWartoscCelna();
    const int sposob = poz.P37JakLiczycPoUszlBier();
    const TSADUE* sad = poz.DajSAD();
    if (!sad || (sposob != jlBezSurowcow && (sposob == jlZwyczajnie || !vatLubAkc))) return wartosc;

    const bool b05 = WyliczanieWgB05(sad->P37ProceduraCz1());
    if (!b05 && WyliczanieWgB02B03(sad->P37ProceduraCz1()))
        return poz.NaprGwarBezTow() ? 0 : ZaokraglijDoCalych(wartosc);
    const double surowce = poz.P47SurowcePozaCena() + WartoscSurowcowWCenie(dataObliczen);
    return std::max(0.0, (b05 || sad->Kontekst().DoAIS() ? wartosc : ZaokraglijDoCalych(wartosc)) - surowce);
}

double TWartosciPozycji::DajPodstaweCla(TDateTime dataObliczen) const {
    return ZaokraglijDoCalych(DajPodstaweDoObliczen(false, dataObliczen));
}

double TWartosciPozycji::DajPodstaweAkcyzy(double cla, TDateTime dataObliczen) const {
    if (dataObliczen.Dni == 0) dataObliczen = DajDateObiektu(pozycja());
    return ZaokraglijDoCalych(ZaokraglijDoCalych(DajPodstaweDoObliczen(true, dataObliczen))
        + ZaokraglijDoPelnychZlotych(dataObliczen, cla) + pozycja().P47DoliczDoAkc());
}

double TWartosciPozycji::DajPodstaweVAT(double cla, double akcyza, TDateTime dataObliczen) const {
    if (dataObliczen.Dni == 0) dataObliczen = DajDateObiektu(pozycja());
    return ZaokraglijDoCalych(ZaokraglijDoCalych(DajPodstaweDoObliczen(true, dataObliczen))
        + ZaokraglijDoPelnychZlotych(dataObliczen, cla) + ZaokraglijDoPelnychZlotych(dataObliczen, akcyza)
        + pozycja().P47DoliczDoVAT());
}

// ---- Computing

void TWartosciPozycji::OdswiezWartStat(bool pominOdswiezSumOplat, int kontekst) {
    const TSADUE* sad = pozycja().DajSAD();
    if (!sad) return;
    if (sad->JakWypelnic(46) == NieWypelniac) return ZerujWartosci(pozycja());
    WyliczWartosciPozycji();
    SkorygujOplaty(kontekst, nullptr, nullptr, false, pominOdswiezSumOplat);
}

bool TWartosciPozycji::WyliczWartosciPozycji(bool pominTaryfe) {
    TPoz& poz = pozycja();
    TSADUE* sad = poz.DajSAD();
    if (!sad) return false;
    ZerujWartosci(poz);
    if (!WyliczenieWgWartStd() && CenaBezKursu()) return false;
    if (sad->Kontekst().SADImportowyH7()) {
        const auto wartosc = WartoscH7(poz, *sad);
        if (!wartosc) return false;
        poz.SetP47WartCelna(ZaokraglijDoCalych(*wartosc));
        UstawWartStat(poz, *wartosc);
        return true;
    }

    poz.P44DodInfo().SetMaWartosc(TSADPole44::nrWartosciH7, false);
    const bool standardowa = WyliczenieWgWartStd();
    if (standardowa && !pominTaryfe)
        if (const auto taryfa = TQVDostep::Daj<ITaryfaUESAD>()) poz.WyznaczTypPodstawyZTaryfy(*taryfa);
    const auto wartosc = standardowa ? WartoscStandardowaPLN(poz) : WartoscTransakcyjna(poz, *sad);
    if (!wartosc) return false;
    poz.SetP47WartCelna(*wartosc + RozdzielKorekty(poz));
    UstawWartStat(poz,
        WyliczanieWgB05(sad->P37ProceduraCz1()) ? DajPodstaweCla() + Wartosc080BWCenie() + Wartosc080BPozaCena()
                                                : *wartosc);
    return true;
}
