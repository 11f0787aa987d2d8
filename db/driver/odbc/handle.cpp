#include "db/driver/odbc/handle.h"
#include "base/text/text_queries.h"
#include "db/driver/error_numbers.h"
#include "db/driver/server_texts.h"
#include <QStringList>

namespace {

struct TDiagnoza {
    QString Stan;  // five characters; the first two are its class
    int Numer = 0;
    QString Tekst;
};

std::vector<TDiagnoza> Diagnozy(SQLSMALLINT rodzaj, SQLHANDLE uchwyt) {
    std::vector<TDiagnoza> diagnozy;
    for (SQLSMALLINT nr = 1;; ++nr) {
        char16_t stan[SQL_SQLSTATE_SIZE + 1] = {};
        SQLINTEGER numer = 0;
        SQLRETURN wynik = SQL_ERROR;
        QString tekst = CzytajTekstODBC([&](SQLWCHAR* bufor, SQLSMALLINT bajtow) {
            wynik = SQLGetDiagRecW(rodzaj, uchwyt, nr, reinterpret_cast<SQLWCHAR*>(stan), &numer, bufor,
                SQLSMALLINT(bajtow / sizeof(SQLWCHAR)), nullptr);
        });
        if (!SQL_SUCCEEDED(wynik)) return diagnozy;
        diagnozy.push_back({QString::fromUtf16(stan), numer, std::move(tekst)});
    }
}

bool JestZerwaniem(const TDiagnoza& diagnoza) {
    constexpr int KoniecStrumienia = 20017;  // which FreeTDS tells as a warning
    return TekstWTablicy(diagnoza.Stan, {u"08S01", u"08003", u"HYT00"}) || diagnoza.Numer == KoniecStrumienia;
}

bool JestOstrzezeniem(const TDiagnoza& diagnoza) { return diagnoza.Stan.startsWith(u"01") && !JestZerwaniem(diagnoza); }
bool JestBrakiemSterownika(const TDiagnoza& diagnoza) { return diagnoza.Tekst.contains(u"Manager]Can't open lib"); }

// The driver sorts errors by severity. A failed login, a statement not prepared, a constraint not made, a database not
// altered and a transaction that a procedure or a trigger has ended may then stand before their cause.
int NumerPrzyczyny(const std::vector<TDiagnoza>& diagnozy) {
    int skutek = 0;
    for (const TDiagnoza& diagnoza : diagnozy) {
        if (JestOstrzezeniem(diagnoza) || diagnoza.Numer == 0) continue;
        if (!LiczbaWTablicy(diagnoza.Numer,
                {BladLogowania, BladPrzygotowania, BladTworzeniaOgraniczenia, BladLicznikaTransakcji,
                    BladTransakcjiWyzwalacza, BladZmianyBazy}))
            return diagnoza.Numer;
        skutek = diagnoza.Numer;
    }
    return skutek;
}

EBladSterownika Blad(const std::vector<TDiagnoza>& diagnozy) {
    if (diagnozy.empty()) return {0, u"nieznany błąd sterownika ODBC"_s};
    if (std::ranges::any_of(diagnozy, JestBrakiemSterownika)) return {0, u"Required provider is not installed"_s};

    QStringList teksty;
    for (const TDiagnoza& diagnoza : diagnozy)
        teksty.append(QString(diagnoza.Tekst).remove(u"[unixODBC]"_s).remove(u"[FreeTDS][SQL Server]"_s));
    const bool zerwane = std::ranges::any_of(diagnozy, JestZerwaniem);
    return {zerwane ? BladZerwanePolaczenie : NumerPrzyczyny(diagnozy), teksty.join(u"\r\n")};
}

}  // namespace

TUchwytODBC::TUchwytODBC(SQLSMALLINT rodzaj, SQLHANDLE rodzic) : FRodzaj(rodzaj) {
    if (!SQL_SUCCEEDED(SQLAllocHandle(rodzaj, rodzic, &FUchwyt)))
        throw EBladSterownika(0, u"sterownik ODBC nie przydzielił uchwytu"_s);
    if (rodzaj == SQL_HANDLE_ENV) SQLSetEnvAttr(FUchwyt, SQL_ATTR_ODBC_VERSION, LiczbaODBC(SQL_OV_ODBC3), 0);
}

bool TUchwytODBC::Sprawdz(SQLRETURN wynik) const {
    if (wynik == SQL_SUCCESS) return true;
    // An error in a batch that goes on may come as a mere remark.
    const std::vector<TDiagnoza> diagnozy = Diagnozy(FRodzaj, FUchwyt);
    if (wynik < 0 || !std::ranges::all_of(diagnozy, JestOstrzezeniem)) throw Blad(diagnozy);
    return wynik != SQL_NO_DATA;
}
