#include "customs/messages/internet/download.h"
#include "gui/forms/in_host.h"
#include "gui/internet/download_window.h"
#include "testing/gui/gui_test.h"
#include "testing/station.h"
#include "testing/web_server.h"
#include <QDir>
#include <QProgressBar>

namespace {

struct OknoPobierania : TStanowisko {
    OknoPobierania() {
        qputenv("no_proxy", "*");
        InicjujOkna();
        ZarejestrujOknoPobierania();
        QDir().mkdir(Katalog + u"cel"_s);
    }
    ~OknoPobierania() override {
        ZakonczWatki();
        WyrejestrujOknoPobierania();
        ZakonczOkna();
    }
    bool Pobierz(const QString& sciezka) { return PobierzZInternetuZOknem(Serwer.Adres(sciezka), Plik, Wynik); }

    TSerwerWWW Serwer;
    const QString Plik = Katalog + u"cel/plik"_s;
    QString Wynik;
};

}  // namespace

TEST_F(OknoPobierania, ZamykaSieSamoZWynikiem) {
    EXPECT_FALSE(Pobierz(u"/brak"_s));
    EXPECT_TRUE(Wynik.startsWith(u"błąd pobierania"));
    EXPECT_TRUE(Pobierz(u"/plik"_s));
    EXPECT_EQ(Wynik + Tresc(Plik), u"nowy"_s);
}

TEST_F(OknoPobierania, EscPrzerywaGdySerwerMilczy) {
    WOknieModalnym([](QWidget& okno) {
        const auto* pasek = okno.findChild<QProgressBar*>();
        while (!pasek->isVisible())
            QApplication::processEvents(QEventLoop::WaitForMoreEvents);
        EXPECT_EQ(pasek->value(), 50);
        Klawisz(Qt::Key_Escape);
    });
    EXPECT_FALSE(Pobierz(u"/stoi"_s));
    EXPECT_EQ(Wynik, u"przerwano pobieranie"_s);
    ZakonczWatki();
    EXPECT_TRUE(QDir(Katalog + u"cel"_s).isEmpty());
}

TEST_F(OknoPobierania, BezRozmiaruPasekJestUkryty) {
    TOknoPobierzZInternetu okno({});
    okno.PokazPostep(100, 0, {});
    EXPECT_TRUE(okno.findChild<QProgressBar*>()->isHidden());
}
