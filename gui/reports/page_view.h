// One page of a report on a grey desk. The mouse drags it, the wheel scrolls, turns pages or, with Ctrl, zooms.
#pragma once

#include "gui/kit/control.h"
#include <QAbstractScrollArea>

class TRaport;

enum TTrybPowiekszenia { tpProcent, tpCalaStrona = 3, tpSzerokosc = 4 };
inline TTrybPowiekszenia PowiekszeniePodgladu = tpSzerokosc;  // with which a preview opens

class TPodgladStron : public TKontrolka<QAbstractScrollArea> {
    Q_OBJECT
public:
    explicit TPodgladStron(QWidget* rodzic = nullptr);
    int IleSasiadow() const override { return 0; }

    void UstawRaport(const TRaport* raport);
    int PageNumber() const { return FNrStrony; }
    void UstawStrone(int nr);  // the nearest one that there is

    int Zoom() const { return FZoom; }
    void UstawZoom(int procent);
    void Dopasuj(TTrybPowiekszenia tryb);  // and stays so when the size changes
    void Powieksz() { UstawZoom(std::max(FZoom, std::min(FZoom + 5, 200))); }
    void Pomniejsz() { UstawZoom(std::min(FZoom, std::max(FZoom - 5, 25))); }
    void Przesun(QPoint oIle);

Q_SIGNALS:
    void Zmieniono();  // the page or the zoom

protected:
    void paintEvent(QPaintEvent*) override;
    void resizeEvent(QResizeEvent*) override { Uloz(); }
    void wheelEvent(QWheelEvent* e) override;
    void mousePressEvent(QMouseEvent* e) override;
    void mouseMoveEvent(QMouseEvent* e) override;
    void mouseReleaseEvent(QMouseEvent*) override;

private:
    void Uloz();
    QSize RozmiarStrony() const;
    bool MoznaPrzesuwac() const;

    const TRaport* FRaport = nullptr;
    TTrybPowiekszenia FTryb = tpProcent;
    int FZoom = 100, FNrStrony = 1;
    std::optional<QPoint> FChwyt;  // where the mouse holds the page
};
