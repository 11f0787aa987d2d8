// View mode: a window or a control shows its values in green and refuses input. Edit mode shows them in blue.
#pragma once

#include "gui/kit/control_interfaces.h"
#include <optional>

// For a form or a frame. Without a caption, "Edycja" in the form's own becomes "Podgląd". "butOk" is hidden and
// "butAnuluj" closes, unless "butOk" is excluded; "butZamknij" and "butKoniec" stay as they are.
void UstawTrybPodgladuOkna(QWidget& okno, const TWykluczone& wykluczone, const std::optional<QString>& tytul = {});
void UstawPodgladFormy(QWidget& okno, const std::optional<QString>& tytul = {});

// Leaves the controls whose Tag is not 0, and does not bring "butOk" back.
void UstawTrybEdycjiOkna(QWidget& okno, const std::optional<QString>& tytul = {});

void PrzelaczKontrolkeNaPodglad(QWidget& w, const TWykluczone& wykluczone, bool zDziecmi);
void UstawPodgladKontrolki(QWidget& w);
void PrzelaczKontrolkeNaEdycje(QWidget& w, bool zDziecmi);
