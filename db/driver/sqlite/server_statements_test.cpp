#include "testing/db/embedded_file.h"
#include <QFile>

class SerwerSQLite : public TTestBazyWbudowanej {};

TEST_F(SerwerSQLite, OdpowiadaCoIstnieje) {
    Zrob(u"create table Żółw (a text, b image, c nvarchar(max))");
    const QString tabela = u"select 1 from information_schema.tables where table_schema=schema_name() and "
                           "table_type='BASE TABLE' and Upper(table_name)='%1'"_s;
    const QString kolumny = u"select COLUMN_NAME,DATA_TYPE,COLLATION_NAME from information_schema.columns where "
                            "table_name='żółw' and data_type in ('text','image')"_s;
    const std::pair<QString, QStringView> przypadki[] = {
        {tabela.arg(u"ŻÓŁW"), u"1"},
        {tabela.arg(u"BRAK"), u""},
        {tabela.arg(u"QV$TABELE"), u""},
        {u"select 1 from information_schema.views where table_schema=schema_name() and Upper(table_name)='ŻÓŁW'"_s,
            u""},
        {u"select 1 from information_schema.routines where routine_schema=schema_name() and routine_type='FUNCTION' "
         u"and "
         "Upper(routine_name)='F'"_s,
            u""},
        {kolumny, u"a,text,Polish_CI_AS;b,image,NULL"},
        {kolumny + u" and table_schema=schema_name()"_s, u"a,text,Polish_CI_AS;b,image,NULL"},
        {u"SELECT DATABASEPROPERTYEX(DB_NAME(), 'Collation')"_s, u"Polish_CI_AS"},
        {u"select schema_name()"_s, u"dbo"},
        {u"select 0 where 0=1"_s, u""},
    };
    for (const auto& [sql, wynik] : przypadki)
        EXPECT_EQ(Wynik(sql), wynik) << sql.toStdString();
    EXPECT_EQ(Blad(tabela.arg(u"ŻÓŁW") + u" and 0=1"_s), 208);  // another question gets no guessed answer
}

TEST_F(SerwerSQLite, SekwencjaJestWspolnaDlaSesji) {
    const QString nastepna = u"SELECT NEXT VALUE FOR Nr"_s, istnieje = u"SELECT 1 FROM SYS.SEQUENCES WHERE NAME='Nr'"_s;
    Zrob(u"CREATE SEQUENCE Nr START WITH 0 INCREMENT BY 1");
    EXPECT_EQ(Blad(u"CREATE SEQUENCE NR START WITH 0 INCREMENT BY 1"), 2714);
    EXPECT_EQ(Wynik(istnieje), u"1");
    EXPECT_EQ(Wynik(nastepna), u"0");
    EXPECT_EQ(Tabela(*Polacz(), nastepna), u"1");
    EXPECT_EQ(Wynik(nastepna), u"2");
    Zrob(u"drop sequence Nr");
    EXPECT_EQ(Wynik(istnieje), u"");
    EXPECT_EQ(Blad(nastepna), 208);
}

TEST_F(SerwerSQLite, SekwencjaNieDajeNumeruDwaRazyINieCzekaNaPiszacego) {
    const QString nastepna = u"SELECT NEXT VALUE FOR Nr"_s;
    Zrob(u"CREATE SEQUENCE Nr START WITH 5 INCREMENT BY 1; create table Numery (Nr int)");
    Sesja->StartTransaction(QVTILReadCommited);
    Zrob(u"insert into Numery values (0)");
    EXPECT_EQ(Wynik(nastepna), u"5");
    EXPECT_EQ(Tabela(*Polacz(0), nastepna), u"6");
    Zrob(u"insert into Numery values (6)");
    Sesja->Rollback();
    Zrob(u"insert into Numery values (6)");

    Sesja.reset();
    ASSERT_TRUE(QFile::remove(Plik + u"-blokady"_s));  // as in a copy of the main file
    Sesja = Polacz();
    EXPECT_EQ(Wynik(nastepna), u"7");
    Zrob(u"drop sequence Nr; CREATE SEQUENCE Nr START WITH 1 INCREMENT BY 1");
    EXPECT_EQ(Wynik(nastepna), u"1");
}

TEST_F(SerwerSQLite, ZnakZerowyNieUkrywaDlugosciTekstu) {
    Zrob(u"create table Kody (Kod varchar(3))");
    const auto wstaw = [&](const QString& kod) { return Blad(u"insert into Kody values (:0)", {Par(ftString, kod)}); };
    EXPECT_EQ(wstaw(u"a\0bc"_s), 8152);
    EXPECT_EQ(wstaw(u"ż\0ó  "_s), -1);
}

TEST_F(SerwerSQLite, MowiOWlasnejBazieIOZadnejInnej) {
    const QString inna = Katalog.filePath(u"inna.db"_s);
    UtworzBazeSQLite(inna);
    Zrob(u"create table T (a varbinary(max))");
    Zrob(u"insert into T values (:0)", {Par(ftBlob, QByteArray(3 << 20, 'x'))});
    const auto liczba = [&](QStringView sql) {
        EXPECT_EQ(Wynik(sql, {Par(ftString, inna)}), u"") << sql;
        return Wynik(sql, {Par(ftString, Plik.toUpper())});
    };
    EXPECT_EQ(Wynik(u"SELECT sum(cast(size as bigint)) * 8 / 1024 FROM sys.database_files where type = 0"), u"3");
    EXPECT_GT(
        liczba(u"SELECT DISTINCT CONVERT(INT,dovs.available_bytes/1048576.0) FROM sys.master_files mf CROSS APPLY "
               "sys.dm_os_volume_stats(mf.database_id, mf.FILE_ID) dovs where DB_NAME(dovs.database_id) = :0")
            .toInt(),
        0);
    for (const QStringView kolumna :
        {u"is_read_committed_snapshot_on", u"snapshot_isolation_state", u"is_memory_optimized_elevate_to_snapshot_on"})
        EXPECT_TRUE(
            TVariant(liczba(u"SELECT %1 FROM sys.databases WHERE Upper(name) = :0"_s.arg(kolumna))).JakoBoolean());
    EXPECT_EQ(Wynik(u"SELECT count(*) FROM sys.sysprocesses WHERE dbid > 0 and program_name <> '' and "
                    "UPPER(program_name) <> 'TARVEXGUARDIB.EXE' and UPPER(program_name) <> 'QVSERWER.EXE' and "
                    "Upper(DB_NAME(dbid))=:0",
                  {Par(ftString, Plik.toUpper())}),
        u"1");
}

TEST_F(SerwerSQLite, BazeTworzySieZBazyMaster) {
    const QString pierwsza = Katalog.filePath(u"a'b.db"_s), druga = Katalog.filePath(u"b.db"_s);
    const QString tworzenie = u"CREATE DATABASE \"%1\" COLLATE Polish_CI_AS"_s.arg(pierwsza);
    EXPECT_EQ(Blad(tworzenie), 102);
    Sesja = Polacz(QString());
    EXPECT_EQ(Blad(u"create table T (a int)"), 3906);
    Zrob(tworzenie);
    EXPECT_EQ(Blad(tworzenie), 1801);
    Sesja = Polacz(u"master"_s);
    Zrob(u"CREATE DATABASE \"%1\" ON (NAME = \"b_dat\", FILENAME = '%1.mdf', SIZE = 5MB, FILEGROWTH = 5MB) LOG ON "
         "(NAME = \"b_log\", FILENAME = '%1.ldf', SIZE = 1MB, FILEGROWTH = 5MB) COLLATE Polish_CI_AS"_s.arg(druga));
    EXPECT_FALSE(QFile::exists(druga + u".mdf"_s));

    for (const QString& baza : {pierwsza, druga}) {
        Sesja = Polacz(baza);
        for (const QStringView ustawienie : {u"RECOVERY SIMPLE", u"READ_COMMITTED_SNAPSHOT ON WITH NO_WAIT",
                 u"ALLOW_SNAPSHOT_ISOLATION ON", u"MEMORY_OPTIMIZED_ELEVATE_TO_SNAPSHOT = ON"})
            Zrob(u"ALTER DATABASE \"%1\" SET %2"_s.arg(baza, ustawienie));
        EXPECT_EQ(Blad(u"ALTER DATABASE \"%1\" SET READ_ONLY"_s.arg(baza)), 102);
    }
}
