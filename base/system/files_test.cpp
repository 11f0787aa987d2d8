#include "base/core/values.h"
#include "base/system/files.h"
#include "testing/printing.h"
#include <QTemporaryDir>

struct CalePliki : testing::Test {
    const QTemporaryDir Folder;
    const QString Plik = Folder.filePath(u"dane.txt"_s);
    const QString BezFolderu = Folder.filePath(u"brak/dane.txt"_s);
};

TEST_F(CalePliki, NowaTrescDopieroGdyCala) {
    ZapiszPlik(Plik, [](TStream& plik) { plik.WriteBuffer("stara\xB9"); });
    const QString blad = TrescBledu([&] {
        ZapiszPlik(Plik, [](TStream& plik) {
            plik.WriteBuffer("now");
            throw Exception(u"dość"_s);
        });
    });
    EXPECT_EQ(blad, Format(u"Błąd zapisu pliku %s:\rdość", {Plik}));
    EXPECT_EQ(WczytajPlikCP1250(Plik), u"staraą");
}

TEST_F(CalePliki, BledyNazywajaPlik) {
    const auto nic = [](TStream&) { return true; };
    EXPECT_EQ(TrescBledu([&] { ZapiszPlik(BezFolderu, nic); }),
        Format(u"Błąd utworzenia pliku\"%s\". No such file or directory", {BezFolderu}));
    EXPECT_EQ(TrescBledu([&] { WczytajPlik(BezFolderu, nic); }),
        Format(u"Błąd otwarcia pliku %s:\rNo such file or directory", {BezFolderu}));
    EXPECT_EQ(TrescBledu([] { ZapiszPlik(u"/dev/full"_s, [](TStream& plik) { plik.WriteBuffer("a"); }); }),
        u"Błąd zapisu pliku /dev/full:\rStream write error");
}

TEST_F(CalePliki, NieudanyZapisToOdpowiedz) {
    EXPECT_TRUE(ZapiszPlikZLogiem("ala", Plik));
    EXPECT_EQ(WczytajPlikCP1250(Plik), u"ala");
    EXPECT_EQ(WczytajPlikCP1250(BezFolderu), std::nullopt);
    QString doLogu;
    EXPECT_FALSE(ZapiszPlikZLogiem("ala", BezFolderu, [&](const QString& blad) { doLogu = blad; }));
    EXPECT_EQ(doLogu, Format(u"Cannot create file \"%s\". No such file or directory", {BezFolderu}));
}
