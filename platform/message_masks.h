// The masks by which the host chooses the messages for the plug-in: addresses in which a field "*" stands for that
// field and all behind it.
#pragma once

#include "base/core/text.h"
#include <mutex>
#include <vector>

bool MaskaPokrywa(QStringView maska, QStringView adres);  // letter case does not count

// Thread-safe.
class TMaskiWiad {
public:
    void Dodaj(QStringView maska);      // also when another one covers it
    void Rejestruj(QStringView maska);  // unless another one covers it; those that it covers go

    int Ile() const;
    const char* Maska(int nrMaski) const;  // counted from 1, else empty; valid until that mask goes

private:
    mutable std::mutex FZamek;
    std::vector<QByteArray> FMaski;
};
