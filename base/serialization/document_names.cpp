// Which field a name in an XML or JSON document means.
#include "base/model/class_plan.h"
#include "base/serialization/reader.h"

static bool JestID(QAnyStringView nazwa) { return QAnyStringView::compare(nazwa, u"ID", Qt::CaseInsensitive) == 0; }

// A field "Id" must not take the identifier of an object.
static bool ZabieraID(const TObiekt& obiekt, int nrPola, QAnyStringView nazwa) {
    return nazwa == u"ID" && obiekt.NazwaPolaNr(nrPola) != u"ID" && obiekt.AliasXMLPolaNr(nrPola) != u"ID";
}

int TOdczytywaczTekstuZRef::NrPolaDokumentu(const TObiekt& obiekt, QAnyStringView nazwa, bool mozeID) {
    OdczTunel = false;
    int nrPola = TPlanKlasy::PoleDalejWXML(obiekt.Klasa(), Parser->TokenView(), OdczPole);
    if (nrPola >= 0) return nrPola;
    nrPola = obiekt.NrPolaOAliasieXML(nazwa);
    if (nrPola < 0) nrPola = obiekt.NrPolaONazwie(nazwa, OdczPole);
    if (nrPola >= 0) return mozeID && ZabieraID(obiekt, nrPola, nazwa) ? idObiektu : nrPola;

    QString prosta = nazwa.toString();
    if (prosta.startsWith(u"xmlns:")) return nieznanePole;  // what follows is a prefix, not the name of a field
    prosta = prosta.sliced(prosta.indexOf(u':') + 1).replace(u'-', u'_');
    nrPola = obiekt.NrPolaONazwie(prosta);
    if (nrPola >= 0) return nrPola;
    nrPola = obiekt.NrPolaOPoprzNazwie(prosta);
    OdczTunel = nrPola >= 0;
    return OdczTunel ? nrPola : mozeID && JestID(prosta) ? idObiektu : nieznanePole;
}
