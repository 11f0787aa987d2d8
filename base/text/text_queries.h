// Questions about texts. Positions count from 1, and both ends belong to a range; a blank is a character with a code
// up to 32. Fields and cells ask all the time, so the texts are read in place.
#pragma once

#include "base/core/text_cuts.h"
#include <algorithm>
#include <span>

constexpr qsizetype DoKonca = std::numeric_limits<qsizetype>::max();  // as the last position

// A table in the code, or written at the call: TekstWTablicy(kraj, {u"PL", u"DE"}). For parameters only.
template<class T> class TTablica : public std::span<const T> {
public:
    using std::span<const T>::span;
    TTablica(std::initializer_list<T> elementy) : std::span<const T>(std::data(elementy), elementy.size()) {}
};
using TTeksty = TTablica<QStringView>;

bool TekstWTablicy(QStringView tekst, TTeksty tablica, TZgodnoscLiter litery = zlDokladna);
// Where the text stands in the table, from 0; of equal ones the last counts.
int IndeksTekstuWTablicy(QStringView tekst, TTeksty tablica, int domyslny = -1, TZgodnoscLiter litery = zlDokladna);
int IndeksAnsiWTablicy(QByteArrayView tekst, TTeksty tablica, int domyslny = -1, TZgodnoscLiter litery = zlDokladna);
// By binary search, or -1. The table has to be sorted by character codes, with `bezWielkosciAZ` by those of capitals.
int SzukajBinarnieTekstu(QStringView tekst, TTeksty tablica, bool bezWielkosciAZ = false);
inline bool ZnajdzBinarnie(QStringView tekst, TTeksty tablica) { return SzukajBinarnieTekstu(tekst, tablica) >= 0; }
inline bool LiczbaWTablicy(int liczba, TTablica<int> tablica) {
    return std::ranges::find(tablica, liczba) != tablica.end();
}
inline bool ZnakWTablicy(QStringView tekst, QStringView znaki) {  // the text is one of the characters
    return tekst.size() == 1 && znaki.contains(tekst.front());
}

// An empty fragment is in no text.
qsizetype ZnajdzFragment(QStringView tekst, QStringView fragment, TZgodnoscLiter litery = zlDokladna);  // 0: not there
inline bool ZawieraFragment(QStringView tekst, QStringView fragment, TZgodnoscLiter litery = zlDokladna) {
    return ZnajdzFragment(tekst, fragment, litery) > 0;
}

bool ZgodnePoczatki(QStringView jeden, QStringView drugi, qsizetype ile, TZgodnoscLiter litery = zlDokladna);
bool TakiSamTekst(QStringView jeden, QStringView drugi);  // for a reader of the user's language, in any letter case

inline bool JestPusty(QStringView tekst, qsizetype pierwszy = 1, qsizetype ostatni = DoKonca) {
    return CzyFragmentPusty(tekst, pierwszy, ostatni);
}
inline bool NiePustyTekst(QStringView tekst, qsizetype pierwszy = 1, qsizetype ostatni = DoKonca) {
    return !JestPusty(tekst, pierwszy, ostatni);
}
bool JestPustyAnsi(QByteArrayView tekst, qsizetype pierwszy = 1, qsizetype ostatni = DoKonca);
inline bool NiePustyAnsi(QByteArrayView tekst, qsizetype pierwszy = 1, qsizetype ostatni = DoKonca) {
    return !JestPustyAnsi(tekst, pierwszy, ostatni);
}

constexpr bool JestCyfra(QChar znak) { return znak >= u'0' && znak <= u'9'; }
constexpr bool JestDuzaLitera(QChar znak) { return znak >= u'A' && znak <= u'Z'; }
constexpr bool JestWielkaLitera(QChar znak) { return JestDuzaLitera(znak); }
constexpr bool JestCyfraLubDuzaLitera(QChar znak) { return JestCyfra(znak) || JestDuzaLitera(znak); }
constexpr bool JestLitera(QChar znak) { return JestDuzaLitera(znak) || (znak >= u'a' && znak <= u'z'); }
bool JestPolskaLitera(QChar znak);  // ą, Ć ...
bool JestObcaLitera(QChar znak);    // ä, Č ...: the letters of Windows-1250 that are neither plain nor Polish
bool JestSamogloska(QChar znak);

// False for an empty text too, and for a range that reaches beyond the text.
bool SkladaSieZeZnakow(QStringView tekst, QStringView znaki, qsizetype pierwszy = 1, qsizetype ostatni = DoKonca);
bool SameCyfry(QStringView tekst, qsizetype pierwszy = 1, qsizetype ostatni = DoKonca);
bool SameLitery(QStringView tekst, qsizetype pierwszy = 1, qsizetype ostatni = DoKonca);
bool SameDuzeLitery(QStringView tekst, qsizetype pierwszy = 1, qsizetype ostatni = DoKonca);
bool SameCyfryIDuzeLitery(QStringView tekst, qsizetype pierwszy = 1, qsizetype ostatni = DoKonca);
bool SameCyfryILitery(QStringView tekst, qsizetype pierwszy = 1, qsizetype ostatni = DoKonca);
// True for no characters, false for a range that reaches beyond the text.
bool ZnakiZeZbioru(QStringView tekst, qsizetype pierwszy, qsizetype ile, QStringView zbior);

// "0" in the mask takes a digit, "X" a capital letter, "*" either of them, any other character itself.
bool PasujeDoMaski(QStringView tekst, QStringView maska);

// "%" stands for any characters: "ab%", "%yz", "ab%yz", "%mn%".
bool PasujeDoWzorca(QStringView tekst, QStringView wzorzec, bool bezWielkosciLiter = false,
    bool pominBiale = false);  // blanks before the text and line ends behind it

// Whether the expression (Perl's syntax) matches at least one character somewhere in the text.
bool PasujeDoWyrazenia(QStringView tekst, const QString& wyrazenie);
