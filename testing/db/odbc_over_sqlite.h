// The ODBC provider on a real file, with SQLite's ODBC driver standing in for the server's:
//     TDostawcaODBC dostawca(ProfilODBCDlaSQLite);
//     auto sesja = dostawca.Polacz({.Database = plik});  // makes the file
// Statements must be such as SQLite takes too, one at a time. Errors have SQLite's numbers, a text ends at a zero
// character, amounts compare as texts, and there are no procedures.
#pragma once

#include "db/driver/odbc/odbc_provider.h"
#include "db/driver/sql_tokens.h"
#include <QRegularExpression>

// The driver manager would narrow the letters of a literal by the locale. So they are the bytes of a parameter.
inline QString LiteralyJakoBajty(const QString& sql) {
    QString wynik;
    const QChar* od = sql.cbegin();
    for (const TLeksem& leksem : PodzielSQL(sql)) {
        if (leksem.Rodzaj != lkTekst) continue;
        const QByteArray bajty =
            leksem.Zapis[0] == u'\'' ? StringNaPolskiAnsi(leksem.Tresc()) : leksem.Tresc().toUtf8();
        wynik += u"%1(cast(x'%2' as text))"_s.arg(QStringView(od, leksem.Zapis.cbegin()), QLatin1String(bajty.toHex()));
        od = leksem.Zapis.cend();
    }
    return wynik.append(QStringView(od, sql.cend()));
}

inline QString PrzelozDlaSQLite(const QString& sql) {
    static const std::pair<QString, QString> zamiany[] = {
        {u"^SET TEXTSIZE.*"_s, u"pragma journal_mode=wal"_s},
        {u"^IF @@TRANCOUNT > 0 |(; )?SET TRANSACTION ISOLATION[^;]*;?|\nselect @@rowcount$"_s, {}},
        {u"^SAVE TRANSACTION"_s, u"SAVEPOINT"_s},
        {uR"(^ROLLBACK TRANSACTION \[)"_s, u"ROLLBACK TO ["_s},
        {u"@@trancount"_s, u"1"_s},
        // The driver gives rows only for what begins like a query.
        {uR"(^(.*?);?\s*select cast\(scope_identity.*)"_s, uR"(with W as (select 1) \1 returning rowid,1)"_s},
        {uR"(cast\(\? as datetime\))"_s, u"?"_s},
        {uR"(\bint identity ?\(1,1\))"_s, u"integer"_s},
        {uR"(\bmoney\b)"_s, u"money text"_s},  // keeps all digits
        {uR"(\(max\))"_s, u"(2000000000)"_s},
    };
    const auto opcje = QRegularExpression::CaseInsensitiveOption | QRegularExpression::DotMatchesEverythingOption;
    QString wynik = LiteralyJakoBajty(sql);
    for (const auto& [wzor, tekst] : zamiany)
        wynik.replace(QRegularExpression(wzor, opcje), tekst);
    return wynik;
}

inline QString LancuchODBCDlaSQLite(const TUstawieniaPolaczenia& ustawienia) {
    return u"Driver=SQLite3;SyncPragma=OFF;Timeout=%1;Database=%2"_s.arg(
        ustawienia.SpecificOptions.value(u"LockTimeout"_s, u"10000"_s), ustawienia.Database);
}

constexpr TProfilODBC ProfilODBCDlaSQLite = {LancuchODBCDlaSQLite, PrzelozDlaSQLite};
