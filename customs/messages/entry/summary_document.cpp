/*
 * Keeps the ICS status and error of an entry summary declaration either once for the whole
 * declaration or separately on its items. An item's own value wins; without one, the item answers
 * with the declaration's. When RozneWPozycjachICS comes in, UstawStatusICSPDS and UstawBladICSPDS
 * first copy the shared values down to the items and then write that marker to the declaration.
 * ZwinStatusyPozycji goes the other way once the items agree. The remaining methods prepare the
 * data for numbering, copying and ICS.
 */
#include "customs/messages/entry/summary_document.h"
#include "base/records/additional_fields.h"
#include "customs/codes/status_texts.h"
#include "customs/messages/channels/export_options.h"
#include "customs/messages/common/checks.h"
#include "customs/messages/common/own_numbers.h"

KLASA_DEF(TDaneCelne);
KLASA_DEF(TQVIE315);
KLASA_DEF(TQVIE315DeklaracjaPrzywozowa);
// TowarStatDok and TowarBladDok are computed by methods and have no POLE field behind them.
KLASA_DEF(TQVIE315Towar, WLASCIWOSC(TowarStatDok), WLASCIWOSC(TowarBladDok));
LISTA_DEF(TQVListaIE315Towar);
KLASA_DEF(TPrzywozDeklSkroc);
KLASA_DEF(TDanePDSPlug);

static qint16 StatusTowaru(const TQVIE315Towar& towar, int nrWTowarze, int nrWDeklaracji) {
    if (towar.GetMaWartosc(nrWTowarze)) return towar.Czytaj<TPoleSmallint>(nrWTowarze);
    const TPrzywozDeklSkroc* deklaracja = towar.DajRodzica<TPrzywozDeklSkroc>();
    const TDaneCelne* dane = deklaracja ? deklaracja->DaneICSLubNic() : nullptr;
    if (!dane) return 0;
    const qint16 status = dane->Czytaj<TPoleSmallint>(nrWDeklaracji);
    // The marker -5 is not a status, so while the declaration is split, an item with no value of
    // its own answers 0.
    return status == RozneWPozycjachICS ? qint16(0) : status;
}

qint16 TQVIE315Towar::GetTowarStatDok() const {
    return StatusTowaru(*this, nrStatusDokumentu, TDaneCelne::nrStatusDokumentu);
}
qint16 TQVIE315Towar::GetBladStatDok() const { return StatusTowaru(*this, nrStatusBledu, TDaneCelne::nrStatusBledu); }

bool TQVIE315Towar::ZmienStatusBlad(
    qint16 nowyStatusDok, qint16 nowyStatusBledu, bool zmieniajGdyMniejszy, bool czyZmieniamyStatus) {
    // BezZmianyStatusuICS is ruled out first: as the largest qint16, 32767 would otherwise pass
    // the comparison and be stored as a status.
    const bool nowyStatus = nowyStatusDok != BezZmianyStatusuICS
        && (zmieniajGdyMniejszy || !GetMaWartosc(nrStatusDokumentu) || StatusDokumentu() < nowyStatusDok);
    // With both flags false, an item holding error 3 keeps it when 2 arrives and takes 5; with
    // czyZmieniamyStatus it takes 2 as well.
    const bool nowyBlad =
        czyZmieniamyStatus || zmieniajGdyMniejszy || !GetMaWartosc(nrStatusBledu) || StatusBledu() < nowyStatusBledu;
    if (nowyStatus) SetStatusDokumentu(nowyStatusDok);
    if (nowyBlad) SetStatusBledu(nowyStatusBledu);
    return czyZmieniamyStatus ? nowyStatus : nowyBlad;
}

TQVListaIE315Towar& TPrzywozDeklSkroc::Towary() { return PrzywozDS().DeklaracjaPrzywozowa().Towary(); }

void TPrzywozDeklSkroc::OdswiezDane(TPrzywozDeklSkrocOdswPowiadomCo coOdswiezyc) {
    // Any flag leads to the same step, and no flag changes nothing. The number is built from dbId
    // and IdOddz, so both must be set beforehand.
    if (coOdswiezyc) PrzywozDS().SetNrWlasny(WyznaczNrWlasny22Zn(u"PDS", dbId(), IdOddz()));
}

void TPrzywozDeklSkroc::ZerujDaneWKopii() {
    ZerujDanePol({nrDaneICS, nrGUIDPrzywozDeklSkroc, nrZablokowane, nrIdOddz, nrKodOddzialu});
    // The items' own statuses must go too, since StatusTowaru would prefer them to the copy's
    // cleared ICS data.
    Towary().ZerujDanePol(
        {TQVIE315Towar::nrStatusDokumentu, TQVIE315Towar::nrStatusBledu, TQVIE315Towar::nrWDeklSkroc});
}

void TPrzywozDeklSkroc::DostosujDaneDlaICS() {
    const auto dostosuj = []<class T>(T& obiekt) {
        for (const int nrPola : {T::nrMiejsceWyladunku, T::nrMiejsceZaladunku}) {
            QString miejsce = obiekt.GetTekstowo(nrPola);
            // Only a first space at index 2 is removed: "US New York" becomes "USNew York", and
            // the later space stays.
            if (!JestPusty(miejsce) && miejsce.indexOf(u' ') == 2) obiekt.SetTekstowo(nrPola, miejsce.remove(2, 1));
        }
    };
    dostosuj(PrzywozDS().DeklaracjaPrzywozowa());
    for (TQVIE315Towar& towar : Towary())
        dostosuj(towar);
}

bool TPrzywozDeklSkroc::UstawStatusICSPDS(qint16 nowyStatus, bool ustawBlCzesciowy) {
    TDaneCelne& dane = DaneICS();
    if (nowyStatus == RozneWPozycjachICS) {
        // Must run before the declaration's status is overwritten: afterwards StatusTowaru would
        // meet -5 and give 0. If the declaration has 4, an item without a status gets 4, while one
        // holding 6 keeps it.
        for (TQVIE315Towar& towar : Towary())
            towar.ZmienStatusBlad(towar.GetTowarStatDok(), towar.GetBladStatDok(), false, true);
        if (ustawBlCzesciowy) dane.SetStatusBledu(RozneWPozycjachICS);
    } else {
        // Tests the old status, so it has to come before SetStatusDokumentu below.
        if (dane.StatusDokumentu() == RozneWPozycjachICS) ZerujDaneICSWPozTow(true, true);
        dane.SetNajwStatusDokWPDS(nowyStatus);
        dane.SetStatusBledu(0);
        dane.SetNajwStatusBleduWPDS(0);
    }
    dane.SetStatusDokumentu(nowyStatus);
    return true;
}

bool TPrzywozDeklSkroc::UstawBladICSPDS(qint16 nowyBlad) {
    if (nowyBlad == RozneWPozycjachICS) {
        // Item statuses stay as they are; items without an error take the declaration's, which
        // must still be the old one here.
        for (TQVIE315Towar& towar : Towary())
            towar.ZmienStatusBlad(BezZmianyStatusuICS, towar.GetBladStatDok(), false, false);
    } else {
        ZerujDaneICSWPozTow(false, true);
        DaneICS().SetNajwStatusBleduWPDS(nowyBlad);
    }
    DaneICS().SetStatusBledu(nowyBlad);
    return true;
}

void TPrzywozDeklSkroc::ZerujDaneICSWPozTow(bool zerowacStatus, bool zerowacBlad) {
    if (zerowacStatus) Towary().ZerujDanePol({TQVIE315Towar::nrStatusDokumentu});
    if (zerowacBlad) Towary().ZerujDanePol({TQVIE315Towar::nrStatusBledu});
}

bool TPrzywozDeklSkroc::ZwinStatusyPozycji(bool bylStatusCzesciowy, bool bylBladCzesciowy, bool czyZmieniamyStatus,
    QString& trescPodpowiedziOK, QString& trescPodpowiedziBl) {
    if (Towary().ListaPusta()) return false;
    // Copied now, because the items' fields are cleared before these values reach the declaration.
    const qint16 status = Towary()[0]->StatusDokumentu(), blad = Towary()[0]->StatusBledu();
    TDaneCelne& dane = DaneICS();
    // If the declaration has -5 and three items all hold 4, the items are cleared and the
    // declaration gets 4; one item with 5 prevents it.
    const bool zwinStatus = dane.StatusDokumentu() == RozneWPozycjachICS
        && !KtorysElement(Towary(), [&](const TQVIE315Towar& towar) { return towar.StatusDokumentu() != status; });
    const bool zwinBlad = dane.StatusBledu() == RozneWPozycjachICS
        && !KtorysElement(Towary(), [&](const TQVIE315Towar& towar) { return towar.StatusBledu() != blad; });
    ZerujDaneICSWPozTow(zwinStatus, zwinBlad);
    if (zwinStatus) dane.SetStatusDokumentu(status);
    if (zwinBlad) dane.SetStatusBledu(blad);

    // At most one hint is filled per call, chosen by czyZmieniamyStatus, even when both values
    // were collapsed; the other string is left untouched.
    if (zwinStatus && bylStatusCzesciowy && czyZmieniamyStatus) {
        trescPodpowiedziOK =
            Format(u"Przywozowa deklaracja skrócona nr %d otrzymała status w ICS: [clMaroon,fsBold]%s[]",
                {dbId(), OpisStatusuICS(status)});
        return true;
    }
    if (zwinBlad && bylBladCzesciowy && !czyZmieniamyStatus) {
        trescPodpowiedziBl = Format(u"Przywozowa deklaracja skrócona nr %d otrzymała błąd w ICS: [clMaroon,fsBold]%s[]",
            {dbId(), DajTekstBleduICS(blad)});
        return true;
    }
    return false;
}
