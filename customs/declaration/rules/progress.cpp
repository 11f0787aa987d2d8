#include "customs/declaration/rules/progress.h"
#include "base/core/user_port.h"
#include "base/system/process.h"

static int IleOperacji = 0;  // the main thread's alone

static bool TrwaOperacja() { return JestWatekGlowny() && IleOperacji > 0; }

void TPostepSADu::PoczatekOperacji(const QString& opis) {
    if (!JestWatekGlowny()) return;
    PortUzytkownika().PokazPostep(opis);
    ++IleOperacji;
}

void TPostepSADu::KrokOperacji(int procent) {
    if (TrwaOperacja()) PortUzytkownika().ZmienProcentPostepu(procent);
}

void TPostepSADu::KrokOperacji(int nrKroku, int ileKrokow) {
    KrokOperacji(ileKrokow > 0 ? int(qint64(nrKroku) * 100 / ileKrokow) : 100);
}

void TPostepSADu::ZmianaOperacji(const QString& opis) {
    if (TrwaOperacja()) PortUzytkownika().ZmienTekstPostepu(opis);
}

void TPostepSADu::KoniecOperacji() {
    if (!TrwaOperacja()) return;
    --IleOperacji;
    PortUzytkownika().UkryjPostep();
}

bool TPostepSADu::PrzerwanoOperacje() { return TrwaOperacja() && PortUzytkownika().PrzerwanoPostep(); }
