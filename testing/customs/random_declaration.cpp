/*
 * Makes large declarations from a seed and reads back every text they print. LosowySAD gives goods
 * on invoices, RozbijKorekte brings them into positions, NaliczOplaty puts charges on those
 * positions, and CalyWydruk collects the texts. The steps go in this order, because NaliczOplaty
 * loops over positions and does nothing while there are none.
 */
#include "testing/customs/random_declaration.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/invoices/goods_descriptions.h"
#include "customs/declaration/printing/main_form.h"
#include "customs/declaration/sets/set.h"
#include "testing/customs/position_samples.h"
#include <random>

std::unique_ptr<TSADUE> LosowySAD(unsigned ziarno, int ileKodow, int ileTowarow) {
    constexpr int NajwiecejNaFakturze = 200;
    std::mt19937 generator(ziarno);
    // Gives 0 to ile - 1, so ile must be above zero. The remainder is used because the standard
    // fixes the numbers of mt19937 but not those of its distributions, which may differ between
    // libraries. A draw added or moved changes everything drawn after it.
    const auto losuj = [&](int ile) { return int(generator() % unsigned(ile)); };
    const QString waluty[] = {u"EUR"_s, u"USD"_s, u"JPY"_s};

    TBudowaSADu budowa = TBudowaSADu::Import();
    budowa.Waluta(u"EUR"_s, 4.3127).Kurs(u"USD"_s, 3.9841).Kurs(u"JPY"_s, 2.6543, 100);
    budowa.Z({u"P1Kontekst.IDSADu", u"P1Kontekst.IDLosowy", u"OpcjeGrupowania.OpisNazwaPolska",
                 u"OpcjeGrupowania.MaxTowWPozycji"},
        {int(ziarno), 1, true, TSADOpcjeGrupow::BezLimituOpisu});
    // naFakturze counts the goods still to go on the current invoice. It starts at zero, so the
    // first goods open one, and the last invoice may stay shorter than drawn.
    for (int nr = 0, naFakturze = 0; nr < ileTowarow; ++nr, --naFakturze) {
        if (naFakturze == 0) {
            naFakturze = 1 + losuj(std::min(ileTowarow, NajwiecejNaFakturze));
            budowa.Faktura(u"F/"_s + QString::number(nr), waluty[losuj(3)]);
        }
        const double netto = (1 + losuj(90'000)) / 1000.0;
        // The first goods take each code once, from the highest down: with three codes 84000002,
        // 84000001, 84000000, and after that at random. All codes thus occur if there are at least
        // as many goods as codes.
        budowa.Towar({.KodCN = QString::number(84'000'000 + (nr < ileKodow ? ileKodow - 1 - nr : losuj(ileKodow))),
            .Nazwa = u"Część nr "_s + QString::number(losuj(40)),
            .Ilosc = 1 + losuj(50),
            .Wartosc = (1 + losuj(500'000)) / 100.0,
            .MasaNetto = netto,
            .MasaBrutto = netto + losuj(5000) / 1000.0,
            .JednMiary = u"szt."_s,
            .KrajPoch = u"CN"_s});
    }
    return budowa.Gotowy();
}

void RozbijKorekte(TSADUE& sad, const QString& kod, double kwota, int rozbijWg) {
    bool brakMas = false;
    sad.DodajRozbicie(
        NowyObiekt<TSADRozbicie>({u"KodKorekty", u"WalutaKorekty", u"WartKorekty", u"RozbijWg", u"KorWgFakt"},
            {kod, u"PLN", kwota, rozbijWg, true}),
        brakMas);
}

void NaliczOplaty(TSADUE& sad, double stawkaCla, double stawkaVAT) {
    for (TSADPozycjaSADu& pozycja : sad.Pozycje()) {
        Stawka(pozycja, u"A00"_s, stawkaCla);
        Stawka(pozycja, u"B00"_s, stawkaVAT);
    }
    // Computed once, after all positions have their rates.
    sad.OdswiezObliczenia();
}

QStringList CalyWydruk(TSADUE& sad) {
    constexpr int OstatniePole = NrPolaD, NajwiecejLinii = 9, PozycjiNaArkuszu = 3;
    QStringList teksty;
    TWydrukSADu wydruk(sad);
    const auto drukuj = [&](int zestaw, int arkusz, int pole) {
        // Empty texts are left out, so the result shows the order of the texts but not which box
        // each came from.
        for (int linia = 0; linia <= NajwiecejLinii; ++linia)
            for (const QChar kolumna : QStringView(pole % 100 == 47 ? u"ABCDE" : u"A"))
                if (QString tekst = wydruk.DaneDrukuSAD(zestaw + 1, arkusz + 1, pole, linia, kolumna); !tekst.isEmpty())
                    teksty += tekst;
    };
    for (int zestaw = 0; zestaw < sad.ZestawySADu().GetIleObiektow(); ++zestaw) {
        sad.WyznaczPodliczBIS(zestaw);
        // The first sheet holds one position and each further one three. Four positions give (4 +
        // 1) / 3 = 1, so sheets 0 and 1; five give 2, so a third sheet.
        for (int arkusz = 0; arkusz <= (sad.IlePozWZestawie(zestaw) + 1) / PozycjiNaArkuszu; ++arkusz) {
            for (int pole = 1; pole <= OstatniePole; ++pole)
                drukuj(zestaw, arkusz, pole);
            // On further sheets the place of the position goes into the hundreds: box 31 of the
            // second place is 231. Box 47 is recognised there by pole % 100.
            for (int miejsce = 1; arkusz > 0 && miejsce <= PozycjiNaArkuszu; ++miejsce)
                for (int pole = 31; pole <= 47; ++pole)
                    drukuj(zestaw, arkusz, 100 * miejsce + pole);
        }
        teksty += sad.ZalacznikDoPol(zestaw);
    }
    return teksty;
}
