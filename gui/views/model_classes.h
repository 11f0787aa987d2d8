// A step of the program's start: the classes of views and filters whose objects come in texts from outside.
#pragma once

void RejestrujKlasyWidokow();
