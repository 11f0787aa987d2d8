#include "base/crypto/cipher.h"
#include "base/serialization/documents.h"
#include "customs/messages/channels/customs_options.h"
#include "customs/messages/channels/print_templates.h"
#include "testing/station.h"

using TOpcjeKanalow = TStanowisko;

TEST_F(TOpcjeKanalow, PolaProxyMajaBlizniaki) {
    TOpcjeProxy proxy;
    const TUstawieniaProxy ustawienia = {true, u"p.pl"_s, u"3128"_s, true, false, u"jan"_s, u"sekret"_s, 2, 3};
    proxy.SetUstawieniaProxy(ustawienia);
    EXPECT_EQ(proxy.UstawieniaProxy(), ustawienia);
    EXPECT_EQ(proxy.Port(), 3128);
    EXPECT_EQ(proxy.Haslo(), u"sekret"_s);
    EXPECT_FALSE(proxy.GetJakoString().contains(u"Proxy_"));

    EXPECT_THROW(proxy.SetProxy_Port(u"x"_s), Exception);
    proxy.SetPort(8080);
    EXPECT_EQ(proxy.Proxy_Port(), u"8080"_s);
    proxy.SetAdres({});
    EXPECT_FALSE(proxy.GetMaWartosc(TOpcjeProxy::nrProxy_Adres));
}

TEST_F(TOpcjeKanalow, ObieStronyWyboruProxyIdaRazem) {
    TOpcjeCeliny opcje;
    TOpcjeInternetoweCeliny& internet = opcje.OpcjeInternetowe();
    internet.SetRodzajPolaczenia(rpiPrzezProxy);
    EXPECT_TRUE(
        opcje.Proxy_UzyjWlasnychUstawien() && opcje.ProxyWlasne().Uzywaj() && internet.OpcjeProxy().Proxy_Uzywaj());
    opcje.SetProxy_UzyjWlasnychUstawien(false);
    EXPECT_EQ(internet.RodzajPolaczenia(), rpiSystemowe);
    opcje.SetProxy_UzyjWlasnychUstawien(true);
    EXPECT_EQ(internet.RodzajPolaczenia(), rpiPrzezProxy);

    opcje.ProxyWlasne().SetProxy_Adres(u"a"_s);
    internet.OpcjeProxySystemowe().SetTekstowo(TOpcjeProxy::nrPort, u"81"_s);
    EXPECT_EQ(internet.OpcjeProxy().Adres() + opcje.ProxySystemowe().Proxy_Port(), u"a81"_s);
    internet.OpcjePolaczBezp().SetProtokol(5);
    EXPECT_EQ(internet.OpcjeProxy().Protokol(), 5);
    internet.OpcjeProxy().SetProtokol(6);
    EXPECT_EQ(internet.OpcjePolaczBezp().Protokol(), 6);

    TOpcjeCeliny wczytane;
    wczytane.SetJakoString(opcje.GetJakoString());
    EXPECT_EQ(wczytane.GetJakoString(), opcje.GetJakoString());
    EXPECT_EQ(Klonuj(opcje)->GetJakoString(), opcje.GetJakoString());

    opcje.ProxyWlasne().SetMaWartosc(TOpcjeProxy::nrProtokol, false);
    internet.SetMaWartosc(TOpcjeInternetowe::nrRodzajPolaczenia, false);
    EXPECT_FALSE(internet.GetMaWartosc(TOpcjeInternetowe::nrOpcjePolaczBezp));
    EXPECT_FALSE(opcje.GetMaWartosc(TOpcjeCeliny::nrProxy_UzyjWlasnychUstawien));
}

// An older program stored no OpcjeInternetowe. Without its proxy an office behind one cannot send.
TEST_F(TOpcjeKanalow, RodzajPolaczeniaIdzieZaUzywaniemProxy) {
    TOpcjeCeliny opcje;
    opcje.SetJakoString(
        u"object TOpcjeCeliny\r\nProxy_UzyjWlasnychUstawien='T'\r\nobject ProxyWlasne\r\nUzywaj='T'\r\nAdres=\"p.pl\"\r\nend\r\nend"_s);
    TOpcjeInternetoweCeliny& internet = opcje.OpcjeInternetowe();
    EXPECT_EQ(internet.OpcjeProxy().Adres(), u"p.pl"_s);
    EXPECT_EQ(internet.RodzajPolaczenia(), rpiPrzezProxy);
    opcje.ProxyWlasne().SetUzywaj(false);
    EXPECT_EQ(internet.RodzajPolaczenia(), rpiBezposrednie);
    internet.OpcjeProxy().SetProxy_Uzywaj(true);
    EXPECT_EQ(internet.RodzajPolaczenia(), rpiPrzezProxy);
    internet.SetRodzajPolaczenia(rpiSystemowe);
    opcje.ProxyWlasne().SetUzywaj(false);
    EXPECT_EQ(internet.RodzajPolaczenia(), rpiSystemowe);
}

TEST_F(TOpcjeKanalow, ZadnaZapisanaPostacNieMaJawnychHasel) {
    TOpcjeCeliny opcje;
    opcje.ProxyWlasne().SetHaslo(u"SekretŁ"_s);
    opcje.OpcjeEksportu().Dodaj().SetCertHaslo(u"SekretЖ"_s);
    TMemoryStream binarna;
    opcje.ZapiszWStrumieniu(binarna);
    const QByteArray postacie[] = {opcje.GetJakoQVAnsiString(), opcje.JakoQVAnsiStringZChwilowymi(),
        opcje.ZapiszWStringuXML({}), opcje.ZapiszWStringuXML({.TypZapisu = tzxWierszowy}), opcje.ZapiszWStringuJSON({}),
        QByteArrayView(binarna.Bajty()).toByteArray()};
    for (const QByteArray& postac : postacie) {
        EXPECT_FALSE(QByteArray(postac).replace('\0', "").contains("Sekret")) << postac.toStdString();
        TOpcjeCeliny wczytane;
        binarna.SetPosition(0);
        &postac == &postacie[5] ? wczytane.WczytajZeStrumienia(binarna) : wczytane.SetJakoQVAnsiString(postac);
        EXPECT_EQ(wczytane.OpcjeInternetowe().OpcjeProxy().Proxy_Haslo(), u"SekretŁ"_s);
        EXPECT_TRUE(wczytane.ProxyWlasne().HasloSzyfrowane());
        EXPECT_EQ(wczytane.OpcjeEksportu()[0]->CertHaslo(), u"SekretЖ"_s);
    }
}

TEST_F(TOpcjeKanalow, DawneJawneHasloJestCzytaneAObcyKluczGoNiePsuje) {
    TOpcjeProxy proxy;
    proxy.SetJakoQVAnsiString("object TOpcjeProxy\r\nHaslo=\"@jawne\"\r\nend");
    EXPECT_EQ(proxy.Haslo(), u"@jawne"_s);
    const QString obce = SzyfrujTekst(u"sekret", "inny klucz");
    proxy.SetJakoString(u"object TOpcjeProxy\r\nHaslo=\""_s + obce + u"\"\r\nend"_s);
    EXPECT_TRUE(proxy.GetJakoString().contains(obce));
}

TEST_F(TOpcjeKanalow, AdresZwrotnyIHasloPUESC) {
    TOpcjeCeliny opcje;
    opcje.SetAdresEmail(u"a"_s);
    EXPECT_EQ(opcje.DajAdresZwrPUESC(), u"a"_s);
    opcje.AdresyZwrotne().SetEmailPUESC(u"b"_s);
    EXPECT_EQ(opcje.DajAdresZwrPUESC(), u"b"_s);
    opcje.OpcjePUESC().WpiszDane({u"PUESCLogin", u"PUESCHaslo"}, {u"jan", u"sekret"});
    opcje.UsunDaneWrazliwe();
    EXPECT_EQ(opcje.OpcjePUESC().PUESCLogin() + opcje.OpcjePUESC().PUESCHaslo(), u"jan"_s);
}

TEST_F(TOpcjeKanalow, WyborPodpisuJestPamietanyDlaDrogi) {
    TOpcjeEksportuCeliny opcje;
    opcje.SetTypEksportu(tecEmail);
    opcje.UstawPodpisDlaSys();
    opcje.Dokumenty().Dodaj().SetBlokadaZmianyPodpisu(true);
    opcje.Dokumenty().Dodaj().SetNieZapamietujWyboru(true);
    opcje.Dokumenty().Dodaj().SetPodpisElektr(true);
    const auto podpisy = [&] {
        return opcje.Dokumenty()[0]->PodpisElektr() * 100 + opcje.Dokumenty()[1]->PodpisElektr() * 10
            + opcje.Dokumenty()[2]->PodpisElektr();
    };
    opcje.UstawPodpisDlaSys();
    EXPECT_TRUE(opcje.OstPodpisElektrSys().PodpisEmail());
    opcje.UstawPodpisy(false);
    opcje.DajPodpisDlaSys();
    EXPECT_EQ(podpisy(), 1);
    opcje.UstawPodpisy(true);
    opcje.SetTypEksportu(tecNiewizualny);
    opcje.DajPodpisDlaSys();
    EXPECT_EQ(podpisy(), 11);

    opcje.SetWTle(true);
    opcje.SetSystemEksportu(31);
    EXPECT_FALSE(opcje.CzyWTle());
    opcje.SetSystemEksportu(32);
    EXPECT_TRUE(opcje.CzyWTle());
    EXPECT_TRUE(opcje.UstawUCWysylkiJesliZgodne(u"PL1"_s) && opcje.UstawUCWysylkiJesliZgodne({}));
    EXPECT_FALSE(opcje.UstawUCWysylkiJesliZgodne(u"PL2"_s));
    opcje.OpcjeOkna().SetFlagi(129);
    opcje.InicjujEmailUC(true);
    EXPECT_EQ(opcje.OpcjeOkna().Flagi(), 65);
}

TEST(SzablonyDruku, SaZnajdowaneTylkoZarejestrowane) {
    RejestrujSzablonyDruku();
    EXPECT_EQ(ZnajdzSzablonDruk(u"ie599"_s, u"EN"_s), u"SzablonDrukie599_EN"_s);
    EXPECT_EQ(ZnajdzSzablonDruk(u"PW215"_s, u"EN"_s), QString());
    EXPECT_THROW(RejestrujSzablonDruk(u"SzablonDrukUPO_ncts2"_s), EStringListError);
    ZwolnijSzablonyDruku();
}

TEST(DaneWymiany, FiltrPUESCPodajePierwszyBlad) {
    const struct {
        std::vector<TStala> Pola, Wartosci;
        double Od, Do;
        QStringView Blad;
    } przypadki[] = {
        {{u"IDSisc.RodzajIdSisc", u"IDSisc.IdSiscROF"}, {2, u"x"}, 1, 2, u"Nie podano IDSISC"},
        {{u"IDWysylki"}, {u"x"}, 5, 5, u"Niewłasciwy zakres dat"},
        {{u"IDWysylki"}, {u"x"}, 5, 50, u""},
        {{}, {}, 0, 5, u"Nie ustawiono dat"},
        {{}, {}, 1, 11, u"Zakres dat większy niż 10 dni"},
        {{}, {}, 1, 10.99, u""},
    };
    for (const auto& przypadek : przypadki) {
        TPUESCFiltr filtr;
        filtr.WpiszDane(przypadek.Pola, przypadek.Wartosci);
        filtr.SetDataOd({przypadek.Od});
        filtr.SetDataDo({przypadek.Do});
        QString blad = u"stary"_s;
        EXPECT_EQ(filtr.CzyDobryFiltr(blad), przypadek.Blad.isEmpty());
        EXPECT_EQ(blad, przypadek.Blad.toString());
    }
}

TEST(DaneWymiany, WynikPobraniaMaNazwyUslugi) {
    TWynikPobraniaKomunikatow wynik;
    EXPECT_TRUE(wynik.WczytajZeStringuXML(
        "<GetDocumentsResult><RESULTCODE>1</RESULTCODE><document><documentType>IE599</documentType>"
        "</document></GetDocumentsResult>"));
    EXPECT_EQ(wynik.kodWyniku(), 1);
    EXPECT_EQ(wynik.ListaKomunikatow()[0]->typKomunikatu(), u"IE599"_s);
}
