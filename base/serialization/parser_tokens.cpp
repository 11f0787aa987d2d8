// How the three dialects split their input.
#include "base/serialization/parser.h"
#include "base/system/streams.h"
#include <bit>
#include <charconv>
#ifdef __SSE2__
#include <emmintrin.h>
#endif

constexpr auto ZlaWartosc = u"Nieprawidłowa wartość binarna";
constexpr auto ZlaStala = u"Nieprawidłowa stała tekstowa";

enum TRola : quint8 { rlPoczatekNazwy = 1, rlNazwa = 2, rlCyfra = 4, rlHex = 8, rlUlamek = 16, rlWUlamku = 32 };

constexpr bool BajtCyfry(int znak) { return znak >= '0' && znak <= '9'; }
constexpr bool BajtMalejLitery(int znak) { return znak >= 'a' && znak <= 'z'; }
constexpr bool BajtLitery(int znak) { return BajtMalejLitery(znak | 0x20); }
constexpr bool ZaczynaNazwe(int znak) { return BajtLitery(znak) || znak == '_' || (znak >= 128 && znak <= 253); }

static consteval TZnakiDialektu Dialekt(QByteArrayView przecinki, bool (*poczatekNazwy)(int), bool (*nazwa)(int)) {
    TZnakiDialektu znaki{};
    for (int znak = 0; znak < 256; ++znak) {
        const int mala = znak | 0x20;
        const auto gdy = [](bool pasuje, int role) { return quint8(pasuje ? role : 0); };
        znaki[znak] = gdy(poczatekNazwy(znak), rlPoczatekNazwy) | gdy(nazwa(znak), rlNazwa)
            | gdy(BajtCyfry(znak), rlCyfra | rlHex | rlWUlamku) | gdy(mala >= 'a' && mala <= 'f', rlHex)
            | gdy(mala == 'e', rlUlamek | rlWUlamku) | gdy(znak == '+' || znak == '-', rlWUlamku);
    }
    for (const char znak : przecinki)
        znaki[quint8(znak)] |= rlUlamek;
    return znaki;
}

constexpr TZnakiDialektu ZnakiTekstu =
    Dialekt(".", ZaczynaNazwe, [](int znak) { return BajtLitery(znak) || BajtCyfry(znak) || znak == '_'; });
constexpr TZnakiDialektu ZnakiXML = Dialekt(".,", ZaczynaNazwe,
    [](int znak) { return ZaczynaNazwe(znak) || BajtCyfry(znak) || znak == '-' || znak == '.' || znak == ':'; });
constexpr TZnakiDialektu ZnakiJSON = Dialekt(".", BajtMalejLitery, BajtMalejLitery);

TQVParser::TQVParser(TZrodloTekstu zrodlo) : TQVParser(std::move(zrodlo), BezTokenu) { TQVParser::NextToken(); }
TQVXMLParser::TQVXMLParser(TZrodloTekstu zrodlo) : TQVParser(std::move(zrodlo), BezTokenu) {
    TQVXMLParser::NextToken();
}
TQVJSONParser::TQVJSONParser(TZrodloTekstu zrodlo) : TQVParser(std::move(zrodlo), BezTokenu) {
    TQVJSONParser::NextToken();
}

// The byte at p; 0 only at the end of the input.
inline char TQVParser::Znak(const char*& p) {
    if (!*p) Doczytaj(p);
    return *p;
}

inline const char* TQVParser::PoczatekTokenu(bool pominOdstepy) {
    const char* p = FNastepny;
    do {
        while (pominOdstepy && quint8(*p - 1) < ' ')
            ++p;
        FPoczatek = ZacznijTresc(p);
    } while (!*p && Doczytaj(p));
    FCechy = quint8(*p) >> 7;
    return p;
}

inline char TQVParser::Zakoncz(char rodzaj, const char* koniecTresci, const char* koniec) {
    FKoniecTresci = koniecTresci;
    FNastepny = koniec;
    return FToken = rodzaj;
}

// Takes a or b as the next token when it follows at once.
inline bool TQVParser::WezZnak(char a, char b) {
    if (*FNastepny != a && *FNastepny != b) return false;
    FPoczatek = ZacznijTresc(FNastepny);
    FCechy = 0;
    return Zakoncz(*FPoczatek, FPoczatek + 1);
}

inline const char* TQVParser::PominZnaki(const char* p, const TZnakiDialektu& znaki, quint8 rola) {
    quint8 razem = 0;
    do {
        for (; znaki[quint8(*p)] & rola; ++p)
            razem |= quint8(*p);
    } while (!*p && Doczytaj(p));
    FCechy |= razem >> 7;
    return p;
}

// The first byte that is a, b, c or below a blank.
inline const char* TQVParser::Szukaj(const char* p, char a, char b, char c) {
#ifdef __SSE2__
    for (; FKoniec - p >= 16; p += 16) {
        const __m128i bajty = _mm_loadu_si128(reinterpret_cast<const __m128i*>(p));
        const __m128i ab =
            _mm_or_si128(_mm_cmpeq_epi8(bajty, _mm_set1_epi8(a)), _mm_cmpeq_epi8(bajty, _mm_set1_epi8(b)));
        const __m128i sterujace = _mm_cmpeq_epi8(_mm_min_epu8(bajty, _mm_set1_epi8(' ' - 1)), bajty);
        const __m128i znalezione = _mm_or_si128(_mm_or_si128(ab, sterujace), _mm_cmpeq_epi8(bajty, _mm_set1_epi8(c)));
        const auto gdzie = unsigned(_mm_movemask_epi8(znalezione));
        const auto wysokie = unsigned(_mm_movemask_epi8(bajty));
        const int ile = std::countr_zero(gdzie | 1U << 16);
        if (wysokie & ((1U << ile) - 1)) FCechy |= ctWysokieBajty;
        if (gdzie) return p + ile;
    }
#endif
    for (; quint8(*p) >= ' ' && *p != a && *p != b && *p != c; ++p)
        FCechy |= quint8(*p) >> 7;
    return p;
}

// The first a or b; what lies before may be anything.
inline const char* TQVParser::KoniecTekstu(const char* p, char a, char b) {
    char specjalny = '&';  // the first one is enough to know of
    for (p = Szukaj(p, a, b, specjalny); *p != a && *p != b; p = Szukaj(p, a, b, specjalny)) {
        if (!*p) {
            if (!Doczytaj(p)) Error(KoniecPliku);
            continue;
        }
        if (*p == '&') {
            FCechy |= ctZnakiSpecjalne;
            specjalny = a;
        }
        if (*p == '\r' || *p == '\n') FCechy |= ctKoniecLinii;
        ++p;
    }
    return p;
}

// From behind the first digit or the minus sign on.
inline char TQVParser::Liczba(const char* p, const TZnakiDialektu& znaki) {
    p = PominZnaki(p, znaki, rlCyfra);
    if (!(znaki[quint8(*p)] & rlUlamek)) return Zakoncz(toCalkowita, p);
    return Zakoncz(toUlamkowa, PominZnaki(p + 1, znaki, rlWUlamku));
}

inline char TQVParser::NazwaLiczbaLubZnak(const char* p, const TZnakiDialektu& znaki) {
    const quint8 rola = znaki[quint8(*p)];
    if (rola & rlPoczatekNazwy) return Zakoncz(toSymbol, PominZnaki(p + 1, znaki, rlNazwa));
    if (rola & rlCyfra) return Liczba(p + 1, znaki);
    if (*p == '$') return Zakoncz(toCalkowita, PominZnaki(p + 1, znaki, rlHex));
    if (*p != '-') return Zakoncz(*p, *p ? p + 1 : p);
    const char* za = p + 1;
    return BajtCyfry(Znak(za)) ? Liczba(za, znaki) : Zakoncz('-', za);
}

char TQVParser::NextToken() {
    const char* p = PoczatekTokenu();
    if (*p == '"' || *p == '\'' || *p == '#') return Napis(p);
    if (NazwaLiczbaLubZnak(p, ZnakiTekstu) == toUlamkowa && !*FNastepny) Error(KoniecPliku);  // cut off
    return FToken;
}

// A chain of pieces such as 'O'#39'Neil'. A single one in quotes stays a view of the input.
char TQVParser::Napis(const char* p) {
    if (!FSklejony.isEmpty()) FSklejony.resize(0);
    char rodzaj = toBajty;
    for (char znak = *p; znak == '#' || znak == '"' || znak == '\''; znak = Znak(p)) {
        if (znak == '#') {
            p = KodZnaku(p + 1);
            continue;
        }
        rodzaj = znak == '"' ? toTekst : toBajty;
        p = ZaCudzyslowem(ZacznijTresc(p + 1), znak);
        if (znak == '"' && !*p) Error(KoniecPliku);
        if (*p != '#' && FSklejony.isEmpty()) return Zakoncz(rodzaj, p - 1, p);
        FSklejony.append(FTresc, p - 1 - FTresc);
    }
    FTresc = FSklejony.constBegin();
    return Zakoncz(rodzaj, FSklejony.constEnd(), p);
}

// Behind the closing quote. A quote of either kind that follows a closing one stands for itself.
const char* TQVParser::ZaCudzyslowem(const char* p, char cudzyslow) {
    for (;;) {
        p = Szukaj(p, cudzyslow, cudzyslow, cudzyslow);
        if (*p == cudzyslow) {
            const char* za = p + 1;
            if (Znak(za) != '"' && *za != '\'') return za;
            FSklejony.append(FTresc, za - 1 - FTresc);
            p = ZacznijTresc(za) + 1;
        } else if (*p == '\r' || *p == '\n') {
            Error(ZlaStala);
        } else if (*p) {
            ++p;
        } else if (!Doczytaj(p)) {
            Error(KoniecPliku);
        }
    }
}

const char* TQVParser::KodZnaku(const char* p) {
    quint8 kod = 0;
    for (; BajtCyfry(Znak(p)); ++p)
        kod = quint8(kod * 10 + *p - '0');
    FCechy |= kod >> 7;
    FSklejony += char(kod);
    return p;
}

char TQVXMLParser::NextToken() {
    const char poprzedni = Token();
    const char* p = PoczatekTokenu(!std::exchange(ZachowajSpacje, false));
    const char cudzyslow = *p;
    if (cudzyslow != '"' && (cudzyslow != '\'' || poprzedni != '=')) return NazwaLiczbaLubZnak(p, ZnakiXML);
    const bool wElemencie = poprzedni == '>';  // there quotes are content
    if (!wElemencie) p = ZacznijTresc(p + 1);
    p = KoniecTekstu(p, wElemencie ? '<' : cudzyslow, '<');
    return Zakoncz(toBajty, p, *p == cudzyslow ? p + 1 : p);
}

// Every second token is one of these two, and needs none of what the others have to prepare.
char TQVJSONParser::NextToken() { return WezZnak(':', ',') ? Token() : DowolnyToken(); }

[[gnu::noinline]] char TQVJSONParser::DowolnyToken() {
    const char* p = PoczatekTokenu();
    if (*p == '"') return Napis(ZacznijTresc(p + 1));
    const quint8 rola = ZnakiJSON[quint8(*p)];
    if (rola & rlPoczatekNazwy) return Zakoncz(toSymbol, PominZnaki(p + 1, ZnakiJSON, rlNazwa));
    if (rola & rlCyfra || *p == '-') return Liczba(p + 1, ZnakiJSON);
    return Zakoncz(*p, *p ? p + 1 : p);
}

// To the first quote that no backslash precedes.
char TQVJSONParser::Napis(const char* p) {
    for (p = Szukaj(p, '"', '\\', '\\'); *p != '"'; p = Szukaj(p, '"', '\\', '\\')) {
        if (*p == '\\') {
            FCechy |= ctZnakiSpecjalne;
            if (Znak(++p) == '"' || *p == '\\') ++p;
            p = PominUcieczki(p);
        } else if (*p) {
            Error(ZlaStala);
        } else if (!Doczytaj(p)) {
            Error(KoniecPliku);
        }
    }
    return Zakoncz(toTekst, p, p + 1);
}

// A text with one escape mostly has many: goes past the blocks that surely do not end it, without a stop at each.
const char* TQVParser::PominUcieczki(const char* p) {
#ifdef __SSE2__
    const auto gdzie = [](__m128i bajty, __m128i takie) { return _mm_movemask_epi8(_mm_cmpeq_epi8(bajty, takie)); };
    while (FKoniec - p >= 16) {
        const __m128i bajty = _mm_loadu_si128(reinterpret_cast<const __m128i*>(p));
        const int ukosniki = gdzie(bajty, _mm_set1_epi8('\\'));
        const int cudzyslowy = gdzie(bajty, _mm_set1_epi8('"'));
        const int sterujace = gdzie(bajty, _mm_min_epu8(bajty, _mm_set1_epi8(' ' - 1)));
        const int zaUkosnikiem = ukosniki << 1;
        if (sterujace | (cudzyslowy & ~zaUkosnikiem) | (ukosniki & zaUkosnikiem)) break;
        FCechy |= _mm_movemask_epi8(bajty) ? ctWysokieBajty : 0;
        p += 16 - (ukosniki >> 15);  // a backslash stays with what follows it
    }
#endif
    return p;
}

QByteArrayView TQVParser::ReadTextUpTo(char ogranicznik) {
    const char* p = PoczatekTokenu(false);
    Zakoncz(toSymbol, KoniecTekstu(p, ogranicznik, ogranicznik));
    return TokenView();
}

bool TQVParser::EndTagFollows() {
    const qsizetype dlugosc = TokenStringLength();
    const char* p = FNastepny + 1;
    const bool koniec = Znak(p) == '/';  // may move the buffer
    FNastepny = p - 1;
    FKoniecTresci = FTresc + dlugosc;
    return koniec;
}

void TQVParser::ReplaceText(QByteArray tekst) {
    FSklejony = std::move(tekst);
    FTresc = FSklejony.constBegin();
    FKoniecTresci = FSklejony.constEnd();
    FCechy = ctWysokieBajty | ctZnakiSpecjalne | ctKoniecLinii;  // it may hold any of them
}

void TQVParser::TakeAsValue(bool zOdstepami) {
    const QByteArrayView tresc = zOdstepami ? TokenView() : TokenView().trimmed();
    FTresc = tresc.begin();
    FKoniecTresci = tresc.end();
    FToken = toBajty;
}

// Each stop starts the token anew: what was passed need not stay in memory.
void TQVParser::SkipTextUpTo(char ogranicznik) {
    const char* p = PoczatekTokenu(false);
    while (*p != ogranicznik) {
        if (!*p) Error(KoniecPliku);
        FNastepny = Szukaj(p + 1, ogranicznik, ogranicznik, ogranicznik);
        p = PoczatekTokenu(false);
    }
    Zakoncz(toSymbol, p);
}

char TQVParser::ReadNextChar() {
    const char* p = PoczatekTokenu(false);
    if (!*p) Error(KoniecPliku);
    return Zakoncz(*p, p + 1);
}

void TQVParser::HexToBinary(TStream& cel) {
    std::array<quint8, 512> porcja{};
    for (const char* p = PoczatekTokenu(); *p != '}'; p = PoczatekTokenu()) {
        std::size_t ile = 0;
        for (; ile < porcja.size() && (ZnakiTekstu[quint8(Znak(p))] & rlHex); ++ile) {
            const char para[] = {*p, Znak(++p)};
            if (std::from_chars(para, para + 2, porcja[ile], 16).ptr != para + 2) Error(ZlaWartosc);
            ++p;
        }
        if (!ile) Error(ZlaWartosc);
        cel.WriteBuffer(porcja.data(), qint64(ile));
        FNastepny = p;
    }
    NextToken();
}
