// One connection to the embedded database: all that its statements work on.
#pragma once

#include "db/driver/sqlite/schema/catalogue.h"
#include "db/driver/sqlite/sqlite_provider.h"

class TBazaSQLite {
public:
    // With an empty `plik` it stands for the server alone. A missing file is made.
    TBazaSQLite(QString nazwa, const QString& plik, int limitCzekaniaMs);

    const TProceduraSQLite* ZnajdzProcedure(const QString& nazwa) const;
    const TProceduraSQLite& Procedura(const QString& nazwa) const;  // error 2812 for an unknown one

    const QString Nazwa;  // as the settings give it
    const QString Plik;   // its one true path
    TUchwytSQLite Uchwyt;
    TTransakcjaSQLite Transakcja;
    TKatalogSQLite Katalog;
    QMap<QString, TProceduraSQLite> Procedury;  // by their case-folded names
    std::optional<qint64> NadanaTozsamosc;      // by the last insert

private:
    void DolaczPlikBlokad();
    void WlaczDziennikBlokad();
    void DodajFunkcjeSesji();
};

QString NazwaObiektuZTekstu(const QString& tekst);  // "dbo.[T]" is T; what is not written as a name stays as it is
