// Those who refer to one object, each once. Most objects have none or a few, which need no block of their own.
// But all the goods of a declaration may refer to one correction, so no operation grows with their number.
#pragma once

#include <array>
#include <memory>
#include <unordered_set>

class TWskazujacy;

class TZbiorWskazujacych {
public:
    bool Dodaj(TWskazujacy& kto);  // false: it is there already
    void Usun(TWskazujacy& kto);
    bool Zawiera(const TWskazujacy& kto) const;
    TWskazujacy* Dowolny() const;  // none when the set is empty
    int Ile() const;

private:
    using TDalsi = std::unordered_set<TWskazujacy*>;

    std::array<TWskazujacy*, 3> FPierwsi{};  // any place may be free
    std::unique_ptr<TDalsi> FDalsi;          // never an empty set
};
