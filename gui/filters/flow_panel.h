// A panel that places its controls one after the other, in as many rows as they need, each at its size hint.
#pragma once

#include "gui/controls/plain.h"

class TQVFlowPanel : public TQVPanel {
    Q_OBJECT
public:
    static constexpr QMargins MarginesyKontrolki{7, 3, 3, 3};

    explicit TQVFlowPanel(QWidget* rodzic = nullptr);

    // Takes the control in as the last one, and shows it.
    template<std::derived_from<QWidget> T> T* Dodaj(T* kontrolka) {
        PodlaczKontrolke(*kontrolka);
        return kontrolka;
    }
    QList<QWidget*> Kontrolki() const;  // in their order, the hidden ones too
    void SetControlIndex(QWidget& kontrolka, int pozycja);
    QSize GetMinSize() const;  // the smallest width and the smallest height of a control
    void Realign();

    QSize sizeHint() const override { return FPotrzebny; }
    QSize minimumSizeHint() const override { return {}; }

    bool AutoResize = true;          // it takes the size that its controls need
    Qt::Edge Krawedz = Qt::TopEdge;  // at the top of its parent that is the height, at the left the width

protected:
    virtual void PodlaczKontrolke(QWidget& kontrolka);
    virtual int WysokoscWWierszu(const QWidget& kontrolka, const QList<QWidget*>& wiersz) const;
    virtual QSize Zarezerwowane() const { return {0, 0}; }  // the width at its right end, and the least height
    virtual void PoRozmieszczeniu() {}
    static QSize RozmiarKontrolki(const QWidget& kontrolka);
    bool event(QEvent* e) override;

private:
    QList<QList<QWidget*>> PodzielNaWiersze() const;

    QList<QPointer<QWidget>> FKontrolki;
    QSize FPotrzebny{0, 0};
    bool FTrwaRozmieszczanie = false;
};
