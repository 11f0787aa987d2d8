#include "db/driver/sqlite/values/storage.h"
#include "testing/db/driver_calls.h"
#include <gtest/gtest.h>
#include <random>

TEST(ZapisWartosci, KwotaWracaDokladnieAlboJestOdrzucona) {
    std::mt19937_64 los(1);
    int odrzuconych = 0;
    for (int nr = 0; nr < 20'000; ++nr) {
        const Currency kwota = Currency::ZeSkali(qint64(los()) >> (nr % 40));
        if (NumerBledu([&] { ASSERT_EQ(KwotaZZapisu(KwotaDoZapisu(kwota)).Skala, kwota.Skala); }) == -1) continue;
        ++odrzuconych;
        ASSERT_GT(std::abs(kwota.JakoDouble()), 549'755'813'888.0);
    }
    EXPECT_GT(odrzuconych, 0);
}

TEST(ZapisWartosci, DatyLezaNaProstejIWracajaCoDoBitu) {
    double poprzednia = -1e9;
    for (const TDateTime dzien : {EncodeDate(1, 1, 1), EncodeDate(1899, 12, 29), EncodeDate(1899, 12, 30),
             EncodeDate(2024, 2, 29), EncodeDate(9999, 12, 31)})
        for (const TDateTime pora :
            {TDateTime(), EncodeTime(0, 0, 0, 1), EncodeTime(6, 7, 8, 9), EncodeTime(23, 59, 59, 999)}) {
            const double zapisana = DataDoZapisu(dzien.OGodzinie(pora));
            EXPECT_LT(std::exchange(poprzednia, zapisana), zapisana);
            EXPECT_EQ(DataZZapisu(zapisana).Dni, dzien.OGodzinie(pora).Dni);
            EXPECT_EQ(WyrownajDate(zapisana, ftDate), dzien.Dni);
            EXPECT_EQ(WyrownajDate(zapisana, ftTime), pora.Dni);
        }
    for (const double obca : {3e6, 2'958'466 - 1e-9, -7e5, std::nan("")})
        EXPECT_EQ(NumerBledu([&] { DataDoZapisu({obca}); }), 242);
}

TEST(ZapisWartosci, ZnakNaPoczatkuTekstuNieGinie) {
    const QString tekst = u"\uFEFF\uFEFFżółw"_s;
    EXPECT_EQ(TekstZZapisu(tekst.toUtf8()), tekst);
}
