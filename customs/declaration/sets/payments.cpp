#include "customs/declaration/sets/payments.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/guarantees/guarantees.h"
#include "customs/declaration/records/small_records.h"

KLASA_DEF(TPlatnosc);
LISTA_DEF(TListaPlatnosci);
KLASA_DEF(TStatusPlatnosci);
KLASA_DEF(TDanePlatnosci);
KLASA_DEF(TStatusPlatnosciNoty);
KLASA_DEF(TDaneCALZestawu);
LISTA_DEF(TSADListaDaneCALZest);

void TStatusPlatnosci::WpiszWspolna(int nrPola, const std::vector<qint16>& wartosci) {
    const bool rozne = std::ranges::adjacent_find(wartosci, std::not_equal_to()) != wartosci.end();
    const auto wspolna = qint16(rozne ? Rozne : wartosci.empty() ? 0 : wartosci[0]);
    if (wspolna != 0) Pisz<TPoleSmallint>(nrPola, wspolna);
}

void TStatusPlatnosci::UwzglednijTermin(TDateTime termin) {
    if (!GetMaWartosc(nrNajblizszyTermin) || termin < NajblizszyTermin()) SetNajblizszyTermin(termin);
}

void TDanePlatnosci::OdswiezStatusPlatnosci() {
    TStatusPlatnosci& razem = StatusPlatnosci();
    razem.ZerujDane();
    std::vector<qint16> statusy, platnicy;
    for (const TPlatnosc& platnosc : Platnosci()) {
        if (platnosc.Kwota() != 0 || platnosc.KwotaZaplacono() != 0) statusy.push_back(platnosc.Status());
        platnicy.push_back(platnosc.Platnik());
        if (platnosc.GetMaWartosc(TPlatnosc::nrTermin)) razem.UwzglednijTermin(platnosc.Termin());
        if (!platnosc.GetMaWartosc(TPlatnosc::nrKwota)) continue;
        razem.SetKwota(razem.Kwota() + platnosc.Kwota());
        razem.SetSumaPozostalo(razem.SumaPozostalo() + platnosc.Kwota() - platnosc.KwotaZaplacono());
    }
    razem.WpiszWspolna(TStatusPlatnosci::nrStatus, statusy);
    razem.WpiszWspolna(TStatusPlatnosci::nrPlatnik, platnicy);
}

TRodzajPrzelewu TPlatnosc::DajRodzajPrzelewu() const {
    const TTypOplaty rodzaj = RodzajOplatyWgKodu(Typ());
    if (rodzaj == toAkcyza) return rprzAkcyza;
    return rodzaj != toInne || Typ() == u"D10" ? rprzCloIVAT : rprzBrak;
}

bool TDanePlatnosci::CzyBylWysylanyPrzelew() const {
    constexpr int ostatniStatusPrzedPrzelewem = 3;
    // The common status does not tell when the payments differ.
    for (const TPlatnosc& platnosc : LubPusty(PlatnosciLubNic()))
        if (platnosc.Status() > ostatniStatusPrzedPrzelewem) return true;
    return LubPusty(StatusPlatnosciLubNic()).Status() > ostatniStatusPrzedPrzelewem;
}

bool TSADListaDaneCALZest::SaZabezpReczne() const {
    for (const TDaneCALZestawu& dane : *this)
        if (LubPusty(dane.DaneCALLubNic()).SaZabezpReczne()) return true;
    return false;
}
