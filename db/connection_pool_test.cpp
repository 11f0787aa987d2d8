#include "testing/db/recorded_connections.h"
#include <future>

using namespace std::chrono_literals;

namespace {

constexpr QStringView BrakPolaczenia = u"nie udało się pobrać połączenia do bazy danych z puli";

class PulaPolaczen : public TTestNagrywany {
protected:
    using TPolaczenie = TQVDBConnectionPool::TPolaczenie;

    TPolaczenie Wez(int timeoutMs = 0, int dbId = 0) { return Pula->GetDBConnection(dbId, Baza.Wzorzec, timeoutMs); }

    // Another thread takes one and gives it back.
    std::future<TPolaczenie> Poczekaj(int timeoutMs = -1) {
        return std::async(std::launch::async, [this, timeoutMs] {
            TPolaczenie polaczenie = Wez(timeoutMs);
            polaczenie->UnlockConnection();
            return polaczenie;
        });
    }

    void UtworzPule(std::chrono::milliseconds sekunda) {
        Pula.emplace(TZegarPuli{[this] { return TZegarPuli::TChwila(std::chrono::seconds(Czas)); }, sekunda});
    }
    void SetUp() override { UtworzPule(1h); }

    std::atomic<int> Czas = 0;
    std::optional<TQVDBConnectionPool> Pula;
};

TEST_F(PulaPolaczen, RowneAdresyMajaJedenNumer) {
    const std::pair<QString, int> adresy[] = {{u"srv:Clo"_s, 0}, {u"srv:inna"_s, 1}, {u"SRV:clo"_s, 0},
        {u"sqlite:/a/Clo"_s, 2}, {u"sqlite:/a/clo"_s, 3}, {u"SQLite:/a/Clo"_s, 2}};
    for (const auto& [adres, id] : adresy)
        EXPECT_EQ(Pula->RegisterDatabase(adres), id) << QStringView(adres);
}

TEST_F(PulaPolaczen, NowePolaczenieMaUstawieniaWzorca) {
    Baza.Wzorzec.Ustawienia.Port = 1500;
    Baza.Wzorzec.Ustawienia.SpecificOptions[u"LockTimeout"_s] = u"20"_s;
    Baza.Wzorzec.IsolationLevel = QVTILSnapshot;
    const TPolaczenie polaczenie = Wez();
    EXPECT_EQ(Wyslano(), u"connect srv:cło");
    EXPECT_EQ(Serwer.OstatnieUstawienia().Port, 1500);
    EXPECT_EQ(Serwer.OstatnieUstawienia().SpecificOptions.value(u"LockTimeout"_s), u"20");
    EXPECT_EQ(polaczenie->DatabaseConnection.IsolationLevel, QVTILSnapshot);
    EXPECT_TRUE(polaczenie->LockedByThread(IDBiezacegoWatku()));
    polaczenie->UnlockConnection();
}

TEST_F(PulaPolaczen, DajePierwszeWolneSwojejBazyANigdyJuzTrzymane) {
    const TPolaczenie obce = Wez(0, 1), pierwsze = Wez(), drugie = Wez();
    EXPECT_NE(pierwsze, drugie);
    for (const TPolaczenie& polaczenie : {obce, drugie, pierwsze})
        polaczenie->UnlockConnection();
    EXPECT_EQ(Poczekaj().get(), pierwsze);
    EXPECT_EQ(Pula->ConnectionCount(), 3);
}

TEST_F(PulaPolaczen, PelnaKazeCzekacDoKoncaCzasu) {
    Pula->SetMaxConnections(1);
    const TPolaczenie jedyne = Wez();
    EXPECT_EQ(TrescBledu([&] { Wez(-1); }), BrakPolaczenia) << "nobody waits for himself";

    const auto poczatek = std::chrono::steady_clock::now();
    EXPECT_EQ(std::async([&] { return TrescBledu([&] { Wez(60); }); }).get(), BrakPolaczenia);
    EXPECT_GE(std::chrono::steady_clock::now() - poczatek, 60ms);
    EXPECT_EQ(jedyne->LockCount(), 1);
    jedyne->UnlockConnection();
}

TEST_F(PulaPolaczen, CzekaSieNaNajmniejObleganeAPrzyRownychNaOstatnioUzyte) {
    Pula->SetMaxConnections(2);
    const TPolaczenie starsze = Wez();
    ++Czas;
    const TPolaczenie nowsze = Wez();
    auto pierwszy = Poczekaj();
    Doczekaj([&] { return nowsze->LockCount() + starsze->LockCount() == 3; });
    auto drugi = Poczekaj();
    Doczekaj([&] { return nowsze->LockCount() + starsze->LockCount() == 4; });
    starsze->UnlockConnection();
    nowsze->UnlockConnection();
    EXPECT_EQ(pierwszy.get(), nowsze);
    EXPECT_EQ(drugi.get(), starsze);
}

TEST_F(PulaPolaczen, KtoOddalNieWyprzedzaCzekajacego) {
    Pula->SetMaxConnections(1);
    const TPolaczenie jedyne = Wez();
    std::atomic<bool> dostal = false;
    const std::jthread czekajacy([&] {
        const TPolaczenie polaczenie = Wez(-1);
        dostal = true;
        polaczenie->UnlockConnection();
    });
    Doczekaj([&] { return jedyne->LockCount() == 2; });
    jedyne->UnlockConnection();
    Wez(-1);
    EXPECT_TRUE(dostal);
    jedyne->UnlockConnection();
}

TEST_F(PulaPolaczen, MoznaCzekacNaDopieroOtwierane) {
    Pula->SetMaxConnections(1);
    std::future<TPolaczenie> drugi;
    Serwer.PrzyKroku = [&](int, const QString& linia) {
        if (!linia.startsWith(u"connect")) return;
        drugi = Poczekaj();
        EXPECT_EQ(drugi.wait_for(50ms), std::future_status::timeout);
    };
    const TPolaczenie pierwsze = Wez();
    Serwer.PrzyKroku = {};
    pierwsze->UnlockConnection();
    EXPECT_EQ(drugi.get(), pierwsze);
}

TEST_F(PulaPolaczen, NieotwarteNieZajmujeMiejsca) {
    Pula->SetMaxConnections(1);
    Serwer.Zawiedz(u"connect"_s, 18456, u"zły login"_s);
    EXPECT_EQ(TrescBledu([&] { Wez(); }), u"zły login");
    EXPECT_EQ(Pula->ConnectionCount(), 0);
    Wez()->UnlockConnection();
}

TEST_F(PulaPolaczen, ZabiteBudziCzekajacychIRobiImMiejsce) {
    Pula->SetMaxConnections(1);
    TPolaczenie zabijane = Wez();
    auto pierwszy = Poczekaj(), drugi = Poczekaj();
    Doczekaj([&] { return zabijane->LockCount() == 3; });
    Pula->KillConnection(zabijane);
    EXPECT_FALSE(zabijane);
    EXPECT_EQ(pierwszy.get(), drugi.get());
    EXPECT_EQ(Serwer.Zapis(0).last(), u"disconnect");
    EXPECT_EQ(Serwer.IleOtwartychSesji(), 1);

    auto obce = std::make_shared<TQVDBConnection>(7, TZegarPuli());
    EXPECT_EQ(TrescBledu([&] { Pula->KillConnection(obce); }), u"nie znaleziono bazy danych o id=7");
    obce->Kill();
    EXPECT_FALSE(obce->LockConnection(-1));
    EXPECT_EQ(obce->LockCount(), 0);
}

TEST_F(PulaPolaczen, NieCzekaSieNaWatekKtoryOdszedlZPolaczeniem) {
    Pula->SetMaxConnections(1);
    TPolaczenie porzucone;
    std::thread([&] { porzucone = Wez(); }).join();
    EXPECT_EQ(TrescBledu([&] { Wez(-1); }), u"niezwolniony mutex");
    EXPECT_EQ(porzucone->LockCount(), 1);
    Wez()->UnlockConnection();  // it takes up no room any more
    EXPECT_TRUE(porzucone->DatabaseConnection.Connected()) << "the thread may have handed it to another";
}

TEST_F(PulaPolaczen, SprzatanieZamykaTylkoZbytDlugoWolne) {
    const TPolaczenie trzymane = Wez();
    Wez()->UnlockConnection();
    for (const auto& [czas, zostaje] : {std::pair(300, 2), {301, 1}}) {
        Czas = czas;
        Pula->DoGarbageCollection();
        EXPECT_EQ(Serwer.IleOtwartychSesji(), zostaje);
    }
    trzymane->UnlockConnection();
    Pula->DoGarbageCollection();
    EXPECT_EQ(Pula->ConnectionCount(), 1);
    Pula->SetConnectionInactivityTimeout(0);
    Pula->DoGarbageCollection();
    EXPECT_EQ(Pula->ConnectionCount(), 0);
}

TEST_F(PulaPolaczen, SprzataSamaWeWlasnymWatku) {
    UtworzPule(1ms);
    EXPECT_EQ(TrescBledu([&] { Pula->SetGarbageInterval(9); }), u"GarbageInterval musi być większy bądz równy 10");
    Pula->SetGarbageInterval(10);
    Wez()->UnlockConnection();
    Czas = 301;
    Doczekaj([&] { return Serwer.IleOtwartychSesji() == 0; });
}

TEST_F(PulaPolaczen, KoniecZglaszaTrzymaneAleNieWyrywaGoZRak) {
    TPolaczenie trzymane = Wez();
    Wez()->UnlockConnection();
    Pula.reset();
    EXPECT_EQ(Pokazane.Tekst(), u"zablokowane połączenie do bazy danych");
    EXPECT_EQ(Serwer.IleOtwartychSesji(), 1);
    trzymane.reset();
    EXPECT_EQ(Serwer.IleOtwartychSesji(), 0);
}

}  // namespace
