// Makes the records of the host's customs services known to the class kernel.
#pragma once

void RejestrujKlasyKlientow();
