// Small services that all windows share, and their step of the start.
#pragma once

#include "base/core/events.h"

class QWidget;

// An empty name stops the sound. A file that does not exist is looked for in the data folder; a missing one is silence.
void OdtworzDzwiek(const QString& plik, bool wPetli = false);

QString PlikLoguAkcji();
void ZapiszLogAkcji(const QString& tekst);

using TGlobalnaObslugaFormy = TZdarzenie<void(QWidget& forma)>;
TGlobalnaObslugaFormy& GlobalnaObslugaFormy();  // another module may set it
void WywolajGlobalnaObsluge(QWidget& forma);

inline bool CzyKolorowacWymagane = true;  // whether edits colour required and forbidden fields

void InicjujKontrolki();  // needs no application
void ZakonczKontrolki();
