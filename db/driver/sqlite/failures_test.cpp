// What the world does to the files: crashes, other processes, full disks, lost rights, damage.
#include "db/driver/sqlite/batch.h"
#include "db/driver/sqlite/one_computer.h"
#include "testing/db/embedded_file.h"
#include <QFile>
#include <QScopeGuard>
#include <csignal>
#include <future>
#include <sched.h>
#include <sys/fsuid.h>
#include <sys/mount.h>
#include <sys/resource.h>
#include <sys/wait.h>

namespace {

// Root may write to anything, so the files are made and used as nobody. For other users it does nothing.
struct TZwyklyUzytkownik {
    TZwyklyUzytkownik() { setfsuid(65534); }
    ~TZwyklyUzytkownik() { setfsuid(geteuid()); }
};

class AwarieSQLite : public TTestBazyWbudowanej {
protected:
    AwarieSQLite() {
        Zrob(u"create table T (id int identity, a int, b varbinary(max)); create unique index ia on T(a);"
             "insert into T (a) values (1), (2), (3); delete from T where a = 3;"
             "create table QVBlokady (id int identity, IDBlokady varchar(40))");
    }

    // No connection may be open: it would not survive the fork.
    pid_t WInnymProcesie(const std::function<void()>& praca) {
        const pid_t proces = fork();
        if (proces == 0) _exit(NumerBledu(praca) == -1 ? 0 : 1);
        return proces;
    }

    static int Zakonczenie(pid_t proces) {
        int stan = -1;
        waitpid(proces, &stan, 0);
        return stan;
    }

    void Zamaz(const QString& nazwa, qint64 od) {
        Sesja.reset();
        QFile plik(nazwa);
        ASSERT_TRUE(plik.open(QFile::ReadWrite) && plik.seek(od));
        plik.write(QByteArray(plik.size() - od, 'x'));
    }

    const QString PlikBlokad = Plik + u"-blokady"_s;
};

class AwariePraw : public TZwyklyUzytkownik, public AwarieSQLite {};

TEST_F(AwarieSQLite, ProcesZabityWSrodkuPrzebudowyNicNieZmienia) {
    Sesja.reset();
    const QString zmiana = u"alter table T add c int not null default 7"_s;
    int zabitych = 0;
    for (int instrukcji = 1;; ++instrukcji) {
        const int stan = Zakonczenie(WInnymProcesie([&] {
            TBazaSQLite baza(Plik, Plik, 0);
            const auto odlicz = [](unsigned, void* zostalo, void*, void*) {
                return --*static_cast<int*>(zostalo) > 0 ? 0 : raise(SIGKILL);
            };
            sqlite3_trace_v2(baza.Uchwyt.Baza(), SQLITE_TRACE_STMT, odlicz, &instrukcji);
            TPartiaSQLite(baza, zmiana).Wykonaj({});
        }));
        if (!WIFSIGNALED(stan)) break;
        ++zabitych;
        ASSERT_EQ(Tabela(*Polacz(), u"select *, ident_current('T') from T"_s), u"1,1,NULL,3;2,2,NULL,3");
    }
    EXPECT_GT(zabitych, 5);
    Sesja = Polacz();
    EXPECT_EQ(Blad(u"insert into T (a) values (1)"), 2627);
    EXPECT_EQ(Wynik(u"select *, ident_current('T') from T"), u"1,1,NULL,7,3;2,2,NULL,7,3");
}

TEST_F(AwarieSQLite, ProcesyNieGubiaSwoichZmian) {
    constexpr int Procesow = 3, Zmian = 20;
    Sesja.reset();
    QFile::remove(PlikBlokad);  // all of them make it anew at once
    std::vector<pid_t> procesy(Procesow);
    for (pid_t& proces : procesy)
        proces = WInnymProcesie([this] {
            Sesja = Polacz();
            for (int nr = 0; nr < Zmian; ++nr) {
                Sesja->StartTransaction(QVTILReadCommited);
                Wynik(u"select * from T");
                Sesja->Savepoint(u"T1"_s);
                Zrob(u"delete from T");
                Sesja->RollbackToSavepoint(u"T1"_s);
                Zrob(u"update T set a = a + 1 where id = 2");
                Sesja->Commit();
                Zrob(u"insert into QVBlokady values ('a')");
                if (nr % 8 == 0) Zrob(u"alter table T alter column a int");
            }
        });
    for (const pid_t proces : procesy)
        EXPECT_EQ(Zakonczenie(proces), 0);
    Sesja = Polacz();
    EXPECT_EQ(Wynik(u"select a - 2 from T where id = 2"), QString::number(Procesow * Zmian));
    EXPECT_EQ(Wynik(u"select count(*) from QVBlokady"), QString::number(Procesow * Zmian));
}

TEST_F(AwarieSQLite, PolaczenieCzekaNaTegoKtoTworzyPlikBlokad) {
    Sesja.reset();
    QFile::remove(PlikBlokad);
    TUchwytSQLite pierwszy(PlikBlokad);
    pierwszy.Wykonaj(u"BEGIN IMMEDIATE"_s);
    auto drugi = std::async(std::launch::async, [this] { return NumerBledu([this] { Polacz(); }); });
    drugi.wait_for(std::chrono::milliseconds(300));
    pierwszy.Wykonaj(u"ROLLBACK"_s);
    EXPECT_EQ(drugi.get(), -1);
}

// The same is left by a crash between the commits of the two files, and by a main file brought back from a copy.
TEST_F(AwarieSQLite, PlikBlokadZInnejChwiliDopasowujeSieDoKatalogu) {
    const QString dawny = Katalog.filePath(u"dawny"_s);
    for (const QStringView wczesniej : {u"select 1", u"drop table QVBlokady"}) {
        Zrob(wczesniej);
        Sesja.reset();
        ASSERT_TRUE(QFile::copy(PlikBlokad, dawny));
        Sesja = Polacz();
        Blad(u"create table QVBlokady (id int identity, IDBlokady varchar(40))");
        Zrob(u"create unique index i on QVBlokady(IDBlokady)");
        Sesja.reset();
        ASSERT_TRUE(QFile::remove(PlikBlokad) && QFile::rename(dawny, PlikBlokad));

        Sesja = Polacz();
        EXPECT_EQ(Blad(u"insert into QVBlokady values ('a')"), -1) << wczesniej;
        Sesja = Polacz();
        EXPECT_EQ(Blad(u"insert into QVBlokady values ('a')"), 2627) << wczesniej;
    }
}

TEST_F(AwarieSQLite, PelnyDyskNieZostawiaPolowyPracy) {
    TBazaSQLite baza(Plik, Plik, 0);
    const auto zrob = [&](const QString& sql, TParametry parametry = {}) {
        return NumerBledu([&] { TPartiaSQLite(baza, sql).Wykonaj(parametry); });
    };
    const TParametrBazy duzy = Par(ftBlob, QByteArray(100'000, 'x'));
    Zrob(u"update T set b = :0 where id = 1", {duzy});
    baza.Uchwyt.Wykonaj(u"PRAGMA main.max_page_count=1"_s);  // as many as it has
    for (const QString& sql : {u"insert into T values (9, :0)"_s, u"alter table T add c int not null default 0"_s}) {
        EXPECT_EQ(zrob(sql, {duzy}), 1105);
        baza.Transakcja.Rozpocznij(QVTILReadCommited);
        EXPECT_EQ(zrob(u"update T set a = -a where id = 2"_s), -1);
        EXPECT_EQ(zrob(sql, {duzy}), 1105);
        const bool zatwierdzona = NumerBledu([&] { baza.Transakcja.Zatwierdz(); }) == -1;
        baza.Transakcja.Wycofaj();
        EXPECT_EQ(Wynik(u"select a from T order by id"), zatwierdzona ? u"1;-2"_s : u"1;2"_s);
        Zrob(u"update T set a = id where id = 2");
    }
    EXPECT_EQ(Blad(u"select c from T"), 207);
}

TEST_F(AwarieSQLite, NieudanyZapisNaDyskNieUdajeZatwierdzenia) {
    Sesja->StartTransaction(QVTILReadCommited);
    Zrob(u"update T set b = :0", {Par(ftBlob, QByteArray(300'000, 'x'))});
    {
        rlimit limit{};
        getrlimit(RLIMIT_FSIZE, &limit);
        const auto przywroc = qScopeGuard([limit, obsluga = signal(SIGXFSZ, SIG_IGN)] {
            setrlimit(RLIMIT_FSIZE, &limit);
            signal(SIGXFSZ, obsluga);
        });
        limit.rlim_cur = 300'000;
        setrlimit(RLIMIT_FSIZE, &limit);
        EXPECT_EQ(NumerBledu([&] { Sesja->Commit(); }), 11);
    }
    EXPECT_EQ(NumerBledu([&] { Sesja->Commit(); }), 3930);
    Sesja->Rollback();
    EXPECT_EQ(Wynik(u"select count(b) from T"), u"0");
}

TEST_F(AwarieSQLite, TworzenieBazyNaPelnymDyskuNicNieZostawia) {
    Sesja.reset();
    const QDir katalog(Katalog.filePath(u"nowy"_s));
    ASSERT_TRUE(katalog.mkpath(u"."_s));
    const QString nowa = katalog.filePath(u"nowa.db"_s);
    for (const rlim_t miejsce : {0, 5000}) {
        const int stan = Zakonczenie(WInnymProcesie([&] {
            signal(SIGXFSZ, SIG_IGN);
            const rlimit limit{miejsce, miejsce};
            setrlimit(RLIMIT_FSIZE, &limit);
            UtworzBazeSQLite(nowa);
        }));
        EXPECT_EQ(WEXITSTATUS(stan), 1);
        EXPECT_EQ(katalog.entryList(QDir::Files).join(u' '), u"");
    }
    UtworzBazeSQLite(nowa);
    EXPECT_EQ(Tabela(*Polacz(nowa), u"select 1"_s), u"1");
}

TEST_F(AwarieSQLite, NaTabeleBlokadKtoraInnyProcesWlasnieZatwierdzaSieCzeka) {
    Sesja = Polacz(0);
    TUchwytSQLite inny(PlikBlokad);
    const QString suma = inny.Wartosc(u"PRAGMA user_version"_s).JakoTekst();
    inny.Wykonaj(u"ALTER TABLE QVBlokady RENAME TO X; PRAGMA user_version=0;"
                 "BEGIN IMMEDIATE; ALTER TABLE X RENAME TO QVBlokady; PRAGMA user_version="_s
        + suma);
    EXPECT_EQ(Blad(u"select * from QVBlokady"), 1222);
    inny.Wykonaj(u"COMMIT"_s);
    EXPECT_EQ(Blad(u"select * from QVBlokady"), -1);
}

// The other one commits the catalogue before each of the statements that a select takes, and the table never.
TEST_F(AwarieSQLite, TabelaBlokadJestCalaAlboJejNieMa) {
    const QString nazwij = u"UPDATE qv$tabele SET klucz='%2' WHERE klucz='%1'"_s;
    const QString ukryj = nazwij.arg(u"qvblokady"_s, u"x"_s), pokaz = nazwij.arg(u"x"_s, u"qvblokady"_s);
    TUchwytSQLite katalog(Plik), tabela(PlikBlokad);
    katalog.Wykonaj(ukryj);
    tabela.Wykonaj(u"DROP TABLE QVBlokady; PRAGMA user_version=0"_s);
    TBazaSQLite baza(Plik, Plik, 0);
    tabela.Wykonaj(u"BEGIN IMMEDIATE"_s);

    std::pair<int, std::function<void()>> przed;
    const auto odlicz = [](unsigned, void* czego, void*, void*) {
        auto& [zostalo, krok] = *static_cast<decltype(przed)*>(czego);
        if (--zostalo == 0) krok();
        return 0;
    };
    sqlite3_trace_v2(baza.Uchwyt.Baza(), SQLITE_TRACE_STMT, odlicz, &przed);
    std::set<int> bledy;
    for (int nr = 1; przed.first <= 0; ++nr) {
        katalog.Wykonaj(ukryj);
        przed = {nr, [&] { katalog.Wykonaj(pokaz); }};
        bledy.insert(NumerBledu([&] { TPartiaSQLite(baza, u"select * from QVBlokady"_s).Otworz({}); }));
    }
    EXPECT_EQ(bledy, (std::set{208, 1222}));
}

TEST_F(AwariePraw, KopieTylkoDoOdczytuMoznaCzytac) {
    Sesja.reset();
    ASSERT_TRUE(QFile::remove(PlikBlokad) && QFile::setPermissions(Plik, QFile::ReadOwner));
    Sesja = Polacz();
    EXPECT_EQ(Wynik(u"select a from T"), u"1;2");
    EXPECT_EQ(Blad(u"delete from T"), 3906);
    EXPECT_EQ(Blad(u"drop table T"), 3906);
}

TEST_F(AwarieSQLite, DyskTylkoDoOdczytuJestNazwany) {
    constexpr int BezPrawaMontowania = 77;
    Sesja.reset();
    const int stan = Zakonczenie(WInnymProcesie([&] {
        const QByteArray folder = Katalog.path().toUtf8();
        const auto montuj = [](const QByteArray& co, const QByteArray& gdzie, unsigned long jak) {
            if (mount(co.data(), gdzie.data(), nullptr, jak, nullptr) != 0) _exit(BezPrawaMontowania);
        };
        if (unshare(CLONE_NEWNS) != 0 && unshare(CLONE_NEWNS | CLONE_NEWUSER) != 0) _exit(BezPrawaMontowania);
        montuj({}, "/", MS_REC | MS_PRIVATE);
        montuj(folder, folder, MS_BIND);
        montuj({}, folder, MS_BIND | MS_REMOUNT | MS_RDONLY);
        _exit(TrescBledu([&] { Polacz(); }).endsWith(u"plik bazy jest tylko do odczytu") ? 0 : 1);
    }));
    if (WEXITSTATUS(stan) == BezPrawaMontowania) GTEST_SKIP();
    EXPECT_EQ(stan, 0);
}

// The file beside the database belongs to the user who came first.
TEST_F(AwariePraw, KtoMozeTylkoCzytacDolaczaNaSwoimKomputerze) {
    const TWylacznoscKomputera pierwszy(Plik, u"BIURO"_s);
    ASSERT_TRUE(QFile::setPermissions(Plik + u"-komputer"_s, QFile::ReadOwner));
    EXPECT_NO_THROW(TWylacznoscKomputera(Plik, u"BIURO"_s));
}

// 4060 makes callers say that there is no such database, and offer a new one.
TEST_F(AwariePraw, NiedostepnaBazaNieUchodziZaBrakujaca) {
    Sesja.reset();
    for (const auto& [co, prawa] : {std::pair(Plik, QFile::Permissions()), {PlikBlokad, QFile::Permissions()},
             {Katalog.path(), QFile::ReadOwner | QFile::ExeOwner}}) {
        const QFile::Permissions dawne = QFile::permissions(co);
        QFile::setPermissions(co, prawa);
        const QString tresc = TrescBledu([&] { Polacz(); });
        EXPECT_TRUE(tresc.contains(co)) << tresc.toStdString();
        EXPECT_NE(NumerBledu([&] { Polacz(); }), 4060) << tresc.toStdString();
        QFile::setPermissions(co, dawne);
    }
}

TEST_F(AwarieSQLite, ZapisDoUsunietegoPlikuNieUdajeSie) {
    Sesja->StartTransaction(QVTILReadCommited);
    Zrob(u"insert into T (a) values (7)");
    ASSERT_TRUE(QFile::remove(Plik));
    EXPECT_EQ(NumerBledu([&] { Sesja->Commit(); }), BladZerwanePolaczenie);
    Sesja->Rollback();
    EXPECT_EQ(NumerBledu([&] { Zrob(u"insert into T (a) values (8)"); }), BladZerwanePolaczenie);
}

TEST_F(AwarieSQLite, UszkodzenieNazywaSiePoImieniu) {
    Zrob(u"update T set b = :0", {Par(ftBlob, QByteArray(300'000, 'x'))});
    Zamaz(Plik, 400'000);
    Sesja = Polacz();
    EXPECT_EQ(Blad(u"select * from T"), 824);
    for (const QString& plik : {PlikBlokad, Plik}) {
        Zamaz(plik, 0);
        EXPECT_EQ(NumerBledu([&] { Polacz(); }), 824);
        EXPECT_TRUE(TrescBledu([&] { Polacz(); }).contains(plik));
    }
    ASSERT_TRUE(QFile::resize(Plik, 0));
    EXPECT_EQ(NumerBledu([&] { Polacz(); }), 824);
}

}  // namespace
