/*
 * Checks the cipher from the bare block up to the texts kept in settings. Published values fix the
 * block cipher, streams show the padding and what a failure leaves behind, and fixed digits hold
 * the form of stored texts. The tests that call DajSzyfrator, directly or through the text
 * functions, share one store of ready ciphers in the process, so the test of its limit empties it
 * first. The last test sets its own key file, because an empty key is looked up there.
 */
#include "base/crypto/cipher.h"
#include "base/crypto/key_file.h"
#include "base/system/streams.h"
#include "testing/printing.h"
#include <QFile>
#include <QTemporaryDir>
#include <thread>

// One message stands for another key, a cut text and damaged padding alike.
const QString NieUdaloSie = u"OdszyfrujStrumien: nie udało się odszyfrować danych."_s;

// Published values take the halves of a block with the high byte first.
static QByteArray SzyfrujJakInni(const TSzyfrator& szyfrator, const QByteArray& blok) {
    // Turns each half round on its own: 01 23 45 67 89 AB CD EF becomes 67 45 23 01 EF CD AB 89.
    // The same step serves for the way in and the way out.
    const auto odwroc = [](QByteArray bajty) {
        std::reverse(bajty.begin(), bajty.begin() + 4);
        std::reverse(bajty.begin() + 4, bajty.begin() + 8);
        return bajty;
    };
    // Eight bytes come back as sixteen, because padding is added even to a full block. Only the
    // first eight answer to the published value.
    return odwroc(szyfrator.Szyfruj(odwroc(blok)).first(8));
}

TEST(Szyfrator, ZgodnyZOpublikowanymiWartosciami) {
    const char* const przypadki[][3] = {
        {"0000000000000000", "0000000000000000", "4EF997456198DD78"},
        {"FFFFFFFFFFFFFFFF", "FFFFFFFFFFFFFFFF", "51866FD5B85ECB8A"},
        {"3000000000000000", "1000000000000001", "7D856F9A613063F2"},
        {"0123456789ABCDEF", "1111111111111111", "61F9C3802281B096"},
        {"7CA110454A1A6E57", "01A1D6D039776742", "59C68245EB05282B"},
        {"0131D9619DC1376E", "5CD54CA83DEF57DA", "B1B8CC0B250F09A0"},
        {"49E95D6D4CA229BF", "02FE55778117F12A", "CF9C5D7A4986ADB5"},
        {"F0", "FEDCBA9876543210", "F9AD597C49DB005E"},
        {"F0E1D2C3B4", "FEDCBA9876543210", "B39E44481BDB1E6E"},
        {"F0E1D2C3B4A5968778695A4B3C2D1E0F0011223344556677", "FEDCBA9876543210", "05044B62FA52D080"},
    };
    for (const auto& [klucz, jawny, szyfr] : przypadki) {
        const TSzyfrator szyfrator(QByteArray::fromHex(klucz));
        EXPECT_EQ(SzyfrujJakInni(szyfrator, QByteArray::fromHex(jawny)), QByteArray::fromHex(szyfr)) << klucz;
    }
    EXPECT_THROW(TSzyfrator(""), Exception);
}

TEST(Szyfrator, DaneWracajaPrzezStrumien) {
    const TSzyfrator szyfrator("klucz");
    for (int ile = 0; ile <= 17; ++ile) {
        const QByteArray dane(ile, '\x01');  // looks like padding
        TMemoryStream strumien(dane);
        szyfrator.SzyfrujStrumien(strumien);
        // At least two bytes are added: 6 bytes give 15 / 8 * 8 = 8, but 7 give 16 / 8 * 8 = 16.
        // Empty data stay empty.
        EXPECT_EQ(strumien.Size(), ile ? (ile + 9) / 8 * 8 : 0) << ile;
        TMemoryStream wynik;
        // Left at its end, the stream must still be read from its start.
        strumien.SetPosition(strumien.Size());
        szyfrator.OdszyfrujStrumien(strumien, wynik);
        EXPECT_EQ(wynik.Bajty(), dane) << ile;
    }
}

TEST(Szyfrator, UszkodzoneDaneZostajaJakByly) {
    // These are 27 bytes in UTF-8, so 32 once enciphered.
    const QByteArray szyfr = TSzyfrator("klucz").Szyfruj("dwadzieścia znaków tekstu");
    const auto sprawdz = [](const QByteArray& dane, const char* klucz) {
        TMemoryStream strumien(dane);
        EXPECT_EQ(TrescBledu([&] { OdszyfrujStrumienWgKlucza(strumien, klucz); }), NieUdaloSie) << klucz;
        EXPECT_EQ(strumien.Bajty(), dane);
    };
    for (const char* innyKlucz : {"Klucz", "klucz ", "k"})
        sprawdz(szyfr, innyKlucz);
    // 31 bytes are not whole blocks. The 24 of the next line are, but their padding has gone with
    // the last block.
    sprawdz(szyfr.chopped(1), "klucz");
    sprawdz(szyfr.chopped(8), "klucz");
    sprawdz(szyfr + 'a', "klucz");
    // The rest ends in a number that could tell of padding.
    sprawdz(TSzyfrator("klucz").Szyfruj("1234567\x02 i dalej").first(8), "klucz");
}

// With such a key older data may stand unenciphered.
TEST(Szyfrator, SlabyKlucz) {
    const TSzyfrator szyfrator("klucz18981");
    EXPECT_FALSE(szyfrator.SilnyKlucz());
    // A weak key still enciphers, and its result must not change, since such data may be stored.
    EXPECT_EQ(szyfrator.Szyfruj("hasło").toHex(), "36e4dc386c2baee6");
    EXPECT_EQ(szyfrator.Odszyfruj(szyfrator.Szyfruj("hasło")), "hasło");
    // Thirteen bytes cannot be whole blocks; a strong key would raise here.
    EXPECT_EQ(szyfrator.Odszyfruj("nieszyfrowane"), "nieszyfrowane");
}

TEST(Szyfrator, GotoweSzyfratorySaOgraniczone) {
    ZwolnijSzyfratory();
    const auto trzymany = DajSzyfrator("trzymany");
    // Only the store keeps this cipher alive, as a weak pointer does not hold it.
    const std::weak_ptr<const TSzyfrator> pierwszy = DajSzyfrator("0");
    EXPECT_EQ(DajSzyfrator("0"), pierwszy.lock());
    // With "trzymany" and "0" these make 65 keys, enough for the store to let "0" go.
    for (int i = 1; i < 64; ++i)
        DajSzyfrator(QByteArray::number(i));
    EXPECT_TRUE(pierwszy.expired());
    // A cipher still held by someone is given out again as the same object, not made anew.
    EXPECT_EQ(DajSzyfrator("trzymany"), trzymany);
    // 255 bytes is the longest key a cipher takes; a longer one must find the same cipher instead
    // of failing.
    EXPECT_EQ(DajSzyfrator(QByteArray(255, 'a')), DajSzyfrator(QByteArray(300, 'a')));
}

TEST(Szyfrator, WieleWatkowNaraz) {
    // Each jthread is joined when the array goes, so the test ends after all of them.
    std::array<std::jthread, 4> watki;
    for (std::jthread& watek : watki)
        watek = std::jthread([] {
            for (int i = 0; i < 200; ++i) {
                // Seventy keys are more than the store keeps, so ciphers are dropped while other
                // threads use them.
                const QByteArray klucz = QByteArray::number(i % 70);
                EXPECT_EQ(DeszyfrujTekst(SzyfrujTekst(u"hasło", klucz), klucz), u"hasło"_s);
            }
        });
}

TEST(SzyfrowaneTeksty, MajaStalaPostac) {
    const QString jawny = u"Zażółć gęślą jaźń"_s;
    // 17 characters are 34 bytes of UTF-16, padded to 40, hence 80 digits. In Windows-1250 they
    // are 17 bytes, padded to 24, hence 48 digits.
    const QString szeroki = u"@7D3ED396323E95FB404E6ACF384620193DA84B64C510220B390196C934D21B0D243FBC7152E8538F"_s;
    const QString ansi = u"148FC28508DFA3DB1A1E4C4B50E5A5A674D45299DC2AF9EA"_s;
    EXPECT_EQ(SzyfrujTekst(jawny, "klucz"), szeroki);
    EXPECT_EQ(SzyfrujTekstAnsi(StringNaPolskiAnsi(jawny), "klucz"), ansi);
    for (const QString& tekst : {szeroki, szeroki.toLower(), ansi, ansi.toLower()})
        EXPECT_EQ(DeszyfrujTekst(tekst, "klucz"), jawny) << tekst.toStdString();

    EXPECT_EQ(SzyfrujTekst(u"", "klucz"), QString());
    EXPECT_EQ(SzyfrujTekstAnsi("", "klucz"), QString());
    EXPECT_EQ(DeszyfrujTekst(u"", "klucz"), QString());
    // The "@" is not counted among the digits, so three remain, an odd number.
    EXPECT_EQ(TrescBledu([] { DeszyfrujTekst(u"@123", "klucz"); }), u"DeszyfrujTekst : Odd"_s);
    EXPECT_EQ(TrescBledu([] { DeszyfrujTekst(u"1G", "klucz"); }), u"DeszyfrujTekst: G"_s);
    EXPECT_EQ(TrescBledu([&] { DeszyfrujTekst(szeroki, "inny"); }), NieUdaloSie);
}

TEST(SzyfrowaneTeksty, BezKluczaSluzyKluczInstalacji) {
    const QTemporaryDir katalog;
    // A file of its own keeps the test away from the user's keys.
    UstawPlikKluczy(katalog.filePath(u"klucze"_s));
    const QString szyfr = SzyfrujTekst(u"hasło", "");
    EXPECT_EQ(DeszyfrujTekst(szyfr, DajKluczInstalacji(u"Szyfrator"_s)), u"hasło"_s);

    // Changing the file also forgets the keys already read, so the empty key now means another
    // one.
    UstawPlikKluczy(katalog.filePath(u"klucze innej instalacji"_s));
    EXPECT_EQ(TrescBledu([&] { DeszyfrujTekst(szyfr, ""); }), NieUdaloSie);
}
