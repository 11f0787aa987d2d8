/*
 * Puts UTF-8 texts in the server's Polish order and matches texts against patterns of LIKE.
 * PorownajJakSerwer drops trailing blanks and the common beginning, then reads the rest once for
 * each level of TPoziom until one level differs. TWzorzecLike splits its pattern into elements
 * when it is built, and Pasuje walks them beside the text. Ranges in a set are compared by the
 * same weights, through PorownajZnaki, so a changed weight changes both the order and the sets.
 */
#include "db/driver/sqlite/values/collation.h"
#include <algorithm>
#include <array>

namespace {

// Texts are compared by the first of these, and by the next only when that has found them equal.
enum TPoziom : quint8 { poLitery, poAkcenty, poWielkosc, poLaczniki };

constexpr quint32 Pomijany = 0;
constexpr char32_t KoniecLacinskich = 0x180;

bool JestLacznikiem(char32_t znak) { return znak == U'-' || znak == U'\''; }

// The weights lie in bands that do not overlap: controls, listed signs, other signs, letters, the
// rest. Within the letters ą is 0x40B, between a at 0x40A and b at 0x40C.
quint32 ObliczWageLitery(char32_t znak) {
    constexpr std::u32string_view Kolejnosc = U" !\"#$%&()*,./:;?@[\\]^_`{|}~+<=>";
    constexpr std::u32string_view Alfabet = U"0123456789aąbcćdeęfghijklłmnńoópqrsśtuvwxyzźż";
    constexpr quint32 Znaki = 0x100, InneZnaki = 0x200, Litery = 0x400, Reszta = 0x800;

    const char32_t mala = QChar::toLower(znak);
    if (JestLacznikiem(znak)) return Pomijany;
    // Adding 1 keeps U+0000 apart from Pomijany, which is also the weight of the end.
    if (znak < U' ') return 1 + znak;
    // The small letter is tested, not znak: the Kelvin sign U+212A becomes k and so gets the
    // weight of k.
    if (mala >= KoniecLacinskich) return Reszta + mala;
    if (const size_t nr = Kolejnosc.find(mala); nr != Kolejnosc.npos) return Znaki + quint32(nr);
    if (const size_t nr = Alfabet.find(mala); nr != Alfabet.npos) return Litery + quint32(nr);
    if (!QChar::isLetter(mala)) return InneZnaki + mala;
    if (QChar::decompositionTag(mala) != QChar::Canonical) return Reszta + mala;
    // á comes apart into a and an accent, and takes the weight of a. The level poAkcenty tells
    // them apart.
    return ObliczWageLitery(QChar::decomposition(mala).front().unicode());
}

quint32 WagaLitery(char32_t znak) {
    static const auto lacinskie = [] {
        std::array<quint32, KoniecLacinskich> wagi{};
        for (char32_t kod = 0; kod < KoniecLacinskich; ++kod)
            wagi[kod] = ObliczWageLitery(kod);
        return wagi;
    }();
    return znak < KoniecLacinskich ? lacinskie[znak] : ObliczWageLitery(znak);
}

quint32 Waga(char32_t znak, TPoziom poziom) {
    if (poziom == poLitery) return WagaLitery(znak);
    // In second place ab, a'b and a-b weigh 1, 39 and 45 here, and follow each other in that
    // order.
    if (poziom == poLaczniki) return JestLacznikiem(znak) ? znak : 1;
    if (JestLacznikiem(znak)) return Pomijany;
    const char32_t mala = QChar::toLower(znak);
    if (poziom == poAkcenty) return 1 + mala;
    return znak == mala ? 1 : 1 + znak;
}

bool JestDalszymBajtem(QByteArrayView tekst, qsizetype nr) { return nr < tekst.size() && (tekst[nr] & 0xC0) == 0x80; }

// Needs nr inside the text and moves it past the character. For ą, bytes C4 85, it counts 4 << 6 |
// 5 = 0x105. A sequence cut short ends before the first byte that does not continue it.
char32_t WezZnak(QByteArrayView tekst, qsizetype& nr) {
    const quint8 pierwszy = tekst[nr++];
    if (pierwszy < 0xC0) return pierwszy;
    int dalszych = pierwszy < 0xE0 ? 1 : pierwszy < 0xF0 ? 2 : 3;
    char32_t znak = pierwszy & (0x3F >> dalszych);
    while (dalszych-- > 0 && JestDalszymBajtem(tekst, nr))
        znak = znak << 6 | (tekst[nr++] & 0x3F);
    // Three further bytes can carry as much as 0x1FFFFF, which is no code point.
    return std::min<char32_t>(znak, QChar::LastValidCodePoint);
}

// 0 at the end.
quint32 WezWage(QByteArrayView tekst, qsizetype& nr, TPoziom poziom) {
    while (nr < tekst.size())
        if (const quint32 waga = Waga(WezZnak(tekst, nr), poziom); waga != Pomijany) return waga;
    return 0;
}

int PorownajNaPoziomie(QByteArrayView a, QByteArrayView b, TPoziom poziom) {
    // Each text keeps its own place, as skipped characters put the two out of step. The one that
    // ends first yields 0 and goes first.
    for (qsizetype nrA = 0, nrB = 0;;) {
        const quint32 wagaA = WezWage(a, nrA, poziom), wagaB = WezWage(b, nrB, poziom);
        if (wagaA != wagaB) return wagaA < wagaB ? -1 : 1;
        if (wagaA == 0) return 0;
    }
}

QByteArrayView BezKoncowychSpacji(QByteArrayView tekst) {
    while (!tekst.isEmpty() && tekst.back() == ' ')
        tekst.chop(1);
    return tekst;
}

// Nothing is skipped here: a hyphen weighs 0 at the first level, below the digits, so [0-9] does
// not hold it.
int PorownajZnaki(QChar a, QChar b, bool rozrozniaWielkosc) {
    for (const TPoziom poziom : {poLitery, poAkcenty, poWielkosc, poLaczniki}) {
        const quint32 wagaA = Waga(a.unicode(), poziom), wagaB = Waga(b.unicode(), poziom);
        if (wagaA != wagaB && (poziom != poWielkosc || rozrozniaWielkosc)) return wagaA < wagaB ? -1 : 1;
    }
    return 0;
}

}  // namespace

int PorownajJakSerwer(QByteArrayView a, QByteArrayView b, bool rozrozniaWielkosc) {
    a = BezKoncowychSpacji(a);
    b = BezKoncowychSpacji(b);
    // Neighbours in an index mostly begin alike.
    qsizetype wspolne = std::ranges::mismatch(a, b).in1 - a.begin();
    if (wspolne == a.size() && wspolne == b.size()) return 0;
    // ą and ć, C4 85 and C4 87, share a first byte, so the cut goes back to where the character
    // starts. Leaving out the common beginning is right only while a weight depends on one
    // character and never on its neighbours.
    while (wspolne > 0 && (JestDalszymBajtem(a, wspolne) || JestDalszymBajtem(b, wspolne)))
        --wspolne;
    // A level covers the whole rest before the next one starts: áb goes before ac, because b
    // against c outweighs the accent.
    for (const TPoziom poziom : {poLitery, poAkcenty, poWielkosc, poLaczniki}) {
        if (poziom == poWielkosc && !rozrozniaWielkosc) continue;
        if (const int wynik = PorownajNaPoziomie(a.sliced(wspolne), b.sliced(wspolne), poziom)) return wynik;
    }
    return 0;
}

TWzorzecLike::TWzorzecLike(QStringView wzorzec, std::optional<QChar> ucieczka, bool rozrozniaWielkosc)
    : FRozrozniaWielkosc(rozrozniaWielkosc) {
    // A set without ranges, which PasujeZnak finds in no character.
    const TElement niemozliwy{Zbior};
    for (qsizetype nr = 0; nr < wzorzec.size(); ++nr) {
        const QChar znak = wzorzec[nr];
        if (znak == ucieczka) {
            FElementy.push_back(++nr < wzorzec.size() ? TElement{Znak, wzorzec[nr]} : niemozliwy);
        } else if (znak == u'[') {
            // The first ] closes the set, so [[]] is the character [ and then a plain ]. An escape
            // has no meaning inside.
            const qsizetype koniec = wzorzec.indexOf(u']', nr);
            FElementy.push_back(koniec < 0 ? niemozliwy : CzytajZbior(wzorzec.sliced(nr + 1, koniec - nr - 1)));
            nr = koniec < 0 ? wzorzec.size() : koniec;
        } else {
            FElementy.push_back({znak == u'%' ? DowolnyTekst : znak == u'_' ? DowolnyZnak : Znak, znak});
        }
    }
}

TWzorzecLike::TElement TWzorzecLike::CzytajZbior(QStringView wnetrze) {
    // [%] becomes a plain character, so Poczatek can take it in as well.
    if (wnetrze.size() == 1) return {Znak, wnetrze.front()};
    TElement zbior{wnetrze.startsWith(u'^') ? PozaZbiorem : Zbior};
    // a-cx gives the pairs ac and xx. A hyphen at the end stands for itself: a- gives aa and two
    // hyphens.
    for (qsizetype nr = zbior.Rodzaj == PozaZbiorem ? 1 : 0; nr < wnetrze.size(); ++nr) {
        zbior.Zakresy += wnetrze[nr];
        if (nr + 2 < wnetrze.size() && wnetrze[nr + 1] == u'-') nr += 2;
        zbior.Zakresy += wnetrze[nr];
    }
    return zbior;
}

// Only the last % is ever tried again, so the time is at most the product of the two lengths.
bool TWzorzecLike::Pasuje(QStringView tekst, bool pomijaKoncoweSpacje) const {
    // Blanks from here on may be matched but need not be: "a " fits both a and a_.
    qsizetype wymagane = tekst.size();
    while (pomijaKoncoweSpacje && wymagane > 0 && tekst[wymagane - 1] == u' ')
        --wymagane;

    size_t element = 0, zaProcentem = 0;
    qsizetype nr = 0, koniecProcentu = 0;
    for (;;) {
        const bool koniecWzorca = element == FElementy.size();
        if (koniecWzorca && (nr >= wymagane || (element > 0 && element == zaProcentem))) return true;
        if (!koniecWzorca && FElementy[element].Rodzaj == DowolnyTekst) {
            zaProcentem = ++element;
            koniecProcentu = nr;
        } else if (!koniecWzorca && nr < tekst.size() && PasujeZnak(FElementy[element], tekst[nr])) {
            ++element;
            ++nr;
        } else if (zaProcentem > 0 && nr < tekst.size()) {
            // The last % takes in one character more. In abab, %ab first matches the front ab with
            // text left over, then starts again from 1 and from 2, where it reaches the end.
            element = zaProcentem;
            nr = ++koniecProcentu;
        } else {
            return false;
        }
    }
}

// When case counts, [a-c] holds A and B but not C, which goes after c.
bool TWzorzecLike::PasujeZnak(const TElement& element, QChar znak) const {
    if (element.Rodzaj == DowolnyZnak) return true;
    if (element.Rodzaj == Znak)
        return znak == element.Litera || (!FRozrozniaWielkosc && znak.toLower() == element.Litera.toLower());
    for (qsizetype nr = 0; nr < element.Zakresy.size(); nr += 2)
        if (PorownajZnaki(element.Zakresy[nr], znak, FRozrozniaWielkosc) <= 0
            && PorownajZnaki(znak, element.Zakresy[nr + 1], FRozrozniaWielkosc) <= 0)
            return element.Rodzaj == Zbior;
    return element.Rodzaj == PozaZbiorem;
}

QString TWzorzecLike::Poczatek() const {
    QString poczatek;
    for (const TElement& element : FElementy) {
        // Stopping at a surrogate keeps the result from ending in half a character. Where case is
        // ignored, matching texts may begin with the same letters in another case.
        if (element.Rodzaj != Znak || element.Litera.isSurrogate()) break;
        poczatek += element.Litera;
    }
    return poczatek;
}
