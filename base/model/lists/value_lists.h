// Lists of numbers as one field. Texts stand in text_list_field.h.
//
//     PODOBIEKT(1, BezStalych, TPoleIntList);
//     towar.BezStalych().DodajWartosc(7);
//     for (const int nrStalej : towar.BezStalych()) ...
#pragma once

#include "base/model/lists/lists.h"

// How values come into a list.
struct TJakDolaczyc {
    bool DuplikatyOk = true;
    bool Posortowana = false;  // the list ascends, and each value goes to its place
};

class TListaWartBazowa : public TObiektBazowy {
    KLASA(TListaWartBazowa, TObiektBazowy);

    virtual int IleWartosci() const = 0;
    virtual QString TekstowoElemNr(int nrElem) const = 0;     // empty beyond the end
    virtual TVariant VariantowoElemNr(int nrElem) const = 0;  // Null beyond the end

    // Takes the value of a field, or with -1 that of the object itself: another list of values gives all of its own.
    // Whether anything was added.
    virtual bool DolaczWartosc(const TObiektBazowy& obiekt, int nrPola = -1, TJakDolaczyc jak = {}) = 0;
    bool DolaczZObiektu(const TObiekt& obiekt, TStale ktorePola, TJakDolaczyc jak = {});  // where there is a value

    // The value of a list is the text of its values.
    QString GetJakoString() const override = 0;
    void SetJakoString(const QString& tekst) override = 0;
    QByteArray GetJakoQVAnsiString() const override { return StringNaPolskiAnsi(GetJakoString()); }
    void SetJakoQVAnsiString(const QByteArray& tekst) override { SetJakoString(PolskiAnsiNaString(tekst)); }

    bool PoleNiepuste(int) const override { return IleWartosci() > 0; }
    void UstawNiepuste(int, bool niepuste) override {
        if (!niepuste) ZerujDane();
    }
};

// What the lists of numbers below have in common. A number beyond the end reads as 0.
template<class TWart> class TListaLiczb : public TListaWartBazowa {
public:
    using TListaWartBazowa::TListaWartBazowa;
    TListaLiczb(std::initializer_list<TWart> wartosci) : FWartosci(wartosci) {}
    const TKlasa& Klasa() const override = 0;

    int IleWartosci() const override { return int(FWartosci.size()); }
    int Rozmiar() const { return int(FWartosci.size()); }
    void UstawRozmiar(int rozmiar);  // new places hold 0
    int Pojemnosc() const { return int(FWartosci.capacity()); }
    void SetPojemnosc(int pojemnosc);  // never below what is used

    TWart operator[](int nr) const { return nr >= 0 && nr < Rozmiar() ? FWartosci[nr] : TWart{}; }
    void SetWartosci(int nr, TWart wartosc);  // only of a place that exists
    const std::vector<TWart>& Wartosci() const { return FWartosci; }

    // ---- Adding. Places outside of the list mean its beginning or end.
    void DodajWartosc(TWart wartosc, int gdzie = NaKoniec);
    bool DodajWartosc(TWart wartosc, TJakDolaczyc jak);  // false: it is there already
    bool DodajWartoscGdyBrak(TWart wartosc) { return DodajWartosc(wartosc, {false, true}); }  // in an ascending list
    void DodajZArray(const std::vector<TWart>& wartosci);
    void KopiujZArray(std::vector<TWart> wartosci) { FWartosci = std::move(wartosci); }
    void KopiujZArrayOfConst(TStale stale);
    bool DolaczDane(const TListaLiczb& dane, TJakDolaczyc jak = {});
    void PrzepnijDane(TListaLiczb& lista);  // takes all without a copy

    // One number from each object, 0 where it has no value.
    void KopiujZPola(const TListaBazowa& lista, int nrPola);
    void KopiujZPola(const TListaBazowa& lista, QStringView sciezka);

    std::vector<TStala> JakoArrayOfConst() const;

    // ---- Removing. Whether anything was removed.
    TWart UsunElement(int nrElem);                              // the value that stood there
    bool UsunWartosc(TWart wartosc, bool duplikatyTez = true);  // otherwise only the last one
    bool UsunWartosci(std::vector<TWart> wartosci, bool duplikatyTez = true);
    bool WyszukajIUsun(TWart wartosc, bool duplikatyTez = true);  // in an ascending list
    bool WyszukajIUsun(std::vector<TWart> wartosci, bool duplikatyTez = true);
    bool UsunDuplikaty();  // the first of equal values stays
    bool UsunElementyWgFun(const TFunNumeru& funkcja);
    bool UsunWartosciWgFun(const std::function<bool(TWart)>& funkcja);

    // ---- Searching from a place towards the beginning, or by halves in a sorted list.
    TZnalezione JestWartosc(TWart wartosc, int maxPoz = NaKoniec) const;
    TZnalezione WyszukajWartosc(TWart wartosc, TRodzajSortowania sortowanie = rsRosnaco) const;

    void PosortujWartosci(TRodzajSortowania sortowanie = rsRosnaco);
    TWart SumaWartosci() const;  // of whole numbers the low bits

    // ---- Texts for people: "1;2;3".
    QString ListaWartosci(
        QStringView separator = u",", int odPoz = 0, int doPoz = NaKoniec, TWart zwiekszO = TWart{}) const;
    QString OpisTekstowy() const override { return ListaWartosci(); }
    QString TekstowoElemNr(int nrElem) const override;
    TVariant VariantowoElemNr(int nrElem) const override;
    QString GetJakoString() const override;  // "1 -20 300"
    void SetJakoString(const QString& tekst) override;

    bool DolaczWartosc(const TObiektBazowy& obiekt, int nrPola = -1, TJakDolaczyc jak = {}) override;
    void ZerujDane() override { FWartosci = std::vector<TWart>(); }
    qint64 ZajmowanaPamiec() const override;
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

    // Looks at the length anew at each step: the loop may append.
    class TIterator;
    TIterator begin() const { return TIterator(FWartosci); }
    std::default_sentinel_t end() const { return {}; }

    static TWart LiczbaZTekstu(const QString& tekst);  // of a stored form

private:
    std::vector<TWart> FWartosci;
};

template<class TWart> class TListaLiczb<TWart>::TIterator {
public:
    explicit TIterator(const std::vector<TWart>& wartosci) : FWartosci(wartosci) {}
    TWart operator*() const { return FWartosci[FNr]; }
    void operator++() { ++FNr; }
    bool operator!=(std::default_sentinel_t) const { return FNr < FWartosci.size(); }

private:
    const std::vector<TWart>& FWartosci;
    std::size_t FNr = 0;
};

template<class TWart> class TListaCalkowitych : public TListaLiczb<TWart> {
public:
    using TListaLiczb<TWart>::TListaLiczb;

    void DodajZakres(TWart odWartosci, TWart doWartosci);  // with both of them
    TWart WartoscMax(int* gdzie = nullptr) const;          // the last of equal ones
    TWart WartoscMin(int* gdzie = nullptr) const;
    std::vector<qint16> JakoArrayOfSmallint() const;  // the low 16 bits

    // "1..3,7"
    QString OpisWartosci(QStringView separator = u",", QStringView separZakresu = {}, TWart zwiekszO = 0) const;
    QString OpisTekstowy() const override { return OpisWartosci(); }
};

extern template class TListaLiczb<int>;
extern template class TListaLiczb<qint64>;
extern template class TListaLiczb<double>;
extern template class TListaLiczb<Currency>;
extern template class TListaCalkowitych<int>;
extern template class TListaCalkowitych<qint64>;

class TPoleIntList : public TListaCalkowitych<int> {
    KLASA(TPoleIntList, TListaCalkowitych);
};
class TPoleInt64List : public TListaCalkowitych<qint64> {
    KLASA(TPoleInt64List, TListaCalkowitych);
};
class TPoleDoubleList : public TListaLiczb<double> {
    KLASA(TPoleDoubleList, TListaLiczb);
};
class TPoleCurrencyList : public TListaLiczb<Currency> {
    KLASA(TPoleCurrencyList, TListaLiczb);
};
