// One level of a transaction:
//     TTransakcja transakcja(polaczenie);
//     ...
//     transakcja.Commit();  // every other way out rolls the level back
// A connection wants one CancelTransaction for each level, also after its Commit. One too few leaves the enclosing
// level unable to roll back, one too many rolls it back: so nobody else calls them.
#pragma once

#include "db/interfaces.h"

class [[nodiscard]] TTransakcja {
public:
    explicit TTransakcja(
        TRef<IQVDBConnection> polaczenie, TQVTransIsolationLevel poziom = QVTILReadCommited, bool sprawdzPoziom = false)
        : TTransakcja(std::move(polaczenie), &IQVDBConnection::StartTransaction, poziom, sprawdzPoziom) {}
    static TTransakcja TylkoDoOdczytu(TRef<IQVDBConnection> polaczenie,
        TQVTransIsolationLevel poziom = QVTILReadCommited, bool sprawdzPoziom = false);
    TTransakcja(TTransakcja&& inna) noexcept;
    ~TTransakcja() { AnulujMimoBledow(); }

    const TRef<IQVDBConnection>& Polaczenie() const { return FPolaczenie; }
    void Commit();  // an error for a level that has ended, or is not the innermost one
    void Cancel();  // nothing for a level that has ended

private:
    using TStart = void (IQVDBConnection::*)(TQVTransIsolationLevel, bool);
    TTransakcja(TRef<IQVDBConnection> polaczenie, TStart start, TQVTransIsolationLevel poziom, bool sprawdzPoziom);
    void AnulujMimoBledow() noexcept;

    TRef<IQVDBConnection> FPolaczenie;
    int FPoziom = 0;  // from 1; 0 once it has ended
};
