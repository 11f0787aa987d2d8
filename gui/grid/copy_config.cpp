/*
 * Keeps the single clipboard configuration in a static pointer, which is cleared before the object
 * is deleted.
 */
#include "gui/grid/copy_config.h"
#include "base/records/copy_options.h"

static constinit TKonfigKopiowDoSchowka* Konfig = nullptr;

TKonfigKopiowDoSchowka* KonfigKopiowDoSchowka() { return Konfig; }

void UtworzKonfigKopiowDoSchowka() { Konfig = new TKonfigKopiowDoSchowka; }
void ZwolnijKonfigKopiowDoSchowka() { delete std::exchange(Konfig, nullptr); }
