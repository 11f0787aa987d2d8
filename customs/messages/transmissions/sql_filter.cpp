/*
 * Turns stored filter conditions and sort columns into the text of a WHERE and an ORDER BY clause.
 * Each JakoSQL walks its list and joins the pieces. A piece is built from a column name checked by
 * Kolumna and, for a filter, a value that WartoscSQL or ListaLiteralow has checked or quoted. A
 * failed check raises, so a caller gets the whole clause or none of it.
 */
#include "customs/messages/transmissions/sql_filter.h"
#include "base/core/value_texts.h"
#include "base/text/text_changes.h"
#include "base/text/text_fields.h"
#include <cmath>

KLASA_DEF(TPoleFiltra);
LISTA_DEF(TListaPolFiltra);
KLASA_DEF(TFiltrujWg);
KLASA_DEF(TDaneSortKol);
LISTA_DEF(TListaDaneSortKol);
KLASA_DEF(TSortujWg);

void TListaPolFiltra::DodajFiltr(
    const QString& nazPola, const QString& wartPola, quint8 typ, quint8 warunekPola, bool bezMaleDuzeLit) {
    TPoleFiltra& pole = Dodaj();
    pole.SetNazwaPola(nazPola);
    pole.SetTypPola(typ);
    pole.SetWartoscPola(wartPola);
    pole.SetWarunek(warunekPola);
    pole.WpiszTrueLubZeruj(TPoleFiltra::nrCaseIns, bezMaleDuzeLit);
}

TDaneSortKol& TListaDaneSortKol::DodajSortowanie(const QString& nazwaKol, bool malejaco) {
    TDaneSortKol& kolumna = Dodaj();
    kolumna.SetNazwaKol(nazwaKol);
    kolumna.WpiszTrueLubZeruj(TDaneSortKol::nrMalejaco, malejaco);
    return kolumna;
}

// The possessive quantifiers never give characters back, so a long list built from this pattern
// does not pile up backtracking. It takes 7, 1., .5 and -2e+3, but no decimal comma.
static QString WzorLiczby() { return uR"([-+]?+(?:[0-9]++(?:\.[0-9]*+)?+|\.[0-9]++)(?:[eE][-+]?+[0-9]++)?+)"_s; }

static QString Kolumna(const QString& nazwa) {
    // The (?1) applies the first group again after every dot, so w.A passes and w. raises. The \z
    // is needed because $ would also match before a final line break.
    if (!PasujeDoWyrazenia(nazwa, uR"(\A([A-Za-z_][A-Za-z0-9_]*+)(?:\.(?1))*+\z)"_s))
        ZglosBladFmt(u"Błędna nazwa kolumny: %s", {nazwa});
    return nazwa;
}

// A well-formed number keeps all its digits; one written as users do is written anew.
static QString Liczba(const QString& tekst) {
    // -9007199254740993 comes back as it was, while a double would round it to -9007199254740992.
    if (PasujeDoWyrazenia(tekst, u"\\A"_s + WzorLiczby() + u"\\z"_s)) return tekst;
    const std::optional<double> liczba = ProbujTekstNaDouble(tekst);
    if (!liczba || !std::isfinite(*liczba) || JestPusty(tekst)) ZglosBladFmt(u"Błędna liczba w filtrze: %s", {tekst});
    return FloatNaTekst(*liczba);
}

static QString ListaLiteralow(const QString& lista) {
    // An apostrophe inside a literal has to be doubled, so in 'a''),--' the bracket and the dashes
    // stay within the quotes. Each comma needs an item after it, and an empty list raises.
    if (!PasujeDoWyrazenia(lista, uR"(\A( *+(?:N?'(?:[^']++|'')*+'|)"_s + WzorLiczby() + uR"() *+)(?:,(?1))*+\z)"_s))
        ZglosBladFmt(u"Błędna lista wartości w filtrze: %s", {lista});
    return lista;
}

static QString WartoscSQL(const TPoleFiltra& pole, const QString& maskaDaty) {
    const QString tekst = pole.WartoscPola();
    if (pole.TypPola() == pdDate)
        return FormatDateTime(maskaDaty, StrToDate(tekst, UstawieniaUzytkownika()), UstawieniaUzytkownika());
    const bool liczba = pole.TypPola() == pdInteger || pole.TypPola() == pdDouble;
    // With like the value is a pattern such as 12%, which is no number, so it is quoted even for a
    // numeric column.
    return liczba && pole.Warunek() != wfLike ? Liczba(tekst) : u'\'' + PodwojApostrofy(tekst) + u'\'';
}

static QString WarunekSQL(const TPoleFiltra& pole, const QString& maskaDaty) {
    const QString kolumna = Kolumna(pole.NazwaPola());
    const int warunek = pole.Warunek();
    QString sql = pole.CaseIns() ? u"(UPPER ("_s + kolumna + u") "_s : u'(' + kolumna + u' ';
    if (warunek == wfNaLiscie) {
        sql += u"in ("_s + ListaLiteralow(pole.WartoscPola()) + u')';
    } else {
        const QString wartosc = WartoscSQL(pole, maskaDaty);
        // The operators stand in the order of TWarunekFiltra. The empty one keeps the place of
        // wfNaLiscie, which is handled above.
        sql += DajZTablicyTekstow({u"=", u"<>", u">", u"<", u">=", u"<=", u"like", u"", u">=", u"<="}, warunek);
        sql += u' ' + (pole.CaseIns() ? DuzeLitery(wartosc) : wartosc);
    }
    // Comparing with NULL is never true in SQL, so without this part rows with no value would drop
    // out. The outer brackets keep the or apart from the and that joins conditions.
    if (LiczbaWTablicy(warunek, {wfRozne, wfWiekszeRowneLubNull, wfMniejszeRowneLubNull}))
        sql += u" or "_s + kolumna + u" is NULL"_s;
    return sql + u')';
}

QString TFiltrujWg::JakoSQL(const QString& maskaDaty, bool pominWhere) const {
    if (!PolaFiltraLubNic()) return {};
    QString sql;
    for (const TPoleFiltra& pole : *PolaFiltraLubNic())
        sql = PolaczZSeparatorem(sql, WarunekSQL(pole, maskaDaty), u" and ");
    return pominWhere || sql.isEmpty() ? sql : u"where "_s + sql;
}

QString TSortujWg::JakoSQL(bool pominOrderBy) const {
    if (!SortKolumnyLubNic()) return {};
    QString sql;
    for (const TDaneSortKol& kolumna : *SortKolumnyLubNic())
        sql =
            PolaczZSeparatorem(sql, Kolumna(kolumna.NazwaKol()) + (kolumna.Malejaco() ? u" desc"_s : QString()), u", ");
    return pominOrderBy || sql.isEmpty() ? sql : u"order by "_s + sql;
}
