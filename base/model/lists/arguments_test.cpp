#include "base/model/lists/parameters.h"
#include "example/goods.h"
#include "testing/printing.h"

namespace {

const std::vector<TStala> Rozne = {12, true, u"12", 2.0, qint64(1) << 31, Currency(3), TVariant(4), nullptr};

}  // namespace

TEST(Argumenty, PrzeliczaneNaZadanyRodzaj) {
    const TRef<TArrayOfConst> tablica = Utworz<TArrayOfConst>();
    tablica->Inicjuj(Rozne);
    const auto calkowita = [&](int nr) { return tablica->GetParamInteger(nr); };
    EXPECT_EQ(calkowita(0) + calkowita(1) + calkowita(2) + calkowita(3), 12 + 1 + 12 + 2);
    EXPECT_EQ(calkowita(5) + calkowita(6) + calkowita(7) + calkowita(99), 3 + 4);
    EXPECT_EQ(TrescBledu([&] { calkowita(4); }), u"błędny typ parametru: 16");
    EXPECT_EQ(tablica->GetParamInt64(4), qint64(1) << 31);
    EXPECT_EQ(tablica->GetParamCurrency(3), Currency(2));
    EXPECT_EQ(tablica->GetParamExtended(2), 12);
    EXPECT_EQ(TrescBledu([&] { tablica->GetParamExtended(1); }), u"błędny typ parametru: 1");
    EXPECT_EQ(tablica->GetParamVariant(99).Typ(), varError);

    tablica->Inicjuj({2.5, 256, 1, u"x"});
    EXPECT_EQ(TrescBledu([&] { calkowita(0); }), u"błędny typ parametru: 3");
    EXPECT_FALSE(tablica->GetParamBoolean(1));  // only the lowest byte counts
    EXPECT_TRUE(tablica->GetParamBoolean(2));
    EXPECT_THROW(calkowita(3), EConvertError);
}

TEST(Argumenty, SzukanieDodawanieUsuwanie) {
    const TRef<TArrayOfConst> tablica = Utworz<TArrayOfConst>();
    tablica->DodajGdyBrak({1, u"a", 1, u"5"});
    EXPECT_EQ(tablica->IleParam(), 3);
    EXPECT_FALSE(tablica->JestTakiParam(5));
    EXPECT_EQ(tablica->JestTakiParam(QByteArray("a")).Gdzie, 1);
    EXPECT_EQ(tablica->JestTakiParam(TVariant(1)).Gdzie, -1);
    tablica->SetParametry(4, u"z");
    EXPECT_EQ(tablica->GetParamInteger(3), 0);
    tablica->UsunParamNr(4);
    tablica->UsunParamNr(-1);
    EXPECT_EQ(tablica->IleParam(), 4);
    tablica->DolaczParam(tablica->Dane());
    EXPECT_EQ(tablica->IleParam(), 8);
    EXPECT_EQ(TrescBledu([&] { tablica->SetIleParam(-1); }), u"TArrayOfConst.SetIleParam");
}

TEST(Argumenty, PorownanieIOpis) {
    const auto porownaj = [](TStale a, TStale b) {
        const TRef<TArrayOfConst> jedna = Utworz<TArrayOfConst>();
        const TRef<TArrayOfConst> druga = Utworz<TArrayOfConst>();
        jedna->Inicjuj(a);
        druga->Inicjuj(b);
        return jedna->Porownaj(*druga);
    };
    EXPECT_EQ(porownaj({1, u"a"}, {1, u"b"}), -1);
    EXPECT_EQ(porownaj({1, u"a", 1}, {1, u"a", 2}), -1);
    EXPECT_EQ(porownaj({9}, {1, 1}), -1);
    EXPECT_EQ(porownaj({true}, {1}), 1);
    EXPECT_EQ(porownaj(Rozne, Rozne), 0);

    const TRef<TQVParam> wewnetrzny = NowyParam({1});
    const TRef<TQVParam> param = NowyParam({u"x", TStala(vtWideChar, u"ł"), wewnetrzny.Wsk(), nullptr});
    EXPECT_EQ(param->OpisTekstowy(),
        u"TArrayOfConst (\r  UnicodeString: \"x\"\r  WideChar: \"ł\" (322)"
        "\r  Object: TArrayOfConst (\r\r    Integer: 1\r\r  )\r  Pointer: nil\r)");
    EXPECT_EQ(Utworz<TArrayOfConst>()->OpisTekstowy(), u"TArrayOfConst ()");
}

TEST(Argumenty, ObiektyCudzeWlasneILiczone) {
    const TRef<TArrayOfConst> tablica = Utworz<TArrayOfConst>();
    auto cudzy = std::make_unique<TTowar>();
    TObiektBazowy& wlasny = tablica->DodajObiekt(TTowar::KlasaStat());
    wlasny.SetJakoString(u"object TTowar Ilosc=7 end"_s);
    const TPoleRefObiektu strzeze(&wlasny);
    tablica->DolaczParam({cudzy.get(), &wlasny});

    const auto kopia = Klonuj(*tablica);
    EXPECT_EQ(kopia->GetParametry(1).Obiekt(), cudzy.get());
    EXPECT_NE(kopia->GetParametry(0).Obiekt(), &wlasny);
    cudzy.reset();
    EXPECT_EQ(tablica->GetParametry(1).Obiekt(), nullptr);
    EXPECT_EQ(kopia->GetParametry(1).Obiekt(), nullptr);

    tablica->UsunParamNr(0);
    EXPECT_TRUE(strzeze.Wartosc());  // it stands there once more
    tablica->ZerujDane();
    EXPECT_FALSE(strzeze.Wartosc());
    EXPECT_EQ(Jako<TTowar>(kopia->GetParametry(0).Obiekt())->Ilosc(), 7);

    TRef<TQVParam> param = NowyParam({1, u"b"});
    tablica->Inicjuj({param.Wsk()});
    EXPECT_EQ(param->RefCount(), 2);
    const TPoleRefObiektu strzezeParam(param.Wsk());
    param = {};
    EXPECT_EQ(tablica->GetParametry(0).Obiekt(), strzezeParam.Wartosc());
    EXPECT_GT(tablica->ZajmowanaPamiec(), Utworz<TArrayOfConst>()->ZajmowanaPamiec() + 100);
    tablica->ZerujDane();
    EXPECT_FALSE(strzezeParam.Wartosc());
}

TEST(Parametry, PytanieNiczegoNieTworzy) {
    const TRef<TKtorePola> pola = Utworz<TKtorePola>();
    EXPECT_EQ(pola->IleParam(), 0);
    EXPECT_EQ(pola->ParamToStr(0), u"");
    EXPECT_FALSE(pola->JestTakiParam(1));
    EXPECT_EQ(pola->ParametryLubNic(), nullptr);
    pola->DodajParamGdyBrak({1, u"Towary.KodCN"});
    pola->DodajParamGdyBrak({u"Towary.KodCN"});
    const TRef<IQVParam> param = pola;
    EXPECT_EQ(param->IleParam(), 2);
    EXPECT_TRUE(param->JestTakiParam(u"Towary.KodCN"));
}
