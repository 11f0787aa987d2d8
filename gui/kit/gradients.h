// The painting that gives headers, bands and found texts their look.
#pragma once

#include "gui/kit/canvas.h"

void RysujPasekGradientowy(TKanwa& kanwa, const QRect& r, TColor a, TColor b);  // a glossy bar
void RysujGradient(TKanwa& kanwa, const QRect& r, TColor a, bool pionowy, TColor b);

struct TKawalekTekstu {
    QString Tekst;
    bool Wyrozniony = false;
    bool operator==(const TKawalekTekstu&) const = default;
};

// The text in its own letters, cut at every occurrence of the fragment in any letter case.
std::vector<TKawalekTekstu> PodzielWgFragmentu(const QString& fragment, const QString& tekst);

// An item of a list, on the canvas's brush.
void RysujTekstZWyroznieniem(
    const QString& fragment, const QString& tekst, TKanwa& kanwa, const QRect& r, bool zaznaczony);
