/*
 * Tests the field kinds mostly through tables of cases, where each row names a class description,
 * an input and the expected result. The fields are made either by that description, as code that
 * knows only TPole would do it, or by the helper Pole with a typed value. They are then set, read,
 * copied, compared and formatted through their public methods. Expected texts depend on the user's
 * settings, so tests that check such texts first create a TPolskiUzytkownik.
 */
#include "base/model/fields/field_kinds.h"
#include "base/model/memory.h"
#include "testing/printing.h"
#include <cmath>

template<class T> static std::unique_ptr<T> Pole(const typename T::TWartosc& wartosc) {
    auto pole = std::make_unique<T>();
    // Called on the concrete type T, so for the date kinds this is the trimming version and
    // Pole<TPoleDate>({2.75}) holds 2.
    pole->UstawWartosc(wartosc);
    return pole;
}

static TDateTime Dnia(int rok, int miesiac, int dzien, int godzina = 0, int minuta = 0, int sekunda = 0, int ms = 0) {
    return EncodeDate(rok, miesiac, dzien).OGodzinie(EncodeTime(godzina, minuta, sekunda, ms));
}

TEST(RodzajePol, CzytajaTeksty) {
    // Has to outlive the loop: the expected "1234,5" has the decimal comma of these settings.
    const TPolskiUzytkownik uzytkownik;
    // The input and the result differ on purpose in many rows: "257" in a Byte wraps to 1, "-1" in
    // a Word to 65535, "$10" is hexadecimal 16, and an amount keeps four decimals, so 0,00025
    // reads back as 0,0002. Typ is the variant type each kind must give out, which is why Cardinal
    // expects varInt64.
    const struct {
        const TKlasa& Rodzaj;
        QString Tekst, Wynik;
        TTypVar Typ;
    } przypadki[] = {
        {TPoleString::KlasaStat(), u"Łódź"_s, u"Łódź"_s, varUString},
        {TPoleRawByteString::KlasaStat(), u"Łódź ж"_s, u"Łódź ?"_s, varString},
        {TPoleBoolean::KlasaStat(), u"tak"_s, u"T"_s, varBoolean},
        {TPoleBoolean::KlasaStat(), u"2"_s, u"T"_s, varBoolean},
        {TPoleBoolean::KlasaStat(), u"N"_s, u"N"_s, varBoolean},
        {TPoleByte::KlasaStat(), u"257"_s, u"1"_s, varByte},
        {TPoleSmallint::KlasaStat(), u"-5"_s, u"-5"_s, varSmallint},
        {TPoleWord::KlasaStat(), u"-1"_s, u"65535"_s, varWord},
        {TPoleInteger::KlasaStat(), u"$10"_s, u"16"_s, varInteger},
        {TPoleCardinal::KlasaStat(), u"4294967295"_s, u"4294967295"_s, varInt64},
        {TPoleInt64::KlasaStat(), u"-9000000000"_s, u"-9000000000"_s, varInt64},
        {TPoleDouble::KlasaStat(), u"1 234.5"_s, u"1234,5"_s, varDouble},
        {TPoleCurrency::KlasaStat(), u"0,00025"_s, u"0,0002"_s, varCurrency},
        {TPoleCurrency::KlasaStat(), u"123456789012,3456"_s, u"123456789012,3456"_s, varCurrency},
        {TPoleDate::KlasaStat(), u"2023-04-05 10:11"_s, u"2023-04-05"_s, varDate},
        {TPoleTime::KlasaStat(), u"2023-04-05 10:11"_s, u"10:11:00"_s, varDate},
        {TPoleDateTime::KlasaStat(), u"2023-04-05 10:11"_s, u"2023-04-05 10:11:00"_s, varDate},
        {TPoleDateTime::KlasaStat(), u"2023-04-05"_s, u"2023-04-05"_s, varDate},
        {TPoleDateTime::KlasaStat(), u"10:11"_s, u"10:11:00"_s, varDate},
    };
    for (const auto& [rodzaj, tekst, wynik, typ] : przypadki) {
        const auto pole = rodzaj.Utworz();
        EXPECT_TRUE(pole->MaDefWartosc()) << rodzaj.Nazwa();
        pole->SetJakoString(tekst);
        EXPECT_EQ(pole->GetJakoString(), wynik) << rodzaj.Nazwa();
        EXPECT_EQ(pole->GetJakoVariant().Typ(), typ) << rodzaj.Nazwa();

        const auto kopia = rodzaj.Utworz();
        // A round trip through the variant must lose nothing, so the second field has to compare
        // equal to the first.
        kopia->SetJakoVariant(pole->GetJakoVariant());
        EXPECT_EQ(kopia->Porownaj(*pole), 0) << rodzaj.Nazwa();
        // Cleared first, because the copy already holds the right value from the variant;
        // otherwise a KopiujDane that did nothing would pass.
        kopia->ZerujDane();
        EXPECT_TRUE(kopia->MaDefWartosc()) << rodzaj.Nazwa();
        kopia->KopiujDane(*pole);
        EXPECT_EQ(kopia->GetJakoString(), wynik) << rodzaj.Nazwa();
    }
}

TEST(RodzajePol, ZlyTekstNieZmieniaWartosci) {
    const std::pair<const TKlasa&, QString> przypadki[] = {{TPoleByte::KlasaStat(), u"x"_s},
        {TPoleInteger::KlasaStat(), u"5000000000"_s}, {TPoleCardinal::KlasaStat(), u"1,5"_s},
        {TPoleDouble::KlasaStat(), u"1x"_s}, {TPoleCurrency::KlasaStat(), u"x"_s},
        {TPoleDate::KlasaStat(), u"2023-02-30"_s}};
    for (const auto& [rodzaj, tekst] : przypadki) {
        const auto pole = rodzaj.Utworz();
        // A start value other than the default shows both possible failures: a field overwritten
        // by the bad text and a field reset to zero. For TPoleDate the 1 is a day number.
        pole->SetJakoVariant(1);
        EXPECT_THROW(pole->SetJakoString(tekst), Exception) << rodzaj.Nazwa();
        EXPECT_EQ(pole->GetJakoVariant().JakoDouble(), 1) << rodzaj.Nazwa();
    }
    // TPoleCardinal has its own SetJakoString, so its message is checked word for word.
    EXPECT_EQ(TrescBledu([] { TPoleCardinal().SetJakoString(u"x"_s); }), u"błędna wartość Cardinal: x"_s);
}

TEST(RodzajePol, SzerokiTekstPodrozujeJakoNosnik) {
    const auto pole = Pole<TPoleWideString>(u"ł ж"_s);
    EXPECT_EQ(pole->GetJakoString(), PolskiAnsiNaString(u"ł ж"_s.toUtf8()));
    EXPECT_EQ(pole->GetJakoVariant().Typ(), varOleStr);
    EXPECT_EQ(pole->WartWgMaski({}), u"ł ж"_s);
    // Both forms must lead to the same text: the carrier is decoded and the plain text is taken as
    // it is.
    for (const QString& tekst : {pole->GetJakoString(), u"ł ж"_s}) {
        TPoleWideString kopia;
        kopia.SetJakoString(tekst);
        EXPECT_EQ(kopia.Wartosc(), u"ł ж"_s);
    }
    TPoleWideString zwykly;
    // Every letter here exists in Windows-1250, so the text could be taken for a carrier. Its
    // bytes A3 F3 64 9F are not valid UTF-8, however, so it has to stay unchanged.
    zwykly.SetJakoString(u"Łódź"_s);
    EXPECT_EQ(zwykly.Wartosc(), u"Łódź"_s);
}

TEST(RodzajePol, LiczbyMajaSzerokosc) {
    const auto cardinal = Pole<TPoleCardinal>(4294967295);
    // All 32 low bits are set, which reads as -1 in a signed int; JakoInt64 on the next line keeps
    // the real number.
    EXPECT_EQ(cardinal->JakoInteger(), -1);
    EXPECT_EQ(cardinal->JakoInt64(), 4294967295);
    EXPECT_EQ(Pole<TPoleInt64>(0x1'0000'0002)->JakoInteger(), 2);
    // ZeSkali takes ten-thousandths: 12500 / 10000 = 1.25.
    EXPECT_EQ(Pole<TPoleCurrency>(Currency::ZeSkali(12'500))->JakoDouble(), 1.25);
    EXPECT_EQ(Pole<TPoleDate>({2.75})->JakoDouble(), 2);
    EXPECT_EQ(Pole<TPoleTime>({2.75})->JakoDouble(), 0.75);

    // One pointer to the virtual table plus a value padded to pointer size. A new data member in
    // TPole or in the templates would break these checks and raise the memory use of every field.
    EXPECT_EQ(sizeof(TPoleByte), 2 * sizeof(void*));  // millions of them are alive
    EXPECT_EQ(sizeof(TPoleDateTime), 2 * sizeof(void*));
    EXPECT_EQ(sizeof(TPoleString), sizeof(void*) + sizeof(QString));
    EXPECT_EQ(Pole<TPoleString>(u"abc"_s)->ZajmowanaPamiec(), RozmiarBlokuPamieci(sizeof(TPoleString)) + 24);
}

TEST(RodzajePol, PorownujaSie) {
    // Packs both directions into one number: -9 is a before b (-10 + 1), 9 is a after b (10 - 1),
    // 0 is equal. An 11 means that both sides answered 1, which happens just with a NaN.
    const auto porownaj = [](const auto& a, const auto& b) { return a->Porownaj(*b) * 10 + b->Porownaj(*a); };
    EXPECT_EQ(porownaj(Pole<TPoleString>(u"łan"_s), Pole<TPoleString>(u"łAN"_s)), 0);
    // "l" and "ł" are separate letters in the Polish alphabet, with "l" first, so the second
    // letters do not matter.
    EXPECT_EQ(porownaj(Pole<TPoleString>(u"lis"_s), Pole<TPoleString>(u"łan"_s)), -9);
    EXPECT_EQ(porownaj(Pole<TPoleRawByteString>("a"), Pole<TPoleRawByteString>("A")), 0);
    EXPECT_EQ(porownaj(Pole<TPoleBoolean>(true), Pole<TPoleBoolean>(false)), 9);
    // Fails if the value is ever compared as a signed 32-bit number, where 3000000000 would be
    // negative.
    EXPECT_EQ(porownaj(Pole<TPoleCardinal>(3'000'000'000), Pole<TPoleCardinal>(1)), 9);
    EXPECT_EQ(porownaj(Pole<TPoleDouble>(NAN), Pole<TPoleDouble>(1)), 11);
    // Different classes with the same value type, so the whole values 1 and 1.5 are compared.
    EXPECT_EQ(porownaj(Pole<TPoleDate>({1}), Pole<TPoleDateTime>({1.5})), -9);
    // As numbers 10 would come after 9; the -9 shows that the two are compared as texts, where "1"
    // precedes "9".
    EXPECT_EQ(porownaj(Pole<TPoleInteger>(10), Pole<TPoleString>(u"9"_s)), -9);  // siblings use one number for both

    // Without a comparer the case of letters is ignored, as the zeros above show; this one makes
    // it count, for all three text kinds.
    TPorownywaczDanych dokladny(nullptr, nullptr, {.RozmLiter = rlRozmLiterWazny});
    EXPECT_NE(Pole<TPoleString>(u"a"_s)->Porownaj(*Pole<TPoleString>(u"A"_s), &dokladny), 0);
    EXPECT_NE(Pole<TPoleWideString>(u"a"_s)->Porownaj(*Pole<TPoleWideString>(u"A"_s), &dokladny), 0);
    EXPECT_NE(Pole<TPoleRawByteString>("a")->Porownaj(*Pole<TPoleRawByteString>("A"), &dokladny), 0);

    EXPECT_FALSE(TPoleDate().MoznaPorownywacZ(TPoleTime()));
    EXPECT_TRUE(TPoleDate().MoznaPorownywacZ(TPoleDate()));
}

TEST(RodzajePol, PorownujaSieZCecha) {
    // Named variables, because the table below keeps references to the fields and temporaries
    // would be gone before the loop.
    const auto liczba = Pole<TPoleInteger>(5);
    const auto tekst = Pole<TPoleString>(u"żaba"_s);
    const auto kwota = Pole<TPoleCurrency>(2);
    const auto prawda = Pole<TPoleBoolean>(true);
    const struct {
        TStala Cecha;
        const TPole& Pole;
        // The sign is that of the trait against the field, the reverse of Porownaj: 7 against a
        // field of 5 gives 1. Neither side is rounded to fit the other, so 5.5 against 5 is 1 and
        // 1.9999 against the amount 2 is -1.
        int Wynik = 0;
    } przypadki[] = {
        {7, *liczba, 1},
        {3, *liczba, -1},
        {5, *liczba, 0},
        {5.5, *liczba, 1},
        {u"5", *liczba, 0},
        {TVariant(5), *liczba, 0},
        {qint64(2), *kwota, 0},
        {Currency::ZeSkali(19'999), *kwota, -1},
        {true, *prawda, 0},
        {false, *prawda, -1},
        {u"żABA", *tekst, 0},
        {StringNaPolskiAnsi(u"żABA"), *tekst, 0},
        {TStala(vtWideString, u"źrebak"), *tekst, -1},
        {u"zebra", *tekst, -1},
    };
    for (const auto& [cecha, pole, wynik] : przypadki)
        EXPECT_EQ(pole.PorownajZCecha(cecha), wynik) << VarRecNaTekst(cecha).toStdString();
    EXPECT_NE(tekst->PorownajZCecha(u"żABA", rlRozmLiterWazny), 0);

    // No value counts as the empty one of the trait's kind.
    for (const TStala& pusta : {TStala(0), TStala(false), TStala(u""), TStala(0.0), TStala(Currency())})
        EXPECT_EQ(PorownajWartoscZCecha(TVariant::Null(), pusta, rlRozmLiterWazny), 0);
    EXPECT_EQ(TrescBledu([&] { liczba->PorownajZCecha(nullptr); }), u"błędny typ parametru: 5"_s);
}

TEST(RodzajePol, FormatujaWgMaski) {
    const TPolskiUzytkownik uzytkownik;
    // Passed explicitly where the settings of the program are wanted instead of the user's: the
    // same mask "0.00" gives "1,50" for the user and "1.50" with these.
    const TFormatSettings program;
    EXPECT_EQ(Pole<TPoleString>(u"X1"_s)->WartWgMaski(u"nr %s"_s), u"nr X1"_s);
    EXPECT_EQ(Pole<TPoleBoolean>(true)->WartWgMaski(u"jest;brak"_s), u"jest"_s);
    // With the leading "?" the number 1 picks the second part, whereas true in the Boolean mask
    // above picks the first.
    EXPECT_EQ(Pole<TPoleSmallint>(1)->WartWgMaski(u"?nowy;stary"_s), u"stary"_s);
    EXPECT_EQ(Pole<TPoleInt64>(1234567)->WartWgMaski(u"### ### ##0"_s), u"1 234 567"_s);
    EXPECT_EQ(Pole<TPoleDouble>(1.5)->WartWgMaski(u"0.00"_s), u"1,50"_s);
    EXPECT_EQ(Pole<TPoleDouble>(1.5)->WartWgMaski(u"0.00"_s, &program), u"1.50"_s);
    EXPECT_EQ(Pole<TPoleCurrency>(2)->WartWgMaski({}), u"2"_s);
    EXPECT_EQ(Pole<TPoleDateTime>(Dnia(2023, 4, 5, 10))->WartWgMaski(u"d.mm"_s), u"5.04"_s);
    EXPECT_EQ(Pole<TPoleDateTime>(Dnia(2023, 4, 5, 10))->WartWgMaski({}, &program), u"2023-04-05 10:00:00"_s);
}

TEST(RodzajePol, CzytajaDatyInnychSystemow) {
    // Zone marks are read over, not applied: 10:11:12.5+02:00 stays 10:11:12.5. The fraction is
    // cut to milliseconds, since rounding 23:59:59.9999999 up would carry the last day of 9999
    // into the next year. In "2023-04-05-11:00" the third hyphen begins a zone, not another part
    // of the date.
    const struct {
        const TKlasa& Rodzaj;
        QString Tekst;
        TDateTime Wynik;
    } przypadki[] = {
        {TPoleDate::KlasaStat(), u"2023-04-05T10:11:12"_s, Dnia(2023, 4, 5)},
        {TPoleDate::KlasaStat(), u"2023-04-05"_s, Dnia(2023, 4, 5)},
        {TPoleDate::KlasaStat(), u"05-OCT-2023"_s, Dnia(2023, 10, 5)},
        {TPoleDate::KlasaStat(), u"2023-04-05+02:00"_s, Dnia(2023, 4, 5)},
        {TPoleDate::KlasaStat(), u"2023-04-05-11:00"_s, Dnia(2023, 4, 5)},
        {TPoleDate::KlasaStat(), u"2023-04-05Z"_s, Dnia(2023, 4, 5)},
        {TPoleTime::KlasaStat(), u"2023-04-05T10:11:12.5+02:00"_s, EncodeTime(10, 11, 12, 500)},
        {TPoleTime::KlasaStat(), u"10:11:12Z"_s, EncodeTime(10, 11, 12)},
        {TPoleTime::KlasaStat(), u"10:11"_s, EncodeTime(10, 11, 0)},
        {TPoleDateTime::KlasaStat(), u"2023-04-05T10:11:12Z"_s, Dnia(2023, 4, 5, 10, 11, 12)},
        {TPoleDateTime::KlasaStat(), u"2023-04-05T10:11:12.250-05:00"_s, Dnia(2023, 4, 5, 10, 11, 12, 250)},
        {TPoleDateTime::KlasaStat(), u"9999-12-31T23:59:59.9999999"_s, Dnia(9999, 12, 31, 23, 59, 59, 999)},
        {TPoleDateTime::KlasaStat(), u"2023-04-05 10:11"_s, Dnia(2023, 4, 5, 10, 11)},
        {TPoleDateTime::KlasaStat(), u"2023-04-05T"_s, Dnia(2023, 4, 5)},
        {TPoleDateTime::KlasaStat(), u"2023-04-05+02:00"_s, Dnia(2023, 4, 5)},
        {TPoleDateTime::KlasaStat(), u"05-OCT-2023"_s, Dnia(2023, 10, 5)},
    };
    for (const auto& [rodzaj, tekst, wynik] : przypadki) {
        // Utworz gives the general field type, but WczytajZTekstu is declared first in
        // TPoleDateTimeBazowe, so the table may hold only kinds that descend from it.
        const auto pole = Przejmij<TPoleDateTimeBazowe>(rodzaj.Utworz());
        pole->WczytajZTekstu(tekst);
        // The values are doubles counted in days, so exact equality is not asked for. The
        // tolerance is still fine enough: one millisecond is about 1.16e-8 of a day, over ten
        // times more.
        EXPECT_NEAR(pole->Wartosc().Dni, wynik.Dni, 1e-9) << rodzaj.Nazwa() << ' ' << tekst;
    }
    // A minute of 61 is an error and is not carried over into 11:01.
    EXPECT_THROW(TPoleDateTime().WczytajZTekstu(u"2023-04-05T10:61:00"_s), EConvertError);
}
