/*
 * Checks how one field is gathered from a whole list as text, number or lines, and how paths lead
 * to elements, their classes and fields. Opisy makes a list from descriptions alone, and the
 * amounts are set afterwards where a case needs them, so the others stay without a value. The
 * cases with paths compare the object returned with the element expected, or the text of the
 * error. Where nothing should be found, null is expected.
 */
#include "example/goods.h"
#include "testing/printing.h"

namespace {

// One text and one currency field are enough for joining texts, exact sums and filters on two
// fields.
class TKwota : public TObiekt {
    KLASA(TKwota, TObiekt);
    POLE(0, Opis, TPoleString);
    POLE(1, Kwota, TPoleCurrency);
};
KLASA_DEF(TKwota);

class TListaKwot : public TListaTyp<TKwota> {
    LISTA(TListaKwot);
};
LISTA_DEF(TListaKwot);

std::unique_ptr<TListaKwot> Opisy(std::initializer_list<QString> opisy) {
    auto lista = std::make_unique<TListaKwot>();
    for (const QString& opis : opisy)
        lista->Dodaj().SetOpis(opis);
    return lista;
}

}  // namespace

TEST(WartosciListy, TekstyWJednym) {
    // After trimming, " b " repeats b, B differs from it only by case, and " " is left empty, so
    // each option changes the result.
    const auto lista = Opisy({u"b"_s, u"a"_s, u" "_s, u"B"_s, u" b "_s});
    // Starts beyond the last element and ends at the first, which makes the walk go backward.
    constexpr TZakresElem wstecz = {NaKoniec, 0};
    // The order shows which duplicate stays: the first one met. Going backward that is " b " at 4,
    // so the result is b; B; a, while {3, -9} starts at B and reaches the plain b last.
    const std::vector<std::pair<TOpcjeListyWart, const char16_t*>> przypadki = {
        {{}, u"b,a,B, b "},
        {{.Trymuj = true}, u"b,a,B"},
        {{.RozmLiter = rlRozmLiterNiewazny, .Trymuj = true}, u"b,a"},
        {{.Duplikaty = dupAccept, .Trymuj = true, .Posortuj = true}, u"b,a,B,b"},
        {{.Trymuj = true, .PominPuste = false}, u"b,a,,B"},
        {{.RozmLiter = rlRozmLiterNiewazny, .Trymuj = true, .Posortuj = true}, u"a,b"},
        {{.Separator = u"; "_s, .Trymuj = true, .Zakres = wstecz}, u"b; B; a"},
        {{.Zakres = {1, 3}}, u"a,B"},
        {{.Zakres = {3, -9}}, u"B,a,b"},
        {{.Zakres = {7, 9}}, u""},
        {{.Zakres = {9, 7}}, u""},
    };
    for (const auto& [opcje, wynik] : przypadki) {
        EXPECT_EQ(lista->DajListeWartPola(TKwota::nrOpis, opcje), QStringView(wynik));
        // The same field is asked for by its name, which must give the same text.
        EXPECT_EQ(lista->DajListeWartPola(u"Opis", opcje), QStringView(wynik));
    }
    // The five numbers give 0, 1, 2, 0, 1, and the repeated ones are dropped by default.
    EXPECT_EQ(lista->DajListeWartWgFun([](int nr) { return QString::number(nr % 3); }, {}), u"0,1,2");
    EXPECT_EQ(TListaKwot().DajListeWartPola(u"Opis", {}), QString());
    // The trimmed " b " repeats b, and with dupError that throws instead of being skipped.
    EXPECT_THROW(lista->DajListeWartPola(u"Opis", {.Duplikaty = dupError, .Trymuj = true}), EStringListError);
    EXPECT_EQ(lista->DajMaxDlugPola(TKwota::nrOpis), 3);
}

TEST(WartosciListy, PrzezSciezke) {
    TListaTowarow lista;
    for (const char16_t* kod : {u"1", u"2"})
        lista.Dodaj().Skladniki().Dodaj().SetKodCN(QString::fromUtf16(kod));
    // Such a path is no field of the element itself, so it is followed anew for each one.
    EXPECT_EQ(lista.DajListeWartPola(u"Skladniki[0].KodCN", {}), u"1,2");
}

TEST(WartosciListy, LiczbyBezPustychPol) {
    const auto lista = Opisy({u"a"_s, u"b"_s, u"c"_s, u"d"_s});
    // No amount is set yet, and the minimum of nothing is 0.
    EXPECT_EQ(lista->DajMinWartPola(TKwota::nrKwota), 0);
    (*lista)[1]->SetKwota(Currency::ZeSkali(1));
    (*lista)[2]->SetKwota(Currency::ZeSkali(922337203685477580));
    (*lista)[3]->SetKwota(5);
    // Element 0 still has no amount. If it counted as 0, the minimum would be 0 and not the
    // smallest step.
    EXPECT_EQ(lista->DajMinCurrency(TKwota::nrKwota), Currency::ZeSkali(1));
    // In scaled units 5 is 50,000, and together with 1 and the large amount it gives this sum. It
    // has 18 digits, more than a double can hold, so the test fails if the addition goes through
    // double.
    EXPECT_EQ(lista->DajSumeCurrency(TKwota::nrKwota), Currency::ZeSkali(922337203685527581));
    EXPECT_EQ(lista->DajMaxCurrency(TKwota::nrKwota, {3, 3}), Currency(5));
    // Walks back over 3 and 2, so the tiny amount at 1 stays outside and 5 is the smallest.
    EXPECT_EQ(lista->DajMinWartPola(TKwota::nrKwota, {NaKoniec, 2}), 5);
    // The range reaches one past the end and is cut to element 3.
    EXPECT_EQ(lista->DajSumeWartPola(TKwota::nrKwota, {3, 4}), 5);
}

TEST(WartosciListy, DoListyTekstow) {
    const auto lista = Opisy({u"a"_s, u""_s, u"c"_s});
    TStringList teksty;
    teksty.Add(u"stara"_s);
    // The old line is cleared and the empty description skipped, leaving two lines from three
    // elements.
    lista->WpiszDoStrings(teksty, TKwota::nrOpis, false, true, true);
    EXPECT_EQ(teksty.CommaText(), u"a,c");
    EXPECT_EQ(teksty.Objects(1).Wskaznik<TObiekt>(), lista->GetObiekty(2));
    EXPECT_TRUE(lista->WpiszDoStrings(teksty, TKwota::nrOpis, {TKwota::nrOpis}, {u"c"}, true, false));
    // Case matters in this choice, so C fits nothing. The result is false although the list
    // already has lines.
    EXPECT_FALSE(lista->WpiszDoStrings(teksty, TKwota::nrOpis, {TKwota::nrOpis}, {u"C"}, true, false));
    EXPECT_EQ(teksty.CommaText(), u"a,c,c");
}

// ---- Paths.

TEST(SciezkiListy, Elementy) {
    // The first and last descriptions are equal and contain a semicolon, to test both the quotes
    // and the choice among equals.
    const auto lista = Opisy({u"A;B"_s, u"x"_s, u"A;B"_s});
    (*lista)[0]->SetKwota(1);
    (*lista)[2]->SetKwota(2);
    // The number is that of the expected element, and -1 means null. "A;B" alone gives the last
    // match, 2, while the amount 1 added to it points to 0.
    const std::vector<std::pair<const char16_t*, int>> przypadki = {{u"[0]", 0}, {u"[max]", 2}, {u"[3]", -1},
        {u"[-1]", -1}, {u"[Opis='A;B']", 2}, {u"[Opis='A;B';Kwota=1]", 0}, {u"[Opis=x;]", 1}, {u"[Opis=X]", -1},
        {u"[Opis=]", -1}, {u"[=x]", -1}, {u"[Opis='x]", -1}, {u"[Opis='x'y]", -1}, {u"[Opis]", -1}, {u"[]", -1},
        {u"[Literowka=1]", -1}, {u"0", -1}, {u"[0", -1}, {u"^", -1}};
    for (const auto& [sciezka, nrObiektu] : przypadki)
        EXPECT_EQ(lista->ObiektIPole(sciezka).Obiekt, lista->GetObiekty(nrObiektu)) << QStringView(sciezka);
    const auto [obiekt, nrPola] = lista->ObiektIPole(u"[1].Kwota", true);
    EXPECT_EQ(obiekt, lista->GetObiekty(1));
    EXPECT_EQ(nrPola, TKwota::nrKwota);
    // From the element the path goes back up to the list that holds it.
    EXPECT_EQ(lista->ObiektIPole(u"[0].^").Obiekt, lista.get());
    EXPECT_EQ(lista->ObiektIPole(u"self").Obiekt, lista.get());
}

TEST(SciezkiListy, TworzaBrakujaceElementy) {
    const auto lista = Opisy({u"a"_s});
    // The list has one element, so asking for number 3 adds three.
    const TObiektBazowy* czwarty = lista->ObiektIPole(u"[3]", true).Obiekt;
    EXPECT_EQ(czwarty, lista->GetObiekty(3));
    // No element has this description, so one is appended with it already filled in, and the
    // amount is then written to the same element.
    lista->SetTekstowoWgSciezki(u"[Opis='b c'].Kwota", u"7"_s);
    EXPECT_EQ((*lista)[4]->Opis(), u"b c");
    EXPECT_EQ((*lista)[4]->Kwota(), 7);
    // A number this large gives null instead of filling the list up to it.
    EXPECT_EQ(lista->ObiektIPole(u"[2000000000]", true).Obiekt, nullptr);
    EXPECT_THROW(lista->ObiektIPole(u"[Literowka=1]", true), QVException);
    // Neither the huge number nor the unknown field left an element behind.
    EXPECT_EQ(lista->GetIleObiektow(), 5);
    // This kind of list cannot make elements, so even with true the answer is null.
    TListaWskObiektow wskazniki;
    EXPECT_EQ(wskazniki.ObiektIPole(u"[0]", true).Obiekt, nullptr);
}

TEST(SciezkiListy, Klasy) {
    // Empty on purpose: classes must be found without any element.
    const TListaTowarow lista;
    EXPECT_EQ(lista.KlasaIPole(u"[7]").Klasa, &TTowar::KlasaStat());
    EXPECT_EQ(lista.KlasaIPole(u"[Max].Skladniki[0].Ilosc").NrPola, TTowar::nrIlosc);
    EXPECT_EQ(lista.KlasaIPole(u"Self").Klasa, &TListaTowarow::KlasaStat());
    EXPECT_EQ(lista.KlasaIPole(u"Ilosc").Klasa, nullptr);
    EXPECT_EQ(TrescBledu([&] { lista.KlasaIPole(u"^.Numer"); }), u"TListaTowarow.KIP: Błędna ścieżka : ^.Numer");
    // Here the class of the list allows no index, so it is an error and not an empty answer.
    EXPECT_EQ(
        TrescBledu([] { TListaRefObiektow().KlasaIPole(u"[0]"); }), u"TListaRefObiektow.KIP: Błędna ścieżka : [0]");
}

TEST(SciezkiListy, CechyPol) {
    const auto lista = Opisy({u"b"_s, u"c"_s, u""_s});
    const auto ma = [&](QStringView sciezka, const TStala& cecha) {
        return lista->PoleMaCeche(sciezka, cecha, rlRozmLiterWazny);
    };
    EXPECT_TRUE(ma(u"[?].Opis", u"c"));
    EXPECT_TRUE(ma(u"[Max].Opis", u""));
    EXPECT_FALSE(ma(u"[0].Opis", u"c"));
    // A number outside the list is no error, there is simply no element with the value.
    EXPECT_FALSE(ma(u"[9].Opis", u"c"));
    // Tests of a field take no filters, so the selector is read as a number and fails.
    EXPECT_THROW(ma(u"[Opis=c].Opis", u"c"), EConvertError);
    EXPECT_EQ(TrescBledu([&] { ma(u"Opis", u"c"); }), u"PMC: Błędna ścieżka : Opis");
    EXPECT_TRUE(lista->PoleNrMaCeche(TKwota::nrOpis, u"C", rlRozmLiterNiewazny));

    const auto porownaj = [&](QStringView sciezka, const TStala& cecha) {
        return lista->PorownajPoleONazwieZCecha(sciezka, cecha, rlRozmLiterWazny, lokProgramu);
    };
    EXPECT_EQ(porownaj(u"[?].Opis", u"b"), -1);  // the second element decides
    // A missing element counts as one without a value: b is greater than that, and the empty text
    // in the next check is equal to it.
    EXPECT_EQ(porownaj(u"[9].Opis", u"b"), 1);
    EXPECT_EQ(porownaj(u"[9].Opis", u""), 0);
    EXPECT_EQ(TrescBledu([&] { porownaj(u"Opis", u"c"); }), u"PPONZC: Błędna ścieżka : Opis");
    // a goes before the first description, b, so the later elements are not asked.
    EXPECT_EQ(lista->PorownajPoleNrZCecha(TKwota::nrOpis, u"a", rlRozmLiterWazny, lokProgramu), -1);
    EXPECT_EQ(TListaKwot().PorownajPoleNrZCecha(TKwota::nrOpis, u"a", rlRozmLiterWazny, lokProgramu), 1);
}

TEST(SciezkiListy, ZerujaPola) {
    const auto lista = Opisy({u"b"_s, u"c"_s, u"d"_s});
    lista->ZerujPole(u"[1].Opis");
    // The emptied description is skipped when the texts are joined, so only its neighbours show.
    EXPECT_EQ(lista->DajListeWartPola(u"Opis", {}), u"b,d");
    lista->ZerujPole(u"[?].Opis");
    EXPECT_EQ(lista->DajListeWartPola(u"Opis", {}), u"");
    EXPECT_EQ(TrescBledu([&] { lista->ZerujPole(u"Opis"); }), u"ZP: Błędna ścieżka : Opis");
}
