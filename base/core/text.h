// The two kinds of text.
#pragma once

#include "base/core/code_pages.h"

// Text is QString. QByteArray is byte text: Windows-1250, unless a name says otherwise.
// The build refuses every silent step between the two.
using namespace Qt::StringLiterals;  // u"tekst"_s

// For routines that serve both.
constexpr char16_t KodZnaku(QChar znak) { return znak.unicode(); }
constexpr char16_t KodZnaku(char bajt) { return quint8(bajt); }
