/*
 * Shows the field tree in three columns through an item model that owns the tree and lets each
 * index carry a node's position. Ticks and edited cells arrive in `setData`, go into the tree and
 * come back as `dataChanged`, on which the view repaints itself and emits `Zmieniono`. Changes
 * made directly through `Drzewo()` take no such path and give no signal. The two check boxes are
 * widgets laid over the header, so they have to be placed again when columns are resized or
 * scrolled.
 */
#include "gui/views/queries/field_tree_view.h"
#include "base/core/number_text.h"
#include "gui/kit/layout.h"
#include <QCheckBox>
#include <QHeaderView>
#include <QPainter>

constexpr QSize RozmiarKomorki{100, 19};

// ---- The model. The identifier of an index is the position of its node.

class TModelDrzewaPol : public QAbstractItemModel {
public:
    // The rows stay as the tree's constructor builds them, which is why the model never announces
    // inserted or removed rows.
    TModelDrzewaPol(const TKlasa& klasa, QObject* rodzic) : QAbstractItemModel(rodzic), Drzewo(klasa) {}

    // An invalid index has the identifier 0, so it yields the root node; where the difference
    // matters, test `isValid` first.
    static int Wezel(const QModelIndex& indeks) { return int(indeks.internalId()); }
    QModelIndex Indeks(int nr, int kolumna) const { return createIndex(Drzewo[nr].NrURodzica, kolumna, quintptr(nr)); }

    QModelIndex index(int wiersz, int kolumna, const QModelIndex& rodzic) const override {
        // Checks the row and column against the counts below, so the access to `Dzieci` stays in
        // range. Without a parent only row 0 exists, the class itself.
        if (!hasIndex(wiersz, kolumna, rodzic)) return {};
        return Indeks(rodzic.isValid() ? Drzewo[Wezel(rodzic)].Dzieci[wiersz] : 0, kolumna);
    }
    QModelIndex parent(const QModelIndex& indeks) const override {
        // Node 0 has no parent. Parents are given in column 0, the only one that `rowCount` lets
        // have children.
        return Wezel(indeks) > 0 ? Indeks(Drzewo[Wezel(indeks)].Rodzic, 0) : QModelIndex();
    }
    int rowCount(const QModelIndex& rodzic) const override {
        if (!rodzic.isValid()) return 1;
        return rodzic.column() == 0 ? int(Drzewo[Wezel(rodzic)].Dzieci.size()) : 0;
    }
    int columnCount(const QModelIndex&) const override { return TWidokDrzewaPol::IleKolumn; }
    Qt::ItemFlags flags(const QModelIndex& indeks) const override;
    QVariant data(const QModelIndex& indeks, int rola) const override;
    bool setData(const QModelIndex& indeks, const QVariant& wartosc, int rola) override;
    QVariant headerData(int kolumna, Qt::Orientation, int rola) const override;

    TDrzewoPol Drzewo;
};

Qt::ItemFlags TModelDrzewaPol::flags(const QModelIndex& indeks) const {
    const Qt::ItemFlags zwykle = QAbstractItemModel::flags(indeks);
    if (!indeks.isValid()) return zwykle;
    // Not tristate for the user: a click on a partly ticked node ticks it fully, and the partial
    // state comes only from the tree.
    if (indeks.column() == TWidokDrzewaPol::kolNazwa) return zwykle | Qt::ItemIsUserCheckable;
    return Drzewo[Wezel(indeks)].dwRodzajPola == rwpPole ? zwykle | Qt::ItemIsEditable : zwykle;
}

QVariant TModelDrzewaPol::data(const QModelIndex& indeks, int rola) const {
    const TWezelPola& wezel = Drzewo[Wezel(indeks)];
    if (rola == Qt::CheckStateRole && indeks.column() == TWidokDrzewaPol::kolNazwa) return int(wezel.Stan);
    if (rola == Qt::SizeHintRole) return RozmiarKomorki;
    if (rola != Qt::DisplayRole && rola != Qt::EditRole) return {};
    switch (indeks.column()) {
    case TWidokDrzewaPol::kolNazwa: return wezel.dwNazwaPola;
    case TWidokDrzewaPol::kolOpis: return wezel.dwOpisKolumny;
    // Objects and lists get no width in the query, so their cell stays empty.
    default: return wezel.dwRodzajPola == rwpPole ? QString::number(wezel.dwSzerokoscKolumny) : QString();
    }
}

bool TModelDrzewaPol::setData(const QModelIndex& indeks, const QVariant& wartosc, int rola) {
    TDaneWezla& dane = Drzewo.Dane(Wezel(indeks));
    // Comes before the test for editing, because the name column can be ticked but not edited.
    if (rola == Qt::CheckStateRole) {
        Drzewo.Zaznacz(Wezel(indeks), wartosc.toInt() == Qt::Checked);
    } else if (!flags(indeks).testFlag(Qt::ItemIsEditable)) {
        return false;
    } else if (indeks.column() == TWidokDrzewaPol::kolOpis) {
        dane.dwOpisKolumny = wartosc.toString();
    } else {
        // Text that is no number puts the default of 20 back instead of refusing the edit.
        dane.dwSzerokoscKolumny = TryStrToInt(wartosc.toString()).value_or(TDaneWezla::DomyslnaSzerokosc);
    }
    // Names only the touched cell, though a tick also changes descendants and parents; a listener
    // must take it as a change of the whole tree.
    Q_EMIT dataChanged(indeks, indeks);
    return true;
}

QVariant TModelDrzewaPol::headerData(int kolumna, Qt::Orientation, int rola) const {
    static constexpr QStringView tytuly[] = {u"Nazwa pola", u"Opis kolumny", u"Szerokość kolumny"};
    if (rola == Qt::DisplayRole) return tytuly[kolumna].toString();
    if (rola != Qt::DecorationRole || kolumna == TWidokDrzewaPol::kolNazwa) return {};
    constexpr int bok = 16;
    // A transparent picture keeps 16 pixels free before the title, where the check box lies, so
    // that the two do not overlap.
    QPixmap miejsceNaKratke(bok, bok);
    miejsceNaKratke.fill(Qt::transparent);
    return miejsceNaKratke;
}

// ---- The view

TWidokDrzewaPol::TWidokDrzewaPol(const TKlasa& klasa, QWidget* rodzic)
    : TKontrolka(rodzic), chbOpisy(Nowa<QCheckBox>(u"chbOpisy"_s)), chbSzerokosci(Nowa<QCheckBox>(u"chbSzerokosci"_s)),
      FModel(new TModelDrzewaPol(klasa, this)) {
    for (QCheckBox* kratka : {chbOpisy, chbSzerokosci}) {
        // As children of the header's viewport they are clipped with it and use its coordinates,
        // which `RozmiescKratki` relies on.
        kratka->setParent(header()->viewport());
        kratka->setChecked(true);
    }
    // Must come before the column widths and `expandAll`: without a model there are no sections or
    // rows to act on.
    setModel(FModel);
    // The view may then measure one row for all, which holds because `data` gives every cell the
    // same size.
    setUniformRowHeights(true);
    setAllColumnsShowFocus(true);
    setEditTriggers(CurrentChanged | SelectedClicked | DoubleClicked | EditKeyPressed);
    header()->setSectionsMovable(false);
    setColumnWidth(kolNazwa, 300);
    setColumnWidth(kolOpis, 200);
    setColumnWidth(kolSzerokosc, 130);
    expandAll();
    connect(header(), &QHeaderView::sectionResized, this, &TWidokDrzewaPol::RozmiescKratki);
    connect(FModel, &QAbstractItemModel::dataChanged, this, [this] {
        viewport()->update();  // other nodes follow a tick
        Q_EMIT Zmieniono();
    });
}

TDrzewoPol& TWidokDrzewaPol::Drzewo() const { return FModel->Drzewo; }

QModelIndex TWidokDrzewaPol::Indeks(int nrWezla, TKolumna kolumna) const { return FModel->Indeks(nrWezla, kolumna); }

// Gives the nodes that have children among the selected node's siblings and everything below them;
// nothing when there is no selection.
std::vector<int> TWidokDrzewaPol::GaleziePoziomu() const {
    if (!selectionModel()->hasSelection()) return {};
    const int rodzic = Drzewo()[TModelDrzewaPol::Wezel(selectedIndexes().value(0))].Rodzic;
    std::vector<int> galezie;
    // The siblings and their descendants are just the parent's range without the parent: for
    // parent 4 with `Koniec` 9, nodes 5 to 8. For the root the parent is -1, and the range is the
    // whole tree from 0.
    for (int nr = rodzic + 1; nr < Drzewo()[std::max(rodzic, 0)].Koniec; ++nr)
        if (!Drzewo()[nr].Dzieci.empty()) galezie.push_back(nr);
    return galezie;
}

void TWidokDrzewaPol::RozwinPoziom(bool rozwin) {
    const std::vector<int> galezie = GaleziePoziomu();
    // While a layout is pending, `setExpanded` only notes the new state, so a large level is not
    // laid out again for each node.
    scheduleDelayedItemsLayout();  // once for all of them
    for (const int nr : galezie)
        setExpanded(Indeks(nr), rozwin);
}

bool TWidokDrzewaPol::MoznaRozwinacPoziom(bool rozwin) const {
    // False without a selection, as there is then no node to look at.
    return std::ranges::any_of(GaleziePoziomu(), [&](int nr) { return isExpanded(Indeks(nr)) != rozwin; });
}

void TWidokDrzewaPol::RozmiescKratki() {
    constexpr int margines = 3, szerokosc = 18;
    for (const auto& [kratka, kolumna] : {std::pair(chbOpisy, kolOpis), std::pair(chbSzerokosci, kolSzerokosc)}) {
        // The section position already takes the horizontal scroll into account, so it is right
        // only until the next scroll or resize.
        kratka->setGeometry(header()->sectionViewportPosition(kolumna) + margines, 0, szerokosc, header()->height());
        kratka->setVisible(!isColumnHidden(kolumna));
    }
}

void TWidokDrzewaPol::updateGeometries() {
    QTreeView::updateGeometries();
    RozmiescKratki();
}

void TWidokDrzewaPol::scrollContentsBy(int dx, int dy) {
    QTreeView::scrollContentsBy(dx, dy);
    // The header does not move with vertical scrolling, so only a horizontal step matters.
    if (dx != 0) RozmiescKratki();
}

void TWidokDrzewaPol::drawRow(QPainter* malarz, const QStyleOptionViewItem& opcje, const QModelIndex& indeks) const {
    // The row is drawn first, as its background would otherwise cover the lines. They use the
    // row's lowest pixel and the one just left of each column.
    QTreeView::drawRow(malarz, opcje, indeks);
    const QRect& r = opcje.rect;
    const QColor linia = palette().color(QPalette::Window);
    malarz->fillRect(0, r.bottom(), viewport()->width(), 1, linia);
    for (const TKolumna kolumna : {kolOpis, kolSzerokosc})
        if (!isColumnHidden(kolumna))
            malarz->fillRect(columnViewportPosition(kolumna) - 1, r.top(), 1, r.height(), linia);
}

// That of the viewport does not pass through `event`.
void TWidokDrzewaPol::contextMenuEvent(QContextMenuEvent* e) {
    if (PopupMenu) PopupMenu->Popup(e->globalPos(), this);
}
