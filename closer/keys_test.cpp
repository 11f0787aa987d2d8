#include "base/crypto/key_file.h"
#include "closer/start_up.h"
#include "testing/printing.h"
#include <QTemporaryDir>

static QByteArray KluczNowejInstalacji(const QString& nazwa) {
    const QTemporaryDir katalog;
    qputenv("XDG_CONFIG_HOME", katalog.path().toUtf8());
    qputenv("XDG_DATA_HOME", katalog.path().toUtf8());
    ProgramZastepujeHosta = true;
    EXPECT_TRUE(StartProgramu().Uruchom());
    QByteArray klucz = DajKluczInstalacji(nazwa);
    StartProgramu().Zakoncz();
    return klucz;
}

TEST(Klucze, WspolneSaTylkoTeKtorymiSzyfrujeSieOpcjeLogowania) {
    for (const QString& nazwa : {u"OpcjeLogow"_s, u"OpcjeLogowMSSQL"_s})
        EXPECT_TRUE(KluczNowejInstalacji(nazwa) == KluczNowejInstalacji(nazwa)) << QStringView(nazwa);
    EXPECT_FALSE(KluczNowejInstalacji(u"KontekstProgramu"_s) == KluczNowejInstalacji(u"KontekstProgramu"_s));
}
