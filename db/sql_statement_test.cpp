/*
 * Runs statements through Baza against a server that records what it is sent, then compares that
 * record as text. Values go to placeholders by their order in the text, parameters stay until the
 * text is changed, and a preparation holds only for one text on one connection. Reading the record
 * with Wyslano also empties it, so a later comparison sees just what was sent since.
 */
#include "testing/db/recorded_connections.h"

namespace {

class InstrukcjaSQL : public TTestNagrywany {
protected:
    TRef<IQVDBConnection> Polaczenie = Polacz();
};

TEST_F(InstrukcjaSQL, WartosciTrafiajaWgKolejnosciWTekscie) {
    Serwer.Odpowiadaj(u"update"_s, {.IleWierszy = 4});
    // The quoted :x is plain text, so three placeholders remain. :1, :Kod and :0 take the first,
    // second and third value, whatever number stands in their names.
    const auto instrukcja = Baza.Instrukcja(Polaczenie, u"update T set A=:1, B=':x', C=:Kod where D=:0"_s);
    // Before the first execution the name is not found; afterwards the same lookup succeeds below,
    // even in lower case.
    EXPECT_EQ(TrescBledu([&] { instrukcja->ParamByName(u"Kod"); }), u"brak parametru SQL o nazwie: Kod");
    EXPECT_EQ(instrukcja->ExecuteParams({1, u"x", 3, 4}), 4);
    EXPECT_EQ(instrukcja->GetParamCount(), 3);
    instrukcja->ExecuteParams({5});
    instrukcja->ParamByName(u"kod").SetAsFloat(0.5);
    instrukcja->Execute();
    EXPECT_EQ(Wyslano().remove(instrukcja->GetSQLQuery()),
        u" <- ftInteger 1, ftString 'x', ftInteger 3;  <- ftInteger 5, ftUnknown NULL, ftUnknown NULL; "
        " <- ftInteger 5, ftFloat 0.5, ftUnknown NULL");

    instrukcja->SetSQLQuery(u"delete from T"_s);
    EXPECT_EQ(instrukcja->GetParamCount(), 0);
    // With no placeholders the two values are counted but not sent.
    instrukcja->ExecuteParams({1, 2});
    EXPECT_EQ(instrukcja->GetParamCount(), 2);
    EXPECT_EQ(Wyslano(), u"delete from T");
}

TEST_F(InstrukcjaSQL, PrzygotowujeRazGdyZnaWszystkieTypy) {
    const auto instrukcja = Baza.Instrukcja(Polaczenie, u"x :0"_s);
    instrukcja->Prepare();
    instrukcja->ExecuteParams({1});
    // The record shows one "prepare", placed before the first execution, though :0 had no type
    // when Prepare was first called. This second call and attaching the same connection again add
    // nothing.
    instrukcja->Prepare();
    instrukcja->AttachConnection(Polaczenie);
    instrukcja->ExecuteParams({2});
    EXPECT_EQ(Wyslano(), u"prepare x :0; x :0 <- ftInteger 1; x :0 <- ftInteger 2");
    EXPECT_TRUE(instrukcja->IsPrepared());

    instrukcja->SetSQLQuery(u"y :0"_s);
    EXPECT_FALSE(instrukcja->IsPrepared());
    instrukcja->Prepare();
    // Executed while the type is still unknown, the statement goes out unprepared, and the integer
    // given later does not change that.
    instrukcja->Execute();
    instrukcja->ExecuteParams({1});
    EXPECT_EQ(Wyslano(), u"y :0 <- ftUnknown NULL; y :0 <- ftInteger 1");

    const auto inne = Polacz();
    instrukcja->AttachConnection(inne);
    EXPECT_FALSE(instrukcja->IsPrepared());
    instrukcja->Execute();
    EXPECT_EQ(Serwer.Zapis(1).size(), 1);
}

TEST_F(InstrukcjaSQL, OddajeNoweId) {
    Serwer.Odpowiadaj(u"insert"_s, {.Wyjscia = {42}});
    const auto instrukcja = Baza.Instrukcja(Polaczenie, u"insert :0; set :qvpgenid=scope_identity()"_s);
    EXPECT_EQ(instrukcja->ExecuteIdentityParams({u"a"}), 42);
    EXPECT_EQ(instrukcja->ExecuteIdentityParams({u"b"}), 42);
    // The 42 that came out of the first call is not sent back in: the output starts as NULL again.
    EXPECT_TRUE(Wyslano().endsWith(u" <- ftString 'b', out ftInteger NULL"));

    instrukcja->SetSQLQuery(u"insert"_s);
    // The record below holds "insert", so the statement has already run by the time the missing
    // output parameter is reported.
    EXPECT_EQ(TrescBledu([&] { instrukcja->ExecuteIdentity(); }), u"brak parametru SQL o nazwie: qvpgenid\r\ninsert");
    EXPECT_EQ(Wyslano(), u"insert");
}

TEST_F(InstrukcjaSQL, BladJestTlumaczonyINiesieTekstBezWartosci) {
    const auto instrukcja = Baza.Instrukcja(Polaczenie, u"x :0"_s);
    Serwer.Zawiedz(u"x"_s, 102, u"składnia"_s);
    EXPECT_EQ(TrescBledu([&] { instrukcja->ExecuteParams({u"hasło"}); }), u"MSErrorCode: 102, błąd: składnia\r\nx :0");
    Serwer.Zawiedz(u"x"_s, 2627);
    EXPECT_EQ(KodBledu([&] { instrukcja->Execute(); }), kbJuzIstnieje);
    // A failure set on the server serves one execution, and the statement stays usable after it.
    EXPECT_EQ(instrukcja->Execute(), 1);
}

TEST_F(InstrukcjaSQL, NieDzialaNaPolaczeniuCudzymAniOddanym) {
    TBazaTestowa inna({}, &Serwer);
    const auto instrukcja = Baza.Instrukcja(Polaczenie, u"x"_s);
    EXPECT_EQ(TrescBledu([&] { instrukcja->AttachConnection(inna.Polaczenie()); }), u"invalid database interface");
    instrukcja->Execute();

    // Emptied first, because a plain assignment would take the new connection while still holding
    // the old one.
    Polaczenie = {};
    Polaczenie = Polacz();
    EXPECT_THROW(instrukcja->Execute(), QVException);
    instrukcja->AttachConnection(Polaczenie);
    instrukcja->Execute();
    instrukcja->DetachConnection();
    EXPECT_THROW(instrukcja->Execute(), QVException);
    EXPECT_EQ(Wyslano(), u"x");
}

}  // namespace
