// What happens around an event that is being worked on. Nothing repeats an event, so none may be lost in silence.
#include "customs/declaration/fees/fee_sums.h"
#include "testing/closer_fixture.h"
#include <QDir>

namespace {

struct Zaklocenia : TTestOtwartegoZamykacza {
    // Once, when the plug-in next asks this.
    void WTrakcie(const QString& zapytanie, std::function<void()> zaklocenie) {
        Host.OnWiadomosc = [=, bylo = false](const QString& adres, const QString&) mutable {
            if (adres.startsWith(zapytanie) && !std::exchange(bylo, true)) zaklocenie();
        };
    }
    void UsunBaze() const {
        for (const QString& plik : QDir(Katalog.path()).entryList({u"suite.db*"_s}))
            QFile::remove(Katalog.filePath(plik));
    }

    const std::unique_ptr<TSADUE> Sad = ZwolnionySAD(u"E"_s, u"2100"_s, 2);  // for which the options are read
    const QString Wpisy = u"A 0 A-0 [A0]; A 1 A-1 [A1]"_s;
};

}  // namespace

TEST_F(Zaklocenia, RozpoczeteZdarzenieKonczySieMimoKoncaPracy) {
    TSADListaSADUE sady;
    sady.Dodaj().KopiujDane(*Sad);
    Host.Odpowiadaj(u"BazaSADow.DajIDSADowWgMRNECS."_s, u"BazaSADow.IDSADow."_s, u"15"_s);
    Host.Odpowiadaj(u"BazaSADow.WczytajSADyWgID."_s, u"BazaSADow.DaneSADow."_s, sady.GetJakoString());
    for (const QString& koniec : {u"QVPluginy.KoniecPracy"_s, u"QVPluginy.Blokada"_s, u"FreeLibrary"_s}) {
        SCOPED_TRACE(koniec.toStdString());
        WTrakcie(u"UstawWspolne."_s, [&] { Host.Wyslij(koniec); });
        Zwolnij(*Sad);
        EXPECT_EQ(NoweWpisy(), Wpisy);
        EXPECT_TRUE(TrescBledu([&] { Zwolnij(*Sad); }).startsWith(u"Moduł Zorvan nie jest otwarty"));
        Zwolnij(*ZwolnionySAD(u"A"_s, u"1000"_s));  // needs no table
        ASSERT_TRUE(Otwiera());

        WTrakcie(u"BazaSADow."_s, [&] { Host.Wyslij(koniec); });
        PotwierdzWywoz();
        EXPECT_EQ(NoweWpisy(), u"A 0 A-0 [A0]X; A 1 A-1 [A0, A1]X"_s);
        ASSERT_TRUE(Otwiera());
    }
}

TEST_F(Zaklocenia, ZdarzenieWewnatrzZdarzenia) {
    WTrakcie(u"UstawWspolne."_s, [&] { Zwolnij(*ZwolnionySAD(u"C"_s, u"3171"_s, 1, u"B"_s)); });
    Zwolnij(*Sad);
    EXPECT_EQ(NoweWpisy(), u"B 0 B-0 [B0]; "_s + Wpisy);
}

TEST_F(Zaklocenia, UsunietaBazaJestBledemAPrzywroconaDostajeWpisy) {
    const QString kopia = Katalog.filePath(u"kopia"_s);
    Wiersze("pragma wal_checkpoint(truncate)");
    ASSERT_TRUE(QFile::copy(PlikBazy, kopia));
    for (const bool zdarzenieBezBazy : {false, true}) {
        Zwolnij(*Sad);
        UsunBaze();
        if (zdarzenieBezBazy) {
            EXPECT_TRUE(TrescBledu([&] { Zwolnij(*Sad); }).contains(PlikBazy));
        }
        ASSERT_TRUE(QFile::copy(kopia, PlikBazy));
        Zwolnij(*Sad);
        EXPECT_EQ(Wiersze("select Id_Zorvan from Zorvan order by 1"), u"1;2"_s);
    }
}

TEST_F(Zaklocenia, HostKtoryNiePodajeOpcjiAniNiePokazujeUwagiNieKosztujeWpisu) {
    for (const QString& prosba : {u"UstawWspolne."_s, u"Podpowiedzi."_s}) {
        WTrakcie(prosba, [] { throw std::runtime_error("awaria hosta"); });
        Zwolnij(*Sad);
        EXPECT_EQ(NoweWpisy(), Wpisy);
        EXPECT_EQ(Log().count(u"awaria hosta"), prosba == u"UstawWspolne." ? 1 : 2);
    }
}

TEST_F(Zaklocenia, UszkodzoneOpcjeNieKosztujaWpisuIDajaSieNaprawic) {
    MaOpcje(u"PrzenosSADyTypuJ='T' PrzenosSADyTypuE='T"_s);
    Zwolnij(*ZwolnionySAD(u"J"_s, u"7100"_s));
    EXPECT_EQ(NoweWpisy(), u"A 0 A-0 [A0]"_s);
    EXPECT_TRUE(Host.Rozmowa().contains(u"Zorvan nie jest skonfigurowany"));
    EXPECT_TRUE(Log().contains(u"OpcjeZorvan"));

    JadroKlas().RejestrujFunEdycji(TZorvanKonfig::KlasaStat(), [](TPole&, bool, TObiektBazowy*) { return true; });
    Host.Wyslij(u"QVPluginy.Konfiguruj.ZorvanMS"_s);
    EXPECT_TRUE(Host.Rozmowa().contains(u"PrzenosSADyTypuI='N'|PrzenosSADyTypuJ='N'"));
}
