// A PDF in memory: its pages, their texts by place, their pictures. Pages count from 1, and places are in points from
// the lower left corner. A rotated page is measured and read as a viewer shows it. One thread uses one document.
#pragma once

#include "export/pdf/pdf_program.h"
#include <map>
#include <memory>

class TStream;

enum TBladPDF { bpBrak = 0, bpPlikNiedostepny = 401, bpNieznaneHaslo = 404, bpToNiePDF = 409, bpBrakPliku = 411 };

enum TTrybTekstuPDF {
    ttpStrona = 0,  // the whole page in lines, as they are laid out
    ttpNapisy = 3,  // a line for each piece of text in the area: font, colour, size, four corners, text
    ttpObszar = 7,  // the text of the area in lines
};

enum TFormatStronyPDF { fspBMP = 0, fspJPEG = 1, fspPNG = 5 };

struct TObszarPDF {
    double Lewy = 0, Gorny = 0, Szerokosc = 0, Wysokosc = 0;
};

class TQVQuickPDF {
public:
    TQVQuickPDF() = default;
    Q_DISABLE_COPY_MOVE(TQVQuickPDF)

    // These answer 1 when the document is loaded. After a failure the former one stays.
    int LoadFromFile(const QString& nazwaPliku);
    int LoadFromStream(TStream& strumien);
    int LoadFromString(const QByteArray& tresc);
    int LastErrorCode() const { return FBlad; }
    QString LastErrorCodeStr() const;

    const QByteArray& SaveToString() const { return FTresc; }
    void SaveToFile(const QString& nazwaPliku) const;

    // Further documents may be open beside the loaded one. Each is known by its handle; 0 means a failure.
    int DAOpenFromStream(TStream& strumien);
    void DACloseFile(int uchwyt) { FOtwarte.erase(uchwyt); }
    TQVQuickPDF& Otwarty(int uchwyt);  // 0 is the loaded one

    int PageCount() const { return FIleStron; }
    bool JestStrona(int nrStrony) const { return nrStrony >= 1 && nrStrony <= PageCount(); }

    // These raise an error for a page that the document does not have.
    double PageWidth(int nrStrony) const;
    double PageHeight(int nrStrony) const;
    QString GetPageText(int nrStrony, int tryb, const TObszarPDF& obszar = {}) const;
    QByteArray GetPageContentToString(int nrStrony) const;
    int RenderPageToStream(int nrStrony, double dpi, int format, TStream& cel) const;  // 1 when it is written
    void UsunStronyOprocz(int nrStrony);

    void DeletePages(int odStrony, int ile);  // those of them that are there

private:
    const TStronaPDF& Strona(int nrStrony) const;

    QByteArray FTresc;
    int FIleStron = 0;
    mutable int FNrStrony = 0;  // of the page that was read last
    mutable std::optional<TStronaPDF> FStrona;
    TBladPDF FBlad = bpBrak;
    std::map<int, std::unique_ptr<TQVQuickPDF>> FOtwarte;
    int FOstatniUchwyt = 0;
};
