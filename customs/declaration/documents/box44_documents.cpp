#include "customs/declaration/documents/box44_documents.h"
#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/records/document_links.h"

KLASA_DEF(TSADDokumPola44);
LISTA_DEF(TSADListaDokumPola44);
LISTA_DEF(TListaWskSADDokumPola44);
KLASA_DEF(TSADDokWymagWPT);
LISTA_DEF(TSADListaDokWymagWPT);
KLASA_DEF(TDaneDokPola44);
LISTA_DEF(TListaDanychDokPola44);

QString TSADListaDokumPola44::DajNumerDokum(QStringView kodDok) const {
    for (const TSADDokumPola44& dokument : *this)
        if (dokument.KodDokum() == kodDok) return dokument.NrDokum();
    return {};
}
