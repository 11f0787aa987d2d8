// The edit window for objects and lists whose class has no window of its own.
#pragma once

class TPole;

// True after OK. It is modal; without a display the answer is false.
bool EdytujObiektWOknie(TPole* obiekt, bool podglad);
