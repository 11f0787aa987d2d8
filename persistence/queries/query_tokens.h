// Cuts the text of an object query into tokens. Only a blank separates: "a-5" is one word.
#pragma once

#include "base/core/text.h"

class TQVQueryTokens {
public:
    explicit TQVQueryTokens(QStringView tekst);  // without the blanks at its ends

    bool More() const { return FPozycja < FTekst.size(); }
    QStringView Rest() const { return QStringView(FTekst).sliced(FPozycja); }

    // A text keeps its apostrophes, a word takes its alias clause with it. An error at the end of the text.
    QString Next();

    // The field that was just read, with the brackets of a call and an alias behind them.
    QString Extended(const QString& pole);

    // How much of the rest stands before the ")" that closes an open bracket; -1 without one. Quoted texts do not
    // count.
    qsizetype LengthToClosingBracket(qsizetype od = 0) const;
    QString Take(qsizetype ile);

    // Removes " from Name" from the rest and gives the name. One in quotes or in brackets is not this query's.
    std::optional<QString> CutFromClause();

private:
    qsizetype ZaAliasem(qsizetype koniecPola) const;
    QString Literal();

    QString FTekst;
    qsizetype FPozycja = 0;
};
