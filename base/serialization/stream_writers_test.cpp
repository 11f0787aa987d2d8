#include "base/serialization/stream_writers.h"
#include "base/system/streams.h"
#include "example/goods.h"
#include "testing/printing.h"

namespace {

// As the database's: takes what it likes at a time.
struct TStrumienBazy : IQVStream, TNieliczony {
    int Write(const void* bufor, int ile) override {
        ile = std::min(ile, 1000);
        Bajty.append(static_cast<const char*>(bufor), ile);
        return Pelny ? 0 : ile;
    }
    QByteArray Bajty;
    bool Pelny = false;
};

}  // namespace

TEST(ParametrySQL, ObiektPiszeSieSam) {
    auto towar = std::make_unique<TTowar>();
    towar->SetKodCN(u"0102"_s.repeated(1000));
    for (const bool json : {false, true}) {
        const TVariant parametr = ParamTypowanyObiektZamkniecia(*towar, json);
        EXPECT_EQ(parametr.JakoTablica()[0].JakoInteger(), 50);
        const TRef<IInterface> interfejs = parametr.JakoTablica()[1].JakoInterfejs();
        auto* pisarz = dynamic_cast<IQVStreamWriter*>(interfejs.Wsk());
        ASSERT_TRUE(pisarz);
        TStrumienBazy strumien;
        pisarz->WriteDataToStream(strumien);
        EXPECT_TRUE(strumien.Bajty.startsWith(json ? "{\"_type_\":\"TTowar\"" : "object TTowar"));
        TTowar odczytany;
        odczytany.WczytajZTekstu(strumien.Bajty);
        EXPECT_EQ(odczytany.KodCN(), towar->KodCN());
        strumien.Pelny = true;
        EXPECT_THROW(pisarz->WriteDataToStream(strumien), EWriteError);
    }

    const TRef<IQVBlobWriter> pisarz = UtworzBlobWriter(*towar);
    towar.reset();
    TStrumienBazy strumien;
    pisarz->WriteDataToStream(strumien);
    EXPECT_EQ(strumien.Bajty, "");
    TTowar inny;
    pisarz->SetObiekt(&inny);
    pisarz->WriteDataToStream(strumien);
    EXPECT_EQ(strumien.Bajty, "object TTowar\r\nend");
}

TEST(ParametrySQL, WartosciZTypem) {
    TMemoryStream strumien("abc");
    strumien.SetPosition(1);
    const std::tuple<TVariant, int, TTypVar> przypadki[] = {
        {ParamTypowanyBlob(strumien), 15, varString},
        {ParamTypowanyBlobZDanych("bc"), 15, varString},
        {ParamTypowanyMemo(u"bc"_s), 16, varUString},
        {ParamTypowanyFmtMemo("bc"), 18, varString},
        {ParamTypowanyWideString(u"bc"_s), 24, varUString},
    };
    for (const auto& [parametr, typ, typWartosci] : przypadki) {
        ASSERT_EQ(parametr.JakoTablica().size(), 2);
        EXPECT_EQ(parametr.JakoTablica()[0].JakoInteger(), typ);
        EXPECT_EQ(parametr.JakoTablica()[1].Typ(), typWartosci);
        EXPECT_EQ(parametr.JakoTablica()[1].JakoTekst(), u"bc");
    }
}
