/*
 * Splits the text of an object query from left to right with one string and a read position that
 * only moves forward. Next() skips blanks, chooses the kind of token by its first characters and
 * hands the length to Take(), which moves the position. The searches measure from the start of
 * Rest(), while CutFromClause() works on the whole text and takes a piece out behind the position.
 */
#include "persistence/queries/query_tokens.h"
#include "base/core/errors.h"

TQVQueryTokens::TQVQueryTokens(QStringView tekst) {
    while (tekst.startsWith(u' '))
        tekst = tekst.sliced(1);
    while (tekst.endsWith(u' '))
        tekst.chop(1);
    FTekst = tekst.toString();
}

QString TQVQueryTokens::Take(qsizetype ile) {
    FPozycja += ile;
    return FTekst.sliced(FPozycja - ile, ile);
}

static qsizetype ZaCudzyslowem(QStringView tekst, qsizetype otwierajacy) {
    const qsizetype zamykajacy = tekst.indexOf(u'"', otwierajacy + 1);
    if (zamykajacy < 0) ZglosBlad(u"no alias closing quotation mark"_s);
    return zamykajacy + 1;
}

// Takes the index just behind a word and gives the end of its alias clause, or the same index
// without one. With `KodCN as "Kod"` it goes from 5 to the opening mark at 9 and returns 14.
qsizetype TQVQueryTokens::ZaAliasem(qsizetype koniecPola) const {
    const QStringView reszta = Rest();
    if (!reszta.mid(koniecPola + 1).startsWith(u"as ", Qt::CaseInsensitive)) return koniecPola;
    qsizetype i = koniecPola + QStringView(u" as ").size();
    while (i < reszta.size() && reszta[i] == u' ')
        ++i;
    if (i == reszta.size() || reszta[i] != u'"') ZglosBlad(u"no alias opening quotation mark"_s);
    return ZaCudzyslowem(reszta, i);
}

// A doubled apostrophe stands for one and does not end the text. For 'a''b' the loop first gets
// koniec = 3, sees another apostrophe there and goes on to 6; the result is 'a'b'.
QString TQVQueryTokens::Literal() {
    const QStringView reszta = Rest();
    qsizetype koniec = 0;
    do {
        koniec = reszta.indexOf(u'\'', koniec + 1) + 1;
        if (koniec == 0) ZglosBlad(u"no value closing apostrophe has been found"_s);
    } while (reszta.sliced(koniec).startsWith(u'\''));
    return u'\'' + Take(koniec).sliced(1).chopped(1).replace(u"''"_s, u"'"_s) + u'\'';
}

QString TQVQueryTokens::Next() {
    while (Rest().startsWith(u' '))
        ++FPozycja;
    const QStringView reszta = Rest();
    if (reszta.isEmpty()) ZglosBlad(u"the end of the object query string is invalid"_s);
    if (reszta[0] == u'"') return Take(ZaCudzyslowem(reszta, 0));
    if (reszta[0] == u'\'') return Literal();
    if (reszta.startsWith(u"<=") || reszta.startsWith(u">=") || reszta.startsWith(u"<>")) return Take(2);
    const auto koniec = std::ranges::find_if(reszta, [](QChar znak) { return QStringView(u" (),<=>").contains(znak); });
    return Take(koniec == reszta.begin() ? 1 : ZaAliasem(koniec - reszta.begin()));
}

// The first place outside of quotes and of brackets opened behind `od` at which the text has `szukany`.
static qsizetype ZnajdzNaWierzchu(QStringView tekst, qsizetype od, QStringView szukany) {
    int nawiasy = 0;
    for (qsizetype i = od; i < tekst.size(); ++i) {
        const QChar znak = tekst[i];
        // Tested before the bracket is counted, so that a search for ")" finds the closing one at
        // depth 0.
        if (nawiasy == 0 && znak == szukany[0] && tekst.sliced(i).startsWith(szukany)) return i;
        if (znak == u'\'' || znak == u'"') {
            i = std::max(i, tekst.indexOf(znak, i + 1));  // a mark without a partner is a plain character
        } else {
            nawiasy += (znak == u'(') - (znak == u')');
        }
    }
    return -1;
}

qsizetype TQVQueryTokens::LengthToClosingBracket(qsizetype od) const { return ZnajdzNaWierzchu(Rest(), od, u")"); }

QString TQVQueryTokens::Extended(const QString& pole) {
    constexpr int NajkrotszaReszta = 3;
    const QStringView reszta = Rest();
    const int nawias = reszta.startsWith(u' ') ? 1 : 0;
    if (reszta.size() < NajkrotszaReszta || reszta[nawias] != u'(') return pole;
    const qsizetype koniec = LengthToClosingBracket(nawias + 1) + 1;
    // Without a closing bracket the search gives -1, koniec becomes 0 and the whole rest is taken.
    if (koniec == 0) return pole + Take(reszta.size());
    return pole + Take(reszta.sliced(koniec).startsWith(u' ') ? ZaAliasem(koniec) : koniec);
}

std::optional<QString> TQVQueryTokens::CutFromClause() {
    constexpr QStringView From = u" from ";
    const qsizetype poczatek = ZnajdzNaWierzchu(FTekst, FPozycja, From);
    if (poczatek < 0) return std::nullopt;
    QString nazwa = FTekst.sliced(poczatek + From.size()).section(u' ', 0, 0);
    // The blank behind the name stays as a separator: "a from B where c" becomes "a where c".
    // FPozycja remains valid, since the cut begins at or behind it.
    FTekst.remove(poczatek, From.size() + nazwa.size());
    return nazwa;
}
