// Lists of objects. A unique_ptr passes the ownership; a pointer or a reference only lends.
//
//     TListaBazowa           places for objects, walking, searching, sorting
//       TListaZObiektami     owns them
//         TListaObiektow     all of one class; makes new ones itself
//         TKolekcjaObiektow  of any registered class
//       TListaWskObiektow    objects of others, which must outlive the list
//         TListaRefObiektow  objects of others; one that goes away leaves the list
//
//     TListaTowarow towary;  // of example/goods.h
//     towary.Dodaj().SetIlosc(3);
//     towary.DodajObiekt(NowyObiekt<TTowar>({TTowar::nrKodCN, TTowar::nrIlosc}, {u"8471", 2}));
//     for (const TTowar& towar : towary) razem += towar.Ilosc();
//     if (const TZnalezione taki = towary.JestObiekt({TTowar::nrKodCN}, {u"8471"})) towary.UsunObiekt(taki.Gdzie);
#pragma once

#include "base/model/lists/list_base.h"

class TListaZObiektami : public TListaBazowa {
    KLASA(TListaZObiektami, TListaBazowa);

    // Dodaj… takes the object itself, Dopisz… makes a copy of it, and Wyjmij… gives an element away.
    virtual TObiektBazowy& DodajObiekt(std::unique_ptr<TObiektBazowy> obiekt, int gdzie = NaKoniec);
    virtual TObiektBazowy& DopiszObiekt(const TObiektBazowy& obiekt, int gdzie = NaKoniec) = 0;  // a copy
    std::unique_ptr<TObiektBazowy> WyjmijObiekt(int nrObiektu);
    bool PrzeniesTeObiekty(const TListaWskObiektow& obiekty, int gdzie = NaKoniec);  // from the lists that own them

    qint64 ZajmowanaPamiec() const override;
    void DajObiektyDoZapisu(TZapisywaczDanych& zapisywacz) const override;

protected:
    TObiektBazowy& DopiszKopieLubWskaznik(TObiektBazowy& obiekt) override { return DopiszObiekt(obiekt); }
    void Przyjmij(TObiektBazowy& obiekt, int gdzie) override;
    void PoPrzeniesieniu(TListaBazowa& skad, int odPozycji, int ile) override;
    void Porzuc(TObiektBazowy& obiekt) override { delete &obiekt; }

private:
    friend class TWpiecieObiektow;
};

class TListaObiektow : public TListaZObiektami {
    KLASA(TListaObiektow, TListaZObiektami);

    const TKlasa* KlasaElementow() const override = 0;
    const TKlasa& TypObiektowListy() const { return *KlasaElementow(); }
    std::unique_ptr<TObiektBazowy> TworzElemListy(bool zRodzicem = false);  // not in the list yet

    TObiektBazowy& DodajObiekt(std::unique_ptr<TObiektBazowy> obiekt = nullptr, int gdzie = NaKoniec) override;
    TObiektBazowy& DopiszObiekt(const TObiektBazowy& obiekt, int gdzie = NaKoniec) override;

    // Appends new elements until there is one with this number. Numbers come from outside: none for one that is
    // a million beyond the end.
    TObiektBazowy* DajLubDodaj(int nrObiektu);

    // The element with these values, made when there is none: at the end, or in its place in a sorted list.
    using TListaZObiektami::DopiszObiektGdyBrak;
    TObiekt& DopiszObiektGdyBrak(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny,
        TRodzajWyszukiwania jakSzukac = rwOdKonca, int* gdzie = nullptr);
    // This one searches by halves, so the case of letters counts, as in WyszukajWgPol and PosortujWgPol.
    TObiekt& DodajObiektGdyBrak(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterWazny,
        TRodzajSortowania sortowanie = rsRosnaco, int* gdzie = nullptr, bool* dodano = nullptr);

    void WyrownajDoListy(const TListaBazowa& lista) override;
    bool MoznaKopiowacZListy(const TKlasa& klasaListy) const;  // the classes of the elements are related
    // These copy element by element, as the functions of TObiekt with the same names do.
    void KopiujDanePol(const TListaObiektow& zrodlo, TStale pola, bool zerujPozostale = false);
    void KopiujDaneOprocz(const TListaObiektow& zrodlo, TStale pomijane);
    void KopiujDaneKlas(
        const TListaObiektow& zrodlo, std::initializer_list<const TKlasa*> klasy, bool zerujPozostale = false);
    // Takes the elements of the other list in place of its own: moved where the classes allow it, or else copied.
    virtual void PrzepnijLubKopiuj(TListaObiektow& dane);

    bool MoznaCzytacDaneTypu(QStringView nazwaTypu) const override;
    int WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;

    void WykonajZapis(TZapisywaczDanych& zapisywacz) const override;
    void WykonajOdczyt(TOdczytywaczDanych& odczytywacz) override;
    void WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
    void WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const override;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
    void WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const override;
    void WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) override;
    void WczytajJSONCalosc(TOdczytywaczJSON& odczytywacz) override;

private:
    TObiekt& DodajZDanymi(TStale pola, TStale wartosci, int gdzie);
};

// Each element may be of another class; what is read from outside must name a registered one.
class TKolekcjaObiektow : public TListaZObiektami {
    KLASA(TKolekcjaObiektow, TListaZObiektami);

    TObiektBazowy& DopiszObiekt(const TObiektBazowy& obiekt, int gdzie = NaKoniec) override;
    virtual const TKlasa* DajKlaseONazwie(QStringView nazwaKlasy) const;
    TObiektBazowy* DodajObiektKlasy(QStringView nazwaKlasy);  // a new one, for readers; none: the class is unknown

    int WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;

    void WykonajZapis(TZapisywaczDanych& zapisywacz) const override;
    void WykonajOdczyt(TOdczytywaczDanych& odczytywacz) override;
    void WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
    void WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const override;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
    void WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const override;
    void WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) override;
};

// Objects of others, the same one also several times. They are not told of the list: they must outlive it.
class TListaWskObiektow : public TListaBazowa {
    KLASA(TListaWskObiektow, TListaBazowa);

    virtual void DodajObiekt(TObiektBazowy& obiekt, int gdzie = NaKoniec) { Wstaw(obiekt, gdzie); }

    // For a list that is a set in the order of addresses: only DolaczObiektGdyBrak may fill it.
    TZnalezione WyszukajTenObiekt(const TObiektBazowy& obiekt) const;
    bool DolaczObiektGdyBrak(TObiektBazowy& obiekt);

    void WyrownajDoListy(const TListaBazowa& lista) override;  // there must be enough objects
    int WykonajPorownanie(const TObiektBazowy& inny, TPorownywaczDanych& porownywacz) const override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;
    void PrzepnijReferencje(const TKopierDanych& kopier) override;

    void WykonajZapis(TZapisywaczDanych& zapisywacz) const override;
    void WykonajOdczyt(TOdczytywaczDanych& odczytywacz) override;
    void WykonajZapisTekstowy(TZapisywaczTekstu& zapisywacz) const override;
    void WykonajOdczytTekstowy(TOdczytywaczTekstu& odczytywacz) override;
    void WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const override;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
    void WykonajZapisJSON(TZapisywaczJSON& zapisywacz, bool zapisanoTyp) const override;
    void WykonajOdczytJSON(TOdczytywaczJSON& odczytywacz, bool odczytanoTyp) override;

protected:
    TObiektBazowy& DopiszKopieLubWskaznik(TObiektBazowy& obiekt) override;
    void Przyjmij(TObiektBazowy& obiekt, int gdzie) override { DodajObiekt(obiekt, gdzie); }
    void Porzuc(TObiektBazowy&) override {}
};

// Objects of others. One that goes away leaves the list.
class TListaRefObiektow : public TListaWskObiektow {
    KLASA(TListaRefObiektow, TListaWskObiektow);

    void DodajObiekt(TObiektBazowy& obiekt, int gdzie = NaKoniec) override;
    void ZerujDane() override;
    void ZerujRefDo(TObiektBazowy& obiekt) override;

protected:
    void PoPrzeniesieniu(TListaBazowa& skad, int odPozycji, int ile) override;
    void Oddaj(TObiektBazowy& obiekt) override { Porzuc(obiekt); }
    void Porzuc(TObiektBazowy& obiekt) override;
};

// Somebody else's objects stand in an owning list for a scope, for instance to be written with it.
class TWpiecieObiektow {
public:
    TWpiecieObiektow(TListaZObiektami& lista, const TListaBazowa& obiekty);
    ~TWpiecieObiektow();
    Q_DISABLE_COPY(TWpiecieObiektow)

private:
    struct TWpiety {
        TObiektBazowy* Obiekt;
        TObiektBazowy* Rodzic;
        bool TylkoZNazwy;  // the parent does not own the object
    };
    TListaZObiektami& FLista;
    std::vector<TWpiety> FWpiete;
};

// The typed side of a list. TBaza is another list when the new one only narrows the class of its elements,
// or TListaWskObiektow. The functions are templates, because that class may be declared only.
template<class TElementu, class TBaza = TListaObiektow> class TListaTyp : public TBaza {
public:
    using TElement = TElementu;
    using TBaza::TBaza;

    auto begin() const { return TIteratorListy<TElement, 1>(this->FObiekty); }
    auto OdKonca() const { return TListaOdKonca<TElement>(this->FObiekty); }
    template<class T = TElement> T* operator[](int nrObiektu) const {
        return static_cast<T*>(this->GetObiekty(nrObiektu));
    }
    template<class T = TElement> T& Dodaj(int gdzie = NaKoniec) {
        return static_cast<T&>(this->DodajObiekt(nullptr, gdzie));
    }
};

#define LISTA(NAZWA) \
    KLASA(NAZWA, TListaTyp); \
    const TKlasa* KlasaElementow() const override

#define LISTA_DEF(NAZWA) \
    const TKlasa* NAZWA::KlasaElementow() const { return &TElement::KlasaStat(); } \
    KLASA_DEF(NAZWA)
