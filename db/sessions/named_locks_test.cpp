/*
 * Drives the pool's named locks through stations opened on one database and checks the results,
 * the rows of QVBlokady and the log. Prolonging runs on the pool's own thread, so tests that
 * depend on it shorten its period before they open a station, then poll until the effect shows.
 * Loss and expiry are staged with plain SQL, a failing statement, a moved clock or a killed
 * process instead of waiting four minutes.
 */
#include "db/driver/error_numbers.h"
#include "testing/db/stations.h"
#include "testing/threads.h"

namespace {

class Blokady : public TTestStacji {
protected:
    void OdswiezajCzesto() { Otoczenie.OkresOdswiezaniaBlokadMs = Otoczenie.PonowienieOdswiezaniaMs = 20; }
    // CheckSynchronize runs calls that other threads have handed to the main thread. This thread
    // is busy polling, so a request to end the program that came that way would otherwise stay
    // queued.
    void DoczekajKoncaProgramu() {
        Doczekaj([&] {
            CheckSynchronize();
            return KoniecProgramu;
        });
    }
    // The match is a case-sensitive prefix, so the text must be spelled as the generated statement
    // is. The lambda copies its values because it outlives this call.
    void Zawodz(const QString& tekst, int numer) {
        Dostawca.Sluchaj([=](const QString& sql) {
            if (sql.startsWith(tekst)) throw EBladSterownika(numer, u"awaria"_s);
        });
    }

    const QString Id = u"SAD.1"_s, Postarz = u"update QVBlokady set BlokadaDo='20000101'"_s;
};

// The pool answers for its own lock from memory: after Notuj neither the second attempt nor the
// pattern sends a statement. Station B has to ask the table. There % is a wildcard, _ stands for
// itself and case counts. A release by B is just logged and leaves A's row in place.
TEST_F(Blokady, SaWylaczneIWidacJeZInnejStacji) {
    const TStacja a = Otworz(), b = Otworz({}, u"B"_s);
    EXPECT_TRUE(a->AcquireLock(Id));
    Notuj(u"QVBlokady"_s);
    EXPECT_FALSE(a->AcquireLock(Id));
    EXPECT_TRUE(a->LockExists(u"SAD%"_s));
    EXPECT_EQ(Wyslane, QStringList());

    EXPECT_FALSE(b->AcquireLock(Id));
    EXPECT_TRUE(b->LockExists(Id) && b->LockExists(u"S%1"_s));
    EXPECT_FALSE(b->LockExists(u"SAD_%"_s) || b->LockExists(u"sad.1"_s));
    b->ReleaseLock(Id);
    EXPECT_TRUE(WLogu(u"Nie znaleziono blokady (LockID=SAD.1, GUID=B)."_s));
    EXPECT_FALSE(b->AcquireLock(Id));
    a->ReleaseLock(Id);
    EXPECT_TRUE(b->AcquireLock(Id));
}

// The inserted row bears this pool's GUID but is unknown to its registry, so it is gone once the
// second address is in use, although it was valid until 2100. O'Hara is in the registry and keeps
// its row.
TEST_F(Blokady, PrzezywajaOtwarcieTejSamejBazyPodInnymAdresem) {
    const TStacja a = Otworz();
    ASSERT_TRUE(a->AcquireLock(u"O'Hara"_s));
    a->ExecSQL(u"insert into QVBlokady (GUID,IDBlokady,BlokadaDo) values ('A','z dawnego startu','21000101')"_s);
    const TRef<IQVDatabase> druga = a.Pula->RegisterSession(*OpcjeBazyWbudowanej(Katalog + u"./dane.db"_s), u"B"_s);
    ASSERT_TRUE(druga->AcquireLock(Id));
    EXPECT_EQ(a.Wiersze(u"select IDBlokady from QVBlokady order by id"_s), u"O'Hara;SAD.1");
    EXPECT_FALSE(druga->AcquireLock(u"O'Hara"_s));
}

TEST_F(Blokady, ZleWywolaniaMowiaCoJestZle) {
    const TStacja a = Otworz(), bezNazwy = Otworz({}, {});
    const auto blad = [&](const TStacja& stacja, const QString& id, const QString& sesja = {}) {
        return TrescBledu([&] { stacja->AcquireLock(id, sesja); });
    };
    const QString dlugi(61, u'x');
    EXPECT_EQ(blad(a, {}), u"ID blokady nie może być pusty");
    EXPECT_EQ(blad(a, dlugi), u"za długi ID blokady (dopuszczalne 60 znaków): "_s + dlugi);
    // 41 characters pass the limit of 60 and still end in an error, one whose text contains 8152.
    EXPECT_TRUE(blad(a, dlugi.first(41)).contains(u"8152"));
    EXPECT_EQ(blad(a, Id, u"X"_s), u"TImplemIQVDatabasePool.InternalAcquireLock (SAD.1, X): nie znaleziono sesji: X");
    EXPECT_TRUE(blad(bezNazwy, Id).endsWith(u"Błąd inicjowania mechanizmu blokad: pusty GUID"));
}

TEST_F(Blokady, TrzymajaSesjeINazwePuli) {
    const TStacja a = Otworz();
    a.Pula->RegisterSession(*Opcje, u"Druga"_s);
    // The session was registered as Druga: its name is found regardless of case.
    a.Pula->AcquireLock(Id, u"druga"_s);
    // Setting the GUID that the pool already has is accepted even with a lock held; a different
    // one is refused below.
    a.Pula->SetGUID(u"A"_s);
    EXPECT_TRUE(TrescBledu([&] { a.Pula->SetGUID(u"C"_s); }).endsWith(u"(sesja: QVLOCKS_0): SAD.1"));
    EXPECT_TRUE(TrescBledu([&] { a.Pula->UnregisterSession(u"Druga"_s); }).endsWith(u"są założone blokady: SAD.1"));
    EXPECT_TRUE(a->LockExists(Id));  // now another session has them too
    a.Pula->UnregisterSession(u"Druga"_s);
    a->ReleaseLock(Id);
    a.Pula->SetGUID(u"C"_s);
    a->AcquireLock(Id);
    EXPECT_EQ(a.Wiersze(u"select GUID from QVBlokady"_s), u"C");
}

TEST_F(Blokady, KazdaNazwaJestPrzedluzanaINieZmieniaInstrukcji) {
    OdswiezajCzesto();
    const TStacja a = Otworz();
    const QString nazwy[] = {u"x') or ('1'='1"_s, u"O'Łoś :0 --"_s, u"a"_s, u"A"_s, u"Ж "_s, u"[\0]"_s};
    for (const QString& nazwa : nazwy)
        EXPECT_TRUE(a->AcquireLock(nazwa)) << nazwa.toStdString();
    // Two minutes left is below the three that the query asks for, so the count reaches 6 only
    // after the thread has prolonged all six rows.
    a->ExecSQL(u"update QVBlokady set BlokadaDo=dateadd(minute,2,getdate())"_s);
    Doczekaj([&] {
        return a.Wiersze(u"select count(*) from QVBlokady where BlokadaDo>dateadd(minute,3,getdate())"_s) == u"6";
    });
    for (const QString& nazwa : nazwy)
        a->ReleaseLock(nazwa);
    Doczekaj([&] { return !a.Pula->SessionExists(u"QVLOCKS_0"_s); });  // the mechanism has ended, and starts again
    EXPECT_TRUE(a->AcquireLock(Id));
    EXPECT_EQ(a.Wiersze(u"select IDBlokady from QVBlokady"_s), Id);
    EXPECT_FALSE(Log().contains(u"blokad")) << Log().toStdString();
}

TEST_F(Blokady, UtraconaKonczyProgram) {
    OdswiezajCzesto();
    const TStacja a = Otworz();
    a->AcquireLock(Id);
    a->ExecSQL(u"delete from QVBlokady"_s);
    DoczekajKoncaProgramu();
    EXPECT_TRUE(WLogu(u"(GUID=A, sesja=QVLOCKS_0, blokady=SAD.1)"_s));
}

TEST_F(Blokady, NieudanePrzedluzanieKonczyProgramDopieroPrzedWygasnieciem) {
    OdswiezajCzesto();
    const TStacja a = Otworz();
    a->AcquireLock(Id);
    Zawodz(u"update QVBlokady"_s, BladCzasBlokady);
    Doczekaj([&] { return Log().contains(u"Wystąpił konflikt podczas przedłużania blokad"); });
    // At least nine, because the thread may have begun another round by now.
    EXPECT_GE(Drzemki, 9);
    Takt += 225'000;
    const qsizetype bledow = Log().count(u"błąd odświeżania blokad");
    // Two more errors are awaited, since the first may belong to a round begun before the clock
    // moved. At 225,000 ms the pool still keeps trying; one millisecond later it gives up, 15
    // seconds before the four minutes are over.
    Doczekaj([&] { return Log().count(u"błąd odświeżania blokad") > bledow + 1; });
    EXPECT_FALSE(Log().contains(u"Przeterminowana"));
    ++Takt;
    DoczekajKoncaProgramu();
    EXPECT_TRUE(WLogu(u"Przeterminowana prolongata blokad"_s));
}

TEST_F(Blokady, KonfliktPrzyZdejmowaniuJestPonawianyAPotemZapomniany) {
    const TStacja a = Otworz();
    a->AcquireLock(Id);
    Zawodz(u"delete from QVBlokady"_s, BladCzasBlokady);
    a->ReleaseLock(Id);
    // Exactly nine here: the release runs on the calling thread, and it returns without an error
    // when the attempts are used up.
    EXPECT_EQ(Drzemki, 9);
    EXPECT_TRUE(WLogu(u"konflikt podczas usuwania blokady (GUID=A, LockID=SAD.1)"_s));
    a.Pula->SetGUID(u"B"_s);  // would be refused with a lock in the registry
}

TEST_F(Blokady, MiedzyProcesamiSaWylacznePrzedluzaneIPrzejmowanePoSmierci) {
    OdswiezajCzesto();
    const QString gotowy = Katalog + u"gotowy"_s;
    // The file appears after both locks are held, so the parent cannot run ahead. The pause keeps
    // the child alive while its thread prolongs the rows.
    const pid_t posiadacz = WInnymProcesie([&] {
        const TStacja obca = Otworz({}, u"OBCY"_s);
        if (obca->AcquireLock(Id) && obca->AcquireLock(u"SAD.2"_s)) Zapisz(gotowy, "1");
        return pause();
    });
    Doczekaj([&] { return QFile::exists(gotowy); });
    const TStacja a = Otworz();
    EXPECT_FALSE(a->AcquireLock(Id));
    a->ExecSQL(u"update QVBlokady set BlokadaDo=dateadd(minute,2,getdate())"_s);
    Doczekaj([&] {
        return a.Wiersze(u"select count(*) from QVBlokady where BlokadaDo>dateadd(minute,3,getdate())"_s) == u"2";
    });

    // SIGKILL leaves the child no chance to delete its rows, so the lock outlives its holder until
    // the row expires.
    kill(posiadacz, SIGKILL);
    EXPECT_EQ(Zakonczenie(posiadacz), -1);
    EXPECT_FALSE(a->AcquireLock(Id));
    a->ExecSQL(Postarz + u" where IDBlokady='SAD.1'"_s);
    Doczekaj([&] { return a->AcquireLock(Id); });
    EXPECT_TRUE(Otworz({}, u"OBCY"_s)->AcquireLock(u"SAD.2"_s));  // the dead one, started again, need not wait
}

}  // namespace
