#include "base/core/user_port.h"
#include "base/system/programs.h"
#include "testing/printing.h"
#include <QElapsedTimer>
#include <QFile>
#include <QTemporaryDir>
#include <thread>
#include <unistd.h>

static TWynikProgramu Powloka(const QString& skrypt, int limit, bool zKomunikatami = false) {
    return UruchomProgram(u"sh"_s, {u"-c"_s, skrypt}, limit, zKomunikatami);
}

TEST(Programy, ZwracajaKodWyjscia) {
    const TWynikProgramu wynik = Powloka(u"exit 7"_s, AzDoZakonczenia);
    EXPECT_TRUE(wynik.Udany);
    EXPECT_EQ(wynik.Tekst, u"7"_s);
    // One argument, whatever it holds.
    EXPECT_EQ(UruchomProgram(u"test"_s, {u"a; \"b\" $HOME"_s, u"="_s, u"a; \"b\" $HOME"_s}, 10).Tekst, u"0"_s);

    const TWynikProgramu brak = UruchomProgram(u"/brak programu"_s, {}, 10);
    EXPECT_FALSE(brak.Udany);
    EXPECT_TRUE(brak.Tekst.startsWith(u"Błąd uruchomienia:\r/brak programu\r"));
    EXPECT_FALSE(UruchomProgram(u"/brak programu"_s, {}).Udany);
}

TEST(Programy, PoCzasieIdaDalej) {
    const QTemporaryDir katalog;
    const QString slad = katalog.filePath(u"slad"_s);
    struct TOkno : TPortUzytkownika {
        void UdostepnijOkno(bool dostepne) override { Slady += dostepne ? u'+' : u'-'; }
        void PrzetworzKomunikaty() override {
            if (++IleRazy == 1) throw QVException(u"błąd okna"_s);
        }
        QString Slady;
        int IleRazy = 0;
    } okno;
    UstawPortUzytkownika(&okno);
    QElapsedTimer zegar;
    zegar.start();
    const TWynikProgramu wynik = Powloka(u"sleep 1.3; touch '"_s + slad + u"'"_s, 1, true);
    UstawPortUzytkownika(nullptr);

    EXPECT_FALSE(wynik.Udany);
    EXPECT_EQ(wynik.Tekst, u"Błąd uruchomienia:\rsh\rCzas minął (TimeOut = 1 sek.)"_s);
    EXPECT_LT(zegar.elapsed(), 1250);
    EXPECT_EQ(okno.Slady, u"-+"_s);
    EXPECT_GT(okno.IleRazy, 5);
    while (!QFile::exists(slad) && zegar.elapsed() < 10000)
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
    EXPECT_TRUE(QFile::exists(slad));
}

TEST(Programy, PytaneOdpowiadajaZTegoCoDostaly) {
    const auto zapytaj = [](const QString& skrypt, QByteArrayView wejscie = {}, int ms = 60'000) {
        return ZapytajProgram(u"sh"_s, {u"-c"_s, skrypt}, wejscie, QDeadlineTimer(ms), 5'000'000);
    };
    const QByteArray duze = QByteArray("ąb\0"_ba).repeated(1'000'000);
    EXPECT_TRUE(zapytaj(u"cat; echo błąd >&2; exit 3"_s, duze) == duze);
    EXPECT_EQ(zapytaj(u"printf ab; exec sleep 1000"_s, {}, 1000), "ab");
    EXPECT_LT(zapytaj(u"while :; do echo a; done"_s, {}, 300).size(), 5'000'000);
    EXPECT_EQ(zapytaj(u"printf ab; exec >&-; exec sleep 1000"_s), "ab");
    EXPECT_LT(zapytaj(u"yes"_s).size(), 5'100'000);

    const int uchwyt = dup(STDIN_FILENO);
    EXPECT_EQ(zapytaj(u"test -e /proc/self/fd/%1 && echo widzi cudze pliki"_s.arg(uchwyt)), "");
    close(uchwyt);
    EXPECT_TRUE(TrescBledu([] {
        ZapytajProgram(u"/brak programu"_s, {}, {}, QDeadlineTimer(300), 1);
    }).startsWith(u"Błąd uruchomienia:\r/brak programu\r"));
    EXPECT_TRUE(TrescBledu([&] { zapytaj(u"exit 127"_s); }).startsWith(u"Błąd uruchomienia:\rsh\r"));
}

// A desktop of our own notes what it is asked to open.
TEST(Programy, OtwieraneSaTylkoAdresyInternetowe) {
    const QTemporaryDir katalog;
    const QString slad = katalog.filePath(u"slad"_s);
    QFile pulpit(katalog.filePath(u"xdg-open"_s));
    ASSERT_TRUE(pulpit.open(QFile::WriteOnly));
    pulpit.write("#!/bin/sh\necho \"$#$1\" > '" + slad.toUtf8() + ".nowy'\nmv '" + slad.toUtf8() + ".nowy' '"
        + slad.toUtf8() + "'\n");
    pulpit.close();
    pulpit.setPermissions(QFile::ReadOwner | QFile::ExeOwner);
    const QByteArray sciezka = qgetenv("PATH");
    qputenv("PATH", katalog.path().toUtf8() + ':' + sciezka);

    const auto otwarty = [&] {
        QFile plik(slad);
        for (int i = 0; i < 500 && !plik.exists(); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        QByteArray tresc = plik.open(QFile::ReadOnly) ? plik.readAll().trimmed() : QByteArray();
        plik.remove();
        return tresc;
    };
    EXPECT_TRUE(OtworzAdres(u"www.przyklad.pl/a b?c=$(id)"_s));
    EXPECT_EQ(otwarty(), "1http://www.przyklad.pl/a b?c=$(id)");
    EXPECT_TRUE(OtworzAdresFmt(u"HTTPS://%s", {u"przyklad.pl"}));
    EXPECT_EQ(otwarty(), "1HTTPS://przyklad.pl");
    EXPECT_TRUE(OtworzPlik(slad + u".txt"_s));
    EXPECT_EQ(otwarty(), "1" + slad.toUtf8() + ".txt");

    for (const QString& adres : {u"httpx://a"_s, u"file:///etc/passwd"_s, u"ftp://a"_s})
        EXPECT_FALSE(OtworzAdres(adres)) << adres.toStdString();
    EXPECT_FALSE(OtworzPlik(u"--help"_s));
    qputenv("PATH", sciezka);
}
