/*
 * Builds SQL text and never runs it: callers get a fragment or a whole statement back as a string.
 * The base class composes its pieces from virtual ones such as AktData, GenId and First, so a
 * server's class changes them by overriding those. InsertInto and First cut their input into
 * tokens, which keeps commas, parentheses and keywords inside quotes from being mistaken for
 * structure. Names looked up in the catalogue are quoted as literals, while names of tables,
 * columns and aliases are inserted as they stand.
 */
#include "db/sql_dialect.h"
#include "base/text/text_changes.h"
#include "base/text/text_queries.h"
#include "db/driver/server_texts.h"
#include "db/driver/sql_tokens.h"

namespace {

// The amount may be negative: month and -2 give dateadd(month,-2,...). The date is an SQL
// expression and is not quoted. All three go in by one arg call, so a % within the date is not
// taken for a placeholder.
QString DodajDoDaty(QStringView jednostka, int ile, const QString& data) {
    return u"dateadd(%1,%2,%3)"_s.arg(jednostka, QString::number(ile), data);
}

// Goes with Upper(...) on the column side, which makes the lookup ignore case: towary becomes
// 'TOWARY'.
QString LiteralDuzymi(const QString& nazwa) { return LiteralSQL(DuzeLitery(nazwa)); }

QString PodprogramIstnieje(QStringView rodzaj, const QString& nazwa) {
    return u"select 1 from information_schema.routines where routine_schema=schema_name() and routine_type='%1' "
           u"and Upper(routine_name)=%2"_s.arg(rodzaj, LiteralDuzymi(nazwa));
}

// A parenthesis inside a text literal is part of that literal's token and does not count.
int ZmianaGlebokosci(const TLeksem& leksem) { return leksem.Jest(u"(") ? 1 : leksem.Jest(u")") ? -1 : 0; }

// The "select" of the main query, or its "distinct": those of the common table expressions stand in parentheses.
const TLeksem* SlowoPrzedKolumnami(const std::vector<TLeksem>& leksemy) {
    // The result points into leksemy, so the vector has to outlive it.
    int glebokosc = 0;
    for (size_t i = 0; i < leksemy.size(); ++i) {
        // The depth changes before the test. In "with x as (select a from t) select a from x" the
        // inner select is met at depth 1, and the closing parenthesis brings the depth back to 0
        // for the outer one.
        glebokosc += ZmianaGlebokosci(leksemy[i]);
        if (glebokosc == 0 && leksemy[i].Jest(u"select"))
            return &leksemy[i + 1 < leksemy.size() && leksemy[i + 1].Jest(u"distinct") ? i + 1 : i];
    }
    return nullptr;
}

// No value means that the column gets a marker. That differs from an empty value, which "A="
// produces.
struct TWpisListy {
    QString Nazwa;
    std::optional<QString> Wartosc;
};

// A,B=dateadd(day,1,C): a comma in parentheses or quotes belongs to its value. There is always one entry.
std::vector<TWpisListy> PodzielListePol(const QString& pola) {
    std::vector<TWpisListy> wpisy;
    // These pointers and those of the tokens all point into pola, which must stay unchanged until
    // the entries are copied out.
    const QChar* poczatek = pola.cbegin();
    const QChar* rownosc = nullptr;
    // The name ends at the equals sign if there was one, otherwise at the end of the entry. Spaces
    // are kept, so "A, C" gives " C" as its second name.
    const auto zakonczWpis = [&](const QChar* koniec) {
        wpisy.push_back({QStringView(poczatek, rownosc ? rownosc : koniec).toString(), {}});
        if (rownosc) wpisy.back().Wartosc = QStringView(rownosc + 1, koniec).toString();
    };

    int glebokosc = 0;
    for (const TLeksem& leksem : PodzielSQL(pola)) {
        glebokosc += ZmianaGlebokosci(leksem);
        // Just the first equals sign divides name from value; later ones in the same entry belong
        // to the value, as in A=case when B=1 then 2 end.
        if (!rownosc && leksem.Jest(u"=")) rownosc = leksem.Zapis.cbegin();
        if (glebokosc > 0 || !leksem.Jest(u",")) continue;
        zakonczWpis(leksem.Zapis.cbegin());
        poczatek = leksem.Zapis.cend();
        rownosc = nullptr;
    }
    // The last entry has no comma after it. For an empty list this still adds one, which
    // InsertInto relies on when it takes the front entry.
    zakonczWpis(pola.cend());
    return wpisy;
}

}  // namespace

QString TSQLWgBazy::GenId(const QString&) const { return {}; }

QString TSQLWgBazy::DodajMiesiaceDoAktDaty(int miesiace) const { return DodajDoDaty(u"month", miesiace, AktData()); }

QString TSQLWgBazy::DodajMiesiaceDoAktDatyCzas(int miesiace) const {
    return DodajDoDaty(u"month", miesiace, AktDataCzas());
}

QString TSQLWgBazy::DodajDniDoAktDaty(int dni) const { return DodajDoDaty(u"day", dni, AktData()); }

QString TSQLWgBazy::DodajDniDoAktDatyCzas(int dni) const { return DodajDoDaty(u"day", dni, AktDataCzas()); }

QString TSQLWgBazy::NoLock() const { return {}; }

QString TSQLWgBazy::DajNowyID(const QString&) const { return {}; }

// For table T, list "A,B=1" and key Id of 7 the result is "insert into T (Id,A, B) values
// (7,:1,1)".
QString TSQLWgBazy::InsertInto(const QString& tabela, const QString& pola, int wartoscPK, const QString& polePK) const {
    QString klucz;
    // A key value of 0 counts as not given and GenId is asked instead. If that is empty too, the
    // key column is left out altogether. Without polePK the value is ignored.
    if (!polePK.isEmpty()) klucz = wartoscPK != 0 ? QString::number(wartoscPK) : GenId(tabela);

    const std::vector<TWpisListy> wpisy = PodzielListePol(pola);
    const bool zWartosciami =
        std::ranges::any_of(wpisy, [](const TWpisListy& wpis) { return wpis.Wartosc.has_value(); });
    QStringList nazwy, wartosci;
    if (!klucz.isEmpty()) wartosci.append(klucz);
    // In a list with values only a marker that opens the values is :0. Markers are bound in their order.
    int znacznik = zWartosciami && (!klucz.isEmpty() || wpisy.front().Wartosc) ? 1 : 0;
    // Names and values are appended in step, so both lists keep the same order. The marker number
    // advances only for entries without a value.
    for (const auto& [nazwa, wartosc] : wpisy) {
        nazwy.append(nazwa);
        wartosci.append(wartosc ? *wartosc : u':' + QString::number(znacznik++));
    }
    // A list without values is passed on exactly as written; otherwise it is rebuilt from the
    // names, because the values have to be taken out.
    return u"insert into %1 (%2%3) values (%4)"_s.arg(tabela, klucz.isEmpty() ? QString() : polePK + u',',
        zWartosciami ? nazwy.join(u", ") : pola, wartosci.join(u','));
}

QString TSQLWgBazy::DefFrom() const { return {}; }

QString TSQLWgBazy::PustePoleTekstowe(const QString& pole) const { return u"(%1 is null or %1='')"_s.arg(pole); }

QString TSQLWgBazy::NiepustePoleTekstowe(const QString& pole) const {
    return u"(%1 is not null and %1<>'')"_s.arg(pole);
}

// The query returns one row when the table has any rows, and none when it is empty.
QString TSQLWgBazy::TabelaJestPusta(const QString& tabela) const { return First(u"select 1 from "_s + tabela, 1); }

// Doubles apostrophes so that the text fits in a quoted literal. The wildcards % and _ keep their
// meaning.
QString TSQLWgBazy::NormalizujWartoscLike(const QString& wartosc) const { return PodwojApostrofy(wartosc); }

TQVDBType TSQLWgBazyMSSQL::DajTypBazy() const { return QVDBMSSQL; }

// A query that opens with a common table expression takes Top in its main select; others take it
// at the front or after distinct. Anything else is treated as a column list and gets a select of
// its own.
QString TSQLWgBazyMSSQL::First(const QString& zapytanie, int ile) const {
    const std::vector<TLeksem> leksemy = PodzielSQL(zapytanie);
    const QString top = u"Top %1 "_s.arg(ile);
    // The offset is a difference of pointers, valid because the tokens are views of zapytanie
    // itself.
    const auto koniec = [&](const TLeksem& leksem) { return leksem.Zapis.cend() - zapytanie.cbegin(); };

    if (!leksemy.empty() && leksemy[0].Jest(u"with")) {
        const TLeksem* slowo = SlowoPrzedKolumnami(leksemy);
        if (!slowo) return top + zapytanie;
        const qsizetype miejsce = koniec(*slowo);
        // Existing white space stays before Top, even a line break. Without any, a space is added,
        // so "select* from x" becomes "select Top 5 * from x".
        const bool odstep = miejsce < zapytanie.size() && zapytanie[miejsce].isSpace();
        return odstep ? QString(zapytanie).insert(miejsce + 1, top) : QString(zapytanie).insert(miejsce, u' ' + top);
    }
    if (leksemy.empty() || !leksemy[0].Jest(u"select")) return u"select "_s + top + zapytanie;
    if (leksemy.size() > 1 && leksemy[1].Jest(u"distinct"))
        return QString(zapytanie).insert(koniec(leksemy[1]), top.toUpper().prepend(u' '));
    // The first word is written anew, so white space before it disappears and SELECT becomes
    // select. The space that followed it remains after Top's own.
    return u"select "_s + top + zapytanie.sliced(koniec(leksemy[0]));
}

QString TSQLWgBazyMSSQL::SubString(const QString& tekst, int poczatek, int koniec) const {
    return SubStringOdDo(tekst, QString::number(poczatek), koniec > 0 ? QString::number(koniec) : QString());
}

// The server reads the third argument as a length, not an end position: 2 and 2 on żółw give ół. A
// blank one becomes the length of the whole text, which reaches the end from any start.
QString TSQLWgBazyMSSQL::SubStringOdDo(const QString& tekst, const QString& poczatek, const QString& koniec) const {
    return u"SubString (%1,%2,%3)"_s.arg(tekst, poczatek, JestPusty(koniec) ? u"Len (%1)"_s.arg(tekst) : koniec);
}

QString TSQLWgBazyMSSQL::SubStringPos(const QString& szukany, const QString& tekst, const QString& poczatek) const {
    return u"CHARINDEX (%1,%2%3)"_s.arg(szukany, tekst, JestPusty(poczatek) ? QString() : u',' + poczatek);
}

// A mask for FormatDateTime, where double quotes enclose literal text. The result is an ODBC date
// literal such as {d '2024-01-02'}.
QString TSQLWgBazyMSSQL::MaskaDaty() const { return u"\"{d '\"YYYY-MM-DD\"'}"_s; }

QString TSQLWgBazyMSSQL::MaskaDatyGodz() const { return u"\"{ts '\"YYYY-MM-DD hh:mm:ss\"'}"_s; }

QString TSQLWgBazyMSSQL::MaskaCzasu() const { return u"\"{t '\"hh:mm:ss\"'}"_s; }

QString TSQLWgBazyMSSQL::ZlaczTekst() const { return u"+"_s; }

QString TSQLWgBazyMSSQL::RokZDaty(const QString& pole) const { return u"Year(%1)"_s.arg(pole); }

QString TSQLWgBazyMSSQL::MiesiacZDaty(const QString& pole) const { return u"Month(%1)"_s.arg(pole); }

QString TSQLWgBazyMSSQL::AktData() const { return u"CAST (getdate() AS DATE)"_s; }

// Yields the date together with the time, not the time alone.
QString TSQLWgBazyMSSQL::AktCzas() const { return u"getdate()"_s; }

QString TSQLWgBazyMSSQL::AktDataCzas() const { return u"CURRENT_TIMESTAMP"_s; }

// Lets a query read rows that other transactions have not committed yet.
QString TSQLWgBazyMSSQL::NoLock() const { return u"with (NOLOCK)"_s; }

QString TSQLWgBazyMSSQL::UpdateAlias(const QString& tabela, const QString& alias, const QString& przypisania) const {
    return u"Update %1 set %2 from %3 %1"_s.arg(alias, przypisania, tabela);
}

QString TSQLWgBazyMSSQL::DeleteAlias(const QString& tabela, const QString& alias) const {
    return u"Delete %1 from %2 %1"_s.arg(alias, tabela);
}

QString TSQLWgBazyMSSQL::PodmienZnakiSpecWar(const QString& parametr, const QString&) const { return parametr; }

QString TSQLWgBazyMSSQL::PodmienZnakiSpecPar(const QString& wartosc) const {
    // The bracket must come first: done second, it would also escape the brackets just put around
    // _. So a_[b becomes a[_][[]b. Here % stays a wildcard and apostrophes are not doubled.
    return QString(wartosc).replace(u'[', u"[[]"_s).replace(u'_', u"[_]"_s);
}

QString TSQLWgBazyMSSQL::DajAktId(const QString& tabela) const {
    // IDENT_CURRENT covers all sessions, so after an insert it may already show the key of
    // somebody else's row.
    return u"SELECT IDENT_CURRENT (%1)"_s.arg(LiteralSQL(tabela));
}

QString TSQLWgBazyMSSQL::TabelaIstnieje(const QString& tabela) const {
    return u"select 1 from information_schema.tables where table_schema=schema_name() and table_type='BASE TABLE' "
           u"and Upper(table_name)="_s
        + LiteralDuzymi(tabela);
}

QString TSQLWgBazyMSSQL::WidokIstnieje(const QString& widok) const {
    return u"select 1 from information_schema.views where table_schema=schema_name() and Upper(table_name)="_s
        + LiteralDuzymi(widok);
}

QString TSQLWgBazyMSSQL::ProceduraIstnieje(const QString& procedura) const {
    return PodprogramIstnieje(u"PROCEDURE", procedura);
}

QString TSQLWgBazyMSSQL::FunkcjaIstnieje(const QString& funkcja) const {
    return PodprogramIstnieje(u"FUNCTION", funkcja);
}

QString TSQLWgBazyMSSQL::WyzwalaczIstnieje(const QString& wyzwalacz) const {
    // The schema is found through the table that owns the trigger.
    return u"select 1 from sysobjects tg INNER JOIN sys.tables t ON tg.parent_obj = t.object_id "
           u"INNER JOIN sys.schemas s ON t.schema_id = s.schema_id "
           u"WHERE tg.xtype = 'TR' and s.name = schema_name() and Upper(tg.name)="_s
        + LiteralDuzymi(wyzwalacz);
}

QString TSQLWgBazyMSSQL::TworzSekwencje(const QString& sekwencja) const {
    // Starting at 0 makes 0 the first number drawn.
    return u"CREATE SEQUENCE %1 START WITH 0 INCREMENT BY 1"_s.arg(sekwencja);
}

QString TSQLWgBazyMSSQL::SekwencjaIstnieje(const QString& sekwencja) const {
    // Unlike the checks above, this one neither changes the case of the name nor limits the
    // schema.
    return u"SELECT 1 FROM SYS.SEQUENCES WHERE NAME="_s + LiteralSQL(sekwencja);
}

QString TSQLWgBazyMSSQL::DajNastepnaWartoscSekwencji(const QString& sekwencja) const {
    return u"SELECT NEXT VALUE FOR "_s + sekwencja;
}

QString TSQLWgBazyMSSQL::LPad(const QString& pole, int szerokosc, QChar znak) const {
    // Replicate gives null for a negative count; isnull turns that into an empty text, so a value
    // longer than the width stays whole. The alias at the end restricts the piece to a column
    // list.
    return u"isnull(replicate(%1, %2 - len(%3)), '') + cast (%3 as varchar) as %3"_s.arg(
        znak, QString::number(szerokosc), pole);
}

QString TSQLWgBazyMSSQL::DlugoscTekstu() const { return u"Len"_s; }

QString TSQLWgBazyMSSQL::NormalizujWartoscLike(const QString& wartosc) const {
    return TSQLWgBazy::NormalizujWartoscLike(wartosc).replace(u'[', u"[[]"_s);
}
