/*
 * Converts texts between UTF-8 and the wire, matches patterns and masks, and picks fields out of
 * object texts. Most of it walks a string_view whose front is cut off piece by piece, so each loop
 * depends on every round taking something away. Pasuje fills the map of kept names and Podstaw
 * puts them into later texts; PoleObiektu uses the same replacement to strip quotes.
 */
#include "host/texts.h"
#include <algorithm>
#include <cctype>
#include <iconv.h>
#include <stdexcept>

namespace {

constexpr auto Brak = std::string_view::npos;

// What the other code lacks becomes "?".
std::string Przekoduj(std::string_view tekst, const char* z, const char* na) {
    const iconv_t konwerter = iconv_open(na, z);
    if (reinterpret_cast<std::intptr_t>(konwerter) == -1) throw std::runtime_error("the system lacks Windows-1250");
    // Three bytes for each one of input are enough both ways: the longest case, the euro sign, is
    // one byte in Windows-1250 and three in UTF-8.
    std::string wynik(tekst.size() * 3, '\0');
    char* wejscie = const_cast<char*>(tekst.data());
    char* wyjscie = wynik.data();
    std::size_t zostalo = tekst.size(), miejsce = wynik.size();
    // iconv stops at what it cannot convert, with the pointers already past the rest. One byte is
    // then replaced and skipped, so a character of several bytes can leave several marks.
    while (zostalo > 0 && iconv(konwerter, &wejscie, &zostalo, &wyjscie, &miejsce) == std::size_t(-1)) {
        *wyjscie++ = '?';
        ++wejscie, --zostalo, --miejsce;
    }
    iconv_close(konwerter);
    wynik.resize(wynik.size() - miejsce);
    return wynik;
}

// An object text is cut into quoted and unquoted pieces, and only those in double quotes are
// copied as they are. Pieces in single quotes are cut out too, so that a double quote inside them
// opens nothing.
std::string PrzekodujPozaCudzyslowami(std::string_view tekst, const char* z, const char* na) {
    if (!tekst.starts_with("object ")) return Przekoduj(tekst, z, na);
    std::string wynik;
    while (!tekst.empty()) {
        const bool cytat = tekst[0] == '"' || tekst[0] == '\'';
        const std::size_t koniec = cytat ? tekst.find(tekst[0], 1) : tekst.find_first_of("\"'");
        // The closing quote belongs to its piece: in "ab"c it stands at 3 and the piece has 4
        // characters. An unquoted piece stops before the next quote. A quote that is never closed
        // runs to the end.
        const std::string_view czesc = tekst.substr(0, koniec == Brak ? Brak : koniec + cytat);
        wynik += czesc[0] == '"' ? std::string(czesc) : Przekoduj(czesc, z, na);
        tekst.remove_prefix(czesc.size());
    }
    return wynik;
}

std::string_view Przytnij(std::string_view tekst) {
    // For a text of blanks alone the first search finds nothing and min cuts off everything;
    // below, npos + 1 wraps to 0 and the result is empty.
    tekst.remove_prefix(std::min(tekst.find_first_not_of(" \t\r"), tekst.size()));
    return tekst.substr(0, tekst.find_last_not_of(" \t\r") + 1);
}

std::string_view OdetnijPole(std::string_view& adres) {
    const std::string_view pole = adres.substr(0, adres.find('.'));
    // The dot goes with the field, and min keeps the last field, which has none, from cutting past
    // the end.
    adres.remove_prefix(std::min(pole.size() + 1, adres.size()));
    return pole;
}

// The <name> that a pattern begins with, if any.
std::string_view Zmienna(std::string_view wzor) {
    if (wzor[0] != '<') return {};
    const std::size_t koniec = wzor.find_first_not_of("abcdefghijklmnopqrstuvwxyz", 1);
    // At least one small letter must stand between the brackets, so <IE599> is no name and is
    // compared letter by letter.
    return koniec != Brak && koniec > 1 && wzor[koniec] == '>' ? wzor.substr(0, koniec + 1) : "";
}

}  // namespace

std::string NaLacze(std::string_view tekst) { return PrzekodujPozaCudzyslowami(tekst, "UTF-8", "CP1250"); }
std::string ZLacza(std::string_view bajty) { return PrzekodujPozaCudzyslowami(bajty, "CP1250", "UTF-8"); }

std::vector<std::string> PodzielNaKolumny(std::string_view wiersz) {
    std::vector<std::string> kolumny;
    // One blank of the separator is left in place, as it may begin the next: "a | | b" gives a, an
    // empty column and b.
    for (std::size_t koniec; (koniec = wiersz.find(" | ")) != Brak; wiersz.remove_prefix(koniec + 2))
        kolumny.emplace_back(Przytnij(wiersz.substr(0, koniec)));
    kolumny.emplace_back(Przytnij(wiersz));
    return kolumny;
}

bool Pasuje(std::string_view wzor, std::string_view tekst, TZmienne& zmienne) {
    for (; !wzor.empty(); wzor.remove_prefix(1), tekst.remove_prefix(1)) {
        if (wzor == "*") return true;
        if (wzor[0] == '*') {
            // Tries the shortest stretch first and lengthens it until the rest of the pattern
            // fits.
            for (std::size_t ile = 0; ile <= tekst.size(); ++ile)
                if (Pasuje(wzor.substr(1), tekst.substr(ile), zmienne)) return true;
            return false;
        }
        if (const std::string_view nazwa = Zmienna(wzor); !nazwa.empty()) {
            const std::string_view pole = tekst.substr(0, tekst.find('.'));
            // The rest must match before the name is kept, so failed tries under a * leave nothing
            // in the map. For A.*.<id> and A.B.C.x1 the star first takes B and the name C, but .x1
            // is left over; with B.C the name gets x1.
            if (pole.empty() || !Pasuje(wzor.substr(nazwa.size()), tekst.substr(pole.size()), zmienne)) return false;
            zmienne[std::string(nazwa)] = pole;
            return true;
        }
        if (!tekst.starts_with(wzor[0])) return false;
    }
    return tekst.empty();
}

// The search goes on behind the inserted value, so a value that contains its own name is not
// replaced without end. Names go in the order of the map.
std::string Podstaw(std::string tekst, const TZmienne& zmienne) {
    for (const auto& [nazwa, wartosc] : zmienne)
        for (std::size_t miejsce = 0; (miejsce = tekst.find(nazwa, miejsce)) != Brak; miejsce += wartosc.size())
            tekst.replace(miejsce, nazwa.size(), wartosc);
    return tekst;
}

bool MaskaObejmuje(std::string_view maska, std::string_view adres) {
    const auto mala = [](unsigned char znak) { return std::tolower(znak); };
    while (!maska.empty() && !adres.empty()) {
        const std::string_view pole = OdetnijPole(maska);
        if (pole == "*") return true;
        if (!std::ranges::equal(pole, OdetnijPole(adres), {}, mala, mala)) return false;
    }
    // Without a * both must run out together. A.* does not cover A alone, since the star needs a
    // field to stand for.
    return maska.empty() && adres.empty();
}

std::string UkryjHasla(std::string_view dane) {
    std::string wynik;
    for (std::size_t nazwa, wartosc;
         (nazwa = dane.find("Haslo")) != Brak && (wartosc = dane.find('=', nazwa)) != Brak;) {
        wynik.append(dane.substr(0, wartosc + 1)).append("(hidden)");
        std::size_t koniec = wartosc + 1;
        // A bar or line end closes the value only outside quotes. A doubled quote closes and opens
        // again at once, so it does not end the value. A quote left open hides all the rest.
        for (char cudzyslow = 0; koniec < dane.size(); ++koniec) {
            const char znak = dane[koniec];
            if (!cudzyslow && (znak == '|' || znak == '\r' || znak == '\n')) break;
            if (znak == cudzyslow)
                cudzyslow = 0;
            else if (!cudzyslow && (znak == '"' || znak == '\''))
                cudzyslow = znak;
        }
        dane.remove_prefix(koniec);
    }
    return wynik.append(dane);
}

std::optional<std::string> PoleObiektu(std::string_view tekst, std::string_view nazwa) {
    // The leading line break ties the name to the start of a line, so a longer name that ends the
    // same way is not taken for it. A list runs from its object line to the next line that begins
    // with end.
    const std::string pole = '\n' + std::string(nazwa) + '=', lista = "\nobject " + std::string(nazwa) + '\r';
    std::string_view wartosc;
    if (const std::size_t gdzie = tekst.find(pole); gdzie != Brak) {
        wartosc = tekst.substr(gdzie + pole.size());
        wartosc = wartosc.substr(0, wartosc.find('\r'));
    } else if (const std::size_t poczatek = tekst.find(lista); poczatek != Brak) {
        wartosc = tekst.substr(poczatek + lista.size());
        wartosc = wartosc.substr(0, wartosc.find("\nend"));
    } else {
        return {};
    }
    // The map is sorted, so line breaks and double quotes are gone before #13#10 is looked for:
    // "a"#13#10"b" becomes a#13#10b and then a b.
    const TZmienne zbedne = {{"#13#10", " "}, {"\"", ""}, {"'", ""}, {"\r", ""}, {"\n", ""}};
    return std::string(Przytnij(Podstaw(std::string(wartosc), zbedne)));
}
