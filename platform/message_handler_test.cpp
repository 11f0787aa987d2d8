#include "base/core/digits.h"
#include "base/model/memory_tracer.h"
#include "platform/clients/error_log.h"
#include "platform/clients/program_config.h"
#include "platform/version_check.h"
#include "services/ole_thread.h"
#include "testing/host_double.h"

namespace {

struct TObslugaProbna : TObslugaKomunikatow {
    explicit TObslugaProbna(const TTworzenie& tworzenie) : TObslugaKomunikatow(tworzenie) {
        Nowy<TPlugKonfigProgramu>(this);
        Nowy<TPlugZapisWyjatku>(this);
    }
    bool OtworzModul() override { return TObslugaKomunikatow::OtworzModul() && Otwiera; }
    int PrzetworzCykl() override { return Cykl(); }
    void EdytujKonfig() override { Slady.Dodaj(u"konfig"_s); }
    void ZarazKoniec() override { Slady.Dodaj(u"zaraz"_s); }
    void KoniecWatku() override { Slady.Dodaj(u"wątek"_s); }
    void PoKoncuPracy() override { Slady.Dodaj(u"po"_s); }
    void KoniecPracy(const QString& powod) override {
        Slady.Dodaj(u"koniec:"_s + powod);
        if (powod == u"awaria") ZglosBlad(powod);
    }
    std::optional<int> DajMinWersjeAplikacji() const override { return MinWersja; }

    bool Otwiera = true;
    std::optional<int> MinWersja;
    std::function<int()> Cykl;
    TZapiski Slady;
};

struct Komunikaty : TTestObslugi<TObslugaProbna> {};

}  // namespace

TEST_F(Komunikaty, TlumaczJestBiezacyNaCzasWywolania) {
    EXPECT_EQ(Obsluga.OdbierzWiad("QVPluginy.ZarazKoniec", "", nullptr), 0);
    EXPECT_EQ(Obsluga.Slady.Tekst(), QString());

    TTestowyHost inny({});
    Obsluga.OdbierzWiad("DajInfoOPamieci.x", "", &inny);
    EXPECT_THROW(Obsluga.OdbierzWiad("QVPluginy.KoniecPracy", "awaria", &inny), QVException);
    EXPECT_EQ(AktTlumacz(), &Host);
    EXPECT_EQ(inny.Referencje, 0);
    EXPECT_NE(inny.Rozmowa(), QString());
    EXPECT_EQ(Host.Rozmowa(), QString());
}

TEST_F(Komunikaty, KrokiZycia) {
    for (const QString& adres :
        u"Konfiguruj.Próba Konfiguruj ZARAZKONIEC ZarazKoniec. KoniecWatku Blokada KoniecPracy"_s.split(u' '))
        EXPECT_EQ(Host.Wyslij(u"QVPluginy."_s + adres), 0);
    Host.Wyslij(u"QVPluginy.KoniecWatku"_s, u"E=123"_s);
    EXPECT_THROW(Host.Wyslij(u"QVPluginy.KoniecPracy"_s, u"awaria"_s), QVException);
    EXPECT_EQ(Obsluga.Slady.Tekst(), u"konfig zaraz wątek koniec:Blokada po koniec: po koniec:awaria po"_s);

    Host.Wyslij(u"QVPluginy.ZaznaczonoNaprawaTablic"_s);
    EXPECT_TRUE(ZaznaczonoNaprawaTablic());
}

TEST_F(Komunikaty, Powitanie) {
    struct TOtwierany : TPlugBazowy {
        using TPlugBazowy::TPlugBazowy;
        void OtworzPluga() override { WyslijWiad(u"Otwarty"); }
    };
    Nowy<TOtwierany>(&Obsluga);
    Host.Odpowiadaj(u"Application.GetValue."_s, u"Application.ValueOf."_s, u"4242"_s);
    Host.UstawParametr(u"TrybOffline"_s, u"True"_s);
    const QString otwarcie = u"KonfigProgramu.OdczytajParametr.ID TrybOffline\nOtwarty\n<QVPluginy.Jestem object "
                             u"TModulDod|Nazwa=\"Wew\"|Wersja=\"2.05\"|Opis=\"Do prĂłb\"|"_s;
    Obsluga.Otwiera = false;
    Host.Wyslij(u"QVPluginy.Halo"_s);
    EXPECT_EQ(Host.Rozmowa(),
        u"Application.GetValue.ID MainForm.Handle\n"_s + otwarcie + u"BladOtwarcia=\"nieznany bĹ‚Ä…d\"|end"_s);
    EXPECT_FALSE(Obsluga.ModulOtwarty());
    EXPECT_TRUE(TrybOffline());

    Obsluga.Otwiera = true;
    Host.Wyslij(u"QVPluginy.Halo"_s);
    EXPECT_EQ(Host.Rozmowa(), otwarcie + u"end"_s);
    EXPECT_TRUE(Obsluga.ModulOtwarty());

    EXPECT_EQ(Host.Wyslij(u"Application.ValueOf.inny"_s, u"7"_s), 0);
    EXPECT_EQ(Obsluga.UchwytOknaGlownego(), 4242);
    EXPECT_EQ(Host.Wyslij(u"Application.ValueOf.6sAkjVhwZ3j4S9wmF7sOI9"_s, u"7"_s), 1);
    EXPECT_EQ(Host.Wyslij(u"Application.ValueOf.6sAkjVhwZ3j4S9wmF7sOI9"_s), 1);  // there is no window any more
    EXPECT_EQ(Obsluga.UchwytOknaGlownego(), 0);
    Host.Wyslij(u"Application.ValueOf.6sAkjVhwZ3j4S9wmF7sOI9"_s, u"7"_s);
    Host.Wyslij(u"FreeLibrary"_s);
    EXPECT_EQ(Obsluga.UchwytOknaGlownego(), 0);
}

TEST_F(Komunikaty, ZaStaraAplikacja) {
    Obsluga.MinWersja = 205;
    Host.UstawParametr(u"KontekstProg.WersjaTablic"_s, u"204"_s);
    Host.UstawParametr(u"KontekstProg.Aplikacja"_s, u"Tarvex"_s);
    Host.Wyslij(u"QVPluginy.Halo"_s);
    const QString rozmowa = Host.Rozmowa();
    EXPECT_EQ(rozmowa.count(u"Podpowiedzi.PokazPodpowiedz"), 1);
    EXPECT_TRUE(rozmowa.contains(u"Flagi=268500992") && rozmowa.contains(u"TrybOffline"));
    TModulDod modul;
    modul.SetJakoString(rozmowa.section(u"Jestem "_s, 1).replace(u'|', u'\n'));
    EXPECT_EQ(modul.BladOtwarcia(),
        u"Moduł Próba jest niedostępny, ponieważ wymaga\raplikacji Tarvex w wersji co najmniej 2.05!\r"_s);

    EXPECT_FALSE(DajWeryfikacjeWersji().WersjaZgodna(false));
    EXPECT_EQ(Host.Rozmowa(), QString());
    Host.Wyslij(u"QVPluginy.Konfiguruj.Próba"_s);
    EXPECT_TRUE(Host.Rozmowa().startsWith(u"Podpowiedzi.PokazPodpowiedz"));
    EXPECT_EQ(Obsluga.Slady.Tekst(), QString());
}

TEST_F(Komunikaty, WeryfikacjaWersji) {
    TWeryfikacjaWersji weryfikacja;
    EXPECT_THROW(weryfikacja.WersjaZgodna(false), QVException);
    EXPECT_TRUE(weryfikacja.SprawdzWersjeAplikGlownej(0, u"M"_s));
    EXPECT_EQ(Host.Rozmowa(), QString());
    for (const auto& [wersja, zgodna] : {std::pair{u"x"_s, false}, {u"205"_s, true}, {u"204"_s, false}}) {
        Host.UstawParametr(u"KontekstProg.WersjaTablic"_s, wersja);
        QString blad = u"stary"_s;
        EXPECT_EQ(weryfikacja.SprawdzWersjeAplikGlownej(205, u"M"_s, &blad), zgodna);
        EXPECT_EQ(weryfikacja.WersjaZgodna(true), zgodna);
        EXPECT_EQ(blad.isEmpty(), zgodna);
    }
    Zwolnij(*Obsluga.Components().front());
    EXPECT_TRUE(weryfikacja.SprawdzWersjeAplikGlownej(205, u"M"_s));  // there is nobody to ask
}

TEST_F(Komunikaty, BladCykluJestZapisanyIPokazany) {
    const auto awaria = []() -> int { ZglosBlad(u"awaria"_s); };
    Obsluga.Cykl = awaria;
    EXPECT_EQ(Host.Wyslij({}), 0);
    Obsluga.Cykl = [] { return 60'000; };
    EXPECT_EQ(Host.Wyslij({}), 60'000);
    Host.Rozmowa();

    Obsluga.Cykl = awaria;
    std::jthread([&] { EXPECT_EQ(Host.Wyslij({}), 60'000); }).join();
    const QStringList rozmowa = Host.Rozmowa().split(u'\n');
    EXPECT_TRUE(rozmowa.front().contains(u"TObslugaProbna.OdbierzWiad: awaria\"|Pokaz='N'|LogujStos='T'|Stos="));
    EXPECT_TRUE(rozmowa.back().contains(u"[clYellow]awaria[Size=4]"));
    EXPECT_TRUE(rozmowa.back().endsWith(u"MaxSzerOkna=500|PozX=-3|PozY=-3|MaxCzasWSek=2147483647|Flagi=536870912|end"));
}

TEST_F(Komunikaty, WywolanieHostaWykonujeToCoCzekaNaWatekGlowny) {
    std::jthread([&] {
        WykonajWWatkuGlownym([&] { Obsluga.WyslijPrzezCentrum(u"Z.Kolejki"); });
        Host.Wyslij(u"X.Y"_s);
    }).join();
    EXPECT_EQ(Host.Rozmowa(), QString());
    Host.Wyslij(u"X.Y"_s);
    EXPECT_EQ(Host.Rozmowa(), u"Z.Kolejki"_s);
}

TEST_F(Komunikaty, InfoOPamieci) {
    EXPECT_EQ(Host.Wyslij(u"dajinfoopamieci.x"_s), 0);
    EXPECT_EQ(Host.Wyslij(u"DajInfoOPamieci.x"_s), 1);
    EXPECT_EQ(
        Host.Rozmowa(), u"<InfoOPamieci.Próba object TInfoOPamieci|NazwaModulu=\"PrĂłba\"|WersjaModulu=205|end"_s);

    const TQVOKMemTracer tracer;
    TInfoOPamieci info;
    info.SetNazwaModulu(u"M"_s);
    EXPECT_EQ(info.NazwaIWersjaMod() + u' ' + info.DajOpisPamWgQVOK(), u"M brak danych"_s);
    EXPECT_FALSE(ZbierzInfoOPamieci(true)->GetMaWartosc(TInfoOPamieci::nrIleWgSys));
    EXPECT_GT(ZbierzInfoOPamieci(false)->IleWgSys(), 0);
    info.SetJakoQVAnsiString(ZbierzInfoOPamieci(true)->GetJakoQVAnsiString());
    EXPECT_EQ(info.NazwaIWersjaMod(), u"Próba ver 2.05"_s);
    EXPECT_EQ(info.DajOpisPamWgQVOK(), OpisRozmiaru(info.IleWgQVOK()));
    EXPECT_TRUE(info.OpisUzycia().GetJakoString().contains(u"TInfoOPamieci"));
}

TEST_F(Komunikaty, UcietaWiadomoscNieWychodzi) {
    const QString dane = u"tajne\0dalej"_s;
    EXPECT_FALSE(TrescBledu([&] { Obsluga.WyslijPrzezCentrum(u"A.B", dane); }).contains(u"tajne"));
    EXPECT_THROW(Obsluga.Odpowiedz(u"A.B", dane), EConvertError);
    EXPECT_EQ(Host.Rozmowa(), QString());
}

// ---- The host's own interfaces

namespace {

struct TAplikacja : TLiczony, IQVDostepBazowy, ICentrumWiad {
    TRef<IInterface> DajInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString& ident) override {
        return JestInterfejsWgOpisu(opis, ident) ? this : nullptr;
    }
    bool JestInterfejsWgOpisu(const TOpisInterfejsu& opis, const QString&) override { return opis.Jest(*this); }

    void RejestrujSluchacza(ISluchaczWiad&) override {}
    void WyrejestrujSluchacza(ISluchaczWiad&) override {}
    void NadajWiad(const QString& adres, const QString& dane) override { Slady.Dodaj(u"nadane:"_s + adres + dane); }
    int OdbierzWiad(const QByteArray& adres, const QByteArray&, IOdbiorcaWiad*) override {
        Slady.Dodaj(u'<' + PolskiAnsiNaString(adres));
        return wwObsluzona;
    }
    int WyslijWiad(const QString& adres, const QString& dane, IOdbiorcaWiad* nadawca) override {
        Slady.Dodaj(dane);
        if (dane == u"pamięć") return nadawca->OdbierzWiad("DajInfoOPamieci.x", {}, this);
        return nadawca->OdbierzWiad(
            StringNaPolskiAnsi(DajAdresZGUIDem(u"KonfigProgramu.WartoscParam"_s, adres, 3)), "z centrum", this);
    }
    TZapiski Slady;
};

struct TObslugaZCentrum : TObslugaProbna {
    explicit TObslugaZCentrum(const TTworzenie& tworzenie) : TObslugaProbna(tworzenie) {
        FObslugiwaneInterfejsyAplikacji = {ICentrumWiad::IID};
    }
};

struct Centrum : TTestObslugi<TObslugaZCentrum> {
    void PodajDostep() { Host.Wyslij(u"Application.IQVDostepBazowy"_s, QString::number(DajUchwyt(*Aplikacja))); }
    const TRef<TAplikacja> Aplikacja = Utworz<TAplikacja>();
};

}  // namespace

TEST_F(Centrum, InterfejsyAplikacji) {
    EXPECT_TRUE(Maski().contains(u"Konfiguruj.Próba Application.IQVDostepBazowy Application.IdleDone"));
    Host.Wyslij(u"QVPluginy.Halo"_s);
    EXPECT_TRUE(Host.Rozmowa().contains(u"\nApplication.GetIQVDostepBazowy\n"));
    EXPECT_FALSE(Obsluga.JestInterfejs<ICentrumWiad>());

    PodajDostep();
    EXPECT_TRUE(Obsluga.JestInterfejs<ICentrumWiad>() && Obsluga.JestInterfejs<IKonfigProgramu>());
    EXPECT_EQ(Obsluga.DajInterfejs<ICentrumWiad>().Wsk(), Aplikacja.Wsk());
    EXPECT_FALSE(Obsluga.JestInterfejs<IOdbiorcaWiad>() || Obsluga.DajInterfejs<IOdbiorcaWiad>());  // not asked for
}

TEST_F(Centrum, LiczbaNieJestAdresem) {
    const auto inny = Utworz<TProcLinkOnClick>(nullptr);
    for (const qint64 liczba : {qint64(quintptr(Aplikacja.Wsk())), qint64(DajUchwyt(*inny)), qint64(0), qint64(-1)})
        Host.Wyslij(u"Application.IQVDostepBazowy"_s, QString::number(liczba));
    EXPECT_EQ(Log().count(u"Application.IQVDostepBazowy: nieznany numer interfejsu"), 4);
    EXPECT_FALSE(Obsluga.JestInterfejs<ICentrumWiad>());
}

TEST_F(Centrum, WatekBezTlumacza) {
    const auto konfig = Obsluga.DajInterfejs<IKonfigProgramu>();
    std::jthread([&] {
        EXPECT_FALSE(Obsluga.CentrumWiadDostepne() || Obsluga.DajTlumaczaEx());
        EXPECT_EQ(konfig->OdczytajParametr(u"A"_s), QString());
        Obsluga.Odpowiedz(u"Do.Nikogo");

        PodajDostep();
        EXPECT_TRUE(Obsluga.CentrumWiadDostepne());
        EXPECT_EQ(konfig->OdczytajParametr(u"B"_s), u"z centrum"_s);
        EXPECT_EQ(Obsluga.WyslijPrzezCentrum(u"X", u"pamięć"), wwObsluzona);
        Obsluga.DajTlumaczaEx()->NadajPrzezCentrum("X", "1");
        Obsluga.DajTlumaczaEx()->Odpowiedz("Do.Nikogo", "");
        EXPECT_FALSE(AktTlumacz());
    }).join();
    EXPECT_EQ(Aplikacja->Slady.Tekst(), u"B pamięć <InfoOPamieci.Próba nadane:X1"_s);
    EXPECT_EQ(Host.Rozmowa(), QString());
}

TEST_F(Centrum, HostSlyszyOKoncuNaszegoWatku) {
    PodajDostep();
    TQVOLEThread& watek = TQVOLEThread::CreateAnonymousThread([] {}, u"krótki"_s);
    const QString wiadomosc = u"E=%1"_s.arg(watek.ThreadID());
    watek.Start();
    Doczekaj([&] { return Aplikacja->Slady.Tekst() == wiadomosc; });
}
