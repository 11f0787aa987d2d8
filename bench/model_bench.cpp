// What the model costs: single fields, and a million small objects.
#include "base/serialization/text_form.h"
#include "example/goods.h"
#include <benchmark/benchmark.h>
#include <malloc.h>
#include <random>

// Measures the object model at two scales: single field operations, and whole-list operations on a
// million goods made here. Most of the list benchmarks go through Mierz, which stops the clock
// while a result is freed; Zwalnianie does the reverse and times nothing but the freeing. Sources
// are captured by the lambdas, so they are built once, before the loop. The two sorting benchmarks
// take the same generated data, once as plain structures and once as objects.
static std::unique_ptr<TListaTowarow> Milion() {
    auto lista = std::make_unique<TListaTowarow>();
    for (int i = 0; i < 1'000'000; ++i) {
        TTowar& towar = lista->Dodaj();
        towar.SetKodCN(u"01020304"_s);
        towar.SetIlosc(i);
        towar.SetNrWiersza(i);
    }
    return lista;
}

// Without the time that it takes to free the result.
template<class TKrok> static void Mierz(benchmark::State& stan, TKrok krok) {
    for ([[maybe_unused]] auto _ : stan) {
        auto wynik = krok();
        stan.PauseTiming();
        // Has to stand between the two timer calls. Left to the end of the scope, destroying a
        // million objects would fall into the measured time. The result's type must therefore
        // accept an empty value.
        wynik = {};
        stan.ResumeTiming();
    }
}

// ---- One object.

static void ZapisIOdczytPola(benchmark::State& stan) {
    TTowar towar;
    int i = 0;
    for ([[maybe_unused]] auto _ : stan) {
        // The number changes in each pass, so a setter never meets the value that it already
        // holds.
        towar.SetIlosc(++i);
        benchmark::DoNotOptimize(towar.Ilosc());
    }
}

static void PytanieOWartosc(benchmark::State& stan) {
    TTowar towar;
    towar.SetIlosc(1);
    for ([[maybe_unused]] auto _ : stan)
        benchmark::DoNotOptimize(towar.GetMaWartosc(TTowar::nrIlosc));
}

static void RodzicWgKlasy(benchmark::State& stan) {
    TFaktura faktura;
    // The component lies two lists below the invoice, with another TTowar between them, so the
    // search for a TFaktura cannot end at the nearest goods.
    const TTowar& skladnik = faktura.Towary().Dodaj().Skladniki().Dodaj();
    for ([[maybe_unused]] auto _ : stan)
        benchmark::DoNotOptimize(skladnik.DajRodzica<TFaktura>());
}

// ---- A million.

static void Tworzenie(benchmark::State& stan) { Mierz(stan, Milion); }

static void Zwalnianie(benchmark::State& stan) {
    for ([[maybe_unused]] auto _ : stan) {
        stan.PauseTiming();
        // The allocator's bytes in use before and after give the cost of an object, including its
        // share of the list: a growth of 120,000,000 would show as 120. Both readings are taken
        // with the clock stopped.
        const std::size_t przedtem = mallinfo2().uordblks;
        auto lista = Milion();
        stan.counters["bajtów na obiekt"] = double(mallinfo2().uordblks - przedtem) / lista->GetIleObiektow();
        stan.ResumeTiming();
        // Freed explicitly while the clock runs; the destructor at the end of the scope then finds
        // nothing to do.
        lista.reset();
    }
}

static void Klonowanie(benchmark::State& stan) {
    Mierz(stan, [lista = Milion()] { return Klonuj(*lista); });
}

static void Porownywanie(benchmark::State& stan) {
    const auto lista = Milion();
    // Equal lists are the longest case, as no early difference can end the comparison.
    const auto kopia = Klonuj(*lista);
    for ([[maybe_unused]] auto _ : stan)
        if (lista->Porownaj(*kopia) != 0) stan.SkipWithError("a copy differs");
}

static void ZapisTekstu(benchmark::State& stan) {
    Mierz(stan, [lista = Milion()] { return lista->GetJakoQVAnsiString(); });
}

static void OdczytTekstu(benchmark::State& stan) {
    // Only the text is prepared beforehand. Creating the objects that it describes is part of
    // reading it.
    Mierz(stan, [tekst = Milion()->GetJakoQVAnsiString()] {
        auto lista = std::make_unique<TListaTowarow>();
        TOdczytywaczTekstu(tekst).WczytajObiekt(*lista);
        return lista;
    });
}

// ---- Sorting by two texts, next to plain structures and the same comparison.

namespace {

class TPozycja : public TObiekt {
    KLASA(TPozycja, TObiekt);
    POLE(0, KodCN, TPoleString);
    POLE(1, Opis, TPoleString);
};
KLASA_DEF(TPozycja);

class TListaPozycji : public TListaTyp<TPozycja> {
    LISTA(TListaPozycji);
};
LISTA_DEF(TListaPozycji);

struct TDane {
    QString KodCN;
    QString Opis;
};

std::vector<TDane> MilionDanych() {
    // The fixed seed gives the same sequence at each call, so both sorting benchmarks get
    // identical data.
    std::mt19937 losowe(1);
    std::vector<TDane> dane;
    dane.reserve(1'000'000);
    // A million items share 10,000 codes, about 100 to a code, so the second text often has to
    // decide. The braces evaluate their values from left to right, which keeps the draws in a
    // fixed order.
    for (int i = 0; i < 1'000'000; ++i)
        dane.push_back({QString::number(10'000'000 + losowe() % 10'000), u"Towar "_s + QString::number(losowe())});
    return dane;
}

}  // namespace

static void SortowanieStruktur(benchmark::State& stan) {
    Mierz(stan, [dane = MilionDanych()] {
        // Sorting needs unsorted input in each pass, so the copy is part of the time. It is cheap
        // for the texts, as QString shares its characters.
        std::vector<TDane> kopia = dane;
        std::ranges::stable_sort(kopia, [](const TDane& a, const TDane& b) {
            const int wynik = PorownajTekstyWgOpcji(a.KodCN, b.KodCN, rlRozmLiterWazny, lokProgramu);
            // The descriptions are compared only when the codes are equal.
            return (wynik ? wynik : PorownajTekstyWgOpcji(a.Opis, b.Opis, rlRozmLiterWazny, lokProgramu)) < 0;
        });
        return kopia;
    });
}

static void SortowanieListy(benchmark::State& stan) {
    TListaPozycji lista;
    for (const TDane& dane : MilionDanych()) {
        TPozycja& pozycja = lista.Dodaj();
        pozycja.SetKodCN(dane.KodCN);
        pozycja.SetOpis(dane.Opis);
    }
    Mierz(stan, [&] {
        // Only pointers are sorted. The list itself keeps its order, so each pass starts from the
        // same input.
        auto wskazniki = std::make_unique<TListaWskObiektow>();
        wskazniki->DopiszDane(lista);
        wskazniki->PosortujWgPol({TPozycja::nrKodCN, TPozycja::nrOpis});
        return wskazniki;
    });
}

BENCHMARK(ZapisIOdczytPola);
BENCHMARK(PytanieOWartosc);
BENCHMARK(RodzicWgKlasy);
BENCHMARK(Tworzenie)->Unit(benchmark::kMillisecond);
BENCHMARK(Zwalnianie)->Unit(benchmark::kMillisecond);
BENCHMARK(Klonowanie)->Unit(benchmark::kMillisecond);
BENCHMARK(Porownywanie)->Unit(benchmark::kMillisecond);
BENCHMARK(ZapisTekstu)->Unit(benchmark::kMillisecond);
BENCHMARK(OdczytTekstu)->Unit(benchmark::kMillisecond);
BENCHMARK(SortowanieStruktur)->Unit(benchmark::kMillisecond);
BENCHMARK(SortowanieListy)->Unit(benchmark::kMillisecond);
BENCHMARK_MAIN();
