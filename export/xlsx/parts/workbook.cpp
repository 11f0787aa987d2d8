#include "export/xlsx/parts/workbook.h"
#include "export/xlsx/parts/part_xml.h"

// None of these classes is registered: no message names them.
KLASA_DEF(TFileVersion);
KLASA_DEF(TWorkbookPr);
KLASA_DEF(TAlternContChoiceAbsPath);
KLASA_DEF(TAlternContChoice);
KLASA_DEF(TAlternateContent);
KLASA_DEF(TRevisionPtr);
KLASA_DEF(TBookViewsWorkbView);
KLASA_DEF(TBookViews);
KLASA_DEF(TSheetsSheet);
LISTA_DEF(TListaSheetsSheet);
KLASA_DEF(TSheets);
KLASA_DEF(TDefNamDefName);
KLASA_DEF(TDefinedNames);
KLASA_DEF(TCalcPr);
KLASA_DEF(TWorkbook);
KLASA_DEF(TC);
LISTA_DEF(TListaC);
KLASA_DEF(TCalcChain);

QString TWorkbook::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"workbook"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

QString TCalcChain::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"calcChain"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

// Of several names the last one stays, and must take nothing over from those before it.
void TDefNamDefName::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    ZerujDane();
    TObiekt::WykonajOdczytXML(odczytywacz, nazwaObiektu);
}

void TWorkbook::UzupelnijDane(int aktywnyArkusz) {
    if (xmlns().isEmpty()) Setxmlns(PrzestrzenArkuszy());
    if (r().isEmpty()) Setr(PrzestrzenRelacji());  // some programs declare it on each sheet instead
    if (!GetMaWartosc(nrworkbookPr)) workbookPr().SetdefaultThemeVersion(124226);
    if (!GetMaWartosc(nrfileVersion))
        fileVersion().WpiszDane({u"appName", u"lastEdited", u"lowestEdited", u"rupBuild"}, {u"xl", 4, 4, 4507});
    if (!GetMaWartosc(nrbookViews))
        bookViews().workbookView().WpiszDane({u"xWindow", u"yWindow", u"windowWidth", u"windowHeight", u"activeTab"},
            {360, 150, 18240, 8220, aktywnyArkusz});
}
