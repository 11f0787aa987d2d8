#include "gui/controls/item_drawing.h"
#include "gui/kit/application.h"
#include <QAbstractItemView>
#include <QAbstractProxyModel>
#include <QStyledItemDelegate>

namespace {

class TRysownikPozycji : public QStyledItemDelegate {
public:
    TRysownikPozycji(QObject& lista, TRysowaniePozycji rysuj) : QStyledItemDelegate(&lista), FRysuj(std::move(rysuj)) {}

    QSize sizeHint(const QStyleOptionViewItem& opcje, const QModelIndex& pozycja) const override {
        constexpr int Interlinia = 4;
        return QStyledItemDelegate::sizeHint(opcje, pozycja).expandedTo({0, opcje.fontMetrics.height() + Interlinia});
    }

    void paint(QPainter* malarz, const QStyleOptionViewItem& podane, const QModelIndex& pozycja) const override {
        QStyleOptionViewItem opcje = podane;
        initStyleOption(&opcje, pozycja);
        const bool wybrana = opcje.state & QStyle::State_Selected, czynna = opcje.state & QStyle::State_Enabled;
        const auto* posrednik = qobject_cast<const QAbstractProxyModel*>(pozycja.model());
        const TKanwa::TPozyczenie pozyczenie(FKanwa, *malarz);
        FKanwa.Font = opcje.font;
        const QColor wybor = czynna ? clHighlight : clBtnShadow;
        FKanwa.Pedzel = wybrana ? wybor : opcje.palette.color(QPalette::Base);
        FKanwa.KolorTekstu = wybrana ? QColor(clHighlightText) : opcje.palette.color(QPalette::Text);
        try {
            FRysuj(FKanwa, (posrednik ? posrednik->mapToSource(pozycja) : pozycja).row(), opcje.rect,
                (wybrana ? odSelected : 0) | (czynna ? 0 : odDisabled)
                    | (opcje.state & QStyle::State_HasFocus ? odFocused : 0));
        } catch (const std::exception& blad) {
            ZglosBladOkna(blad, false);
        }
    }

private:
    TRysowaniePozycji FRysuj;
    mutable TKanwa FKanwa;
};

}  // namespace

void RysujPozycjePrzez(QAbstractItemView& lista, const TRysowaniePozycji& rysuj) {
    lista.setItemDelegate(new TRysownikPozycji(lista, rysuj));
}

void RysujPozycje(TKanwa& kanwa, const QRect& r, const QString& tekst, Qt::Alignment wyrownanie) {
    constexpr int Wciecie = 2;
    kanwa.FillRect(r);
    const int flagi = int(wyrownanie & Qt::AlignHorizontal_Mask) | Qt::AlignVCenter | Qt::TextSingleLine;
    kanwa.DrawText(r.adjusted(Wciecie, 0, -Wciecie, 0), flagi, tekst);
}
