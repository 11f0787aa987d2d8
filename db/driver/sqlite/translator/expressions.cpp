/*
 * Builds the SQLite text of typed expressions: constants, conversions, arithmetic, comparisons and
 * joined conditions. Wspolny first works out what the operands have in common, that is type, size,
 * case sensitivity and decimal places; NaTyp then brings them to that type, and their texts are
 * put together. Conversions and negations of constants are mostly computed here, while other work
 * is left to the qv_ functions, which the SQLite connection must have registered before such SQL
 * runs. No state is kept between calls: what a later step needs to know travels in TWyrazenie.
 */
#include "db/driver/sqlite/translator/expressions.h"
#include "db/driver/error_numbers.h"
#include "db/driver/sqlite/values/collation.h"

namespace {

constexpr int NajwiecejMiejsc = 12;  // a double has no more to round

// The list in Ranga has no ftAutoInc, so a type has to pass through here before it is looked up.
TTypPolaBazy TypWartosci(TTypPolaBazy typ) { return typ == ftAutoInc ? ftInteger : typ; }

// The place in the list is the precedence: a text beside an integer is converted to the integer,
// not the reverse. A type that is not listed gets the place behind the last and so outranks the
// others.
int Ranga(TTypPolaBazy typ) {
    constexpr TTypPolaBazy Rosnaco[] = {ftUnknown, ftBlob, ftString, ftMemo, ftWideString, ftFmtMemo, ftWideMemo,
        ftBoolean, ftSmallint, ftWord, ftInteger, ftLargeint, ftCurrency, ftFloat, ftTime, ftDate, ftDateTime};
    return int(std::ranges::find(Rosnaco, TypWartosci(typ)) - Rosnaco);
}

TTypPolaBazy WyzszyTyp(TTypPolaBazy a, TTypPolaBazy b) {
    const TTypPolaBazy typ = TypWartosci(Ranga(a) > Ranga(b) ? a : b);
    // ftMemo ranks below ftWideString, yet a long text must stay long beside a wide one, so the
    // two give ftWideMemo.
    return typ == ftWideString && (a == ftMemo || b == ftMemo) ? ftWideMemo : typ;
}

// -1 for a number that is not exact.
int MiejscaDziesietne(const TWyrazenie& liczba) {
    return liczba.Typ == ftFloat ? liczba.Miejsca : liczba.Typ == ftCurrency ? 4 : 0;
}

// The type of the two together, without Sql.
TWyrazenie Wspolny(const TWyrazenie& a, const TWyrazenie& b) {
    TWyrazenie wynik = WyrazenieTypu(WyzszyTyp(a.Typ, b.Typ), {});
    wynik.RozrozniaWielkosc = JestTypemTekstu(wynik.Typ) && (a.RozrozniaWielkosc || b.RozrozniaWielkosc);
    // Sizes 10 and 20 give 20, but no more than the type allows. For a type whose greatest size is
    // 0 the result stays 0.
    wynik.Rozmiar = std::min(wynik.Rozmiar, std::max(a.Rozmiar, b.Rozmiar));
    const int miejscaA = MiejscaDziesietne(a), miejscaB = MiejscaDziesietne(b);
    // 1.5 beside 2.25 gives 2 places. One inexact operand is enough to leave -1.
    if (wynik.Typ == ftFloat && miejscaA >= 0 && miejscaB >= 0) wynik.Miejsca = std::max(miejscaA, miejscaB);
    return wynik;
}

TWyrazenie Wspolny(const TWyrazenia& wartosci) {
    TWyrazenie wynik;
    for (const TWyrazenie& wartosc : wartosci)
        wynik = Wspolny(wynik, wartosc);
    return wynik;
}

// Whether each stored value of the one type is, as it stands, a value of the other.
bool ZapisSieNieZmienia(TTypPolaBazy z, TTypPolaBazy na) {
    if (z == na || z == ftUnknown) return true;
    // An 8-bit text is also a valid wide one, but a wide text may hold characters that 8 bits
    // cannot.
    if (JestTypemTekstu(z)) return JestTypemTekstu(na) && (JestTypem8Bitowym(z) || !JestTypem8Bitowym(na));
    if (z == ftDate) return na == ftDateTime;
    // A 64-bit integer such as 2^53 + 1 has no exact double, and a negative ftSmallint is no
    // ftWord. Both rank lower than their targets, so the last line alone would let them through.
    if (z == ftLargeint || (z == ftSmallint && na == ftWord)) return false;
    return JestTypemLiczby(z) && JestTypemLiczby(na) && Ranga(z) < Ranga(na);
}

// The exponent also keeps a whole double a REAL: 2 is written as 2.0000000000000000e+00, where a
// plain 2 would be an INTEGER to SQLite. What matches none of the kinds is written as NULL.
QString ZapisStalej(const TWartoscSQL& wartosc) {
    if (const auto* calkowita = std::get_if<qint64>(&wartosc)) return QString::number(*calkowita);
    if (const auto* tekst = std::get_if<QString>(&wartosc)) return CytujTekst(*tekst);
    if (const auto* bajty = std::get_if<QByteArray>(&wartosc)) return u"x'%1'"_s.arg(QLatin1StringView(bajty->toHex()));
    // With all 17 digits: from a shorter text SQLite may read the neighbouring number.
    if (const auto* ulamek = std::get_if<double>(&wartosc)) return QString::number(*ulamek, 'e', 16);
    return u"NULL"_s;
}

TWyrazenie ZlaczTeksty(const TWyrazenie& a, const TWyrazenie& b) {
    TWyrazenie wynik = Wspolny(a, b);
    wynik.Sql = u'(' + NaTyp(a, wynik.Typ).Sql + u" || "_s + NaTyp(b, wynik.Typ).Sql + u')';
    // Joining sizes 10 and 20 gives 30, capped at the limit of the type. A long text keeps the
    // size from Wspolny.
    if (!JestDlugimTekstem(wynik.Typ)) wynik.Rozmiar = std::min(a.Rozmiar + b.Rozmiar, NajwiekszyRozmiar(wynik.Typ));
    return wynik;
}

// Dates can only be added and subtracted, an ftFloat has no remainder, and a boolean takes part in
// no arithmetic.
bool MaDzialanie(TTypPolaBazy typ, char dzialanie) {
    if (typ == ftDateTime) return dzialanie == '+' || dzialanie == '-';
    if (typ == ftFloat) return dzialanie != '%';
    return JestTypemLiczby(typ) && typ != ftBoolean;
}

}  // namespace

TWyrazenie WyrazenieTypu(TTypPolaBazy typ, QString sql) {
    TWyrazenie wynik;
    wynik.Typ = TypWartosci(typ);
    wynik.Rozmiar = NajwiekszyRozmiar(typ);
    wynik.Sql = std::move(sql);
    return wynik;
}

// Copies what describes the type, but neither Nazwa nor Stala: a new text is no longer the bare
// column or the known constant of its model.
TWyrazenie WyrazenieJak(const TWyrazenie& wzor, QString sql) {
    TWyrazenie wynik = WyrazenieTypu(wzor.Typ, std::move(sql));
    wynik.Rozmiar = wzor.Rozmiar;
    wynik.RozrozniaWielkosc = wzor.RozrozniaWielkosc;
    wynik.Miejsca = wzor.Miejsca;
    return wynik;
}

TWyrazenie WarunekSQL(QString sql) {
    TWyrazenie wynik = WyrazenieTypu(ftBoolean, std::move(sql));
    wynik.Warunek = true;
    return wynik;
}

TWyrazenie StalaSQL(TTypPolaBazy typ, TWartoscSQL wartosc) {
    TWyrazenie wynik = WyrazenieTypu(typ, ZapisStalej(wartosc));
    if (const auto* tekst = std::get_if<QString>(&wartosc)) {
        // The type must be settled before the size. A text longer than its type allows becomes a
        // long one of size 0; otherwise 'abc' gets 3, and the empty text gets 1.
        if (tekst->size() > wynik.Rozmiar) wynik.Typ = JestTypem8Bitowym(typ) ? ftMemo : ftWideMemo;
        wynik.Rozmiar = JestDlugimTekstem(wynik.Typ) ? 0 : std::max(int(tekst->size()), 1);
    }
    wynik.Stala = std::move(wartosc);
    return wynik;
}

QString WywolanieSQL(QStringView funkcja, const QStringList& argumenty) {
    return u"%1(%2)"_s.arg(funkcja, argumenty.join(u", "));
}

TWyrazenie NaTyp(const TWyrazenie& wartosc, TTypPolaBazy typ, bool jawnie) {
    const TTypPolaBazy z = TypWartosci(wartosc.Typ), na = TypWartosci(typ);
    // The same object goes back, with its Nazwa and Stala, so a bare column of the right type
    // stays recognisable.
    if (z == na) return wartosc;
    // Conversions the server does by itself always pass, those it demands CONVERT for only with
    // jawnie, and the rest never.
    if (const auto sposob = SposobPrzeksztalcenia(z, na); sposob != spSamoczynny && !(jawnie && sposob == spJawny))
        throw EBladSterownika(sposob == spJawny ? BladNiejawnejKonwersji : BladNiezgodnychTypow,
            u"typu %1 nie można przekształcić na %2%3"_s.arg(
                NazwaTypuSerwera(z), NazwaTypuSerwera(na), sposob == spJawny ? u" bez użycia CONVERT"_s : QString()));

    // The inner call ends in a text whose Miejsca is -1, so this line is not entered a second
    // time.
    if (na == ftCurrency && wartosc.Miejsca > 4) return NaTyp(NaTyp(wartosc, ftString), na);  // rounded by its digits

    TWyrazenie wynik = WyrazenieTypu(na, wartosc.Sql);
    // Comes before the branch for constants, because the double behind 1.50 no longer shows its
    // two places; only Miejsca does.
    if (wartosc.Miejsca >= 0 && JestTypemTekstu(na))
        wynik.Sql = WywolanieSQL(u"qv_fixed", {wartosc.Sql, QString::number(wartosc.Miejsca)});
    else if (wartosc.Stala)
        wynik = StalaSQL(na, Przeksztalc(*wartosc.Stala, z, na));
    else if (!ZapisSieNieZmienia(z, na))
        wynik.Sql = WywolanieSQL(u"qv_convert", {wartosc.Sql, QString::number(z), QString::number(na)});
    // Case sensitivity means something only between texts and is lost on the way to another type.
    wynik.RozrozniaWielkosc = wartosc.RozrozniaWielkosc && JestTypemTekstu(na);
    return wynik;
}

TWyrazenie NaTekst(const TWyrazenie& wartosc) {
    return JestTypemTekstu(wartosc.Typ) ? wartosc : NaTyp(wartosc, ftString, true);
}

TWyrazenie Rzutuj(const TWyrazenie& wartosc, TTypPolaBazy typ, int rozmiar) {
    const TWyrazenie pelna = NaTyp(wartosc, typ, true);
    // Even where the type was already right, the result gives up Nazwa and Stala, so a cast column
    // is not treated as a bare one.
    TWyrazenie wynik = WyrazenieJak(pelna, pelna.Sql);
    wynik.Miejsca = -1;
    if (rozmiar == 0 || NajwiekszyRozmiar(typ) == 0) return wynik;
    wynik.Typ = typ;
    wynik.Rozmiar = rozmiar;
    // pelna is a text by now, so whether the value began as a number has to be asked of wartosc.
    wynik.Sql =
        WywolanieSQL(u"qv_cut", {pelna.Sql, QString::number(rozmiar), QString::number(JestTypemLiczby(wartosc.Typ))});
    return wynik;
}

TWyrazenie Ujednolic(TWyrazenia& wartosci) {
    TWyrazenie wspolny = Wspolny(wartosci);
    // Each value keeps its own converted text but takes the common description: 1 and 2.5 both end
    // as ftFloat with one decimal place.
    for (TWyrazenie& wartosc : wartosci)
        wartosc = WyrazenieJak(wspolny, NaTyp(wartosc, wspolny.Typ).Sql);
    return wspolny;
}

void PrzygotujPorownanie(TWyrazenia& wartosci) {
    TWyrazenie wspolny = Wspolny(wartosci);
    // The program holds a time of day as a date, and so it comes as one.
    const auto kolumnaCzasu = [](const TWyrazenie& wartosc) {
        return wartosc.Typ == ftTime && !wartosc.Nazwa.isEmpty();
    };
    // ftDateTime ranks above ftTime and would force a conversion of the column. Lowering the
    // common type converts the other side instead, and the column keeps its index.
    if (std::ranges::any_of(wartosci, kolumnaCzasu)) wspolny.Typ = ftTime;

    // SQLite compares integers and reals by value, so numbers among numbers are left as they are.
    // A text beside a number still has to be converted.
    for (TWyrazenie& wartosc : wartosci)
        if (!JestTypemLiczby(wartosc.Typ) || !JestTypemLiczby(wspolny.Typ)) wartosc = NaTyp(wartosc, wspolny.Typ);
    // The collation is written on the first value only, since SQLite prefers the one on the left
    // of a comparison. The list must therefore not be empty.
    wartosci.front().RozrozniaWielkosc = wspolny.RozrozniaWielkosc;
    wartosci.front().Sql = ZPorzadkiem(wartosci.front());
}

QString ZPorzadkiem(const TWyrazenie& wartosc) { return wartosc.Sql + wartosc.SlowoPorzadku(); }

TWyrazenie DzialanieSQL(const TWyrazenie& a, char dzialanie, const TWyrazenie& b) {
    TWyrazenie wynik = Wspolny(a, b);
    // Any operator with NULL gives NULL, so a plain + serves for all: a * NULL is written as (a +
    // NULL).
    if (a.Typ == ftUnknown || b.Typ == ftUnknown)
        return WyrazenieJak(wynik, u'(' + a.Sql + u" + "_s + b.Sql + u')');  // Null
    if (dzialanie == '+' && JestTypemTekstu(wynik.Typ)) return ZlaczTeksty(a, b);
    const QString znak(QChar::fromLatin1(dzialanie));
    if (!MaDzialanie(wynik.Typ, dzialanie)) OdmowTypu(znak, wynik.Typ);

    wynik.Sql = WywolanieSQL(
        u"qv_calc", {NaTyp(a, wynik.Typ).Sql, CytujTekst(znak), NaTyp(b, wynik.Typ).Sql, QString::number(wynik.Typ)});
    // On the server 0.1 + 0.2 is 0.3.
    if (wynik.Miejsca >= 0 && dzialanie == '*') wynik.Miejsca = MiejscaDziesietne(a) + MiejscaDziesietne(b);
    // 1.25 * 0.5 has 2 + 1 = 3 places and is rounded to 0.625. A quotient may have endless digits,
    // so its places are given up, as are more than 12.
    if (wynik.Miejsca > NajwiecejMiejsc || dzialanie == '/') wynik.Miejsca = -1;
    if (wynik.Miejsca >= 0) wynik.Sql = WywolanieSQL(u"qv_round", {wynik.Sql, QString::number(wynik.Miejsca)});
    return wynik;
}

TWyrazenie PrzeciwnaSQL(const TWyrazenie& liczba) {
    // Asking for * instead of - refuses dates, which can be subtracted but have no opposite.
    if (liczba.Typ != ftUnknown && !MaDzialanie(liczba.Typ, '*')) OdmowTypu(u"-", liczba.Typ);
    // The zero is an ftSmallint because that ranks low among the numbers and so does not raise the
    // type of the result.
    if (!liczba.Stala || liczba.Typ == ftUnknown) return DzialanieSQL(StalaSQL(ftSmallint, qint64(0)), '-', liczba);
    // A constant is negated at once and stays a constant. StalaSQL knows nothing of decimal
    // places, so those of -1.50 are copied afterwards.
    TWyrazenie wynik = StalaSQL(liczba.Typ, Oblicz(qint64(0), '-', *liczba.Stala, liczba.Typ));
    wynik.Miejsca = liczba.Miejsca;
    return wynik;
}

TWyrazenie WarunekLike(
    const TWyrazenie& wartosc, const TWyrazenie& wzorzec, const std::optional<TWyrazenie>& ucieczka) {
    const TWyrazenie tekst = NaTekst(wartosc), maska = NaTekst(wzorzec), wspolny = Wspolny(tekst, maska);
    QStringList argumenty{tekst.Sql, maska.Sql, QString::number(wspolny.RozrozniaWielkosc),
        QString::number(JestTypem8Bitowym(wspolny.Typ))};
    if (ucieczka) argumenty += NaTekst(*ucieczka).Sql;
    const QString warunek = WywolanieSQL(u"qv_like", argumenty);

    // A known beginning narrows the search to a range of the column's index.
    const QString* stala = maska.Stala ? std::get_if<QString>(&*maska.Stala) : nullptr;
    // The range needs a constant pattern without an escape and a bare text column. A number turned
    // into text has lost its Nazwa and gets no range.
    if (!stala || ucieczka || tekst.Nazwa.isEmpty()) return WarunekSQL(warunek);
    const QString poczatek = TWzorzecLike(*stala, {}, wspolny.RozrozniaWielkosc).Poczatek();
    if (poczatek.isEmpty()) return WarunekSQL(warunek);
    // For 'abc%' the range runs from abc to abc followed by the highest code point. It is only a
    // first sieve, so qv_like still decides. The outer parentheses keep a NOT in front from
    // negating the BETWEEN alone.
    return WarunekSQL(u"(%1 BETWEEN %2 AND %3 AND %4)"_s.arg(
        ZPorzadkiem(tekst), CytujTekst(poczatek), CytujTekst(poczatek + u"\U0010FFFF"_s), warunek));
}

// In groups: SQLite refuses a tree deeper than 1000, and a list of keys may become thousands of ranges.
TWyrazenie PolaczWarunki(QStringList warunki, QStringView spojnik) {
    // 3000 conditions become 60 groups, then 2, then 1, each round adding some 50 levels at most.
    // A single condition comes back without parentheses; an empty list is not allowed, because
    // front() needs an element.
    constexpr qsizetype WGrupie = 50;
    while (warunki.size() > 1) {
        QStringList grupy;
        for (qsizetype nr = 0; nr < warunki.size(); nr += WGrupie)
            grupy += u'(' + warunki.mid(nr, WGrupie).join(spojnik) + u')';
        warunki = std::move(grupy);
    }
    return WarunekSQL(warunki.front());
}

void OdmowTypu(QStringView dzialanie, TTypPolaBazy typ) {
    throw EBladSterownika(
        BladTypuArgumentu, u"działanie %1 nie przyjmuje typu %2"_s.arg(dzialanie, NazwaTypuSerwera(typ)));
}
