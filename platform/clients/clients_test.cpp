#include "base/records/additional_fields.h"
#include "platform/clients/error_log.h"
#include "platform/clients/program_config.h"
#include "platform/clients/shared_settings.h"
#include "platform/clients/user_rights.h"
#include "platform/clients/versioner.h"
#include "platform/plugin_info.h"
#include "services/versioner_records.h"
#include "testing/host_double.h"

namespace {

struct Klienci : TTestObslugi<> {
    TPlugKonfigProgramu& Konfig = Nowy<TPlugKonfigProgramu>(&Obsluga);
    TPlugUstawWspolne& Ustawienia = Nowy<TPlugUstawWspolne>(&Obsluga);
    TPlugPrawaUzytkownika& Prawa = Nowy<TPlugPrawaUzytkownika>(&Obsluga);
    TPlugWersjonator& Wersjonator = Nowy<TPlugWersjonator>(&Obsluga);
    TPlugZapisWyjatku& Wyjatki = Nowy<TPlugZapisWyjatku>(&Obsluga);
};

}  // namespace

TEST_F(Klienci, Parametry) {
    Host.UstawParametr(u"A"_s, u"1"_s);
    EXPECT_EQ(Konfig.OdczytajParametr(u"A"_s), u"1"_s);
    EXPECT_EQ(Konfig.OdczytajParametr(u"B"_s), QString());
    Konfig.ZapiszParametr(u"Abc"_s, u"2"_s);
    EXPECT_EQ(Host.Rozmowa(),
        u"KonfigProgramu.OdczytajParametr.ID A\nKonfigProgramu.OdczytajParametr.ID B\n"
        u"KonfigProgramu.ZapiszParametr.Abc 2"_s);
}

TEST_F(Klienci, KorektaPolDodZapisujeTylkoZmiany) {
    Host.OnWiadomosc = [&](const QString& adres, const QString& dane) {
        if (adres == u"KonfigProgramu.ZapiszParametr.KontekstUzyt.DodPolaEdycji")
            Host.UstawParametr(u"KontekstUzyt.DodPolaEdycji"_s, dane);
    };
    for (const bool zapis : {true, false}) {
        Konfig.KorygujKonfPolDod([](TListaKonfPolDod& pola) { pola.DodajGdyBrak(u"Faktura"_s); });
        EXPECT_EQ(Host.Rozmowa().contains(u"ZapiszParametr"), zapis);
    }
}

TEST_F(Klienci, OdczytUstawienWspolnych) {
    Host.Odpowiadaj(u"UstawWspolne.WczytajUstawWspolne. A"_s, u"UstawWspolne.DaneUstaw."_s, u"zwykłe"_s);
    Host.Odpowiadaj(
        u"UstawWspolne.WczytajUstawWspolneCzas.4000000000. A"_s, u"UstawWspolne.DaneUstaw."_s, u"z czasem"_s);
    QString dane = u"stare"_s;
    EXPECT_FALSE(Ustawienia.WczytajUstawWspolne(u"B"_s, dane));
    EXPECT_EQ(dane, u"stare"_s);
    EXPECT_TRUE(Ustawienia.WczytajUstawWspolne(u"A"_s, dane));
    EXPECT_EQ(dane, u"zwykłe"_s);
    EXPECT_EQ(Ustawienia.GetUstawWspolne(u"A"_s, 4'000'000'000), u"z czasem"_s);
    EXPECT_EQ(Ustawienia.GetUstawWspolne(u"A"_s, 5), u"zwykłe"_s);
    EXPECT_EQ(Ustawienia.GetUstawWspolne(u"B"_s, 5), QString());
}

TEST_F(Klienci, ZmianyUstawienWspolnych) {
    const std::tuple<QString, QString, bool> odpowiedzi[] = {
        {u"DaneZapisano.A."_s, u"True"_s, true},
        {u"DaneZapisano.A."_s, u"true"_s, false},
        {u"DaneZapisano."_s, u"True"_s, false},
        {u"DaneUsunieto."_s, u"True"_s, true},
        {u"DaneUsunieto.A."_s, u"True"_s, true},
        {u"DaneUsunieto."_s, u"False"_s, false},
    };
    for (const auto& [adres, dane, udane] : odpowiedzi) {
        const bool zapis = adres.startsWith(u"DaneZapisano");
        Host.Odpowiadaj(zapis ? u"UstawWspolne.ZapiszUstawWspolne.A. x"_s : u"UstawWspolne.UsunUstawWspolne. A"_s,
            u"UstawWspolne."_s + adres, dane);
        EXPECT_EQ(zapis ? Ustawienia.ZapiszUstawWspolne(u"A"_s, u"x"_s) : Ustawienia.UsunUstawWspolne(u"A"_s), udane)
            << (adres + dane).toStdString();
    }
    EXPECT_EQ(TrescBledu([&] { Ustawienia.AktualizujUstawWspolne(u"A"_s, {}); }),
        u"PlugUstawWspolne : brak metody AktualizujUstawWspolne"_s);
}

TEST_F(Klienci, PrawaUzytkownika) {
    Prawa.RejestrujPrawo(u"p"_s);
    Prawa.ZapiszPrawo(u"p"_s, true);
    Prawa.ZapiszPrawo(u"p"_s, false);
    EXPECT_FALSE(Prawa.OdczytajPrawo(u"p"_s));
    EXPECT_EQ(Host.Rozmowa().remove(u"KonfigProgramu."_s),
        u"RejestrujPrawo.ID p\nNadajPrawo.ID p\nOdbierzPrawo.ID p\nOdczytajPrawo.ID p"_s);
    for (const QString& odpowiedz : {u"T"_s, u"N"_s, u"True"_s}) {
        Host.Odpowiadaj(u"KonfigProgramu.OdczytajPrawo."_s, u"KonfigProgramu.WartoscPrawa."_s, odpowiedz);
        EXPECT_EQ(Prawa.OdczytajPrawo(u"p"_s), odpowiedz == u"T");
    }
}

TEST_F(Klienci, WersjeModulow) {
    TDaneWynikWersjonatora wynik;
    const auto zablokuj = [&] {
        const TBlokadaWersji blokada = Wersjonator.ZablokujWersjeGdyNowsza(u"M"_s, 205, &wynik, true, false, u"A"_s);
        return Format(u"%d %d %s", {blokada.WynikZablokowania, blokada.IdWersjonatora, wynik.Opis()});
    };
    wynik.SetOpis(u"stary"_s);
    EXPECT_EQ(zablokuj(), u"0 0 "_s);
    Wersjonator.ZapiszWersjeModulu(205, 7);
    Wersjonator.OdblokujWersje(7);
    EXPECT_EQ(Wersjonator.DajWersjeModulu(u"M"_s), 0);
    EXPECT_EQ(Host.Rozmowa().remove(u"BazaWersjonator."_s),
        u"ZablokujWersjeGdyNowsza.ID object TDaneZablokWersj|NazwaModulu=\"M\"|WersjaModulu=205|PokazKom='T'|"
        u"NazwaAplik=\"A\"|BlokadaRestr='N'|end\n"
        u"ZapiszWersjeModulu.ID object TDaneZablokWersj|WersjaModulu=205|Id_Wersjonator=7|end\n"
        u"OdblokujWersje.ID 7\nDajWersjeModulu.ID M"_s);

    const auto odpowiadaj = [&](const QString& dane) {
        Host.Odpowiadaj(u"BazaWersjonator.ZablokujWersjeGdyNowsza."_s, u"BazaWersjonator.WynikWersjonatora."_s, dane);
    };
    TDaneZablokWersj odpowiedz;
    odpowiedz.WpiszDane({u"Id_Wersjonator", u"WynikZablokowania", u"DaneWynik.Opis"}, {7, 2, u"Łatwo"});
    odpowiadaj(odpowiedz.GetJakoString());
    EXPECT_EQ(zablokuj(), u"2 7 Łatwo"_s);
    odpowiadaj(odpowiedz.GetJakoString().chopped(12));
    EXPECT_THROW(zablokuj(), Exception);

    Host.Odpowiadaj(u"BazaWersjonator.DajWersjeModulu."_s, u"BazaWersjonator.WersjaModulu."_s, u"205"_s);
    EXPECT_EQ(Wersjonator.DajWersjeModulu(u"M"_s), 205);
}

TEST_F(Klienci, WyjatekTrafiaDoHostaAlboDoLogu) {
    Host.Odpowiadaj(u"ZapisWyjatku.ZapiszWyjatek."_s, u"ZapisWyjatku.ZapisanoWyjatek."_s, u"1"_s);
    EXPECT_EQ(ZapiszWyjatek(u"tekst"_s, true, u"komunikat"_s), 1);
    Wyjatki.WyslijPlikBledowDoQV();
    EXPECT_EQ(Host.Rozmowa(),
        u"ZapisWyjatku.ZapiszWyjatek.ID object TDaneZapisWyjatku|Wyjatek=\"tekst\"|Pokaz='T'|Komunikat=\"komunikat\"|"
        u"LogujStos='N'|end\nZapisWyjatku.WyslijPlikBledowDoQV.ID"_s);
    EXPECT_EQ(Log(), QString());

    std::jthread([] { EXPECT_EQ(ZapiszWyjatek(u"bez tłumacza"_s), 0); }).join();
    Host.OnWiadomosc = [](const QString&, const QString&) { ZglosBlad(u"awaria"_s); };
    EXPECT_EQ(ZapiszWyjatek(u"host zawiódł"_s), 0);
    EXPECT_TRUE(Log().contains(u"bez tłumacza") && Log().contains(u"host zawiódł"));
}

TEST_F(Klienci, InfoOAplikacji) {
    for (const QString& parametr : u"KontekstUzyt.Uzytkownik=Ola Aplikacja=VELMORsent NazwaProduktu=Nadzór "
                                   u"KontekstUzyt.IDOddzialu=3 KontekstProg.NowaWersja=T WersjaProgramu=1207 "
                                   u"KodOddzialu=GD"_s.split(u' '))
        Host.UstawParametr(parametr.section(u'=', 0, 0), parametr.section(u'=', 1));
    TDaneInfoPluginu info(Obsluga);
    info.Inicjuj(Konfig);
    EXPECT_FALSE(Host.Rozmowa().contains(u"NaprawaTablic"));
    EXPECT_TRUE(info.AplikacjaQV().VelmorSENT() && !info.AplikacjaQV().Tarvex());
    EXPECT_EQ(info.DajOpisPluginu(),
        u"Moduł                 - Próba\r\nWersja modułu         - 2.05\r\nUżytkownik            - Ola\r\n"
        u"Aplikacja             - Nadzór\r\nWersja aplikacji      - 12.07\r\nKod oddziału          - GD\r\n"
        u"ID oddziału           - 3\r\nNaprawa tablic        - Tak\r\nNowa wersja DB modułu - Nie\r\n"
        u"Nowa wersja aplikacji - Tak\r\n"_s);

    Host.UstawParametr(u"KontekstProg.NowaWersja"_s, u"N"_s);
    for (const QString& naprawa : {u"T"_s, u"N"_s}) {
        Host.UstawParametr(u"KontekstProg.NaprawaTablic"_s, naprawa);
        info.Inicjuj(Konfig);
        EXPECT_EQ(info.Naprawa(), naprawa == u"T");
        EXPECT_FALSE(info.NowaWersjaAplikacji());
    }
}

TEST_F(Klienci, OKodOddzialuPytaRaz) {
    Host.UstawParametr(u"KodOddzialu"_s, u"GD"_s);
    TDaneInfoPluginu info(Obsluga);
    std::jthread([&] { EXPECT_EQ(info.KodOddzialu(), QString()); }).join();  // has no way to the host
    EXPECT_EQ(info.KodOddzialu(), u"GD"_s);
    EXPECT_EQ(info.KodOddzialu(), u"GD"_s);
    info.UstawOddzial({});
    EXPECT_EQ(info.KodOddzialu(), QString());
    EXPECT_EQ(Host.Rozmowa(), u"KonfigProgramu.OdczytajParametr.ID KodOddzialu"_s);
}
