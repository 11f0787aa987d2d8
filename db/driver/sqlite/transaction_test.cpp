/*
 * Runs pairs of sessions on one database file and checks what each sees and which writes are
 * refused, by the server's error numbers. Sesja mostly holds a transaction open while Druga, or a
 * session on another thread, writes or reads beside it. The order of the steps within a test
 * matters: an early read or a failed write decides what SQLite holds when the next line runs.
 * Steps that would wait for a lock held by this thread run on another thread, because a wait for
 * the own thread is refused. Two tests go below the sessions and drive TBazaSQLite directly, to
 * put it into states that a session cannot bring about.
 */
#include "db/driver/sqlite/batch.h"
#include "testing/db/embedded_file.h"
#include <QFile>
#include <future>

class TransakcjeSQLite : public TTestBazyWbudowanej {
protected:
    TransakcjeSQLite() { Zrob(u"create table T (id int identity (1,1), a int unique)"); }

    // The value goes to the column a, as id is filled by the identity. It is unique, so the same
    // number twice gives 2627.
    void Wstaw(TSesjaSterownika& sesja, int a) { Wykonaj(sesja, u"insert into T values (:0)"_s, {Par(ftInteger, a)}); }
    QString Widzi(TSesjaSterownika& sesja) { return Tabela(sesja, u"select a from T order by a"_s); }

    // A new thread is forced, since a lock held by a session of the calling thread is refused at
    // once and not waited for. get() waits for the end, so the captured reference stays valid and
    // the steps of a test keep their order.
    int BladWInnymWatku(const std::function<void()>& krok) {
        return std::async(std::launch::async, [&] { return NumerBledu(krok); }).get();
    }

    // The unique index on IDBlokady is what makes a lock exclusive: the second insert of the same
    // name fails with 2627.
    void UtworzTabeleBlokad() {
        Zrob(u"CREATE TABLE QVBlokady (id INT IDENTITY (1,1) NOT NULL,GUID VARCHAR(60) COLLATE Polish_CS_AS,"
             "IDBlokady VARCHAR(40) COLLATE Polish_CS_AS,BlokadaDo DATETIME)");
        Zrob(u"CREATE UNIQUE INDEX iQVBlokadyID ON QVBlokady(IDBlokady ASC)");
    }

    // The fraction is a part of a day: 0.002777… * 1440 = 4 minutes, so the lock is still valid
    // whenever a test looks for expired ones. The result is the number of inserted rows, 1 on
    // success.
    int ZalozBlokade(TSesjaSterownika& sesja) {
        return Wykonaj(sesja,
            u"insert into QVBlokady (GUID,IDBlokady,BlokadaDo) values (:0,:1,CURRENT_TIMESTAMP + 0.00277777777777778)"_s,
            {Par(ftString, u"G"), Par(ftString, u"SCHEMY.A")});
    }

    // Connected before the body of the constructor creates T, so this session also has to notice a
    // table made by another one.
    const std::unique_ptr<TSesjaSterownika> Druga = Polacz();
};

TEST_F(TransakcjeSQLite, OdczytWidziZatwierdzoneINiePsujeZapisu) {
    Sesja->StartTransaction(QVTILReadCommited);
    EXPECT_EQ(Widzi(*Sesja), u"");
    Wstaw(*Druga, 1);
    // The value 1 is already committed by Druga. As this is the first write of the transaction,
    // its failure also rolls back the BEGIN in SQLite, while the caller's transaction stays open;
    // so the next read sees the 1.
    EXPECT_EQ(NumerBledu([&] { Wstaw(*Sesja, 1); }), 2627);
    EXPECT_EQ(Widzi(*Sesja), u"1");
    Wstaw(*Druga, 2);  // the failed write holds nothing
    Wstaw(*Sesja, 3);
    // The 3 is not committed yet, so the other session must not see it.
    EXPECT_EQ(Widzi(*Druga), u"1;2");
    Sesja->Commit();
    EXPECT_EQ(Widzi(*Druga), u"1;2;3");
    EXPECT_EQ(NumerBledu([&] { Sesja->Commit(); }), 3902);
}

// Until the first write the savepoints are just names in a list; the write then sets them in
// SQLite as p0, p1 and so on. The second name would end the transaction if it ever got into the
// text of a command.
TEST_F(TransakcjeSQLite, PunktyZapisuTakzeSprzedPierwszegoZapisu) {
    Sesja->StartTransaction(QVTILReadCommited);
    Sesja->Savepoint(u"T1"_s);
    Sesja->Savepoint(u"T'; COMMIT"_s);
    Sesja->RollbackToSavepoint(u"T'; COMMIT"_s);
    Wstaw(*Sesja, 1);
    Sesja->RollbackToSavepoint(u"T1"_s);
    // Going back to T1 keeps T1 itself but drops the points set after it, so the later name is
    // unknown now.
    EXPECT_EQ(NumerBledu([&] { Sesja->RollbackToSavepoint(u"T'; COMMIT"_s); }), 6401);
    Wstaw(*Sesja, 2);
    // T1 is set anew and moves behind the 2. Going back to it later therefore takes away 3 and
    // keeps 2.
    Sesja->Savepoint(u"T1"_s);
    Wstaw(*Sesja, 3);
    Sesja->Savepoint(u"T2"_s);
    Wstaw(*Sesja, 4);
    Sesja->RollbackToSavepoint(u"T2"_s);
    EXPECT_EQ(Widzi(*Sesja), u"2;3");
    Sesja->RollbackToSavepoint(u"T1"_s);
    EXPECT_EQ(Widzi(*Druga), u"");
    Sesja->Commit();
    EXPECT_EQ(Widzi(*Druga), u"2");
}

TEST_F(TransakcjeSQLite, MigawkaNieWidziZmianINiePiszePoNich) {
    Sesja->StartTransaction(QVTILSnapshot);
    // This read is needed: BEGIN alone does not fix the view in SQLite, the first read does.
    // Without it the snapshot would include the 1 that Druga writes next.
    EXPECT_EQ(Widzi(*Sesja), u"");
    Wstaw(*Druga, 1);
    // The snapshot is older than the file, so it cannot be turned into a write. The failure frees
    // the queue of writers, so Druga can write 3, but keeps the old view: the read after it is
    // still empty.
    EXPECT_EQ(NumerBledu([&] { Wstaw(*Sesja, 2); }), 41302);
    Wstaw(*Druga, 3);
    EXPECT_EQ(Widzi(*Sesja), u"");
    Sesja->Rollback();
    EXPECT_EQ(Widzi(*Sesja), u"1;3");
}

TEST_F(TransakcjeSQLite, DrugiPiszacyCzekaAleNieNaWlasnyWatek) {
    Sesja->StartTransaction(QVTILReadCommited);
    Wstaw(*Sesja, 1);
    EXPECT_TRUE(TrescBledu([&] { Wstaw(*Druga, 2); }).contains(u"tego samego wątku"));
    EXPECT_EQ(BladWInnymWatku([&] { Wstaw(*Polacz(20), 2); }), 1222);
    // The session starts without a limit, so the test would hang here if the lock_timeout of one
    // batch did not hold for the next.
    EXPECT_EQ(BladWInnymWatku([&] {
        const auto sesja = Polacz(-1);
        Wykonaj(*sesja, u"set lock_timeout 0"_s);
        Wstaw(*sesja, 2);
    }),
        1222);

    // The outcome is the same whether the insert starts before or after Sesja is gone: the 1 is
    // rolled back and just the 3 remains.
    auto czekajacy = std::async(std::launch::async, [&] { Wstaw(*Druga, 3); });
    Sesja.reset();  // rolls back
    czekajacy.get();
    EXPECT_EQ(Widzi(*Druga), u"3");
}

TEST_F(TransakcjeSQLite, ZapisInnegoProcesuKonczySieLimitemCzasu) {
    // BEGIN IMMEDIATE takes SQLite's write lock past the queue, so the wait is ended by SQLite's
    // busy timeout of 20 ms and not by the queue. Both ways have to give 1222.
    TUchwytSQLite obcy(Plik);  // unknown to the queue of this process
    obcy.Wykonaj(u"BEGIN IMMEDIATE"_s);
    Sesja = Polacz(20);
    Sesja->StartTransaction(QVTILReadCommited);
    EXPECT_EQ(Blad(u"insert into T values (1)"), 1222);
    EXPECT_EQ(Blad(u"create table U (a int)"), 1222);
    EXPECT_EQ(Widzi(*Sesja), u"");
    obcy.Wykonaj(u"INSERT INTO T(a) VALUES (2); COMMIT"_s);
    // The transaction is still the one in which two writes failed. It can write after the foreign
    // commit because a failed first write leaves no old view behind.
    Wstaw(*Sesja, 1);
    Sesja->Commit();
    EXPECT_EQ(Widzi(*Druga), u"1;2");
}

// Each thread reads before it updates. If that read fixed the view, the update would fail once
// another thread had committed; the view begins with the write, so all 4 * 15 = 60 additions
// count. The columns added and dropped meanwhile change the table under statements in use.
TEST_F(TransakcjeSQLite, WatkiNieGubiaZmianMimoZmianStruktury) {
    constexpr int Watkow = 4, Zmian = 15;
    Wstaw(*Sesja, 0);
    std::vector<std::future<void>> watki(Watkow);
    for (auto& watek : watki)
        watek = std::async(std::launch::async, [this] {
            const auto sesja = Polacz();
            for (int nr = 0; nr < Zmian; ++nr) {
                sesja->StartTransaction(QVTILReadCommited);
                Tabela(*sesja, u"select * from T"_s);
                Wykonaj(*sesja, u"update T set a = a + 1"_s);
                sesja->Commit();
            }
        });
    for (int nr = 0; nr < 5; ++nr)
        Zrob(u"alter table T add b int not null default 0; alter table T drop column b");
    // get() passes on an exception from the thread, so an error there fails the test.
    for (auto& watek : watki)
        watek.get();
    EXPECT_EQ(Widzi(*Sesja), QString::number(Watkow * Zmian));
}

TEST_F(TransakcjeSQLite, PoWycofaniuPrzezBazeNicNieZatwierdzaSieSamo) {
    TBazaSQLite baza(Plik, Plik, 0);
    // NumerBledu gives -1 when nothing was thrown.
    const auto zrob = [&](const QString& sql) { return NumerBledu([&] { TPartiaSQLite(baza, sql).Wykonaj({}); }); };
    baza.Transakcja.Rozpocznij(QVTILReadCommited);
    EXPECT_EQ(zrob(u"insert into T values (1)"_s), -1);
    // SQLite is back in autocommit while the transaction still counts as begun. Without the check
    // before each statement the 2 would be committed at once, alone, and Zatwierdz would seem to
    // have saved the 1.
    baza.Uchwyt.Wykonaj(u"ROLLBACK"_s);  // as on a full disk
    EXPECT_EQ(zrob(u"insert into T values (2)"_s), 3930);
    EXPECT_EQ(NumerBledu([&] { baza.Transakcja.Zatwierdz(); }), 3930);
    // Wycofaj is the way out, as it does without that check. Afterwards the session is usable
    // again.
    baza.Transakcja.Wycofaj();
    EXPECT_EQ(zrob(u"insert into T values (3)"_s), -1);
    EXPECT_EQ(Widzi(*Sesja), u"3");
}

TEST_F(TransakcjeSQLite, KazdeZatwierdzenieTrafiaNaDysk) {
    TBazaSQLite baza(Plik, Plik, 0);
    EXPECT_EQ(baza.Uchwyt.Wartosc(u"PRAGMA main.journal_mode"_s).JakoTekst(), u"wal");
    // 2 is FULL: in WAL mode the log is synced at each commit, whereas NORMAL could lose the last
    // commits when the power fails.
    EXPECT_EQ(baza.Uchwyt.Wartosc(u"PRAGMA main.synchronous"_s).JakoInteger(), 2);
}

TEST_F(TransakcjeSQLite, NazwaneBlokadyNieCzekajaNaTransakcje) {
    UtworzTabeleBlokad();
    Sesja->StartTransaction(QVTILReadCommited);
    // Sesja now holds the main file for writing. Druga, on the same thread, can still write locks,
    // because their table is in a file with its own queue.
    Wstaw(*Sesja, 1);
    Druga->StartTransaction(QVTILReadCommited);
    EXPECT_EQ(ZalozBlokade(*Druga), 1);
    // This is not the first write of Druga's transaction, so the failure must leave the lock taken
    // before it: the update below still finds one row.
    EXPECT_EQ(NumerBledu([&] { ZalozBlokade(*Druga); }), 2627);
    EXPECT_EQ(Wykonaj(*Druga, u"delete from QVBlokady where BlokadaDo < CURRENT_TIMESTAMP"_s), 0);
    EXPECT_EQ(Wykonaj(*Druga,
                  u"update QVBlokady set BlokadaDo=CURRENT_TIMESTAMP + 0.00277777777777778 where GUID=:0"
                  " and IDBlokady in ('SCHEMY.A','B')"_s,
                  {Par(ftString, u"G")}),
        1);
    Druga->Commit();
    Sesja->Rollback();
    EXPECT_EQ(Wynik(u"select id from QVBlokady where IDBlokady like :0", {Par(ftString, u"SCHEMY.%")}), u"1");
}

TEST_F(TransakcjeSQLite, KopiaBezPlikuBlokadMaPustaTabeleBlokad) {
    const QString oryginal = Katalog.filePath(u"a.db"_s), kopia = Katalog.filePath(u"b.db"_s);
    UtworzBazeSQLite(oryginal);
    Sesja = Polacz(oryginal);
    UtworzTabeleBlokad();
    ZalozBlokade(*Sesja);
    // Closing the last connection moves the contents of the WAL into the main file; a copy made
    // earlier could lack them.
    Sesja.reset();
    ASSERT_TRUE(QFile::copy(oryginal, kopia));
    Sesja = Polacz(kopia);
    // The lock of the original stayed in its own file, so the same name is free here. The 2627
    // after it shows that the empty table has its unique index too.
    EXPECT_EQ(ZalozBlokade(*Sesja), 1);
    EXPECT_EQ(NumerBledu([&] { ZalozBlokade(*Sesja); }), 2627);
}

TEST_F(TransakcjeSQLite, BlokadaWierszaTrwaDoKoncaTransakcji) {
    Zrob(u"insert into T values (10), (20)");
    // Returns the number of rows found, each of which is locked. The 20 ms limit keeps a refused
    // lock from holding up the test.
    const auto zablokuj = [](TSesjaSterownika& sesja, QStringView warunek) {
        return Wykonaj(
            sesja, u"set lock_timeout 20;\rselect 0 from T with (rowlock,updlock,holdlock) where %1"_s.arg(warunek));
    };
    Sesja->StartTransaction(QVTILReadCommited);
    EXPECT_EQ(zablokuj(*Sesja, u"id=1"), 1);
    EXPECT_EQ(zablokuj(*Sesja, u"id=1"), 1);
    // Another condition finds the same row: the lock belongs to the row's number, not to the text
    // of the condition.
    EXPECT_EQ(BladWInnymWatku([&] { zablokuj(*Druga, u"a = '10'"); }), 1222);
    EXPECT_EQ(zablokuj(*Druga, u"id=2"), 1);  // outside a transaction: for a moment
    EXPECT_EQ(zablokuj(*Sesja, u"id=2"), 1);
    // Locked rows do not hold the file, so other sessions can go on writing.
    Wstaw(*Druga, 30);
    Sesja->Rollback();
    EXPECT_EQ(zablokuj(*Druga, u"id<3"), 2);
}

TEST_F(TransakcjeSQLite, LimitCzasuZPartiiKonczySieZNia) {
    TBazaSQLite baza(Plik, Plik, 500);
    // With another statement in the batch the limit of 20 ms ends with the batch, and the 500
    // given at the start is back.
    TPartiaSQLite(baza, u"set lock_timeout 20; select 1"_s).Wykonaj({});
    EXPECT_EQ(baza.Transakcja.LimitCzekania(), 500);
}

// The server looks at the keys when the statement has ended.
TEST_F(TransakcjeSQLite, KluczeMajaBycJednoznaczneDopieroPoZmianieWszystkichWierszy) {
    // Two unique indexes contain Lp, so both have to bear the values that collide in the middle of
    // an update.
    Zrob(u"create table P (id int identity (1,1), Lp int not null, Kod varchar(5), recordversion int,"
         " constraint PK_P primary key (Lp)); create unique index iKod on P(Kod, Lp)");
    // Counts the successful updates of each row from 0, which shows below whether a refused update
    // left a trace.
    Zrob(u"create trigger trvp on p after insert,update as begin if not exists(select 1 from deleted) update p set"
         " recordversion=0 where id in (select id from inserted) else update u set"
         " u.recordversion=coalesce(d.recordversion + 1, 0) from p u inner join deleted d on u.id=d.id end");
    Zrob(u"insert into P (Lp, Kod) values (1, 'a'), (2, null), (3, null)");
    const auto stan = [&] { return Wynik(u"select Lp, Kod, recordversion from P order by id"); };
    for (const bool wTransakcji : {false, true}) {
        if (wTransakcji) Sesja->StartTransaction(QVTILReadCommited);
        // Row by row, 1 becomes 2 while the next row is still 2. The statement is valid because it
        // ends with 2, 3, 4.
        EXPECT_EQ(Zrob(u"update P set Lp = Lp + :0", {Par(ftInteger, 1)}), 3);
        EXPECT_EQ(Zrob(u"update P set Lp = Lp - 1"), 3);
        EXPECT_EQ(Zrob(u"update P set Lp = 5 - Lp where Lp in (2, 3)"), 2);
        // Swaps 2 and 3 again: each row takes the Lp of its partner in the join, as it was before
        // the statement.
        EXPECT_EQ(Zrob(u"update p set Lp = q.Lp from P p join P q on p.Lp + q.Lp = 5"), 2);
        EXPECT_EQ(Blad(u"update P set Lp = 3 where Lp = 1"), 2627);
        EXPECT_EQ(Blad(u"update P set Lp = 7"), 2627);
        // Whole division gives 0, 1, 1, so this is a duplicate at the end too, not just on the
        // way.
        EXPECT_EQ(Blad(u"update P set Lp = Lp / 2"), 2627);
        if (wTransakcji) Sesja->Commit();
        // Row 1 takes part in two of the valid updates and the others in four, so the versions are
        // 2, 4, 4 after the first pass and 4, 8, 8 after the second.
        EXPECT_EQ(stan(), wTransakcji ? u"1,a,4;2,NULL,8;3,NULL,8" : u"1,a,2;2,NULL,4;3,NULL,4");
        EXPECT_EQ(Blad(u"insert into P (Lp) values (3)"), 2627);
    }
}

TEST_F(TransakcjeSQLite, NullPasujeDoKolumnyKtoraZmienilaTyp) {
    // The same text runs against both forms of the table, so nothing worked out for the datetime
    // column may be used for the varbinary one.
    const QString wstaw = u"insert into N (X) values (:0)"_s;
    Zrob(u"create table N (X datetime)");
    Zrob(wstaw, {Par(ftDateTime, TDateTime{1})});
    Zrob(u"drop table N; create table N (X varbinary(max))");
    EXPECT_EQ(Zrob(wstaw, {Par(ftUnknown, TVariant::Null())}), 1);
    EXPECT_EQ(TrescBledu([&] { Zrob(u"alter table N alter column X varbinary(max) not null"); }),
        u"brak wartości w kolumnie N.X"_s);
}
