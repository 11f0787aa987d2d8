#include "base/system/folders.h"
#include "base/system/log_file.h"
#include "base/system/process.h"
#include "base/system/version_info.h"
#include "testing/printing.h"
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
    ~LogPliku() override {
        UstawPlikRaportow({});
        UstawPrzycinanieLogu({});
    }

    // What the standard error stream gets of it.
    static std::string NieudanyKrok() {
        testing::internal::CaptureStderr();
        WykonajMimoBledow(u"Krok", [] { ZglosBlad(u"żółć %s"_s); });
        return testing::internal::GetCapturedStderr();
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

TEST_F(LogPliku, BladKrokuIdzieDoPlikuBledowAGdyNieMozeNaStrumien) {
    EXPECT_EQ(NieudanyKrok(), "Krok: żółć %s\n");
    InicjujPlikBledow();
    EXPECT_EQ(NieudanyKrok(), "");
    EXPECT_EQ(Tresc(DajPlikBledow()).mid(sizeof "-> 2024-05-17 12:00:00"), "Krok: żółć %s\r\n");
    ASSERT_TRUE(Katalog.remove());
    EXPECT_EQ(NieudanyKrok(), "Krok: żółć %s\n");
}

TEST_F(LogPliku, BladSamegoLoguNieZatrzymujeProgramu) {
    InicjujPlikBledow();
    Zapisz(DajPlikBledow(), QByteArray(3'000'000, 'x'));
    UstawPrzycinanieLogu([](const QString&, qint64) -> bool {
        ZapiszWLogu(u"Przycinanie", QVException(u"uwaga"_s));
        ZglosBlad(u"nie umiem"_s);
    });
    EXPECT_EQ(NieudanyKrok(), "Przycinanie: uwaga\nnie umiem\nKrok: żółć %s\n");
    EXPECT_EQ(NieudanyKrok(), "");
}

TEST_F(LogPliku, WatkiPiszaBledyGdyStartZnowNazywaPlik) {
    InicjujPlikBledow();
    {
        std::array<std::jthread, 4> watki;
        for (std::jthread& watek : watki)
            watek = std::jthread([] {
                for (int i = 0; i < 50; ++i) {
                    InicjujPlikBledow();
                    ZapiszWLogu(u"Wątek", QVException(u"wpis"_s));
                }
            });
    }
    EXPECT_EQ(Tresc(DajPlikBledow()).count("\tWątek: wpis\r\n"), 200);
}

TEST_F(LogPliku, PlikBledowDzialaPoKoncuObiektowStatycznych) {
    testing::FLAGS_gtest_death_test_style = "threadsafe";  // a new process, in which the log has not been used yet
    const auto program = [this] {
        // Registered first, so it runs last.
        static QTemporaryDir& katalog = Katalog;
        std::atexit([] {
            ZapiszWLogu(u"Koniec", QVException(u"ostatni"_s));
            const bool zapisany = Tresc(DajPlikRaportow()).endsWith("\tKoniec: ostatni\r\n");
            katalog.remove();
            std::_Exit(zapisany ? 0 : 1);
        });
        InicjujPlikBledow();
        ZapiszWLogu(u"Praca", QVException(u"pierwszy"_s));
        std::exit(2);
    };
    EXPECT_EXIT(program(), testing::ExitedWithCode(0), "");
}
