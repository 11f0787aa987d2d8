/*
 * Divides an amount among items in proportion to their weights, so that the rounded shares add up
 * to the whole as far as the minimums allow. The table first holds the weights, read from a field
 * of a list or from invoice goods, and RozbijKwote replaces them in place with the shares.
 * RozdzielResztke then spreads what rounding has left over, and WpiszDoListy stores the result.
 * Filling, splitting and storing must therefore follow in this order, over the same range of the
 * list.
 */
#include "customs/declaration/records/amount_splitter.h"
#include "base/core/value_texts.h"
#include "base/text/numbers.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include <QHash>
#include <numeric>

// ---- The tables

double TDynTabDouble::SumaWartosci() const { return std::accumulate(begin(), end(), 0.0); }

// An exact comparison: a tiny remainder of a calculation is not a zero here.
bool TDynTabDouble::SaZera() const { return std::ranges::find(FElementy, 0.0) != end(); }

void TDynTabDouble::OdwrocZnaki() {
    for (double& wartosc : FElementy)
        wartosc = 0 - wartosc;  // which keeps a zero from becoming "-0"
}

void TDynTabDouble::Zeruj() { std::ranges::fill(FElementy, 0.0); }

void TDynTabDouble::Dodaj(const TDynTabDouble& zrodlo) {
    // Tables of different lengths are added over the shorter one, and the remaining elements keep
    // their values.
    for (int nr = 0; nr < std::min(Rozmiar(), zrodlo.Rozmiar()); ++nr)
        FElementy[nr] += zrodlo.FElementy[nr];
}

void TDynTabDouble::Odejmij(const TDynTabDouble& zrodlo) {
    for (int nr = 0; nr < std::min(Rozmiar(), zrodlo.Rozmiar()); ++nr)
        FElementy[nr] -= zrodlo.FElementy[nr];
}

void TDynTabKorekt::PosortujWgDelty() {
    // The largest deviation comes first, whatever its sign, hence b before a in the first half of
    // the pair. Equal deviations go by the number of the item, which makes the result repeatable.
    std::ranges::stable_sort(FElementy, [](const TKorekta& a, const TKorekta& b) {
        return std::pair(std::abs(b.Delta), a.NrTow) < std::pair(std::abs(a.Delta), b.NrTow);
    });
}

// ---- Splitting

// Goods and a discount that cancel out leave a binary remainder, and dividing by that would give huge shares.
static double SumaWag(const TDynTabDouble& wagi) {
    constexpr double BladWzgledny = 1e-12;
    double skala = 0;
    for (const double waga : wagi)
        skala += std::abs(waga);
    const double suma = wagi.SumaWartosci();
    // For the weights 0.1, 0.2 and -0.3 the sum is about 5.6e-17 and the scale 0.6. That is below
    // the limit of 6e-13, so the sum counts as 0.
    return std::abs(suma) <= skala * BladWzgledny ? 0 : suma;
}

double TRozbijacz::RozbijKwote(double kwota, TTypRozbicia typRozbicia, const TDynTabDouble* wartosci, int precyzja,
    const TMinWartoscEvent& dajMinWartosc) {
    // Without a table of weights the present elements are the weights, as after one of the filling
    // methods.
    if (wartosci) Kopiuj(*wartosci);
    Korekty.SetRozmiar(Rozmiar());
    if (Rozmiar() == 0) return kwota;

    // The work is done on the absolute value and the signs are turned at the end, so -100 splits
    // as the mirror image of 100.
    const double calosc = ZaokraglijDoMiejsc(precyzja, std::abs(kwota));
    const double sumaWag = SumaWag(*this);
    const bool procenty = typRozbicia == wgProcentu;
    // With percentages the amount is a rate: 23 on weights with the sum 200 aims at 46. The target
    // is rounded once from the whole, and the rounded shares are then brought to it.
    const double cel = procenty ? ZaokraglijDoMiejsc(precyzja, sumaWag * (calosc / 100)) : calosc;

    double rozdano = 0;
    for (int nr = 0; nr < Rozmiar(); ++nr) {
        const double waga = FElementy[nr];
        // 100 on three equal weights gives 33.333... each, rounded to 33.33, so 0.01 is left for
        // later. Weights with the sum 0 lead to equal shares, as there is no proportion to follow.
        const double dokladny = procenty ? calosc * 0.01 * waga
            : sumaWag != 0               ? calosc / sumaWag * waga
                                         : calosc / Rozmiar();
        double udzial = ZaokraglijDoMiejsc(precyzja, dokladny);
        // Raising a share to its minimum can give out more than the target. The remainder is then
        // negative and is taken back from shares that can spare it.
        if (dajMinWartosc) udzial = std::max(udzial, dajMinWartosc(nr));
        // The deviation is the exact share less the given one: positive when rounded down,
        // negative when rounded up or raised to the minimum.
        Korekty.DodajDelte(nr, dokladny - udzial);
        FElementy[nr] = udzial;
        rozdano += udzial;
    }
    Korekty.PosortujWgDelty();
    RozdzielResztke(cel - rozdano, precyzja, dajMinWartosc);
    if (kwota < 0) OdwrocZnaki();
    // This is what was really given out, which differs from the amount when the minimums left no
    // room.
    return SumaWartosci();
}

// Each pass gives an item at most one unit. At first only those take part whom rounding has moved the other way.
void TRozbijacz::RozdzielResztke(double resztka, int precyzja, const TMinWartoscEvent& dajMinWartosc) {
    const double jednostka = 1 / std::pow(10.0, precyzja);
    const double krok = resztka >= 0 ? jednostka : -jednostka;
    bool wszystkie = false;
    bool zablokowano = false;
    for (;;) {
        bool zmieniono = false;
        for (const TKorekta& korekta : Korekty) {
            // The remainder is a binary sum that need not reach exactly 0, so anything up to half
            // a unit counts as settled.
            if (!(std::abs(resztka) > jednostka / 2)) return;
            // Deviation and step must have the same sign: a missing unit goes to a share that was
            // rounded down. For 100 in three parts all deviations are equal, so the first item
            // becomes 33.34 and the split is done.
            if (!wszystkie && !(korekta.Delta * krok > 0)) continue;
            double& udzial = FElementy[korekta.NrTow];
            const double nowy = ZaokraglijDoMiejsc(precyzja, udzial + krok);
            const double minimum = dajMinWartosc ? dajMinWartosc(korekta.NrTow) : 0;
            // When units are taken back, a share smaller than one unit is left alone, as it would
            // fall below 0. A share that would end below its minimum is passed over too.
            if ((krok < 0 && udzial < jednostka) || minimum > nowy) {
                zablokowano = true;
                continue;
            }
            udzial = nowy;
            resztka -= krok;
            zmieniono = true;
        }
        if (zmieniono) continue;
        // A pass that changed nothing ends the work, unless an item was blocked and the others
        // have not been tried yet. They are admitted once, so the loop cannot run for ever.
        if (!zablokowano || wszystkie) return;
        wszystkie = true;
    }
}

// ---- Lists

namespace {

struct TRodzajLiczby {
    const TKlasa& (*Klasa)();
    bool Calkowita;
    double Min, Max;
};

template<class TPola, class TZakres = typename TPola::TWartosc> constexpr TRodzajLiczby RodzajLiczby() {
    using TGranice = std::numeric_limits<TZakres>;
    // lowest() is needed because min() of a floating type is its smallest positive number.
    return {&TPola::KlasaStat, TGranice::is_integer, double(TGranice::lowest()), double(TGranice::max())};
}

const TRodzajLiczby* RodzajPolaLiczby(const TKlasa* klasa) {
    static constexpr TRodzajLiczby rodzaje[] = {RodzajLiczby<TPoleDouble>(), RodzajLiczby<TPoleByte>(),
        RodzajLiczby<TPoleWord>(), RodzajLiczby<TPoleSmallint>(), RodzajLiczby<TPoleInteger>(),
        RodzajLiczby<TPoleCardinal, qint64>(), RodzajLiczby<TPoleInt64>()};
    for (const TRodzajLiczby& rodzaj : rodzaje)
        if (&rodzaj.Klasa() == klasa) return &rodzaj;
    return nullptr;
}

int IleWZakresie(const TListaBazowa& lista, int zacznijOd, int zakonczNa) {
    // The end is inclusive and is cut to the last element: in a list of 5, the range 2 to 10 holds
    // min(10, 4) - 2 + 1 = 3. A negative start or an empty range gives 0.
    return zacznijOd < 0 ? 0 : std::max(0, std::min(zakonczNa, lista.GetIleObiektow() - 1) - zacznijOd + 1);
}

TObiekt& Element(const TListaBazowa& lista, int nr) { return JakoLubBlad<TObiekt>(*lista.GetObiekty(nr)); }

void SprawdzPoleWagi(const TObiekt& obiekt, int nrPola) {
    const TKlasa* klasa = obiekt.TypPolaNr(nrPola);
    if (!RodzajPolaLiczby(klasa))
        ZglosBladFmt(u"TRozbijacz.NapelnijWgListy : Typ %s", {klasa ? klasa->Nazwa() : QStringView()});
}

void WpiszWartoscPola(TObiekt& obiekt, int nrPola, const TRodzajLiczby* rodzaj, double wartosc) {
    const auto blad = [&](QStringView powod) {
        ZglosBladFmt(u"%s.WpiszWartoscPola (%s,%d) : %s",
            {obiekt.Klasa().Nazwa(), FloatToStr(wartosc, UstawieniaUzytkownika()), nrPola, powod});
    };
    if (!rodzaj) return blad(u"nieznany typ pola");
    if (!rodzaj->Calkowita) return obiekt.SetVariantowo(nrPola, wartosc);
    // A fraction is refused and not rounded, since rounding here would break the sum that the
    // split has just settled.
    if (wartosc != std::trunc(wartosc)) return blad(u"liczba nie jest całkowita");
    // The upper limit is Max + 1, excluded. The largest 64-bit integer becomes 2^63 as a double,
    // so a test for greater than Max would let 2^63 through and the conversion below would
    // overflow.
    if (wartosc < rodzaj->Min || wartosc >= rodzaj->Max + 1) return blad(u"wartość poza zakresem");
    obiekt.SetVariantowo(nrPola, qint64(wartosc));
}

}  // namespace

bool TRozbijacz::NapelnijWgListy(
    const TListaBazowa& lista, int nrPola, int nrPolaGdyBrak, int zacznijOd, int zakonczNa) {
    SetRozmiar(IleWZakresie(lista, zacznijOd, zakonczNa));
    if (Rozmiar() == 0) return true;
    // The types are checked on the first element of the range, before any value is read.
    SprawdzPoleWagi(Element(lista, zacznijOd), nrPola);
    if (nrPolaGdyBrak != -1) SprawdzPoleWagi(Element(lista, zacznijOd), nrPolaGdyBrak);

    bool wszystkieMaja = true;
    for (int nr = 0; nr < Rozmiar(); ++nr) {
        const TObiekt& obiekt = Element(lista, zacznijOd + nr);
        const bool ma = obiekt.GetMaWartosc(nrPola);
        FElementy[nr] = obiekt.GetVariantowo(ma ? nrPola : nrPolaGdyBrak).JakoDouble();
        wszystkieMaja &= ma;
    }
    return wszystkieMaja;
}

void TRozbijacz::WpiszDoListy(TListaBazowa* lista, int nrPola, int zacznijOd, int zakonczNa) const {
    if (!lista) return;
    const int ile = IleWZakresie(*lista, zacznijOd, zakonczNa);
    // The range must have as many elements as the table. The check comes before the first write,
    // so a mismatch leaves the list untouched.
    if (ile != Rozmiar())
        ZglosBladFmt(u"WpiszDoListy (%s,%d): błędny rozmiar listy (%d zamiast %d)",
            {lista->Klasa().Nazwa(), nrPola, ile, Rozmiar()});
    if (ile == 0) return;
    const TRodzajLiczby* rodzaj = RodzajPolaLiczby(Element(*lista, zacznijOd).TypPolaNr(nrPola));
    for (int nr = 0; nr < ile; ++nr)
        WpiszWartoscPola(Element(*lista, zacznijOd + nr), nrPola, rodzaj, FElementy[nr]);
}

bool TRozbijacz::RozbijWgListy(double kwota, TTypRozbicia typRozbicia, TListaBazowa& lista, int nrPolaSkad,
    int nrPolaGdzie, int nrPolaGdyBrak, int precyzja, bool pominGdyBrakWart, int zacznijOd, int zakonczNa) {
    const bool wszystkieMaja = NapelnijWgListy(lista, nrPolaSkad, nrPolaGdyBrak, zacznijOd, zakonczNa);
    // Leaves before splitting, so the target field is not written although the table already holds
    // the weights.
    if (!wszystkieMaja && pominGdyBrakWart) return false;
    RozbijKwote(kwota, typRozbicia, nullptr, precyzja);
    WpiszDoListy(&lista, nrPolaGdzie, zacznijOd, zakonczNa);
    return wszystkieMaja;
}

// ---- Invoice goods

static double WagaTowaru(const TSADTowarFakt& towar, TTypRozbicia typRozbicia, bool& brakMas) {
    switch (typRozbicia) {
    case wgWartosci: return towar.WartoscTow();
    case wgMasyBrutto:
        if (towar.GetMaWartosc(TSADTowarFakt::nrMasaBruttoTow)) return towar.MasaBruttoTow();
        // Net mass stands in for a missing gross one and the caller is told. The flag is only ever
        // set here, so it must be false at the start.
        brakMas = true;
        return towar.MasaNettoTow();
    case wgMasyNetto: return towar.MasaNettoTow();
    case wgIlosci: return towar.IloscTow();
    case wgObjetosci: return towar.ObjetoscTow();
    default: return 0;
    }
}

// The factor of each good; none when a rate is missing. Goods of one currency need no rates, and none is asked for:
// asking for a missing one makes the user enter all rates by hand.
static std::optional<std::vector<double>> KursyTowarow(const TListaBazowa& towary) {
    QStringList waluty;
    TSADUE* sad = nullptr;
    for (const TObiektBazowy& towar : towary) {
        const TSADFaktura* faktura = JakoLubBlad<TSADTowarFakt>(towar).FakturaTow();
        waluty += LubPusty(faktura).WalutaTowarow();
        if (!sad && faktura) sad = faktura->DajRodzica<TSADUE>();
    }
    std::vector<double> kursy(waluty.size(), 1);
    // A single currency scales all weights alike and leaves the proportions as they are, so
    // factors of 1 will do. An empty list passes here too, since 0 equals 0.
    if (!sad || waluty.count(waluty.value(0)) == waluty.size()) return kursy;
    QHash<QString, double> znane;
    for (qsizetype nr = 0; nr < waluty.size(); ++nr) {
        // Each currency is asked for once, however many goods share it.
        if (!znane.contains(waluty[nr])) {
            const auto kurs = sad->DajKurs(waluty[nr]);
            if (!kurs) return {};
            znane[waluty[nr]] = *kurs;
        }
        kursy[nr] = znane[waluty[nr]];
    }
    return kursy;
}

bool TRozbijacz::NapelnijWgTypu(const TListaBazowa& towary, TTypRozbicia typRozbicia, bool& brakMas) {
    FElementy.clear();
    for (const TObiektBazowy& towar : towary)
        FElementy.push_back(WagaTowaru(JakoLubBlad<TSADTowarFakt>(towar), typRozbicia, brakMas));
    if (typRozbicia != wgWartosci) return true;
    const auto kursy = KursyTowarow(towary);
    // The table then still holds values in mixed currencies, so after false it must not be used
    // for a split.
    if (!kursy) return false;
    std::ranges::transform(FElementy, *kursy, FElementy.begin(), std::multiplies());
    return true;
}

bool TRozbijacz::NapelnijWgWartosci(const TListaBazowa& towary) {
    // NapelnijWgTypu needs the flag for masses, and splitting by value does not touch it.
    bool brakMas = false;
    return NapelnijWgTypu(towary, wgWartosci, brakMas);
}
