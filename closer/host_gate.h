// Every call of the host passes here. The first one starts the program; the end comes only when nobody is inside.
#pragma once

#include <QtGlobal>
#include <condition_variable>
#include <mutex>

class TStart;

class TBrama {
public:
    TBrama(TStart& start, int limitCzekaniaMs) : FStart(start), FLimitCzekaniaMs(limitCzekaniaMs) {}

    // One call, from its beginning to its return. Calls nest when the host answers inside a send.
    class TWywolanie {
    public:
        explicit TWywolanie(TBrama& brama);
        ~TWywolanie();
        Q_DISABLE_COPY(TWywolanie)

        // False: the start has failed, or the program is ending. Calls under way still get their nested answers.
        explicit operator bool() const { return FDziala; }
        bool NieudanyStart() const { return FWpuszczone && !FDziala; }

        // No further call gets in. This thread's outermost call waits for the other threads and ends the program before
        // it returns. They may be waiting for the host, so it gives up after the limit: then the last to leave ends it.
        void ZakonczProgram();

    private:
        TBrama& FBrama;
        TWywolanie* const FZewnetrzne;
        bool FDziala = false;

        // Set only in the outermost call of a thread.
        bool FWpuszczone = false;
        bool FKonczy = false;
        bool FWeWlasnejWysylce = false;  // inside a send that one of our threads or windows has begun
    };

    // The process ends without a last message. What is under way may still use the host and the system's libraries,
    // which end next, so it is waited for. The program itself is left as it is.
    void ZamknijNaKoniecProcesu(int limitCzekaniaMs);

private:
    bool Wejdz();
    bool Zamknij();  // false: another thread has done it already
    void Wyjdz(bool zamknal);

    TStart& FStart;
    const int FLimitCzekaniaMs;

    std::mutex FZamek;
    std::condition_variable FKtosWyszedl;
    int FWatkiWSrodku = 0;
    bool FZamknieta = false;
    bool FKoniecProcesu = false;
};
