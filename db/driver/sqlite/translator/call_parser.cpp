// Calls of functions, aggregates and casts.
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/translator/sql_parser.h"
#include <QRegularExpression>

namespace {

constexpr int RozmiarRzutowania = 30;  // of a bare "varchar"

// Where the server wants a date it reads texts and numbers as one.
TWyrazenie NaDate(const TWyrazenie& wartosc) {
    // A value that already has a date type keeps it, so a date does not become a datetime on the
    // way.
    return JestTypemDaty(wartosc.Typ) ? wartosc : NaTyp(wartosc, ftDateTime);
}

QString Calkowita(const TWyrazenie& wartosc) { return NaTyp(wartosc, ftInteger).Sql; }

// A number is turned into text first, and the result is modelled on that text, not on the argument
// as it was written.
TWyrazenie ZmienionyTekst(QStringView funkcja, const TWyrazenia& a) {
    const TWyrazenie tekst = NaTekst(a[0]);
    return WyrazenieJak(tekst, WywolanieSQL(funkcja, {tekst.Sql}));
}

TWyrazenie Len(QStringView funkcja, const TWyrazenia& a) {
    return WyrazenieTypu(ftInteger, WywolanieSQL(funkcja, {NaTekst(a[0]).Sql}));
}

TWyrazenie Substring(QStringView funkcja, const TWyrazenia& a) {
    // Unlike the neighbouring functions this one does not turn numbers into text but refuses them.
    // An argument of unknown type passes.
    if (a[0].Typ != ftUnknown && !JestTypemTekstu(a[0].Typ)) OdmowTypu(u"substring", a[0].Typ);
    return WyrazenieJak(a[0], WywolanieSQL(funkcja, {a[0].Sql, Calkowita(a[1]), Calkowita(a[2])}));
}

// The first argument in SQLite is 1 when either text is case sensitive, else 0. The optional start
// goes last, so the SQLite function gets three or four arguments.
TWyrazenie Charindex(QStringView funkcja, const TWyrazenia& a) {
    QStringList argumenty{
        QString::number(a[0].RozrozniaWielkosc || a[1].RozrozniaWielkosc), NaTekst(a[0]).Sql, NaTekst(a[1]).Sql};
    if (a.size() > 2) argumenty += Calkowita(a[2]);
    return WyrazenieTypu(ftInteger, WywolanieSQL(funkcja, argumenty));
}

TWyrazenie Replicate(QStringView funkcja, const TWyrazenia& a) {
    const TWyrazenie tekst = NaTekst(a[0]);
    // The size is the one that goes with the type, not that of the source, since the repeated text
    // is longer. It is passed on as the last argument; 0 stands for no limit and is refused.
    TWyrazenie wynik = WyrazenieTypu(tekst.Typ, {});
    if (wynik.Rozmiar == 0) TCzytnikLeksemow::Odmow(u"replicate tekstu o nieograniczonej długości"_s);
    wynik.RozrozniaWielkosc = tekst.RozrozniaWielkosc;
    wynik.Sql = WywolanieSQL(funkcja, {tekst.Sql, Calkowita(a[1]), QString::number(wynik.Rozmiar)});
    return wynik;
}

TWyrazenie CzescDaty(QStringView funkcja, const TWyrazenia& a) {
    if (a[0].Typ == ftTime) OdmowTypu(u"na dacie", ftTime);
    return WyrazenieTypu(ftInteger, WywolanieSQL(funkcja, {NaDate(a[0]).Sql}));
}

TWyrazenie Abs(QStringView funkcja, const TWyrazenia& a) {
    // Numbers keep their type, anything else is read as a float.
    const TWyrazenie liczba = JestTypemLiczby(a[0].Typ) ? a[0] : NaTyp(a[0], ftFloat);
    return WyrazenieJak(liczba, WywolanieSQL(funkcja, {liczba.Sql}));
}

// The patterns of the server's FORMAT are many: these are the ones in use.
TWyrazenie FormatSerwera(QStringView funkcja, const TWyrazenia& a) {
    // The pattern must be a constant, since it is checked during the translation. The match covers
    // the whole text, so "G15" passes and "G150" does not.
    const auto jest = [](const TWyrazenie& wartosc, QStringView wzor) {
        const QString* tekst = wartosc.Stala ? std::get_if<QString>(&*wartosc.Stala) : nullptr;
        return tekst && QRegularExpression(QRegularExpression::anchoredPattern(wzor)).match(*tekst).hasMatch();
    };
    if (a[0].Typ != ftFloat && a[0].Typ != ftCurrency && a[0].Typ != ftDateTime) OdmowTypu(u"format", a[0].Typ);
    // Each type has its own patterns: G15 to G17 for a float, 0.#### for an amount, and for a
    // datetime a chain of the listed parts and separators, such as "yyyy-MM-dd HH:mm".
    const QStringView wzor = a[0].Typ == ftFloat ? u"G1[567]"
        : a[0].Typ == ftCurrency                 ? u"0\\.####"
                                                 : u"(yyyy|MM|dd|HH|mm|ss|fff|[-:. ])+";
    if (!jest(a[1], wzor) || !jest(a[2], u"en-US")) TCzytnikLeksemow::Odmow(u"format z tym wzorem"_s);
    // The culture is checked above and dropped. The number of the type takes its place, as the
    // value alone does not tell how to read it.
    return WyrazenieTypu(ftWideString, WywolanieSQL(funkcja, {a[0].Sql, a[1].Sql, QString::number(a[0].Typ)}));
}

QStringList Teksty(const TWyrazenia& wartosci) {
    QStringList teksty;
    for (const TWyrazenie& wartosc : wartosci)
        teksty += wartosc.Sql;
    return teksty;
}

TWyrazenie Coalesce(QStringView funkcja, const TWyrazenia& a) {
    // A copy, because Ujednolic brings the values to a common type in place and the arguments are
    // const.
    TWyrazenia wartosci = a;
    const TWyrazenie wspolny = Ujednolic(wartosci);
    return WyrazenieJak(wspolny, WywolanieSQL(funkcja, Teksty(wartosci)));
}

// Unlike coalesce it has the type, and the size, of its first argument.
TWyrazenie IsNull(QStringView funkcja, const TWyrazenia& a) {
    // With no type to impose on the second argument, the common type is used as in coalesce.
    if (a[0].Typ == ftUnknown) return Coalesce(funkcja, a);
    // For a first argument of varchar(2) the second is cast to varchar(2) as well, however long it
    // is.
    TWyrazenie wynik = WyrazenieJak(a[0], WywolanieSQL(funkcja, {a[0].Sql, Rzutuj(a[1], a[0].Typ, a[0].Rozmiar).Sql}));
    wynik.RozrozniaWielkosc |= a[1].RozrozniaWielkosc;
    return wynik;
}

TWyrazenie NullIf(QStringView funkcja, const TWyrazenia& a) {
    TWyrazenia strony = a;
    PrzygotujPorownanie(strony);
    TWyrazenie porownany = WyrazenieJak(strony[0], WywolanieSQL(funkcja, Teksty(strony)));
    // The comparison may have converted the first value, and nullif returns that converted value.
    // If it is now stored as another class, the caller would get a different kind of value, so
    // this is refused. The error names the second type, which forced the conversion.
    if (a[0].Typ != ftUnknown && KlasaZapisu(porownany.Typ) != KlasaZapisu(a[0].Typ)) OdmowTypu(funkcja, a[1].Typ);
    return porownany;
}

// The type of the result is fixed in the table below, and the arguments go on unchanged.
template<TTypPolaBazy typ> TWyrazenie FunkcjaSesji(QStringView funkcja, const TWyrazenia& a) {
    return WyrazenieTypu(typ, WywolanieSQL(funkcja, Teksty(a)));
}

struct TFunkcjaSerwera {
    QStringView Nazwa;
    size_t Najmniej = 0, Najwiecej = 0;  // arguments
    QStringView WSQLite;
    // Gets the SQLite name from the same row, so that one translation can serve several functions,
    // as CzescDaty does for year, month and day.
    TWyrazenie (*Przetlumacz)(QStringView wSQLite, const TWyrazenia& argumenty) = nullptr;
};

// The names must be in lower case, as the parser lowers the word before it looks here. Both
// argument limits are inclusive.
constexpr TFunkcjaSerwera FunkcjeSerwera[] = {
    {u"upper", 1, 1, u"qv_upper", ZmienionyTekst},
    {u"lower", 1, 1, u"qv_lower", ZmienionyTekst},
    {u"ltrim", 1, 1, u"ltrim", ZmienionyTekst},
    {u"rtrim", 1, 1, u"rtrim", ZmienionyTekst},
    {u"len", 1, 1, u"qv_len", Len},
    {u"substring", 3, 3, u"qv_substring", Substring},
    {u"charindex", 2, 3, u"qv_charindex", Charindex},
    {u"replicate", 2, 2, u"qv_replicate", Replicate},
    {u"year", 1, 1, u"qv_year", CzescDaty},
    {u"month", 1, 1, u"qv_month", CzescDaty},
    {u"day", 1, 1, u"qv_day", CzescDaty},
    {u"abs", 1, 1, u"abs", Abs},
    {u"format", 3, 3, u"qv_format", FormatSerwera},
    {u"coalesce", 2, 100, u"coalesce", Coalesce},
    {u"isnull", 2, 2, u"coalesce", IsNull},
    {u"nullif", 2, 2, u"nullif", NullIf},
    {u"db_name", 0, 0, u"db_name", FunkcjaSesji<ftWideString>},
    {u"schema_name", 0, 0, u"schema_name", FunkcjaSesji<ftWideString>},
    {u"databasepropertyex", 2, 2, u"databasepropertyex", FunkcjaSesji<ftWideString>},
    {u"scope_identity", 0, 0, u"scope_identity", FunkcjaSesji<ftLargeint>},
    {u"ident_current", 1, 1, u"ident_current", FunkcjaSesji<ftLargeint>},
};

// Amounts are added as whole numbers, so that no error gathers. The mean of whole numbers is whole.
TWyrazenie SumaLubSrednia(const QString& nazwa, const QString& rozne, const TWyrazenie& liczba) {
    if (!JestTypemLiczby(liczba.Typ) || liczba.Typ == ftBoolean) OdmowTypu(nazwa, liczba.Typ);
    if (liczba.Typ == ftFloat) {
        const QString wynik = WywolanieSQL(nazwa, {rozne + liczba.Sql});
        // A negative Miejsca means that no number of decimals is known. When it is known, a sum is
        // rounded to it: 0.1 + 0.2 with one place gives 0.3 and not 0.30000000000000004. A mean
        // can need more places, so it stays as it is.
        if (liczba.Miejsca < 0 || nazwa == u"avg") return WyrazenieTypu(ftFloat, wynik);
        return WyrazenieJak(liczba, WywolanieSQL(u"qv_round", {wynik, QString::number(liczba.Miejsca)}));
    }
    const QString argument = rozne + (liczba.Typ == ftCurrency ? WywolanieSQL(u"qv_units", {liczba.Sql}) : liczba.Sql);
    // SQLite's own avg gives a float, so the mean is a whole division: 1 and 2 give 3 / 2 = 1.
    // Both parts skip nulls and use the same DISTINCT. Without values sum is null, and so is the
    // result.
    const QString wynik = (nazwa == u"sum" ? u"sum(%1)"_s : u"(sum(%1) / count(%1))"_s).arg(argument);
    if (liczba.Typ == ftCurrency) return WyrazenieTypu(ftCurrency, WywolanieSQL(u"qv_money", {wynik}));
    // The sum is worked out in 64 bits, and then gets the type of the argument: int stays int.
    return NaTyp(WyrazenieTypu(ftLargeint, wynik), liczba.Typ == ftLargeint ? ftLargeint : ftInteger);
}

// One of the two numbers is zero in each row: months differ in length, so they cannot be given in
// milliseconds.
struct TJednostkaCzasu {
    QStringView Nazwy;
    int Miesiecy = 0, Milisekund = 0;
};

constexpr TJednostkaCzasu JednostkiCzasu[] = {{u"year yy yyyy", 12, 0}, {u"quarter qq q", 3, 0}, {u"month mm m", 1, 0},
    {u"week wk ww", 0, 7 * MsDnia}, {u"day dd d", 0, MsDnia}, {u"hour hh", 0, 3'600'000}, {u"minute mi n", 0, 60'000},
    {u"second ss s", 0, 1000}, {u"millisecond ms", 0, 1}};

// The reference points into the constant table, so it outlives the call. When no name fits, Odmow
// throws, which is why nothing is returned at the end.
const TJednostkaCzasu& CzytajJednostke(TCzytnikLeksemow& czytnik) {
    for (const TJednostkaCzasu& jednostka : JednostkiCzasu)
        for (const QStringView nazwa : jednostka.Nazwy.split(u' '))
            if (czytnik.Przyjmij(nazwa)) return jednostka;
    czytnik.Odmow();
}

}  // namespace

TWyrazenie TParserSQL::Wywolanie() {
    // These four come first because they are not plain lists of values: cast and convert contain a
    // type, dateadd the bare name of a unit.
    if (FCzytnik.Przyjmij(u"getdate ( )")) return Teraz();
    if (FCzytnik.Przyjmij(u"cast (")) return Cast();
    if (FCzytnik.Przyjmij(u"convert (")) return Convert();
    if (FCzytnik.Przyjmij(u"dateadd (")) return DateAdd();

    const QString nazwa = FCzytnik.Wez().Tresc().toLower();
    FCzytnik.Oczekuj(u"(");
    // Aggregates are kept out of the table because they change the state of the surrounding query
    // and read their own argument, with distinct or an asterisk.
    for (const QStringView agregat : {u"count", u"sum", u"avg", u"min", u"max"})
        if (nazwa == agregat) return Agregat(nazwa);

    const auto* funkcja = std::ranges::find(FunkcjeSerwera, QStringView(nazwa), &TFunkcjaSerwera::Nazwa);
    if (funkcja == std::end(FunkcjeSerwera)) TCzytnikLeksemow::Odmow(nazwa + u"(…)"_s);
    const TWyrazenia argumenty = Argumenty();
    if (argumenty.size() < funkcja->Najmniej || argumenty.size() > funkcja->Najwiecej)
        TCzytnikLeksemow::Odmow(u"%1 z liczbą argumentów %2"_s.arg(nazwa).arg(argumenty.size()));
    return funkcja->Przetlumacz(funkcja->WSQLite, argumenty);
}

// Behind the opening parenthesis, and with the closing one.
TWyrazenia TParserSQL::Argumenty() {
    TWyrazenia argumenty;
    // An empty list has to be taken here, since the loop expects at least one value.
    if (FCzytnik.Przyjmij(u")")) return argumenty;
    do
        argumenty.push_back(Wartosc());
    while (FCzytnik.Przyjmij(u","));
    FCzytnik.Oczekuj(u")");
    return argumenty;
}

TWyrazenie TParserSQL::Agregat(const QString& nazwa) {
    if (!FZasieg) TCzytnikLeksemow::Odmow(nazwa + u" poza zapytaniem"_s);
    FZasieg->Agreguje = true;
    // A snapshot of both counters. If the argument contains another aggregate or a subquery, one
    // of them grows: in sum(max(x)) the inner max adds 1, and the comparison below refuses the
    // call.
    const int zagniezdzonych = ++FAgregatow + FZapytan;
    if (nazwa == u"count" && FCzytnik.Przyjmij(u"* )")) return WyrazenieTypu(ftInteger, u"count(*)"_s);

    // "all" is the default and is dropped. After it "distinct" is not accepted any more.
    const QString rozne = !FCzytnik.Przyjmij(u"all") && FCzytnik.Przyjmij(u"distinct") ? u"DISTINCT "_s : QString();
    const qsizetype niezgrupowanych = FZasieg->Niezgrupowane.size();
    const TWyrazenie wartosc = Wartosc();
    FCzytnik.Oczekuj(u")");
    // Columns inside an aggregate need not be grouped, so whatever the argument added to the list
    // is taken off again. Entries from before the call stay.
    FZasieg->Niezgrupowane.resize(niezgrupowanych);
    if (FAgregatow + FZapytan != zagniezdzonych) TCzytnikLeksemow::Odmow(nazwa + u" z agregatu albo podzapytania"_s);

    if (nazwa == u"sum" || nazwa == u"avg") return SumaLubSrednia(nazwa, rozne, wartosc);
    // The order of the value goes in with it, because min, max and distinct depend on how texts
    // compare.
    const QString sql = WywolanieSQL(nazwa, {rozne + ZPorzadkiem(wartosc)});
    return nazwa == u"count" ? WyrazenieTypu(ftInteger, sql) : WyrazenieJak(wartosc, sql);
}

TWyrazenie TParserSQL::Cast() {
    const TWyrazenie wartosc = Wartosc();
    FCzytnik.Oczekuj(u"as");
    // A type without a length gets 30, as in convert; the limit applies to the cast, not to the
    // source.
    const TTypSerwera cel = FCzytnik.Typ(RozmiarRzutowania);
    FCzytnik.Oczekuj(u")");
    return Rzutuj(wartosc, cel.Typ, cel.Rozmiar);
}

TWyrazenie TParserSQL::Convert() {
    const TTypSerwera cel = FCzytnik.Typ(RozmiarRzutowania);
    FCzytnik.Oczekuj(u",");
    // The type has been read already, so the rest up to the parenthesis is an ordinary list. A
    // second value in it would be the style.
    const TWyrazenia argumenty = Argumenty();
    if (argumenty.size() != 1) TCzytnikLeksemow::Odmow(u"convert ze stylem"_s);
    return Rzutuj(argumenty[0], cel.Typ, cel.Rozmiar);
}

TWyrazenie TParserSQL::DateAdd() {
    const TJednostkaCzasu& jednostka = CzytajJednostke(FCzytnik);
    FCzytnik.Oczekuj(u",");
    const QString ile = Calkowita(Wartosc());
    FCzytnik.Oczekuj(u",");
    const TWyrazenie data = NaDate(Wartosc());
    FCzytnik.Oczekuj(u")");

    // Units of months have 0 milliseconds, and 0 % MsDnia is 0, so they count as whole days too.
    const bool caleDni = jednostka.Milisekund % MsDnia == 0;
    // A time has no days to move and a date no hours, so adding an hour to a date, or a day to a
    // time, is refused.
    if (data.Typ == (caleDni ? ftTime : ftDate)) OdmowTypu(u"dateadd z tą jednostką", data.Typ);
    // The count and the size of the unit go separately: two years are passed as 2 and 12.
    if (jednostka.Miesiecy > 0)
        return WyrazenieJak(data, WywolanieSQL(u"qv_add_months", {data.Sql, ile, QString::number(jednostka.Miesiecy)}));
    return WyrazenieJak(data,
        WywolanieSQL(
            u"qv_add_time", {data.Sql, ile, QString::number(jednostka.Milisekund), QString::number(data.Typ)}));
}

// SQLite's own clock stands still within a statement, as the server's does. The number is the Julian day of 1900-01-01.
TWyrazenie TParserSQL::Teraz() {
    // Julian days begin at noon, hence the half: midnight of 1900-01-01 gives 0 and noon of that
    // day 0.5. The local time is used, not UTC.
    return NaTyp(WyrazenieTypu(ftFloat, u"(julianday('now', 'localtime') - 2415020.5)"_s), ftDateTime);
}
