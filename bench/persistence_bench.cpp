// What a context costs: 100,000 objects loaded and 10,000 saved through it, against loops written by hand.
// All roads start and end with the same objects, and have the same checks in the table and the same durability.
#include "db/login/mssql_options.h"
#include "db/sessions/database_pool.h"
#include "persistence/contexts/context.h"
#include "services/ole_thread.h"
#include <QCoreApplication>
#include <QSqlDatabase>
#include <QSqlQuery>
#include <QTemporaryDir>
#include <QVariant>
#include <benchmark/benchmark.h>
#include <cmath>
#include <sqlite3.h>

namespace {

// Loads and saves a table of lots by three roads: a context, a loop over the SQLite interface, and
// QtSql for reading. Each road is a class that is built from a file path and has Zapisz, Wczytaj
// and Oproznij, so the benchmark templates can take any of them. TProbaPartii makes the sample,
// saves it, reads it back and compares the two before anything is timed. That check relies on
// Zapisz writing the new Ids into the objects.
class TPartia : public TObiekt {
    KLASA(TPartia, TObiekt);
    POLE(0, Id, TPoleInteger);
    POLE(1, Nr, TPoleInteger);
    POLE(2, KodCN, TPoleString);
    POLE(3, Opis, TPoleString);
    POLE(4, Masa, TPoleDouble);
    POLE(5, Wartosc, TPoleCurrency);
    POLE(6, Data, TPoleDateTime);
};
KLASA_DEF(TPartia);

class TPartie : public TListaTyp<TPartia> {
    LISTA(TPartie);
};
LISTA_DEF(TPartie);

// Both reading loops take the columns by position, from Id at 0 to Data at 6, so a change of order
// here must be repeated in each of them.
constexpr char Zapytanie[] = "select Id, Nr, KodCN, Opis, Masa, Wartosc, Data from Partie";

// Rounds instead of cutting off: a product that comes out as 12344.9999 because of the binary
// fraction still gives 12345 units.
Currency Kwota(double wartosc) { return Currency::ZeSkali(std::llround(wartosc * Currency::Jednostka)); }

void Dodaj(TPartie& partie, int id, int nr, QString kod, QString opis, double masa, Currency wartosc, double data) {
    TPartia& partia = partie.Dodaj();
    partia.SetId(id);
    partia.SetNr(nr);
    partia.SetKodCN(std::move(kod));
    partia.SetOpis(std::move(opis));
    partia.SetMasa(masa);
    partia.SetWartosc(wartosc);
    partia.SetData({data});
}

class TKontekstPartii : public TQVKontekst {
    QString IdentKontekstu() const override { return u"Partie"_s; }
    const TKlasa* DefTypObiekt() const override { return &TPartia::KlasaStat(); }
    // Apart from the key no column is named here. The table that TPrzezKontekst creates has
    // columns named like the fields of TPartia.
    void PoUtworzeniuMetaDok(TQVMetaDok& metaDok) override {
        metaDok.SetPoleID(u"Id"_s);
        metaDok.MaperObiektDB().SetNazwaTabeli(u"Partie"_s);
        metaDok.MaperObiektDB().DodajKluczGlownyIPolaKlasyOprocz(TPartia::nrId, {}, u"Id"_s);
    }
};

class TPrzezKontekst {
public:
    explicit TPrzezKontekst(const QString& plik) {
        TOpcjeLogowMSSQL opcje;
        opcje.SetAdresBazy(u"sqlite:"_s + plik);
        FKontekst->UstawBazeDanych(FPula->GetDatabase(nullptr, &opcje, SesjaDomyslna.toString(), true, false));
        // This is SQL Server's dialect although the address names an SQLite file. TRecznie says
        // the same in SQLite's own: its length checks of 10 and 80 stand for the two varchar
        // sizes.
        FKontekst->WykonajSQL(u"create table Partie (Id int identity(1,1) primary key, Nr int not null, "
                              "KodCN varchar(10), Opis varchar(80), Masa float, Wartosc money, Data datetime)"_s);
    }
    void Oproznij() { FKontekst->WykonajSQL(u"delete from Partie"_s); }
    void Zapisz(TPartie& partie) { FKontekst->Zapisz(partie); }
    void Wczytaj(TPartie& partie) { FKontekst->Wczytaj(&partie); }

private:
    // Declared before the context, so the pool is there first and goes last.
    const TRef<IQVDatabasePool> FPula =
        Utworz<TImplemIQVDatabasePoolMS>(KlasaBazyDanych<TdtmQVDatabaseMS>(), TOtoczenieBaz());
    const TRef<TKontekstPartii> FKontekst = Utworz<TKontekstPartii>();
};

class TRecznie {
public:
    explicit TRecznie(const QString& plik) {
        // Without the mutex the connection must not be used by two threads at once.
        const int tryb = SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX;
        Sprawdz(sqlite3_open_v2(qUtf8Printable(plik), &FBaza, tryb, nullptr));
        // With a write-ahead log, "full" makes each commit wait until the log has reached the
        // disk.
        Wykonaj("pragma journal_mode=wal; pragma synchronous=full");
        // Strict makes SQLite refuse values of a wrong type. Autoincrement does not give out an Id
        // again, even after Oproznij has deleted its row.
        Wykonaj("create table Partie (Id integer primary key autoincrement, Nr integer not null, "
                "KodCN text check (length(KodCN) <= 10), Opis text check (length(Opis) <= 80), "
                "Masa real, Wartosc real, Data real) strict");
    }
    // SQLite refuses to close a connection that has open statements, so each method must finalize
    // what it prepares.
    ~TRecznie() { sqlite3_close(FBaza); }
    // A copy would close the same connection a second time.
    Q_DISABLE_COPY(TRecznie)

    void Oproznij() { Wykonaj("delete from Partie"); }

    void Zapisz(TPartie& partie) {
        // One transaction for the whole list; otherwise each insert would be a commit of its own
        // and wait for the disk.
        Wykonaj("begin");
        sqlite3_stmt* wstaw =
            Przygotuj("insert into Partie (Nr, KodCN, Opis, Masa, Wartosc, Data) values (?,?,?,?,?,?)");
        for (TPartia& partia : partie) {
            // SQLITE_STATIC means that SQLite does not copy the bytes, so both arrays must live
            // until the step is done. The next pass binds new ones before it steps again.
            const QByteArray kod = partia.KodCN().toUtf8(), opis = partia.Opis().toUtf8();
            sqlite3_bind_int(wstaw, 1, partia.Nr());
            sqlite3_bind_text(wstaw, 2, kod.constData(), int(kod.size()), SQLITE_STATIC);
            sqlite3_bind_text(wstaw, 3, opis.constData(), int(opis.size()), SQLITE_STATIC);
            sqlite3_bind_double(wstaw, 4, partia.Masa());
            sqlite3_bind_double(wstaw, 5, partia.Wartosc().JakoDouble());
            sqlite3_bind_double(wstaw, 6, partia.Data().Dni);
            sqlite3_step(wstaw);
            // Reset returns the error of the step before it, so one check covers both. It also
            // readies the statement for the next row.
            Sprawdz(sqlite3_reset(wstaw));
            // An integer primary key is the row's own number in SQLite, so this is the Id just
            // given.
            partia.SetId(int(sqlite3_last_insert_rowid(FBaza)));
        }
        sqlite3_finalize(wstaw);
        Wykonaj("commit");
    }

    void Wczytaj(TPartie& partie) {
        sqlite3_stmt* wynik = Przygotuj(Zapytanie);
        const auto tekst = [&](int nr) {
            // The text is asked for before its length, so that the length is that of the UTF-8
            // form. The pointer holds only until the next step, hence the copy into a QString.
            // Parameters are numbered from 1, but columns from 0.
            const auto* znaki = reinterpret_cast<const char*>(sqlite3_column_text(wynik, nr));
            return QString::fromUtf8(znaki, sqlite3_column_bytes(wynik, nr));
        };
        while (sqlite3_step(wynik) == SQLITE_ROW)
            Dodaj(partie, sqlite3_column_int(wynik, 0), sqlite3_column_int(wynik, 1), tekst(2), tekst(3),
                sqlite3_column_double(wynik, 4), Kwota(sqlite3_column_double(wynik, 5)),
                sqlite3_column_double(wynik, 6));
        // The loop ends on an error just as it does after the last row; finalize returns that
        // error, so a broken read is reported here.
        Sprawdz(sqlite3_finalize(wynik));
    }

private:
    void Sprawdz(int kod) const {
        if (kod != SQLITE_OK) ZglosBlad(QString::fromUtf8(sqlite3_errmsg(FBaza)));
    }
    void Wykonaj(const char* sql) { Sprawdz(sqlite3_exec(FBaza, sql, nullptr, nullptr, nullptr)); }
    sqlite3_stmt* Przygotuj(const char* sql) {
        sqlite3_stmt* instrukcja = nullptr;
        Sprawdz(sqlite3_prepare_v2(FBaza, sql, -1, &instrukcja, nullptr));
        return instrukcja;
    }

    sqlite3* FBaza = nullptr;
};

// Reads what the loop has written.
class TPrzezQtSql : public TRecznie {
public:
    // The base class creates the file and the table first; this is a second connection to them.
    // The path serves as its name, because adding a connection under a name in use would replace
    // the earlier one.
    explicit TPrzezQtSql(const QString& plik) : TRecznie(plik), FBaza(QSqlDatabase::addDatabase(u"QSQLITE"_s, plik)) {
        FBaza.setDatabaseName(plik);
        FBaza.open();
    }
    ~TPrzezQtSql() { FBaza.close(); }

    // Hides the base's method and does not override it. That is enough, as the templates call it
    // on the exact type.
    void Wczytaj(TPartie& partie) {
        QSqlQuery wynik(FBaza);
        // Must precede exec. The driver then need not keep the rows already passed.
        wynik.setForwardOnly(true);
        wynik.exec(QString::fromLatin1(Zapytanie));
        while (wynik.next())
            Dodaj(partie, wynik.value(0).toInt(), wynik.value(1).toInt(), wynik.value(2).toString(),
                wynik.value(3).toString(), wynik.value(4).toDouble(), Kwota(wynik.value(5).toDouble()),
                wynik.value(6).toDouble());
    }

private:
    QSqlDatabase FBaza;
};

// A new file whose table is full, once the objects have come back as they went in.
template<class TDroga> struct TProbaPartii {
    explicit TProbaPartii(int ile) {
        // For i = 1 this gives the code 10000037, a mass of 0.37 and the date 45000.015625.
        // Sixty-fourths are exact in binary, so the dates come back unchanged. The Id is 0 until
        // the row is saved.
        for (int i = 0; i < ile; ++i)
            Dodaj(Partie, 0, i, QString::number(10'000'000 + i * 37), u"Części do łożysk tocznych, partia %1"_s.arg(i),
                i * 0.37, Currency::ZeSkali(i * 12'345LL), 45'000 + i / 64.0);
        Droga.Zapisz(Partie);
        TPartie odczytane;
        Droga.Wczytaj(odczytane);
        if (odczytane.Porownaj(Partie) != 0) ZglosBlad(u"odczytano co innego, niż zapisano"_s);
    }

    TPartie Partie;
    // Declared before Droga, which needs its path, and so removed only after the connection to the
    // file has been closed.
    const QTemporaryDir Katalog;
    TDroga Droga{Katalog.filePath(u"baza"_s)};
};

template<class TDroga> void Wczytywanie(benchmark::State& stan) {
    TProbaPartii<TDroga> proba(100'000);
    for ([[maybe_unused]] auto _ : stan) {
        stan.PauseTiming();
        // Loading appends to the list, so it has to be emptied first; freeing the old objects is
        // not part of the time.
        proba.Partie.ZerujDane();
        stan.ResumeTiming();
        proba.Droga.Wczytaj(proba.Partie);
    }
}

template<class TDroga> void Zapisywanie(benchmark::State& stan) {
    TProbaPartii<TDroga> proba(10'000);
    for ([[maybe_unused]] auto _ : stan) {
        stan.PauseTiming();
        proba.Droga.Oproznij();
        // The rows and the Ids go together, so each pass starts as the first save did: an empty
        // table and objects that have no Id yet.
        proba.Partie.ZerujDanePol({TPartia::nrId});
        stan.ResumeTiming();
        proba.Droga.Zapisz(proba.Partie);
    }
}

}  // namespace

BENCHMARK(Wczytywanie<TRecznie>)->Unit(benchmark::kMillisecond);
BENCHMARK(Wczytywanie<TPrzezQtSql>)->Unit(benchmark::kMillisecond);
BENCHMARK(Wczytywanie<TPrzezKontekst>)->Unit(benchmark::kMillisecond);
// TPrzezQtSql is not listed, as it inherits this very loop.
BENCHMARK(Zapisywanie<TRecznie>)->Unit(benchmark::kMillisecond);
BENCHMARK(Zapisywanie<TPrzezKontekst>)->Unit(benchmark::kMillisecond);

int main(int argc, char** argv) {
    const QCoreApplication aplikacja(argc, argv);  // Qt finds its database drivers through it
    RozpocznijOLE();                               // as the plug-in's start does: its threads count on it
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks();
    // By now the benchmarks have returned, and their connections and contexts are gone with them.
    ZakonczOLE();
}
