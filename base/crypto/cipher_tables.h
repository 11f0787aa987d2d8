#pragma once

#include <QtGlobal>
#include <array>

// The 18 words of P, then the four S-boxes of 256 words each.
using TTabliceBlowfish = std::array<quint32, 18 + 4 * 256>;

// The fraction of pi in binary, with which every key begins.
extern const TTabliceBlowfish CyfryPi;
