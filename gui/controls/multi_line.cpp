#include "gui/controls/multi_line.h"
#include "gui/kit/any_control.h"

int WolneMiejsceWTekscie(const QTextCursor& kursor, int maxLength) {
    if (maxLength <= 0) return std::numeric_limits<int>::max();
    const QTextDocument& dokument = *kursor.document();
    const QString zaznaczony = kursor.selectedText();
    const int zajete = dokument.characterCount() - 1 + dokument.blockCount() - 1;
    return maxLength - zajete + int(zaznaczony.size() + zaznaczony.count(QChar::ParagraphSeparator));
}

QString UtnijDoMiejsca(const QString& tekst, int miejsce) {
    const QString caly = ZKoncamiLiniiQt(tekst);
    qsizetype ile = 0;
    while (ile < caly.size() && (miejsce -= caly[ile] == u'\n' ? 2 : 1) >= 0)
        ++ile;
    return caly.left(ile > 0 && caly[ile - 1].isHighSurrogate() ? ile - 1 : ile);
}
