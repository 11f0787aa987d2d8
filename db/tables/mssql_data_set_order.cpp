// The order of a table's records, and ranges of their keys.
#include "base/core/date_text.h"
#include "base/core/number_text.h"
#include "base/text/text_queries.h"
#include "db/driver/server_texts.h"
#include "db/tables/mssql_data_set.h"
#include <QRegularExpression>
#include <QScopedValueRollback>

namespace {

// Puts a table in order and limits it to a range of keys by rewriting its SQL and opening it
// again. An order is kept in FSortowanie as the name of an index or as a list of fields;
// ZastosujSortowanie turns it into an ORDER BY, and DajSortowanie goes the other way, from the SQL
// back to a name. UstawZakres replaces the whole statement with one built from the bounds, the
// template's index and the filter, and that statement carries its own order. Both SetSortowanie
// and UstawZakres post a pending edit before closing, because Close would cancel it.
bool Malejacy(const TIndexDef& indeks) { return indeks.Options.testFlag(ixDescending); }

// An order may come from a saved view: it holds names and functions of them, and nothing that could end the statement.
void SprawdzPorzadek(const QString& porzadek) {
    // The text is split at commas before matching, so a function may take a single name: "upper(a)
    // desc" passes, while "isnull(a,b)" falls into "isnull(a" and "b)" and is refused. An empty
    // element, as in "a,,b", is refused too.
    static const QRegularExpression element(uR"(^\s*(\w+\s*\(\s*[\w.]+\s*\)|[\w.]+)(\s+(asc|desc))?\s*$)"_s,
        QRegularExpression::CaseInsensitiveOption | QRegularExpression::UseUnicodePropertiesOption);
    for (const QString& czesc : porzadek.split(u','))
        if (!element.match(czesc).hasMatch()) ZglosBladFmt(u"niepoprawne sortowanie: %s", {porzadek});
}

[[noreturn]] void ZglosObcyTyp(const TStala& wartosc) {
    ZglosBladFmt(u"obcy typ wartości = %d", {int(wartosc.Rodzaj())});
}

void SprawdzVariant(const TStala& wartosc) {
    if (wartosc.Wartosc().Typ() != varNull) ZglosBlad(u"nieprawidłowy variant"_s);
}

// Dates are written in the forms that the server reads alike under every language of the login.
QString TekstLiczby(double liczba, TTypPolaBazy typPola) {
    if (typPola == ftDate) return LiteralSQL(FormatDateTime(u"yyyymmdd", {liczba}, UstawieniaProgramu()));
    if (typPola == ftTime || typPola == ftDateTime)
        return Format(u"{ts '%s'}", {FormatDateTime(u"yyyy-mm-dd hh:nn:ss.zzz", {liczba}, UstawieniaProgramu())});
    return LiteralSQL(FloatToStr(liczba, UstawieniaProgramu()));
}

QString TekstWartosci(const TStala& wartosc, TTypPolaBazy typPola) {
    switch (wartosc.Rodzaj()) {
    case vtInteger: return QString::number(wartosc.Wartosc().JakoInteger());
    case vtBoolean: return wartosc.Wartosc().JakoBoolean() ? u"1"_s : u"0"_s;
    case vtExtended: return TekstLiczby(wartosc.Wartosc().JakoDouble(), typPola);
    case vtChar:
    case vtString:
    case vtPChar:
    case vtAnsiString:
    case vtWideString:
    case vtUnicodeString: return LiteralSQL(wartosc.Wartosc().JakoTekst());
    // A null bound is written as '' here, and WarunekZakresu turns two such bounds into "is null".
    case vtVariant: SprawdzVariant(wartosc); return u"''"_s;
    default: ZglosObcyTyp(wartosc);
    }
}

QString WarunekZakresu(const QString& pole, TTypPolaBazy typ, const TStala& dolna, const TStala& gorna, bool malejaco) {
    const QString od = TekstWartosci(dolna, typ), po = TekstWartosci(gorna, typ);
    // The kinds are compared besides the texts, since integer 1 and boolean true are both written
    // "1". BETWEEN needs the smaller value first, so on a descending index the bounds change
    // places: from 9 to 3 becomes "between 3 and 9".
    if (dolna.Rodzaj() != gorna.Rodzaj() || od != po)
        return Format(u"\rand (%s between %s and %s)", {pole, malejaco ? po : od, malejaco ? od : po});
    return od == u"''" ? Format(u"\rand (%s is null)", {pole}) : Format(u"\rand (%s = %s)", {pole, od});
}

}  // namespace

void TQVMSSQLDataSet::ZastosujSortowanie() {
    QString porzadek = QString(FSortowanie).replace(u';', u',');
    // A text that names no index is taken as the order itself, which is why its semicolons have
    // become commas.
    if (const TIndexDef* indeks = ZnajdzIndeksTablicy(IndeksySortowania(), porzadek, TableName)) {
        const QStringList pola = NazwyPolIndeksu(*indeks);
        // In SQL, DESC holds for one column only, so it is repeated: fields a and b give "a DESC,b
        // DESC".
        porzadek = Malejacy(*indeks) ? pola.join(u" DESC,") + u" DESC"_s : pola.join(u',').toUpper();
    }
    if (porzadek.isEmpty()) return;
    SprawdzPorzadek(porzadek);
    // The former ORDER BY is cut off first, so repeated openings do not pile up orders.
    SQL = RozdzielPorzadek(TekstSQL()).first + u" ORDER BY "_s + porzadek;
}

void TQVMSSQLDataSet::SetSortowanie(const QString& sortowanie) {
    // The SQL is kept along with the order, because an opening may rewrite it; the handler below
    // needs both to bring back the former view.
    const QString dawne = std::exchange(FSortowanie, sortowanie), dawnySQL = SQL;
    if (!Sortuj || !Active()) return;
    // Stands outside the try, so the flag also holds during the opening in the handler.
    const QScopedValueRollback zmiana(FTrwaZmianaSQL, true);
    try {
        if (Edytowana()) Post();
        Close();
        Open();
    } catch (Exception& blad) {
        FSortowanie = dawne;
        SQL = dawnySQL;
        // When it was Post that failed, the table is still open and this Open returns at once.
        WykonajMimoBledow(u"SetSortowanie", [&] { Open(); });
        blad.Message =
            Format(u"TQVMSSQLDataSet (%s, %s): UstawSortowanie (%s):\r%s", {Name, TableName, sortowanie, blad.Message});
        throw;
    }
}

QString TQVMSSQLDataSet::DajSortowanie() const {
    // Capitals are enough here, because RozdzielPorzadek gives back everything outside quotes in
    // capitals.
    static const QRegularExpression rosnaco(uR"(\s+ASC\b)"_s), malejaco(uR"(\s+DESC\b)"_s);
    QString porzadek = RozdzielPorzadek(TekstSQL()).second;
    if (porzadek.isEmpty()) return u"NULL"_s;
    const bool jestAsc = porzadek.contains(rosnaco), jestDesc = porzadek.contains(malejaco);
    porzadek.remove(rosnaco).remove(malejaco);
    if (jestAsc && jestDesc) return porzadek;

    // Brings the order to the form of the joined index fields: "A DESC, B DESC" has become "A;B"
    // and fits a descending index on A and B. An index whose name starts with PK_ is answered as
    // an empty text, which differs from the "NULL" of no order.
    const QString pola = QString(porzadek).remove(u' ').replace(u',', u';');
    for (const TIndexDef& indeks : IndeksySortowania())
        if (NazwyPolIndeksu(indeks).join(u';').compare(pola, Qt::CaseInsensitive) == 0 && Malejacy(indeks) == jestDesc)
            return indeks.Name.startsWith(u"PK_", Qt::CaseInsensitive) ? QString() : indeks.Name.toUpper();
    return porzadek;
}

QString TQVMSSQLDataSet::ZapytanieZakresu(
    TStale dolne, const QString& filtr, const QString& nazwaIndeksu, TStale gorne) const {
    constexpr qsizetype PierwszyLacznik = 5;  // "\rand " or " and "
    QString warunek;
    if (MasterSource()) {
        if (MasterFields.isEmpty()) ZglosBlad(u"puste MasterFields"_s);
        if (DetailFields.isEmpty()) ZglosBlad(u"puste DetailFields"_s);
        // The marker bears the name of the detail field. TTabelaBazy::Zapytanie supplies a value
        // under that name and, finding the marker in the text, adds no condition of its own.
        for (const QString& pole : DetailFields.split(u';', Qt::SkipEmptyParts))
            warunek += Format(u"\rand (%0:s = :%0:s)", {pole.trimmed()});
    }
    const TIndexDef* indeks = ZnajdzIndeksTablicy(FWzorzec->IndexDefs, nazwaIndeksu, TableName);
    if (!indeks) ZglosBlad(u"brak indeksu "_s + nazwaIndeksu);
    const QStringList pola = NazwyPolIndeksu(*indeks);
    // The shortest of the three lists sets how many fields are bounded, so fewer values than index
    // fields are allowed. Each field is bounded by itself: from (1, 1) to (2, 5) takes (1, 4) but
    // not (1, 7).
    for (qsizetype nr = 0; nr < std::min({pola.size(), qsizetype(dolne.size()), qsizetype(gorne.size())}); ++nr) {
        const TFieldDef* pole = FWzorzec->ZnajdzPole(pola[nr]);
        warunek += WarunekZakresu(pola[nr], pole ? pole->DataType : ftUnknown, dolne[nr], gorne[nr], Malejacy(*indeks));
    }
    if (!filtr.isEmpty()) warunek += u" and "_s + filtr;

    QStringList kolumny;
    for (const TFieldDef& pole : FDBFieldDefs)
        kolumny += pole.Name;
    const QString kierunek = Malejacy(*indeks) ? u" desc"_s : QString();
    // Every condition was added with a joining word in front, and the first one is cut off by its
    // five characters.
    return Format(u"select %s\rfrom %s\r%sorder by %s",
        {kolumny.isEmpty() ? u"*"_s : kolumny.join(u','), TableName,
            warunek.isEmpty() ? QString() : u" where "_s + warunek.sliced(PierwszyLacznik) + u'\r',
            pola.join(kierunek + u", "_s) + kierunek});
}

void TQVMSSQLDataSet::UstawZakres(TStale dolne, const QString& filtr, const QString& indeks, TStale gorne) {
    QString sql;
    try {
        // Without a template the text stays empty, and OnUstawZakres has to supply the query.
        if (FWzorzec) sql = ZapytanieZakresu(dolne, filtr, indeks, gorne);
        if (OnUstawZakres) OnUstawZakres(*this, sql);
        if (JestPusty(sql)) ZglosBlad(u"puste zapytanie"_s);
        if (Edytowana()) Post();
        Close();
        SQL = sql;
        {
            const TBezZdarzenia bezFiltra(OnFilterRecord);
            // The query is already ordered, and FSortowanie still holds the previous order, which
            // this opening must not apply.
            const QScopedValueRollback bezSortowania(Sortuj, false);
            Open();
        }
        // Assigned directly, since SetSortowanie would open the table once more.
        FSortowanie = indeks;
        if (Filtered && OnFilterRecord) Refresh();
    } catch (Exception& blad) {
        blad.Message =
            Format(u"TQVMSSQLDataSet.UstawZakres: Błąd zapytania SQL:\r%s\rtreść wyjątku:\r%s", {sql, blad.Message});
        throw;
    }
}
