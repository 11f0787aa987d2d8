// Undo and redo by whole snapshots of a text. A line that several snapshots hold is stored once.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"

class TUndoRedo : public TObiekt {
    KLASA(TUndoRedo, TObiekt);
    PODOBIEKT(0, Tresc, TPoleStrList);
    POLE(1, RozmTresci, TPoleInteger);  // bytes
    POLE(2, Pozycja, TPoleInteger);     // of the caret
};

// The oldest first.
class TListaUndoRedo : public TListaTyp<TUndoRedo> {
    LISTA(TListaUndoRedo);
};

class TCacheNapisow : public TObiekt {
    KLASA(TCacheNapisow, TObiekt);
    PODOBIEKT(0, Napisy, TPoleStrList);
    POLE(1, RozmCache, TPoleInteger);  // bytes

    QString DajNapis(const QString& napis);     // the cache's own instance, added when it is missing
    void PrzytnijCacheDoRozmiaru(int rozmiar);  // the texts with the fewest holders go first
    void UstawOpcjeList(int nrPola) override;
};

class TDaneUndo : public TObiekt {
    KLASA(TDaneUndo, TObiekt);
    PODOBIEKT(0, ListaUndo, TListaUndoRedo);
    POLE(1, AktUndo, TPoleInteger);   // the snapshot that matches the control's text
    POLE(2, RozmUndo, TPoleInteger);  // bytes of all snapshots
    PODOBIEKT(3, CacheNapisow, TCacheNapisow);

    void DopiszDoUndo(const TStringList& tresc, int pozycja);  // drops what could be redone
    void PrzytnijUndoDoRozmiaru(int rozmiar);                  // from the oldest; the history may end empty
    bool MoznaUndo() const;
    bool MoznaRedo() const;

    // One step back, or forward. The lines stay the history's own, and last until it next changes.
    bool DajTrescUndo(const TStringList*& tresc, int& pozycja, bool undo);
};
