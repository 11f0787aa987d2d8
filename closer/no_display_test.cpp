// This program has no application, like a host without windows.
#include "gui/forms/in_host.h"
#include "gui/kit/application.h"
#include "gui/kit/cursor.h"
#include "gui/kit/dialogs.h"
#include "gui/kit/file_dialogs.h"
#include "testing/station.h"

using BezEkranu = TStanowisko;

TEST_F(BezEkranu, OknaDajaOdpowiedziDomyslne) {
    for (const char* niewidoczny : {"offscreen", "minimal:enable_fonts"}) {
        qputenv("QT_QPA_PLATFORM", niewidoczny);
        ASSERT_FALSE(ZapewnijAplikacje());
    }
    qunsetenv("QT_QPA_PLATFORM");
    qputenv("DISPLAY", "/nie/ma/takiego:0");  // Qt would end the process over it
    ASSERT_FALSE(ZapewnijAplikacje());
    const TZKursorem klepsydra;
    EXPECT_EQ(PokazPytanie(u"Usunąć?"_s, mtConfirmation, {mbYes, mbNo}, 0, mbNo), mrNo);
    EXPECT_EQ(PokazWyborPolecenia({}, {}, {}, {}, {u"Wyślij"_s}, {100}), mrCancel);
    QString plik;
    EXPECT_FALSE(WybierzPlikDoZapisu(plik, {}, {}, {}, {}, true, 1));
}

TEST_F(BezEkranu, PortOkienNiePyta) {
    qunsetenv("QT_QPA_PLATFORM");
    qunsetenv("DISPLAY");
    UstawPortUzytkownika(nullptr);
    ASSERT_TRUE(InicjujOkna());
    {
        TPostep postep(u"Praca"_s);
        postep.Procent(50);
        EXPECT_FALSE(postep.Przerwano());
    }
    EXPECT_EQ(PortUzytkownika().ZadajPytanie({}, u"Usunąć?"_s, {odpTak, odpNie}, odpNie), odpNie);
    EXPECT_FALSE(PortUzytkownika().ZapytajOTekst({}, {}, {}));
    EXPECT_EQ(::PokazKomunikat(u"Błąd"_s, mtError, {mbOK}, 0), mrOk);
    EXPECT_FALSE(PokazListeBledow({}, {}, u"błąd"_s, {}, true));
    PokazKalkulator();
    ZakonczOkna();
}
