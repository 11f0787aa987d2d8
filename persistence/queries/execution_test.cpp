/*
 * Runs queries against a small list of sample objects in memory and checks which objects, values
 * or messages come back. The condition tests compare the numbers of the matching objects, and the
 * selection tests compare a table written as one line of text. Later tests cover the cursor of a
 * result, the clearing of what was not selected, the split of long lists among threads, and runs
 * over a slice of the list. Queries that clear change the list itself, so the steps after them see
 * the reduced objects and their order matters.
 */
#include "persistence/queries/class_functions.h"
#include "services/ole_thread.h"
#include "testing/query_samples.h"
#include <QScopeGuard>

using ZapytaniaWPamieci = TTestZapytan;
using TTekstIWynik = std::pair<QStringView, QStringView>;

// Each pair holds a condition and the numbers of the objects that must match, in result order.
TEST_F(ZapytaniaWPamieci, WarunkiWybierajaObiekty) {
    // Several rows pin down precedence. "nr = 1 or nr = 2 and nr = 3" gives 1 because "and" binds
    // first; from left to right it would give nothing. "nr + nr * nr = 6" holds for 2 as 2 + 4,
    // and "nr - 1 - 1 = 1" holds for 3 as (3 - 1) - 1.
    constexpr TTekstIWynik Przypadki[] = {{u"dzien > '2024-01-01'", u"2 3"}, {u"dzien <> '2024-01-01'", u"2 3 4"},
        {u"kod = null", u"4"}, {u"opis <> null", u"1 2"}, {u"kod = abc", u"2"}, {u"masa > nr", u"1 2"}, {u"pilna", u""},
        {u"pilna is TRUE", u"1 3"}, {u"masa = '2,5'", u"2 3"}, {u"duza > 4294967296", u"1"}, {u"nr = $3", u"3"},
        {u"nr = 1 or nr = 2 and nr = 3", u"1"}, {u"not nr = 1 and nr < 3", u"2"}, {u"nr + nr * nr = 6", u"2"},
        {u"nr - 1 - 1 = 1", u"3"}, {u"nr / 2 = masa", u""}, {u"nr & 1 | 4 = 5", u"1 3"}, {u"~ nr = -3", u"2"},
        {u"masa + 1 = 1", u"4"}, {u"kwota + 0.2 = 0.3", u"1"}, {u"kod like 'AB%'", u"1"},
        {u"upper(kod) like 'AB%'", u"1 2"}, {u"kod like '%%'", u""}, {u"kod like '%'", u"1 2 3"},
        {u"kod like 'A_C'", u""}, {u"upper(opis) = 'ŁÓDŹ'", u"2"}, {u"kod = upper(kod)", u"1 4"},
        {u"tagi like '%y%'", u"1"}, {u"upper(tagi) in (XYZ)", u"1"}, {u"liczby in (1, 8)", u"2"},
        {u"masa in (1.5, 0)", u"1"}, {u"towary = null", u"2 4"}, {u"towary.skladniki <> null", u"1"},
        {u"glowny.ilosc = 9", u"2"}, {u"towary[1].kodcn = T2", u"1"}, {u"^[0].nr = nr", u"1"},
        {u"exists(towary, where)", u"1 3"}, {u"exists(towary[max], ilosc = 1)", u"3"},
        {u"exists(towary[1..max], ilosc < 3)", u"1"}, {u"exists(towary.skladniki, ilosc = 20)", u"1"},
        {u"not exists(towary, kodcn = ')' or ^^nr = 3)", u"1 2 4"}, {u"podwojony = 4", u"2"},
        {u"towary.GetIleObiektow > 1", u"1"}, {u"eval(Self.Towary.ListaPusta()) = true", u"2 4"},
        {u"tekst(Kod, 'a,''b') = 'abca,''b'", u"2"},
        {u"eval(Pos('A', Self.Kod)) = 1 or eval(Pos('a', Self.Kod)) = 1", u"1 2"},
        {u"eval(RegEx_IsMatch(Self.Kod, '^(a.c)?$')) = true", u"2 4"}, {u"eval(12 div Self.Nr) = 4", u"3"},
        {u"eval(Self.Towary[0].Ilosc + Self.Glowny.Ilosc) in (9)", u"2"}, {u"eval(Self.Dzien) > '2024-12-31'", u"3"},
        {u"nr > 0 order by masa desc, nr desc,", u"3 2 1 4"}, {u"nr > 0 order by podwojony desc", u"4 3 2 1"},
        {u"nr > 0 order by towary[0].kodcn desc, nr", u"3 1 2 4"}, {u"nr > 0 order by kod, podwojony", u"4 1 3 2"}};
    // Taken before the loop, so that the comparison after it shows that filtering left the content
    // of the list alone.
    const QByteArray przed = Lista.GetJakoQVAnsiString();
    for (const auto& [tekst, numery] : Przypadki)
        EXPECT_EQ(Numery(tekst), numery) << tekst;
    EXPECT_EQ(Lista.GetJakoQVAnsiString(), przed);
    // Conditions above read glowny and towary of the fourth object, which has neither. Reading a
    // missing subobject must not create it.
    EXPECT_FALSE(Lista[3]->GlownyLubNic() || Lista[3]->TowaryLubNic());
}

TEST(FunkcjeZapytan, ArgumentyMajaTypyParametrow) {
    const auto argument = [](const TParametrFunkcjiZapytan& parametr, QStringView tekst) {
        // Describes a function F with a single parameter and returns the first argument parsed
        // from the text. The function itself is not called.
        return ArgumentyFunkcjiZapytan(TPrzesylkaProbna::KlasaStat(), {u"F"_s, qdtInteger, {parametr}, {}}, tekst)[0];
    };
    const QString p = u"P"_s;
    EXPECT_EQ(argument({p, qdtInteger}, u" maxint ").JakoInteger(), 2147483647);
    EXPECT_EQ(argument({p, qdtInt64}, u"5000000000").JakoInt64(), 5'000'000'000);
    // The quotes matter: inside them the comma is a decimal separator, while the bare 1,2 further
    // down counts as two arguments.
    EXPECT_EQ(argument({p, qdtDouble}, u"'2,5'").JakoDouble(), 2.5);
    // The amount is held in ten-thousandths, so 0.1 is 1000.
    EXPECT_EQ(argument({p, qdtCurrency}, u"0.1").JakoCurrency(), Currency::ZeSkali(1000));
    EXPECT_EQ(argument({p, qdtDate}, u"2024-02-29").JakoDataCzas(), EncodeDate(2024, 2, 29));
    EXPECT_EQ(argument({p, qdtTime}, u"06:30").JakoDataCzas(), EncodeTime(6, 30, 0));
    // The value is the position of the name in the list, whatever its case: "zero" is 0 and
    // "jeden" is 1.
    EXPECT_EQ(argument({p, qdtByte, {u"zero"_s, u"jeden"_s}}, u"JEDEN").JakoInteger(), 1);
    EXPECT_EQ(TrescBledu([&] {
        argument({p, qdtBoolean}, u"tak");
    }),
        u"invalid parameter P value tak in method TPrzesylkaProbna.F");
    EXPECT_EQ(TrescBledu([&] {
        argument({p, qdtInteger}, u"1,2");
    }),
        u"invalid number of parameters in method TPrzesylkaProbna.F");
}

TEST_F(ZapytaniaWPamieci, WyborDajeTabele) {
    // In the expected text a comma parts the fields and a bar parts the records; a null leaves its
    // place empty, as in "1,|2,G". An exists with its own select gives the master one row per
    // detail record, so object 1 appears three times with T3, T2 and T1.
    constexpr TTekstIWynik Przypadki[] = {{u"select top 2 nr, glowny.kodcn", u"1,|2,G"},
        {u"select top 2 nr order by nr desc", u"4|3"}, {u"select distinct pilna", u"T|N|"},
        {u"select distinct top 2 kod from TPrzesylkaProbna", u"ABC|abc"},
        {u"select distinct eval(Self.Nr mod 2)", u"1|0"}, {u"select nr where kod = 'O''Brien from X'", u"3"},
        {u"select nr as \"N\", order by \"N\" desc", u"4|3|2|1"},
        {u"select top 1 eval(Self.Duza + 1) as \"x\", eval(MaxInt + 1)", u"5000000001,2147483648"},
        {u"select nr, towary, pilna where exists(towary, select kodcn order by ilosc desc) order by nr desc",
            u"3,T4,T|1,T3,T|1,T2,T|1,T1,T"},
        {u"select zwroty, towary where exists(towary, select kodcn where ilosc > 1) and exists(zwroty, select top 1 "
         u"kodcn)",
            u"Z1,T2|Z1,T3"},
        {u"select nr, towary.skladniki where exists(towary.skladniki, select kodcn)", u"1,S1|1,S2"},
        {u"select towary where exists(towary, select kodcn, skladniki where exists(skladniki, select ilosc))",
            u"T1,10|T2,20"}};
    for (const auto& [tekst, tabela] : Przypadki)
        EXPECT_EQ(Tabela(tekst), tabela) << tekst;
    for (const QStringView tekst : {u"select distinct tagi", u"select distinct liczby", u"select distinct glowny"})
        EXPECT_EQ(Wybierz(tekst)->Count(), 2) << tekst;
    // Two details with several records each would have no defined pairing within one master row.
    // The similar query above passes because "top 1" holds zwroty to one record.
    EXPECT_EQ(Blad(u"select zwroty, towary where exists(towary, select kodcn) and exists(zwroty, select kodcn)"),
        u"master can have only one detail with more than one record");
}

TEST_F(ZapytaniaWPamieci, KursorZostajeWGranicach) {
    const auto wynik = Wybierz(u"select nr, kod as \"K\" where nr < 3 order by masa, kod desc");
    EXPECT_TRUE(wynik->Bof() && !wynik->Eof());
    // There are two records, so this step lands on the last one, which is not yet the end.
    wynik->Next();
    EXPECT_FALSE(wynik->Bof() || wynik->Eof());
    wynik->Next();
    // The end is reached by stepping past the last record, but the cursor stays on it, so its
    // fields can still be read.
    EXPECT_TRUE(wynik->Eof());
    EXPECT_EQ(wynik->FieldByAlias(u"k").JakoTekst(), u"abc");
    wynik->Prior();
    wynik->Prior();
    EXPECT_TRUE(wynik->Bof());
    EXPECT_EQ(wynik->FieldByName(u"NR").JakoVariant().JakoInteger(), 1);
    // Record numbers start at 0, so with two records 2 is the first number refused.
    EXPECT_EQ(TrescBledu([&] { wynik->SetRecNo(2); }),
        u"object index (2) is out of bounds (must be between/equal 0 and/or 1)");
    // The query sorts by masa and kod, but masa was not selected, so the result lists kod alone.
    ASSERT_EQ(wynik->OrderByFields().Count(), 1);
    EXPECT_EQ(wynik->OrderByFields()[0]->ObjectFieldRef(), wynik->ObjectFields()[1]);
    const TObiektBazowy& rekord = *wynik->ObjectRecords()[1];
    EXPECT_EQ(rekord.DajTrescWgSciezki(u"1", true, false).JakoTekst(), u"abc");
    EXPECT_EQ(rekord.DajTrescWgSciezki(u"kod", false, false).Typ(), varNull);

    const auto pusty = Wybierz(u"select nr where nr = 0");
    EXPECT_TRUE(pusty->Bof() && pusty->Eof());
    EXPECT_EQ(TrescBledu([&] { pusty->Field(0); }), u"QVObjectFilter result is empty");
}

TEST_F(ZapytaniaWPamieci, CzysciToCzegoNieWybrano) {
    // The second argument asks for clearing: the list keeps the matching object, and that object
    // keeps the selected fields.
    const auto wynik = Wybierz(u"select nr, towary where exists(towary, select kodcn where ilosc = 2)", true);
    ASSERT_EQ(Lista.GetIleObiektow(), 1);
    EXPECT_TRUE(Lista[0]->PolaPusteOprocz({TPrzesylkaProbna::nrNr, TPrzesylkaProbna::nrTowary}));
    ASSERT_EQ(Lista[0]->Towary().GetIleObiektow(), 1);
    // The detail item loses ilosc too, although the condition used it, because kodcn alone was
    // selected.
    EXPECT_TRUE(Lista[0]->Towary()[0]->PolaPusteOprocz({TTowar::nrKodCN}));
    EXPECT_EQ(wynik->Field(1).ExistsSelectResult()->Field(0).JakoTekst(), u"T2");
    // nr outlived the first clearing, so podwojony can still be worked out from it as 2 * 1.
    EXPECT_EQ(Wybierz(u"select podwojony", true)->Field(0).JakoTekst(), u"2");
}

TEST_F(ZapytaniaWPamieci, CzysciTezWPodobiektach) {
    Wybierz(u"select glowny.ilosc where nr = 2", true);
    // Object 2 is now the first in the list. Its subobject keeps ilosc and loses the kodcn that it
    // had, "G".
    EXPECT_EQ(Lista[0]->Glowny().Ilosc(), 9);
    EXPECT_EQ(Lista[0]->Glowny().KodCN(), u"");
}

TEST_F(ZapytaniaWPamieci, WatkiDajaTenSamWynikAlboSwojBlad) {
    // Up to 10'000 objects no worker is used, and 40'000 objects get four even when eight are
    // allowed. An allowance of one gives none.
    EXPECT_EQ(TQVObjQuery::WorkerCount(10'000, 8), 0);
    EXPECT_EQ(TQVObjQuery::WorkerCount(10'001, 2), 2);
    EXPECT_EQ(TQVObjQuery::WorkerCount(40'000, 8), 4);
    EXPECT_EQ(TQVObjQuery::WorkerCount(40'000, 1), 0);
    InicjujOLE();  // as the start of the program does
    // Releases OLE on leaving the test, also when an exception ends it early.
    const auto koniec = qScopeGuard(ZwolnijOLE);
    // Raises the count from 4 to 10'003, just past the limit at which workers start. An object
    // with number nr stands at index nr - 1.
    for (int nr = 5; nr <= 10'003; ++nr)
        Lista.Dodaj().SetNr(nr);
    Lista[10'002]->Towary().Dodaj().SetKodCN(u"T5"_s);
    // 5001 and 5002 lie around the middle of the list and the others at its ends, so a gap or
    // overlap between workers would show, as would a wrong order after joining.
    EXPECT_EQ(Numery(u"nr in (1, 5001, 5002, 10003)"), u"1 5001 5002 10003");
    EXPECT_EQ(Tabela(u"select nr, towary[max] where exists(towary[max], select kodcn) order by nr desc"),
        u"10003,T5|3,T4|1,T3");
    EXPECT_EQ(Numery(u"eval(Self.Nr * 2) = 20006"), u"10003");
    EXPECT_EQ(Tabela(u"select top 5 nr order by masa desc, nr desc"), u"3|2|1|10003|10002");
    // The numbers run from 1 to 10'003 and give every remainder from 0 to 2999 several times.
    // Duplicates found by different workers must be merged.
    EXPECT_EQ(Wybierz(u"select distinct eval(Self.Nr mod 3000)")->Count(), 3000);
    // The divisor is zero for object 9000 alone, so a failure in a single worker has to reach the
    // caller.
    EXPECT_EQ(Blad(u"nr / (nr - 9000) = 0"), u"division by zero");
    EXPECT_EQ(Blad(u"nr / masa = 0"), u"division by zero");  // in every worker
}

TEST_F(ZapytaniaWPamieci, WycinekListyIPonowneUruchomienie) {
    const auto wynik = Utworz<TImplemIQVObjSelectResult>();
    const auto uruchom = [&](int od, int koniec) {
        TQVObjQuery::QVObjQuery(Lista, {}, {}, *wynik, true, &Filtr, od, koniec);
        return wynik->Count();
    };
    Filtr.SetQVObjectQuery(u"select towary where exists(towary, where)"_s);
    // An end beyond the list is cut to its length. Objects 1 and 3 have towary, hence 2.
    EXPECT_EQ(uruchom(0, 99), 2);
    // Indexes 1 and 2 are objects 2 and 3, of which the latter matches.
    EXPECT_EQ(uruchom(1, 2), 1);
    // The same result object serves every run, so one entry here shows that the two from the first
    // run were dropped.
    EXPECT_EQ(wynik->ObjectFields()[0]->ExistsResults().Count(), 1);
    // Both bounds stand for the last object, number 4, which has no towary.
    EXPECT_EQ(uruchom(NaKoniec, NaKoniec), 0);
    EXPECT_EQ(TrescBledu([&] { uruchom(-1, 2); }), u"start list index -1 must be greater or equal zero");
}
