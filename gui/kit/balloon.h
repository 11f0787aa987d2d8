// Hints as balloons: "Header|Text" in a rounded box whose pointer shows the hinted spot.
#pragma once

#include "base/component/component.h"
#include "gui/kit/colours.h"
#include "gui/kit/fonts.h"
#include <QWidget>

enum TTypeShowHint { tsLeftTop, tsRightTop, tsLeftBottom, tsRightBottom };  // where it stands beside the spot

// One set for the process.
struct TUstawieniaDymkow {
    TColor Color{0xC5FFFD};
    TColor BorderColor = clBlack;
    TColor FontColor = clBlack;
    std::optional<QFont> Font;  // none: "Tahoma", size 8
    int HintWidth = 400;
    int Pause = 500;         // ms before a hint appears
    int ShortPause = 0;      // the same when another one has just been shown
    int HidePause = 10'000;  // ms for which it stays
};
TUstawieniaDymkow& UstawieniaDymkow();

// While one exists, the hints given by UstawHintKontrolki appear as balloons. It needs no application.
class TDymek : public TComponent {
public:
    explicit TDymek(const TTworzenie& tworzenie);
    ~TDymek() override;

    TUstawieniaDymkow& Ustawienia = UstawieniaDymkow();
};

struct TMiejsceDymku {
    QRect Obszar;
    TTypeShowHint Typ = tsRightTop;
};
TMiejsceDymku UmiescDymek(QRect proponowany, const QRect& ekran);

class TOknoDymku : public QWidget {
    Q_OBJECT
public:
    TOknoDymku();

    QSize CalcHintRect(const QString& hint);
    void ActivateHint(const QRect& proponowany, const QString& hint);

    TTypeShowHint TypeShowHint = tsRightTop;
    QString Naglowek, Tresc;

protected:
    void paintEvent(QPaintEvent*) override;

private:
    bool WskaznikUDolu() const { return TypeShowHint == tsLeftTop || TypeShowHint == tsRightTop; }
    QRect Korpus() const;
    QPolygon Wskaznik() const;

    int FWysokoscNaglowka = 0;
};

// For a control that has hints for its parts. The point is that of the mouse.
void PokazDymek(QPoint naEkranie, const QString& hint);
void UkryjDymek();

void SledzHint(QWidget& w);  // for UstawHintKontrolki
