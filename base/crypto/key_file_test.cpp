#include "base/crypto/key_file.h"
#include "testing/printing.h"
#include <QDir>
#include <QFile>
#include <QTemporaryDir>
#include <unistd.h>

namespace {

class PlikKluczy : public testing::Test {
protected:
    PlikKluczy() { UstawPlikKluczy(Plik); }

    static void Zapisz(const QString& nazwa, const QByteArray& tresc) {
        QFile plik(nazwa);
        ASSERT_TRUE(plik.open(QFile::WriteOnly));
        plik.write(tresc);
        plik.setPermissions(QFile::ReadOwner | QFile::WriteOwner);
    }

    static QByteArray Tresc(const QString& nazwa) {
        QFile plik(nazwa);
        EXPECT_TRUE(plik.open(QFile::ReadOnly));
        return plik.readAll();
    }

    QString BladOdczytu() {
        UstawPlikKluczy(Plik);  // forgets what has been read
        return TrescBledu([] { DajKluczInstalacji(u"nowy"_s); });
    }

    QTemporaryDir Katalog;
    QString Plik = Katalog.filePath(u"w nowym katalogu/klucze"_s);
};

}  // namespace

TEST_F(PlikKluczy, KluczPowstajeRazITylkoDlaWlasciciela) {
    const QByteArray klucz = DajKluczInstalacji(u"a"_s);
    EXPECT_EQ(klucz.size(), 30);
    EXPECT_NE(DajKluczInstalacji(u"b"_s), klucz);
    EXPECT_EQ(QFile::permissions(Plik) & ~(QFile::ReadUser | QFile::WriteUser), QFile::ReadOwner | QFile::WriteOwner);
    EXPECT_EQ(QDir(QFileInfo(Plik).path()).entryList(QDir::Files).size(), 1);

    UstawPlikKluczy(Plik);
    EXPECT_EQ(DajKluczInstalacji(u"a"_s), klucz);
}

TEST_F(PlikKluczy, SzablonDajeZnaneWartosci) {
    const QString szablon = Katalog.filePath(u"szablon"_s);
    Zapisz(szablon, "# komentarz\n\nznany=a=%&9 \ninny=x\n");
    UstawPlikKluczy(Plik, szablon);
    EXPECT_EQ(DajKluczInstalacji(u"znany"_s), "a=%&9 ");
    EXPECT_EQ(DajKluczInstalacji(u"nieznany"_s).size(), 30);
    EXPECT_FALSE(Tresc(Plik).contains("inny"));

    Zapisz(szablon, "znany=zmieniony\n");
    UstawPlikKluczy(Plik, szablon);
    EXPECT_EQ(DajKluczInstalacji(u"znany"_s), "a=%&9 ");
}

TEST_F(PlikKluczy, ObcyPlikJestOdrzucany) {
    DajKluczInstalacji(u"a"_s);
    QFile::setPermissions(Plik, QFile::ReadOwner | QFile::WriteOwner | QFile::ReadGroup);
    EXPECT_TRUE(BladOdczytu().contains(u"0600"));

    QFile::setPermissions(Plik, QFile::ReadOwner | QFile::WriteOwner);
    if (chown(QFile::encodeName(Plik).data(), 1, 1) != 0) GTEST_SKIP() << "only root can give a file away";
    EXPECT_TRUE(BladOdczytu().contains(u"innego użytkownika"));
}

TEST_F(PlikKluczy, UszkodzonyPlikZostajeJakByl) {
    DajKluczInstalacji(u"a"_s);
    for (const char* tresc : {"a=tajne1\nb tajne2\n", "a=\n", "=tajne3\n"}) {
        Zapisz(Plik, tresc);
        EXPECT_TRUE(BladOdczytu().startsWith(u"Błędny wiersz")) << tresc;
        EXPECT_FALSE(BladOdczytu().contains(u"tajne"));
        EXPECT_EQ(Tresc(Plik), tresc);
    }
}
