// The combo box in the style csSimple: an edit without a button, and under it a list that is always open.
#include "gui/controls/combo.h"
#include "gui/kit/window_palette.h"
#include <QListView>
#include <QStyleOptionComboBox>
#include <QStylePainter>

constexpr int MarginesyPola = 8, WierszyStalejListy = 5, NajmniejWierszy = 2;

static int WysokoscPola(const QWidget& w) { return w.fontMetrics().height() + MarginesyPola; }

// The list has no selection of its own, so it cannot differ from the edit.
void TQVComboBox::UstawStalaListe(bool jest) {
    if (jest == (FStalaLista != nullptr)) return;
    setSizePolicy(sizePolicy().horizontalPolicy(), jest ? QSizePolicy::Preferred : QSizePolicy::Fixed);
    if (!jest) {
        delete std::exchange(FStalaLista, nullptr);
        return;
    }
    FStalaLista = new QListView(this);
    FStalaLista->setModel(model());
    FStalaLista->setUniformItemSizes(true);
    FStalaLista->setFocusPolicy(Qt::NoFocus);
    FStalaLista->setSelectionMode(QAbstractItemView::NoSelection);
    FStalaLista->setEditTriggers(QAbstractItemView::NoEditTriggers);
    FStalaLista->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    QPalette paleta = PaletaOkien();  // only the edit shows that a value is required
    paleta.setResolveMask(0);
    for (const QPalette::ColorGroup stan : {QPalette::Active, QPalette::Inactive}) {
        for (const QPalette::ColorRole rola : {QPalette::Base, QPalette::Button})
            paleta.setColor(stan, rola, paleta.color(stan, rola));
    }
    FStalaLista->setPalette(paleta);
    RysujPozycjePrzez(*FStalaLista, Metoda<&TQVComboBox::RysujWStalejLiscie>(this));
    connect(FStalaLista, &QListView::clicked, this, [this](const QModelIndex& wiersz) { Wybierz(wiersz.row()); });
    QResizeEvent rozmiar(size(), size());
    resizeEvent(&rozmiar);
    FStalaLista->show();
}

void TQVComboBox::RysujWStalejLiscie(TKanwa& kanwa, int nr, const QRect& r, TOwnerDrawState stan) {
    if (nr == ItemIndex()) {
        kanwa.Pedzel = hasFocus() ? clHighlight : clBtnShadow;
        kanwa.KolorTekstu = clHighlightText;
        stan |= odSelected;
    }
    DrawItem(kanwa, nr, r, stan);
}

void TQVComboBox::PokazWyborWStalejLiscie() {
    FStalaLista->scrollTo(model()->index(ItemIndex(), 0));
    FStalaLista->viewport()->update();
}

void TQVComboBox::RysujRamkePola() {
    QStyleOptionFrame opcje;
    opcje.initFrom(this);
    opcje.rect.setHeight(WysokoscPola(*this));
    opcje.lineWidth = style()->pixelMetric(QStyle::PM_DefaultFrameWidth, &opcje, this);
    opcje.state |= QStyle::State_Sunken;
    QStylePainter(this).drawPrimitive(QStyle::PE_PanelLineEdit, opcje);
}

// Qt places the edit by this rectangle. The button falls outside the control.
void TQVComboBox::initStyleOption(QStyleOptionComboBox* opcje) const {
    QComboBox::initStyleOption(opcje);
    if (!FStalaLista) return;
    opcje->rect.setHeight(WysokoscPola(*this));
    const QRect pole = style()->subControlRect(QStyle::CC_ComboBox, opcje, QStyle::SC_ComboBoxEditField, this);
    opcje->rect.setWidth(2 * width() - pole.width() - 2 * pole.left());
}

void TQVComboBox::resizeEvent(QResizeEvent* e) {
    QComboBox::resizeEvent(e);
    if (FStalaLista) FStalaLista->setGeometry(rect().adjusted(0, WysokoscPola(*this) + 1, 0, 0));
}

QSize TQVComboBox::ZeStalaLista(QSize pole, int wierszy) const {
    if (!FStalaLista) return pole;
    const int wiersz = std::max(FStalaLista->sizeHintForRow(0), fontMetrics().height());
    return {pole.width(), WysokoscPola(*this) + 1 + wierszy * wiersz + 2 * FStalaLista->frameWidth()};
}

QSize TQVComboBox::sizeHint() const { return ZeStalaLista(QComboBox::sizeHint(), WierszyStalejListy); }
QSize TQVComboBox::minimumSizeHint() const { return ZeStalaLista(QComboBox::minimumSizeHint(), NajmniejWierszy); }
