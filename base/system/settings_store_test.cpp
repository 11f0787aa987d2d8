#include "base/core/format_settings.h"
#include "base/system/folders.h"
#include "base/system/settings_store.h"
#include "testing/printing.h"
#include <QFile>
#include <QTemporaryDir>

namespace {

struct Rejestr : testing::Test {
    Rejestr() { qputenv("XDG_CONFIG_HOME", Katalog.path().toUtf8()); }
    ~Rejestr() override { qunsetenv("XDG_CONFIG_HOME"); }

    const QStringView Klucz = u"Software\\VelmorSoftware\\Próba";
    QTemporaryDir Katalog;
};

}  // namespace

TEST_F(Rejestr, WartosciZostajaPodKluczem) {
    {
        TRegDefaults rejestr(krUzytkownik, Klucz);
        rejestr.WriteString(u"Katalog danych", u"C:\\Żółć\\\r\n\"x\""_s);
        rejestr.WriteInteger(u"Okno", -3);
        rejestr.WriteString(u"", u"domyślna"_s);
    }
    const TRegDefaults rejestr(krUzytkownik, Klucz);
    EXPECT_EQ(rejestr.ReadString(u"Katalog danych"), u"C:\\Żółć\\\r\n\"x\""_s);
    EXPECT_EQ(rejestr.ReadInteger(u"Okno"), -3);
    EXPECT_TRUE(rejestr.ReadBool(u"Okno"));
    EXPECT_EQ(rejestr.ReadString(u""), u"domyślna"_s);

    EXPECT_EQ(QFile::permissions(DajKatalogKonfiguracji() + u"user.ini"_s) & (QFile::ReadGroup | QFile::ReadOther),
        QFile::Permissions());

    EXPECT_EQ(rejestr.ReadString(u"brak", u"x"_s), u"x"_s);
    EXPECT_EQ(rejestr.ReadInteger(u"Katalog danych", 7), 7);
    EXPECT_EQ(WczytajTekstZRejestru(u"Okno", Klucz, krKomputer), QString());
    EXPECT_EQ(WczytajTekstZRejestru(u"Okno", u"Software\\VelmorSoftware"), QString());
}

TEST_F(Rejestr, ZapisWarunkowy) {
    TRegDefaults rejestr(krUzytkownik, Klucz);
    const std::pair<QString, int> przypadki[] = {{u"4"_s, 5}, {u"6"_s, 6}, {u"x"_s, 5}, {u""_s, 5}};
    for (const auto& [stara, nowa] : przypadki) {
        rejestr.WriteString(u"Liczba", stara);
        rejestr.WriteStrMin(u"Liczba", 5);
        EXPECT_EQ(rejestr.ReadInteger(u"Liczba"), nowa) << stara.toStdString();
    }
    rejestr.WriteIfNone(u"Liczba", u"9"_s);
    rejestr.WriteIfNone(u"Nowa", u"9"_s);
    EXPECT_EQ(rejestr.ReadInteger(u"Liczba"), 5);
    EXPECT_EQ(rejestr.ReadInteger(u"Nowa"), 9);
}

TEST_F(Rejestr, NieudanyZapisJestZglaszany) {
    TStringList teksty;
    teksty.SetText(u"a=1\nb=x=y"_s);
    EXPECT_TRUE(ZapiszTekstyWRejestrze(teksty, Klucz));
    EXPECT_EQ(WczytajTekstZRejestru(u"b", Klucz), u"x=y"_s);

    const QString plik = Katalog.filePath(u"plik"_s);
    QFile(plik).open(QFile::WriteOnly);
    qputenv("XDG_CONFIG_HOME", plik.toUtf8());  // no folder can stand below a file
    EXPECT_FALSE(ZapiszTekstyWRejestrze(teksty, Klucz));
}

TEST(MemoRegistry, CzytaIZapisujeWiersze) {
    const TRef<IMemoRegistry> rejestr = Utworz<TMemoRegistry>(u"Tekst=a=b\r\nLiczba=x\r\nTak=1\r\nNie=2\r\nPusty="_s);
    EXPECT_EQ(rejestr->ReadString(u"Tekst"), u"a=b"_s);
    EXPECT_EQ(rejestr->ReadString(u"Pusty", u"domyślny"_s), u"domyślny"_s);
    EXPECT_EQ(rejestr->ReadInteger(u"Liczba", 5), 5);
    EXPECT_TRUE(rejestr->ReadBool(u"Tak"));
    EXPECT_FALSE(rejestr->ReadBool(u"Nie", true));
    EXPECT_TRUE(rejestr->ReadBool(u"Brak", true));

    rejestr->SetText({});
    rejestr->WriteBool(u"B", false);
    rejestr->WriteInteger(u"I", -7);
    EXPECT_EQ(rejestr->Text(), u"B=0\r\nI=-7\r\n"_s);
    const TDateTime chwila{45429.5};
    rejestr->WriteDateTime(u"D", chwila);
    EXPECT_EQ(rejestr->ReadDateTime(u"D"), chwila);
    rejestr->WriteString(u"D", u"jutro");
    EXPECT_EQ(rejestr->ReadDateTime(u"D", chwila), chwila);
}

TEST(MemoRegistry, LiczbaMozeMiecInnySeparator) {
    const TRef<IMemoRegistry> rejestr = Utworz<TMemoRegistry>();
    for (const QChar separator : {u'.', u','}) {
        const TPolskiUzytkownik uzytkownik(separator);
        for (const QStringView tekst : {u"1.5", u"1,5"}) {
            rejestr->WriteString(u"F", tekst);
            EXPECT_EQ(rejestr->ReadFloat(u"F"), 1.5);
        }
        rejestr->WriteString(u"F", u"1.5x");
        EXPECT_EQ(rejestr->ReadFloat(u"F", 2), 2);
    }
}
