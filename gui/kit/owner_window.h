// A window without a parent still belongs to another: it stays in front of that one, and is minimised with it.
#pragma once

#include <QtGlobal>

class QWidget;

// The number that the window system has for the host's main window, which need not be Qt's. 0: none. On any thread.
void UstawOknoAplikacji(qint64 uchwyt);

// Just before it is shown, and after it is placed. It comes to belong to `wlasciciel`, or else to the first that there
// is of the active window, the modal one and the host's main window.
void PrzypnijDoWlasciciela(QWidget& okno, const QWidget* wlasciciel = nullptr);
