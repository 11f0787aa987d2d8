// An XLSX file is a ZIP archive of XML parts. In memory it is one tree of the same shape: a folder is an object whose
// fields are its subfolders, its parts, and its numbered series of parts.
#pragma once

#include "export/xlsx/parts/properties.h"
#include "export/xlsx/parts/relationships.h"
#include "export/xlsx/parts/shared_strings.h"
#include "export/xlsx/parts/style_sheet.h"
#include "export/xlsx/parts/theme.h"
#include "export/xlsx/parts/workbook.h"
#include "export/xlsx/parts/worksheet.h"
#include "export/xlsx/progress.h"

class TKatalogXLSX : public TObiekt {
    KLASA(TKatalogXLSX, TObiekt);

    // What has no value leaves no file.
    virtual void ZapiszWKatalogu(const QString& katalog);
    virtual void WczytajZKatalogu(
        const QString& katalog, bool wierszowo, TObslugaPostepu* obslugaPostepu, int poIluPustychPrzerwac);
};

class TKatalog_Rels : public TKatalogXLSX {
    KLASA(TKatalog_Rels, TKatalogXLSX);
    PODOBIEKT(0, Rels, TRelationships, .etykieta = u".rels");
};

class TKatalogDocProps : public TKatalogXLSX {
    KLASA(TKatalogDocProps, TKatalogXLSX);
    PODOBIEKT(0, app, TProperties);
    PODOBIEKT(1, core, TCoreProperties);
};

class TKatalogXL_Rels : public TKatalogXLSX {
    KLASA(TKatalogXL_Rels, TKatalogXLSX);
    PODOBIEKT(0, workbookXmlRels, TRelationships, .etykieta = u"workbook.xml.rels");
};

class TKatalogTheme : public TKatalogXLSX {
    KLASA(TKatalogTheme, TKatalogXLSX);
    PODOBIEKT(0, theme, TListaTheme);

    void ZapiszWKatalogu(const QString& katalog) override;
    void WczytajZKatalogu(
        const QString& katalog, bool wierszowo, TObslugaPostepu* obslugaPostepu, int poIluPustychPrzerwac) override;

private:
    // A theme holds more than its classes know, so one that nobody has changed is written as it was read.
    TListaTheme FWczytane;
    QByteArrayList FTresciPlikow;
};

class TKatalogWorksheets : public TKatalogXLSX {
    KLASA(TKatalogWorksheets, TKatalogXLSX);
    PODOBIEKT(0, sheet, TListaWorksheet);
};

class TKatalogXL : public TKatalogXLSX {
    KLASA(TKatalogXL, TKatalogXLSX);
    PODOBIEKT(0, _rels, TKatalogXL_Rels);
    PODOBIEKT(1, theme, TKatalogTheme);
    PODOBIEKT(2, worksheets, TKatalogWorksheets);
    PODOBIEKT(3, sharedStrings, TSst);
    PODOBIEKT(4, styles, TStyleSheet);
    PODOBIEKT(5, workbook, TWorkbook);
    PODOBIEKT(6, calcChain, TCalcChain);

    TStyleSheet& DajStyles();  // with its namespace

    void WczytajZKatalogu(
        const QString& katalog, bool wierszowo, TObslugaPostepu* obslugaPostepu, int poIluPustychPrzerwac) override;
};

class TPlikXLSX : public TKatalogXLSX {
    KLASA(TPlikXLSX, TKatalogXLSX);
    PODOBIEKT(0, _rels, TKatalog_Rels);
    PODOBIEKT(1, docProps, TKatalogDocProps);
    PODOBIEKT(2, xl, TKatalogXL);
    PODOBIEKT(3, ContentTypes, TTypes, .etykieta = u"[Content_Types].xml");

    // Both answer false when `postep` has stopped them. A write that fails or is stopped leaves an earlier file as it
    // was.
    virtual bool ZapiszWPlikuXLSX(const QString& nazwaPliku, const TPostepOperacjiExcel& postep = {});

    // With `wierszowo` the cells of a row are read only when it is asked for, and the package cannot be written.
    virtual bool WczytajZPlikuXLSX(const QString& nazwaPliku, bool wierszowo = false,
        const TPostepOperacjiExcel& postep = {}, int poIluPustychPrzerwac = 0);

    void ZerujDane() override;

protected:
    bool Wierszowo() const { return !FKatalog.isEmpty(); }

private:
    QString FKatalog;  // the unpacked files, for as long as rows are read from them
};

[[noreturn]] void ZglosBladZapisuXLSX(const QString& nazwaPliku, const QString& powod);
