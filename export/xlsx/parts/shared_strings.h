// xl/sharedStrings.xml: each text of the workbook once. A cell holds the index of its text.
#pragma once

#include "export/xlsx/parts/value_elements.h"
#include <QHash>

class TExcelRunProperties : public TObiekt {
    KLASA(TExcelRunProperties, TObiekt);
    PODOBIEKT(0, rFont, TExcelFontName);
    PODOBIEKT(1, charset, TExcelFontCharSet);
    PODOBIEKT(2, family, TExcelFontFamily);
    PODOBIEKT(3, b, TExcelBold);
    PODOBIEKT(4, i, TExcelItalic);
    PODOBIEKT(5, color, TExcelColor);
    PODOBIEKT(6, sz, TExcelFontSize);
};

class TSiRT : public TObiekt {
    KLASA(TSiRT, TObiekt);
    POLE(0, xml_space, TPoleString, .xml = u"xml:space", .atrybut = true);
    POLE(1, Value, TPoleString, .klucz = u"_Value_");
};

class TExcelRun : public TObiekt {
    KLASA(TExcelRun, TObiekt);
    PODOBIEKT(0, rPr, TExcelRunProperties);
    PODOBIEKT(1, t, TSiRT);
};

// A rich text: pieces with a look of their own.
class TListaExcelRun : public TListaTyp<TExcelRun> {
    LISTA(TListaExcelRun);

    TExcelRun& DodajElem(const QString& tekst, bool pogrubiony = false, TColor kolor = clNone);
    QString DajTresc() const;  // the texts of all runs
};

class TSi : public TObiekt {
    KLASA(TSi, TObiekt);
    POLE(0, t, TPoleString);
    PODOBIEKT(1, r, TListaExcelRun);

    QString Tekst() const;
    void WykonajZapisXML(TZapisywaczXML& zapisywacz, QByteArrayView nazwaObiektu) const override;
};

class TListaSi : public TListaTyp<TSi> {
    LISTA(TListaSi);
};

class TListaWskSi : public TListaTyp<TSi, TListaWskObiektow> {
    LISTA(TListaWskSi);
};

class TSst : public TObiekt {
    KLASA(TSst, TObiekt);
    POLE(0, xmlns, TPoleString, .atrybut = true);
    POLE(1, count, TPoleInteger, .atrybut = true);
    POLE(2, uniqueCount, TPoleInteger, .atrybut = true);
    PODOBIEKT(3, si, TListaSi);
    PODOBIEKT(4, SortedSi, TListaWskSi, .zapisywane = false);

    // These add the text when it is new. The case of letters counts.
    int DajIndeksTekstu(const QString& tekst);
    int DajIndeksTresci(const TListaExcelRun& tresc);
    QString DajTekstWspolny(QStringView indeks);  // an error for an index without a text

    void Uporzadkuj();  // takes the items that were read into the index
    void ZerujDane() override;
    QString AliasXMLPolaNr(int nrPola) const override;

private:
    QHash<QString, int> FTeksty;
    QHash<QByteArray, int> FTresci;  // rich texts, by their object text
    int FIleWIndeksie = 0;
};
