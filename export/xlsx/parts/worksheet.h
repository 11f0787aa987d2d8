// xl/worksheets/sheetN.xml: the rows of one sheet with its columns, merged cells, view and header.
#pragma once

#include "base/serialization/documents.h"
#include "base/system/streams.h"
#include "export/xlsx/columns.h"
#include "export/xlsx/parts/rows.h"
#include <optional>

class TDimension : public TObiekt {
    KLASA(TDimension, TObiekt);
    POLE(0, _ref, TPoleString, .xml = u"ref", .atrybut = true);

    void WpiszZakres(const TBlokKomorek& zakres);  // "A1:C3", also for a single cell
    const TBlokKomorek& DajZakres() const;

    void UstawNiepuste(int nrPola, bool niepuste) override;
    void ZerujDane() override;

private:
    mutable std::optional<TBlokKomorek> FZakres;
};

class TShViewsShViewSelect : public TObiekt {
    KLASA(TShViewsShViewSelect, TObiekt);
    POLE(0, activeCell, TPoleString, .atrybut = true);
    POLE(1, sqref, TPoleString, .atrybut = true);
};

class TSheetViewsSheetView : public TObiekt {
    KLASA(TSheetViewsSheetView, TObiekt);
    POLE(0, tabSelected, TPoleString, .atrybut = true);
    POLE(1, zoomScale, TPoleInteger, .atrybut = true);
    POLE(2, zoomScaleNormal, TPoleInteger, .atrybut = true);
    POLE(3, workbookViewId, TPoleInteger, .atrybut = true);
    PODOBIEKT(4, selection, TShViewsShViewSelect);
};

class TSheetViews : public TObiekt {
    KLASA(TSheetViews, TObiekt);
    PODOBIEKT(0, sheetView, TSheetViewsSheetView);
};

class TSheetFormatPr : public TObiekt {
    KLASA(TSheetFormatPr, TObiekt);
    POLE(0, defaultRowHeight, TPoleDouble, .atrybut = true);
    POLE(1, dyDescent, TPoleDouble, .xml = u"x14ac:dyDescent", .atrybut = true);
};

class TColsCol : public TObiekt {
    KLASA(TColsCol, TObiekt);
    POLE(0, min, TPoleInteger, .atrybut = true);
    POLE(1, max, TPoleInteger, .atrybut = true);
    POLE(2, width, TPoleDouble, .atrybut = true);
    POLE(3, style, TPoleInteger, .atrybut = true);
    POLE(4, hidden, TPoleString, .atrybut = true);
    POLE(5, bestFit, TPoleString, .atrybut = true);
    POLE(6, customWidth, TPoleString, .atrybut = true);
};

class TListaColsCol : public TListaTyp<TColsCol> {
    LISTA(TListaColsCol);
};

class TCols : public TObiekt {
    KLASA(TCols, TObiekt);
    PODOBIEKT(0, col, TListaColsCol);
};

class TListaDimension : public TListaTyp<TDimension> {
    LISTA(TListaDimension);
};

class TMergeCells : public TObiekt {
    KLASA(TMergeCells, TObiekt);
    POLE(0, count, TPoleInteger, .atrybut = true);
    PODOBIEKT(1, mergeCell, TListaDimension);

    const TBlokKomorek* DajPolaczona(int kolumna, int wiersz) const;  // none: the cell stands alone
    TBlokKomorek Polacz(TBlokKomorek zakres);  // takes in all that overlap it, and gives the whole

private:
    int FIlePolaczonych = 0, FOstatniWiersz = 0;  // as Polacz has left them
};

class TPhoneticPr : public TObiekt {
    KLASA(TPhoneticPr, TObiekt);
    POLE(0, fontId, TPoleInteger, .atrybut = true);
    POLE(1, _type, TPoleString, .xml = u"type", .atrybut = true);
};

class TPageMargins : public TObiekt {
    KLASA(TPageMargins, TObiekt);
    POLE(0, left, TPoleDouble, .atrybut = true);
    POLE(1, right, TPoleDouble, .atrybut = true);
    POLE(2, top, TPoleDouble, .atrybut = true);
    POLE(3, bottom, TPoleDouble, .atrybut = true);
    POLE(4, header, TPoleDouble, .atrybut = true);
    POLE(5, footer, TPoleDouble, .atrybut = true);
};

class THeaderFooter : public TObiekt {
    KLASA(THeaderFooter, TObiekt);
    POLE(0, differentOddEven, TPoleString, .atrybut = true);
    POLE(1, differentFirst, TPoleString, .atrybut = true);
    POLE(2, scaleWithDoc, TPoleString, .atrybut = true);
    POLE(3, alignWithMargins, TPoleString, .atrybut = true);
    POLE(4, oddHeader, TPoleString);
};

class TWorksheet : public TObiekt {
    KLASA(TWorksheet, TObiekt);
    POLE(0, xmlns, TPoleString, .atrybut = true);
    POLE(1, r, TPoleString, .xml = u"xmlns:r", .atrybut = true);
    POLE(2, mc, TPoleString, .xml = u"xmlns:mc", .atrybut = true);
    POLE(3, Ignorable, TPoleString, .xml = u"mc:Ignorable", .atrybut = true);
    POLE(4, x14ac, TPoleString, .xml = u"xmlns:x14ac", .atrybut = true);
    POLE(5, xr, TPoleString, .xml = u"xmlns:xr", .atrybut = true);
    POLE(6, xr2, TPoleString, .xml = u"xmlns:xr2", .atrybut = true);
    POLE(7, xr3, TPoleString, .xml = u"xmlns:xr3", .atrybut = true);
    POLE(8, uid, TPoleString, .xml = u"xr:uid", .atrybut = true);
    PODOBIEKT(9, dimension, TDimension);
    PODOBIEKT(10, sheetViews, TSheetViews);
    PODOBIEKT(11, sheetFormatPr, TSheetFormatPr);
    PODOBIEKT(12, cols, TCols);
    PODOBIEKT(13, sheetData, TSheetData);
    PODOBIEKT(14, mergeCells, TMergeCells);
    PODOBIEKT(15, phoneticPr, TPhoneticPr);
    PODOBIEKT(16, pageMargins, TPageMargins);
    PODOBIEKT(17, headerFooter, THeaderFooter);

    // In the mode tzxWierszowy the file stays open, and WczytajWiersz fetches the cells of one row from it.
    void WczytajZPlikuXML(const QString& nazwaPliku, const TOpcjeOdczytuXML& opcje = {}, TStream* strumien = nullptr);
    void PrzejmijPlik(std::unique_ptr<TStream> plik);
    void WczytajWiersz(TSheetDataRow& wiersz);

    // Both come before writing: the first drops the rows without cells and sets the dimension.
    void ZaktualizujDane();
    void UzupelnijDane();
    void UsunPusteWiersze();

    TColsCol* DajDaneKolumny(int kolumna);                                   // none when nothing is said of it
    void WpiszDaneKolumny(int kolumna, int nrPola, const QString& wartosc);  // a field of TColsCol
    void WpiszStylKolGdyBrak(int kolumna, TSheetDataRowC& celka);

    void ZerujDane() override;
    QString AliasXMLPolaNr(int nrPola) const override;

private:
    std::unique_ptr<TStream> FPlikDanych;
};

class TListaWorksheet : public TListaTyp<TWorksheet> {
    LISTA(TListaWorksheet);
};

std::unique_ptr<TStream> OtworzCzescXLSX(const QString& nazwaPliku);  // EFCreateError
