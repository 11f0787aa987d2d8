/*
 * Rewrites a select so that it can stand inside another one. The text is cut into lexemes, the
 * column list is split at its outer commas, and columns without a name or with a repeated one get
 * a new alias. The order is then expressed through the resulting names. The lexemes are views into
 * the text, so that text must outlive them. What is not a select with an outer "from" comes back
 * unchanged.
 */
#include "db/tables/derived_query.h"
#include "db/driver/sql_tokens.h"
#include <span>

namespace {

using TLeksemy = std::span<const TLeksem>;

// Takes the text from the start of the first lexeme to the end of the last, with the original
// spacing between. They must be neighbours in the same string.
QString Tekst(TLeksemy leksemy) {
    return leksemy.empty() ? QString()
                           : QStringView(leksemy.front().Zapis.begin(), leksemy.back().Zapis.end()).toString();
}

// Up to a word that stands outside of parentheses, or all.
size_t DlugoscDo(TLeksemy leksemy, QStringView slowo) {
    int glebokosc = 0;
    for (size_t nr = 0; nr < leksemy.size(); ++nr) {
        // Tested before the depth changes, so a search for ")" that starts just after an open
        // parenthesis finds its partner.
        if (glebokosc == 0 && leksemy[nr].Jest(slowo)) return nr;
        glebokosc += int(leksemy[nr].Jest(u"(")) - int(leksemy[nr].Jest(u")"));
    }
    return leksemy.size();
}

std::vector<TLeksemy> NaPrzecinkach(TLeksemy leksemy) {
    std::vector<TLeksemy> pozycje;
    while (!leksemy.empty()) {
        const size_t dlugosc = DlugoscDo(leksemy, u",");
        pozycje.push_back(leksemy.first(dlugosc));
        // The last item has no comma after it, and the limit keeps the step inside the span.
        leksemy = leksemy.subspan(std::min(dlugosc + 1, leksemy.size()));
    }
    return pozycje;
}

struct TKolumnaZapytania {
    TLeksemy Wyrazenie;
    QString Nazwa;  // empty: it has none
};

bool JestNazwa(const TLeksem& leksem) {
    // Without this exception the "end" of a "case" would pass for an alias.
    return leksem.Rodzaj == lkNazwa || (leksem.Rodzaj == lkSlowo && !leksem.Jest(u"end"));
}

// "a.X as Y", "a.X Y", "a.X" or an expression.
TKolumnaZapytania Rozloz(TLeksemy pozycja) {
    if (pozycja.empty() || !JestNazwa(pozycja.back())) return {pozycja, {}};
    const QString nazwa = pozycja.back().Zapis.toString();
    // A plain column has names at even places and dots between: "a.X" is three lexemes with a dot
    // at 1. In "a.A+b.A" the plus at 3 breaks the pattern.
    bool samaKolumna = pozycja.size() % 2 == 1;
    for (size_t nr = 1; nr < pozycja.size(); nr += 2)
        samaKolumna &= pozycja[nr].Jest(u".");
    if (samaKolumna) return {pozycja, nazwa};
    // A single name was returned above as a plain column, so there are at least two lexemes here.
    const TLeksem& przedNazwa = pozycja[pozycja.size() - 2];
    if (przedNazwa.Jest(u"as")) return {pozycja.first(pozycja.size() - 2), nazwa};
    // A name right after another word, a literal or ")" is an alias, as in "p.Id X". After any
    // other sign it belongs to the expression.
    const bool alias = przedNazwa.Rodzaj != lkZnak || przedNazwa.Jest(u")");
    return alias ? TKolumnaZapytania{pozycja.first(pozycja.size() - 1), nazwa} : TKolumnaZapytania{pozycja, {}};
}

bool ToSamo(TLeksemy a, TLeksemy b) {
    return std::ranges::equal(a, b, [](const TLeksem& x, const TLeksem& y) {
        // Quoted text differs by case, names and keywords do not. Comparing lexemes also makes
        // spacing irrelevant.
        return x.Zapis.compare(y.Zapis, x.Rodzaj == lkTekst ? Qt::CaseSensitive : Qt::CaseInsensitive) == 0;
    });
}

// Only names of earlier columns are taken into account. A later column that already bears the new
// name is renamed in its turn.
QString NowaNazwa(const QString& poprzednia, const QStringList& zajete) {
    for (int nr = 1;; ++nr) {
        QString nowa = (poprzednia.isEmpty() ? u"Kolumna"_s : poprzednia) + u'_' + QString::number(nr);
        if (!zajete.contains(nowa, Qt::CaseInsensitive)) return nowa;
    }
}

QString PorzadekWgNazw(const QString& porzadek, std::span<const TKolumnaZapytania> kolumny) {
    const std::vector<TLeksem> leksemy = PodzielSQL(porzadek);
    QStringList pozycje;
    for (const TLeksemy pozycja : NaPrzecinkach(leksemy)) {
        const bool zKierunkiem = !pozycja.empty() && (pozycja.back().Jest(u"asc") || pozycja.back().Jest(u"desc"));
        const TLeksemy wyrazenie = pozycja.first(pozycja.size() - zKierunkiem);
        const auto wybrana = std::ranges::find_if(
            kolumny, [&](const TKolumnaZapytania& kolumna) { return ToSamo(kolumna.Wyrazenie, wyrazenie); });
        // A selected expression is ordered by its final name: "P.IdPoz desc" becomes "[Id_1]
        // desc". One not selected falls back to its own last name, "p.Lp" to "Lp", and an
        // expression without a name stays as written.
        const QString nazwa = wybrana != kolumny.end() ? wybrana->Nazwa : Rozloz(wyrazenie).Nazwa;
        pozycje +=
            (nazwa.isEmpty() ? Tekst(wyrazenie) : nazwa) + (zKierunkiem ? u' ' + Tekst(pozycja.last(1)) : QString());
    }
    return pozycje.join(u", ");
}

}  // namespace

TZapytanieWewnetrzne JakoWewnetrzne(const QString& sql, const QString& porzadek) {
    const std::vector<TLeksem> leksemy = PodzielSQL(sql);
    const size_t from = DlugoscDo(leksemy, u"from");
    if (leksemy.empty() || !leksemy[0].Jest(u"select") || from == leksemy.size()) return {sql, porzadek};
    size_t pierwsza = 1;
    // Cannot run past the end, because a "from" is known to follow.
    while (leksemy[pierwsza].Jest(u"distinct") || leksemy[pierwsza].Jest(u"all"))
        ++pierwsza;
    const bool top = leksemy[pierwsza].Jest(u"top");
    // "top 5" takes two lexemes. In "top (5)" the search starts after the parenthesis and finds
    // ")" at 1, and 1 + 3 skips all four.
    if (top)
        pierwsza += leksemy[pierwsza + 1].Jest(u"(") ? DlugoscDo(TLeksemy(leksemy).subspan(pierwsza + 2), u")") + 3 : 2;

    std::vector<TKolumnaZapytania> kolumny;
    QStringList nazwy, pozycje;
    for (const TLeksemy pozycja : NaPrzecinkach(TLeksemy(leksemy).subspan(pierwsza, from - pierwsza))) {
        pozycje += Tekst(pozycja);
        if (pozycja.empty() || pozycja.back().Jest(u"*")) continue;
        TKolumnaZapytania& kolumna = kolumny.emplace_back(Rozloz(pozycja));
        // Compared by content, so that "[Id]" and "Id" count as the same name.
        QString nazwa = kolumna.Nazwa.isEmpty() ? QString() : pozycja.back().Tresc();
        if (nazwa.isEmpty() || nazwy.contains(nazwa, Qt::CaseInsensitive)) {
            nazwa = NowaNazwa(nazwa, nazwy);
            kolumna.Nazwa = u'[' + nazwa + u']';
            // Built from the bare expression, which drops the former alias: "p.IdPoz as Id" turns
            // into "p.IdPoz as [Id_1]".
            pozycje.back() = Tekst(kolumna.Wyrazenie) + u" as "_s + kolumna.Nazwa;
        }
        nazwy += nazwa;
    }
    QString wewnetrzne = Tekst(TLeksemy(leksemy).first(pierwsza)) + u' ' + pozycje.join(u", ") + u' '
        + Tekst(TLeksemy(leksemy).subspan(from));
    // The original order is used here, since the tables' own names are still visible inside. SQL
    // Server takes an order in an inner query only together with a limit such as top.
    if (top && !porzadek.isEmpty()) wewnetrzne += u" order by "_s + porzadek;  // it decides which rows are the first
    return {wewnetrzne, PorzadekWgNazw(porzadek, kolumny)};
}
