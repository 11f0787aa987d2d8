// The headers of qpdf do not compile as C++20 under clang, so this file alone is C++17 and knows nothing of ours.
#define POINTERHOLDER_TRANSITION 4
#include "export/pdf/file_structure.h"
#include <qpdf/BufferInputSource.hh>
#include <qpdf/Pipeline.hh>
#include <qpdf/QPDF.hh>
#include <qpdf/QPDFPageDocumentHelper.hh>
#include <qpdf/QPDFTokenizer.hh>
#include <qpdf/QPDFWriter.hh>

namespace {

// 64 MiB, counted after unpacking and over all content streams of a page together.
constexpr qsizetype NajdluzszeZrodlo = qsizetype(64) << 20;
constexpr const char* ZleZrodlo = "nieczytelna lub zbyt długa treść strony";

// The end of a qpdf pipeline: it passes nothing on and gathers the unpacked bytes of one or
// several streams.
class TZbieracz : public Pipeline {
public:
    explicit TZbieracz(qsizetype limit = NajdluzszeZrodlo) : Pipeline("strona", nullptr), FLimit(limit) {}
    void write(const unsigned char* dane, size_t ile) override {
        // The flag stays set, so with a limit of 100 and 90 held, a block of 20 is refused and so
        // is a later one of 5. Otherwise the content would go on behind a gap.
        Przepelniony = Przepelniony || Bajty.size() + qsizetype(ile) > FLimit;
        if (Przepelniony) throw std::runtime_error(ZleZrodlo);
        Bajty.append(reinterpret_cast<const char*>(dane), qsizetype(ile));
    }
    // Called at the end of a stream. Nothing is closed here, because the next stream is appended
    // to the same bytes.
    void finish() override {}

    QByteArray Bajty;
    bool Przepelniony = false;  // the library swallows the error of a write

private:
    const qsizetype FLimit;
};

// Walks the drawing commands of a page as a viewer would, and pays for them from a budget that is counted in bytes.
class TMiernikStrony {
public:
    bool Przekroczono() const { return FZostalo < 0; }

    // Unpacks the streams, pays for their size and then reads their tokens. It and ZmierzForme
    // call each other for nested forms and draw on the same budget, which is why the loop looks at
    // it before each token.
    void Zmierz(std::vector<QPDFObjectHandle> strumienie, const QPDFObjectHandle& zasoby) {
        TZbieracz zbieracz(FZostalo);
        for (QPDFObjectHandle& strumien : strumienie) {
            strumien.pipeStreamData(&zbieracz, nullptr, 0, qpdf_dl_specialized, true);
            // Keeps the last token of one stream from growing together with the first of the next.
            zbieracz.Bajty += '\n';
        }
        // After an overflow the true size is unknown, so the budget is simply marked as spent.
        FZostalo = zbieracz.Przepelniony ? -1 : FZostalo - zbieracz.Bajty.size();
        const auto zrodlo = std::make_shared<BufferInputSource>("strona", zbieracz.Bajty.toStdString());
        QPDFTokenizer leksemy;
        leksemy.allowEOF();
        for (std::string poprzedni; !Przekroczono();) {
            const QPDFTokenizer::Token leksem = leksemy.readToken(zrodlo, {}, /*allow_bad=*/true);
            if (leksem.getType() == QPDFTokenizer::tt_eof) break;
            if (leksem.isWord("q")) FZostalo -= KosztStanu;
            // The operand stands before its operator: in "/Fm1 Do" the previous token is already
            // the key, slash included.
            if (leksem.isWord("Do")) ZmierzForme(Wpis(Wpis(zasoby, "/XObject"), poprzedni), zasoby);
            poprzedni = leksem.getValue();
        }
    }

private:
    static constexpr qsizetype KosztStanu = 100, KosztFormy = 1000;
    static constexpr int NajglebszaForma = 50;

    // A null in place of a missing dictionary lets lookups be nested without a check between them.
    static QPDFObjectHandle Wpis(QPDFObjectHandle slownik, const std::string& klucz) {
        return slownik.isDictionary() ? slownik.getKey(klucz) : QPDFObjectHandle::newNull();
    }

    // A form is paid for each time it is drawn, not once. At 1000 a time the 16 MiB allow at most
    // 16777 drawings, however the forms multiply, and one that draws itself ends at level 51.
    void ZmierzForme(QPDFObjectHandle forma, const QPDFObjectHandle& zasobyRodzica) {
        if (!forma.isFormXObject()) return;
        FZostalo = ++FGlebokosc > NajglebszaForma ? -1 : FZostalo - KosztFormy;
        // A form without resources of its own finds its names in those of whatever draws it.
        QPDFObjectHandle zasoby = forma.getDict().getKey("/Resources");
        if (!Przekroczono()) Zmierz({forma}, zasoby.isDictionary() ? zasoby : zasobyRodzica);
        --FGlebokosc;
    }

    qsizetype FZostalo = qsizetype(16) << 20;
    int FGlebokosc = 0;
};

// The pages refer to dokument, which goes on reading from the bytes of tresc, so both must outlive
// them.
std::vector<QPDFPageObjectHelper> WczytajStrony(QPDF& dokument, const QByteArray& tresc) {
    dokument.setSuppressWarnings(true);
    dokument.processMemoryFile("PDF", tresc.constData(), tresc.size());
    return QPDFPageDocumentHelper(dokument).getAllPages();
}

}  // namespace

QByteArray ZrodloStronyPDF(const QByteArray& tresc, int nrStrony) {
    QPDF dokument;
    TZbieracz zbieracz;
    // For page 0 or one behind the last, at() throws, as the header promises.
    for (QPDFObjectHandle& strumien : WczytajStrony(dokument, tresc).at(nrStrony - 1).getPageContents()) {
        if (!strumien.pipeStreamData(&zbieracz, nullptr, 0, qpdf_dl_specialized, true))
            throw std::runtime_error(ZleZrodlo);
        if (!zbieracz.Bajty.endsWith('\n')) zbieracz.Bajty += '\n';
    }
    return zbieracz.Bajty;
}

bool ZbytZlozonaStronaPDF(const QByteArray& tresc, int nrStrony) {
    // It stands outside the try, so a budget that was overspent before an exception still counts.
    TMiernikStrony miernik;
    try {
        QPDF dokument;
        QPDFPageObjectHelper strona = WczytajStrony(dokument, tresc).at(nrStrony - 1);
        miernik.Zmierz(strona.getPageContents(), strona.getAttribute("/Resources", false));
    } catch (const std::exception&) {  // the other library may still be able to read it
    }
    return miernik.Przekroczono();
}

QByteArray PDFBezStron(const QByteArray& tresc, const std::function<bool(int)>& usunac) {
    QPDF dokument;
    int nrStrony = 0;
    // The list is taken before the first removal, so usunac is asked about the original numbers:
    // 1, 2, 3 even when 2 is removed.
    for (const QPDFPageObjectHelper& strona : WczytajStrony(dokument, tresc))
        if (usunac(++nrStrony)) QPDFPageDocumentHelper(dokument).removePage(strona);
    QPDFWriter zapis(dokument);
    zapis.setOutputMemory();
    zapis.setDecodeLevel(qpdf_dl_none);  // a small stream may stand for gigabytes
    zapis.write();
    const std::shared_ptr<Buffer> bufor = zapis.getBufferSharedPointer();
    return {reinterpret_cast<const char*>(bufor->getBuffer()), qsizetype(bufor->getSize())};
}
