// Texts on their way into a stored form: encoding and looking for characters to escape in one pass.
#pragma once

#include "base/serialization/byte_sink.h"
#include <QStringView>
#include <bit>
#ifdef __SSE2__
#include <emmintrin.h>
#endif

// One character above ASCII, which may take two units.
inline char* ZnakNaUTF8(const char16_t*& p, const char16_t* koniec, char* cel) {
    char32_t znak = *p++;
    if (QChar::isSurrogate(znak)) {
        const bool para = QChar::isHighSurrogate(znak) && p != koniec && QChar::isLowSurrogate(*p);
        if (!para) return *cel = '?', cel + 1;
        znak = QChar::surrogateToUcs4(char16_t(znak), *p++);
        *cel++ = char(0xF0 | znak >> 18);
        *cel++ = char(0x80 | (znak >> 12 & 0x3F));
    } else if (znak < 0x800) {
        *cel++ = char(0xC0 | znak >> 6);
        *cel++ = char(0x80 | (znak & 0x3F));
        return cel;
    } else {
        *cel++ = char(0xE0 | znak >> 12);
    }
    *cel++ = char(0x80 | (znak >> 6 & 0x3F));
    *cel++ = char(0x80 | (znak & 0x3F));
    return cel;
}

// Writes the text as UTF-8 up to the first character that the form writes in another way: a control character or one
// of SPECJALNE. How many units were written.
template<char... SPECJALNE> qsizetype DopiszUTF8(TUjscie& ujscie, QStringView tekst) {
    char* cel = ujscie.Miejsce(tekst.size() * 3 + 8);
    const char16_t* p = tekst.utf16();
    const char16_t* const koniec = p + tekst.size();
    while (p != koniec) {
#ifdef __SSE2__
        if (koniec - p >= 8) {
            // What is no ASCII becomes 0 or a byte above 127.
            const __m128i znaki = _mm_loadu_si128(reinterpret_cast<const __m128i*>(p));
            const __m128i bajty = _mm_packus_epi16(znaki, znaki);
            __m128i inne = _mm_or_si128(bajty, _mm_cmpeq_epi8(_mm_min_epu8(bajty, _mm_set1_epi8(' ' - 1)), bajty));
            ((inne = _mm_or_si128(inne, _mm_cmpeq_epi8(bajty, _mm_set1_epi8(SPECJALNE)))), ...);
            _mm_storel_epi64(reinterpret_cast<__m128i*>(cel), bajty);
            const int ile = std::countr_zero(unsigned(_mm_movemask_epi8(inne)) | 1U << 8);
            p += ile;
            cel += ile;
            if (ile == 8) continue;
        }
#endif
        if (*p >= 0x80) {
            cel = ZnakNaUTF8(p, koniec, cel);
        } else if (*p < ' ' || ((*p == char16_t(SPECJALNE)) || ...)) {
            break;
        } else {
            *cel++ = char(*p++);
        }
    }
    ujscie.Zajeto(cel);
    return p - tekst.utf16();
}

// Writes the whole text; zapisZnaku tells what such a character becomes.
template<char... SPECJALNE, class TZapisZnaku>
void DopiszUTF8ZeZmianami(TUjscie& ujscie, QStringView tekst, TZapisZnaku zapisZnaku) {
    for (;;) {
        tekst = tekst.sliced(DopiszUTF8<SPECJALNE...>(ujscie, tekst));
        if (tekst.isEmpty()) return;
        ujscie.Dopisz(zapisZnaku(char(tekst.front().unicode())));
        tekst = tekst.sliced(1);
    }
}
