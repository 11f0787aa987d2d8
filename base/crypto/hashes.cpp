/*
 * Computes digests and checksums and turns bytes into text and back. NowyStan picks the object for
 * a kind; InicjujHasz puts it into THasz, AktualizujHasz feeds it, and ZakonczHasz takes the
 * result and drops it, so the calls must come in that order. HaszujTekst makes all three at once.
 * Haszuj has its own numbering of types: it sends SHA-1 and MD5 through HaszBuf and the checksums
 * through HaszujTekst. The piecewise calls answer with codes, while Haszuj, HaszBuf and KodujHasz
 * raise.
 */
#include "base/crypto/hashes.h"
#include "base/core/errors.h"
#include "base/core/values.h"
#include <QCryptographicHash>
#include <QtEndian>
#include <zlib.h>

// The two complements here cancel those of zlib, so the bare register goes in and comes out, and
// one call's result can start the next. With the default register and no bytes the answer is
// 0xFFFFFFFF.
quint32 CRC32(QByteArrayView bajty, quint32 rejestr) {
    // zlib complements the register before and after.
    return ~quint32(crc32_z(~rejestr, reinterpret_cast<const Bytef*>(bajty.data()), std::size_t(bajty.size())));
}

// This is the register without the final complement: "123456789" gives 0x340BC6D9, not the usual
// checksum 0xCBF43926. An empty text gives -1. Callers store these numbers, so neither the
// conversion to Windows-1250 nor the sign may change.
qint32 HaszTekstuCRC(QStringView tekst) { return qint32(CRC32(StringNaPolskiAnsi(tekst))); }

QString BajtyNaHex(QByteArrayView bajty) { return QString::fromLatin1(bajty.toByteArray().toHex()); }

QString KodujBase64(QByteArrayView bajty) { return QString::fromLatin1(bajty.toByteArray().toBase64()); }

// -1 for a character outside the alphabet.
static int WartoscBase64(char znak) {
    if (znak >= 'A' && znak <= 'Z') return znak - 'A';
    if (znak >= 'a' && znak <= 'z') return znak - 'a' + 26;
    if (znak >= '0' && znak <= '9') return znak - '0' + 52;
    // "=" gives -1 too, so the caller has to tell it from foreign characters itself.
    return znak == '+' ? 62 : znak == '/' ? 63 : -1;
}

// Line breaks and other foreign characters are passed over, and so is an incomplete group at the end.
QByteArray DekodujBase64(QByteArrayView tekst) {
    QByteArray wynik;
    wynik.reserve(tekst.size() / 4 * 3);
    quint32 grupa = 0;
    int ileZnakow = 0;
    int ileWypelnien = 0;
    for (const char znak : tekst) {
        const int wartosc = WartoscBase64(znak);
        if (wartosc < 0 && znak != '=') continue;
        // Padding counts as six zero bits, to keep the other characters in place. "TWE=" is 19,
        // 22, 4, 0, which makes 0x4D6100: the bytes "M", "a" and a zero that is cut off below.
        grupa = grupa << 6 | quint32(std::max(wartosc, 0));
        ileWypelnien += znak == '=';
        if (++ileZnakow < 4) continue;
        const char bajty[] = {char(grupa >> 16), char(grupa >> 8), char(grupa)};
        // One "=" leaves two bytes and two leave one. More would give 0 or -1, so the count is
        // held at one: "====" yields a single zero byte.
        wynik.append(bajty, std::max(3 - ileWypelnien, 1));
        grupa = 0;
        // Reading goes on after padding, so encoded pieces joined together are all decoded.
        ileZnakow = ileWypelnien = 0;
    }
    return wynik;
}

namespace {

class TSkrotQt : public TStanHasza {
public:
    explicit TSkrotQt(QCryptographicHash::Algorithm algorytm) : FSkrot(algorytm) {}
    void Dodaj(QByteArrayView bajty) override { FSkrot.addData(bajty); }
    QByteArray Zakoncz() override { return FSkrot.result(); }

private:
    QCryptographicHash FSkrot;
};

// Keeps the bare register between pieces; the complement is made only at the end.
class TSumaCRC32 : public TStanHasza {
public:
    void Dodaj(QByteArrayView bajty) override { FRejestr = CRC32(bajty, FRejestr); }
    QByteArray Zakoncz() override { return BajtyOdNajmlodszego(~FRejestr); }

    // Lowest byte first, so 0xCBF43926 becomes the digits 2639f4cb. Both checksums share this
    // order.
    static QByteArray BajtyOdNajmlodszego(quint32 suma) {
        QByteArray bajty(4, Qt::Uninitialized);
        qToLittleEndian(suma, bajty.data());
        return bajty;
    }

private:
    quint32 FRejestr = 0xFFFFFFFF;
};

// For each value of the top byte, what eight shifts leave of it. Byte 1 reaches the top bit after
// seven shifts, and the eighth turns it into 0x04C11DB7.
constexpr auto TablicaBZip2 = [] {
    std::array<quint32, 256> tablica{};
    for (quint32 bajt = 0; bajt < 256; ++bajt) {
        quint32 reszta = bajt << 24;
        for (int bit = 0; bit < 8; ++bit)
            reszta = reszta << 1 ^ (reszta >> 31 ? 0x04C11DB7 : 0);
        tablica[bajt] = reszta;
    }
    return tablica;
}();

// Runs through each byte from its highest bit.
class TSumaBZip2 : public TStanHasza {
public:
    void Dodaj(QByteArrayView bajty) override {
        // The byte joins the top of the register to pick the entry. Without the cast to quint8 a
        // negative char would point outside the table.
        for (const char bajt : bajty)
            FRejestr = FRejestr << 8 ^ TablicaBZip2[FRejestr >> 24 ^ quint8(bajt)];
    }
    QByteArray Zakoncz() override { return TSumaCRC32::BajtyOdNajmlodszego(~FRejestr); }

private:
    quint32 FRejestr = 0xFFFFFFFF;
};

// clang-format off
constexpr quint8 TablicaMD2[256] = {
    41, 46, 67, 201, 162, 216, 124, 1, 61, 54, 84, 161, 236, 240, 6, 19, 98, 167, 5, 243, 192, 199, 115, 140,
    152, 147, 43, 217, 188, 76, 130, 202, 30, 155, 87, 60, 253, 212, 224, 22, 103, 66, 111, 24, 138, 23, 229, 18,
    190, 78, 196, 214, 218, 158, 222, 73, 160, 251, 245, 142, 187, 47, 238, 122, 169, 104, 121, 145, 21, 178, 7, 63,
    148, 194, 16, 137, 11, 34, 95, 33, 128, 127, 93, 154, 90, 144, 50, 39, 53, 62, 204, 231, 191, 247, 151, 3,
    255, 25, 48, 179, 72, 165, 181, 209, 215, 94, 146, 42, 172, 86, 170, 198, 79, 184, 56, 210, 150, 164, 125, 182,
    118, 252, 107, 226, 156, 116, 4, 241, 69, 157, 112, 89, 100, 113, 135, 32, 134, 91, 207, 101, 230, 45, 168, 2,
    27, 96, 37, 173, 174, 176, 185, 246, 28, 70, 97, 105, 52, 64, 126, 15, 85, 71, 163, 35, 221, 81, 175, 58,
    195, 92, 249, 206, 186, 197, 234, 38, 44, 83, 13, 110, 133, 40, 132, 9, 211, 223, 205, 244, 65, 129, 77, 82,
    106, 220, 55, 200, 108, 193, 171, 250, 36, 225, 123, 8, 12, 189, 177, 74, 120, 136, 149, 139, 227, 99, 232, 109,
    233, 203, 213, 254, 59, 0, 29, 57, 242, 239, 183, 14, 102, 88, 208, 228, 166, 119, 114, 248, 235, 117, 75, 10,
    49, 68, 80, 180, 143, 237, 31, 26, 219, 153, 141, 51, 159, 17, 131, 20,
};
// clang-format on

class TSkrotMD2 : public TStanHasza {
public:
    // A block is worked through as soon as it is full, so between calls FIleWBloku stays from 0 to
    // 15.
    void Dodaj(QByteArrayView bajty) override {
        for (const char bajt : bajty) {
            FBlok[FIleWBloku++] = quint8(bajt);
            if (FIleWBloku == 16) PrzetworzBlok();
        }
    }

    QByteArray Zakoncz() override {
        // From 1 to 16 bytes, each holding their number: "abc" gets thirteen bytes of 13, and a
        // full last block is followed by sixteen of 16. This completes the block, so that the
        // checksum below covers the padding and fills a block of its own.
        const int ileDopelnienia = 16 - FIleWBloku;
        Dodaj(QByteArray(ileDopelnienia, char(ileDopelnienia)));
        // Working through the checksum as a block changes FSuma, so a copy is fed in.
        const auto suma = FSuma;
        Dodaj(QByteArrayView(suma));
        return QByteArray(reinterpret_cast<const char*>(FStan.data()), 16);
    }

private:
    void PrzetworzBlok() {
        FIleWBloku = 0;
        // The checksum is chained: its first byte depends on the last one from the block before,
        // and every other on its new neighbour.
        quint8 ostatni = FSuma[15];
        for (int i = 0; i < 16; ++i) {
            FStan[16 + i] = FBlok[i];
            // The first sixteen bytes still hold the state left by the previous block; they change
            // only in the rounds below.
            FStan[32 + i] = FBlok[i] ^ FStan[i];
            ostatni = FSuma[i] ^= TablicaMD2[FBlok[i] ^ ostatni];
        }
        // t runs on through all 48 bytes and from round to round, so the order of both loops
        // matters. The sum with the round number wraps at 256.
        quint8 t = 0;
        for (int runda = 0; runda < 18; ++runda) {
            for (quint8& bajt : FStan)
                t = bajt ^= TablicaMD2[t];
            t = quint8(t + runda);
        }
    }

    // The running digest, then the current block, then the two combined by exclusive or.
    std::array<quint8, 48> FStan{};
    std::array<quint8, 16> FSuma{};
    std::array<quint8, 16> FBlok{};
    int FIleWBloku = 0;
};

// Null for an unknown kind, which InicjujHasz turns into whNieznanyRodzaj.
std::unique_ptr<TStanHasza> NowyStan(int rodzaj) {
    switch (rodzaj) {
    case rhMD2: return std::make_unique<TSkrotMD2>();
    case rhMD4: return std::make_unique<TSkrotQt>(QCryptographicHash::Md4);
    case rhMD5: return std::make_unique<TSkrotQt>(QCryptographicHash::Md5);
    case rhCRC32BZip2: return std::make_unique<TSumaBZip2>();
    case rhCRC32: return std::make_unique<TSumaCRC32>();
    case rhSHA1: return std::make_unique<TSkrotQt>(QCryptographicHash::Sha1);
    case rhSHA256: return std::make_unique<TSkrotQt>(QCryptographicHash::Sha256);
    case rhSHA384: return std::make_unique<TSkrotQt>(QCryptographicHash::Sha384);
    case rhSHA512: return std::make_unique<TSkrotQt>(QCryptographicHash::Sha512);
    default: return nullptr;
    }
}

}  // namespace

TWynikHasza InicjujHasz(THasz& hasz, int rodzaj) {
    // A digest begun earlier in the same THasz is dropped, even when the new kind is unknown.
    hasz = {rodzaj, NowyStan(rodzaj)};
    return hasz.Stan ? whDobry : whNieznanyRodzaj;
}

TWynikHasza AktualizujHasz(THasz& hasz, QByteArrayView bajty) {
    if (!hasz.Stan) return whNiezainicjowany;
    hasz.Stan->Dodaj(bajty);
    return whDobry;
}

TWynikHasza ZakonczHasz(THasz& hasz, QString& wynik) {
    if (!hasz.Stan) return whNiezainicjowany;
    wynik = BajtyNaHex(hasz.Stan->Zakoncz());
    // Later calls answer whNiezainicjowany until InicjujHasz is called again.
    hasz.Stan.reset();
    return whDobry;
}

TWynikHasza HaszujTekst(int rodzaj, QByteArrayView tekst, QString& wynik) {
    THasz hasz;
    const TWynikHasza inicjowanie = InicjujHasz(hasz, rodzaj);
    if (inicjowanie != whDobry) return inicjowanie;
    // The code needs no look, as the state was made just above.
    AktualizujHasz(hasz, tekst);
    return ZakonczHasz(hasz, wynik);
}

QString KodujHasz(QByteArrayView hasz, quint8 kodowanie) {
    // Comes before the choice of encoding, so for no bytes even an unknown encoding gives an empty
    // text.
    if (hasz.isEmpty()) return {};
    switch (kodowanie) {
    // Each byte becomes one Windows-1250 character, so 0xB9 reads as "ą".
    case khAnsi: return PolskiAnsiNaString(hasz);
    case khHex: return BajtyNaHex(hasz);
    case khBase64: return KodujBase64(hasz);
    default: throw Exception(u"niepoprawne kodowanie hasza: "_s + QString::number(kodowanie));
    }
}

QString HaszBuf(QByteArrayView dane, quint8 typ, quint8 kodowanie) {
    if (typ != thSHA1 && typ != thMD5) throw Exception(u"HaszBuf: Nieznany typ hasza: "_s + QString::number(typ));
    TSkrotQt skrot(typ == thSHA1 ? QCryptographicHash::Sha1 : QCryptographicHash::Md5);
    skrot.Dodaj(dane);
    return KodujHasz(skrot.Zakoncz(), kodowanie);
}

static void SprawdzKodowanieHasza(quint8 typ, quint8 kodowanie) {
    // HaszujTekst already gives the checksums as hexadecimal digits, so no other encoding can be
    // applied to them.
    if ((typ == thCRC32BZip2 || typ == thCRC32) && kodowanie != khAnsi)
        throw Exception(Format(u"niepoprawne kodowanie %d dla typu hasza %d", {int(kodowanie), int(typ)}));
}

QString Haszuj(QByteArrayView dane, quint8 typ, quint8 kodowanie) {
    // Only here are empty data refused; HaszBuf takes them.
    if (dane.isEmpty()) throw Exception(u"pusty RawByteString"_s);
    SprawdzKodowanieHasza(typ, kodowanie);
    QString wynik;
    switch (typ) {
    case thSHA1:
    case thMD5: return HaszBuf(dane, typ, kodowanie);
    case thCRC32BZip2: HaszujTekst(rhCRC32BZip2, dane, wynik); return wynik;
    case thCRC32: HaszujTekst(rhCRC32, dane, wynik); return wynik;
    default: throw Exception(u"Nieobługiwany typ hasza: "_s + QString::number(typ));
    }
}
