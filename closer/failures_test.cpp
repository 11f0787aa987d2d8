// A host and a database that fail: the plug-in neither crashes nor hangs, and loses nothing that it has saved.
#include "closer/closer_handler.h"
#include "customs/declaration/fees/fee_sums.h"
#include "testing/closer_fixture.h"
#include <QScopeGuard>
#include <QScopedValueRollback>
#include <csignal>
#include <sys/resource.h>

namespace {

enum TUsterka { uBrak, uBladUslugi, uSpozniona, uUcieta, uSmieci, uWyjatek };

struct Awarie : TTestZamykacza {
    // Plays a road again and again, each time with one answer of the host spoilt in one way.
    void PsujPoKolei(const std::function<void()>& droga, const std::function<void(bool zPowodem)>& sprawdz) {
        int popsuta = 0, nrOdpowiedzi = 0, glebokosc = 0;
        TUsterka usterka = uBrak;
        QByteArray spozniona, daneSpoznionej;
        Wtyczka = [&](const char* adres, const char* dane, ITlumacz* tlumacz) {
            const QScopedValueRollback wSrodku(glebokosc, glebokosc + 1);
            if (glebokosc == 1 || ++nrOdpowiedzi != popsuta) return OdbierzWiad(adres, dane, tlumacz);
            Popsuta = adres;
            const QByteArray tresc = dane,
                             blad = QByteArray(adres).split('.').first() + ".Blad" + std::strrchr(adres, '.');
            switch (usterka) {
            case uBladUslugi: return OdbierzWiad(blad.constData(), "awaria", tlumacz);
            case uUcieta: return OdbierzWiad(adres, tresc.left(tresc.size() / 2).constData(), tlumacz);
            case uSmieci: return OdbierzWiad(adres, "object TObcy\r\n\x81=(\"", tlumacz);
            case uWyjatek: throw std::runtime_error("awaria hosta");
            case uSpozniona: spozniona = adres, daneSpoznionej = dane; return 0;
            default: return 0;
            }
        };
        const QScopeGuard przywroc([this] { Wtyczka = OdbierzWiad; });
        Zglosil = false;
        droga();
        const int ileOdpowiedzi = nrOdpowiedzi;
        sprawdz(true);
        ASSERT_GT(ileOdpowiedzi, 0);
        for (int nr = 1; nr <= ileOdpowiedzi; ++nr) {
            for (const TUsterka kolejna : {uBrak, uBladUslugi, uSpozniona, uUcieta, uSmieci, uWyjatek}) {
                SCOPED_TRACE(testing::Message() << "answer " << nr << ", fault " << kolejna);
                usterka = kolejna, popsuta = nr, nrOdpowiedzi = 0, Zglosil = false;
                bool zPowodem = false;
                try {
                    droga();
                } catch (const std::exception& blad) {
                    Zglosil = true;
                    zPowodem = *blad.what() != '\0';
                }
                popsuta = 0;
                if (usterka == uSpozniona)
                    Host.Wyslij(PolskiAnsiNaString(spozniona), PolskiAnsiNaString(daneSpoznionej));
                sprawdz(zPowodem || !Zglosil || usterka != uWyjatek);
            }
        }
    }

    // Whatever a spoilt event has written is among the right records. When some are missing, the host hears of it. And
    // the next event writes them all.
    void PsujZdarzenie(const std::function<void()>& zdarzenie, const QString& wpisy) {
        PsujPoKolei(zdarzenie, [&](bool zPowodem) {
            EXPECT_TRUE(zPowodem);
            const QStringList powstale = NoweWpisy().split(u"; "_s, Qt::SkipEmptyParts);
            for (const QString& wpis : powstale)
                EXPECT_TRUE(wpisy.contains(wpis)) << QStringView(wpis);
            // Only a search that is not answered has found nothing.
            EXPECT_TRUE(
                Zglosil || powstale.size() == wpisy.split(u"; "_s).size() || Popsuta.startsWith("BazaSADow.IDSADow."));
        });
        zdarzenie();
        EXPECT_EQ(NoweWpisy(), wpisy);
    }

    const std::unique_ptr<TSADUE> Sad = ZwolnionySAD(u"J"_s, u"7100"_s);
    bool Zglosil = false;  // whether the last road ended in an error
    QByteArray Popsuta;    // the address of the answer that was spoilt in it
};

}  // namespace

TEST_F(Awarie, OdpowiedziPrzyPowitaniu) {
    for (const QString& parametr :
        {u"TrybPracyAplikacji"_s, u"KontekstUzyt.Uzytkownik"_s, u"WersjaProgramu"_s, u"ZorvanMSKonfigListGridow"_s})
        Host.UstawParametr(parametr, u"5"_s);
    Host.Odpowiadaj(u"Application.GetValue."_s, u"Application.ValueOf."_s, u"65788"_s);
    PsujPoKolei(
        [&] {
            if (!Otwiera()) ZglosBlad(u"BladOtwarcia"_s);
        },
        [&](bool zPowodem) {
            EXPECT_TRUE(zPowodem);
            ASSERT_TRUE(Otwiera());
            Zwolnij(*Sad);
            EXPECT_EQ(NoweWpisy(), u"A 0 A-0 [A0]"_s);
            Wyladuj();
        });
}

TEST_F(Awarie, OdpowiedziPrzyZwolnieniu) {
    ASSERT_TRUE(Otwiera());
    MaOpcje(u"PrzenosSADyTypuJ='T'"_s);
    MaSAD(15, *Sad);
    PsujZdarzenie([&] { Zwolnij(*Sad, u"ZmienionoOGL"_s); }, u"A 0 A-0 [A0]M"_s);
    PsujZdarzenie([&] { Host.Wyslij(u"BazaSADow.ZwolnionoDoProc"_s); }, u"A 0 A-0 [A0]M"_s);

    const auto sad = ZwolnionySAD(u"J"_s, u"7100"_s, 2);
    sad->WpiszDane(
        {u"P1Kontekst.RodzajSADu", u"P1Kontekst.WymaganiePWD.Wymaga", u"ZestawySADu[1].DaneCeliny.VizovoOGL"},
        {int(rsadWRejestrze), false, u""});
    MaWpisyRejestru({});
    PsujZdarzenie([&] { Zwolnij(*sad); }, u"A 0 A-0 [A0]M; A 1 20240301-15..19 [A1]M"_s);
}

TEST_F(Awarie, OdpowiedziPrzyIE599) {
    ASSERT_TRUE(Otwiera());
    TSADListaSADUE sady;
    sady.DodajObiekt(ZwolnionySAD(u"C"_s, u"3171"_s));
    Host.Odpowiadaj(u"BazaSADow.DajIDSADowWgMRNECS."_s, u"BazaSADow.IDSADow."_s, u"15"_s);
    Host.Odpowiadaj(u"BazaSADow.WczytajSADyWgID."_s, u"BazaSADow.DaneSADow."_s, sady.GetJakoString());
    PsujZdarzenie([&] { PotwierdzWywoz(); }, u"A 0 A-0 [A0]X"_s);
}

TEST_F(Awarie, UszkodzoneZdarzenieJestBledemDlaHosta) {
    ASSERT_TRUE(Otwiera());
    const QString tekst = TekstZwolnienia(*Sad);
    for (qsizetype ile = 10; ile < tekst.size() - 3; ile += 17)
        EXPECT_ANY_THROW(Host.Wyslij(u"BazaSADow.ZwolnionoDoProc"_s, tekst.left(ile))) << ile;
    EXPECT_ANY_THROW(PotwierdzWywoz(u"StatusXML"_s, u"\"<"_s));
    EXPECT_EQ(NoweWpisy(), QString());
}

// The third refusal in all is the second one in a row. After it the database would take the last record.
TEST_F(Awarie, BazaKtoraOdmawiaWpisu) {
    ASSERT_TRUE(Otwiera());
    Wiersze("create trigger Odmowa before insert on Zorvan when new.Dane like '%A-0%' or new.Dane like '%A-2%' "
            "or new.Dane like '%A-3%' begin select raise(abort, 'zakleszczenie'); end");
    const auto sad = ZwolnionySAD(u"C"_s, u"3171"_s, 5);
    TSADListaSADUE sady;
    sady.Dodaj().KopiujDane(*sad);
    Host.Odpowiadaj(u"BazaSADow.DajIDSADowWgMRNECS."_s, u"BazaSADow.IDSADow."_s, u"15"_s);
    Host.Odpowiadaj(u"BazaSADow.WczytajSADyWgID."_s, u"BazaSADow.DaneSADow."_s, sady.GetJakoString());
    const std::pair<std::function<void()>, QString> zdarzenia[] = {
        {[&] { Zwolnij(*sad); }, u"A 1 A-1 [A1]"_s}, {[&] { PotwierdzWywoz(); }, u"A 1 A-1 [A0, A1]X"_s}};
    for (const auto& [zdarzenie, wpis] : zdarzenia) {
        const QStringList bledy = TrescBledu(zdarzenie).section(u"zapisać: "_s, 1).split(u"; "_s);
        ASSERT_EQ(bledy.size(), 4) << QStringView(bledy.join(u'\n'));
        for (const int nr : {0, 1, 2})
            EXPECT_TRUE(bledy[nr].startsWith(u"SAD o ID 15, A-") && bledy[nr].contains(u"zakleszczenie"));
        EXPECT_EQ(bledy[3], u"SAD o ID 15, A-4"_s);
        EXPECT_EQ(NoweWpisy(), wpis);
    }
}

TEST_F(Awarie, ZablokowanaBaza) {
    ASSERT_TRUE(Otwiera());
    Zwolnij(*Sad);
    sqlite3* obca = nullptr;
    sqlite3_open(qUtf8Printable(PlikBazy), &obca);
    EXPECT_EQ(sqlite3_exec(obca, "begin immediate", nullptr, nullptr, nullptr), SQLITE_OK);
    EXPECT_NE(TrescBledu([&] { Zwolnij(*Sad); }), QString());
    sqlite3_close(obca);
    Zwolnij(*Sad);
    EXPECT_EQ(NoweWpisy(), u"A 0 A-0 [A0]; A 0 A-0 [A0]"_s);
}

TEST_F(Awarie, PelnyDysk) {
    ASSERT_TRUE(Otwiera());
    Zwolnij(*Sad);
    rlimit zwykly{};
    getrlimit(RLIMIT_FSIZE, &zwykly);
    const rlimit pelny{1, zwykly.rlim_max};
    const auto obsluga = std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &pelny);
    const QString blad = TrescBledu([&] { Zwolnij(*Sad); });
    setrlimit(RLIMIT_FSIZE, &zwykly);
    std::signal(SIGXFSZ, obsluga);
    EXPECT_NE(blad, QString());
    Zwolnij(*Sad);
    EXPECT_EQ(NoweWpisy(), u"A 0 A-0 [A0]; A 0 A-0 [A0]"_s);
}

TEST_F(Awarie, BazaKtorejNieMoznaOtworzyc) {
    QFile smieci(Katalog.filePath(u"smieci.db"_s));
    ASSERT_TRUE(smieci.open(QFile::WriteOnly) && smieci.write(QByteArray(5000, 'x')) && smieci.flush());
    for (const QString& plik : {smieci.fileName(), u"/dev/null/suite.db"_s}) {
        UstawPlikBazy(plik);
        Host.Wyslij(u"QVPluginy.Halo"_s);
        EXPECT_TRUE(Host.Rozmowa().section(u"<QVPluginy.Jestem"_s, 1).contains(plik));
        EXPECT_TRUE(TrescBledu([&] { Zwolnij(*Sad); }).startsWith(u"Moduł Zorvan nie jest otwarty"));
        EXPECT_EQ(CyklWTle(), TObslugaKomZorvan::CyklMs);
        Host.Rozmowa();
        Host.Wyslij(u"QVPluginy.KoniecPracy"_s);
        EXPECT_EQ(Host.Rozmowa(), QString());
        Wyladuj();
    }
    UstawPlikBazy(PlikBazy);
    ASSERT_TRUE(Otwiera());
    Zwolnij(*Sad);
    EXPECT_EQ(NoweWpisy(), u"A 0 A-0 [A0]"_s);
}
