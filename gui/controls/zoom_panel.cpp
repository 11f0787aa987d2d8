#include "gui/controls/zoom_panel.h"
#include "gui/kit/fonts.h"

constexpr QSize RozmiarPrzyciskuSkali(28, 24);

TQVCustomZoomPanel::TQVCustomZoomPanel(QWidget* rodzic) : TKontrolka(rodzic) {
    static constexpr struct {
        QStringView Nazwa, Ikona, Hint;
    } opisy[] = {
        {u"butZoomIn", u"edits/zoom_in", u"powiększ"},
        {u"butZoomOut", u"edits/zoom_out", u"pomniejsz"},
        {u"butZoomNormal", u"edits/zoom_normal", u"pokaż w skali 1:1"},
        {u"butZoomAll", u"edits/zoom_all", u"pokaż cały dokument"},
        {u"butZoomWidth", u"edits/zoom_width", u"dopasuj wg szerokości"},
    };
    setFocusPolicy(Qt::ClickFocus);  // Tab goes straight to the buttons
    for (int nr = zbZoomIn; nr <= zbZoomWidth; ++nr) {
        TQVBitBtn* przycisk = FButtonCtrls[nr] = new TQVBitBtn(this);
        przycisk->UstawWlasciciela(*this);
        przycisk->setObjectName(opisy[nr].Nazwa.toString());
        przycisk->setIcon(Ikona(opisy[nr].Ikona.toString()));
        przycisk->resize(RozmiarPrzyciskuSkali);
        przycisk->Tag = nr;
        UstawHintKontrolki(*przycisk, opisy[nr].Hint.toString());
        if (nr > zbZoomIn) przycisk->UstawSasiada(sasLewo, FButtonCtrls[nr - 1]);
        connect(przycisk, &QPushButton::clicked, this, [this, nr] { DoZoomBtnClick(TQVZoomButton(nr)); });
    }
    UlozPrzyciski();
}

void TQVCustomZoomPanel::UstawZoomButtons(std::initializer_list<TQVZoomButton> przyciski) {
    FZoomButtons.reset();
    for (const TQVZoomButton przycisk : przyciski)
        FZoomButtons.set(przycisk);
    UlozPrzyciski();
}

void TQVCustomZoomPanel::UstawZoomPanelAlign(TQVZoomPanelAlign kierunek) {
    FZoomPanelAlign = kierunek;
    UlozPrzyciski();
}

QString TQVCustomZoomPanel::ZoomBtnHints(TQVZoomButton przycisk) const {
    return FButtonCtrls[przycisk] ? DajHintKontrolki(*FButtonCtrls[przycisk]) : QString();
}

void TQVCustomZoomPanel::UstawZoomBtnHints(TQVZoomButton przycisk, const QString& hint) {
    if (FButtonCtrls[przycisk]) UstawHintKontrolki(*FButtonCtrls[przycisk], hint);
}

void TQVCustomZoomPanel::UlozPrzyciski() {
    QRect zajete(0, 0, 0, 0);
    for (TQVBitBtn* przycisk : FButtonCtrls) {
        if (!przycisk) continue;
        przycisk->setVisible(FZoomButtons[przycisk->Tag]);
        if (przycisk->isHidden()) continue;
        przycisk->move(FZoomPanelAlign == zpaHorizontal ? QPoint(zajete.width(), 0) : QPoint(0, zajete.height()));
        zajete |= przycisk->geometry();
    }
    setFixedSize(zajete.size());
}

QWidget* TQVCustomZoomPanel::DajSasiada(int nr) const {
    const TQVBitBtn* skrajny = nr == sasPrawo ? FButtonCtrls.back() : FButtonCtrls.front();
    return skrajny ? skrajny->DajSasiada(nr) : nullptr;
}

void TQVCustomZoomPanel::UstawSasiada(int nr, QWidget* sasiad) {
    if (nr < sasGora || nr > sasDol || sasiad == this || sasiad == DajSasiada(nr)) return;
    for (TQVBitBtn* przycisk : FButtonCtrls) {
        const bool wewnatrz =
            (nr == sasLewo && przycisk != FButtonCtrls.front()) || (nr == sasPrawo && przycisk != FButtonCtrls.back());
        if (przycisk && !wewnatrz) przycisk->UstawSasiada(nr, sasiad);
    }
}

void TQVCustomZoomPanel::focusInEvent(QFocusEvent* e) {
    if (e->reason() != Qt::BacktabFocusReason) AktywujKontrolke(FButtonCtrls.front());  // else Shift+Tab never leaves
}
