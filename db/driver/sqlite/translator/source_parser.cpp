// What stands behind FROM, and the columns that it offers.
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/translator/sql_parser.h"

namespace {

// In SQLite's writing; empty when there is none.
QStringView PrzyjmijZlaczenie(TCzytnikLeksemow& czytnik) {
    static constexpr std::pair<QStringView, QStringView> zlaczenia[] = {{u"join", u"JOIN"}, {u"inner join", u"JOIN"},
        {u"left join", u"LEFT JOIN"}, {u"left outer join", u"LEFT JOIN"}, {u"right join", u"RIGHT JOIN"},
        {u"right outer join", u"RIGHT JOIN"}, {u"full join", u"FULL JOIN"}, {u"full outer join", u"FULL JOIN"}};
    // A pattern is taken whole or not at all, so a failed try leaves the reader in place: at "left
    // outer join" the pattern "left join" fails on its second word, and the next one is tried.
    for (const auto& [serwera, sqlite] : zlaczenia)
        if (czytnik.Przyjmij(serwera)) return sqlite;
    return {};
}

}  // namespace

// Without the keyword, in both texts.
QString TParserSQL::From() {
    QString sql = DodajZrodlo(Zrodlo());
    for (bool poPrzecinku = false;;) {
        if (FCzytnik.Jest(u"cross apply") || FCzytnik.Jest(u"outer apply")) TCzytnikLeksemow::Odmow(u"APPLY"_s);
        // Looked at before the next line takes it. Once set, it stays set for the rest of this
        // FROM. CROSS JOIN does not set it, although it is written as a comma too.
        poPrzecinku |= FCzytnik.Jest(u",");
        if (FCzytnik.Przyjmij(u",") || FCzytnik.Przyjmij(u"cross join"))
            sql += u", "_s + DodajZrodlo(Zrodlo());
        else if (const QString zlaczenie = Zlaczenie(poPrzecinku); !zlaczenie.isEmpty())
            sql += zlaczenie;
        else
            return sql;
    }
}

QString TParserSQL::Zlaczenie(bool poPrzecinku) {
    const QStringView rodzaj = PrzyjmijZlaczenie(FCzytnik);
    if (rodzaj.isEmpty()) return {};
    // On the server a comma binds weaker than a join, in SQLite as strongly: here that would show.
    if (poPrzecinku && rodzaj != u"JOIN" && rodzaj != u"LEFT JOIN")
        TCzytnikLeksemow::Odmow(u"%1 po przecinku"_s.arg(rodzaj));
    // The source enters the scope before ON is read, because the condition may name its columns.
    const QString zrodlo = DodajZrodlo(Zrodlo());
    // A row without a partner has NULL in place of the other side, so the columns of both sides
    // lose Wymagana, whichever outer join it is. This has to come before Warunek, since Kolumna
    // hands out copies.
    if (rodzaj != u"JOIN")
        for (TZrodlo& zlaczone : FZasieg->Zrodla)
            for (TWyrazenie& kolumna : zlaczone.Kolumny)
                kolumna.Wymagana = false;
    FCzytnik.Oczekuj(u"on");
    return u" %1 %2 ON %3"_s.arg(rodzaj, zrodlo, Warunek());
}

QString TParserSQL::DodajZrodlo(TZrodlo zrodlo) {
    // It compares the names that the statement uses, not the tables: one table may stand here
    // twice under two aliases.
    if (ZnajdzWgNazwy(FZasieg->Zrodla, zrodlo.Nazwa))
        throw EBladSterownika(BladNiejednoznacznejNazwy, u"nazwa %1 powtarza się po FROM"_s.arg(zrodlo.Nazwa));
    const TZrodlo& dodane = FZasieg->Zrodla.emplace_back(std::move(zrodlo));
    return dodane.Sql + u" AS "_s + dodane.Alias;
}

TParserSQL::TZrodlo TParserSQL::Zrodlo() {
    if (!FCzytnik.Jest(u"(")) {
        const QString nazwa = FCzytnik.NazwaObiektu();
        if (FCzytnik.Jest(u"(")) TCzytnikLeksemow::Odmow(nazwa + u"(…) po FROM"_s);
        TZrodlo tabela = Tabela(nazwa);
        if (FCzytnik.Przyjmij(u"as") || FCzytnik.JestNazwa()) tabela.Nazwa = FCzytnik.Nazwa();
        PominWskazowki();
        return tabela;
    }
    const TPoziom poziom(*this, FZasieg->Zewnetrzny);  // it does not see its neighbours
    const TZapytanie zapytanie = Podzapytanie();
    const QString alias = NowyAlias();
    FCzytnik.Przyjmij(u"as");
    // A sub-select must have a name, and Nazwa refuses when none follows. Tabela stays empty, by
    // which ZrodlaZmiany knows that no rows can be changed here.
    TZrodlo zrodlo{FCzytnik.Nazwa(), {}, u'(' + zapytanie.Sql() + u')', alias, zapytanie.KolumnyPod(alias)};
    NazwijKolumny(zrodlo.Kolumny);
    return zrodlo;
}

TParserSQL::TZrodlo TParserSQL::Tabela(const QString& nazwa) {
    const QString alias = NowyAlias();
    // Names from WITH come before the catalogue, so one of them hides a table of the same name.
    // Its Sql is empty until its own select has been read, which gives away a reference to itself.
    if (const TZrodlo* wspolne = ZnajdzWgNazwy(FWspolne, nazwa)) {
        if (wspolne->Sql.isEmpty()) TCzytnikLeksemow::Odmow(u"rekurencyjne WITH "_s + nazwa);
        return {nazwa, {}, wspolne->Sql, alias, TZapytanie{wspolne->Kolumny, {}, false, {}}.KolumnyPod(alias)};
    }
    const std::optional<TOpisTabeli> opis = FKatalog ? FKatalog->OpiszTabele(nazwa) : std::nullopt;
    if (!opis) throw EBladSterownika(BladBrakTabeli, u"nie ma tabeli ani widoku %1"_s.arg(nazwa));
    // Without an alias "crm.Orders" is called Orders in the statement, while Tabela keeps the
    // whole name.
    TZrodlo tabela{nazwa.section(u'.', -1), nazwa, opis->NazwaSQLite, alias, {}};
    for (const TKolumnaTabeli& opisKolumny : opis->Kolumny) {
        TWyrazenie& kolumna = tabela.Kolumny.emplace_back();
        static_cast<TKolumnaTabeli&>(kolumna) = opisKolumny;
        kolumna.Sql = alias + u'.' + CytujNazwe(kolumna.Nazwa);
    }
    return tabela;
}

// By the list in parentheses, when one follows.
void TParserSQL::NazwijKolumny(TWyrazenia& kolumny) {
    if (!FCzytnik.Jest(u"(")) return;
    for (TWyrazenie& kolumna : kolumny) {
        // Each column takes exactly one name. For two columns "(a, b)" passes, "(a)" fails at the
        // missing comma and "(a, b, c)" at the closing parenthesis.
        FCzytnik.Oczekuj(&kolumna == &kolumny.front() ? u"(" : u",");
        kolumna.Nazwa = FCzytnik.Nazwa();
    }
    FCzytnik.Oczekuj(u")");
}

// They tell the server how to lock. Here readers never wait, and a writer has the whole file.
void TParserSQL::PominWskazowki() {
    static constexpr QStringView znane[] = {
        u"nolock", u"readuncommitted", u"readcommitted", u"rowlock", u"paglock", u"tablock", u"updlock", u"holdlock"};
    if (!FCzytnik.Przyjmij(u"with (")) return;
    do {
        // The search stops at the first word that Przyjmij accepts, so each turn takes one hint.
        // An unknown one refuses the whole statement.
        if (std::ranges::none_of(znane, [this](QStringView slowo) { return FCzytnik.Przyjmij(slowo); }))
            FCzytnik.Odmow();
    } while (FCzytnik.Przyjmij(u","));
    FCzytnik.Oczekuj(u")");
}

QString TParserSQL::NowyAlias() { return u"t%1"_s.arg(++FAliasow); }

// The innermost scope that knows the name, or the table before it, decides.
TWyrazenie TParserSQL::Kolumna() {
    QString tabela, nazwa = FCzytnik.Nazwa();
    if (TaSamaNazwa(nazwa, u"dbo") && FCzytnik.Przyjmij(u".")) nazwa = FCzytnik.Nazwa();
    // The name read before becomes the table and the one behind the dot the column:
    // "dbo.Orders.Id" gives Orders and Id.
    if (FCzytnik.Przyjmij(u".")) tabela = std::exchange(nazwa, FCzytnik.Nazwa());
    const QString pelna = tabela.isEmpty() ? nazwa : tabela + u'.' + nazwa;
    if (FCzytnik.Jest(u"(")) TCzytnikLeksemow::Odmow(pelna + u"(…)"_s);

    bool jestTabela = false;
    // From the inside out. Once a scope has the named table, the search ends there even if the
    // column is missing, and an outer table of that name is not asked.
    for (TZasieg* zasieg = FZasieg; zasieg && !jestTabela; zasieg = zasieg->Zewnetrzny) {
        const TWyrazenie* znaleziona = nullptr;
        for (const TZrodlo& zrodlo : zasieg->Zrodla) {
            if (!tabela.isEmpty() && !TaSamaNazwa(zrodlo.Nazwa, tabela)) continue;
            jestTabela = !tabela.isEmpty();
            // The exchange returns the previous find: nullptr at the first match, and at a second
            // one the first column, which makes the name ambiguous.
            for (const TWyrazenie& kolumna : zrodlo.Kolumny)
                if (TaSamaNazwa(kolumna.Nazwa, nazwa) && std::exchange(znaleziona, &kolumna))
                    throw EBladSterownika(BladNiejednoznacznejNazwy, u"niejednoznaczna nazwa kolumny %1"_s.arg(pelna));
        }
        if (!znaleziona) continue;
        // Noted in the scope that owns the column, not in the one being read: a sub-select that
        // uses an outer column counts against the outer select's grouping. The comparison is by
        // SQLite text, such as t1.`Id`, so the letters used in the statement do not matter.
        if (!zasieg->Grupowanie.contains(znaleziona->Sql)) zasieg->Niezgrupowane += pelna;
        TWyrazenie wynik = *znaleziona;
        wynik.Nazwa = nazwa;  // a result names it as the statement does
        return wynik;
    }
    throw EBladSterownika(BladBrakKolumny, u"nie ma kolumny %1"_s.arg(pelna));
}
