// What forms and frames share as the access of the code inside them: interfaces, the time, a pool, error records.
#pragma once

#include "base/core/auto_free.h"
#include "services/interfaces/access.h"

class TDostepOkna : public virtual IQVDostep {
public:
    // These ask the time service. Without one they are an error, or tell this machine's time.
    TDateTime DajBiezacyCzas(bool bladGdyBrakSerwera = false);
    TDateTime DajBiezacaDate(bool bladGdyBrakSerwera = false);

    IAutoFreePool& DajAutoFreePool() { return PobierzPuleAutoFree(FAutoFreePool); }

    // Through IZapisWyjatku, whose answer it gives. Without one the log takes the text, and the answer is 0.
    int ZapiszWyjatek(
        const QString& wyjatek, bool pokaz = false, const QString& komunikat = {}, bool logujStos = false);

protected:
    TRef<IAutoFreePool> FAutoFreePool;

private:
    TRef<ISerwerCzasu> SerwerCzasu(bool wymagany);
};
