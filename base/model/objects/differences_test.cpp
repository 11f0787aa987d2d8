#include "base/model/lists/text_list_field.h"
#include "base/model/objects/differences.h"
#include "testing/printing.h"

namespace {

class TUmowy;

class TUmowa : public TObiekt {
    KLASA(TUmowa, TObiekt);
    POLE(0, Nazwa, TPoleString);
    POLE(1, Od, TPoleDateTime);
    POLE(2, Obca, TPoleWideString);
    POLE(3, Stan, TPoleInteger, .zapisywane = false);
    POLE_REF(4, Glowna, TUmowa);
    PODOBIEKT(5, Aneks, TUmowa);
    PODOBIEKT(6, Umowy, TUmowy);
    PODOBIEKT(7, Uwagi, TPoleStrList);
    PODOBIEKT(8, Numery, TPoleIntList);
};
KLASA_DEF(TUmowa);

class TUmowy : public TListaTyp<TUmowa> {
    LISTA(TUmowy);
};
LISTA_DEF(TUmowy);

struct Roznice : testing::Test {
    QString Opis(TStale pola = {}, const TOpcjeRoznic& opcje = {}) {
        PorownajObiekty(Bylo, Jest, Lista, pola, opcje);
        return Lista.OpisTekstowy().replace(u"\r\n"_s, u"|"_s);
    }

    TUmowa Bylo, Jest;
    TListaRoznic Lista;
};

}  // namespace

TEST_F(Roznice, PolaObiekty) {
    EXPECT_FALSE(PorownajObiekty(Bylo, Jest, Lista));
    Bylo.SetNazwa(u"stara"_s);
    Jest.SetNazwa(u"nowa"_s);
    Bylo.SetObca(u"Ж"_s);
    Jest.SetStan(1);  // not stored
    Jest.Aneks().SetNazwa(u"A1"_s);
    Jest.Aneks().SetObca(u"Łódź"_s);
    EXPECT_EQ(Opis(), u"Nazwa: stara -> nowa|Obca: Ж -> |Aneks (dodano) :|  Nazwa: A1|  Obca: Łódź|");
    EXPECT_EQ(Opis({}, {.WszystkiePola = true}).count(u"Stan:  -> 1|"), 1);
    EXPECT_EQ(Opis({TUmowa::nrNazwa, u"Aneks.Nazwa"}), u"Nazwa: stara -> nowa|Aneks.Nazwa:  -> A1|");
    EXPECT_EQ(Opis({TUmowa::nrAneks, u"NAZWA"}, {.OproczPol = true}), u"Obca: Ж -> |");
    EXPECT_EQ(TrescBledu([&] { Opis({u"Aneks.Nazwa"}, {.OproczPol = true}); }),
        u"WyznaczRozniceObiekt: błędne podpole = Nazwa");
    EXPECT_EQ(TrescBledu([&] { Opis({true}); }), u"WyznaczRozniceObiekt: błędny typ indeksu = 1");
}

TEST_F(Roznice, Listy) {
    for (TUmowa* umowa : {&Bylo, &Jest}) {
        umowa->Umowy().Dodaj().SetNazwa(u"a"_s);
        umowa->Uwagi().SetJakoString(u"raz\r\ndwa\r\n"_s);
        umowa->SetGlowna(umowa->Umowy()[0]);  // each its own: the same place
    }
    EXPECT_EQ(Opis(), u"");
    Jest.Umowy()[0]->SetNazwa(u"b"_s);
    Jest.Umowy().Dodaj().SetNazwa(u"c"_s);
    Jest.SetGlowna(Jest.Umowy()[1]);
    Jest.Uwagi().Wartosc.SetStrings(1, u"trzy"_s);
    Bylo.Uwagi().Wartosc.Add(u"cztery"_s);
    Bylo.Numery().DodajZakres(1, 2);
    Jest.Numery().DodajWartosc(3);
    EXPECT_EQ(Opis(),
        u"Glowna: Umowy[0] -> Umowy[1]|"
        "Umowy[1] :|  Nazwa: a -> b|Umowy[2] (dodano) :|  Nazwa: c|"
        "Uwagi[2] : dwa -> trzy|Uwagi[3] (usunięto) : cztery|"
        "Numery: 1 2 -> 3|");
    EXPECT_TRUE(Lista.OpisTekstowyWide().contains(u"Uwagi[1] : dwa -> trzy"));
    EXPECT_EQ((*Lista[1]->Podp()[0]).Podp()[0]->SciezkaDoPola(), u"Umowy[0].Nazwa");
    TStringList nazwy;
    Lista.DajNazwyZmienPol(nazwy);
    EXPECT_EQ(nazwy.CommaText(), u"Glowna,Umowy.Nazwa,Umowy.Nazwa,Uwagi,Uwagi,Numery");
}

TEST_F(Roznice, OdbiorcaZmieniaWiersze) {
    Jest.SetNazwa(u"nowa"_s);
    Jest.SetOd(EncodeTime(12, 30, 0));
    Opis();
    const auto odbiorca = [](const TRoznica&, QString& pole, QString&, QString&) {
        pole = pole == u"Nazwa" ? u""_s : u"inaczej"_s;
        return true;
    };
    EXPECT_EQ(Lista.DajOpisTekstowy(odbiorca), u"inaczej\r\n");
    EXPECT_TRUE(Lista.DajOpisTekstowyWide(odbiorca).startsWith(u":  -> nowa\r\ninaczej:  -> "));

    Lista[1]->SetBylo(u"2024-01-01 12:30"_s);
    Lista[1]->SetJest(u"1899-12-30 12:30"_s);
    Lista.UsunZeroweDaty();
    EXPECT_EQ(Lista[1]->OpisTekstowy(), u"Od: 2024-01-01 12:30 -> 12:30\r\n");
}

TEST_F(Roznice, OpisujeWczytanyElementONajwiekszymNumerze) {
    TRoznica& roznica = Lista.Dodaj();
    roznica.SetPole(u"Uwagi"_s);
    roznica.Podp().Dodaj().SetElem(std::numeric_limits<int>::max());
    EXPECT_TRUE(Lista.OpisTekstowy().contains(u"[2147483648]")) << QStringView(Lista.OpisTekstowy());
}
