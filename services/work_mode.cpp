/*
 * Holds three process-wide settings in atomics, so any thread may read or set them without a lock.
 * Each stands alone: a reader during InicjujTrybPracy may see one already reset and another not
 * yet.
 */
#include "services/work_mode.h"
#include "base/system/start_parameters.h"
#include <atomic>

static std::atomic<int> Tryb = TrybInteraktywny;
static std::atomic<bool> Offline = false;
static std::atomic<bool> NaprawaTablic = false;

int TrybPracyAplikacji() { return Tryb; }
void UstawTrybPracyAplikacji(int tryb) { Tryb = tryb; }

bool TrybOffline() { return Offline; }
void UstawTrybOffline(bool offline) { Offline = offline; }

bool ZaznaczonoNaprawaTablic() { return NaprawaTablic; }
void UstawZaznaczonoNaprawaTablic(bool zaznaczono) { NaprawaTablic = zaznaczono; }

void InicjujTrybPracy() {
    Tryb = TrybInteraktywny;
    Offline = JestParametrProgramu(u"offline");
    NaprawaTablic = false;
}
