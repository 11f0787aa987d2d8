#include "gui/filters/tab_set.h"
#include "gui/kit/application.h"

TQVTabSet::TQVTabSet(QWidget* rodzic) : TKontrolka(rodzic) {
    setExpanding(false);
    connect(this, &QTabBar::currentChanged, this, [this](int nr) {
        if (FTabIndex < 0 || count() != FIleZakladek) return;  // a tab has come or gone
        WykonajWOknie([&] { SetTabIndex(nr); });
        setCurrentIndex(FTabIndex);
    });
}

void TQVTabSet::PoZmianieZakladek() {
    FTabIndex = currentIndex();
    FIleZakladek = count();
}

void TQVTabSet::SetTabIndex(int nr) {
    if (nr == FTabIndex || nr < 0 || nr >= count()) return;
    bool mozna = true;
    if (OnChange) OnChange(nr, mozna);
    if (mozna) setCurrentIndex(FTabIndex = nr);
}

bool TQVTabSet::ZmianaZakladki(int& klawisz, Qt::KeyboardModifiers mod) {
    if (isHidden() || (klawisz != Qt::Key_Tab && klawisz != Qt::Key_Backtab) || !mod.testFlag(Qt::ControlModifier))
        return false;
    klawisz = 0;
    if (count() > 0) SetTabIndex((FTabIndex + (mod.testFlag(Qt::ShiftModifier) ? count() - 1 : 1)) % count());
    return true;
}
