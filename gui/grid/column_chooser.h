// The window in which the user chooses a grid's columns and their order.
#pragma once

#include "gui/forms/form.h"

class TQVLabel;
class TRamkaWybierzElem;

class TOknoWybierzKol : public TQVForm {
    Q_OBJECT
public:
    // An empty `naglowek` keeps the usual one. With `wytlusc` the grouping columns are bold.
    TOknoWybierzKol(const QString& naglowek, bool wytlusc, bool cosMusiByc);

    TRamkaWybierzElem* const fraWybElem;

private:
    void Zatwierdz();

    const bool FCosMusiByc;  // OK refuses an empty choice
};

// Each line is a column's name with its TQVLGColumn*. The lists change only when the user confirms, and then it is
// true.
bool WybierzKolumny(
    TStringList& wybrane, TStringList& dostepne, const QString& naglowek, bool wytlusc, bool cosMusiByc);
