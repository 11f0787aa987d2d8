#include "gui/kit/window_palette.h"
#include "gui/kit/control.h"
#include <QApplication>

static QPalette UtworzPalete() {
    QPalette paleta{QColor(clBtnFace)};  // also the shades of borders
    const std::pair<QPalette::ColorRole, TColor> kolory[] = {{QPalette::Window, clBtnFace},
        {QPalette::WindowText, clWindowText}, {QPalette::Base, clWindow}, {QPalette::AlternateBase, TColor{0xF7F7F7}},
        {QPalette::Text, clWindowText}, {QPalette::Button, clBtnFace}, {QPalette::ButtonText, clBtnText},
        {QPalette::BrightText, clWhite}, {QPalette::Highlight, clHighlight},
        {QPalette::HighlightedText, clHighlightText}, {QPalette::ToolTipBase, clInfoBk},
        {QPalette::ToolTipText, clInfoText}, {QPalette::PlaceholderText, clGray}, {QPalette::Link, clBlue},
        {QPalette::LinkVisited, clPurple}};
    for (const auto& [rola, kolor] : kolory)
        paleta.setColor(rola, kolor);
    for (const QPalette::ColorRole rola : {QPalette::WindowText, QPalette::Text, QPalette::ButtonText})
        paleta.setColor(QPalette::Disabled, rola, clGrayText);
    paleta.setColor(QPalette::Disabled, QPalette::Base, clBtnFace);
    paleta.setColor(QPalette::Disabled, QPalette::Highlight, clBtnShadow);
    return paleta;
}

const QPalette& PaletaOkien() {
    static const QPalette paleta = UtworzPalete();
    return paleta;
}

TColor KolorZPalety(const QWidget& w, QPalette::ColorRole rola) {
    const bool ustalony = w.palette().isBrushSet(QPalette::Active, rola);
    return TColor::Z((ustalony ? w.palette() : PaletaOkien()).color(QPalette::Active, rola));
}

// White on the dark palette of the desktop is equal to what the control has, and yet a colour of its own.
void ZmienPalete(QWidget& w, const QPalette& paleta) {
    const QPalette dawna = w.palette();
    if (paleta != dawna || paleta.resolveMask() != dawna.resolveMask()) w.setPalette(paleta);
}

void UstawPaleteOkna(QWidget& okno) {
    QPalette paleta = okno.palette().resolve(PaletaOkien());
    paleta.setResolveMask(okno.palette().resolveMask() | PaletaOkien().resolveMask());  // or it would count as none
    okno.setPalette(paleta);
}

namespace {

// Qt gives an open list the application's colours anew, so a window gets ours whenever it is shown.
struct TStraznikPalety : QObject {
    TStraznikPalety() : QObject(qApp) { qApp->installEventFilter(this); }
    bool eventFilter(QObject* obiekt, QEvent* e) override {
        if (e->type() != QEvent::Show || !obiekt->isWidgetType()) return false;
        QWidget& okno = static_cast<QWidget&>(*obiekt);
        QWidget* w = &okno;
        while (w && !JakoKontrolka(w))
            w = w->parentWidget() ? w->parentWidget() : w->focusProxy();  // the list of a completer has no parent
        if (okno.isWindow() && w) UstawPaleteOkna(okno);
        return false;
    }
};

}  // namespace

void PilnujPalety() {
    static QPointer<QObject> pilnowana;
    if (pilnowana == qApp) return;
    pilnowana = qApp;
    new TStraznikPalety;
}
