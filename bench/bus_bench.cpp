// What a message costs on its whole road: from the exported function through the handler and its parts, and back.
#include "base/model/class_kernel.h"
#include "closer/closer_handler.h"
#include "closer/exports.h"
#include "closer/start_up.h"
#include "customs/clients/sending_database.h"
#include "platform/plugin_part.h"
#include "platform/translators.h"
#include "services/interfaces/program_config.h"
#include <QTemporaryDir>
#include <benchmark/benchmark.h>
#include <thread>

namespace {

// 30 * 1,048,576 = 31,457,280 bytes.
constexpr qsizetype DuzeDane = 30 << 20;

// Answers every request with the same text.
struct THost final : ITlumacz {
    ITlumaczEx* Rozszerzony() override { return nullptr; }
    // Hosts here live on the stack, so references are not counted and nothing may delete them.
    int AddRef() override { return -1; }
    int Release() override { return -1; }
    void Odpowiedz(const char*, const char*) override {}
    std::int32_t WyslijPrzezCentrum(const char* adres, const char*) override {
        // Answers before the request returns, by calling the exported function from inside it.
        // What follows the last dot of the request is put behind Poczatek, so a request ending in
        // .7 is answered at BazaProb.Dane.7. The address must therefore contain a dot.
        return OdbierzWiad((Poczatek + std::strrchr(adres, '.')).constData(), Dane.constData(), this);
    }

    QByteArray Poczatek;
    QByteArray Dane;
};

// The youngest part, so its messages pass all the others.
struct TKlient : TPlugBazowy {
    // Registers the beginning of the address under which THost sends its answers; the dot at its
    // end separates it from the tail that THost appends.
    explicit TKlient(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) { OczekujOdpowiedzi({u"BazaProb.Dane."}); }
    using TPlugBazowy::WyslijWiadAnsiZOdp, TPlugBazowy::WyslijWiadZOdp;

    int PrzetworzWiad(const TWiadomosc& wiadomosc) override {
        // Everything but the measured event goes on to the base class, which also has to see the
        // answers to this part's own requests.
        if (!wiadomosc.Dotyczy(u"BazaProb.Zdarzenie")) return TPlugBazowy::PrzetworzWiad(wiadomosc);
        benchmark::DoNotOptimize(wiadomosc.Dane());
        return wwObsluzona;
    }
};

// Set in main before the benchmarks run, and read when their lambdas are called.
TKlient* Klient = nullptr;

// The expected result is checked in each round, so a message that takes another road fails the
// benchmark instead of giving a wrong time.
void Odbieraj(benchmark::State& stan, const char* adres, qsizetype bajty, int wynik) {
    THost host;
    const QByteArray dane(bajty, 'x');
    for ([[maybe_unused]] auto _ : stan)
        if (OdbierzWiad(adres, dane.constData(), &host) != wynik) stan.SkipWithError("another result");
    stan.SetItemsProcessed(stan.iterations());
}

// The host answers with as many x as asked for. One x is one byte and one character, so the same
// size check serves answers given as bytes and as text.
template<class TPytanie> void Pytaj(benchmark::State& stan, const char* poczatek, qsizetype bajty, TPytanie pytanie) {
    THost host;
    host.Poczatek = poczatek;
    host.Dane = QByteArray(bajty, 'x');
    const TZTlumaczem wHoscie(host);
    for ([[maybe_unused]] auto _ : stan)
        if (pytanie().size() != bajty) stan.SkipWithError("another answer");
    stan.SetItemsProcessed(stan.iterations());
}

}  // namespace

// ---- Small messages

static void NiczyjaWiadomosc(benchmark::State& stan) { Odbieraj(stan, "BazaFaktur.ZapisanoFakture.15", 20, 0); }
static void Zdarzenie(benchmark::State& stan) { Odbieraj(stan, "BazaProb.Zdarzenie", 20, 1); }
static void Cykl(benchmark::State& stan) { Odbieraj(stan, "", 0, 60'000); }  // the next one is due in a minute

static void PytanieOParametr(benchmark::State& stan) {
    // Fetched once, outside the loop, so that the lookup of the interface is not measured with the
    // question.
    const auto konfig = JadroKlas().DajInterfejsLubBlad<IKonfigProgramu>();
    Pytaj(stan, "KonfigProgramu.WartoscParam", 20, [&] { return konfig->OdczytajParametr(u"TrybOffline"_s); });
}

// ---- 30 MB, beside what one copy and one conversion of them cost

static void SamaKopia(benchmark::State& stan) {
    const QByteArray dane(DuzeDane, 'x');
    // Built from the bare pointer, which forces a measuring of the length and a real copy; copying
    // the QByteArray itself would just share its data.
    for ([[maybe_unused]] auto _ : stan)
        benchmark::DoNotOptimize(QByteArray(dane.constData()));
}

static void SamaKonwersja(benchmark::State& stan) {
    const QByteArray dane(DuzeDane, 'x');
    for ([[maybe_unused]] auto _ : stan)
        benchmark::DoNotOptimize(PolskiAnsiNaString(dane.constData()));
}

static void DuzaNiczyjaWiadomosc(benchmark::State& stan) { Odbieraj(stan, "BazaFaktur.DaneFaktur.15", DuzeDane, 0); }
static void DuzeZdarzenie(benchmark::State& stan) { Odbieraj(stan, "BazaProb.Zdarzenie", DuzeDane, 1); }

static void DuzaOdpowiedzJakoBajty(benchmark::State& stan) {
    // The answer stays as bytes here, while the next benchmark asks for text; the difference
    // between the two is the price of the conversion.
    Pytaj(stan, "BazaProb.Dane", DuzeDane, [] { return Klient->WyslijWiadAnsiZOdp(u"BazaSADow.Wczytaj."); });
}

static void DuzaOdpowiedzJakoTekst(benchmark::State& stan) {
    Pytaj(stan, "BazaProb.Dane", DuzeDane, [] { return Klient->WyslijWiadZOdp(u"BazaSADow.Wczytaj."); });
}

static void DuzeZapytanie(benchmark::State& stan) {
    const QByteArray dane(DuzeDane, 'x');
    // The large data goes out with the request and two bytes come back, the reverse of the two
    // benchmarks above.
    Pytaj(stan, "BazaProb.Dane", 2, [&] { return Klient->WyslijWiadAnsiZOdp(u"BazaSADow.Zapisz.", dane); });
}

// The run with two threads shows what they cost each other when both send at once; each has its
// own host and data.
BENCHMARK(NiczyjaWiadomosc)->Threads(1)->Threads(2);
BENCHMARK(Zdarzenie);
BENCHMARK(Cykl);
BENCHMARK(PytanieOParametr);
BENCHMARK(SamaKopia)->Unit(benchmark::kMillisecond);
BENCHMARK(SamaKonwersja)->Unit(benchmark::kMillisecond);
BENCHMARK(DuzaNiczyjaWiadomosc)->Unit(benchmark::kMillisecond);
BENCHMARK(DuzeZdarzenie)->Unit(benchmark::kMillisecond);
BENCHMARK(DuzaOdpowiedzJakoBajty)->Unit(benchmark::kMillisecond);
BENCHMARK(DuzaOdpowiedzJakoTekst)->Unit(benchmark::kMillisecond);
BENCHMARK(DuzeZapytanie)->Unit(benchmark::kMillisecond);

int main(int argc, char** argv) {
    const QTemporaryDir katalog;  // the start writes its settings there
    // Both folders must be set before the first call below, because that call starts the program.
    qputenv("XDG_CONFIG_HOME", katalog.path().toUtf8());
    qputenv("XDG_DATA_HOME", katalog.path().toUtf8());
    std::jthread([] {}).join();  // locks are cheaper in a process that has never had a second thread

    ProgramZastepujeHosta = true;
    IleMasekWiad();  // the first call starts the program
    if (!GlobalnaObslugaKom()) return 1;
    // Added just when no part offers this interface yet, so that there are not two of them.
    if (!JadroKlas().DajInterfejs<IWysylkiVizovo>()) Nowy<TPlugBazaWysylekVizovo>(GlobalnaObslugaKom());
    // Created last, which makes it the youngest part.
    Klient = &Nowy<TKlient>(GlobalnaObslugaKom());

    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    THost host;
    // Closes the program by the host's own message, and its result becomes the exit code.
    return OdbierzWiad("FreeLibrary", "", &host);
}
