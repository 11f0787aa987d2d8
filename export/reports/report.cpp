/*
 * Runs a report and sends its pages out. Wykonaj asks for one record after another and prints the
 * bands downwards from FY; ZacznijStrone and ZakonczStrone enclose each page. Prepare records the
 * pages as pictures in FStrony, which the screen, printer and PDF output replay. ZapiszCSV makes
 * the same pass without a painter and collects the texts instead.
 */
#include "export/reports/report.h"
#include "base/core/errors.h"
#include "base/text/text_changes.h"
#include <QGuiApplication>
#include <QPainter>
#include <QPdfWriter>
#include <QPrinter>
#include <QSaveFile>
#include <QScopeGuard>

// 10 points are 13.33 pixels and become 13. The style hint matters when the named family is not
// installed.
QFont CzcionkaRaportu(const QString& nazwa, int punkty, bool pogrubiona) {
    QFont czcionka(nazwa);
    czcionka.setStyleHint(nazwa.startsWith(u"Courier") ? QFont::TypeWriter : QFont::SansSerif);
    // In pixels and without hinting, a text is as wide on every device as it was when it was wrapped.
    czcionka.setPixelSize(qRound(punkty * RozdzielczoscRaportu / 72.0));
    czcionka.setHintingPreference(QFont::PreferNoHinting);
    czcionka.setBold(pogrubiona);
    return czcionka;
}

// Bars lie inside the rectangle. QRect::right() is the last pixel within it, so at x 10 and width
// 100 a bar one pixel thick stands at 109.
void TRamkaElementu::Rysuj(QPainter& plotno, const QRect& wokol) const {
    const int grubosc = Piksele();
    if (DrawLeft) plotno.fillRect(wokol.x(), wokol.y(), grubosc, wokol.height(), Color);
    if (DrawTop) plotno.fillRect(wokol.x(), wokol.y(), wokol.width(), grubosc, Color);
    if (DrawRight) plotno.fillRect(wokol.right() + 1 - grubosc, wokol.y(), grubosc, wokol.height(), Color);
    if (DrawBottom) plotno.fillRect(wokol.x(), wokol.bottom() + 1 - grubosc, wokol.width(), grubosc, Color);
}

// With the bottom at 1060 and the limit at 1075, a line of 16 is refused; the label then stops and
// continues on the next page.
bool TPasmoRaportu::MoznaRozszerzyc(int oIle) const {
    // What does not fit on an empty page is cut off, or pages would be begun for it for ever.
    const bool pierwszyWiersz = FGora == Raport.Margines && FRozszerzenie == 0;
    return pierwszyWiersz || DolnaGranica() + oIle <= FGranica;
}

// The stretch starts from zero on each page, and elements share it in the order they were added. A
// continuation prints only those with something left.
bool TPasmoRaportu::Drukuj(QPoint rog, int granica, bool dokonczenie) {
    FGora = rog.y();
    FGranica = granica;
    FRozszerzenie = 0;
    bool wszystko = true;
    for (const auto& element : FElementy) {
        if (!dokonczenie || !element->PrintFinished()) element->DrukujNaPlotnie(rog);
        wszystko &= element->PrintFinished();
    }
    return wszystko;
}

void TRaport::Prepare() { Wykonaj(true); }

void TRaport::Preview() {
    if (OnPreview) OnPreview();
    Prepare();
}

void TRaport::Wykonaj(bool rysuj) {
    if (!qobject_cast<QGuiApplication*>(QCoreApplication::instance()))
        ZglosBlad(u"Raportu nie można przygotować bez środowiska graficznego."_s);
    // Events run inside the pass and may call this again. The check stands before the guard, which
    // would otherwise clear the state of the pass still running.
    if (FTrwa) ZglosBlad(u"Wydruk nie jest jeszcze gotowy."_s);
    if (PrinterSettings.PrinterIndex >= 0 && PrinterSettings.NazwaDrukarki().isEmpty())
        ZglosBlad(BladNumeruDrukarki.toString());

    QPainter plotno;
    // Declared after the painter, so it runs first and FPlotno never points to a destroyed one.
    const auto koniec = qScopeGuard([this] {
        FPlotno = nullptr;
        FTrwa = false;
    });
    FTrwa = true;
    FPrzerwany = false;
    FNrStrony = 0;
    // A pass that draws nothing leaves the recorded pages and FGotowy alone.
    if (rysuj) {
        FPlotno = &plotno;
        FGotowy = false;
        FStrony.clear();
    }
    // Comes before Przygotuj, so that properties changed in the event count when the captions are
    // formatted.
    if (BeforePrint) BeforePrint();
    for (const TPasmoRaportu* pasmo : {&Tytul, &Szczegoly, &Stopka}) {
        for (const auto& element : pasmo->FElementy)
            element->Przygotuj();
    }

    ZacznijStrone();
    DrukujPasmo(Tytul);
    while (OnNeedData && !FPrzerwany) {
        bool saDane = false;
        OnNeedData(saDane);
        if (!saDane) break;
        DrukujPasmo(Szczegoly);
    }
    // Runs after a cancel too, so the last page is closed and kept, though FGotowy stays false.
    ZakonczStrone();
    if (rysuj) FGotowy = !FPrzerwany;
}

void TRaport::DrukujPasmo(TPasmoRaportu& pasmo) {
    // A band at the top of a page never moves on, however tall it is. With GoraStopki at 1085, a
    // band of 20 at 1070 would reach 1090 and gets a new page.
    bool nowaStrona = FY > Margines && FY + pasmo.Height > GoraStopki();
    for (bool dokonczenie = false; !FPrzerwany; dokonczenie = nowaStrona = true) {
        if (nowaStrona) {
            ZakonczStrone();
            ZacznijStrone();
        }
        const bool wszystko = pasmo.Drukuj({Margines, FY}, GoraStopki(), dokonczenie);
        FY = pasmo.DolnaGranica();
        if (wszystko) return;
    }
}

void TRaport::ZacznijStrone() {
    ++FNrStrony;
    FY = Margines;
    if (!FPlotno) return;
    FBiezaca = QPicture();
    FPlotno->begin(&FBiezaca);
}

void TRaport::ZakonczStrone() {
    // The footer may stretch to the paper's edge, and what still does not fit is dropped. It must
    // be printed before the painter ends.
    Stopka.Drukuj({Margines, GoraStopki()}, RozmiarStrony().height(), false);
    if (!FPlotno) return;
    FPlotno->end();
    // Stored before the event, so PageCount already includes the page there.
    FStrony.push_back(FBiezaca);
    if (OnPageAvailable) OnPageAvailable();
}

// A number outside 1 to PageCount throws std::out_of_range.
void TRaport::RysujStrone(QPainter& plotno, int nrStrony, double skala) const {
    const QPicture& strona = FStrony.at(size_t(nrStrony) - 1);
    plotno.save();
    // A picture that is played scales itself by the resolution of the device; that is taken back.
    plotno.scale(skala * strona.logicalDpiX() / plotno.device()->logicalDpiX(),
        skala * strona.logicalDpiY() / plotno.device()->logicalDpiY());
    plotno.drawPicture(0, 0, strona);
    plotno.restore();
}

static QPageLayout UkladStrony(bool poziomo) {
    return {QPageSize(QPageSize::A4), poziomo ? QPageLayout::Landscape : QPageLayout::Portrait, QMarginsF()};
}

// The painter already stands on a first page, so newPage comes only between pages. At 600 dots per
// inch the scale is 6.25.
void TRaport::WyslijStrony(QPagedPaintDevice& cel, QPainter& plotno, int pierwsza, int ostatnia) const {
    for (int nr = pierwsza; nr <= ostatnia; ++nr) {
        if (nr > pierwsza && !cel.newPage()) ZglosBlad(BladPrzerwaniaWydruku.toString());
        RysujStrone(plotno, nr, double(cel.logicalDpiX()) / RozdzielczoscRaportu);
    }
}

void TRaport::Print() {
    QScopeGuard przywroc([this, strony = FStrony, gotowy = FGotowy] {  // a preview goes on showing them
        FStrony = strony;
        FGotowy = gotowy;
    });
    Prepare();
    // From here the new pages stay, even if sending them to the printer fails.
    przywroc.dismiss();
    DrukujGotoweStrony();
}

void TRaport::DrukujGotoweStrony() {
    QPrinter drukarka(QPrinter::HighResolution);
    PrinterSettings.WpiszDo(drukarka);
    drukarka.setFullPage(true);
    drukarka.setPageLayout(UkladStrony(Landscape));
    drukarka.setDocName(ReportTitle);
    if (drukarka.printerName().isEmpty() && drukarka.outputFileName().isEmpty())
        ZglosBlad(BladBrakuDrukarki.toString());

    QPainter plotno;
    if (!plotno.begin(&drukarka)) ZglosBlad(u"Printer selected is not valid"_s);
    const int pierwsza = std::max(PrinterSettings.FirstPage, 1);
    const int ostatnia = PrinterSettings.LastPage > 0 ? std::min(PrinterSettings.LastPage, PageCount()) : PageCount();
    // A printer that makes copies itself gets the pages once; for others they are sent again for
    // each copy.
    for (int kopia = 0; kopia < (drukarka.supportsMultipleCopies() ? 1 : drukarka.copyCount()); ++kopia) {
        if (kopia > 0) drukarka.newPage();
        WyslijStrony(drukarka, plotno, pierwsza, ostatnia);
    }
    if (!plotno.end() || drukarka.printerState() == QPrinter::Aborted || drukarka.printerState() == QPrinter::Error)
        ZglosBlad(BladPrzerwaniaWydruku.toString());
}

bool TRaport::ZapiszPDF(const QString& plik, double skala) const {
    QSaveFile cel(plik);
    if (!cel.open(QIODevice::WriteOnly)) return false;
    QPdfWriter pdf(&cel);
    pdf.setTitle(ReportTitle);
    pdf.setResolution(std::max(qRound(RozdzielczoscRaportu * skala), 1));
    pdf.setPageLayout(UkladStrony(Landscape));
    QPainter plotno(&pdf);
    WyslijStrony(pdf, plotno, 1, PageCount());
    // Ending the painter completes the PDF, so it must precede commit, which alone replaces the
    // old file.
    return plotno.end() && cel.commit();
}

// Texts at the same height of a page share a row, ordered by x. The multimap keeps both when even
// x is equal.
void TRaport::EksportujTekst(QPoint gdzie, const QString& tekst) {
    if (FEksport) (*FEksport)[{FNrStrony, gdzie.y()}].emplace(gdzie.x(), tekst);
}

bool TRaport::ZapiszCSV(const QString& plik) {
    std::remove_pointer_t<decltype(FEksport)> wiersze;
    // FEksport points to a local map, so it is cleared on every way out.
    const auto koniec = qScopeGuard([this] { FEksport = nullptr; });
    FEksport = &wiersze;
    Wykonaj(false);

    QSaveFile cel(plik);
    if (!cel.open(QIODevice::WriteOnly)) return false;
    for (const auto& [gdzie, teksty] : wiersze) {
        QStringList pola;
        for (const auto& [x, tekst] : teksty)
            pola += u'"' + PodwojZnak(u'"', tekst) + u'"';
        cel.write(StringNaPolskiAnsi(pola.join(u',')) + "\r\n");
    }
    return cel.commit();
}
