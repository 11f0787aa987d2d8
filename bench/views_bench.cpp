// The closer's view on a real file, up to its first painting. Times are those of the processor.
#include "bench/no_display.h"
#include "bench/plugin_host.h"
#include "closer/closing_records.h"
#include "closer/table/services.h"
#include "closer/windows/records_window.h"
#include "db/interfaces.h"
#include "services/access.h"
#include <QApplication>
#include <benchmark/benchmark.h>
#include <ctime>
#include <sqlite3.h>

namespace {

constexpr int PierwszeWpisy = 200, Prob = 9;

// Without the file the plug-in would ask whether to make it.
void Powitaj(THost& host) {
    sqlite3* baza = nullptr;
    sqlite3_open(host.Plik("suite.db").constData(), &baza);
    sqlite3_exec(baza, "vacuum", nullptr, nullptr, nullptr);
    sqlite3_close(baza);
    host.Wyslij("QVPluginy.Halo");
}

// All records are of today, so the view's default period lets them through.
void WypelnijTabele(int ile) {
    TZorvankniecieSADSklad wpis;
    wpis.SetGUID(u"bETPgD3y8ca5ppaI1l2ZWV"_s);
    wpis.SetNumerEwid(u"24PL301010E0000017"_s);
    wpis.SetDataEwid(Now().Data());
    wpis.SetProcCz1(u"31"_s);
    wpis.SetProcCz2(u"71"_s);
    wpis.ListaGUIDowWyw().Wartosc.Add(u"6sAkjVhwZ3j4S9wmF7sOI9"_s);
    TQVDostep::DajLubBlad<IUslugiZorvan>()->ZapiszDaneZamkniecia(wpis);
    const QString kolumny = u"Dane, Proc_Cz1, Proc_Cz2, Czy_Sad_Uzup, DataDodaniaWpisu"_s;
    for (int jest = 1; jest < ile; jest *= 2)
        TQVDostep::DajLubBlad<IQVDatabase>()->ExecSQL(
            u"INSERT INTO Zorvan (%1) SELECT %1 FROM Zorvan WHERE Id_Zorvan <= :0"_s.arg(kolumny), {ile - jest});
}

qint64 Mikrosekundy(const std::function<void()>& praca) {
    const std::clock_t poczatek = std::clock();
    praca();
    return (std::clock() - poczatek) * 1'000'000 / CLOCKS_PER_SEC;
}

std::unique_ptr<TfrmWidokZorvan> OtworzWidok() {
    auto okno = TfrmWidokZRamka::TworzOkno<TfrmWidokZorvan>(/*podglad=*/false);
    okno->show();
    QApplication::processEvents();
    return okno;
}

int IleWierszy(const TfrmWidokZorvan& okno) { return okno.fraZorvan->lgrDokumenty->IleRekordow(); }

double CzasOtwarcia(benchmark::State& stan, int ileWpisow) {
    THost host;
    Powitaj(host);
    WypelnijTabele(ileWpisow);
    std::vector<qint64> czasy;
    for (int nr = 0; nr < Prob; ++nr) {
        std::unique_ptr<TfrmWidokZorvan> okno;
        czasy.push_back(Mikrosekundy([&] { okno = OtworzWidok(); }));
        if (IleWierszy(*okno) != PierwszeWpisy) stan.SkipWithError("the view has not its first rows");
    }
    return Mediana(czasy);
}

// On 1,000,000 records against 1,000. The aim is 2.
void Otwarcie(benchmark::State& stan) {
    for ([[maybe_unused]] auto _ : stan) {
        const double mala = CzasOtwarcia(stan, 1'000), duza = CzasOtwarcia(stan, 1'000'000);
        stan.counters["thousand_ms"] = mala / 1e3;
        stan.counters["million_ms"] = duza / 1e3;
        stan.counters["ratio"] = duza / mala;
    }
}

// Loading and showing 100,000 records against the context's own loading of them, in turns. The aim is 1.5.
void Wszystkie(benchmark::State& stan) {
    constexpr int Ile = 100'000;
    THost host;
    Powitaj(host);
    WypelnijTabele(Ile);
    const auto kontekst = TQVDostep::DajLubBlad<IBazaZorvan>();
    std::vector<qint64> widok, sam;
    for ([[maybe_unused]] auto _ : stan) {
        const auto okno = OtworzWidok();
        TQVListGrid& grid = *okno->fraZorvan->lgrDokumenty;
        widok.push_back(Mikrosekundy([&] {
            grid.OnPokazWszystkie(grid);
            QApplication::processEvents();
        }));
        TListaWidokZorvan lista;
        TDaneWidokuZorvan filtr;
        filtr.SetTylkoNaglowek(true);
        sam.push_back(Mikrosekundy([&] { kontekst->Wczytaj(&lista, &filtr); }));
        if (IleWierszy(*okno) != Ile || lista.GetIleObiektow() != Ile) stan.SkipWithError("rows are missing");
    }
    stan.counters["view_ms"] = Mediana(widok) / 1e3;
    stan.counters["context_ms"] = Mediana(sam) / 1e3;
    stan.counters["ratio"] = Mediana(widok) / Mediana(sam);
}

BENCHMARK(Otwarcie)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK(Wszystkie)->Iterations(5)->Unit(benchmark::kSecond);

}  // namespace

int main(int argc, char** argv) {
    const QTemporaryDir katalog;
    qputenv("XDG_CONFIG_HOME", katalog.path().toUtf8());
    qputenv("XDG_DATA_HOME", katalog.path().toUtf8());
    BezEkranu();
    benchmark::Initialize(&argc, argv);
    const QApplication aplikacja(argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
