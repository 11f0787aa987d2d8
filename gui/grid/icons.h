// The pictures of a list grid: its own glyphs, and the icons that handlers put into cells.
#pragma once

#include "gui/grid/columns.h"
#include <QPixmap>
#include <variant>

enum TIconPosition { icpLeft, icpCenter, icpRight };  // an icon in the centre hides the text

using TObrazGrida = std::variant<std::monostate, QPixmap, QImage>;
std::optional<QPixmap> DajGraphic(const TObrazGrida& obraz);  // none when there is nothing to draw

// Nothing, one picture, or a list of them:  ikona = obrazek;  ikona = TIkonaGrida({pierwszy, drugi});
class TIkonaGrida {
public:
    TIkonaGrida() = default;
    TIkonaGrida(const QPixmap& obraz) { Dodaj(obraz); }
    TIkonaGrida(const QImage& obraz) { Dodaj(obraz); }
    TIkonaGrida(const std::vector<TObrazGrida>& obrazy);

    explicit operator bool() const { return FLista || !FObrazy.empty(); }
    bool Lista() const { return FLista; }
    const std::vector<QPixmap>& Obrazy() const { return FObrazy; }  // only those that can be drawn

private:
    void Dodaj(const TObrazGrida& obraz);

    std::vector<QPixmap> FObrazy;
    bool FLista = false;
};

// A list for handlers to fill and hand out as a cell's icon. The grid itself does not read it.
class TQVListGridIconList : public std::vector<TObrazGrida> {
public:
    // Drops the gaps behind the last icon; those before it get the replacement, which keeps the icons in line, or go.
    // The replacement itself counts as a gap, except in the first place.
    void RemoveNullIcons(const TObrazGrida& zastepcza = {});
};

inline QSize RozmiarObrazka(const QPixmap& obraz) { return obraz.deviceIndependentSize().toSize(); }

constexpr int OdstepIkon = 2;
constexpr QSize RozmiarZnakuSortowania(10, 9);
constexpr QSize RozmiarZnakuSumy(10, 12);

// By name, such as "LGCHECKBOXON"; an empty picture for an unknown one.
QPixmap ObrazekGrida(const QString& nazwa);
QPixmap ObrazekSumy(TQVLGSummaryType rodzaj);
QPixmap ObrazekWezlaGrupy(bool otwarta);
