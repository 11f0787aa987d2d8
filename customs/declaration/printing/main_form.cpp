#include "customs/declaration/printing/main_form.h"
#include "customs/declaration/printing/box_request.h"
#include "customs/declaration/printing/description_generator.h"

constexpr int PoleOpisuTowaruSADu = 31;

QString TDrukSADu::DaneDrukuPola(int nrPozSADu, int nrPola, int nrPodpola, QChar znakPola, bool naEkran) {
    return TWydrukSADu(sad()).DaneDrukuPola(nrPozSADu, nrPola, nrPodpola, znakPola, naEkran);
}

QString TDrukSADu::DaneDrukuSAD(int nrZestawu, int nrDokum, int nrPola, int podpole, QChar znakPola, bool naEkran) {
    return TWydrukSADu(sad()).DaneDrukuSAD(nrZestawu, nrDokum, nrPola, podpole, znakPola, naEkran);
}

QString TDrukSADu::DaneDrukuPolaWide(int nrPozSADu, int nrPola, int nrPodpola, QChar) const {
    if (nrPola != PoleOpisuTowaruSADu) return {};
    const TSADPole31& pole31 = LubPusty(LubPusty(sad().Pozycje()[nrPozSADu - 1]).P31ZnakiINumeryLubNic());
    return PrzytnijZPrawej(pole31.GetLiniaPolaWide(TSADPole31::nrOpisObcyDoDruku, nrPodpola));
}

// ---- A whole print

template<class TKlucz, class TRegula>
static bool PytajRaz(int nrPola, std::map<TKlucz, bool>& odpowiedzi, const TKlucz& klucz, TRegula regula) {
    const bool zalezyOdPozycji = nrPola == 2 || nrPola == 47;
    if (!zalezyOdPozycji) return regula();
    const auto znana = odpowiedzi.find(klucz);
    return znana != odpowiedzi.end() ? znana->second : odpowiedzi.emplace(klucz, regula()).first->second;
}

bool TWydrukSADu::Wypelniane(int nrPola, int czesc, QChar kolumna) {
    return PytajRaz(nrPola, FWypelniane, {nrPola, czesc, kolumna},
        [&] { return FSAD.JakWypelnic(nrPola, czesc, kolumna) != NieWypelniac; });
}

bool TWydrukSADu::BezDruku(int nrPola) {
    return PytajRaz(nrPola, FBezDruku, nrPola, [&] { return FSAD.EdycjaPolaBezDruku(nrPola); });
}

static TPolaDruku TabelaPola(int nrPola) {
    if (nrPola <= 30 || (nrPola >= 48 && nrPola <= 54)) return PolaNaglowkaSADu();
    return nrPola < 80 ? PolaPozycjiSADu() : PolaUrzedoweSADu();
}

QString TWydrukSADu::DaneDrukuPola(int nrPozSADu, int nrPola, int nrPodpola, QChar znakPola, bool naEkran) {
    constexpr int PoleStrony = 98;  // the party for whom the declaration is made
    if (nrPola == PoleStrony) nrPola = FSAD.Kontekst().SADTypuImport() ? 8 : 2;
    const TPytanieOPole pytanie(*this, nrPozSADu, nrPola, nrPodpola, znakPola, naEkran);
    const bool zawsze =
        naEkran || nrPola == NrPolaD || ((nrPola == 15 || nrPola == 17) && pytanie.Kontekst.DrukujNazKraj());
    if (!zawsze && !Wypelniane(nrPola, nrPodpola, pytanie.Litera)) return {};
    return PrzytnijZPrawej(TekstPolaDruku(TabelaPola(nrPola), pytanie));
}

QString TWydrukSADu::DaneDrukuSAD(int nrZestawu, int nrDokum, int nrPola, int podpole, QChar znakPola, bool naEkran) {
    constexpr int KolumnNaArkuszu = 3, IleKrzyzykow = 17;
    const int pole = nrPola % MnoznikKolumny;
    if (const int pozycja = PozycjaNaArkuszu(FSAD, nrZestawu, nrDokum, nrPola / MnoznikKolumny, KolumnNaArkuszu))
        return DaneDrukuPola(pozycja, pole, podpole, znakPola, naEkran);
    if (pole != PoleOpisuTowaruSADu || FSAD.IlePozycjiSADu() == 0) return {};
    return TekstGdy(LiczbaWTablicy(podpole, {1, 3, 5, 7, 9}), u"  "_s) + Krzyzyki(IleKrzyzykow);
}
