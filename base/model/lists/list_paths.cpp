// Paths through lists: "[2].Nazwa", "[Max]", "[Kod='A;B';Nazwa=x]".
#include "base/core/number_text.h"
#include "base/model/lists/lists.h"
#include "base/model/objects/paths.h"
#include <algorithm>

// Case does not matter, so "[max]" works as "[Max]" does.
static bool JestMax(QStringView selektor) { return selektor.compare(u"Max", Qt::CaseInsensitive) == 0; }

namespace {

// The two vectors run in parallel: the value at an index belongs to the field at the same index.
// "Kod='A;B';Nazwa=x" gives the fields Kod and Nazwa and the values A;B and x, the quotes left
// out.
struct TFiltr {
    std::vector<TStala> Pola;
    std::vector<TStala> Wartosci;
};

}  // namespace

// "Kod='A;B';Nazwa=x". Nothing for a text that is no such filter.
static std::optional<TFiltr> CzytajFiltr(QStringView tekst) {
    TFiltr filtr;
    // Each turn cuts one "field=value" off the front of the text, so the first equals sign is
    // looked for anew in what is left.
    for (qsizetype rownosc = tekst.indexOf(u'='); rownosc >= 0; rownosc = tekst.indexOf(u'=')) {
        QStringView wartosc = tekst.sliced(rownosc + 1);
        // Both sides must be there: "=x" has no field and "Opis=" no value.
        if (rownosc == 0 || wartosc.isEmpty()) return {};
        const bool cudzyslow = wartosc[0] == u'\'';
        if (cudzyslow) wartosc = wartosc.sliced(1);
        // Inside quotes a semicolon is part of the value. Without them the value ends at the first
        // semicolon or, when there is none, at the end of the text.
        qsizetype koniec = wartosc.indexOf(cudzyslow ? u'\'' : u';');
        if (koniec < 0 && cudzyslow) return {};
        if (koniec < 0) koniec = wartosc.size();
        filtr.Pola.emplace_back(tekst.first(rownosc));
        filtr.Wartosci.emplace_back(wartosc.first(koniec));
        // The flag counts as 1 and skips the closing quote. From "A;B';Nazwa=x" the end is at 3,
        // and slicing at 4 leaves ";Nazwa=x".
        tekst = wartosc.sliced(koniec + cudzyslow);
        // Only a semicolon or the end may follow a value, so "Opis='x'y" is refused.
        if (!tekst.isEmpty() && tekst[0] != u';') return {};
        // A semicolon at the very end is allowed, as in "Opis=x;". An empty text has no first
        // character to drop, hence the 0.
        tekst = tekst.sliced(tekst.isEmpty() ? 0 : 1);
    }
    if (filtr.Pola.empty()) return {};
    return filtr;
}

// Tries "Max" first, then a number, then a filter. "Max" never adds an element, even with tworz;
// an empty list then asks for number -1 and gets null.
TObiektBazowy* TListaBazowa::ElementWgSelektora(QStringView selektor, bool tworz) {
    if (JestMax(selektor)) return GetObiekty(GetIleObiektow() - 1);
    // A list of another kind cannot make elements, so for it tworz is ignored and the element is
    // only looked up.
    auto* tworzaca = tworz ? Jako<TListaObiektow>(this) : nullptr;
    if (const auto nrObiektu = TryStrToInt(selektor))
        return tworzaca ? tworzaca->DajLubDodaj(*nrObiektu) : GetObiekty(*nrObiektu);
    const auto filtr = CzytajFiltr(selektor);
    if (!filtr) return nullptr;
    if (tworzaca) return &tworzaca->DopiszObiektGdyBrak(filtr->Pola, filtr->Wartosci, rlRozmLiterWazny);
    // Of several matching elements the last is taken, as the search runs from the end by default.
    // With no match the place is -1, which gives null.
    return GetObiekty(JestObiekt(filtr->Pola, filtr->Wartosci, rlRozmLiterWazny).Gdzie);
}

// Takes one index off the path and leaves the rest to the element found: "[1].Kwota" asks element
// 1 for "Kwota". A path with no index in front belongs to the list itself.
TObiektBazowy::TMiejscePola TListaBazowa::ObiektIPole(QStringView sciezka, bool tworz) {
    const auto indeks = PodzielIndeksSciezki(sciezka);
    if (!indeks) return TObiektBazowy::ObiektIPole(sciezka, tworz);
    TObiektBazowy* element = ElementWgSelektora(indeks->Selektor, tworz);
    // With nothing after the index the element itself is the answer, with no field. A missing
    // element gives a place with a null object.
    return element && !indeks->Reszta.isEmpty() ? element->ObiektIPole(indeks->Reszta, tworz) : TMiejscePola{element};
}

// Answers from classes alone, so it also works on an empty list, and the selector between the
// brackets is not read: "[7]" gives the class of the elements.
TObiektBazowy::TMiejsceKlasy TListaBazowa::KlasaIPole(QStringView sciezka) const {
    const auto indeks = PodzielIndeksSciezki(sciezka);
    const auto* lista = Jako<TListaObiektow>(this);
    if (sciezka.startsWith(u'^') || (indeks && !lista))
        ZglosBlednaSciezke(Klasa().Nazwa().toString() + u".KIP"_s, sciezka);
    if (!indeks) return TObiektBazowy::KlasaIPole(sciezka);
    if (indeks->Reszta.isEmpty()) return {KlasaElementow()};
    // The rest of the path is resolved on an object got for the element class, not on an element
    // of the list. When there is none, the result is empty.
    const auto* element = Jako<TObiektBazowy>(WzorLubNic(KlasaElementow()));
    return element ? element->KlasaIPole(indeks->Reszta) : TMiejsceKlasy();
}

// ---- Tests of a field. "[?].Kod" means that of every element.

TListaBazowa::TNumery TListaBazowa::ElementyWgSciezki(
    QStringView sciezka, QStringView operacja, QStringView& reszta) const {
    // Unlike ElementWgSelektora, this accepts just "?", "Max" and a number. A filter ends in
    // StrToInt, which throws.
    const auto indeks = PodzielIndeksSciezki(sciezka);
    if (!indeks) ZglosBlednaSciezke(operacja, sciezka);
    reszta = indeks->Reszta;
    if (indeks->Selektor == u"?") return Pierwsze(GetIleObiektow());
    const int nrObiektu = JestMax(indeks->Selektor) ? GetIleObiektow() - 1 : StrToInt(indeks->Selektor);
    // A number outside the list gives no elements instead of an error, so the callers may index
    // FObiekty directly.
    return GetObiekty(nrObiektu) ? TNumery{nrObiektu} : TNumery();
}

bool TListaBazowa::PoleMaCeche(QStringView sciezka, const TStala& cecha, TRozmiarLiter rozmLiter) const {
    QStringView reszta;
    // One matching element is enough; with no elements the answer is false.
    const TNumery numery = ElementyWgSciezki(sciezka, u"PMC", reszta);
    return std::ranges::any_of(numery, [&](int nr) { return FObiekty[nr]->PoleMaCeche(reszta, cecha, rozmLiter); });
}

bool TListaBazowa::PoleNrMaCeche(int nrPola, const TStala& cecha, TRozmiarLiter rozmLiter) const {
    return std::ranges::any_of(
        FObiekty, [&](const TObiektBazowy* obiekt) { return obiekt->PoleNrMaCeche(nrPola, cecha, rozmLiter); });
}

// The first element that differs decides, and 0 means that all chosen ones are equal to the value.
// The sign tells where the value stands against the element: "b" against an element "c" gives -1.
int TListaBazowa::PorownajPoleONazwieZCecha(
    QStringView sciezka, const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const {
    QStringView reszta;
    const TNumery numery = ElementyWgSciezki(sciezka, u"PPONZC", reszta);
    for (const int nr : numery) {
        if (const int wynik = FObiekty[nr]->PorownajPoleONazwieZCecha(reszta, cecha, rozmLiter, localeID)) return wynik;
    }
    // No element counts as one field without a value: an empty text then compares as equal and "b"
    // as greater.
    return numery.empty() ? PorownajWartoscZCecha(TVariant::Null(), cecha, rozmLiter, localeID) : 0;
}

int TListaBazowa::PorownajPoleNrZCecha(
    int nrPola, const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const {
    for (const TObiektBazowy& obiekt : *this)
        if (const int wynik = obiekt.PorownajPoleNrZCecha(nrPola, cecha, rozmLiter, localeID)) return wynik;
    // An empty list is treated as in PorownajPoleONazwieZCecha, as a single null.
    return ListaPusta() ? PorownajWartoscZCecha(TVariant::Null(), cecha, rozmLiter, localeID) : 0;
}

void TListaBazowa::ZerujPole(QStringView sciezka) {
    QStringView reszta;
    // The range is worked out once, before the first turn, so reszta is already filled when the
    // body reads it.
    for (const int nr : ElementyWgSciezki(sciezka, u"ZP", reszta))
        if (TObiektBazowy* obiekt = GetObiekty(nr)) obiekt->ZerujPole(reszta);
}
