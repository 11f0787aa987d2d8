#include "base/crypto/cipher.h"
#include "base/model/class_kernel.h"
#include "base/serialization/documents.h"
#include "base/system/start_parameters.h"
#include "base/text/text_changes.h"
#include "db/login/client_driver.h"
#include "db/login/login_windows.h"
#include "db/login/opening.h"
#include "db/login/server_logins.h"
#include "testing/db/recording_provider.h"
#include "testing/db/stations.h"
#include <QScopeGuard>

namespace {

constexpr auto DlaInnych = QFile::ReadGroup | QFile::WriteGroup | QFile::ReadOther | QFile::WriteOther;

class Logowanie : public TTestStacji, public IOknaLogowania, public TNieliczony {
protected:
    Logowanie() {
        qputenv("XDG_CONFIG_HOME", Katalog.toUtf8());
        JadroKlas().RejestrujInterfejs(*this);
        Opcje->SetAdresBazy(u"srv:Cło"_s);
        Opcje->SetLoginBazy(u"sa"_s);
        Opcje->SetHasloBazy(u"tajne"_s);
        Polaczenie.Dostawca = &Serwer;
        Odpowiadaj(u"DATABASEPROPERTYEX"_s, u"polish_ci_as"_s);
        Odpowiadaj(u"sys.databases"_s, 1);
    }
    ~Logowanie() override {
        JadroKlas().WyrejestrujInterfejs(*this);
        WczytajParametry({});
        ZwolnijOpcjeLoguSerwera();
    }

    bool WybierzOpcjeLogow(TListaOpcjiLogow& lista, TOpcjeLogow& opcje, bool, bool bezAnulowania) override {
        Proponowane += opcje.Nazwa();
        opcje.KopiujDane(*lista[1]);
        return bezAnulowania;
    }
    std::optional<QString> ZapytajOHaslo(const QString&, const QString&) override { return u"nówe-ñå"_s; }
    void PokazKlepsydre(bool) override {}

    void Odpowiadaj(const QString& tekst, const TVariant& wartosc) {
        Serwer.Odpowiadaj(tekst, {{{{}, ftWideString}}, {TArrayOfVariant(1, wartosc)}});
    }
    QString Polacz(TTworzenieBazy tworzenie = tbNie) {
        Serwer.ZabierzZapis();
        const TWynikOtwarciaBazy wynik = OtworzBazeMS(Polaczenie, *Opcje, {.Tworzenie = tworzenie});
        EXPECT_EQ(Polaczenie.Connected(), wynik.Otwarta);
        return wynik.Otwarta ? u"otwarta"_s : wynik.Blad;
    }
    QString Zmiany() const { return Serwer.Zapis().filter(u" DATABASE \""_s).join(u'\n'); }
    void WlaczMagazyn() {
        WczytajParametry({u"-(opcjelogserwera)loginy.xml"_s});
        InicjujOpcjeLoguSerwera();
    }

    TDostawcaNagrywajacy Serwer;
    TPolaczenieBazy Polaczenie;
    QStringList Proponowane;
    const QString PlikOpcji = Katalog + u"opcje.xml"_s, Magazyn = Katalog + u"loginy.xml"_s;
};

TEST_F(Logowanie, AdresDzieliSieNaSerwerBazeIPlik) {
    const std::pair<QStringView, QStringView> przypadki[] = {
        {uR"(srv\inst:D:\Bazy\Cło.mdf)", uR"(srv\inst|Cło|D:\Bazy\Cło.mdf|)"}, {u"srv:Clo", u"srv|Clo||"},
        {u"srv:/a.b/Clo", u"srv|Clo|/a.b/Clo|"}, {u"Clo", u"|||\r- brak nazwy serwera\r- brak nazwy bazy"}};
    for (const auto& [adres, czesci] : przypadki) {
        Opcje->SetAdresBazy(adres.toString());
        QString bledy;
        Opcje->OpcjeLogowPoprawne(bledy);
        EXPECT_EQ(
            QStringList({Opcje->NazwaSerwera(), Opcje->NazwaBazy(), Opcje->NazwaPliku(), bledy}).join(u'|'), czesci);
    }
    Opcje->SetKlient(2);
    EXPECT_EQ(Opcje->OpisOpcji(), u"Clo; user = sa (2)");
    EXPECT_EQ(TrescBledu([&] { Opcje->DajProvidera(); }), u"nieobsługiwany klient: 2");
    for (const QString& zly : {u"-(MSSQLKlient)2"_s, u"-(MSSQLKlient)x"_s}) {
        WczytajParametry({zly});
        Opcje->SetAutentykacjaWin(false);
        EXPECT_EQ(Opcje->Klient(), 2);
    }
    WczytajParametry({u"-(MSSQLKlient)01"_s});
    Opcje->SetAutentykacjaWin(true);
    EXPECT_EQ(Opcje->OpisOpcji(), u"Clo (MS OLE DB)");
}

TEST_F(Logowanie, OpcjeWracajaZPlikuIZRejestruAHasloJestTamZaszyfrowane) {
    Opcje->SetKlient(kmMSOLEDB);
    Opcje->ZapiszOpcjeWPliku(PlikOpcji);
    EXPECT_TRUE(Tresc(PlikOpcji).contains(u"<OpcjeLogowZrodloMS ") && !Tresc(PlikOpcji).contains(u"tajne"));
    TOpcjeLogowMSSQL zPliku, zRejestru;
    QString blad;
    EXPECT_TRUE(zPliku.WczytajOpcjeZPliku(PlikOpcji, blad, false, {}) && zPliku.OpcjeTakieSame(*Opcje));
    Opcje->ZapiszOpcjeWRejestrze(u"Software\\Test"_s);
    zRejestru.WczytajOpcjeZRejestru(u"Software\\Test"_s);
    EXPECT_TRUE(zRejestru.OpcjeTakieSame(*Opcje));

    EXPECT_FALSE(zPliku.WczytajOpcjeZPliku(Katalog + u"brak.xml"_s, blad, false, {}));
    Opcje->SetAdresBazy(uR"(srv:D:\Bazy\Clo.mdf)"_s);
    zPliku.WyznaczOpcjeLogGdyBrak(*Opcje, u"Archiwum"_s, false);
    EXPECT_EQ(zPliku.OpisOpcji(), uR"(srv:D:\Bazy\Archiwum.mdf; user = sa (Native Client))");
}

TEST_F(Logowanie, ZKilkuOpcjiWPlikuUzytkownikWybieraAWyborJestPamietany) {
    TDaneLogowMSSQL dane;
    for (const QString& nazwa : {u"A"_s, u"B"_s}) {
        Opcje->SetNazwa(nazwa);
        dane.ListaOpcjiLogow().DodajOpcjeLogowMSSQL(Klonuj(*Opcje));
    }
    dane.ZapiszDaneLogowWPliku(PlikOpcji);
    for (int raz = 0; raz < 2; ++raz) {
        TOpcjeLogowMSSQL opcje;
        QString blad;
        EXPECT_TRUE(opcje.WczytajOpcjeZPliku(PlikOpcji, blad, true, u"Software\\Wybor"_s)) << blad.toStdString();
        EXPECT_EQ(opcje.Nazwa() + opcje.HasloBazy(), u"Btajne");
    }
    EXPECT_EQ(Proponowane.join(u'|'), u"|B");
}

TEST_F(Logowanie, SerwerIBazaSaSprawdzanePoKolei) {
    EXPECT_EQ(Polacz(), u"otwarta");
    EXPECT_EQ(Serwer.OstatnieUstawienia().SpecificOptions.value(u"LockTimeout"_s), u"10000");
    Odpowiadaj(u"schema_name"_s, u"gosc"_s);
    EXPECT_EQ(Polacz(),
        u"Błąd otwarcia bazy Cło: Niepoprawna schema \"gosc\" (wymagana \"dbo\") użytkownika \"sa\"\rw bazie danych "
        u"SQL "
        "Server:\rsrv:Cło");
    Odpowiadaj(u"DATABASEPROPERTYEX"_s, u"Latin1"_s);
    EXPECT_TRUE(Polacz().contains(u"Collation = Polish_CI_AS"));
    Opcje->SetBazaZewnetrzna(true);
    EXPECT_EQ(Polacz(), u"otwarta");
    Serwer.WersjaSerwera = u"10.50"_s;
    EXPECT_TRUE(Polacz().contains(u"SQL Server 2012 lub nowszy"));
    Serwer.Zawiedz(u"connect"_s, 18456, u"zły login"_s);
    EXPECT_EQ(Polacz(), u"Nieoczekiwany błąd otwarcia bazy (nr: 18456, baza: Cło): zły login");
}

TEST_F(Logowanie, WersjonowanieWierszyWlaczaSieTylkoBezInnychUzytkownikow) {
    Odpowiadaj(u"sys.databases"_s, 0);
    Odpowiadaj(u"sysprocesses"_s, 2);
    Polacz();
    EXPECT_EQ(Zmiany(), u"");
    Odpowiadaj(u"sysprocesses"_s, 1);
    Serwer.Zawiedz(u"READ_COMMITTED_SNAPSHOT ON"_s, 5070);  // others are there, but this login must not see them
    EXPECT_EQ(Polacz(), u"otwarta");
    EXPECT_EQ(Zmiany(), u"ALTER DATABASE \"Cło\" SET READ_COMMITTED_SNAPSHOT ON WITH NO_WAIT");
    Serwer.Zawiedz(u"ALLOW_SNAPSHOT_ISOLATION ON"_s, BladZerwanePolaczenie);
    EXPECT_EQ(Polacz(), u"otwarta");
    Serwer.Zawiedz(u"MEMORY_OPTIMIZED_ELEVATE_TO_SNAPSHOT = ON"_s, 1);
    EXPECT_EQ(Polacz(), u"otwarta");
    EXPECT_EQ(Zmiany(),
        u"ALTER DATABASE \"Cło\" SET READ_COMMITTED_SNAPSHOT ON WITH NO_WAIT\n"
        "ALTER DATABASE \"Cło\" SET ALLOW_SNAPSHOT_ISOLATION ON\n"
        "ALTER DATABASE \"Cło\" SET MEMORY_OPTIMIZED_ELEVATE_TO_SNAPSHOT = ON");
    EXPECT_TRUE(WLogu(u"Błąd ustawiania snapshot dla memory tables: "_s));
}

TEST_F(Logowanie, BrakujacaBazaPowstajeTylkoZaZgodaAJejNazwaNieZmieniaInstrukcji) {
    Opcje->SetAdresBazy(uR"(srv:D:\O'B\C"o.mdf)"_s);
    const auto bezBazy = [&](TTworzenieBazy tworzenie) {
        Serwer.Zawiedz(u"connect"_s, 4060);
        return Polacz(tworzenie);
    };
    EXPECT_EQ(bezBazy(tbNie), u"");
    EXPECT_EQ(bezBazy(tbZapytaj), u"");
    EXPECT_TRUE(Pytania.size() == 1 && Pytania[0].endsWith(u": C\"o) nie istnieje.\rCzy chcesz ją utworzyć?"));
    EXPECT_EQ(bezBazy(tbTak), u"otwarta");
    EXPECT_EQ(Zmiany().section(u'\n', 0, 1),
        uR"(CREATE DATABASE "C""o" ON PRIMARY (NAME = "C""o_dat", FILENAME = 'D:\O''B\C"o.mdf', )"
        uR"(FILEGROWTH = 5MB) LOG ON (NAME = "C""o_log", FILENAME = 'D:\O''B\C"o.ldf', FILEGROWTH = 5MB) )"
        u"COLLATE Polish_CI_AS\nALTER DATABASE \"C\"\"o\" SET RECOVERY SIMPLE");
    Opcje->SetTylkoDoOdczytu(true);
    EXPECT_EQ(bezBazy(tbTak), u"Błąd otwarcia bazy C\"o: baza nie istnieje");
}

TEST_F(Logowanie, MagazynPamietaHasloKtoreZadzialalo) {
    WlaczMagazyn();
    Opcje->SetAdresBazy(u"LocalHost\\X:Cło"_s);
    Polacz();
    EXPECT_FALSE(QFile::exists(Magazyn));

    Opcje->SetAdresBazy(u"srv:Cło"_s);
    Serwer.Zawiedz(u"connect"_s, 18456);
    EXPECT_EQ(Polacz(), u"");
    Odpowiedz = odpTak;
    Serwer.Zawiedz(u"connect"_s, 18456);
    EXPECT_EQ(Polacz(), u"otwarta");
    EXPECT_FALSE(Tresc(Magazyn).contains(u"nówe"));
    EXPECT_EQ(QFile::permissions(Magazyn) & DlaInnych, QFile::Permissions());

    QFile::setPermissions(Magazyn, QFile::permissions(Magazyn) | DlaInnych);  // as an older program has left it
    WlaczMagazyn();
    Opcje->SetHasloBazy({});
    Polacz();
    EXPECT_EQ(Polaczenie.Ustawienia.Password, u"nówe-ñå");
    EXPECT_EQ(QFile::permissions(Magazyn) & DlaInnych, QFile::Permissions());
}

TEST_F(Logowanie, MagazynInnegoUzytkownikaZostajeNietkniety) {
    WlaczMagazyn();
    Polacz();
    const QString tresc = Tresc(Magazyn);
    constexpr uid_t Inny = 12345;
    if (chown(Magazyn.toUtf8().data(), Inny, gid_t(-1)) != 0) GTEST_SKIP() << "only root can give a file away";
    WlaczMagazyn();
    Opcje->SetHasloBazy(u"inne"_s);
    EXPECT_EQ(Polacz(), u"otwarta");
    EXPECT_EQ(Polaczenie.Ustawienia.Password, u"inne");
    EXPECT_TRUE(Tresc(Magazyn) == tresc && QFileInfo(Magazyn).ownerId() == Inny);
}

TEST_F(Logowanie, MagazynCzytaStaryKluczIUsuwaSerweryLokalneNiePsujacHasel) {
    TDaneLogSerw dawny;
    for (const QString& adres : {u"127.0.0.1"_s, u"srv"_s})
        dawny.ListaOpcjiLogSerw().Dodaj().WpiszDane({u"TypBazy", u"AdresSerwera", u"LoginSerwera", u"HasloSerwera"},
            {1, adres, u"sa", SzyfrujTekstAnsi("stare", ObnizKodyZnakow(adres).toLatin1())});
    ZapiszWPlikuXML(dawny, Magazyn);
    for (int start = 0; start < 2; ++start) {
        WlaczMagazyn();
        EXPECT_TRUE(UzupelnijHasloZSerwera(*Opcje, tbsMSSQL));
        EXPECT_EQ(Opcje->HasloBazy(), u"stare");
        EXPECT_FALSE(Tresc(Magazyn).contains(u"127.0.0.1") || Tresc(Magazyn).contains(u"stare"));
    }
}

TEST_F(Logowanie, BrakSterownikaKonczySieOdmowaAZInstalatoremPolaczeniem) {
    const auto bezSterownika = [&] {
        Serwer.Zawiedz(u"connect"_s, 0, u"Required provider is not installed"_s);
        return Polacz();
    };
    EXPECT_TRUE(bezSterownika().startsWith(u"Nie znaleziono Microsoft SQL Server Native Client,\r"));
    Odpowiedz = odpTak;
    Opcje->SetKlient(kmMSOLEDB);
    EXPECT_TRUE(bezSterownika().startsWith(u"Nie udało się pobrać sterownika Microsoft OLE DB.\r"));

    struct TInstalator : IDriverInstaller, TNieliczony {
        QString Pobierz(const QString&, const QString&, const QString&) override { return {}; }
        QString Uruchom(const QString& polecenie) override {
            Zapisz(polecenie.section(u'"', 3, 3), Dziennik);
            return {};
        }
        QByteArray Dziennik = "Installation FAILED";
    } instalator;
    JadroKlas().RejestrujInterfejs(instalator);
    const auto wyrejestruj = qScopeGuard([&] { JadroKlas().WyrejestrujInterfejs(instalator); });
    EXPECT_TRUE(bezSterownika().startsWith(u"Nie udało się zainstalować sterownika"));
    instalator.Dziennik = "ok";
    EXPECT_EQ(bezSterownika(), u"otwarta");
}

}  // namespace
