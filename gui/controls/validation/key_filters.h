// Filters for KeyPress: they leave a typed character, put another in its place, or drop it by making it 0.
#pragma once

#include "gui/controls/validation/field_checks.h"

bool JestZnakSterujacy(char16_t znak);  // copy, Backspace, Enter, paste, cut and undo always pass

// For every kind but numbers, dictionary codes and dates (date_entry.h). A kind without a filter lets all pass.
void FiltrujKlawisz(TTypDanych typ, const QWidget& w, char16_t& znak);

void FiltrujKlawiszLiczby(QWidget& w, char16_t& znak, bool ujemneTez, bool ulamkiTez);
void FiltrujKlawiszCalkowitej(QWidget& w, char16_t& znak, bool ujemneTez);

// In a field of one character an allowed one replaces the text at once.
void FiltrujKlawiszSlownik(QWidget& w, char16_t& znak, const TZnakiKodu& znaki);
