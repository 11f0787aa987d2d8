// Stands in for the host application: loads the plug-in, talks to it, and tells in plain words what happens.
#include "closer/exports.h"
#include <cstdlib>
#include <dlfcn.h>
#include <iostream>
#include <stdexcept>
#include <string>

namespace {

void Oczekuj(bool spelnione, const std::string& czego) {
    if (!spelnione) throw std::runtime_error("expected " + czego);
}

// Keeps the library loaded for as long as it lives, so functions got from it must not be called
// later. It can't be copied, as two owners would close one handle twice.
class TWtyczka {
public:
    // RTLD_NOW finds all functions at once, so a missing one fails here and not in the middle of a
    // call.
    explicit TWtyczka(const char* plik) : FUchwyt(dlopen(plik, RTLD_NOW | RTLD_LOCAL)) {
        if (!FUchwyt) throw std::runtime_error(dlerror());
    }
    ~TWtyczka() { dlclose(FUchwyt); }
    TWtyczka(const TWtyczka&) = delete;
    TWtyczka& operator=(const TWtyczka&) = delete;

    template<class TFunkcja> TFunkcja* Funkcja(const char* nazwa) const {
        void* adres = dlsym(FUchwyt, nazwa);
        Oczekuj(adres, std::string("the exported function ") + nazwa);
        return reinterpret_cast<TFunkcja*>(adres);
    }

private:
    void* const FUchwyt;
};

// From loading to unloading. Answers the number of masks.
int Odwiedziny(const char* plik) {
    std::cout << "Loading the plug-in " << plik << "\n";
    const TWtyczka wtyczka(plik);
    // The types come from the declarations in the header, so the calls follow any change made
    // there.
    const auto odbierz = wtyczka.Funkcja<decltype(OdbierzWiad)>("OdbierzWiad");
    const auto ileMasek = wtyczka.Funkcja<decltype(IleMasekWiad)>("IleMasekWiad");
    const auto daneMaski = wtyczka.Funkcja<decltype(DaneMasekWiad)>("DaneMasekWiad");
    const auto maska = [&](int nr) {
        // Starts as null to show whether the plug-in set it. The text is copied before the next
        // call.
        const char* tekst = nullptr;
        daneMaski(nr, &tekst);
        Oczekuj(tekst, "a text for mask " + std::to_string(nr));
        return std::string(tekst);
    };

    const int ile = ileMasek();
    std::cout << "  It wants messages of " << ile << " kinds" << (ile ? ":" : ".") << "\n";
    for (int nr = 1; nr <= ile; ++nr) {
        Oczekuj(!maska(nr).empty(), "mask " + std::to_string(nr) + " to have a text");
        std::cout << "    " << maska(nr) << "\n";
    }
    // Masks count from 1: with three of them, 0 and 4 must give an empty text, though not a null
    // one.
    Oczekuj(maska(0).empty() && maska(ile + 1).empty(), "no masks beyond those counted");
    Oczekuj(ileMasek() == ile, "the same number of masks when asked again");

    // An empty address is an idle cycle. The answer is the pause in milliseconds before the next,
    // with 0 for none.
    const int przerwa = odbierz("", "", nullptr);
    Oczekuj(przerwa >= 0, "a pause, not " + std::to_string(przerwa));
    std::cout << "  Idle cycle: it asks for "
              << (przerwa ? "the next one in " + std::to_string(przerwa) + " ms" : "no further ones") << ".\n";

    // Must come while the library is still loaded; it is unloaded when wtyczka goes out of scope
    // on return.
    odbierz("FreeLibrary", "", nullptr);
    std::cout << "  Told it that its life ends, and unloading it.\n";
    return ile;
}

}  // namespace

int main(int ile, char** argumenty) {
    if (ile != 2) {
        std::cerr << "usage: host LIBRARY\n";
        return EXIT_FAILURE;
    }
    try {
        const int zaPierwszym = Odwiedziny(argumenty[1]);
        // The first visit has unloaded the library before this one starts, so this checks a second
        // load within one process.
        Oczekuj(Odwiedziny(argumenty[1]) == zaPierwszym, "the same masks after loading it again");
        std::cout << "All as expected.\n";
        return EXIT_SUCCESS;
    } catch (const std::exception& blad) {
        std::cerr << "FAILED: " << blad.what() << "\n";
        return EXIT_FAILURE;
    }
}
