// How long the server may take over a statement. A minute is enough for daily work; work on the structure of a database
// may take an hour.
#pragma once

#include <QtGlobal>
#include <utility>

// Marks such work, in this thread and for a scope.
class TDlugaPraca {
public:
    TDlugaPraca() : FWDluzszej(std::exchange(FTrwa, true)) {}
    ~TDlugaPraca() { FTrwa = FWDluzszej; }
    Q_DISABLE_COPY_MOVE(TDlugaPraca)

    static bool Trwa() { return FTrwa; }

private:
    static inline constinit thread_local bool FTrwa = false;
    const bool FWDluzszej;
};
