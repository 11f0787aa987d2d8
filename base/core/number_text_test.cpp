#include "base/core/number_text.h"
#include "testing/printing.h"
#include <cmath>
#include <limits>

static TFormatSettings ZPrzecinkiem() {
    TFormatSettings ustawienia;
    ustawienia.DecimalSeparator = u',';
    return ustawienia;
}

TEST(Liczby, TekstCalkowitej) {
    struct {
        QStringView Tekst;
        std::optional<int> Int;
        std::optional<qint64> Int64;
        std::optional<quint64> UInt64;
    } const przypadki[] = {
        {u" +12", 12, 12, 12},
        {u"2147483647", 2147483647, 2147483647, 2147483647},
        {u"-2147483648", -2147483647 - 1, -2147483648LL, {}},
        {u"2147483648", {}, 2147483648, 2147483648},
        {u"9223372036854775808", {}, {}, 9223372036854775808u},
        {u"-9223372036854775808", {}, std::numeric_limits<qint64>::min(), {}},
        {u"18446744073709551616", {}, {}, {}},
        {u"$FF", 255, 255, 255},
        {u"-0x10", -16, -16, {}},
        {u"xffffffff", -1, 0xFFFFFFFF, 0xFFFFFFFF},
        {u"$100000000", {}, 0x100000000, 0x100000000},
        {u"-0", 0, 0, 0},
    };
    for (const auto& [tekst, jakoInt, jakoInt64, jakoUInt64] : przypadki) {
        EXPECT_EQ(TryStrToInt(tekst), jakoInt) << tekst;
        EXPECT_EQ(TryStrToInt64(tekst), jakoInt64) << tekst;
        EXPECT_EQ(TryStrToUInt64(tekst), jakoUInt64) << tekst;
    }
    for (const QStringView tekst : {u"", u" ", u"-", u"$", u"12 ", u"1.0", u"1a", u"--1", u"+-1", u"٣", u"1\u0131"})
        EXPECT_FALSE(TryStrToInt(tekst)) << tekst;
    EXPECT_EQ(TrescBledu([] { StrToInt(u"x%1"); }), u"'x%1' is not a valid integer value"_s);
}

TEST(Liczby, TekstUlamka) {
    const std::pair<QStringView, std::optional<double>> przypadki[] = {{u" -1,5 ", -1.5}, {u"+,5", 0.5}, {u"1E3", 1000},
        {u"1e-2", 0.01}, {u"1.5", {}}, {u"1 000", {}}, {u"", {}}, {u",", {}}, {u"+-1", {}}, {u"1-", {}}, {u"inf", {}},
        {u"nan", {}}, {u"0x10", {}}, {u"1e999", {}}, {u"1,2,3", {}}};
    for (const auto& [tekst, liczba] : przypadki)
        EXPECT_EQ(TryStrToFloat(tekst, ZPrzecinkiem()), liczba) << tekst;
}

TEST(Liczby, KwotaMaWszystkieCyfry) {
    const std::pair<QStringView, std::optional<qint64>> przypadki[] = {{u"123456789012.3456", 1234567890123456},
        {u"922337203685477.5807", 9223372036854775807}, {u"922337203685477.5808", {}}, {u"99999999999999999999", {}},
        {u"-922337203685477.5808", std::numeric_limits<qint64>::min()}, {u"-922337203685477.5809", {}},
        {u"-0.35", -3500}, {u"1.00005", 10000}, {u"1.00015", 10002}, {u"1.0000500001", 10001}, {u"1.00004999", 10000},
        {u"-1.00015", -10002}, {u"1.5e2", 1500000}, {u"1e300", {}}, {u".5", 5000}, {u"1-5", {}}};
    for (const auto& [tekst, skala] : przypadki) {
        const auto kwota = TryStrToCurr(tekst, UstawieniaProgramu());
        EXPECT_EQ(kwota ? std::optional(kwota->Skala) : std::nullopt, skala) << tekst;
    }
    const Currency duza = Currency::ZeSkali(1234567890123456);
    EXPECT_EQ(CurrToStr(duza, ZPrzecinkiem()), u"123456789012,3456"_s);
    EXPECT_EQ(FormatFloat(u"0.00##", duza, UstawieniaProgramu()), u"123456789012.3456"_s);
    EXPECT_EQ(CurrToStr(-Currency(3), UstawieniaProgramu()), u"-3"_s);
    EXPECT_EQ(Currency::ZDouble(0.03125).Skala, 312);
    EXPECT_EQ(Currency::ZDouble(-0.09375).Skala, -938);
    EXPECT_THROW(Currency::ZDouble(1e15), EConvertError);
    EXPECT_THROW(Currency::ZDouble(std::nan("")), EConvertError);

    // What does not fit is no other amount.
    const Currency najwieksza = Currency::ZeSkali(std::numeric_limits<qint64>::max());
    const Currency najmniejsza = Currency::ZeSkali(std::numeric_limits<qint64>::min());
    for (const std::function<Currency()>& dzialanie : {std::function<Currency()>([=] { return najwieksza + 1; }),
             {[=] { return najmniejsza - 1; }}, {[=] { return -najmniejsza; }}, {[=] { return najwieksza * 2; }},
             {[=] { return Currency(922'337'203'685'478); }}, {[=] { return Currency(quint64(1) << 63); }}})
        EXPECT_THROW(dzialanie(), EConvertError);
    EXPECT_EQ((najmniejsza + najwieksza).Skala, -1);
}

TEST(Liczby, PostacOgolna) {
    const std::pair<double, QStringView> przypadki[] = {{0, u"0"}, {-0.0, u"0"}, {0.1 + 0.2, u"0.3"},
        {-1234.5, u"-1234.5"}, {100, u"100"}, {1.0 / 3, u"0.333333333333333"}, {2.0 / 3 * 1e12, u"666666666666.667"},
        {0.0001, u"0.0001"}, {0.00001, u"1E-5"}, {0.000012345, u"1.2345E-5"}, {999999999999999, u"999999999999999"},
        {1e15, u"1E15"}, {-1.5e300, u"-1.5E300"}, {9999999999999999, u"1E16"}, {1e-320, u"9.99988867182683E-321"},
        {NAN, u"NAN"}, {-INFINITY, u"-INF"}};
    for (const auto& [liczba, tekst] : przypadki)
        EXPECT_EQ(FloatToStr(liczba, UstawieniaProgramu()), tekst);
}

TEST(Liczby, Maski) {
    struct {
        QStringView Maska;
        double Liczba = 0;
        QStringView Tekst;
    } const przypadki[] = {
        {u"", 1.5, u"1,5"},
        {u"0.00", 2.675, u"2,68"},  // as typed, though the double lies a little lower
        {u"0.00", -0.001, u"0,00"},
        {u"0.0", 99.96, u"100,0"},
        {u"0", 0.5, u"1"},
        {u"0.#", 5, u"5"},
        {u"#.##", 0, u""},
        {u"#.##", 0.25, u",25"},
        {u"000", 7, u"007"},
        {u"0.00##", 1.23456, u"1,2346"},
        {u"#,##0.00", 1234567.891, u"1 234 567,89"},
        {u",0", 999, u"999"},
        {u"### ### ### ##0", 1234567, u" 1 234 567"},
        {u"# ### ### ##0.0##", -1234.5, u"  -1 234,5"},
        {u"##0' '###' szt.'", 1234567, u"1234 567 szt."},
        {u"0.0\" %;\"", 12, u"12,0 %;"},
        {u"0.00;(0.00);brak", -3, u"(3,00)"},
        {u"0.00;(0.00);brak", 0, u"brak"},
        {u"0.00;(0.00);brak", -0.004, u"brak"},
        {u"0;;'-'", -3, u"-3"},
        {u";-0", 1.5, u"1,5"},
        {u"0.00E+00", 12345, u"1,23E+04"},
        {u"0.###E-0", 0.00012, u"1,2E-4"},
        {u"##0.0E+0", 9999.6, u"100,0E+2"},
        {u"kod", 3, u"kod"},
        {u"0.00", NAN, u"NAN"},
    };
    for (const auto& [maska, liczba, tekst] : przypadki)
        EXPECT_EQ(FormatFloat(maska, liczba, ZPrzecinkiem()), tekst) << maska;
    EXPECT_EQ(FormatFloat(u"0", std::numeric_limits<qint64>::min(), ZPrzecinkiem()), u"-9223372036854775808"_s);
}

TEST(Kwoty, WykladnikNieZmieniaZaokraglenia) {
    const std::pair<QStringView, std::optional<qint64>> przypadki[] = {{u"15e-5", 2}, {u"0.00015", 2}, {u"25e-5", 2},
        {u"-1.5E+2", -1'500'000}, {u"9e-6", 0}, {u"0e999", 0}, {u".5e1", 50'000},
        {u"9223372036854775807e-4", std::numeric_limits<qint64>::max()}, {u"1e15", std::nullopt}};
    for (const auto& [tekst, skala] : przypadki) {
        const auto kwota = TryStrToCurr(tekst, UstawieniaProgramu());
        EXPECT_EQ(kwota ? std::optional(kwota->Skala) : std::nullopt, skala) << tekst;
    }
}
