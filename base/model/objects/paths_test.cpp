#include "base/model/class_kernel.h"
#include "base/model/lists/value_lists.h"
#include "base/text/cases.h"
#include "example/goods.h"
#include "testing/printing.h"

namespace {

class TAdres : public TObiekt {
    KLASA(TAdres, TObiekt);
    POLE(0, Miasto, TPoleString, .etykieta = u"Miejscowość");
    POLE(1, NrDomu, TPoleInteger);
};
KLASA_DEF(TAdres);

class TFirma : public TObiekt {
    KLASA(TFirma, TObiekt);
    POLE(0, Nazwa, TPoleString);
    PODOBIEKT(1, Siedziba, TAdres);
    PODOBIEKT(2, Faktury, TFaktura);
    POLE_REF(3, RefWlasciciel, TFirma);
    PODOBIEKT(4, Rabaty, TPoleDoubleList);

    // No fields, yet paths know them.
    QString Skrot() const { return Nazwa().first(3); }
    int Rabat() const { return FRabat; }
    void SetRabat(int rabat) { FRabat = rabat; }
    TAdres* Korespondencja() { return Nazwa().isEmpty() ? nullptr : &FKorespondencja; }

private:
    int FRabat = 0;
    TAdres FKorespondencja;
};
KLASA_DEF(TFirma, WLASCIWOSC(Skrot), WLASCIWOSC(Rabat, SetRabat), WLASCIWOSC(Korespondencja));

class TOddzial : public TFirma {
    KLASA(TOddzial, TFirma);
};
KLASA_DEF(TOddzial);

}  // namespace

TEST(Sciezki, ObiektIPole) {
    TFirma firma;
    TFirma wlasciciel;
    TAdres& adres = firma.Siedziba();
    adres.SetMiasto(u"Gdynia"_s);
    wlasciciel.SetNazwa(u"Port"_s);

    struct TPrzypadek {
        TObiektBazowy& Skad;
        QString Sciezka;
        TObiektBazowy* Obiekt;
        int NrPola = -1;
    };
    const auto sprawdz = [](const std::vector<TPrzypadek>& przypadki) {
        for (const auto& [skad, sciezka, obiekt, nrPola] : przypadki) {
            const auto miejsce = skad.ZnajdzPole(sciezka);
            EXPECT_EQ(miejsce.Obiekt, obiekt) << sciezka.toStdString();
            EXPECT_EQ(miejsce.NrPola, nrPola) << sciezka.toStdString();
        }
    };
    sprawdz({
        {firma, u"self"_s, &firma},
        {firma, u"siedziba"_s, &adres},
        {firma, u"Siedziba.Miasto"_s, &adres, TAdres::nrMiasto},
        {firma, u"Siedziba.Miasto.Dalej"_s, &adres, TAdres::nrMiasto},
        {firma, u"Siedziba.NrDomu"_s, nullptr},  // has no value
        {firma, u"Siedziba.Kod"_s, nullptr},
        {firma, u"RefWlasciciel.Nazwa"_s, nullptr},
        {firma, u"^"_s, nullptr},
        {firma, u"^Nazwa"_s, nullptr},
        {adres, u"^"_s, &firma},
        {adres, u"^Siedziba.^Siedziba"_s, &adres},
    });
    firma.SetRefWlasciciel(&wlasciciel);
    sprawdz(
        {{firma, u"RefWlasciciel"_s, &wlasciciel}, {adres, u"^RefWlasciciel.Nazwa"_s, &wlasciciel, TFirma::nrNazwa}});

    EXPECT_EQ(firma.ObiektIPole(u"Siedziba.NrDomu", true).NrPola, TAdres::nrNrDomu);
    EXPECT_EQ(firma.ObiektIPole(u"Siedziba.Kod", true).Obiekt, nullptr);
    EXPECT_FALSE(adres.GetMaWartosc(TAdres::nrNrDomu));
    EXPECT_EQ(firma.PoleONazwie(u"Siedziba.Miasto"), &adres.GetPola(TAdres::nrMiasto));
    EXPECT_EQ(firma.PoleONazwie(u"Nazwa"), nullptr);
}

TEST(Sciezki, KlasaIPole) {
    const auto& firma = JakoLubBlad<TObiekt>(TFirma::KlasaStat().Wzor());
    EXPECT_EQ(firma.KlasaIPole(u"Siedziba.NrDomu").Klasa, &TAdres::KlasaStat());
    EXPECT_EQ(firma.KlasaIPole(u"Siedziba.NrDomu").NrPola, TAdres::nrNrDomu);
    EXPECT_EQ(firma.KlasaIPole(u"SELF").Klasa, &TFirma::KlasaStat());
    EXPECT_EQ(firma.KlasaIPole(u"Adres").Klasa, nullptr);
    EXPECT_EQ(TrescBledu([&] { firma.KlasaIPole(u"^Nazwa"); }), u"TFirma.KIP: Błędna ścieżka : ^Nazwa");
    EXPECT_EQ(TrescBledu([&] { firma.KlasaIPole(u"Nazwa.Skrot"); }), u"KIP: Błędna ścieżka : Nazwa.Skrot");
    EXPECT_TRUE(firma.SciezkaIstnieje(u"Siedziba"));
    EXPECT_FALSE(firma.SciezkaIstnieje(u"Nazwa.Skrot"));
    EXPECT_EQ(firma.DajSciezkeWgPol({TFirma::nrSiedziba, TAdres::nrMiasto}), u"Siedziba.Miasto");
    EXPECT_EQ(firma.DajSciezkeWgPol({}), u"");
    EXPECT_EQ(TrescBledu([&] {
        firma.DajSciezkeWgPol({TFirma::nrNazwa, 1});
    }),
        u"błędny indeks pola = 1 w ścieżce TFirma:Nazwa");
}

TEST(Sciezki, Wartosci) {
    TOddzial firma;
    firma.SetVariantowoWgSciezki(u"Siedziba.NrDomu", u"12"_s);
    firma.SetTekstowoWgSciezki(u"Nazwa", u"Transport"_s);
    firma.SetVariantowoWgSciezki(u"rabat", u"15"_s);
    firma.SetTekstowoWgSciezki(u"Korespondencja.Miasto", u"Hel"_s);
    EXPECT_EQ(firma.Siedziba().NrDomu(), 12);
    EXPECT_EQ(firma.Korespondencja()->Miasto(), u"Hel");

    struct TPrzypadek {
        QString Sciezka;
        TVariant Wartosc;  // with the path checked
    };
    const std::vector<TPrzypadek> przypadki = {
        {u"Siedziba.NrDomu"_s, 12},
        {u"Siedziba.^Nazwa"_s, u"Transport"_s},
        {u"Siedziba.^Rabat"_s, 15},
        {u"Skrot"_s, u"Tra"_s},
        {u"Korespondencja.Miasto"_s, u"Hel"_s},
        {u"Korespondencja.NrDomu"_s, TVariant::Null()},
        {u"Siedziba.Miasto"_s, TVariant::Null()},
        {u"Faktury.Numer"_s, TVariant::Null()},  // nothing created yet
        {u"Faktury.Suma"_s, TVariant()},
        {u"Siedziba.Miatso"_s, TVariant()},
        {u"Rabat.Skrot"_s, TVariant()},
        {u"^Nazwa"_s, TVariant()},
        {u""_s, TVariant()},
    };
    for (const auto& [sciezka, wartosc] : przypadki) {
        const TVariant odczytana = firma.DajTrescWgSciezki(sciezka, false, true);
        EXPECT_EQ(odczytana.Typ(), wartosc.Typ()) << sciezka.toStdString();
        EXPECT_EQ(odczytana.JakoTekst(), wartosc.JakoTekst());
        EXPECT_EQ(firma.GetVariantowoWgSciezki(sciezka).Pusty(), wartosc.Pusty());
        EXPECT_EQ(firma.GetTekstowoWgSciezki(sciezka), wartosc.JakoTekst());
    }
    EXPECT_EQ(firma.FakturyLubNic(), nullptr);
    EXPECT_EQ(TrescBledu([&] { firma.SetTekstowoWgSciezki(u"Siedziba.Skrot", u"x"_s); }),
        u"VWS: Błędna ścieżka : Siedziba.Skrot");
    EXPECT_THROW(firma.SetTekstowoWgSciezki(u"Skrot", u"x"_s), QVException);
}

TEST(Sciezki, PrzezListy) {
    TFirma firma;
    firma.SetVariantowoWgSciezki(u"Faktury.Towary[2].Ilosc", 5);
    TListaTowarow& towary = firma.Faktury().Towary();
    EXPECT_EQ(towary.GetIleObiektow(), 3);
    EXPECT_EQ(firma.GetVariantowoWgSciezki(u"Faktury.Towary[Max].Ilosc").JakoInteger(), 5);
    EXPECT_EQ(firma.GetVariantowoWgSciezki(u"Faktury.SumaIlosci").JakoInteger(), 5);
    EXPECT_EQ(towary.GetVariantowoWgSciezki(u"[2].^^SumaIlosci").JakoInteger(), 5);
    EXPECT_EQ(firma.DajTrescWgSciezki(u"Faktury.Towary[7].KodCN", false, true).Typ(), varNull);
    EXPECT_EQ(firma.DajTrescWgSciezki(u"Faktury.Towary[7].Kod", false, true).Typ(), varEmpty);
    EXPECT_EQ(firma.KlasaIPole(u"Faktury.Towary[0].KodCN").Klasa, &TTowar::KlasaStat());

    firma.Rabaty().KopiujZArray({2.5, 4});
    EXPECT_EQ(firma.GetVariantowoWgSciezki(u"Rabaty[0]").Typ(), varDouble);
    EXPECT_EQ(firma.GetTekstowoWgSciezki(u"Rabaty[1]"), u"4");
    EXPECT_EQ(firma.GetTekstowoWgSciezki(u"Rabaty[2]"), u"");
    TStringList linie;
    firma.WpiszDoStrings(linie, {TFirma::nrRabaty, u"Faktury.Towary[2].Ilosc"});
    EXPECT_EQ(linie.Count(), 3);
}

TEST(Sciezki, DajSciezkeDoSiebie) {
    TFirma firma;
    TListaTowarow& towary = firma.Faktury().Towary();
    towary.Dodaj();
    const TTowar& skladnik = towary.Dodaj().Skladniki().Dodaj();
    TTowar luzny(&firma);

    EXPECT_EQ(skladnik.DajSciezkeDoSiebie(), u"Faktury.Towary[1].Skladniki[0]");
    EXPECT_EQ(
        skladnik.DajSciezkeDoSiebie({.OdObiektu = towary[1], .NrPodpola = TTowar::nrKodCN}), u"Skladniki[0].KodCN");
    EXPECT_EQ(skladnik.DajSciezkeDoSiebie({.NaEkran = true, .NrPodpola = TTowar::nrKodCN}),
        u"Faktury -> Towary (2) -> Skladniki (1) -> Kod CN");
    EXPECT_EQ(skladnik.DajSciezkeDoSiebie({.BezIndeksow = true}), u"Faktury.Towary[].Skladniki[]");
    EXPECT_EQ(towary.DajSciezkeDoSiebie({.NrPodpola = 1}), u"Faktury.Towary[1]");
    EXPECT_EQ(skladnik.DajSciezkeDoSiebie({.OdObiektu = towary[0]}), u"");
    EXPECT_EQ(firma.DajSciezkeDoSiebie({.NrPodpola = TFirma::nrNazwa}), u".Nazwa");
    EXPECT_EQ(luzny.DajSciezkeDoSiebie(), u"Firma");  // in no field of its parent

    EXPECT_EQ(firma.SciezkaNaEkran(u"Faktury.Towary[1].KodCN"), u"Faktury -> Towary (2) -> Kod CN");
    EXPECT_EQ(firma.SciezkaNaEkran(u"siedziba.miasto"), u"Siedziba -> Miejscowość");
    EXPECT_EQ(firma.SciezkaNaEkran(u"Nieznane[Max].Pole"), u"Nieznane (Max) -> Pole");
    EXPECT_EQ(firma.SciezkaNaEkran(u"Faktury.Towary[1"), u"Faktury -> Towary[1");
}

TEST(WielePol, WpiszDane) {
    TFirma firma;
    TFirma wlasciciel;
    wlasciciel.SetNazwa(u"Port"_s);
    TAdres adres;
    adres.SetNrDomu(7);
    firma.WpiszDane({TFirma::nrNazwa, u"Siedziba.Miasto", TFirma::nrRefWlasciciel},
        {QByteArray("\x8c"
                    "wit"),
            u"Sopot", &wlasciciel});
    EXPECT_EQ(firma.Nazwa(), u"Świt");
    EXPECT_EQ(firma.Siedziba().Miasto(), u"Sopot");
    EXPECT_EQ(firma.RefWlasciciel(), &wlasciciel);
    firma.WpiszDane({TFirma::nrSiedziba, TFirma::nrNazwa}, {&adres, nullptr});
    EXPECT_EQ(firma.Siedziba().NrDomu(), 7);
    EXPECT_FALSE(firma.GetMaWartosc(TFirma::nrNazwa));
    firma.WpiszDane({u"RefWlasciciel"}, {nullptr});
    EXPECT_EQ(firma.RefWlasciciel(), nullptr);
    EXPECT_EQ(wlasciciel.Nazwa(), u"Port");
    firma.WpiszDane({u"RefWlasciciel"}, {&wlasciciel});
    EXPECT_EQ(firma.RefWlasciciel(), &wlasciciel);
    EXPECT_EQ(&firma.Inicjuj({TFirma::nrNazwa}, {5}), &firma);
    EXPECT_EQ(firma.Nazwa(), u"5");
    EXPECT_EQ(firma.SiedzibaLubNic(), nullptr);
    firma.WpiszDane({TFirma::nrNazwa}, {u"a", u"more values than fields"});
    EXPECT_EQ(firma.Nazwa(), u"a");

    TPoleInteger liczba;
    const std::vector<std::pair<std::function<void()>, QString>> bledy = {
        {[&] { firma.WpiszDane({u"Siedziba.Kod"}, {1}); }, u"DajObiektIPoleWg: Błędne podpole = \"Siedziba.Kod\""_s},
        {[&] { firma.WpiszDane({qint64(1)}, {1}); }, u"DajObiektIPoleWg: Błędny typ indeksu"_s},
        {[&] { firma.WpiszDane({0}, {&TFirma::KlasaStat()}); }, u"WD: Błędny typ wartości 8"_s},
        {[&] { firma.WpiszDane({0}, {&liczba}); },
            u"Błąd inicjalizacji w TFirma:\rpróba wpisania wartości typu TPoleInteger do pola Nazwa"_s},
        {[&] {
             firma.WpiszDane({0, 1}, {1});
         },
            u"WpiszDane: pola i wartości nie są parami"_s},
    };
    for (const auto& [wpisz, tresc] : bledy)
        EXPECT_EQ(TrescBledu(wpisz), tresc);
}

TEST(WielePol, Pytania) {
    TFirma firma;
    EXPECT_FALSE(firma.PolaMajaWartosc({-1}, kpdKtorekolwiek));
    firma.SetRefWlasciciel(&firma);
    EXPECT_TRUE(firma.PolaMajaWartosc({-1}, kpdKtorekolwiek));
    EXPECT_FALSE(firma.PolaMajaWartosc({-1}, kpdWszystkie));
    EXPECT_FALSE(firma.PolaMajaWartosc({}, kpdWszystkie));
    firma.Siedziba().SetMiasto(u"Ełk"_s);
    EXPECT_TRUE(firma.PolaMajaWartosc({TFirma::nrRefWlasciciel, u"Siedziba.Miasto"}, kpdWszystkie));
    EXPECT_FALSE(firma.PolaMajaWartosc({TFirma::nrRefWlasciciel, u"Siedziba.Literowka"}, kpdWszystkie));
    EXPECT_TRUE(firma.PolaMajaWartosc({TFirma::nrNazwa, u"Siedziba.Miasto"}, kpdKtorekolwiek));
    EXPECT_TRUE(firma.PolaPusteOprocz({TFirma::nrRefWlasciciel, TFirma::nrSiedziba}));
    EXPECT_FALSE(firma.PolaPusteOprocz({TFirma::nrSiedziba}));
    EXPECT_EQ(firma.DajJakoVariant(u"Siedziba.Miasto").JakoTekst(), u"Ełk");
    EXPECT_EQ(firma.DajJakoVariant(u"Nazwa").Typ(), varNull);

    TStringList lista;
    lista.Add(u"stara"_s);
    EXPECT_TRUE(firma.WpiszDoStrings(lista, {u"Siedziba.Miasto", TFirma::nrNazwa}));
    EXPECT_EQ(lista.Text(), u"Ełk\r\n\r\n");
    EXPECT_FALSE(firma.WpiszDoStrings(lista, {TFirma::nrNazwa}, false, true));
    TFirma wlasciciel;
    wlasciciel.SetNazwa(u"Port"_s);
    firma.SetRefWlasciciel(&wlasciciel);
    EXPECT_TRUE(firma.WpiszDoStrings(lista, {u"RefWlasciciel"}));
    EXPECT_EQ(lista.Text(), wlasciciel.GetJakoString() + u"\r\n"_s);
    EXPECT_EQ(TrescBledu([&] { firma.WpiszDoStrings(lista, {1.5}); }), u"TFirma.WpiszDoStrings: Błędny typ indeksu");
}

TEST(Obiekty, ZnajaRodzicow) {
    TFirma firma;
    TTowar& towar = firma.Faktury().Towary().Dodaj();
    EXPECT_EQ(&towar.DajKorzen(), &firma);
    EXPECT_EQ(&firma.DajKorzen(), &firma);
    EXPECT_EQ(towar.DajRodzica(TFaktura::KlasaStat()), firma.FakturyLubNic());
    EXPECT_EQ(towar.DajRodzica(TTowar::KlasaStat()), nullptr);
}

TEST(Obiekty, ZwolnijLinki) {
    TFirma firma;
    TFirma wlasciciel;
    TTowar obcy;
    firma.SetRefWlasciciel(&wlasciciel);
    wlasciciel.SetRefWlasciciel(&firma);
    firma.Faktury().Wybrane().DodajObiekt(obcy);
    firma.Faktury().Towary().Dodaj().SetRefOpakowanie(&obcy);
    firma.ZwolnijLinki();
    EXPECT_EQ(wlasciciel.RefWlasciciel(), nullptr);
    EXPECT_FALSE(wlasciciel.MaJakiesRef() || obcy.MaJakiesRef());
    EXPECT_EQ(firma.Faktury().Towary().GetIleObiektow(), 1);
}

TEST(Obiekty, MoznaCzytacDaneTypu) {
    JadroKlas().RejestrujKlase(TFaktura::KlasaStat());
    JadroKlas().RejestrujKlase(TTowar::KlasaStat());
    const TTowarCelny towar;
    for (const QStringView nazwa : {u"TTOWARCELNY", u"TowarCelny", u"__TTowarCelny", u"TTowar", u"tobiekt"})
        EXPECT_TRUE(towar.MoznaCzytacDaneTypu(nazwa)) << nazwa.toString().toStdString();
    for (const QStringView nazwa : {u"TFaktura", u"TInny", u"_", u""})
        EXPECT_FALSE(towar.MoznaCzytacDaneTypu(nazwa)) << nazwa.toString().toStdString();
}

TEST(Obiekty, WykonajWDrzewie) {
    TFirma firma;
    TFirma wlasciciel;
    firma.SetRefWlasciciel(&wlasciciel);
    wlasciciel.SetRefWlasciciel(&firma);
    wlasciciel.Siedziba().SetNrDomu(1);
    const auto ile = [&](const TKlasa* klasa, bool referencjeTez) {
        int licznik = 0;
        EXPECT_TRUE(firma.WykonajWDrzewie([&](TObiektBazowy&) { return ++licznik; }, klasa, referencjeTez));
        return licznik;
    };
    EXPECT_EQ(ile(nullptr, false), 1);
    EXPECT_EQ(ile(nullptr, true), 3);
    EXPECT_EQ(ile(&TAdres::KlasaStat(), true), 1);
    int krok = 0;
    EXPECT_FALSE(firma.WykonajWDrzewie([&](TObiektBazowy&) { return ++krok < 2; }, nullptr, true));
    EXPECT_EQ(krok, 2);
}
