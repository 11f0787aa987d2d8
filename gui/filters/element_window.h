// The window in which the user chooses elements and puts them in order.
#pragma once

#include "gui/forms/form.h"

class TRamkaWybierzElem;

// Both lists change only with OK, which is refused until all of `listaObowiazkowa` are chosen.
bool WybierzElementy(TStringList& listaDost, TStringList& listaWybranych, const QString& naglowekOkna,
    const TStringList* listaObowiazkowa = nullptr);

class TOknoWyboruElem : public TQVForm {
    Q_OBJECT
public:
    TOknoWyboruElem();
    bool PokazOkno(TStringList& listaDost, TStringList& listaWybranych, const QString& naglowekOkna,
        const TStringList* listaObowiazkowa);

    TRamkaWybierzElem* const fraWybElem;

private:
    void butOkClick();

    const TStringList* FListaObowiaz = nullptr;
};
