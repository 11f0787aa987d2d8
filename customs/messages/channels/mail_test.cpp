#include "base/crypto/cipher.h"
#include "base/serialization/documents.h"
#include "customs/messages/channels/mail_configuration.h"
#include "testing/station.h"

using TPoczta = TStanowisko;

static TKonfEmail& DodajKonto(TListaKonfEmail& konta, const QString& adres) {
    TKonfEmail& konto = konta.Dodaj();
    konto.WpiszDane({u"AdresEmail", u"Login", u"Haslo", u"SerwerPrzych.Adres", u"SerwerWych.Adres"},
        {adres, u"jan", u"SekretŁЖ", u"pop", u"smtp"});
    return konto;
}

static void DodajSekrety(TKonfEmail& konto) {
    konto.WpiszDane({u"OAuth.KluczTajny", u"OAuth.KodAutoryzacyjny", u"OAuth.KodOdswiezenia", u"KonfOOMiExchange.Haslo",
                        u"KonfOOMiExchange.KonfigExchange.Haslo"},
        {u"Sekret1", u"Sekret2", u"Sekret3", u"Sekret4", u"Sekret5"});
}

TEST_F(TPoczta, SerwerPilnujeOdstepuIRozmiaru) {
    TKonfSerweraEmail serwer;
    serwer.SetCzasOstWysyl(1000);
    serwer.SetOdstepWysyl(5000);
    EXPECT_EQ(serwer.IleCzekac(2000), 4000u);
    EXPECT_EQ(serwer.IleCzekac(6001) + serwer.IleCzekac(999), 0u);
    serwer.SetOdstepWysyl(60'000);
    EXPECT_EQ(serwer.IleCzekac(2000), 0u);
    for (const qint64 rozmiar : {10, 5, 20, 0, -1})
        serwer.UstalMaxRozmiar(rozmiar);
    EXPECT_EQ(serwer.MaxRozmiar(), 5);
    serwer.SetPolaczenieSSL(true);
    EXPECT_TRUE(serwer.OpisTekstowy().endsWith(u"; Połączenie SSL"));
}

TEST_F(TPoczta, KontoWymieniaBraki) {
    const struct {
        std::vector<TStala> Pola, Wartosci;
        QStringView Braki;
    } przypadki[] = {
        {{}, {}, u" - login\r - adres serwera\r - numer portu serwera\r - adres zwrotny"},
        {{u"Login", u"SerwerWych.Adres", u"SerwerWych.Port", u"AdresEmail", u"FlagiKonta"}, {u"a", u"b", 25, u"c", 2},
            u" - hasło do konta pocztowego"},
        {{u"Protokol", u"Login", u"UzytoOAuth20"}, {1, u"a", true}, u" - adres zwrotny\r - autoryzacja\r - serwer"},
        {{u"Protokol", u"KonfOOMiExchange.NazwaSkrzynkiOOM"}, {2, u" "}, u" - skrzynka pocztowa"},
        {{u"Protokol", u"KonfOOMiExchange.NazwaSkrzynkiOOM"}, {2, u"a"}, u""},
    };
    TKonfEmail konto;
    QString opis;
    for (const auto& przypadek : przypadki) {
        konto.Inicjuj(przypadek.Pola, przypadek.Wartosci);
        EXPECT_EQ(konto.KompletDanychWysylka(true), przypadek.Braki.isEmpty());
        konto.DaneKompletne(opis);
        EXPECT_EQ(opis, przypadek.Braki.toString());
    }
    EXPECT_EQ(Komunikaty.size(), 4);
    konto.SetProtokol(3);
    EXPECT_EQ(TrescBledu([&] { konto.DaneKompletne(opis); }), u"błędny typ skrzynki pocztowej"_s);
}

TEST_F(TPoczta, NieudaneDeszyfrowanieNiczegoNieZmieniaINieZdradza) {
    for (const QString& haslo : {u"kontekst"_s, QString()}) {
        TListaKonfEmail konta;
        TKonfEmail& konto = DodajKonto(konta, u"a"_s);
        konto.OAuth().SetKodOdswiezenia(u"Sekret3"_s);
        konta.SzyfrujDane(haslo);
        const QString zapisane = konta.GetJakoString();
        EXPECT_FALSE(zapisane.contains(u"Sekret") || zapisane.contains(u"jan"));
        EXPECT_EQ(konta.DeszyfrujDane(u"inne"_s), wdNieudane);
        EXPECT_EQ(konta.GetJakoString(), zapisane);

        for (const QStringView pole : {QStringView(u"Login"), QStringView(u"OAuth.KodOdswiezenia")}) {
            const auto zepsute = Klonuj(konto);
            zepsute->SetTekstowoWgSciezki(pole, u"§§"_s);
            EXPECT_EQ(zepsute->DeszyfrujDane(haslo), wdNieudane);
            EXPECT_EQ(zepsute->Haslo(), konto.Haslo());
        }
        EXPECT_EQ(konta.DeszyfrujDane(haslo), wdBiezacymKluczem);
        EXPECT_EQ(konto.Login() + konto.Haslo() + konto.OAuth().KodOdswiezenia(), u"janSekretŁЖSekret3"_s);
    }
    EXPECT_TRUE(Log().contains(u"Błąd deszyfrowania danych pola: TKonfEmail.Login:")
        && Log().contains(u"konfiguracji OAuth 2.0"));
    EXPECT_FALSE(Log().contains(u"Sekret") || Log().contains(u'§'));
}

TEST_F(TPoczta, KontoWspolneZnaDawneKlucze) {
    const std::pair<QByteArray, TWynikDeszyfrowania> przypadki[] = {
        {DajKluczInstalacji(u"KontaWspolne"_s), wdBiezacymKluczem}, {"kontekst", wdZapiszPonownie},
        {DajKluczInstalacji(u"KontaWspolneDawny2"_s), wdZapiszPonownie}, {"obcy", wdNieudane}};
    for (const auto& [klucz, wynik] : przypadki) {
        TKonfEmail konto;
        konto.Inicjuj({u"Wspolne", u"HasloZaszyfrowano", u"Login", u"Haslo"},
            {true, true, u"jan", SzyfrujTekstAnsi("sekret", klucz)});
        EXPECT_EQ(konto.DeszyfrujDane(u"kontekst"_s), wynik);
        EXPECT_EQ(konto.Haslo() == u"sekret", wynik != wdNieudane);
    }
}

TEST_F(TPoczta, SekretyNieZostajaWOpisieAniWWysylce) {
    TKonfNCTS konfiguracja;
    TKonfEmail& konto = DodajKonto(konfiguracja.KontaEmail(), u"a"_s);
    DodajSekrety(konto);
    DodajSekrety(DodajKonto(konfiguracja.KontaEmailPryw().KontaEmail(), u"b"_s));
    konto.SetUzyjEHLO(true);
    const QString opis = konto.OpisTekstowyWyswietl();
    EXPECT_TRUE(opis.contains(u"********") && opis.contains(u"; typ EHLO; SMTP: ") && !opis.contains(u"Sekret"))
        << QStringView(opis);
    konfiguracja.UsunDaneWrazliwe();
    EXPECT_FALSE(konfiguracja.JakoStringZChwilowymi().contains(u"Sekret"));
    EXPECT_EQ(konto.Login(), u"jan"_s);
}

TEST_F(TPoczta, ProgramPocztowySzyfrujeIPrzenosiDawneUstawienia) {
    TKonfiguracjaProgPocztowy program;
    program.Inicjuj(
        {u"Haslo", u"KonfigExchange.Haslo", u"NowyInterfejs", u"NieZaznaczJakoPrz"}, {u"a", u"b", true, true});
    program.SzyfrujDane();
    EXPECT_TRUE(program.Haslo().startsWith(u'@') && program.KonfigExchange().Haslo().startsWith(u'@'));
    program.DeszyfrujDane();
    EXPECT_EQ(program.Haslo() + program.KonfigExchange().Haslo(), u"ab"_s);
    EXPECT_THROW(program.DeszyfrujDane(), EDecipherError);

    const QString plik = Katalog + u"dawne"_s;
    ZapiszWPliku(program, plik, {.WszystkiePola = true});
    WczytajZPliku(program, plik, {});
    EXPECT_TRUE(program.UzytyProtokol() == 1 && program.WspoldzieloneZOdbZewn() && !program.NowyInterfejs());
    EXPECT_TRUE(
        program.GetMaWartosc(TKonfiguracjaProgPocztowy::nrZaznaczJakoPrzeczOOM) && !program.ZaznaczJakoPrzeczOOM());
}

TEST_F(TPoczta, KontaSaLaczoneIWybierane) {
    TKonfNCTS uzytkownika;
    TKonfEmaili wspolne;
    DodajKonto(uzytkownika.KontaEmailPryw().KontaEmail(), u"moje@a.pl"_s);
    DodajKonto(wspolne.KontaEmail(), u"biuro@a.pl"_s).SetUwzglednijPrzySynchr(true);
    wspolne.WpiszDane({u"SprawdzajNCTSWTle", u"CoIleSprawdzajNCTS"}, {true, 7});
    uzytkownika.WpiszDane({u"UzyjKontaPryw", u"UzyjKontaWsp"}, {true, true});
    uzytkownika.AktualizujKontaEmail(wspolne);
    int nr = 0;
    bool przezAdresy = true;
    EXPECT_FALSE(uzytkownika.UstalKontoDoWysylki(nr, przezAdresy, nullptr) || przezAdresy);
    uzytkownika.UstawKonta(true, true, 1, wspolne, wspolne);
    EXPECT_EQ(wspolne.NrKontaDoWysylki(), 0);
    EXPECT_TRUE(uzytkownika.UstalKontoDoWysylki(nr, przezAdresy, nullptr) && nr == 1);

    TKonfNCTS wysylki;
    EXPECT_FALSE(wysylki.DajParZOpcjiProgramu(przezAdresy, uzytkownika, false));
    wysylki.WysPrzezAdresyEmail().Wartosc.SetText(u"obcy@a.pl\nMOJE@a.pl"_s);
    ASSERT_TRUE(wysylki.DajParZOpcjiProgramu(przezAdresy, uzytkownika, false) && przezAdresy);
    TKonfEmail& konto = *wysylki.KontaEmail()[0];
    EXPECT_EQ(konto.AdresEmail() + konto.SerwerPrzych().Adres(), u"moje@a.pl"_s);

    EXPECT_FALSE(wysylki.DajParZOpcjiProgramu(przezAdresy, uzytkownika, true));
    konto.SerwerPrzych().SetAdres(u"pop"_s);
    EXPECT_TRUE(wysylki.DajParZOpcjiProgramu(przezAdresy, uzytkownika, true));
    EXPECT_TRUE(konto.ToSamoKonto(*wspolne.KontaEmail()[0]) && konto.CoIleSprawdzaj() == 7);

    uzytkownika.KontaEmail()[1]->SetUwzglednijPrzySynchr(false);
    wspolne.SetUzyjZewnKonta(true);
    uzytkownika.UstawKonta(true, false, 0, wspolne, wspolne);
    EXPECT_FALSE(wspolne.KontaEmail()[0]->UwzglednijPrzySynchr());
    EXPECT_TRUE(uzytkownika.KontaEmail()[0]->UzyjZewnKonta() && uzytkownika.KontaEmailPryw().UzyjZewnKonta());
    EXPECT_FALSE(uzytkownika.CzyOdbieranieWTle());
}
