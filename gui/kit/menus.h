// Menu items made at run time, and buttons that open a menu.
#pragma once

#include "gui/kit/popup_menu.h"

using TObslugaPozycji = TZdarzenie<void(QAction&)>;

// The item is named after the topmost menu: "pmLista_Kopiuj". `skrot` is a text such as "Ctrl+C".
QAction* DodajPozycjeMenu(QMenu& rodzic, const QString& koncowka, const QString& napis, const TObslugaPozycji& onClick,
    const QString& skrot = {}, const QIcon& ikona = {});  // the caption "-" makes a separator
QMenu* DodajPodmenu(QMenu& rodzic, const QString& koncowka, const QString& napis);
QAction* DajLubDodajPozycjeMenu(QMenu& rodzic, const QString& koncowka, const QString& napis,
    const TObslugaPozycji& onClick, const QString& skrot = {});

QAction* ZnajdzPozycjeMenu(
    const QMenu& rodzic, const QString& napis);  // accelerator marks and letter case do not count
QAction* ZnajdzPozycjeMenuPoNazwie(const QMenu& rodzic, const QString& koncowka);

// Without `pozycja` it is found by its caption. A hidden item is disabled too.
QAction* UstawWidocznoscPozycjiMenu(
    const QMenu& rodzic, const QString& napis, bool widoczna, bool dostepna, QAction* pozycja = nullptr);

void PokazMenuPrzycisku(QWidget& przycisk, TQVPopupMenu& menu);    // just below the button
void KliknijPrzyciskZMenu(QWidget& przycisk, TQVPopupMenu& menu);  // a single visible item runs without the menu
void WcisnijPrzyciskZMenu(QWidget& przycisk, TQVPopupMenu& menu);  // opens it at once, and the click does nothing
