// Steps of the start that tie the windows to the rooms below them.
#pragma once

void PodlaczOkna();  // before the handler is made, so that it can show its errors
void OdlaczOkna();

void PodlaczOknaDoObslugi();
void OdlaczOknaOdObslugi();
