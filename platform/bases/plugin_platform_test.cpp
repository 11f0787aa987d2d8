#include "base/system/start_parameters.h"
#include "example/goods.h"
#include "persistence/facade/base_services.h"
#include "platform/bases/plugin_platform.h"
#include "platform/bases/stored_texts.h"
#include "platform/clients/host_editing.h"
#include "platform/clients/shared_settings.h"
#include "platform/register_numbers.h"
#include "services/class_repository.h"
#include "services/interfaces/program_config.h"
#include "testing/host_double.h"

namespace {

class TWspolneProby : public TUstawWspolneKonfigPluginu {
    KLASA(TWspolneProby, TUstawWspolneKonfigPluginu);
    POLE(0, Serwer, TPoleString);
};
KLASA_DEF(TWspolneProby);

class TUzytkownikaProby : public TUstawUzytkownikaKonfigPluginu {
    KLASA(TUzytkownikaProby, TUstawUzytkownikaKonfigPluginu);
    POLE(0, Kolor, TPoleString);
};
KLASA_DEF(TUzytkownikaProby);

class TKonfigUzytkownika : public TKonfigPluginu {
    KLASA(TKonfigUzytkownika, TKonfigPluginu);
    PODOBIEKT_ZAWEZONY(UstawUzytkownika, TUzytkownikaProby);
};
KLASA_DEF(TKonfigUzytkownika);

class TKonfigProby : public TKonfigPluginu {
    KLASA(TKonfigProby, TKonfigPluginu);
    PODOBIEKT_ZAWEZONY(UstawWspolne, TWspolneProby);

    bool PoprawneDane(TStringList*, int) override { return !UstawWspolne().Serwer().isEmpty(); }
};
KLASA_DEF(TKonfigProby);

bool WpiszSerwer(TKonfigPluginu& konfig) {
    JakoLubBlad<TKonfigProby>(konfig).UstawWspolne().SetSerwer(u"nowy"_s);
    konfig.SetWymagaRestartu(true);
    return true;
}

class IUslugaProby : public virtual IInterface {
public:
    static constexpr QUuid IID = "{0B0B0B0B-1111-4222-8333-444455556666}"_guid;
};

struct TUslugaProby : TQVUslugiBazowe, IUslugaProby {
    using TQVUslugiBazowe::TQVUslugiBazowe;
};

struct TModulProby : TComponent, TNieliczony, IModulPluginu, IModulPluginuOpcjonalny {
    using TComponent::TComponent;
    bool OtworzModulPluginu(QString& blad, bool, bool) override {
        blad = Blad;
        return Otwarty = Blad.isEmpty();
    }
    void ZamknijModulPluginu() override { Otwarty = false; }
    bool MoznaPominacBladOtwarcia() const override { return Opcjonalny; }

    QString Blad;
    bool Otwarty = false, Opcjonalny = false;
};

class IDostarczany : public virtual IInterface {
public:
    static constexpr QUuid IID = "{0B0B0B0B-1111-4222-8333-444455556667}"_guid;
};

struct TDostawcaProby : TComponent, TNieliczony, IQVPobierzInt {
    struct TDostarczany : TLiczony, IDostarczany {};

    using TComponent::TComponent;
    bool Aktywny() const override { return Czynny; }
    bool JestInterfejs(const QUuid& iid, const QString&) const override { return iid == IDostarczany::IID; }
    TRef<IInterface> DajUchwyt(const TZamowienie& zamowienie, TCechyInterfejsu*) override {
        if (!JestInterfejs(zamowienie.Interfejs.IID, {})) return {};
        ++Wydane;
        return Utworz<TDostarczany>();
    }

    bool Czynny = false;
    int Wydane = 0;
};

struct TPlatformaProby : TPlatformaPluginu {
    explicit TPlatformaProby(const TTworzenie& tworzenie) : TPlatformaPluginu(tworzenie) {
        Nowy<TPlugUstawWspolne>(this);
    }
    void RejestrujKlasy(IQVRejestratorUslug& rejestrator) override {
        rejestrator.RejestrujUsluge<TUslugaProby, IUslugaProby>();
    }
    void UstawCechyKlasy(const TKlasaUslugi& klasa, TCechyInterfejsu& cechy) override {
        TPlatformaPluginu::UstawCechyKlasy(klasa, cechy);
        if (ChceSingletonow) cechy.TypInstancji = tiSingleton;
    }
    bool ChceSingletonow = false;
};

struct TPlatformaZKonfigiem : TPlatformaProby {
    using TPlatformaProby::TPlatformaProby;
    void UstawDaneSterKonfiguracji(TDaneSterKonfiguracjiPluginu& dane) override {
        dane.SetNazwaUstawien(u"Opcje"_s);
        dane.KlasaKonfigPluginu = &TKonfigProby::KlasaStat();
        dane.KlasaOknaKonfigPluginu = {WpiszSerwer};
    }
};

struct TPlatformaUzytkownika : TPlatformaZKonfigiem {
    using TPlatformaZKonfigiem::TPlatformaZKonfigiem;
    void UstawDaneSterKonfiguracji(TDaneSterKonfiguracjiPluginu& dane) override {
        TPlatformaZKonfigiem::UstawDaneSterKonfiguracji(dane);
        dane.KlasaKonfigPluginu = &TKonfigUzytkownika::KlasaStat();
    }
};

template<class T> struct TTestPlatformy : TTestObslugi<T> {
    TTestPlatformy() { this->Host.UstawParametr(u"Aplikacja"_s, u"Tarvex"_s); }
    ~TTestPlatformy() override { ZapomnijTekstyUstawien(); }

    QString Po(const QString& adres) {
        this->Host.Rozmowa();
        this->Host.Wyslij(adres);
        return this->Host.Rozmowa();
    }
    QString Powitanie() { return Po(u"QVPluginy.Halo"_s); }
    QString Koniec() { return Po(u"QVPluginy.KoniecPracy"_s); }
};

using Platforma = TTestPlatformy<TPlatformaProby>;
using KonfiguracjaUzytkownika = TTestPlatformy<TPlatformaUzytkownika>;

// The host's shared settings really keep what they are given.
struct KonfiguracjaPluginu : TTestPlatformy<TPlatformaZKonfigiem> {
    KonfiguracjaPluginu() {
        Host.OnWiadomosc = [this](const QString& adres, const QString& dane) {
            if (adres.startsWith(u"UstawWspolne.Zapisz")) Ustaw(adres.section(u'.', 2, 2), dane);
        };
    }
    void Ustaw(const QString& nazwa, const QString& dane) {
        Host.Odpowiadaj(u"UstawWspolne.WczytajUstawWspolne. "_s + nazwa, u"UstawWspolne.DaneUstaw."_s, dane);
    }
    TKonfigProby Konfig;
};

}  // namespace

TEST_F(Platforma, UslugiSaOdPowitaniaDoKoncaPracy) {
    EXPECT_FALSE(Obsluga.DajInterfejs<IUslugaProby>());
    EXPECT_FALSE(Powitanie().contains(u"BladOtwarcia"));
    EXPECT_FALSE(Obsluga.DajKlaseKonfigPluginu() || Obsluga.EdytujKonfigPluginu());
    EXPECT_TRUE(Obsluga.JestInterfejs<IUslugaProby>());
    const auto usluga = TQVDostep::DajLubBlad<IUslugaProby>(nullptr, u"Archiwum"_s);
    EXPECT_EQ(JakoInterfejs<IQVIdentyfikacja>(usluga)->GetIdentyfikacja(), u"Archiwum"_s);

    EXPECT_EQ(Koniec().count(u"ZapiszParametr"), 10);
    EXPECT_FALSE(Obsluga.DajInterfejs<IUslugaProby>() || Obsluga.JestInterfejs<IUslugaProby>());
    EXPECT_EQ(Koniec(), QString());
    EXPECT_EQ(Pokazane.Tekst(), QString());
}

TEST_F(Platforma, TekstyUstawienWracajaOdWlascicielaAlboJakPrzyszly) {
    QString gridy;
    UstawWlascicielaTekstu(
        tuKonfigLGSorting, {[&] { return gridy + u'!'; }, [&](const QString& tekst) { gridy = tekst; }});
    UstawWlascicielaTekstu(tuKonfigGridow, {{}, [](const QString&) { ZglosBlad(u"nieczytelny"_s); }});
    Host.UstawParametr(u"PróbaKonfigLGSorting"_s, u"a=1"_s);
    Host.UstawParametr(u"PróbaKonfigQVForm"_s, u"cudze"_s);
    EXPECT_FALSE(Powitanie().contains(u"BladOtwarcia"));
    const QString zapis = Koniec();
    EXPECT_TRUE(zapis.contains(u"ZapiszParametr.PróbaKonfigLGSorting a=1!\n"));
    EXPECT_TRUE(zapis.contains(u"ZapiszParametr.PróbaKonfigQVForm cudze\n"));
}

// The owner of this text knows numbers only, and begins with the one of the user before.
TEST_F(Platforma, NieczytelnyTekstWracaJakPrzyszedlChybaZeUstawionoNowy) {
    int liczba = 7;
    UstawWlascicielaTekstu(tuKonfigSchowka,
        {[&] { return QString::number(liczba); },
            [&](const QString& tekst) { liczba = tekst.isEmpty() ? 0 : StrToInt(tekst); }});
    Host.UstawParametr(u"PróbaKonfigSchowka"_s, u"3 i pół"_s);
    for (const int nowa : {0, 5}) {
        Powitanie();
        EXPECT_EQ(liczba, 0);
        liczba = nowa;
        EXPECT_TRUE(Koniec().contains(nowa ? u"KonfigSchowka 5\n"_s : u"KonfigSchowka 3 i pół\n"_s));
    }
}

// The settings cannot be read at the greeting, and can at the end of work. The host may also fail when it is asked.
TEST_F(Platforma, UstawieniaKtorychHostNiePodalZostajaUNiego) {
    QString sortowanie, okna;
    const auto tekst = [](QString& gdzie) -> TWlascicielTekstu {
        return {[&gdzie] { return u'!' + gdzie; }, [&gdzie](const QString& nowy) { gdzie = nowy; }};
    };
    UstawWlascicielaTekstu(tuKonfigLGSorting, tekst(sortowanie));
    UstawWlascicielaTekstu(tuKonfigQVForm, tekst(okna));
    for (const bool zawodzi : {false, true}) {
        if (zawodzi) {
            Host.OnWiadomosc = [](const QString&, const QString& dane) {
                if (dane.startsWith(u"PróbaKonfig") || dane == u"MainForm.Handle") ZglosBlad(u"awaria hosta"_s);
            };
        }
        EXPECT_FALSE(Powitanie().contains(u"BladOtwarcia"));
        EXPECT_EQ(Log().count(u"awaria hosta"), zawodzi ? 10 : 0);
        Host.OnWiadomosc = {};
        for (const QString& nazwa : {u"Gridow"_s, u"LGSorting"_s, u"QVForm"_s})
            Host.UstawParametr(u"PróbaKonfig"_s + nazwa, u"a=1"_s);
        okna = u"b=2"_s;
        const QString zapis = Koniec();
        EXPECT_FALSE(zapis.contains(u"ZapiszParametr.PróbaKonfigGridow"));
        EXPECT_FALSE(zapis.contains(u"ZapiszParametr.PróbaKonfigLGSorting"));
        EXPECT_TRUE(zapis.contains(u"ZapiszParametr.PróbaKonfigQVForm !b=2\n"));
        EXPECT_EQ(zapis.count(u"ZapiszParametr"), 8);
    }
}

TEST_F(Platforma, UstawieniaPoprzedniegoUzytkownikaNieTrafiajaDoNastepnego) {
    const auto wita = [&](const QString& kto) {
        Host.UstawParametr(u"KontekstUzyt.Uzytkownik"_s, kto);
        Host.UstawParametr(u"PróbaKonfigQVForm"_s, u"okna "_s + kto);
        return Powitanie();
    };
    wita(u"Ala"_s);
    EXPECT_FALSE(wita(u"Ala"_s).contains(u"KonfigQVForm"));
    EXPECT_FALSE(wita({}).contains(u"KonfigQVForm"));  // a host that has not answered
    const QString zmiana = wita(u"Jan"_s);
    EXPECT_TRUE(zmiana.contains(u"OdczytajParametr.ID PróbaKonfigQVForm") && !zmiana.contains(u"ZapiszParametr"));
    EXPECT_TRUE(Koniec().contains(u"PróbaKonfigQVForm okna Jan\n"));
}

// A host whose message centre serves one thread at a time lets the others wait, also for an answer of ours.
TEST_F(Platforma, NiktNieCzekaBezKoncaNaWatekKtoryPytaHosta) {
    Host.OnWiadomosc = [&, bylo = false](const QString&, const QString& dane) mutable {
        if (dane != u"PróbaKonfigGridow" || std::exchange(bylo, true)) return;
        std::jthread([&] { Host.Wyslij(u"QVPluginy.KoniecPracy"_s); }).join();
        std::jthread([&] { Host.Wyslij(u"QVPluginy.Halo"_s); }).join();
    };
    const QString rozmowa = Powitanie();
    EXPECT_EQ(rozmowa.count(u"<QVPluginy.Jestem"), 2);
    EXPECT_FALSE(rozmowa.contains(u"BladOtwarcia"));
    EXPECT_TRUE(Obsluga.DajInterfejs<IUslugaProby>());
}

TEST_F(Platforma, HostMozeRzucicCokolwiek) {
    Powitanie();
    Host.OnWiadomosc = [](const QString& adres, const QString&) {
        if (adres.startsWith(u"KonfigProgramu.")) throw 5;
    };
    Host.Wyslij(u"QVPluginy.KoniecPracy"_s);
    EXPECT_EQ(Log().count(u"nieznany błąd aplikacji"), 10);
    EXPECT_THROW(Host.Wyslij(u"QVPluginy.Halo"_s), int);  // it gets back its own
}

TEST_F(Platforma, NieudaneOtwarciePodajePowodINiczegoNieZapisuje) {
    auto& dobry = Nowy<TModulProby>(&Obsluga);
    auto& zly = Nowy<TModulProby>(&Obsluga);
    zly.Blad = u"brak licencji"_s;
    EXPECT_TRUE(Powitanie().contains(u"BladOtwarcia=\"brak licencji\""));
    EXPECT_FALSE(dobry.Otwarty || Obsluga.DajInterfejs<IUslugaProby>());
    EXPECT_EQ(Koniec(), QString());

    zly.Opcjonalny = true;
    const QString rozmowa = Powitanie();
    EXPECT_TRUE(rozmowa.contains(u"podczas otwierania") && !rozmowa.contains(u"BladOtwarcia"));
    EXPECT_TRUE(dobry.Otwarty && Obsluga.ModulSprawdzony());
}

TEST_F(Platforma, KlasaKtoraNieZniesieWspoldzieleniaZatrzymujeOtwarcie) {
    Obsluga.ChceSingletonow = true;
    EXPECT_TRUE(TrescBledu([&] { Powitanie(); }).startsWith(u"Niezgodność typu instacji klasy "));
}

TEST_F(Platforma, KoniecPracyWTrakcieOtwarciaZamykaPoNim) {
    Host.OnWiadomosc = [&](const QString&, const QString& dane) {
        if (dane == u"PróbaKonfigGridow") Host.Wyslij(u"QVPluginy.KoniecPracy"_s);
    };
    EXPECT_TRUE(Powitanie().contains(u"BladOtwarcia"));
    EXPECT_FALSE(Obsluga.DajInterfejs<IUslugaProby>());
}

TEST_F(Platforma, CzynnyDostawcaZasilaPule) {
    auto& dostawca = Nowy<TDostawcaProby>(&Obsluga);
    Powitanie();
    EXPECT_FALSE(Obsluga.JestInterfejs<IDostarczany>() || Obsluga.DajInterfejs<IDostarczany>());
    dostawca.Czynny = true;
    EXPECT_TRUE(Obsluga.JestInterfejs<IDostarczany>());
    for (int raz = 0; raz < 2; ++raz)
        EXPECT_TRUE(Obsluga.DajInterfejs<IDostarczany>());
    EXPECT_EQ(dostawca.Wydane, 1);
    Zwolnij(dostawca);
    EXPECT_FALSE(Obsluga.JestInterfejs<IDostarczany>());
}

TEST_F(Platforma, DomyslnaPlatformaJestJedna) {
    TRejestratorModulowPlatformy rejestrator(Obsluga);
    EXPECT_EQ(&rejestrator.PlatformaDomyslna<TModulProby>(), &rejestrator.PlatformaDomyslna<TModulProby>());
    EXPECT_TRUE(Obsluga.FindComponent(u"PlatformaModulowDef"));
    EXPECT_TRUE(TrescBledu([&] { rejestrator.PlatformaDomyslna<TComponent>(); }).contains(u"innym typie (TComponent)"));
}

TEST(PlatformaWUruchamiaczu, MaTylkoZapisWyjatkow) {
    RozpoznajUruchamiacz(u"/bin/RunDLL32.exe"_s);
    auto& platforma = Nowy<TPlatformaPluginu>(nullptr);
    RozpoznajUruchamiacz({});
    EXPECT_EQ(platforma.Components().size(), 1);
    EXPECT_FALSE(platforma.DajInterfejs<IKonfigProgramu>());
    Zwolnij(platforma);
}

TEST_F(KonfiguracjaPluginu, DrugiOdczytPytaTylkoOWyroznik) {
    EXPECT_TRUE(Powitanie().contains(u"MaKonfig='T'"));
    EXPECT_FALSE(Obsluga.WczytajKonfigPluginu(Konfig));
    EXPECT_TRUE(Host.Rozmowa().contains(u"skonfigurowany"));

    Po(u"QVPluginy.Konfiguruj.Próba"_s);
    EXPECT_TRUE(Pokazane.Tekst().contains(u"wymaga ponownego uruchomienia"));
    EXPECT_TRUE(Obsluga.WczytajKonfigPluginu(Konfig));
    Host.Rozmowa();
    Konfig.ZerujDane();
    EXPECT_TRUE(Obsluga.WczytajKonfigPluginu(Konfig));
    EXPECT_EQ(Konfig.UstawWspolne().Serwer(), u"nowy"_s);
    EXPECT_EQ(Host.Rozmowa(), u"UstawWspolne.WczytajUstawWspolne.ID OpcjeWyr"_s);

    Ustaw(u"OpcjeWyr"_s, {});  // the host has lost its database
    EXPECT_FALSE(Obsluga.WczytajKonfigPluginu(Konfig));
    EXPECT_TRUE(Host.Rozmowa().contains(u"jest ona uszkodzona"));
}

TEST_F(KonfiguracjaPluginu, PrzyPowitaniuPoprawiaJaTylkoUprawniony) {
    EXPECT_FALSE(Powitanie().contains(u"ZapiszUstawWspolne"));
    Host.Odpowiadaj(u"KonfigProgramu.OdczytajPrawo. prwKonfiguracji"_s, u"KonfigProgramu.WartoscPrawa."_s, u"T"_s);
    EXPECT_TRUE(Powitanie().contains(u"Serwer=\"nowy\""));
    EXPECT_FALSE(Powitanie().contains(u"ZapiszUstawWspolne"));
}

TEST_F(KonfiguracjaUzytkownika, WracaZParametrowProgramu) {
    Host.OnWiadomosc = [this](const QString& adres, const QString& dane) {
        if (adres.startsWith(u"KonfigProgramu.ZapiszParametr.")) Host.UstawParametr(adres.section(u'.', 2), dane);
    };
    for (const QString& kolor : {u"żółty"_s, u"szary"_s}) {
        TKonfigUzytkownika zapisana, odczytana;
        zapisana.UstawUzytkownika().SetKolor(kolor);
        Obsluga.ZapiszKonfigPluginu(zapisana);
        Host.Rozmowa();
        EXPECT_TRUE(Obsluga.WczytajKonfigPluginu(odczytana));
        EXPECT_EQ(odczytana.UstawUzytkownika().Kolor(), kolor);
        EXPECT_EQ(
            Host.Rozmowa(), u"KonfigProgramu.OdczytajParametr.ID OpcjeWyr\nKonfigProgramu.OdczytajParametr.ID Opcje"_s);
    }
}

TEST(DaneSterKonfiguracji, WymieniajaBraki) {
    TDaneSterKonfiguracjiPluginu dane;
    TStringList bledy;
    EXPECT_FALSE(dane.DanePoprawne(bledy));
    EXPECT_EQ(bledy.Text(),
        u"brak nazwy ustawień\r\nnie podano klasy konfiguracji modułu\r\nnie podano okna konfiguracji modułu\r\n"_s);
}

// ---- Editing in a window of the host

TEST_F(Platforma, OdpowiedzTrafiaDoNajglebszejEdycji) {
    TTowar zewnetrzny, wewnetrzny;
    zewnetrzny.SetKodCN(u"1"_s);
    wewnetrzny.SetKodCN(u"2"_s);
    Host.OnWiadomosc = [&](const QString& adres, const QString& dane) {
        if (dane.contains(u"\"1\"")) {
            EXPECT_TRUE(EdytujDaneWOknieHosta(wewnetrzny, false, nullptr));
            return;  // and the user cancels the outer window
        }
        Host.Wyslij(u"JadroKlas.DanePoEdycji."_s + TTestowyHost::Ident(adres), QString(dane).replace(u'2', u'3'));
    };
    EXPECT_FALSE(EdytujDaneWOknieHosta(zewnetrzny, false, nullptr));
    EXPECT_EQ(zewnetrzny.KodCN() + wewnetrzny.KodCN(), u"13"_s);

    wewnetrzny.SetKodCN(u"2"_s);
    EXPECT_FALSE(EdytujDaneWOknieHosta(wewnetrzny, /*podglad=*/true, nullptr));
    EXPECT_EQ(wewnetrzny.KodCN(), u"2"_s);
    EXPECT_TRUE(Host.Rozmowa().contains(u"JadroKlas.PodgladDanych."));
}

TEST_F(Platforma, ParametryEdycjiJadaZObiektem) {
    JadroKlas().RejestrujFunEdycji(TTowar::KlasaStat(), [](TPole& pole, bool, TObiektBazowy* parametry) {
        JakoLubBlad<TTowar>(pole).SetKodCN(u"obiekt"_s);
        JakoLubBlad<TTowar>(*parametry).SetKodCN(u"param"_s);
        return true;
    });
    Host.OnWiadomosc = [&](const QString& adres, const QString& dane) {
        TDanePlugDefOknoEdycji uHosta;
        uHosta.SetJakoString(dane);
        ASSERT_TRUE(uHosta.EdytujDane());
        Host.Wyslij(u"JadroKlas.DanePoEdycjiEx."_s + TTestowyHost::Ident(adres), uHosta.GetJakoString());
    };
    TTowar towar, osobne;
    osobne.SetKodCN(u"x"_s);
    towar.Skladniki().Dodaj().SetKodCN(u"x"_s);
    EXPECT_TRUE(EdytujDaneWOknieHosta(towar, false, &osobne));
    EXPECT_EQ(towar.KodCN() + osobne.KodCN(), u"obiektparam"_s);
    EXPECT_FALSE(towar.Rodzic() || osobne.Rodzic());
    EXPECT_TRUE(EdytujDaneWOknieHosta(towar, false, towar.Skladniki()[0]));
    EXPECT_EQ(towar.Skladniki()[0]->KodCN(), u"param"_s);
    JadroKlas().RejestrujFunEdycji(TTowar::KlasaStat(), {});
}

TEST_F(Platforma, ZlaOdpowiedzEdycjiNiczegoNiePsuje) {
    TTowar towar, inny;
    towar.Skladniki().Dodaj().SetKodCN(u"1"_s);
    Host.Odpowiadaj(u"JadroKlas.EdytujDane."_s, u"JadroKlas.DanePoEdycji."_s, u"object TTowar Ilosc="_s);
    EXPECT_THROW(EdytujDaneWOknieHosta(towar, false, nullptr), Exception);
    ASSERT_EQ(towar.Skladniki().GetIleObiektow(), 1);

    // The parameters went inside the object, and come back beside one that no longer has them.
    TTowar parametry;
    inny.SetKodCN(u"2"_s);
    parametry.SetKodCN(u"3"_s);
    Host.Odpowiadaj(u"JadroKlas.EdytujDaneEx."_s, u"JadroKlas.DanePoEdycjiEx."_s,
        PolskiAnsiNaString(TDanePlugDefOknoEdycji().RozpakujZ(inny, false, &parametry)));
    EXPECT_TRUE(EdytujDaneWOknieHosta(towar, false, towar.Skladniki()[0]));
    EXPECT_EQ(towar.GetJakoString(), inny.GetJakoString());
}

TEST(NumerZRejestru, ZakresKonczySieNaOstatniejPozycji) {
    const auto numer = [](int zestaw, bool tylkoKolejny, bool zKolejnym) {
        return ZbudujNumerIDate(10, 7, zestaw, EncodeDate(2024, 3, 5), tylkoKolejny, zKolejnym, 5, 11);
    };
    EXPECT_EQ(numer(0, false, false), u"20240305-10..14"_s);
    EXPECT_EQ(numer(1, false, true), u"20240305-8/15..19"_s);
    EXPECT_EQ(numer(2, true, false), u"20240305-20"_s);
    EXPECT_EQ(numer(2, true, true), u"20240305-9"_s);
    EXPECT_EQ(numer(3, false, false), u"20240305-25"_s);  // the entry knows of no such position
}
