#pragma once

// Makes the model classes of the declaration known to the class kernel.
void RejestrujKlasyDeklaracji();
