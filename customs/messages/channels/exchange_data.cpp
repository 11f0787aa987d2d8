/*
 * Registers the classes of the exchange, names their XML elements and checks a PUESC filter before
 * it is used. Field number -1 stands for the object itself; a class answers it with its own
 * element name and leaves the real fields to its base.
 */
#include "customs/messages/channels/exchange_data.h"

KLASA_DEF(TWynikPodstawowy);
KLASA_DEF(TKomunikat);
KLASA_DEF(TPobranyKomunikat);
LISTA_DEF(TListaPobranychKomunikatow);
KLASA_DEF(TWynikPobraniaKomunikatow);
KLASA_DEF(TWysylkaECS);
KLASA_DEF(TMetadataType);
LISTA_DEF(TListaMetadataType);
KLASA_DEF(TMessageMetaDataType);
KLASA_DEF(TWysylkaZefir);
KLASA_DEF(TPUESCIdSisc);
KLASA_DEF(TPUESCFiltr);
KLASA_DEF(TWysylkaWS);
KLASA_DEF(TWysylkaINFO);
KLASA_DEF(TMetadata);
KLASA_DEF(TZawartoscKomBCP);
KLASA_DEF(TKomunikatBCP);
LISTA_DEF(TListaKomunikatBCP);
KLASA_DEF(TWysylkaBCP);

QString TKomunikat::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"TDocument"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

QString TPobranyKomunikat::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"Document"_s : TKomunikat::AliasXMLPolaNr(nrPola);
}

QString TWynikPobraniaKomunikatow::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"GetDocumentsResult"_s : TWynikPodstawowy::AliasXMLPolaNr(nrPola);
}

// No kind chosen is accepted without an identifier. A number outside the enum is refused, so a new
// kind needs its own case here.
bool TPUESCIdSisc::CzyDobryIDSISC() const {
    switch (RodzajIdSisc()) {
    case riBrak: return true;
    case riROF: return !IdSiscROF().isEmpty();
    case riROP: return !IdSiscROP().isEmpty();
    case riP: return !IdSiscP().isEmpty();
    default: return false;
    }
}

// The first failing check gives the message, and an empty text means that the filter is good. The
// identifier comes first, then the order of the dates.
static QString BladFiltra(const TPUESCFiltr& filtr) {
    if (filtr.IDSiscLubNic() && !filtr.IDSiscLubNic()->CzyDobryIDSISC()) return u"Nie podano IDSISC"_s;
    if (filtr.DataOd() >= filtr.DataDo()) return u"Niewłasciwy zakres dat"_s;
    // A search for one particular document is not bound by the limit of days.
    if (!filtr.IDWysylki().isEmpty() || !filtr.SysRef().isEmpty() || !filtr.IDDocSysZew().isEmpty()) return {};
    if (filtr.DataOd().Dni == 0 || filtr.DataDo().Dni == 0) return u"Nie ustawiono dat"_s;
    constexpr int zaWieleDni = 10;
    // Whole days count, without the time: the 1st to the 10th differ by 9 and pass, the 1st to the
    // 11th differ by 10 and are refused.
    const bool zaDlugo = filtr.DataDo().Dni - filtr.DataOd().Dni >= zaWieleDni;
    return zaDlugo ? Format(u"Zakres dat większy niż %d dni", {zaWieleDni}) : QString();
}

bool TPUESCFiltr::CzyDobryFiltr(QString& blad) const {
    blad = BladFiltra(*this);
    return blad.isEmpty();
}
