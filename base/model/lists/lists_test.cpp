#include "base/model/class_kernel.h"
#include "example/goods.h"
#include "testing/printing.h"

namespace {

std::unique_ptr<TListaTowarow> Towary(std::initializer_list<int> ilosci) {
    auto lista = std::make_unique<TListaTowarow>();
    for (const int ilosc : ilosci)
        lista->Dodaj().SetIlosc(ilosc);
    return lista;
}

std::vector<int> Ilosci(const TListaBazowa& lista) {
    std::vector<int> ilosci;
    for (const TObiektBazowy& obiekt : lista)
        ilosci.push_back(static_cast<const TTowar&>(obiekt).Ilosc());
    return ilosci;
}

using TIlosci = std::vector<int>;

}  // namespace

// ---- Places.

TEST(Lista, PojemnoscRosnieIMalejeWedlugReguly) {
    TTowar towar;
    TListaWskObiektow lista;
    std::vector<int> pojemnosci;
    while (lista.GetIleObiektow() < 141) {
        lista.DodajObiekt(towar);
        if (pojemnosci.empty() || pojemnosci.back() != lista.PojemnoscListy())
            pojemnosci.push_back(lista.PojemnoscListy());
    }
    EXPECT_EQ(pojemnosci, (TIlosci{4, 8, 12, 28, 44, 60, 76, 92, 108, 124, 140, 157}));

    lista.SkrocListe(31);
    lista.SetPojemnoscListy(40);
    lista.UsunObiekt(0);
    EXPECT_EQ(lista.PojemnoscListy(), 40);  // a quarter is free
    lista.UsunObiekt(0);
    EXPECT_EQ(lista.PojemnoscListy(), 32);  // more than that
    lista.SkrocListe(5, true);
    EXPECT_EQ(lista.PojemnoscListy(), 32);
    lista.ZerujDane();
    EXPECT_EQ(lista.PojemnoscListy(), 0);
}

TEST(Lista, MiejscaPozaListaToJejKonce) {
    const auto lista = Towary({1, 2, 3});
    lista->Dodaj(-5).SetIlosc(0);
    lista->Dodaj(100).SetIlosc(4);
    EXPECT_EQ(Ilosci(*lista), (TIlosci{0, 1, 2, 3, 4}));
    EXPECT_EQ(lista->GetObiekty(-1), nullptr);
    EXPECT_EQ(lista->GetObiekty(5), nullptr);
    lista->UsunObiekt(5);
    EXPECT_FALSE(lista->PrzeniesObiekt(0, 5));
    EXPECT_FALSE(lista->PrzeniesObiekt(1, 1));
    EXPECT_TRUE(lista->PrzeniesObiekt(0, 2));
    EXPECT_EQ(Ilosci(*lista), (TIlosci{1, 2, 0, 3, 4}));
    EXPECT_TRUE(lista->PrzeniesObiekt(4, 1));
    EXPECT_EQ(Ilosci(*lista), (TIlosci{1, 4, 2, 0, 3}));
}

TEST(Lista, ZmieniaSiePodczasPrzegladania) {
    const auto lista = Towary({1, 2, 3, 4});
    TIlosci odwiedzone;
    for (const TTowar& towar : lista->OdKonca()) {
        const int ilosc = odwiedzone.emplace_back(towar.Ilosc());
        if (ilosc == 3) lista->UsunObiekt(2);
        if (ilosc == 2) lista->SkrocListe(1);
    }
    EXPECT_EQ(odwiedzone, (TIlosci{4, 3, 2, 1}));
    for (const TTowar& towar : *lista)
        if (towar.Ilosc() < 4) lista->Dodaj().SetIlosc(towar.Ilosc() + 1);
    EXPECT_EQ(Ilosci(*lista), (TIlosci{1, 2, 3, 4}));
}

// ---- Owners.

TEST(Lista, WlascicielZwalniaAWyjetyZyje) {
    const auto lista = Towary({1, 2, 3, 4, 5});
    TListaRefObiektow zywe;
    for (TTowar& towar : *lista)
        zywe.DodajObiekt(towar);
    const std::unique_ptr<TObiektBazowy> wyjety = lista->WyjmijObiekt(1);
    EXPECT_EQ(wyjety->Rodzic(), nullptr);
    lista->UsunObiektyWgFun([&](int nr) { return (*lista)[nr]->Ilosc() == 3; });
    EXPECT_EQ(Ilosci(zywe), (TIlosci{1, 2, 4, 5}));
    EXPECT_TRUE(lista->UsunTeObiekty(zywe));  // which loses them meanwhile
    EXPECT_EQ(Ilosci(zywe), (TIlosci{2}));
    EXPECT_FALSE(lista->UsunTeObiekty(zywe));
}

TEST(Lista, PrzeniesioneZmieniajaRodzica) {
    const auto a = Towary({1, 2, 3});
    const auto b = Towary({4, 5});
    const auto cel = Towary({9});
    TListaWskObiektow wybrane;
    for (TObiektBazowy* obiekt : {a->GetObiekty(2), b->GetObiekty(0), cel->GetObiekty(0), a->GetObiekty(0)})
        wybrane.DodajObiekt(*obiekt);
    EXPECT_TRUE(cel->PrzeniesTeObiekty(wybrane, -3));
    EXPECT_EQ(Ilosci(*cel), (TIlosci{3, 4, 1, 9}));
    EXPECT_TRUE(cel->PrzeniesDane(*b, 1));
    EXPECT_TRUE(cel->PrzeniesZListy(*a, 0));
    EXPECT_FALSE(cel->PrzeniesZListy(*a, 0));
    EXPECT_FALSE(cel->PrzeniesDane(*a));
    EXPECT_EQ(Ilosci(*cel), (TIlosci{3, 5, 4, 1, 9, 2}));
    EXPECT_EQ(a->PojemnoscListy() + b->PojemnoscListy(), 4);
    for (const TTowar& towar : *cel)
        EXPECT_EQ(towar.Rodzic(), cel.get());
}

TEST(Lista, ObceObiektyZostajaGdzieBylyZanimCokolwiekSieRuszy) {
    const auto zwykle = Towary({1, 2});
    TListaTowarowCelnych celne;
    TListaWskObiektow wskazniki;
    wskazniki.DodajObiekt(*zwykle->GetObiekty(0));
    EXPECT_THROW(celne.PrzeniesDane(*zwykle), QVException);
    EXPECT_THROW(celne.PrzeniesZListy(*zwykle, 0), QVException);
    EXPECT_THROW(zwykle->PrzeniesDane(wskazniki), QVException);  // they would have two owners
    EXPECT_THROW(wskazniki.PrzeniesDane(*zwykle), QVException);  // or none
    EXPECT_EQ(Ilosci(*zwykle), (TIlosci{1, 2}));
    celne.Dodaj().SetIlosc(3);
    EXPECT_TRUE(zwykle->PrzeniesDane(celne));
}

TEST(Lista, ZeSobaSamaIZWlasnaCzescia) {
    const auto lista = Towary({1, 2});
    EXPECT_TRUE(lista->DopiszDane(*lista));
    EXPECT_EQ(Ilosci(*lista), (TIlosci{1, 2, 1, 2}));
    EXPECT_FALSE(lista->PrzeniesDane(*lista));
    lista->PrzepnijLubKopiuj(*lista);
    EXPECT_EQ(lista->GetIleObiektow(), 4);

    TListaTowarow& czesc = (*lista)[1]->Skladniki();
    czesc.Dodaj().SetIlosc(7);
    czesc.Dodaj().Skladniki().Dodaj().SetIlosc(8);
    lista->PrzepnijLubKopiuj(czesc);
    EXPECT_EQ(Ilosci(*lista), (TIlosci{7, 0}));
    (*lista)[1]->Skladniki().PrzepnijLubKopiuj(*lista);
    EXPECT_EQ(Ilosci((*lista)[1]->Skladniki()), (TIlosci{7, 0}));
    EXPECT_EQ(lista->GetIleObiektow(), 2);
}

TEST(Lista, PrzepinaTeSameKlasyAKopiujePokrewne) {
    const auto lista = Towary({1});
    const auto zrodlo = Towary({2, 3});
    const TObiektBazowy* pierwszy = zrodlo->GetObiekty(0);
    lista->PrzepnijLubKopiuj(*zrodlo);
    EXPECT_EQ(lista->GetObiekty(0), pierwszy);
    EXPECT_EQ(lista->GetIleObiektow(), 2);
    EXPECT_EQ(zrodlo->PojemnoscListy(), 0);
    TListaTowarowCelnych celne;
    celne.PrzepnijLubKopiuj(*lista);
    EXPECT_EQ(Ilosci(celne), Ilosci(*lista));
    EXPECT_TRUE(lista->MoznaKopiowacZListy(TListaTowarowCelnych::KlasaStat()));
    EXPECT_FALSE(lista->MoznaKopiowacZListy(TListaRefObiektow::KlasaStat()));
}

TEST(Lista, KopiowanieOdcinaReferencjeDoZastapionych) {
    const auto lista = Towary({1, 2, 3});
    TListaRefObiektow wybrane;
    for (TTowar& towar : *lista)
        wybrane.DodajObiekt(towar);
    lista->KopiujDane(*Towary({4}));
    EXPECT_EQ(Ilosci(*lista), (TIlosci{4}));
    EXPECT_TRUE(wybrane.ListaPusta());
}

TEST(Lista, CzytaDaneZapisaneJakoTablica) {
    const TListaTowarowCelnych lista;
    JadroKlas().RejestrujKlase(TTowar::KlasaStat());
    EXPECT_TRUE(lista.MoznaCzytacDaneTypu(u"TArrayOfTTowarCelny"));
    EXPECT_TRUE(lista.MoznaCzytacDaneTypu(u"arrayofttowar"));
    EXPECT_TRUE(lista.MoznaCzytacDaneTypu(u"TListaTowarowCelnych"));
    EXPECT_FALSE(lista.MoznaCzytacDaneTypu(u"TArrayOfTFaktura"));
    JadroKlas().WyrejestrujKlase(TTowar::KlasaStat());
}

TEST(Kolekcja, KazdyElementMaSwojaKlase) {
    TKolekcjaObiektow zrodlo;
    zrodlo.DopiszObiekt(TTowar()).SetJakoString(u"object TTowar Ilosc=1 end"_s);
    zrodlo.DopiszObiekt(TFaktura());
    zrodlo.DopiszObiekt(TTowarCelny());
    TKolekcjaObiektow cel;
    const TObiektBazowy& pierwszy = cel.DopiszObiekt(TTowar());
    cel.DopiszObiekt(TTowar());
    cel.KopiujDane(zrodlo);
    EXPECT_EQ(cel.GetObiekty(0), &pierwszy);
    EXPECT_EQ(static_cast<const TTowar&>(pierwszy).Ilosc(), 1);
    EXPECT_EQ(&cel.GetObiekty(1)->Klasa(), &TFaktura::KlasaStat());
    EXPECT_EQ(&cel.GetObiekty(2)->Klasa(), &TTowarCelny::KlasaStat());
    EXPECT_EQ(cel.GetObiekty(1)->Rodzic(), &cel);
}

TEST(Lista, WpieteObiektyWracaja) {
    TTowar rodzic;
    auto zNazwy = std::make_unique<TTowar>(&rodzic);
    const auto zrodlo = Towary({1, 2});
    TListaWskObiektow obce;
    obce.DodajObiekt(*zNazwy);
    obce.DodajObiekt(*zrodlo->GetObiekty(1));
    const auto lista = Towary({5});
    {
        const TWpiecieObiektow wpiecie(*lista, obce);
        EXPECT_EQ(Ilosci(*lista), (TIlosci{5, 0, 2}));
        EXPECT_EQ(zNazwy->Rodzic(), lista.get());
        lista->PrzeniesObiekt(0, 2);
    }
    EXPECT_EQ(Ilosci(*lista), (TIlosci{5}));
    EXPECT_EQ(zrodlo->GetObiekty(1)->Rodzic(), zrodlo.get());
    EXPECT_EQ(zNazwy->Rodzic(), &rodzic);
    EXPECT_TRUE(rodzic.MaRefOd(*zNazwy));

    TListaTowarowCelnych celne;
    EXPECT_THROW(TWpiecieObiektow(celne, obce), QVException);
    EXPECT_TRUE(celne.ListaPusta());
}

// ---- Objects of others.

TEST(ListaRef, StoiWObiekcieDopokiGoMa) {
    TTowar a;
    TTowar b;
    TListaRefObiektow lista;
    for (TTowar* towar : {&a, &b, &a})
        lista.DodajObiekt(*towar);
    lista.UsunObiekt(0);
    EXPECT_TRUE(a.MaRefOd(lista));
    lista.DodajObiekt(a, 0);
    lista.SkrocListe(2);
    EXPECT_TRUE(a.MaRefOd(lista));

    TListaRefObiektow inna;
    EXPECT_TRUE(inna.PrzeniesDane(lista));
    EXPECT_FALSE(a.MaRefOd(lista));
    EXPECT_EQ(lista.PrzeniesZListy(inna, 0), &a);
    EXPECT_TRUE(a.MaRefOd(lista));
    EXPECT_FALSE(a.MaRefOd(inna));
    inna.ZerujDane();
    EXPECT_FALSE(b.MaJakiesRef());
}

TEST(ListaRef, ZwolnionyObiektZnikaZKazdegoMiejsca) {
    TListaRefObiektow lista;
    TTowar zostaje;
    {
        TTowar towar;
        for (TTowar* kolejny : {&towar, &zostaje, &towar})
            lista.DodajObiekt(*kolejny);
    }
    ASSERT_EQ(lista.GetIleObiektow(), 1);
    EXPECT_EQ(lista.GetObiekty(0), &zostaje);
}

TEST(ListaWsk, JakoZbiorWedlugAdresow) {
    const auto towary = Towary({1, 2, 3, 4, 5});
    TListaWskObiektow zbior;
    for (const int nr : {3, 0, 4, 2})
        EXPECT_TRUE(zbior.DolaczObiektGdyBrak(*towary->GetObiekty(nr)));
    for (const int nr : {2, 0, 3, 4})
        EXPECT_FALSE(zbior.DolaczObiektGdyBrak(*towary->GetObiekty(nr)));
    EXPECT_TRUE(zbior.WyszukajTenObiekt(*towary->GetObiekty(2)));
    EXPECT_FALSE(zbior.WyszukajTenObiekt(*towary->GetObiekty(1)));
}

TEST(ListaWsk, PorownanieWedlugTrybuReferencji) {
    TFaktura a;
    TFaktura b;
    for (TFaktura* faktura : {&a, &b}) {
        faktura->Towary().Dodaj().SetIlosc(1);
        faktura->Towary().Dodaj().SetIlosc(1);
    }
    a.Wybrane().DodajObiekt(*a.Towary()[0]);
    b.Wybrane().DodajObiekt(*b.Towary()[1]);
    const auto porownaj = [&](TTrybPorownRef tryb) {
        TPorownywaczDanych porownywacz(&a, &b, {.Referencje = tryb});
        return a.Wybrane().Porownaj(b.Wybrane(), &porownywacz);
    };
    EXPECT_EQ(porownaj(tprRefJakoWskazn), 0);
    EXPECT_EQ(porownaj(tprRefJakoSciezki), -1);
    b.Wybrane().DodajObiekt(*b.Towary()[0]);
    EXPECT_EQ(porownaj(tprRefJakoWskazn), -1);
    EXPECT_EQ(porownaj(tprIgnorujRef), 0);
}

namespace {

class TListaWskCelnych : public TListaTyp<TTowarCelny, TListaWskObiektow> {
    LISTA(TListaWskCelnych);
};
LISTA_DEF(TListaWskCelnych);

}  // namespace

TEST(ListaWsk, PrzyjmujeTylkoSwojaKlase) {
    TTowar towar;
    TTowarCelny celny;
    TListaWskCelnych lista;
    lista.DodajObiekt(celny);
    EXPECT_THROW(lista.DodajObiekt(towar), QVException);
    for (TTowarCelny& element : lista)
        EXPECT_EQ(&element, &celny);
    EXPECT_EQ(lista[0], &celny);
}

TEST(ListaWsk, CudzeObiektyNieSaCzesciaDrzewa) {
    TTowar cudzy;
    cudzy.SetKodCN(u" 84 "_s);
    TFaktura faktura;
    faktura.SetNumer(u" F/1 "_s);
    faktura.Wybrane().DodajObiekt(cudzy);
    faktura.Wybrane().DodajObiekt(faktura);
    const auto ile = [&](bool referencjeTez) {
        int licznik = 0;
        faktura.WykonajWDrzewie([&](TObiektBazowy&) { return ++licznik; }, nullptr, referencjeTez);
        return licznik;
    };
    EXPECT_EQ(ile(false), 2);  // the invoice and its list
    EXPECT_EQ(ile(true), 3);
    faktura.UsunZnakiSterujZPol(true);
    faktura.PrzytnijPolaWgRozm(true, true, true);
    faktura.TrymujPolaTekstowe(true);
    EXPECT_EQ(faktura.Numer(), u"F/1");
    EXPECT_EQ(cudzy.KodCN(), u" 84 ");
}

TEST(ListaWsk, NieMaPustychMiejsc) {
    const auto towary = Towary({1, 2});
    TListaWskObiektow lista;
    lista.DopiszDane(*towary);
    lista.WyrownajDoListy(*Towary({1}));
    EXPECT_EQ(lista.GetIleObiektow(), 1);
    EXPECT_EQ(TrescBledu([&] { lista.WyrownajDoListy(*towary); }), u"Brak wyrównania do listy w TListaWskObiektow");
}

// ---- As a field of an object.

TEST(Lista, JakoPoleObiektu) {
    TTowar towar;
    TListaTowarow& lista = towar.Skladniki();
    EXPECT_FALSE(towar.GetMaWartosc(TTowar::nrSkladniki));
    EXPECT_EQ(lista.OpisTekstowy(), u"0 elem.");
    lista.Dodaj();
    lista.Dodaj().SetKodCN(u"84"_s);
    EXPECT_EQ(lista.WartWgMaski(u"*"_s), u"2");
    EXPECT_TRUE(lista.PoleNiepuste(TTowar::nrKodCN));
    EXPECT_FALSE(lista.PoleNiepuste(TTowar::nrIlosc));
    EXPECT_FALSE(lista.PoleMaDaneDoZapisu(0));
    EXPECT_TRUE(lista.PoleMaDaneDoZapisu(1));
    EXPECT_FALSE(lista.PoleMaDaneDoZapisu(2));
    lista.SetMaWartosc(0, false);
    EXPECT_EQ(lista.GetIleObiektow(), 1);
    int krokow = 0;
    EXPECT_FALSE(towar.WykonajWDrzewie([&](TObiektBazowy&) { return ++krokow < 3; }));
    EXPECT_EQ(krokow, 3);  // the object, its list, the element
    lista.SetMaWartosc(-1, false);
    EXPECT_TRUE(lista.ListaPusta());
}

namespace {

// When one of these is freed, the first of its list goes as well.
class TZrywajacy : public TTowar {
    KLASA(TZrywajacy, TTowar);

    void ZerujDane() override {
        if (FLista && !FLista->ListaPusta()) FLista->UsunObiekt(0);
        TTowar::ZerujDane();
    }

    TListaZObiektami* FLista = nullptr;
};
KLASA_DEF(TZrywajacy);

}  // namespace

TEST(Lista, ZwalnianyElementMozeUsuwacInne) {
    const auto zlista = [](int ile) {
        auto lista = std::make_unique<TListaTowarow>();
        for (int i = 0; i < ile; ++i) {
            auto towar = std::make_unique<TZrywajacy>();
            towar->SetIlosc(i);
            towar->FLista = lista.get();
            lista->DodajObiekt(std::move(towar));
        }
        return lista;
    };
    auto lista = zlista(5);
    lista->SkrocListe(2);
    EXPECT_TRUE(lista->ListaPusta());
    lista = zlista(6);
    lista->UsunObiektyWgFun([](int nr) { return nr % 3 == 2; });
    EXPECT_TRUE(lista->ListaPusta());
    lista = zlista(7);
}
