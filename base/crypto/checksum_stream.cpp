#include "base/crypto/checksum_stream.h"
#include "base/core/errors.h"
#include "base/crypto/hashes.h"

qint64 TQVCRCStream::Read(void*, qint64) { ZglosBladFmt(u"%s.Read", {NazwaKlasy()}); }

qint64 TQVCRCStream::Write(const void* bufor, qint64 ile) {
    FDataCRC = CRC32({static_cast<const char*>(bufor), ile}, FDataCRC);
    return ile;
}
