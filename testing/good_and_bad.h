// For tests of routines that tell good texts from bad ones.
#pragma once

#include "testing/printing.h"

inline void Sprawdz(
    auto czyPoprawny, std::initializer_list<QStringView> dobre, std::initializer_list<QStringView> zle) {
    for (const QStringView tekst : dobre)
        EXPECT_TRUE(czyPoprawny(tekst.toString())) << tekst.toString().toStdString();
    for (const QStringView tekst : zle)
        EXPECT_FALSE(czyPoprawny(tekst.toString())) << tekst.toString().toStdString();
}
