// Reads the text of an object query into its filter, through the same operations as the chain of calls.
#include "base/core/value_texts.h"
#include "base/model/class_kernel.h"
#include "base/text/numbers.h"
#include "persistence/queries/object_filter.h"
#include "persistence/queries/query_tokens.h"

namespace {

constexpr QStringView BladGwiazdki = u"\"*\" character is not allowed along with field names in the SELECT section";
constexpr QStringView BladPrzecinka = u"unexpected comma character in the object query string";
constexpr QStringView BladDwochPrzecinkow = u"double comma character is not allowed in the object query string";
constexpr QStringView BladBrakuPrzecinka = u"no comma delimiter between field names";
// The %s in this text and the two below is replaced by the name of the function being read when
// the error is raised.
constexpr QStringView BladOtwarcia = u"no opening bracket after \"%s\" function";
constexpr QStringView BladZamkniecia = u"no closing bracket after \"%s\" function";
constexpr QStringView BladBrakuWartosci = u"no value after \"%s\" function";

// The whole token is compared, so the order of the entries does not matter: `>` cannot hide `>=`.
// `is` gives the same operator as `=`, so `kod is null` and `kod = null` build the same condition.
constexpr std::pair<QStringView, TQVOperatorType> OperatoryZArgumentem[] = {{u"=", qopEqual}, {u"is", qopEqual},
    {u"<>", qopNotEqual}, {u">", qopGreater}, {u">=", qopGreaterOrEqual}, {u"<", qopLess}, {u"<=", qopLessOrEqual},
    {u"+", qopAdd}, {u"-", qopSubtract}, {u"*", qopMultiply}, {u"/", qopDivide}, {u"&", qopBitAnd}, {u"|", qopBitOr},
    {u"~", qopBitNot}};

[[noreturn]] void Blad(QStringView tekst) { ZglosBlad(tekst.toString()); }
bool Jest(QStringView token, QStringView slowo) { return token.compare(slowo, Qt::CaseInsensitive) == 0; }

// Reads from left to right and turns each part at once into a call on the filter, with at most one
// token put back. It holds only references, so the filter, the tokens and the parameter binding
// must outlive it. One instance serves one text, because the bracket count is not reset.
class TParserZapytania {
public:
    TParserZapytania(TQVObjectFilter& filtr, TQVQueryTokens& tokeny, TQVParamBinding& parametry)
        : FFiltr(filtr), FTokeny(tokeny), FParametry(parametry) {}

    void Czytaj() {
        if (!FTokeny.More()) Blad(u"the object query string is empty or invalid");
        // Looks at the unread text before a token is taken, because a field may itself be called
        // `order`: `order = 1` fails this test and reaches CzytajWhere as a field. `order byx`
        // passes it, which is why the second token is checked again below.
        const bool samoSortowanie = FTokeny.Rest().startsWith(u"order by", Qt::CaseInsensitive);
        const QString pierwszy = FTokeny.Next();
        if (samoSortowanie) {
            if (!Jest(FTokeny.Next(), u"by")) Blad(u"invalid ORDER BY section");
            CzytajOrderBy();
        } else if (Jest(pierwszy, u"select")) {
            CzytajSelect();
        } else {
            // The first token has been taken already, so it is handed over unless it was `where`;
            // an empty string then says that there is none.
            CzytajWhere(Jest(pierwszy, u"where") ? QString() : pierwszy);
        }
    }

private:
    TQVWhereConditions& Warunki() { return FFiltr.QVObjectQuery().ConditionsSet(); }
    // Loops that may have put a token back must ask this and not FTokeny.More(), which is already
    // false when that token was the last one.
    bool JestDalej() const { return !FOdlozony.isEmpty() || FTokeny.More(); }
    // Emptying the slot makes sure that a token put back is given out once. An empty string means
    // that nothing was put back.
    QString Dalej() { return FOdlozony.isEmpty() ? FTokeny.Next() : std::exchange(FOdlozony, {}); }

    // The token is taken even when it does not match. `funkcja` fills the %s of the message; for
    // the comma of EXISTS it is the field name.
    void Oczekuj(QStringView znak, QStringView blad, QStringView funkcja) {
        if (!FTokeny.More() || FTokeny.Next() != znak) ZglosBladFmt(blad, {funkcja});
    }

    void UstawKlase() {
        // The FROM clause has to go before the fields are read: the loop of CzytajSelect has no
        // branch for `from` and would take the word for a field.
        if (const std::optional<QString> nazwa = FTokeny.CutFromClause()) {
            const TKlasa* klasa = JadroKlas().JestKlasaONazwie(*nazwa);
            if (!klasa) ZglosBladFmt(u"class \"%s\" is not registered in the QVObjectKernel", {*nazwa});
            FFiltr.SetClassFromQuery(*klasa);
        } else {
            FFiltr.Select({});
        }
    }

    void CzytajSelect() {
        UstawKlase();
        // TOP and DISTINCT leave the state at Poczatek, so they may follow each other in either
        // order but may not follow a field: in `select nr, top 1` the state is Przecinek and TOP
        // is refused.
        enum { Poczatek, Gwiazdka, Przecinek, Pole } poprzedni = Poczatek;
        while (FTokeny.More()) {
            const QString token = FTokeny.Next();
            if (token == u"*") {
                if (poprzedni != Poczatek) Blad(BladGwiazdki);
                FFiltr.QVObjectQuery().SelectFields().SetSelectAll(true);
                poprzedni = Gwiazdka;
            } else if (token == u",") {
                // Tested before the comma rules, so that `select *, nr` is reported as a star
                // mixed with fields and not as a stray comma.
                if (poprzedni == Gwiazdka) Blad(BladGwiazdki);
                if (poprzedni != Pole) Blad(poprzedni == Przecinek ? BladDwochPrzecinkow : BladPrzecinka);
                poprzedni = Przecinek;
            } else if (Jest(token, u"top")) {
                if (poprzedni != Poczatek) Blad(u"TOP is allowed only after SELECT or DISTINCT");
                FFiltr.SetTopCount(StrToInt(FTokeny.Next()));
            } else if (Jest(token, u"distinct")) {
                if (poprzedni != Poczatek) Blad(u"DISTINCT is allowed only after SELECT or TOP");
                FFiltr.QVObjectQuery().SelectFields().SetDistinct(true);
            } else if (Jest(token, u"where")) {
                // Without this test `select nr, where nr = 1` would pass although no field follows
                // the comma.
                if (poprzedni == Przecinek) Blad(BladPrzecinka);
                return CzytajWhere({});
            } else if (Jest(token, u"order")) {
                const QString nastepny = FTokeny.Next();
                if (Jest(nastepny, u"by")) return CzytajOrderBy();
                if (poprzedni == Gwiazdka) Blad(BladGwiazdki);
                if (nastepny != u",") Blad(BladBrakuPrzecinka);
                poprzedni = Przecinek;
            } else {
                if (poprzedni == Gwiazdka) Blad(BladGwiazdki);
                if (poprzedni == Pole) Blad(BladBrakuPrzecinka);
                FFiltr.SelectField(FTokeny.Extended(token));
                poprzedni = Pole;
            }
        }
    }

    // `pierwszy` is the first token of a text without "where".
    void CzytajWhere(const QString& pierwszy) {
        FFiltr.Where();
        // Words that can open a condition without being a field. They are put back so that
        // CzytajWarunek handles them as it does further on in the text; any other first token is
        // added as a field at once.
        constexpr QStringView Poczatkowe[] = {u"not", u"~", u"upper", u"exists", u"("};
        if (std::ranges::any_of(Poczatkowe, [&](QStringView slowo) { return Jest(pierwszy, slowo); })) {
            FOdlozony = pierwszy;
        } else if (!pierwszy.isEmpty()) {
            FFiltr.AddField(FTokeny.Extended(pierwszy));
        }
        bool sortowanie = false;
        while (!sortowanie && JestDalej()) {
            const QString token = Dalej();
            // Only the token after `order` tells whether it starts the sorting or is a field. In
            // `nr = 1 and order = 2` the second token is `=`, so `order` is added as a field and
            // `=` is put back. Dalej has emptied the slot by then, so reading from FTokeny
            // directly skips nothing.
            if (Jest(token, u"order")) {
                const QString nastepny = FTokeny.Next();
                if (nastepny == u",") Blad(BladPrzecinka);
                sortowanie = Jest(nastepny, u"by");
                if (sortowanie) break;
                FFiltr.AddField(token);
                FOdlozony = nastepny;
            } else {
                CzytajWarunek(token);
            }
        }
        // Only brackets that group conditions are counted here, since IN, UPPER and EXISTS take
        // their own. The test comes before the sorting is read, so an unclosed bracket is reported
        // ahead of an error in ORDER BY.
        if (FNawiasy != 0) Blad(u"odd number of brackets in the object query");
        if (sortowanie) CzytajOrderBy();
    }

    void CzytajWarunek(const QString& token) {
        // Keywords are tried before fields, so a name spelled like one of them is not read as a
        // field here. An operator from the table also consumes the token after it, while AND, OR,
        // NOT and the brackets only add themselves.
        for (const auto& [znak, op] : OperatoryZArgumentem)
            if (Jest(token, znak)) return CzytajOperator(op);
        if (Jest(token, u"and")) return Warunki().AddOperator(qopAnd);
        if (Jest(token, u"or")) return Warunki().AddOperator(qopOr);
        if (Jest(token, u"not")) return Warunki().AddOperator(qopNot);
        if (token == u"(" || token == u")") {
            FNawiasy += token == u"(" ? 1 : -1;
            return Warunki().AddOperator(token == u"(" ? qopOpeningBracket : qopClosingBracket);
        }
        if (token == u",") Blad(BladPrzecinka);
        if (Jest(token, u"in")) return CzytajIn();
        if (Jest(token, u"like")) return CzytajLike();
        if (Jest(token, u"upper")) return CzytajUpper();
        if (Jest(token, u"exists")) return CzytajExists();
        FFiltr.AddField(FTokeny.Extended(token));
    }

    // Null or a text; nothing for a token that is no literal.
    std::optional<TVariant> Literal(const QString& token) const {
        // Quoted text is settled first, so 'null', '12' and 'kod' stay texts whatever they would
        // mean without quotes. The token must not be empty, because its first character is read
        // next.
        if (token.startsWith(u'\'')) return token.sliced(1).chopped(1);
        if (QStringView(u"(),<=>\"").contains(token[0])) return std::nullopt;
        if (Jest(token, u"null")) return TVariant::Null();
        if (Jest(token, u"true") || Jest(token, u"false")) return token;
        const QStringView cyfry = QStringView(token).sliced(1);
        const auto szesnastkowa = [](QChar znak) { return QStringView(u"0123456789abcdef").contains(znak.toLower()); };
        // A hexadecimal number becomes decimal text: $1A gives 26. The check for digits is needed
        // because all_of holds for an empty range, so a lone $ would otherwise count as a number.
        if (token[0] == u'$' && !cyfry.isEmpty() && std::ranges::all_of(cyfry, szesnastkowa))
            return QString::number(HexNaLiczbe(cyfry));
        if (ProbujTekstNaDouble(token)) return token;
        // Such an ending can belong to an alias or to list indexes, so only the part before the
        // first space and the first `[` is looked up: `towary[0..max]` is tested as `towary`. A
        // word that is neither a number nor a path counts as text without quotes.
        const bool zDodatkiem = token.endsWith(u'"') || token.endsWith(u']');
        if (FFiltr.IsPath(zDodatkiem ? token.section(u' ', 0, 0).section(u'[', 0, 0) : token)) return std::nullopt;
        return token;
    }

    void DopiszWartoscParametru(const QString& nazwa, const TVariant& wartosc) {
        // The node has to be among the conditions first, because Register is given the node
        // itself. The node then gets the address of what Register returns, so the link is made on
        // both sides.
        TQVValue& wezel = Warunki().AddValue(wartosc);
        wezel.SetQVParamRef(&FParametry.Register(nazwa, wezel));
    }

    void CzytajOperator(TQVOperatorType op) {
        const QString token = FTokeny.Next();
        if (token.startsWith(u':')) {
            // A parameter without a value starts as null here, as an empty list in IN and as an
            // empty text in LIKE; the value can be set later.
            const TVariant wartosc = FParametry.Take(token.sliced(1)).value_or(TVariant::Null());
            Warunki().AddOperator(op);
            return DopiszWartoscParametru(token.sliced(1), wartosc);
        }
        // `upper` is a function only when a bracket follows, with or without blanks between;
        // otherwise the word is judged by Literal like other tokens.
        const bool funkcja = Jest(token, u"upper") && FTokeny.Rest().trimmed().startsWith(u'(');
        const std::optional<TVariant> wartosc = funkcja ? std::nullopt : Literal(token);
        Warunki().AddOperator(op);
        if (wartosc) {
            Warunki().AddValue(*wartosc);
        } else if (!FTokeny.More() && FFiltr.IsPath(token)) {
            // A path that ends the text is added at once. If it were put back it would go through
            // the keyword tests, and a field called `order` would then ask for one more token when
            // there is none.
            FFiltr.AddField(token);
        } else {
            // Left to the loop of CzytajWhere: in `nr < masa and kod = 'a'` the operator is added
            // now and `masa` is read as a field in the next round.
            FOdlozony = token;
        }
    }

    void CzytajIn() {
        Oczekuj(u"(", BladOtwarcia, u"in");
        QString token = FTokeny.Next();
        if (token.startsWith(u':')) {
            const QString nazwa = token.sliced(1);
            const TVariant wartosci = FParametry.Take(nazwa).value_or(TVariant(TArrayOfVariant()));
            // One parameter stands for the whole list, so the closing bracket must come directly
            // after it.
            TQVValueList& argumenty = Warunki().AddFunctionIn(wartosci.JakoTablica());
            argumenty.SetQVParamRef(&FParametry.Register(nazwa, argumenty));
            return Oczekuj(u")", BladZamkniecia, u"in");
        }
        TArrayOfVariant wartosci;
        for (bool poWartosci = false;; token = FTokeny.Next()) {
            // In `(1, 2,)` the flag is set by 1, cleared by the comma, set by 2 and cleared again,
            // so the bracket finds it cleared and the comma is reported. A bracket or comma before
            // the first value does not enter this branch; Literal returns nothing for it, and `in
            // ()` ends with the missing value error.
            if (!wartosci.empty() && (token == u")" || token == u",")) {
                if (!poWartosci) Blad(token == u")" ? BladPrzecinka : BladDwochPrzecinkow);
                if (token == u")") break;
                poWartosci = false;
                continue;
            }
            const std::optional<TVariant> wartosc = Literal(token);
            if (!wartosc) ZglosBladFmt(BladBrakuWartosci, {u"in"});
            if (poWartosci) Blad(u"no comma delimiter between IN function arguments");
            // IN does not accept null as an argument, so the unquoted word is stored as the text
            // that was written.
            wartosci.push_back(wartosc->Pusty() ? TVariant(token) : *wartosc);
            poWartosci = true;
        }
        Warunki().AddFunctionIn(wartosci);
    }

    void CzytajLike() {
        const QString token = FTokeny.Next();
        if (token.startsWith(u':')) {
            const TVariant wzorzec = FParametry.Take(token.sliced(1)).value_or(TVariant(QString()));
            Warunki().AddFunction(qfnLike);
            return DopiszWartoscParametru(token.sliced(1), wzorzec);
        }
        const std::optional<TVariant> wzorzec = Literal(token);
        // The pattern must be a literal or a parameter: `kod like kod` fails here because the
        // second word is a path.
        if (!wzorzec) ZglosBladFmt(BladBrakuWartosci, {u"like"});
        Warunki().AddFunction(qfnLike);
        Warunki().AddValue(wzorzec->JakoTekst());
    }

    void CzytajUpper() {
        Oczekuj(u"(", BladOtwarcia, u"upper");
        Warunki().AddFunction(qfnUpper);
        FFiltr.AddField(FTokeny.Extended(FTokeny.Next()));
        Oczekuj(u")", BladZamkniecia, u"upper");
    }

    void CzytajExists() {
        Oczekuj(u"(", BladOtwarcia, u"exists");
        const QString pole = FTokeny.Next();
        Oczekuj(u",", u"no comma after EXISTS (field \"%s\")", pole);
        // The sub-query is not read token by token here. Its text up to the closing bracket goes
        // to AddExists with the same parameter binding, so its parameters take their values in
        // turn, between those before and after the EXISTS.
        const qsizetype dlugosc = FTokeny.LengthToClosingBracket();
        if (dlugosc < 0) ZglosBladFmt(u"field \"%s\": %s", {pole, Format(BladZamkniecia, {u"EXISTS"})});
        try {
            FFiltr.AddExists(pole, FTokeny.Rest().first(dlugosc).toString(), FParametry);
        } catch (Exception& blad) {
            blad.Message = Format(u"EXISTS \"%s\":\r%s", {pole, blad.Message});
            throw;
        }
        // Done only after success, so that on an error the unread text still begins with the
        // sub-query. For `ilosc = 1) and nr = 2` the length is 9, and 10 characters are taken to
        // pass the bracket as well.
        FTokeny.Take(dlugosc + 1);
    }

    void CzytajOrderBy() {
        FFiltr.OrderBy({});
        enum { Poczatek, Przecinek, Pole } poprzedni = Poczatek;
        while (JestDalej()) {
            // Lower case applies to a quoted alias too: `order by "N"` looks for the alias `n`.
            const QString token = Dalej().toLower();
            if (token == u",") {
                if (poprzedni != Pole) Blad(poprzedni == Przecinek ? BladDwochPrzecinkow : BladPrzecinka);
                poprzedni = Przecinek;
                continue;
            }
            if (poprzedni == Pole) Blad(BladBrakuPrzecinka);
            poprzedni = Pole;
            TQVSorting& sortowanie = FFiltr.AddSorting(FTokeny.Extended(token));
            // Reads one token ahead to find `desc`, which belongs to the field just added and must
            // be cleared. Another token stays for the next round, where only a comma is accepted:
            // `order by nr asc` fails there.
            if (FTokeny.More()) FOdlozony = FTokeny.Next();
            if (Jest(FOdlozony, u"desc")) {
                sortowanie.SetDesc(true);
                FOdlozony.clear();
            }
        }
    }

    TQVObjectFilter& FFiltr;
    TQVQueryTokens& FTokeny;
    TQVParamBinding& FParametry;
    QString FOdlozony;  // read already, and to be taken as the next token
    int FNawiasy = 0;
};

}  // namespace

void TQVObjectFilter::ParseQVObjectQuery(const QString& zapytanie, TQVParamBinding& parametry) {
    // Declared outside the try block so that the handler can still ask how much of the text is
    // unread.
    TQVQueryTokens tokeny(zapytanie);
    try {
        TParserZapytania(*this, tokeny, parametry).Czytaj();
    } catch (Exception& blad) {
        // The message is extended in place and the same exception is thrown on, so its type is
        // kept. Steps already made on the filter are not undone here.
        blad.Message += u'\r' + Format(u"The object query string parser has stopped at:\r%s", {tokeny.Rest()});
        throw;
    }
}
