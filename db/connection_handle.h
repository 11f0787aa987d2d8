// A connection of the pool in the hands of its user: counts the levels of the transaction, and gives it back clean.
#pragma once

#include "db/interfaces.h"

class TImplemIQVDBConnection final : public IQVDBConnectionEx, public TLiczony {
public:
    TImplemIQVDBConnection(
        TRef<IQVDatabaseCore> baza, bool savepoints, bool autoRelease, std::shared_ptr<TQVDBConnection> polaczenie);
    ~TImplemIQVDBConnection() override;

    void StartTransaction(TQVTransIsolationLevel level, bool checkLevel) override { Start(level, checkLevel, false); }
    void StartReadOnlyTransaction(TQVTransIsolationLevel level, bool checkLevel) override {
        Start(level, checkLevel, true);
    }
    void Commit() override;
    void Rollback() override;
    void CancelTransaction() override;
    int IlePoziomow() const override { return FLicznikZatwierdzen; }
    bool GetAutoRelease() const override { return FAutoRelease; }
    TQVTransIsolationLevel GetIsolationLevel() const override { return FIsolationLevel; }
    bool GetReadOnly() const override { return FReadOnly; }
    int AddAfterCommitProc(std::function<void()> procedura) override;
    int AddAfterRollbackProc(std::function<void()> procedura) override;
    // Runs when the work of the innermost level is undone, with that level or with any around it. It uses no database.
    void DodajCofniecie(std::function<void()> procedura);

    TQVDBConnection& GetDBConnObj() const override;
    IQVDatabaseCore& GetDatabase() const override { return *FBaza; }
    void SetAutoRelease(bool autoRelease) override { FAutoRelease = autoRelease; }
    void OddajPolaczenie(bool zabij) noexcept override;

private:
    using TProcedury = std::vector<std::function<void()>>;
    struct TCofniecie {
        int Poziom = 0;
        std::function<void()> Procedura;
    };

    void Start(TQVTransIsolationLevel poziom, bool sprawdzPoziom, bool tylkoDoOdczytu);
    void BeginTransaction(TQVTransIsolationLevel poziom, bool tylkoDoOdczytu);
    void MakeSavepoint();
    void RollbackToSavepoint();
    void PrzekazCofniecia();
    void WykonajCofniecia();
    void DoCommit();
    void DoRollback();
    void SprawdzPolaczenie();
    TPolaczenieBazy& Polaczenie() const;

    const TRef<IQVDatabaseCore> FBaza;
    std::shared_ptr<TQVDBConnection> FDBConnObj;
    const bool FSavePoints;
    bool FAutoRelease;
    bool FKill = false;

    int FLicznikZatwierdzen = 0;  // the depth
    int FPopLicznik = 0;          // levels around the one that the next Rollback is for, which may be committed already
    TQVTransIsolationLevel FIsolationLevel = QVTILReadCommited;
    bool FReadOnly = false;
    bool FNiewycofanyPoziom = false;  // work that was to be undone still stands in the transaction
    TProcedury FAfterCommitProcList;
    TProcedury FAfterRollbackProcList;
    std::vector<TCofniecie> FCofniecia;  // the innermost last
};
