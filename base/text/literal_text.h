// Messages of the windows and hints are marked texts: "[fsBold]a style[]" and "{a link|target}".
#pragma once

#include "base/core/text.h"

// For everything from outside that goes into a marked text, such as an error or a file name: it shows as it is.
QString TekstDoslowny(QString tekst);
