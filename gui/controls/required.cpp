#include "gui/controls/required.h"

void TKolorWymagalnosci::Zapamietaj(const QWidget& w) {
    const QColor k = w.palette().color(QPalette::Base);
    if (k != FPokazany) FWlasny = k;
}

void TKolorWymagalnosci::Pokaz(QWidget& w, bool pusto) {
    Zapamietaj(w);
    FPokazany = Stan == wWymagane && pusto ? QColor(255, 190, 190)
        : Stan == wZabronione              ? QColor(227, 227, 227)
                                           : FWlasny;
    QPalette p = w.palette();
    p.setColor(QPalette::Base, FPokazany);
    w.setPalette(p);
}
