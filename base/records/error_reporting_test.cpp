#include "base/model/class_kernel.h"
#include "base/records/error_reporting.h"
#include "testing/station.h"
#include <thread>

namespace {

using ZapisWyjatku = TStanowisko;

struct TRejestrator : IZapisWyjatku, TNieliczony {
    int ZapiszWyjatek(const QString& wyjatek, bool pokaz, const QString& komunikat, bool logujStos) override {
        Zapisano = Format(u"%s/%d/%s/%d", {wyjatek, int(pokaz), komunikat, int(logujStos)});
        return 7;
    }
    void WyslijPlikBledowDoQV() override {}
    QString Zapisano;
};

}  // namespace

TEST_F(ZapisWyjatku, RejestratorDostajeWszystkoSam) {
    TRejestrator rejestrator;
    JadroKlas().RejestrujInterfejs(rejestrator);
    EXPECT_EQ(ZapiszWyjatekFmt(u"kod %d", {5}, true, u"Awaria"_s, false), 7);
    JadroKlas().WyrejestrujInterfejs(rejestrator);

    EXPECT_EQ(rejestrator.Zapisano, u"kod 5/1/Awaria/0"_s);
    EXPECT_EQ(Log(), QString());
    EXPECT_TRUE(Komunikaty.isEmpty());
}

TEST_F(ZapisWyjatku, BezRejestratoraSzczegolyIdaDoLoguAKomunikatDoUzytkownika) {
    EXPECT_EQ(ZapiszWyjatek(u"szczegóły"_s, true, u"Awaria"_s), 0);
    ZapiszWyjatek(u"sam błąd"_s, true);
    ZapiszWyjatek(u"po cichu"_s);
    std::thread([] { ZapiszWyjatek(u"z wątku"_s, true); }).join();

    EXPECT_EQ(Komunikaty, QStringList({u"Awaria"_s, u"sam błąd"_s}));
    for (const QStringView wpis : {u"\tV ", u"\tAwaria\rszczegóły\r\n", u"\tsam błąd", u"\tpo cichu", u"\tz wątku"})
        EXPECT_TRUE(Log().contains(wpis)) << wpis;
}
