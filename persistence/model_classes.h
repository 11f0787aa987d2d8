// A step of the program's start: the classes of this library whose objects come in texts from outside.
#pragma once

void RejestrujKlasyTrwalosci();
