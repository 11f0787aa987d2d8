// A row of tabs without pages, for the views of a filter panel. Its owner is asked before another tab is selected.
#pragma once

#include "gui/kit/control.h"
#include <QTabBar>

class TQVTabSet : public TKontrolka<QTabBar> {
    Q_OBJECT
public:
    explicit TQVTabSet(QWidget* rodzic = nullptr);
    int IleSasiadow() const override { return 0; }

    int TabIndex() const { return FTabIndex; }                     // inside OnChange still the old one; -1 without tabs
    void SetTabIndex(int nr);                                      // as the user would
    bool ZmianaZakladki(int& klawisz, Qt::KeyboardModifiers mod);  // Ctrl+Tab and Ctrl+Shift+Tab, round and round

    TZdarzenie<void(int newTab, bool& mozna)> OnChange;

protected:
    void tabInserted(int) override { PoZmianieZakladek(); }
    void tabRemoved(int) override { PoZmianieZakladek(); }

private:
    void PoZmianieZakladek();

    int FTabIndex = -1, FIleZakladek = 0;
};
