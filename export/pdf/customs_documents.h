// Numbers and dates from the PDF documents that the customs systems send. Any thread may read them.
#pragma once

#include "base/model/fields/picture.h"
#include "export/pdf/pdf_reader.h"

// Knows the transit document and both export documents by the maps that the library carries.
class TTDTFromPDFReader : public TQVPDFReader {
    KLASA(TTDTFromPDFReader, TQVPDFReader);
    PODOBIEKT(6, PolaImp, TListaPolImportu);
    POLE(7, ZasobRES, TPoleString);
    POLE(8, Graficzny, TPoleBoolean);
    PODOBIEKT(9, SkanStrony, TPoleGraphic);

    // These answer false, with the reason, for a document of another kind.
    bool WczytajNrMRNzTDT(QString& nrMRN, TQVQuickPDF& dokPDF, QString& blad);
    bool WczytajNrMRNzPSW(QString& nrMRN, TQVQuickPDF& dokPDF, QString& blad);
    bool WczytajNrMRNzWDT(QString& nrMRN, TQVQuickPDF& dokPDF, QString& blad);
    bool WczytajTerminzTDT(TDateTime& termin, TQVQuickPDF& dokPDF, QString& blad);

private:
    struct TFormularz;
    static const TFormularz TDT, PSW, WDT;

    bool WczytajNrMRN(QString& nrMRN, TQVQuickPDF& dokPDF, QString& blad, const TFormularz& formularz);
    bool SprawdzDokument(TQVQuickPDF& dokPDF, QString& blad, const TFormularz& formularz);
    bool StronaJestZMapy();
    QString CzytajPole(const TPoleImportu* pole);
};

// The MRN of a transit accompanying document.
bool OdczytajTDTzPDF(QString& nrMRN, const QByteArray& tresc, QString& blad);

// The MRN of an export document. One that is not recognised is searched for a single MRN; `blad` then begins "ok, ale".
void DajNrMRNZPDF(const QByteArray& tresc, QString& blad, bool skompresowany, QString& nrMRN);

// The labelled data of a message that the customs portal has printed. True when it has its own number and digest.
bool CzytajDaneZPDF(QString& system, QString& nrWlasny, QString& skrot, const QByteArray& tresc, TDateTime& dataWytw,
    QString& identECIP);
