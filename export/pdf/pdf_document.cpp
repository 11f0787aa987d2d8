#include "export/pdf/pdf_document.h"
#include "base/core/errors.h"
#include "base/system/files.h"
#include "export/pdf/file_structure.h"
#include "export/pdf/page_text.h"
#include <QBuffer>
#include <QFile>
#include <QImage>
#include <QRegularExpression>
#include <mutex>
#include <poppler-document.h>
#include <poppler-page-renderer.h>
#include <poppler-page.h>

constexpr double PunktowNaCal = 72;
constexpr double NajwiecejPikseli = 100e6;

TQVQuickPDF::TQVQuickPDF() {
    // The library would print what it dislikes in a document on the application's terminal.
    static std::once_flag raz;
    std::call_once(raz, [] { poppler::set_debug_error_function([](const std::string&, void*) {}, nullptr); });
}

TQVQuickPDF::~TQVQuickPDF() = default;

int TQVQuickPDF::LoadFromFile(const QString& nazwaPliku) {
    QFile plik(nazwaPliku);
    if (plik.open(QFile::ReadOnly)) return LoadFromString(plik.readAll());
    FBlad = plik.exists() ? bpPlikNiedostepny : bpBrakPliku;
    return 0;
}

int TQVQuickPDF::LoadFromStream(TStream& strumien) { return LoadFromString(strumien.ReadToEnd()); }

// The library reserves a table up to the highest number of an object, so one damaged number can take gigabytes.
static bool MowiOMilionieObiektow(const QByteArray& tresc) {
    static const QRegularExpression milion(uR"(
        (?<!\d) 0*+ \d{7,}+ (?: \s++ \d++ \s*+ obj                         # the number of an object
                              | (?:\s++\d++)? \s++ \d{10}\s\d{5}\s[nf] )  # the head of a table of objects
        | /XRef [^>]{0,300}? /Size\s*+\d{7} | /Size\s*+\d{7} [^>]{0,300}? /XRef  # the size of a packed table
        )"_s,
        QRegularExpression::ExtendedPatternSyntaxOption);
    return milion.match(QString::fromLatin1(tresc)).hasMatch();
}

int TQVQuickPDF::LoadFromString(const QByteArray& tresc) {
    QByteArray wlasna(tresc.constData(), tresc.size());  // the caller's may be a mere view
    std::unique_ptr<poppler::document> dokument;
    if (std::in_range<int>(wlasna.size()) && !MowiOMilionieObiektow(wlasna))
        dokument.reset(poppler::document::load_from_raw_data(wlasna.constData(), int(wlasna.size())));
    FBlad = !dokument ? bpToNiePDF : dokument->is_locked() ? bpNieznaneHaslo : bpBrak;
    if (FBlad != bpBrak) return 0;
    FDokument = std::move(dokument);
    FTresc = std::move(wlasna);
    FZmierzonaStrona = 0;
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

int TQVQuickPDF::DAOpenFromStream(TStream& strumien) {
    auto dokument = std::make_unique<TQVQuickPDF>();
    dokument->LoadFromStream(strumien);
    FBlad = dokument->FBlad;
    if (FBlad != bpBrak) return 0;
    FOtwarte.emplace(++FOstatniUchwyt, std::move(dokument));
    return FOstatniUchwyt;
}

TQVQuickPDF& TQVQuickPDF::Otwarty(int uchwyt) {
    if (uchwyt == 0) return *this;
    const auto dokument = FOtwarte.find(uchwyt);
    if (dokument == FOtwarte.end()) ZglosBladFmt(u"błędny uchwyt pliku = %d", {uchwyt});
    return *dokument->second;
}

// ---- Pages

int TQVQuickPDF::PageCount() const { return FDokument ? FDokument->pages() : 0; }

std::unique_ptr<poppler::page> TQVQuickPDF::Strona(int nrStrony) const {
    std::unique_ptr<poppler::page> strona(JestStrona(nrStrony) ? FDokument->create_page(nrStrony - 1) : nullptr);
    if (!strona) ZglosBladFmt(u"błędny nr strony = %d", {nrStrony});
    return strona;
}

std::unique_ptr<poppler::page> TQVQuickPDF::StronaDoRysowania(int nrStrony) const {
    auto strona = Strona(nrStrony);
    if (nrStrony != FZmierzonaStrona && ZbytZlozonaStronaPDF(FTresc, nrStrony))
        ZglosBladFmt(u"zbyt złożona strona nr %d", {nrStrony});
    FZmierzonaStrona = nrStrony;
    return strona;
}

static QSizeF Rozmiar(const poppler::page& strona) {
    const QSizeF rozmiar(strona.page_rect().width(), strona.page_rect().height());
    const bool naBoku =
        strona.orientation() == poppler::page::landscape || strona.orientation() == poppler::page::seascape;
    return naBoku ? rozmiar.transposed() : rozmiar;
}

double TQVQuickPDF::PageWidth(int nrStrony) const { return Rozmiar(*Strona(nrStrony)).width(); }
double TQVQuickPDF::PageHeight(int nrStrony) const { return Rozmiar(*Strona(nrStrony)).height(); }

QString TQVQuickPDF::GetPageText(int nrStrony, int tryb, const TObszarPDF& obszar) const {
    const auto strona = StronaDoRysowania(nrStrony);
    if (tryb == ttpStrona) return TekstStronyPDF(*strona);
    const double wysokosc = Rozmiar(*strona).height();
    const QRectF prostokat(obszar.Lewy, wysokosc - obszar.Gorny, obszar.Szerokosc, obszar.Wysokosc);
    return tryb == ttpNapisy ? NapisyObszaruPDF(*strona, prostokat, wysokosc) : TekstObszaruPDF(*strona, prostokat);
}

int TQVQuickPDF::RenderPageToStream(int nrStrony, double dpi, int format, TStream& cel) const {
    const auto strona = StronaDoRysowania(nrStrony);
    const QSizeF piksele = (Rozmiar(*strona) * (dpi / PunktowNaCal)).expandedTo({1, 1});
    if (!(dpi > 0 && piksele.width() * piksele.height() <= NajwiecejPikseli)) return 0;
    poppler::page_renderer rysownik;
    rysownik.set_render_hints(poppler::page_renderer::antialiasing | poppler::page_renderer::text_antialiasing);
    const poppler::image obraz = rysownik.render_page(strona.get(), dpi, dpi);
    if (!obraz.is_valid()) return 0;

    const QImage widok(reinterpret_cast<const uchar*>(obraz.const_data()), obraz.width(), obraz.height(),
        obraz.bytes_per_row(), QImage::Format_RGB32);
    QBuffer plik;
    if (!widok.save(&plik, format == fspPNG ? "PNG" : format == fspJPEG ? "JPEG" : "BMP")) return 0;
    cel.WriteBuffer(plik.data());
    return 1;
}

// ---- The structure of the file

static QByteArray ZBledemPDF(const std::function<QByteArray()>& praca) {
    try {
        return praca();
    } catch (const std::exception& blad) {
        ZglosBladFmt(u"uszkodzony PDF: %s", {QString::fromUtf8(blad.what())});
    }
}

QByteArray TQVQuickPDF::GetPageContentToString(int nrStrony) const {
    Strona(nrStrony);
    return ZBledemPDF([&] { return ZrodloStronyPDF(FTresc, nrStrony); });
}

void TQVQuickPDF::UsunStrony(const std::function<bool(int)>& usunac) {
    if (LoadFromString(ZBledemPDF([&] { return PDFBezStron(FTresc, usunac); })) != 1) ZglosBlad(LastErrorCodeStr());
}

void TQVQuickPDF::DeletePages(int odStrony, int ile) {
    if (ile > 0 && JestStrona(odStrony)) UsunStrony([=](int nr) { return nr >= odStrony && nr - odStrony < ile; });
}

void TQVQuickPDF::UsunStronyOprocz(int nrStrony) {
    Strona(nrStrony);
    if (PageCount() > 1) UsunStrony([=](int nr) { return nr != nrStrony; });
}
