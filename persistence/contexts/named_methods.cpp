/*
 * Calls a context's method by name after checking the number of values.
 */
#include "persistence/contexts/named_methods.h"
#include "base/core/errors.h"

void TMetodaKontekstu::Wywolaj(TWartosciSQL wartosci) const {
    if (wartosci.size() != FIleParametrow && !(FOstatniToPolaczenie && wartosci.size() + 1 == FIleParametrow))
        ZglosBladFmt(u"niepoprawna liczba parametrów metody %s", {Nazwa});
    try {
        FWywolaj(wartosci);
    } catch (Exception& blad) {
        // The caught exception itself goes on, with the method's name before its text.
        blad.Message = Format(u"błąd wykonania metody %s:\r%s", {Nazwa, blad.Message});
        throw;
    }
}
