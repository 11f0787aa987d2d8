// Who owns a control. There is no tree of owners: it is the form or frame around the control, unless one was named.
#pragma once

#include "base/core/text.h"
#include <vector>

class QWidget;

QWidget* Wlasciciel(const QWidget& w);  // none for a window

// The form on which a control lies, or the form itself. Not window(): a host may show a form inside its own window.
QWidget* FormaKontrolki(const QWidget& w);

std::vector<QWidget*> Komponenty(const QWidget& wlasciciel);  // in order; only a name makes a widget a component
QWidget* Komponent(const QWidget& wlasciciel, const QString& nazwa);  // in any letter case

QString SciezkaWlascicieli(const QWidget& w);  // up to the form: "frmWidok\fraFiltr\edNumer", a settings key

// Puts the owners' names before `sciezka`: the frames when asked, and the first owner that is no frame.
// A path that stays empty becomes "nil".
void DajSciezkeKomponentu(const QWidget& w, bool zRamkami, QString& sciezka);

QString DajPelnaNazweKomponentu(const QWidget& w);  // "frmWidok.fraFiltr.edNumer"; a form on a tab goes on through it
