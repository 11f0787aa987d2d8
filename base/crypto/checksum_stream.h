#pragma once

#include "base/system/streams.h"

// Only computes the CRC-32 of what is written. Stored checksums are the register itself, not inverted at the end.
class TQVCRCStream : public TStream {
public:
    qint64 Read(void* bufor, qint64 ile) override;
    qint64 Write(const void* bufor, qint64 ile) override;
    void Reset() { FDataCRC = Poczatek; }
    int DataCRC() const { return int(FDataCRC); }

protected:
    QStringView NazwaKlasy() const override { return u"TQVCRCStream"; }

private:
    static constexpr quint32 Poczatek = 0xFFFFFFFF;

    quint32 FDataCRC = Poczatek;
};
