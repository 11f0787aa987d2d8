/*
 * Opens a plug-in library, finds its exported functions by name and holds it open for as long as
 * the object lives. The constructor goes from the version note to dlopen, then to the receiving
 * function and the masks, each step relying on the one before. Texts are turned to the wire's code
 * on the way in, and masks back on the way out. Apart from the class, thread names read from /proc
 * show which threads the plug-in still has running.
 */
#include "host/plugin.h"
#include "host/texts.h"
#include "host/version_note.h"
#include <dlfcn.h>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <thread>

// The note is read before dlopen, because loading would already run the library's own
// initializers. A file without a note gives an empty map, so both comparisons fail and it is
// refused.
static void* Zaladuj(const std::string& plik) {
    auto info = CzytajInfoWersji(plik);
    if (info["Applications"] != "TarvexMS" || info["QVPlugVersion"] != "07")
        throw std::runtime_error(plik + " is no plug-in for this host");
    void* biblioteka = dlopen(plik.c_str(), RTLD_NOW | RTLD_LOCAL);
    if (!biblioteka) throw std::runtime_error(dlerror());
    return biblioteka;
}

template<class TFunkcja> TFunkcja* TWtyczka::Funkcja(const char* nazwa) const {
    void* adres = dlsym(FBiblioteka.get(), nazwa);
    if (!adres) throw std::runtime_error(std::string("the library does not export ") + nazwa);
    return reinterpret_cast<TFunkcja*>(adres);
}

// The library must be the first member: the lookups of the other two go through it, and if one of
// them throws, the finished pointer closes the library again.
TWtyczka::TWtyczka(const std::string& plik)
    : FBiblioteka(Zaladuj(plik), dlclose), FOdbierz(Funkcja<decltype(OdbierzWiad)>("OdbierzWiad")),
      FMaski(ZapytajOMaski()) {}

std::int32_t TWtyczka::Odbierz(const std::string& adres, const std::string& dane, ITlumacz* tlumacz) const {
    // The converted strings are temporaries that live until the call returns, so the pointers hold
    // only that long.
    return FOdbierz(NaLacze(adres).c_str(), NaLacze(dane).c_str(), tlumacz);
}

std::vector<std::string> TWtyczka::ZapytajOMaski() const {
    const auto ileMasek = Funkcja<decltype(IleMasekWiad)>("IleMasekWiad");
    const auto maska = [daneMaski = Funkcja<decltype(DaneMasekWiad)>("DaneMasekWiad")](int nr) {
        const char* tekst = nullptr;
        daneMaski(nr, &tekst);
        if (!tekst) throw std::runtime_error("no text for mask " + std::to_string(nr));
        return ZLacza(tekst);
    };
    const int ile = ileMasek();
    std::vector<std::string> maski;
    // Masks count from 1. With three of them, numbers 0 and 4 must still give a text, but an empty
    // one.
    for (int nr = 1; nr <= ile; ++nr)
        maski.push_back(maska(nr));
    if (!maska(0).empty() || !maska(ile + 1).empty()) throw std::runtime_error("masks beyond those counted");
    if (ileMasek() != ile) throw std::runtime_error("another number of masks when asked again");
    return maski;
}

static std::vector<std::string> NazwaneWatki() {
    const auto nazwa = [](const std::filesystem::path& watek) {
        std::string wiersz;
        std::getline(std::ifstream(watek / "comm"), wiersz);
        return wiersz;
    };
    // A new thread inherits its creator's name, so one that nobody renamed bears the host's and is
    // passed over. An empty name means that the thread ended before it could be read.
    const std::string hosta = nazwa("/proc/self");
    std::vector<std::string> watki;
    for (const auto& watek : std::filesystem::directory_iterator("/proc/self/task"))
        if (std::string jego = nazwa(watek); !jego.empty() && jego != hosta) watki.push_back(std::move(jego));
    return watki;
}

std::vector<std::string> WatkiWtyczki() {
    // The system lists a thread for a moment longer than it takes to join it.
    for (int proba = 0; proba < 100 && !NazwaneWatki().empty(); ++proba)
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    return NazwaneWatki();
}
