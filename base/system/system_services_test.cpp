#include "base/core/user_port.h"
#include "base/system/folders.h"
#include "base/system/process.h"
#include "base/system/settings_store.h"
#include "base/system/start_parameters.h"
#include "base/system/system_info.h"
#include "base/system/system_services.h"
#include "base/system/version_info.h"
#include "testing/printing.h"
#include <QDir>
#include <QFile>
#include <QStringList>
#include <QTemporaryDir>
#include <sched.h>
#include <unistd.h>

namespace {

class UslugiSystemowe : public testing::Test, TPortUzytkownika {
protected:
    UslugiSystemowe() {
        qputenv("XDG_CONFIG_HOME", Katalog.filePath(u"ustawienia"_s).toUtf8());
        qputenv("XDG_DATA_HOME", Katalog.filePath(u"dane"_s).toUtf8());
        QFile(Plik).open(QFile::WriteOnly);
        UstawPortUzytkownika(this);
    }
    ~UslugiSystemowe() override {
        UstawPortUzytkownika(nullptr);
        UstawPlikRaportow({});
        WczytajParametry({});
        qunsetenv("XDG_CONFIG_HOME");
        qunsetenv("XDG_DATA_HOME");
    }
    void PokazKomunikat(const QString& tytul, const QString& tekst, TRodzajKomunikatu) override {
        Komunikat = tytul + u": "_s + tekst;
        fputs(qUtf8Printable(tekst), stderr);  // for the processes that end
    }

    QString UstalonyKatalog(const QStringList& parametry) {
        Komunikat.clear();
        WczytajParametry(parametry);
        UstalKatalogDanych();
        return DajKatalogDanych();
    }

    QTemporaryDir Katalog;
    QString Plik = Katalog.filePath(u"plik"_s);  // below a file no folder can be made
    QString Domyslny = Katalog.filePath(u"dane/VelmorSoftware/"_s);
    QString Komunikat;
};

}  // namespace

TEST_F(UslugiSystemowe, KatalogDanychZParametruAlboZUstawien) {
    const QString podany = Katalog.filePath(u"podany"_s);
    EXPECT_EQ(UstalonyKatalog({u"-(KatalogDanych) "_s + podany + u' '}), podany + u'/');
    EXPECT_TRUE(QDir(podany).exists());
    EXPECT_EQ(UstalonyKatalog({}), Domyslny);

    const QString klucz = u"Software\\VelmorSoftware\\"_s + DajNazweProgramu();
    const auto zapisz = [&](TKorzenRejestru korzen, const QString& nazwa, const QString& data) {
        TRegDefaults rejestr(korzen, klucz);
        rejestr.WriteString(u"Katalog danych", Katalog.filePath(nazwa));
        rejestr.WriteString(u"Data zapisu", data);
    };
    zapisz(krKomputer, u"komputera"_s, u"2405171200"_s);
    EXPECT_EQ(UstalonyKatalog({}), Katalog.filePath(u"komputera/"_s));
    zapisz(krUzytkownik, u"użytkownika"_s, u"2405171159"_s);
    EXPECT_EQ(UstalonyKatalog({}), Katalog.filePath(u"komputera/"_s));
    zapisz(krUzytkownik, u"użytkownika"_s, u"2405171200"_s);
    EXPECT_EQ(UstalonyKatalog({}), Katalog.filePath(u"użytkownika/"_s));
    EXPECT_EQ(Komunikat, QString());
}

TEST_F(UslugiSystemowe, NiedostepnyKatalogDanychJestZastepowany) {
    EXPECT_EQ(UstalonyKatalog({u"-(KatalogDanych)"_s + Plik + u"/x"_s}), Domyslny);
    EXPECT_EQ(Komunikat,
        u"Błąd: Błąd tworzenia katalogu danych: "_s + Plik + u"/x/\rZmieniono katalog danych na katalog: "_s
            + Domyslny);
    const TRegDefaults rejestr(krUzytkownik, u"Software\\VelmorSoftware\\"_s + DajNazweProgramu());
    EXPECT_EQ(rejestr.ReadString(u"Katalog danych"), Domyslny);
    EXPECT_EQ(rejestr.ReadString(u"Data zapisu").size(), 10);
}

TEST_F(UslugiSystemowe, BezKataloguProgramSieKonczy) {
    testing::FLAGS_gtest_death_test_style = "threadsafe";
    EXPECT_EXIT(UstalonyKatalog({u"-(Service)x"_s}), testing::ExitedWithCode(102), "");
    EXPECT_EXIT(UstalonyKatalog({u"-(Service)x"_s, u"-(KatalogDanych)"_s + Plik}), testing::ExitedWithCode(101), "");
}

TEST_F(UslugiSystemowe, Inicjowanie) {
    InicjujUslugiSystemowe(u"ProductName=ZorvanMS\nFileVersion=5.0.0.0"_s);
    EXPECT_EQ(DajKatalogDanych(), Domyslny);
    EXPECT_EQ(DajWersjeModulu(), 500);
    EXPECT_EQ(DajNazwePlikuIni(), DajKatalogProgramu() + u"ZorvanMS.ini"_s);
    EXPECT_FALSE(JestBibliotekaWHoscie());
    UstawInfoWersjiModulu({});
}

TEST(InfoSystemu, KomputerZachowujeNazweGdyDostajeInna) {
    const auto program = [] {
        const QString nazwa = DajNazweKomputera();
        if (unshare(CLONE_NEWUTS) == 0 || unshare(CLONE_NEWUTS | CLONE_NEWUSER) == 0) sethostname("inna", 4);
        exit(DajNazweKomputera() == nazwa ? 0 : 1);
    };
    EXPECT_EXIT(program(), testing::ExitedWithCode(0), "");
}

TEST(InfoSystemu, OpisujeTenProces) {
    EXPECT_FALSE(DajNazweKomputera().isEmpty());
    EXPECT_GE(DajLiczbeProcesorow(), 1);
    EXPECT_GT(DajZajetaPamiec(), 1 << 20);
    const QStringList czesci = DajAdresIP().split(u'.');
    EXPECT_TRUE(czesci.size() == 4 || czesci == QStringList(QString())) << DajAdresIP().toStdString();
}
