/*
 * Calls two procedures described by the recording server: one with an input only, and one that
 * also has an input-output parameter. The tests compare the calls sent with the results read back,
 * and check what carries over between calls. Procedures are named in mixed case and appear in the
 * record in capitals.
 */
#include "base/serialization/stream_writers.h"
#include "db/stored_procedure.h"
#include "testing/db/recorded_connections.h"

namespace {

class ProceduraSkladowana : public TTestNagrywany {
protected:
    ProceduraSkladowana() {
        const TParametrBazy wynik = {u"RETURN_VALUE"_s, ftInteger, ptResult}, kod = {u"Kod"_s, ftString};
        Serwer.DodajProcedure(u"dbo.Licz"_s, {wynik, kod});
        Serwer.DodajProcedure(u"Clo"_s, {wynik, kod, {u"Ile"_s, ftInteger}, {u"Kwota"_s, ftCurrency, ptInputOutput}});
        // The outputs are filled in order: 7 goes to the return value and the currency to Kwota. A
        // procedure without Kwota takes just the 7.
        Serwer.Odpowiadaj(u"exec"_s, {.Wyjscia = {7, Currency::ZeSkali(12345)}});
    }

    // Created before the constructor's body adds the procedures, which works because a description
    // is asked for only at preparation or execution.
    TRef<IQVStoredProc> Procedura = Utworz<TQVStoredProc>(&Baza, Polacz());
};

TEST_F(ProceduraSkladowana, BezWyjscKazdyWynikToWartoscZwrotna) {
    Procedura->SetStoredProcName(u"dbo.Licz"_s);
    const auto wyniki = Procedura->ExecuteParams({u"a"});
    EXPECT_EQ(Wyslano(), u"describe DBO.LICZ; exec DBO.LICZ <- result ftInteger NULL, ftString 'a'");
    EXPECT_EQ(wyniki->GetParamCount(), 1);
    // One result exists, yet index 5 is accepted and gives the return value.
    EXPECT_EQ(wyniki->GetParams(5).AsInteger(), 7);
    EXPECT_EQ(wyniki->ParamByName(u"cokolwiek").AsLargeInt(), 7);
}

TEST_F(ProceduraSkladowana, WynikamiSaParametryZaWejsciami) {
    Procedura->SetStoredProcName(u"Clo"_s);
    // Inputs get their names from the description, so the lookup by name needs this call first.
    Procedura->Prepare();
    Procedura->ParamByName(u"ile").SetAsInteger(3);
    const auto wyniki = Procedura->Execute();
    EXPECT_EQ(wyniki->GetParamCount(), 1);
    EXPECT_EQ(&wyniki->GetParams(0), &wyniki->ParamByName(u"kwota"));
    EXPECT_THROW(wyniki->GetParams(1), QVException);
    // Ile is an input, and inputs are not among the results.
    EXPECT_THROW(wyniki->ParamByName(u"Ile"), QVException);

    const TRef<IQVParamSQLRO> kwota = &wyniki->GetParams(0);
    // The last reference to the procedure held by the test goes away; kwota alone must keep it and
    // its values alive.
    Procedura = {};
    EXPECT_EQ(kwota->AsCurrency(), Currency::ZeSkali(12345));
    EXPECT_EQ(kwota->DataType(), ftCurrency);
}

TEST_F(ProceduraSkladowana, NastepneWywolanieNiczegoNieDziedziczy) {
    Procedura->SetStoredProcName(u"Clo"_s);
    Procedura->ExecuteParams({u"a"});
    Procedura->GetParams(1).SetAsInteger(3);
    // Leaves an empty value with a type, which is sent as NULL in place of the 3.
    Procedura->GetParams(1).Clear(ftInteger);
    Wyslano();
    Procedura->Execute();
    // The input 'a' stays from the earlier call, but the currency that came out then is not sent
    // in.
    EXPECT_EQ(Wyslano(), u"exec CLO <- result ftInteger NULL, ftString 'a', ftInteger NULL, inout ftCurrency NULL");
    // Even with no values given, the two inputs are counted and the results still begin at Kwota.
    EXPECT_EQ(Procedura->ExecuteParams({})->GetParams(0).ParamName(), u"Kwota");

    Procedura->SetStoredProcName(u"dbo.Licz"_s);
    EXPECT_FALSE(Procedura->IsPrepared());
    EXPECT_EQ(Procedura->GetParamCount(), 0);
}

TEST_F(ProceduraSkladowana, Bledy) {
    Procedura->SetStoredProcName(u"dbo.Licz"_s);
    EXPECT_EQ(TrescBledu([&] { Procedura->ExecuteParams({ParamTypowanyMemo(u"a"_s)}); }),
        u"nieobsługiwany typ parametru16\r\nDBO.LICZ");
    EXPECT_THROW(Procedura->ExecuteParams({1, 2}), QVException);
    // Both calls were refused before anything was executed, and the description was read once.
    EXPECT_EQ(Wyslano(), u"describe DBO.LICZ");
    Serwer.Zawiedz(u"exec"_s, 1222);
    EXPECT_EQ(KodBledu([&] { Procedura->ExecuteParams({1}); }), kbRekordZablokowany);
    Procedura->DetachConnection();
    EXPECT_THROW(Procedura->Execute(), QVException);
}

}  // namespace
