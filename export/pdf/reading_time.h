// How long the program beside the plug-in may work on a PDF, and whether it could be started at all.
#pragma once

#include <QDeadlineTimer>

// Some work starts the program several times: three kinds of reader may try one message. While this stands, all that
// its thread starts shares the time of one.
class TCzasCzytaniaPDF {
public:
    TCzasCzytaniaPDF() {
        if (!Wspolny) Wspolny = this;
    }
    ~TCzasCzytaniaPDF() {
        if (Wspolny == this) Wspolny = nullptr;
    }
    Q_DISABLE_COPY_MOVE(TCzasCzytaniaPDF)

    static QDeadlineTimer Koniec() { return Wspolny->FKoniec; }

    // Readers find nothing in a document that the program has never seen. This tells it from one that holds nothing.
    static void ZapiszBrakProgramu() { Wspolny->FBrakProgramu = true; }
    static bool BrakProgramu() { return Wspolny->FBrakProgramu; }

private:
    static constexpr int LimitMs = 1700;  // the end of a large process and the search in its file make it two seconds

    static inline constinit thread_local TCzasCzytaniaPDF* Wspolny = nullptr;
    const QDeadlineTimer FKoniec{LimitMs};
    bool FBrakProgramu = false;
};
