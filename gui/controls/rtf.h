// RTF as a rich edit needs it: paragraphs and their alignment, fonts, sizes, styles and colours.
// Pictures, objects and whatever else it may hold are skipped.
#pragma once

#include "base/core/text.h"

class QTextCursor;
class QTextDocument;

QString ZapiszRTF(const QTextDocument& dokument);  // plain ASCII

// A text that is no RTF is inserted as it is; of a damaged one, what can be read.
void WstawRTF(QTextCursor& kursor, const QString& rtf);
