// The words of a text in the server's dialect of SQL, and the parameters among them.
#pragma once

#include "base/core/text.h"
#include <QStringList>
#include <vector>

enum TRodzajLeksemu : quint8 {
    lkSlowo,     // a keyword or a name: select, Zorvan, @cmd, @@rowcount
    lkNazwa,     // a name in brackets or double quotes
    lkLiczba,    // 12, 0.5, 1e-3, 0x1F
    lkTekst,     // 'it''s', N'żółw'
    lkParametr,  // :0, :parDataOd
    lkZnak,      // one character of any other kind, or one of <> <= >= != !< !> ::
};

struct TLeksem {
    TRodzajLeksemu Rodzaj = lkZnak;
    QStringView Zapis;  // as it stands: a part of the text that was split

    bool Jest(QStringView slowoLubZnak) const;  // in whatever letters; never a quoted name or a text
    QString Tresc() const;                      // without quotes, their doubling and the colon
};

// Blanks and comments are left out. EBladSterownika for a quote or a comment without its end.
std::vector<TLeksem> PodzielSQL(QStringView sql);

// Each name once, in whatever letters, in the order of first appearance: a name that comes again is the same parameter.
QStringList NazwyParametrow(QStringView sql);
int NrParametru(const QStringList& nazwy, const TLeksem& parametr);  // -1 when it is not among them
