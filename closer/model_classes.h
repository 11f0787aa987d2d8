// Makes the closing records and the closer's options known to the class kernel.
#pragma once

void RejestrujKlasyZamykacza();
