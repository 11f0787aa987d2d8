/*
 * Orders rows by turning each column's values into ranks, small integers in ascending order, and
 * then sorting the row numbers by those ranks. SortujWgKolumn asks RangiWKierunku for one ranking
 * per column, KolejnoscWgRang combines them into an order, and the objects are rearranged at the
 * end. How a ranking is made depends on the values: texts go through collation keys, fields of one
 * numeric class are read as numbers, and the rest are compared in pairs. SortujWgFun and
 * PorownajWgKolumn serve callers that compare whole objects instead.
 */
#include "gui/grid/row_order.h"
#include "base/model/lists/text_list_field.h"
#include <QCollator>
#include <QHash>
#include <algorithm>
#include <cmath>
#include <numeric>

// Null covers three cases alike: the object has no fields, it lacks this field, or the field has
// no value.
TPole* PoleZWartoscia(const TObiektBazowy& obiekt, int nrPola) {
    const auto* zPolami = Jako<TObiekt>(&obiekt);
    TPole* pole = zPolami ? zPolami->PoleLubNic(nrPola) : nullptr;
    return pole && zPolami->GetMaWartosc(nrPola) ? pole : nullptr;
}

static bool SortowaneJakTekst(const TPole& pole) { return Jako<TPoleString>(&pole) || Jako<TPoleStrList>(&pole); }

static QString TekstDoSortowania(const TPole& pole) {
    const auto* linie = Jako<TPoleStrList>(&pole);
    return linie ? linie->OpisTekstowy() : pole.GetJakoString();
}

int PorownajPolaKomorek(const TPole* a, const TPole* b) {
    // A missing field sorts first: null against a field gives 0 - 1 = -1, and two nulls are equal.
    if (!a || !b) return bool(a) - bool(b);
    if (!SortowaneJakTekst(*a)) return a->Porownaj(*b);
    return PorownajTekstyWgJezyka(TekstDoSortowania(*a), TekstDoSortowania(*b), lokUzytkownika);
}

int PorownajWartosciKomorek(const TVariant& a, const TVariant& b) {
    if (a.Tekstowy() && b.Tekstowy()) return PorownajTekstyWgJezyka(a.JakoTekst(), b.JakoTekst(), lokUzytkownika);
    // Among values that are not empty, texts go after everything else, so they form one block
    // instead of mixing with numbers.
    if (!a.Pusty() && !b.Pusty() && a.Tekstowy() != b.Tekstowy()) return a.Tekstowy() ? 1 : -1;
    return PorownajVariantyDokladnie(a, b);
}

// The library's own sorts trust the comparison and run past the ends when it contradicts itself. Merging cannot.
template<class T> static void SortujScalaniem(std::vector<T>& elementy, auto mniejszy) {
    // Runs of length 1, 2, 4 and so on are merged in pairs. With 5 elements the passes use 1, 2
    // and 4; miejsce cuts positions to the end, so the last run may be short or empty. On a tie
    // std::merge takes from the first run, which keeps equal elements in their order.
    const std::ptrdiff_t ile = std::ssize(elementy);
    std::vector<T> scalone(elementy.size());
    for (std::ptrdiff_t krok = 1; krok < ile; krok *= 2) {
        const auto miejsce = [&](std::ptrdiff_t nr) { return elementy.begin() + std::min(nr, ile); };
        for (std::ptrdiff_t od = 0; od < ile; od += 2 * krok) {
            std::merge(miejsce(od), miejsce(od + krok), miejsce(od + krok), miejsce(od + 2 * krok),
                scalone.begin() + od, mniejszy);
        }
        // The merged pass becomes the input of the next one and the old buffer is reused. miejsce
        // calls begin() each time, so it follows the swap.
        elementy.swap(scalone);
    }
}

void SortujWgFun(TObiektyWierszy& obiekty, const TFunPorownania& porownaj) {
    SortujScalaniem(obiekty, [&](const TObiektBazowy* a, const TObiektBazowy* b) { return porownaj(*a, *b) < 0; });
}

namespace {

// A key and the number of whose it is. Those without a value have no entry and keep the rank 0.
template<class T> using TKlucze = std::vector<std::pair<T, int>>;

// Neighbours that compare equal share a rank. For the values 30, none, 10, 30 there are 3 keys for
// 4 places, so counting starts at 1 and the result is 2, 0, 1, 2. With no value missing it starts
// at 0.
template<class T> std::vector<int> Rangi(TKlucze<T> klucze, std::size_t ile, auto mniejszy) {
    SortujScalaniem(klucze, [&](const auto& a, const auto& b) { return mniejszy(a.first, b.first); });
    std::vector<int> rangi(ile);
    int ranga = klucze.size() < ile;
    for (std::size_t i = 0; i < klucze.size(); ++i) {
        if (i > 0 && mniejszy(klucze[i - 1].first, klucze[i].first)) ++ranga;
        rangi[klucze[i].second] = ranga;
    }
    return rangi;
}

// The cast to T is unchecked, so the caller must know that each field present is a T. Missing
// fields are left out, and the stored number leads back to the object.
template<class T> auto KluczePol(const std::vector<const TPole*>& pola, auto odczyt) {
    TKlucze<decltype(odczyt(std::declval<const T&>()))> klucze;
    klucze.reserve(pola.size());
    for (std::size_t nr = 0; nr < pola.size(); ++nr)
        if (pola[nr]) klucze.emplace_back(odczyt(static_cast<const T&>(*pola[nr])), int(nr));
    return klucze;
}

// The collator is slow, so it sees each different text once.
std::vector<int> RangiTekstow(const TKlucze<QString>& teksty, std::size_t ile) {
    QCollator kolator{QLocale(QLocale::Polish)};
    kolator.setCaseSensitivity(Qt::CaseInsensitive);
    // The views point into the strings of teksty, which outlive this table. A stored 0 means a
    // text not seen yet, so numbers start at 1.
    QHash<QStringView, int> numery;
    std::vector<QCollatorSortKey> rozne;
    std::vector<int> rangi(ile, -1);
    for (const auto& [tekst, czyj] : teksty) {
        int& numer = numery[tekst];
        if (!numer) {
            rozne.push_back(kolator.sortKey(tekst));
            numer = int(rozne.size());
        }
        rangi[czyj] = numer - 1;
    }
    // Pointers are sorted because the merge buffer needs elements that can be made empty. They
    // stay valid since rozne no longer grows. Texts that differ only in case have separate keys
    // but get equal ranks.
    TKlucze<const QCollatorSortKey*> klucze;
    for (const QCollatorSortKey& klucz : rozne)
        klucze.emplace_back(&klucz, int(klucze.size()));
    const std::vector<int> rangiRoznych =
        Rangi(std::move(klucze), rozne.size(), [](auto* a, auto* b) { return a->compare(*b) < 0; });
    // For b, a, none, b the different texts b and a rank 1 and 0, and the missing one shifts them
    // by 1, so the result is 2, 1, 0, 2.
    const int pierwsza = teksty.size() < ile;
    for (int& ranga : rangi)
        ranga = ranga < 0 ? 0 : pierwsza + rangiRoznych[ranga];
    return rangi;
}

// wspolnyRodzaj is a sample field when all fields present have the same class, and null otherwise.
// It is what permits the casts in KluczePol; without it the fields are compared in pairs at the
// end.
std::vector<int> RangiPol(const std::vector<const TPole*>& pola, const TPole* wspolnyRodzaj) {
    const std::size_t ile = pola.size();
    if (wspolnyRodzaj && SortowaneJakTekst(*wspolnyRodzaj))
        return RangiTekstow(KluczePol<TPole>(pola, TekstDoSortowania), ile);
    if (Jako<TPoleCalkowitoliczbowe>(wspolnyRodzaj))
        return Rangi(KluczePol<TPoleCalkowitoliczbowe>(pola, [](auto& p) { return p.JakoInt64(); }), ile, std::less());
    if (Jako<TPoleCurrency>(wspolnyRodzaj))
        return Rangi(KluczePol<TPoleCurrency>(pola, [](auto& p) { return p.Wartosc().Skala; }), ile, std::less());
    if (Jako<TPoleZmiennoprzecinkowe>(wspolnyRodzaj)) {
        // A plain < would make NaN equal to every number and so break the order. Here NaN goes
        // after all numbers and equals only another NaN: 1, NaN, 2 rank 0, 2, 1.
        return Rangi(KluczePol<TPoleZmiennoprzecinkowe>(pola, [](auto& p) { return p.JakoDouble(); }), ile,
            [](double a, double b) { return a < b || (std::isnan(b) && !std::isnan(a)); });
    }
    return Rangi(KluczePol<TPole>(pola, [](auto& p) { return &p; }), ile,
        [](const TPole* a, const TPole* b) { return PorownajPolaKomorek(a, b) < 0; });
}

std::vector<int> RangiWariantow(const std::vector<TVariant>& wartosci) {
    TKlucze<const TVariant*> klucze;
    TKlucze<QString> teksty;
    for (std::size_t nr = 0; nr < wartosci.size(); ++nr) {
        if (!wartosci[nr].Pusty()) klucze.emplace_back(&wartosci[nr], int(nr));
        if (wartosci[nr].Tekstowy()) teksty.emplace_back(wartosci[nr].JakoTekst(), int(nr));
    }
    // Equal counts mean that the values present are texts, so the quicker text ranking can be
    // used.
    if (teksty.size() == klucze.size()) return RangiTekstow(teksty, wartosci.size());
    return Rangi(std::move(klucze), wartosci.size(),
        [](const TVariant* a, const TVariant* b) { return PorownajWartosciKomorek(*a, *b) < 0; });
}

}  // namespace

std::vector<int> RangiWartosci(TQVLGColumn& kolumna, const TObiektyWierszy& obiekty) {
    if (obiekty.empty()) return {};
    const TQVFieldType typ = kolumna.CheckFieldType(&obiekty.front()->Klasa());
    // These values are computed for each object and have no field to point at, so they are
    // collected as variants.
    if (typ == ftVolatile || typ == ftCount) {
        std::vector<TVariant> wartosci;
        wartosci.reserve(obiekty.size());
        for (const TObiektBazowy* obiekt : obiekty) {
            wartosci.push_back(
                typ == ftCount ? kolumna.GetCountForObj(*obiekt) : obiekt->GetVariantowoWgSciezki(kolumna.FieldName()));
        }
        return RangiWariantow(wartosci);
    }
    std::vector<const TPole*> pola;
    pola.reserve(obiekty.size());
    const TPole* pierwsze = nullptr;
    bool jedenRodzaj = true;
    for (const TObiektBazowy* obiekt : obiekty) {
        const TPole* pole = pola.emplace_back(kolumna.PoleObiektu(obiekt));
        // Stays null until an object with a field turns up, so leading rows without a value do not
        // decide the class.
        if (!pierwsze) pierwsze = pole;
        if (pole && &pole->Klasa() != &pierwsze->Klasa()) jedenRodzaj = false;
    }
    return RangiPol(pola, jedenRodzaj ? pierwsze : nullptr);
}

std::vector<int> RangiWKierunku(TQVLGColumn& kolumna, const TObiektyWierszy& obiekty) {
    std::vector<int> rangi = RangiWartosci(kolumna, obiekty);
    if (rangi.empty() || kolumna.SortType() != stDescending) return rangi;
    // Reversing ranks instead of the finished order keeps equal rows in their order: 2, 0, 1, 2
    // becomes 0, 2, 1, 0. Rows without a value, first when ascending, now come last.
    const int najwyzsza = std::ranges::max(rangi);
    for (int& ranga : rangi)
        ranga = najwyzsza - ranga;
    return rangi;
}

// Ranks are small numbers, so the rows are counted into their places: by the last ranking first.
std::vector<int> KolejnoscWgRang(const std::vector<std::vector<int>>& rangi) {
    // All rankings must have the same length. The result is also empty when there are no rankings,
    // and SortujWgKolumn then leaves its rows as they were.
    if (rangi.empty() || rangi.front().empty()) return {};
    std::vector<int> kolejnosc(rangi.front().size());
    std::iota(kolejnosc.begin(), kolejnosc.end(), 0);
    std::vector<int> nowa(kolejnosc.size());
    // Each pass keeps the order of equal ranks, so the first ranking, applied last, decides. For
    // ranks 2, 0, 1, 2 the counts 1, 1, 2 become starting places 0, 1, 2, and the order is 1, 2,
    // 0, 3.
    for (auto klucz = rangi.rbegin(); klucz != rangi.rend(); ++klucz) {
        std::vector<int> miejsca(std::ranges::max(*klucz) + 1);
        for (const int ranga : *klucz)
            ++miejsca[ranga];
        std::exclusive_scan(miejsca.begin(), miejsca.end(), miejsca.begin(), 0);
        for (const int nr : kolejnosc)
            nowa[miejsca[(*klucz)[nr]]++] = nr;
        kolejnosc.swap(nowa);
    }
    return kolejnosc;
}

void SortujWgKolumn(TObiektyWierszy& obiekty, const std::vector<TQVLGColumn*>& kolumny) {
    if (obiekty.size() < 2) return;
    std::vector<std::vector<int>> rangi;
    rangi.reserve(kolumny.size());
    for (TQVLGColumn* kolumna : kolumny)
        rangi.push_back(RangiWKierunku(*kolumna, obiekty));
    // The copy is needed because the rows are overwritten while they are still being read.
    const TObiektyWierszy przed = obiekty;
    std::ranges::transform(KolejnoscWgRang(rangi), obiekty.begin(), [&](int nr) { return przed[nr]; });
}

int PorownajWgKolumn(
    const std::function<TQVLGColumn*(int)>& kolumnaNr, const TObiektBazowy& a, const TObiektBazowy& b) {
    // With a single column nothing is touched after its comparison, so the references that watch
    // both objects are not needed.
    if (!kolumnaNr(1)) return kolumnaNr(0) ? kolumnaNr(0)->CompareObjects(a, b) : 0;
    const TPoleRefObiektu zywyA(const_cast<TObiektBazowy*>(&a));
    const TPoleRefObiektu zywyB(const_cast<TObiektBazowy*>(&b));
    // Both references are tested before each comparison, because the previous one may have freed
    // an object. If one is gone, the two count as equal.
    for (int nr = 0; kolumnaNr(nr) && zywyA.Wartosc() && zywyB.Wartosc(); ++nr)
        if (const int wynik = kolumnaNr(nr)->CompareObjects(a, b)) return wynik;
    return 0;
}
