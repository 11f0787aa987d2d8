#include "db/driver/odbc/connection_texts.h"
#include "db/driver/odbc/statement_texts.h"
#include "testing/db/driver_calls.h"
#include "testing/printing.h"

TEST(TekstyODBC, AdresSerweraIRodzajLogowania) {
    const std::tuple<QString, int, QStringView> przypadki[] = {
        {u"srv"_s, 0, u"Server={srv};Port=1433;"},
        {u"srv"_s, 1500, u"Server={srv};Port=1500;"},
        {uR"(.\SQLEXPRESS)"_s, 0, uR"(Server={localhost\SQLEXPRESS};UID)"},
        {uR"((Local)\A, 1501)"_s, 1500, u"Server={localhost};Port=1501;"},
    };
    for (const auto& [serwer, port, wpisy] : przypadki)
        EXPECT_TRUE(LancuchFreeTDS({serwer, port, {}, {}, {}, {}}).contains(wpisy)) << wpisy;

    EXPECT_EQ(LancuchFreeTDS({u"s"_s, 0, u"b"_s, u"ala"_s, u"tajne"_s, {{u"Authentication"_s, u"auWindows"_s}}}),
        u"Driver=FreeTDS;TDS_Version=7.4;ClientCharset=CP1250;Encryption=request;APP=QVPlugZorvanMS;"
        u"Server={s};Port=1433;Database={b};Trusted_Connection=Yes;"_s);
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
