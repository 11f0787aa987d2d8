// The two small windows that float over a control while something in it is dragged. Neither takes the focus or the
// mouse.
#pragma once

#include <QPixmap>
#include <QPointer>
#include <QWidget>
#include <optional>

// A translucent picture of a part of the control.
class TMovingCellWnd : public QWidget {
    Q_OBJECT
public:
    explicit TMovingCellWnd(QWidget* wlasciciel);
    void Init(QWidget& kontrolka, const QRect& obszar, QPoint odMyszy, bool zaokraglony);
    void ShowAt(QPoint mysz);  // in the control's coordinates

protected:
    void paintEvent(QPaintEvent* e) override;

private:
    QPointer<QWidget> FSource;
    QPixmap FImage;
    QPoint FOffs;
};

// Two arrows, above and below the left edge of a rectangle: there the dragged thing would be inserted.
class TInsertTipWnd : public QWidget {
    Q_OBJECT
public:
    explicit TInsertTipWnd(QWidget* wlasciciel);
    void Init(QWidget& kontrolka) { FSource = &kontrolka; }
    void ShowAt(
        const std::optional<QRect>& r, QWidget& przeciagane);  // none hides it; the dragged window stays in front

protected:
    void paintEvent(QPaintEvent* e) override;

private:
    QPointer<QWidget> FSource;
};
