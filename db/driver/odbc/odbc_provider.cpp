/*
 * Opens sessions on a server through ODBC and runs statements, procedures and transactions over
 * one connection. The login has a thread of its own; the session that it yields holds the single
 * running batch, while the statements made from it keep their text and a mark that their rows are
 * open. A call that starts a text first checks that the session is ready. Failures pass through
 * one guard, which drops the batch and settles whether the connection and the transaction can
 * still be used. A transaction found to be over blocks further work until Rollback.
 */
#include "db/driver/odbc/odbc_provider.h"
#include "db/driver/error_numbers.h"
#include "db/driver/long_work.h"
#include "db/driver/odbc/batch.h"
#include "db/driver/odbc/server_entry.h"
#include "db/driver/odbc/statement_texts.h"
#include "db/driver/server_texts.h"
#include <future>
#include <thread>

namespace {

// The condition matters because the server may have ended the transaction already, and a rollback
// without one would be an error of its own.
QString WycofanieOtwartej() { return u"IF @@TRANCOUNT > 0 %1"_s.arg(TekstWycofania); }

class TPolaczenieODBC {
public:
    TPolaczenieODBC(const QString& lancuch, int sekundy) {
        // The limit has to be set before connecting, as it governs the login itself.
        SQLSetConnectAttrW(Uchwyt, SQL_ATTR_LOGIN_TIMEOUT, LiczbaODBC(sekundy), 0);
        Uchwyt.Sprawdz(
            SQLDriverConnectW(Uchwyt, nullptr, TekstODBC(lancuch), SQL_NTS, nullptr, 0, nullptr, SQL_DRIVER_NOPROMPT));
    }
    // Disconnecting comes before the members free their handles. If the constructor throws, this
    // body does not run, and the handles alone are freed.
    ~TPolaczenieODBC() { SQLDisconnect(Uchwyt); }

    QString Informacja(SQLUSMALLINT ktora) const {
        return CzytajTekstODBC([&](SQLWCHAR* bufor, SQLSMALLINT bajtow) {
            Uchwyt.Sprawdz(SQLGetInfoW(Uchwyt, ktora, bufor, bajtow, nullptr));
        });
    }

    bool Martwe() const {
        SQLULEN martwe = SQL_CD_FALSE;
        SQLGetConnectAttrW(Uchwyt, SQL_ATTR_CONNECTION_DEAD, &martwe, 0, nullptr);
        return martwe == SQL_CD_TRUE;
    }

    // The environment is the parent of the connection handle: declared first, it is made first and
    // freed last.
    const TUchwytODBC Srodowisko{SQL_HANDLE_ENV};
    const TUchwytODBC Uchwyt{SQL_HANDLE_DBC, Srodowisko};
};

// The driver stays in its auto-commit mode: transactions are texts, for it knows neither savepoints nor snapshots.
class TSesjaODBC : public TSesjaSterownika {
public:
    TSesjaODBC(const TProfilODBC& profil, const QString& lancuch, const TUstawieniaPolaczenia& ustawienia)
        : FProfil(profil), FPolaczenie(lancuch, SekundyNaPolaczenie(ustawienia)),
          FSekundyNaOdpowiedz(SekundyNaOdpowiedz(ustawienia)) {
        Wykonaj({TekstUstawienSesji(ustawienia)});
    }

    std::unique_ptr<TInstrukcjaSterownika> UtworzInstrukcje(const QString& sql) override;

    std::vector<TParametrBazy> OpiszProcedure(const QString& nazwa) override {
        const TParametrBazy parametry[] = {{{}, ftWideString, ptInput, NazwaProcedurySQL(nazwa)}};
        // The row gets as many places as the query has columns. CzytajWiersz refills it for each
        // parameter, and the list keeps copies.
        TArrayOfVariant wiersz(
            Otworz(TTekstZeZnacznikami(ZapytanieOParametry.toString()).DoOtwarcia(parametry), parametry).size());
        std::vector<TArrayOfVariant> wiersze;
        while (CzytajWiersz(wiersz))
            wiersze.push_back(wiersz);
        // No rows mean that there is no such procedure, so the query must give at least one row
        // even for a procedure without parameters.
        if (wiersze.empty()) throw EBladSterownika(BladBrakProcedury, u"brak procedury "_s + nazwa);
        return ParametryProcedury(wiersze);
    }

    void WykonajProcedure(const QString& nazwa, std::span<TParametrBazy> parametry) override {
        Wykonaj(WywolanieProcedury(nazwa, parametry), parametry);
    }

    void StartTransaction(TQVTransIsolationLevel poziom) override {
        if (FTransakcja == trOtwarta) throw EBladSterownika(0, u"transakcja jest już aktywna"_s);
        // The state changes only after the server has agreed. If this fails, the guard in Wykonaj
        // rolls back whatever may have been opened.
        Wykonaj({TekstPoczatkuTransakcji(poziom)});
        FTransakcja = trOtwarta;
        FPoziom = poziom;
    }

    void Commit() override {
        // On a failure the next line is not reached, and the state is what UstalStanPoBledzie has
        // found: still open or interrupted. Either way Rollback has work to do.
        Wykonaj({TekstZatwierdzenia.toString() + PowrotPoziomu()});
        FTransakcja = trBrak;
    }

    void Rollback() override {
        if (FTransakcja == trBrak) return;
        // Cleared before the call, because SprawdzGotowosc refuses to run anything in an
        // interrupted transaction, and a failure must not mark it as interrupted again.
        FTransakcja = trBrak;
        try {
            Wykonaj({WycofanieOtwartej() + PowrotPoziomu()});
        } catch (const EBladSterownika&) {
            FZerwana = true;  // the transaction may be open still, and would swallow all later work
            throw;
        }
    }

    void Savepoint(const QString& nazwa) override { Wykonaj({TekstPunktuZapisu(nazwa)}); }
    void RollbackToSavepoint(const QString& nazwa) override { Wykonaj({TekstWycofaniaDoPunktu(nazwa)}); }

    QString ServerVersion() override { return FPolaczenie.Informacja(SQL_DBMS_VER); }
    QString ClientVersion() override { return FPolaczenie.Informacja(SQL_DRIVER_VER); }

    // Runs a text to the end of all its results and gives the number of rows. Wyjscia tells, for
    // each column of the output row, which parameter it belongs to, or by LiczbaWierszyWsadu that
    // it holds the row count.
    int Wykonaj(const TPolecenieODBC& polecenie, std::span<TParametrBazy> parametry = {}) {
        SprawdzGotowosc();
        return PilnujStanu([&] {
            TArrayOfVariant wyjscia(polecenie.Wyjscia.size(), TVariant::Null());
            // One row is read from each result with columns, and a later one overwrites the
            // earlier, so the output values have to come last. Without outputs the rows are
            // skipped.
            for (bool sa = Uruchom(polecenie, parametry); sa; sa = FWsad->NastepnyWynik())
                if (!wyjscia.empty()) FWsad->CzytajWiersz(wyjscia);

            // The batch leaves FWsad here and is destroyed at the end of this line, so the session
            // is free for the next text.
            int ileWierszy = std::exchange(FWsad, nullptr)->IleWierszy();
            // The caller's parameters are written only now, after all results have passed without
            // an error. With Wyjscia {2, LiczbaWierszyWsadu} and the row {'abc', 4}, parameter 2
            // becomes 'abc' and 4 is returned; a Null count keeps the driver's.
            for (size_t i = 0; i < wyjscia.size(); ++i)
                if (const int numer = polecenie.Wyjscia[i]; numer != LiczbaWierszyWsadu)
                    parametry[numer].Wartosc = wyjscia[i];
                else if (!wyjscia[i].Pusty())
                    ileWierszy = wyjscia[i].JakoInteger();
            return ileWierszy;
        });
    }

    std::vector<TKolumnaBazy> Otworz(const TPolecenieODBC& polecenie, std::span<const TParametrBazy> parametry) {
        SprawdzGotowosc();
        return PilnujStanu([&] {
            // Whether there are columns is known only after running, so a text without them has
            // already been carried out when this error is thrown.
            if (!Uruchom(polecenie, parametry)) throw EBladSterownika(0, u"SQL statement doesn't return rows"_s);
            return FWsad->Kolumny();
        });
    }

    // Only rows of the first result with columns are given. At their end the remaining results are
    // run through, so an error late in the batch comes out of the read that would have answered
    // false.
    bool CzytajWiersz(std::span<TVariant> wiersz) {
        if (FWsad && PilnujStanu([&] { return FWsad->CzytajWiersz(wiersz); })) return true;
        Dokoncz();
        return false;
    }

    void Zamknij() noexcept {
        // An error goes no further than this, but the guard has recorded its effect: if it ended
        // the transaction, the next text is refused.
        WykonajMimoBledow(u"TSesjaODBC.Zamknij", [&] { Dokoncz(); });
    }

private:
    // trPrzerwana means that the transaction is over on the server, or that nobody could find out.
    // Only Rollback leads out of it.
    enum TStanTransakcji : quint8 { trBrak, trOtwarta, trPrzerwana };

    void SprawdzGotowosc() const {
        if (FZerwana) throw BladZerwania();
        // Without this refusal, later statements would run in auto-commit mode and stay, though
        // the work before them is gone.
        if (FTransakcja == trPrzerwana) throw BladPrzerwania();
        if (FWsad) throw BladNieodczytanychWierszy();
    }

    bool Uruchom(const TPolecenieODBC& polecenie, std::span<const TParametrBazy> parametry) {
        std::vector<TParametrODBC> wartosci;
        wartosci.reserve(polecenie.Wejscia.size());
        for (const int numer : polecenie.Wejscia)
            wartosci.emplace_back(parametry[numer]);
        // With the default of 60 seconds this makes 3600, the hour meant for work on the structure
        // of a database.
        constexpr int RazyDluzsza = 60;
        // The batch is kept even if the text gives no columns, as Wykonaj still asks it for the
        // row count.
        FWsad = std::make_unique<TWsadODBC>(
            FPolaczenie.Uchwyt, TDlugaPraca::Trwa() ? FSekundyNaOdpowiedz * RazyDluzsza : FSekundyNaOdpowiedz);
        return FWsad->Uruchom(FProfil.Przeloz ? FProfil.Przeloz(polecenie.Sql) : polecenie.Sql, std::move(wartosci));
    }

    // An error may wait in any of the results that are left.
    void Dokoncz() {
        // On an error the guard has already dropped the batch, and the exception ends the loop.
        while (FWsad)
            if (!PilnujStanu([&] { return FWsad->NastepnyWynik(); })) FWsad.reset();
    }

    // Every step that talks to the server for a caller goes through here. The error is caught by
    // reference, so the number corrected below travels on with the rethrown exception.
    template<class TKrok> std::invoke_result_t<TKrok> PilnujStanu(TKrok krok) {
        try {
            return krok();
        } catch (EBladSterownika& blad) {
            if (FPolaczenie.Martwe()) blad.Numer = BladZerwanePolaczenie;  // the driver does not always say so
            UstalStanPoBledzie(blad.Numer);
            throw;
        } catch (const Exception&) {  // a value that cannot be converted
            UstalStanPoBledzie(BladKonwersji);
            throw;
        }
    }

    void UstalStanPoBledzie(int numer) {
        // The failed batch goes first, so that the connection is free for the question below.
        FWsad.reset();
        FZerwana = numer == BladZerwanePolaczenie;
        // The worst is assumed before asking: if the question fails too, the transaction stays
        // interrupted.
        if (FTransakcja == trOtwarta) FTransakcja = trPrzerwana;
        // A broken connection cannot be asked, and the victim of a deadlock has already lost its
        // transaction on the server.
        if (FZerwana || numer == BladZakleszczenia) return;
        // Uruchom is called here without PilnujStanu, which would lead back into this method on a
        // further error.
        WykonajMimoBledow(u"TSesjaODBC.UstalStanPoBledzie", [&] {
            // A procedure or a script that fails may leave its own transaction open; no later commit would end it.
            if (FTransakcja == trBrak)
                Uruchom({WycofanieOtwartej()}, {});
            else if (TransakcjaTrwa())
                FTransakcja = trOtwarta;
        });
        FWsad.reset();
    }

    // The server ends a transaction for many errors, and no list of their numbers is complete: it has to be asked.
    bool TransakcjaTrwa() {
        TVariant glebokosc[1];
        if (Uruchom({u"select @@trancount"_s}, {})) FWsad->CzytajWiersz(glebokosc);
        // A depth of 2 means that a failed procedure has left its own level open. A commit would
        // then only lower the count to 1, so this is treated as interrupted too, and a rollback
        // ends all levels at once.
        return glebokosc[0].JakoInteger() == 1;
    }

    // On the server a level outlives its transaction.
    QString PowrotPoziomu() const {
        // The semicolon ends the conditional rollback that may stand before it, so the level is
        // reset even if there was nothing to roll back.
        return FPoziom == QVTILReadCommited ? QString() : u"; "_s + TekstPoziomuIzolacji(QVTILReadCommited);
    }

    const TProfilODBC FProfil;
    // Declared before FWsad, so that the batch and its statement handle are gone before the
    // connection closes.
    const TPolaczenieODBC FPolaczenie;
    const int FSekundyNaOdpowiedz;
    std::unique_ptr<TWsadODBC> FWsad;  // between calls: the rows that are being read
    TStanTransakcji FTransakcja = trBrak;
    TQVTransIsolationLevel FPoziom = QVTILReadCommited;
    bool FZerwana = false;
};

// Nothing is prepared: the server keeps the plans of texts with parameters by itself.
class TInstrukcjaODBC : public TInstrukcjaSterownika {
public:
    // The session is only referred to and must outlive its statements.
    TInstrukcjaODBC(TSesjaODBC& sesja, const QString& sql) : FSesja(sesja), FTekst(sql) {}
    ~TInstrukcjaODBC() override { TInstrukcjaODBC::Zamknij(); }

    int Wykonaj(std::span<TParametrBazy> parametry) override {
        // Rows still open from an earlier run of this statement would make the session refuse.
        // Those of another statement are not touched and do cause that error.
        Zamknij();
        return FSesja.Wykonaj(FTekst.DoWykonania(parametry), parametry);
    }

    std::vector<TKolumnaBazy> Otworz(std::span<const TParametrBazy> parametry) override {
        Zamknij();
        std::vector<TKolumnaBazy> kolumny = FSesja.Otworz(FTekst.DoOtwarcia(parametry), parametry);
        // Set only after success: a failed opening leaves nothing to close.
        FOtwarta = true;
        return kolumny;
    }

    bool CzytajWiersz(std::span<TVariant> wiersz) override {
        if (std::exchange(FOtwarta, false)) FOtwarta = FSesja.CzytajWiersz(wiersz);  // an error closes it too
        return FOtwarta;
    }

    void Zamknij() noexcept override {
        // The mark keeps a statement that has no open rows from closing those of another one in
        // the same session.
        if (std::exchange(FOtwarta, false)) FSesja.Zamknij();
    }

private:
    TSesjaODBC& FSesja;
    const TTekstZeZnacznikami FTekst;
    bool FOtwarta = false;
};

// Defined down here because TInstrukcjaODBC has to be complete.
std::unique_ptr<TInstrukcjaSterownika> TSesjaODBC::UtworzInstrukcje(const QString& sql) {
    return std::make_unique<TInstrukcjaODBC>(*this, sql);
}

EBladSterownika BladMilczenia(int sekundy) {
    return {BladZerwanePolaczenie, Format(u"serwer bazy danych nie odpowiedział w ciągu %d s", {sekundy})};
}

}  // namespace

// The driver bounds each wait of a login, but not their sum, and nothing can break it off. So it has a thread of its
// own: when the time is over, that one is left to itself, and closes what it may still open.
std::unique_ptr<TSesjaSterownika> TDostawcaODBC::Polacz(const TUstawieniaPolaczenia& ustawienia) {
    // The task owns copies of all that it uses, since it may go on after this call has given up.
    // The connection string is built in the calling thread, so an error in the settings comes out
    // before any thread starts.
    std::packaged_task<std::unique_ptr<TSesjaSterownika>()> logowanie(
        [profil = FProfil, lancuch = FProfil.LancuchPolaczenia(ustawienia), ustawienia] {
            return std::make_unique<TSesjaODBC>(profil, lancuch, ustawienia);
        });
    // Taken before the task is moved into its thread.
    auto sesja = logowanie.get_future();
    std::thread watek(std::move(logowanie));
    const int sekundy = SekundyNaPolaczenie(ustawienia);
    if (sesja.wait_for(std::chrono::seconds(sekundy)) != std::future_status::ready) {
        // The future of a packaged task does not wait when it is destroyed, so the caller leaves
        // at once. A session that still comes about is destroyed along with the task's result.
        watek.detach();
        throw BladMilczenia(sekundy);
    }
    // The result is ready, but the thread object must be joined before it is destroyed, or the
    // program would be terminated.
    watek.join();
    try {
        return sesja.get();
    } catch (EBladSterownika& blad) {
        // A time limit noticed by the driver gets the same message as the one noticed here.
        if (blad.Message.contains(u"Timeout expired")) throw BladMilczenia(sekundy);
        // The driver does not tell a refused certificate from a server that has hung up.
        const bool bezNumeruSerwera = blad.Numer == 0 || blad.Numer == BladZerwanePolaczenie;
        // An error with a number from the server, such as a refused password, shows that the
        // server has answered, so the advice is left out.
        if (bezNumeruSerwera && blad.Message.contains(u"Server connection failed")) blad.Message += RadaOSzyfrowaniu();
        throw;
    }
}
