#include "customs/declaration/fees/box47_fees.h"
#include "base/text/numbers.h"
#include "base/text/text_changes.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/context/context_records.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/fees/fee_order.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/rules/common_rules.h"
#include "services/access.h"
#include "services/interfaces/tariff.h"

KLASA_DEF(TSADOplataPola47);
const TKlasa* TSADListaOplatPola47::KlasaElementow() const { return &TElement::KlasaStat(); }
KLASA_DEF(TSADListaOplatPola47, WLASCIWOSC(IleOplat));
KLASA_DEF(TSADSrodekTar);
KLASA_DEF(TSADKompWyrStawki);
LISTA_DEF(TSADListaKompWyrStawki);

using TOplata = TSADOplataPola47;

bool TSADOplataPola47::TypDoPodstVAT(QStringView typ) {
    return TekstWTablicy(typ, {u"A30", u"A35", u"A40", u"A45", u"D00", u"D10"});
}

void TSADOplataPola47::WpiszPodstawe(const TSADPozycjaSADu& pozycja, double podstawa) {
    if (pozycja.PodstawyZnane()) return SetPodstawa(podstawa);
    SetMaWartosc(nrPodstawa, false);
    if (GetMaWartosc(nrStawka)) ZerujDanePol({nrKwota, nrKwotaSur});
}

bool TSADOplataPola47::WyliczKwote(TDateTime dataObliczen) {
    if (!GetMaWartosc(nrStawka) || !GetMaWartosc(nrPodstawa)) return false;
    SetKwota(ZaokraglijDoPelnychZlotych(dataObliczen, Stawka() * Podstawa() * 0.01));
    return true;
}

bool TSADOplataPola47::BrakKwoty() const {
    return !GetMaWartosc(nrKwota) && !Automatycznie() && PolaMajaWartosc({nrStawka, nrKwotaSur}, kpdKtorekolwiek);
}

void TSADOplataPola47::OdejmijCloZaSurowce(double& cloZaSurowce, TDateTime dataObliczen) {
    if (cloZaSurowce == 0) return;
    const double roznica = Kwota() - cloZaSurowce;
    SetKwota(roznica < 0 ? 0 : ZaokraglijDoPelnychZlotych(dataObliczen, roznica));
    cloZaSurowce = std::max(0.0, -roznica);
    if (Stawka() != 0) SetUkryjStawke(true);
}

void TSADListaOplatPola47::PosortujOplaty() {
    // Equal lines keep their places: the duty on raw materials is taken off in the order of the lines.
    std::ranges::stable_sort(FObiekty, [](const TObiektBazowy* jedna, const TObiektBazowy* druga) {
        const auto &a = static_cast<const TOplata&>(*jedna), &b = static_cast<const TOplata&>(*druga);
        if (const int wynik = PorownajOplatyWgRodzaju(a.Typ(), b.Typ())) return wynik < 0;
        if (a.Stawka() != b.Stawka()) return a.Stawka() < b.Stawka();
        return PorownajTeksty(a.MP(), b.MP()) < 0;
    });
}

// ---- The sums that enter later bases

static bool MetodaSieLiczy(const TOplata& oplata, bool pominTypuM) {
    return ZnakWTablicy(oplata.MP(), pominTypuM ? QStringView(u"ADFGHJRE") : QStringView(u"ADFGHJLMRE"));
}

// What is left of the duty on raw materials gets no value once a line took an unknown part of it.
static void SkorygujClo(TOplata& oplata, const TSADPozycjaSADu& pozycja, bool dodatkowe,
    std::optional<double>& cloZaSurowce, TDateTime data) {
    const bool odejmowac = pozycja.P37JakLiczycPoUszlBier() == jlBezClaZaSurowce;
    oplata.SetMaWartosc(TOplata::nrUkryjStawke, false);
    if (!dodatkowe) {
        if (!pozycja.PrzywozPoWywozie205UKC()) oplata.WpiszPodstawe(pozycja, pozycja.DajPodstaweCla(data));
        if (oplata.WyliczKwote(data)) oplata.SetKwotaSur(oplata.Kwota());
    }
    if (!odejmowac) return;
    if (dodatkowe || !oplata.GetMaWartosc(TOplata::nrStawka)) {
        // An amount that was typed in has not been put aside yet, and must not be lost.
        if (!oplata.GetMaWartosc(TOplata::nrKwotaSur))
            oplata.PrzepiszDane(oplata, {TOplata::nrKwota}, {TOplata::nrKwotaSur});
        oplata.PrzepiszDane(oplata, {TOplata::nrKwotaSur}, {TOplata::nrKwota});
    }
    if (cloZaSurowce == 0) return;
    if (oplata.BrakKwoty()) cloZaSurowce.reset();
    if (!cloZaSurowce)
        oplata.SetMaWartosc(TOplata::nrKwota, false);
    else if (oplata.GetMaWartosc(TOplata::nrKwota))
        oplata.OdejmijCloZaSurowce(*cloZaSurowce, data);
}

bool TSADListaOplatPola47::SaOplatyCla(
    const TSADPozycjaSADu& pozSADu, double& suma, bool koryguj, bool pominTypuM, TDateTime dataObliczen) {
    if (dataObliczen.Dni == 0) dataObliczen = DajDateObiektu(pozSADu);
    suma = 0;
    bool jestClo = false;
    std::optional cloZaSurowce = pozSADu.P47CloZaSurowce();
    for (TOplata& oplata : *this) {
        const QString typ = oplata.Typ();
        const bool clo = JestKodCla(typ);
        jestClo |= clo;
        if (TOplata::TypDoPodstVAT(typ) && oplata.GetMaWartosc(TOplata::nrDoPodstVAT)) {
            if (oplata.DoPodstVAT()) suma += oplata.Kwota();
        } else if (clo || JestKodClaDodatkowego(typ)) {
            if (koryguj && !oplata.Automatycznie()) SkorygujClo(oplata, pozSADu, !clo, cloZaSurowce, dataObliczen);
            if (MetodaSieLiczy(oplata, pominTypuM)) suma += oplata.Kwota();
        }
    }
    return jestClo;
}

bool TSADListaOplatPola47::SaOplatyAkcyzy(
    const TSADPozycjaSADu& pozSADu, double& suma, bool koryguj, double cla, bool pominTypuM, TDateTime dataObliczen) {
    if (dataObliczen.Dni == 0) dataObliczen = DajDateObiektu(pozSADu);
    const TSADUE& sad = LubPusty(pozSADu.DajSAD());
    double banderole = pozSADu.P47WartBanderol();  // what no line has taken off yet
    suma = 0;
    bool jestAkcyza = false;
    for (TOplata& oplata : *this) {
        if (oplata.Typ() != u"1A1") continue;
        jestAkcyza = true;
        const bool wchodziDoSumy = (MetodaSieLiczy(oplata, pominTypuM) && sad.P37ProceduraCz1() != u"45")
            || LubPusty(sad.Kontekst().OpcjeObliczenLubNic()).DoliczAkcDoVAT();
        // Excise stamps are prepaid: the lines show the rest, and the base of VAT takes the whole.
        double calosc = oplata.Kwota();
        if (oplata.Automatycznie()) {
            calosc += pozSADu.P47WartBanderol();
        } else if (!oplata.GetMaWartosc(TOplata::nrStawka)) {
            oplata.SetMaWartosc(TOplata::nrPodstawa, false);
            if (wchodziDoSumy) calosc += std::exchange(banderole, 0);
        } else {
            if (koryguj && !pozSADu.PrzywozPoWywozie205UKC())
                oplata.WpiszPodstawe(pozSADu, pozSADu.DajPodstaweAkcyzy(cla, dataObliczen));
            const bool wyliczona = koryguj && oplata.WyliczKwote(dataObliczen);
            calosc = oplata.Kwota();
            // The stamps are already off an amount that was not computed anew.
            if (wyliczona) {
                oplata.SetKwota(ZaokraglijDoPelnychZlotych(dataObliczen, std::max(0.0, calosc - banderole)));
                banderole = std::max(0.0, banderole - calosc);
            }
        }
        if (wchodziDoSumy) suma += calosc;
    }
    return jestAkcyza;
}

void TSADListaOplatPola47::PrzeniesKwotySur(bool doPolaKwota) {
    for (TOplata& oplata : *this) {
        if (RodzajOplatyWgKodu(oplata.Typ()) != toClo) continue;
        if (doPolaKwota)
            oplata.PrzepiszDane(oplata, {TOplata::nrKwotaSur}, {TOplata::nrKwota}, tkpGdyZrodloNiepuste);
        else
            oplata.PrzepiszDane(oplata, {TOplata::nrKwota}, {TOplata::nrKwotaSur});
    }
}

// ---- Amounts

static bool WchodziDoRazem(const TOplata& oplata) { return !TekstWTablicy(oplata.MP(), {u"", u"Z"}); }

bool TSADListaOplatPola47::ZnaneKwoty() const {
    return !PierwszyTaki(*this, [](const TOplata& oplata) { return oplata.BrakKwoty() && WchodziDoRazem(oplata); });
}

double TSADListaOplatPola47::SumaOplat() const { return SumaOplatExt({}, true); }

double TSADListaOplatPola47::SumaOplatExt(TTeksty ignTypOpl, bool rowniezOplL) const {
    double suma = 0;
    for (const TOplata& oplata : *this) {
        if (WchodziDoRazem(oplata) && (rowniezOplL || oplata.MP() != u"L") && !TekstWTablicy(oplata.Typ(), ignTypOpl))
            suma += oplata.Kwota();
    }
    return suma;
}

double TSADListaOplatPola47::DajKwoteDlaTypu(QStringView typ) const {
    double suma = 0;
    for (const TOplata& oplata : *this)
        if (oplata.Typ() == typ) suma += oplata.Kwota();
    return suma;
}

double TSADListaOplatPola47::DajPodstaweDlaTypu(QStringView typ) const {
    return LubPusty((*this)[JestOplata(typ).Gdzie]).Podstawa();
}

bool TSADListaOplatPola47::DajStawkeDlaTypu(QStringView typ, double& stawka, bool& stawkaSpecyficzna) const {
    const TOplata* oplata = (*this)[JestOplata(typ).Gdzie];
    stawka = LubPusty(oplata).Stawka();
    stawkaSpecyficzna = oplata && !oplata->GetMaWartosc(TOplata::nrStawka);
    return oplata;
}

// ---- Searching

TZnalezione TSADListaOplatPola47::JestOplata(QStringView typ) const {
    for (int nr = 0; nr < IleOplat(); ++nr)
        if ((*this)[nr]->Typ() == typ) return {true, nr};
    return {};
}

bool TSADListaOplatPola47::JestOplata(QStringView typ, QStringView mp) const { return !ZadnaMPWsrod({typ}, {mp}); }
bool TSADListaOplatPola47::JestOplata(QStringView typ, TTeksty mp) const { return !ZadnaMPWsrod({typ}, mp); }

bool TSADListaOplatPola47::SaPodwojneOplaty() const {
    return SaDuplikaty({TOplata::nrTyp, TOplata::nrStawka}, rlRozmLiterWazny).Jest;
}

bool TSADListaOplatPola47::WszystkieMPWsrod(TTeksty metPlatnosci) const {
    return !PierwszyTaki(*this, [&](const TOplata& oplata) { return !TekstWTablicy(oplata.MP(), metPlatnosci); });
}

bool TSADListaOplatPola47::WszystkieMPWsrod(TTeksty typyOplat, TTeksty metPlatnosci) const {
    return !PierwszyTaki(*this, [&](const TOplata& oplata) {
        return TekstWTablicy(oplata.Typ(), typyOplat) && !TekstWTablicy(oplata.MP(), metPlatnosci);
    });
}

bool TSADListaOplatPola47::ZadnaMPWsrod(TTeksty typyOplat, TTeksty metPlatnosci) const {
    return !PierwszyTaki(*this, [&](const TOplata& oplata) {
        return TekstWTablicy(oplata.Typ(), typyOplat) && TekstWTablicy(oplata.MP(), metPlatnosci);
    });
}

bool TSADListaOplatPola47::SaRozneMP(TTeksty typyOplat) const {
    QString pierwsza;
    for (const TOplata& oplata : *this) {
        if (!TekstWTablicy(oplata.Typ(), typyOplat)) continue;
        if (pierwsza.isEmpty()) pierwsza = oplata.MP();
        if (oplata.MP() != pierwsza) return true;
    }
    return false;
}

// ---- Texts from the host

void TSADListaOplatPola47::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    constexpr int slownikTypowOplat = 14;
    WczytajBrakujaceOpisyDla(*this, slownikTypowOplat, TOplata::nrTyp, TOplata::nrOpisTypu, sad);
}

void TSADListaOplatPola47::WyznaczWyrazenia() {
    const auto taryfa = TQVDostep::Daj<ITaryfaUE>();
    if (!taryfa) return;
    const auto* pozycja = DajRodzica<TSADPozycjaSADu>();
    const TDateTime data = pozycja ? pozycja->DajDateDoObliczen() : Now().Data();
    for (TOplata& oplata : *this) {
        const TPoleInt64List& srodki = LubPusty(oplata.OIDySrodkowI3LubNic());
        const TPoleIntList& numery = LubPusty(oplata.NrWyrDlaOIDI3LubNic());
        QString wyrazenie;
        for (int nr = 0; nr < srodki.Rozmiar(); ++nr) {
            QString tekst;
            if (!taryfa->DajTekstWyrazenia(srodki[nr], nr < numery.Rozmiar() ? numery[nr] : -1, data, tekst))
                tekst = u"?"_s;
            wyrazenie = PolaczZSeparatorem(wyrazenie, tekst, u"; ");
        }
        oplata.SetWyrazenie(wyrazenie);
    }
}
