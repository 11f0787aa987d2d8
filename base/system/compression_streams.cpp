/*
 * Packs and unpacks zlib data on the way to or from another stream. Written data pass through
 * deflate in pieces, but Zakoncz alone ends the packed stream, so it must follow the last Write;
 * the destructor just frees the state. Reading refills a buffer from the source as inflate needs
 * it and counts the unpacked bytes against a limit.
 */
#include "base/core/errors.h"
#include "base/system/streams.h"
#include <zlib.h>

constexpr qint64 RozmiarBufora = 65536;
constexpr qint64 NajwiecejNaRaz = qint64(1) << 30;  // zlib counts in 32 bits

static void Sprawdz(int wynik, const z_stream& zlib) {
    if (wynik != Z_OK && wynik != Z_STREAM_END)
        throw EZlibError(QString::fromLatin1(zlib.msg ? zlib.msg : zError(wynik)));
}

static Bytef* Bajty(const void* bufor) { return static_cast<Bytef*>(const_cast<void*>(bufor)); }

TCompressionStream::TCompressionStream(TStream& cel, int poziom) : FCel(cel), FZlib(std::make_unique<z_stream>()) {
    Sprawdz(deflateInit(FZlib.get(), poziom), *FZlib);
}

TCompressionStream::~TCompressionStream() { deflateEnd(FZlib.get()); }

qint64 TCompressionStream::Write(const void* bufor, qint64 ile) {
    // May take less than was offered, so the caller must go by the returned count.
    ile = std::min(ile, NajwiecejNaRaz);
    Spakuj(bufor, ile, Z_NO_FLUSH);
    return ile;
}

void TCompressionStream::Zakoncz() { Spakuj(nullptr, 0, Z_FINISH); }

void TCompressionStream::Spakuj(const void* bufor, qint64 ile, int tryb) {
    char wynik[RozmiarBufora];
    FZlib->next_in = Bajty(bufor);
    FZlib->avail_in = uInt(ile);
    // A full output buffer may mean that more is waiting, so the loop ends at the first pass that
    // leaves room.
    do {
        FZlib->next_out = Bajty(wynik);
        FZlib->avail_out = RozmiarBufora;
        const int stan = deflate(FZlib.get(), tryb);
        // After a pass that exactly filled the buffer deflate may have nothing left to do, which
        // is no failure.
        const bool nicDoRoboty = stan == Z_BUF_ERROR && FZlib->avail_in == 0;
        if (!nicDoRoboty) Sprawdz(stan, *FZlib);
        FCel.WriteBuffer(wynik, RozmiarBufora - FZlib->avail_out);
    } while (FZlib->avail_out == 0);
}

TDecompressionStream::TDecompressionStream(TStream& zrodlo, qint64 limit)
    : FZrodlo(zrodlo), FLimit(limit), FZlib(std::make_unique<z_stream>()),
      FBufor(std::make_unique_for_overwrite<char[]>(RozmiarBufora)) {
    Sprawdz(inflateInit(FZlib.get()), *FZlib);
}

TDecompressionStream::~TDecompressionStream() { inflateEnd(FZlib.get()); }

qint64 TDecompressionStream::Read(void* bufor, qint64 ile) {
    if (ile <= 0) return 0;
    const uInt prosba = uInt(std::min(ile, NajwiecejNaRaz));
    FZlib->next_out = Bajty(bufor);
    FZlib->avail_out = prosba;
    // Input may be consumed without any output, as with the header, and returning 0 then would
    // look like the end.
    while (!FKoniec && FZlib->avail_out == prosba) {
        if (FZlib->avail_in == 0) {
            FZlib->next_in = Bajty(FBufor.get());
            FZlib->avail_in = uInt(FZrodlo.Read(FBufor.get(), RozmiarBufora));
        }
        const int wynik = inflate(FZlib.get(), Z_NO_FLUSH);  // without input it fails: the data were cut
        Sprawdz(wynik, *FZlib);
        FKoniec = wynik == Z_STREAM_END;
    }
    const qint64 przeczytane = prosba - FZlib->avail_out;
    FPozycja += przeczytane;
    if (FPozycja > FLimit) throw EZlibError(u"za dużo danych po rozpakowaniu"_s);
    return przeczytane;
}

qint64 TDecompressionStream::Seek(qint64 przesuniecie, TSeekOrigin skad) {
    // Supports asking for the position and no movement.
    if (przesuniecie != 0 || skad != soCurrent) ZglosNiedozwolone(u"Seek");
    return FPozycja;
}
