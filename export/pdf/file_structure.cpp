// The headers of qpdf do not compile as C++20 under clang, so this file alone is C++17 and knows nothing of ours.
#define POINTERHOLDER_TRANSITION 4
#include "export/pdf/file_structure.h"
#include <qpdf/Pipeline.hh>
#include <qpdf/QPDF.hh>
#include <qpdf/QPDFPageDocumentHelper.hh>
#include <qpdf/QPDFWriter.hh>

namespace {

constexpr qsizetype NajdluzszeZrodlo = qsizetype(64) << 20;
constexpr const char* ZleZrodlo = "nieczytelna lub zbyt długa treść strony";

class TZbieracz : public Pipeline {
public:
    TZbieracz() : Pipeline("strona", nullptr) {}
    void write(const unsigned char* dane, size_t ile) override {
        if (Bajty.size() + qsizetype(ile) > NajdluzszeZrodlo) throw std::runtime_error(ZleZrodlo);
        Bajty.append(reinterpret_cast<const char*>(dane), qsizetype(ile));
    }
    void finish() override {}

    QByteArray Bajty;
};

std::vector<QPDFPageObjectHelper> WczytajStrony(QPDF& dokument, const QByteArray& tresc) {
    dokument.setSuppressWarnings(true);
    dokument.processMemoryFile("PDF", tresc.constData(), tresc.size());
    return QPDFPageDocumentHelper(dokument).getAllPages();
}

}  // namespace

QByteArray ZrodloStronyPDF(const QByteArray& tresc, int nrStrony) {
    QPDF dokument;
    TZbieracz zbieracz;
    for (QPDFObjectHandle& strumien : WczytajStrony(dokument, tresc).at(nrStrony - 1).getPageContents()) {
        if (!strumien.pipeStreamData(&zbieracz, nullptr, 0, qpdf_dl_specialized, true))
            throw std::runtime_error(ZleZrodlo);
        if (!zbieracz.Bajty.endsWith('\n')) zbieracz.Bajty += '\n';
    }
    return zbieracz.Bajty;
}

QByteArray PDFBezStron(const QByteArray& tresc, const std::function<bool(int)>& usunac) {
    QPDF dokument;
    int nrStrony = 0;
    for (const QPDFPageObjectHelper& strona : WczytajStrony(dokument, tresc))
        if (usunac(++nrStrony)) QPDFPageDocumentHelper(dokument).removePage(strona);
    QPDFWriter zapis(dokument);
    zapis.setOutputMemory();
    zapis.setDecodeLevel(qpdf_dl_none);  // a small stream may stand for gigabytes
    zapis.write();
    const std::shared_ptr<Buffer> bufor = zapis.getBufferSharedPointer();
    return {reinterpret_cast<const char*>(bufor->getBuffer()), qsizetype(bufor->getSize())};
}
