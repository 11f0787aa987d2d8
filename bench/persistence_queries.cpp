// What object queries in memory cost: a query over a million objects beside SQLite on a table without indexes,
// and DISTINCT over ten times the rows.
#include "example/goods.h"
#include "persistence/queries/execution.h"
#include <QElapsedTimer>
#include <benchmark/benchmark.h>
#include <sqlite3.h>

namespace {

// Measures queries over objects in memory in two ways: against SQLite holding a copy of the same
// data, and against themselves on a tenth of the objects. Both benchmarks fill a list by fixed
// formulas, check that the answers are right, and only then let Porownaj run the two roads in
// turn. The figures to read are its counters, as the time that the library reports for an
// iteration covers both roads together.
constexpr int IleTowarow = 1'000'000;

// The row numbers are all different, so that both roads have to give the same order.
void Wypelnij(TListaTowarow& towary) {
    // The products outgrow 32 bits: 999,999 * 104,729 is over 10^11.
    for (qint64 i = 0; i < IleTowarow; ++i) {
        TTowar& towar = towary.Dodaj();
        // Each two neighbours share a code: 2 and 3 both give 10007919. A million objects thus
        // have 500,000 codes, all of eight digits, so comparing them as texts agrees with
        // comparing them as numbers.
        towar.SetKodCN(QString::number(10'000'000 + i / 2 * 7919 % 80'000'000));
        // Runs evenly through 0 to 999, so a condition of less than 200 lets a fifth of the
        // objects through.
        towar.SetIlosc(int(i * 31 % 1000));
        // 104,729 has no common factor with a million, so each number from 0 to 999,999 comes
        // exactly once.
        towar.SetNrWiersza(int(i * 104'729 % IleTowarow));
    }
}

class TTabelaTowarow {
public:
    explicit TTabelaTowarow(const TListaTowarow& towary) {
        sqlite3_open_v2(":memory:", &FBaza, SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX, nullptr);
        // The transaction opened here ends with the commit after the loop, so the million inserts
        // are one unit of work.
        sqlite3_exec(FBaza, "create table T (KodCN text, Ilosc integer, NrWiersza integer); begin", {}, {}, {});
        sqlite3_stmt* wstaw = Przygotuj("insert into T values (?, ?, ?)");
        for (const TTowar& towar : towary) {
            // Not copied by SQLite, so it must outlive the step below.
            const QByteArray kod = towar.KodCN().toUtf8();
            sqlite3_bind_text(wstaw, 1, kod.constData(), int(kod.size()), SQLITE_STATIC);
            sqlite3_bind_int(wstaw, 2, towar.Ilosc());
            sqlite3_bind_int(wstaw, 3, towar.NrWiersza());
            sqlite3_step(wstaw);
            sqlite3_reset(wstaw);
        }
        sqlite3_finalize(wstaw);
        sqlite3_exec(FBaza, "commit", {}, {}, {});
    }
    ~TTabelaTowarow() { sqlite3_close(FBaza); }
    Q_DISABLE_COPY(TTabelaTowarow)

    std::vector<int> Liczby(const QByteArray& sql) {
        std::vector<int> liczby;
        sqlite3_stmt* wynik = Przygotuj(sql.constData());
        // Only the first column is read, as an integer, whatever else the query selects.
        while (sqlite3_step(wynik) == SQLITE_ROW)
            liczby.push_back(sqlite3_column_int(wynik, 0));
        sqlite3_finalize(wynik);
        return liczby;
    }

private:
    sqlite3_stmt* Przygotuj(const char* sql) {
        sqlite3_stmt* instrukcja = nullptr;
        if (sqlite3_prepare_v2(FBaza, sql, -1, &instrukcja, nullptr) != SQLITE_OK)
            ZglosBlad(QString::fromUtf8(sqlite3_errmsg(FBaza)));
        return instrukcja;
    }

    sqlite3* FBaza = nullptr;
};

TRef<IQVObjSelectResult> Wybierz(TListaTowarow& towary, const QString& zapytanie, int ile = IleTowarow) {
    const auto wynik = Utworz<TImplemIQVObjSelectResult>();
    // The last two arguments are the first and the last object to search, both included: 100,000
    // objects are 0 to 99,999. They limit the source and not the result, as the counts checked in
    // the DISTINCT benchmark show.
    TQVObjQuery::QVObjQuery(towary, zapytanie, {}, *wynik, true, nullptr, 0, ile - 1);
    return wynik;
}

// The best times of two roads that take turns, and their ratio.
void Porownaj(benchmark::State& stan, const char* nazwaA, const auto& a, const char* nazwaB, const auto& b) {
    double czasA = std::numeric_limits<double>::max(), czasB = czasA;
    // Keeps the lowest time, as disturbances from outside can only add to it. Freeing the result
    // is included, since it is a temporary.
    const auto zmierz = [](const auto& droga, double& najlepszy) {
        QElapsedTimer zegar;
        zegar.start();
        benchmark::DoNotOptimize(droga());
        najlepszy = std::min(najlepszy, double(zegar.nsecsElapsed()) / 1e6);
    };
    // The roads alternate within an iteration, so a slow spell of the machine touches both alike.
    while (stan.KeepRunning()) {
        zmierz(a, czasA);
        zmierz(b, czasB);
    }
    // Times of 30 ms and 20 ms give a ratio of 1.5; below 1 the first road is the faster.
    stan.counters = {{nazwaA, czasA}, {nazwaB, czasB}, {"stosunek", czasA / czasB}};
}

void ZapytanieWobecSQLite(benchmark::State& stan) {
    TListaTowarow towary;
    Wypelnij(towary);
    TTabelaTowarow tabela(towary);
    // One text serves both engines, so their conditions and order cannot drift apart.
    const QByteArray warunki = "where Ilosc < 200 and KodCN > '50000000' order by NrWiersza";
    const auto wSQLite = [&] { return tabela.Liczby("select NrWiersza from T " + warunki); };
    const auto wPamieci = [&] {
        std::vector<int> liczby;
        // Fetching each value through the result is part of the measured time, as it is on the
        // SQLite side.
        for (const auto wynik = Wybierz(towary, QString::fromUtf8("select NrWiersza " + warunki)); !wynik->Eof();
             wynik->Next())
            liczby.push_back(wynik->Field(0).JakoVariant().JakoInteger());
        return liczby;
    };
    // The vectors are compared with their order. An empty answer is refused too, because two empty
    // ones would agree without proving anything.
    if (wPamieci() != wSQLite() || wSQLite().empty()) return stan.SkipWithError("the results differ");
    Porownaj(stan, "obiekty_ms", wPamieci, "sqlite_ms", wSQLite);
}
BENCHMARK(ZapytanieWobecSQLite)->Iterations(10)->Unit(benchmark::kMillisecond);

void DistinctDziesiecRazyWiecej(benchmark::State& stan) {
    TListaTowarow towary;
    Wypelnij(towary);
    const auto rozne = [&](int ile) { return Wybierz(towary, u"select distinct KodCN"_s, ile)->Count(); };
    const auto wszystkie = [&] { return rozne(IleTowarow); };
    const auto dziesiata = [&] { return rozne(IleTowarow / 10); };
    // Neighbours share a code and both sizes are even, so exactly half remain: 500,000 of a
    // million and 50,000 of 100,000.
    if (wszystkie() != IleTowarow / 2 || dziesiata() != IleTowarow / 20) return stan.SkipWithError("a wrong result");
    // A ratio near 10 means that the cost grows in line with the rows; near 100 it would be
    // quadratic.
    Porownaj(stan, "milion_ms", wszystkie, "sto_tysiecy_ms", dziesiata);
}
BENCHMARK(DistinctDziesiecRazyWiecej)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
