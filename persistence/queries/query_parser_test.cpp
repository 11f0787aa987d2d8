/*
 * Runs query texts and chains of calls against sample objects and compares the numbers of the
 * objects found, or the error message, with what is expected. The helpers return the text "bez
 * błędu" when nothing was thrown, so a case that expects an error cannot pass unnoticed without
 * one. Beside single wrong texts, the tests cover very deep nesting, systematically damaged texts,
 * parameters set after parsing, and the data type chosen for a value. Filtr and Lista come from
 * the fixture, which is created anew for each TEST_F, so a filter changed in one test does not
 * affect the next.
 */
#include "testing/query_samples.h"

using JezykZapytan = TTestZapytan;

TEST_F(JezykZapytan, BledneTekstyMajaSwojeKomunikaty) {
    constexpr QStringView Przecinek = u"unexpected comma character in the object query string";
    constexpr QStringView BrakPrzecinka = u"no comma delimiter between field names";
    constexpr QStringView Nawiasy = u"odd number of brackets in the object query";
    constexpr QStringView Warunki = u"invalid conditions in the WHERE section";
    // Pairs of a query and its exact message, without the closing part that tells where the parser
    // stopped; BladMowiGdzieStanal covers that part. Some pairs differ in one detail that changes
    // the rule applied: `nr in (x)` fails on the data type because x is no path and so counts as
    // text, while `kod like kod` lacks a value because kod is a path. In `nr = 1) or (nr = 2` the
    // brackets are equal in number but in the wrong order.
    constexpr std::pair<QStringView, QStringView> Przypadki[] = {
        {u"  ", u"the object query string is empty or invalid"},
        {u"nr =", u"the end of the object query string is invalid"},
        {u"kod = 'a''", u"no value closing apostrophe has been found"},
        {u"select nr as x", u"no alias opening quotation mark"},
        {u"select nr as \"x", u"no alias closing quotation mark"},
        {u"select *, nr", u"\"*\" character is not allowed along with field names in the SELECT section"},
        {u"select nr kod", BrakPrzecinka}, {u"select , nr", Przecinek}, {u"select nr, where nr = 1", Przecinek},
        {u"select nr,, kod", u"double comma character is not allowed in the object query string"},
        {u"select nr, top 1", u"TOP is allowed only after SELECT or DISTINCT"},
        {u"select top 0 nr", u"TOP count must be greater than zero"},
        {u"select nr from TNieMa", u"class \"TNieMa\" is not registered in the QVObjectKernel"},
        {u"order by nr asc", BrakPrzecinka}, {u"order byx", u"invalid ORDER BY section"},
        {u"(nr = 1 or nr = 2", Nawiasy}, {u"nr = 1)", Nawiasy}, {u"nr = 1) or (nr = 2", Nawiasy}, {u"nr kod", Warunki},
        {u"nr = 1 and", Warunki}, {u"where ()", Warunki},
        {u"nr = 1 and or nr = 2", u"operator \"1\" is not allowed after another operator"},
        {u"nr in (1, 2,)", Przecinek}, {u"nr in (1 2)", u"no comma delimiter between IN function arguments"},
        {u"nr in ()", u"no value after \"in\" function"}, {u"nr in 1", u"no opening bracket after \"in\" function"},
        {u"nr in (x)",
            u"Invalid parameter of IN function: field \"nr\": field \"\" data type (9) not compatible "
            u"with variant type (258)"},
        {u"bajt = 300", u"field \"bajt\" data type (2) not compatible with variant type (258)"},
        {u"nr = :p1 and kod = :P1", u"parameter \"P1\" already exists"},
        {u"kod like kod", u"no value after \"like\" function"},
        {u"upper(nr) = 1", u"invalid data type (9) of UPPER field: TPoleInteger"},
        {u"kod + 'x' > nr", u"cannot compare variants"}, {u"nr / 0 = 1", u"division by zero"},
        {u"glowny.x = 1", u"there is no field \"x\" in the class \"TTowar\""},
        {u"nr.x = 1", u"class \"TPoleInteger\" does not inherit from TObiekt/TListaBazowa"},
        {u"towary.ilosc = 1", u"last field in path \"towary.ilosc\" does not inherit from TListaBazowa"},
        {u"kod[1] = 1", u"list indexes are not allowed in field \"kod[1]\""},
        {u"towary[2..1] = null", u"field \"towary[2..1]\": start list index 2 greater than end list index 1"},
        {u"towary[0].x = 1", u"invalid object field path: towary[0].x"},
        {u"^^^nr = 1", u"invalid object field path: ^^^nr"}, {u"order by \"N\"", u"alias \"n\" does not exist"},
        {u"nr as \"N\" = 1", u"alias \"N\" for field \"nr\" must be defined in SELECT clause"},
        {u"exists(towary)", u"no comma after EXISTS (field \"towary\")"},
        {u"exists(kod, x)",
            u"EXISTS \"kod\":\rEXISTS function field parameter \"kod\" does not inherit from TListaBazowa"},
        {u"exists(towary, select ilosc)",
            u"EXISTS \"towary\":\rEXISTS field \"towary\" is not selected, remove SELECT clause"},
        {u"select towary where not exists(towary, where)",
            u"EXISTS \"towary\":\ronly AND operator is allowed before EXISTS when EXISTS field is selected"},
        {u"select towary", u"cannot select object list \"towary\" without using EXISTS"},
        {u"select *", u"select * is not allowed within QVObjSelect method"}, {u"select", u"no select statement"},
        {u"SELECT nr", u"select query is not allowed within QVObjFilter method"},
        {u"order by nr", u"WHERE clause not found"}, {u"eval( ) = 1", u"EVAL error: empty EVAL expression:\r "},
        {u"eval(Pos('a')) = 1", u"EVAL error: wrong number of arguments (required 2 or 3):\rPos('a')"},
        {u"eval(Self.Glowny) = 1", u"unsupported EVAL result type: 7:\reval(self.glowny)"},
        {u"eval(Self.Tekst) = 1",
            u"empty EVAL result, check brackets when calling a function, for example: "
            u"Self.TestFun():\reval(self.tekst)"},
        {u"tekst(1) = 1", u"invalid number of parameters in method TPrzesylkaProbna.Tekst"},
        {u"tekst(x, y) = 1", u"invalid parameter Pole value x in method TPrzesylkaProbna.Tekst"},
        {u"usun = 1", u"invalid function usun in class TPrzesylkaProbna"}};
    for (const auto& [tekst, blad] : Przypadki)
        EXPECT_EQ(Blad(tekst), blad) << tekst;
}

TEST_F(JezykZapytan, BladMowiGdzieStanal) {
    // `x` has already been taken when the error is raised, so the unread text begins with the
    // blank before `=`.
    EXPECT_EQ(TrescBledu([&] { Numery(u"nr = 1 and x = 2"); }),
        u"there is no field \"x\" in the class \"TPrzesylkaProbna\"\rThe object query string parser has stopped at:\r "
        u"= 2");
}

TEST_F(JezykZapytan, NieWolaFunkcjiSpozaRejestru) {
    // The names must be refused as unknown fields in plain conditions, behind a path and inside
    // EVAL. The last text has `True or` in front, so the name must be refused even where the left
    // side alone decides the result.
    for (const QStringView tekst : {u"niejawny = 1", u"ZerujDane() = 1", u"glowny.ZerujDane() = 1",
             u"eval(Self.Niejawny()) = 1", u"eval(True or Self.ZerujDane()) = 1"})
        EXPECT_TRUE(Blad(tekst).contains(u"there is no field")) << tekst;
    EXPECT_EQ(Blad(u"eval(system('x')) = 1"), u"EVAL error: unexpected \"system\":\rsystem('x')");
}

TEST_F(JezykZapytan, GlebokieZagniezdzenieKonczySieWynikiemAlboBledem) {
    const auto wiele = [](QStringView tekst) { return tekst.toString().repeated(100'000); };
    // A hundred thousand brackets around one condition must still give a result, whereas as many
    // `not` operators, in the table below, must end in an error.
    EXPECT_EQ(Numery(wiele(u"(") + u"nr = 2"_s + wiele(u")")), u"2");
    // Negations cancel out in pairs, so the expected object 2 also needs MaxTreeHeight to be even;
    // with an odd number of `not` the other objects would be found.
    EXPECT_EQ(Numery(u"not "_s.repeated(TQVWhereConditions::MaxTreeHeight - 2) + u"nr = 2"_s), u"2");
    // Each text repeats a different construct: brackets, NOT, nested EXISTS, brackets in EVAL, a
    // chain of additions and a long path. Only a fragment of the message is compared, because the
    // full one can quote the huge text.
    const std::pair<QString, QStringView> przypadki[] = {{wiele(u"("), u"odd number of brackets"},
        {wiele(u"not ") + u"nr = 1"_s, u"invalid conditions"},
        {u"exists(towary,"_s + wiele(u"exists(skladniki,") + u"where)"_s + wiele(u")"), u"nested too deeply"},
        {u"eval"_s + wiele(u"(") + u'1' + wiele(u")"), u"too complex"},
        {u"eval(1"_s + wiele(u"+1") + u')', u"too complex"},
        {u"glowny"_s + wiele(u".skladniki[0]") + u".ilosc = 1"_s, u"invalid object field path"}};
    for (const auto& [tekst, blad] : przypadki)
        EXPECT_TRUE(Blad(tekst).contains(blad)) << blad;
}

TEST_F(JezykZapytan, UszkodzonyTekstNiczegoNiePsuje) {
    const QString wzor = u"select top 2 kod as \"K\", eval(Pos('a', Self.Kod)), towary[0..max] from TPrzesylkaProbna "
                         "where not (nr in (1, $2) or upper(kod) like 'A''%') and exists(towary[0..max], select "
                         "ilosc where ~ ilosc < :p) order by \"K\" desc"_s;
    // The undamaged text has to parse without error; otherwise the variants below might all stop
    // at the same early fault and test little.
    EXPECT_EQ(Blad(wzor), u"bez błędu");
    const QByteArray przed = Lista.GetJakoQVAnsiString();
    // Starts behind `select `, which is 7 characters long, so this word stays whole in each
    // variant. Every later position is tried three ways: the text cut off there, one character
    // removed, and one inserted. The results are not compared, since some variants may still be
    // valid; what counts is that each call returns.
    for (qsizetype i = 7; i < wzor.size(); ++i) {
        Blad(wzor.first(i));
        Blad(QString(wzor).remove(i, 1));
        // The copy is needed because insert changes the string in place. The remainder runs
        // through the seven characters in turn: position 7 gets `(`, position 8 gets `)`.
        Blad(QString(wzor).insert(i, u"()'\",[ "[i % 7]));
    }
    // The list in its stored form must be the same as before the loop, so no variant may have
    // changed the objects.
    EXPECT_EQ(Lista.GetJakoQVAnsiString(), przed);
}

TEST_F(JezykZapytan, ParametryMoznaZmieniacTakzeWKopii) {
    // Set without values, so the list starts empty and `ile` starts as null; both are filled in
    // later, on the copy only.
    Filtr.SetQVObjectQuery(u"nr in (:lista) and exists(towary, ilosc = :ile)"_s);
    TQVObjectFilter kopia;
    kopia.KopiujDane(Filtr);
    TQVObjectQuery& zapytanie = kopia.QVObjectQuery();
    // The name is found regardless of letter case: the query has `lista`.
    zapytanie.ParamByName(u"LISTA").SetValue(TArrayOfVariant{1, 3});
    zapytanie.ParamByName(u"ile").SetValue(1);
    EXPECT_EQ(Numery(kopia), u"1 3");
    // A text is accepted for a numeric field as long as it can be read as a number.
    zapytanie.ParamByName(u"ile").SetValue(u"2");
    EXPECT_EQ(Numery(kopia), u"1");
    // The original still has its empty list and finds nothing, which shows that the copy has
    // parameters of its own.
    EXPECT_EQ(Numery(Filtr), u"");
    EXPECT_TRUE(Filtr.QVObjectQuery().ParamByName(u"ile").Value().Pusty());
    EXPECT_EQ(TrescBledu([&] {
        zapytanie.ParamByName(u"lista").SetValue(TArrayOfVariant{1, TVariant::Null()});
    }),
        u"Parameter \"lista\": \"null\" value cannot be an argument for IN function");
    EXPECT_EQ(TrescBledu([&] { zapytanie.ParamByName(u"x"); }), u"there is no parameter of name \"x\"");
    // Values are taken in the order in which the names appear, including the one inside EXISTS: a
    // is 0, b is 1 and c is the pattern.
    EXPECT_EQ(Numery(u"nr > :a and exists(towary, ilosc = :b) and kod like :c", {0, 1, u"O%"}), u"3");
    EXPECT_TRUE(TrescBledu([&] { Numery(u"nr > :a and nr < :b", {0}); }).startsWith(u"no value for parameter \"b\""));
}

TEST_F(JezykZapytan, LancuchWywolanBudujeToSamo) {
    // Builds `(nr > 2 or upper(kod) like 'AB%') and not exists(towary, ilosc = :i)`, sorted by nr
    // downwards, with 3 as the value of i. No condition exists yet at the first call after
    // Where(), so it must not leave an AND at the start.
    Filtr.Where()
        ._AND_IfConditionsExist()
        ._OB()
        .Field(0)
        ._GT(2)
        ._OR()
        ._Upper()
        .Field(u"Kod")
        ._Like(u"AB%")
        ._CB()
        ._AND()
        ._NOT()
        ._Exists(u"Towary", u"ilosc = :i"_s, {3})
        .OrderBy({u"nr"}, {true});
    EXPECT_EQ(Numery(Filtr), u"4 3 2");
    // Field 0, `nr` in the sorting, `Kod` and `Towary` make three entries, because the number 0
    // and the name `nr` lead to the same path. `ilosc` belongs to the sub-query and is not counted
    // here.
    EXPECT_EQ(Filtr.QVObjectQuery().ObjectFields().Count(), 3);
    // Stands for `nr + nr < masa`: _LT() without an argument takes the field that follows as its
    // right side.
    Filtr.Where().Field(u"nr")._ADD_Field(u"nr")._LT().Field(u"masa");
    EXPECT_EQ(Numery(Filtr), u"");
    // Where() starts the conditions anew but keeps the sorting set above, hence 4 before 1.
    Filtr.Where().Field(u"nr")._IN({1, 4});
    EXPECT_EQ(Numery(Filtr), u"4 1");
    EXPECT_EQ(TrescBledu([] { TQVObjectFilter().Where(); }), u"TQVObjectFilter.QVObjectClass is not assigned");
}

TEST(WartoscZapytania, TypZalezyOdPolaIOdVariantu) {
    // Field type, value, and the type expected for the value, with -1 for a refusal. The variant's
    // type matters and not just its content: the int 1 is refused for qdtWord although it would
    // fit. A list type yields the type of its elements, as qdtIntList with the text 5 gives
    // qdtInteger.
    const std::tuple<TQVDataType, TVariant, int> przypadki[] = {{qdtInt64, qint16(1), qdtSmallint},
        {qdtBoolean, u"TRUE", qdtBoolean}, {qdtBoolean, u"1", -1}, {qdtInteger, 1.5, -1}, {qdtWord, 1, -1},
        {qdtIntList, u"5", qdtInteger}, {qdtCurrencyList, TVariant::Null(), qdtCurrency}, {qdtStrList, u"x", qdtString},
        {qdtString, TVariant::Szeroki(u"x"_s), -1}, {qdtDouble, TDateTime{1}, qdtDouble}, {qdtCardinal, u"-1", -1},
        {qdtDouble, u"1 234,5", qdtDouble}, {qdtObjectList, u"x", -1}, {qdtInteger, qint64(1), -1}};
    for (const auto& [pole, wartosc, oczekiwany] : przypadki) {
        // A copy, because CorrectDataType receives the field's type and replaces it with the type
        // chosen for the value.
        quint8 typ = pole;
        const TVariant& badana = wartosc;
        const bool dobra = TrescBledu([&] { TQVValue::CorrectDataType({}, typ, badana); }) == u"bez błędu";
        EXPECT_EQ(dobra ? typ : -1, oczekiwany) << int(pole) << ' ' << wartosc.Typ();
    }
}
