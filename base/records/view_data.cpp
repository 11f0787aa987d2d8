/*
 * Builds the description of what a view reads: sort keys, extra columns and filters. Sort keys and
 * columns share one scheme: the kind of the given value decides whether it is stored and sought as
 * a number or as a path. The filter's methods return the filter itself, so calls can be chained,
 * and those that initialise it must come first because they clear the rest.
 */
#include "base/records/view_data.h"

KLASA_DEF(TQVDaneSortowania);
LISTA_DEF(TQVListaDaneSortowania);
KLASA_DEF(TDodatkowaKolumna);
LISTA_DEF(TListaDodatkowaKolumna);
KLASA_DEF(TDaneQVOF);
KLASA_DEF(TDaneWidokuBazowe);
KLASA_DEF(TQVDaneFiltraBazowe);
KLASA_DEF(TDaneFiltrowania);
LISTA_DEF(TListaDanychFiltrowania);
KLASA_DEF(TFiltrKonfiguracja);

// Sort keys and columns keep a number in one field, a path in another.
static int GdzieStoi(const TStala& pole, int nrIndeksu, int nrSciezki) {
    switch (pole.Rodzaj()) {
    case vtInteger: return nrIndeksu;
    case vtString:
    case vtAnsiString:
    case vtWideString:
    case vtUnicodeString: return nrSciezki;
    default: ZglosBlad(u"niepoprawny typ parametru (wymagany indeks lub ścieżka)"_s);
    }
}

static int GdzieWKluczu(const TStala& pole) {
    return GdzieStoi(pole, TQVDaneSortowania::nrIndeksPola, TQVDaneSortowania::nrSciezkaPola);
}

static int GdzieWKolumnie(const TStala& pole) {
    return GdzieStoi(pole, TDodatkowaKolumna::nrIndeks, TDodatkowaKolumna::nrSciezka);
}

// An element with a path has no number, not even 0.
static int Znajdz(const TListaBazowa& lista, int nrPola, const TStala& pole) {
    // All kinds of text are brought to one, so a path given as bytes finds the same path given as
    // a wide string.
    const TStala szukane = pole.Rodzaj() == vtInteger ? pole : TStala(pole.Wartosc().JakoTekst());
    const TFunWykonaj pasuje = [&](const TObiektBazowy& element) {
        // The first condition is needed because a missing number would otherwise pass for 0, and a
        // search for field 0 would hit a key with a path.
        return element.GetMaWartosc(nrPola) && element.MaCechy({nrPola}, {szukane});
    };
    return lista.JestObiektWgFun(pasuje).Gdzie;
}

// ---- Sort keys

void TQVListaDaneSortowania::Inicjuj(TStale pola, TKierunki kierunki) {
    ZerujDane();
    Dodaj(pola, kierunki);
}

void TQVListaDaneSortowania::Dodaj(TStale pola, TKierunki kierunki) {
    for (std::size_t i = 0; i < pola.size(); ++i) {
        // Worked out before the key is added, so a value of a wrong kind leaves no empty key
        // behind.
        const int nrPola = GdzieWKluczu(pola[i]);
        TQVDaneSortowania& klucz = Dodaj();
        klucz.SetVariantowo(nrPola, pola[i].Wartosc());
        // The last direction holds for the remaining keys: with two directions and three keys the
        // indexes are 0, 1, 1. The test for an empty list also keeps size() - 1 from wrapping
        // round; without directions all keys ascend.
        klucz.SetDesc(!kierunki.empty() && kierunki[std::min(i, kierunki.size() - 1)] == rsMalejaco);
    }
}

bool TQVListaDaneSortowania::JestPoleWSortowaniu(const TStala& pole) const {
    return Znajdz(*this, GdzieWKluczu(pole), pole) >= 0;
}

// ---- Extra columns

TDodatkowaKolumna& TListaDodatkowaKolumna::DodajKolumne(const TStala& pole) {
    // A wrong kind already fails in this search, before anything is added.
    if (TDodatkowaKolumna* kolumna = JestKolumna(pole)) return *kolumna;
    TDodatkowaKolumna& nowa = Dodaj();
    nowa.SetVariantowo(GdzieWKolumnie(pole), pole.Wartosc());
    return nowa;
}

void TListaDodatkowaKolumna::DodajKolumny(TStale pola) {
    for (const TStala& pole : pola)
        DodajKolumne(pole);
}

TDodatkowaKolumna* TListaDodatkowaKolumna::JestKolumna(const TStala& pole) const {
    // Znajdz gives -1 when there is no such column, and the list's index operator turns that into
    // a null pointer.
    return (*this)[Znajdz(*this, GdzieWKolumnie(pole), pole)];
}

// ---- Filters

TQVDaneFiltraBazowe& TQVDaneFiltraBazowe::Inicjuj(TStale ktorePola, TStale jakieWartosci) {
    TObiekt::Inicjuj(ktorePola, jakieWartosci);
    return *this;
}

TQVDaneFiltraBazowe& TQVDaneFiltraBazowe::InicjujIdWidok(int id) { return Inicjuj({nrIdWidok}, {id}); }

TQVDaneFiltraBazowe& TQVDaneFiltraBazowe::InicjujListaId(const TPoleIntList& lista) {
    // ZerujDane would empty that list before it was read, hence the copy.
    std::vector<int> identyfikatory = lista.Wartosci();  // it may be this filter's own list
    ZerujDane();
    ListaID().KopiujZArray(std::move(identyfikatory));
    return *this;
}

TQVDaneFiltraBazowe& TQVDaneFiltraBazowe::DodajKolumny(TStale pola) {
    KtoreKolumny().DodajParamGdyBrak(pola);
    return *this;
}

TQVDaneFiltraBazowe& TQVDaneFiltraBazowe::UstawSortowanie(TStale pola, TKierunki kierunki) {
    Sortowanie().Inicjuj(pola, kierunki);
    return *this;
}

// This changes the filter: new names join WidoczneFiltry, and the result is that whole list. With
// "Numer" shown and "Data" a default, the lines "Data" and "Firma" give "Numer" and "Firma".
QString TQVDaneFiltraBazowe::DajWidoczneKolumny(const QString& linie) {
    TStringList filtry;
    filtry.SetText(linie);
    TStringList& widoczne = WidoczneFiltry().Wartosc;
    for (const QString& filtr : filtry)
        if (FiltryDomyslne().Wartosc.IndexOf(filtr) < 0) widoczne.Add(filtr);
    return widoczne.Text();
}

bool TQVDaneFiltraBazowe::CzyUzytoPolaFiltra(TStale numeryPol) const {
    // Fields given by path are passed over, and an empty list gives false.
    return std::ranges::any_of(numeryPol, [this](const TStala& pole) {
        return pole.Rodzaj() == vtInteger && GetMaWartosc(pole.Wartosc().JakoInteger());
    });
}
