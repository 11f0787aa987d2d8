// What the program beside the plug-in finds in PDF files. It may hang, crash or ask for too much memory over a damaged
// one, which is an error here. Pages count from 1.
#pragma once

#include "base/core/text.h"
#include <QImage>
#include <QRectF>
#include <optional>
#include <vector>

// Places are in points from the upper left corner of the page, as a viewer shows it.
struct TSlowoPDF {
    QString Tekst;
    std::vector<QRectF> Miejsca;  // of its characters
    bool Pionowe = false;
    bool ZeSpacja = false;  // the next word goes on behind a blank
    QString Czcionka;
    double Rozmiar = 0;
};

struct TStronaPDF {
    QSizeF Rozmiar;
    QString Tekst;  // in lines, as they are laid out
    std::vector<TSlowoPDF> Slowa;
};

struct TOdczytPDF {
    bool JestPDF = false, ZHaslem = false;
    int IleStron = 0;
    std::optional<TStronaPDF> Strona;
};

TOdczytPDF OdczytajStronePDF(const QByteArray& tresc, int nrStrony);
QImage NarysujStronePDF(const QByteArray& tresc, int nrStrony, double dpi);
QByteArray ZrodloStronyPDF(const QByteArray& tresc, int nrStrony);  // its drawing commands
QByteArray PDFBezStron(const QByteArray& tresc, int odStrony, int ile);
