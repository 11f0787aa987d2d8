/*
 * Carries a workbook's theme from reading to saving without dropping the parts that must be there
 * even when empty. The theme, its font sets and their typefaces each widen what counts as a filled
 * field. For the theme and the font sets, a read first runs the base reader and then asks for the
 * required fields, which brings them into being. A later save can then tell a field that was made
 * from one that never existed, so the two halves depend on each other.
 */
#include "export/xlsx/parts/theme.h"
#include "export/xlsx/parts/part_xml.h"

// None of these classes is registered: no message names them.
KLASA_DEF(TAThElemAClrSchADk1ASysClr);
KLASA_DEF(TAThElemAClrSchADk1);
KLASA_DEF(TAThElemAClrSchALt1ASysClr);
KLASA_DEF(TAThElemAClrSchALt1);
KLASA_DEF(TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClrATint);
KLASA_DEF(TAThElemAClrSchADk2ASrgbClr);
KLASA_DEF(TAThElemAClrSchADk2);
KLASA_DEF(TAThElemAClrSchAFolHlASrgbClr);
KLASA_DEF(TAThElemAClrSchAFolHl);
KLASA_DEF(TAThElemAClrSch);
KLASA_DEF(TAThElemAFontSchAMajFontALat);
KLASA_DEF(TAThElemAFontSchAMajFontAFont);
LISTA_DEF(TListaAThElemAFontSchAMajFontAFont);
KLASA_DEF(TAThElemAFontSchAMajFont);
KLASA_DEF(TAThElemAFontSch);
KLASA_DEF(TAThElemAFmtSchAFillStLstASolFill);
KLASA_DEF(TAThElemAFmtSchAFillStLstAGrFillAGsLstAGsASchClr);
KLASA_DEF(TAThElemAFmtSchAFillStLstAGrFillAGsLstAGs);
LISTA_DEF(TListaAThElemAFmtSchAFillStLstAGrFillAGsLstAGs);
KLASA_DEF(TAThElemAFmtSchAFillStLstAGrFillAGsLst);
KLASA_DEF(TAThElemAFmtSchAFillStLstAGrFillALin);
KLASA_DEF(TAThElemAFmtSchAFillStLstAGrFill);
LISTA_DEF(TListaAThElemAFmtSchAFillStLstAGrFill);
KLASA_DEF(TAThElemAFmtSchAFillStLst);
KLASA_DEF(TAThElemAFmtSchALnStLstALnASolFillASchClr);
KLASA_DEF(TAThElemAFmtSchALnStLstALnASolFill);
KLASA_DEF(TThElemFmtSchLnStLstLnMit);
KLASA_DEF(TAThElemAFmtSchALnStLstALn);
LISTA_DEF(TListaAThElemAFmtSchALnStLstALn);
KLASA_DEF(TAThElemAFmtSchALnStLst);
KLASA_DEF(TAThElemAFmtSchAEffStLstAEffStAEffLstAOutShdwASrgbClr);
KLASA_DEF(TAThElemAFmtSchAEffStLstAEffStAEffLstAOutShdw);
KLASA_DEF(TAThElemAFmtSchAEffStLstAEffStAEffLst);
KLASA_DEF(TAThElemAFmtSchAEffStLstAEffStAScenACamARot);
KLASA_DEF(TAThElemAFmtSchAEffStLstAEffStAScenACam);
KLASA_DEF(TAThElemAFmtSchAEffStLstAEffStAScenALightRigARot);
KLASA_DEF(TAThElemAFmtSchAEffStLstAEffStAScenALightRig);
KLASA_DEF(TAThElemAFmtSchAEffStLstAEffStAScen);
KLASA_DEF(TAThElemAFmtSchAEffStLstAEffStASp3dABevT);
KLASA_DEF(TAThElemAFmtSchAEffStLstAEffStASp3d);
KLASA_DEF(TAThElemAFmtSchAEffStLstAEffSt);
LISTA_DEF(TListaAThElemAFmtSchAEffStLstAEffSt);
KLASA_DEF(TAThElemAFmtSchAEffStLst);
// This list of solid fills serves the background fills alone; the ordinary fill styles hold a
// single solid fill.
LISTA_DEF(TListaAThElemAFmtSchAFillStLstASolFill);
KLASA_DEF(TAThElemAFmtSchABgFillStLstAGrFillAGsLstAGsASchClr);
KLASA_DEF(TAThElemAFmtSchABgFillStLstAGrFillAGsLstAGs);
LISTA_DEF(TListaAThElemAFmtSchABgFillStLstAGrFillAGsLstAGs);
KLASA_DEF(TAThElemAFmtSchABgFillStLstAGrFillAGsLst);
KLASA_DEF(TAThElemAFmtSchABgFillStLstAGrFillAPathAFillToRect);
KLASA_DEF(TAThElemAFmtSchABgFillStLstAGrFillAPath);
KLASA_DEF(TThElemFmtSchBgFillStLstGrFillLin);
KLASA_DEF(TAThElemAFmtSchABgFillStLstAGrFill);
LISTA_DEF(TListaAThElemAFmtSchABgFillStLstAGrFill);
KLASA_DEF(TAThElemAFmtSchABgFillStLst);
KLASA_DEF(TAThElemAFmtSch);
KLASA_DEF(TAThemeElements);
KLASA_DEF(TObjectDefaults);
KLASA_DEF(TExtraClrSchemeLst);
KLASA_DEF(TExtLstExtThemeFamily);
KLASA_DEF(TExtLstExt);
KLASA_DEF(TExtLst);
KLASA_DEF(TTheme);
LISTA_DEF(TListaTheme);

// Number -1 stands for the object itself, so this names the root element; real fields keep their
// usual names.
QString TTheme::AliasXMLPolaNr(int nrPola) const {
    return nrPola == -1 ? u"a:theme"_s : TObiekt::AliasXMLPolaNr(nrPola);
}

// The standard demands some elements and attributes even when they are empty. They are made when the theme is read,
// and count as having a value from then on.

bool TTheme::PoleNiepuste(int nrPola) const { return nrPola == -1 || PoleLubNic(nrPola); }

// Fields are filled in after the base read, when whatever the XML held is already in place.
void TTheme::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    TObiekt::WykonajOdczytXML(odczytywacz, nazwaObiektu);
    // Asking for a field is enough to make it. The loop runs from 0 to 5, so it relies on the
    // numbers having no gaps and on extLst being the last.
    for (int nrPola = 0; nrPola <= nrextLst; ++nrPola)
        GetPola(nrPola);
    // The element names carry the fixed prefix a:, so the root must declare it even if the source
    // bound that namespace in another way.
    if (a().isEmpty()) Seta(NazwaOOXML(u"/drawingml/2006/main"));
}

bool TAThElemAFontSchAMajFont::PoleNiepuste(int nrPola) const { return nrPola == -1 || PoleLubNic(nrPola); }

// Each read leaves latin, ea and cs in place with a typeface, even an empty one. The font list is
// not made here.
void TAThElemAFontSchAMajFont::WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) {
    TObiekt::WykonajOdczytXML(odczytywacz, nazwaObiektu);
    for (TAThElemAFontSchAMajFontALat* kroj : {&latin(), &ea(), &cs()})
        kroj->GetPola(TAThElemAFontSchAMajFontALat::nrtypeface);
}

// Only typeface counts by merely existing. An unset panose, and the element itself, follow the
// base rule.
bool TAThElemAFontSchAMajFontALat::PoleNiepuste(int nrPola) const {
    return nrPola == nrtypeface ? PoleLubNic(nrPola) != nullptr : TObiekt::PoleNiepuste(nrPola);
}
