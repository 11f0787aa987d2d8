// Which field a name in an XML or JSON document means.
#include "base/model/class_plan.h"
#include "base/serialization/reader.h"

static bool JestID(QAnyStringView nazwa) { return QAnyStringView::compare(nazwa, u"ID", Qt::CaseInsensitive) == 0; }

static int NrPolaOAliasieLubNazwie(const TObiekt& obiekt, QAnyStringView nazwa, int poPolu = -1) {
    const int nrPola = obiekt.NrPolaOAliasieXML(nazwa);
    return nrPola >= 0 ? nrPola : obiekt.NrPolaONazwie(nazwa, poPolu);
}

// A field "Id" must not take the identifier of an object.
static bool ZabieraID(const TObiekt& obiekt, int nrPola, QAnyStringView nazwa) {
    return nazwa == u"ID" && obiekt.NazwaPolaNr(nrPola) != u"ID" && obiekt.AliasXMLPolaNr(nrPola) != u"ID";
}

int TOdczytywaczTekstuZRef::NrPolaDokumentu(const TObiekt& obiekt, QAnyStringView nazwa, bool mozeID) {
    OdczTunel = false;
    int nrPola = TPlanKlasy::PoleDalejWXML(obiekt.Klasa(), Parser->TokenView(), OdczPole);
    if (nrPola >= 0) return nrPola;
    nrPola = NrPolaOAliasieLubNazwie(obiekt, nazwa, OdczPole);
    if (nrPola >= 0) return mozeID && ZabieraID(obiekt, nrPola, nazwa) ? idObiektu : nrPola;

    QString prosta = nazwa.toString();
    if (prosta.startsWith(u"xmlns:")) return nieznanePole;  // what follows is a prefix, not the name of a field

    // Other systems choose their prefixes freely.
    prosta.remove(0, prosta.indexOf(u':') + 1);
    nrPola = NrPolaOAliasieLubNazwie(obiekt, prosta);
    if (nrPola < 0) nrPola = obiekt.NrPolaONazwie(prosta.replace(u'-', u'_'));
    if (nrPola >= 0) return mozeID && ZabieraID(obiekt, nrPola, prosta) ? idObiektu : nrPola;
    nrPola = obiekt.NrPolaOPoprzNazwie(prosta);
    OdczTunel = nrPola >= 0;
    return OdczTunel ? nrPola : mozeID && JestID(prosta) ? idObiektu : nieznanePole;
}
