/*
 * Reads columns and constraints from the tokens into a TDefinicjaTabeli, without a database.
 * CzytajElementTabeli looks at the next words to tell a constraint from a column; a constraint
 * written behind a column lands in the same list of indexes as one standing alone. The type of a
 * column is read before its options, because COLLATE, IDENTITY and DEFAULT depend on it. What is
 * not supported is refused on the spot.
 */
#include "db/driver/sqlite/schema/declarations.h"
#include "db/driver/sqlite/schema/catalogue.h"

namespace {

void CzytajTyp(TCzytnikLeksemow& czytnik, TDefinicjaKolumny& kolumna) {
    const TTypSerwera typ = czytnik.Typ(1);
    kolumna.Typ = typ.Typ;
    kolumna.Rozmiar = typ.Rozmiar;
    kolumna.TypSerwera = typ.Nazwa();
}

// Only two collations are known: the flag is set for the case-sensitive one, and anything but the
// other is refused.
void CzytajPorzadek(TCzytnikLeksemow& czytnik, TDefinicjaKolumny& kolumna) {
    if (!JestTypemTekstu(kolumna.Typ)) TCzytnikLeksemow::Odmow(u"COLLATE dla typu "_s + kolumna.TypSerwera);
    kolumna.RozrozniaWielkosc = czytnik.Przyjmij(u"Polish_CS_AS");
    if (!kolumna.RozrozniaWielkosc) czytnik.Oczekuj(u"Polish_CI_AS");
}

// Accepts IDENTITY alone or with exactly (1,1). The type becomes ftAutoInc here, so a second
// IDENTITY on the same column fails the first check.
void CzytajTozsamosc(TCzytnikLeksemow& czytnik, TDefinicjaKolumny& kolumna) {
    if (kolumna.Typ != ftInteger) TCzytnikLeksemow::Odmow(u"IDENTITY dla typu "_s + kolumna.TypSerwera);
    if (czytnik.Przyjmij(u"(")) {
        if (czytnik.Liczba() != 1 || !czytnik.Przyjmij(u",") || czytnik.Liczba() != 1)
            TCzytnikLeksemow::Odmow(u"IDENTITY inne niż (1,1)"_s);
        czytnik.Oczekuj(u")");
    }
    kolumna.Typ = ftAutoInc;
    kolumna.Wymagana = true;
}

bool JestOgraniczenie(const TCzytnikLeksemow& czytnik) {
    return czytnik.Jest(u"constraint") || czytnik.Jest(u"primary key") || czytnik.Jest(u"unique");
}

// Behind a column it is for that one alone.
TDefinicjaIndeksu CzytajOgraniczenie(TCzytnikLeksemow& czytnik, const QString& tabela, const QString& kolumna = {}) {
    TDefinicjaIndeksu indeks;
    if (czytnik.Przyjmij(u"constraint")) indeks.Nazwa = SprawdzonaNowaNazwa(czytnik.Nazwa());
    indeks.Rodzaj = czytnik.Przyjmij(u"primary key") ? riKluczGlowny : riOgraniczenie;
    if (indeks.Rodzaj == riOgraniczenie) czytnik.Oczekuj(u"unique");
    PominUlozenieIndeksu(czytnik);
    indeks.Pola = kolumna.isEmpty() ? CzytajPolaIndeksu(czytnik) : std::vector<TPoleIndeksuTabeli>{{kolumna}};
    if (!indeks.Nazwa.isEmpty()) return indeks;

    // Names an unnamed constraint after its table and fields: UNIQUE (a, b) on T becomes
    // UQ__T__a__b, and a primary key on id becomes PK__T__id.
    indeks.Nazwa = (indeks.Rodzaj == riKluczGlowny ? u"PK__"_s : u"UQ__"_s) + tabela;
    for (const TPoleIndeksuTabeli& pole : indeks.Pola)
        indeks.Nazwa += u"__"_s + pole.Nazwa;
    return indeks;
}

void CzytajKolumne(TCzytnikLeksemow& czytnik, TDefinicjaTabeli& tabela) {
    // The reference holds as long as nothing else is added to Kolumny; the loop below adds only to
    // Indeksy.
    TDefinicjaKolumny& kolumna = tabela.Kolumny.emplace_back();
    kolumna.Nazwa = SprawdzonaNowaNazwa(czytnik.Nazwa());
    CzytajTyp(czytnik, kolumna);
    // Options may come in any order. NULL is accepted and changes nothing, and the first unknown
    // word ends the column and stays for the caller.
    for (;;) {
        if (czytnik.Przyjmij(u"collate"))
            CzytajPorzadek(czytnik, kolumna);
        else if (czytnik.Przyjmij(u"identity"))
            CzytajTozsamosc(czytnik, kolumna);
        else if (czytnik.Przyjmij(u"not null"))
            kolumna.Wymagana = true;
        else if (czytnik.Przyjmij(u"default"))
            kolumna.Domyslna = PrzetlumaczWartosc(czytnik, kolumna.Typ);
        else if (JestOgraniczenie(czytnik))
            tabela.Indeksy.push_back(CzytajOgraniczenie(czytnik, tabela.Nazwa, kolumna.Nazwa));
        else if (!czytnik.Przyjmij(u"null"))
            return;
    }
}

}  // namespace

// The $ is kept for the driver's own names, such as the suffix of table copies, and the dot
// separates table from index in DROP INDEX. Exactly 128 characters still pass, and the message
// quotes no more than that.
QString SprawdzonaNowaNazwa(const QString& nazwa) {
    constexpr int NajdluzszaNazwa = 128;
    const bool obcyZnak = std::ranges::any_of(nazwa, [](QChar z) { return z < u' ' || z == u'$' || z == u'.'; });
    if (obcyZnak || nazwa.isEmpty() || nazwa.size() > NajdluzszaNazwa || nazwa.startsWith(u'#')
        || TaSamaNazwa(nazwa, TKatalogPrzekladu::NumerWiersza))
        TCzytnikLeksemow::Odmow(u"nazwa \"%1\""_s.arg(nazwa.left(NajdluzszaNazwa)));
    return nazwa;
}

void CzytajElementTabeli(TCzytnikLeksemow& czytnik, TDefinicjaTabeli& tabela) {
    if (JestOgraniczenie(czytnik))
        tabela.Indeksy.push_back(CzytajOgraniczenie(czytnik, tabela.Nazwa));
    else
        CzytajKolumne(czytnik, tabela);
}

std::vector<TPoleIndeksuTabeli> CzytajPolaIndeksu(TCzytnikLeksemow& czytnik) {
    std::vector<TPoleIndeksuTabeli> pola;
    czytnik.Oczekuj(u"(");
    do {
        // Braces guarantee evaluation from left to right, so the name is read before DESC.
        pola.push_back({czytnik.Nazwa(), czytnik.Przyjmij(u"desc")});
        if (!pola.back().Malejaco) czytnik.Przyjmij(u"asc");
    } while (czytnik.Przyjmij(u","));
    czytnik.Oczekuj(u")");
    return pola;
}

// Either word is read and forgotten; the definition keeps no trace of it.
void PominUlozenieIndeksu(TCzytnikLeksemow& czytnik) {
    if (!czytnik.Przyjmij(u"clustered")) czytnik.Przyjmij(u"nonclustered");
}
