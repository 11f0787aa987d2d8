/*
 * Downloads from a test web server and checks both the answer of the download function and the
 * file left on the disk. The fixture puts a target with the text "stary" in place; a successful
 * download leaves "nowy" there and a failed one leaves "stary". The fixture also plays the
 * progress window: its overrides record the title and the percentage, and decide whether the
 * download is broken off. An empty answer from PobierzZInternetu means success.
 */
#include "base/system/start_parameters.h"
#include "customs/messages/internet/download.h"
#include "services/work_mode.h"
#include "testing/web_server.h"
#include <QDir>

namespace {

// The value "*" in no_proxy turns off a proxy set in the environment, so the requests go straight
// to the test server. The target gets its own subfolder because Cel counts the files in it.
struct Pobieranie : TTestWatkow {
    Pobieranie() {
        qputenv("no_proxy", "*");
        QDir(Katalog).mkdir(u"cel"_s);
        Zapisz(Plik, "stary");
    }
    ~Pobieranie() override { InicjujTrybPracy(); }

    void PokazPostep(const QString& tytul) override { Postep.Dodaj(tytul); }
    void ZmienProcentPostepu(int procent) override { Procent = procent; }
    // The percentages are compared for equality, so a break happens only if exactly that value is
    // reported. The starting values -1 and -2 differ, which keeps breaking off switched off until
    // a test sets PrzerwijPrzy.
    bool PrzerwanoPostep() override { return Procent == PrzerwijPrzy; }

    // The text of the target, when nothing else lies beside it.
    QString Cel() const {
        // Hidden files count too. A leftover partial file, or no file at all, gives "?", which
        // equals neither "stary" nor "nowy".
        return QDir(Katalog + u"cel"_s).entryList(QDir::Files | QDir::Hidden).size() == 1 ? Tresc(Plik) : u"?"_s;
    }
    static QString Blad(const QString& kody) { return u"błąd pobierania URLDownloadToCacheFile: "_s + kody; }

    TSerwerWWW Serwer;
    const QString Plik = Katalog + u"cel/plik"_s;
    // Starts as "?" so that a test can tell an emptied result from one that was not touched.
    QString Wynik = u"?"_s;
    TZapiski Postep;
    int Procent = -1, PrzerwijPrzy = -2;
};

}  // namespace

TEST_F(Pobieranie, TylkoCalyPlikZastepujePoprzedni) {
    // Pairs of the path on the server and the expected answer. An empty second value also decides
    // that the target must read "nowy".
    const std::pair<QString, QString> przypadki[] = {{u"/plik"_s, {}}, {u"/bez-dlugosci"_s, {}}, {u"/dalej"_s, {}},
        {u"/brak"_s, Blad(u"22"_s)}, {u"/donikad"_s, Blad(u"22"_s)}, {u"/urwany"_s, Blad(u"18"_s)},
        {u"/na-dysk"_s, Blad(u"1"_s)}};
    for (const auto& [sciezka, blad] : przypadki) {
        // The old text is put back for each case. Without this "/brak" would find the "nowy" left
        // by "/dalej", and the check for "stary" would fail.
        Zapisz(Plik, "stary");
        EXPECT_EQ(PobierzZInternetu(Serwer.Adres(sciezka), Plik), blad) << QStringView(sciezka);
        EXPECT_EQ(Cel(), blad.isEmpty() ? u"nowy"_s : u"stary"_s) << QStringView(sciezka);
    }
    EXPECT_EQ(PobierzZInternetu(u"file:///etc/passwd"_s, Plik), Blad(u"1"_s));
}

TEST_F(Pobieranie, NieudanyZapisToPorazkaBezTajemnicAdresu) {
    // The fixture makes only the folder "cel", so a target inside "brak" cannot be written
    // although the server has the file.
    const QString plik = Katalog + u"brak/plik"_s;
    // The address carries a user name, a password and a token. The expected text names only the
    // last part of the path, "plik", and the target.
    EXPECT_FALSE(PobierzZInternetuZOknem(u"http://jan:haslo@"_s + Serwer.Host + u"/plik?token=1"_s, plik, Wynik));
    EXPECT_EQ(Wynik, u"błąd kopiowania pliku plik z cache do "_s + plik);
}

TEST_F(Pobieranie, SerwerAlternatywny) {
    TSerwerWWW drugi;
    TSerweryPobierania serwery{Serwer.Host, drugi.Host, false, {}};
    // The codes stand in the order of the attempts: 18 from the main server, then 22 from the
    // other one. With NajpierwAlternatywny the same path gives "22, 18".
    EXPECT_EQ(PobierzZInternetu(Serwer.Adres(u"/urwany"_s), Plik, {}, serwery), Blad(u"18, 22"_s));
    EXPECT_EQ(PobierzZInternetu(Serwer.Adres(u"/zapas"_s), Plik, {}, serwery), QString());
    EXPECT_EQ(Cel(), u"nowy"_s);
    serwery.NajpierwAlternatywny = true;
    EXPECT_EQ(PobierzZInternetu(Serwer.Adres(u"/urwany"_s), Plik, {}, serwery), Blad(u"22, 18"_s));
    EXPECT_EQ(PobierzZInternetu(Serwer.Adres(u"/zapas"_s), Plik, {}, serwery), QString());
    // Four downloads, but three requests here: the last "/zapas" was served by the alternative
    // server, which was asked first, so the main one was not needed.
    EXPECT_EQ(Serwer.Zapytania.Tekst(), u"/urwany /zapas /urwany"_s);
}

TEST_F(Pobieranie, CertyfikatMusiBycZaufanyINalezecDoSerwera) {
    const TCertyfikat dobry("127.0.0.1"), cudzy("inny.example");
    const TSerwerWWW prawdziwy(&dobry), podstawiony(&cudzy);
    const auto pobierz = [&](const TSerwerWWW& serwer, const QString& plikCA) {
        return PobierzZInternetu(serwer.Adres(u"/plik"_s), Plik, {}, {{}, {}, false, plikCA});
    };
    // Two different reasons give the same code: here the server's certificate is not the trusted
    // one, and in the next line it is trusted but issued for "inny.example" instead of 127.0.0.1.
    EXPECT_EQ(pobierz(prawdziwy, cudzy.Plik()), Blad(u"60"_s));
    EXPECT_EQ(pobierz(podstawiony, cudzy.Plik()), Blad(u"60"_s));
    // Without a file of trusted certificates only the failure is checked, not its code.
    EXPECT_NE(pobierz(prawdziwy, {}), QString());
    EXPECT_EQ(Cel(), u"stary"_s);
    EXPECT_EQ(pobierz(prawdziwy, dobry.Plik()), QString());
    EXPECT_EQ(Cel(), u"nowy"_s);
}

TEST_F(Pobieranie, PrzelacznikiTLSNieSchodzaPonizejBezpiecznejWersji) {
    const TCertyfikat certyfikat("127.0.0.1");
    const TSerwerWWW serwer(&certyfikat);
    // Each row holds the start parameters, the version they select and the version the server must
    // see. In the second row the selection is 1.0, yet the connection uses 1.2.
    const std::tuple<QStringList, TWersjaTLS, int> przypadki[] = {{{u"-TLS_1_2"_s}, wtTLS_1_2, TLS1_2_VERSION},
        {{u"-TLS_1_2"_s, u"/tls_1_0"_s}, wtTLS_1_0, TLS1_2_VERSION}, {{}, wtNajnowsza, TLS1_3_VERSION}};
    for (const auto& [parametry, wybrana, uzyta] : przypadki) {
        WczytajParametry(parametry);
        EXPECT_EQ(WybranaWersjaTLS(), wybrana);
        EXPECT_EQ(PobierzZInternetu(serwer.Adres(u"/plik"_s), Plik, {}, {{}, {}, false, certyfikat.Plik()}), QString());
        EXPECT_EQ(serwer.WersjaTLS, uzyta) << wybrana;
    }
}

TEST_F(Pobieranie, UzytkownikWidziPostepGdyZnanaJestDlugosc) {
    EXPECT_TRUE(PobierzZInternetuZOknem(Serwer.Adres(u"/bez-dlugosci"_s), Plik, Wynik));
    // Without a known length no percentage is reported, so the starting -1 remains.
    EXPECT_EQ(Procent, -1);
    EXPECT_TRUE(PobierzZInternetuZOknem(Serwer.Adres(u"/plik"_s), Plik, Wynik, u"Kursy"_s));
    EXPECT_EQ(Procent, 100);
    // Wynik began as "?", so the joined text can match only if the call has overwritten it.
    EXPECT_EQ(Wynik + Postep.Tekst(), u"Trwa pobieranie danych z Internetu... Kursy"_s);
}

TEST_F(Pobieranie, PrzerwaneZostawiaPoprzedniPlik) {
    PrzerwijPrzy = 50;
    EXPECT_FALSE(PobierzZInternetuZOknem(Serwer.Adres(u"/stoi"_s), Plik, Wynik));
    EXPECT_EQ(Wynik, u"przerwano pobieranie"_s);
    // The window's function may return before the download thread has finished. The threads are
    // ended first, because Cel also counts a file that a thread has not yet removed.
    ZakonczWatki();
    EXPECT_EQ(Cel(), u"stary"_s);

    // Agrees to go on until the last report, when the data has already arrived. Even a refusal
    // that late must leave the old target.
    const auto naKoncu = [](qint64, qint64, bool koniecDanych) { return !koniecDanych; };
    EXPECT_EQ(PobierzZInternetu(Serwer.Adres(u"/plik"_s), Plik, naKoncu), u"przerwano pobieranie"_s);
    EXPECT_EQ(Cel(), u"stary"_s);
}

TEST_F(Pobieranie, WatekZglaszaKoniecNaWatkuGlownym) {
    for (const QString& sciezka : {u"/plik"_s, u"/brak"_s}) {
        const auto raport = [&](qint64 postep, qint64 maksimum, const QString& tekst) {
            EXPECT_TRUE(JestWatekGlowny());
            // In the final report maksimum carries the outcome: 0 after success, -1 after a
            // failure, with the error in tekst.
            if (postep == TPobieraczZInternetu::Koniec) Postep.Dodaj(QString::number(maksimum) + tekst);
        };
        // The lambda refers to variables of this test, so the thread is waited for before they go
        // out of scope.
        TPobieraczZInternetu(Serwer.Adres(sciezka), raport, Plik).WaitFor();
    }
    EXPECT_EQ(Postep.Tekst(), u"0 -1"_s + Blad(u"22"_s));
}

TEST_F(Pobieranie, Offline) {
    EXPECT_FALSE(SprawdzTrybOffline(true));
    UstawTrybOffline(true);
    EXPECT_FALSE(PobierzZInternetuZOknem(Serwer.Adres(u"/plik"_s), Plik, Wynik));
    EXPECT_EQ(PobierzZInternetu(Serwer.Adres(u"/plik"_s), Plik), u"włączony tryb offline"_s);
    // The sum is empty only if each part is: no error text, no progress title and no request to
    // the server.
    EXPECT_EQ(Wynik + Postep.Tekst() + Serwer.Zapytania.Tekst(), QString());
    EXPECT_TRUE(SprawdzTrybOffline(false) && SprawdzTrybOffline(true));
    EXPECT_EQ(Pokazane.Tekst(), u"Funkcja niedostępna w trybie offline."_s);
}
