// Copying cells and rows. So far there are only the hooks of the clipboard service.
#include "gui/grid/list_grid.h"

TQVListGrid::TUslugaSchowka& TQVListGrid::UslugaSchowka() {
    static TUslugaSchowka usluga;
    return usluga;
}
