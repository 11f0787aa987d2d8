// The time for which an installation wants its locks held. Named locks have a fixed period and do not look at it.
#pragma once

int CzasBlokadyWSek();
void WczytajCzasBlokady();  // for the start of the program: from the file "NaIleSekBlokada" in the data folder
