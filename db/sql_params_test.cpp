#include "base/system/start_parameters.h"
#include "base/system/streams.h"
#include "db/blob_stream.h"
#include "testing/db/recorded_connections.h"

namespace {

struct TLiczonyStrumien : TMemoryStream, TLiczony {
    using TMemoryStream::TMemoryStream;
};

struct TZapisywacz : IQVStreamWriter, TLiczony {
    explicit TZapisywacz(QByteArrayList kawalki) : Kawalki(std::move(kawalki)) {}
    void WriteDataToStream(IQVStream& strumien) override {
        Zachowany = &strumien;
        for (const QByteArray& kawalek : Kawalki) {
            if (kawalek == "!") ZglosBlad(u"nie umiem"_s);
            EXPECT_EQ(strumien.Write(kawalek.constData(), int(kawalek.size())), kawalek.size());
        }
    }
    QByteArrayList Kawalki;
    TRef<IQVStream> Zachowany;
};

TVariant Para(int typ, TVariant wartosc) { return TArrayOfVariant{typ, std::move(wartosc)}; }
TVariant Obiekt(const TRef<IInterface>& zapisywacz) { return Para(ftObject, zapisywacz); }

class ParametrySQL : public TTestNagrywany {
protected:
    QString Wiazanie() {
        Instrukcja->Execute();
        return Wyslano().section(u" <- "_s, 1);
    }

    const TRef<IQVDBConnection> Polaczenie = Polacz();
    const TRef<IQVSQL> Instrukcja = Baza.Instrukcja(Polaczenie, u"x :0"_s);
};

TEST_F(ParametrySQL, KazdyRodzajWartosciMaSwojTyp) {
    const auto strumien = Utworz<TLiczonyStrumien>(QByteArray("\x01\x02"));
    const TVariant tekst = u"żółw";
    const std::pair<TVariant, QStringView> przypadki[] = {
        {TVariant(), u"ftUnknown NULL"},
        {TVariant::Null(), u"ftUnknown NULL"},
        {true, u"ftInteger 1"},
        {qint8(-3), u"ftSmallint -3"},
        {quint16(65535), u"ftInteger 65535"},
        {4'000'000'000U, u"ftLargeint 4000000000"},
        {0.25, u"ftFloat 0.25"},
        {Currency::ZeSkali(12345), u"ftCurrency 1.2345"},
        {TDateTime{45000.5}, u"ftDateTime 2023-03-15 12:00:00.000"},
        {u"", u"ftString ''"},
        {TVariant::Odwolanie(tekst), u"ftString 'żółw'"},
        {QByteArray("\xB9"), u"ftString 'ą'"},
        {TVariant::Szeroki(u"ą"_s), u"ftString 'Ä…'"},
        {TVariant::Szeroki(u"ď»żÄ…"_s), u"ftString 'ď»żÄ…'"},
        {ParamTypowanyWideString(u"ą"_s), u"ftString 'Ä…'"},
        {ParamTypowanyMemo(u"ą€я"_s), u"ftWideMemo 'ą€я'"},
        {Para(ftMemo, QByteArray("\xB9")), u"ftWideMemo 'ą'"},
        {ParamTypowanyMemo({}), u"ftWideMemo NULL"},
        {ParamTypowanyFmtMemo("\xB9"), u"ftMemo 0xb9"},
        {ParamTypowanyFmtMemo({}), u"ftMemo NULL"},
        {Para(ftBlob, u"ąя"), u"ftBlob 0xb93f"},
        {Para(ftBlob, DajUchwyt(*strumien)), u"ftBlob 0x0102"},
        {Para(ftBlob, DajUchwyt(*strumien)), u"ftBlob 0x0102"},
        {ParamTypowanyBlobZDanych({}), u"ftBlob NULL"},
        {Obiekt(Utworz<TZapisywacz>(QByteArrayList{"abc", "\xB9"})), u"ftMemo 0x616263b9"},
        {Obiekt(Utworz<TZapisywacz>(QByteArrayList{})), u"ftMemo 0x"},
        {Obiekt({}), u"ftMemo NULL"},
    };
    for (const auto& [wartosc, wiazanie] : przypadki) {
        Instrukcja->CopyParams({wartosc});
        EXPECT_EQ(Wiazanie(), wiazanie);
    }
}

TEST_F(ParametrySQL, ZlaParaJestBledem) {
    const std::pair<TVariant, QStringView> przypadki[] = {{Para(ftBlob, 0.5), u"bloba: 5"},
        {Para(ftBlob, 0x7fff1234), u"bloba: 3"}, {Para(ftMemo, 1), u"memo: 3"}, {Para(ftFmtMemo, u"x"), u"memo: 258"},
        {Para(ftWideString, QByteArray()), u"WideString: 256"}, {Para(ftObject, 1), u"object: 3"},
        {Para(ftInteger, 1), u"parametru: 3"}, {TArrayOfVariant{}, u"parametru: 8204"}};
    for (const auto& przypadek : przypadki)
        EXPECT_EQ(TrescBledu([&] { Instrukcja->CopyParams({przypadek.first}); }),
            u"nieobsługiwany typ %1"_s.arg(przypadek.second));
    EXPECT_THROW(Instrukcja->CopyParams({Obiekt(Utworz<TLiczonyStrumien>())}), Exception);
}

TEST_F(ParametrySQL, NigdyNieIdzieToCoByloWczesniej) {
    IQVParamSQL& parametr = Instrukcja->GetParams(0);
    parametr.SetAsInteger(7);
    parametr.Clear(ftInteger);
    EXPECT_EQ(Wiazanie(), u"ftInteger NULL");
    parametr.SetAsLargeInt(7);
    Instrukcja->ClearParams();
    EXPECT_EQ(Wiazanie(), u"ftUnknown NULL");
    parametr.SetAsMemo(u"a"_s);
    parametr.Clear();
    EXPECT_EQ(Wiazanie(), u"ftWideMemo NULL");
    parametr.SetAsBlob("a");
    parametr.BlobStream().WriteBuffer("b");
    EXPECT_EQ(Wiazanie(), u"ftBlob 0x62");
    parametr.Clear();
    parametr.BlobStream();
    EXPECT_EQ(Wiazanie(), u"ftBlob NULL");
}

TEST_F(ParametrySQL, ZapisywaczNieSiegaDoParametruPoSwoimCzasie) {
    const auto zapisywacz = Utworz<TZapisywacz>(QByteArrayList{"abc", "!"});
    EXPECT_EQ(TrescBledu([&] { Instrukcja->ExecuteParams({Obiekt(zapisywacz)}); }), u"nie umiem\r\nx :0");
    EXPECT_EQ(zapisywacz->Zachowany->Write("x", 1), 0);
    EXPECT_EQ(Wyslano(), u"");
}

TEST_F(ParametrySQL, LogPokazujeWartosciTylkoNaZyczenie) {
    const auto zawiedz = [&] {
        Serwer.Zawiedz(u"x"_s, 50000, u"źle"_s);
        EXPECT_THROW(Instrukcja->Execute(), QVException);
    };
    Instrukcja->SetSQLQuery(u"x :a :b :c :d :e :f :g :h"_s);
    Instrukcja->CopyParams({u"ą", false, TDateTime{45000.5}, ParamTypowanyBlobZDanych("abc"), 5, TVariant::Null()});
    Instrukcja->GetParams(6).BlobStream();
    Instrukcja->GetParams(7).SetAsCurrency(12);
    zawiedz();
    EXPECT_EQ(Log(), u"");

    WczytajParametry({u"-SQLExceptionLog"_s});
    zawiedz();
    WczytajParametry({});
    for (const QStringView linia : {u"SQL exception:", u"źle", u"x :a :b", u"Params:", u"0 (ftString) = ą",
             u"1 (ftBoolean) = N", u"2 (Date) = 2023-03-15 12:00:00:000", u"3 (ftBlob) = YWJj", u"4 (Integer) = 5",
             u"5 (Null) = ", u"6 (ftBlobStream) = pusty blob", u"7 (ftCurrency) = 12"})
        EXPECT_TRUE(Log().contains(linia)) << linia;
    EXPECT_EQ(Pokazane.Tekst(), u"");
}

TEST(ListaParametrow, RosnieNaZadanieIPamietaKazdyRodzajOsobno) {
    TQVSQLParams lista;
    TQVParamSQL& parametr = lista.GetParams(5);
    EXPECT_EQ(lista.GetParamCount(), 6);
    EXPECT_TRUE(parametr.IsNull());
    EXPECT_THROW(lista.GetParams(-1), QVException);

    parametr.SetParamName(u"Kod"_s);
    EXPECT_EQ(&lista.ParamByName(u"KOD"), &parametr);
    parametr.SetAsUTF8String(u"Łódź я"_s);
    parametr.SetAsVariant(true);
    EXPECT_EQ(parametr.DataType(), ftBoolean);
    EXPECT_EQ(parametr.AsInteger(), 1);
    EXPECT_EQ(parametr.AsUTF8String(), u"Łódź я");
    parametr.SetAsVariant(TVariant::Null());
    EXPECT_EQ(parametr.DataType(), ftUnknown);
    EXPECT_FALSE(parametr.IsNull());

    lista.SetParamCount(2);
    EXPECT_EQ(TrescBledu([&] { lista.ParamByName(u"Kod"); }), u"brak parametru SQL o nazwie: Kod");
}

}  // namespace
