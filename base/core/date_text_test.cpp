#include "base/core/date_text.h"
#include "testing/printing.h"
#include <cmath>

TEST(Daty, KazdyDzienWraca) {
    double dzien = EncodeDate(1, 1, 1).Dni;
    for (int rok = 1; rok <= 9999; ++rok) {
        for (int miesiac = 1; miesiac <= 12; ++miesiac) {
            for (int dzienMiesiaca = 1; dzienMiesiaca <= DaysInAMonth(rok, miesiac); ++dzienMiesiaca, ++dzien) {
                const TCzesciDaty czesci{rok, miesiac, dzienMiesiaca};
                if (EncodeDate(rok, miesiac, dzienMiesiaca).Dni != dzien || DecodeDate({dzien}) != czesci)
                    FAIL() << rok << '-' << miesiac << '-' << dzienMiesiaca;
            }
        }
    }
    EXPECT_EQ(EncodeDate(2024, 2, 29).Dni, 45351);
    EXPECT_EQ(DayOfWeek(EncodeDate(2024, 3, 31)), 1);
    EXPECT_EQ(DayOfWeek(EncodeDate(1899, 12, 23)), 7);
    EXPECT_THROW(EncodeDate(2023, 2, 29), EConvertError);
    EXPECT_THROW(EncodeTime(24, 0, 0), EConvertError);
    EXPECT_EQ(DecodeDate({1e300}), (TCzesciDaty{0, 0, 0}));
    EXPECT_EQ(DecodeDate({std::nan("")}), (TCzesciDaty{0, 0, 0}));
}

TEST(Daty, CzasZaokraglonyDoMilisekundy) {
    const TDateTime data = EncodeDate(2024, 3, 7);
    for (int ms = 0; ms < 86'400'000; ms += 9'973) {
        const TCzesciCzasu czas{ms / 3'600'000, ms / 60'000 % 60, ms / 1000 % 60, ms % 1000};
        const TDateTime chwila = data.OGodzinie(EncodeTime(czas.Godzina, czas.Minuta, czas.Sekunda, czas.Milisekunda));
        ASSERT_EQ(DecodeTime(chwila), czas);
    }
    const TDateTime tuzPrzed{std::nextafter(data.Dni, 0)};
    EXPECT_EQ(DecodeDate(tuzPrzed), (TCzesciDaty{2024, 3, 7}));
    EXPECT_EQ(DecodeTime(tuzPrzed), (TCzesciCzasu{0, 0, 0, 0}));
    EXPECT_EQ(DecodeDate(IncMonth(tuzPrzed)), (TCzesciDaty{2024, 4, 7}));

    const TDateTime przedPoczatkiem = EncodeDate(1899, 12, 29).OGodzinie(EncodeTime(6, 0, 0));
    EXPECT_EQ(przedPoczatkiem.Dni, -1.25);
    EXPECT_EQ(DateTimeToStr(przedPoczatkiem, UstawieniaProgramu()), u"1899-12-29 06:00:00"_s);
}

TEST(Daty, MiesiacDalejZostajeWMiesiacu) {
    struct {
        TCzesciDaty Z;
        int Ile;
        TCzesciDaty Na;
    } const przypadki[] = {{{2024, 1, 31}, 1, {2024, 2, 29}}, {{2023, 1, 31}, 1, {2023, 2, 28}},
        {{2024, 3, 31}, -1, {2024, 2, 29}}, {{2024, 11, 30}, 3, {2025, 2, 28}}, {{2024, 1, 15}, -13, {2022, 12, 15}}};
    for (const auto& [z, ile, na] : przypadki)
        EXPECT_EQ(DecodeDate(IncMonth(EncodeDate(z.Rok, z.Miesiac, z.Dzien), ile)), na);
}

TEST(Daty, Maski) {
    TFormatSettings ustawienia;
    ustawienia.TimePMString = u"po południu"_s;
    const TDateTime data = EncodeDate(2024, 3, 7).OGodzinie(EncodeTime(15, 4, 9, 56));
    const std::pair<QStringView, QStringView> przypadki[] = {{u"yyyy-mm-dd hh:nn:ss", u"2024-03-07 15:04:09"},
        {u"YYYY-MM-DD HH:MM:SS", u"2024-03-07 15:04:09"}, {u"yymmddhhnn", u"2403071504"},
        {u"d MMMM yyyy", u"7 marzec 2024"}, {u"ddd, dddd, mmm", u"Czw, czwartek, mar"},
        {u"d/m/y h:n:s.zzz", u"7-3-24 15:4:9.056"}, {u"h:mm AM/PM", u"3:04 PM"}, {u"h a/p ampm", u"3 p po południu"},
        {u"'rok 'yyyy\" r.\"", u"rok 2024 r."}, {u"ddddd t", u"2024-03-07 15:04"},
        {u"dddddd tt", u"7 marzec 2024 15:04:09"}, {u"c", u"2024-03-07 15:04:09"}, {u"", u"2024-03-07 15:04:09"},
        {u"yyyy 'bez końca", u"2024 bez końca"}};
    for (const auto& [maska, tekst] : przypadki)
        EXPECT_EQ(FormatDateTime(maska, data, ustawienia), tekst);
    EXPECT_EQ(DateTimeToStr(data.Data(), ustawienia), u"2024-03-07"_s);
    EXPECT_EQ(FormatDateTime(u"mmmm", {1e300}, ustawienia), QString());
    ustawienia.ShortDateFormat = u"c"_s;
    EXPECT_EQ(FormatDateTime(u"c", data.Data(), ustawienia), QString());  // and no endless way round
}

TEST(Daty, OdczytWKolejnosciUstawien) {
    TFormatSettings polskie;
    polskie.ShortDateFormat = u"dd.MM.yyyy"_s;
    polskie.DateSeparator = u'.';
    TFormatSettings amerykanskie;
    amerykanskie.ShortDateFormat = u"M/d/yyyy"_s;
    amerykanskie.DateSeparator = u'/';
    const TDateTime data = EncodeDate(2024, 3, 7);
    EXPECT_EQ(TryStrToDate(u" 2024-3-07 ", UstawieniaProgramu()), data);
    EXPECT_EQ(TryStrToDate(u"7.03.2024", polskie), data);
    EXPECT_EQ(TryStrToDate(u"3/7/24", amerykanskie), data);
    EXPECT_EQ(DecodeDate(StrToDate(u"7.03", polskie)).Miesiac, 3);
    EXPECT_EQ(DecodeDate(StrToDate(u"99-03-07", UstawieniaProgramu())).Rok, 1999);
    for (const QStringView tekst : {u"", u"2024-02-30", u"2024-03-07x", u"2024.03.07", u"2024-", u"2024-03-", u"-3-7",
             u"99999999999-03-07", u"2024-03-07 10:00"})
        EXPECT_FALSE(TryStrToDate(tekst, UstawieniaProgramu())) << tekst;
}

TEST(Daty, OdczytCzasu) {
    const std::pair<QStringView, std::optional<TCzesciCzasu>> przypadki[] = {{u"10:11:12", {{10, 11, 12, 0}}},
        {u"10:11:12.5", {{10, 11, 12, 500}}}, {u"10:11:12.0567", {{10, 11, 12, 56}}}, {u"7", {{7, 0, 0, 0}}},
        {u"12:30 am", {{0, 30, 0, 0}}}, {u"1:05 PM", {{13, 5, 0, 0}}}, {u"24:00", {}}, {u"13:00 pm", {}}, {u"10:", {}},
        {u"10:11:12:", {}}, {u"10:60", {}}, {u"", {}}};
    for (const auto& [tekst, czesci] : przypadki) {
        const auto czas = TryStrToTime(tekst, UstawieniaProgramu());
        EXPECT_EQ(czas ? std::optional(DecodeTime(*czas)) : std::nullopt, czesci) << tekst;
    }
    const TDateTime chwila = EncodeDate(2024, 3, 7).OGodzinie(EncodeTime(10, 11, 12));
    EXPECT_EQ(TryStrToDateTime(u"2024-03-07 10:11:12", UstawieniaProgramu()), chwila);
    EXPECT_EQ(
        TryStrToDateTime(u"10:11:12", UstawieniaProgramu()), chwila.Czas().Data().OGodzinie(EncodeTime(10, 11, 12)));
    EXPECT_FALSE(TryStrToDateTime(u"2024-03-07 10:11:12 x", UstawieniaProgramu()));
    EXPECT_THROW(StrToDateTime(u"wczoraj", UstawieniaProgramu()), EConvertError);
}
