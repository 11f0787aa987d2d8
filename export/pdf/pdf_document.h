// A PDF in memory: its pages, their texts by place, their pictures. Pages count from 1, and places are in points from
// the lower left corner. A rotated page is measured and read as a viewer shows it. One thread uses one document.
#pragma once

#include "base/core/text.h"
#include <functional>
#include <map>
#include <memory>

class TStream;
namespace poppler {
class document;
class page;
}  // namespace poppler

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
    TQVQuickPDF();
    ~TQVQuickPDF();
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

    int PageCount() const;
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
    std::unique_ptr<poppler::page> Strona(int nrStrony) const;
    std::unique_ptr<poppler::page> StronaDoRysowania(int nrStrony) const;  // an error when that would never end
    void UsunStrony(const std::function<bool(int nrStrony)>& usunac);

    QByteArray FTresc;  // the reader works on it in place
    std::unique_ptr<poppler::document> FDokument;
    mutable int FZmierzonaStrona = 0;  // the last one that was found fit for drawing
    TBladPDF FBlad = bpBrak;
    std::map<int, std::unique_ptr<TQVQuickPDF>> FOtwarte;
    int FOstatniUchwyt = 0;
};
