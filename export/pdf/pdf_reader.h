// Reads the texts that stand at given places of a page. `tryb` is a TTrybTekstuPDF.
#pragma once

#include "export/pdf/import_map.h"
#include "export/pdf/pdf_document.h"

// A piece of text on a page. Left and Right are in points, Top and Bottom in millimetres from the upper edge.
class TQVPDFNapis : public TObiekt {
    KLASA(TQVPDFNapis, TObiekt);
    POLE(0, FontName, TPoleString);
    POLE(1, TextColor, TPoleString);
    POLE(2, TextSize, TPoleDouble);
    POLE(3, Left, TPoleDouble);
    POLE(4, Top, TPoleDouble);
    POLE(5, Right, TPoleDouble);
    POLE(6, Bottom, TPoleDouble);
    POLE(7, Tresc, TPoleString);

    void WczytajZLinii(QStringView linia, double wysStrony);  // one line of the mode ttpNapisy
};

class TQVPDFListaNapisow : public TListaTyp<TQVPDFNapis> {
    LISTA(TQVPDFListaNapisow);
};

class TQVPDFReader : public TObiekt {
    KLASA(TQVPDFReader, TObiekt);
    POLE(0, UchwytPliku, TPoleInteger);
    POLE(1, UchwytStrony, TPoleInteger);
    POLE(2, IleStron, TPoleInteger);
    POLE(3, NumerStrony, TPoleInteger);
    POLE(4, WysStrony, TPoleDouble);
    POLE(5, SzerStrony, TPoleDouble);

    // The document stays the caller's. A handle means one of those that are open beside the loaded one.
    virtual void PrzypnijDokument(TQVQuickPDF& dokPDF, int uchwytPliku = 0);
    void WyznaczIleStron();
    virtual void WybierzStroneNr(int nrStrony);

    // Whether the fields at the start of the map that recognise a page show their texts.
    virtual bool StronaPasuje(const TListaPolImportu& pola);
    virtual bool TrescPolaZgodna(const QString& trescPola, const QString& wzorzec) const;

    // With `trymuj` each line is trimmed, and empty ones go. A missing field has no text.
    bool DajTrescPola(
        double leftMM, double topMM, double widthMM, double heightMM, TStringList* linie, int tryb, bool trymuj);
    QString DajTrescPola(double leftMM, double topMM, double widthMM, double heightMM, int tryb, bool trymuj);
    QString DajTrescPola(const TPoleImportu* pole, int tryb, bool trymuj);
    bool DajTrescPola(const TPoleImportu* pole, TStringList& linie, int tryb, bool trymuj);
    // This form first moves the field onto the line of the text.
    QString DajTrescPola(TPoleImportu* pole, const TQVPDFNapis& napis, int tryb, bool trymuj);
    QString DajTrescPola(TListaPolImportu& polaStrony, qint16 nrPola, qint16 podpole, int tryb, bool trymuj);
    [[noreturn]] QString DajTrescPolaWgOCR(double leftMM, double topMM, double widthMM, double heightMM, bool trymuj);

    void WczytajNapisy(TQVPDFListaNapisow& napisy, const TPoleImportu* pole);  // from the top down
    // The top and the height of a line of the mode ttpNapisy in millimetres, with 0.1 to spare at both edges.
    bool DajPozLinii(QStringView linia, double& poczLinii, double& wysLinii) const;

    QString DajZrodloStrony() const;
    int RenderujStrone(TStream& cel, int format, double dpi) const;

    void ZerujDane() override;

protected:
    TQVQuickPDF* FDokPDF = nullptr;

private:
    TQVQuickPDF& Dokument() const;
    QString DajTekstObszaru(double leftMM, double topMM, double widthMM, double heightMM, int tryb) const;
};

// Each run of blanks, tabs and line breaks becomes one blank; those at the ends go.
QString ZPojedynczymiOdstepami(QString tekst);
