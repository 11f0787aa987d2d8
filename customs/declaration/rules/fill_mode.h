#pragma once

// Whether a box, or a part of one, is filled in a declaration of some kind.
enum TSposobWypelnienia { NieWiadomo, NieWypelniac, Wypelniac, MoznaWypelniac };

// The boxes that the form marks with letters.
constexpr int NrPolaA = 91, NrPolaB = 92, NrPolaC = 93, NrPolaD = 94;
