#include "db/driver/odbc/connection_texts.h"
#include "db/driver/odbc/server_entry.h"
#include "db/driver/odbc/statement_texts.h"
#include "testing/db/driver_calls.h"
#include "testing/printing.h"

TEST(TekstyODBC, AdresSerweraIRodzajLogowania) {
    const std::tuple<QString, int, QStringView> przypadki[] = {
        {u"srv"_s, 0, u"host = srv\nport = 1433\n"},
        {u"srv"_s, 1500, u"host = srv\nport = 1500\n"},
        {uR"(.\SQLEXPRESS)"_s, 0, u"host = localhost\ninstance = SQLEXPRESS\nencryption"},
        {uR"((Local)\A, 1501)"_s, 1500, u"host = localhost\nport = 1501\n"},
    };
    for (const auto& [serwer, port, wpisy] : przypadki)
        EXPECT_TRUE(OpisSerwera({serwer, port, {}, {}, {}, {}}).startsWith(wpisy)) << wpisy;
    for (const QString& serwer : {u"srv\nencryption = off"_s, QString(300, u'a')})
        EXPECT_THROW(OpisSerwera({serwer, 0, {}, {}, {}, {}}), EBladSterownika);

    EXPECT_TRUE(LancuchFreeTDS({u"s"_s, 0, u"b"_s, u"ala"_s, u"tajne"_s, {{u"Authentication"_s, u"auWindows"_s}}})
                    .endsWith(u"};Database={b};Trusted_Connection=Yes;"));
}

TEST(TekstyODBC, WartoscKtoraWyszlabyZKlamerJestOdrzucanaBezPokazania) {
    for (const QString& haslo : {u"a};Server={obcy"_s, u"a}Driver=/tmp/x"_s, u"a\0b"_s})
        EXPECT_EQ(TrescBledu([&] {
            LancuchFreeTDS({u"s"_s, 0, {}, {}, haslo, {}});
        }),
            u"ustawienie połączenia PWD zawiera znaki, których nie można przekazać"_s);
}

TEST(TekstyODBC, OLiczbeWierszyPytaTylkoZaZmiana) {
    const std::pair<QStringView, QStringView> przypadki[] = {
        {u"Delete from T -- stare", u"Delete from T -- stare\nselect @@rowcount"},
        {u"select 'update'", u"select 'update'"},
        {u"create trigger W on T after insert as update T set A=1",
            u"create trigger W on T after insert as update T set A=1"},
        {u"insert T default values SET :id = Scope_Identity();",
            u"insert T default values \nselect cast(scope_identity() as int),@@rowcount"},
        {u"exec P :0", u"exec P ?"},
        {u"", u""},
    };
    const TParametrBazy parametry[] = {Par(ftDateTime, TDateTime{1})};
    for (const auto& [sql, wyslany] : przypadki)
        EXPECT_EQ(TTekstZeZnacznikami(sql.toString()).DoWykonania(parametry).Sql, wyslany);
}

TEST(TekstyODBC, NazwaProceduryNieWnosiInstrukcji) {
    EXPECT_EQ(NazwaProcedurySQL(u"baza..\"a]; drop\""_s), u"[baza]..[a]]; drop]"_s);
    for (const QString& nazwa : {u"P; drop table T"_s, u"P Q"_s, u"dbo."_s, u"P'"_s, QString()})
        EXPECT_THROW(NazwaProcedurySQL(nazwa), EBladSterownika) << nazwa;
}
