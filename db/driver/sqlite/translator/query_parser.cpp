// Selects and their unions.
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/translator/sql_parser.h"

namespace {

// In SQLite's writing; empty when there is none.
QStringView PrzyjmijSpojnik(TCzytnikLeksemow& czytnik) {
    // The longer form is tried first, or "union" would match and leave "all" in front of the next
    // select.
    if (czytnik.Przyjmij(u"union all")) return u" UNION ALL ";
    if (czytnik.Przyjmij(u"union")) return u" UNION ";
    return czytnik.Przyjmij(u"except") ? u" EXCEPT " : QStringView();
}

// Its number from 1, or 0.
int NrKolumny(const TWyrazenia& kolumny, auto warunek) {
    const auto kolumna = std::ranges::find_if(kolumny, warunek);
    return kolumna == kolumny.end() ? 0 : int(kolumna - kolumny.begin()) + 1;
}

}  // namespace

// Columns are named by position, c1, c2 and so on; the names from the query live only in Nazwa.
// LIMIT comes last because Reszta may end with ORDER BY. TOP 0 still writes LIMIT 0, since only an
// empty Limit means none.
QString TParserSQL::TZapytanie::Sql() const {
    QStringList lista;
    for (const TWyrazenie& kolumna : Kolumny)
        lista += ZPorzadkiem(kolumna) + u" AS c"_s + QString::number(lista.size() + 1);
    return (Rozne ? u"SELECT DISTINCT "_s : u"SELECT "_s) + lista.join(u", ") + Reszta
        + (Limit ? u" LIMIT %1"_s.arg(*Limit) : QString());
}

TWyrazenia TParserSQL::TZapytanie::KolumnyPod(const QString& alias) const {
    TWyrazenia kolumny = Kolumny;
    for (int nr = 0; TWyrazenie & kolumna : kolumny) {
        kolumna.Sql = alias + u".c"_s + QString::number(++nr);
        // The column is now a reference such as q.c1. If it kept its constant, NaTyp would write
        // the constant in place of the reference.
        kolumna.Stala.reset();
    }
    return kolumny;
}

// DISTINCT and LIMIT stay inside the subquery, so the outer columns can be converted without
// changing which rows come out.
TParserSQL::TZapytanie TParserSQL::TZapytanie::Opakowane(const QString& alias) const {
    return {KolumnyPod(alias), u" FROM (%1) AS %2"_s.arg(Sql(), alias), false, {}};
}

TParserSQL::TZapytanie TParserSQL::Zapytanie() {
    ++FZapytan;
    std::vector<TZapytanie> skladniki{Skladnik(true)};
    // The first connective is empty, so that each part has one under the same index.
    std::vector<QStringView> spojniki{{}};
    for (QStringView spojnik; !(spojnik = PrzyjmijSpojnik(FCzytnik)).isEmpty();) {
        spojniki.push_back(spojnik);
        skladniki.push_back(Skladnik(false));
        if (skladniki.back().Kolumny.size() != skladniki.front().Kolumny.size())
            throw EBladSterownika(BladLiczbyKolumn, u"łączone zapytania mają różne liczby kolumn"_s);
    }
    // A lone query with "order by" still ahead is one in parentheses, as in (select ...) order by
    // 1. It takes the longer way, which sorts it from outside.
    if (skladniki.size() == 1 && !FCzytnik.Jest(u"order by")) return skladniki.front();

    TZapytanie suma;
    for (TZapytanie& skladnik : skladniki)
        skladnik = skladnik.Opakowane(NowyAlias());  // it keeps its own limit, and its own sense of "distinct"
    for (size_t nr = 0; nr < skladniki.front().Kolumny.size(); ++nr) {
        TWyrazenia wartosci;
        for (const TZapytanie& skladnik : skladniki)
            wartosci.push_back(skladnik.Kolumny[nr]);
        // The nth columns of all the parts get one common type, and the result keeps the name from
        // the first part. The converted texts go back into the parts before their SQL is written.
        suma.Kolumny.push_back(Ujednolic(wartosci));
        suma.Kolumny.back().Nazwa = skladniki.front().Kolumny[nr].Nazwa;
        for (size_t ktory = 0; ktory < skladniki.size(); ++ktory)
            skladniki[ktory].Kolumny[nr] = wartosci[ktory];
    }
    QString sql;
    for (size_t nr = 0; nr < skladniki.size(); ++nr)
        sql.append(spojniki[nr]).append(skladniki[nr].Sql());
    const QString alias = NowyAlias();
    // Ujednolic gives columns without text, so they get their references to the outer alias here,
    // before OrderBy looks for its keys among them.
    suma.Kolumny = suma.KolumnyPod(alias);
    suma.Reszta = u" FROM (%1) AS %2"_s.arg(sql, alias);
    suma.Reszta += OrderBy(suma, true);
    return suma;
}

TParserSQL::TZapytanie TParserSQL::Podzapytanie() {
    const TPoziom poziom(*this);
    FCzytnik.Oczekuj(u"(");
    TZapytanie zapytanie = Zapytanie();
    FCzytnik.Oczekuj(u")");
    return zapytanie;
}

// An "order by" behind a later one belongs to the whole union.
TParserSQL::TZapytanie TParserSQL::Skladnik(bool pierwszy) {
    // A part in parentheses reads its own "order by" inside them, whatever its place in the union.
    return FCzytnik.Jest(u"(") ? Podzapytanie() : Select(pierwszy);
}

// The list of columns is read after the tables that give its names a meaning.
TParserSQL::TZapytanie TParserSQL::Select(bool zSortowaniem) {
    // The new scope is linked to the outer one. Where, GroupBy and DodajKolumny reach it through
    // FZasieg, and what they note there is judged at the end.
    TZasieg zasieg{FZasieg};
    const TPoziom poziom(*this, &zasieg);
    TZapytanie zapytanie;
    FCzytnik.Oczekuj(u"select");
    zapytanie.Rozne = !FCzytnik.Przyjmij(u"all") && FCzytnik.Przyjmij(u"distinct");
    zapytanie.Limit = Top();

    const size_t poczatekListy = FCzytnik.Pozycja();
    // Only the place of the list is remembered; its names cannot be resolved until From has run.
    PominListe();
    const size_t koniecListy = FCzytnik.Pozycja();
    if (FCzytnik.Przyjmij(u"from")) zapytanie.Reszta = u" FROM "_s + From();
    zapytanie.Reszta += Where();
    zapytanie.Reszta += GroupBy();
    // Columns used in WHERE or as keys need no grouping. From here on the notes count: HAVING, the
    // list and ORDER BY all add to them.
    zasieg.Niezgrupowane.clear();
    if (FCzytnik.Przyjmij(u"having")) {
        zapytanie.Reszta += u" HAVING "_s + Warunek();
        // HAVING makes the query a grouped one even without GROUP BY.
        zasieg.Agreguje = true;
    }

    const size_t zaWarunkami = FCzytnik.Pozycja();
    FCzytnik.Wroc(poczatekListy);
    do
        DodajKolumny(zapytanie.Kolumny);
    while (FCzytnik.Przyjmij(u","));
    // The second reading must end exactly where the first one did; otherwise something in the list
    // was not understood.
    if (FCzytnik.Pozycja() != koniecListy) FCzytnik.Odmow();
    FCzytnik.Wroc(zaWarunkami);
    // Read after the list, whose columns a key may name or number, and before the check on
    // grouping, so that the columns of its keys are counted too.
    if (zSortowaniem) zapytanie.Reszta += OrderBy(zapytanie, zapytanie.Rozne);

    // SQLite would take such a column from any row of the group.
    if (zasieg.Agreguje && !zasieg.Niezgrupowane.isEmpty())
        throw EBladSterownika(
            BladGrupowania, u"kolumna %1 nie stoi ani w agregacie, ani w GROUP BY"_s.arg(zasieg.Niezgrupowane.front()));
    return zapytanie;
}

std::optional<int> TParserSQL::Top() {
    if (!FCzytnik.Przyjmij(u"top")) return {};
    const bool wNawiasie = FCzytnik.Przyjmij(u"(");
    const int ile = FCzytnik.Liczba();
    if (wNawiasie) FCzytnik.Oczekuj(u")");
    // LIMIT has no way to let tied rows through.
    if (FCzytnik.Jest(u"with ties")) TCzytnikLeksemow::Odmow(u"TOP WITH TIES"_s);
    return ile;
}

// Of columns or of assignments: up to the next clause.
void TParserSQL::PominListe() {
    static constexpr QStringView konce[] = {
        u")", u";", u"from", u"where", u"group", u"having", u"order", u"union", u"except"};
    const auto jest = [this](QStringView slowo) { return FCzytnik.Biezacy().Jest(slowo); };
    // The closing words count only outside parentheses, so the "from" of a subquery within the
    // list does not end it. A ")" at depth 0 belongs to the query around this one.
    for (int nawiasy = 0; !FCzytnik.Koniec() && (nawiasy > 0 || std::ranges::none_of(konce, jest)); FCzytnik.Wez())
        nawiasy += int(jest(u"(")) - int(jest(u")"));
}

// One item of the list: *, table.*, value [[as] name] or name = value.
void TParserSQL::DodajKolumny(TWyrazenia& kolumny) {
    // Two lexemes of look-ahead tell t.* from the column t.a before anything is consumed.
    if (FCzytnik.Jest(u"*") || (FCzytnik.Biezacy(1).Jest(u".") && FCzytnik.Biezacy(2).Jest(u"*"))) {
        const QString tabela = FCzytnik.Jest(u"*") ? QString() : FCzytnik.Nazwa();
        FCzytnik.Oczekuj(tabela.isEmpty() ? QStringView(u"*") : u". *");
        const size_t dotad = kolumny.size();
        for (const TZrodlo& zrodlo : FZasieg->Zrodla)
            if (tabela.isEmpty() || TaSamaNazwa(zrodlo.Nazwa, tabela))
                kolumny.insert(kolumny.end(), zrodlo.Kolumny.begin(), zrodlo.Kolumny.end());
        // Nothing added means an unknown table name, or a * without any table.
        if (kolumny.size() == dotad) throw EBladSterownika(BladBrakKolumny, u"nie ma tabeli dla %1*"_s.arg(tabela));
        // These columns are copied straight from the tables and never pass through Dzialania, so
        // they are held against the GROUP BY keys here.
        for (const TWyrazenie& kolumna : std::span(kolumny).subspan(dotad))
            if (!FZasieg->Grupowanie.contains(kolumna.Sql)) FZasieg->Niezgrupowane += kolumna.Nazwa;
    } else if (FCzytnik.JestNazwa() && FCzytnik.Biezacy(1).Jest(u"=")) {
        const QString nazwa = FCzytnik.Nazwa();
        FCzytnik.Oczekuj(u"=");
        kolumny.emplace_back(Wartosc()).Nazwa = nazwa;
    } else {
        TWyrazenie& kolumna = kolumny.emplace_back(Wartosc());
        // A bare column already has its own Nazwa, which the alias replaces. An expression without
        // an alias brings none of its own.
        if (FCzytnik.Przyjmij(u"as") || FCzytnik.JestNazwa())
            kolumna.Nazwa = FCzytnik.Biezacy().Rodzaj == lkTekst ? FCzytnik.Wez().Tresc() : FCzytnik.Nazwa();
    }
}

QString TParserSQL::Where() { return FCzytnik.Przyjmij(u"where") ? u" WHERE "_s + Warunek() : QString(); }

QString TParserSQL::GroupBy() {
    if (!FCzytnik.Przyjmij(u"group by")) return {};
    QStringList klucze, wyrazenia;
    do {
        // Cleared for each key, so that the check below sees the columns of this key alone.
        FZasieg->Niezgrupowane.clear();
        const TWyrazenie klucz = Wartosc();
        // SQLite would take a number for that of a column.
        if (FZasieg->Niezgrupowane.isEmpty()) TCzytnikLeksemow::Odmow(u"GROUP BY bez kolumny"_s);
        // The SQL needs the collation, but later look-ups compare the bare text, so both forms are
        // kept.
        klucze += ZPorzadkiem(klucz);
        wyrazenia += klucz.Sql;
    } while (FCzytnik.Przyjmij(u","));
    // Set only after the last key. Were it set earlier, the second key of GROUP BY a, a would
    // match the first, have its column taken back and be refused as having none.
    FZasieg->Grupowanie = wyrazenia;
    FZasieg->Agreguje = true;
    return u" GROUP BY "_s + klucze.join(u", ");
}

QString TParserSQL::OrderBy(const TZapytanie& zapytanie, bool tylkoZListy) {
    if (!FCzytnik.Przyjmij(u"order by")) return {};
    QStringList klucze;
    do {
        klucze += KluczSortowania(zapytanie, tylkoZListy);
        // "asc" is read and dropped, being SQLite's default too.
        if (!FCzytnik.Przyjmij(u"asc") && FCzytnik.Przyjmij(u"desc")) klucze.back() += u" DESC"_s;
    } while (FCzytnik.Przyjmij(u","));
    return u" ORDER BY "_s + klucze.join(u", ");
}

// A lone name means a column of the result before one of the tables.
QString TParserSQL::KluczSortowania(const TZapytanie& zapytanie, bool tylkoZListy) {
    const TLeksem& dalej = FCzytnik.Biezacy(1);
    // The name stands alone if no operator or dot follows: a DESC qualifies, a + 1 and t.a do not.
    // A name not found in the list is left unread and goes on as an expression.
    if (FCzytnik.JestNazwa() && (dalej.Rodzaj != lkZnak || QStringView(u",);").contains(dalej.Zapis))) {
        const QString nazwa = FCzytnik.Biezacy().Tresc();
        if (const int nr =
                NrKolumny(zapytanie.Kolumny, [&](auto& kolumna) { return TaSamaNazwa(kolumna.Nazwa, nazwa); })) {
            FCzytnik.Wez();
            // SQLite takes a lone integer in ORDER BY as the number of a result column, so a match
            // on the second column is written as 2.
            return QString::number(nr);
        }
    }
    const TWyrazenie klucz = Wartosc();
    if (klucz.Stala) {
        const auto* nr = std::get_if<qint64>(&*klucz.Stala);
        // With three columns ORDER BY 3 passes; 4, 1.5 and 'a' are refused.
        if (!nr || *nr < 1 || *nr > qint64(zapytanie.Kolumny.size()))
            TCzytnikLeksemow::Odmow(u"ORDER BY ze stałą, która nie jest numerem kolumny"_s);
        return klucz.Sql;
    }
    // An expression is matched by its translated text. The number also makes it usable with
    // DISTINCT and unions, where only columns of the list may sort.
    if (const int nr = NrKolumny(zapytanie.Kolumny, [&](auto& kolumna) { return kolumna.Sql == klucz.Sql; }))
        return QString::number(nr);
    if (tylkoZListy) TCzytnikLeksemow::Odmow(u"ORDER BY spoza listy kolumn przy DISTINCT albo UNION"_s);
    // Rzutuj can leave the text 5 without a Stala. SQLite would read it as the number of a column,
    // so it is refused like other constants.
    if (klucz.Sql.toInt() != 0) TCzytnikLeksemow::Odmow(u"ORDER BY ze stałą"_s);
    return ZPorzadkiem(klucz);
}
