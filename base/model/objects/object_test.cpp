#include "base/model/lists/text_list_field.h"
#include "base/text/cases.h"
#include "example/goods.h"
#include "testing/printing.h"
#include <future>
#include <latch>
#include <thread>

using namespace std::chrono_literals;

namespace {

// Every feature that a field line can have.
class TPrzesylka : public TObiekt {
    KLASA(TPrzesylka, TObiekt);
    POLE(0, Numer, TPoleString, .rozmiar = 12, .xml = u"shipment-no", .poprzNazwa = u"Nr");
    POLE(1, MasaBrutto, TPoleDouble, .maska = u"0.000", .poprzNazwa = u"MasaBrutto", .poprzTyp = &TPoleString::KlasaStat);
    POLE(2, Kontener, TPoleBoolean, .atrybut = true, .wymagane = true);
    POLE(3, Uwagi, TPoleWideString, .rozmiar = 100, .poprzTyp = &TPoleString::KlasaStat, .pomijaneWXML = true);
    POLE(4, Przyjeto, TPoleDate, .zapisywane = false);
    PODOBIEKT(5, Faktura, TFaktura);
    PODOBIEKT(6, Opis, TPoleStrList);
    PODOBIEKT(7, Kody, TPoleStrList);

    void UstawOpcjeList(int nrPola) override {
        if (nrPola == nrKody) UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterNiewazny);
    }
    void SetBylyZmiany(int nrPola) override { Zmienione.push_back(nrPola); }
    std::vector<int> Zmienione;
};
KLASA_DEF(TPrzesylka);

}  // namespace

TEST(Pola, KazdaDrogaZapisuPrzechodziPrzezHak) {
    TTowarCelny zrodlo;
    zrodlo.GetPola(TTowarCelny::nrKilogramy).SetJakoString(u"2"_s);
    zrodlo.TObiekt::UstawNiepuste(TTowarCelny::nrKilogramy, true);  // past the hook
    zrodlo.SetPodpisXML("x");                                       // a field behind the one that the hook sets

    const std::vector<std::pair<const char*, std::function<void(TTowarCelny&)>>> drogi = {
        {"setter", [](auto& towar) { towar.SetKilogramy(2); }},
        {"text", [](auto& towar) { towar.SetTekstowo(TTowarCelny::nrKilogramy, u"2"_s); }},
        {"variant", [](auto& towar) { towar.SetVariantowo(TTowarCelny::nrKilogramy, 2.0); }},
        {"number", [](auto& towar) { towar.WpiszDane({TTowarCelny::nrKilogramy}, {2}); }},
        {"name", [](auto& towar) { towar.WpiszDane({u"kilogramy"}, {u"2"}); }},
        {"path", [](auto& towar) { towar.SetVariantowoWgSciezki(u"Kilogramy", 2); }},
        {"copy", [&](auto& towar) { towar.KopiujDane(zrodlo); }},
        {"object text", [&](auto& towar) { towar.SetJakoString(zrodlo.GetJakoString()); }},
    };
    for (const auto& [nazwa, droga] : drogi) {
        TTowarCelny towar;
        droga(towar);
        EXPECT_EQ(towar.Gramy(), 2000) << nazwa;
        EXPECT_FALSE(towar.GetMaWartosc(TTowarCelny::nrKilogramy)) << nazwa;
    }
}

TEST(Pola, BrakWartosciToNieZero) {
    TTowar towar;
    EXPECT_EQ(towar.Ilosc(), 0);
    EXPECT_EQ(towar.SkladnikiLubNic(), nullptr);
    EXPECT_EQ(towar.OstUzywanePole(), -1);  // reading creates nothing
    towar.SetIlosc(0);
    EXPECT_TRUE(towar.GetMaWartosc(TTowar::nrIlosc));
    EXPECT_EQ(towar.GetTekstowo(TTowar::nrIlosc), u"0");
    towar.WpiszDane({TTowar::nrIlosc, u"KodCN"}, {nullptr, u""});
    EXPECT_FALSE(towar.GetMaWartosc(-1));
    towar.SetNrWiersza(3);
    EXPECT_TRUE(towar.GetMaWartosc(-1));
    EXPECT_FALSE(towar.SaJakiesDane(-1));  // is not stored
}

TEST(Pola, NieznanyNumerJestBledemTylkoPrzyTworzeniu) {
    TFaktura faktura;
    TTowar& towar = faktura.Towary().Dodaj();
    EXPECT_EQ(TrescBledu([&] { towar.GetPola(5); }), u"TTowar: Błędny nr pola = 5 w Towary[0]");
    EXPECT_EQ(TrescBledu([&] { TTowar().GetPola(-3); }), u"TTowar: Błędny nr pola = -3 w ");
    towar.SetTekstowo(5, u"x"_s);
    towar.SetVariantowo(99, 1);
    EXPECT_EQ(towar.GetTekstowo(5), u"");
    EXPECT_EQ(towar.GetVariantowo(-7).Typ(), varNull);
    EXPECT_EQ(towar.NazwaPolaNr(5), u"");
    EXPECT_TRUE(towar.PoleZapisywane(5));
    EXPECT_FALSE(towar.GetMaWartosc(-1));
}

TEST(Klasy, OdpowiedziWedlugNumeru) {
    const TPrzesylka przesylka;
    EXPECT_EQ(przesylka.RozmPolaNr(-1), 7);
    EXPECT_EQ(przesylka.RozmPolaNr(0), 12);
    EXPECT_EQ(przesylka.DajSumeRozmPol({-1}), 112);
    EXPECT_EQ(przesylka.DajSumeRozmPol({0, 1}), 12);
    EXPECT_EQ(przesylka.NazwaPolaNr(-1), u"Przesylka");
    EXPECT_EQ(przesylka.NazwaPolaNr(-2), u"");
    EXPECT_EQ(przesylka.NazwaEdycjiPolaNr(1), u"Masa brutto");
    EXPECT_EQ(TTowar().NazwaEdycjiPolaNr(0), u"Kod CN");
    EXPECT_EQ(przesylka.AliasXMLPolaNr(0), u"shipment-no");
    EXPECT_EQ(przesylka.AliasXMLPolaNr(1), u"MasaBrutto");
    EXPECT_EQ(przesylka.MaskaZapisuPolaNr(1), u"0.000");
    EXPECT_TRUE(przesylka.JestAtrybutem(2) && przesylka.JestWymagane(2) && !przesylka.JestWymagane(1));

    EXPECT_EQ(przesylka.NrPolaONazwie("uwagi"_ba, 2), 3);  // the next one
    EXPECT_EQ(przesylka.NrPolaONazwie("UWAGI"_ba, 4), 3);
    EXPECT_EQ(przesylka.NrPolaONazwie(u"Uwag"), -1);
    EXPECT_EQ(przesylka.NrPolaOPoprzNazwie(u"nr"), 0);
    EXPECT_EQ(przesylka.NrPolaOAliasieXML("SHIPMENT-no"_ba), 0);
    EXPECT_EQ(przesylka.NrPolaOAliasieXML(u"Uwagi"), -1);

    EXPECT_TRUE(przesylka.PoleNrJestTypu(4, TPoleDateTimeBazowe::KlasaStat()));
    EXPECT_TRUE(przesylka.PoleByloTekstowe(3));
    EXPECT_FALSE(przesylka.PoleByloTekstowe(1));  // kept its name: its own data tell the kind
    EXPECT_TRUE(przesylka.PoleByloTekstowe(1, true));
}

TEST(Klasy, PotomekZmieniaOdziedziczonePole) {
    const TKlasa& klasa = TTowarCelny::KlasaStat();
    EXPECT_EQ(klasa.Pole(TTowar::nrKodCN).Cechy.rozmiar, 10);
    EXPECT_EQ(klasa.Pole(TTowar::nrKodCN).Cechy.etykieta, u"Kod CN");
    EXPECT_EQ(klasa.NrPolaONazwie(u"DS:signature"), TTowarCelny::nrPodpisXML);
    EXPECT_FALSE(JakoLubBlad<TObiekt>(klasa.Wzor()).PoleZapisywane(TTowar::nrNrWiersza));

    TFakturaCelna celna;
    TFaktura& faktura = celna;
    EXPECT_TRUE(Jako<TTowarCelny>(&faktura.Towary().Dodaj().Skladniki().Dodaj()));
    EXPECT_THROW(faktura.Towary().DodajObiekt(std::make_unique<TTowar>()), QVException);
}

TEST(Dostep, TekstIVariantKazdegoRodzaju) {
    struct TPrzypadek {
        int NrPola;
        TVariant Wpisane;
        QString Tekst;
        QString Szeroki;
    };
    const std::vector<TPrzypadek> przypadki = {
        {TPrzesylka::nrNumer, u"Łódź"_s, u"Łódź"_s, u"Łódź"_s},
        {TPrzesylka::nrUwagi, u"ł"_s, u"Ĺ‚"_s, u"ł"_s},  // the text travels as its UTF-8 bytes
        {TPrzesylka::nrKontener, true, u"T"_s, u"T"_s},
        {TPrzesylka::nrPrzyjeto, TDateTime{45000.75}, u"2023-03-15"_s, u"2023-03-15"_s},
    };
    for (const auto& [nrPola, wpisane, tekst, szeroki] : przypadki) {
        TPrzesylka przesylka;
        przesylka.SetVariantowo(nrPola, TVariant::Odwolanie(wpisane));
        EXPECT_EQ(przesylka.GetTekstowo(nrPola), tekst);
        EXPECT_EQ(przesylka.GetTekstowoWide(nrPola), szeroki);
        TPrzesylka zTekstu, zBajtow, zSzerokiego;
        zTekstu.SetTekstowo(nrPola, tekst);
        zBajtow.SetTekstowoAnsi(nrPola, przesylka.GetTekstowoAnsi(nrPola));
        zSzerokiego.SetTekstowoWide(nrPola, szeroki);
        for (TPrzesylka* inna : {&zTekstu, &zBajtow, &zSzerokiego})
            EXPECT_EQ(inna->GetTekstowoWide(nrPola), szeroki) << nrPola;

        for (const TVariant& pusta : {TVariant(), TVariant::Null(), TVariant(QString()), TVariant(QByteArray())}) {
            przesylka.SetVariantowo(nrPola, wpisane);
            przesylka.SetVariantowo(nrPola, pusta);
            EXPECT_FALSE(przesylka.GetMaWartosc(nrPola));
        }
        EXPECT_EQ(przesylka.Zmienione.size(), 9);
    }
}

TEST(Dostep, BladWTekscieOproznia) {
    TPrzesylka przesylka;
    przesylka.SetMasaBrutto(2);
    EXPECT_THROW(przesylka.SetTekstowo(TPrzesylka::nrMasaBrutto, u"dwa"_s), EConvertError);
    EXPECT_EQ(przesylka.MasaBrutto(), 2);
    EXPECT_FALSE(przesylka.WpiszLubZeruj(TPrzesylka::nrMasaBrutto, u"dwa"_s));
    EXPECT_FALSE(przesylka.GetMaWartosc(TPrzesylka::nrMasaBrutto));
    EXPECT_TRUE(przesylka.WpiszLubZeruj(TPrzesylka::nrMasaBrutto, u"3"_s));
    przesylka.WpiszTrueLubZeruj(TPrzesylka::nrKontener, true);
    EXPECT_TRUE(przesylka.Kontener());
    przesylka.WpiszTrueLubZeruj(TPrzesylka::nrKontener, false);
    EXPECT_FALSE(przesylka.GetMaWartosc(TPrzesylka::nrKontener));
}

TEST(Dostep, LiniePola) {
    TPrzesylka przesylka;
    przesylka.SetNumer(u"a\nb"_s);
    EXPECT_EQ(przesylka.GetLiniaPola(TPrzesylka::nrNumer, 2), u"b");
    EXPECT_EQ(przesylka.GetLiniaPola(TPrzesylka::nrNumer, 3), u"");
    EXPECT_EQ(przesylka.GetLiniaPola(TPrzesylka::nrNumer, 0), u"");
    przesylka.SetLiniaPola(TPrzesylka::nrNumer, 0, u"x"_s);
    przesylka.SetLiniaPola(TPrzesylka::nrNumer, 4, u"d"_s);
    EXPECT_EQ(przesylka.Numer(), u"a\r\nb\r\n\r\nd\r\n");
    przesylka.SetLiniaPolaWide(TPrzesylka::nrUwagi, 2, u"Ω"_s);
    EXPECT_EQ(przesylka.Uwagi(), u"\r\nΩ\r\n");
    EXPECT_EQ(przesylka.GetLiniaPolaWide(TPrzesylka::nrUwagi, 2), u"Ω");
    przesylka.SetLiniaPola(TPrzesylka::nrOpis, 2, u"x\r\ny"_s);  // one line of the list
    EXPECT_EQ(przesylka.GetLiniaPola(TPrzesylka::nrOpis, 2), u"x\r\ny");
    EXPECT_EQ(przesylka.Opis().Wartosc.Count(), 2);
}

TEST(Dostep, ListaPosortowanaOdPoczatku) {
    TPrzesylka przesylka;
    przesylka.SetTekstowo(TPrzesylka::nrKody, u"b\na\nB"_s);
    EXPECT_EQ(przesylka.Kody().Wartosc.CommaText(), u"a,b");
}

TEST(Dostep, WgMaski) {
    TPrzesylka przesylka;
    EXPECT_EQ(przesylka.WgMaski(TPrzesylka::nrKontener, u"?nie;tak;nie wiadomo"_s), u"nie wiadomo");
    EXPECT_EQ(przesylka.WgMaski(TPrzesylka::nrKontener, u"tak;nie"_s), u"");
    EXPECT_EQ(przesylka.WgMaski(TPrzesylka::nrKontener, u"tak;nie;?"_s, u"-"_s), u"-");
    EXPECT_EQ(przesylka.WgMaski(TPrzesylka::nrNumer, u"a;b;c"_s), u"");
    przesylka.SetKontener(false);
    EXPECT_EQ(przesylka.WgMaski(TPrzesylka::nrKontener, u"tak;nie"_s), u"nie");
}

TEST(Porownywanie, PolePoPolu) {
    TTowarCelny a;
    TTowarCelny b;
    a.SetKodCN(u"abc"_s);
    b.SetKodCN(u"ABC"_s);
    b.SetIlosc(0);  // as good as none
    EXPECT_EQ(a.Porownaj(b), 0);
    EXPECT_EQ(a.PorownajZObiektem(b, {.RozmLiter = rlRozmLiterWazny}), 1);
    b.SetNrWiersza(5);
    EXPECT_EQ(a.Porownaj(b), -1);
    EXPECT_EQ(a.PorownajZObiektem(b, {.Pola = rpBezChwilowych}), 0);
    a.SetNrWiersza(6);
    EXPECT_EQ(a.Porownaj(b), 1);
    a.SetNrWiersza(5);
    b.Skladniki().Dodaj();
    EXPECT_EQ(a.Porownaj(b), -1);
    b.Skladniki().ZerujDane();

    TTowar przodek;
    przodek.KopiujDane(a);
    a.SetGramy(1);
    EXPECT_EQ(a.Porownaj(przodek), 1);
    EXPECT_EQ(a.PorownajDanePrzodkow(przodek), 0);
}

TEST(Przekladanie, PoleZmieniaObiekt) {
    auto skad = std::make_unique<TFaktura>();
    TTowar cel;
    skad->Towary().Dodaj().SetIlosc(7);
    skad->SetRefGlowny(&cel);
    const TListaTowarow* towary = &skad->Towary();
    TFaktura dokad;
    dokad.Towary().Dodaj();
    for (const int nrPola : {TFaktura::nrTowary, TFaktura::nrRefGlowny})
        dokad.UstawPole(nrPola, skad->WyjmijPole(nrPola));
    EXPECT_FALSE(skad->GetMaWartosc(-1));
    skad.reset();
    EXPECT_EQ(dokad.TowaryLubNic(), towary);
    EXPECT_EQ(towary->Rodzic(), &dokad);
    EXPECT_EQ(dokad.RefGlowny(), &cel);
    cel.ZwolnijReferencje();
    EXPECT_FALSE(dokad.GetMaWartosc(TFaktura::nrRefGlowny));  // tells its new owner

    dokad.UstawPole(TFaktura::nrRefGlowny, std::make_unique<TPoleRefObiektu>());
    EXPECT_FALSE(dokad.GetMaWartosc(TFaktura::nrRefGlowny));
    EXPECT_THROW(dokad.UstawPole(TFaktura::nrNumer, std::make_unique<TPoleInteger>()), QVException);
    dokad.UstawPole(TFaktura::nrTowary, nullptr);
    EXPECT_EQ(dokad.TowaryLubNic(), nullptr);
}

TEST(Przekladanie, PoleOpuszczaRodzicaZNazwy) {
    TFaktura zNazwy, wlasciciel;
    wlasciciel.UstawPole(TFaktura::nrTowary, std::make_unique<TListaTowarow>(&zNazwy));
    EXPECT_FALSE(zNazwy.MaJakiesRef());
    EXPECT_EQ(wlasciciel.Towary().Rodzic(), &wlasciciel);
}

TEST(Wpiecie, CudzyObiektWracaCaly) {
    TFaktura faktura;
    for (int i = 1; i <= 3; ++i)
        faktura.Towary().Dodaj().SetIlosc(i);
    TTowar towar;
    towar.Skladniki().Dodaj().SetIlosc(9);
    {
        TListaTowarow pusta;
        const TWpiecie wpiecie(towar, TTowar::nrSkladniki, faktura.Towary());
        EXPECT_EQ(towar.Skladniki().GetIleObiektow(), 3);
        const TWpiecie drugie(towar, TTowar::nrSkladniki, pusta);
        EXPECT_TRUE(towar.Skladniki().ListaPusta());
        EXPECT_THROW(TWpiecie(towar, TTowar::nrKodCN, pusta), QVException);
    }
    EXPECT_EQ(towar.Skladniki()[0]->Ilosc(), 9);
    EXPECT_EQ(faktura.Towary().Rodzic(), &faktura);

    const std::vector<void (*)(TTowar&)> usuniecia = {
        [](TTowar& inny) { inny.ZerujDane(); },
        [](TTowar& inny) { EXPECT_EQ(inny.WyjmijPole(TTowar::nrSkladniki), nullptr); },
        [](TTowar& inny) { inny.UstawPole(TTowar::nrSkladniki, std::make_unique<TListaTowarow>()); },
    };
    for (const auto usun : usuniecia) {
        const TWpiecie wpiecie(towar, TTowar::nrSkladniki, faktura.Towary());
        usun(towar);
    }
    EXPECT_EQ(faktura.Towary().GetIleObiektow(), 3);
}

namespace {

class TCzesc : public TObiektITS {
    KLASA(TCzesc, TObiektITS);
    POLE(0, Ilosc, TPoleInteger);
    POLE_REF(1, RefInny, TObiekt);
};
KLASA_DEF(TCzesc);

class TWspolny : public TObiektTS {
    KLASA(TWspolny, TObiektTS);
    POLE_REF(0, RefInny, TWspolny);
    PODOBIEKT(1, Towary, TListaTowarow);  // guarded by the lock of this object
    PODOBIEKT(2, Czesc, TCzesc);
    PODOBIEKT(3, Inne, TListaRefObiektow);
};
KLASA_DEF(TWspolny);

}  // namespace

TEST(Watki, BlokadyBezZakleszczenia) {
    TWspolny a;
    TWspolny b;
    const auto pracuj = [](TWspolny& moj, TWspolny& inny) {
        for (int i = 0; i < 5000; ++i) {
            moj.KopiujDane(inny);
            moj.SetRefInny(&inny);
            {
                const TBlokada blokada(moj.Towary());
                moj.Towary().Dodaj().SetIlosc(moj.Towary().GetIleObiektow());
            }
            moj.SetMaWartosc(-1, false);
        }
    };
    std::jthread watek(pracuj, std::ref(a), std::ref(b));
    pracuj(b, a);
}

TEST(Watki, CzescStrzezonaPrzezCalosc) {
    TWspolny wspolny;
    TCzesc& czesc = wspolny.Czesc();
    std::future<void> zapis;
    {
        const TBlokada blokada(wspolny);
        czesc.SetIlosc(1);  // the same thread goes on
        zapis = std::async(std::launch::async, [&] { czesc.SetIlosc(2); });
        EXPECT_EQ(zapis.wait_for(50ms), std::future_status::timeout);
        EXPECT_EQ(czesc.Ilosc(), 1);
    }
    zapis.get();
    EXPECT_EQ(czesc.Ilosc(), 2);
    {
        const TBlokada blokada(wspolny);
        zapis = std::async(std::launch::async, [&] { wspolny.ZerujDane(); });
        EXPECT_EQ(zapis.wait_for(50ms), std::future_status::timeout);
        EXPECT_EQ(czesc.Ilosc(), 2);
    }
    zapis.get();
    EXPECT_EQ(wspolny.CzescLubNic(), nullptr);
}

TEST(Watki, PoleZwolnioneGdyCelCzekaNaJegoZamek) {
    TWspolny wskazujacy;
    auto cel = std::make_unique<TWspolny>();
    wskazujacy.SetRefInny(cel.get());
    std::future<void> koniecCelu;
    const TBlokada blokada(wskazujacy);
    koniecCelu = std::async(std::launch::async, [&] { cel.reset(); });
    EXPECT_EQ(koniecCelu.wait_for(50ms), std::future_status::timeout);  // the object stays while the field is in use
    wskazujacy.ZerujDane();
    EXPECT_EQ(koniecCelu.wait_for(60s), std::future_status::ready);
}

// Otherwise two objects that refer to each other's parts could wait for each other for ever.
TEST(Watki, CzescJestZwalnianaBezZamkaCalosci) {
    struct TSwiadek : TWskazujacy {
        std::function<void()> PrzyKoncu;
        void ZerujRefDo(TObiektBazowy&) override { PrzyKoncu(); }
    };
    for (const bool wszystko : {false, true}) {
        TWspolny calosc;
        std::future<bool> pytanie;
        TSwiadek swiadek;
        swiadek.PrzyKoncu = [&] {
            pytanie = std::async(std::launch::async, [&] { return calosc.GetMaWartosc(TWspolny::nrCzesc); });
            EXPECT_EQ(pytanie.wait_for(60s), std::future_status::ready);
        };
        calosc.Czesc().DodajReferencje(swiadek);
        wszystko ? calosc.ZerujDane() : calosc.UstawPole(TWspolny::nrCzesc, nullptr);
        EXPECT_FALSE(pytanie.get());
    }
}

// For the address and thread checkers.
TEST(Watki, CelIWskazujacyKonczaSieNaraz) {
    using TWskazanie = std::unique_ptr<TPole> (*)(TWspolny & cel);
    const TWskazanie wskazania[] = {
        [](TWspolny& cel) -> std::unique_ptr<TPole> { return std::make_unique<TPoleRefObiektu>(&cel); },
        [](TWspolny& cel) -> std::unique_ptr<TPole> { return std::make_unique<TWspolny>(&cel); },
        [](TWspolny& cel) -> std::unique_ptr<TPole> {
            auto obiekt = std::make_unique<TWspolny>();
            obiekt->SetRefInny(&cel);
            obiekt->Czesc().SetRefInny(&cel);
            obiekt->Inne().DodajObiekt(cel);
            return obiekt;
        },
    };
    for (const TWskazanie wskaz : wskazania) {
        for (int i = 0; i < 300; ++i) {
            auto cel = std::make_unique<TWspolny>();
            std::unique_ptr<TPole> wskazujacy = wskaz(*cel);
            std::latch start(2);
            const std::jthread watek([&] {
                start.arrive_and_wait();
                cel.reset();
            });
            start.arrive_and_wait();
            if (auto* obiekt = Jako<TWspolny>(wskazujacy.get()); obiekt && i % 2)
                obiekt->UstawPole(TWspolny::nrRefInny, nullptr);
            wskazujacy.reset();
        }
    }
}
