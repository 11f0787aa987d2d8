// The small button beside an edit. Where it has no neighbour of its own, it has those of the edit that owns it.
#pragma once

#include "gui/controls/button.h"

enum TIkonka { ikBrak, ikKalendarz, ikZegar, ikKatalog, ikKsiazka, ikLupka, ikGumka };

class TExtButton : public TQVBitBtn {
    Q_OBJECT
public:
    explicit TExtButton(QWidget* rodzic = nullptr);

    TIkonka Ikonka() const { return FIkonka; }
    void UstawIkonka(TIkonka ikonka);

    QWidget* DajSasiada(int nr) const override;
    void UstawSasiada(int nr, QWidget* sasiad) override;
    QSize sizeHint() const override;

private:
    TIkonka FIkonka = ikBrak;
};
