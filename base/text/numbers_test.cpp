#include "base/core/format_settings.h"
#include "base/system/process.h"
#include "base/text/numbers.h"
#include "base/text/unique_ids.h"
#include "testing/printing.h"
#include <QFile>
#include <QTemporaryDir>
#include <thread>

TEST(Liczby, SlowoMaFormeLiczby) {
    const auto forma = [](int liczba) { return OdmianaWgLiczby(liczba, u"plik", u"pliki", u"plików"); };
    for (const int liczba : {1, -1})
        EXPECT_EQ(forma(liczba), u"plik") << liczba;
    for (const int liczba : {2, 3, 4, 22, 104, -24})
        EXPECT_EQ(forma(liczba), u"pliki") << liczba;
    for (const int liczba : {0, 5, 11, 12, 13, 14, 21, 25, 112, 101})
        EXPECT_EQ(forma(liczba), u"plików") << liczba;
    EXPECT_EQ(TekstWgLiczbyZTablicy(5, {u"dzień", u"dni"}), u"dni");
    EXPECT_EQ(TekstWgLiczbyZTablicy(5, {u"błąd", u"błędy", u"błędów"}), u"błędów");
}

TEST(Liczby, ZaokragleniaDajaNajblizszaLiczbe) {
    EXPECT_EQ(ZaokraglijDoGroszy(2.675), 2.68);
    EXPECT_EQ(ZaokraglijDoGroszy(-2.675), -2.68);
    EXPECT_EQ(ZaokraglijDoGroszy(0.004999999), 0.01);
    EXPECT_EQ(ZaokraglijDoGroszy(1.0049), 1);
    EXPECT_EQ(ZaokraglijDoCalych(-2.5), -3);
    EXPECT_EQ(ZaokraglijDoDziesiatych(0.25), 0.3);
    EXPECT_EQ(ZaokraglijDoMiejsc(4, 1.00005), 1.0001);
    for (int grosze = 0; grosze < 10000; ++grosze)
        ASSERT_EQ(ZaokraglijDoGroszy(grosze / 100.0), grosze / 100.0) << grosze;
}

TEST(Liczby, GrupyCyfrWgSzerokosci) {
    const struct {
        double Liczba;
        int Szerokosc;
        QStringView Wzor, Tekst;
    } przypadki[] = {
        {1234567.891, -1, u"0.00", u"1 234 567,89"},
        {-123, -1, u"0.00", u"-123,00"},
        {-1234, -1, u"0", u"-1 234"},
        {1234567.891, 0, u"0.00", u"1234567,89"},
        {1234567.891, 11, u"0.00", u"1234 567,89"},
        {1234.5, 10, u"0.00", u"  1 234,50"},
    };
    for (const auto& [liczba, szerokosc, wzor, tekst] : przypadki)
        EXPECT_EQ(FormatujLiczbeZSeparatorem(wzor, szerokosc, u',', liczba), tekst);
}

TEST(Liczby, FormatDomyslnyMaWszystkieMiejsca) {
    const QChar przecinek = UstawieniaUzytkownika().DecimalSeparator;
    EXPECT_EQ(FormatujZaokraglona(0, {}, 2.5), u"3");
    EXPECT_EQ(FormatujZaokraglona(3, {}, 2.0005), u"2"_s + przecinek + u"001"_s);
    EXPECT_EQ(FormatujZaokraglona(2, u"0.##", 2.999), u"3");
}

TEST(Liczby, Szesnastkowe) {
    EXPECT_EQ(HexNaLiczbe(u"fF"), 255);
    EXPECT_EQ(HexNaLiczbe(u""), 0);
    EXPECT_EQ(HexNaLiczbe(u"1FFFFFFFF"), -1);
    EXPECT_THROW(HexNaLiczbe(QString(256, u'0')), ERangeError);
    try {
        HexNaLiczbe(u"fg");
        FAIL();
    } catch (const Exception& blad) {
        EXPECT_EQ(blad.Message, u"Błędna liczba Hex = fg");
    }
    EXPECT_EQ(TekstNaWord(u"65535"), 65535);
    for (const QStringView zly : {u"65536", u"-1", u"1x"})
        EXPECT_FALSE(TekstNaWord(zly));
}

TEST(Liczby, WersjeTamIZPowrotem) {
    EXPECT_EQ(WersjaNaTekst(1203), u"12.03");
    EXPECT_EQ(WersjaNaTekst(210), u"2.10");
    const std::pair<QStringView, int> wersje[] = {{u"12.3", 1203}, {u" 12.03.7 ", 1203}, {u"12", 1200}, {u"x.5", 5},
        {u"12.345", 1234}, {u"1.345.6", 445}, {u"", 0}, {u"2147483647", -100}};
    for (const auto& [tekst, wersja] : wersje)
        EXPECT_EQ(TekstNaWersje(tekst), wersja) << tekst.toString().toStdString();
}

TEST(Identyfikatory, GUIDOdOstatniegoBajtu) {
    // In memory: 33 22 11 00 55 44 77 66 88 99 AA BB CC DD EE FF.
    const QUuid guid(0x00112233, 0x4455, 0x6677, 0x88, 0x99, 0xAA, 0xBB, 0xCC, 0xDD, 0xEE, 0xFF);
    EXPECT_EQ(KodujGUID(guid, u"0123456789ABCDEF"), u"FFEEDDCCBBAA99886677445500112233");
    // 111111 111110 111011 011101 ... 001100 11(0000)
    const QString kod = KodujGUID(guid, u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz@#");
    EXPECT_EQ(kod.size(), 22);
    EXPECT_TRUE(kod.startsWith(u"#@xT"));
    EXPECT_TRUE(kod.endsWith(u"Cm"));

    const QString nowy = NowyIdentyfikator();
    EXPECT_EQ(nowy.size(), 22);
    EXPECT_TRUE(u"0GWm"_s.contains(nowy.back()));
    EXPECT_NE(nowy, NowyIdentyfikator());
}

namespace {

// Other threads may ask for an object that is just being freed.
struct TPolaczenie : TLiczony {
    ~TPolaczenie() override { EXPECT_FALSE(InterfejsUchwytu(DajUchwyt(*this))); }
};

}  // namespace

TEST(Polaczenia, NumerZyjeZObiektem) {
    auto polaczenie = Utworz<TPolaczenie>();
    const QString tekst = PolaczenieNaTekst(polaczenie.Wsk());
    EXPECT_EQ(PolaczenieNaTekst(polaczenie.Wsk()), tekst);
    EXPECT_EQ(TekstNaPolaczenie(tekst).Wsk(), polaczenie.Wsk());
    polaczenie = nullptr;
    EXPECT_THROW(TekstNaPolaczenie(tekst), QVException);
    EXPECT_THROW(TekstNaPolaczenie(u"x"), EConvertError);
    EXPECT_FALSE(TekstNaPolaczenie(PolaczenieNaTekst(nullptr)));
}

TEST(Proces, RaportBleduMaTrescIStos) {
    const QTemporaryDir katalog;
    const QString nazwa = katalog.filePath(u"raporty.txt"_s);
    UstawPlikRaportow(nazwa);
    ZglosWyjatek(u"zgubiona chwila"_s);
    ZglosWyjatek(u"następna"_s);
    UstawPlikRaportow({});
    QFile plik(nazwa);
    ASSERT_TRUE(plik.open(QIODevice::ReadOnly));
    const QString raporty = QString::fromUtf8(plik.readAll());
    EXPECT_TRUE(raporty.contains(u"QVException: zgubiona chwila\n"));
    EXPECT_TRUE(raporty.contains(u"base_text_test+0x"));
    EXPECT_TRUE(raporty.contains(u"QVException: następna\n"));
}

TEST(Proces, WatekGlowny) {
    EXPECT_TRUE(JestWatekGlowny());
    std::thread([] { EXPECT_FALSE(JestWatekGlowny()); }).join();
}
