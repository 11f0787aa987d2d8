// A release from the host's message to the committed row, against the least that it needs: reading its text, and one
// plain insert with the same durability. Both run in turns, so `ratio` holds on a busy machine too. The aim is 1.5.
#include "base/records/additional_fields.h"
#include "bench/plugin_host.h"
#include "customs/clients/declaration_records.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/invoices/invoices.h"
#include "testing/customs/declaration_builder.h"
#include <QElapsedTimer>
#include <QTemporaryDir>
#include <benchmark/benchmark.h>
#include <sqlite3.h>

namespace {

// One set, with a good in each position and an invoice for every fifty.
QByteArray TekstZwolnienia(int ilePozycji) {
    // With 999 positions an invoice starts at 0, 50, 100 and so on up to 950, which makes 20
    // invoices.
    constexpr int TowarowNaFakturze = 50, EksportZwolniony = 20;
    TBudowaSADu budowa = TBudowaSADu::Eksport();
    budowa.Kontekst({u"TypSADu=C"_s, u"DoECS=1"_s, u"LiczbaPozWZest=999"_s, u"GUIDSADu=bETPgD3y8ca5ppaI1l2ZWV"_s});
    for (int nr = 0; nr < ilePozycji; ++nr) {
        if (nr % TowarowNaFakturze == 0) budowa.Faktura(u"FV/%1"_s.arg(nr), u"EUR"_s);
        budowa
            .Towar({.KodCN = u"11010015"_s, .Nazwa = u"Mąka pszenna"_s, .Ilosc = nr, .Wartosc = 120.5, .MasaNetto = 25})
            .Pozycja({.KodCN = u"11010015"_s, .ProceduraPoprz = u"71"_s, .Wartosc = 120.5, .MasaNetto = 25})
            .Dokument(u"N380"_s, u"FV/1"_s);
    }
    TZwolnionySAD zwolniony;
    TSADUE& sad = zwolniony.SAD();
    sad.KopiujDane(*budowa.Gotowy());
    // The number runs on through all invoices and is not reset, so the first good of the second
    // invoice joins position 50. That relies on the builder having added one position for each
    // good, in the same order. The invoice's own text takes the number of its first good:
    // sprawa-0, sprawa-50.
    for (int nr = 0; TSADFaktura & faktura : sad.FakturySADu()) {
        faktura.PolaDodFakt().WritePoleMemo(u"GUID_SPRAWY_WYW_SKLAD"_s, u"sprawa-%1"_s.arg(nr));
        for (TSADTowarFakt& towar : faktura.TowaryFakt())
            sad.PozycjeSADu()[nr++]->TowaryPozycji().DodajObiekt(towar);
    }
    sad.ZestawySADu()[0]->WpiszDane({u"DaneECS.MRN", u"DaneECS.StatusECS"}, {u"24PL301010E0000017", EksportZwolniony});
    return zwolniony.GetJakoQVAnsiString();
}

// A bare SQLite connection that closes its handle at the end; it cannot be copied, or the handle
// would be closed twice.
class TZwyklaBaza {
public:
    explicit TZwyklaBaza(const QByteArray& plik) { sqlite3_open(plik.constData(), &FBaza); }
    ~TZwyklaBaza() { sqlite3_close(FBaza); }
    Q_DISABLE_COPY(TZwyklaBaza)

    qint64 Wykonaj(const char* sql) {  // the last number that it gives
        qint64 liczba = 0;
        // Called for each row, so the last one stays. The comma makes it return 0, since anything
        // else would stop sqlite3_exec. A statement without rows gives 0, and one that fails gives
        // -1.
        const auto czytaj = [](void* cel, int, char** wartosci, char**) {
            return *static_cast<qint64*>(cel) = atoll(*wartosci), 0;
        };
        return sqlite3_exec(FBaza, sql, czytaj, &liczba, nullptr) == SQLITE_OK ? liczba : -1;
    }

private:
    sqlite3* FBaza = nullptr;
};

void Zwolnienie(benchmark::State& stan) {
    THost host;
    // Starts the program before the clock does, so that the start is not counted.
    host.Wyslij("QVPluginy.Halo");
    const QByteArray tekst = TekstZwolnienia(int(stan.range(0)));
    TZwyklaBaza zwykla(host.Plik("plain.db"));
    // A full sync in WAL mode makes each commit wait for the disk, and the index adds the upkeep
    // that a searchable table needs.
    zwykla.Wykonaj("pragma journal_mode=wal; pragma synchronous=full;"
                   "create table Z(Id integer primary key autoincrement, Dane, P1, P2, Proc, Kiedy); create index I on "
                   "Z(P1, P2, Proc)");
    // A row of fixed size: the insert can be the same text each time because the key is given by
    // autoincrement.
    const QByteArray insert = "insert into Z(Dane, Proc, Kiedy) values ('" + QByteArray(250, 'x') + "', '31', 45000.5)";

    std::vector<qint64> nasze, najmniej;
    QElapsedTimer zegar;
    for ([[maybe_unused]] auto _ : stan) {
        zegar.start();
        host.Wyslij("BazaSADow.ZwolnionoDoProc", tekst.constData());
        nasze.push_back(zegar.nsecsElapsed());
        // This alone is the time that the benchmark reports; the plain road reaches the output
        // through the counters.
        stan.SetIterationTime(double(nasze.back()) / 1e9);

        zegar.start();
        // Reads the text into an object that is dropped at once, then commits one row: together
        // the least that a release has to do.
        TZwolnionySAD().SetJakoQVAnsiString(tekst);
        if (zwykla.Wykonaj(insert.constData()) < 0) stan.SkipWithError("the plain insert failed");
        najmniej.push_back(zegar.nsecsElapsed());
    }
    // Each release must have left exactly one row, or the times are worthless. The words not
    // indexed make SQLite count in the table itself instead of an index.
    if (TZwyklaBaza(host.Plik("suite.db")).Wykonaj("select count(*) from Zorvan not indexed") != stan.iterations())
        return stan.SkipWithError("rows are missing");
    // Medians, so that a few slow syncs do not move the result; nanoseconds become milliseconds.
    stan.counters["ours_ms"] = Mediana(nasze) / 1e6;
    stan.counters["least_ms"] = Mediana(najmniej) / 1e6;
    stan.counters["ratio"] = Mediana(nasze) / Mediana(najmniej);
}

// With the start of the program.
void Powitanie(benchmark::State& stan, bool pustaBaza) {
    for ([[maybe_unused]] auto _ : stan) {
        THost host;
        // For a later start the host is opened and closed once beforehand, so that the timed
        // greeting finds what the first one left behind.
        if (!pustaBaza) {
            host.Wyslij("QVPluginy.Halo");
            host.Wyslij("FreeLibrary");
        }
        QElapsedTimer zegar;
        zegar.start();
        host.Wyslij("QVPluginy.Halo");
        stan.SetIterationTime(double(zegar.nsecsElapsed()) / 1e9);
        if (!host.Otwarta) stan.SkipWithError("the plug-in did not open");
    }
}

// UseManualTime takes the times given by SetIterationTime, without which the plain road would be
// counted as well. The count of rounds is fixed because a round lasts longer than the time it
// reports.
BENCHMARK(Zwolnienie)->Arg(5)->Arg(999)->Iterations(300)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Powitanie, pierwsze, true)->Iterations(10)->UseManualTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Powitanie, kolejne, false)->Iterations(10)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace

int main(int argc, char** argv) {
    const QTemporaryDir katalog;
    // Set before any benchmark runs, so that no host works in the user's own folders.
    qputenv("XDG_CONFIG_HOME", katalog.path().toUtf8());
    qputenv("XDG_DATA_HOME", katalog.path().toUtf8());
    qunsetenv("DISPLAY");  // or the plug-in would ask whether to make the database
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
}
