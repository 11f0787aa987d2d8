// Steps of the start that tie the windows to the rooms below them.
#pragma once

void PodlaczOkna();  // before the handler is made, so that it can show its errors
void OdlaczOkna();

void PodlaczOknaDoObslugi();
void OdlaczOknaOdObslugi();

// At the greeting, which names the main thread: the start may have run on another, or before the host had windows.
void PodlaczPetleHosta();
