// The menus of the grid, of its header and of its summary rows. So far only the form's own menu opens.
#include "gui/grid/list_grid.h"

TQVPopupMenu* TQVListGrid::GetPopupMenu() { return TQVSpecGrid::GetPopupMenu(); }
