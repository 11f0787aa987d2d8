// A call of a stored procedure, and its results.
#pragma once

#include "db/sql_statement.h"

// Input values live in FParams, the driver's own list in FStoredProc; Execute copies from one to
// the other.
class TQVStoredProc final : public IQVStoredProc, public TQVCommand, public TLiczony {
public:
    explicit TQVStoredProc(TRef<IQVDatabaseCore> baza, const TRef<IQVDBConnection>& polaczenie = {});
    ~TQVStoredProc() override;

    QString GetStoredProcName() const override { return FStoredProc.StoredProcName(); }
    void SetStoredProcName(const QString& nazwa) override;
    void AttachConnection(const TRef<IQVDBConnection>& polaczenie) override;
    void DetachConnection() override;
    void Prepare() override;
    bool IsPrepared() const override { return FStoredProc.Prepared(); }
    TRef<IQVParamsSQLRO> Execute() override;

private:
    class TWyniki;

    void NazwijWejscia();
    void PrzekazWejscia();

    // Keeps the connection alive while FStoredProc points to it.
    TRef<IQVDBConnection> FIQVDBConnection;
    TProceduraBazy FStoredProc;
    // Not replaced during the object's life, so results already given out stay valid through later
    // executions.
    const std::unique_ptr<TWyniki> FWyniki;
};
