/*
 * Builds a column of two icon buttons and forwards the click of each as UpClick or DownClick; the
 * buttons themselves stay private to the layout.
 */
#include "gui/controls/spin_button.h"
#include "gui/kit/fonts.h"
#include <QToolButton>
#include <QVBoxLayout>

TSpinButton::TSpinButton(QWidget* rodzic) : TKontrolka(rodzic) {
    auto* uklad = new QVBoxLayout(this);
    uklad->setContentsMargins(0, 0, 0, 0);
    uklad->setSpacing(0);
    for (const bool wGore : {true, false}) {
        auto* przycisk = new TKontrolka<QToolButton>;
        przycisk->setIcon(Ikona(wGore ? u"edits/up"_s : u"edits/down"_s));
        przycisk->setIconSize({8, 6});
        przycisk->setAutoRepeat(true);
        przycisk->setFocusPolicy(Qt::NoFocus);
        // Ignored lets the layout shrink the buttons below their size hints, so the two share
        // whatever height the control is given.
        przycisk->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Ignored);
        connect(przycisk, &QToolButton::clicked, this, wGore ? &TSpinButton::UpClick : &TSpinButton::DownClick);
        uklad->addWidget(przycisk);
    }
}
