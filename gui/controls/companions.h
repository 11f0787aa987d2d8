// The controls with companions, for a form that uses both.
#pragma once

#include "gui/controls/ext_combo.h"
#include "gui/controls/ext_edit.h"
