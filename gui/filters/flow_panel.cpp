#include "gui/filters/flow_panel.h"
#include <QCoreApplication>
#include <QScopedValueRollback>
#include <QStyle>

TQVFlowPanel::TQVFlowPanel(QWidget* rodzic) : TQVPanel(rodzic) { setFrameShape(QFrame::NoFrame); }

void TQVFlowPanel::PodlaczKontrolke(QWidget& kontrolka) {
    kontrolka.setParent(this);
    FKontrolki += &kontrolka;
    kontrolka.setVisible(true);
    Realign();
}

QList<QWidget*> TQVFlowPanel::Kontrolki() const {
    QList<QWidget*> kontrolki;
    for (const QPointer<QWidget>& kontrolka : FKontrolki) {
        if (kontrolka && kontrolka->parentWidget() == this) kontrolki += kontrolka;
    }
    return kontrolki;
}

void TQVFlowPanel::SetControlIndex(QWidget& kontrolka, int pozycja) {
    FKontrolki.removeAll(nullptr);
    const qsizetype skad = FKontrolki.indexOf(&kontrolka);
    if (skad >= 0) FKontrolki.move(skad, std::clamp<qsizetype>(pozycja, 0, FKontrolki.size() - 1));
    QCoreApplication::postEvent(this, new QEvent(QEvent::LayoutRequest));
}

QSize TQVFlowPanel::RozmiarKontrolki(const QWidget& kontrolka) {
    const QSize rozmiar = kontrolka.sizeHint().isValid() ? kontrolka.sizeHint() : kontrolka.size();
    return rozmiar.expandedTo(kontrolka.minimumSize()).boundedTo(kontrolka.maximumSize());
}

QSize TQVFlowPanel::GetMinSize() const {
    std::optional<QSize> najmniejszy;
    for (const QWidget* kontrolka : Kontrolki()) {
        const QSize rozmiar = RozmiarKontrolki(*kontrolka);
        najmniejszy = najmniejszy.value_or(rozmiar).boundedTo(rozmiar);
    }
    return najmniejszy.value_or(QSize(0, 0));
}

int TQVFlowPanel::WysokoscWWierszu(const QWidget& kontrolka, const QList<QWidget*>&) const {
    return RozmiarKontrolki(kontrolka).height();
}

// Until somebody gives the panel a width, it asks for that of one row.
QList<QList<QWidget*>> TQVFlowPanel::PodzielNaWiersze() const {
    const int szerokosc = testAttribute(Qt::WA_Resized) ? width() - Zarezerwowane().width() : QWIDGETSIZE_MAX;
    QList<QList<QWidget*>> wiersze;
    int zajete = 0;
    for (QWidget* kontrolka : Kontrolki()) {
        if (kontrolka->isHidden()) continue;
        const int potrzeba = RozmiarKontrolki(*kontrolka).grownBy(MarginesyKontrolki).width();
        if (wiersze.isEmpty() || Krawedz == Qt::LeftEdge || zajete + potrzeba > szerokosc) {
            wiersze.emplace_back();
            zajete = 0;
        }
        wiersze.last() += kontrolka;
        zajete += potrzeba;
    }
    return wiersze;
}

void TQVFlowPanel::Realign() {
    if (FTrwaRozmieszczanie) return;
    const QScopedValueRollback rozmieszczanie(FTrwaRozmieszczanie, true);
    int gora = 0, prawo = 0, dol = 0, wJednymWierszu = 0;
    for (const QList<QWidget*>& wiersz : PodzielNaWiersze()) {
        int lewo = 0;
        for (QWidget* kontrolka : wiersz) {
            const QRect miejsce(lewo + MarginesyKontrolki.left(), gora + MarginesyKontrolki.top(),
                RozmiarKontrolki(*kontrolka).width(), WysokoscWWierszu(*kontrolka, wiersz));
            kontrolka->setGeometry(QStyle::visualRect(layoutDirection(), rect(), miejsce));
            prawo = std::max(prawo, miejsce.x() + miejsce.width());
            dol = std::max(dol, miejsce.y() + miejsce.height());
            lewo = miejsce.x() + miejsce.width() + MarginesyKontrolki.right();
        }
        wJednymWierszu += lewo;
        gora = dol + MarginesyKontrolki.bottom();
    }
    const QSize rezerwa = Zarezerwowane();
    const QSize potrzebny(
        (Krawedz == Qt::LeftEdge ? prawo + 1 : wJednymWierszu) + rezerwa.width(), std::max(dol + 1, rezerwa.height()));
    if (std::exchange(FPotrzebny, potrzebny) != potrzebny) updateGeometry();
    if (AutoResize && Krawedz == Qt::TopEdge) setFixedHeight(potrzebny.height());
    if (AutoResize && Krawedz == Qt::LeftEdge) setFixedWidth(potrzebny.width());
    PoRozmieszczeniu();
}

bool TQVFlowPanel::event(QEvent* e) {
    switch (e->type()) {
    case QEvent::Show:
    case QEvent::Resize:
    case QEvent::LayoutRequest:
    case QEvent::LayoutDirectionChange: Realign(); break;
    default: break;
    }
    return TQVPanel::event(e);
}
