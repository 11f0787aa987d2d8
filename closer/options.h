// The closer's options. The host keeps them for all stations; their editor is the one that the class kernel has for
// TZorvanKonfig, or else a window of the host.
#pragma once

class TZorvanKonfig;

// False when none were ever stored or they cannot be read, which the user is told unless `bezInfo`.
bool WczytajOpcjeZorvan(TZorvanKonfig& opcje, bool bezInfo);
void EdytujOpcjeZorvan();
