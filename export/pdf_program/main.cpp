// Takes PDF files apart for the plug-in, in a process of its own: a damaged file may hold it for ever, crash it, or
// make it ask for any amount of memory. The file is the standard input, the arguments say what is wanted of it, and the
// answer is the standard output. Numbers lie there as in memory; texts and bytes stand behind their length. An answer
// that breaks off means a failure.
//
// One of its libraries is under the GPL, and so is this program, in version 3. It shares no code with the plug-in.
#define POINTERHOLDER_TRANSITION 4
#include <cstdint>
#include <cstdlib>
#include <iostream>
#include <iterator>
#include <memory>
#include <poppler-document.h>
#include <poppler-page-renderer.h>
#include <poppler-page.h>
#include <qpdf/Pipeline.hh>
#include <qpdf/QPDF.hh>
#include <qpdf/QPDFPageDocumentHelper.hh>
#include <qpdf/QPDFWriter.hh>
#include <sys/resource.h>

namespace {

template<class T> void Pisz(T liczba) { std::cout.write(reinterpret_cast<const char*>(&liczba), sizeof liczba); }

template<class T> void PiszCiag(const T& ciag) {
    const std::size_t bajty = ciag.size() * sizeof ciag[0];
    Pisz(std::uint32_t(bajty));
    std::cout.write(reinterpret_cast<const char*>(ciag.data()), std::streamsize(bajty));
}

// ---- Texts and pictures

void PiszSlowo(const poppler::text_box& slowo) {
    const poppler::ustring znaki = slowo.text();
    PiszCiag(znaki);
    for (std::size_t nr = 0; nr < znaki.size(); ++nr) {
        const poppler::rectf miejsce = slowo.char_bbox(nr);
        for (const double liczba : {miejsce.x(), miejsce.y(), miejsce.width(), miejsce.height()})
            Pisz(liczba);
    }
    Pisz(slowo.rotation() % 180 != 0);
    Pisz(slowo.has_space_after());
    PiszCiag(slowo.get_font_name());
    Pisz(slowo.get_font_size());
}

void PiszStrone(const poppler::page& strona) {
    const poppler::rectf rozmiar = strona.page_rect();
    const bool naBoku =
        strona.orientation() == poppler::page::landscape || strona.orientation() == poppler::page::seascape;
    Pisz(naBoku ? rozmiar.height() : rozmiar.width());
    Pisz(naBoku ? rozmiar.width() : rozmiar.height());
    PiszCiag(strona.text({}, poppler::page::physical_layout).to_utf8());
    const std::vector<poppler::text_box> slowa = strona.text_list(poppler::page::text_list_include_font);
    Pisz(std::uint32_t(slowa.size()));
    for (const poppler::text_box& slowo : slowa)
        PiszSlowo(slowo);
}

void PiszObraz(const poppler::page& strona, double dpi) {
    poppler::page_renderer rysownik;
    rysownik.set_render_hints(poppler::page_renderer::antialiasing | poppler::page_renderer::text_antialiasing);
    const poppler::image obraz = rysownik.render_page(&strona, dpi, dpi);
    Pisz(std::int32_t(obraz.width()));
    Pisz(std::int32_t(obraz.height()));
    PiszCiag(std::string_view(obraz.const_data(), std::size_t(obraz.height()) * std::size_t(obraz.bytes_per_row())));
}

// Tells first whether the file is a PDF, whether it wants a password, how many pages it has, and whether this is one.
void CzytajStrone(const std::string& plik, int nrStrony, const char* dpi) {
    poppler::set_debug_error_function([](const std::string&, void*) {}, nullptr);
    const std::unique_ptr<poppler::document> dokument(
        poppler::document::load_from_raw_data(plik.data(), int(plik.size())));
    Pisz(dokument != nullptr);
    if (!dokument) return;
    Pisz(dokument->is_locked());
    if (dokument->is_locked()) return;
    Pisz(std::int32_t(dokument->pages()));
    const std::unique_ptr<poppler::page> strona(dokument->create_page(nrStrony - 1));
    Pisz(strona != nullptr);
    if (strona) dpi ? PiszObraz(*strona, std::strtod(dpi, nullptr)) : PiszStrone(*strona);
}

// ---- The structure of the file

std::vector<QPDFPageObjectHelper> WczytajStrony(QPDF& dokument, const std::string& plik) {
    dokument.setSuppressWarnings(true);
    dokument.processMemoryFile("PDF", plik.data(), plik.size());
    return QPDFPageDocumentHelper(dokument).getAllPages();
}

class TZbieracz : public Pipeline {
public:
    TZbieracz() : Pipeline("strona", nullptr) {}
    void write(const unsigned char* dane, std::size_t ile) override {
        Bajty.append(reinterpret_cast<const char*>(dane), ile);
    }
    void finish() override {}

    std::string Bajty;
};

// The drawing commands of a page.
void PiszZrodlo(const std::string& plik, int nrStrony) {
    QPDF dokument;
    TZbieracz zbieracz;
    for (QPDFObjectHandle& strumien : WczytajStrony(dokument, plik).at(nrStrony - 1).getPageContents()) {
        if (!strumien.pipeStreamData(&zbieracz, nullptr, 0, qpdf_dl_specialized, true)) std::abort();
        if (zbieracz.Bajty.empty() || zbieracz.Bajty.back() != '\n') zbieracz.Bajty += '\n';
    }
    PiszCiag(zbieracz.Bajty);
}

void PiszBezStron(const std::string& plik, int odStrony, int ile) {
    QPDF dokument;
    int nrStrony = 0;
    for (const QPDFPageObjectHelper& strona : WczytajStrony(dokument, plik))
        if (++nrStrony >= odStrony && nrStrony - odStrony < ile) QPDFPageDocumentHelper(dokument).removePage(strona);
    QPDFWriter zapis(dokument);
    zapis.setOutputMemory();
    zapis.setDecodeLevel(qpdf_dl_none);  // a small stream may stand for gigabytes
    zapis.write();
    const std::shared_ptr<Buffer> bufor = zapis.getBufferSharedPointer();
    PiszCiag(std::string_view(reinterpret_cast<const char*>(bufor->getBuffer()), bufor->getSize()));
}

void Ogranicz(int co, rlim_t ile) {
    const rlimit limit{ile, ile};
    if (setrlimit(co, &limit) != 0) std::abort();
}

}  // namespace

int main(int argc, char** argv) {
    Ogranicz(RLIMIT_AS, rlim_t(500) << 20);
    Ogranicz(RLIMIT_CPU, 2);  // seconds, for when nobody is left to end it
    Ogranicz(RLIMIT_CORE, 0);
    if (argc != 4) return 1;

    std::ios::sync_with_stdio(false);
    const std::string plik{std::istreambuf_iterator<char>(std::cin), {}}, zadanie = argv[1];
    const int nrStrony = std::atoi(argv[2]);
    if (zadanie == "strona") CzytajStrone(plik, nrStrony, nullptr);
    if (zadanie == "obraz") CzytajStrone(plik, nrStrony, argv[3]);
    if (zadanie == "zrodlo") PiszZrodlo(plik, nrStrony);
    if (zadanie == "usun") PiszBezStron(plik, nrStrony, std::atoi(argv[3]));
    return 0;
}
