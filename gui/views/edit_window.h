// The edit window for objects and lists whose class has no window of its own (see gui/editor/edit_form.h).
#pragma once

class TPole;

// True after OK. It is modal; without a display the answer is false.
bool EdytujObiektWOknie(TPole* obiekt, bool podglad);

// A step of the start: the window becomes the default editor, until a later step sets another.
void WlaczDomyslneOknoEdycji();
void WylaczDomyslneOknoEdycji();
