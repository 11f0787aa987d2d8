#include "base/model/class_kernel.h"
#include "base/serialization/json_form.h"
#include "example/goods.h"
#include "testing/printing.h"

namespace {

QByteArray ZapiszJSON(const TObiektBazowy& obiekt, const std::function<void(TZapisywaczJSON&)>& ustaw = {}) {
    TZapisywaczJSON zapisywacz;
    if (ustaw) ustaw(zapisywacz);
    zapisywacz.ZapiszObiekt(obiekt);
    return zapisywacz.Cel.DajWynik();
}

bool WczytajJSON(TObiektBazowy& obiekt, const QByteArray& dokument) {
    return TOdczytywaczJSON(dokument).WczytajObiekt(obiekt);
}

class TPaczka : public TObiekt {
    KLASA(TPaczka, TObiekt);
    POLE(0, Id, TPoleString);
    POLE(1, Data, TPoleDateTime);
    POLE(2, Oplacona, TPoleBoolean);
    POLE(3, Opis, TPoleString, .xml = u"Zawartość");
    POLE(4, Numer, TPoleInteger, .maska = u"000");
    POLE(5, Kwota, TPoleDouble);
    PODOBIEKT(6, Zalaczniki, TKolekcjaObiektow);
    POLE_REF(7, Poprzednia, TPaczka);
    POLE(8, Moje_pole, TPoleString, .poprzNazwa = u"Dawne");
};
KLASA_DEF(TPaczka);

}  // namespace

TEST(FormaJSON, PiszeICzytaToSamo) {
    TTowar obcy;
    TFaktura faktura;
    faktura.SetNumer(u"\"Łódź\"\t\x01/\\"_s);
    faktura.Towary().Dodaj().WpiszDane({u"Ilosc", u"NrWiersza"}, {0, 7});
    faktura.Towary().Dodaj();
    faktura.SetRefGlowny(faktura.Towary()[1]);
    for (TTowar* towar : {&obcy, faktura.Towary()[0], faktura.Towary()[1]})  // obcy is not in the document
        faktura.Wybrane().DodajObiekt(*towar);
    const QByteArray pola = "\r\n\"Numer\":\"\\\"Łódź\\\"\\t\\u0001/\\\\\","
                            "\r\n\"Towary\":[\r\n{\"ID\":2,\r\n\"Ilosc\":0\r\n},\r\n{\"ID\":1\r\n}\r\n],"
                            "\r\n\"RefGlowny\":1,\r\n\"Wybrane\":[2,1]\r\n}";
    const QByteArray zTypem = "{\"_type_\":\"TFaktura\"," + pola;
    EXPECT_EQ(ZapiszJSON(faktura), zTypem);
    EXPECT_EQ(ZapiszJSON(faktura, [](auto& zapisywacz) { zapisywacz.PominZapisTypu = true; }), "{" + pola);
    for (const QByteArray& dokument : {zTypem, "{" + pola}) {
        TFaktura odczytana;
        EXPECT_TRUE(WczytajJSON(odczytana, dokument));
        EXPECT_EQ(odczytana.RefGlowny(), odczytana.Towary()[1]);
        EXPECT_EQ(ZapiszJSON(odczytana), zTypem);
    }
}

TEST(FormaJSON, PolaMajaWlasneZapisy) {
    JadroKlas().RejestrujKlasy({&TTowar::KlasaStat(), &TListaTowarow::KlasaStat()});
    TPaczka przesylka;
    przesylka.SetId(u"P1"_s);
    przesylka.SetData({45000.5});
    przesylka.SetOplacona(true);
    przesylka.SetOpis(u"x"_s);
    przesylka.SetNumer(7);
    przesylka.SetKwota(12.5);
    przesylka.Zalaczniki().DodajObiekt(std::make_unique<TTowar>());
    przesylka.Zalaczniki().DodajObiekt(std::make_unique<TListaTowarow>());
    static_cast<TListaTowarow*>(przesylka.Zalaczniki().GetObiekty(1))->Dodaj().SetIlosc(1);
    przesylka.SetPoprzednia(&przesylka);
    const QByteArray dokument =
        "{\"_type_\":\"TPaczka\",\"ID\":1,\r\n\"Id\":\"P1\",\r\n\"Data\":\"2023-03-15 12:00:00\","
        "\r\n\"Oplacona\":true,\r\n\"Opis\":\"x\",\r\n\"Numer\":\"007\",\r\n\"Kwota\":12.5,"
        "\r\n\"Zalaczniki\":[\r\n{\"_type_\":\"TTowar\"\r\n},"
        "\r\n{\"_type_\":\"TListaTowarow\",\r\n\"value\":[\r\n{\r\n\"Ilosc\":1\r\n}\r\n]\r\n}\r\n],"
        "\r\n\"Poprzednia\":1\r\n}";
    EXPECT_EQ(ZapiszJSON(przesylka), dokument);
    EXPECT_EQ(ZapiszJSON(przesylka,
                  [](auto& zapisywacz) {
                      zapisywacz.CzyZapisacPole = [](auto& obiekt, int nr) { return obiekt.PoleNiepuste(nr); };
                  }),
        dokument);
    TPaczka odczytana;
    EXPECT_TRUE(WczytajJSON(odczytana, dokument));
    EXPECT_EQ(ZapiszJSON(odczytana), dokument);

    // Elements tell their class also where the document does not.
    EXPECT_TRUE(
        ZapiszJSON(przesylka, [](auto& zapisywacz) { zapisywacz.PominZapisTypu = true; }).contains("TListaTowarow"));
    const auto bezDanych = [](auto& zapisywacz) { zapisywacz.CzyZapisacPole = [](auto&, int nr) { return nr <= 1; }; };
    przesylka.SetMaWartosc(TPaczka::nrId, false);
    EXPECT_EQ(ZapiszJSON(przesylka, bezDanych),
        "{\"_type_\":\"TPaczka\",\r\n\"Id\":null,\r\n\"Data\":\"2023-03-15 12:00:00\"\r\n}");
}

TEST(FormaJSON, CzytaInneDokumenty) {
    TPaczka przesylka;
    EXPECT_FALSE(WczytajJSON(przesylka,
        "{ \"obce\" : [1, {\"a\":[true]}, null], \"Id\" : \"\\u0105\\n\", \"Zawartość\":\"b\","
        "\"Kwota\":\"1,5\", \"ns:moje-pole\":\"c\", \"id\":null, \"Numer\":\"\"}  "));
    EXPECT_EQ(przesylka.Id(), u"ą\n");
    EXPECT_EQ(przesylka.Opis(), u"b");
    EXPECT_EQ(przesylka.Kwota(), 1.5);
    EXPECT_EQ(przesylka.Moje_pole(), u"c");
    EXPECT_FALSE(przesylka.GetMaWartosc(TPaczka::nrNumer));
    EXPECT_TRUE(WczytajJSON(przesylka, "{\"dawne\":\"\xB9\"}"));  // no UTF-8
    EXPECT_EQ(przesylka.Moje_pole(), u"ą");

    for (const QByteArray& dokument :
        {"[{\"Ilosc\":1}]"_ba, "{\"_type_\":\"TListaTowarow\",\"value\":{\"Ilosc\":1}}"_ba,
            "{\"_type_\":\"ArrayOfTTowar\",\"value\":[{\"Ilosc\":1}]}"_ba}) {
        TListaTowarow towary;
        EXPECT_TRUE(WczytajJSON(towary, dokument));
        EXPECT_EQ(towary[0]->Ilosc(), 1);
    }
}

TEST(FormaJSON, ZlyDokumentToBlad) {
    const std::vector<std::pair<QByteArray, QString>> dokumenty = {
        {"", u"Spodziewany znak #123 ('{') w linii 1 na pozycji 1"_s},
        {"{", u"Nieoczekiwany koniec pliku w linii 1 na pozycji 2"_s},
        {"{\"_type_\":\"TTowar\"}", u"Obcy typ TTowar, spodziewany TFaktura"_s},
        {"{\"Numer\" \"a\"}", u"Spodziewany znak #58 (':') w linii 1 na pozycji 10"_s},
        {"{\"Numer\":\"\\x\"}", u"Nieprawidłowa stała tekstowa"_s},
        {"{\"obce\":]}", u"Błędny token = ] w linii 1 na pozycji 9"_s},
        {"{\"Numer\":{},\"Towary\":[{}]}", u"Błędny token = { w linii 1 na pozycji 10"_s},
        {"{\"Numer\":,\"Towary\":[{}]}", u"Błędny token = , w linii 1 na pozycji 10"_s},
        {"{\"RefGlowny\":{},\"Towary\":[{}]}", u"Błędny token = { w linii 1 na pozycji 14"_s},
        {"{\"Wybrane\":[{\"ID\":1}]}", u"Błędny token = { w linii 1 na pozycji 13"_s},
        {"{\"ID\":{},\"Numer\":\"1\"}", u"Błędny token = { w linii 1 na pozycji 7"_s},
        {"{\"Towary\":1}", u"Spodziewany znak #91 ('[') w linii 1 na pozycji 11"_s},
        {"{\"Towary\":[{\"ID\":1},{\"ID\":1}]}", u"zdublowany ID=\"1\""_s},
        {"{\"Towary\":" + QByteArray("[{\"Skladniki\":").repeated(100000), u"za głębokie zagnieżdżenie"_s},
        {"{\"obce\":" + QByteArray("[").repeated(100000), u"za głębokie zagnieżdżenie"_s},
    };
    for (const auto& [dokument, tresc] : dokumenty) {
        TFaktura faktura;
        const QString blad = TrescBledu([&, &bajty = dokument] { WczytajJSON(faktura, bajty); });
        EXPECT_TRUE(blad.startsWith(tresc))
            << dokument.first(std::min<qsizetype>(dokument.size(), 40)).constData() << blad;
    }
    TPaczka przesylka;
    EXPECT_EQ(TrescBledu([&] { WczytajJSON(przesylka, "{\"Zalaczniki\":[{\"_type_\":\"TObca\"}]}"); }),
        u"TQVJSONParser: nieznana klasa TObca w linii 1 na pozycji 33"_s);
    EXPECT_EQ(TrescBledu([&] { WczytajJSON(przesylka, "{\"Zalaczniki\":[{}]}"); }),
        u"Spodziewany symbol _type_ w linii 1 na pozycji 17"_s);
}
