#include "base/core/escaping.h"
#include "base/core/text_cuts.h"
#include "base/core/values.h"
#include <algorithm>
#include <array>
#include <bit>
#include <charconv>
#include <string_view>
#ifdef __SSE2__
#include "base/core/digits.h"
#include "base/core/errors.h"
#include <emmintrin.h>
#endif

namespace {

// What a byte is written as.
struct TZapisZnaku {
    constexpr void Dopisz(std::string_view znaki) {
        for (const char znak : znaki)
            Znaki[Dlugosc++] = znak;
    }
    constexpr void DopiszLiczbe(int liczba, int podstawa, int ileCyfr = 1) {  // at least so many digits
        if (liczba >= podstawa || ileCyfr > 1) DopiszLiczbe(liczba / podstawa, podstawa, ileCyfr - 1);
        Znaki[Dlugosc++] = "0123456789ABCDEF"[liczba % podstawa];
    }

    QByteArrayView Widok() const { return {Znaki, Dlugosc}; }

    quint8 Dlugosc = 0;
    char Znaki[7] = {};
};
using TZapisZnakow = std::array<TZapisZnaku, 256>;

constexpr TZapisZnakow ZapisXML(TOpcjeZnakowXML opcje) {
    TZapisZnakow zapis;
    for (int i = 0; i < 256; ++i) {
        const char znak = char(i);
        if (znak == '&') {
            zapis[i].Dopisz("&amp;");
        } else if (znak == '<') {
            zapis[i].Dopisz("&lt;");
        } else if (znak == '"') {
            zapis[i].Dopisz("&quot;");
        } else if (znak == '>' && !opcje.Znormalizowany) {
            zapis[i].Dopisz("&gt;");
        } else if (znak == '\'' && !opcje.Znormalizowany) {
            zapis[i].Dopisz("&apos;");
        } else if (i >= ' ') {
            zapis[i].Dopisz({&znak, 1});
        } else if (znak == '\t' || znak == '\n' || !opcje.BezSterujacych) {
            zapis[i].Dopisz(opcje.Znormalizowany ? "&#x" : "&#");
            zapis[i].DopiszLiczbe(i, opcje.Znormalizowany ? 16 : 10);
            zapis[i].Dopisz(";");
        }
    }
    return zapis;
}

constexpr TZapisZnakow ZapisyXML[2][2] = {
    {ZapisXML({false, false}), ZapisXML({false, true})}, {ZapisXML({true, false}), ZapisXML({true, true})}};

const TZapisZnakow& DajZapisXML(TOpcjeZnakowXML opcje) { return ZapisyXML[opcje.Znormalizowany][opcje.BezSterujacych]; }

// Behind a backslash a letter stands for the character at its place. The slash is read so, but not written.
constexpr std::string_view LiteryJSON = "btnfr\"\\/";
constexpr std::string_view ZnakiUcieczekJSON = "\b\t\n\f\r\"\\/";

constexpr auto ZnakiWgLiterJSON = [] {
    std::array<char, 128> znaki{};
    for (std::size_t i = 0; i < LiteryJSON.size(); ++i)
        znaki[quint8(LiteryJSON[i])] = ZnakiUcieczekJSON[i];
    return znaki;
}();

constexpr TZapisZnakow ZapisJSON = [] {
    TZapisZnakow zapis;
    for (int i = 0; i < 256; ++i) {
        const char znak = char(i);
        const std::size_t miejsce = ZnakiUcieczekJSON.find(znak);
        if (miejsce != std::string_view::npos && znak != '/') {
            zapis[i].Dopisz("\\");
            zapis[i].Dopisz(LiteryJSON.substr(miejsce, 1));
        } else if (i >= ' ') {
            zapis[i].Dopisz({&znak, 1});
        } else {
            zapis[i].Dopisz("\\u");
            zapis[i].DopiszLiczbe(i, 16, 4);
        }
    }
    return zapis;
}();

qsizetype Dlugosc(QByteArrayView bajty, const TZapisZnakow& zapis) {
    qsizetype dlugosc = 0;
    for (const char bajt : bajty)
        dlugosc += zapis[quint8(bajt)].Dlugosc;
    return dlugosc;
}

QByteArray Koduj(const QByteArray& bajty, const TZapisZnakow& zapis) {
    const auto zmieniony = [&zapis](char znak) { return zapis[quint8(znak)].Dlugosc != 1; };
    const char* zmiana = std::find_if(bajty.begin(), bajty.end(), zmieniony);
    if (zmiana == bajty.end()) return bajty;

    QByteArray wynik(Dlugosc(bajty, zapis), Qt::Uninitialized);
    char* dokad = std::copy(bajty.begin(), zmiana, wynik.data());
    for (const char znak : std::span(zmiana, bajty.end())) {
        if (zmieniony(znak)) {
            const TZapisZnaku& nowy = zapis[quint8(znak)];
            dokad = std::copy_n(nowy.Znaki, nowy.Dlugosc, dokad);
        } else {
            *dokad++ = znak;
        }
    }
    return wynik;
}

[[noreturn]] void ZglosZlaStala() { ZglosBlad(u"Nieprawidłowa stała tekstowa"_s); }

// ---- Decoding goes from one escape to the next and writes to `dokad`: over the source when that is a text, else into
// a text with a place for each byte of UTF-8. There is always room, since nothing gets longer by being decoded.

void Dopisz(char32_t kod, QChar*& dokad) {
    if (QChar::requiresSurrogates(kod)) *dokad++ = QChar::highSurrogate(kod);
    *dokad++ = QChar::requiresSurrogates(kod) ? QChar::lowSurrogate(kod) : char16_t(kod);
}

// One character above ASCII; none: it is no UTF-8.
inline const char* PrzepiszZnak(const char* p, const char* koniec, QChar*& dokad) {
    constexpr char32_t najmniejszy[] = {0, 0, 0x80, 0x800, 0x10000};
    const quint8 pierwszy = quint8(*p);
    const int ile = pierwszy >= 0xF0 ? 4 : pierwszy >= 0xE0 ? 3 : 2;
    if (pierwszy < 0xC0 || pierwszy >= 0xF8 || koniec - p < ile) return nullptr;
    char32_t znak = pierwszy & (0x7F >> ile);
    for (int i = 1; i < ile; ++i) {
        if ((p[i] & 0xC0) != 0x80) return nullptr;
        znak = znak << 6 | (p[i] & 0x3F);
    }
    if (znak < najmniejszy[ile] || znak > QChar::LastValidCodePoint || QChar::isSurrogate(znak)) return nullptr;
    Dopisz(znak, dokad);
    return p + ile;
}

// Copies up to the first such character, or to the end. Gives where it stopped; none: the source is no UTF-8.
[[gnu::always_inline]] inline const char* Przepisz(const char* p, const char* koniec, QChar*& dokad, char doZnaku) {
    while (p && p != koniec) {
#ifdef __SSE2__
        if (koniec - p >= 16) {
            const __m128i bajty = _mm_loadu_si128(reinterpret_cast<const __m128i*>(p));
            const __m128i inne = _mm_or_si128(bajty, _mm_cmpeq_epi8(bajty, _mm_set1_epi8(doZnaku)));
            _mm_storeu_si128(reinterpret_cast<__m128i*>(dokad), _mm_unpacklo_epi8(bajty, _mm_setzero_si128()));
            _mm_storeu_si128(reinterpret_cast<__m128i*>(dokad + 8), _mm_unpackhi_epi8(bajty, _mm_setzero_si128()));
            const int ile = std::countr_zero(unsigned(_mm_movemask_epi8(inne)) | 1U << 16);
            p += ile;
            dokad += ile;
            if (ile == 16) continue;
        }
#endif
        if (*p == doZnaku) return p;
        if (KodZnaku(*p) < 0x80) {
            *dokad++ = QLatin1Char(*p++);
        } else if (KodZnaku(*p) >= 0xC2 && KodZnaku(*p) < 0xE0 && koniec - p >= 2
            && (p[1] & 0xC0) == 0x80) {  // Polish letters
            *dokad++ = char16_t((*p & 0x1F) << 6 | (p[1] & 0x3F));
            p += 2;
        } else {
            p = PrzepiszZnak(p, koniec, dokad);
        }
    }
    return p;
}

const QChar* Przepisz(const QChar* p, const QChar* koniec, QChar*& dokad, char doZnaku) {
    const qsizetype gdzie = QStringView(p, koniec).indexOf(QLatin1Char(doZnaku));
    const QChar* stop = gdzie < 0 ? koniec : p + gdzie;
    dokad = std::copy(p, stop, dokad);
    return stop;
}

template<class TZnak> char32_t OdczytajLiczbe(const TZnak* p, const TZnak* koniec, char32_t podstawa) {
    if (p == koniec) ZglosZlaStala();
    char32_t liczba = 0;
    for (; p != koniec; ++p) {
        const char32_t cyfra = CyfraSzesnastkowa(KodZnaku(*p));
        if (cyfra >= podstawa) ZglosZlaStala();
        liczba = liczba * podstawa + cyfra;
        if (liczba > QChar::LastValidCodePoint) ZglosZlaStala();
    }
    return liczba;
}

template<class TZnak> bool TekstZaczynaSieOd(const TZnak* p, const TZnak* koniec, std::string_view poczatek) {
    if (koniec - p < qsizetype(poczatek.size())) return false;
    for (const char znak : poczatek)
        if (KodZnaku(*p++) != KodZnaku(znak)) return false;
    return true;
}

struct TReferencjeXML {
    static constexpr char Poczatek = '&';

    template<class TZnak> static const TZnak* Zamien(const TZnak* p, const TZnak* koniec, QChar*& dokad) {
        constexpr std::pair<std::string_view, char> nazwy[] = {
            {"&amp;", '&'}, {"&quot;", '"'}, {"&lt;", '<'}, {"&gt;", '>'}, {"&apos;", '\''}};
        for (const auto& [nazwa, znak] : nazwy) {
            if (!TekstZaczynaSieOd(p, koniec, nazwa)) continue;
            *dokad++ = QLatin1Char(znak);
            return p + nazwa.size();
        }
        if (TekstZaczynaSieOd(p, koniec, "&#")) {
            const TZnak* srednik = std::ranges::find(p, koniec, u';', [](TZnak znak) { return KodZnaku(znak); });
            if (srednik == koniec) ZglosZlaStala();
            const bool szesnastkowa = TekstZaczynaSieOd(p, koniec, "&#x");
            Dopisz(szesnastkowa ? OdczytajLiczbe(p + 3, srednik, 16) : OdczytajLiczbe(p + 2, srednik, 10), dokad);
            return srednik + 1;
        }
        p = Przepisz(p, koniec, dokad, ';');  // an unknown name stays as it is, with all up to the semicolon
        return p && p != koniec ? Przepisz(p, p + 1, dokad, '&') : p;
    }
};

struct TUcieczkiJSON {
    static constexpr char Poczatek = '\\';

    template<class TZnak> static const TZnak* Zamien(const TZnak* p, const TZnak* koniec, QChar*& dokad) {
        if (koniec - p >= 6 && KodZnaku(p[1]) == u'u') {
            *dokad++ = char16_t(OdczytajLiczbe(p + 2, p + 6, 16));
            return p + 6;
        }
        const char znak =
            koniec - p >= 2 && KodZnaku(p[1]) < ZnakiWgLiterJSON.size() ? ZnakiWgLiterJSON[KodZnaku(p[1])] : '\0';
        if (!znak) ZglosZlaStala();
        *dokad++ = QLatin1Char(znak);
        return p + 2;
    }
};

// The end of the result; none: the source is no UTF-8.
template<class TUcieczki, class TZnak> QChar* Dekoduj(const TZnak* p, const TZnak* koniec, QChar* dokad) {
    while (p && p != koniec) {
        p = Przepisz(p, koniec, dokad, TUcieczki::Poczatek);
        if (p && p != koniec) p = TUcieczki::Zamien(p, koniec, dokad);
    }
    return p ? dokad : nullptr;
}

template<class TUcieczki> QString DekodujTekst(QString tekst) {
    if (!tekst.contains(QLatin1Char(TUcieczki::Poczatek))) return tekst;
    QChar* const poczatek = tekst.data();
    tekst.truncate(Dekoduj<TUcieczki, QChar>(poczatek, poczatek + tekst.size(), poczatek) - poczatek);
    return tekst;
}

template<class TUcieczki> std::optional<QString> DekodujUTF8(QByteArrayView bajty) {
    QString tekst(bajty.size(), Qt::Uninitialized);
    QChar* const poczatek = tekst.data();
    const QChar* koniec = Dekoduj<TUcieczki>(bajty.begin(), bajty.end(), poczatek);
    if (!koniec) return std::nullopt;
    tekst.truncate(koniec - poczatek);
    return tekst;
}

}  // namespace

QByteArray KodujZnakiXMLAnsi(const QByteArray& bajty, TOpcjeZnakowXML opcje) {
    return Koduj(bajty, DajZapisXML(opcje));
}

qsizetype DlugoscAnsiWXML(QByteArrayView bajty, TOpcjeZnakowXML opcje) { return Dlugosc(bajty, DajZapisXML(opcje)); }

qsizetype DlugoscTekstuWXML(QStringView tekst, TOpcjeZnakowXML opcje) {
    const TZapisZnakow& zapis = DajZapisXML(opcje);
    qsizetype dlugosc = 0;
    for (const QChar znak : tekst)
        dlugosc += znak.unicode() < zapis.size() ? zapis[znak.unicode()].Dlugosc : 1;
    return dlugosc;
}

QString DekodujZnakiXML(QString tekst) { return DekodujTekst<TReferencjeXML>(std::move(tekst)); }
std::optional<QString> DekodujUTF8WXML(QByteArrayView bajty) { return DekodujUTF8<TReferencjeXML>(bajty); }

QByteArrayView ZapisZnakuXML(char znak, TOpcjeZnakowXML opcje) { return DajZapisXML(opcje)[quint8(znak)].Widok(); }
QByteArrayView ZapisZnakuJSON(char znak) { return ZapisJSON[quint8(znak)].Widok(); }

QByteArray KodujZnakiJSONAnsi(const QByteArray& bajty) { return Koduj(bajty, ZapisJSON); }
qsizetype DlugoscAnsiWJSON(QByteArrayView bajty) { return Dlugosc(bajty, ZapisJSON); }

QString DekodujZnakiJSON(QString tekst) { return DekodujTekst<TUcieczkiJSON>(std::move(tekst)); }
std::optional<QString> DekodujUTF8WJSON(QByteArrayView bajty) { return DekodujUTF8<TUcieczkiJSON>(bajty); }

QByteArray IntNaAnsi(qint64 liczba) {
    char cyfry[20];
    return QByteArray(cyfry, std::to_chars(std::begin(cyfry), std::end(cyfry), liczba).ptr - cyfry);
}
