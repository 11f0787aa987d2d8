// Whole statements, and those that change rows.
#include "db/driver/sqlite/translator/translator.h"
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/translator/sql_parser.h"

namespace {

void SprawdzLiczbeWartosci(const TWyrazenia& wartosci, const TWyrazenia& kolumny) {
    // Comes before the values are paired with columns by index, which relies on equal lengths.
    if (wartosci.size() != kolumny.size())
        throw EBladSterownika(BladLiczbyWartosci,
            u"liczba wartości (%1) różni się od liczby kolumn (%2)"_s.arg(wartosci.size()).arg(kolumny.size()));
}

QString ListaSet(QStringList kolumny, const TWyrazenia& wartosci) {
    // Pairs by position and goes by the number of columns. Values may be longer: Update passes one
    // more at the end, the row id, which is left out here.
    for (qsizetype nr = 0; nr < kolumny.size(); ++nr)
        kolumny[nr] += u" = "_s + wartosci[nr].Sql;
    return kolumny.join(u", ");
}

}  // namespace

QString TKolumnaTabeli::Porzadek() const {
    if (!JestTypemTekstu(Typ)) return {};
    // SQLite has neither of these built in, so a connection has to register both names before it
    // runs a text that uses them.
    return RozrozniaWielkosc ? u"Polish_CS_AS"_s : u"Polish_CI_AS"_s;
}

// Empty for other types, so it can be appended to the definition of a column of whatever type.
QString TKolumnaTabeli::SlowoPorzadku() const { return JestTypemTekstu(Typ) ? u" COLLATE "_s + Porzadek() : QString(); }

TPrzeklad Przetlumacz(std::span<const TLeksem> leksemy, const QStringList& nazwyParametrow,
    std::span<const TTypPolaBazy> typyParametrow, TKatalogTabel& katalog) {
    TCzytnikLeksemow czytnik(leksemy);
    return TParserSQL(czytnik, nazwyParametrow, typyParametrow, &katalog).Instrukcja();
}

QString PrzetlumaczWartosc(TCzytnikLeksemow& czytnik, TTypPolaBazy typ) {
    // Without a catalogue every table is unknown, so the value cannot read from one. The reader is
    // left behind the value; what may follow is for the caller to check.
    return u'(' + NaTyp(TParserSQL(czytnik, {}, {}, nullptr).Wartosc(), typ).Sql + u')';
}

TParserSQL::TParserSQL(TCzytnikLeksemow& czytnik, QStringList nazwyParametrow,
    std::span<const TTypPolaBazy> typyParametrow, TKatalogTabel* katalog)
    : FCzytnik(czytnik), FNazwyParametrow(std::move(nazwyParametrow)), FTypyParametrow(typyParametrow),
      FKatalog(katalog) {}

TParserSQL::TPoziom::TPoziom(TParserSQL& parser, TZasieg* zasieg) : FParser(parser), FPoprzedni(parser.FZasieg) {
    constexpr int NajwiekszaGlebokosc = 64;
    // The 65th level throws. The check stands before the counter is raised, because a constructor
    // that throws gets no destructor call to lower it again.
    if (parser.FGlebokosc == NajwiekszaGlebokosc)
        throw EBladSterownika(BladZagniezdzenia, u"instrukcja SQL jest zbyt głęboko zagnieżdżona"_s);
    ++parser.FGlebokosc;
    parser.FZasieg = zasieg;
}

TParserSQL::TPoziom::~TPoziom() {
    --FParser.FGlebokosc;
    // Runs on exceptions too, so the scope never points at a TZasieg whose function has been left.
    FParser.FZasieg = FPoprzedni;
}

TPrzeklad TParserSQL::Instrukcja() {
    FCzytnik.Przyjmij(u";");  // customary before "with"
    // Read first, since Tabela looks for these names in whatever statement follows.
    const QString wspolne = WspolneWyrazenia();
    TPrzeklad przeklad;
    if (FCzytnik.Przyjmij(u"insert")) {
        przeklad = Insert();
    } else if (FCzytnik.Przyjmij(u"update")) {
        przeklad = Update();
    } else if (FCzytnik.Przyjmij(u"delete")) {
        przeklad = Delete();
    } else {
        const TZapytanie zapytanie = Zapytanie();
        przeklad.Sql = zapytanie.Sql();
        przeklad.Kolumny.assign(zapytanie.Kolumny.begin(), zapytanie.Kolumny.end());
    }
    // Nothing but semicolons may follow: a second statement is refused, not ignored.
    FCzytnik.OczekujKonca();
    przeklad.Sql.prepend(wspolne);
    return przeklad;
}

QString TParserSQL::WspolneWyrazenia() {
    if (!FCzytnik.Przyjmij(u"with")) return {};
    QStringList definicje;
    do {
        // Entered before its select is read and still without Sql, so that Tabela recognises a
        // definition that refers to itself.
        FWspolne.emplace_back().Nazwa = FCzytnik.Nazwa();
        const size_t nazwyKolumn = FCzytnik.Pozycja();
        // The column names stand before the select, but can be given only once its columns are
        // known. So they are skipped here, and Wez refuses if the text ends without "as".
        while (!FCzytnik.Przyjmij(u"as"))
            FCzytnik.Wez();
        const size_t zaAs = FCzytnik.Pozycja();
        TZapytanie zapytanie = Podzapytanie();
        const size_t koniec = FCzytnik.Pozycja();
        FCzytnik.Wroc(nazwyKolumn);
        NazwijKolumny(zapytanie.Kolumny);
        // Back at the names, the list has to end right before "as". Without a list the reader has
        // not moved, and "as" must then be the very next word; anything else in between is refused
        // here.
        if (FCzytnik.Pozycja() + 1 != zaAs) FCzytnik.Odmow();
        FCzytnik.Wroc(koniec);

        // The blank inside the name, as in `with t3`, sets it apart from ordinary tables. From
        // here on the definitions that follow and the statement itself can use it.
        FWspolne.back().Sql = CytujNazwe(u"with "_s + NowyAlias());  // it must hide no table
        FWspolne.back().Kolumny = zapytanie.Kolumny;
        definicje += u"%1 AS (%2)"_s.arg(FWspolne.back().Sql, zapytanie.Sql());
    } while (FCzytnik.Przyjmij(u","));
    return u"WITH %1 "_s.arg(definicje.join(u", "));
}

TPrzeklad TParserSQL::Insert() {
    FCzytnik.Przyjmij(u"into");
    const TZrodlo cel = Tabela(NazwaCelu());
    // Tabela is empty for a name from WITH, which has no rows of its own to write to.
    if (cel.Tabela.isEmpty()) TCzytnikLeksemow::Odmow(u"zapis do podzapytania "_s + cel.Nazwa);
    if (FCzytnik.Przyjmij(u"default values"))
        return {u"INSERT INTO %1 DEFAULT VALUES"_s.arg(cel.Sql), true, cel.Sql, {}};

    TWyrazenia kolumny;
    QStringList nazwy;
    if (FCzytnik.Przyjmij(u"(")) {
        do
            kolumny.push_back(KolumnaCelu(cel, nazwy));
        while (FCzytnik.Przyjmij(u","));
        FCzytnik.Oczekuj(u")");
    } else {
        // Without a list the values go to the columns in the catalogue's order, except those
        // numbered by the database: for Id (ftAutoInc), Name and City, VALUES has to give two.
        for (const TWyrazenie& kolumna : cel.Kolumny) {
            if (kolumna.Typ == ftAutoInc) continue;
            kolumny.push_back(kolumna);
            nazwy += CytujNazwe(kolumna.Nazwa);
        }
    }
    return {u"INSERT INTO %1 (%2) %3"_s.arg(cel.Sql, nazwy.join(u", "), WstawianeWiersze(kolumny)), true, cel.Sql, {}};
}

QString TParserSQL::WstawianeWiersze(const TWyrazenia& kolumny) {
    const auto dopasuj = [&kolumny](TWyrazenia wartosci) {
        SprawdzLiczbeWartosci(wartosci, kolumny);
        QStringList teksty;
        // Each value is fitted to the type of the column at the same position.
        for (size_t nr = 0; nr < kolumny.size(); ++nr)
            teksty += NaTyp(wartosci[nr], kolumny[nr].Typ).Sql;
        return teksty.join(u", ");
    };
    if (!FCzytnik.Przyjmij(u"values")) {
        // The select is wrapped as a sub-select, so that the conversions apply to its finished
        // columns. Put into the select itself, they could change what DISTINCT or a union
        // compares.
        const TZapytanie zapytanie = Zapytanie().Opakowane(NowyAlias());
        return u"SELECT "_s + dopasuj(zapytanie.Kolumny) + zapytanie.Reszta;
    }
    QStringList wiersze;
    // Every row is counted separately: for two columns, (1, 2), (3) fails at the second row.
    do {
        FCzytnik.Oczekuj(u"(");
        wiersze += u'(' + dopasuj(Argumenty()) + u')';
    } while (FCzytnik.Przyjmij(u","));
    return u"VALUES "_s + wiersze.join(u", ");
}

TPrzeklad TParserSQL::Update() {
    TZasieg zasieg;
    const TPoziom poziom(*this, &zasieg);
    const QString nazwa = NazwaCelu();
    FCzytnik.Oczekuj(u"set");
    // The values may use tables that only the later FROM introduces. So the list is skipped, FROM
    // and WHERE are read, and then the reader returns to it.
    const size_t poczatekListy = FCzytnik.Pozycja();
    PominListe();
    const size_t koniecListy = FCzytnik.Pozycja();
    QString from;
    const TZrodlo cel = ZrodlaZmiany(nazwa, from);
    const QString where = Where();

    const size_t koniec = FCzytnik.Pozycja();
    FCzytnik.Wroc(poczatekListy);
    QStringList kolumny;
    TWyrazenia wartosci = Przypisania(cel, kolumny);
    // The second reading must end where the skipping did, or part of the list would be dropped
    // without an error.
    if (FCzytnik.Pozycja() != koniecListy) FCzytnik.Odmow();
    // Instrukcja goes on from here, so the reader has to stand behind WHERE again.
    FCzytnik.Wroc(koniec);
    if (zasieg.Agreguje) TCzytnikLeksemow::Odmow(u"agregat w UPDATE"_s);
    if (ZmianaJestProsta())
        return {u"UPDATE %1 SET %2%3"_s.arg(from, ListaSet(kolumny, wartosci), where), true, cel.Sql, {}};

    // The row id goes last, behind the new values, so that the outer UPDATE finds its row by the
    // last column of the sub-select. With one assignment it reads: SET `A` = t3.c1 … WHERE
    // cel._rowid_ = t3.c2.
    wartosci.push_back(WyrazenieTypu(ftLargeint, cel.Alias + u"._rowid_"_s));
    const TZapytanie nowe = TZapytanie{wartosci, u" FROM "_s + from + where, false, {}}.Opakowane(NowyAlias());
    return {u"UPDATE %1 AS cel SET %2%3 WHERE cel._rowid_ = %4"_s.arg(
                cel.Sql, ListaSet(kolumny, nowe.Kolumny), nowe.Reszta, nowe.Kolumny.back().Sql),
        true, cel.Sql, {}, true};
}

TWyrazenia TParserSQL::Przypisania(const TZrodlo& cel, QStringList& kolumny) {
    TWyrazenia wartosci;
    do {
        // KolumnaCelu also appends the name to the list, so names and values grow in step, as
        // ListaSet needs.
        const TTypPolaBazy typ = KolumnaCelu(cel, kolumny).Typ;
        FCzytnik.Oczekuj(u"=");
        wartosci.push_back(NaTyp(Wartosc(), typ));
    } while (FCzytnik.Przyjmij(u","));
    return wartosci;
}

TPrzeklad TParserSQL::Delete() {
    TZasieg zasieg;
    const TPoziom poziom(*this, &zasieg);
    // This FROM only introduces the target. In "delete from o from Orders o join …" the second one
    // lists the sources, and ZrodlaZmiany reads it.
    FCzytnik.Przyjmij(u"from");
    QString from;
    const TZrodlo cel = ZrodlaZmiany(NazwaCelu(), from);
    const QString where = Where();
    if (ZmianaJestProsta()) return {u"DELETE FROM "_s + from + where, true, cel.Sql, {}};
    // SQLite's DELETE takes no join, so the rows are chosen by id in a sub-select. A row that the
    // join gives several times is still deleted once.
    return {u"DELETE FROM %1 WHERE _rowid_ IN (SELECT %2._rowid_ FROM %3%4)"_s.arg(cel.Sql, cel.Alias, from, where),
        true, cel.Sql, {}};
}

// Any other first selects its rows and their new values: a join or a sub-select has to see the table as it was.
bool TParserSQL::ZmianaJestProsta() const { return FZasieg->Zrodla.size() == 1 && FZapytan == 0; }

QString TParserSQL::NazwaCelu() {
    QString nazwa = FCzytnik.NazwaObiektu();
    PominWskazowki();
    return nazwa;
}

// Reads the FROM of an update or a delete, if it has one. The target is the table with that alias, or else with that
// name; one that does not stand there joins them.
TParserSQL::TZrodlo TParserSQL::ZrodlaZmiany(const QString& cel, QString& from) {
    if (FCzytnik.Przyjmij(u"from")) from = From();
    std::vector<TZrodlo>& zrodla = FZasieg->Zrodla;
    const auto taTabela = [&cel](const TZrodlo& zrodlo) { return TaSamaNazwa(zrodlo.Tabela, cel); };
    auto zrodlo = std::ranges::find_if(zrodla, [&cel](const TZrodlo& inne) { return TaSamaNazwa(inne.Nazwa, cel); });
    if (zrodlo == zrodla.end()) {
        // With "update Orders … from Orders a join Orders b" no source is called Orders and two
        // are that table, so the target cannot be told.
        if (std::ranges::count_if(zrodla, taTabela) > 1)
            throw EBladSterownika(BladNiejednoznacznejNazwy, u"niejednoznaczna nazwa tabeli %1"_s.arg(cel));
        zrodlo = std::ranges::find_if(zrodla, taTabela);
    }
    if (zrodlo == zrodla.end()) {
        // "update Orders … from Customers c" gives Customers AS t1, Orders AS t2. Without a FROM
        // the target is the only source.
        if (!from.isEmpty()) from += u", "_s;
        from += DodajZrodlo(Tabela(cel));
        // Adding to the vector may have moved its elements, so the iterator is taken anew.
        zrodlo = zrodla.end() - 1;
    }
    if (zrodlo->Tabela.isEmpty()) TCzytnikLeksemow::Odmow(u"zapis do podzapytania "_s + cel);
    return *zrodlo;
}

// Adds its name, as SQLite wants it, to those used.
const TWyrazenie& TParserSQL::KolumnaCelu(const TZrodlo& cel, QStringList& uzyte) {
    QString nazwa = FCzytnik.Nazwa();
    // Only a dot makes the first name a table; without one, a column called like its table is
    // still found.
    if ((TaSamaNazwa(nazwa, cel.Nazwa) || TaSamaNazwa(nazwa, cel.Tabela)) && FCzytnik.Przyjmij(u"."))
        nazwa = FCzytnik.Nazwa();
    const TWyrazenie* kolumna = ZnajdzWgNazwy(cel.Kolumny, nazwa);
    if (!kolumna) throw EBladSterownika(BladBrakKolumny, u"nie ma kolumny %1 w tabeli %2"_s.arg(nazwa, cel.Tabela));
    if (kolumna->Typ == ftAutoInc)
        throw EBladSterownika(BladZapisuTozsamosci, u"wartość kolumny %1 nadaje baza danych"_s.arg(nazwa));
    // Compared in the catalogue's spelling, so "name" and "NAME" count as the same column.
    if (uzyte.contains(CytujNazwe(kolumna->Nazwa)))
        throw EBladSterownika(BladPowtorzonejKolumny, u"kolumna %1 dostaje wartość więcej niż raz"_s.arg(nazwa));
    uzyte += CytujNazwe(kolumna->Nazwa);
    return *kolumna;
}
