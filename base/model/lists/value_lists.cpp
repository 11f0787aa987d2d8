#include "base/model/lists/value_lists.h"
#include "base/core/value_texts.h"
#include "base/model/memory.h"
#include <algorithm>
#include <compare>
#include <set>

KLASA_DEF(TListaWartBazowa);  // not registered: a base of others
KLASA_DEF(TPoleIntList);
KLASA_DEF(TPoleInt64List);
KLASA_DEF(TPoleDoubleList);
KLASA_DEF(TPoleCurrencyList);

// An order that also has a place for what is no number.
struct TRosnaco {
    bool operator()(auto a, auto b) const { return std::weak_order(a, b) < 0; }
};

// ---- Size

template<class TWart> void TListaLiczb<TWart>::SetPojemnosc(int pojemnosc) {
    if (pojemnosc == Pojemnosc()) return;
    std::vector<TWart> wartosci;
    wartosci.reserve(std::max(pojemnosc, Rozmiar()));
    wartosci.assign(FWartosci.begin(), FWartosci.end());
    FWartosci.swap(wartosci);
}

template<class TWart> void TListaLiczb<TWart>::UstawRozmiar(int rozmiar) {
    if (rozmiar > Pojemnosc()) SetPojemnosc(rozmiar);
    FWartosci.resize(std::max(rozmiar, 0));
}

template<class TWart> void TListaLiczb<TWart>::SetWartosci(int nr, TWart wartosc) {
    if (nr < 0 || nr >= Rozmiar()) throw EListError(Format(u"List index out of bounds (%d)", {nr}));
    FWartosci[nr] = wartosc;
}

// ---- Adding

template<class TWart> void TListaLiczb<TWart>::DodajWartosc(TWart wartosc, int gdzie) {
    if (Rozmiar() == Pojemnosc()) SetPojemnosc(PowiekszonaPojemnosc(Pojemnosc()));
    FWartosci.insert(FWartosci.begin() + std::clamp(gdzie, 0, Rozmiar()), wartosc);
}

template<class TWart> bool TListaLiczb<TWart>::DodajWartosc(TWart wartosc, TJakDolaczyc jak) {
    TZnalezione miejsce = {false, NaKoniec};
    if (jak.Posortowana) {
        miejsce = WyszukajWartosc(wartosc);
    } else if (!jak.DuplikatyOk && JestWartosc(wartosc)) {
        return false;
    }
    if (miejsce && !jak.DuplikatyOk) return false;
    DodajWartosc(wartosc, miejsce.Gdzie);
    return true;
}

template<class TWart> void TListaLiczb<TWart>::DodajZArray(const std::vector<TWart>& wartosci) {
    const std::size_t ile = wartosci.size();  // they may be those of this list
    FWartosci.resize(FWartosci.size() + ile);
    std::copy_n(wartosci.begin(), ile, FWartosci.end() - ile);
}

template<class TWart> bool TListaLiczb<TWart>::DolaczDane(const TListaLiczb& dane, TJakDolaczyc jak) {
    const int przedtem = Rozmiar();
    if (jak.DuplikatyOk && !(jak.Posortowana && std::integral<TWart>)) {  // only whole numbers are merged in order
        DodajZArray(dane.FWartosci);
    } else {
        for (const TWart wartosc : std::vector(dane.FWartosci))
            DodajWartosc(wartosc, jak);
    }
    return Rozmiar() > przedtem;
}

template<class TWart> void TListaLiczb<TWart>::PrzepnijDane(TListaLiczb& lista) {
    if (&lista != this) FWartosci = std::exchange(lista.FWartosci, {});
}

template<class TWart> std::vector<TStala> TListaLiczb<TWart>::JakoArrayOfConst() const {
    return {FWartosci.begin(), FWartosci.end()};
}

// ---- Removing

template<class TWart> TWart TListaLiczb<TWart>::UsunElement(int nrElem) {
    const TWart wartosc = (*this)[nrElem];
    if (nrElem >= 0 && nrElem < Rozmiar()) FWartosci.erase(FWartosci.begin() + nrElem);
    return wartosc;
}

template<class TWart> bool TListaLiczb<TWart>::UsunWartosc(TWart wartosc, bool duplikatyTez) {
    if (duplikatyTez) return std::erase(FWartosci, wartosc) > 0;
    const TZnalezione ostatnia = JestWartosc(wartosc);
    if (ostatnia) UsunElement(ostatnia.Gdzie);
    return ostatnia.Jest;
}

template<class TWart> bool TListaLiczb<TWart>::UsunWartosci(std::vector<TWart> wartosci, bool duplikatyTez) {
    const int przedtem = Rozmiar();
    if (duplikatyTez) {
        std::ranges::sort(wartosci, TRosnaco());
        std::erase_if(FWartosci, [&](TWart w) { return std::ranges::binary_search(wartosci, w, TRosnaco()); });
    } else {
        for (const TWart wartosc : wartosci)
            UsunWartosc(wartosc, false);
    }
    return Rozmiar() < przedtem;
}

template<class TWart> bool TListaLiczb<TWart>::WyszukajIUsun(TWart wartosc, bool duplikatyTez) {
    const auto [pierwsza, koniec] = std::equal_range(FWartosci.begin(), FWartosci.end(), wartosc);
    if (pierwsza == koniec) return false;
    FWartosci.erase(pierwsza, duplikatyTez ? koniec : pierwsza + 1);
    return true;
}

template<class TWart> bool TListaLiczb<TWart>::WyszukajIUsun(std::vector<TWart> wartosci, bool duplikatyTez) {
    bool usunieto = false;
    for (const TWart wartosc : wartosci)
        usunieto |= WyszukajIUsun(wartosc, duplikatyTez);
    return usunieto;
}

template<class TWart> bool TListaLiczb<TWart>::UsunDuplikaty() {
    std::set<TWart, TRosnaco> byly;
    return std::erase_if(FWartosci, [&](TWart wartosc) { return !byly.insert(wartosc).second; }) > 0;
}

template<class TWart> bool TListaLiczb<TWart>::UsunElementyWgFun(const TFunNumeru& funkcja) {
    std::vector<bool> usuwane(FWartosci.size());
    for (int nr = Rozmiar() - 1; nr >= 0; --nr)
        usuwane[nr] = funkcja(nr);
    std::size_t nr = 0;
    return std::erase_if(FWartosci, [&](TWart) { return usuwane[nr++]; }) > 0;
}

template<class TWart> bool TListaLiczb<TWart>::UsunWartosciWgFun(const std::function<bool(TWart)>& funkcja) {
    return UsunElementyWgFun([&](int nr) { return funkcja(FWartosci[nr]); });
}

// ---- Searching, sorting, sums

template<class TWart> TZnalezione TListaLiczb<TWart>::JestWartosc(TWart wartosc, int maxPoz) const {
    int nr = std::min(maxPoz, Rozmiar() - 1);
    while (nr >= 0 && FWartosci[nr] != wartosc)
        --nr;
    return {nr >= 0, std::max(nr, -1)};
}

template<class TWart>
TZnalezione TListaLiczb<TWart>::WyszukajWartosc(TWart wartosc, TRodzajSortowania sortowanie) const {
    const auto miejsce = sortowanie == rsRosnaco ? std::ranges::lower_bound(FWartosci, wartosc)
                                                 : std::ranges::lower_bound(FWartosci, wartosc, std::greater());
    return {miejsce != FWartosci.end() && *miejsce == wartosc, int(miejsce - FWartosci.begin())};
}

template<class TWart> void TListaLiczb<TWart>::PosortujWartosci(TRodzajSortowania sortowanie) {
    if (sortowanie == rsRosnaco) {
        std::ranges::sort(FWartosci, TRosnaco());
    } else {
        std::sort(FWartosci.rbegin(), FWartosci.rend(), TRosnaco());
    }
}

template<class TWart> TWart TListaLiczb<TWart>::SumaWartosci() const {
    if constexpr (std::integral<TWart>) {
        std::make_unsigned_t<TWart> suma = 0;  // may go beyond the end
        for (const TWart wartosc : FWartosci)
            suma += std::make_unsigned_t<TWart>(wartosc);
        return TWart(suma);
    } else {
        TWart suma{};
        for (const TWart wartosc : FWartosci)
            suma += wartosc;
        return suma;
    }
}

// ---- As a value and as texts

template<class TWart> QString TListaLiczb<TWart>::TekstowoElemNr(int nrElem) const {
    return nrElem >= 0 && nrElem < Rozmiar() ? TVariant(FWartosci[nrElem]).JakoTekst() : QString();
}

template<class TWart> TVariant TListaLiczb<TWart>::VariantowoElemNr(int nrElem) const {
    return nrElem >= 0 && nrElem < Rozmiar() ? TVariant(FWartosci[nrElem]) : TVariant::Null();
}

template<class TWart> static TWart Zwieksz(TWart wartosc, TWart o) {
    if constexpr (std::integral<TWart>) return TWart(quint64(wartosc) + quint64(o));
    return wartosc + o;
}

template<class TWart>
QString TListaLiczb<TWart>::ListaWartosci(QStringView separator, int odPoz, int doPoz, TWart zwiekszO) const {
    QString tekst;
    for (int nr = odPoz; nr <= std::min(doPoz, Rozmiar() - 1); ++nr) {
        if (nr > odPoz) tekst += separator;
        tekst += TVariant(Zwieksz((*this)[nr], zwiekszO)).JakoTekst();
    }
    return tekst;
}

template<class TWart> QString TListaLiczb<TWart>::GetJakoString() const { return ListaWartosci(u" "); }

// A number with too many digits keeps its low bits.
template<std::integral TWart> static std::vector<TWart> WartosciZTekstu(const QString& tekst) {
    std::vector<TWart> wartosci;
    std::make_unsigned_t<TWart> liczba = 0;
    bool minus = false;
    bool cyfry = false;
    const auto zakoncz = [&] {
        if (cyfry) wartosci.push_back(TWart(minus ? 0 - liczba : liczba));
        liczba = 0;
        minus = cyfry = false;
    };
    for (const QChar znak : tekst) {
        if (znak == u' ' || znak == u',' || znak == u'\r' || znak == u'\n') {
            zakoncz();
        } else if (znak >= u'0' && znak <= u'9') {
            liczba = liczba * 10 + (znak.unicode() - u'0');
            cyfry = true;
        } else if (znak != u'-') {
            ZglosBlad(u"obcy znak"_s);
        } else if (cyfry) {
            ZglosBlad(u"minus w środku liczby"_s);
        } else if (std::exchange(minus, true)) {
            ZglosBlad(u"PIL: powtórzony minus"_s);
        }
    }
    zakoncz();
    return wartosci;
}

template<class TWart> TWart TListaLiczb<TWart>::LiczbaZTekstu(const QString& tekst) {
    if constexpr (std::is_same_v<TWart, int>) return StrToInt(tekst);
    if constexpr (std::is_same_v<TWart, qint64>) return StrToInt64(tekst);
    if constexpr (std::is_same_v<TWart, double>) return TekstNaFloat(tekst);
    if constexpr (std::is_same_v<TWart, Currency>) return TekstNaCurrency(tekst);
}

template<class TWart> static std::vector<TWart> WartosciZTekstu(const QString& tekst) {
    TStringList czesci;
    czesci.SetDelimiter(u' ');
    czesci.SetDelimitedText(tekst);
    std::vector<TWart> wartosci;
    for (const QString& czesc : czesci)
        wartosci.push_back(TListaLiczb<TWart>::LiczbaZTekstu(czesc));
    return wartosci;
}

template<class TWart> void TListaLiczb<TWart>::SetJakoString(const QString& tekst) {
    if (tekst.startsWith(u'o') || tekst.startsWith(u'{')) {
        WczytajZTekstu(StringNaPolskiAnsi(tekst));
    } else {
        FWartosci = WartosciZTekstu<TWart>(tekst);
    }
}

template<class TWart> qint64 TListaLiczb<TWart>::ZajmowanaPamiec() const {
    return TListaWartBazowa::ZajmowanaPamiec() + RozmiarBlokuPamieci(Pojemnosc() * qint64(sizeof(TWart)));
}

template<class TWart>
int TListaLiczb<TWart>::WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const {
    const auto* lista = dynamic_cast<const TListaLiczb*>(&inny);
    if (!lista) return PorownajZInnymRodzajem(inny, &porownywacz);
    if (Rozmiar() != lista->Rozmiar()) return Rozmiar() > lista->Rozmiar() ? 1 : -1;
    const auto [nasza, obca] = std::ranges::mismatch(FWartosci, lista->FWartosci);
    if (nasza == FWartosci.end()) return 0;
    return *nasza > *obca ? 1 : -1;
}

template<class TWart> void TListaLiczb<TWart>::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych&) {
    if (const auto* lista = dynamic_cast<const TListaLiczb*>(&zrodlo)) {
        FWartosci = lista->FWartosci;
    } else {
        SetJakoString(zrodlo.GetJakoString());  // related classes may use one number for different kinds
    }
}

// ---- Whole numbers only

template<class TWart> void TListaCalkowitych<TWart>::DodajZakres(TWart odWartosci, TWart doWartosci) {
    const quint64 roznica = quint64(doWartosci) - quint64(odWartosci);
    if (doWartosci < odWartosci || roznica >= quint64(NaKoniec)) return;
    std::vector<TWart> wartosci(roznica + 1, odWartosci);
    for (std::size_t nr = 1; nr < wartosci.size(); ++nr)
        wartosci[nr] += TWart(nr);
    this->DodajZArray(wartosci);
}

template<class TWart> TWart TListaCalkowitych<TWart>::WartoscMax(int* gdzie) const {
    const std::vector<TWart>& wartosci = this->Wartosci();
    const auto najwieksza = std::max_element(wartosci.rbegin(), wartosci.rend());
    if (gdzie) *gdzie = std::max(int(wartosci.rend() - najwieksza) - 1, 0);
    return wartosci.empty() ? std::numeric_limits<TWart>::min() : *najwieksza;
}

template<class TWart> TWart TListaCalkowitych<TWart>::WartoscMin(int* gdzie) const {
    const std::vector<TWart>& wartosci = this->Wartosci();
    const auto najmniejsza = std::min_element(wartosci.rbegin(), wartosci.rend());
    if (gdzie) *gdzie = std::max(int(wartosci.rend() - najmniejsza) - 1, 0);
    return wartosci.empty() ? std::numeric_limits<TWart>::max() : *najmniejsza;
}

template<class TWart> std::vector<qint16> TListaCalkowitych<TWart>::JakoArrayOfSmallint() const {
    return {this->Wartosci().begin(), this->Wartosci().end()};
}

template<class TWart>
QString TListaCalkowitych<TWart>::OpisWartosci(QStringView separator, QStringView separZakresu, TWart zwiekszO) const {
    if (separZakresu.isEmpty()) separZakresu = separator.contains(u' ') ? u" .. " : u"..";
    const auto roznica = [this](int odNr, int doNr) { return quint64((*this)[doNr]) - quint64((*this)[odNr]); };
    QString opis;
    for (int nr = 0; nr < this->Rozmiar();) {
        const int pierwszy = nr++;
        while (nr < this->Rozmiar() && roznica(nr - 1, nr) <= 1)
            ++nr;
        const quint64 dlugosc = roznica(pierwszy, nr - 1);
        if (pierwszy > 0) opis += separator;
        opis += QString::number(Zwieksz((*this)[pierwszy], zwiekszO));
        if (dlugosc == 0) continue;
        opis += dlugosc == 1 ? separator : separZakresu;
        opis += QString::number(Zwieksz((*this)[nr - 1], zwiekszO));
    }
    return opis;
}

template class TListaLiczb<int>;
template class TListaLiczb<qint64>;
template class TListaLiczb<double>;
template class TListaLiczb<Currency>;
template class TListaCalkowitych<int>;
template class TListaCalkowitych<qint64>;
