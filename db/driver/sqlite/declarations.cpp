#include "db/driver/sqlite/declarations.h"
#include "db/driver/sqlite/catalogue.h"
#include "db/driver/sqlite/storage.h"

namespace {

struct TTypSerwera {
    QStringView Zapis;  // a pattern of the reader; its first word is the name
    TTypPolaBazy Typ = ftUnknown;
    int NajwiekszyRozmiar = 0;
};

constexpr TTypSerwera TypySerwera[] = {{u"varchar ( max )", ftMemo}, {u"nvarchar ( max )", ftWideMemo},
    {u"varbinary ( max )", ftBlob}, {u"varchar", ftString, 8000}, {u"nvarchar", ftWideString, 4000}, {u"text", ftMemo},
    {u"ntext", ftWideMemo}, {u"image", ftBlob}, {u"xml", ftFmtMemo}, {u"bit", ftBoolean}, {u"smallint", ftSmallint},
    {u"int", ftInteger}, {u"integer", ftInteger}, {u"bigint", ftLargeint}, {u"float", ftFloat}, {u"money", ftCurrency},
    {u"date", ftDate}, {u"time", ftTime}, {u"datetime", ftDateTime}, {u"datetime2", ftDateTime}};

int CzytajRozmiar(TCzytnikLeksemow& czytnik, const TTypSerwera& typ) {
    if (!czytnik.Przyjmij(u"(")) return 1;
    const int rozmiar = czytnik.Liczba();
    if (rozmiar < 1 || rozmiar > typ.NajwiekszyRozmiar)
        TCzytnikLeksemow::Odmow(u"%1(%2)"_s.arg(typ.Zapis, QString::number(rozmiar)));
    czytnik.Oczekuj(u")");
    return rozmiar;
}

void CzytajTyp(TCzytnikLeksemow& czytnik, TDefinicjaKolumny& kolumna) {
    for (const TTypSerwera& typ : TypySerwera) {
        if (!czytnik.Przyjmij(typ.Zapis)) continue;
        kolumna.Typ = typ.Typ;
        kolumna.TypSerwera = typ.Typ == ftInteger ? u"int"_s : typ.Zapis.toString().section(u' ', 0, 0);
        if (typ.NajwiekszyRozmiar > 0) kolumna.Rozmiar = CzytajRozmiar(czytnik, typ);
        return;
    }
    czytnik.Odmow();
}

void CzytajPorzadek(TCzytnikLeksemow& czytnik, TDefinicjaKolumny& kolumna) {
    if (KlasaZapisu(kolumna.Typ) != kzTekst) TCzytnikLeksemow::Odmow(u"COLLATE dla typu "_s + kolumna.TypSerwera);
    kolumna.RozrozniaWielkosc = czytnik.Przyjmij(u"Polish_CS_AS");
    if (!kolumna.RozrozniaWielkosc) czytnik.Oczekuj(u"Polish_CI_AS");
}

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

    indeks.Nazwa = (indeks.Rodzaj == riKluczGlowny ? u"PK__"_s : u"UQ__"_s) + tabela;
    for (const TPoleIndeksuTabeli& pole : indeks.Pola)
        indeks.Nazwa += u"__"_s + pole.Nazwa;
    return indeks;
}

void CzytajKolumne(TCzytnikLeksemow& czytnik, TDefinicjaTabeli& tabela) {
    TDefinicjaKolumny& kolumna = tabela.Kolumny.emplace_back();
    kolumna.Nazwa = SprawdzonaNowaNazwa(czytnik.Nazwa());
    CzytajTyp(czytnik, kolumna);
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
        pola.push_back({czytnik.Nazwa(), czytnik.Przyjmij(u"desc")});
        if (!pola.back().Malejaco) czytnik.Przyjmij(u"asc");
    } while (czytnik.Przyjmij(u","));
    czytnik.Oczekuj(u")");
    return pola;
}

void PominUlozenieIndeksu(TCzytnikLeksemow& czytnik) {
    if (!czytnik.Przyjmij(u"clustered")) czytnik.Przyjmij(u"nonclustered");
}
