// Lists of values and arguments in the stored forms.
#include "base/model/class_kernel.h"
#include "base/model/lists/parameters.h"
#include "base/model/lists/text_list_field.h"
#include "base/serialization/json_form.h"
#include "base/serialization/xml_form.h"
#include "base/system/streams.h"
#include "example/goods.h"
#include "testing/printing.h"

namespace {

class TWartosci : public TObiekt {
    KLASA(TWartosci, TObiekt);
    PODOBIEKT(0, Liczby, TPoleIntList);
    PODOBIEKT(1, Duze, TPoleInt64List);
    PODOBIEKT(2, Ulamki, TPoleDoubleList);
    PODOBIEKT(3, Kwoty, TPoleCurrencyList);
    PODOBIEKT(4, Teksty, TPoleStrList);
    PODOBIEKT(5, Szerokie, TPoleWideStrList);
    PODOBIEKT(6, Parametry, TArrayOfConst);
    POLE(7, Koniec, TPoleInteger);
    POLE_REF(8, Ref, TTowar);
};
KLASA_DEF(TWartosci);

std::unique_ptr<TWartosci> PrzykladoweWartosci() {
    auto wartosci = std::make_unique<TWartosci>();
    wartosci->Liczby().DodajZArray({1, -20, 300});
    wartosci->Duze().DodajZArray({std::numeric_limits<qint64>::min()});
    wartosci->Ulamki().DodajZArray({1.5, 1e300});
    wartosci->Kwoty().DodajZArray({Currency::ZeSkali(1234567890123456), 2});
    wartosci->Teksty().SetJakoString(u"żółw & \"s-ka\"\r\n\r\nb\r\n"_s);
    wartosci->Szerokie().Wartosc.Add(u"ł€Я"_s);
    wartosci->SetKoniec(7);
    return wartosci;
}

const std::vector<TStala> Stale = {5, true, false, TStala(vtChar, QByteArray("\xB9")), 0.5,
    TStala(vtString, QByteArray("\xE6")), nullptr, TStala(vtPChar, QByteArray("a<b")), static_cast<TPole*>(nullptr),
    &TTowar::KlasaStat(), static_cast<const TKlasa*>(nullptr), TStala(vtWideChar, u"Я"), TStala(vtPWideChar, u"Я\""),
    QByteArray("\x9C'"), Currency::ZeSkali(12345), TRef<IInterface>(), TStala(vtWideString, u"Яą"),
    std::numeric_limits<qint64>::max(), u"żółw\r\n"};

template<class TZapisywacz> QByteArray Zapisz(const TObiektBazowy& obiekt) {
    TZapisywacz zapisywacz;
    zapisywacz.ZapiszObiekt(obiekt);
    return zapisywacz.Cel.DajWynik();
}

struct TForma {
    const char* Nazwa;
    QByteArray (*Zapisz)(const TObiektBazowy& obiekt);
    bool (*Wczytaj)(TObiektBazowy& obiekt, const QByteArray& dane);
};

template<class TZapisywacz, class TOdczytywacz> constexpr TForma Forma(const char* nazwa) {
    return {nazwa, Zapisz<TZapisywacz>,
        [](TObiektBazowy& obiekt, const QByteArray& dane) { return TOdczytywacz(dane).WczytajObiekt(obiekt); }};
}

constexpr TForma Formy[] = {
    Forma<TZapisywaczDanych, TOdczytywaczDanych>("binary"),
    Forma<TZapisywaczTekstu, TOdczytywaczTekstu>("text"),
    Forma<TZapisywaczXML, TOdczytywaczXML>("XML"),
    Forma<TZapisywaczJSON, TOdczytywaczJSON>("JSON"),
};

}  // namespace

TEST(FormyWartosci, WracaTakieSamo) {
    JadroKlas().RejestrujKlase(TTowar::KlasaStat());
    const auto wartosci = PrzykladoweWartosci();
    wartosci->Parametry().DolaczParam(Stale);
    auto& towar = static_cast<TTowar&>(wartosci->Parametry().DodajObiekt(TTowar::KlasaStat()));
    towar.SetIlosc(3);
    wartosci->SetRef(&towar);
    for (const TForma& forma : Formy) {
        const QByteArray dane = forma.Zapisz(*wartosci);
        TWartosci odczytane;
        EXPECT_TRUE(forma.Wczytaj(odczytane, dane)) << forma.Nazwa;
        EXPECT_EQ(odczytane.PorownajZObiektem(*wartosci, {.RozmLiter = rlRozmLiterWazny}), 0)
            << forma.Nazwa << '\n'
            << odczytane.GetJakoQVAnsiString().toStdString() << '\n'
            << dane.toStdString();
        EXPECT_TRUE(odczytane.Ref()) << forma.Nazwa;
        EXPECT_EQ(odczytane.Parametry().GetParametry(int(Stale.size())).Obiekt(), odczytane.Ref()) << forma.Nazwa;
    }
}

TEST(FormyWartosci, Wyglad) {
    TWartosci wartosci;
    wartosci.Liczby().DodajZakres(1, 33);
    wartosci.Teksty().SetJakoString(u"a\n\n"_s);
    wartosci.Parametry().DolaczParam({5, true});
    QByteArray liczby = "1";
    for (int i = 2; i <= 33; ++i)
        liczby += ' ' + QByteArray::number(i);
    EXPECT_EQ(Zapisz<TZapisywaczTekstu>(wartosci),
        "object TWartosci\r\nobject Liczby\r\n\"" + liczby
            + "\"\r\nend\r\nobject Teksty\r\n\"a\"#13#10#13#10\r\nend\r\n"
              "object Parametry\r\nobject\r\nvtInteger=5\r\nend\r\nobject\r\nvtBoolean=T\r\nend\r\nend\r\nend");
    EXPECT_EQ(Zapisz<TZapisywaczJSON>(wartosci),
        "{\"_type_\":\"TWartosci\",\r\n\"Liczby\":[" + liczby.replace(' ', ',').replace(",33", ",\r\n33")
            + "],\r\n\"Teksty\":[\r\n\"a\",\r\n\"\"\r\n],\r\n"
              "\"Parametry\":[\r\n{\"vtInteger\":5},\r\n{\"vtBoolean\":true}\r\n]\r\n}");
}

TEST(FormyWartosci, UkladyXML) {
    TWartosci wartosci;
    wartosci.Liczby().DodajZArray({7, 8});
    wartosci.Teksty().SetJakoString(u"a\n\n"_s);
    wartosci.Parametry().DolaczParam({TVariant(5)});
    const QByteArray parametry = "\r\n<Parametry>\r\n<Const vtVarType=\"3\" vtVariant=\"5\"/>\r\n</Parametry>";
    const std::pair<TTypZapisuXML, QByteArray> uklady[] = {
        {tzxStandard, "<Liczby>7</Liczby>\r\n<Liczby>8</Liczby>\r\n<Teksty>a</Teksty>\r\n<Teksty/>"},
        {tzxVizovo,
            "<Liczby PozId=\"1\" Txt=\"7\"/>\r\n<Liczby PozId=\"2\" Txt=\"8\"/>\r\n"
            "<Teksty PozId=\"1\" Txt=\"a\"/>\r\n<Teksty PozId=\"2\" Txt=\"\"/>"},
        {tzxECS, "<Liczby Txt=\"7\"/>\r\n<Liczby Txt=\"8\"/>\r\n<Teksty Txt=\"a\"/>\r\n<Teksty Txt=\"\"/>"},
    };
    for (const auto& [uklad, tresc] : uklady) {
        TZapisywaczXML zapisywacz;
        zapisywacz.TypZapisuXML = uklad;
        zapisywacz.ZapiszObiekt(wartosci);
        const QByteArray dokument = zapisywacz.Cel.DajWynik();
        EXPECT_EQ(dokument.mid(dokument.indexOf("<W")), "<Wartosci>\r\n" + tresc + parametry + "\r\n</Wartosci>");
        TOdczytywaczXML odczytywacz(dokument);
        odczytywacz.TypZapisuXML = uklad;
        TWartosci odczytane;
        EXPECT_TRUE(odczytywacz.WczytajObiekt(odczytane)) << uklad;
        EXPECT_EQ(odczytane.Porownaj(wartosci), 0) << uklad;
    }

    // Positions may come in any order.
    const QByteArray dokument = "<Wartosci><Liczby PozId='3' Txt='5'/><Liczby PozId='1' Txt='6'/></Wartosci>";
    TOdczytywaczXML odczytywacz(dokument);
    odczytywacz.TypZapisuXML = tzxVizovo;
    TWartosci odczytane;
    odczytywacz.WczytajObiekt(odczytane);
    EXPECT_EQ(odczytane.Liczby().GetJakoString(), u"6 0 5");
}

TEST(FormyWartosci, ListaJakoDokumentXML) {
    const auto wartosci = PrzykladoweWartosci();
    const TPoleIntList pusta;
    const TObiektBazowy* listy[] = {
        &wartosci->Liczby(), &wartosci->Kwoty(), &wartosci->Teksty(), &wartosci->Szerokie(), &pusta};
    for (const TTypZapisuXML uklad : {tzxStandard, tzxVizovo, tzxECS}) {
        for (const TObiektBazowy* lista : listy) {
            TZapisywaczXML zapisywacz;
            zapisywacz.TypZapisuXML = uklad;
            zapisywacz.ZapiszObiekt(*lista);
            const QByteArray dokument = zapisywacz.Cel.DajWynik() + "\r\n<!-- koniec -->";
            TOdczytywaczXML odczytywacz(dokument);
            odczytywacz.TypZapisuXML = uklad;
            const auto odczytana = Przejmij<TObiektBazowy>(lista->Klasa().Utworz());
            EXPECT_TRUE(odczytywacz.WczytajObiekt(*odczytana));
            EXPECT_EQ(odczytana->GetJakoString(), lista->GetJakoString()) << dokument.toStdString();
        }
    }
    TPoleIntList lista;
    EXPECT_THROW(lista.WczytajZeStringuXML("<PoleIntList>1</PoleIntList><Obcy>2</Obcy>"), EQVObcyTypError);
    EXPECT_THROW(lista.WczytajZeStringuXML("<PoleIntList>1</PoleIntList><"), EQVParserError);
    EXPECT_THROW(wartosci->WczytajZeStringuXML("<?xml version=\"1.0\"?>"), EQVParserError);
}

TEST(FormyWartosci, ListyWAtrybutachXML) {
    TWartosci wartosci;
    TOdczytywaczXML("<Wartosci Teksty=\"a&#10;b\"/>"_ba).WczytajObiekt(wartosci);
    EXPECT_EQ(wartosci.Teksty().Wartosc.Count(), 2);
    EXPECT_EQ(TrescBledu([&] { TOdczytywaczXML("<Wartosci Liczby=\"1 2\"/>"_ba).WczytajObiekt(wartosci); }),
        u"Błędna treść \"1 2\", spodziewany typ TPoleIntList w linii 1 na pozycji 18"_s);
}

// What a reader does not understand is an error, and takes no more memory than the data.
TEST(FormyWartosci, ZleDaneToBlad) {
    const auto czytaj = [](const QByteArray& dane) {
        TWartosci wartosci;
        if (dane.startsWith('<')) {
            TOdczytywaczXML odczytywacz(dane);
            odczytywacz.TypZapisuXML = tzxVizovo;
            odczytywacz.WczytajObiekt(wartosci);
        } else if (dane.startsWith('{')) {
            TOdczytywaczJSON(dane).WczytajObiekt(wartosci);
        } else if (dane.startsWith('o')) {
            TOdczytywaczTekstu(dane).WczytajObiekt(wartosci);
        } else {
            TOdczytywaczDanych(dane).WczytajObiekt(wartosci);
        }
    };
    const std::pair<const char*, QByteArray> przypadki[] = {
        {"two thousand million numbers", "\1\2\xFF\xFF\xFF\xFF\1\2\3"},
        {"as many texts", "\1\x10\xFF\xFF\xFF\xFF\1a"},
        {"an unknown kind of constant", "\1\x40\1\x63"},
        {"a class that is not registered", "\1\x40\1\7\5TObcy"},
        {"position 0", "<Wartosci><Liczby PozId='0' Txt='5'/></Wartosci>"},
        {"a far position", "<Wartosci><Teksty PozId='2000000000' Txt='5'/></Wartosci>"},
        {"another element", "<Wartosci><Parametry><Obcy vtInteger='1'/></Parametry></Wartosci>"},
        {"no number", "{\"Liczby\":[1,\"x\"]}"},
        {"no text", "{\"Teksty\":[1]}"},
        {"an unknown name", "{\"Parametry\":[{\"vtObcy\":1}]}"},
        {"no number in a text", "object TWartosci object Ulamki 'x' end end"},
        {"bottomless", "object TWartosci object Parametry " + QByteArray("object TArrayOfConst ").repeated(100000)},
    };
    JadroKlas().RejestrujKlase(TQVParam::KlasaStat());
    for (const auto& [nazwa, dane] : przypadki)
        EXPECT_THROW(czytaj(dane), Exception) << nazwa;

    TWartosci wartosci;
    wartosci.Ulamki().DodajWartosc(std::numeric_limits<double>::infinity());
    for (const TForma& forma : std::span(Formy).subspan(1))
        EXPECT_THROW(forma.Zapisz(wartosci), EConvertError) << forma.Nazwa;  // nobody could read it
}

TEST(FormyWartosci, AdresZDanychNieJestCzytany) {
    TWartosci wartosci;
    TOdczytywaczDanych("\1\x40\2\5ADRS\x0E"
                       "ADRS"_ba)
        .WczytajObiekt(wartosci);
    TArrayOfConst puste;
    puste.DolaczParam({nullptr, TRef<IInterface>()});
    EXPECT_EQ(wartosci.Parametry().Porownaj(puste), 0);
}

// The texts of the fields that lists took the place of.
TEST(FormyWartosci, DawnePolaTekstowe) {
    TWartosci wartosci;
    wartosci.SetJakoQVAnsiString("object TWartosci Liczby=\"3, 4\" Teksty='a\xB9'#10'b' Szerokie='\xC5\x82' end");
    EXPECT_EQ(wartosci.Liczby().GetJakoString(), u"3 4");
    EXPECT_EQ(wartosci.Teksty().GetJakoString(), u"aą\r\nb\r\n");
    EXPECT_EQ(wartosci.Szerokie().TekstowoElemNr(0), u"ł");
}
