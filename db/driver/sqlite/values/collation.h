// The server's order of Polish texts, and its patterns of LIKE.
#pragma once

#include <QString>
#include <optional>
#include <vector>

// Of texts in UTF-8: below 0, 0 or above 0. Trailing blanks never count, accents always.
// Signs go before digits and those before letters; ą is a letter of its own, á a kind of a; a goes before A.
// Hyphens and apostrophes decide only between texts that are otherwise equal.
// Indexes in files are sorted by it: a change here damages them.
int PorownajJakSerwer(QByteArrayView a, QByteArrayView b, bool rozrozniaWielkosc);

// % any text, _ any character, [a-cx] one of these, [^a-cx] none of them.
// As on the server, a damaged pattern is no error: it matches nothing.
class TWzorzecLike {
public:
    TWzorzecLike(QStringView wzorzec, std::optional<QChar> ucieczka, bool rozrozniaWielkosc);

    bool Pasuje(QStringView tekst, bool pomijaKoncoweSpacje) const;
    QString Poczatek() const;  // with which each matching text begins

private:
    enum TRodzaj : quint8 { Znak, DowolnyZnak, DowolnyTekst, Zbior, PozaZbiorem };
    struct TElement {
        TRodzaj Rodzaj;
        QChar Litera = {};
        QString Zakresy = {};  // pairs: from, to
    };

    static TElement CzytajZbior(QStringView wnetrze);
    bool PasujeZnak(const TElement& element, QChar znak) const;

    std::vector<TElement> FElementy;
    bool FRozrozniaWielkosc;
};
