/*
 * Checks the message listener through a real view window, with the test host playing both the
 * message centre and the sender. The tests cover how long the view stays registered, the two
 * operations a document view handles itself, and the return to the right sender after nested calls
 * and errors.
 */
#include "testing/views/view_test.h"
#include <thread>

class Powiadomienia : public TProbaOknaDostaw {
protected:
    Powiadomienia() {
        Obsluga.OnDajIdentyfikator = [this] { return Identyfikator; };
    }
    int Wyslij(const QByteArray& adres, const QByteArray& dane = {}) { return Obsluga.OdbierzWiad(adres, dane, &Host); }

    QString Identyfikator = u"X"_s;
    TObslugaCWDlaGUIDok& Obsluga = Widok.ObslugaCWDlaGUIDok;
};

TEST_F(Powiadomienia, WidokSluchaOdInicjacjiDoKonca) {
    // An identifier of spaces alone counts as empty, so opening the view registers nothing.
    Identyfikator = u"  "_s;
    Otworz();
    EXPECT_TRUE(Host.Sluchacze.isEmpty());
    Widok.ZamknijRamke();

    Identyfikator = u"X"_s;
    Obsluga.OnDajMaski = [](TStringList& maski) { maski.Add(u"Inna"_s); };
    Otworz();
    // Opening has registered the view already; this second call must not add another listener.
    Obsluga.Rejestruj();
    ASSERT_EQ(Host.Sluchacze.size(), 1);
    QByteArray maski;
    for (int nr = 1; nr <= Obsluga.IleMasekWiad(); ++nr)
        maski += Obsluga.DaneMasekWiad(nr) + ' ';
    EXPECT_EQ(maski, "X.Inna X.CWGUIOdswiez.* X.CWGUIDajIdZObiektu.* ");
    Widok.ZamknijRamke();
    EXPECT_TRUE(Host.Sluchacze.isEmpty());
    {
        // Goes out of scope without ZamknijRamke, so the destructor has to unregister it.
        TOknoDostaw niezamkniete;
        niezamkniete.Dostawy.ObslugaCWDlaGUIDok.OnDajIdentyfikator = [] { return u"Y"_s; };
        niezamkniete.Dostawy.InicjujRamke(Dostawy, false, false, nullptr, false);
        EXPECT_EQ(Host.Sluchacze.size(), 1);
    }
    EXPECT_TRUE(Host.Sluchacze.isEmpty());
}

TEST_F(Powiadomienia, OdswiezaIPodajeId) {
    Otworz();
    EXPECT_EQ(Wyslij("X.CWGUIDajIdZObiektu"), 1);
    ZapiszDostawy(u"A,B"_s);
    TDaneOdswiezWidok jak;
    jak.SetUstawNaBiezacym(true);
    jak.SetDlaID(2);
    // Operations are compared with case, so this one is not handled and the view still shows no
    // deliveries.
    EXPECT_EQ(Wyslij("X.cwguiodswiez.1", jak.GetJakoQVAnsiString()), 0);
    EXPECT_EQ(Numery(), u"");
    EXPECT_EQ(Wyslij("X.CWGUIOdswiez.1", jak.GetJakoQVAnsiString()), 1);
    EXPECT_EQ(Numery(), u"A,B");
    // The quoted "K.1" is one element in spite of its dot, and the reply must carry it back
    // unchanged.
    EXPECT_EQ(Wyslij("X.CWGUIDajIdZObiektu.\"K.1\".K2"), 1);
    EXPECT_EQ(Wyslij({}), 0);
    EXPECT_EQ(Host.Odebrane.join(u' '), u"X.CWGUIDajIdZObiektuWynik=-1 X.CWGUIDajIdZObiektuWynik.\"K.1\".K2=2");

    // With no sender the reply goes out through the centre, so it lands in Wyslane and not in
    // Odebrane.
    Obsluga.OdbierzWiad("X.CWGUIDajIdZObiektu.K", {}, nullptr);
    EXPECT_EQ(Host.Wyslane, QStringList{u"X.CWGUIDajIdZObiektuWynik.K=2"_s});
}

TEST_F(Powiadomienia, ZagniezdzenieIBladPrzywracajaNadawce) {
    Otworz();
    THostWidokow inny;
    Obsluga.OnObsluzWiadomosc = [&](const QString& adres, const QByteArray&, QByteArray& wynik, IOdbiorcaWiad*) {
        if (adres == u"X.Blad") ZglosBlad(u"źle"_s);
        wynik = adres == u"X.Pusta" ? " " : "tak";
        // The inner message has another sender and fails. Had the guard not restored the outer
        // one, the reply "tak" would reach `inny` and not Host. "X.Blad" throws before this line,
        // so the nesting stops at one level.
        EXPECT_EQ(TrescBledu([&] { Obsluga.OdbierzWiad("X.Blad", {}, &inny); }), u"źle");
        return true;
    };
    EXPECT_EQ(Wyslij("X.Pusta"), 1);
    EXPECT_EQ(Wyslij("X.Pytanie"), 1);
    EXPECT_EQ(Host.Odebrane, QStringList{u"X.PytanieWynik=tak"_s});
    EXPECT_EQ(Obsluga.Nadawca(), nullptr);

    QString blad;
    // The join comes before `blad` is read, so the two threads never use it at once.
    std::thread([&] { blad = TrescBledu([&] { Wyslij("X.Pytanie"); }); }).join();
    EXPECT_EQ(blad, u"Próba wywołania TObslugaCWDlaGUI.OdbierzWiad dla X.Pytanie poza wątkiem głównym.");
}
