// Drawing state that outlives a paint event: colours and font are set in one place, used in another, and texts are
// measured at any time. Drawing needs a painter; everything else does not.
#pragma once

#include "gui/kit/colours.h"
#include <QFontMetrics>
#include <QPainter>
#include <optional>

class TKanwa {
public:
    QFont Font;
    QColor KolorTekstu = Qt::black;
    QColor Pedzel = Qt::white;  // of fills
    QColor Pioro = Qt::black;   // of lines

    const QFontMetrics& Metryka() const;  // of Font; kept until that changes
    int TextWidth(const QString& t) const { return Metryka().horizontalAdvance(t); }
    int TextHeight() const { return Metryka().height(); }

    void FillRect(const QRect& r) { Malarz().fillRect(r, Pedzel); }
    void LiniaPozioma(int x1, int x2, int y) { Malarz().fillRect(x1, y, x2 - x1, 1, Pioro); }  // without the end point
    void LiniaPionowa(int x, int y1, int y2) { Malarz().fillRect(x, y1, 1, y2 - y1, Pioro); }
    void Linia(QPoint od, QPoint doPunktu);
    void Rectangle(const QRect& r);  // these three are filled, and outlined by the pen
    void RoundRect(const QRect& r, int szerLuku, int wysLuku);
    void Polygon(const QPolygon& punkty);

    // Texts have no background of their own, and (x, y) is their upper left corner.
    void TextOut(int x, int y, const QString& t);
    void TextRect(const QRect& r, int x, int y, const QString& t);  // clipped to r
    void DrawText(const QRect& r, int flagi, const QString& t);     // Qt's alignment and text flags

    QPainter& Malarz();  // for all else; an error outside a TMalowanie

    // Binds the canvas to a widget for one paint event, or to a picture.
    class TMalowanie {
    public:
        TMalowanie(TKanwa& kanwa, QPaintDevice& cel)
            : FKanwa(kanwa), FMalarz(&cel), FPoprzedni(std::exchange(kanwa.FMalarz, &FMalarz)) {}
        ~TMalowanie() { FKanwa.FMalarz = FPoprzedni; }
        Q_DISABLE_COPY_MOVE(TMalowanie)

    private:
        TKanwa& FKanwa;
        QPainter FMalarz;
        QPainter* FPoprzedni;
    };

    // Binds it to a painter of Qt's, which gets its state back.
    class TPozyczenie {
    public:
        TPozyczenie(TKanwa& kanwa, QPainter& malarz)
            : FKanwa(kanwa), FPoprzedni(std::exchange(kanwa.FMalarz, &malarz)) {
            malarz.save();
        }
        ~TPozyczenie() { std::exchange(FKanwa.FMalarz, FPoprzedni)->restore(); }
        Q_DISABLE_COPY_MOVE(TPozyczenie)

    private:
        TKanwa& FKanwa;
        QPainter* FPoprzedni;
    };

private:
    QPainter& DoPisania();
    QPainter& DoFigur();

    QPainter* FMalarz = nullptr;
    mutable QFont FZmierzona;
    mutable std::optional<QFontMetrics> FMetryka;
};
