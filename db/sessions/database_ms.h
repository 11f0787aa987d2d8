// A database of SQL Server, or an embedded one.
#pragma once

#include "db/driver/connection.h"
#include "db/sessions/database.h"

class TdtmQVDatabaseMS : public TdtmQVDatabase {
public:
    explicit TdtmQVDatabaseMS(const TZasobyPuliBaz& zasoby);

    bool RestructureTable(const TWzorzecTablicy& wzorzec, bool naprawa, IQVDBSchema& schema) override;
    bool CreateRecordVersionTrigger(const QString& tablica, const QString& poleKlucza) override;

    const TKlasa& GetLoginOptionsClass() const override;
    TQVDBType GetDBType() const override { return QVDBMSSQL; }
    QString BuildInsertReturningIdSQL(const QString& tabela, const QString& pola, const QString& poleId) override;
    void RaiseDBError(const std::exception_ptr& blad) override;

    qint64 FreeSpaceMB() override;
    qint64 FreeSpaceMBFor(const TOpcjeLogowBazy& opcje) override;
    qint64 DatabaseSizeMB() override;
    qint64 DatabaseSizeMBFor(const TOpcjeLogowBazy& opcje) override;

protected:
    void CloseDatabase() override;
    bool SameLoginOptions(const TOpcjeLogowBazy& jedne, const TOpcjeLogowBazy& drugie) const override;
    TWynikOtwarciaBazy ConnectDatabase(TOpcjeLogowBazy& opcje, TTworzenieBazy tworzenie) override;

private:
    QString TablicaWyzwalacza(const QString& wyzwalacz);  // empty: there is no such trigger
    qint64 LiczbaOBazie(QStringView sql, TWartosciSQL wartosci = {});

    TPolaczenieBazy Baza;
};
