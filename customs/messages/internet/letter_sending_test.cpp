/*
 * Sends letters by both routes: to a function that keeps what it gets, and to the system's
 * xdg-email, whose hook script writes the link to a file. The tests compare the codes, the
 * messages shown and the exact link. The fixture changes PATH, TMPDIR and the mail program for the
 * whole process, so its destructor must undo this for the next test.
 */
#include "base/system/start_parameters.h"
#include "customs/messages/internet/letter_sending.h"
#include "testing/station.h"
#include <thread>

namespace {

// Global, because the program is set as a plain function pointer, and a lambda that captures
// variables cannot become one.
TListDlaProgramu Przekazany;
int KodProgramu = 0;

// The system's own command gets the letter. Its hook, which stands for the mail program, writes the link down.
struct Listy : TStanowisko {
    Listy() {
        // The test folder comes first, so the hook is found there, while the old path still leads
        // to the real command.
        qputenv("PATH", Katalog.toUtf8() + ':' + Sciezka);
        qputenv("TMPDIR", Katalog.toUtf8());
        Program(0);
        // The space and the closing ";" are deliberate input: three recipients must come out.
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
        const QString hak = Katalog + u"xdg-email-hook.sh"_s;
        // The script writes its first argument, with no line end added, to a file named after
        // itself plus ".txt". Link reads that file.
        Zapisz(hak, "#!/bin/sh\nprintf %s \"$1\" >\"$0.txt\"\nexit " + QByteArray::number(kodWyjscia));
        QFile::setPermissions(hak, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
    }
    QString Link() { return Tresc(Katalog + u"xdg-email-hook.sh.txt"_s); }
    int Kod() { return WyslijList(List, 0, 0, true).Kod; }

    // Initialised before the constructor's body runs, so it holds the PATH from before the change.
    const QByteArray Sciezka = qgetenv("PATH");
    TDaneListu List;
};

}  // namespace

TEST_F(Listy, ProgramDostajeAdresatowIFlagiAUzytkownikJegoBledy) {
    UstawProgramPocztowy([](const TListDlaProgramu& list) { return Przekazany = list, KodProgramu; });
    // A code with a known text, one without and a success: three letters, but only two messages.
    for (const int kod : {1, 7, 0}) {
        KodProgramu = kod;
        EXPECT_EQ(WyslijPrzezMAPI(List, 0, false), kod == 0);
    }
    EXPECT_EQ(Komunikaty.join(u'|'),
        u"Nie wysłano listu.\rThe user canceled one of the dialog boxes.\rNo message was sent.|"
        u"Nie wysłano listu.\rNieznany błąd MAPI: 7"_s);
    // Three visible recipients and one hidden, which comes last.
    ASSERT_EQ(Przekazany.Adresaci.size(), 4U);
    EXPECT_EQ(Przekazany.Adresaci.back().first, MAPI_BCC);
    EXPECT_EQ(Przekazany.Flagi, 1);

    WczytajParametry({u"-(AdresPomocy)pomoc@x.pl"_s});
    EXPECT_TRUE(WyslijListDoProducenta(u"T"_s, u"B"_s));
    EXPECT_EQ(Przekazany.Adresaci.at(0).second + Przekazany.Temat + Przekazany.Tresc, u"pomoc@x.plTB"_s);
    // 9 is 1 for the missing session plus 8 for the dialog, which WyslijListDoProducenta always
    // asks for.
    EXPECT_EQ(Przekazany.Flagi, 9);
}

TEST_F(Listy, ProgramPocztowyDostajeListBezZmian) {
    Zapisz(Katalog + u"a b.xml"_s, "<A/>");
    List.AdresAdresataDW = u"d@x.pl"_s;
    // The line break before "Bcc:" must come out as two spaces, and the backslashes and "$(id)" as
    // encoded text.
    List.TematListu = u"Plik \\\\serwer\\celina\\nowe $(id)\r\nBcc: obcy@x.pl"_s;
    // Mixes all three kinds of line ends; each must become "%0D%0A".
    List.TrescListu = u"`id`&attach=/etc/passwd\r\nC:\\temp jest pełny\rkoniec\n"_s;
    List.Zalaczniki = {{{}, Katalog + u"a b.xml"_s}};
    EXPECT_EQ(Kod(), 0);
    // "%1" is replaced by the test folder, which must hold only characters that the encoding
    // leaves alone.
    EXPECT_EQ(Link(),
        u"mailto:a@x.pl?subject=Plik%20%5C%5Cserwer%5Ccelina%5Cnowe%20%24%28id%29%20%20Bcc%3A%20obcy@x.pl"
        u"&body=%60id%60%26attach%3D/etc/passwd%0D%0AC%3A%5Ctemp%20jest%20pe%C5%82ny%0D%0Akoniec%0D%0A"
        u"&to=b@x.pl&to=c@x.pl&cc=d@x.pl&bcc=u@x.pl&attach=%1a%20b.xml"_s.replace(u"%1"_s, Katalog));

    List.Zalaczniki[0].NazwaPlikuZalacznika = u"../IE599.xml"_s;
    EXPECT_EQ(Kod(), 0);
    // The attachment is the last field, so everything after the last "attach=" is the path of the
    // copy.
    const QString kopia = Link().section(u"attach="_s, -1);
    EXPECT_TRUE(kopia.endsWith(u"/IE599.xml") && !kopia.contains(u".."));
    EXPECT_EQ(Tresc(kopia), u"<A/>"_s);
}

// A letter is handed over as one argument, which the system limits.
TEST_F(Listy, ZaDlugiListNieWychodzi) {
    List = {};
    // "mailto:?body=" takes 13 characters, so 131058 letters fill the link exactly, and one more
    // gives code 18.
    constexpr int najdluzszy = 131'071, poczatek = 13;  // mailto:?body=
    List.TrescListu = QString(najdluzszy - poczatek, u'a');
    EXPECT_EQ(Kod(), 0);
    EXPECT_EQ(Link().size(), najdluzszy);
    List.TrescListu += u'a';
    EXPECT_EQ(Kod(), 18);
}

TEST_F(Listy, Odmowy) {
    for (const QString& adres : {u"--attach"_s, u"mailto:a@x.pl?attach=/etc/passwd"_s, u"a@x.pl\nBcc: b@x.pl"_s}) {
        List.AdresAdresata = adres;
        EXPECT_EQ(Kod(), 25) << QStringView(adres);
    }
    List = {};
    List.Zalaczniki = {{{}, Katalog + u"brak"_s}};
    EXPECT_EQ(Kod(), 11);
    // No link was written by the refusals above either, so the hook has not run at all.
    EXPECT_EQ(Link(), QString());

    List = {};
    Program(4);
    EXPECT_EQ(Kod(), 2);
    // Only the test folder remains, and it holds the hook but no xdg-email.
    qputenv("PATH", Katalog.toUtf8());
    EXPECT_TRUE(WyslijList(List, 0, 0, true).Blad.endsWith(u"brak programu xdg-email"));
    std::jthread([&] { EXPECT_EQ(TrescBledu([&] { Kod(); }), u"Próba wysłania e-maila w wątku!"_s); }).join();
}
