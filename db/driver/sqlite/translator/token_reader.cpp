/*
 * Moves a single position over the tokens of a statement and either takes what the parser asks for
 * or throws. Dopasuj compares without moving; Przyjmij steps over a match, Oczekuj turns a miss
 * into an error, and the readers of names, numbers and types build on them. The position is all
 * that changes, so a parser can save it, read ahead and come back. The quoting functions at the
 * end write names and texts for SQLite.
 */
#include "db/driver/sqlite/translator/token_reader.h"
#include "base/text/text_changes.h"
#include "db/driver/provider.h"
#include <QStringTokenizer>

namespace {

// Those of the server's reserved words that could otherwise pass for a name or an alias.
bool JestZastrzezone(const TLeksem& slowo) {
    // Without "left" in this list, the source parser would read "from a left join b" as table a
    // with the alias left. A keyword that may follow a name or an alias has to stand here.
    static constexpr QStringView slowa[] = {u"all", u"alter", u"and", u"any", u"as", u"asc", u"begin", u"between",
        u"break", u"by", u"case", u"check", u"checkpoint", u"collate", u"column", u"commit", u"compute", u"constraint",
        u"continue", u"create", u"cross", u"current_timestamp", u"current_user", u"declare", u"default", u"delete",
        u"desc", u"distinct", u"drop", u"else", u"end", u"escape", u"except", u"exec", u"execute", u"exists", u"fetch",
        u"for", u"foreign", u"from", u"full", u"grant", u"group", u"having", u"holdlock", u"if", u"in", u"inner",
        u"insert", u"intersect", u"into", u"is", u"join", u"left", u"like", u"merge", u"not", u"null", u"on", u"option",
        u"or", u"order", u"outer", u"over", u"percent", u"pivot", u"primary", u"print", u"reconfigure", u"return",
        u"right", u"rollback", u"save", u"select", u"set", u"shutdown", u"some", u"table", u"tablesample", u"then",
        u"top", u"truncate", u"union", u"unique", u"unpivot", u"update", u"use", u"values", u"when", u"where", u"while",
        u"with"};
    return std::ranges::any_of(
        slowa, [&](QStringView inne) { return inne.size() == slowo.Zapis.size() && slowo.Jest(inne); });
}

QString Cytuj(QStringView tekst, QChar cudzyslow) {
    // SQLite reads a doubled quote sign inside quotes as one. The outer signs are added last, so
    // that the doubling does not touch them.
    return cudzyslow + PodwojZnak(cudzyslow, tekst.toString()) + cudzyslow;
}

}  // namespace

const TLeksem& TCzytnikLeksemow::Biezacy(size_t dalej) const {
    // Static, because the caller gets a reference.
    static constexpr TLeksem zaKoncem{lkZnak, {}};
    return FPozycja + dalej < FLeksemy.size() ? FLeksemy[FPozycja + dalej] : zaKoncem;
}

const TLeksem& TCzytnikLeksemow::Wez() {
    if (Koniec()) Odmow();
    return FLeksemy[FPozycja++];
}

bool TCzytnikLeksemow::Przyjmij(QStringView wzorzec) {
    const size_t ile = Dopasuj(wzorzec);
    FPozycja += ile;
    return ile > 0;
}

void TCzytnikLeksemow::Oczekuj(QStringView wzorzec) {
    if (!Przyjmij(wzorzec)) Odmow();
}

void TCzytnikLeksemow::OczekujKonca() {
    while (Przyjmij(u";")) {
    }
    if (!Koniec()) Odmow();
}

bool TCzytnikLeksemow::JestNazwa() const {
    const TLeksem& leksem = Biezacy();
    if (leksem.Rodzaj != lkSlowo) return leksem.Rodzaj == lkNazwa;
    // The first character keeps out variables, which begin with @. Quoted names have returned
    // above, so a reserved word in quotes may still be a name.
    return (leksem.Zapis.front().isLetter() || leksem.Zapis.front() == u'_') && !JestZastrzezone(leksem);
}

QString TCzytnikLeksemow::Nazwa() {
    if (!JestNazwa()) Odmow();
    return Wez().Tresc();
}

QString TCzytnikLeksemow::NazwaObiektu() {
    QStringList czesci{Nazwa()};
    while (Przyjmij(u"."))
        czesci.append(Nazwa());
    // "dbo.Orders" becomes Orders, but a lone "dbo" stays, and so does the whole of "crm.Orders".
    if (czesci.size() > 1 && czesci.first().compare(u"dbo", Qt::CaseInsensitive) == 0) czesci.removeFirst();
    return czesci.join(u'.');
}

int TCzytnikLeksemow::Liczba() {
    bool calkowita = false;
    // Fails for "1.5" and for 3000000000, which does not fit an int. The position moves only after
    // the check, so the error names this very token.
    const int liczba = Biezacy().Zapis.toInt(&calkowita);
    if (Biezacy().Rodzaj != lkLiczba || !calkowita) Odmow();
    ++FPozycja;
    return liczba;
}

int TCzytnikLeksemow::LiczbaZeZnakiem() { return Przyjmij(u"-") ? -Liczba() : Liczba(); }

TTypSerwera TCzytnikLeksemow::Typ(int rozmiarDomyslny) {
    for (TTypSerwera typ : TypySerwera()) {
        if (!typ.Wbudowany || !Przyjmij(typ.Zapis)) continue;
        // A largest size of 0 means that the type takes none; a parenthesis behind it is left for
        // the caller.
        if (NajwiekszyRozmiar(typ.Typ) == 0) return typ;
        typ.Rozmiar = rozmiarDomyslny;
        if (!Przyjmij(u"(")) return typ;
        typ.Rozmiar = Liczba();
        if (typ.Rozmiar < 1 || typ.Rozmiar > NajwiekszyRozmiar(typ.Typ))
            Odmow(u"%1(%2)"_s.arg(typ.Zapis, QString::number(typ.Rozmiar)));
        Oczekuj(u")");
        return typ;
    }
    Odmow();
}

void TCzytnikLeksemow::Odmow() const {
    if (Koniec()) throw EBladSterownika(BladSkladni, u"niedokończona instrukcja SQL"_s);
    // A text may be a secret, and errors are logged.
    const QStringView slowo = Biezacy().Rodzaj == lkTekst ? u"'…'" : Biezacy().Zapis.left(60);
    throw EBladSterownika(
        BladSkladni, u"błąd składni albo konstrukcja SQL nieobsługiwana przez wbudowaną bazę danych: %1"_s.arg(slowo));
}

void TCzytnikLeksemow::Odmow(const QString& konstrukcja) {
    throw EBladSterownika(BladSkladni, u"wbudowana baza danych nie obsługuje konstrukcji SQL: "_s + konstrukcja);
}

size_t TCzytnikLeksemow::Dopasuj(QStringView wzorzec) const {
    size_t ile = 0;
    // One mismatch gives 0 and not the count so far, so Przyjmij never moves by half a pattern.
    // Blanks must be single: the tokenizer keeps empty pieces, and they would count as words.
    for (const QStringView slowo : QStringTokenizer(wzorzec, u' '))
        if (!Biezacy(ile++).Jest(slowo)) return 0;
    return ile;
}

QString CytujNazwe(QStringView nazwa) { return Cytuj(nazwa, u'`'); }

// SQLite's text ends at a zero.
QString CytujTekst(QStringView tekst) {
    if (!tekst.contains(QChar(0))) return Cytuj(tekst, u'\'');
    // A text of a, zero, b becomes ('a'||char(0)||'b'). The quotes put in here come after the
    // doubling, and the parentheses keep the sum together as one operand.
    return u'(' + Cytuj(tekst, u'\'').replace(QChar(0), u"'||char(0)||'"_s) + u')';
}
