// A database for tests: it gives connections of its own pool and translates errors.
#pragma once

#include "db/connection_handle.h"
#include "db/connection_pool.h"
#include "db/data_set.h"
#include "db/database_error.h"

// Lets a test run SQL through the same connection, statement and data set classes that the
// database layer offers. Polaczenie takes a connection from Pula by the settings in Wzorzec, and
// the other methods work on the connection they are given. Errors handed to RaiseDBError go
// through PrzetlumaczBladMS, and KodBledu reads the code from an EQVDBError.
class TBazaTestowa : public IQVDatabaseCore, public TNieliczony {
public:
    using TPolaczenie = TRef<IQVDBConnection>;

    explicit TBazaTestowa(const TUstawieniaPolaczenia& ustawienia, TDostawcaBazy* dostawca = nullptr) {
        Wzorzec.Ustawienia = ustawienia;
        Wzorzec.Dostawca = dostawca;
    }
    void RaiseDBError(const std::exception_ptr& blad) override { PrzetlumaczBladMS(blad); }

    TRef<IQVDBConnectionEx> Polaczenie(bool savepoints = false, int timeoutMs = -1, bool autoRelease = true) {
        return Utworz<TImplemIQVDBConnection>(
            this, savepoints, autoRelease, Pula.GetDBConnection(0, Wzorzec, timeoutMs));
    }

    TRef<IQVSQL> Instrukcja(const TPolaczenie& polaczenie, const QString& sql) {
        TRef<IQVSQL> instrukcja = Utworz<TQVSQL>(this, polaczenie);
        instrukcja->SetSQLQuery(sql);
        return instrukcja;
    }

    int Wykonaj(const TPolaczenie& polaczenie, const QString& sql, TWartosciSQL wartosci = {}) {
        return Instrukcja(polaczenie, sql)->ExecuteParams(wartosci);
    }

    TRef<TImplemIQVDataSetROEx> Otworz(
        const TPolaczenie& polaczenie, const QString& sql, TWartosciSQL wartosci = {}, bool tylkoNaprzod = true) {
        auto wynik = Utworz<TImplemIQVDataSetROEx>(this, polaczenie);
        wynik->SetSQLQuery(sql);
        // The direction is set before the set is opened. Reading forward only is enough for
        // Reszta, which never goes back.
        wynik->SetUniDirectional(tylkoNaprzod);
        wynik->OpenParams(wartosci);
        return wynik;
    }

    // Read at each call of Polaczenie, so a change made here applies to connections taken later.
    TPolaczenieBazy Wzorzec;
    TQVDBConnectionPool Pula;
};

// The first column of the rows that are left: "1 2 3".
inline QString Reszta(const TRef<IQVDataSetRO>& wynik) {
    // Starts at the current row and uses up the rest, so a second call on the same set gives an
    // empty text.
    QStringList wartosci;
    for (; !wynik->JestKoniec(); wynik->Nastepny())
        wartosci.append(wynik->PoleNr(0).AsString());
    return wartosci.join(u' ');
}

// The code of the error that `krok` ends in; 0 without one.
template<class TKrok> int KodBledu(TKrok krok) {
    // Only EQVDBError is turned into a code; any other exception passes on to the test.
    try {
        krok();
    } catch (const EQVDBError& blad) {
        return blad.KodBledu;
    }
    return 0;
}
