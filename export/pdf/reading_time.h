// How long the program beside the plug-in may work on a PDF.
#pragma once

#include <QDeadlineTimer>

// Some work starts the program several times: three kinds of reader may try one message. While this stands, all that
// its thread starts shares the time of one.
class TCzasCzytaniaPDF {
public:
    TCzasCzytaniaPDF() {
        if (!Wspolny) Wspolny = &FKoniec;
    }
    ~TCzasCzytaniaPDF() {
        if (Wspolny == &FKoniec) Wspolny = nullptr;
    }
    Q_DISABLE_COPY_MOVE(TCzasCzytaniaPDF)

    static QDeadlineTimer Koniec() { return *Wspolny; }

private:
    static constexpr int LimitMs = 1700;  // the end of a large process and the search in its file make it two seconds

    static inline constinit thread_local const QDeadlineTimer* Wspolny = nullptr;
    const QDeadlineTimer FKoniec{LimitMs};
};
