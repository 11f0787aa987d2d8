#include "base/core/user_port.h"
#include "base/system/folders.h"
#include "testing/printing.h"
#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <sched.h>
#include <sys/mount.h>
#include <sys/stat.h>
#include <unistd.h>

namespace {

struct Foldery : testing::Test {
    Foldery() {
        qputenv("TMPDIR", Katalog.path().toUtf8());
        UstawKatalogDanych(Katalog.path() + u'/');
    }
    ~Foldery() override { qunsetenv("TMPDIR"); }

    QTemporaryDir Katalog;
};

}  // namespace

TEST_F(Foldery, TymczasoweSaTylkoDlaWlasciciela) {
    const QString firmy = DajKatalogTymczasowyFirmy();
    EXPECT_TRUE(firmy.startsWith(Katalog.path() + u"/VelmorSoftware-"_s));
    const auto dlaInnych =
        QFile::ReadGroup | QFile::WriteGroup | QFile::ExeGroup | QFile::ReadOther | QFile::WriteOther;
    QFile::setPermissions(firmy, QFile::permissions(firmy) | dlaInnych);

    for (const QString& katalog :
        {DajKatalogTymczasowyFirmy(), DajKatalogTymczasowyProcesu(), DajPodkatalogDanych(u"Eksport"_s, true)}) {
        EXPECT_TRUE(katalog.startsWith(firmy) && katalog.endsWith(u'/')) << katalog.toStdString();
        EXPECT_EQ(QFile::permissions(katalog) & dlaInnych, QFile::Permissions()) << katalog.toStdString();
    }
    const QString plik = DajPlikTymczasowy(u".pdf"_s, u"SAD"_s);
    EXPECT_EQ(plik, firmy + u"PlikiTymczasowe/SAD.pdf"_s);
    EXPECT_TRUE(QFile(plik).open(QFile::NewOnly));
}

// Somebody else was first to use the name in the folder that all share.
TEST_F(Foldery, CudzyFolderTymczasowyJestOdrzucany) {
    const QString firmy = DajKatalogTymczasowyFirmy();
    ASSERT_TRUE(QDir().rmdir(firmy));
    const QTemporaryDir cel;
    ASSERT_TRUE(QFile::link(cel.path(), firmy.chopped(1)));
    EXPECT_EQ(DajKatalogTymczasowyFirmy(), QString());
    EXPECT_EQ(DajKatalogTymczasowyProcesu(), QString());

    ASSERT_TRUE(QFile::remove(firmy.chopped(1)));
    ASSERT_FALSE(DajKatalogTymczasowyFirmy().isEmpty());
    if (chown(QFile::encodeName(firmy).data(), 1, 1) != 0) GTEST_SKIP() << "only root can give a folder away";
    EXPECT_EQ(DajKatalogTymczasowyFirmy(), QString());
}

TEST_F(Foldery, ZapisywalnyFolderZostajePusty) {
    const QTemporaryDir pusty;
    EXPECT_TRUE(CzyKatalogZapisywalny(pusty.path() + u'/'));
    EXPECT_TRUE(QDir(pusty.path()).isEmpty());
    EXPECT_FALSE(CzyKatalogZapisywalny(pusty.path() + u"/brak/"_s));
    EXPECT_FALSE(CzyKatalogZapisywalny(QString()));
    EXPECT_GT(WolneMiejsceNaDysku(pusty.path()), 0);
}

// A share that is mounted on demand covers a disk of another kind in the same folder.
TEST_F(Foldery, RodzajDyskuJestTymNaKtorymStoiPlik) {
    constexpr int BezPrawaMontowania = 77;
    const auto program = [folder = Katalog.path().toUtf8()] {
        if (unshare(CLONE_NEWNS) != 0 && unshare(CLONE_NEWNS | CLONE_NEWUSER) != 0) exit(BezPrawaMontowania);
        mount(nullptr, "/", nullptr, MS_REC | MS_PRIVATE, nullptr);
        for (const char* rodzaj : {"tmpfs", "ramfs"})
            if (mount(rodzaj, folder.data(), rodzaj, 0, nullptr) != 0) exit(BezPrawaMontowania);
        exit(RodzajDysku(QString::fromUtf8(folder)) == "ramfs" ? 0 : 1);
    };
    int wynik = -1;
    const auto dobry = [&](int stan) { return (wynik = WEXITSTATUS(stan)) == 0 || wynik == BezPrawaMontowania; };
    EXPECT_EXIT(program(), dobry, "");
    if (wynik == BezPrawaMontowania) GTEST_SKIP();
}

TEST_F(Foldery, UsuwanieNieWychodziPozaFolder) {
    const QString zbedny = Katalog.filePath(u"zbędny"_s);
    const QTemporaryDir obcy;
    QFile(obcy.filePath(u"ważny"_s)).open(QFile::WriteOnly);
    ASSERT_TRUE(UtworzKatalog(zbedny + u"/a/b"_s));
    ASSERT_TRUE(QFile::link(obcy.path(), zbedny + u"/a/dowiązanie"_s));

    struct TOkno : TPortUzytkownika {
        void PokazPostep(const QString& tytul) override { Slady += tytul; }
        void UkryjPostep() override { Slady += u" koniec"_s; }
        QString Slady;
    } okno;
    UstawPortUzytkownika(&okno);
    EXPECT_TRUE(UsunKatalog(zbedny, false, false));
    UstawPortUzytkownika(nullptr);
    EXPECT_EQ(okno.Slady, u"Trwa usuwanie zbędnych katalogów ... koniec"_s);
    EXPECT_FALSE(QDir(zbedny).exists());
    EXPECT_TRUE(QFile::exists(obcy.filePath(u"ważny"_s)));

    EXPECT_FALSE(UsunKatalog(zbedny));
    EXPECT_FALSE(UsunKatalog(QString()));
}
