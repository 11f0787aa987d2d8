/*
 * Executes one text through an ODBC statement handle and walks through its results in order.
 * Running the text and moving on both end in the same search, which stops at a result with columns
 * and notes row counts on the way. The rows of that result are then fetched one at a time, until
 * the caller moves on.
 */
#include "db/driver/odbc/batch.h"
#include "db/driver/odbc/columns.h"

TWsadODBC::TWsadODBC(const TUchwytODBC& polaczenie, int sekundyNaOdpowiedz) : FInstrukcja(SQL_HANDLE_STMT, polaczenie) {
    SQLSetStmtAttrW(FInstrukcja, SQL_ATTR_QUERY_TIMEOUT, LiczbaODBC(sekundyNaOdpowiedz), 0);
}

// Results that nobody has read would make the driver break the batch off wherever it happens to be.
TWsadODBC::~TWsadODBC() {
    // Raw return codes end the loop, at an error as well as after the last result, so nothing is
    // thrown from the destructor.
    for (SQLRETURN wynik = SQL_SUCCESS; SQL_SUCCEEDED(wynik);)
        wynik = SQLMoreResults(FInstrukcja);
}

bool TWsadODBC::Uruchom(const QString& sql, std::vector<TParametrODBC> parametry) {
    // Stored before they are attached: the driver hands back addresses of these very elements when
    // it asks for large values, so they must not move until the run is over.
    FParametry = std::move(parametry);
    int numer = 0;
    for (TParametrODBC& parametr : FParametry)
        parametr.Podlacz(FInstrukcja, ++numer);

    const SQLRETURN wynik = SQLExecDirectW(FInstrukcja, TekstODBC(sql), SQLINTEGER(sql.size()));
    FInstrukcja.Sprawdz(wynik == SQL_NEED_DATA ? WyslijDuzeWartosci() : wynik);
    return SzukajKolumn();
}

SQLRETURN TWsadODBC::WyslijDuzeWartosci() {
    for (;;) {
        SQLPOINTER parametr = nullptr;
        const SQLRETURN wynik = SQLParamData(FInstrukcja, &parametr);
        // Once the last value is sent, SQLParamData gives the result of the statement itself.
        if (wynik != SQL_NEED_DATA) return wynik;
        static_cast<const TParametrODBC*>(parametr)->Wyslij(FInstrukcja);
    }
}

bool TWsadODBC::NastepnyWynik() { return FInstrukcja.Sprawdz(SQLMoreResults(FInstrukcja)) && SzukajKolumn(); }

bool TWsadODBC::SzukajKolumn() {
    FKolumny.clear();
    do {
        SQLSMALLINT ileKolumn = 0;
        FInstrukcja.Sprawdz(SQLNumResultCols(FInstrukcja, &ileKolumn));
        for (int numer = 1; numer <= ileKolumn; ++numer)
            FKolumny.push_back(OpiszKolumneODBC(FInstrukcja, SQLUSMALLINT(numer)));
        if (ileKolumn > 0) return true;

        SQLLEN ileWierszy = -1;
        FInstrukcja.Sprawdz(SQLRowCount(FInstrukcja, &ileWierszy));
        // -1 means that no count is known, and the earlier one stays: 5, -1 and 3 leave 3, while 5
        // and -1 leave 5.
        if (ileWierszy >= 0) FIleWierszy = int(ileWierszy);
    } while (FInstrukcja.Sprawdz(SQLMoreResults(FInstrukcja)));
    return false;
}

bool TWsadODBC::CzytajWiersz(std::span<TVariant> wiersz) {
    // False ends only this result. Others may follow, and NastepnyWynik has to be called for them.
    if (!FInstrukcja.Sprawdz(SQLFetch(FInstrukcja))) return false;
    for (size_t i = 0; i < std::min(wiersz.size(), FKolumny.size()); ++i)
        wiersz[i] = CzytajKolumneODBC(FInstrukcja, SQLUSMALLINT(i + 1), FKolumny[i].Typ);
    return true;
}
