// What the checks of all messages are made of: a list of errors in the order of the rules, and its showing.
#pragma once

#include "base/model/lists/value_lists.h"
#include "base/text/text_queries.h"

class TKontrolaKomunikatu {
public:
    struct TBrak {
        int NrPola = 0;
        QStringView Blad;
    };

    void Dodaj(const QString& blad) { Bledy.Add(blad); }
    void Gdy(bool jestBlad, QStringView blad);
    void Gdy(bool jestBlad, QStringView wzor, TStale dane);
    // An error for each field that has no value; the second also takes blanks for nothing.
    void Wymagaj(const TObiekt& obiekt, TTablica<TBrak> braki);
    void WymagajTekstu(const TObiekt& obiekt, TTablica<TBrak> braki);

    // One error for each element whose own check fails. The pattern gets its number and its errors.
    template<class TLista> void SprawdzElementy(TLista& lista, QStringView wzor) {
        int nr = 0;
        for (auto& element : lista) {
            ++nr;
            TStringList bledy;
            if (!element.DokumentPoprawny(false, false, &bledy)) Dodaj(Format(wzor, {nr, bledy.CommaText()}));
        }
    }

    // True without errors, or when the user, being shown them and asked, wants to go on.
    bool Wynik(bool pokaz, bool pytaj, TStringList* zewnListaBledow = nullptr) const;

    TStringList Bledy;
};

// Positions in a list, counted from 1.
struct TNumeryElementow {
    int Ile = 0;
    QString Tekst;  // "1..3,5"
    explicit operator bool() const { return Ile > 0; }
};

template<class TLista, class TWarunek> TNumeryElementow NumeryElementow(const TLista& lista, TWarunek warunek) {
    TPoleIntList numery;
    int nr = 0, ile = 0;
    for (auto& element : lista) {
        ++nr;
        if (!warunek(element)) continue;
        numery.DodajWartosc(nr);
        ++ile;
    }
    return {ile, numery.OpisTekstowy()};
}

template<class TLista, class TWarunek> bool KtorysElement(const TLista& lista, TWarunek warunek) {
    for (auto& element : lista) {
        if (warunek(element)) return true;
    }
    return false;
}

bool KtorysMaPole(const TListaBazowa& lista, int nrPola);
bool KtoremusBrakPola(const TListaBazowa& lista, int nrPola);

inline bool SameSpacje(QStringView tekst) { return !tekst.isEmpty() && JestPusty(tekst); }

// Kinds of packages: goods in bulk are not counted at all, unpacked ones by the piece.
inline bool RodzajOpakowaniaLuzem(QStringView rodzaj) {
    return TekstWTablicy(rodzaj, {u"VQ", u"VG", u"VL", u"VY", u"VR", u"VO", u"VS"});
}
inline bool RodzajBezOpakowania(QStringView rodzaj) { return TekstWTablicy(rodzaj, {u"NE", u"NF", u"NG"}); }

constexpr int MiejscaMasyWKomunikacie = 3;

// The rules of the national system for a means of transport. Its messages word one of the errors differently.
void SprawdzSrodekTransportu(TKontrolaKomunikatu& kontrola, const QString& rodzaj, const QString& znaki,
    const QString& kraj, QStringView bladZnakow);
// A previous document of the kind 355 is an item of an entry summary declaration.
void SprawdzKodINumerDokumPoprz(TKontrolaKomunikatu& kontrola, const QString& kod, const QString& nr);
// The address and TIN of whoever presents the goods, in the fields that have these names.
template<class T> void WymagajDanychPrzedstawiajacego(TKontrolaKomunikatu& kontrola, const T& osoba) {
    kontrola.Wymagaj(osoba,
        {{T::nrNazwa, u"brak nazwy przedstawiającego"}, {T::nrUlicaNumer, u"brak adresu przedstawiającego"},
            {T::nrKodPocztowy, u"brak kodu pocztowego przedstawiającego"},
            {T::nrMiejscowosc, u"brak miejscowości przedstawiającego"},
            {T::nrKraj, u"brak kodu kraju przedstawiającego"}, {T::nrTIN, u"brak TIN-u przedstawiającego"}});
}
