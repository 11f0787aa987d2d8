#include "export/xlsx/parts/properties.h"
#include "base/core/date_text.h"
#include "base/system/version_info.h"
#include "base/text/dates.h"
#include "export/xlsx/parts/part_xml.h"
#include <QFileInfo>

// None of these classes is registered: no message names them.
KLASA_DEF(THeadPairsVectVar);
LISTA_DEF(TListaHeadPairsVectVar);
KLASA_DEF(THeadingPairsVector);
KLASA_DEF(THeadingPairs);
KLASA_DEF(TTitlesOfPartsVector);
KLASA_DEF(TTitlesOfParts);
KLASA_DEF(TProperties);
KLASA_DEF(TCreated);
KLASA_DEF(TCoreProperties);

QString THeadingPairsVector::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"vt:vector"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

QString TTitlesOfPartsVector::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"vt:vector"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

QString TCreated::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"dcterms:created"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

void TProperties::UzupelnijPrzestrzenie() {
    Setxmlns(NazwaOOXML(u"/officeDocument/2006/extended-properties"));
    Setvt(NazwaOOXML(u"/officeDocument/2006/docPropsVTypes"));
}

void TProperties::Wypelnij(const TStringList& nazwyArkuszy) {
    ZerujDane();
    SetApplication(u"Microsoft Excel"_s);
    SetDocSecurity(0);
    SetAppVersion(u"12.0000"_s);
    for (const int nrPola : {nrScaleCrop, nrLinksUpToDate, nrSharedDoc, nrHyperlinksChanged})
        SetTekstowo(nrPola, u"false"_s);

    THeadingPairsVector& naglowki = HeadingPairs().vector();
    naglowki.Setsize(2);
    naglowki.SetbaseType(u"variant"_s);
    naglowki.variant().Dodaj().Setlpstr(u"Arkusze"_s);
    naglowki.variant().Dodaj().Seti4(nazwyArkuszy.Count());

    TTitlesOfPartsVector& tytuly = TitlesOfParts().vector();
    tytuly.Setsize(nazwyArkuszy.Count());
    tytuly.SetbaseType(u"lpstr"_s);
    tytuly.lpstr().Wartosc.AddStrings(nazwyArkuszy);
}

QString TCoreProperties::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"cp:coreProperties"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

void TCoreProperties::UzupelnijPrzestrzenie() {
    Setcp(NazwaOOXML(u"/package/2006/metadata/core-properties"));
    Setdc(u"http://purl.org/dc/elements/1.1/"_s);
    Setdcterms(u"http://purl.org/dc/terms/"_s);
    Setdcmitype(u"http://purl.org/dc/dcmitype/"_s);
    Setxsi(u"http://www.w3.org/2001/XMLSchema-instance"_s);
}

void TCoreProperties::Wypelnij() {
    QString autor = DajNazweProduktu();
    if (autor.isEmpty()) autor = QFileInfo(DajNazwePlikuModulu()).fileName();
    if (DajWersjeModulu() != 0) autor += u" ver "_s + DajTekstWersjiModulu();

    Setcreator(autor);
    SetlastModifiedBy(autor);
    created().Set_type(u"dcterms:W3CDTF"_s);
    created().SetValue(
        FormatDateTime(uR"(YYYY"-"MM"-"DD"T"HH":"NN":"SS"Z")", CzasLokalnyNaUTC(Now()), UstawieniaProgramu()));
    modified().KopiujDane(created());
}
