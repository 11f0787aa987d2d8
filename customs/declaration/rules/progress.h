// The progress of a declaration's long operations. Only the main thread shows any.
#pragma once

#include "base/core/text.h"

class TPostepSADu {
public:
    static void PoczatekOperacji(const QString& opis);  // operations may nest
    static void KrokOperacji(int procent);
    static void KrokOperacji(int nrKroku, int ileKrokow);
    static void ZmianaOperacji(const QString& opis);
    static void KoniecOperacji();
    static bool PrzerwanoOperacje();
};

// An operation that ends with its scope.
class TOperacjaSADu {
public:
    explicit TOperacjaSADu(const QString& opis) { TPostepSADu::PoczatekOperacji(opis); }
    ~TOperacjaSADu() { TPostepSADu::KoniecOperacji(); }
    Q_DISABLE_COPY_MOVE(TOperacjaSADu)
};
