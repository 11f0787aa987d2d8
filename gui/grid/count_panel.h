// The strip below a list grid's rows: how many there are, a notice that not all were loaded, a status area, the
// footers.
#pragma once

#include <QLabel>

// It is a child of the grid's viewport and stands below the client area. The grid makes, places and frees it.
class TQVPanelLiczbaRek : public QWidget {
public:
    static constexpr int WysokoscLiniiLiczby = 18;

    QLabel* FLbOdswiezIleRek = nullptr;
    QLabel* FLbPokazInfoOWiecej = nullptr;
    QLabel* FLbPokazWszystkie = nullptr;  // a click on it raises the grid's OnPokazWszystkie

    QRect ObszarStatusu() const {
        const QLabel& ostatnia = FLbPokazWszystkie->isHidden() ? *FLbOdswiezIleRek : *FLbPokazWszystkie;
        const int lewa = ostatnia.x() + ostatnia.width() + 4;
        return {lewa, 0, width() - lewa, WysokoscLiniiLiczby};
    }
    void InvalidateStatus() { update(ObszarStatusu()); }
};
