#include "base/system/version_info.h"
#include "testing/printing.h"
#include <QFile>
#include <QFileInfo>
#include <QTemporaryDir>

static TWersjaPliku Wersja(quint16 a, quint16 b, quint16 c, quint16 d) { return {a, b, c, d}; }

TEST(InfoWersji, Modulu) {
    UstawInfoWersjiModulu(u"ProductName=ZorvanMS\nFileVersion=5.7.12.3\n"_s);
    EXPECT_EQ(DajNazweProduktu(), u"ZorvanMS"_s);
    EXPECT_EQ(DajNazweProgramu(), u"ZorvanMS"_s);
    EXPECT_EQ(DajWersjePliku(), Wersja(5, 7, 12, 3));
    EXPECT_EQ(DajWersjeModulu(), 507);
    EXPECT_EQ(DajNumerKompilacjiModulu(), 12);
    EXPECT_EQ(DajTekstWersjiModulu(), u"5.07.12"_s);

    UstawInfoWersjiModulu({});
    EXPECT_EQ(DajTekstWersjiModulu(), u"?.??"_s);
    EXPECT_EQ(DajNazweProgramu(), QFileInfo(DajNazwePlikuProgramu()).fileName());
    EXPECT_EQ(DajNazwePlikuModulu(), DajNazwePlikuProgramu());
}

TEST(InfoWersji, InnegoPliku) {
    const QTemporaryDir katalog;
    const QString program = katalog.filePath(u"tarvex"_s);
    EXPECT_EQ(DajNazweProduktu(program), QString());
    const std::pair<const char*, std::optional<TWersjaPliku>> przypadki[] = {
        {"FileVersion=1.2.3.65535", Wersja(1, 2, 3, 65535)},
        {"FileVersion=1.2.3.65536", {}},
        {"FileVersion=1.2.3", {}},
        {"FileVersion=1.2..3", {}},
        {"ProductName=x", {}},
    };
    for (const auto& [opis, wersja] : przypadki) {
        QFile plik(program + u".ver"_s);
        ASSERT_TRUE(plik.open(QFile::WriteOnly));
        plik.write(opis);
        plik.close();
        EXPECT_EQ(DajWersjePliku(program), wersja) << opis;
        EXPECT_EQ(DajWersjeModulu(program), wersja ? 102 : 0) << opis;
    }
}

TEST(InfoWersji, CzesciNazwyZWersja) {
    const struct {
        QStringView Tekst, Nazwa, Reszta;
        int Wersja = 0;
    } przypadki[] = {
        {u"QVPlug_Zorvan_MS=5.12", u"Zorvan_MS", u"5.12", 512},
        {u"QVPlug_Zorvan", u"Zorvan", u"", 0},
        {u"QVPlug=a_b", u"", u"a_b", 0},
        {u"", u"", u"", 0},
    };
    for (const auto& [tekst, nazwa, reszta, wersja] : przypadki) {
        EXPECT_EQ(TekstPoPodkreslniku(tekst), nazwa);
        EXPECT_EQ(TekstPoRownasie(tekst), reszta);
        EXPECT_EQ(DajWersjeZTekstu(tekst), wersja);
    }
}
