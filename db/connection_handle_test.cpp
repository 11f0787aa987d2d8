#include "testing/db/recorded_connections.h"

namespace {

class Transakcje : public TTestNagrywany {
protected:
    // S starts, C commits, R rolls back, X cancels.
    static void Graj(IQVDBConnection& polaczenie, std::string_view kroki) {
        for (const char krok : kroki) {
            if (krok == 'S') polaczenie.StartTransaction();
            if (krok == 'C') polaczenie.Commit();
            if (krok == 'R') polaczenie.Rollback();
            if (krok == 'X') polaczenie.CancelTransaction();
        }
    }

    void DodajProcedury(IQVDBConnection& polaczenie) {
        polaczenie.AddAfterCommitProc([this] { Procedury += u'c'; });
        polaczenie.AddAfterRollbackProc([this] { Procedury += u'r'; });
    }

    QString Procedury;
};

TEST_F(Transakcje, ZagniezdzanieZPunktamiIBezNich) {
    struct {
        const char* Kroki;
        QStringView ZPunktami, BezPunktow;
        bool Otwarta = false;
    } const przypadki[] = {
        {"XR", u"", u""},
        {"SSC", u"BEGIN; SAVE [T1]", u"BEGIN", true},
        {"SSCC", u"BEGIN; SAVE [T1]; COMMIT", u"BEGIN; COMMIT"},
        {"SSRC", u"BEGIN; SAVE [T1]; ROLLBACK [T1]; COMMIT", u"BEGIN; COMMIT"},
        {"SSCR", u"BEGIN; SAVE [T1]", u"BEGIN", true},
        {"SSCRR", u"BEGIN; SAVE [T1]; ROLLBACK", u"BEGIN; ROLLBACK"},
        {"SSRR", u"BEGIN; SAVE [T1]; ROLLBACK [T1]; ROLLBACK", u"BEGIN; ROLLBACK"},
        {"SSSCXXCX", u"BEGIN; SAVE [T1]; SAVE [T2]; ROLLBACK [T1]; COMMIT", u"BEGIN; COMMIT"},
        {"SSCXSXCX", u"BEGIN; SAVE [T1]; SAVE [T1]; ROLLBACK [T1]; COMMIT", u"BEGIN; COMMIT"},
        {"SSCCSR", u"BEGIN; SAVE [T1]; COMMIT; BEGIN; ROLLBACK", u"BEGIN; COMMIT; BEGIN; ROLLBACK"},
    };
    for (const auto& przypadek : przypadki) {
        for (const bool punkty : {true, false}) {
            const auto polaczenie = Polacz(punkty);
            Graj(*polaczenie, przypadek.Kroki);
            EXPECT_EQ(Wyslano(), punkty ? przypadek.ZPunktami : przypadek.BezPunktow) << przypadek.Kroki;
            EXPECT_EQ(polaczenie->InTransaction(), przypadek.Otwarta) << przypadek.Kroki;
        }
    }
}

TEST_F(Transakcje, KazdyPoziomMaSwojPunkt) {
    const auto polaczenie = Polacz(true);
    Graj(*polaczenie, std::string(37, 'S') + "RRR");
    const QString wyslano = Wyslano();
    EXPECT_TRUE(wyslano.contains(u"[T9]; SAVE [T0]; SAVE [Ta]") && wyslano.contains(u"[Tu]; SAVE [Tw]; SAVE [Ty]"));
    EXPECT_TRUE(wyslano.endsWith(u"[Tz]; SAVE [T35]; SAVE [T36]; ROLLBACK [T36]; ROLLBACK [T35]; ROLLBACK [Tz]"));
}

TEST_F(Transakcje, IzolacjaNalezyDoZewnetrznegoPoziomu) {
    const auto polaczenie = Polacz();
    polaczenie->StartReadOnlyTransaction(QVTILSnapshot);
    EXPECT_EQ(Serwer.ZabierzZapis().join(u'|'),
        u"SET TRANSACTION ISOLATION LEVEL SNAPSHOT; BEGIN TRANSACTION|select 0 where 0=1");
    EXPECT_EQ(TrescBledu([&] { polaczenie->StartTransaction(QVTILReadCommited, true); }),
        u"niepoprawny poziom izolacji transakcji");
    Graj(*polaczenie, "SCX");
    EXPECT_EQ(polaczenie->GetIsolationLevel(), QVTILSnapshot);
    EXPECT_TRUE(polaczenie->GetReadOnly());
    Graj(*polaczenie, "CS");
    EXPECT_FALSE(polaczenie->GetReadOnly());
    Graj(*polaczenie, "C");
    EXPECT_EQ(Wyslano(), u"COMMIT; BEGIN; COMMIT");
    EXPECT_EQ(
        TrescBledu([&] { polaczenie->StartTransaction(TQVTransIsolationLevel(7)); }), u"nieznany rodzaj transakcji: 7");
    EXPECT_EQ(TrescBledu([&] { polaczenie->Commit(); }), u"transakcja nie jest aktywna");
    polaczenie->GetDBConnObj().DatabaseConnection.StartTransaction();
    EXPECT_EQ(TrescBledu([&] { polaczenie->StartTransaction(); }), u"transakcja jest już aktywna");
}

TEST_F(Transakcje, ProceduryKonczaSieZeSwojaTransakcja) {
    const std::pair<const char*, QStringView> przypadki[] = {
        {"SCX", u""}, {"SR", u""}, {"C SR SC", u"c"}, {"R SC SR", u"r"}};
    for (const auto& [kroki, wykonane] : przypadki) {
        const auto polaczenie = Polacz(true);
        Procedury.clear();
        polaczenie->StartTransaction();
        DodajProcedury(*polaczenie);
        Graj(*polaczenie, kroki);
        EXPECT_EQ(Procedury, wykonane) << kroki;
    }
}

TEST_F(Transakcje, ProceduraMozeProwadzicNastepnaTransakcje) {
    const auto polaczenie = Polacz();
    TTransakcja transakcja(polaczenie);
    EXPECT_EQ(0, polaczenie->AddAfterCommitProc([&] {
        TTransakcja nastepna(polaczenie);
        DodajProcedury(*polaczenie);
        nastepna.Commit();
    }));
    EXPECT_EQ(1, polaczenie->AddAfterCommitProc([&] { Procedury += u'2'; }));
    transakcja.Commit();
    EXPECT_EQ(Procedury, u"c2");
    EXPECT_EQ(Wyslano(), u"BEGIN; COMMIT; BEGIN; COMMIT");
}

TEST_F(Transakcje, NieudaneZatwierdzenieNieZostawiaTransakcjiNaSerwerze) {
    const auto polaczenie = Polacz();
    Graj(*polaczenie, "S");
    DodajProcedury(*polaczenie);
    Serwer.Zawiedz(u"COMMIT"_s, 41305);
    EXPECT_EQ(KodBledu([&] { polaczenie->Commit(); }), kbRekordZablokowany);
    Graj(*polaczenie, "XSC");
    EXPECT_EQ(Wyslano(), u"BEGIN; COMMIT; ROLLBACK; BEGIN; COMMIT");
    EXPECT_EQ(Procedury, u"r");
}

TEST_F(Transakcje, PracaKtorejNieUdaloSieWycofacNieZostanieZatwierdzona) {
    const auto polaczenie = Polacz(true);
    TTransakcja zewnetrzna(polaczenie);
    Serwer.Zawiedz(u"ROLLBACK"_s, 6401);
    { const TTransakcja porzucona(polaczenie); }
    EXPECT_THROW(zewnetrzna.Commit(), QVException);
    EXPECT_EQ(Wyslano(), u"BEGIN; SAVE [T1]; ROLLBACK [T1]; ROLLBACK");
}

TEST_F(Transakcje, PolaczenieMartweWPuliJestOdnawianePrzyStarcie) {
    for (const QString& krok : {u"BEGIN"_s, u"select 0"_s}) {
        Serwer.Zawiedz(krok, BladZerwanePolaczenie);
        Graj(*Polacz(), "SC");
        EXPECT_EQ(Wyslano(), u"BEGIN; disconnect; connect srv:cło; BEGIN; COMMIT");
        EXPECT_EQ(Baza.Pula.ConnectionCount(), 1);
    }
}

TEST_F(Transakcje, PoZerwaniuWSrodkuNicJuzNieIdzieDoSerwera) {
    for (const QString& login : {u"[windows authentication]"_s, u"jan"_s}) {
        const auto polaczenie = Polacz();
        TTransakcja transakcja(polaczenie);
        DodajProcedury(*polaczenie);
        Serwer.Zawiedz(u"delete"_s, BladZerwanePolaczenie);
        EXPECT_THROW(Baza.Wykonaj(polaczenie, u"delete from A"_s), QVException);
        EXPECT_THROW(Baza.Wykonaj(polaczenie, u"delete from B"_s), QVException);
        EXPECT_EQ(TrescBledu([&] { transakcja.Commit(); }),
            u"utracono połączenie z bazą danych \"srv:cło\" (login: %1)"_s.arg(login));
        EXPECT_EQ(Wyslano(), u"BEGIN; delete from A; disconnect");
        Baza.Wzorzec.Ustawienia.Username = u"jan"_s;
        Baza.Wzorzec.Ustawienia.SpecificOptions[u"Authentication"_s] = u"auServer"_s;
    }
    EXPECT_EQ(Procedury, u"");
}

TEST_F(Transakcje, NiepewnePolaczenieNieWracaDoPuli) {
    struct {
        QString Zawodzi;
        const char* Kroki;
        int Numer = 50000;
    } const przypadki[] = {{u"BEGIN"_s, "S"}, {u"select 0"_s, "S"}, {u"SAVE"_s, "SS"}, {u"ROLLBACK"_s, "SSR"},
        {u"ROLLBACK"_s, "SR"}, {u"COMMIT"_s, "SC", BladZerwanePolaczenie}};
    for (const auto& przypadek : przypadki) {
        Serwer.Zawiedz(przypadek.Zawodzi, przypadek.Numer);
        EXPECT_THROW(Graj(*Polacz(true), przypadek.Kroki), Exception) << przypadek.Kroki;
        EXPECT_EQ(Baza.Pula.ConnectionCount() + Serwer.IleOtwartychSesji(), 0) << przypadek.Kroki;
    }
}

TEST_F(Transakcje, OtwartaJestWycofywanaPrzedPowrotemDoPuli) {
    auto polaczenie = Polacz();
    Graj(*polaczenie, "SSC");
    DodajProcedury(*polaczenie);
    polaczenie = {};
    Graj(*Baza.Polaczenie(), "SC");
    EXPECT_EQ(Wyslano(), u"BEGIN; ROLLBACK; BEGIN; COMMIT");
    EXPECT_EQ(Procedury, u"r");
    EXPECT_TRUE(Log().contains(u"z otwartą transakcją"));

    Serwer.Zawiedz(u"ROLLBACK"_s, 50000);
    Graj(*Polacz(), "S");
    EXPECT_EQ(Wyslano(), u"BEGIN; ROLLBACK; disconnect");
    EXPECT_EQ(Baza.Pula.ConnectionCount(), 0);
}

TEST_F(Transakcje, BezAutoReleaseOddajeSieSamemu) {
    TQVDBConnection& fizyczne = Baza.Polaczenie(false, 0, /*autoRelease=*/false)->GetDBConnObj();
    EXPECT_TRUE(fizyczne.Locked());
    fizyczne.UnlockConnection();
    for (const bool zabij : {false, true}) {
        const auto polaczenie = Baza.Polaczenie(false, 0, false);
        polaczenie->OddajPolaczenie(zabij);
        EXPECT_EQ(Serwer.IleOtwartychSesji(), zabij ? 0 : 1);
        EXPECT_THROW(polaczenie->StartTransaction(), QVException) << "it may be somebody else's by now";
    }
}

TEST_F(Transakcje, StraznikKonczyTylkoSwojPoziom) {
    const auto polaczenie = Polacz(true);
    {
        const TTransakcja zewnetrzna(polaczenie);
        {
            TTransakcja pierwsza(polaczenie);
            pierwsza.Commit();
            EXPECT_THROW(pierwsza.Commit(), QVException);
            pierwsza.Cancel();
            TTransakcja druga(polaczenie);
            TTransakcja przeniesiona = std::move(druga);
            przeniesiona.Commit();
            const TTransakcja porzucona(polaczenie);
        }
        EXPECT_EQ(Wyslano(), u"BEGIN; SAVE [T1]; SAVE [T1]; SAVE [T1]; ROLLBACK [T1]");
    }
    EXPECT_EQ(Wyslano(), u"ROLLBACK");
}

// The model is a plain stack: each level ends alone, and only the outermost one ends the server's transaction.
TEST_F(Transakcje, StraznicyWKazdejKolejnosciZachowujaSieJakStos) {
    enum { Start, Zatwierdzenie, Porzucenie, IleRodzajow };
    constexpr int IleKrokow = 7, IleDrog = 2187;  // 3 to the 7th
    for (const bool punkty : {true, false}) {
        const auto polaczenie = Polacz(punkty);
        const auto zPunktem = [&](QStringView co, size_t nr) { return punkty ? u"%1 [T%2]"_s.arg(co).arg(nr) : u""_s; };
        std::vector<TTransakcja> stos;
        for (int droga = 0; droga < IleDrog; ++droga) {
            for (int nr = 0, reszta = droga; nr < IleKrokow || !stos.empty(); ++nr, reszta /= IleRodzajow) {
                const int krok = nr < IleKrokow ? reszta % IleRodzajow : Porzucenie;
                QString oczekiwane;
                if (krok == Start) {
                    oczekiwane = stos.empty() ? u"BEGIN"_s : zPunktem(u"SAVE", stos.size());
                    stos.emplace_back(polaczenie);
                } else if (stos.size() == 1) {
                    oczekiwane = krok == Zatwierdzenie ? u"COMMIT"_s : u"ROLLBACK"_s;
                } else if (!stos.empty() && krok == Porzucenie) {
                    oczekiwane = zPunktem(u"ROLLBACK", stos.size() - 1);
                }
                if (krok == Zatwierdzenie && !stos.empty()) stos.back().Commit();
                if (krok != Start && !stos.empty()) stos.pop_back();
                if (!stos.empty()) {  // a start that fails is no level
                    EXPECT_THROW(TTransakcja(polaczenie, QVTILSnapshot, true).Cancel(), QVException);
                }
                ASSERT_EQ(Wyslano(), oczekiwane) << droga << ", step " << nr;
                ASSERT_EQ(polaczenie->InTransaction(), !stos.empty()) << droga << ", step " << nr;
            }
        }
    }
}

TEST_F(Transakcje, StraznikNieZatwierdzaCudzegoPoziomu) {
    const auto polaczenie = Polacz();
    for (const bool zewnetrznaAnulowana : {false, true}) {
        {
            TTransakcja zewnetrzna(polaczenie), wewnetrzna(polaczenie);
            if (zewnetrznaAnulowana) zewnetrzna.Cancel();
            EXPECT_THROW((zewnetrznaAnulowana ? wewnetrzna : zewnetrzna).Commit(), QVException);
        }
        EXPECT_EQ(Wyslano(), u"BEGIN; ROLLBACK");
    }
}

TEST_F(Transakcje, OdnowieniePolaczeniaNieGubiWynikowAniPrzygotowania) {
    Serwer.Odpowiadaj(u"dwa"_s, {{{u"N"_s, ftInteger}}, {{1}, {2}}});
    const auto polaczenie = Polacz();
    const auto instrukcja = Baza.Instrukcja(polaczenie, u"x :0"_s);
    instrukcja->Prepare();
    instrukcja->ExecuteParams({1});
    const auto wczytany = Baza.Otworz(polaczenie, u"dwa"_s);
    Serwer.Zawiedz(u"BEGIN"_s, BladZerwanePolaczenie);
    const TTransakcja transakcja(polaczenie);
    EXPECT_EQ(Reszta(wczytany), u"1 2");
    Wyslano();
    instrukcja->ExecuteParams({2});
    EXPECT_EQ(Wyslano(), u"prepare x :0; x :0 <- ftInteger 2");

    const auto urwany = Baza.Otworz(polaczenie, u"dwa"_s);
    polaczenie->GetDBConnObj().DatabaseConnection.Disconnect();
    EXPECT_THROW(Reszta(urwany), QVException) << "lost rows must not pass for none";
}

TEST_F(Transakcje, NicNieZostajePrzyOddanymPolaczeniu) {
    const auto polaczenie = Polacz();
    TRef<IQVSQL> spozniona;
    polaczenie->StartTransaction();
    polaczenie->AddAfterRollbackProc([&] { spozniona = Baza.Instrukcja(polaczenie, u"x"_s); });
    std::thread([&] { polaczenie->OddajPolaczenie(false); }).join();
    const TTransakcja cudza(Baza.Polaczenie());
    EXPECT_THROW(spozniona->Execute(), QVException);
    EXPECT_EQ(Wyslano(), u"BEGIN; ROLLBACK; BEGIN");
}

TEST_F(Transakcje, MonitorSlyszyOTransakcjachSerweraIIchBledach) {
    const auto polaczenie = Polacz(true);
    QString slyszal;
    UstawMonitorTransakcji([&](const TPolaczenieBazy& czyja, TKrokTransakcji krok, const Exception* blad) {
        EXPECT_EQ(&czyja, &polaczenie->GetDBConnObj().DatabaseConnection);
        slyszal += u"SCR"_s[krok] + (blad ? u"(%1)"_s.arg(blad->Message) : QString());
    });
    Graj(*polaczenie, "SSCC SR");
    Serwer.Zawiedz(u"COMMIT"_s, 50000, u"a"_s);
    Serwer.Zawiedz(u"ROLLBACK"_s, 50000, u"b"_s);
    EXPECT_THROW(Graj(*polaczenie, "SC"), QVException);
    UstawMonitorTransakcji({});
    EXPECT_EQ(slyszal, u"SCSRSC(a)R(b)R");
}

}  // namespace
