#include "base/crypto/cipher.h"
#include "base/crypto/key_file.h"
#include "base/serialization/documents.h"
#include "base/system/files.h"
#include "base/text/cases.h"
#include "example/goods.h"
#include "testing/printing.h"
#include <QFile>
#include <QTemporaryDir>

namespace {

struct Dokumenty : testing::Test {
    Dokumenty() {
        Faktura.SetNumer(u"Łódź/1"_s);
        Faktura.Towary().Dodaj().SetKodCN(u"01020304"_s);
        Faktura.Towary().Dodaj().SetRefOpakowanie(Faktura.Towary()[0]);
    }

    QByteArray Tresc() const {
        QFile plik(Plik);
        return plik.open(QIODevice::ReadOnly) ? plik.readAll() : QByteArray("brak pliku");
    }
    void Wpisz(const QByteArray& tresc) const {
        ZapiszPlik(Plik, [&](TStream& plik) { plik.WriteBuffer(tresc); });
    }
    void SprawdzOdczytana() {
        EXPECT_EQ(Odczytana.GetJakoQVAnsiString(), Faktura.GetJakoQVAnsiString());
        EXPECT_EQ(Odczytana.Towary()[1]->RefOpakowanie(), Odczytana.Towary()[0]);
    }

    const QTemporaryDir Folder;
    const QString Plik = Folder.filePath(u"faktura.dat"_s);
    TFaktura Faktura;
    TFaktura Odczytana;
};

}  // namespace

TEST_F(Dokumenty, KazdaFormaPlikuTamIZPowrotem) {
    for (const TFormaPliku forma : {fpBinarna, fpTekst, fpXML, fpZasob, fpJSON}) {
        for (const QByteArray& identyfikator : {""_ba, "A"_ba, "AB"_ba, "FAKTURA"_ba}) {
            for (const int nr : {0, 1, 2, 3, 4}) {
                const TOpcjePliku opcje{
                    .Forma = forma,
                    .Identyfikator = identyfikator,
                    .Skompresowany = nr == 1 || nr == 3,
                    .Haslo = nr == 2 || nr == 3 ? std::optional("tajne"_ba) : std::nullopt,
                    .TekstyAnsi = nr == 4,
                    .Wierszowy = nr == 4,
                };
                SCOPED_TRACE(testing::Message() << forma << " " << identyfikator.constData() << " " << nr);
                ZapiszWPliku(Faktura, Plik, opcje);
                EXPECT_EQ(Tresc().contains("01020304"), nr == 0 || nr == 4);
                EXPECT_TRUE(WczytajZPliku(Odczytana, Plik, opcje));
                SprawdzOdczytana();
            }
        }
    }
}

TEST_F(Dokumenty, PoczatekPliku) {
    struct TPrzypadek {
        TOpcjePliku Opcje;
        QByteArray Poczatek;
    };
    const TPrzypadek przypadki[] = {
        {{.Identyfikator = "FAKTURA"},
            "\xEF\xBB\xBF"
            "FAKTURA\x01"},
        {{.Identyfikator = "FAKTURA", .TekstyAnsi = true}, "FAKTURA\x01"},
        {{.Forma = fpTekst, .Identyfikator = "FAKTURA"}, "FAKTURAobject TFaktura\r\n"},
        {{.Forma = fpXML, .Identyfikator = "FAKTURA"}, "<?xml "},
        {{.Forma = fpZasob, .Identyfikator = "Faktura"}, QByteArray("\xFF\x0A\0FAKTURA\0\x30\x10", 13)},
        {{.Forma = fpJSON, .Identyfikator = "FAKTURA", .Haslo = "tajne"}, "FAKTURA"},
    };
    for (const auto& [opcje, poczatek] : przypadki) {
        ZapiszWPliku(Faktura, Plik, opcje);
        EXPECT_EQ(Tresc().first(poczatek.size()), poczatek);
    }

    // Older binary files tell by their beginning that they hold Windows-1250.
    ZapiszWPliku(Faktura, Plik, {.Identyfikator = "F", .TekstyAnsi = true});
    EXPECT_TRUE(Tresc().contains("\xA3\xF3\x64\x9F/1"));
    WczytajZPliku(Odczytana, Plik, {.Identyfikator = "F"});
    SprawdzOdczytana();
}

TEST_F(Dokumenty, ObcyPlikToBlad) {
    ZapiszWPliku(Faktura, Plik, {.Identyfikator = "FAKTURA"});
    const auto blad = [&](const TOpcjePliku& opcje) {
        return TrescBledu([&] { WczytajZPliku(Odczytana, Plik, opcje); }).remove(Plik);
    };
    EXPECT_EQ(
        blad({.Identyfikator = "TOWAR"}), u"Błąd odczytu pliku :\rNiewłaściwy typ pliku: \"FAKTU\" zamiast \"TOWAR\"");
    EXPECT_EQ(blad({.Forma = fpZasob}), u"Błąd odczytu pliku :\rInvalid stream format");

    ZapiszWPliku(Faktura, Plik, {.Forma = fpTekst, .Haslo = "tajne"});
    EXPECT_EQ(blad({.Forma = fpTekst, .Haslo = "inne"}),
        u"Błąd odczytu pliku :\rOdszyfrujStrumien: nie udało się odszyfrować danych.");

    TTowar towar;
    ZapiszWPliku(towar, Plik, {.Forma = fpTekst});
    EXPECT_THROW(WczytajZPliku(Odczytana, Plik, {.Forma = fpTekst}), EQVObcyTypError);
}

// Whatever stands in the file: an error or an object, and no reference to what is not there.
TEST_F(Dokumenty, UszkodzonyPlikNieSzkodzi) {
    for (const TFormaPliku forma : {fpBinarna, fpTekst, fpXML, fpZasob, fpJSON}) {
        for (const bool spakowany : {false, true}) {
            const TOpcjePliku opcje{.Forma = forma, .Identyfikator = "F", .Skompresowany = spakowany};
            ZapiszWPliku(Faktura, Plik, opcje);
            const QByteArray caly = Tresc();
            const auto wczytaj = [&](const QByteArray& tresc) {
                TMemoryStream strumien(tresc);
                try {
                    WczytajZPliku(Odczytana, strumien, opcje);
                    return true;
                } catch (const Exception&) {
                    return false;
                }
            };
            for (qsizetype i = 0; i < caly.size(); ++i) {
                SCOPED_TRACE(testing::Message() << forma << " " << spakowany << " " << i);
                if (wczytaj(caly.first(i))) SprawdzOdczytana();
                QByteArray zmieniony = caly;
                zmieniony[i] = char(zmieniony[i] ^ 0x11);
                if (wczytaj(zmieniony) && spakowany) SprawdzOdczytana();
                Odczytana.GetJakoQVAnsiString();
            }
        }
    }
}

TEST_F(Dokumenty, NieudanyOdczytZostawiaDaneObiektu) {
    const std::pair<TFormaPliku, std::function<void()>> odczyty[] = {
        {fpBinarna, [&] { WczytajZPliku(Odczytana, Plik, {}); }},
        {fpTekst, [&] { WczytajZPliku(Odczytana, Plik, {.Forma = fpTekst}); }},
        {fpXML, [&] { WczytajZPlikuXML(Odczytana, Plik); }},
        {fpJSON, [&] { WczytajZPlikuJSON(Odczytana, Plik); }},
    };
    TFaktura inna;
    inna.SetNumer(u"inna"_s);
    inna.Towary().Dodaj().SetKodCN(u"99999999"_s);
    for (const auto& [forma, wczytaj] : odczyty) {
        SCOPED_TRACE(forma);
        ZapiszWPliku(inna, Plik, {.Forma = forma});
        Wpisz(Tresc().chopped(6));
        Odczytana.ZerujDane();
        EXPECT_THROW(wczytaj(), Exception);
        EXPECT_FALSE(Odczytana.GetMaWartosc(-1));
        Odczytana.KopiujDane(Faktura);
        EXPECT_THROW(wczytaj(), Exception);
        SprawdzOdczytana();
    }
}

TEST_F(Dokumenty, NieudanyZapisZostawiaStaryPlik) {
    Wpisz("stary");
    struct TZepsuta : TFaktura {
        void WykonajZapisTekstowy(TZapisywaczTekstu&) const override { ZglosBlad(u"zepsuta"_s); }
    };
    EXPECT_EQ(TrescBledu([&] { ZapiszWPliku(TZepsuta(), Plik, {.Forma = fpTekst}); }).remove(Plik),
        u"Błąd zapisu pliku :\rzepsuta");
    EXPECT_EQ(TrescBledu([&] { ZapiszWPliku(Faktura, Plik, {.Haslo = ""_ba}); }).remove(Plik),
        u"Błąd zapisu pliku :\rbrak hasła do zaszyfrowania pliku");
    EXPECT_EQ(Tresc(), "stary");
    const QString pelny = u"/dev/full"_s;
    const QString bladPelnego = u"Błąd zapisu pliku /dev/full:\rStream write error"_s;
    EXPECT_EQ(TrescBledu([&] { ZapiszWPliku(Faktura, pelny, {}); }), bladPelnego);
    EXPECT_EQ(TrescBledu([&] { ZapiszWPliku(Faktura, pelny, {.Skompresowany = true}); }), bladPelnego);
    EXPECT_EQ(TrescBledu([&] { ZapiszWPlikuXML(Faktura, pelny); }), bladPelnego);
    EXPECT_EQ(TrescBledu([&] { ZapiszWPlikuJSON(Faktura, pelny); }), bladPelnego);
}

TEST_F(Dokumenty, StaryPlikBezHaslaMaKluczInstalacji) {
    UstawPlikKluczy(Folder.filePath(u"klucze"_s));
    TMemoryStream tresc(Faktura.GetJakoQVAnsiString());
    SzyfrujStrumienWgKlucza(tresc, {});
    Wpisz(tresc.Bajty());
    EXPECT_TRUE(WczytajZPliku(Odczytana, Plik, {.Forma = fpTekst, .Haslo = ""_ba}));
    SprawdzOdczytana();
}

TEST_F(Dokumenty, PlikiXMLIJSON) {
    ZapiszWPlikuXML(Faktura, Plik, {.TypKodowania = tkxISO88592, .SzablonXSL = u"f.xsl"_s});
    EXPECT_TRUE(Tresc().contains("f.xsl"));
    EXPECT_TRUE(Tresc().contains("\xA3\xF3\x64\xBC/1"));
    EXPECT_TRUE(WczytajZPlikuXML(Odczytana, Plik));
    SprawdzOdczytana();

    ZapiszWPlikuJSON(Faktura, Plik, {.PominZapisTypu = true});
    EXPECT_FALSE(Tresc().contains("TFaktura"));
    EXPECT_TRUE(WczytajZPlikuJSON(Odczytana, Plik));
    SprawdzOdczytana();

    Wpisz("<Faktura Numer=\"1\" Obcy=\"2\"/>");
    EXPECT_FALSE(WczytajZPlikuXML(Odczytana, Plik));
    EXPECT_EQ(Odczytana.Numer(), u"1");
    Wpisz("{\"Numer\":\"1\", 7}   ");
    EXPECT_EQ(TrescBledu([&] { WczytajZPlikuJSON(Odczytana, Plik); }).remove(Plik),
        u"Błąd odczytu pliku :\rSpodziewany tekst w linii 1 na pozycji 15 at 14 / 19 (73.7 %)");
    Wpisz("<Towar/>");
    EXPECT_THROW(WczytajZPlikuXML(Odczytana, Plik), EQVObcyTypError);
}

TEST_F(Dokumenty, TekstMowiJakaMaForme) {
    for (const QByteArray& tekst :
        {Faktura.GetJakoQVAnsiString(), Faktura.ZapiszWStringuXML({}), Faktura.ZapiszWStringuJSON({})}) {
        EXPECT_TRUE(Odczytana.WczytajZTekstu(tekst));
        SprawdzOdczytana();
        EXPECT_TRUE(Odczytana.WczytajZTekstu(PolskiAnsiNaString(tekst)));
        SprawdzOdczytana();
    }
    for (const auto wczytaj : {+[](TFaktura& faktura) { return faktura.WczytajZTekstu(""_ba); },
             +[](TFaktura& faktura) { return faktura.WczytajZeStringuXML(""); },
             +[](TFaktura& faktura) { return faktura.WczytajZeStringuJSON(""); }}) {
        Odczytana.SetNumer(u"1"_s);
        EXPECT_TRUE(wczytaj(Odczytana));
        EXPECT_FALSE(Odczytana.GetMaWartosc(-1));
    }
}

TEST_F(Dokumenty, PolaChwiloweNaZyczenie) {
    TTowar towar;
    EXPECT_EQ(towar.JakoQVAnsiStringZChwilowymi(), "");
    EXPECT_EQ(towar.JakoQVAnsiStringZChwilowymi(true), "object TTowar end");
    towar.SetNrWiersza(7);
    towar.SetIlosc(2);
    EXPECT_EQ(towar.JakoStringZChwilowymi(), u"object TTowar\r\nIlosc=2\r\nNrWiersza=7\r\nend");
    EXPECT_EQ(towar.JakoStringPol([](const TObiekt&, int nrPola) { return nrPola == TTowar::nrNrWiersza; }),
        u"object TTowar\r\nNrWiersza=7\r\nend");
    EXPECT_TRUE(towar.ZapiszWStringuXML({.ZChwilowymi = true}).contains("NrWiersza"));
    EXPECT_FALSE(towar.ZapiszWStringuXML({}).contains("NrWiersza"));
    EXPECT_TRUE(towar.ZapiszWStringuJSON({.ZChwilowymi = true}).contains("NrWiersza"));
    EXPECT_FALSE(towar.ZapiszWStringuJSON({}).contains("NrWiersza"));
}

TEST_F(Dokumenty, DrzewoDoOgladania) {
    TFaktura faktura;
    faktura.Towary().Dodaj().SetNrWiersza(7);
    EXPECT_EQ(faktura.DrzewoObiektu(),
        u"object TFaktura\r\n  object Towary\r\n    object\r\n      NrWiersza=7\r\n    end\r\n  end\r\nend");
    EXPECT_TRUE(faktura.DrzewoObiektu(4, 2).contains(u"\r\n    <"));
    EXPECT_TRUE(faktura.DrzewoObiektu(1, 4).contains(u"\r\n \"Towary\":"));
    EXPECT_EQ(faktura.DrzewoObiektu(0, 3), u"błędne użycie metody");
}

// Stored and compared later: it must stay the same from one version to the next.
TEST_F(Dokumenty, WyroznikZaleyOdDanychZapisywanych) {
    TTowar towar;
    towar.SetIlosc(2);
    const int wyroznik = towar.DajWyroznikObiektu();
    EXPECT_EQ(wyroznik, 1437079058);  // CRC-32 of 01 02 02 00 00 00, not inverted
    towar.SetNrWiersza(7);
    EXPECT_EQ(towar.DajWyroznikObiektu(), wyroznik);
    towar.SetKodCN(u"1"_s);
    EXPECT_NE(towar.DajWyroznikObiektu(), wyroznik);
    EXPECT_EQ(towar.DajWyroznikObiektu([](const TObiekt&, int nrPola) { return nrPola == TTowar::nrIlosc; }), wyroznik);
}

TEST(Zasoby, StalyObiekt) {
    TTowar towar;
    EXPECT_TRUE(WczytajStalaRES(towar, u"TOWAR"_s));
    EXPECT_EQ(towar.KodCN(), u"01020304");
    EXPECT_THROW(WczytajStalaRES(towar, u"BRAK"_s), EResNotFound);
}
