// Lists whose items are drawn on a canvas by their control or by its owner.
#pragma once

#include "base/core/events.h"
#include "gui/kit/canvas.h"

class QAbstractItemView;

enum TOwnerDrawOption { odSelected = 1, odDisabled = 2, odFocused = 4, odComboBoxEdit = 8 };
using TOwnerDrawState = int;

// The canvas comes with the font and the colours of the item's state.
using TRysowaniePozycji = TZdarzenie<void(TKanwa& kanwa, int nr, const QRect& r, TOwnerDrawState stan)>;

// In a list that shows only some of the items, `nr` still counts them all.
void RysujPozycjePrzez(QAbstractItemView& lista, const TRysowaniePozycji& rysuj);

// The background and the text, as the canvas stands.
void RysujPozycje(TKanwa& kanwa, const QRect& r, const QString& tekst, Qt::Alignment wyrownanie = {});
