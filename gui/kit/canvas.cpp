#include "gui/kit/canvas.h"
#include "base/core/errors.h"

const QFontMetrics& TKanwa::Metryka() const {
    if (!FMetryka || FZmierzona != Font) {
        FZmierzona = Font;
        FMetryka.emplace(Font);
    }
    return *FMetryka;
}

QPainter& TKanwa::Malarz() {
    if (!FMalarz) ZglosBlad(u"rysowanie poza paintEvent"_s);
    return *FMalarz;
}

// A change of the painter's state costs more than the question.
QPainter& TKanwa::DoPisania() {
    QPainter& malarz = Malarz();
    if (malarz.font() != Font) malarz.setFont(Font);
    if (malarz.pen().color() != KolorTekstu || malarz.pen().style() != Qt::SolidLine) malarz.setPen(KolorTekstu);
    return malarz;
}

QPainter& TKanwa::DoFigur() {
    QPainter& malarz = Malarz();
    malarz.setPen(Pioro);
    malarz.setBrush(Pedzel);
    return malarz;
}

void TKanwa::Linia(QPoint od, QPoint doPunktu) { DoFigur().drawLine(od, doPunktu); }
void TKanwa::Rectangle(const QRect& r) { DoFigur().drawRect(r.adjusted(0, 0, -1, -1)); }
void TKanwa::Polygon(const QPolygon& punkty) { DoFigur().drawPolygon(punkty); }

void TKanwa::RoundRect(const QRect& r, int szerLuku, int wysLuku) {
    DoFigur().drawRoundedRect(r.adjusted(0, 0, -1, -1), szerLuku / 2.0, wysLuku / 2.0);
}

void TKanwa::TextOut(int x, int y, const QString& t) { DoPisania().drawText(x, y + Metryka().ascent(), t); }
void TKanwa::DrawText(const QRect& r, int flagi, const QString& t) { DoPisania().drawText(r, flagi, t); }

void TKanwa::TextRect(const QRect& r, int x, int y, const QString& t) {
    if (t.isEmpty()) return;
    QPainter& malarz = DoPisania();
    malarz.save();
    malarz.setClipRect(r, Qt::IntersectClip);
    malarz.drawText(x, y + Metryka().ascent(), t);
    malarz.restore();
}
