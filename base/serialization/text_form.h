// Both sides of the text form.
#pragma once

#include "base/model/lists/lists.h"
#include "base/serialization/reader.h"
#include "base/serialization/writer.h"
