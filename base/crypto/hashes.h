// Digests and checksums of bytes.
#pragma once

#include "base/core/text.h"
#include <memory>

// The usual register of CRC-32, without the complement at its end: goes on from where the last call stopped.
quint32 CRC32(QByteArrayView bajty, quint32 rejestr = 0xFFFFFFFF);

// A short number for a text, stored by callers in decimal.
qint32 HaszTekstuCRC(QStringView tekst);

// The digest as text. These numbers are stored.
enum TTypHasza : quint8 { thSHA1 = 2, thMD5 = 16, thCRC32BZip2 = 60, thCRC32 = 61 };
enum TKodowanieHasza : quint8 { khAnsi = 0, khHex = 1, khBase64 = 2 };  // checksums know khAnsi only, and give digits
QString Haszuj(QByteArrayView dane, quint8 typ, quint8 kodowanie);
QString HaszBuf(QByteArrayView dane, quint8 typ, quint8 kodowanie);  // SHA-1 and MD5, of no bytes as well
QString KodujHasz(QByteArrayView hasz, quint8 kodowanie);

QString BajtyNaHex(QByteArrayView bajty);  // small letters
QString KodujBase64(QByteArrayView bajty);
QByteArray DekodujBase64(QByteArrayView tekst);

// Digests made piece by piece. These operations answer a code instead of raising.
enum TRodzajHasza {
    rhMD2 = 257,
    rhMD4 = 258,
    rhMD5 = 259,
    rhCRC32BZip2 = 260,
    rhCRC32 = 261,
    rhSHA1 = 269,
    rhSHA256 = 270,
    rhSHA384 = 271,
    rhSHA512 = 272,
};
enum TWynikHasza { whDobry = 0, whNieznanyRodzaj = 1, whNiezainicjowany = 3 };

class TStanHasza {
public:
    virtual ~TStanHasza() = default;
    virtual void Dodaj(QByteArrayView bajty) = 0;
    virtual QByteArray Zakoncz() = 0;
};

struct THasz {
    int Rodzaj = 0;
    std::unique_ptr<TStanHasza> Stan;  // from InicjujHasz to ZakonczHasz
};

TWynikHasza InicjujHasz(THasz& hasz, int rodzaj);
TWynikHasza AktualizujHasz(THasz& hasz, QByteArrayView bajty);
TWynikHasza ZakonczHasz(THasz& hasz, QString& wynik);  // hexadecimal, small letters
TWynikHasza HaszujTekst(int rodzaj, QByteArrayView tekst, QString& wynik);
