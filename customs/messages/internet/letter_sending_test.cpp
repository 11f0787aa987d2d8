#include "base/system/start_parameters.h"
#include "customs/messages/internet/letter_sending.h"
#include "testing/station.h"
#include <thread>

namespace {

TListDlaProgramu Przekazany;
int KodProgramu = 0;

// The only xdg-email on the path writes down its arguments, a line each.
struct Listy : TStanowisko {
    Listy() {
        qputenv("PATH", Katalog.toUtf8());
        qputenv("TMPDIR", Katalog.toUtf8());
        Program(0);
        List.AdresAdresata = u"a@x.pl;b@x.pl; c@x.pl;"_s;
        List.AdresAdresataUDW = u"u@x.pl"_s;
    }
    ~Listy() override {
        qputenv("PATH", Sciezka);
        qunsetenv("TMPDIR");
        UstawProgramPocztowy(nullptr);
        WczytajParametry({});
    }
    void Program(int kodWyjscia) {
        const QString plik = Katalog + u"xdg-email"_s;
        Zapisz(plik, "#!/bin/sh\nprintf '%s\\n' \"$@\" >\"$0.txt\"\nexit " + QByteArray::number(kodWyjscia));
        QFile::setPermissions(plik, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
    }
    QString Argumenty() { return Tresc(Katalog + u"xdg-email.txt"_s).replace(u'\n', u'|'); }
    int Kod() { return WyslijList(List, 0, 0, true).Kod; }

    const QByteArray Sciezka = qgetenv("PATH");
    TDaneListu List;
};

}  // namespace

TEST_F(Listy, ProgramDostajeAdresatowIFlagiAUzytkownikJegoBledy) {
    UstawProgramPocztowy([](const TListDlaProgramu& list) { return Przekazany = list, KodProgramu; });
    for (const int kod : {1, 7, 0}) {
        KodProgramu = kod;
        EXPECT_EQ(WyslijPrzezMAPI(List, 0, false), kod == 0);
    }
    EXPECT_EQ(Komunikaty.join(u'|'),
        u"Nie wysłano listu.\rThe user canceled one of the dialog boxes.\rNo message was sent.|"
        u"Nie wysłano listu.\rNieznany błąd MAPI: 7"_s);
    ASSERT_EQ(Przekazany.Adresaci.size(), 4U);
    EXPECT_EQ(Przekazany.Adresaci.back().first, MAPI_BCC);
    EXPECT_EQ(Przekazany.Flagi, 1);

    WczytajParametry({u"-(AdresPomocy)pomoc@x.pl"_s});
    EXPECT_TRUE(WyslijListDoProducenta(u"T"_s, u"B"_s));
    EXPECT_EQ(Przekazany.Adresaci.at(0).second + Przekazany.Temat + Przekazany.Tresc, u"pomoc@x.plTB"_s);
    EXPECT_EQ(Przekazany.Flagi, 9);
}

TEST_F(Listy, TekstyTrafiajaDoProgramuJakoArgumenty) {
    Zapisz(Katalog + u"a b.xml"_s, "<A/>");
    List.AdresAdresataDW = u"d@x.pl"_s;
    List.TematListu = u"SAD $(id)\r\nBcc: obcy@x.pl"_s;
    List.TrescListu = u"`id`; --attach"_s;
    List.Zalaczniki = {{{}, Katalog + u"a b.xml"_s}};
    EXPECT_EQ(Kod(), 0);
    EXPECT_EQ(Argumenty(),
        u"--utf8|--subject|SAD $(id)  Bcc: obcy@x.pl|--body|`id`; --attach|--cc|d@x.pl|--bcc|u@x.pl|--attach|"
        u"%1a b.xml|a@x.pl|b@x.pl|c@x.pl|"_s.arg(Katalog));

    List.Zalaczniki[0].NazwaPlikuZalacznika = u"../IE599.xml"_s;
    EXPECT_EQ(Kod(), 0);
    const QString kopia = Argumenty().section(u'|', -5, -5);
    EXPECT_TRUE(kopia.endsWith(u"/IE599.xml") && !kopia.contains(u".."));
    EXPECT_EQ(Tresc(kopia), u"<A/>"_s);
}

TEST_F(Listy, Odmowy) {
    for (const QString& adres : {u"--attach"_s, u"mailto:a@x.pl?attach=/etc/passwd"_s, u"a@x.pl\nBcc: b@x.pl"_s}) {
        List.AdresAdresata = adres;
        EXPECT_EQ(Kod(), 25) << QStringView(adres);
    }
    List = {};
    List.Zalaczniki = {{{}, Katalog + u"brak"_s}};
    EXPECT_EQ(Kod(), 11);
    EXPECT_EQ(Argumenty(), QString());

    List = {};
    Program(4);
    EXPECT_EQ(Kod(), 2);
    QFile::remove(Katalog + u"xdg-email"_s);
    EXPECT_TRUE(WyslijList(List, 0, 0, true).Blad.endsWith(u"brak programu xdg-email"));
    std::jthread([&] { EXPECT_EQ(TrescBledu([&] { Kod(); }), u"Próba wysłania e-maila w wątku!"_s); }).join();
}
