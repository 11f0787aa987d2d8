/*
 * Recalculates the payments of each set from the fees of its positions and sums them up for the
 * declaration. Amounts not yet paid are cleared and added up again, while paid ones are kept.
 * OdswiezPlatnosci compares each set with a copy taken beforehand, and OdswiezStatusPlatnosci
 * rebuilds the summary only when something changed. Declarations that carry no payments lose both
 * the payments and the summary.
 */
#include "base/text/text_queries.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/sets/payments.h"
#include "customs/declaration/sets/set.h"

namespace {

// With a higher status something has been paid, and the amount stays as it is.
constexpr int PlatnoscNieustalona = 0, PlatnoscDoZaplaty = 1;

TPlatnosc& PlatnoscDla(TListaPlatnosci& platnosci, const TSADOplataPola47& oplata) {
    // Older data have payments without a method. One that has been paid keeps all of them that way.
    const auto zaplaconaBezMetody = [](const TPlatnosc& platnosc) {
        return platnosc.MP().isEmpty() && platnosc.Status() > PlatnoscDoZaplaty;
    };
    // One such payment decides for the whole list, so fees are then matched by type alone.
    // Matching by method too would add A00/H beside a paid A00 and ask for the fee twice.
    if (PierwszyTaki(platnosci, zaplaconaBezMetody))
        return static_cast<TPlatnosc&>(platnosci.DopiszObiektGdyBrak({TPlatnosc::nrTyp}, {oplata.Typ()}));
    const auto tejOplaty = [&](const TPlatnosc& platnosc) {
        return platnosc.Typ() == oplata.Typ() && platnosc.MP() == oplata.MP();
    };
    if (TPlatnosc* platnosc = PierwszyTaki(platnosci, tejOplaty)) return *platnosc;
    TPlatnosc& nowa = platnosci.Dodaj();
    nowa.SetTyp(oplata.Typ());
    nowa.SetMP(oplata.MP());
    return nowa;
}

void PrzeliczPlatnosci(const TSADUE& sad, TSADZestawSAD& zestaw, int nrZestawu) {
    TListaPlatnosci& platnosci = zestaw.Platnosci().Platnosci();
    // The open amounts must go first, because the loop below adds to them, and a second refresh
    // would otherwise double them. The payment itself stays, with its date and status.
    for (TPlatnosc& platnosc : platnosci)
        if (platnosc.Status() <= PlatnoscDoZaplaty) platnosc.SetMaWartosc(TPlatnosc::nrKwota, false);

    for (const TSADPozycjaSADu& pozycja : sad.PozycjeZestawu(nrZestawu)) {
        for (const TSADOplataPola47& oplata : OplatyPozycji(pozycja)) {
            if (ZnakWTablicy(oplata.MP(), u"LZDG")) continue;  // nothing is paid at the office
            TPlatnosc& platnosc = PlatnoscDla(platnosci, oplata);
            // The status only moves up from 0 here, so a payment keeps status 1 even if the set is
            // no longer released.
            if (platnosc.Status() == PlatnoscNieustalona && zestaw.CzyZwolniony() == szZwolniony)
                platnosc.SetStatus(PlatnoscDoZaplaty);
            // A paid entry takes no further fees: 15 paid stays 15, whatever the positions now
            // say.
            if (platnosc.Status() == PlatnoscNieustalona || platnosc.Status() == PlatnoscDoZaplaty)
                platnosc.SetKwota(platnosc.Kwota() + oplata.Kwota());
        }
    }
    // An open payment that no fee refilled still has no amount and is removed. A paid one kept its
    // amount and stays even when its fee is gone.
    platnosci.UsunObiektyWgFun([&](int nr) { return !platnosci[nr]->GetMaWartosc(TPlatnosc::nrKwota); });
    // Comes after the removal, so that dropped payments do not enter the status of the set.
    zestaw.Platnosci().OdswiezStatusPlatnosci();
}

const TStatusPlatnosci& StatusZestawu(const TSADZestawSAD& zestaw) {
    // Sets without payments or without a status read as empty ones, so the summary can ask them
    // all alike.
    return LubPusty(LubPusty(zestaw.PlatnosciLubNic()).StatusPlatnosciLubNic());
}

}  // namespace

bool TOdswiezanieFirm::OdswiezPlatnosci() {
    const TSADKontekst& kontekst = sad().Kontekst();
    const bool placony =
        kontekst.SADTypuImport() && (kontekst.RodzajSADu() == rsadZwykly || kontekst.RodzajSADu() == rsadUzupelniajacy);
    // A summary left from when the declaration had payments counts as a change in itself, even if
    // no set has any.
    bool zmiana = !placony && sad().GetMaWartosc(TSADUE::nrWyliczonyStatPlatn);
    int nr = 0;
    for (TSADZestawSAD& zestaw : sad().ZestawySADuZNum(nr)) {
        if (placony) {
            // The copy has to be taken before the recount, which alters the payments in place.
            const auto poprzednie = Klonuj(zestaw.Platnosci());
            PrzeliczPlatnosci(sad(), zestaw, nr);
            zmiana = zmiana || poprzednie->Porownaj(zestaw.Platnosci()) != 0;
        } else {
            zmiana = zmiana || zestaw.GetMaWartosc(TSADZestawSAD::nrPlatnosci);
            zestaw.SetMaWartosc(TSADZestawSAD::nrPlatnosci, false);
        }
    }
    // The sets are finished by now, as the summary is built from their statuses.
    if (zmiana) sad().OdswiezStatusPlatnosci();
    return zmiana;
}

void TNumeryZgloszenia::OdswiezStatusPlatnosci() {
    const TSADListaZestawowSAD& zestawy = sad().ZestawySADu();
    TStatusPlatnosci& wspolny = sad().WyliczonyStatPlatn();
    // The remaining sum is built up by adding, so the old one must go first.
    wspolny.ZerujDane();
    for (const int nrPola : {TStatusPlatnosci::nrStatus, TStatusPlatnosci::nrPlatnik}) {
        std::vector<qint16> wartosci;
        for (const TSADZestawSAD& zestaw : zestawy)
            wartosci.push_back(StatusZestawu(zestaw).Czytaj<TPoleSmallint>(nrPola));
        // Sets that disagree give -1: statuses 1 and 0 in two sets do so.
        wspolny.WpiszWspolna(nrPola, wartosci);
    }
    for (const TSADZestawSAD& zestaw : zestawy) {
        const TStatusPlatnosci& status = StatusZestawu(zestaw);
        // Checking for a value keeps the sum without a value when no set has one, instead of
        // writing 0.
        if (status.GetMaWartosc(TStatusPlatnosci::nrSumaPozostalo))
            wspolny.SetSumaPozostalo(wspolny.SumaPozostalo() + status.SumaPozostalo());
        if (status.GetMaWartosc(TStatusPlatnosci::nrNajblizszyTermin))
            wspolny.UwzglednijTermin(status.NajblizszyTermin());
    }
}
