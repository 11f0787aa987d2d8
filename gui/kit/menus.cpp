#include "gui/kit/menus.h"
#include "gui/kit/any_control.h"
#include "gui/kit/application.h"

static QString NazwaPozycji(const QMenu& rodzic, const QString& koncowka) {
    const QObject* najwyzsze = &rodzic;
    while (qobject_cast<const QMenu*>(najwyzsze->parent()))
        najwyzsze = najwyzsze->parent();
    return najwyzsze->objectName() + u'_' + koncowka;
}

QAction* DodajPozycjeMenu(QMenu& rodzic, const QString& koncowka, const QString& napis, const TObslugaPozycji& onClick,
    const QString& skrot, const QIcon& ikona) {
    QAction* pozycja = rodzic.addAction(ikona, napis);
    pozycja->setObjectName(NazwaPozycji(rodzic, koncowka));
    pozycja->setSeparator(napis == u"-");
    pozycja->setShortcut(QKeySequence::fromString(skrot));
    pozycja->setShortcutVisibleInContextMenu(true);
    if (onClick)
        QObject::connect(pozycja, &QAction::triggered, pozycja, [=] { WykonajWOknie([&] { onClick(*pozycja); }); });
    return pozycja;
}

QMenu* DodajPodmenu(QMenu& rodzic, const QString& koncowka, const QString& napis) {
    QMenu* podmenu = rodzic.addMenu(napis);
    podmenu->menuAction()->setObjectName(NazwaPozycji(rodzic, koncowka));
    return podmenu;
}

QAction* DajLubDodajPozycjeMenu(QMenu& rodzic, const QString& koncowka, const QString& napis,
    const TObslugaPozycji& onClick, const QString& skrot) {
    QAction* pozycja = ZnajdzPozycjeMenu(rodzic, napis);
    return pozycja ? pozycja : DodajPozycjeMenu(rodzic, koncowka, napis, onClick, skrot);
}

QAction* ZnajdzPozycjeMenu(const QMenu& rodzic, const QString& napis) {
    const QString szukany = UsunZnakiSkrotu(napis);
    for (QAction* pozycja : rodzic.actions()) {
        if (UsunZnakiSkrotu(pozycja->text()).compare(szukany, Qt::CaseInsensitive) == 0) return pozycja;
    }
    return nullptr;
}

QAction* ZnajdzPozycjeMenuPoNazwie(const QMenu& rodzic, const QString& koncowka) {
    for (QAction* pozycja : rodzic.actions()) {
        if (pozycja->objectName().endsWith(koncowka)) return pozycja;
    }
    return nullptr;
}

QAction* UstawWidocznoscPozycjiMenu(
    const QMenu& rodzic, const QString& napis, bool widoczna, bool dostepna, QAction* pozycja) {
    if (!pozycja) pozycja = ZnajdzPozycjeMenu(rodzic, napis);
    if (!pozycja) return nullptr;
    pozycja->setVisible(widoczna);
    pozycja->setEnabled(widoczna && dostepna);
    return pozycja;
}

void PokazMenuPrzycisku(QWidget& przycisk, TQVPopupMenu& menu) {
    const int x = menu.Alignment == Qt::AlignRight ? przycisk.width()
        : menu.Alignment == Qt::AlignLeft          ? 0
                                                   : przycisk.width() / 2;
    menu.Popup(przycisk.mapToGlobal(QPoint(x, przycisk.height())), &przycisk);
}

void KliknijPrzyciskZMenu(QWidget& przycisk, TQVPopupMenu& menu) {
    if (std::exchange(menu.Tag, 0) != 0) return;
    const QList<QAction*> pozycje = WidocznePozycjeMenu(menu);
    if (pozycje.size() == 1 && !pozycje.first()->menu())
        pozycje.first()->trigger();
    else if (!pozycje.isEmpty())
        PokazMenuPrzycisku(przycisk, menu);
}

void WcisnijPrzyciskZMenu(QWidget& przycisk, TQVPopupMenu& menu) {
    if (WidocznePozycjeMenu(menu).size() <= 1) return;
    PokazMenuPrzycisku(przycisk, menu);
    if (!menu.isVisible()) return;
    menu.Tag = 1;
    // The open menu takes the mouse, so the click may never come. The next one must not be lost for it.
    QObject::connect(
        &menu, &QMenu::aboutToHide, &menu, [&menu] { menu.Tag = 0; }, Qt::SingleShotConnection);
}
