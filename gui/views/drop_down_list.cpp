#include "gui/views/drop_down_list.h"
#include "gui/kit/application.h"
#include "gui/kit/gradients.h"
#include "gui/kit/layout.h"
#include <QApplication>
#include <QScrollBar>

QSize RozmiarListyRozwijanej(int ilePozycji, int wysokoscPozycji, int najszersza, int szerKontrolki, int szerPaska) {
    constexpr int najwiecejWidocznych = 20, najnizsza = 50, ramka = 4, marginesy = 20, przyPasku = 16;
    if (ilePozycji > najwiecejWidocznych) najszersza += szerPaska + przyPasku;
    const int wysokosc = std::min(ilePozycji, najwiecejWidocznych) * (wysokoscPozycji + 1);
    return {std::max(szerKontrolki, najszersza + marginesy), std::max(wysokosc, najnizsza) + ramka};
}

TfrmDropDownList::TfrmDropDownList(QWidget& owner) : TKontrolka(&owner), lbListBox(Nowa<TQVListBox>(u"lbListBox"_s)) {
    setObjectName(u"frmDropDownList"_s);
    setWindowFlags(Qt::Tool | Qt::FramelessWindowHint);
    setAttribute(Qt::WA_ShowWithoutActivating);
    setLayout(BezMarginesow(Kolumna({lbListBox})));
    layout()->setSizeConstraint(QLayout::SetNoConstraint);
    lbListBox->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    lbListBox->viewport()->installEventFilter(this);
    lbListBox->OnDrawItem = [this](TKanwa& kanwa, int nr, const QRect& r, TOwnerDrawState stan) {
        RysujTekstZWyroznieniem(FSzukanyOpis, lbListBox->item(nr)->text(), kanwa, r, stan & odSelected);
    };
    lbListBox->OnKeyDown = [this](QWidget& lista, int& klawisz, Qt::KeyboardModifiers mod) {
        const QPointer ja(this);
        if (FListBoxOnKeyDown) FListBoxOnKeyDown(lista, klawisz, mod);
        if (!ja || klawisz != Qt::Key_Up || lbListBox->currentRow() > 0) return;
        klawisz = 0;
        WrocDoKontrolki();
    };
}

TfrmDropDownList* TfrmDropDownList::CreateDropDownListForm(
    QWidget& owner, QWidget& kontrolkaParent, TGdyMysz listBoxOnMouseUp, TGdyKlawisz listBoxOnKeyDown) {
    auto* okno = new TfrmDropDownList(owner);
    okno->FKontrolkaParent = &kontrolkaParent;
    okno->FListBoxOnMouseUp = std::move(listBoxOnMouseUp);
    okno->FListBoxOnKeyDown = std::move(listBoxOnKeyDown);
    return okno;
}

void TfrmDropDownList::ShowDropdown(const QString& szukanyOpis) {
    if (!FKontrolkaParent) return;
    FSzukanyOpis = szukanyOpis;
    int najszersza = 0;
    for (int nr = 0; nr < lbListBox->count(); ++nr)
        najszersza = std::max(najszersza, lbListBox->fontMetrics().horizontalAdvance(lbListBox->item(nr)->text()));
    const QSize rozmiar = RozmiarListyRozwijanej(lbListBox->count(), lbListBox->sizeHintForRow(0), najszersza,
        FKontrolkaParent->width(), lbListBox->verticalScrollBar()->sizeHint().width());
    setGeometry({FKontrolkaParent->mapToGlobal(QPoint(-2, FKontrolkaParent->height() + 2)), rozmiar});
    lbListBox->viewport()->update();
    if (!isVisible()) show();
}

void TfrmDropDownList::WejdzDoListy() {
    activateWindow();
    lbListBox->setFocus();
}

void TfrmDropDownList::WrocDoKontrolki() {
    if (!FKontrolkaParent) return;
    FKontrolkaParent->activateWindow();
    FKontrolkaParent->setFocus();
}

// A list that is hidden because the user has gone on to another control must not pull the focus back.
void TfrmDropDownList::setVisible(bool widoczna) {
    const bool mialaFokus = !widoczna && isVisible() && QApplication::activeWindow() == this;
    TKontrolka::setVisible(widoczna);
    if (mialaFokus) WrocDoKontrolki();
}

bool TfrmDropDownList::eventFilter(QObject* obiekt, QEvent* e) {
    if (e->type() != QEvent::MouseButtonRelease || !FListBoxOnMouseUp) return TKontrolka::eventFilter(obiekt, e);
    const QPointer ja(this);
    WykonajWOknie([&] { FListBoxOnMouseUp(*lbListBox, static_cast<QMouseEvent&>(*e)); });
    return !ja;
}
