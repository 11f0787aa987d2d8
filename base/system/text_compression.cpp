#include "base/system/text_compression.h"
#include "base/system/streams.h"
#include <QtEndian>
#include <zlib.h>

QByteArray KompresujTekst(QByteArrayView tekst) {
    TQVRawByteStringMaker wynik;
    TCompressionStream strumien(wynik, Z_DEFAULT_COMPRESSION);
    const quint32 dlugosc = qToLittleEndian(quint32(tekst.size()));
    strumien.WriteBuffer(&dlugosc, sizeof dlugosc);
    strumien.WriteBuffer(tekst);
    strumien.Zakoncz();
    return wynik.DajWynik();
}

QByteArray DekompresujTekst(const QByteArray& skompresowany) {
    TMemoryStream zrodlo(skompresowany);
    TDecompressionStream strumien(zrodlo);
    quint32 dlugosc = 0;
    strumien.ReadBuffer(&dlugosc, sizeof dlugosc);
    TQVRawByteStringMaker tekst;
    tekst.CopyFrom(strumien, qFromLittleEndian(dlugosc));
    return tekst.DajWynik();
}
