// What all lists of objects have in common: places for objects, walking, searching, sorting, moving.
// The kinds of list stand in lists.h.
#pragma once

#include "base/model/objects/object.h"
#include "base/text/string_list.h"
#include <limits>

class TListaWskObiektow;

constexpr int NaKoniec = std::numeric_limits<int>::max();  // also: the natural start of a search

// How much room a full list takes next.
constexpr int PowiekszonaPojemnosc(int pojemnosc) {
    return pojemnosc + (pojemnosc > 128 ? pojemnosc / 8 : pojemnosc > 8 ? 16 : 4);
}

enum TRodzajWyszukiwania { rwOdKonca, rwOdPoczatku };
enum TRodzajSortowania { rsRosnaco, rsMalejaco };

// The answer of a search. A linear one that finds nothing gives -1 or the count, a bisection the place to insert at.
struct TZnalezione {
    bool Jest = false;
    int Gdzie = -1;
    explicit operator bool() const { return Jest; }
};

// A run of elements, both ends included.
struct TZnalezionyZakres {
    bool Jest = false;
    int GdziePocz = 0;
    int GdzieKon = 0;
    explicit operator bool() const { return Jest; }
};

// Where a linear search begins and which way it goes.
struct TJakSzukac {
    TRodzajWyszukiwania Kierunek = rwOdKonca;
    int ZacznijOd = NaKoniec;
};

// A list is sorted by several fields: a direction for each, the last one for all that follow. For parameters only.
class TKierunki : public std::span<const TRodzajSortowania> {
public:
    TKierunki(std::initializer_list<TRodzajSortowania> kierunki) : span(std::data(kierunki), kierunki.size()) {}
    TKierunki(const std::vector<TRodzajSortowania>& kierunki) : span(kierunki) {}
};

// Which elements, both ends included; from a higher number to a lower one it goes backwards.
struct TZakresElem {
    int ZacznijOd = 0;
    int ZakonczNa = NaKoniec;
};

// How the texts of one field are gathered into one.
struct TOpcjeListyWart {
    QString Separator = u","_s;
    TDuplicates Duplikaty = dupIgnore;
    TRozmiarLiter RozmLiter = rlRozmLiterWazny;
    bool Trymuj = false;
    bool PominPuste = true;
    bool Posortuj = false;
    TZakresElem Zakres = {};
};

using TFunPorownania = std::function<int(const TObiektBazowy&, const TObiektBazowy&)>;
using TFunNumeru = std::function<bool(int nrObiektu)>;

// Looks at the length anew at each step: the loop may append, and one from the end may remove the current element.
template<class TElementu, int KROK> class TIteratorListy {
public:
    explicit TIteratorListy(const std::vector<TObiektBazowy*>& obiekty)
        : FObiekty(obiekty), FNrObiektu(KROK > 0 ? 0 : Ile() - 1) {}
    template<class T = TElementu> T& operator*() const { return static_cast<T&>(*FObiekty[FNrObiektu]); }
    void operator++() { FNrObiektu = std::min(FNrObiektu, Ile()) + KROK; }
    bool operator!=(std::default_sentinel_t) const { return FNrObiektu >= 0 && FNrObiektu < Ile(); }

private:
    int Ile() const { return int(FObiekty.size()); }

    const std::vector<TObiektBazowy*>& FObiekty;
    int FNrObiektu;
};

template<class TElementu> class TListaOdKonca {
public:
    explicit TListaOdKonca(const std::vector<TObiektBazowy*>& obiekty) : FObiekty(obiekty) {}
    auto begin() const { return TIteratorListy<TElementu, -1>(FObiekty); }
    std::default_sentinel_t end() const { return {}; }

private:
    const std::vector<TObiektBazowy*>& FObiekty;
};

class TListaBazowa : public TObiektBazowy {
    KLASA(TListaBazowa, TObiektBazowy);

    virtual const TKlasa* KlasaElementow() const { return nullptr; }  // none: any

    int GetIleObiektow() const { return int(FObiekty.size()); }
    bool ListaPusta() const { return FObiekty.empty(); }
    TObiektBazowy* GetObiekty(int nrObiektu) const {  // none beyond the end
        return nrObiektu >= 0 && nrObiektu < GetIleObiektow() ? FObiekty[nrObiektu] : nullptr;
    }
    int ZnajdzObiekt(const TObiektBazowy& obiekt) const;  // the last place of this very object, or -1
    int PojemnoscListy() const { return FPojemnosc; }
    void SetPojemnoscListy(int pojemnosc);

    auto begin() const { return TIteratorListy<TObiektBazowy, 1>(FObiekty); }
    std::default_sentinel_t end() const { return {}; }
    auto OdKonca() const { return TListaOdKonca<TObiektBazowy>(FObiekty); }

    // Moves an element to another place of this list.
    bool PrzeniesObiekt(int nrObiektu, int gdzie);
    void ZamienObiekty(int poz1, int poz2) { std::swap(FObiekty[poz1], FObiekty[poz2]); }

    // ---- Removing; an owning list frees what it removes. Whether anything was removed.
    void UsunObiekt(int nrObiektu);
    bool UsunObiekty(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny);
    bool UsunObiektyOprocz(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny);
    bool UsunObiektyWgFun(const TFunNumeru& funkcja);  // asked from the last one on
    bool UsunTeObiekty(const TListaWskObiektow& obiekty);
    // "Ten" means this very object, "taki" one with equal data.
    bool UsunTenObiekt(const TObiektBazowy& obiekt);
    bool UsunTakiObiekt(const TObiektBazowy& obiekt);
    bool UsunDuplikaty(
        TStale pola = {}, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny, bool tylkoBezRef = false);  // the first stays
    virtual void SkrocListe(int nowyRozmiar, bool zachowajPojemnosc = false);
    // Makes this list as long as the other one.
    virtual void WyrownajDoListy(const TListaBazowa& lista);

    // ---- Taking over from another list: an owning list copies with Dopisz..., moves with Przenies...
    // Whether anything was taken. Objects move between owning lists, or between lists of others' objects.
    bool DopiszDane(const TListaBazowa& dane);
    bool DopiszObiektyOCechach(
        const TListaBazowa& dane, TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny);
    bool DopiszObiektyOprocz(
        const TListaBazowa& dane, TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny);
    // The same as DopiszObiektyOCechach, into a list that is emptied first.
    bool KopiujObiektyOCechach(
        const TListaBazowa& dane, TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny);
    // The …GdyBrak forms take only what differs from every element here in these fields, or in all without any.
    TObiektBazowy& DopiszObiektGdyBrak(
        TObiektBazowy& obiekt, TStale pola, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny);
    bool DopiszObiektyGdyBrak(
        const TListaBazowa& dane, TStale pola = {}, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny);
    TObiektBazowy* PrzeniesZListy(TListaBazowa& lista, int nrObiektu, int gdzie = NaKoniec);
    bool PrzeniesDane(TListaBazowa& dane, int gdzie = NaKoniec);
    bool PrzeniesObiektyOCechach(
        TListaBazowa& dane, TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny);
    bool PrzeniesObiektyOprocz(
        TListaBazowa& dane, TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny);
    bool PrzeniesObiektyGdyBrak(TListaBazowa& dane, TStale pola = {}, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny);

    // ---- Searching one by one.
    // Finds an element that has these values; JestInnyObiekt finds one that has not. Both begin at the end.
    TZnalezione JestObiekt(
        TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny, TJakSzukac jak = {}) const;
    TZnalezione JestInnyObiekt(
        TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny, TJakSzukac jak = {}) const;
    TZnalezione JestObiektWgFun(const TFunNumeru& funkcja, TJakSzukac jak = {}) const;
    TZnalezione JestObiektWgFun(const TFunWykonaj& funkcja, TJakSzukac jak = {}) const;
    // Finds an element that equals the object in these fields; JestTakiObiekt compares all of them.
    TZnalezione JestObiektTakiJak(const TObiektBazowy& obiekt, TStale pola,
        TRozmiarLiter rozmLiter = rlRozmLiterNiewazny, TJakSzukac jak = {}) const;
    TZnalezione JestTakiObiekt(
        const TObiektBazowy& obiekt, TJakSzukac jak = {}, TPorownywaczDanych* porownywacz = nullptr) const;
    TZnalezione SaDuplikaty(  // the first one that repeats an earlier one
        TStale pola, TRozmiarLiter rozmLiter = rlRozmLiterNiewazny, quint32 localeID = lokProgramu) const;

    // ---- Searching by halves: the list must be sorted by these fields.
    TZnalezione WyszukajWgPol(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterWazny,
        TRodzajSortowania sortowanie = rsRosnaco, quint32 localeID = lokProgramu) const;
    TZnalezione WyszukajWgPol(const TObiektBazowy& obiekt, TStale pola, TRozmiarLiter rozmLiter = rlRozmLiterWazny,
        TRodzajSortowania sortowanie = rsRosnaco, quint32 localeID = lokProgramu) const;
    TZnalezione WyszukajWgFun(const TObiektBazowy& obiekt, const TFunPorownania& porownaj) const;
    // Finds the whole run of elements with these values.
    TZnalezionyZakres WyszukajZakres(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter = rlRozmLiterWazny,
        TRodzajSortowania sortowanie = rsRosnaco, quint32 localeID = lokProgramu) const;

    // ---- Sorting. Whether any two elements changed places; equal ones may do so too.
    bool PosortujWgPol(TStale pola, TKierunki sortowanie = {rsRosnaco}, TRozmiarLiter rozmLiter = rlRozmLiterWazny,
        quint32 localeID = lokProgramu);
    // Whether the list is in this order already.
    bool ListaMaPosortowanie(TStale pola, TKierunki sortowanie = {rsRosnaco},
        TRozmiarLiter rozmLiter = rlRozmLiterWazny, quint32 localeID = lokProgramu) const;
    bool PosortujWgFun(const TFunPorownania& porownaj = {});  // none: PorownajObiekty
    virtual int PorownajObiekty(const TObiektBazowy& a, const TObiektBazowy& b) const { return a.Porownaj(b); }

    // ---- One field of all elements of a range; it may also run backwards.
    // Joins the texts of the field into one, as the options say.
    QString DajListeWartPola(int nrPola, const TOpcjeListyWart& opcje) const;
    QString DajListeWartPola(QStringView sciezka, const TOpcjeListyWart& opcje) const;
    QString DajListeWartWgFun(const std::function<QString(int)>& funkcja, const TOpcjeListyWart& opcje) const;
    double DajSumeWartPola(int nrPola, TZakresElem zakres = {}) const;
    double DajMinWartPola(int nrPola, TZakresElem zakres = {}) const;
    double DajMaxWartPola(int nrPola, TZakresElem zakres = {}) const;
    Currency DajSumeCurrency(int nrPola, TZakresElem zakres = {}) const;
    Currency DajMinCurrency(int nrPola, TZakresElem zakres = {}) const;
    Currency DajMaxCurrency(int nrPola, TZakresElem zakres = {}) const;
    int DajMaxDlugPola(int nrPola, TZakresElem zakres = {}) const;
    // With each line its TObiekt, unless bezObjects.
    void WpiszDoStrings(
        TStringList& lista, int nrPola, bool bezObjects = true, bool zerujListe = true, bool pominPuste = false) const;
    bool WpiszDoStrings(TStringList& lista, int nrPola, TStale pola, TStale wartosci, bool bezObjects = true,
        bool zerujListe = true) const;
    // Without this, a single field and a single value in braces would be taken for the two flags of the first form.
    bool WpiszDoStrings(TStringList& lista, int nrPola, std::initializer_list<TStala> pola,
        std::initializer_list<TStala> wartosci, bool bezObjects = true, bool zerujListe = true) const {
        return WpiszDoStrings(lista, nrPola, TStale(pola), TStale(wartosci), bezObjects, zerujListe);
    }

    // ---- All elements at once.
    void WpiszDaneDoPol(TStale pola, TStale wartosci);
    // Writes the values into the elements that have the traits, and tells whether there were any.
    bool WpiszDoPolObiektowOCechach(TStale doPol, TStale wartosci, TStale polaCech, TStale wartosciCech,
        TRozmiarLiter rozmLiter = rlRozmLiterNiewazny);
    void WpiszDaneDoPolWgFun(TStale pola, TStale wartosci, const TFunNumeru& funkcja);
    void WpiszDaneDoPolWgFun(TStale pola, TStale wartosci, const TFunWykonaj& funkcja);
    bool WykonajFun(const TFunWykonaj& funkcja) override;
    void WykonajProc(const TProcWykonaj& procedura) override;
    void ZerujDanePol(TStale pola) override;
    void ZerujDaneOprocz(TStale pomijane) override;
    void PrzytnijPolaWgRozm(
        bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto = {}) override;
    void TrymujPolaTekstowe(bool podobiektyTez) override;
    void UsunZnakiSterujZPol(bool podobiektyTez) override;

    // ---- As a field of an object. For a list, a field number means that field of the elements, or an element.
    void ZerujDane() override { SkrocListe(0); }
    bool PoleNiepuste(int nrPola) const override;
    bool PoleMaDaneDoZapisu(int nrObiektu) const override;
    void UstawNiepuste(int nrObiektu, bool niepuste) override;
    qint64 ZajmowanaPamiec() const override;
    QString OpisTekstowy() const override;
    QString WartWgMaski(const QString& maska, const TFormatSettings* ustawienia = nullptr) const override;
    bool PoleNrMaCeche(int nrPola, const TStala& cecha, TRozmiarLiter rozmLiter) const override;
    bool PoleMaCeche(QStringView sciezka, const TStala& cecha, TRozmiarLiter rozmLiter) const override;
    int PorownajPoleNrZCecha(int nrPola, const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const override;
    int PorownajPoleONazwieZCecha(
        QStringView sciezka, const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const override;
    void ZerujPole(QStringView sciezka) override;
    TMiejscePola ObiektIPole(QStringView sciezka, bool tworz = false) override;
    TMiejsceKlasy KlasaIPole(QStringView sciezka) const override;
    int WykonajPorownWgPol(const TObiektBazowy& inny, TStale pola, TPorownywaczDanych& porownywacz) const override;
    int WykonajPorownOproczPol(
        const TObiektBazowy& inny, TStale pomijane, TPorownywaczDanych& porownywacz) const override;

protected:
    // What the kinds of list differ in: how an object comes in, and what becomes of one that has left.
    virtual TObiektBazowy& DopiszKopieLubWskaznik(TObiektBazowy& obiekt) = 0;
    virtual void Przyjmij(TObiektBazowy& obiekt, int gdzie) = 0;  // from another list, which has let it go
    virtual void PoPrzeniesieniu(TListaBazowa&, int /*odPozycji*/, int /*ile*/) {}  // so many came in at once
    virtual void Oddaj(TObiektBazowy&) {}                                           // to another list
    virtual void Porzuc(TObiektBazowy& obiekt) = 0;

    bool WykonajDlaDrzewa(const TFunWykonaj& funkcja, const TKlasa* dlaKlasy, TOdwiedzone* odwiedzone) override;
    std::recursive_mutex* Zamek() const override { return ZamekRodzica(); }
    void SprawdzElement(const TObiektBazowy& obiekt) const;  // an error when its class does not belong here
    void Wstaw(TObiektBazowy& obiekt, int gdzie);
    TObiektBazowy* Wytnij(int nrObiektu);
    int PorownajParami(const TObiektBazowy& inna, const TFunPorownania& porownaj) const;

    // Several elements at once, by their numbers in ascending order.
    using TNumery = std::vector<int>;
    static TNumery Pierwsze(int ile);
    bool UsunTe(const TNumery& numery);

    std::vector<TObiektBazowy*> FObiekty;

private:
    int FPojemnosc = 0;  // as it is reported: long lists have more room, to be moved less often

    void SprawdzPrzenoszone(const TListaBazowa& dane) const;
    TNumery Numery(const TFunNumeru& funkcja) const;
    TNumery NumeryWgCech(TStale pola, TStale wartosci, TRozmiarLiter rozmLiter, bool majaCechy) const;
    TNumery NumeryDuplikatow(TStale pola, TRozmiarLiter rozmLiter) const;
    TNumery NumeryBrakujacych(const TListaBazowa& dane, TStale pola, TRozmiarLiter rozmLiter) const;
    std::vector<TObiektBazowy*> WytnijTe(const TNumery& numery);
    bool DopiszTe(const TListaBazowa& dane, const TNumery& numery);
    bool PrzeniesTe(TListaBazowa& dane, const TNumery& numery);
    template<class TTest> TZnalezione Szukaj(TJakSzukac jak, TTest test) const;
    template<class TKrok> void DlaZakresu(TZakresElem zakres, TKrok krok) const;
    template<class TPola, class TZlacz> auto ZlaczLiczby(int nrPola, TZakresElem zakres, TZlacz zlacz) const;
    QString PolaczWartosci(const std::function<QString(int)>& funkcja, const TOpcjeListyWart& opcje) const;
    TObiektBazowy* ElementWgSelektora(QStringView selektor, bool tworz);
    TNumery ElementyWgSciezki(QStringView sciezka, QStringView operacja, QStringView& reszta) const;
};
