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

void TStatusPlatnosci::Uzgodnij(int nrPola, qint16 wartosc) {
    const qint16 dotad = Czytaj<TPoleSmallint>(nrPola);
    if (wartosc != dotad) Pisz<TPoleSmallint>(nrPola, dotad == 0 ? wartosc : Rozne);
}

void TStatusPlatnosci::UwzglednijTermin(TDateTime termin) {
    if (!GetMaWartosc(nrNajblizszyTermin) || termin < NajblizszyTermin()) SetNajblizszyTermin(termin);
}

void TDanePlatnosci::OdswiezStatusPlatnosci() {
    TStatusPlatnosci& razem = StatusPlatnosci();
    razem.ZerujDane();
    for (const TPlatnosc& platnosc : Platnosci()) {
        if (platnosc.Kwota() != 0 || platnosc.KwotaZaplacono() != 0)
            razem.Uzgodnij(TStatusPlatnosci::nrStatus, platnosc.Status());
        razem.Uzgodnij(TStatusPlatnosci::nrPlatnik, platnosc.Platnik());
        if (platnosc.GetMaWartosc(TPlatnosc::nrTermin)) razem.UwzglednijTermin(platnosc.Termin());
        if (!platnosc.GetMaWartosc(TPlatnosc::nrKwota)) continue;
        razem.SetKwota(razem.Kwota() + platnosc.Kwota());
        razem.SetSumaPozostalo(razem.SumaPozostalo() + platnosc.Kwota() - platnosc.KwotaZaplacono());
    }
}

TRodzajPrzelewu TPlatnosc::DajRodzajPrzelewu() const {
    const TTypOplaty rodzaj = RodzajOplatyWgKodu(Typ());
    if (rodzaj == toAkcyza) return rprzAkcyza;
    return rodzaj != toInne || Typ() == u"D10" ? rprzCloIVAT : rprzBrak;
}

bool TDanePlatnosci::CzyBylWysylanyPrzelew() const {
    constexpr int ostatniStatusPrzedPrzelewem = 3;
    return LubPusty(StatusPlatnosciLubNic()).Status() > ostatniStatusPrzedPrzelewem;
}

bool TSADListaDaneCALZest::SaZabezpReczne() const {
    for (const TDaneCALZestawu& dane : *this)
        if (LubPusty(dane.DaneCALLubNic()).SaZabezpReczne()) return true;
    return false;
}
