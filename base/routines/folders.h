// Where files of the program stand.
#pragma once

#include "base/model/text.h"

// The settings and keys of this user. Ends with a delimiter, like every folder here.
QString DajKatalogKonfiguracji();
