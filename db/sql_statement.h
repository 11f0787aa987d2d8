// Statements that give no rows, and what queries and stored procedures share with them.
#pragma once

#include "db/driver/command.h"
#include "db/sql_params.h"

// The caller's parameters, the tie to one database, and the road of errors.
class TQVCommand : public virtual IQVCommand {
public:
    IQVParamSQL& GetParams(int index) override { return FParams.GetParams(index); }
    int GetParamCount() const override { return FParams.GetParamCount(); }
    IQVParamSQL& ParamByName(QStringView nazwa) override { return FParams.ParamByName(nazwa); }
    void ClearParams() override { FParams.ClearParams(); }
    void CopyParams(TWartosciSQL wartosci) override { FParams.CopyParams(wartosci); }

protected:
    explicit TQVCommand(TRef<IQVDatabaseCore> baza) : FBaza(std::move(baza)) {}
    TPolaczenieBazy& PolaczenieSterownika(const TRef<IQVDBConnection>& polaczenie) const;

    // An error of the step is logged, gets the statement's text, and is raised by the database as the program's own.
    template<class TKrok> auto TlumaczBledy(const QString& sql, TKrok krok) {
        try {
            return krok();
        } catch (Exception& blad) {
            ZglosBladBazy(blad, sql);
            throw;
        }
    }

    TQVSQLParams FParams;

private:
    void ZglosBladBazy(Exception& blad, const QString& sql);

    const TRef<IQVDatabaseCore> FBaza;
};

// A text of SQL on its way to the driver's command.
class TQVSQLCommand : public TQVCommand, public virtual IQVSQLCommand {
public:
    QString GetSQLQuery() const override { return FSQLQuery; }
    void SetSQLQuery(const QString& sql) override;
    void SetParamCount(int ile) override { FParams.SetParamCount(ile); }
    void AttachConnection(const TRef<IQVDBConnection>& polaczenie) override;
    void DetachConnection() override;
    void Prepare() override;
    bool IsPrepared() const override { return FPrepared != prNie; }

protected:
    using TQVCommand::TQVCommand;
    virtual TPolecenieBazy& Polecenie() = 0;
    virtual void PrzekazParametr(const TQVParamSQL& parametr, TParametrBazy& cel) const = 0;

    bool PrzekazTekst();  // once for each text; whether it was now
    void PrzekazParametry();

    QString FSQLQuery;

private:
    enum TPrzygotowanie : quint8 { prNie, prZlecone, prZrobione };

    bool FAssignedSQL = false;
    TPrzygotowanie FPrepared = prNie;
};

class TQVSQL final : public IQVSQL, public TQVSQLCommand, public TLiczony {
public:
    explicit TQVSQL(TRef<IQVDatabaseCore> baza, const TRef<IQVDBConnection>& polaczenie = {});
    int Execute() override;
    int ExecuteIdentity() override;

private:
    TPolecenieBazy& Polecenie() override { return FQuery; }
    void PrzekazParametr(const TQVParamSQL& parametr, TParametrBazy& cel) const override;

    TPolecenieBazy FQuery;
};
