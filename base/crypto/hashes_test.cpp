/*
 * Checks each kind of digest against known values, first in one go and then byte by byte, where
 * the order of calls shows as well. The other tests cover the encodings of Haszuj with its
 * messages, the checksum of a text with its register passed on, and the reading of Base64 with
 * breaks, padding and loose ends.
 */
#include "base/crypto/hashes.h"
#include "testing/printing.h"

static QString Skrot(int rodzaj, QByteArrayView tekst) {
    QString wynik;
    EXPECT_EQ(HaszujTekst(rodzaj, tekst, wynik), whDobry);
    return wynik;
}

TEST(Hasze, ZgodneZOpublikowanymiWartosciami) {
    // Eighty bytes run past one block of MD5 and fill exactly five of MD2, which then needs a
    // whole block of padding.
    const QByteArray dlugi = QByteArray("1234567890").repeated(8);
    const struct {
        int Rodzaj;
        QByteArray Tekst;
        const char16_t* Hasz;
    } przypadki[] = {
        {rhMD2, "", u"8350e5a3e24c153df2275c9f80692773"},
        {rhMD2, "abc", u"da853b0d3f88d99b30283a69e6ded6bb"},
        {rhMD2, dlugi, u"d5976f79d83d3a0dc9806c3c66f3efd8"},
        {rhMD4, "abc", u"a448017aaf21d8525fc10ae87aa6729d"},
        {rhMD5, "", u"d41d8cd98f00b204e9800998ecf8427e"},
        {rhMD5, dlugi, u"57edf4a22be3c955ac49da2e2107b67a"},
        {rhSHA1, "abc", u"a9993e364706816aba3e25717850c26c9cd0d89d"},
        {rhSHA256, "abc", u"ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad"},
        {rhSHA384, "abc",
            u"cb00753f45a35e8bb5a03d699ac65007272c32ab0eded1631a8b605a43ff5bed"
            u"8086072ba1e7cc2358baeca134c825a7"},
        {rhSHA512, "abc",
            u"ddaf35a193617abacc417349ae20413112e6fa4e89a97ea20a9eeee64b55d39a"
            u"2192992a274fc1a836ba3c23a3feebbd454d4423643ce80e2a9ac94fa54ca49f"},
        {rhCRC32BZip2, "123456789", u"181989fc"},
        {rhCRC32, "123456789", u"2639f4cb"},
    };
    for (const auto& [rodzaj, tekst, hasz] : przypadki) {
        EXPECT_EQ(Skrot(rodzaj, tekst), QStringView(hasz)) << rodzaj << ' ' << tekst.toStdString();

        // For an empty text the loop below does nothing, so starting and finishing alone must give
        // the digest of no bytes.
        THasz poKawalku;
        InicjujHasz(poKawalku, rodzaj);
        for (const char znak : tekst)
            EXPECT_EQ(AktualizujHasz(poKawalku, QByteArrayView(&znak, 1)), whDobry);
        QString wynik;
        EXPECT_EQ(ZakonczHasz(poKawalku, wynik), whDobry);
        EXPECT_EQ(wynik, QStringView(hasz)) << rodzaj;
        // Finishing has dropped the state, so both calls are refused.
        EXPECT_EQ(AktualizujHasz(poKawalku, "a"), whNiezainicjowany);
        EXPECT_EQ(ZakonczHasz(poKawalku, wynik), whNiezainicjowany);
    }
    THasz nieznany;
    // 262 lies in the gap between the numbers of CRC-32 and SHA-1.
    EXPECT_EQ(InicjujHasz(nieznany, 262), whNieznanyRodzaj);
}

TEST(Hasze, HaszujKodujeWynik) {
    EXPECT_EQ(Haszuj("abc", thSHA1, khHex), u"a9993e364706816aba3e25717850c26c9cd0d89d"_s);
    EXPECT_EQ(Haszuj("abc", thSHA1, khBase64), u"qZk+NkcGgWq6PiVxeFDCbJzQ2J0="_s);
    // This digest holds 0x90 and 0x98, which Windows-1250 leaves without characters; they too must
    // survive the way to text and back.
    EXPECT_EQ(StringNaPolskiAnsi(Haszuj("abc", thMD5, khAnsi)).toHex(), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(Haszuj("123456789", thCRC32, khAnsi), u"2639f4cb"_s);
    EXPECT_EQ(Haszuj("123456789", thCRC32BZip2, khAnsi), u"181989fc"_s);
    EXPECT_EQ(KodujHasz("\xB9", khAnsi), u"ą"_s);

    EXPECT_EQ(TrescBledu([] { Haszuj("", thMD5, khHex); }), u"pusty RawByteString"_s);
    // The encoding is refused before anything is computed.
    EXPECT_EQ(TrescBledu([] { Haszuj("a", thCRC32, khHex); }), u"niepoprawne kodowanie 1 dla typu hasza 61"_s);
    EXPECT_EQ(TrescBledu([] { Haszuj("a", 3, khHex); }), u"Nieobługiwany typ hasza: 3"_s);
    EXPECT_EQ(TrescBledu([] { HaszBuf("a", thCRC32, khAnsi); }), u"HaszBuf: Nieznany typ hasza: 61"_s);
    EXPECT_EQ(TrescBledu([] { KodujHasz("a", 3); }), u"niepoprawne kodowanie hasza: 3"_s);
}

TEST(Hasze, SumaTekstuLiczyZnakiWindows1250) {
    // The complement of the usual checksum, 0xCBF43926.
    EXPECT_EQ(quint32(HaszTekstuCRC(u"123456789")), 0x340BC6D9U);
    // The "d" is written as \x64 because a plain one after \xF3 would be read as a further
    // hexadecimal digit.
    EXPECT_EQ(quint32(HaszTekstuCRC(u"łódź")), CRC32("\xB3\xF3\x64\x9F"));
    // A letter missing from Windows-1250 counts as a question mark, so different texts can share a
    // number.
    EXPECT_EQ(HaszTekstuCRC(u"Ж"), HaszTekstuCRC(u"?"));
    EXPECT_EQ(HaszTekstuCRC(u""), -1);
    // The register of the first piece carries on into the second.
    EXPECT_EQ(CRC32("6789", CRC32("12345")), CRC32("123456789"));
}

TEST(Base64, CzytaGrupyPoCzteryZnaki) {
    const std::pair<const char*, const char*> przypadki[] = {
        {"TWFu", "Man"},
        {"TWE=", "Ma"},
        {"TQ==", "M"},
        {"TWFu\r\nTWE=", "ManMa"},  // documents come with broken lines
        {"TWFuTWF", "Man"},
        {"TWF", ""},
    };
    for (const auto& [tekst, bajty] : przypadki)
        EXPECT_EQ(DekodujBase64(tekst), bajty) << tekst;

    // 256 bytes are 85 groups of three and one byte over, so every byte value is tried and the
    // text ends in "==".
    QByteArray wszystkie;
    for (int bajt = 0; bajt < 256; ++bajt)
        wszystkie += char(bajt);
    EXPECT_EQ(DekodujBase64(KodujBase64(wszystkie).toLatin1()), wszystkie);
}
