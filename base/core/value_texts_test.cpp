#include "base/core/value_texts.h"
#include "testing/printing.h"

TEST(TekstyWartosci, LiczbyZRoznymiSeparatorami) {
    const std::pair<QStringView, std::optional<double>> przypadki[] = {{u"12,5", 12.5}, {u"12.5", 12.5},
        {u" 1 234,56 ", 1234.56}, {u"1.234,56", 1234.56}, {u"1,234.56", 1234.56}, {u"1,234,567.8", 1234567.8},
        {u"2 500", 2500}, {u"-1 000", -1000}, {u"1e3", 1000}, {u"1,234,567", {}}, {u"1.234.567", {}}, {u"1,2.3,4", {}},
        {u"", {}}, {u" ", {}}, {u"12 zł", {}}};
    for (const auto& [tekst, liczba] : przypadki) {
        EXPECT_EQ(ProbujTekstNaDouble(tekst), liczba) << tekst;
        EXPECT_EQ(ProbujTekstNaCurrency(tekst), liczba ? std::optional(Currency::ZDouble(*liczba)) : std::nullopt);
    }
    const std::tuple<std::function<void()>, QStringView> bledy[] = {
        {[] { TekstNaFloat(u"x"); }, u"'x' nie jest poprawną liczbą zmiennoprzecinkową"},
        {[] { TekstNaCurrency(u"x"); }, u"'x' nie jest poprawną liczbą Currency"},
        {[] { TekstNaDate(u"x"); }, u"'x' nie jest poprawną datą"},
        {[] { TekstNaBoolean(u"x"); }, u"'x' is not a valid integer value"},
    };
    for (const auto& [proba, tresc] : bledy) {
        EXPECT_EQ(TrescBledu(proba), tresc);
        EXPECT_THROW(proba(), EConvertError);
    }
}

TEST(TekstyWartosci, DatyWRoznychPostaciach) {
    const TDateTime data = EncodeDate(2024, 1, 5);
    const TFormatSettings podane;
    struct {
        QStringView Tekst;
        bool BezUstawien = false, ZUstawieniami = false;
    } const przypadki[] = {{u"2024-01-05", true, true}, {u"2024.01.05", true, true}, {u"2024/1/5", true, true},
        {u"20240105", true, false}, {u"05/01/2024", true, false}, {u"05-01-2024", true, false},
        {u"05-JAN-2024", true, true}, {u"05.jan.0024 10:00", true, true}, {u"05-JAN-24", false, false},
        {u"05-JAN-20x4", false, false}, {u"05-ANF-2024", false, false}, {u"xx-JAN-2024", false, false},
        {u"2024-13-05", false, false}, {u"05-01/2024x", false, false}, {u"", false, false}};
    for (const auto& [tekst, bezUstawien, zUstawieniami] : przypadki) {
        EXPECT_EQ(ProbujTekstNaDate(tekst), bezUstawien ? std::optional(data) : std::nullopt) << tekst;
        EXPECT_EQ(ProbujTekstNaDate(tekst, &podane), zUstawieniami ? std::optional(data) : std::nullopt) << tekst;
    }
}

TEST(TekstyWartosci, NajwiekszaLiczbaDaSieOdczytac) {
    constexpr double najwieksza = std::numeric_limits<double>::max();
    EXPECT_NEAR(TekstNaFloat(FloatNaTekst(-najwieksza)) / najwieksza, -1, 1e-14);
    EXPECT_NEAR(TekstNaFloat(TVariant(najwieksza).JakoTekst()) / najwieksza, 1, 1e-14);
}

TEST(TekstyWartosci, SlowaLogiczne) {
    const std::pair<QStringView, std::optional<bool>> przypadki[] = {{u"", false}, {u"T", true}, {u"N", false},
        {u"1", true}, {u"0", false}, {u"TAK", true}, {u"Yes", true}, {u"true", true}, {u"Y", true}, {u"nie", false},
        {u"No", false}, {u"FALSE", false}, {u"n", {}}, {u"t", {}}, {u"y", {}}, {u"2", {}}, {u" tak", {}}};
    for (const auto& [tekst, wartosc] : przypadki)
        EXPECT_EQ(ProbujTekstNaBoolean(tekst), wartosc) << tekst;
    EXPECT_TRUE(TekstNaBoolean(u"2"));
    EXPECT_FALSE(TekstNaBoolean(u"00"));
}

TEST(TekstyWartosci, WgFormatu) {
    const TFormatSettings& ustawienia = UstawieniaProgramu();
    const std::pair<int, QStringView> lista[] = {
        {0, u"zero"}, {1, u"jeden"}, {2, u""}, {-1, u""}, {2'000'000'000, u""}};
    for (const auto& [liczba, tekst] : lista)
        EXPECT_EQ(IntegerWgFormatu(liczba, u"?zero;jeden", ustawienia), tekst);
    EXPECT_EQ(IntegerWgFormatu(5, u"000", ustawienia), u"005"_s);
    EXPECT_EQ(CardinalWgFormatu(4294967295, u"", ustawienia), u"4294967295"_s);
    EXPECT_EQ(DoubleWgFormatu(0.5, u"", ustawienia), u"0.5"_s);

    const std::tuple<QStringView, QStringView, QStringView> logiczne[] = {
        {u"", u"T", u"N"}, {u"tak;nie;x", u"tak", u"nie"}, {u"tak;nie", u"tak", u"nie"}, {u"ok", u"ok", u""}};
    for (const auto& [maska, tak, nie] : logiczne) {
        EXPECT_EQ(BooleanWgFormatu(maska, true), tak);
        EXPECT_EQ(BooleanWgFormatu(maska, false), nie);
    }
}

TEST(TekstyWartosci, VariantWgMaski) {
    const std::tuple<QStringView, TVariant, QStringView> przypadki[] = {{u"?zero;jeden", 1, u"jeden"},
        {u"000", short(7), u"007"}, {u"", qint64(1) << 62, u"4611686018427387904"},
        {u"# ##0", Currency(1234), u"1 234"}, {u"dd/mm", EncodeDate(2024, 3, 7), u"07-03"},
        {u"jest;brak", false, u"brak"}, {u"000", u"x", u"x"}, {u"000", TVariant::Null(), u""}};
    for (const auto& [maska, wartosc, tekst] : przypadki)
        EXPECT_EQ(FormatujVariant(maska, wartosc), tekst) << maska;
}

TEST(TekstyWartosci, VariantWracaZTekstu) {
    const TVariant wartosci[] = {short(-5), 70000, 0.5F, 0.1, Currency::ZeSkali(1234567890123456),
        EncodeDate(2024, 3, 7).OGodzinie(EncodeTime(8, 9, 10)), TVariant::Szeroki(u"ś"_s), true, qint8(-1), quint8(200),
        quint16(60000), 4294967295U, qint64(-1) << 40, ~quint64(0), QByteArray("\x9C"), u"ś"_s};
    for (const TVariant& wartosc : wartosci) {
        const auto odczytana = TekstNaVariant(VariantNaTekst(wartosc), wartosc.Typ());
        ASSERT_TRUE(odczytana) << wartosc.Typ();
        EXPECT_EQ(odczytana->Typ(), wartosc.Typ());
        EXPECT_EQ(VariantNaTekst(*odczytana), VariantNaTekst(wartosc));
    }
    EXPECT_FALSE(TekstNaVariant(u"x", varUnknown));
    EXPECT_EQ(TekstNaVariant(u"300", varByte)->JakoInteger(), 44);
    EXPECT_THROW(TekstNaVariant(u"x", varInteger), EConvertError);
}
