/*
 * Tests what the handler obtains from the host and how file types are registered. The fixture puts
 * a handler with a settable clock and page address against a host double, which gives prepared
 * answers and records the messages sent to it. Tests prepare an answer, call the service, then
 * compare the result and often the recorded conversation. The file type test works on real
 * settings entries, redirected to a temporary directory.
 */
#include "base/system/settings_store.h"
#include "base/system/start_parameters.h"
#include "platform/file_types.h"
#include "testing/host_double.h"

namespace {

// Replaces the clock and the page's address, so a test can age the stored time without waiting and
// switch between both forms of the manual's address.
struct TObslugaZZegarem : TObslugaKomunikatow {
    using TObslugaKomunikatow::TObslugaKomunikatow;
    qint64 DajZegarMs() const override { return Zegar; }
    QString DajAdresStronyModulu() const override { return Strona; }
    qint64 Zegar = 1000;
    QString Strona;
};

struct Uslugi : TTestObslugi<TObslugaZZegarem> {
    void PodawajCzas(const QString& dni) {
        Host.Odpowiadaj(u"Application.DajBiezacyCzas."_s, u"Application.ValueOf."_s, dni);
    }
};

}  // namespace

TEST_F(Uslugi, CzasHostaWystarczaNaPolMinuty) {
    PodawajCzas(u"45000.5"_s);
    EXPECT_EQ(Obsluga.DajBiezacyCzas().Dni, 45000.5);
    // The host now says something else, so the next result shows whether it was asked again. The
    // comma checks the other decimal separator.
    PodawajCzas(u"46000,25"_s);
    // Exactly 30 seconds is the last moment at which the stored time is still good; one
    // millisecond more brings a new question.
    Obsluga.Zegar += 30'000;
    EXPECT_DOUBLE_EQ(Obsluga.DajBiezacyCzas().Dni, 45000.5 + 30.0 / 86'400);
    EXPECT_EQ(Host.Rozmowa(), u"Application.DajBiezacyCzas.ID"_s);
    ++Obsluga.Zegar;
    // The date drops the fraction of 46000.25.
    EXPECT_EQ(Obsluga.DajBiezacaDate().Dni, 46000);
}

TEST_F(Uslugi, CzasBezHosta) {
    PodawajCzas(u"jutro"_s);
    EXPECT_THROW(Obsluga.DajBiezacyCzas(), EConvertError);
    // A thread of its own can't reach the centre and gets the local time. It must not store it:
    // the clock stands still, so a stored time would hide the 100 expected below.
    std::jthread([&] { EXPECT_NEAR(Obsluga.DajBiezacyCzas().Dni, Now().Dni, 0.1); }).join();
    PodawajCzas(u"100"_s);
    EXPECT_EQ(Obsluga.DajBiezacyCzas().Dni, 100);
    // An empty answer counts as none, but only once the stored 100 has expired, hence the move of
    // the clock.
    PodawajCzas({});
    Obsluga.Zegar += 60'000;
    EXPECT_NEAR(Obsluga.DajBiezacyCzas().Dni, Now().Dni, 0.1);
}

TEST_F(Uslugi, JestAktywnyPlugin) {
    const QString pytanie = u"ManagerPluginow.JestAktywnyPlugin. "_s, odp = u"ManagerPluginow.OdpJestAktywnyPlugin."_s;
    Host.Odpowiadaj(pytanie + u'A', odp, u"True"_s);
    Host.Odpowiadaj(pytanie + u'B', odp, u"0"_s);
    // The right answer under a longer address belongs to somebody else and must not be taken. "D",
    // further down, gets no answer at all.
    Host.Odpowiadaj(pytanie + u'C', odp + u"Cudzy."_s, u"True"_s);
    EXPECT_TRUE(Obsluga.JestAktywnyPlugin(u"A"_s));
    EXPECT_EQ(Host.Rozmowa(), u"ManagerPluginow.JestAktywnyPlugin.Próba A"_s);
    for (const QString& nazwa : {u"B"_s, u"C"_s, u"D"_s})
        EXPECT_FALSE(Obsluga.JestAktywnyPlugin(nazwa));
}

TEST_F(Uslugi, PodpowiedziIdaDoHostaAlboDoLogu) {
    PokazPodpowiedz({.Tekst = u"Jest"_s});
    EXPECT_TRUE(Host.Rozmowa().startsWith(u"Podpowiedzi.PokazPodpowiedz object TDanePodpowiedzi|Podpowiedz=\"Jest\""));
    UkryjPodpowiedz(u"kod"_s);
    EXPECT_EQ(Host.Rozmowa(), u"Podpowiedzi.UkryjPodpowiedz object TDanePodpowiedzi|KodGUIDPodp=\"kod\"|end"_s);
    EXPECT_EQ(Log(), QString());
    // Without access to the centre the hint is not lost but written to the log, which was empty
    // until now.
    std::jthread([] { PokazPodpowiedz({.Tekst = u"Z wątku"_s}); }).join();
    EXPECT_TRUE(Log().contains(u"Z wątku"));
}

TEST_F(Uslugi, NotkaONowymModuleJestJedna) {
    TDanePodpowiedzi notka;
    Host.OnWiadomosc = [&](const QString&, const QString& dane) { notka.SetJakoString(dane); };
    // Capitals check that the leading word is cut regardless of case.
    TObslugaKomunikatow& modul = NowaObsluga(u"MODUŁ Akcyza"_s);
    modul.ZainstalowanoModul(u"Opis \r\n"_s, u"kod"_s, 7);
    // Must send nothing, or it would overwrite the note caught above.
    modul.ZainstalowanoModul(u"Drugi"_s, {}, 0);
    Zwolnij(modul);
    EXPECT_EQ(notka.Podpowiedz(), u"Uwaga!\rZainstalowano nowy moduł [clNavy,fsBold]Akcyza.[]\rOpis"_s);
    EXPECT_TRUE(Host.Rozmowa().endsWith(u"=450|KodGUIDPodp=\"kod\"|PozX=-3|PozY=-2|MaxCzasWSek=30|Flagi=7|end"));
}

TEST_F(Uslugi, StronyModulu) {
    EXPECT_EQ(Obsluga.MenuCoNowegoWModule(), u"^Pomoc\\Co nowego w module Próba?"_s);
    EXPECT_EQ(Obsluga.MenuInstrukcjaObslugi(u"Inne"_s), u"Inne\\Instrukcja obsługi modułu Próba"_s);

    // The slash at the end must not be doubled in the addresses expected below.
    WczytajParametry({u"-(StronaProducenta)https://firma.example/"_s});
    EXPECT_EQ(
        Obsluga.AdresCoNowegoWModule(), u"https://firma.example/serwis/index.php?x=nowosci&y=próba&od=205&sort=nowe"_s);
    EXPECT_EQ(Obsluga.AdresInstrukcjiObslugi(), u"https://firma.example/index.php?x=próba"_s);
    Obsluga.Strona = u"moduly/proba"_s;
    EXPECT_EQ(Obsluga.AdresInstrukcjiObslugi(), u"https://firma.example/moduly/proba/"_s);
    WczytajParametry({});
    // The address is built before anything is opened, so the missing parameter throws and no
    // browser starts.
    EXPECT_THROW(Obsluga.InstrukcjaObslugi(), QVException);
}

TEST_F(Uslugi, ZdarzeniaOkien) {
    int kalkulatory = 0;
    Obsluga.OnPokazKalkulator = [&] { ++kalkulatory; };
    EXPECT_FALSE(Obsluga.WcisnietoKlawisz(Qt::Key_F1, Qt::NoModifier));
    // Also false, yet the conversation checked below holds its request, and holds it once: F1
    // alone sends nothing.
    EXPECT_FALSE(Obsluga.WcisnietoKlawisz(Qt::Key_F1, Qt::ShiftModifier));
    EXPECT_TRUE(Obsluga.WcisnietoKlawisz(Qt::Key_F12, Qt::NoModifier));
    EXPECT_EQ(kalkulatory, 1);
    Obsluga.ZmianaAktOkna();
    EXPECT_TRUE(Obsluga.Bezczynnosc());
    EXPECT_EQ(Host.Rozmowa(), u"PokazInfoOPamieci.Próba\nPodpowiedzi.ZmianaAktOkna\nApplication.OnIdle"_s);

    for (const QString& gotowe : {u"false"_s, u"False"_s}) {
        Host.OnWiadomosc = [&](const QString&, const QString&) { Host.Wyslij(u"Application.IdleDone"_s, gotowe); };
        EXPECT_EQ(Obsluga.Bezczynnosc(), gotowe == u"False");
    }
}

TEST_F(Uslugi, TypPlikuNieZabieraCudzego) {
    const QTemporaryDir katalog;
    // Has to come before the first write, so that the entries land in the temporary directory and
    // not among the user's settings.
    qputenv("XDG_CONFIG_HOME", katalog.path().toUtf8());
    const auto wartosc = [](const QString& klucz) { return TRegDefaults(krKlasy, klucz).ReadString({}); };
    const QString pierwszy = katalog.filePath(u"Pierwszy.so"_s), drugi = katalog.filePath(u"Drugi.so"_s);
    // An empty file will do, as the registration looks only at whether it exists.
    ASSERT_TRUE(QFile(pierwszy).open(QFile::WriteOnly));

    // Upper case must end up as ".sad", and -1 must leave the icon unset.
    RejestrujTypPliku(u"SAD"_s, pierwszy, -1);
    EXPECT_EQ(
        wartosc(u"Pierwszy.sad\\shell\\open\\command"_s), u"rundll32.exe \""_s + pierwszy + u"\",PodgladPliku %1"_s);
    EXPECT_EQ(wartosc(u"Pierwszy.sad\\DefaultIcon"_s), QString());
    // The same library again: the entries stay, but the icon is brought up to date.
    RejestrujTypPliku(u"sad"_s, pierwszy, 2);
    EXPECT_EQ(wartosc(u"Pierwszy.sad\\DefaultIcon"_s), pierwszy + u",2"_s);

    // Refused while the first library's file exists. Once that is removed, the same call takes the
    // extension over.
    RejestrujTypPliku(u"sad"_s, drugi, 0);
    EXPECT_EQ(wartosc(u".sad"_s), u"Pierwszy.sad"_s);
    QFile::remove(pierwszy);
    RejestrujTypPliku(u"sad"_s, drugi, 0);
    EXPECT_EQ(wartosc(u".sad"_s), u"Drugi.sad"_s);

    // A class with no open command counts as another program's, so the extension keeps it.
    TRegDefaults(krKlasy, u".txt").WriteString({}, u"Notatnik"_s);
    RejestrujTypPliku(u"txt"_s, drugi, 0);
    EXPECT_EQ(wartosc(u".txt"_s), u"Notatnik"_s);

    Obsluga.IntegrujZSystemem(u"raz"_s, 0);
    Obsluga.IntegrujZSystemem(u"dwa"_s, 0);
    // The two values are joined: the result equals the first alone only if the second extension
    // was never registered.
    EXPECT_EQ(wartosc(u".raz"_s) + wartosc(u".dwa"_s), u"platform_test.raz"_s);
}
