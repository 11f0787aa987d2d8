#include "base/model/test_print.h"
#include "base/routines/folders.h"
#include "base/routines/log_file.h"
#include "base/routines/version_info.h"
#include <QFile>
#include <QTemporaryDir>
#include <thread>

namespace {

class LogPliku : public testing::Test {
protected:
    LogPliku() {
        UstawKatalogDanych(Katalog.path() + u'/');
        UstawPrzycinanieLogu({});  // lets the next entry trim again
    }

    static void Zapisz(const QString& nazwa, const QByteArray& tresc) {
        QFile plik(nazwa);
        ASSERT_TRUE(plik.open(QFile::WriteOnly));
        plik.write(tresc);
    }
    static QByteArray Tresc(const QString& nazwa) {
        QFile plik(nazwa);
        return plik.open(QFile::ReadOnly) ? plik.readAll() : QByteArray();
    }

    const TDateTime Chwila{EncodeDate(2024, 5, 17).Dni + 0.5};
    QTemporaryDir Katalog;
    QString Plik = Katalog.filePath(u"log.txt"_s);
};

}  // namespace

TEST_F(LogPliku, WpisJestWierszemUTF8) {
    UstawInfoWersjiModulu(u"FileVersion=5.7.0.0"_s);
    EXPECT_TRUE(DopiszDoLogu(u"żółć"_s, u"log.txt"_s, ZwyklyLimitLogu, false, Chwila));
    EXPECT_TRUE(DopiszDoLogu(u"a"_s, Plik, ZwyklyLimitLogu, true, Chwila));
    EXPECT_EQ(Tresc(Plik), "-> 2024-05-17 12:00:00\tżółć\r\n-> 2024-05-17 12:00:00\tV 5.07\ta\r\n");
    EXPECT_TRUE(DopiszDoLoguFmt(u"%s %d", {u"x", 5}));
    EXPECT_TRUE(Tresc(DajPlikBledow()).endsWith("\tx 5\r\n"));
    UstawInfoWersjiModulu({});
}

TEST_F(LogPliku, ZaDuzyTraciNajstarszeWiersze) {
    QByteArray stary = "\xB3\xF3\x64\x9F\r";  // Windows-1250, and a line end without a line feed
    for (int i = 0; i < 150; ++i)
        stary += "wiersz " + QByteArray::number(100 + i) + "\r\n";
    Zapisz(Plik, stary);

    EXPECT_TRUE(DopiszDoLogu(u"nowy"_s, Plik, 1000, false, Chwila));
    const QByteArray nowy = "-> 2024-05-17 12:00:00\tnowy\r\n";
    EXPECT_EQ(Tresc(Plik), stary.last(492) + nowy);  // 41 lines; one more would be too much

    Zapisz(Plik, stary);
    EXPECT_TRUE(DopiszDoLogu(u"nowy"_s, Plik, 1000, false, Chwila));
    EXPECT_EQ(Tresc(Plik), stary + nowy);  // not twice in ten minutes

    UstawPrzycinanieLogu([](const QString& linia, qint64) { return linia != u"wiersz 248"; });
    EXPECT_TRUE(DopiszDoLogu(u"nowy"_s, Plik, 1000, false, Chwila));
    EXPECT_EQ(Tresc(Plik), "wiersz 248\r\nwiersz 249\r\n" + nowy + nowy);

    UstawPrzycinanieLogu({});
    EXPECT_TRUE(DopiszDoLogu(u"nowy"_s, Plik, BezLimituLogu, false, Chwila));
    EXPECT_TRUE(Tresc(Plik).startsWith("wiersz 248"));
}

TEST_F(LogPliku, WpisyZWieluWatkowSieNieMieszaja) {
    {
        std::array<std::jthread, 4> watki;
        for (std::jthread& watek : watki)
            watek = std::jthread([&] {
                for (int i = 0; i < 50; ++i)
                    DopiszDoLogu(u"wpis"_s, Plik, 1000, false, Chwila);
            });
    }
    const QByteArray wpis = "-> 2024-05-17 12:00:00\twpis\r\n";
    const QByteArray tresc = Tresc(Plik);
    EXPECT_EQ(tresc, wpis.repeated(tresc.size() / wpis.size()));
}

TEST_F(LogPliku, NieudanyZapis) {
    EXPECT_FALSE(DopiszDoLogu(u"a"_s, Katalog.filePath(u"brak/log.txt"_s)));
    UstawKatalogDanych({});
    EXPECT_FALSE(DopiszDoLogu(u"a"_s));
}
