// What tests need of the embedded database: a new file and sessions on it.
#pragma once

#include "db/driver/sqlite/sqlite_provider.h"
#include "testing/db/driver_calls.h"
#include "testing/printing.h"
#include <QTemporaryDir>

// Members are built in the order of their declaration and destroyed in reverse, so Plik can
// already ask Katalog for its path, and Sesja is closed before the provider goes and the directory
// is deleted with the file.
class TTestBazyWbudowanej : public testing::Test {
protected:
    TTestBazyWbudowanej() {
        UtworzBazeSQLite(Plik);
        Sesja = Polacz();
    }

    std::unique_ptr<TSesjaSterownika> Polacz(int limitMs = 60'000) { return Polacz(Plik, limitMs); }

    // The limit is passed as text, in milliseconds; a small one keeps a second session from
    // waiting a minute for a lock.
    std::unique_ptr<TSesjaSterownika> Polacz(const QString& baza, int limitMs = 60'000) {
        return Dostawca.Polacz({u"sqlite"_s, 0, baza, {}, {}, {{u"LockTimeout"_s, QString::number(limitMs)}}});
    }

    using TParametry = std::vector<TParametrBazy>;
    int Zrob(QStringView sql, const TParametry& parametry = {}) { return Wykonaj(*Sesja, sql.toString(), parametry); }
    QString Wynik(QStringView sql, const TParametry& parametry = {}) {
        return Tabela(*Sesja, sql.toString(), parametry);
    }
    int Blad(QStringView sql, const TParametry& parametry = {}) {
        return NumerBledu([&] { Zrob(sql, parametry); });
    }

    const QTemporaryDir Katalog;
    // The space and the Polish letters put such a path to the test too.
    const QString Plik = Katalog.filePath(u"baza żółta.db"_s);
    TDostawcaSQLite Dostawca;
    std::unique_ptr<TSesjaSterownika> Sesja;
};
