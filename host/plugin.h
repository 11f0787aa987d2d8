// The library, from loading to unloading.
#pragma once

#include "closer/exports.h"
#include <memory>
#include <string>
#include <vector>

class TWtyczka {
public:
    explicit TWtyczka(const std::string& plik);

    std::int32_t Odbierz(const std::string& adres, const std::string& dane, ITlumacz* tlumacz) const;  // UTF-8 texts
    const std::vector<std::string>& Maski() const { return FMaski; }

private:
    template<class TFunkcja> TFunkcja* Funkcja(const char* nazwa) const;
    std::vector<std::string> ZapytajOMaski() const;

    const std::unique_ptr<void, int (*)(void*)> FBiblioteka;
    decltype(OdbierzWiad)* const FOdbierz;
    const std::vector<std::string> FMaski;
};

// The plug-in names its threads, the host does not.
std::vector<std::string> WatkiWtyczki();
