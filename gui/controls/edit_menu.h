// The context menu of the edits that undo or paste in a way of their own.
#pragma once

#include "gui/kit/popup_menu.h"

struct TPoleceniaEdycji {
    std::function<bool()> MoznaCofnac;
    std::function<void()> Cofnij, Wklej;
};

// The menu is a child of the edit. None of its items changes a read-only edit.
TQVPopupMenu* UtworzMenuEdycji(QWidget& edycja, const TPoleceniaEdycji& polecenia);
