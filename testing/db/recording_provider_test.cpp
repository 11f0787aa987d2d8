/*
 * Tests the recording provider itself: the exact lines, the choice of answers and the lasting
 * effects of scripted errors. The fixture opens session 0 before each test, so the record begins
 * with its connect line.
 */
#include "db/driver/error_numbers.h"
#include "db/driver/server_texts.h"
#include "testing/db/driver_calls.h"
#include "testing/db/recording_provider.h"
#include "testing/printing.h"

namespace {

class DostawcaNagrywajacy : public testing::Test {
protected:
    TDostawcaNagrywajacy Dostawca;
    std::unique_ptr<TSesjaSterownika> Sesja = Dostawca.Polacz({u"serwer"_s, 0, u"baza"_s, u"ala"_s, u"tajne"_s, {}});
};

TEST_F(DostawcaNagrywajacy, ZapisujeKrokiKazdejSesjiBezHasla) {
    const TPolskiUzytkownik uzytkownik;
    Sesja->StartTransaction(QVTILSnapshot);
    // The returned session is dropped at once, so its connect and disconnect stand side by side in
    // the record.
    Dostawca.Polacz({u"inny"_s, 0, u"b"_s, {}, {}, {}});
    Sesja->Savepoint(u"T]1"_s);
    Sesja->UtworzInstrukcje(u"x"_s)->Przygotuj();
    // 15001 ten-thousandths are 1.5001, and day 45293.5 is noon of 2024-01-02.
    Wykonaj(*Sesja, u"x"_s,
        {Par(ftString, u"ż'"), Par(ftCurrency, Currency::ZeSkali(15001)), Par(ftDateTime, TDateTime{45293.5}),
            Par(ftBlob, QByteArray("\0\xff", 2)), {{}, ftInteger, ptOutput}});
    Sesja->RollbackToSavepoint(u"T1"_s);
    Sesja->Commit();
    Sesja.reset();

    EXPECT_EQ(Dostawca.Zapis(0).join(u'\n'), uR"(connect serwer:baza as ala
SET TRANSACTION ISOLATION LEVEL SNAPSHOT; BEGIN TRANSACTION
SAVE TRANSACTION [T]]1]
prepare x
x <- ftString 'ż''', ftCurrency 1.5001, ftDateTime 2024-01-02 12:00:00.000, ftBlob 0x00ff, out ftInteger NULL
ROLLBACK TRANSACTION [T1]
COMMIT TRANSACTION
disconnect)"_s);
    EXPECT_EQ(Dostawca.ZabierzZapis().mid(2, 2), QStringList({u"connect inny:b"_s, u"disconnect"_s}));
    EXPECT_TRUE(Dostawca.Zapis().isEmpty());
    EXPECT_EQ(Dostawca.IleOtwartychSesji(), 0);
}

TEST_F(DostawcaNagrywajacy, OdpowiadaJakMuKazano) {
    // This text fits both statements below, but the query also fits the newer "from T", which
    // wins.
    Dostawca.Odpowiadaj(u"T"_s, {.IleWierszy = 3, .Wyjscia = {7}});
    Dostawca.Odpowiadaj(u"from T"_s, {.Kolumny = {{u"A"_s, ftInteger}}, .Wiersze = {{1}, {2}}});
    TParametrBazy parametry[] = {Par(ftInteger, 1), {{}, ftInteger, ptOutput}};

    EXPECT_EQ(Sesja->UtworzInstrukcje(u"update T"_s)->Wykonaj(parametry), 3);
    EXPECT_EQ(parametry[1].Wartosc.JakoInteger(), 7);
    EXPECT_EQ(Tabela(*Sesja, u"select A from T"_s), u"1;2"_s);
    EXPECT_EQ(NumerBledu([&] { Sesja->OpiszProcedure(u"P"_s); }), BladBrakProcedury);
}

TEST_F(DostawcaNagrywajacy, BledyMajaSkutkiJakNaSerwerze) {
    const auto numer = [&] { return NumerBledu([&] { Wykonaj(*Sesja, u"insert"_s); }); };
    // All three fit the same statement and are used up in this order.
    for (const int blad : {2627, BladZakleszczenia, BladZerwanePolaczenie})
        Dostawca.Zawiedz(u"insert"_s, blad);
    Sesja->StartTransaction(QVTILReadCommited);

    EXPECT_EQ(numer(), 2627);
    EXPECT_EQ(numer(), BladZakleszczenia);
    // Refused by the session itself, so the third scripted error is still waiting and strikes
    // after the rollback.
    EXPECT_EQ(numer(), BladPrzerwanaTransakcja);
    Sesja->Rollback();
    EXPECT_EQ(numer(), BladZerwanePolaczenie);
    // No scripted error is left; the session remembers that it is broken.
    EXPECT_EQ(numer(), BladZerwanePolaczenie);
}

}  // namespace
