// What the database layer costs: 100,000 rows written and read through it, and by plain calls of SQLite.
// Both roads start and end with the program's own values, and have the same checks in the table and the same
// durability.
#include "db/driver/sqlite/sqlite_provider.h"
#include "testing/db/connections.h"
#include <QTemporaryDir>
#include <benchmark/benchmark.h>
#include <cmath>
#include <sqlite3.h>

namespace {

// Both roads run these same two statements, so a difference in time is not one of SQL. The order
// of the columns is that of the fields in TWiersz, which both readers rely on.
constexpr char Wstawienie[] = "insert into Towary (Nr, KodCN, Opis, Masa, Wartosc, Data) values (:0,:1,:2,:3,:4,:5)";
constexpr char Zapytanie[] = "select Nr, KodCN, Opis, Masa, Wartosc, Data from Towary";

struct TWiersz {
    int Nr = 0;
    QString KodCN, Opis;
    double Masa = 0;
    Currency Wartosc;
    TDateTime Data;
    // Compares doubles exactly: a value has to come back from the database bit for bit.
    bool operator==(const TWiersz&) const = default;
};
using TWiersze = std::vector<TWiersz>;

TWiersze Dane() {
    TWiersze wiersze(100'000);
    for (int i = 0; TWiersz & wiersz : wiersze) {
        // The values keep within the checks of the table: the largest code is 13,699,963, eight
        // characters of the ten allowed. Dates go in steps of 1/64 of a day, which a double holds
        // exactly.
        wiersz = {i, QString::number(10'000'000 + i * 37), u"Części do łożysk tocznych, partia %1"_s.arg(i), i * 0.37,
            Currency::ZeSkali(i * 12'345LL), {45'000 + i / 64.0}};
        ++i;
    }
    return wiersze;
}

class TPrzezWarstwe {
public:
    explicit TPrzezWarstwe(const QString& plik) : FBaza({u"sqlite"_s, 0, plik, {}, {}, {}}) {}

    void UtworzTabele() {
        FBaza.Wykonaj(FPolaczenie,
            u"create table Towary (Nr int not null, KodCN varchar(10), Opis varchar(80), Masa float, "
            "Wartosc money, Data datetime)"_s);
    }
    void Oproznij() { FBaza.Wykonaj(FPolaczenie, u"delete from Towary"_s); }

    void Zapisz(const TWiersze& wiersze) {
        // One transaction around all rows, as on the plain road; a commit for each would measure
        // the disk.
        TTransakcja transakcja(FPolaczenie);
        const auto wstaw = FBaza.Instrukcja(FPolaczenie, QString::fromLatin1(Wstawienie));
        // Prepared once, then run with new parameters for each row.
        wstaw->Prepare();
        for (const TWiersz& w : wiersze)
            wstaw->ExecuteParams({w.Nr, w.KodCN, w.Opis, w.Masa, w.Wartosc, w.Data});
        transakcja.Commit();
    }

    void Czytaj(auto przyjmij) {
        const TRef<IQVDataSetRO> wynik = FBaza.Otworz(FPolaczenie, QString::fromLatin1(Zapytanie));
        for (; !wynik->JestKoniec(); wynik->Nastepny())
            przyjmij(TWiersz{wynik->PoleNr(0).AsInteger(), wynik->PoleNr(1).AsString(), wynik->PoleNr(2).AsString(),
                wynik->PoleNr(3).AsFloat(), wynik->PoleNr(4).AsCurrency(), wynik->PoleNr(5).AsDateTime()});
    }

private:
    TBazaTestowa FBaza;
    // Made from FBaza, so it must stay declared behind it.
    const TRef<IQVDBConnection> FPolaczenie = FBaza.Polaczenie();
};

class TWprost {
public:
    explicit TWprost(const QString& plik) {
        // Without the flag for creating, the file must exist already; NowyPlik makes it. No mutex
        // is needed, as one thread uses the connection.
        Sprawdz(sqlite3_open_v2(qUtf8Printable(plik), &FBaza, SQLITE_OPEN_READWRITE | SQLITE_OPEN_NOMUTEX, nullptr));
        Wykonaj("pragma synchronous=full");
    }
    ~TWprost() { sqlite3_close(FBaza); }
    Q_DISABLE_COPY(TWprost)

    void UtworzTabele() {
        // A strict table with length checks stands for the column types and limits that the other
        // road declares.
        Wykonaj("create table Towary (Nr integer not null, KodCN text check (length(KodCN) <= 10), "
                "Opis text check (length(Opis) <= 80), Masa real, Wartosc real, Data real) strict");
    }
    void Oproznij() { Wykonaj("delete from Towary"); }

    void Zapisz(const TWiersze& wiersze) {
        Wykonaj("begin");
        sqlite3_stmt* wstaw = Przygotuj(Wstawienie);
        for (const TWiersz& w : wiersze) {
            // SQLITE_STATIC makes SQLite read these buffers in place, so they must live until the
            // step is done.
            const QByteArray kod = w.KodCN.toUtf8(), opis = w.Opis.toUtf8();
            // Parameters count from 1 in the order of their appearance, so :0 is number 1; the
            // columns of a result count from 0.
            sqlite3_bind_int(wstaw, 1, w.Nr);
            sqlite3_bind_text(wstaw, 2, kod.constData(), int(kod.size()), SQLITE_STATIC);
            sqlite3_bind_text(wstaw, 3, opis.constData(), int(opis.size()), SQLITE_STATIC);
            sqlite3_bind_double(wstaw, 4, w.Masa);
            sqlite3_bind_double(wstaw, 5, w.Wartosc.JakoDouble());
            sqlite3_bind_double(wstaw, 6, w.Data.Dni);
            sqlite3_step(wstaw);
            // Reset returns the error of the step before it, so this one check covers both.
            Sprawdz(sqlite3_reset(wstaw));
        }
        sqlite3_finalize(wstaw);
        Wykonaj("commit");
    }

    void Czytaj(auto przyjmij) {
        sqlite3_stmt* wynik = Przygotuj(Zapytanie);
        const auto tekst = [&](int nr) {
            // The text is asked for before its length, so that the length is that of the UTF-8
            // form. The pointer holds until the next step, hence the copy.
            const auto* znaki = reinterpret_cast<const char*>(sqlite3_column_text(wynik, nr));
            return QString::fromUtf8(znaki, sqlite3_column_bytes(wynik, nr));
        };
        // Money comes back as a double, so it is scaled and rounded to the nearest whole unit;
        // cutting it off could lose one unit to a binary fraction.
        while (sqlite3_step(wynik) == SQLITE_ROW)
            przyjmij(TWiersz{sqlite3_column_int(wynik, 0), tekst(1), tekst(2), sqlite3_column_double(wynik, 3),
                Currency::ZeSkali(std::llround(sqlite3_column_double(wynik, 4) * Currency::Jednostka)),
                {sqlite3_column_double(wynik, 5)}});
        // The loop ends on an error as it does after the last row, and finalizing tells the two
        // apart.
        Sprawdz(sqlite3_finalize(wynik));
    }

private:
    void Sprawdz(int kod) const {
        if (kod != SQLITE_OK) ZglosBlad(QString::fromUtf8(sqlite3_errmsg(FBaza)));
    }
    void Wykonaj(const char* sql) { Sprawdz(sqlite3_exec(FBaza, sql, nullptr, nullptr, nullptr)); }
    // The caller owns the statement and has to finalize it before the connection is closed.
    sqlite3_stmt* Przygotuj(const char* sql) {
        sqlite3_stmt* instrukcja = nullptr;
        Sprawdz(sqlite3_prepare_v2(FBaza, sql, -1, &instrukcja, nullptr));
        return instrukcja;
    }

    sqlite3* FBaza = nullptr;
};

// A new file whose table is full, once the rows have come back as they went in.
template<class TDroga> struct TProba {
    TProba() {
        Droga.UtworzTabele();
        Droga.Zapisz(Wiersze);
        TWiersze odczytane;
        Droga.Czytaj([&](TWiersz wiersz) { odczytane.push_back(std::move(wiersz)); });
        // Proves that the road is correct before its speed is measured.
        if (odczytane != Wiersze) ZglosBlad(u"odczytano co innego, niż zapisano"_s);
    }
    QString NowyPlik() const {
        UtworzBazeSQLite(Katalog.filePath(u"baza"_s));
        return Katalog.filePath(u"baza"_s);
    }

    const TWiersze Wiersze = Dane();
    const QTemporaryDir Katalog;
    // Must stay last: NowyPlik needs Katalog to exist, and in the reverse order of destruction the
    // connection closes before the folder is removed.
    TDroga Droga{NowyPlik()};
};

template<class TDroga> void Zapis(benchmark::State& stan) {
    TProba<TDroga> proba;
    for ([[maybe_unused]] auto _ : stan) {
        // Emptying the table is not timed. It is needed in the first round too, since TProba
        // leaves the table full.
        stan.PauseTiming();
        proba.Droga.Oproznij();
        stan.ResumeTiming();
        proba.Droga.Zapisz(proba.Wiersze);
    }
}

template<class TDroga> void Odczyt(benchmark::State& stan) {
    TProba<TDroga> proba;
    // Keeps the compiler from dropping the values that were read.
    for ([[maybe_unused]] auto _ : stan)
        proba.Droga.Czytaj([](TWiersz wiersz) { benchmark::DoNotOptimize(wiersz); });
}

}  // namespace

BENCHMARK(Zapis<TWprost>)->Unit(benchmark::kMillisecond);
BENCHMARK(Zapis<TPrzezWarstwe>)->Unit(benchmark::kMillisecond);
BENCHMARK(Odczyt<TWprost>)->Unit(benchmark::kMillisecond);
BENCHMARK(Odczyt<TPrzezWarstwe>)->Unit(benchmark::kMillisecond);
BENCHMARK_MAIN();
