// What a position writes to its invoice goods, and how it is cleared.
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/packages/packages.h"
#include "customs/declaration/positions/position_details.h"
#include "customs/declaration/positions/position_reading.h"
#include "customs/declaration/records/reference_numbers.h"

// Copies the codes of box 33 to all goods of the position. What the box lacks is written as empty,
// so older codes on the goods do not survive.
void TSADPozycjaSADu::PrzepiszPole33DoTow() {
    const TSADPole33& pole33 = LubPusty(P33KodTowaruLubNic());
    // Yields an empty code when the list is absent or shorter than asked. With one EU code the
    // goods get it as the first, and their second and third are cleared.
    const auto kod = [](const TSADListaKodowDod* kody, int nr) { return LubPusty(LubPusty(kody)[nr]).Kod(); };
    const TSADListaKodowDod *unijne = pole33.KodDodUELubNic(), *krajowe = pole33.KodDodPLLubNic();
    for (TSADTowarFakt& towar : TowaryWPozycji(*this)) {
        towar.SetKodCNTow(pole33.KodCN());
        towar.SetKodTaricTow(pole33.KodTaric());
        towar.SetKodDodUE1(kod(unijne, 0));
        towar.SetKodDodUE2(kod(unijne, 1));
        towar.SetKodDodUE3(kod(unijne, 2));
        towar.SetKodDodPL1(kod(krajowe, 0));
        towar.SetKodDodPL2(kod(krajowe, 1));
        towar.SetKodDodPL3(kod(krajowe, 2));
    }
}

// The flag chooses the source: box 33 when true, the NCTS data otherwise. If that source is
// absent, the goods get an empty value.
void TSADPozycjaSADu::PrzepiszPoleP1cDoTow(bool sadG) {
    const QString p1c = sadG ? LubPusty(P33KodTowaruLubNic()).P1c() : LubPusty(DaneNCTSLubNic()).P1cTow();
    for (TSADTowarFakt& towar : TowaryWPozycji(*this))
        towar.SetP1c(p1c);
}

// The goods are marked as changed even when they already held this value.
void TSADPozycjaSADu::WpiszDoTowarow(int nrPola, const QString& wartosc) {
    for (TSADTowarFakt& towar : TowaryWPozycji(*this)) {
        towar.SetTekstowo(nrPola, wartosc);
        towar.SetBylyZmiany(true);
    }
}

bool TSADPozycjaSADu::UsunDokumOKodzieZTowarow(const QString& kod) {
    bool usunieto = false;
    for (TSADTowarFakt& towar : TowaryWPozycji(*this)) {
        // The LubNic test comes first, so goods without a document list are passed over before
        // DokumTow() is called. Only goods that really lost a document are marked.
        if (!towar.DokumTowLubNic() || !towar.DokumTow().UsunDokumOKodzie(kod)) continue;
        towar.SetBylyZmiany(true);
        usunieto = true;
    }
    return usunieto;
}

// Takes the old code first, whereas TSADPole44::ZmienKodDokumWymag takes the new one first. Both
// are strings, so the compiler will not notice a swap.
void TSADPozycjaSADu::ZmienKodDokumZTowarow(const QString& staryKod, const QString& nowyKod) {
    for (TSADTowarFakt& towar : TowaryWPozycji(*this))
        if (towar.DokumTowLubNic() && ZmienKodDokumentow(towar.DokumTow(), staryKod, nowyKod))
            towar.SetBylyZmiany(true);
}

// The fields are cleared before the statistical value is refreshed, so the refresh no longer sees
// the old fees.
void TSADPozycjaSADu::ZerujDaneOplat(bool pominOdswiezSumOplat) {
    ZerujDanePol({nrP47Oplaty, nrP47Razem, nrNiePokazujOgr, nrP47OplatyPotwierdzone});
    OdswiezWartStat(pominOdswiezSumOplat);
}

// Drops the confirmed fees alone; the calculated ones and their total stay.
void TSADPozycjaSADu::ZerujDaneOplatPotwierdzonych() { SetMaWartosc(nrP47OplatyPotwierdzone, false); }

// Keeps the entries that stand everywhere and removes the rest. With K1 marked as standing
// everywhere and K2 added by hand, K1 remains.
void TSADPozycjaSADu::UsunWpisyReczne() {
    const auto zostawWszedzie = [](TListaBazowa& lista, int nrFlagi) { lista.UsunObiektyOprocz({nrFlagi}, {true}); };
    TSADPole31& pole31 = P31ZnakiINumery();
    // Quantities are dropped as a whole, with no test for entries that stand everywhere.
    pole31.SetMaWartosc(TSADPole31::nrIlosciTow, false);
    zostawWszedzie(pole31.Opakowania(), TSADOpakowanie::nrWszedzie);
    zostawWszedzie(pole31.Kontenery(), TSADKontener::nrWszedzie);
    zostawWszedzie(pole31.Wagony(), TSADWagon::nrWszedzie);

    TSADPole40& pole40 = P40DokumPoprz();
    // These two lists are looked at only if they exist; an absent one has nothing to remove.
    if (pole40.DokumPoprzLubNic()) zostawWszedzie(pole40.DokumPoprz(), TSADDokumPoprz::nrJestWszedzie);
    if (pole40.DokumPoprzWPTLubNic()) zostawWszedzie(pole40.DokumPoprzWPT(), TSADDokumPoprzWPT::nrJestWszedzieWPT);

    TSADPole44& pole44 = P44DodInfo();
    pole44.SetMaWartosc(TSADPole44::nrKorektyZrodlowe, false);
    zostawWszedzie(pole44.DokumWymag(), TSADDokumPola44::nrWszedzie);
    zostawWszedzie(pole44.DokumWymagWPT(), TSADDokWymagWPT::nrWszedzie);
    zostawWszedzie(pole44.InfoDod(), TSADInfoDod::nrWszedzie);
    zostawWszedzie(pole44.SzczegWart(), TSADSzczegWart::nrWszedzie);

    SetBylyZmiany(true);  // so that the next grouping brings back what has come from invoices
    // The print texts are stored, so they have to be made after the removals above, or they would
    // still show the removed entries.
    pole31.GenerujTrescDoDruku();
    pole40.GenerujTrescDoDruku();
    // A position outside a declaration skips this step, since the preparation needs both the
    // declaration and the place of the position in it.
    if (TSADUE* sad = DajSAD()) PrzygotujDoDruku(*sad, sad->Pozycje().ZnajdzObiekt(*this));
}
