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

TSADDokumPola44* TSADListaDokumPola44::DajDokument(const QString& kod, const QString& numer, bool pominBezNumeru) {
    if (pominBezNumeru && numer.isEmpty()) return nullptr;
    return &static_cast<TSADDokumPola44&>(
        DodajObiektGdyBrak({TSADDokumPola44::nrKodDokum, TSADDokumPola44::nrNrDokum}, {kod, numer}, rlRozmLiterWazny));
}

bool TSADListaDokumPola44::UsunDokum(const QString& kodDok, const QString& nrDok) {
    return UsunObiekty({TSADDokumPola44::nrKodDokum, TSADDokumPola44::nrNrDokum}, {kodDok, nrDok}, rlRozmLiterWazny);
}

TSADDokWymagWPT& TSADListaDokWymagWPT::DajDokumWPT(const QString& kod, const QString& numer) {
    return static_cast<TSADDokWymagWPT&>(
        DodajObiektGdyBrak({TSADDokWymagWPT::nrKod, TSADDokWymagWPT::nrNr}, {kod, numer}, rlRozmLiterWazny));
}
