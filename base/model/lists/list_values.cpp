// One field of all elements of a list, gathered.
#include "base/core/text_cuts.h"
#include "base/model/lists/lists.h"
#include "base/text/line_operations.h"
#include <algorithm>
#include <optional>

// Calls krok for each number in the range, cut down to the elements that exist. An end before the
// start means walking backward: in a list of five {3, -9} visits 3, 2, 1, 0, while {9, 7} visits
// none.
template<class TKrok> void TListaBazowa::DlaZakresu(TZakresElem zakres, TKrok krok) const {
    const int ostatni = GetIleObiektow() - 1;
    if (zakres.ZakonczNa < zakres.ZacznijOd) {
        for (int nr = std::min(zakres.ZacznijOd, ostatni); nr >= std::max(zakres.ZakonczNa, 0); --nr)
            krok(nr);
    } else {
        for (int nr = std::max(zakres.ZacznijOd, 0); nr <= std::min(zakres.ZakonczNa, ostatni); ++nr)
            krok(nr);
    }
}

// ---- Texts.

QString TListaBazowa::PolaczWartosci(const std::function<QString(int)>& funkcja, const TOpcjeListyWart& opcje) const {
    TStringList teksty;
    // TStringList drops or refuses duplicates only while it is sorted, so it is sorted for that
    // purpose even when the caller wants the original order. With dupAccept it stays unsorted, and
    // Posortuj then changes nothing.
    if (opcje.Duplikaty != dupAccept) {
        teksty.SetSorted(true);
        teksty.SetDuplicates(opcje.Duplikaty);
        teksty.SetCaseSensitive(opcje.RozmLiter == rlRozmLiterWazny);
    }
    DlaZakresu(opcje.Zakres, [&](int nr) {
        QString tekst = funkcja(nr);
        // Trimming comes before adding, so that " b " and "b" count as duplicates.
        if (opcje.Trymuj) tekst = PrzytnijTekst(tekst);
        // The element number travels with the text, as the sorted list no longer shows where it
        // came from. A text of blanks alone counts as empty here, trimmed or not.
        if (!opcje.PominPuste || !CzyFragmentPusty(tekst)) teksty.AddObject(tekst, nr);
    });
    if (teksty.Sorted() && !opcje.Posortuj) {  // back into the order of the walk
        const int krok = opcje.Zakres.ZakonczNa < opcje.Zakres.ZacznijOd ? -1 : 1;
        // Sorting by text has to be switched off first, or the order by numbers could not be set.
        teksty.SetSorted(false);
        // The kept numbers give the order back. Walking backward the step is -1, which turns the
        // comparison round so that higher numbers come first.
        teksty.CustomSort(
            [&](int a, int b) { return krok * int(teksty.Objects(a).Liczba() - teksty.Objects(b).Liczba()); });
    }
    return PolaczTekstyListy(teksty, opcje.Separator, false, opcje.PominPuste);
}

QString TListaBazowa::DajListeWartPola(int nrPola, const TOpcjeListyWart& opcje) const {
    return PolaczWartosci([&](int nr) { return JakoLubBlad<TObiekt>(*FObiekty[nr]).GetTekstowo(nrPola); }, opcje);
}

// When the first element knows the path as a field of its own, its number serves the whole list.
// An empty list, or a longer path such as "Skladniki[0].KodCN", goes by the path instead.
QString TListaBazowa::DajListeWartPola(QStringView sciezka, const TOpcjeListyWart& opcje) const {
    const auto* pierwszy = Jako<TObiekt>(GetObiekty(0));
    const int nrPola = pierwszy ? pierwszy->NrPolaONazwie(sciezka) : -1;
    if (nrPola >= 0) return DajListeWartPola(nrPola, opcje);  // no need to look it up for each element
    return PolaczWartosci([&](int nr) { return FObiekty[nr]->GetTekstowoWgSciezki(sciezka); }, opcje);
}

QString TListaBazowa::DajListeWartWgFun(
    const std::function<QString(int)>& funkcja, const TOpcjeListyWart& opcje) const {
    // The function's texts are taken as they are, whatever Trymuj says; the other options hold.
    TOpcjeListyWart bezTrymowania = opcje;
    bezTrymowania.Trymuj = false;
    return PolaczWartosci(funkcja, bezTrymowania);
}

// The text is measured untrimmed, so " b " counts as 3. With no elements in the range the result
// is 0.
int TListaBazowa::DajMaxDlugPola(int nrPola, TZakresElem zakres) const {
    qsizetype najdluzszy = 0;
    DlaZakresu(zakres, [&](int nr) {
        najdluzszy = std::max(najdluzszy, JakoLubBlad<TObiekt>(*FObiekty[nr]).GetTekstowo(nrPola).size());
    });
    return int(najdluzszy);
}

void TListaBazowa::WpiszDoStrings(
    TStringList& lista, int nrPola, bool bezObjects, bool zerujListe, bool pominPuste) const {
    const TJednaZmiana zmiana(lista);
    if (zerujListe) {
        lista.Clear();
        // This is an upper limit, as skipped empty texts may leave fewer lines.
        lista.SetCapacity(GetIleObiektow());
    }
    for (TObiektBazowy& element : *this) {
        auto& obiekt = JakoLubBlad<TObiekt>(element);
        const QString tekst = obiekt.GetTekstowo(nrPola);
        // Only a text of no characters is skipped, so one made of blanks is added, unlike in
        // PolaczWartosci. The pointer stored with it is to the element itself, which the list of
        // texts must not outlive in use.
        if (!pominPuste || !tekst.isEmpty()) lista.AddObject(tekst, bezObjects ? nullptr : &obiekt);
    }
}

bool TListaBazowa::WpiszDoStrings(
    TStringList& lista, int nrPola, TStale pola, TStale wartosci, bool bezObjects, bool zerujListe) const {
    const TJednaZmiana zmiana(lista);
    if (zerujListe) lista.Clear();
    // Counted after the clearing, so the result tells whether this call added anything and not
    // whether the list has any lines.
    const int poprzednio = lista.Count();
    for (TObiektBazowy& element : *this) {
        auto& obiekt = JakoLubBlad<TObiekt>(element);
        if (obiekt.MaCechy(pola, wartosci, rlRozmLiterWazny))
            lista.AddObject(obiekt.GetTekstowo(nrPola), bezObjects ? nullptr : &obiekt);
    }
    return lista.Count() > poprzednio;
}

// ---- Numbers.

static double Liczba(const TPoleNumeryczne& pole) { return pole.JakoDouble(); }
// Chosen for currency fields so that the sums stay in Currency. As double, large amounts would
// lose their last digits.
static Currency Liczba(const TPoleCurrency& pole) { return pole.Wartosc(); }

// Joins the values two by two; the empty fields do not count.
template<class TPola, class TZlacz> auto TListaBazowa::ZlaczLiczby(int nrPola, TZakresElem zakres, TZlacz zlacz) const {
    using TLiczba = decltype(Liczba(std::declval<const TPola&>()));
    // Empty until the first value is met, so a starting 0 cannot pass for the smallest one. For an
    // empty field and 5 the minimum is 5.
    std::optional<TLiczba> wynik;
    DlaZakresu(zakres, [&](int nr) {
        const auto& obiekt = JakoLubBlad<TObiekt>(*FObiekty[nr]);
        if (!obiekt.GetMaWartosc(nrPola)) return;
        // Reached only for a field with a value. One that is not of the type TPola raises an
        // error.
        const TLiczba liczba = Liczba(JakoLubBlad<TPola>(*obiekt.PoleLubNic(nrPola)));
        wynik = wynik ? zlacz(*wynik, liczba) : liczba;
    });
    // A range with no values gives zero, which the caller cannot tell from a real zero.
    return wynik.value_or(TLiczba());
}

// Needs only the less-than operator, so the same function serves double and Currency.
static constexpr auto Mniejsza = [](auto a, auto b) { return b < a ? b : a; };
static constexpr auto Wieksza = [](auto a, auto b) { return a < b ? b : a; };

double TListaBazowa::DajSumeWartPola(int nrPola, TZakresElem zakres) const {
    return ZlaczLiczby<TPoleNumeryczne>(nrPola, zakres, std::plus());
}
double TListaBazowa::DajMinWartPola(int nrPola, TZakresElem zakres) const {
    return ZlaczLiczby<TPoleNumeryczne>(nrPola, zakres, Mniejsza);
}
double TListaBazowa::DajMaxWartPola(int nrPola, TZakresElem zakres) const {
    return ZlaczLiczby<TPoleNumeryczne>(nrPola, zakres, Wieksza);
}
Currency TListaBazowa::DajSumeCurrency(int nrPola, TZakresElem zakres) const {
    return ZlaczLiczby<TPoleCurrency>(nrPola, zakres, std::plus());
}
Currency TListaBazowa::DajMinCurrency(int nrPola, TZakresElem zakres) const {
    return ZlaczLiczby<TPoleCurrency>(nrPola, zakres, Mniejsza);
}
Currency TListaBazowa::DajMaxCurrency(int nrPola, TZakresElem zakres) const {
    return ZlaczLiczby<TPoleCurrency>(nrPola, zakres, Wieksza);
}
