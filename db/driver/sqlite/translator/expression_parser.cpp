// Conditions and values, from the weakest operator to the strongest.
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/translator/sql_parser.h"

namespace {

// Conditions and values travel in the same type, told apart only by the flag Warunek. Whoever
// needs a value passes the operand through here, so that (a = 1) + 2 is refused.
TWyrazenie JakoWartosc(TWyrazenie wyrazenie) {
    if (wyrazenie.Warunek) TCzytnikLeksemow::Odmow(u"warunek w miejscu wartości"_s);
    return wyrazenie;
}

// The mirror of JakoWartosc. Only the text is handed on, because a joined or negated condition is
// wrapped anew by WarunekSQL.
QString JakoWarunek(const TWyrazenie& wyrazenie) {
    if (!wyrazenie.Warunek) TCzytnikLeksemow::Odmow(u"wartość w miejscu warunku"_s);
    return wyrazenie.Sql;
}

// No parentheses are added. In SQLite NOT binds more weakly than =, BETWEEN and IN, so NOT a = 1
// negates the whole comparison, and conditions joined by PolaczWarunki bring their own
// parentheses.
TWyrazenie Nie(const TWyrazenie& warunek) { return WarunekSQL(u"NOT "_s + JakoWarunek(warunek)); }

// In SQLite's writing; empty when there is none.
QStringView PrzyjmijPorownanie(TCzytnikLeksemow& czytnik) {
    // The server's sign stands first, SQLite's second: a !< b becomes a >= b. Since < is tried
    // before <=, Przyjmij has to compare whole lexemes; a match by prefix would leave the =
    // behind.
    static constexpr std::pair<QStringView, QStringView> znaki[] = {{u"=", u"="}, {u"<>", u"<>"}, {u"<", u"<"},
        {u">", u">"}, {u"<=", u"<="}, {u">=", u">="}, {u"!=", u"<>"}, {u"!<", u">="}, {u"!>", u"<="}};
    for (const auto& [serwera, sqlite] : znaki)
        if (czytnik.Przyjmij(serwera)) return sqlite;
    return {};
}

TWyrazenie StalyTekst(const TLeksem& leksem) {
    // A letter before the quote, as in N'abc', makes the literal wide. Without one the text goes
    // through TekstDo8Bitow first and counts as ftString.
    if (leksem.Zapis.front().isLetter()) return StalaSQL(ftWideString, leksem.Tresc());
    return StalaSQL(ftString, TekstDo8Bitow(leksem.Tresc()));
}

}  // namespace

// Suma may come back with a condition, because Czynnik reads parentheses through Alternatywa;
// hence the check.
TWyrazenie TParserSQL::Wartosc() { return JakoWartosc(Suma()); }

QString TParserSQL::Warunek() {
    const TWyrazenie warunek = Alternatywa();
    // Behind a value there mostly stands the operator that is not known.
    if (!warunek.Warunek && !FCzytnik.Koniec()) FCzytnik.Odmow();
    return JakoWarunek(warunek);
}

// Without an "or" the first operand goes back untouched, be it a condition or a value. That lets a
// parenthesised sum such as (a + b) climb through all the levels of conditions and still be a
// value.
TWyrazenie TParserSQL::Alternatywa() {
    TWyrazenie pierwszy = Koniunkcja();
    if (!FCzytnik.Jest(u"or")) return pierwszy;
    // The operands are gathered in a flat list instead of being nested pair by pair, so that
    // PolaczWarunki can keep the tree shallow.
    QStringList warunki{JakoWarunek(pierwszy)};
    while (FCzytnik.Przyjmij(u"or"))
        warunki += JakoWarunek(Koniunkcja());
    return PolaczWarunki(warunki, u" OR ");
}

TWyrazenie TParserSQL::Koniunkcja() {
    TWyrazenie pierwszy = Zaprzeczenie();
    if (!FCzytnik.Jest(u"and")) return pierwszy;
    QStringList warunki{JakoWarunek(pierwszy)};
    while (FCzytnik.Przyjmij(u"and"))
        warunki += JakoWarunek(Zaprzeczenie());
    return PolaczWarunki(warunki, u" AND ");
}

// NOT stands between AND and the predicates: NOT a = 1 AND b = 2 negates only a = 1. Repeated NOTs
// recurse, each with a TPoziom of its own.
TWyrazenie TParserSQL::Zaprzeczenie() {
    if (!FCzytnik.Przyjmij(u"not")) return Predykat();
    const TPoziom poziom(*this);
    return Nie(Zaprzeczenie());
}

// Or a bare value: in parentheses either may stand.
TWyrazenie TParserSQL::Predykat() {
    if (FCzytnik.Przyjmij(u"exists")) return WarunekSQL(u"EXISTS (%1)"_s.arg(Podzapytanie().Sql()));
    TWyrazenie lewa = Suma();
    // A condition from parentheses is complete. No comparison may follow it, so a sign behind it
    // is left for the caller.
    if (lewa.Warunek) return lewa;

    if (const QStringView znak = PrzyjmijPorownanie(FCzytnik); !znak.isEmpty()) {
        // Both sides must be known before PrzygotujPorownanie, which may rewrite the text of
        // either. Just one comparison is read: in a = b = c the second sign stays unread.
        TWyrazenia strony{std::move(lewa), Wartosc()};
        PrzygotujPorownanie(strony);
        return WarunekSQL(u"%1 %2 %3"_s.arg(strony[0].Sql, znak, strony[1].Sql));
    }
    if (FCzytnik.Przyjmij(u"is null")) return WarunekSQL(lewa.Sql + u" IS NULL"_s);
    if (FCzytnik.Przyjmij(u"is not null")) return WarunekSQL(lewa.Sql + u" IS NOT NULL"_s);
    if (FCzytnik.Przyjmij(u"between")) return Between(std::move(lewa));
    if (FCzytnik.Przyjmij(u"not between")) return Nie(Between(std::move(lewa)));
    if (FCzytnik.Przyjmij(u"in")) return In(std::move(lewa));
    if (FCzytnik.Przyjmij(u"not in")) return Nie(In(std::move(lewa)));
    if (FCzytnik.Przyjmij(u"like")) return Like(lewa);
    if (FCzytnik.Przyjmij(u"not like")) return Nie(Like(lewa));
    return lewa;
}

TWyrazenie TParserSQL::Between(TWyrazenie wartosc) {
    // Wartosc reads no further than a sum, so it stops at "and". In a BETWEEN 1 AND 5 AND b = 2
    // the first AND is taken here and the second is left to Koniunkcja.
    TWyrazenia strony{std::move(wartosc), Wartosc()};
    FCzytnik.Oczekuj(u"and");
    strony.push_back(Wartosc());
    PrzygotujPorownanie(strony);
    return WarunekSQL(u"%1 BETWEEN %2 AND %3"_s.arg(strony[0].Sql, strony[1].Sql, strony[2].Sql));
}

TWyrazenie TParserSQL::In(TWyrazenie wartosc) {
    if (FCzytnik.Jest(u"( select")) {
        // The set is wrapped in an outer select so that its column can be converted there, while
        // DISTINCT, LIMIT and ORDER BY go on working on the unconverted values inside.
        TZapytanie zbior = Podzapytanie().Opakowane(NowyAlias());
        if (zbior.Kolumny.size() != 1) TCzytnikLeksemow::Odmow(u"IN z podzapytaniem o wielu kolumnach"_s);
        TWyrazenia strony{std::move(wartosc), zbior.Kolumny[0]};
        PrzygotujPorownanie(strony);
        // The converted column goes back into the query, together with the case sensitivity of the
        // left side, from which Sql() writes its collation.
        zbior.Kolumny[0] = strony[1];
        zbior.Kolumny[0].RozrozniaWielkosc = strony[0].RozrozniaWielkosc;
        return WarunekSQL(u"%1 IN (%2)"_s.arg(strony[0].Sql, zbior.Sql()));
    }
    // Element 0 is the tested value and the list follows it, so one call finds a type for them
    // all. An empty list is refused, since a value is read before any comma is looked for.
    TWyrazenia strony{std::move(wartosc)};
    FCzytnik.Oczekuj(u"(");
    do
        strony.push_back(Wartosc());
    while (FCzytnik.Przyjmij(u","));
    FCzytnik.Oczekuj(u")");
    PrzygotujPorownanie(strony);
    QStringList lista;
    for (const TWyrazenie& element : std::span(strony).subspan(1))
        lista += element.Sql;
    return WarunekSQL(u"%1 IN (%2)"_s.arg(strony[0].Sql, lista.join(u", ")));
}

TWyrazenie TParserSQL::Like(const TWyrazenie& wartosc) {
    const TWyrazenie wzorzec = Wartosc();
    return WarunekLike(wartosc, wzorzec, FCzytnik.Przyjmij(u"escape") ? std::optional(Wartosc()) : std::nullopt);
}

TWyrazenie TParserSQL::Suma() { return Dzialania(u"+-", &TParserSQL::Iloczyn); }
TWyrazenie TParserSQL::Iloczyn() { return Dzialania(u"*/%", &TParserSQL::Czynnik); }

TWyrazenie TParserSQL::Dzialania(QStringView znaki, TWyrazenie (TParserSQL::*argument)()) {
    constexpr int NajwiecejDzialan = 100;
    // Remembers how many ungrouped columns were noted before this expression, so that only its own
    // can be taken back.
    const qsizetype niezgrupowanych = FZasieg ? FZasieg->Niezgrupowane.size() : 0;
    TWyrazenie wynik = (this->*argument)();
    for (int ile = 0;; ++ile) {
        // A partial result that reads exactly like a GROUP BY key is grouped as a whole. With
        // GROUP BY a + b, the list item a + b + 1 first notes a and b, then matches at a + b and
        // drops both.
        if (FZasieg && FZasieg->Grupowanie.contains(wynik.Sql)) FZasieg->Niezgrupowane.resize(niezgrupowanych);
        // The reference is used again after Wez has moved on and the right operand has been read,
        // so the lexeme must stay where it is.
        const TLeksem& znak = FCzytnik.Biezacy();
        if (znak.Rodzaj != lkZnak || znak.Zapis.size() != 1 || !znaki.contains(znak.Zapis)) return wynik;
        // Each operation wraps the result so far in another call, so a chain nests as deep as it
        // is long. A hundred operators pass, the next one throws.
        if (ile == NajwiecejDzialan) throw EBladSterownika(BladZagniezdzenia, u"zbyt długie wyrażenie SQL"_s);
        FCzytnik.Wez();
        // The result becomes the left operand of the next round, which groups from the left: 10 -
        // 4 - 3 is (10 - 4) - 3, that is 3.
        wynik = DzialanieSQL(JakoWartosc(wynik), znak.Zapis.front().toLatin1(), JakoWartosc((this->*argument)()));
    }
}

TWyrazenie TParserSQL::Czynnik() {
    const TPoziom poziom(*this);
    switch (FCzytnik.Biezacy().Rodzaj) {
    case lkLiczba: return Liczba();
    case lkTekst: return StalyTekst(FCzytnik.Wez());
    case lkParametr: return Parametr();
    default: break;
    }
    // On the server a sign binds as weakly as a sum: 100 / -2 * 5 is -10.
    if (FCzytnik.Przyjmij(u"-")) return PrzeciwnaSQL(JakoWartosc(Iloczyn()));
    if (FCzytnik.Przyjmij(u"+")) {
        const TWyrazenie wartosc = JakoWartosc(Iloczyn());
        // WyrazenieJak leaves out the Nazwa, so +a no longer counts as a bare column. A constant
        // stays a constant.
        return wartosc.Stala ? wartosc : WyrazenieJak(wartosc, wartosc.Sql);
    }
    if (FCzytnik.Jest(u"( select")) return JednaWartosc();
    if (FCzytnik.Przyjmij(u"(")) {
        // The parentheses are not written out: the Sql of a value needs none, and joined
        // conditions get theirs from PolaczWarunki.
        TWyrazenie wnetrze = Alternatywa();
        FCzytnik.Oczekuj(u")");
        return wnetrze;
    }
    if (FCzytnik.Przyjmij(u"{")) return DataWKlamrach();
    if (FCzytnik.Przyjmij(u"null")) return StalaSQL(ftUnknown, {});
    if (FCzytnik.Przyjmij(u"current_timestamp")) return Teraz();
    if (FCzytnik.Przyjmij(u"case")) return Case();
    // Comes after the keywords, or CASE (a) WHEN would be read as a call of a function.
    if (FCzytnik.Biezacy().Rodzaj == lkSlowo && FCzytnik.Biezacy(1).Jest(u"(")) return Wywolanie();
    return Kolumna();
}

TWyrazenie TParserSQL::Liczba() {
    const QStringView zapis = FCzytnik.Wez().Zapis;
    // The digits become bytes: 0x4142 is written as x'4142', and an odd count is filled up in
    // front, 0x123 being 01 23.
    if (zapis.startsWith(u"0x", Qt::CaseInsensitive))
        return StalaSQL(ftBlob, QByteArray::fromHex(zapis.sliced(2).toLatin1()));
    bool udane = false;
    // 3000000000 does not fit in 32 bits and becomes ftLargeint. A whole number beyond 64 bits
    // falls through to ftFloat, with 0 decimal places.
    if (const qint64 liczba = zapis.toLongLong(&udane); udane)
        return StalaSQL(liczba == qint32(liczba) ? ftInteger : ftLargeint, liczba);
    TWyrazenie wynik = StalaSQL(ftFloat, zapis.toDouble(&udane));
    if (!udane) throw EBladSterownika(BladPrzepelnienia, u"liczba poza zakresem: %1"_s.arg(zapis.left(60)));
    const qsizetype kropka = zapis.indexOf(u'.');
    // 1.230 keeps 3 places as an exact decimal. With an exponent Miejsca stays at -1, so the
    // number is not exact.
    if (!zapis.contains(u'e', Qt::CaseInsensitive)) wynik.Miejsca = kropka < 0 ? 0 : int(zapis.size() - kropka - 1);
    return wynik;
}

TWyrazenie TParserSQL::Parametr() {
    const int nr = NrParametru(FNazwyParametrow, FCzytnik.Biezacy());
    if (nr < 0) FCzytnik.Odmow();
    FCzytnik.Wez();
    // Numbers count from 0 here and from 1 in SQLite, so nr 0 is ?1. Without a known type it is
    // ftUnknown, which ranks lowest and lets the other operand decide the type.
    return WyrazenieTypu(size_t(nr) < FTypyParametrow.size() ? FTypyParametrow[nr] : ftUnknown, u"?%1"_s.arg(nr + 1));
}

// {d '2024-01-31'}, {t '10:05:00'}, {ts '2024-01-31 10:05:00'}
TWyrazenie TParserSQL::DataWKlamrach() {
    const TTypPolaBazy typ = FCzytnik.Jest(u"t") ? ftTime : ftDateTime;
    if (!FCzytnik.Przyjmij(u"d") && !FCzytnik.Przyjmij(u"t")) FCzytnik.Oczekuj(u"ts");
    if (FCzytnik.Biezacy().Rodzaj != lkTekst) FCzytnik.Odmow();
    const TWyrazenie tekst = StalyTekst(FCzytnik.Wez());
    FCzytnik.Oczekuj(u"}");
    // The text is a constant, so the conversion is worked out during translation, not by a call in
    // the SQL.
    return NaTyp(tekst, typ);
}

TWyrazenie TParserSQL::JednaWartosc() {
    const TZapytanie zapytanie = Podzapytanie();
    if (zapytanie.Kolumny.size() != 1) TCzytnikLeksemow::Odmow(u"podzapytanie o wielu kolumnach jako wartość"_s);
    // c1 is the name that Sql() gives to the first column, whatever the query itself calls it.
    return WyrazenieJak(zapytanie.Kolumny[0], u"(SELECT qv_single(c1) FROM (%1))"_s.arg(zapytanie.Sql()));
}

TWyrazenie TParserSQL::Case() {
    TWyrazenia porownywane, wyniki;  // the first are none in the form with conditions
    QStringList warunki;
    // In CASE a WHEN 1 THEN 'x' the a becomes element 0 and each WHEN value follows it, the order
    // that PrzygotujPorownanie expects.
    if (!FCzytnik.Jest(u"when")) porownywane.push_back(Wartosc());
    do {
        FCzytnik.Oczekuj(u"when");
        if (porownywane.empty())
            warunki += Warunek();
        else
            porownywane.push_back(Wartosc());
        FCzytnik.Oczekuj(u"then");
        wyniki.push_back(Wartosc());
    } while (FCzytnik.Jest(u"when"));
    // A missing ELSE becomes Null, so wyniki is one longer than the list of WHENs and its last
    // element is the ELSE.
    wyniki.push_back(FCzytnik.Przyjmij(u"else") ? Wartosc() : StalaSQL(ftUnknown, {}));
    FCzytnik.Oczekuj(u"end");

    TWyrazenie wynik = Ujednolic(wyniki);
    wynik.Sql = u"CASE"_s;
    if (!porownywane.empty()) {
        PrzygotujPorownanie(porownywane);
        for (const TWyrazenie& wartosc : porownywane)
            warunki += wartosc.Sql;
        // Taking the tested value off the front makes the index of warunki agree with that of
        // wyniki again.
        wynik.Sql += u' ' + warunki.takeFirst();
    }
    for (qsizetype nr = 0; nr < warunki.size(); ++nr)
        wynik.Sql += u" WHEN %1 THEN %2"_s.arg(warunki[nr], wyniki[nr].Sql);
    wynik.Sql += u" ELSE %1 END"_s.arg(wyniki.back().Sql);
    return wynik;
}
