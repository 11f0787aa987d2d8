// docProps/app.xml and docProps/core.xml: who made the workbook, when, and with which sheets.
#pragma once

#include "base/model/lists/text_list_field.h"

class THeadPairsVectVar : public TObiekt {
    KLASA(THeadPairsVectVar, TObiekt);
    POLE(0, lpstr, TPoleString, .xml = u"vt:lpstr");
    POLE(1, i4, TPoleInteger, .xml = u"vt:i4");
};

class TListaHeadPairsVectVar : public TListaTyp<THeadPairsVectVar> {
    LISTA(TListaHeadPairsVectVar);
};

class THeadingPairsVector : public TObiekt {
    KLASA(THeadingPairsVector, TObiekt);
    POLE(0, size, TPoleInteger, .atrybut = true);
    POLE(1, baseType, TPoleString, .atrybut = true);
    PODOBIEKT(2, variant, TListaHeadPairsVectVar, .xml = u"vt:variant");

    QString AliasXMLPolaNr(int nrPola) const override;
};

class THeadingPairs : public TObiekt {
    KLASA(THeadingPairs, TObiekt);
    PODOBIEKT(0, vector, THeadingPairsVector, .xml = u"vt:vector");
};

class TTitlesOfPartsVector : public TObiekt {
    KLASA(TTitlesOfPartsVector, TObiekt);
    POLE(0, size, TPoleInteger, .atrybut = true);
    POLE(1, baseType, TPoleString, .atrybut = true);
    PODOBIEKT(2, lpstr, TPoleStrList, .xml = u"vt:lpstr");

    QString AliasXMLPolaNr(int nrPola) const override;
};

class TTitlesOfParts : public TObiekt {
    KLASA(TTitlesOfParts, TObiekt);
    PODOBIEKT(0, vector, TTitlesOfPartsVector, .xml = u"vt:vector");
};

class TProperties : public TObiekt {
    KLASA(TProperties, TObiekt);
    POLE(0, xmlns, TPoleString, .atrybut = true);
    POLE(1, vt, TPoleString, .xml = u"xmlns:vt", .atrybut = true);
    POLE(2, TotalTime, TPoleInteger);
    POLE(3, Application, TPoleString);
    POLE(4, DocSecurity, TPoleInteger);
    POLE(5, ScaleCrop, TPoleString);
    PODOBIEKT(6, HeadingPairs, THeadingPairs);
    PODOBIEKT(7, TitlesOfParts, TTitlesOfParts);
    POLE(8, LinksUpToDate, TPoleString);
    POLE(9, SharedDoc, TPoleString);
    POLE(10, HyperlinksChanged, TPoleString);
    POLE(11, AppVersion, TPoleString);

    void Wypelnij(const TStringList& nazwyArkuszy);
    void UzupelnijPrzestrzenie();
};

class TCreated : public TObiekt {
    KLASA(TCreated, TObiekt);
    POLE(0, _type, TPoleString, .xml = u"xsi:type", .atrybut = true);
    POLE(1, Value, TPoleString, .klucz = u"_Value_");

    QString AliasXMLPolaNr(int nrPola) const override;
};

class TCoreProperties : public TObiekt {
    KLASA(TCoreProperties, TObiekt);
    POLE(0, cp, TPoleString, .xml = u"xmlns:cp", .atrybut = true);
    POLE(1, dc, TPoleString, .xml = u"xmlns:dc", .atrybut = true);
    POLE(2, dcterms, TPoleString, .xml = u"xmlns:dcterms", .atrybut = true);
    POLE(3, dcmitype, TPoleString, .xml = u"xmlns:dcmitype", .atrybut = true);
    POLE(4, xsi, TPoleString, .xml = u"xmlns:xsi", .atrybut = true);
    POLE(5, creator, TPoleString, .xml = u"dc:creator");
    POLE(6, lastModifiedBy, TPoleString, .xml = u"cp:lastModifiedBy");
    POLE(7, revision, TPoleInteger, .xml = u"cp:revision");
    PODOBIEKT(8, created, TCreated, .xml = u"dcterms:created");
    PODOBIEKT(9, modified, TCreated, .xml = u"dcterms:modified");

    void Wypelnij();  // with this module as the author, and the present time
    void UzupelnijPrzestrzenie();
    QString AliasXMLPolaNr(int nrPola) const override;
};
