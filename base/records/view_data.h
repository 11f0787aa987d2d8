// What a view wants to read: which columns, in which order, of which objects. Persistence makes SQL of it.
// A field is given by its number or its path.
#pragma once

#include "base/model/lists/parameters.h"
#include "base/model/lists/text_list_field.h"

class TQVDaneSortowania : public TObiekt {
    KLASA(TQVDaneSortowania, TObiekt);
    POLE(0, IndeksPola, TPoleInteger);
    POLE(1, SciezkaPola, TPoleString);  // in place of the number
    POLE(2, Desc, TPoleBoolean);
};

// The keys in the order of their precedence.
class TQVListaDaneSortowania : public TListaTyp<TQVDaneSortowania> {
    LISTA(TQVListaDaneSortowania);

    void Inicjuj(TStale pola, TKierunki kierunki = {});  // in place of what there was
    using TListaTyp::Dodaj;
    void Dodaj(TStale pola, TKierunki kierunki);
    bool JestPoleWSortowaniu(const TStala& pole) const;
};

class TDodatkowaKolumna : public TObiekt {
    KLASA(TDodatkowaKolumna, TObiekt);
    POLE(0, Indeks, TPoleInteger);
    POLE(1, Sciezka, TPoleString);
};

class TListaDodatkowaKolumna : public TListaTyp<TDodatkowaKolumna> {
    LISTA(TListaDodatkowaKolumna);

    TDodatkowaKolumna& DodajKolumne(const TStala& pole);  // unless it is there
    void DodajKolumny(TStale pola);
    TDodatkowaKolumna* JestKolumna(const TStala& pole) const;
};

// An object query of a view, in either of its two languages.
class TDaneQVOF : public TObiekt {
    KLASA(TDaneQVOF, TObiekt);
    POLE(0, Nazwa, TPoleString);
    POLE(1, ZapytObjectSQL, TPoleString);
    PODOBIEKT(2, ParamObjectSQL, TArrayOfConst);
    POLE(3, ZapytQVOF, TPoleString);
    PODOBIEKT(4, ParamQVOF, TArrayOfConst);
};

class TDaneWidokuBazowe : public TObiekt {
    KLASA(TDaneWidokuBazowe, TObiekt);
    POLE(0, MaxIle, TPoleInteger);  // the most objects to read
};

class TQVDaneFiltraBazowe : public TDaneWidokuBazowe {
    KLASA(TQVDaneFiltraBazowe, TDaneWidokuBazowe);
    PODOBIEKT(1, WidoczneFiltry, TPoleStrList);
    POLE(2, SortWidok, TPoleString);
    POLE(3, IdWidok, TPoleInteger);  // of the one object to read
    POLE(4, GuidWidok, TPoleString);
    POLE(5, NazwaWidoku, TPoleString);
    PODOBIEKT(6, FiltryDomyslne, TPoleStrList);
    PODOBIEKT(7, KtoreKolumny, TKtorePola);
    POLE(8, TylkoNaglowek, TPoleBoolean);
    PODOBIEKT(9, Sortowanie, TQVListaDaneSortowania);
    POLE(10, SelectDistinct, TPoleBoolean);
    PODOBIEKT(11, DaneQVOF, TDaneQVOF);
    PODOBIEKT(12, ListaID, TPoleIntList);
    POLE(13, PominKolumny, TPoleBoolean);
    POLE(14, WybranyFiltr, TPoleString);
    POLE(15, DolaczRelacjeBezOdczytu, TPoleBoolean);
    PODOBIEKT(16, DodatkoweKolumny, TListaDodatkowaKolumna);

    // These three clear all first.
    TQVDaneFiltraBazowe& Inicjuj(TStale ktorePola, TStale jakieWartosci);
    TQVDaneFiltraBazowe& InicjujIdWidok(int id);
    TQVDaneFiltraBazowe& InicjujListaId(const TPoleIntList& lista);

    TQVDaneFiltraBazowe& DodajKolumny(TStale pola);
    TQVDaneFiltraBazowe& UstawSortowanie(TStale pola, TKierunki kierunki = {});
    virtual void UstawDefSortowanie() {}
    virtual void UstawDomyslne() {}

    QString DajWidoczneKolumny(const QString& linie);  // adds those that are not shown by default
    bool CzyUzytoPolaFiltra(TStale numeryPol) const;   // any of them
};

// For filters whose chained calls shall keep their own class:
//     class TFiltrFirm : public TQVDaneFiltraBazoweOgolne<TFiltrFirm> { KLASA(TFiltrFirm, TQVDaneFiltraBazoweOgolne);
template<class T> class TQVDaneFiltraBazoweOgolne : public TQVDaneFiltraBazowe {
public:
    using TPrzodek = TQVDaneFiltraBazowe;
    using TPrzodek::TPrzodek;

    T& Inicjuj(TStale ktorePola, TStale jakieWartosci) {
        return static_cast<T&>(TPrzodek::Inicjuj(ktorePola, jakieWartosci));
    }
    T& InicjujIdWidok(int id) { return static_cast<T&>(TPrzodek::InicjujIdWidok(id)); }
    T& DodajKolumny(TStale pola) { return static_cast<T&>(TPrzodek::DodajKolumny(pola)); }
};

// A view that the user has saved. The fields of a filter class are copied and read only where descendants of this
// class and of the next two narrow their objects to it.
class TDaneFiltrowania : public TObiekt {
    KLASA(TDaneFiltrowania, TObiekt);
    POLE(0, NazwaFiltrowania, TPoleString);
    PODOBIEKT(1, ObiektFiltrowania, TDaneWidokuBazowe);
};

class TListaDanychFiltrowania : public TListaTyp<TDaneFiltrowania> {
    LISTA(TListaDanychFiltrowania);
};

// What a filter panel remembers.
class TFiltrKonfiguracja : public TObiekt {
    KLASA(TFiltrKonfiguracja, TObiekt);
    PODOBIEKT(0, BiezacyWidok, TQVDaneFiltraBazowe);
    PODOBIEKT(1, ZapisaneWidoki, TListaDanychFiltrowania);
    POLE(2, CzyFiltrSzybki, TPoleBoolean);
};
