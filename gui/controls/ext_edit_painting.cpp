// The extended edit: the hint, the suggestion and the slashes over its text.
#include "base/text/text_queries.h"
#include "gui/controls/ext_edit.h"
#include "gui/kit/fonts.h"
#include <QPainter>

void TQVExtEdit::UstawTextHint(const QString& hint) {
    if (std::exchange(FTextHint, hint) != hint) update();
}

void TQVExtEdit::UstawSugestia(const QString& sugestia) {
    if (std::exchange(FSugestia, sugestia) != sugestia) update();
}

void TQVExtEdit::UstawKreslZera(bool kresl) {
    FKreslZera = kresl;
    update();
}

void TQVExtEdit::paintEvent(QPaintEvent* e) {
    constexpr TColor KolorHintuWymaganego{0xD2D2FF};
    constexpr int Ramka = 2, KursorWProstokacie = 5, RozmiarHintu = 8;
    QLineEdit::paintEvent(e);
    if (FTextHint.isEmpty() && FSugestia.isEmpty() && !FKreslZera) return;
    QPainter malarz(this);
    const QRect wnetrze = rect().adjusted(Ramka, 0, -Ramka, 0);
    malarz.setClipRect(wnetrze);
    const QString tekst = displayText();
    if (JestPusty(tekst) && JestPusty(FSugestia)) {
        if (Wymagalnosc() == wZabronione) return;
        malarz.setFont(Czcionka(u"Arial"_s, WysokoscCzcionki(RozmiarHintu), fsItalic));
        malarz.setPen(Wymagalnosc() == wWymagane ? KolorHintuWymaganego : clSilver);
        malarz.drawText(wnetrze.adjusted(Ramka, 0, 0, 0), Qt::AlignVCenter | Qt::TextSingleLine, FTextHint);
        return;
    }
    if (echoMode() != Normal) return;  // they would give the password away

    // Only the caret tells where a text starts that is aligned or scrolled.
    const QFontMetricsF metryka(font());
    const QPointF poczatek(
        cursorRect().left() + KursorWProstokacie - metryka.horizontalAdvance(tekst.left(cursorPosition())),
        (height() - fontMetrics().height() + 1) / 2 + fontMetrics().ascent());  // NOLINT(bugprone-integer-division)
    const QString reszta = FSugestia.startsWith(tekst, Qt::CaseInsensitive) ? FSugestia.mid(tekst.size()) : QString();
    malarz.setPen(clSilver);
    malarz.drawText(poczatek + QPointF(metryka.horizontalAdvance(tekst) + 1, 0), reszta);
    if (FKreslZera) PrzekreslZera(malarz, tekst + reszta, poczatek);
}

void TQVExtEdit::PrzekreslZera(QPainter& malarz, const QString& wiersz, QPointF poczatek) const {
    const QFontMetricsF metryka(font());
    const qreal doSrodka = (metryka.horizontalAdvance(u'0') - metryka.horizontalAdvance(u'/')) / 2;
    for (qsizetype nr = wiersz.indexOf(u'0'); nr >= 0; nr = wiersz.indexOf(u'0', nr + 1)) {
        const bool zaznaczone = hasFocus() && nr >= selectionStart() && nr < selectionEnd();
        const bool wSugestii = nr >= displayText().size();
        const QPointF gdzie = poczatek + QPointF(metryka.horizontalAdvance(wiersz.left(nr)) + doSrodka + wSugestii, 0);
        if (gdzie.x() > width()) break;
        malarz.setPen(zaznaczone ? QColor(clHighlightText)
                : wSugestii      ? QColor(clSilver)
                                 : palette().color(QPalette::Text));
        malarz.drawText(gdzie, u"/"_s);
    }
}
