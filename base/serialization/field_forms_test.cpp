#include "base/model/lists/arguments.h"
#include "base/serialization/json_form.h"
#include "base/serialization/text_form.h"
#include "base/serialization/xml_form.h"
#include "base/system/streams.h"
#include "testing/printing.h"

namespace {

class TRodzaje : public TObiekt {
    KLASA(TRodzaje, TObiekt);
    POLE(0, Tekst, TPoleString);
    POLE(1, Bajty, TPoleRawByteString);
    POLE(2, Szeroki, TPoleWideString);
    POLE(3, Logiczne, TPoleBoolean);
    POLE(4, Bajt, TPoleByte);
    POLE(5, Mala, TPoleSmallint);
    POLE(6, Slowo, TPoleWord);
    POLE(7, Calkowita, TPoleInteger);
    POLE(8, BezZnaku, TPoleCardinal);
    POLE(9, Duza, TPoleInt64);
    POLE(10, Ulamek, TPoleDouble);
    POLE(11, Kwota, TPoleCurrency);
    POLE(12, Data, TPoleDate);
    POLE(13, Czas, TPoleTime);
    POLE(14, DataCzas, TPoleDateTime);
    POLE_REF(15, Ref, TRodzaje);
    POLE_WSK(16, Wsk, TRodzaje);
};
KLASA_DEF(TRodzaje);

// Fields that were of another kind once.
class TZmienione : public TObiekt {
    KLASA(TZmienione, TObiekt);
    POLE(0, ZSzerokiego, TPoleString, .poprzTyp = TPoleWideString::KlasaStat);
    POLE(1, ZTekstu, TPoleWideString, .poprzTyp = TPoleString::KlasaStat);
    POLE(2, ZawszeSzeroki, TPoleWideString);
};
KLASA_DEF(TZmienione);

class TDaty : public TObiekt {
    KLASA(TDaty, TObiekt);
    POLE(0, Data, TPoleDate);
    POLE(1, DataCzas, TPoleDateTime);
    POLE(2, Zwarta, TPoleDateTime, .maska = u"yyyymmdd");
    PODOBIEKT(3, Parametry, TArrayOfConst);
};
KLASA_DEF(TDaty);

}  // namespace

static std::unique_ptr<TRodzaje> PrzykladoweRodzaje() {
    auto obiekt = std::make_unique<TRodzaje>();
    const TDateTime chwila = EncodeDate(2023, 4, 5).OGodzinie(EncodeTime(10, 11, 12));
    obiekt->SetTekst(u"Łódź\t\"ж\""_s);
    obiekt->SetBajty("O'Neil \xB9");
    obiekt->SetSzeroki(u"ж"_s);
    obiekt->SetLogiczne(true);
    obiekt->SetBajt(255);
    obiekt->SetMala(-32768);
    obiekt->SetSlowo(65535);
    obiekt->SetCalkowita(0);
    obiekt->SetBezZnaku(4294967295);
    obiekt->SetDuza(-9000000000);
    obiekt->SetUlamek(-0.1);
    obiekt->SetKwota(Currency::ZeSkali(1'234'567'890'123'456));
    obiekt->SetData(chwila);
    obiekt->SetCzas(EncodeTime(10, 11, 12));
    obiekt->SetDataCzas(chwila);
    obiekt->SetRef(obiekt.get());
    obiekt->SetWsk(obiekt.get());
    return obiekt;
}

static void SprawdzPrzyklad(const TRodzaje& obiekt) {
    const auto wzor = PrzykladoweRodzaje();
    for (int nrPola = 0; nrPola <= TRodzaje::nrDataCzas; ++nrPola) {
        ASSERT_TRUE(obiekt.GetMaWartosc(nrPola)) << nrPola;
        EXPECT_EQ(obiekt.PoleLubNic(nrPola)->Porownaj(*wzor->PoleLubNic(nrPola)), 0) << nrPola;
    }
    EXPECT_EQ(obiekt.Ref(), &obiekt);
    EXPECT_EQ(obiekt.Wsk(), &obiekt);
    EXPECT_TRUE(obiekt.GetMaWartosc(TRodzaje::nrWsk));
}

static QByteArray Tekst(const TObiektBazowy& obiekt) {
    TZapisywaczTekstu zapisywacz;
    zapisywacz.ZapiszObiekt(obiekt);
    return zapisywacz.Cel.DajWynik();
}

static void WczytajTekst(TObiektBazowy& obiekt, const QByteArray& wartosci) {
    TOdczytywaczTekstu("object " + obiekt.Klasa().Nazwa().toLatin1() + ' ' + wartosci + " end").WczytajObiekt(obiekt);
}

TEST(FormyPol, Tekstowa) {
    const QByteArray tekst = Tekst(*PrzykladoweRodzaje());
    EXPECT_EQ(QString::fromLatin1(tekst),
        QString::fromLatin1("object TRodzaje\r\n"
                            "Tekst=\"\xC5\x81\xC3\xB3\x64\xC5\xBA\"#9#34\"\xD0\xB6\"#34\r\n"
                            "Bajty='O'#39'Neil \xB9'\r\n"
                            "Szeroki=\"\xD0\xB6\"\r\n"
                            "Logiczne='T'\r\n"
                            "Bajt=255\r\n"
                            "Mala=-32768\r\n"
                            "Slowo=65535\r\n"
                            "Calkowita=0\r\n"
                            "BezZnaku=4294967295\r\n"
                            "Duza=-9000000000\r\n"
                            "Ulamek=-0.1\r\n"
                            "Kwota=123456789012.3456\r\n"
                            "Data=\"2023-04-05\"\r\n"
                            "Czas=\"10:11:12\"\r\n"
                            "DataCzas=\"2023-04-05 10:11:12\"\r\n"
                            "Ref=1\r\n"
                            "Wsk=1\r\n"
                            "end"));
    TRodzaje kopia;
    TOdczytywaczTekstu(tekst).WczytajObiekt(kopia);
    SprawdzPrzyklad(kopia);
}

// In Windows-1250 its bytes are "ÓŁ".
TEST(FormyPol, ZapisanyTekstNieJestZgadywany) {
    TRodzaje obiekt, kopia;
    obiekt.SetSzeroki(u"ӣ"_s);
    TOdczytywaczTekstu(Tekst(obiekt)).WczytajObiekt(kopia);
    EXPECT_EQ(kopia.Szeroki(), u"ӣ"_s);
}

TEST(FormyPol, CzytajaInneZapisy) {
    TRodzaje obiekt;
    WczytajTekst(obiekt,
        "Tekst='\xB9' Bajty=\"\xC4\x85\" Szeroki='\xC4\x85' Logiczne=tak Bajt='7' Mala=T Calkowita=4294967295 "
        "Ulamek=-0,5 Kwota='1 234,5' Data=\"2023-04-05 10:11\" Czas=\"2023-04-05 10:11\" DataCzas=\"2023-04-05\"");
    EXPECT_EQ(obiekt.Tekst(), u"ą"_s);
    EXPECT_EQ(obiekt.Bajty(), "\xB9");
    EXPECT_EQ(obiekt.Szeroki(), u"ą"_s);
    EXPECT_TRUE(obiekt.Logiczne());
    EXPECT_EQ(obiekt.Bajt(), 7);
    EXPECT_EQ(obiekt.Mala(), 1);
    EXPECT_EQ(obiekt.Calkowita(), -1);
    EXPECT_EQ(obiekt.Ulamek(), -0.5);
    EXPECT_EQ(obiekt.Kwota(), Currency::ZeSkali(12'345'000));
    EXPECT_EQ(obiekt.Data(), EncodeDate(2023, 4, 5));
    EXPECT_EQ(obiekt.Czas(), EncodeTime(10, 11, 0));
    EXPECT_EQ(obiekt.DataCzas(), EncodeDate(2023, 4, 5));

    WczytajTekst(obiekt, "Ulamek=1,2E-5 Kwota=7");
    EXPECT_EQ(obiekt.Ulamek(), 1.2e-5);
    EXPECT_EQ(obiekt.Kwota(), Currency(7));

    WczytajTekst(obiekt, "Tekst=\"\" Bajty=''");
    EXPECT_FALSE(obiekt.GetMaWartosc(-1));

    TZmienione zmienione;
    WczytajTekst(zmienione, "ZSzerokiego='\xC4\x85' ZTekstu='\xC4\x85' ZawszeSzeroki='\xC4\x85'");
    EXPECT_EQ(zmienione.ZSzerokiego(), u"ą"_s);
    EXPECT_EQ(zmienione.ZTekstu(), PolskiAnsiNaString("\xC4\x85"));
    EXPECT_EQ(zmienione.ZawszeSzeroki(), u"ą"_s);
}

TEST(FormyPol, ZlaWartoscToBladParsera) {
    for (const char* wartosc :
        {"Bajt=256", "Mala=32768", "Slowo=-1", "Bajt=x", "Logiczne='x'", "Ulamek=x", "Kwota='x'"}) {
        TRodzaje obiekt;
        EXPECT_THROW(WczytajTekst(obiekt, wartosc), EQVParserError) << wartosc;
    }
    TRodzaje obiekt;
    EXPECT_TRUE(TrescBledu([&] { WczytajTekst(obiekt, "Bajt=256"); }).contains(u"za duża wartość: 256"));
}

TEST(FormyPol, Binarna) {
    TZapisywaczDanych zapisywacz;
    zapisywacz.ZapiszObiekt(*PrzykladoweRodzaje());
    const QByteArray bajty = zapisywacz.Cel.DajWynik();
    EXPECT_EQ(bajty.toHex(),
        "03ffff01"
        "0cc581c3b364c5ba0922d0b622"
        "084f274e65696c20b9"
        "02d0b6"
        "01ff0080ffff00000000ffffffff00e68ee7fdffffff"
        "9a9999999999b9bf"
        "c0ba8a3cd5620400"
        "00000000a0fbe540"
        "d5e5f607192adb3f"
        "fb830c95adfbe540"
        "01000100");
    TRodzaje kopia;
    TOdczytywaczDanych(bajty).WczytajObiekt(kopia);
    SprawdzPrzyklad(kopia);

    // Damaged data end in an error or in valid values.
    TRodzaje inna;
    TOdczytywaczDanych(QByteArray::fromHex("010807")).WczytajObiekt(inna);
    EXPECT_EQ(Tekst(inna), "object TRodzaje\r\nLogiczne='T'\r\nend");
    for (qsizetype ile = 0; ile < bajty.size(); ++ile)
        EXPECT_THROW(TOdczytywaczDanych(bajty.first(ile)).WczytajObiekt(inna), EReadError) << ile;
}

TEST(FormyPol, XML) {
    for (const TTypZapisuXML typ : {tzxStandard, tzxWierszowy, tzxOSOZ}) {
        TZapisywaczXML zapisywacz;
        zapisywacz.TypZapisuXML = typ;
        zapisywacz.ZapiszObiekt(*PrzykladoweRodzaje());
        const QByteArray dokument = zapisywacz.Cel.DajWynik();
        TRodzaje kopia;
        TOdczytywaczXML odczytywacz(dokument);
        odczytywacz.TypZapisuXML = typ;
        EXPECT_TRUE(odczytywacz.WczytajObiekt(kopia));
        SprawdzPrzyklad(kopia);
        EXPECT_TRUE(dokument.contains("2023-04-05T10:11:12")) << typ;
    }
    TRodzaje obiekt;
    const QByteArray cudzy = "<Rodzaje><Ulamek>-12,5</Ulamek><Kwota> 1.5 </Kwota><Czas>10:11:12.5+02:00</Czas>"
                             "<DataCzas>2023-04-05T10:11:12Z</DataCzas><Logiczne>true</Logiczne></Rodzaje>";
    TOdczytywaczXML(cudzy).WczytajObiekt(obiekt);
    EXPECT_EQ(Tekst(obiekt),
        "object TRodzaje\r\nLogiczne='T'\r\nUlamek=-12.5\r\nKwota=1.5\r\nCzas=\"10:11:12\"\r\n"
        "DataCzas=\"2023-04-05 10:11:12\"\r\nend");
}

TEST(FormyPol, TrescElementuXML) {
    TRodzaje obiekt;
    const QByteArray dokument =
        "<Rodzaje ID=\"x\"><Bajty> a<!-- b --><![CDATA[&lt;]]>&gt; </Bajty><Bajt><!-- 1 -->5</Bajt>"
        "<Calkowita>1<?x?>2</Calkowita><Kwota> <![CDATA[1.5]]> </Kwota><Duza><!-- --></Duza>"
        "<Data>2023-04-05<!-- --></Data><Ref><!-- -->x</Ref></Rodzaje>";
    EXPECT_TRUE(TOdczytywaczXML(dokument).WczytajObiekt(obiekt));
    EXPECT_EQ(Tekst(obiekt),
        "object TRodzaje\r\nBajty=' a&lt;> '\r\n"
        "Bajt=5\r\nCalkowita=12\r\nKwota=1.5\r\nData=\"2023-04-05\"\r\nRef=1\r\nend");
    EXPECT_THROW(TOdczytywaczXML("<Rodzaje><Bajt><b/>5</Bajt></Rodzaje>"_ba).WczytajObiekt(obiekt), EQVParserError);

    // Wherever a block of the stream ends.
    const QByteArray pola = "<Rodzaje><Bajty> a </Bajty><Bajt>7</Bajt></Rodzaje>";
    for (qsizetype wBloku = 0; wBloku <= pola.size(); ++wBloku) {
        constexpr qsizetype blok = 131071;
        TMemoryStream strumien("<!--" + QByteArray(blok - 7 - wBloku, ' ') + "-->" + pola);
        EXPECT_TRUE(TOdczytywaczXML(strumien).WczytajObiekt(obiekt));
        EXPECT_EQ(Tekst(obiekt), "object TRodzaje\r\nBajty=' a '\r\nBajt=7\r\nend") << wBloku;
    }
}

// No reader would accept their text, and the whole document would be lost.
TEST(FormyPol, DatyBezTekstuNieDajaSieZapisac) {
    const TDateTime zaDaleka{1e7};
    const std::function<void(TDaty&)> ustawienia[] = {
        [=](TDaty& daty) { daty.SetData(zaDaleka); },
        [=](TDaty& daty) { daty.SetDataCzas(zaDaleka); },
        [=](TDaty& daty) { daty.SetZwarta(zaDaleka); },
        [=](TDaty& daty) { daty.Parametry().DolaczParam({TVariant(zaDaleka)}); },
    };
    for (const auto& ustaw : ustawienia) {
        TDaty daty;
        ustaw(daty);
        const QString blad = u"'10000000' nie jest poprawną datą"_s;
        EXPECT_EQ(TrescBledu([&] { TZapisywaczTekstu().ZapiszObiekt(daty); }), blad);
        EXPECT_EQ(TrescBledu([&] { TZapisywaczXML().ZapiszObiekt(daty); }), blad);
        EXPECT_EQ(TrescBledu([&] { TZapisywaczJSON().ZapiszObiekt(daty); }), blad);
    }
}

TEST(FormyPol, JSON) {
    TZapisywaczJSON zapisywacz;
    zapisywacz.ZapiszObiekt(*PrzykladoweRodzaje());
    TRodzaje kopia;
    EXPECT_TRUE(TOdczytywaczJSON(zapisywacz.Cel.DajWynik()).WczytajObiekt(kopia));
    SprawdzPrzyklad(kopia);

    // A comma behind a whole number belongs to the document.
    TRodzaje obiekt;
    const QByteArray cudzy = R"({"Ulamek":12,"Kwota":"3.5","Bajt":"7","Logiczne":false,"Data":"2023-04-05T10:11:12"})";
    TOdczytywaczJSON(cudzy).WczytajObiekt(obiekt);
    EXPECT_EQ(Tekst(obiekt),
        "object TRodzaje\r\nLogiczne='N'\r\nBajt=7\r\nUlamek=12\r\nKwota=3.5\r\nData=\"2023-04-05\"\r\nend");
}
