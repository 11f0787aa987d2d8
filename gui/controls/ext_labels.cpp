#include "gui/controls/ext_labels.h"
#include "gui/kit/clipboard.h"
#include <QPainter>

TExtLabel::TExtLabel(QWidget* wlasciciel) : TZCzcionkaWgID(wlasciciel ? wlasciciel->parentWidget() : nullptr) {
    if (auto* kontrolka = JakoKontrolka(wlasciciel)) UstawWlasciciela(*kontrolka);
}

void TExtLabel::setText(const QString& tekst) {
    QLabel::setText(ZKoncamiLiniiQt(tekst));
    Dopasuj();
}

void TExtLabel::UstawAutoSize(bool auto_) {
    FAutoSize = auto_;
    Dopasuj();
}

void TExtLabel::CopyToClipboard() const { DajSchowek().SetAsWideText(text()); }

void TExtLabel::Dopasuj() {
    if (FAutoSize) resize(text().isEmpty() ? QSize(0, fontMetrics().height()) : sizeHint());
    PoZmianieRozmiaru();
}

void TExtLabel::changeEvent(QEvent* e) {
    TZCzcionkaWgID::changeEvent(e);
    if (e->type() == QEvent::FontChange) Dopasuj();
}

void TExtLabel::resizeEvent(QResizeEvent* e) {
    QLabel::resizeEvent(e);
    PoZmianieRozmiaru();
}

TOpisLabel::TOpisLabel(QWidget* wlasciciel) : TExtLabel(wlasciciel) {
    setObjectName(u"Opis"_s);
    UstawFontID(CzcionkaOpisu);
    setBuddy(wlasciciel);
    setText(u"Opis:"_s);
}

void TOpisLabel::PoZmianieRozmiaru() {
    if (auto* k = dynamic_cast<IKontrolkaZOpisem*>(Wlasciciel(*this))) k->UstawOpisPozycja(k->OpisPozycja());
}

TKomentarzLabel::TKomentarzLabel(QWidget* wlasciciel) : TExtLabel(wlasciciel) {
    setObjectName(u"Komentarz"_s);
    UstawAutoSize(false);
    setWordWrap(true);
    setAlignment(Qt::AlignLeft | Qt::AlignTop);
    UstawFontID(CzcionkaKomentarza);
    resize(FWlasnyRozmiar);
}

void TKomentarzLabel::UstawTekst(const QString& tekst) {
    constexpr int NajszerszyKomentarz = 300, Zapas = 2;
    if (!AutoSize() && size() == FWlasnyRozmiar && !tekst.isEmpty()) {
        const QRect napis =
            fontMetrics().boundingRect(0, 0, NajszerszyKomentarz, 0, Qt::TextWordWrap, ZKoncamiLiniiQt(tekst));
        resize(FWlasnyRozmiar = napis.size() + QSize(Zapas, 0));
    }
    setText(tekst);
}

void TKomentarzLabel::PoZmianieRozmiaru() {
    if (auto* k = dynamic_cast<IKontrolkaZKomentarzem*>(Wlasciciel(*this)))
        k->UstawKomentarzPozycja(k->KomentarzPozycja());
}

void TKomentarzLabel::paintEvent(QPaintEvent* e) {
    QLabel::paintEvent(e);
    if (!RysujRamke) return;
    QPainter malarz(this);
    if (text().isEmpty()) malarz.fillRect(rect(), QColor(clGray));
    malarz.setPen(QPen(QColor(clGray), 1, Qt::DotLine));
    malarz.drawRect(rect().adjusted(0, 0, -1, -1));
}
