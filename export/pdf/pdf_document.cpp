#include "export/pdf/pdf_document.h"
#include "base/core/errors.h"
#include "base/system/files.h"
#include "export/pdf/page_text.h"
#include <QBuffer>
#include <QFile>
#include <QImage>
#include <poppler-document.h>
#include <poppler-page-renderer.h>
#include <poppler-page.h>
#include <qpdf/Pipeline.hh>
#include <qpdf/QPDF.hh>
#include <qpdf/QPDFPageDocumentHelper.hh>
#include <qpdf/QPDFWriter.hh>

constexpr double PunktowNaCal = 72;
constexpr double NajwiecejPikseli = 100e6;
constexpr qsizetype NajdluzszaTrescStrony = qsizetype(64) << 20;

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

int TQVQuickPDF::LoadFromString(const QByteArray& tresc) {
    QByteArray wlasna(tresc.constData(), tresc.size());  // the caller's may be a mere view
    std::unique_ptr<poppler::document> dokument;
    if (std::in_range<int>(wlasna.size()))
        dokument.reset(poppler::document::load_from_raw_data(wlasna.constData(), int(wlasna.size())));
    FBlad = !dokument ? bpToNiePDF : dokument->is_locked() ? bpNieznaneHaslo : bpBrak;
    if (FBlad != bpBrak) return 0;
    FDokument = std::move(dokument);
    FTresc = std::move(wlasna);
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

static QSizeF Rozmiar(const poppler::page& strona) {
    const QSizeF rozmiar(strona.page_rect().width(), strona.page_rect().height());
    const bool naBoku =
        strona.orientation() == poppler::page::landscape || strona.orientation() == poppler::page::seascape;
    return naBoku ? rozmiar.transposed() : rozmiar;
}

double TQVQuickPDF::PageWidth(int nrStrony) const { return Rozmiar(*Strona(nrStrony)).width(); }
double TQVQuickPDF::PageHeight(int nrStrony) const { return Rozmiar(*Strona(nrStrony)).height(); }

QString TQVQuickPDF::GetPageText(int nrStrony, int tryb, const TObszarPDF& obszar) const {
    const auto strona = Strona(nrStrony);
    if (tryb == ttpStrona) return TekstStronyPDF(*strona);
    const double wysokosc = Rozmiar(*strona).height();
    const QRectF prostokat(obszar.Lewy, wysokosc - obszar.Gorny, obszar.Szerokosc, obszar.Wysokosc);
    return tryb == ttpNapisy ? NapisyObszaruPDF(*strona, prostokat, wysokosc) : TekstObszaruPDF(*strona, prostokat);
}

int TQVQuickPDF::RenderPageToStream(int nrStrony, double dpi, int format, TStream& cel) const {
    const auto strona = Strona(nrStrony);
    const QSizeF piksele = Rozmiar(*strona) * (dpi / PunktowNaCal);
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

// Gives the pages of a document to a function, and the library's errors to its caller as ours.
template<class TPraca> static QByteArray NaStronach(const QByteArray& tresc, TPraca praca) {
    try {
        QPDF dokument;
        dokument.setSuppressWarnings(true);
        dokument.processMemoryFile("PDF", tresc.constData(), tresc.size());
        return praca(dokument, QPDFPageDocumentHelper(dokument).getAllPages());
    } catch (const std::exception& blad) {
        ZglosBladFmt(u"uszkodzony PDF: %s", {QString::fromUtf8(blad.what())});
    }
}

namespace {

class TZbieracz : public Pipeline {
public:
    TZbieracz() : Pipeline("strona", nullptr) {}
    void write(const unsigned char* dane, size_t ile) override {
        if (Bajty.size() + qsizetype(ile) > NajdluzszaTrescStrony) throw std::runtime_error("zbyt długa treść strony");
        Bajty.append(reinterpret_cast<const char*>(dane), qsizetype(ile));
    }
    void finish() override {}

    QByteArray Bajty;
};

}  // namespace

QByteArray TQVQuickPDF::GetPageContentToString(int nrStrony) const {
    Strona(nrStrony);
    return NaStronach(FTresc, [&](QPDF&, std::vector<QPDFPageObjectHelper> strony) {
        TZbieracz zbieracz;
        for (QPDFObjectHandle& strumien : strony.at(nrStrony - 1).getPageContents()) {
            if (!strumien.pipeStreamData(&zbieracz, nullptr, 0, qpdf_dl_specialized, true))
                ZglosBlad(u"nieczytelna lub zbyt długa treść strony"_s);
            if (!zbieracz.Bajty.endsWith('\n')) zbieracz.Bajty += '\n';
        }
        return zbieracz.Bajty;
    });
}

void TQVQuickPDF::UsunStrony(const std::function<bool(int)>& usunac) {
    const QByteArray nowa = NaStronach(FTresc, [&](QPDF& dokument, const std::vector<QPDFPageObjectHelper>& strony) {
        for (int nrStrony = int(strony.size()); nrStrony >= 1; --nrStrony)
            if (usunac(nrStrony)) QPDFPageDocumentHelper(dokument).removePage(strony[nrStrony - 1]);
        QPDFWriter zapis(dokument);
        zapis.setOutputMemory();
        zapis.setDecodeLevel(qpdf_dl_none);  // a small stream may stand for gigabytes
        zapis.write();
        const std::shared_ptr<Buffer> bufor = zapis.getBufferSharedPointer();
        return QByteArray(reinterpret_cast<const char*>(bufor->getBuffer()), qsizetype(bufor->getSize()));
    });
    if (LoadFromString(nowa) != 1) ZglosBlad(LastErrorCodeStr());
}

void TQVQuickPDF::DeletePages(int odStrony, int ile) {
    if (ile > 0 && JestStrona(odStrony)) UsunStrony([=](int nr) { return nr >= odStrony && nr - odStrony < ile; });
}

void TQVQuickPDF::UsunStronyOprocz(int nrStrony) {
    Strona(nrStrony);
    if (PageCount() > 1) UsunStrony([=](int nr) { return nr != nrStrony; });
}
