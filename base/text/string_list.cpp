#include "base/text/string_list.h"
#include "base/core/value_order.h"
#include <numeric>

static QString Kopia(QStringView tekst) { return tekst.toString(); }
static QByteArray Kopia(QByteArrayView tekst) { return tekst.toByteArray(); }

static QStringView JakoUnicode(QStringView tekst) { return tekst; }
static QString JakoUnicode(QByteArrayView tekst) { return PolskiAnsiNaString(tekst); }

static bool Odstep(auto znak) { return KodZnaku(znak) <= ' '; }

template<class TWidok> static TWidok DoZera(TWidok tekst) {
    return tekst.first(std::ranges::find(tekst, 0, [](auto znak) { return KodZnaku(znak); }) - tekst.begin());
}

// Where the first line of the text ends, and how many characters its line break takes.
template<class TWidok> static std::pair<qsizetype, qsizetype> ZnajdzKoniecLinii(TWidok tekst, TWidok lineBreak) {
    const bool zwykly = lineBreak.size() == 2 && KodZnaku(lineBreak[0]) == '\r' && KodZnaku(lineBreak[1]) == '\n';
    if (!zwykly) {
        const qsizetype koniec = lineBreak.isEmpty() ? -1 : tekst.indexOf(lineBreak);
        if (koniec < 0) return {tekst.size(), 0};
        return {koniec, lineBreak.size()};
    }
    const auto przerwa = [](auto znak) { return KodZnaku(znak) == '\r' || KodZnaku(znak) == '\n'; };
    const qsizetype koniec = std::ranges::find_if(tekst, przerwa) - tekst.begin();
    return {koniec, tekst.sliced(koniec).startsWith(lineBreak) ? 2 : koniec < tekst.size() ? 1 : 0};
}

static void SprawdzNr(int nr, qsizetype ile) {
    if (nr < 0 || nr >= ile) throw EStringListError(Format(u"List index out of bounds (%d)", {nr}));
}

template<class TTekst> TListaTekstow<TTekst>::TListaTekstow() {
    FLineBreak += TZnak(u'\r');
    FLineBreak += TZnak(u'\n');
}

template<class TTekst> auto TListaTekstow<TTekst>::Linia(int nr) const -> const TLinia& {
    SprawdzNr(nr, Count());
    return FLinie[nr];
}

template<class TTekst> void TListaTekstow<TTekst>::SprawdzNieposortowana() const {
    if (FSorted) throw EStringListError(u"Operation not allowed on sorted list"_s);
}

template<class TTekst> void TListaTekstow<TTekst>::SetStrings(int nr, TTekst tekst) {
    SprawdzNieposortowana();
    SprawdzNr(nr, Count());
    Changing();
    FLinie[nr].Tekst = std::move(tekst);
    Changed();
}

template<class TTekst> void TListaTekstow<TTekst>::SetObjects(int nr, TObiektLinii obiekt) {
    SprawdzNr(nr, Count());
    Changing();
    FLinie[nr].Obiekt = obiekt;
    Changed();
}

template<class TTekst> int TListaTekstow<TTekst>::AddObject(TTekst tekst, TObiektLinii obiekt) {
    int nr = Count();
    if (FSorted && Find(tekst, nr)) {
        if (FDuplicates == dupIgnore) return nr;
        if (FDuplicates == dupError) throw EStringListError(u"String list does not allow duplicates"_s);
    }
    InsertItem(nr, std::move(tekst), obiekt);
    return nr;
}

template<class TTekst> void TListaTekstow<TTekst>::AddStrings(const TListaTekstow& inna) {
    const TJednaZmiana zmiana(*this);
    const int ile = inna.Count();  // it may be this list
    if (!FSorted && &inna != this && Count() + ile <= Capacity()) {
        FLinie.insert(FLinie.end(), inna.FLinie.begin(), inna.FLinie.end());
        return;
    }
    for (int nr = 0; nr < ile; ++nr)
        AddObject(inna.Strings(nr), inna.Objects(nr));
}

template<class TTekst> void TListaTekstow<TTekst>::InsertObject(int nr, TTekst tekst, TObiektLinii obiekt) {
    SprawdzNieposortowana();
    InsertItem(nr, std::move(tekst), obiekt);
}

template<class TTekst> void TListaTekstow<TTekst>::InsertItem(int nr, TTekst tekst, TObiektLinii obiekt) {
    SprawdzNr(nr, Count() + 1);
    Changing();
    const int pojemnosc = Capacity();
    if (Count() == pojemnosc) SetCapacity(pojemnosc + (pojemnosc > 64 ? pojemnosc / 4 : pojemnosc > 8 ? 16 : 4));
    FLinie.insert(FLinie.begin() + nr, {std::move(tekst), obiekt});
    Changed();
}

template<class TTekst> void TListaTekstow<TTekst>::Delete(int nr) {
    SprawdzNr(nr, Count());
    Changing();
    FLinie.erase(FLinie.begin() + nr);
    Changed();
}

template<class TTekst> void TListaTekstow<TTekst>::Clear() {
    if (FLinie.empty()) return;
    Changing();
    std::vector<TLinia>().swap(FLinie);
    Changed();
}

template<class TTekst> void TListaTekstow<TTekst>::Exchange(int nr1, int nr2) {
    SprawdzNr(nr1, Count());
    SprawdzNr(nr2, Count());
    Changing();
    std::swap(FLinie[nr1], FLinie[nr2]);
    Changed();
}

template<class TTekst> void TListaTekstow<TTekst>::Move(int nr, int nowyNr) {
    if (nr == nowyNr) return;
    SprawdzNieposortowana();
    SprawdzNr(nr, Count());
    SprawdzNr(nowyNr, Count());
    Changing();
    const auto linia = FLinie.begin() + nr;
    const auto cel = FLinie.begin() + nowyNr;
    if (nr < nowyNr)
        std::rotate(linia, linia + 1, cel + 1);
    else
        std::rotate(cel, linia, linia + 1);
    Changed();
}

template<class TTekst> void TListaTekstow<TTekst>::Assign(const TListaTekstow& inna) {
    if (&inna == this) return;
    const TJednaZmiana zmiana(*this);
    Clear();
    FLineBreak = inna.FLineBreak;
    FDelimiter = inna.FDelimiter;
    FQuoteChar = inna.FQuoteChar;
    FNameValueSeparator = inna.FNameValueSeparator;
    FStrictDelimiter = inna.FStrictDelimiter;
    AddStrings(inna);
}

template<class TTekst> bool TListaTekstow<TTekst>::Equals(const TListaTekstow& inna) const {
    return std::ranges::equal(FLinie, inna.FLinie, {}, &TLinia::Tekst, &TLinia::Tekst);
}

template<class TTekst> int TListaTekstow<TTekst>::CompareStrings(TWidok tekst1, TWidok tekst2) const {
    if (FDokladna) return tekst1.compare(tekst2);
    const auto porownaj = FCaseSensitive ? PorownajTekstyWgJezykaDokladnie : PorownajTekstyWgJezyka;
    return porownaj(JakoUnicode(tekst1), JakoUnicode(tekst2), lokPolski);
}

template<class TTekst> int TListaTekstow<TTekst>::IndexOf(TWidok tekst) const {
    int nr = 0;
    if (FSorted) return Find(tekst, nr) ? nr : -1;
    for (; nr < Count(); ++nr)
        if (CompareStrings(FLinie[nr].Tekst, tekst) == 0) return nr;
    return -1;
}

template<class TTekst> int TListaTekstow<TTekst>::IndexOfObject(TObiektLinii obiekt) const {
    const auto linia = std::ranges::find(FLinie, obiekt, &TLinia::Obiekt);
    return linia == FLinie.end() ? -1 : int(linia - FLinie.begin());
}

template<class TTekst> bool TListaTekstow<TTekst>::Find(TWidok tekst, int& nr) const {
    const auto linia = std::ranges::lower_bound(FLinie, 0, {}, [&](const TLinia& inna) {
        return CompareStrings(inna.Tekst, tekst);  // rises from below 0 to above
    });
    nr = int(linia - FLinie.begin());
    return linia != FLinie.end() && CompareStrings(linia->Tekst, tekst) == 0;
}

template<class TTekst> void TListaTekstow<TTekst>::Sort() {
    CustomSort([this](int nr1, int nr2) { return CompareStrings(FLinie[nr1].Tekst, FLinie[nr2].Tekst); });
}

// The lines stand still until their order is known: the comparison may look at them, and may fail.
template<class TTekst> void TListaTekstow<TTekst>::CustomSort(const std::function<int(int, int)>& porownaj) {
    if (FSorted || Count() < 2) return;
    Changing();
    std::vector<int> kolejnosc(Count());
    std::iota(kolejnosc.begin(), kolejnosc.end(), 0);
    std::ranges::stable_sort(kolejnosc, [&](int nr1, int nr2) { return porownaj(nr1, nr2) < 0; });
    std::vector<TLinia> posortowane;
    posortowane.reserve(FLinie.capacity());
    for (const int nr : kolejnosc)
        posortowane.push_back(std::move(FLinie[nr]));
    FLinie.swap(posortowane);
    Changed();
}

template<class TTekst> void TListaTekstow<TTekst>::SetSorted(bool sorted) {
    if (sorted) Sort();
    FSorted = sorted;
}

template<class TTekst> void TListaTekstow<TTekst>::SortujOdNowa() {
    if (std::exchange(FSorted, false)) SetSorted(true);
}

template<class TTekst> void TListaTekstow<TTekst>::SetCaseSensitive(bool caseSensitive) {
    if (std::exchange(FCaseSensitive, caseSensitive) != caseSensitive) SortujOdNowa();
}

template<class TTekst> void TListaTekstow<TTekst>::SetDokladna(bool dokladna) {
    if (std::exchange(FDokladna, dokladna) != dokladna) SortujOdNowa();
}

template<class TTekst> void TListaTekstow<TTekst>::SetCapacity(int capacity) {
    if (capacity < Count()) throw EStringListError(Format(u"List capacity out of bounds (%d)", {capacity}));
    std::vector<TLinia> linie;
    linie.reserve(capacity);
    std::ranges::move(FLinie, std::back_inserter(linie));
    FLinie.swap(linie);
}

template<class TTekst> TTekst TListaTekstow<TTekst>::Text() const {
    qsizetype dlugosc = FLineBreak.size() * Count();
    for (const TTekst& linia : *this)
        dlugosc += linia.size();
    TTekst tekst;
    tekst.reserve(dlugosc);
    for (const TTekst& linia : *this)
        tekst.append(linia).append(FLineBreak);
    return tekst;
}

template<class TTekst> void TListaTekstow<TTekst>::SetText(TTekst tekst) {
    const TJednaZmiana zmiana(*this);
    Clear();
    for (TWidok reszta = DoZera(TWidok(tekst)); !reszta.isEmpty();) {
        const auto [dlugosc, przerwa] = ZnajdzKoniecLinii(reszta, TWidok(FLineBreak));
        Add(Kopia(reszta.first(dlugosc)));
        reszta = reszta.sliced(dlugosc + przerwa);
    }
}

template<class TTekst> void TListaTekstow<TTekst>::SetCommaText(TTekst tekst) {
    FDelimiter = TZnak(u',');
    FQuoteChar = TZnak(u'"');
    SetDelimitedText(std::move(tekst));
}

template<class TTekst> TTekst TListaTekstow<TTekst>::Polacz(TZnak delimiter, TZnak quoteChar) const {
    const auto wymagaCytowania = [&](TZnak znak) {
        return znak == quoteChar || znak == delimiter || (!FStrictDelimiter && Odstep(znak));
    };
    const bool jednaPusta = Count() == 1 && Strings(0).isEmpty();  // a list of one line, not of none
    TTekst tekst;
    for (const TLinia& linia : FLinie) {
        if (&linia != &FLinie.front()) tekst += delimiter;
        if (!jednaPusta && std::ranges::none_of(linia.Tekst, wymagaCytowania)) {
            tekst += linia.Tekst;
            continue;
        }
        tekst += quoteChar;
        for (const TZnak znak : linia.Tekst) {
            if (znak == quoteChar) tekst += quoteChar;
            tekst += znak;
        }
        tekst += quoteChar;
    }
    return tekst;
}

template<class TTekst> void TListaTekstow<TTekst>::SetDelimitedText(TTekst tekst) {
    const TJednaZmiana zmiana(*this);
    Clear();
    TWidok reszta = DoZera(TWidok(tekst));
    const auto pominOdstepy = [&] {
        while (!FStrictDelimiter && !reszta.isEmpty() && Odstep(reszta.front()))
            reszta = reszta.sliced(1);
    };
    pominOdstepy();
    while (!reszta.isEmpty()) {
        Add(WezPole(reszta));
        pominOdstepy();
        if (reszta.isEmpty() || reszta.front() != FDelimiter) continue;
        reszta = reszta.sliced(1);
        pominOdstepy();
        if (reszta.isEmpty()) Add({});
    }
}

// Takes the field off the front of the text.
template<class TTekst> TTekst TListaTekstow<TTekst>::WezPole(TWidok& tekst) const {
    TTekst pole;
    if (tekst.front() != FQuoteChar) {
        const auto koniec = std::ranges::find_if(
            tekst, [this](TZnak znak) { return znak == FDelimiter || (!FStrictDelimiter && Odstep(znak)); });
        pole = Kopia(tekst.first(koniec - tekst.begin()));
        tekst = tekst.sliced(pole.size());
        return pole;
    }
    for (;;) {
        const qsizetype koniec = tekst.indexOf(FQuoteChar, 1);
        pole.append(tekst.first(koniec < 0 ? tekst.size() : koniec).sliced(1));
        tekst = koniec < 0 ? TWidok() : tekst.sliced(koniec + 1);
        if (!tekst.startsWith(FQuoteChar)) return pole;
        pole += FQuoteChar;  // it was doubled, and opens the next piece
    }
}

template<class TTekst> TTekst TListaTekstow<TTekst>::Names(int nr) const {
    const TTekst& linia = Strings(nr);
    return linia.first(std::max<qsizetype>(linia.indexOf(FNameValueSeparator), 0));
}

template<class TTekst> int TListaTekstow<TTekst>::IndexOfName(TWidok nazwa) const {
    for (int nr = 0; nr < Count(); ++nr) {
        const TWidok linia = FLinie[nr].Tekst;
        const qsizetype separator = linia.indexOf(FNameValueSeparator);
        if (separator >= 0 && CompareStrings(linia.first(separator), nazwa) == 0) return nr;
    }
    return -1;
}

template<class TTekst> TTekst TListaTekstow<TTekst>::Values(TWidok nazwa) const {
    return ValueFromIndex(IndexOfName(nazwa));
}

template<class TTekst> void TListaTekstow<TTekst>::SetValues(TWidok nazwa, TWidok wartosc) {
    UstawWartosc(IndexOfName(nazwa), Kopia(nazwa), wartosc);
}

template<class TTekst> TTekst TListaTekstow<TTekst>::ValueFromIndex(int nr) const {
    if (nr < 0) return {};
    const TTekst& linia = Strings(nr);
    const qsizetype separator = linia.indexOf(FNameValueSeparator);
    return separator < 0 ? TTekst() : linia.sliced(separator + 1);
}

template<class TTekst> void TListaTekstow<TTekst>::SetValueFromIndex(int nr, TWidok wartosc) {
    UstawWartosc(nr, nr < 0 ? TTekst() : Names(nr), wartosc);
}

template<class TTekst> void TListaTekstow<TTekst>::UstawWartosc(int nr, TTekst nazwa, TWidok wartosc) {
    if (wartosc.isEmpty()) {
        if (nr >= 0) Delete(nr);
        return;
    }
    TTekst linia = std::move(nazwa);
    linia.append(FNameValueSeparator).append(wartosc);
    if (nr < 0)
        Add(std::move(linia));
    else
        SetStrings(nr, std::move(linia));
}

template<class TTekst> void TListaTekstow<TTekst>::BeginUpdate() {
    Changing();
    ++FUpdateCount;
}

template<class TTekst> void TListaTekstow<TTekst>::EndUpdate() {
    --FUpdateCount;
    Changed();
}

template<class TTekst> void TListaTekstow<TTekst>::Changing() {
    if (FUpdateCount == 0 && OnChanging) OnChanging();
}

template<class TTekst> void TListaTekstow<TTekst>::Changed() {
    if (FUpdateCount == 0 && OnChange) OnChange();
}

template class TListaTekstow<QString>;
template class TListaTekstow<QByteArray>;

TAnsiStringList::~TAnsiStringList() {
    WykonajMimoBledow(u"TAnsiStringList", [this] { SetStringsAdapter({}); });
}

QByteArray TAnsiStringList::LiniaListy(int nrLinii) const {
    return nrLinii < 1 || nrLinii > Count() ? QByteArray() : Strings(nrLinii - 1);
}

void TAnsiStringList::AddPolishWideStringsTo(TStringList& lista) const {
    const TJednaZmiana zmiana(lista);
    for (int nr = 0; nr < Count(); ++nr)
        lista.AddObject(PolskiAnsiNaString(Strings(nr)), Objects(nr));
}

void TAnsiStringList::AssignPolishWideStringsTo(TStringList& lista) const {
    const TJednaZmiana zmiana(lista);
    lista.Clear();
    lista.SetNameValueSeparator(QLatin1Char(NameValueSeparator()));
    lista.SetQuoteChar(QLatin1Char(QuoteChar()));
    lista.SetDelimiter(QLatin1Char(Delimiter()));
    lista.SetLineBreak(PolskiAnsiNaString(LineBreak()));
    lista.SetStrictDelimiter(StrictDelimiter());
    AddPolishWideStringsTo(lista);
}

void TAnsiStringList::SetStringsAdapter(TRef<IAnsiStringsAdapter> adapter) {
    if (FAdapter) FAdapter->ReleaseStrings();
    FAdapter = std::move(adapter);
    if (FAdapter) FAdapter->ReferenceStrings(*this);
}
