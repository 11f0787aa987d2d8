// Fonts by the names that the suite uses, and the glyphs that it carries.
#pragma once

#include "base/core/colours.h"
#include "base/core/text.h"
#include <QFont>
#include <QIcon>

// "Tahoma", "Courier New", "Impact" …: family() keeps the name, and a machine without the font shows a similar one.
// The height is in pixels, of either sign; `styl` is a sum of TFontStyle.
QFont Czcionka(const QString& nazwa = u"Tahoma"_s, int wysokosc = -11, int styl = 0);

constexpr int WysokoscCzcionki(int punkty) { return -((punkty * 96 + 36) / 72); }  // size 8 is the height -11
int StylCzcionki(const QFont& czcionka);
void UstawStylCzcionki(QFont& czcionka, int styl);

QIcon Ikona(const QString& nazwa);  // resources/icons/<nazwa>.svg
