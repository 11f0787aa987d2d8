// xl/workbook.xml, which lists the sheets, and xl/calcChain.xml, which is only carried from a file that was read.
#pragma once

#include "base/model/lists/lists.h"

class TFileVersion : public TObiekt {
    KLASA(TFileVersion, TObiekt);
    POLE(0, appName, TPoleString, .atrybut = true);
    POLE(1, lastEdited, TPoleInteger, .atrybut = true);
    POLE(2, lowestEdited, TPoleInteger, .atrybut = true);
    POLE(3, rupBuild, TPoleInteger, .atrybut = true);
};

class TWorkbookPr : public TObiekt {
    KLASA(TWorkbookPr, TObiekt);
    POLE(0, defaultThemeVersion, TPoleInteger, .atrybut = true);
    POLE(1, date1904, TPoleString, .atrybut = true);  // without it, the dates of such a workbook move by four years
};

class TAlternContChoiceAbsPath : public TObiekt {
    KLASA(TAlternContChoiceAbsPath, TObiekt);
    POLE(0, url, TPoleString, .atrybut = true);
    POLE(1, x15ac, TPoleString, .xml = u"xmlns:x15ac", .atrybut = true);
};

class TAlternContChoice : public TObiekt {
    KLASA(TAlternContChoice, TObiekt);
    POLE(0, Requires, TPoleString, .xml = u"Requires", .atrybut = true, .klucz = u"_Requires");
    PODOBIEKT(1, absPath, TAlternContChoiceAbsPath, .xml = u"x15ac:absPath");
};

class TAlternateContent : public TObiekt {
    KLASA(TAlternateContent, TObiekt);
    POLE(0, mc, TPoleString, .xml = u"xmlns:mc", .atrybut = true);
    PODOBIEKT(1, Choice, TAlternContChoice, .xml = u"mc:Choice");
};

class TRevisionPtr : public TObiekt {
    KLASA(TRevisionPtr, TObiekt);
    POLE(0, revIDLastSave, TPoleInteger, .atrybut = true);
    POLE(1, documentId, TPoleString, .atrybut = true);
    POLE(2, coauthVersionLast, TPoleInteger, .xml = u"xr6:coauthVersionLast", .atrybut = true);
    POLE(3, coauthVersionMax, TPoleInteger, .xml = u"xr6:coauthVersionMax", .atrybut = true);
    POLE(4, uidLastSave, TPoleString, .xml = u"xr10:uidLastSave", .atrybut = true);
};

class TBookViewsWorkbView : public TObiekt {
    KLASA(TBookViewsWorkbView, TObiekt);
    POLE(0, xWindow, TPoleInteger, .atrybut = true);
    POLE(1, yWindow, TPoleInteger, .atrybut = true);
    POLE(2, windowWidth, TPoleInteger, .atrybut = true);
    POLE(3, windowHeight, TPoleInteger, .atrybut = true);
    POLE(4, activeTab, TPoleInteger, .atrybut = true);
    POLE(5, uid, TPoleString, .xml = u"xr2:uid", .atrybut = true);
};

class TBookViews : public TObiekt {
    KLASA(TBookViews, TObiekt);
    PODOBIEKT(0, workbookView, TBookViewsWorkbView);
};

class TSheetsSheet : public TObiekt {
    KLASA(TSheetsSheet, TObiekt);
    POLE(0, _name, TPoleString, .xml = u"name", .atrybut = true);
    POLE(1, sheetId, TPoleInteger, .atrybut = true);
    POLE(2, _id, TPoleString, .xml = u"r:id", .atrybut = true);
};

class TListaSheetsSheet : public TListaTyp<TSheetsSheet> {
    LISTA(TListaSheetsSheet);
};

class TSheets : public TObiekt {
    KLASA(TSheets, TObiekt);
    PODOBIEKT(0, sheet, TListaSheetsSheet);
};

class TDefNamDefName : public TObiekt {
    KLASA(TDefNamDefName, TObiekt);
    POLE(0, _name, TPoleString, .xml = u"name", .atrybut = true);
    POLE(1, localSheetId, TPoleInteger, .atrybut = true);
    POLE(2, hidden, TPoleString, .atrybut = true);
    POLE(3, Value, TPoleString, .klucz = u"_Value_");

    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
};

class TDefinedNames : public TObiekt {
    KLASA(TDefinedNames, TObiekt);
    PODOBIEKT(0, definedName, TDefNamDefName);
};

class TCalcPr : public TObiekt {
    KLASA(TCalcPr, TObiekt);
    POLE(0, calcId, TPoleInteger, .atrybut = true);
};

class TWorkbook : public TObiekt {
    KLASA(TWorkbook, TObiekt);
    POLE(0, xmlns, TPoleString, .atrybut = true);
    POLE(1, r, TPoleString, .xml = u"xmlns:r", .atrybut = true);
    POLE(2, mc, TPoleString, .xml = u"xmlns:mc", .atrybut = true);
    POLE(3, Ignorable, TPoleString, .xml = u"mc:Ignorable", .atrybut = true);
    POLE(4, x15, TPoleString, .xml = u"xmlns:x15", .atrybut = true);
    POLE(5, xr, TPoleString, .xml = u"xmlns:xr", .atrybut = true);
    POLE(6, xr6, TPoleString, .xml = u"xmlns:xr6", .atrybut = true);
    POLE(7, xr10, TPoleString, .xml = u"xmlns:xr10", .atrybut = true);
    POLE(8, xr2, TPoleString, .xml = u"xmlns:xr2", .atrybut = true);
    PODOBIEKT(9, fileVersion, TFileVersion);
    PODOBIEKT(10, workbookPr, TWorkbookPr);
    PODOBIEKT(11, AlternateContent, TAlternateContent, .xml = u"mc:AlternateContent");
    PODOBIEKT(12, revisionPtr, TRevisionPtr, .xml = u"xr:revisionPtr");
    PODOBIEKT(13, bookViews, TBookViews);
    PODOBIEKT(14, sheets, TSheets);
    PODOBIEKT(15, definedNames, TDefinedNames);
    PODOBIEKT(16, calcPr, TCalcPr);

    void UzupelnijDane(int aktywnyArkusz);  // what a new workbook lacks
    QString AliasXMLPolaNr(int nrPola) const override;
};

class TC : public TObiekt {
    KLASA(TC, TObiekt);
    POLE(0, r, TPoleString, .atrybut = true);
    POLE(1, i, TPoleInteger, .atrybut = true);
    POLE(2, l, TPoleInteger, .atrybut = true);
};

class TListaC : public TListaTyp<TC> {
    LISTA(TListaC);
};

class TCalcChain : public TObiekt {
    KLASA(TCalcChain, TObiekt);
    POLE(0, xmlns, TPoleString, .atrybut = true);
    PODOBIEKT(1, c, TListaC);

    QString AliasXMLPolaNr(int nrPola) const override;
};
