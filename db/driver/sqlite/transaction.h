// The server's transactions on a file that has one writer at a time.
// SQLite's own transaction reads the file as it first saw it, and cannot write once another one has. So it begins only
// with the first write; until then each read stands alone and sees what is committed.
#pragma once

#include "db/driver/sqlite/handles.h"
#include "db/driver/sqlite/locks.h"
#include "db/driver/sqlite/sequences.h"
#include <QStringList>
#include <array>

// The table of named locks has a file of its own: taking one must not wait for the caller's own transaction.
enum TPlikBazy : quint8 { pbGlowny, pbBlokad };
constexpr const char* SchematyPlikow[] = {"main", "blokady"};

class TTransakcjaSQLite {
public:
    TTransakcjaSQLite(TUchwytSQLite& uchwyt, const QString& plik);
    ~TTransakcjaSQLite();

    void Rozpocznij(TQVTransIsolationLevel poziom);
    void Zatwierdz();
    void Wycofaj();
    void UstawPunkt(const QString& nazwa);
    void WycofajDoPunktu(const QString& nazwa);

    void PrzedInstrukcja();

    // Whatever changes a file goes through one of these. The first is for one statement of SQLite, the second makes
    // several of them all or nothing.
    template<class TZapis> void Zapisz(TPlikBazy plik, TZapis zapis);
    void ZapiszRazem(TPlikBazy plik, const std::function<void()>& zapis);

    // To the end of the transaction, against the other sessions of this process that ask the same.
    void ZablokujWiersz(const QString& tabela, qint64 wiersz);

    int LimitCzekania() const { return FLimitMs; }
    void UstawLimitCzekania(int ms);  // negative: none

    TSekwencjeSQLite Sekwencje;

private:
    // Prepared once: a list that is saved sets a savepoint for each of its objects.
    struct TPoleceniaPunktu {
        TPolecenieSQLite Ustaw, Zwolnij;
    };

    TPoleceniaPunktu& PoleceniaPunktu(qsizetype nr);
    void WymagajOtwartej() const;
    void WymagajPliku() const;
    void PrzedZapisem(TPlikBazy plik);
    void PoNieudanymZapisie(bool pierwszym) noexcept;
    void ZwolnijNiezapisywanePliki() noexcept;
    void WycofajWSQLite() noexcept;
    void Zakoncz() noexcept;
    bool TrwaWSQLite() const { return !sqlite3_get_autocommit(FUchwyt.Baza()); }

    TUchwytSQLite& FUchwyt;
    const std::array<QString, 2> FBlokadyPlikow;
    TBlokadySesji FBlokady;
    std::array<bool, 2> FZajetePliki{};
    QStringList FPunkty;  // SQLite knows them by their positions
    std::vector<TPoleceniaPunktu> FPoleceniaPunktow;
    int FLimitMs = 0;
    bool FOtwarta = false;     // as the caller sees it
    bool FRozpoczeta = false;  // in SQLite too
};

template<class TZapis> void TTransakcjaSQLite::Zapisz(TPlikBazy plik, TZapis zapis) {
    const bool pierwszy = FOtwarta && !FRozpoczeta;
    try {
        PrzedZapisem(plik);
        if (plik == pbGlowny) Sekwencje.PrzedZapisem();
        zapis();
    } catch (...) {
        PoNieudanymZapisie(pierwszy);
        throw;
    }
    if (!FOtwarta) ZwolnijNiezapisywanePliki();
}
