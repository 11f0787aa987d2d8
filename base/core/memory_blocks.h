// The memory that objects report. The figures are the same on every system: a block takes what was asked for,
// rounded up to a multiple of 4, and 4 bytes more, at least 16.
#pragma once

#include <QByteArray>
#include <QString>
#include <algorithm>

constexpr qint64 RozmiarBlokuPamieci(qint64 bajty) { return std::max<qint64>((bajty + 3) / 4 * 4 + 4, 16); }

constexpr qint64 PamiecTablicy(qint64 rozmiarElementu, qint64 ile) {
    return ile ? RozmiarBlokuPamieci(rozmiarElementu * ile + 8) : 0;
}

// Empty ones take nothing.
constexpr qint64 PamiecTekstu(QStringView tekst) {
    return tekst.isEmpty() ? 0 : RozmiarBlokuPamieci(2 * tekst.size() + 14);
}
constexpr qint64 PamiecWide(QStringView tekst) {
    return tekst.isEmpty() ? 0 : RozmiarBlokuPamieci(2 * tekst.size() + 6);
}
constexpr qint64 PamiecPWide(QStringView tekst) { return tekst.isEmpty() ? 0 : tekst.size() + 2; }
constexpr qint64 PamiecAnsi(QByteArrayView bajty) {
    return bajty.isEmpty() ? 0 : RozmiarBlokuPamieci(bajty.size() + 13);
}
