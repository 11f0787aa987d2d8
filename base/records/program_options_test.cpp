/*
 * Checks the options of the program against tables of cases and small files in the test directory.
 * Most tests set a few fields, ask one method and compare the result. Start parameters are shared
 * by the whole program, so the test that changes them also clears them.
 */
#include "base/records/program_options.h"
#include "base/system/start_parameters.h"
#include "testing/station.h"

using OpcjeProgramu = TStanowisko;

TEST_F(OpcjeProgramu, ParametrWskazujePlikArchiwum) {
    // A bare name lands in the data directory, a path with a slash stays whole, and an unrelated
    // parameter leaves the default name.
    const std::pair<QString, QString> przypadki[] = {
        {u"-(KonfigArch)a.xml"_s, Katalog + u"a.xml"_s},
        {u"-(KonfigArch)/etc/a.xml"_s, u"/etc/a.xml"_s},
        {u"-diag"_s, Katalog + u"DefOpcjeArchX.xml"_s},
    };
    for (const auto& [parametr, plik] : przypadki) {
        WczytajParametry({parametr});
        EXPECT_EQ(TOpcjeArchiwum::DefNazwaPlikuOpcji(u"X"_s), plik);
    }
    // Later tests must not see the parameters of this one.
    WczytajParametry({});
}

TEST_F(OpcjeProgramu, NieudanyOdczytArchiwumZostawiaPusteOpcje) {
    TOpcjeArchiwum opcje;
    opcje.SetWykonujArchiwizacje(true);
    opcje.ZapiszOpcjeONazwie(u"Dobre"_s);
    // Proper XML of a foreign type: the file exists, so the failure comes from reading it, while
    // "Brak" fails for want of a file.
    Zapisz(TOpcjeArchiwum::DefNazwaPlikuOpcji(u"Zle"_s), "<Faktura/>");
    for (const QString& nazwa : {u"Brak"_s, u"Zle"_s}) {
        EXPECT_FALSE(opcje.WczytajOpcjeONazwie(nazwa));
        EXPECT_FALSE(opcje.GetMaWartosc(-1));
        // A good read fills the object again, so the next failure has something to clear.
        EXPECT_TRUE(opcje.WczytajOpcjeONazwie(u"Dobre"_s) && opcje.WykonujArchiwizacje());
    }
}

TEST_F(OpcjeProgramu, DataZmianyHaslaCofaSieOOkres) {
    // February has no 30th day, so two months back end on the 29th. The number 9 is no known
    // period and gives the day itself.
    const std::pair<quint8, TDateTime> przypadki[] = {
        {ozhMiesiace, EncodeDate(2024, 2, 29)},
        {ozhTygodnie, EncodeDate(2024, 4, 16)},
        {ozhDni, EncodeDate(2024, 4, 28)},
        {9, EncodeDate(2024, 4, 30)},
    };
    TOpcjeHasel opcje;
    opcje.SetCoIleZmiana(2);
    for (const auto& [okres, data] : przypadki) {
        opcje.SetOkresZmiany(okres);
        // The 0.7 is a time of day, which must not show in the result.
        EXPECT_EQ(opcje.DajDateZmianyHasla({EncodeDate(2024, 4, 30).Dni + 0.7}).Dni, data.Dni);
    }
}

TEST_F(OpcjeProgramu, BlokadaKontaTrwaTakzePonadGodzine) {
    // The rows stand for: a minute before the end, a minute after it, too few failures, a
    // threshold of zero, control switched off, then locks of an hour and of over two days.
    const struct {
        bool Kontrola;
        qint16 PoIlu, Minut;
        int Nieudanych, MinutPozniej;
        bool Blokada;
    } przypadki[] = {
        {true, 3, 20, 3, 19, true},
        {true, 3, 20, 3, 21, false},
        {true, 3, 20, 2, 0, false},
        {true, 0, 20, 9, 0, false},
        {false, 3, 20, 3, 0, false},
        {true, 3, 60, 3, 59, true},
        {true, 3, 3000, 4, 2999, true},
    };
    const TDateTime ostatnia = EncodeDate(2024, 1, 1);
    for (const auto& przypadek : przypadki) {
        TOpcjeHaselUzyt opcje;
        opcje.SetKontrolaHasel(przypadek.Kontrola);
        opcje.SetPoIluBlokada(przypadek.PoIlu);
        opcje.SetIleMinBlokada(przypadek.Minut);
        const TDateTime teraz{ostatnia.Dni + przypadek.MinutPozniej / 1440.0};
        // The difference of pointers prints the index of the row that failed.
        EXPECT_EQ(opcje.BlokadaKonta(przypadek.Nieudanych, teraz, ostatnia), przypadek.Blokada)
            << &przypadek - przypadki;
    }
}

TEST_F(OpcjeProgramu, HasloMusiPomiescicWymaganeZnaki) {
    TOpcjeHaselUzyt opcje;
    opcje.UstawDefOpcje();
    QString bledy;
    EXPECT_TRUE(opcje.OpcjePoprawne(bledy));
    // Remembers the state that BylyZmiany compares with, so it has to come before the change.
    opcje.PrzedEdycja();
    EXPECT_FALSE(opcje.BylyZmiany());

    // The text carries the older type name, which MoznaCzytacDaneTypu accepts. It asks for 1 + 1 +
    // 2 characters in a length of 3.
    opcje.SetJakoString(u"object TOpcjeKontroliHasel MinIleZnakow=3 MinIleMalych=1 MinIleDuzych=1 MinIleCyfr=2 end"_s);
    EXPECT_TRUE(opcje.BylyZmiany());
    EXPECT_FALSE(opcje.OpcjePoprawne(bledy));
    EXPECT_EQ(bledy, u"\r- min. liczba znaków powinnna wynosić co najmniej 4"_s);
}

TEST_F(OpcjeProgramu, NowyLDAPJestSzyfrowanyIWymagaPrefiksow) {
    TLDAPKonfiguracja ldap;
    QString bledy;
    EXPECT_FALSE(ldap.OpcjePoprawne(bledy));
    EXPECT_EQ(bledy, u"\rBłędny prefiks użytkownika. Przykład: cn=\rBłędny prefiks bazowy. Przykład: dc=firma,dc=pl"_s);
    ldap.UstawDefOpcje();
    ldap.SetPrefixBaseDN(u"dc=a"_s);
    EXPECT_TRUE(ldap.SSL());
    // The text still holds both messages from above, so this passes only because the check clears
    // it first.
    EXPECT_TRUE(ldap.OpcjePoprawne(bledy));
}

TEST_F(OpcjeProgramu, DomyslnaWydajnoscUzupelniaTylkoBraki) {
    TOpcjeWydajnosci opcje;
    opcje.UstawDomyslne();
    EXPECT_TRUE(opcje.PolaMajaWartosc({u"WylaczSzybkiFiltr", u"CzyOgraniczycIlosc"}, kpdWszystkie));
    // With the limit off, no number is filled in; it appears once the limit is switched on.
    EXPECT_FALSE(opcje.GetMaWartosc(TOpcjeWydajnosci::nrOgraniczDoIlosci));
    opcje.SetCzyOgraniczycIlosc(true);
    opcje.UstawDomyslne();
    EXPECT_EQ(opcje.OgraniczDoIlosci(), 20);
    // Zero is a value, so the defaults must not replace it with 20.
    opcje.SetOgraniczDoIlosci(0);
    opcje.UstawDomyslne();
    EXPECT_EQ(opcje.OgraniczDoIlosci(), 0);
}
