// One call to record an error, from any thread and at any time of the program's life.
#pragma once

#include "base/core/values.h"

// The real recorder, found in the class kernel.
class IZapisWyjatku : public virtual IInterface {
public:
    static constexpr QUuid IID = "{1FBAEB17-A430-4D82-934E-7EF0E480590F}"_guid;

    virtual int ZapiszWyjatek(const QString& wyjatek, bool pokaz, const QString& komunikat, bool logujStos) = 0;
    virtual void WyslijPlikBledowDoQV() = 0;  // to the makers
};

// `wyjatek` holds the technical details, `komunikat` a short text for the user. The answer is the recorder's.
int ZapiszWyjatek(const QString& wyjatek, bool pokaz = false, const QString& komunikat = {}, bool logujStos = false);
int ZapiszWyjatekFmt(
    QStringView wzor, TStale dane, bool pokaz = false, const QString& komunikat = {}, bool logujStos = false);

// What becomes of an error without a recorder; also for a recorder that cannot reach its own log.
void ZapiszWyjatekWLogu(const QString& wyjatek, const QString& komunikat = {});
