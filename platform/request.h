// A request that waits for its answer. The host answers on the same thread and before the send returns, so a request
// stands on its sender's stack, and no other thread can see it. Requests nest: each keeps what came for it.
#pragma once

#include "platform/message.h"

class TComponent;

class TZapytanie {
public:
    enum TPostac { Tekst, Bajty };  // in which the sender wants the answer; it is made once, straight from the message

    TZapytanie(const TComponent& pytajacy, QString ident, TPostac postac = Tekst);
    ~TZapytanie();
    Q_DISABLE_COPY(TZapytanie)

    // The innermost one of this thread, or none.
    static TZapytanie* Oczekujace();
    static TZapytanie* Oczekujace(const TComponent& pytajacy);
    static TZapytanie* Oczekujace(const TComponent& pytajacy, QStringView ident);

    // Whether such a request waits on this thread.
    static bool PrzekazOdpowiedz(const TComponent& pytajacy, QStringView ident, const TWiadomosc& odpowiedz);

    QString Ident;
    QString Dane;
    QByteArray DaneAnsi;
    QString Blad;

private:
    const TComponent& FPytajacy;
    const TPostac FPostac;
    TZapytanie* const FZewnetrzne;
};
