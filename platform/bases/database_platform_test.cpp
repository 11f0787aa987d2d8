#include "base/system/start_parameters.h"
#include "base/system/system_info.h"
#include "base/text/text_changes.h"
#include "base/text/unique_ids.h"
#include "persistence/contexts/base_context.h"
#include "platform/bases/database_platform.h"
#include "platform/transaction_diagnostics.h"
#include "testing/db/open_database.h"
#include "testing/host_double.h"

namespace {

struct TKontekstProby : TQVKontekstBazowyDB {
    using TQVKontekstBazowyDB::TQVKontekstBazowyDB;
    QString IdentKontekstu() const override { return u"Proba"_s; }
};

struct TSchemaProby : TdtmQVDBSchema {
    explicit TSchemaProby(IInterface* owner) : TdtmQVDBSchema(owner, u"QVDBVER_Proba=1.00") {
        DodajWzorzec({u"Towary"_s, {{u"Kod"_s, ftString, 10}}});
    }
};

struct TPlatformaProbyDB : TPlatformaPluginuDB {
    using TPlatformaPluginuDB::TPlatformaPluginuDB;
    TKlasaObslugiPlatformy DajKlaseObslugiPlatformy() const override {
        return KlasaObslugiPlatformy<TObslugaPlatformyPluginuMS>;
    }
    void RejestrujKlasy(IQVRejestratorUslug& rejestrator) override {
        rejestrator.RejestrujKontekst<TKontekstProby, IQVKontekstBazowyEx>();
        rejestrator.RejestrujDBScheme<TSchemaProby>();
    }
    bool PonawiajRejestracjeBazy() const override { return bool(Edycja); }
    bool EdytujKonfigPluginu() override { return Edycja(); }

    std::function<bool()> Edycja;
};

struct PlatformaDB : TTestObslugi<TPlatformaProbyDB> {
    PlatformaDB() { Przygotuj(Host); }
    ~PlatformaDB() override { WylaczDiagnostykeTransakcji(); }

    void Przygotuj(TTestowyHost& host) const {
        host.UstawParametr(u"Aplikacja"_s, u"Tarvex"_s);
        host.UstawParametr(u"KontekstUzyt.Uzytkownik"_s, u"Ola"_s);
        host.UstawParametr(u"KontekstProg.GdzieBaza"_s, OpcjeBazyWbudowanej(Katalog + u"dane.db"_s)->GetJakoString());
    }
    void UstawBaze(const QString& opcje) { Host.UstawParametr(u"KontekstProg.GdzieBaza"_s, opcje); }
    bool Otwiera() {
        Host.Wyslij(u"QVPluginy.Halo"_s);
        Rozmowa = Host.Rozmowa();
        return !Rozmowa.contains(u"BladOtwarcia");
    }
    void WlaczDiagnostyke(const QByteArray& ustawienia) {
        Zapisz(Katalog + u"DiagTrans.txt"_s, ustawienia);
        WlaczDiagnostykeTransakcji(Katalog);
    }
    static QString NazwaStacji(TPlatformaProbyDB& obsluga) {
        return JakoInterfejs<IQVDatabasePoolEx>(obsluga.DajInterfejs<IQVDatabasePool>())->GetGUID();
    }
    QString NazwaStacji() { return NazwaStacji(Obsluga); }
    QString LogTransakcji() const { return Tresc(Katalog + u"DiagTransLog.txt"_s); }

    QString Rozmowa;
};

}  // namespace

TEST_F(PlatformaDB, WlasnaPulaDajeBazeKontekstom) {
    ASSERT_TRUE(Otwiera());
    const auto baza = Obsluga.DajInterfejsLubBlad<IQVDatabase>();
    EXPECT_EQ(baza->GetSchemaVersion(u"Proba"_s), 100);
    EXPECT_TRUE(Obsluga.InfoDanePluginu().NowaWersjaPluginuDB());
    EXPECT_EQ(NazwaStacji(), u"PROBAPRÓBAOLA@"_s + DuzeLitery(DajNazweKomputera()));
    EXPECT_EQ(Obsluga.DajInterfejsLubBlad<IQVKontekstBazowyEx>()->DajBazeDanych().Wsk(), baza.Wsk());
    EXPECT_FALSE(Obsluga.DajInterfejs<IQVKontekstBazowyEx>(u"Nieznana"_s));
    EXPECT_FALSE(Obsluga.UniSQLMonitor());

    Obsluga.DajBiezacyCzas();
    EXPECT_EQ(Host.Rozmowa(), QString());
    Host.Wyslij(u"QVPluginy.KoniecPracy"_s);
    EXPECT_FALSE(Obsluga.DajBazeDanych({}));
    Obsluga.DajBiezacyCzas();
    EXPECT_TRUE(Host.Rozmowa().contains(u"Application.DajBiezacyCzas"));
}

// The table of locks takes 60 characters, and two long names may differ only behind them.
TEST_F(PlatformaDB, StacjaZnajdujeSwojeBlokadyACudzychNieRusza) {
    QStringList nazwy;
    for (const QString& koniec : {u"a"_s, u"b"_s, u"a"_s}) {
        Host.UstawParametr(u"KontekstUzyt.Uzytkownik"_s, QString(70, u'ż') + koniec);
        ASSERT_TRUE(Otwiera());
        nazwy += NazwaStacji();
        EXPECT_EQ(nazwy.last().size(), 60);
        EXPECT_EQ(Obsluga.DajBazeDanych({})->AcquireLock(u"X"_s), koniec == u"a");
        Host.Wyslij(u"QVPluginy.KoniecPracy"_s);
    }
    EXPECT_NE(nazwy[0], nazwy[1]);
    EXPECT_EQ(nazwy[0], nazwy[2]);
}

TEST_F(PlatformaDB, DrugiProgramUzytkownikaMaInnaNazwe) {
    ASSERT_TRUE(Otwiera());
    ASSERT_TRUE(Obsluga.DajBazeDanych({})->AcquireLock(u"X"_s));

    auto& druga = Nowy<TPlatformaProbyDB>(nullptr);
    TTestowyHost jejHost([&](auto adres, auto dane, auto tlumacz) { return druga.OdbierzWiad(adres, dane, tlumacz); });
    Przygotuj(jejHost);
    jejHost.Wyslij(u"QVPluginy.Halo"_s);
    EXPECT_EQ(NazwaStacji(druga), NazwaStacji() + u"#2"_s);
    EXPECT_FALSE(druga.DajBazeDanych({})->AcquireLock(u"X"_s));
    Zwolnij(druga);
}

TEST_F(PlatformaDB, PulaHostaZostajeJakaJest) {
    const auto pula = NowaPulaBaz(u"HOST"_s);
    const auto baza =
        pula->RegisterSession(*OpcjeBazyWbudowanej(Katalog + u"hosta.db"_s), SesjaDomyslna.toString(), true);
    EXPECT_EQ(Host.Wyslij(u"Application.IQVDatabasePool"_s, PolaczenieNaTekst(pula.Wsk())), 1);
    ASSERT_TRUE(Otwiera());
    EXPECT_FALSE(Rozmowa.contains(u"GdzieBaza"));
    EXPECT_EQ(pula->GetGUID(), u"HOST"_s);
    EXPECT_EQ(baza->GetSchemaVersion(u"Proba"_s), 100);
    Host.Wyslij(u"QVPluginy.KoniecPracy"_s);
}

TEST_F(PlatformaDB, PoNieudanymOtwarciuNastepneZaczynaOdNowa) {
    for (const QString& zle : {QString(), u"object TOpcjeLogowMSSQL\r\nHasloBazy=tajne\"\r\n"_s,
             OpcjeBazyWbudowanej(u"/dev/null/dane.db"_s)->GetJakoString()}) {
        UstawBaze(zle);
        EXPECT_FALSE(Otwiera()) << QStringView(zle);
        EXPECT_FALSE((Rozmowa + Log()).contains(u"tajne"));
    }
    UstawBaze(OpcjeBazyWbudowanej(Katalog + u"dane.db"_s)->GetJakoString());
    EXPECT_TRUE(Otwiera());
}

TEST_F(PlatformaDB, RejestracjeBazyPonawiaSiePoKazdejZmianieKonfiguracji) {
    UstawBaze({});
    int edycji = 0;
    Obsluga.Edycja = [&] {
        if (++edycji == 3) UstawBaze(OpcjeBazyWbudowanej(Katalog + u"dane.db"_s)->GetJakoString());
        return edycji > 1;  // the first one is cancelled
    };
    EXPECT_FALSE(Otwiera());
    EXPECT_TRUE(Otwiera());
    EXPECT_EQ(edycji, 3);
}

TEST_F(PlatformaDB, ObslugaNiePodmieniaPuli) {
    TRef<IQVDatabasePool> pula = NowaPulaBaz(u"HOST"_s);
    auto& obsluga = Nowy<TObslugaPlatformyPluginuMS>(&Obsluga);
    EXPECT_EQ(TrescBledu([&] { obsluga.TworzPuleBazDanych(pula, {}); }), u"Próba ponownego tworzenia puli obiektów"_s);
}

// ---- The diagnostics of transactions

TEST_F(PlatformaDB, DiagnostykeWlaczaPlikZLimitem) {
    WlaczDiagnostykeTransakcji(Katalog);
    EXPECT_FALSE(DiagnostykaTransakcjiWlaczona());
    WlaczDiagnostyke("ileminut=0");
    EXPECT_FALSE(DiagnostykaTransakcjiWlaczona());
    WlaczDiagnostyke("ileminut=dużo");
    EXPECT_TRUE(LogTransakcji().contains(u"Brak lub błędny wpis \"ileminut=liczba\""));
    EXPECT_TRUE(Maski().contains(u"QVPluginy.WeryfikacjaTransakcji"));
}

TEST_F(PlatformaDB, DiagnostykaZglaszaTylkoDlugieIOtwarteTransakcje) {
    WlaczDiagnostyke("\nileminut=1\n");
    ASSERT_TRUE(Otwiera());
    EXPECT_FALSE(Obsluga.UniSQLMonitor()->Active);
    auto& otwarte =
        dynamic_cast<TDiagnostykaTransakcji&>(*JadroKlas().DajInterfejs<IDiagnostykaTransakcji>()).DaneTransakcji();
    const auto polaczenie = Obsluga.DajBazeDanych({})->GetDBConnection();
    TTransakcja(polaczenie).Commit();
    EXPECT_EQ(LogTransakcji(), QString());
    EXPECT_TRUE(otwarte.ListaPusta());

    TTransakcja dluga(polaczenie);
    Host.Wyslij(u"QVPluginy.WeryfikacjaTransakcji"_s, u"nie liczba"_s);
    EXPECT_EQ(LogTransakcji(), QString());
    otwarte[0]->SetKiedyStart(otwarte[0]->KiedyStart() - 61'000);
    dluga.Commit();
    EXPECT_TRUE(LogTransakcji().contains(u" : Commit długotrwałej transakcji (1 min"));

    const TTransakcja zapomniana(polaczenie);
    EXPECT_EQ(Host.Wyslij(u"QVPluginy.WeryfikacjaTransakcji"_s, u"0"_s), 1);
    EXPECT_TRUE(LogTransakcji().contains(u" : długotrwała transakcja ("));
    EXPECT_TRUE(otwarte.ListaPusta());
}

TEST_F(PlatformaDB, DiagnostykaZglaszaKrokiNieWPore) {
    const TPolaczenieBazy polaczenie;
    TDiagnostykaTransakcji diagnostyka;
    diagnostyka.PoKroku(polaczenie, ktRollback);
    diagnostyka.PoBledzie(polaczenie, ktCommit, QVException(u"zerwane "_s));
    diagnostyka.PoKroku(polaczenie, ktStart);
    diagnostyka.PoKroku(polaczenie, ktStart);
    EXPECT_EQ(diagnostyka.DaneTransakcji().GetIleObiektow(), 1);
    diagnostyka.PoBledzie(polaczenie, ktRollback, EOSError(u"dysk"_s));
    diagnostyka.Weryfikuj(0);
    for (const QStringView wpis : {u"### nieoczekiwany koniec transakcji:", u"### nieoczekiwany wyjątek transakcji:",
             u"Commit: QVException = zerwane", u" : ponowny start transakcji", u"transakcja z wyjątkami (",
             u"Rollback: EOSError = dysk"})
        EXPECT_TRUE(LogTransakcji().contains(wpis)) << wpis;
}
