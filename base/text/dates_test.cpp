#include "base/core/date_text.h"
#include "base/text/dates.h"
#include "testing/printing.h"

static QString Tekst(TDateTime chwila) { return FormatDateTime(u"yyyy-mm-dd hh:nn:ss", chwila, UstawieniaProgramu()); }

static TDateTime Chwila(int rok, int miesiac, int dzien, int godzina = 0, int minuta = 0) {
    return {EncodeDate(rok, miesiac, dzien).Dni + EncodeTime(godzina, minuta, 0).Dni};
}

TEST(Daty, CzescDniaIDaty) {
    EXPECT_TRUE(CzyJestData({45000}));
    EXPECT_FALSE(CzyJestCzas({45000}));
    EXPECT_FALSE(CzyJestData({0.25}));
    EXPECT_TRUE(CzyJestCzas({0.25}));
}

TEST(Daty, DniWgReguly) {
    EXPECT_EQ(DzienWgReguly(2024, 3, 5, 1), EncodeDate(2024, 3, 31));
    EXPECT_EQ(DzienWgReguly(2024, 10, 5, 1), EncodeDate(2024, 10, 27));
    EXPECT_EQ(DzienWgReguly(2024, 3, 2, 1), EncodeDate(2024, 3, 10));
    EXPECT_EQ(DzienWgReguly(2024, 11, 1, 6), EncodeDate(2024, 11, 1));
    EXPECT_EQ(DzienWgReguly(2024, 3, 6, 1), TDateTime{});

    EXPECT_EQ(DataPrzejscia({.Miesiac = 3, .Dzien = 5, .Godzina = 2}, 2024), Chwila(2024, 3, 31, 2));
    EXPECT_EQ(DataPrzejscia({.Rok = 2024, .Miesiac = 4, .Dzien = 7, .Godzina = 3}, 2024), Chwila(2024, 4, 7, 3));
    EXPECT_EQ(DataPrzejscia({.Rok = 2024, .Miesiac = 4, .Dzien = 7}, 2025), TDateTime{});
    EXPECT_EQ(DataPrzejscia({}, 2024), TDateTime{});
}

TEST(Daty, CzasLokalnyMaZawszeSwojePrzesuniecie) {
    const struct {
        const char* Strefa;
        TDateTime Lokalny;
        QStringView UTC;
    } przypadki[] = {
        {"Europe/Warsaw", Chwila(2024, 1, 15, 12), u"2024-01-15 11:00:00"},
        {"Europe/Warsaw", Chwila(2024, 7, 15, 1, 30), u"2024-07-14 23:30:00"},
        {"Europe/Warsaw", Chwila(2024, 3, 31, 3), u"2024-03-31 01:00:00"},
        {"Europe/Warsaw", Chwila(2024, 10, 27, 2, 30), u"2024-10-27 00:30:00"},  // shown twice
        {"Europe/Warsaw", Chwila(2024, 10, 27, 3, 30), u"2024-10-27 02:30:00"},
        {"Australia/Sydney", Chwila(2024, 1, 15, 12), u"2024-01-15 01:00:00"},  // summer at both ends of the year
        {"Australia/Sydney", Chwila(2024, 7, 15, 12), u"2024-07-15 02:00:00"},
        {"Asia/Tokyo", Chwila(2024, 7, 15, 12), u"2024-07-15 03:00:00"},  // no summer time
    };
    for (const auto& [strefa, lokalny, utc] : przypadki)
        EXPECT_EQ(Tekst(CzasLokalnyNaUTC(lokalny, QTimeZone(strefa))), utc) << strefa;
}

TEST(Daty, CzasTrwaniaSlowami) {
    constexpr double Godzina = 1 / 24.0;
    constexpr double Sekunda = Godzina / 3600;
    const QString polSekundy = u"0"_s + UstawieniaUzytkownika().DecimalSeparator + u"5 sek."_s;
    const struct {
        double Dni;
        TPrzypadekRzeczownika Przypadek;
        QStringView Opis;
    } przypadki[] = {
        {2.5, pMianownik, u"2 dni 12 godzin"},
        {1 + Godzina, pMianownik, u"1 dzień 1 godzina"},
        {7, pMianownik, u"tydzień"},
        {7 + 2 * Godzina, pMianownik, u"tydzień 2 godziny"},
        {14, pMianownik, u"2 tygodnie"},
        {15.5, pMianownik, u"2 tygodnie"},
        {31, pMianownik, u"miesiąc"},
        {61, pMianownik, u"2 miesiące "},
        {160.5, pMianownik, u"5 miesięcy "},
        {370, pMianownik, u"1 rok"},
        {400.5, pMianownik, u"1 rok i miesiąc"},
        {5 * 365 + 60, pNarzednik, u"5 latami i 2 miesiące "},
        {2.5 * Godzina, pMianownik, u"2 godz. 30 min."},
        {5 * Godzina, pBiernik, u"5 godzin"},
        {2 * Godzina, pBiernik, u"2 godziny"},
        {Godzina, pBiernik, u"1 godzinę"},
        {5 * Godzina, pCelownik, u"5 godzinom"},
        {62 * Sekunda, pBiernik, u"1 minutę 2 sek."},
        {Godzina + Sekunda, pMianownik, u"1 godzina"},
        {0.5 * Sekunda, pMianownik, polSekundy},
        {0.05 * Sekunda, pMianownik, u"50 msek."},
        {0, pMianownik, u""},
        {-1, pMianownik, u"???"},
        {0.99999999999, pMianownik, u"1 dzień"},
    };
    for (const auto& [dni, przypadek, opis] : przypadki)
        EXPECT_EQ(OpisCzasuTrwania(przypadek, dni), opis) << dni;
    EXPECT_EQ(FormatujCzasMs(90'000, pBiernik), u"1 minutę 30 sek.");
}

TEST(Daty, RozpoznajeCoLudziePisza) {
    const struct {
        QStringView Tekst, Data;
        bool TylkoMiesiac = false;
    } przypadki[] = {
        {u"2024-05-17", u"2024-05-17"},
        {u"17.05.2024", u"2024-05-17"},
        {u"2024/05/17", u"2024-05-17"},
        {u"05.2024", u"2024-05-01", true},
        {u"2024.5", u"2024-05-01", true},
        {u"24.05", u"2024-05-01", true},
        {u"99.5", u"1999-05-01", true},
    };
    for (const auto& [tekst, data, tylkoMiesiac] : przypadki) {
        const std::optional<TRozpoznanaData> wynik = RozpoznajDate(tekst, UstawieniaProgramu());
        ASSERT_TRUE(wynik) << tekst.toString().toStdString();
        EXPECT_EQ(Tekst(wynik->Data).left(10), data);
        EXPECT_EQ(wynik->TylkoMiesiac, tylkoMiesiac) << tekst.toString().toStdString();
    }
    for (const QStringView zly : {u"", u"01.01.1800", u"1800-01-01", u"30.02.2024", u"13.2024", u"1.05", u"20240517",
             u"maj 2024", u"17.05.2024 r."})
        EXPECT_FALSE(RozpoznajDate(zly, UstawieniaProgramu())) << zly.toString().toStdString();
}

TEST(Daty, OkresPrzesuwaSieOSwojaDlugosc) {
    const struct {
        TDateTime Od, Do;
        bool WPrzod;
        TDateTime NowyOd, NowyDo;
    } przypadki[] = {
        {Chwila(2024, 2, 1), Chwila(2024, 2, 29), true, Chwila(2024, 3, 1), Chwila(2024, 3, 31)},
        {Chwila(2024, 3, 1), Chwila(2024, 3, 31), false, Chwila(2024, 2, 1), Chwila(2024, 2, 29)},
        {Chwila(2024, 5, 10), Chwila(2024, 5, 19), true, Chwila(2024, 5, 20), Chwila(2024, 5, 29)},
        {Chwila(2024, 5, 10), Chwila(2024, 5, 19), false, Chwila(2024, 4, 30), Chwila(2024, 5, 9)},
    };
    for (auto [dataOd, dataDo, wPrzod, nowyOd, nowyDo] : przypadki) {
        PrzesunOkres(dataOd, dataDo, wPrzod);
        EXPECT_EQ(Tekst(dataOd), Tekst(nowyOd));
        EXPECT_EQ(Tekst(dataDo), Tekst(nowyDo));
    }
    EXPECT_EQ(DwieCyfryRoku(2024), u"24");
}
