// What the plug-in's windows and its message handler do for each other, behind the exported functions.
#include "closer/closer_handler.h"
#include "gui/forms/messages/operation_window.h"
#include "gui/kit/any_control.h"
#include "gui/kit/application.h"
#include "gui/kit/balloon.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/file_dialogs.h"
#include "services/threads.h"
#include "testing/closer_windows.h"
#include <QEnterEvent>
#include <QLineEdit>
#include <QWindow>

namespace {

using ObslugaIOkna = TTestOkienZamykacza;

QWidget* WidoczneOkno(const char* klasa) {
    for (QWidget* okno : QApplication::topLevelWidgets())
        if (okno->isVisible() && okno->inherits(klasa)) return okno;
    return nullptr;
}

TEST_F(ObslugaIOkna, KlawiszeDzialajaTylkoWeWlasnychOknach) {
    QLineEdit oknoHosta;
    PokazAktywne(oknoHosta);
    Klawisz(Qt::Key_F12);
    EXPECT_FALSE(WidoczneOkno("TOknoKalkulatora"));

    WWidoku([&](TfrmWidokZorvan& widok) {
        EXPECT_TRUE(Host.Rozmowa().contains(u"Podpowiedzi.ZmianaAktOkna"));
        Klawisz(Qt::Key_F1, Qt::ShiftModifier);
        EXPECT_EQ(Host.Rozmowa().count(u"PokazInfoOPamieci.ZorvanMS"_s), 1);
        Klawisz(Qt::Key_F12);
        QWidget* kalkulator = WidoczneOkno("TOknoKalkulatora");
        EXPECT_TRUE(kalkulator);
        if (kalkulator) kalkulator->close();
        PokazAktywne(widok);
    });
}

// No timer runs in the window, so only the host's "not done" can bring the next turn.
TEST_F(ObslugaIOkna, OknoModalneOddajeHostowiBezczynnosc) {
    constexpr int Potrzebne = 200;
    int razy = 0;
    TQVForm okno(u"frmProba"_s, u"Próba"_s);
    const auto zwykly = Host.OnWiadomosc;
    Host.OnWiadomosc = [&](const QString& adres, const QString& dane) {
        if (adres != u"Application.OnIdle") return zwykly(adres, dane);
        if (++razy < Potrzebne)
            Host.Wyslij(u"Application.IdleDone"_s, u"false"_s);
        else
            okno.done(mrOk);
    };
    int wynik = 0;
    const auto wtyczka = std::exchange(Wtyczka, [&](auto adres, auto dane, ITlumacz* tlumacz) {
        if (*adres) return OdbierzWiad(adres, dane, tlumacz);
        const TZTlumaczem wWywolaniuHosta(*tlumacz);
        return wynik = okno.ShowModal();
    });
    Host.Wyslij({});
    Wtyczka = wtyczka;
    Host.OnWiadomosc = zwykly;
    EXPECT_EQ(wynik, mrOk);
    EXPECT_EQ(razy, Potrzebne);
}

TEST_F(ObslugaIOkna, ObslugaWieCzyWidacOknoOperacji) {
    const TObslugaKomunikatow& obsluga = *GlobalnaObslugaKom();
    RozpocznijOperacje(u"Praca"_s);
    EXPECT_FALSE(obsluga.OknoOperacjiWidoczne());
    RozpocznijOperacje(u"Krok"_s, /*odRazu=*/true);
    EXPECT_TRUE(obsluga.OknoOperacjiWidoczne());
    ZakonczOperacje();
    EXPECT_TRUE(obsluga.OknoOperacjiWidoczne());
    ZakonczOperacje();
    EXPECT_FALSE(obsluga.OknoOperacjiWidoczne());
}

TEST_F(ObslugaIOkna, PozycjaKontrolkiHostaUwzgledniaRamkeOkna) {
    QWidget oknoHosta;
    QLineEdit& pole = *new QLineEdit(&oknoHosta);
    pole.setGeometry(10, 20, 30, 40);
    oknoHosta.move(100, 200);
    PokazAktywne(oknoHosta);
    ASSERT_FALSE(oknoHosta.windowHandle()->frameMargins().isNull());

    const auto zwykly = std::exchange(Host.OnWiadomosc, [&](const QString& adres, const QString& tag) {
        const QWidget& w = adres.contains(u".pole@") ? pole : oknoHosta;
        const QMap<QString, int> liczby = {
            {u"Left"_s, w.x()}, {u"Top"_s, w.y()}, {u"Width"_s, w.width()}, {u"Height"_s, w.height()}};
        const QString property = adres.section(u'@', 1), rodzic = w.isWindow() ? QString() : u"okno"_s;
        Host.Wyslij(u"QVPlugMenu.ValueOf."_s + tag, property == u"Parent" ? rodzic : QString::number(liczby[property]));
    });
    {
        const TZTlumaczem wWywolaniuHosta(Host);
        EXPECT_EQ(GlobalnaObslugaKom()->DajPozycjeNaEkranie(u"pole"_s), QRect(pole.mapToGlobal(QPoint()), pole.size()));
    }
    Host.OnWiadomosc = zwykly;
}

TEST_F(ObslugaIOkna, PodpowiedziSaDymkamiOdkadHostPodalSwojeOkno) {
    QLineEdit pole;
    UstawHintKontrolki(pole, u"Numer|Z rejestru"_s);
    PokazAktywne(pole);
    const auto jestDymek = [&] {
        QEnterEvent wejscie({}, {}, pole.mapToGlobal(QPoint()));
        QApplication::sendEvent(&pole, &wejscie);
        Zegar.Przesun(UstawieniaDymkow().Pause);
        return WidoczneOkno("TOknoDymku") != nullptr;
    };
    EXPECT_FALSE(jestDymek());
    Host.Odpowiadaj(u"Application.GetValue."_s, u"Application.ValueOf."_s, QString::number(pole.winId()));
    Uruchom();
    EXPECT_TRUE(jestDymek());
    Zakoncz();
    EXPECT_FALSE(WidoczneOkno("TOknoDymku") || jestDymek());
}

// The user is in another program, so no window is active.
TEST_F(ObslugaIOkna, OknaNalezaDoOknaGlownegoHosta) {
    QWidget oknoHosta;
    oknoHosta.show();
    Host.Odpowiadaj(u"Application.GetValue."_s, u"Application.ValueOf."_s, QString::number(oknoHosta.winId()));
    Uruchom();
    const auto wlasciciel = [](const std::function<void()>& otworz) {
        QApplication::processEvents();
        QApplication::setActiveWindow(nullptr);
        const QWindow* czyje = nullptr;
        WOknieOtwartymPrzez(otworz, [&](QWidget& okno) {
            czyje = okno.windowHandle()->transientParent();
            okno.close();
        });
        return czyje;
    };
    const auto forma = [] { TQVForm(u"frmProba"_s, u"Próba"_s).ShowModal(); };
    EXPECT_EQ(wlasciciel(forma), oknoHosta.windowHandle());
    EXPECT_EQ(wlasciciel([] { PokazOknoTekstu({}, {}, {}); }), oknoHosta.windowHandle());
    EXPECT_EQ(wlasciciel([] { TOpenDialog().Execute(); }), oknoHosta.windowHandle());
    WWidoku([&](TfrmWidokZorvan& widok) { EXPECT_EQ(wlasciciel(forma), widok.windowHandle()); });
    Zakoncz();
    EXPECT_EQ(wlasciciel(forma), nullptr);
}

// The host loads on one thread and greets on that of its windows; after that it does not call for a long time.
TEST_F(ObslugaIOkna, PetlaHostaWykonujeWywolaniaInnychWatkow) {
    Zakoncz();
    std::jthread(IleMasekWiad).join();
    Uruchom();
    std::jthread([] {
        WykonajWWatkuGlownym([] { PortUzytkownika().PokazKomunikat({}, u"z wątku"_s, rkBlad); });
    }).join();
    QApplication::processEvents();
    EXPECT_EQ(Komunikaty, QStringList(u"z wątku"_s));
}

TEST_F(ObslugaIOkna, AplikacjaInnegoWatkuNieSluzyDoOkien) {
    Zakoncz();
    std::jthread([this] {
        EXPECT_TRUE(Otwiera());
        EXPECT_FALSE(JestAplikacjaOkien());
        Wyladuj();
    }).join();
}

}  // namespace
