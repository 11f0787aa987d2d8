// What a declaration of 999 positions from 10,000 invoice goods costs, and one of a tenth of that.
#include "customs/declaration/invoices/invoices.h"
#include "customs/declaration/records/amount_splitter.h"
#include "customs/declaration/sets/set.h"
#include "customs/declaration/supplementary/supplementary_options.h"
#include "testing/customs/random_declaration.h"
#include <benchmark/benchmark.h>
#include <malloc.h>

static std::unique_ptr<TSADUE> Niepogrupowany(const benchmark::State& stan) {
    // 1,000 goods give 100 positions, and 10,000 would give 1,000 but are cut to 999.
    const int ileTowarow = int(stan.range(0));
    return LosowySAD(1, std::min(ileTowarow / 10, 999), ileTowarow);
}

// A declaration as the later steps need it: the correction is split by gross mass first, then the
// charges are worked out.
static std::unique_ptr<TSADUE> Gotowy(const benchmark::State& stan) {
    auto sad = Niepogrupowany(stan);
    RozbijKorekte(*sad, u"031W"_s, 12345.67, wgMasyBrutto);
    NaliczOplaty(*sad, 3.7, 23);
    return sad;
}

// Without the time that it takes to free the result.
template<class TKrok> static void Mierz(benchmark::State& stan, TKrok krok) {
    // The result is kept until the clock stands still and is emptied only then. So a step must
    // return something that owns what it made and can be assigned {}.
    for ([[maybe_unused]] auto _ : stan) {
        auto wynik = krok();
        stan.PauseTiming();
        wynik = {};
        stan.ResumeTiming();
    }
}

static void Grupowanie(benchmark::State& stan) {
    Mierz(stan, [&] {
        // Grouping changes the declaration, so each round needs a fresh one, built while the clock
        // stands. It must run again before the step returns, because Mierz pauses it next.
        stan.PauseTiming();
        auto sad = Niepogrupowany(stan);
        stan.ResumeTiming();
        sad->PogrupujWgFaktur();
        return sad;
    });
}

static void PonowneGrupowanie(benchmark::State& stan) {
    // One declaration serves all rounds, so each groups what the round before has left.
    const auto sad = Gotowy(stan);
    for ([[maybe_unused]] auto _ : stan)
        sad->PogrupujWgFaktur(true);
}

static void Odswiezenie(benchmark::State& stan) {
    const auto sad = Gotowy(stan);
    for ([[maybe_unused]] auto _ : stan) {
        sad->OdswiezObliczenia();
        sad->ZestawySADu().OdswiezDane(odzWszystkoSAD);
    }
}

static void Wydruk(benchmark::State& stan) {
    const auto sad = Gotowy(stan);
    Mierz(stan, [&] { return CalyWydruk(*sad); });
}

// The first time every position is a new one, the second time it joins another.
static void Uzupelniajacy(benchmark::State& stan) {
    const auto sad = Gotowy(stan);
    TSADOpcjeSADUzup opcje;
    // Names and values are paired by their order: PosortujWynik gets true and SposobGenPola31 gets
    // 2.
    opcje.WpiszDane({u"DataWpisu", u"PosortujWynik", u"SposobGenPola31"}, {TBudowaSADu::DzienSADu(), true, 2});
    Mierz(stan, [&] {
        // The result is built anew in each round, or the positions would pile up and the first
        // joining would find them already there.
        auto wynik = std::make_unique<TSADUE>();
        wynik->UtworzSADUzup(opcje);
        wynik->DolaczDoSADUzup(*sad, opcje);
        wynik->DolaczDoSADUzup(*sad, opcje);
        wynik->ZamknijSADUzup(opcje);
        stan.counters["pozycje"] = wynik->IlePozycjiSADu();
        return wynik;
    });
}

static void Klonowanie(benchmark::State& stan) {
    // Large blocks are mapped outside the heap and counted apart, so both numbers are needed.
    const auto zajete = [] { return double(mallinfo2().uordblks + mallinfo2().hblkhd); };
    // Taken before the declaration is built; the difference is what it still holds afterwards,
    // without the memory that was freed on the way.
    const double przed = zajete();
    const auto sad = Gotowy(stan);
    stan.counters["pamiec_MB"] = (zajete() - przed) / 1e6;
    Mierz(stan, [&] { return Klonuj(*sad); });
}

static void ZapisTekstu(benchmark::State& stan) {
    const auto sad = Gotowy(stan);
    // Written once outside the loop just for its size, given in millions of bytes.
    stan.counters["tekst_MB"] = double(sad->GetJakoQVAnsiString().size()) / 1e6;
    Mierz(stan, [&] { return sad->GetJakoQVAnsiString(); });
}

static void OdczytTekstu(benchmark::State& stan) {
    // The declaration is gone after this line and its text alone remains, so each round reads into
    // an empty object.
    const QByteArray tekst = Gotowy(stan)->GetJakoQVAnsiString();
    Mierz(stan, [&] {
        auto sad = std::make_unique<TSADUE>();
        sad->SetJakoQVAnsiString(tekst);
        return sad;
    });
}

static void Rozmiary(benchmark::internal::Benchmark* pomiar) {
    // The arguments are numbers of invoice goods, from which Niepogrupowany derives the positions.
    pomiar->Arg(1000)->Arg(10'000)->Unit(benchmark::kMillisecond);
}

BENCHMARK(Grupowanie)->Apply(Rozmiary);
BENCHMARK(PonowneGrupowanie)->Apply(Rozmiary);
BENCHMARK(Odswiezenie)->Apply(Rozmiary);
BENCHMARK(Wydruk)->Apply(Rozmiary);
BENCHMARK(Uzupelniajacy)->Apply(Rozmiary);
BENCHMARK(Klonowanie)->Apply(Rozmiary);
BENCHMARK(ZapisTekstu)->Apply(Rozmiary);
BENCHMARK(OdczytTekstu)->Apply(Rozmiary);
BENCHMARK_MAIN();
