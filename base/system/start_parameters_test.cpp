#include "base/system/start_parameters.h"
#include "testing/printing.h"
#include <QFile>
#include <QStringList>
#include <QTemporaryDir>

namespace {

struct Parametry : testing::Test {
    ~Parametry() override { WczytajParametry({}); }
};

}  // namespace

TEST_F(Parametry, Przelaczniki) {
    WczytajParametry({u"-diag"_s, u"/OFFLINE"_s, u"v"_s, u"/home/jan"_s, u"-w12"_s, u"/x"_s});
    EXPECT_TRUE(JestParametrProgramu(u"Diag"));
    EXPECT_FALSE(JestParametrProgramu(u"Diag", true));
    EXPECT_TRUE(JestParametrProgramu(u"offline"));
    EXPECT_FALSE(JestParametrProgramu(u"v"));
    EXPECT_FALSE(JestParametrProgramu(u"home"));

    EXPECT_EQ(DajWartoscPrzelacznika(u'W'), u"12"_s);
    EXPECT_EQ(DajWartoscPrzelacznika(u'W', true), std::nullopt);
    EXPECT_EQ(DajWartoscPrzelacznika(u'x'), u""_s);
    EXPECT_EQ(DajWartoscPrzelacznika(u'h'), std::nullopt);  // a path is no switch
    EXPECT_EQ(DajWartoscParametru(u"w"), u"12"_s);
}

TEST_F(Parametry, WartosciStojaZaNawiasem) {
    WczytajParametry({u"-(KatalogDanych)/srv/celne dane"_s, u"-(Service)"_s});
    EXPECT_EQ(DajWartoscParametru(u"katalogdanych"), u"/srv/celne dane"_s);
    EXPECT_EQ(DajWartoscParametru(u"katalogdanych", true), std::nullopt);
    EXPECT_EQ(DajWartoscParametru(u"Katalog"), std::nullopt);
    EXPECT_TRUE(JestTrybUslugi());
}

TEST_F(Parametry, PlikIniUzupelniaWierszPolecen) {
    const QTemporaryDir katalog;
    const QString nazwa = katalog.filePath(u"program.ini"_s);
    QFile plik(nazwa);
    ASSERT_TRUE(plik.open(QFile::WriteOnly));
    // Written by hand in another system: Windows-1250, backslashes, blanks around the names.
    plik.write("[Inne]\r\nTylkoTu=1\r\n; uwaga\r\n[params]\r\n KatalogDanych = C:\\Dane\\\xB3\xF3\x64\x9F \r\n"
               "diag=\r\nIniFile=x\r\nService=1\r\n[Dalej]\r\nPotem=1\r\n");
    plik.close();

    WczytajParametry({u"-(IniFile)"_s + nazwa, u"-(KatalogDanych)/srv"_s});
    EXPECT_EQ(DajNazwePlikuIni(), nazwa);
    WczytajPlikIni(DajNazwePlikuIni());
    EXPECT_EQ(DajWartoscParametru(u"KatalogDanych"), u"/srv"_s);
    EXPECT_EQ(DajParametrZIni(u"KATALOGDANYCH"), u"C:\\Dane\\łódź"_s);
    EXPECT_TRUE(JestParametrProgramu(u"diag"));
    EXPECT_EQ(DajWartoscParametru(u"diag"), std::nullopt);
    EXPECT_FALSE(JestParametrProgramu(u"TylkoTu"));
    EXPECT_FALSE(JestParametrProgramu(u"Potem"));
    EXPECT_FALSE(JestParametrProgramu(u"IniFile"));
    EXPECT_FALSE(JestTrybUslugi());

    WczytajPlikIni(katalog.filePath(u"brak.ini"_s));
    EXPECT_FALSE(JestParametrProgramu(u"diag"));
}

TEST_F(Parametry, ArgumentyTegoProcesu) {
    for (const QString& argument : ArgumentyProcesu())
        EXPECT_TRUE(argument.startsWith(u"--gtest")) << argument.toStdString();
}
