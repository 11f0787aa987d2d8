// Our texts have fixed colours, so the backgrounds are fixed too: our windows do not follow a dark desktop or the host.
#pragma once

#include "gui/kit/colours.h"
#include <QPalette>

const QPalette& PaletaOkien();
void UstawPaleteOkna(QWidget& okno);  // the colours that it has of its own stay

// What a widget shows in this role once it stands in its window.
TColor KolorZPalety(const QWidget& w, QPalette::ColorRole rola);

void ZmienPalete(QWidget& w, const QPalette& paleta);  // no event when it has the same already

void PilnujPalety();  // of all our windows, menus and open lists, once there is an application
