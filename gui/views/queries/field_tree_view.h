// Shows a tree of fields. The user ticks nodes, edits the descriptions and widths of plain fields, and switches the use
// of both in the header.
#pragma once

#include "gui/kit/control.h"
#include "gui/views/queries/field_tree.h"
#include <QTreeView>

class QCheckBox;
class TModelDrzewaPol;

class TWidokDrzewaPol : public TKontrolka<QTreeView> {
    Q_OBJECT
public:
    enum TKolumna { kolNazwa, kolOpis, kolSzerokosc, IleKolumn };

    explicit TWidokDrzewaPol(const TKlasa& klasa, QWidget* rodzic = nullptr);
    int IleSasiadow() const override { return 0; }

    TDrzewoPol& Drzewo() const;
    QModelIndex Indeks(int nrWezla, TKolumna kolumna = kolNazwa) const;

    // The selected node, its siblings and all below them.
    void RozwinPoziom(bool rozwin);
    bool MoznaRozwinacPoziom(bool rozwin) const;  // some are not yet so

    QCheckBox* const chbOpisy;
    QCheckBox* const chbSzerokosci;

Q_SIGNALS:
    void Zmieniono();  // a tick or a cell

protected:
    void updateGeometries() override;
    void scrollContentsBy(int dx, int dy) override;
    void drawRow(QPainter* malarz, const QStyleOptionViewItem& opcje, const QModelIndex& indeks) const override;
    void contextMenuEvent(QContextMenuEvent* e) override;

private:
    std::vector<int> GaleziePoziomu() const;
    void RozmiescKratki();

    TModelDrzewaPol* const FModel;
};
