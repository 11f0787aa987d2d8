#include "platform/clients/program_config.h"
#include "testing/host_double.h"
#include <barrier>
#include <latch>

namespace {

struct TKlient : TPlugBazowy {
    explicit TKlient(const TTworzenie& tworzenie, const QString& ident = {}) : TPlugBazowy(tworzenie, ident) {
        OczekujOdpowiedzi({u"U.Wynik."});
        OczekujBledu(u"U.Blad.");
    }
    using TPlugBazowy::DajDaneWiad, TPlugBazowy::DajGUIDWiad, TPlugBazowy::DajIZerujDaneBlad,
        TPlugBazowy::OdpowiedzWiad, TPlugBazowy::OdpowiedzWiadAnsi, TPlugBazowy::WyslijWiad,
        TPlugBazowy::WyslijWiadAnsiZOdp, TPlugBazowy::WyslijWiadZOdp, TPlugBazowy::WyslijWiadZOdpAnsi,
        TPlugBazowy::ZglosBladWiad, TPlugBazowy::UstawGUIDWiad;

    void RejestrujMaski() override { RejestrujMaskeWiad(u"U.Zdarzenie"); }
    int PrzetworzWiad(const TWiadomosc& wiadomosc) override {
        return OnWiadomosc ? OnWiadomosc(wiadomosc) : TPlugBazowy::PrzetworzWiad(wiadomosc);
    }
    std::function<int(const TWiadomosc&)> OnWiadomosc;
};

struct Plugi : TTestObslugi<> {
    int Odpowiedz(const QString& poczatek, const QString& zapytanie, const QString& dane) {
        return Host.Wyslij(poczatek + TTestowyHost::Ident(zapytanie), dane);
    }
    void OdpowiadajEchem() {
        Host.OnWiadomosc = [this](const QString& adres, const QString& dane) { Odpowiedz(u"U.Wynik."_s, adres, dane); };
    }

    TKlient& Klient = Nowy<TKlient>(&Obsluga);
};

}  // namespace

TEST_F(Plugi, IdentyfikatorZapytania) {
    QStringList identy;
    Host.OnWiadomosc = [&](const QString&, const QString&) { identy.append(Klient.DajGUIDWiad()); };
    Klient.WyslijWiad(u"U.Daj.", u"1");
    Klient.WyslijWiad(u"U.Daj.", u"2");
    Klient.WyslijWiad(u"U.Daj.", u"3", u"moj"_s);
    Klient.WyslijWiad(u"U.Powiadom");
    EXPECT_EQ(Host.Rozmowa(), u"U.Daj.ID 1\nU.Daj.ID 2\nU.Daj.moj 3\nU.Powiadom"_s);
    EXPECT_NE(identy[0], identy[1]);
    EXPECT_EQ(identy[2], u"moj"_s);
    EXPECT_EQ(Klient.DajGUIDWiad(), QString());
}

TEST_F(Plugi, PostacieOdpowiedzi) {
    OdpowiadajEchem();
    EXPECT_TRUE(Klient.WyslijWiad(u"U.Daj.", u"Łódź"));
    EXPECT_EQ(Klient.DajDaneWiad(), u"Łódź"_s);
    EXPECT_EQ(Klient.WyslijWiadZOdp(u"U.Daj.", u"Łódź"), u"Łódź"_s);
    EXPECT_EQ(Klient.DajDaneWiad(), QString());
    EXPECT_EQ(Klient.WyslijWiadZOdpAnsi(u"U.Daj.", u"Łódź"), "\xA3\xF3\x64\x9F");
    EXPECT_EQ(Klient.WyslijWiadAnsiZOdp(u"U.Daj.", u"ŁĘŃ"_s.toUtf8()), u"ŁĘŃ"_s.toUtf8());
    EXPECT_FALSE(Klient.WyslijWiad(u"U.Daj."));  // an empty answer is none
}

TEST_F(Plugi, ObceOdpowiedziNieSaBrane) {
    QString dawne;
    Host.OnWiadomosc = [&](const QString& adres, const QString&) {
        EXPECT_EQ(Odpowiedz(u"U.Wynik."_s, dawne, u"x"_s), 0);
        EXPECT_EQ(Odpowiedz(u"u.wynik."_s, adres, u"x"_s), 0);
        EXPECT_EQ(Odpowiedz(u"U.Inny."_s, adres, u"x"_s), 0);
        std::jthread([&] { EXPECT_EQ(Odpowiedz(u"U.Wynik."_s, adres, u"x"_s), 0); }).join();
        dawne = adres;
    };
    EXPECT_FALSE(Klient.WyslijWiad(u"U.Daj."));
    EXPECT_FALSE(Klient.WyslijWiad(u"U.Daj."));
}

TEST_F(Plugi, ZagniezdzoneZapytaniaTrzymajaSwojeOdpowiedzi) {
    enum TKiedy { Nigdy, Przed, WTrakcie, Po };  // the outer request is answered, in relation to the inner one
    for (const TKiedy kiedy : {Nigdy, Przed, WTrakcie, Po}) {
        for (const QString& wewnetrzna : {QString(), u"wew"_s}) {
            SCOPED_TRACE(kiedy);
            QString zewnetrzne;
            const auto odpowiedzGdy = [&](TKiedy teraz) {
                if (teraz != kiedy) return;
                EXPECT_EQ(Odpowiedz(u"U.Wynik."_s, zewnetrzne, u"zew"_s), 1);
                EXPECT_EQ(Odpowiedz(u"U.Blad."_s, zewnetrzne, u"zew!"_s), 1);
            };
            Host.OnWiadomosc = [&](const QString& adres, const QString& dane) {
                if (dane == u"wewnętrzne") {
                    Odpowiedz(u"U.Wynik."_s, adres, wewnetrzna);
                    Odpowiedz(u"U.Blad."_s, adres, wewnetrzna);
                    return odpowiedzGdy(WTrakcie);
                }
                zewnetrzne = adres;
                odpowiedzGdy(Przed);
                EXPECT_EQ(Klient.WyslijWiad(u"U.Daj.", u"wewnętrzne"), !wewnetrzna.isEmpty());
                EXPECT_EQ(Klient.DajDaneWiad(), wewnetrzna);
                odpowiedzGdy(Po);
            };
            EXPECT_EQ(Klient.WyslijWiad(u"U.Daj."), kiedy != Nigdy);
            EXPECT_EQ(Klient.DajDaneWiad(), kiedy == Nigdy ? QString() : u"zew"_s);
            EXPECT_EQ(Klient.DajIZerujDaneBlad(), kiedy == Nigdy ? QString() : u"zew!"_s);
        }
    }
}

TEST_F(Plugi, BladUslugi) {
    Host.Odpowiadaj(u"U.Zapisz."_s, u"U.Blad."_s, u"brak miejsca"_s);
    EXPECT_FALSE(Klient.WyslijWiad(u"U.Zapisz."));
    EXPECT_EQ(TrescBledu([&] { Klient.ZglosBladWiad(false); }), u"brak miejsca"_s);
    Klient.ZglosBladWiad(false);
    EXPECT_EQ(TrescBledu([&] { Klient.ZglosBladWiad(true); }), QString());
}

TEST_F(Plugi, PrzerwaneZapytanieNieDziedziczyOdpowiedzi) {
    OdpowiadajEchem();
    Host.Odpowiadaj(u"U.Daj."_s, u"U.Blad."_s, u"dawny"_s);
    EXPECT_TRUE(Klient.WyslijWiad(u"U.Daj.", u"dawna"));

    Host.OnWiadomosc = [](const QString&, const QString&) { ZglosBlad(u"awaria"_s); };
    EXPECT_THROW(Klient.WyslijWiad(u"U.Zapisz."), QVException);
    EXPECT_EQ(Klient.DajGUIDWiad(), QString());
    EXPECT_EQ(Klient.DajDaneWiad(), QString());
    EXPECT_EQ(Klient.DajIZerujDaneBlad(), QString());
}

TEST_F(Plugi, OdlozoneWywolaniaNieWchodzaWSrodekZapytania) {
    OdpowiadajEchem();
    bool wykonane = false;
    WykonajWWatkuGlownym([&] { wykonane = true; });
    EXPECT_TRUE(Klient.WyslijWiad(u"U.Daj.", u"1"));
    EXPECT_FALSE(wykonane);
    Host.Wyslij({});
    EXPECT_TRUE(wykonane);
}

TEST_F(Plugi, KazdyWatekDostajeSwojaOdpowiedz) {
    std::barrier obaCzekaja(2);
    Host.OnWiadomosc = [&](const QString& adres, const QString& dane) {
        obaCzekaja.arrive_and_wait();
        Odpowiedz(u"U.Wynik."_s, adres, dane);
        obaCzekaja.arrive_and_wait();
    };
    const auto pytaj = [&](const QString& kto) {
        const TZTlumaczem wHoscie(Host);
        for (int i = 0; i < 100; ++i) {
            Klient.WyslijWiad(u"U.Daj.", kto.arg(i), u"ten sam"_s);
            EXPECT_EQ(Klient.DajDaneWiad(), kto.arg(i));
        }
    };
    const std::jthread drugi(pytaj, u"drugi %1"_s);
    pytaj(u"pierwszy %1"_s);
}

TEST_F(Plugi, KoniecWatkuZwalniaJegoZmienne) {
    OdpowiadajEchem();
    Klient.WyslijWiad(u"U.Daj.", u"główny");
    std::jthread([&] {
        const TZTlumaczem wHoscie(Host);
        const QString id = QString::number(IDBiezacegoWatku());
        for (const QString& dane : {u"E="_s + id, u"K="_s + id, u"inne"_s, QString()}) {
            Klient.WyslijWiad(u"U.Daj.", u"roboczy");
            Host.Wyslij(u"QVPluginy.KoniecWatku"_s, dane);
            EXPECT_EQ(Klient.DajDaneWiad(), QString());
        }
    }).join();
    Host.Wyslij(u"QVPluginy.KoniecWatku"_s);
    Host.Wyslij(u"QVPluginy.ZwolnijZasoby"_s);
    EXPECT_EQ(Klient.DajDaneWiad(), u"główny"_s);
}

TEST_F(Plugi, WlasneDaneChronioneTrzymajaOdpowiedziISlyszaOKoncuWatku) {
    struct TDane : TDaneChronionePluga {
        void ZwolnijZasobyWatku(qint64 idWatku) override {
            TDaneChronionePluga::ZwolnijZasobyWatku(idWatku);
            Zwolnione.push_back(idWatku);
        }
        std::vector<qint64> Zwolnione;
    };
    struct TKlientZDanymi : TKlient {
        using TKlient::DaneChronione, TKlient::TKlient;
        TKlasaDanychChronionych KlasaDanychChronionych() const override { return KlasaDanychPluga<TDane>; }
    };
    auto& klient = Nowy<TKlientZDanymi>(&Obsluga);
    const auto& dane = dynamic_cast<TDane&>(klient.DaneChronione());
    OdpowiadajEchem();
    klient.WyslijWiad(u"U.Daj.", u"moje");
    EXPECT_EQ(dane.CzytajZmienna(&TZmieneWatkowePluga::DaneWiad), u"moje"_s);
    Host.Wyslij(u"QVPluginy.KoniecWatku"_s, u"E=%1"_s.arg(IDBiezacegoWatku()));
    EXPECT_EQ(dane.Zwolnione, std::vector{IDBiezacegoWatku()});
    EXPECT_EQ(klient.DajDaneWiad(), QString());
}

TEST_F(Plugi, ZwolnijZasobyDotyczyZakonczonychWatkowZeZmiennymi) {
    struct TPlugZZasobami : TPlugBazowy {
        using TPlugBazowy::TPlugBazowy;
        void ZwolnijZasobyWatku(qint64 idWatku) override { Zwolnione.push_back(idWatku); }
        std::vector<qint64> Zwolnione;
    };
    const auto& plug = Nowy<TPlugZZasobami>(&Obsluga);
    DaneChronioneWspolne().Wyczysc();
    OdpowiadajEchem();
    qint64 ostatni = 0;
    for (const QString& dane : {QString(), u"zostaje"_s})
        std::jthread([&] {
            const TZTlumaczem wHoscie(Host);
            Klient.WyslijWiad(u"U.Daj.", dane);
            ostatni = IDBiezacegoWatku();
        }).join();
    std::jthread([&] { EXPECT_EQ(Klient.DajDaneWiad(), QString()); }).join();  // mostly under the same system number
    Host.Wyslij(u"QVPluginy.ZwolnijZasoby"_s);
    Host.Wyslij(u"QVPluginy.ZwolnijZasoby"_s);
    EXPECT_EQ(plug.Zwolnione, std::vector{ostatni});
}

TEST_F(Plugi, WiadomoscIdzieDoPierwszegoKtoryJaWezmie) {
    TZapiski slady;
    const auto dodaj = [&](const QString& nazwa, int wynik, const QString& ident) {
        Nowy<TKlient>(&Obsluga, ident).OnWiadomosc = [=, &slady](const TWiadomosc& wiadomosc) {
            slady.Dodaj(nazwa + u':' + wiadomosc.Adres() + wiadomosc.Dane());
            return wynik;
        };
    };
    dodaj(u"a"_s, 0, {});
    dodaj(u"b"_s, 1, u"QVIdentSluch7"_s);
    dodaj(u"c"_s, 2, {});
    dodaj(u"d"_s, 1, {});
    EXPECT_EQ(Host.Wyslij(u"X.Y"_s, u"!"_s), 2);
    EXPECT_EQ(Host.Wyslij(u"XQVIdentSluch7.Y"_s, u"?"_s), 1);
    EXPECT_EQ(Host.Wyslij(u"XQVIdentSluch8.Y"_s), 0);
    EXPECT_EQ(slady.Tekst(), u"a:X.Y! c:X.Y! b:X.Y?"_s);
}

TEST_F(Plugi, IdentSluchaczaStoiWAdresach) {
    TKlient& klient = Nowy<TKlient>(&Obsluga, u"QVIdentSluch7"_s);
    EXPECT_TRUE(Maski().endsWith(u"DajInfoOPamieci.* U.Zdarzenie UQVIdentSluch7.Zdarzenie"));
    Host.Odpowiadaj(u"UQVIdentSluch7.Daj."_s, u"UQVIdentSluch7.Wynik."_s, u"jest"_s);
    EXPECT_EQ(klient.WyslijWiadZOdp(u"U.Daj."), u"jest"_s);
    klient.OdpowiedzWiad(u"U.A", u"1");
    klient.OdpowiedzWiadAnsi(u"U.B", "2");
    EXPECT_EQ(Host.Rozmowa(), u"UQVIdentSluch7.Daj.ID\n<UQVIdentSluch7.A 1\n<UQVIdentSluch7.B 2"_s);

    klient.OnWiadomosc = [](const TWiadomosc& wiadomosc) { return int(wiadomosc.Adres() == u"U.A.x"); };
    EXPECT_EQ(Host.Wyslij(u"UQVIdentSluch7.A.xQVIdentSluch7"_s), 1);
}

TEST_F(Plugi, PrzychodzaIOdchodzaWTrakcieWiadomosci) {
    TKlient& nastepny = Nowy<TKlient>(&Obsluga);
    nastepny.OnWiadomosc = [](const TWiadomosc&) { return 1; };
    Klient.OnWiadomosc = [&](const TWiadomosc&) {
        EXPECT_THROW(Zwolnij(Klient), QVException);
        EXPECT_THROW(Zwolnij(Obsluga), QVException);
        Zwolnij(nastepny);
        Nowy<TKlient>(&Obsluga).OnWiadomosc = [](const TWiadomosc&) { return 2; };
        return 0;
    };
    EXPECT_EQ(Host.Wyslij(u"X.Y"_s), 2);
}

TEST_F(Plugi, ZwolnienieCzekaNaWatekKtoryWciazDostajeOdpowiedzi) {
    std::latch wSrodku(1), zwalniany(1);
    std::atomic<bool> odpowiedziano = false;
    Host.OnWiadomosc = [&](const QString& adres, const QString&) {
        WykonajWWatkuGlownym([&] { zwalniany.count_down(); });  // runs while Zwolnij waits
        wSrodku.count_down();
        zwalniany.wait();
        Odpowiedz(u"U.Wynik."_s, adres, u"jest"_s);
        odpowiedziano = true;
    };
    const std::jthread watek([&] {
        const TZTlumaczem wHoscie(Host);
        EXPECT_EQ(Klient.WyslijWiadZOdp(u"U.Daj."), u"jest"_s);
    });
    wSrodku.wait();
    Zwolnij(Klient);
    EXPECT_TRUE(odpowiedziano);
}

TEST_F(Plugi, ZwolnienieCzekaNaWatekKtoryWzialPlugZJadra) {
    Host.UstawParametr(u"Aplikacja"_s, u"Tarvex"_s);
    TComponent& plug = Nowy<TPlugKonfigProgramu>(&Obsluga);
    std::latch wziety(1);
    std::atomic<bool> zwalniany = false;
    const std::jthread watek([&] {
        const TZTlumaczem wHoscie(Host);
        const auto konfig = JadroKlas().DajInterfejsLubBlad<IKonfigProgramu>();
        wziety.count_down();
        Doczekaj([&] { return zwalniany.load(); });
        EXPECT_FALSE(JadroKlas().DajInterfejs<IKonfigProgramu>());
        EXPECT_EQ(konfig->OdczytajParametr(u"Aplikacja"_s), u"Tarvex"_s);
    });
    wziety.wait();
    WykonajWWatkuGlownym([&] { zwalniany = true; });  // runs while Zwolnij waits
    Zwolnij(plug);
    EXPECT_TRUE(zwalniany.exchange(true));
}

TEST_F(Plugi, PrzychodzaIOdchodzaPodObciazeniem) {
    std::atomic<int> wiadomosci = 0;
    const auto wysylaj = [&](const std::stop_token& koniec) {
        for (; !koniec.stop_requested(); ++wiadomosci) {
            Host.Wyslij(u"X.Y"_s);
            if (const auto konfig = JadroKlas().DajInterfejs<IKonfigProgramu>()) konfig->OdczytajParametr(u"A"_s);
        }
    };
    const std::jthread pierwszy(wysylaj), drugi(wysylaj);
    for (int i = 0; i < 1000 || wiadomosci < 1000; ++i)
        Zwolnij(Nowy<TPlugKonfigProgramu>(&Obsluga));
}

TEST_F(Plugi, NieudaneTworzenieNieZostawiaSladow) {
    struct TNieudana : TObslugaKomunikatow {
        explicit TNieudana(const TTworzenie& tworzenie) : TObslugaKomunikatow(tworzenie) {
            Nowy<TKlient>(this, u"QVIdentSluch7"_s);
            ZglosBlad(u"awaria"_s);
        }
    };
    EXPECT_THROW(Nowy<TNieudana>(nullptr), QVException);
    EXPECT_THROW(Nowy<TKlient>(&Klient), EInvalidCast);
    EXPECT_EQ(JadroKlas().DajInterfejs<IIdentSluchacza>().Wsk(), &Klient);
}

TEST_F(Plugi, OdpowiedzPodWlasnymIdentyfikatorem) {
    Klient.UstawGUIDWiad(u"moj"_s);
    EXPECT_EQ(Host.Wyslij(u"U.Wynik.cudzy"_s, u"1"_s), 0);
    EXPECT_EQ(Host.Wyslij(u"U.Wynik.moj"_s, u"2"_s), 1);
    EXPECT_EQ(Klient.DajDaneWiad(), u"2"_s);

    Host.OnWiadomosc = [&](const QString&, const QString&) {
        Klient.UstawGUIDWiad(u"inny"_s);
        Host.Wyslij(u"U.Wynik.inny"_s, u"3"_s);
    };
    EXPECT_EQ(Klient.WyslijWiadZOdp(u"U.Daj."), u"3"_s);
    EXPECT_EQ(Klient.DajGUIDWiad(), u"moj"_s);
}

// Other modules count their threads from 1, or take the system's numbers.
TEST_F(Plugi, KoniecCudzegoWatkuNieZabieraOdpowiedzi) {
    OdpowiadajEchem();
    Klient.WyslijWiad(u"U.Daj.", u"moja");
    for (int numer = 1; numer < 2000; ++numer)
        Host.Wyslij(u"QVPluginy.KoniecWatku"_s, u"E=%1"_s.arg(numer));
    EXPECT_EQ(Klient.DajDaneWiad(), u"moja"_s);
}
