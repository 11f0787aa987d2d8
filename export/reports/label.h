// A text in a report. It wraps by words and letters, may take the width of its text, and may stretch its band and go on
// on the next page.
#pragma once

#include "export/reports/report.h"

class TQVQRCustomLabelWide : public TElementRaportu {
public:
    QString Name() const { return FName; }
    void SetName(const QString& nazwa);  // a caption that is empty, or the old name, follows
    QString Caption() const { return FCaption; }
    void SetCaption(const QString& napis);  // formats it at once, so set the other properties first
    void SetLines(const QStringList& wiersze) { FLines = wiersze; }  // printed when it is not CaptionBased
    void SetFontSize(int punkty);                                    // 0 leaves the font alone

    void FormatujLinie();  // only in a band; may change its size
    const QStringList& FormattedLines() const { return FFormattedLines; }
    int SzerokoscTekstuEtykiety(const QString& tekst) const;
    void RysujLinie(QPainter& plotno);  // alone, at the corner of the canvas

    void Przygotuj() override;
    void DrukujNaPlotnie(QPoint rogPasma) override;
    bool PrintFinished() const override { return FPrintFinished; }

    bool AutoSize = true;
    bool AutoStretch = false;
    bool WordWrap = true;  // without it only the first line is left
    bool LetterWrap = false;
    bool CaptionBased = true;
    TZdarzenie<void(QString& napis)> OnPrint;  // may change it for this one print

private:
    void FormatujWiersz(QStringView tekst);
    void DodajSlowo(QString& wiersz, QString slowo);
    qsizetype IleZnakowSieMiesci(const QString& wiersz, const QString& slowo) const;
    void DopasujRozmiar();
    int WysokoscWiersza() const;
    QRect PierwszyWiersz(QPoint rog) const;
    void RysujWiersz(QPainter& plotno, const QRect& gdzie, const QString& tekst) const;

    QString FName, FCaption, FPrintCaption;
    QStringList FLines, FFormattedLines;
    qsizetype FCurrentLine = 0;
    bool FPrintFinished = true;
};

class TQVQRLabelWide : public TQVQRCustomLabelWide {
public:
    TQVQRLabelWide();
};
