/*
 * Charges the amounts of each set to the guarantees of box 52, builds the printed text of that
 * box, and sums fees by type and method of payment. WyliczDaneCAL drives the charging: it resets
 * KwotaWolnaPom of the guarantees once, then has ObciazIUzupelnijCAL take the sets in order,
 * charging the kept records first and then adding automatic ones. KwotaWolnaPom is the state these
 * steps share, so the reset has to come before them. The fee summaries stand apart: DodajOplate
 * gathers the amounts, and WyznaczSume has to follow the last of them.
 */
#include "customs/declaration/guarantees/box52_guarantees.h"
#include "base/text/numbers.h"
#include "base/text/text_changes.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/fees/fee_order.h"
#include "customs/declaration/printing/description_generator.h"
#include "customs/declaration/rates/exchange_rates.h"
#include "customs/declaration/records/code_descriptions.h"
#include "customs/declaration/records/errors_and_places.h"
#include "customs/declaration/sets/payments.h"

KLASA_DEF(TSADGwarWPolu52);
LISTA_DEF(TSADListaGwarWPolu52);
KLASA_DEF(TSADGwarZgloszP52);
KLASA_DEF(TKwotaObcGwar);
LISTA_DEF(TListaKwotObcGwar);
KLASA_DEF(TSADPodliczeniaBIS);
KLASA_DEF(TSADOplataBIS);
LISTA_DEF(TSADListaOplatBIS);
KLASA_DEF(TSADKwotaMP);
LISTA_DEF(TSADListaKwotMP);

TZnalezione TSADListaGwarWPolu52::JestGwarONumerze(const QString& numer) const {
    return JestObiekt({TSADGwarWPolu52::nrNumer}, {numer});
}

bool TSADListaGwarWPolu52::DajNumerIWalute(QString& nrGwar, QString& waluta) const {
    // An empty number leaves the currency as it was, while a number that matches nothing clears
    // both.
    if (nrGwar.isEmpty()) return false;
    const QString szukany = DuzeLitery(nrGwar);
    nrGwar.clear();
    waluta.clear();
    qsizetype najdluzszy = 0;
    for (const TSADGwarWPolu52& gwarancja : *this) {
        const QString numer = DuzeLitery(gwarancja.Numer());
        const qsizetype wspolny = std::ranges::mismatch(numer, szukany).in1 - numer.begin();
        // At least one common character is needed, and on a tie the earlier guarantee stays:
        // "pl12" gives PL12345 when that stands before PL1234. An equal number is taken even when
        // an earlier one shares as many characters, as PL12345 does with "PL1234".
        if (numer != szukany && wspolny <= najdluzszy) continue;
        najdluzszy = wspolny;
        nrGwar = gwarancja.Numer();
        waluta = gwarancja.WalutaGwar();
        if (numer == szukany) return true;
    }
    return false;
}

void TSADListaGwarWPolu52::WczytajBrakujaceOpisy(const TObiektBazowy* sad) {
    constexpr int SlownikGwarancji = 8;
    WczytajBrakujaceOpisyDla(*this, SlownikGwarancji, TSADGwarWPolu52::nrKod, TSADGwarWPolu52::nrOpisKodu, sad);
}

// ---- Charging

// Without the error of binary fractions, which would be taken for a rest to secure or for an overdraft.
static double Roznica(double kwota, double odejmowana) { return ZaokraglijDoMiejsc(6, kwota - odejmowana); }

static void ZglosBladCAL(
    TListaBledowPozycji* bledy, int nrZestawu, TKodBleduSADu kod, TObiektBazowy& czego, TStale dane) {
    // Sets are told apart by negative positions: set 0 is reported at -1 and set 1 at -2.
    if (bledy) bledy->DodajFmt(-1 - nrZestawu, kod, {}, &czego, dane);
}

void TSADListaGwarWPolu52::PrzygotujDoZabezp() {
    for (TSADGwarWPolu52& gwarancja : *this)
        gwarancja.SetKwotaWolnaPom(gwarancja.KwotaWolnaGwar());
}

bool TSADListaGwarWPolu52::ObciazGwarancje(double& kwotaZabPLN, TSADListaDaneCAL& daneCAL,
    TSADListaKursowWalut& kursyWalut, int nrZestawu, TListaBledowPozycji* bledy) {
    // A record with an unknown number or a wrong currency is passed over and secures nothing. With
    // the other errors it is still charged, so that one pass reports as much as it can.
    bool poprawne = true;
    for (TSADDaneCAL& dane : daneCAL) {
        const auto blad = [&](TKodBleduSADu kod, TStale argumenty) {
            ZglosBladCAL(bledy, nrZestawu, kod, dane, argumenty);
            poprawne = false;
        };
        const TZnalezione taka = JestGwarONumerze(dane.NrGwar());
        if (!taka) {
            blad(bsBladnyNrGwarCAL, {dane.NrGwar()});
            continue;
        }
        TSADGwarWPolu52& gwarancja = *(*this)[taka.Gdzie];
        const QString waluta = gwarancja.WalutaGwar();
        if (dane.Waluta() != waluta) {
            blad(bsBlednaWalutaCAL, {gwarancja.Numer(), dane.Waluta(), waluta});
            continue;
        }
        // Reported without the lambda above, so this alone does not make the answer false.
        if (!gwarancja.NumerGRN()) ZglosBladCAL(bledy, nrZestawu, bsGwarNieGRNCAL, dane, {gwarancja.Numer()});

        // May fall below zero, and later records go on from there: 100 free, charged with 150 and
        // then 10, ends at -60. The first is reported against the whole free amount, the second
        // against what is left of it.
        gwarancja.SetKwotaWolnaPom(Roznica(gwarancja.KwotaWolnaPom(), dane.Kwota()));
        if (dane.Kwota() > gwarancja.KwotaWolnaGwar())
            blad(bsBlednaKwotaCAL, {waluta, dane.Kwota(), gwarancja.KwotaWolnaGwar()});
        else if (gwarancja.KwotaWolnaPom() < 0)
            blad(bsZaDuzaKwotaCAL, {waluta});

        // Without a rate the guarantee has already been charged in its own currency, but the
        // amount to secure in PLN stays as it was.
        if (double kurs = 0; kursyWalut.DajKursWaluty(kurs, waluta))
            kwotaZabPLN = Roznica(kwotaZabPLN, ZaokraglijDoGroszy(dane.Kwota() * kurs));
        else
            blad(bsBrakKursuCAL, {waluta, gwarancja.Numer()});
    }
    return poprawne;
}

bool TSADListaGwarWPolu52::ObciazIUzupelnijCAL(TSADListaDaneCAL& daneCAL, TSADListaKursowWalut& kursyWalut,
    TListaBledowPozycji* bledy, int nrZestawu, double kwotaZabPLN) {
    // Goes first, because the kept records decide how much is left to secure. `kwotaZabPLN` is a
    // copy here, so the caller's amount does not change.
    bool poprawne = ObciazGwarancje(kwotaZabPLN, daneCAL, kursyWalut, nrZestawu, bledy);
    for (TSADGwarWPolu52& gwarancja : *this) {
        if (kwotaZabPLN <= 0) break;
        // Guarantees are used in the order of the list. One that already has a record in this set
        // is passed over, even if part of it is still free. The answer does not tell whether the
        // whole amount has been covered.
        const double wolna = gwarancja.KwotaWolnaPom();
        if (wolna <= 0 || !gwarancja.NumerGRN() || daneCAL.JestObiekt({TSADDaneCAL::nrNrGwar}, {gwarancja.Numer()}))
            continue;
        double kurs = 0;
        // The next guarantee is tried instead, but the answer stays false even if that one covers
        // everything.
        if (!kursyWalut.DajKursWaluty(kurs, gwarancja.WalutaGwar())) {
            ZglosBladCAL(bledy, nrZestawu, bsBrakKursuCAL, gwarancja, {gwarancja.WalutaGwar(), gwarancja.Numer()});
            poprawne = false;
            continue;
        }
        constexpr double PolGrosza = 0.005;
        double potrzebna = kwotaZabPLN / kurs;
        // Rounds a fraction up, so that the record does not secure too little: 1000 PLN at 4.3 is
        // 232.558, and with half a grosz added it rounds to 232.56. A whole amount is left alone,
        // since the addition could lift it by a grosz.
        if (potrzebna != std::trunc(potrzebna)) potrzebna = ZaokraglijDoGroszy(potrzebna + PolGrosza);

        TSADDaneCAL& dane = daneCAL.Dodaj();
        dane.SetWgAutom(true);
        dane.SetWaluta(gwarancja.WalutaGwar());
        dane.SetNrGwar(gwarancja.Numer());
        dane.SetKwota(std::min(wolna, potrzebna));
        gwarancja.SetKwotaWolnaPom(Roznica(wolna, dane.Kwota()));
        // When the guarantee is enough, the rest is set to zero outright, because converting the
        // rounded amount back would miss it: 232.56 at 4.3 gives 1000.01, not 1000.
        kwotaZabPLN = wolna < potrzebna ? Roznica(kwotaZabPLN, ZaokraglijDoGroszy(wolna * kurs)) : 0;
    }
    return poprawne;
}

bool TSADGwarZgloszP52::WyliczDaneCAL(bool usunReczne, TSADListaKursowWalut& kursyWalut, TListaBledowPozycji* bledy) {
    // Done once for all sets; inside the loop each set would find the guarantees untouched.
    Gwarancje().PrzygotujDoZabezp();
    bool poprawne = true;
    int nrZestawu = 0;
    for (TDaneCALZestawu& zestaw : DaneCALZestawow()) {
        TSADListaDaneCAL& daneCAL = zestaw.DaneCAL();
        // Automatic records of an earlier run have to go, or they would be charged as if entered
        // by hand and a second run would give a different result.
        daneCAL.UsunObiektyWgFun([&](int nr) { return usunReczne || daneCAL[nr]->WgAutom(); });
        // `&=` does not stop at the first failure, so the later sets are worked out too.
        poprawne &= Gwarancje().ObciazIUzupelnijCAL(daneCAL, kursyWalut, bledy, nrZestawu++, zestaw.SumaNalCelPLN());
    }
    return poprawne;
}

// ---- The printed box

void TSADGwarZgloszP52::GenerujTrescDoDruku() {
    const TSADListaGwarWPolu52& gwarancje = Gwarancje();
    // A single guarantee has its code printed on a line of its own below; with several, each code
    // stands before its number.
    const bool jedna = gwarancje.GetIleObiektow() == 1;
    TGeneratorOpisu generator;
    for (const TSADGwarWPolu52& gwarancja : gwarancje) {
        if (generator.CosJuzDodano()) generator.DodajElement(u";"_s, eoWyraz);
        // Without a code neither the number nor the office is printed, though the excluded
        // countries still are.
        if (const QString kod = gwarancja.Kod(); !kod.isEmpty()) {
            if (!jedna) generator.DodajPoSpacji(kod, eoWyraz);
            generator.DodajPoSpacji(gwarancja.Numer(), eoTekst);
            if (ZnakWTablicy(kod.left(1), u"129")) generator.DodajPoSpacji(gwarancja.UrzadGwar(), eoWyraz);
        }
        generator.DodajPoSpacji(LubPusty(gwarancja.NiewaznaNaKrajeLubNic()).OpisTekstowy(), eoTekst);
    }
    constexpr int Szerokosc = 66, WierszKodu = 3;
    generator.RozmiescElementy({Szerokosc, Szerokosc}, -1, taNaOkretke, TrescDoDruku().Wartosc);
    // Has to follow the layout, which fills the same field. The code lands in the third line.
    if (jedna) SetLiniaPola(nrTrescDoDruku, WierszKodu, gwarancje[0]->Kod());
}

QString TSADGwarZgloszP52::OpisTekstowy() const { return GetTekstowo(nrTrescDoDruku); }

TKwotaObcGwar& TListaKwotObcGwar::DodajKwoteDoGwar(const QString& nrGwar, double kwota) {
    // Repeated calls for one number add up in a single entry.
    auto& suma = static_cast<TKwotaObcGwar&>(DopiszObiektGdyBrak({TKwotaObcGwar::nrNrGwar}, {nrGwar}));
    suma.SetKwota(suma.Kwota() + kwota);
    return suma;
}

// ---- Summaries of fees

static int PorownajPodliczenia(const TObiektBazowy& jedno, const TObiektBazowy& drugie) {
    return PorownajOplatyWgRodzaju(
        static_cast<const TSADOplataBIS&>(jedno).Typ(), static_cast<const TSADOplataBIS&>(drugie).Typ());
}

void TSADPodliczeniaBIS::DodajOplate(const QString& typOplaty, const QString& mpOplaty, double kwotaOplaty) {
    TSADOplataBIS wzor;
    wzor.SetTyp(typOplaty);
    // The search also gives the place for a missing type, which keeps the list in the order of
    // PorownajOplatyWgRodzaju.
    const TZnalezione taka = Oplaty().WyszukajWgFun(wzor, PorownajPodliczenia);
    if (!taka) Oplaty().DopiszObiekt(wzor, taka.Gdzie);
    Oplaty()[taka.Gdzie]->DodajKwote(mpOplaty, kwotaOplaty);
}

void TSADPodliczeniaBIS::WyznaczSume() {
    // The sum is built up in the field itself, so without this a second call would double it. If
    // nothing has to be paid, the field stays without a value.
    SetMaWartosc(nrSumaOplat, false);
    for (const TSADOplataBIS& oplata : Oplaty())
        for (const TSADKwotaMP& kwota : LubPusty(oplata.KwotyMPLubNic()))
            if (!ZnakWTablicy(kwota.MP(), u"FLDGM")) SetSumaOplat(SumaOplat() + kwota.Kwota());
}

void TSADOplataBIS::DodajKwote(const QString& mpOplaty, double kwotaOplaty) {
    // The total and the parts by method grow together: H 60, F 100 and H 50 give 210, made of H
    // 110 and F 100.
    SetKwota(Kwota() + kwotaOplaty);
    auto& suma = static_cast<TSADKwotaMP&>(KwotyMP().DodajObiektGdyBrak({TSADKwotaMP::nrMP}, {mpOplaty}));
    suma.SetKwota(suma.Kwota() + kwotaOplaty);
}

QString TSADOplataBIS::MP() const {
    // Starting from no amount instead of zero lets a negative amount win when it is the largest.
    // On a tie the earlier one stays, and without amounts the answer is empty.
    const TSADKwotaMP* najwieksza = nullptr;
    for (const TSADKwotaMP& kwota : LubPusty(KwotyMPLubNic()))
        if (!najwieksza || kwota.Kwota() > najwieksza->Kwota()) najwieksza = &kwota;
    return najwieksza ? najwieksza->MP() : QString();
}
