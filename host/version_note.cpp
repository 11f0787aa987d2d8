/*
 * Finds the version note of a 64-bit ELF file and splits it into names and values. The file header
 * leads to the program headers, those of type PT_NOTE to their notes, and the first note of the
 * right type and name gives the text. Nothing is loaded or run.
 */
#include "host/version_note.h"
#include "closer/exports.h"
#include <elf.h>
#include <fstream>
#include <sstream>
#include <string_view>

namespace {

// Bounds the memory that a length read from a damaged file can claim.
constexpr std::uint32_t NajdluzszaNotka = 1 << 16;

template<class T> bool Czytaj(std::istream& plik, std::uint64_t skad, T& dane) {
    return bool(plik.seekg(std::streamoff(skad)).read(reinterpret_cast<char*>(&dane), sizeof dane));
}

std::string CzytajTekst(std::istream& plik, std::uint64_t skad, std::uint32_t ile) {
    // Bytes that could not be read stay zero, so a short read gives a shorter text.
    std::string tekst(std::min(ile, NajdluzszaNotka), '\0');
    plik.seekg(std::streamoff(skad)).read(tekst.data(), std::streamsize(tekst.size()));
    return tekst.c_str();  // NOLINT: up to the first zero
}

std::string NotkaWersji(std::istream& plik, const Elf64_Phdr& segment) {
    const std::uint64_t krok = segment.p_align == 8 ? 8 : 4;
    // Name and content are each padded to the step, counted from the start of the file: with a
    // step of 4, a name of 7 bytes at 524 ends at 531 and the content begins at 532.
    const auto wyrownaj = [krok](std::uint64_t miejsce) { return (miejsce + krok - 1) / krok * krok; };
    Elf64_Nhdr notka{};
    for (std::uint64_t od = segment.p_offset; od < segment.p_offset + segment.p_filesz && Czytaj(plik, od, notka);) {
        const std::uint64_t nazwa = od + sizeof notka, tresc = wyrownaj(nazwa + notka.n_namesz);
        if (notka.n_type == TypNotkiWersji && CzytajTekst(plik, nazwa, notka.n_namesz) == NazwaNotkiWersji)
            return CzytajTekst(plik, tresc, notka.n_descsz);
        od = wyrownaj(tresc + notka.n_descsz);
    }
    return {};
}

}  // namespace

std::map<std::string, std::string> CzytajInfoWersji(const std::string& nazwaPliku) {
    std::ifstream plik(nazwaPliku, std::ios::binary);
    std::map<std::string, std::string> info;
    Elf64_Ehdr naglowek{};
    if (!Czytaj(plik, 0, naglowek) || std::string_view(reinterpret_cast<char*>(naglowek.e_ident), SELFMAG) != ELFMAG)
        return info;
    for (std::uint64_t nr = 0; nr < naglowek.e_phnum; ++nr) {
        Elf64_Phdr segment{};
        if (!Czytaj(plik, naglowek.e_phoff + nr * naglowek.e_phentsize, segment) || segment.p_type != PT_NOTE) continue;
        std::istringstream wiersze(NotkaWersji(plik, segment));
        // Only the first = of a line parts name from value, so a value may contain more. A name
        // found again in a later segment replaces the earlier value.
        for (std::string nazwa, wartosc; std::getline(wiersze, nazwa, '=') && std::getline(wiersze, wartosc);)
            info[nazwa] = wartosc;
    }
    return info;
}
