/*
 * Makes the classes of the PDF reader, its text lists and its import maps known to the class
 * kernel.
 */
#include "export/pdf/model_classes.h"
#include "base/model/class_kernel.h"
#include "export/pdf/customs_documents.h"

void RejestrujKlasyPDF() {
    JadroKlas().RejestrujKlasy({
        &TListaPolImportu::KlasaStat(),
        &TPoleImportu::KlasaStat(),
        &TQVPDFListaNapisow::KlasaStat(),
        &TQVPDFNapis::KlasaStat(),
        &TQVPDFReader::KlasaStat(),
        &TTDTFromPDFReader::KlasaStat(),
    });
}
