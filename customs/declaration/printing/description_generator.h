// Lays a description out in a printed box whose lines hold given numbers of characters.
//
//     TGeneratorOpisu generator;
//     generator.DodajElement(dokument.KodDokum(), eoWyraz);
//     generator.DodajPoSpacji(dokument.UwagiDokum(), eoTekst);
//     if (!generator.RozmiescElementy({40, 60, 60}, -1, taNaOkretke, tresc)) ...  // it has to go to an attachment
#pragma once

#include "base/core/text.h"
#include "base/text/text_queries.h"
#include <vector>

class TStringList;

QString PrzytnijZPrawej(QString tekst);  // without the blanks and line ends at its end

// eoNieznany and eoElemTekstu are classified when they are added; eoTekst is split into elements.
enum TTypElemOpisu { eoNieznany, eoWyraz, eoEnter, eoLiczba, eoData, eoSpacja, eoElemTekstu, eoTekst };

// From the gentlest; each also does what those before it do.
enum TAlgorytmRozm {
    taZachowajUklad,
    taPominEntery,  // line ends count as blanks
    taPominSpacje,  // double blanks become single
    taTnijWyrazy,   // words may be cut at the end of a line
    taUsunSpacje,   // blanks beside punctuation are dropped
    taNaOkretke,    // numbers and dates may be cut too
};

class TGeneratorOpisu {
public:
    void Zerujdane() { FElementy.clear(); }
    bool CosJuzDodano() const { return !FElementy.empty(); }

    void DodajElement(const QString& element, TTypElemOpisu typElem = eoNieznany);
    void DodajPoSpacji(const QString& element, TTypElemOpisu typElem = eoNieznany);  // unless a blank is there
    void OdNowejLinii();                                                             // unless one has just begun

    // `obszar` holds the widths of the lines; further lines are as wide as its last one. `maxLinia` is the index of the
    // last line to use, or -1 for the last of `obszar`. The methods before `maxAlgorytm` are tried, the first of them
    // always. When none makes it all fit, the answer is false and the text is a sketch that ends in Dopisek.
    bool RozmiescElementy(TTablica<int> obszar, int maxLinia, TAlgorytmRozm maxAlgorytm);
    bool RozmiescElementy(TTablica<int> obszar, int maxLinia, TAlgorytmRozm maxAlgorytm, QString& wynik);
    bool RozmiescElementy(TTablica<int> obszar, int maxLinia, TAlgorytmRozm maxAlgorytm, TStringList& wynik);

    QString Dopisek = u"(...)"_s;
    QChar DodSeparator;        // is dropped at the beginning of a line
    bool KorygujGore = false;  // for the caller's own use

    // The last layout: its lines with carriage returns between them, and where it has ended.
    QString WynOpis;
    int WynNrLinii = -1;
    int WynNrZnaku = -1;

private:
    class TUklad;

    struct TDaneElOpisu {
        QString Tekst;
        TTypElemOpisu TypElementu = eoNieznany;

        // Worked out for each layout.
        QString BezPodwojnychSpacji = {};
        qint64 IleDoKonca = 0;    // characters other than blanks, from here to the end
        bool SaSpecElem = false;  // a number or a date stands here or later
    };

    void PodzielNaElementy(const QString& tekst);
    void PrzygotujElementy();

    std::vector<TDaneElOpisu> FElementy;
};
