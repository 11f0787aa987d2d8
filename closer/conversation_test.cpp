// The whole plug-in behind its three exported functions.
#include "closer/closer_handler.h"
#include "closer/exports.h"
#include "closer/start_up.h"
#include "closer/table/services.h"
#include "gui/grid/stored_configs.h"
#include "services/interfaces/program_config.h"
#include "services/task_thread.h"
#include "testing/host_double.h"
#include <latch>
#include <random>

namespace {

// Masks are numbered from 1 to this count; other numbers give an empty text.
constexpr int IleMasek = 13;

// Each test talks to the plug-in through the host double alone. Settings and logs go to a
// temporary directory and the database is a local SQLite file, so nothing of the user's own is
// touched.
struct Rozmowa : testing::Test {
    Rozmowa() {
        ProgramZastepujeHosta = true;
        qputenv("XDG_CONFIG_HOME", Katalog.path().toUtf8());
        qputenv("XDG_DATA_HOME", Katalog.path().toUtf8());
        Host.UstawParametr(u"Aplikacja"_s, u"Tarvex"_s);
        Host.UstawParametr(u"KontekstProg.GdzieBaza"_s, u"object TOpcjeLogowMSSQL AdresBazy=\"sqlite:suite.db\" end"_s);
    }
    // Every test ends by unloading the plug-in, after which no handler may remain and the host may
    // have no references left.
    ~Rozmowa() override {
        // Handlers set by a test capture its local variables, which are gone by now, so the
        // messages of the unloading must not reach them.
        Host.OnWiadomosc = {};
        Host.Wyslij(u"FreeLibrary"_s);
        EXPECT_FALSE(GlobalnaObslugaKom());
        EXPECT_EQ(Host.Referencje, 0);
    }

    bool Wita() {
        Host.Wyslij(u"QVPluginy.Halo"_s);
        return Host.Rozmowa().contains(u"<QVPluginy.Jestem");
    }

    QTemporaryDir Katalog;
    TTestowyHost Host{OdbierzWiad};
};

QByteArray Log() {
    QFile plik(DajPlikBledow());
    return plik.open(QFile::ReadOnly) ? plik.readAll() : QByteArray();
}

// Copies the text, so the result does not depend on the plug-in's own pointer.
QByteArray Maska(int nr) {
    const char* maska = nullptr;
    DaneMasekWiad(nr, &maska);
    EXPECT_TRUE(maska);
    return maska;
}

}  // namespace

TEST_F(Rozmowa, MaskiPoKolei) {
    ASSERT_EQ(IleMasekWiad(), IleMasek);
    // Asking again must not change the count.
    EXPECT_EQ(IleMasekWiad(), IleMasek);
    EXPECT_EQ(Maska(1), "QVPluginy.Halo");
    EXPECT_EQ(Maska(12), "OdbieraczWiadNCTS.OdebranoWiadomosc");
    for (const int nr : {0, IleMasek + 1, -1, INT_MIN, INT_MAX})
        EXPECT_EQ(Maska(nr), "");
    // A null place for the result has to be tolerated.
    DaneMasekWiad(1, nullptr);
}

TEST_F(Rozmowa, Powitanie) {
    Host.UstawParametr(u"TrybPracyAplikacji"_s, u"1"_s);
    Host.UstawParametr(u"TrybOffline"_s, u"True"_s);
    Host.UstawParametr(u"KontekstUzyt.Uzytkownik"_s, u"Łucja"_s);
    EXPECT_EQ(Host.Wyslij(u"QVPluginy.Halo"_s), 0);
    EXPECT_TRUE(Host.Rozmowa().endsWith(u"<QVPluginy.Jestem object TModulDod|Nazwa=\"ZorvanMS\"|Wersja=\"5.00\"|"
                                        u"Opis=\"Automatyczne zamykanie specyfikacji w Brendol\"|MaKonfig='T'|end"));
    EXPECT_EQ(TrybPracyAplikacji(), TrybCichy);
    EXPECT_TRUE(TrybOffline());
    EXPECT_EQ(JadroKlas().DajInterfejsLubBlad<IInfoDanePluginu>()->AktUzyt(), u"Łucja"_s);
}

TEST_F(Rozmowa, BladWiadomosciTrafiaDoHosta) {
    Host.UstawParametr(u"Aplikacja"_s, u"Obca"_s);
    EXPECT_EQ(TrescBledu([&] { Wita(); }), u"Nieznana aplikacja - Obca"_s);
    // After a refused greeting the next one can still succeed, and the name is accepted in lower
    // case.
    Host.UstawParametr(u"Aplikacja"_s, u"brendol"_s);
    EXPECT_TRUE(Wita());
}

TEST_F(Rozmowa, NieudanyStartPodajePowodPrzyPowitaniu) {
    // Makes the start fail, after which only the mask of the greeting is offered, so that the host
    // can still ask for the reason.
    UstawInicjacjeOLE([]() -> int { ZglosBlad(u"brak miejsca"_s); });
    EXPECT_EQ(IleMasekWiad(), 1);
    // This does not mend the failed start: one mask remains until FreeLibrary, and only the next
    // call starts afresh with all of them.
    UstawInicjacjeOLE(nullptr);
    EXPECT_EQ(Maska(1), "QVPluginy.Halo");
    EXPECT_EQ(Maska(2), "");
    // Messages other than the greeting get 0 and cause no traffic.
    EXPECT_EQ(Host.Wyslij(u"DajInfoOPamieci.x"_s) + Host.Wyslij({}), 0);
    EXPECT_EQ(Host.Rozmowa(), QString());

    Host.Wyslij(u"QVPluginy.Halo"_s);
    const QStringList rozmowa = Host.Rozmowa().split(u'\n');
    ASSERT_EQ(rozmowa.size(), 2);
    EXPECT_TRUE(rozmowa[0].startsWith(u"Podpowiedzi.PokazPodpowiedz ") && rozmowa[0].contains(u"OLE: brak miejsca"));
    EXPECT_TRUE(rozmowa[1].startsWith(u"<QVPluginy.Jestem object TModulDod|Nazwa=\"ZorvanMS\"|"));
    EXPECT_TRUE(rozmowa[1].endsWith(u"|BladOtwarcia=\"OLE: brak miejsca\"|end"));

    Host.Wyslij(u"FreeLibrary"_s);
    EXPECT_EQ(IleMasekWiad(), IleMasek);
}

TEST_F(Rozmowa, PozaBibliotekaStartSieNieUdaje) {
    ProgramZastepujeHosta = false;
    TModulDod modul;
    // The reason for a failed start travels in the greeting's answer, so that answer is caught and
    // parsed.
    Host.OnWiadomosc = [&](const QString& adres, const QString& dane) {
        if (adres == u"QVPluginy.Jestem") modul.SetJakoString(dane);
    };
    Host.Wyslij(u"QVPluginy.Halo"_s);
    EXPECT_EQ(
        modul.BladOtwarcia().section(u'\r', 0, 0), u"Biblioteka: Dołącz moduł OknoPokazPodpowiedz do projektu!"_s);
}

TEST_F(Rozmowa, PolecenieWMenuINotkaONowymModule) {
    // Windows other than the expected one get no menu.
    Host.Wyslij(u"QVPlugMenu.OnCreate.InneOkno"_s);
    EXPECT_EQ(Host.Rozmowa(), QString());

    // The sixth mask is the address of the menu click. Its identifier stands in the added option,
    // and the same address is sent below to imitate the click.
    const QString klikniecie = PolskiAnsiNaString(Maska(6));
    QString menu;
    for (const QStringView kontrolka : {u"butKopiuj", u"opcKopiuj", u"opcKopiuj2"})
        menu += u"<QVPlugMenu.SetValue.%1@OnClick ZorvanKopiujSAD\n"_s.arg(kontrolka);
    menu += u"<QVPlugMenu.AddOption.opcNarzedzia Zorvan...#%1\n<QVPlugMenu.SetShortCut.ID"_s.arg(
        TTestowyHost::Ident(klikniecie));
    // The window is recognised in capital letters too. Its first opening shows a notice after the
    // menu; the second brings the menu alone.
    Host.Wyslij(u"QVPlugMenu.OnCreate.OKNOTARVEX"_s);
    const QString pierwszeOtwarcie = Host.Rozmowa();
    EXPECT_TRUE(pierwszeOtwarcie.startsWith(menu + u"\nPodpowiedzi.PokazPodpowiedz "_s));
    EXPECT_TRUE(pierwszeOtwarcie.contains(u"bETPgD3y8ca5ppaI1l2ZWV") && pierwszeOtwarcie.contains(u"Flagi=805306368"));
    Host.Wyslij(u"QVPlugMenu.OnCreate.OknoTarvex"_s);
    EXPECT_EQ(Host.Rozmowa(), menu);

    ASSERT_TRUE(Wita());
    Host.Wyslij(klikniecie);  // there is no display
    EXPECT_TRUE(Host.Rozmowa().contains(u"Zorvan jest niedost"));
}

TEST_F(Rozmowa, UstawieniaGridowWracajaDoHosta) {
    Host.UstawParametr(u"ZorvanMSKonfigLGGrouping"_s, u"lgrStary=1"_s);
    ASSERT_TRUE(Wita());
    // The line stored by the host and the new one must both return, joined with a vertical bar,
    // when work ends.
    KonfiguracjeGridow(rkgGrupowanie)->Add(u"lgrNowy=2"_s);
    Host.Wyslij(u"QVPluginy.KoniecPracy"_s);
    EXPECT_TRUE(Host.Rozmowa().contains(u"ZapiszParametr.ZorvanMSKonfigLGGrouping lgrStary=1|lgrNowy=2|\n"));
}

TEST_F(Rozmowa, GlownyJestWatekKtoryPowital) {
    // The thread is joined at once, so the checks after it run when the thread that greeted is
    // already gone.
    std::jthread([&] {
        ASSERT_TRUE(Wita());
        Host.Wyslij(u"QVPlugMenu.OnCreate.OknoTarvex"_s);
        EXPECT_TRUE(Host.Rozmowa().contains(u"Zorvan...#"));
        EXPECT_EQ(Host.Wyslij({}), TObslugaKomZorvan::CyklPominietyMs);
    }).join();
    EXPECT_FALSE(JestWatekGlowny());
    // Unloading forgets that thread, and the caller's own counts as the main one again.
    Host.Wyslij(u"FreeLibrary"_s);
    EXPECT_TRUE(JestWatekGlowny());
}

TEST_F(Rozmowa, PusteWskazniki) {
    // Without a host pointer the message is ignored and no handler is created.
    EXPECT_EQ(OdbierzWiad("QVPluginy.Halo", "", nullptr), 0);
    EXPECT_FALSE(GlobalnaObslugaKom());
    // A null address and null data are handled like an empty message.
    EXPECT_EQ(OdbierzWiad(nullptr, nullptr, &Host), TObslugaKomZorvan::CyklPominietyMs);
    EXPECT_EQ(OdbierzWiad("DajInfoOPamieci.x", nullptr, &Host), 1);
}

// Known beginnings with random ends and data, also while a request waits. An error is a fair answer; a crash is not.
TEST_F(Rozmowa, UszkodzoneWiadomosci) {
    const QByteArrayList czesci = {"", ".", "..", "\"", "*", "QVIdentSluch", "QVPluginy.", "KoniecWatku", "Konfiguruj.",
        "QVPlugMenu.", "OnCreate.", "OnClick.", "ValueOf.", "NotifyEvent.OnClose.", "OknoTarvex", "Application.",
        "IQVDostepBazowy", "IdleDone", "6sAkjVhwZ3j4S9wmF7sOI9", "KonfigProgramu.WartoscParam.", "DajInfoOPamieci.",
        "E=", "K=", "1", "-1", "140737488355328", "99999999999999999999", "%s%n", "\x81\xFF", "object T|"};
    // The fixed seed gives the same messages in each run, so a failure can be repeated.
    std::mt19937 los(7);
    // Joins none to three of the pieces, so empty texts occur as well.
    const auto losowy = [&] {
        QByteArray tekst;
        for (auto ile = los() % 4; ile > 0; --ile)
            tekst += czesci[qsizetype(los() % czesci.size())];
        return tekst;
    };
    const auto wyslijLosowe = [&] {
        for (int i = 0; i < 20'000; ++i)
            TrescBledu([&] { OdbierzWiad(losowy().constData(), losowy().constData(), &Host); });
    };
    wyslijLosowe();
    // Sends the same kind of messages from inside the greeting, while it waits for the name of the
    // application.
    Host.OnWiadomosc = [&](const QString&, const QString& dane) {
        if (dane == u"Aplikacja") wyslijLosowe();
    };
    EXPECT_TRUE(Wita());
}

TEST_F(Rozmowa, DaneWiadomosciNieTrafiajaDoLogow) {
    const QString baza = u"object TOpcjeLogowMSSQL\r\nHasloBazy=\"tajne\""_s;
    // The password may appear neither in the standard error stream, caught here, nor in the log
    // file read at the end.
    testing::internal::CaptureStderr();
    Host.UstawParametr(u"KontekstProg.GdzieBaza"_s, baza);
    Host.OnWiadomosc = [&](const QString&, const QString& dane) {
        // The checks run within the greeting, at its question about the application.
        if (dane != u"Aplikacja") return;
        JadroKlas().DajInterfejsLubBlad<IKonfigProgramu>()->OdczytajParametr(u"KontekstProg.GdzieBaza"_s);
        for (const char16_t* adres : {u"KonfigProgramu.WartoscParam.cudzy", u"Application.IQVDostepBazowy", u"X.Y"})
            EXPECT_FALSE(TrescBledu([&] { Host.Wyslij(QString::fromUtf16(adres), baza); }).contains(u"tajne"));
    };
    EXPECT_TRUE(Wita());
    Host.Wyslij(u"FreeLibrary"_s, baza);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
    EXPECT_FALSE(Log().contains("tajne"));
}

TEST_F(Rozmowa, KoniecCzekaNaWlasneWatkiIPozwalaZaczacOdNowa) {
    ASSERT_TRUE(Wita());
    UstawTrybOffline(true);
    std::atomic<bool> ruszyl = false, skonczyl = false;
    // Declared ahead of the work, which asks its own thread whether to stop. Creating and starting
    // are separate steps, so the pointer is set before the work reads it.
    TQVOLEThread* watek = nullptr;
    const auto praca = [&] {
        ruszyl = true;
        while (!watek->Terminated())
            std::this_thread::yield();
        // Asked after the end has begun: a thread that is finishing must still get through this
        // call.
        JadroKlas().DajInterfejsLubBlad<IKonfigProgramu>()->OdczytajParametr(u"Ostatni"_s);
        skonczyl = true;
    };
    watek = &TQVOLEThread::CreateAnonymousThread(praca, u"praca"_s);
    watek->Start();
    Doczekaj([&] { return ruszyl.load(); });

    Host.Wyslij(u"FreeLibrary"_s);
    // True only if FreeLibrary waited for the thread.
    EXPECT_TRUE(skonczyl);
    EXPECT_FALSE(GlobalnaObslugaKom());

    EXPECT_EQ(IleMasekWiad(), IleMasek);
    // The offline mode set above does not outlive the unloading.
    EXPECT_FALSE(TrybOffline());
    EXPECT_TRUE(Wita());
}

TEST_F(Rozmowa, ZadanieKtoreZawodziPrzyKoncuTrafiaDoLogu) {
    ASSERT_TRUE(Wita());
    auto watek = std::make_unique<TWatekZadan>(tpNormal, u"zadania"_s);
    // Keeps the job running until its thread is told to stop and then fails, so the error arises
    // during the unloading.
    const auto zadanie = [](IWatekZadan& ja, const TVariant&) {
        Doczekaj([&] { return ja.Terminated(); });
        ZglosBlad(u"przerwano zapis"_s);
    };
    watek->PlanujProc(zadanie, {}, 0);
    Doczekaj([&] { return watek->TrwaWykonanieZadania(); });
    // Read before the thread is handed over, since watek is empty after the move.
    const qint64 idWatku = watek->ThreadID();
    TThread::ZwolnijPoZakonczeniu(std::move(watek));

    Host.Wyslij(u"FreeLibrary"_s);
    EXPECT_TRUE(CzyWatekZakonczony(idWatku));
    EXPECT_TRUE(Log().contains("przerwano zapis"));
}

TEST_F(Rozmowa, WatekZawieszonyWZapytaniuNieWstrzymujeKonca) {
    ASSERT_TRUE(Wita());
    // The first latch tells that the thread is inside the host's answer; the second holds it there
    // until the test lets it go.
    std::latch wSrodku(1), wolnoWyjsc(1);
    Host.OnWiadomosc = [&](const QString&, const QString& dane) {
        if (dane != u"Ostatni") return;
        wSrodku.count_down();
        wolnoWyjsc.wait();
    };
    const auto praca = [&] {
        const TZTlumaczem wHoscie(Host);
        JadroKlas().DajInterfejsLubBlad<IKonfigProgramu>()->OdczytajParametr(u"Ostatni"_s);
    };
    TQVOLEThread::CreateAnonymousThread(praca, u"uparty"_s).Start();
    wSrodku.wait();
    // The wait runs out while the thread is still held, so the end goes on and the log names the
    // thread.
    ZwolnijObslugeKomWCzasie(1);
    EXPECT_TRUE(Log().contains("wątek uparty nie kończy pracy"));

    wolnoWyjsc.count_down();
    // The thread uses the latches of this test, so it has to finish before they go out of scope.
    EXPECT_TRUE(ZakonczWatkiWCzasie(60'000));
    UtworzObslugeKom();  // for the end of the program to free
}

TEST_F(Rozmowa, KoniecWewnatrzWysylaniaCzekaNaPowrot) {
    Host.OnWiadomosc = [&](const QString&, const QString& dane) {
        // The end arrives while the greeting is still asking its questions; it is put off until
        // the greeting has returned.
        if (dane == u"TrybPracyAplikacji") Host.Wyslij(u"FreeLibrary"_s);
    };
    EXPECT_TRUE(Wita());  // which needs the answers that come afterwards
    EXPECT_FALSE(GlobalnaObslugaKom());
    // Otherwise the second greeting would be ended from inside as well.
    Host.OnWiadomosc = {};
    EXPECT_TRUE(Wita());
}

TEST_F(Rozmowa, KoniecWewnatrzWlasnegoWysylaniaNiczegoNieZwalnia) {
    ASSERT_TRUE(Wita());
    // Here the plug-in itself started the sending, not the host. FreeLibrary then has to leave
    // everything in place, as the answer is still awaited.
    Host.OnWiadomosc = [&](const QString&, const QString&) { Host.Wyslij(u"FreeLibrary"_s); };
    const TZTlumaczem bezWywolaniaHosta(Host);
    EXPECT_EQ(JadroKlas().DajInterfejsLubBlad<IKonfigProgramu>()->OdczytajParametr(u"Aplikacja"_s), u"Tarvex"_s);
    EXPECT_TRUE(GlobalnaObslugaKom());
}

TEST_F(Rozmowa, KoniecCzekaNaWatkiHosta) {
    std::latch wSrodku(1);
    Host.OnWiadomosc = [&](const QString&, const QString& dane) {
        if (dane != u"TrybPracyAplikacji") return;
        wSrodku.count_down();
        Doczekaj([] {  // for the end to begin: from then on the other threads are turned away
            int masek = 0;
            // Asks from a separate thread, because only other threads are turned away; a count of
            // 0 shows that the end has begun.
            std::jthread([&] { masek = IleMasekWiad(); }).join();
            return masek == 0;
        });
    };
    const std::jthread watek([&] { Host.Wyslij(u"QVPluginy.Halo"_s); });
    wSrodku.wait();
    // Must wait for the greeting on the other thread, which is held until this end has begun; the
    // greeting still gets its answer out.
    Host.Wyslij(u"FreeLibrary"_s);
    EXPECT_TRUE(Host.Rozmowa().contains(u"<QVPluginy.Jestem"));
    EXPECT_FALSE(GlobalnaObslugaKom());
}

TEST_F(Rozmowa, KonceIPoczatkiPodObciazeniem) {
    // Leaving the test asks each thread to stop and joins it, as the destructor of jthread does.
    std::vector<std::jthread> watki;
    for (const QString& adres : {u"QVPluginy.Halo"_s, u"QVPluginy.Halo"_s, QString(), u"QVPluginy.ZwolnijZasoby"_s})
        watki.emplace_back([this, adres](const std::stop_token& koniec) {
            while (!koniec.stop_requested())
                EXPECT_NO_THROW(Host.Wyslij(adres));
        });
    for (int i = 0; i < 30; ++i) {
        // Waits for a completed greeting before each end, so that there is a started plug-in to
        // unload while the four threads keep sending.
        Doczekaj([&] { return Host.Rozmowa().contains(u"<QVPluginy.Jestem"); });
        Host.Wyslij(u"FreeLibrary"_s);
    }
}
