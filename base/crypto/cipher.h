// Blowfish, in the form in which passwords, settings and object files are stored.
// There is no proof of integrity: a wrong key is nearly always noticed by the padding, but not for certain.
#pragma once

#include "base/core/errors.h"
#include "base/core/text.h"
#include "base/crypto/cipher_tables.h"
#include <memory>

class TStream;
class TMemoryStream;

struct EDecipherError : Exception {  // another key, or damaged data
    using Exception::Exception;
};

// The cipher of one key. Nothing changes it once it is made, so any number of threads may use it at a time.
class TSzyfrator {
public:
    explicit TSzyfrator(QByteArrayView klucz);  // 1 to 255 bytes; making one costs about 500 blocks

    // About one key in 30,000 is weak. Data that such a key does not decipher come back as they are.
    bool SilnyKlucz() const { return FSilnyKlucz; }

    QByteArray Szyfruj(QByteArrayView dane) const;
    QByteArray Odszyfruj(QByteArrayView dane) const;

    // The whole of the input, from its start.
    void SzyfrujStrumien(TStream& wejscie, TStream& wyjscie) const;
    void OdszyfrujStrumien(TStream& wejscie, TStream& wyjscie) const;

    // In place. A failure leaves the stream as it was.
    void SzyfrujStrumien(TMemoryStream& strumien) const;
    void OdszyfrujStrumien(TMemoryStream& strumien) const;

private:
    struct TBlok {
        quint32 Lewa, Prawa;
    };

    void RozwinKlucz(QByteArrayView klucz);
    bool MaSilneTablice() const;
    quint32 Wymieszaj(quint32 polowa) const;
    TBlok SzyfrujBlok(TBlok blok) const;
    TBlok OdszyfrujBlok(TBlok blok) const;

    TTabliceBlowfish FTablice = CyfryPi;
    bool FSilnyKlucz = false;
};

// Ciphers are kept ready by their keys. An empty key means the key of this installation.
std::shared_ptr<const TSzyfrator> DajSzyfrator(QByteArrayView klucz);
void ZwolnijSzyfratory();  // for the end of the program; those in use live as long as they are held

void SzyfrujStrumienWgKlucza(TMemoryStream& strumien, QByteArrayView klucz);
void OdszyfrujStrumienWgKlucza(TMemoryStream& strumien, QByteArrayView klucz);

// Texts as they stand in settings: hexadecimal digits, behind "@" when they hold UTF-16 instead of Windows-1250.
QString SzyfrujBuforNaHex(QByteArrayView bufor, QByteArrayView klucz);
QString SzyfrujTekst(QStringView tekst, QByteArrayView klucz);
QString SzyfrujTekstAnsi(QByteArrayView tekst, QByteArrayView klucz);
QString DeszyfrujTekst(QStringView tekst, QByteArrayView klucz);  // reads both

// From Windows-1250, as the suite's other programs write it; a text that this would spoil takes the wide form.
QString SzyfrujSekret(QStringView sekret, QByteArrayView klucz);
