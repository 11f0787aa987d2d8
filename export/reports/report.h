// Printed reports: bands of elements, filled record by record. Each page is recorded once and replayed alike on the
// screen, on a printer and in a PDF file. Lengths are pixels at 96 to the inch. Fonts need a Qt application.
//
//     TRaport raport;
//     auto& etykieta = raport.Szczegoly.Dodaj<TQVQRLabelWide>();
//     raport.OnNeedData = [&](bool& saDane) {
//         saDane = nr < wiersze.size();
//         if (saDane) etykieta.SetCaption(wiersze[nr++]);
//     };
#pragma once

#include "export/reports/printers.h"
#include <QColor>
#include <QFont>
#include <QPicture>
#include <QPointer>
#include <map>

class QPagedPaintDevice;
class TPasmoRaportu;
class TRaport;

constexpr int RozdzielczoscRaportu = 96;
constexpr QSize StronaA4(794, 1123);

QFont CzcionkaRaportu(const QString& nazwa, int punkty, bool pogrubiona = false);

struct TRamkaElementu {
    bool DrawLeft = false, DrawTop = false, DrawRight = false, DrawBottom = false;
    int Width = 1;  // in points
    QColor Color = Qt::black;

    int Piksele() const { return qRound(Width * RozdzielczoscRaportu / 72.0); }
    void Rysuj(QPainter& plotno, const QRect& wokol) const;
};

class TElementRaportu {
public:
    virtual ~TElementRaportu() = default;

    virtual void Przygotuj() {}  // before each run of the report
    // At its place in a band whose corner is there.
    virtual void DrukujNaPlotnie(QPoint rogPasma) = 0;
    virtual bool PrintFinished() const { return true; }  // false: the rest goes on the next page

    TPasmoRaportu* Pasmo() const { return FPasmo; }

    int Left = 0, Top = 0, Width = 0, Height = 0;
    Qt::AlignmentFlag Alignment = Qt::AlignLeft;
    bool AlignToBand = false;  // it stands in the band as its text stands in it
    bool Transparent = false;
    QColor Color = Qt::white;
    QFont Font = CzcionkaRaportu(u"Arial"_s, 10);
    QColor FontColor = Qt::black;
    TRamkaElementu Frame;
    int Zoom = 100;

private:
    friend class TPasmoRaportu;
    TPasmoRaportu* FPasmo = nullptr;
};

class TPasmoRaportu {
public:
    explicit TPasmoRaportu(TRaport& raport) : Raport(raport) {}

    template<class T> T& Dodaj() {
        FElementy.push_back(std::make_unique<T>());
        FElementy.back()->FPasmo = this;
        return static_cast<T&>(*FElementy.back());
    }

    // For the elements, while the band is being printed.
    int DolnaGranica() const { return FGora + Height + FRozszerzenie; }
    bool MoznaRozszerzyc(int oIle) const;
    void Rozszerz(int oIle) { FRozszerzenie += oIle; }

    TRaport& Raport;
    int Height = 0;

private:
    friend class TRaport;
    bool Drukuj(QPoint rog, int granica, bool dokonczenie);  // false: something is left over

    std::vector<std::unique_ptr<TElementRaportu>> FElementy;
    int FGora = 0, FRozszerzenie = 0, FGranica = 0;
};

class TRaport {
public:
    TRaport() = default;
    virtual ~TRaport() = default;
    Q_DISABLE_COPY_MOVE(TRaport)

    QString Name;  // under which its printer is remembered
    QString ReportTitle;
    QStringList Description;  // a symbol and a description, for the repository of documents
    int Tag = 0;
    QPointer<QObject> ParentForm;
    bool Landscape = false;
    int Margines = 38;
    TUstawieniaDrukarki PrinterSettings;

    TPasmoRaportu Tytul{*this}, Szczegoly{*this}, Stopka{*this};  // once, for each record, on each page

    TZdarzenie<void()> BeforePrint;
    TZdarzenie<void(bool& saDane)> OnNeedData;  // fills the elements with the next record
    TZdarzenie<void()> OnPreview;               // Preview is about to make the pages
    TZdarzenie<void()> OnPageAvailable;         // one more of them is there

    // ---- Pages. All of these fail with BladNumeruDrukarki when the report's printer is gone.
    void Prepare();
    void Preview();
    void Cancel() { FPrzerwany = true; }        // from an event: no more records are asked for
    bool Available() const { return FGotowy; }  // all pages are there
    int PageCount() const { return int(FStrony.size()); }
    QSize RozmiarStrony() const { return Landscape ? StronaA4.transposed() : StronaA4; }
    int SzerokoscPasm() const { return RozmiarStrony().width() - 2 * Margines; }
    void RysujStrone(QPainter& plotno, int nrStrony, double skala) const;  // from 1, at the corner of the canvas

    // ---- Output. A file gets its new content only when all of it is written; false: it could not be.
    void Print();  // makes the pages anew; when that fails, the former ones stay
    void DrukujGotoweStrony();
    bool ZapiszPDF(const QString& plik, double skala = 1) const;  // the scale multiplies the resolution
    bool ZapiszCSV(const QString& plik);                          // texts that stand side by side are a row

    // ---- For the elements.
    int PageNumber() const { return FNrStrony; }
    QPainter* Plotno() const { return FPlotno; }  // none in a pass that draws nothing
    void EksportujTekst(QPoint gdzie, const QString& tekst);

private:
    void Wykonaj(bool rysuj);
    void DrukujPasmo(TPasmoRaportu& pasmo);
    void ZacznijStrone();
    void ZakonczStrone();
    int GoraStopki() const { return RozmiarStrony().height() - Margines - Stopka.Height; }
    void WyslijStrony(QPagedPaintDevice& cel, QPainter& plotno, int pierwsza, int ostatnia) const;

    std::vector<QPicture> FStrony;
    QPicture FBiezaca;
    QPainter* FPlotno = nullptr;
    std::map<std::pair<int, int>, std::multimap<int, QString>>* FEksport = nullptr;  // by page and y, then by x
    int FNrStrony = 0, FY = 0;
    bool FGotowy = false, FPrzerwany = false, FTrwa = false;
};
