// The embedded database with a listener, who hears of each statement and commit before it runs, and may throw or die.
#pragma once

#include "db/driver/sqlite/sqlite_provider.h"
#include <mutex>

// Wraps the sessions of the embedded database so that a test can step in just before the real
// work. Polacz wraps the real session in a TSesja, which wraps its statements in a TInstrukcja;
// their reported calls go to Powiedz first and then to the real object, so a listener that throws
// keeps the real call from being made. Executing, opening and committing are reported; procedures,
// the start of a transaction, rollbacks and savepoints pass in silence. The wrappers hold a
// reference to the provider, which must outlive them.
class TDostawcaPodsluchiwany : public TDostawcaSQLite {
public:
    using TSluchacz = std::function<void(const QString& sql)>;

    void Sluchaj(TSluchacz sluchacz) {  // it runs in the thread of the statement, and may use the database itself
        const std::lock_guard blokada(FZamek);
        FSluchacz = std::move(sluchacz);
    }

    std::unique_ptr<TSesjaSterownika> Polacz(const TUstawieniaPolaczenia& ustawienia) override {
        // The qualified call reaches the base class; a plain one would call this override again
        // without end.
        return std::make_unique<TSesja>(*this, TDostawcaSQLite::Polacz(ustawienia));
    }

private:
    void Powiedz(const QString& sql) {
        const std::lock_guard blokada(FZamek);
        // The listener is copied first, so that it may replace itself through Sluchaj while it
        // runs. The lock stays held during the call, so a listener must not wait for another
        // thread's statement or commit.
        if (const TSluchacz sluchacz = FSluchacz) sluchacz(sql);
    }

    struct TInstrukcja : TInstrukcjaSterownika {
        TInstrukcja(TDostawcaPodsluchiwany& dostawca, TSesjaSterownika& sesja, const QString& sql)
            : Dostawca(dostawca), Sql(sql), Prawdziwa(sesja.UtworzInstrukcje(sql)) {}
        int Wykonaj(std::span<TParametrBazy> parametry) override {
            Dostawca.Powiedz(Sql);
            return Prawdziwa->Wykonaj(parametry);
        }
        std::vector<TKolumnaBazy> Otworz(std::span<const TParametrBazy> parametry) override {
            Dostawca.Powiedz(Sql);
            return Prawdziwa->Otworz(parametry);
        }
        bool CzytajWiersz(std::span<TVariant> wiersz) override { return Prawdziwa->CzytajWiersz(wiersz); }
        void Zamknij() noexcept override { Prawdziwa->Zamknij(); }

        TDostawcaPodsluchiwany& Dostawca;
        const QString Sql;
        const std::unique_ptr<TInstrukcjaSterownika> Prawdziwa;
    };

    struct TSesja : TSesjaSterownika {
        TSesja(TDostawcaPodsluchiwany& dostawca, std::unique_ptr<TSesjaSterownika> prawdziwa)
            : Dostawca(dostawca), Prawdziwa(std::move(prawdziwa)) {}
        std::unique_ptr<TInstrukcjaSterownika> UtworzInstrukcje(const QString& sql) override {
            // The statement is made from the real session, not from *this, which would wrap
            // without end.
            return std::make_unique<TInstrukcja>(Dostawca, *Prawdziwa, sql);
        }
        std::vector<TParametrBazy> OpiszProcedure(const QString& nazwa) override {
            return Prawdziwa->OpiszProcedure(nazwa);
        }
        void WykonajProcedure(const QString& nazwa, std::span<TParametrBazy> parametry) override {
            Prawdziwa->WykonajProcedure(nazwa, parametry);
        }
        void StartTransaction(TQVTransIsolationLevel poziom) override { Prawdziwa->StartTransaction(poziom); }
        void Commit() override {
            Dostawca.Powiedz(u"COMMIT"_s);
            Prawdziwa->Commit();
        }
        void Rollback() override { Prawdziwa->Rollback(); }
        void Savepoint(const QString& nazwa) override { Prawdziwa->Savepoint(nazwa); }
        void RollbackToSavepoint(const QString& nazwa) override { Prawdziwa->RollbackToSavepoint(nazwa); }
        QString ServerVersion() override { return Prawdziwa->ServerVersion(); }
        QString ClientVersion() override { return Prawdziwa->ClientVersion(); }
        std::shared_ptr<const void> Wylacznosc() const override { return Prawdziwa->Wylacznosc(); }

        TDostawcaPodsluchiwany& Dostawca;
        const std::unique_ptr<TSesjaSterownika> Prawdziwa;
    };

    // Recursive, because a listener that uses the database comes back to Powiedz in the same
    // thread.
    std::recursive_mutex FZamek;
    TSluchacz FSluchacz;
};
