/*
 * Keeps a PDF as its bytes together with one page that has been read, and answers questions about
 * pages from these. Loading reads page 1 at once, and Strona swaps the kept page when another is
 * asked for. Changes go through the bytes: a new file is built and loaded in place of the old.
 * Further documents can be opened under handles that belong to this one.
 */
#include "export/pdf/pdf_document.h"
#include "base/core/errors.h"
#include "base/system/files.h"
#include "export/pdf/page_text.h"
#include "export/pdf/reading_time.h"
#include <QBuffer>
#include <QFile>

// A PDF point is 1/72 of an inch.
constexpr double PunktowNaCal = 72;
constexpr double NajwiecejPikseli = 25e6;  // A4 with 500 in an inch

int TQVQuickPDF::LoadFromFile(const QString& nazwaPliku) {
    QFile plik(nazwaPliku);
    if (plik.open(QFile::ReadOnly)) return LoadFromString(plik.readAll());
    FBlad = plik.exists() ? bpPlikNiedostepny : bpBrakPliku;
    return 0;
}

int TQVQuickPDF::LoadFromStream(TStream& strumien) { return LoadFromString(strumien.ReadToEnd()); }

// Answers 1 or 0, with the reason in FBlad. A failed load changes nothing else, so the former
// document stays usable.
int TQVQuickPDF::LoadFromString(const QByteArray& tresc) {
    constexpr int Pierwsza = 1;  // most documents have no other
    TOdczytPDF odczyt = OdczytajStronePDF(tresc, Pierwsza);
    FBlad = !odczyt.JestPDF ? bpToNiePDF : odczyt.ZHaslem ? bpNieznaneHaslo : bpBrak;
    if (FBlad != bpBrak) return 0;
    FTresc = QByteArray(tresc.constData(), tresc.size());  // the caller's may be a mere view
    FIleStron = odczyt.IleStron;
    FStrona = std::move(odczyt.Strona);
    FNrStrony = Pierwsza;
    return 1;
}

QString TQVQuickPDF::LastErrorCodeStr() const {
    switch (FBlad) {
    case bpPlikNiedostepny: return u"plik niedostępny"_s;
    case bpNieznaneHaslo: return u"nieznane hasło"_s;
    case bpToNiePDF: return u"to nie jest PDF"_s;
    case bpBrakPliku: return u"brak pliku"_s;
    default: return u"nieznany błąd = "_s + QString::number(FBlad);
    }
}

void TQVQuickPDF::SaveToFile(const QString& nazwaPliku) const {
    ZapiszPlik(nazwaPliku, [this](TStream& plik) { plik.WriteBuffer(FTresc); });
}

// A document that fails to load is dropped and uses up no handle, but its error is taken over for
// LastErrorCodeStr.
int TQVQuickPDF::DAOpenFromStream(TStream& strumien) {
    auto dokument = std::make_unique<TQVQuickPDF>();
    dokument->LoadFromStream(strumien);
    FBlad = dokument->FBlad;
    if (FBlad != bpBrak) return 0;
    FOtwarte.emplace(++FOstatniUchwyt, std::move(dokument));
    return FOstatniUchwyt;
}

TQVQuickPDF& TQVQuickPDF::Otwarty(int uchwyt) {
    // 0 stands for this document itself.
    if (uchwyt == 0) return *this;
    const auto dokument = FOtwarte.find(uchwyt);
    if (dokument == FOtwarte.end()) ZglosBladFmt(u"błędny uchwyt pliku = %d", {uchwyt});
    return *dokument->second;
}

// ---- Pages

const TStronaPDF& TQVQuickPDF::Strona(int nrStrony) const {
    if (JestStrona(nrStrony) && nrStrony != FNrStrony) {
        FStrona = OdczytajStronePDF(FTresc, nrStrony).Strona;
        // Noted even when the page could not be read: the next call then reports the error without
        // reading again.
        FNrStrony = nrStrony;
    }
    if (!JestStrona(nrStrony) || !FStrona) ZglosBladFmt(u"błędny nr strony = %d", {nrStrony});
    return *FStrona;
}

double TQVQuickPDF::PageWidth(int nrStrony) const { return Strona(nrStrony).Rozmiar.width(); }
double TQVQuickPDF::PageHeight(int nrStrony) const { return Strona(nrStrony).Rozmiar.height(); }

QString TQVQuickPDF::GetPageText(int nrStrony, int tryb, const TObszarPDF& obszar) const {
    const TStronaPDF& strona = Strona(nrStrony);
    if (tryb == ttpStrona) return strona.Tekst;
    // Gorny is measured from the lower edge and the rectangle from the upper: on a page 842 high,
    // 700 becomes 142.
    const QRectF prostokat(obszar.Lewy, strona.Rozmiar.height() - obszar.Gorny, obszar.Szerokosc, obszar.Wysokosc);
    return tryb == ttpNapisy ? NapisyObszaruPDF(strona, prostokat) : TekstObszaruPDF(strona, prostokat);
}

int TQVQuickPDF::RenderPageToStream(int nrStrony, double dpi, int format, TStream& cel) const {
    const TCzasCzytaniaPDF czas;
    // A side shorter than a pixel counts as one, so the product cannot hide a very long other
    // side.
    const QSizeF piksele = (Strona(nrStrony).Rozmiar * (dpi / PunktowNaCal)).expandedTo({1, 1});
    // Written as a negation so that a dpi that is not a number is refused too.
    if (!(dpi > 0 && piksele.width() * piksele.height() <= NajwiecejPikseli)) return 0;
    // The picture is finished here first, so cel gets nothing when saving fails.
    QBuffer plik;
    if (!NarysujStronePDF(FTresc, nrStrony, dpi)
             .save(&plik,
                 format == fspPNG        ? "PNG"
                     : format == fspJPEG ? "JPEG"
                                         : "BMP"))
        return 0;
    cel.WriteBuffer(plik.data());
    return 1;
}

QByteArray TQVQuickPDF::GetPageContentToString(int nrStrony) const {
    const TCzasCzytaniaPDF czas;
    // Called for its check alone: a wrong number is reported here.
    Strona(nrStrony);
    return ZrodloStronyPDF(FTresc, nrStrony);
}

// A count below 1 or a first page that does not exist changes nothing. Loading the result also
// renews the page count and the kept page.
void TQVQuickPDF::DeletePages(int odStrony, int ile) {
    const TCzasCzytaniaPDF czas;
    if (ile > 0 && JestStrona(odStrony) && LoadFromString(PDFBezStron(FTresc, odStrony, ile)) != 1)
        ZglosBlad(LastErrorCodeStr());
}

void TQVQuickPDF::UsunStronyOprocz(int nrStrony) {
    const TCzasCzytaniaPDF czas;
    // Without this check, page 9 of 5 would lead to the deletion of pages from 1 on.
    Strona(nrStrony);
    // The pages behind go first, since deleting those in front renumbers the rest. To keep 3 of 5,
    // two go from 4 on and then two from 1 on.
    DeletePages(nrStrony + 1, PageCount() - nrStrony);
    DeletePages(1, nrStrony - 1);
}
