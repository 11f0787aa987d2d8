/*
 * Parses, searches, edits and writes XML trees with libxml2, and transforms them with libxslt.
 * TDomXML owns the library's document, and TWezelXML is a bare pointer into it, so replacing the
 * document invalidates its elements. Elements find their TDomXML again through the document's
 * _private field, which supplies the prefixes for XPath. Loading passes through the declared
 * encoding, a count of attributes, the parser and the removal of blank texts; a failure at any of
 * these leaves an empty document. TSzablonXSL compiles a copy of one document and applies it to a
 * copy of another.
 */
#include "customs/messages/xml/dom.h"
#include "base/core/code_pages.h"
#include "base/core/text_cuts.h"
#include <QRegularExpression>
#include <libxml/parser.h>
#include <libxml/xmlsave.h>
#include <libxml/xpath.h>
#include <libxml/xpathInternals.h>
#include <libxslt/security.h>
#include <libxslt/transform.h>
#include <libxslt/xsltutils.h>
#include <mutex>

// Ties an object of the C libraries to its freeing function, so that it is also released when
// ZglosBlad leaves by an exception. A null pointer is not passed to that function.
template<class T, class TZwolnij> static auto Wlasny(T* obiekt, TZwolnij zwolnij) {
    return std::unique_ptr<T, TZwolnij>(obiekt, zwolnij);
}

// Only lends the bytes. With a temporary, as in Znaki(x.toUtf8()), the pointer holds until the end
// of the whole expression, so it may be passed to a call but not kept.
static const xmlChar* Znaki(const QByteArray& utf8) { return reinterpret_cast<const xmlChar*>(utf8.constData()); }
static QString Napis(const xmlChar* znaki) { return QString::fromUtf8(reinterpret_cast<const char*>(znaki)); }
static QString TrescWezla(const xmlNode* wezel) { return Napis(Wlasny(xmlNodeGetContent(wezel), xmlFree).get()); }

static void Milcz(void*, const char*, ...) {}

// The libraries write to the standard error stream unless they are told otherwise.
namespace {
class TCisza {
public:
    // FKontekst and FFunkcja are initialised before this body runs, so they hold the previous
    // handler, which the destructor puts back.
    TCisza() { xmlSetGenericErrorFunc(nullptr, Milcz); }
    ~TCisza() { xmlSetGenericErrorFunc(FKontekst, FFunkcja); }
    Q_DISABLE_COPY_MOVE(TCisza)

private:
    void* const FKontekst = xmlGenericErrorContext;
    const xmlGenericErrorFunc FFunkcja = xmlGenericError;
};
}  // namespace

// Serves elements and attributes alike, as both have ns and name. Prefix "a" and name "b" give
// "a:b"; an element in a default namespace has no prefix and gives "b".
template<class TWezel> static QString PelnaNazwa(const TWezel& wezel) {
    return wezel.ns && wezel.ns->prefix ? Napis(wezel.ns->prefix) + u':' + Napis(wezel.name) : Napis(wezel.name);
}

template<class TZapisz> static QString ZapiszJakoTekst(int opcje, TZapisz zapisz) {
    const auto bufor = Wlasny(xmlBufferCreate(), xmlBufferFree);
    xmlSaveCtxt* zapis = xmlSaveToBuffer(bufor.get(), "UTF-8", opcje | XML_SAVE_NO_DECL | XML_SAVE_AS_XML);
    zapisz(zapis);
    // Closing flushes what is still pending into the buffer, so the content may be read only
    // afterwards.
    if (xmlSaveClose(zapis) < 0) ZglosBlad(u"Błąd zapisu dokumentu XML"_s);
    return Napis(xmlBufferContent(bufor.get())).trimmed();
}

// Raises an error unless the name is a valid qualified name: "a:b" passes, "a b" and "1a" do not.
// The functions that create nodes do not check this themselves and would let malformed XML be
// written.
static QByteArray SprawdzonaNazwa(const QString& nazwa) {
    QByteArray utf8 = nazwa.toUtf8();
    if (xmlValidateQName(Znaki(utf8), 0) != 0) ZglosBladFmt(u"Błędna nazwa w XML: %s", {nazwa});
    return utf8;
}

// ---- An element

QString TWezelXML::Nazwa() const { return FWezel ? PelnaNazwa(*FWezel) : QString(); }
// The name itself can contain the prefix: DodajElement stores "a:b" whole, without a namespace.
// Cutting at the last colon gives "b" in that case too.
QString TWezelXML::NazwaLokalna() const { return FWezel ? Napis(FWezel->name).section(u':', -1) : QString(); }
QString TWezelXML::PrzestrzenNazw() const { return FWezel && FWezel->ns ? Napis(FWezel->ns->href) : QString(); }
QString TWezelXML::Tekst() const { return FWezel ? PrzytnijTekst(TrescWezla(FWezel)) : QString(); }
TWezelXML TWezelXML::Pierwszy() const { return TWezelXML(xmlFirstElementChild(FWezel)); }
TWezelXML TWezelXML::Nastepny() const { return TWezelXML(xmlNextElementSibling(FWezel)); }

QString TWezelXML::XML() const {
    if (!FWezel) return {};
    // A copy declares the namespaces that the element has from its parents.
    const auto kopia = Wlasny(xmlDocCopyNode(FWezel, FWezel->doc, 1), xmlFreeNode);
    return ZapiszJakoTekst(0, [&](xmlSaveCtxt* zapis) { xmlSaveTree(zapis, kopia.get()); });
}

QString TWezelXML::Atrybut(QStringView nazwa) const {
    for (const xmlAttr* atrybut = FWezel ? FWezel->properties : nullptr; atrybut; atrybut = atrybut->next)
        if (PelnaNazwa(*atrybut) == nazwa) return TrescWezla(reinterpret_cast<const xmlNode*>(atrybut));
    return {};
}

std::vector<TWezelXML> TWezelXML::WybierzWszystkie(const QString& sciezka) const {
    if (!FWezel) return {};
    const TCisza cisza;
    const auto kontekst = Wlasny(xmlXPathNewContext(FWezel->doc), xmlXPathFreeContext);
    // XPath knows only the prefixes registered here, not those of the document. A name without a
    // prefix matches only elements in no namespace, so even a default namespace needs a prefix in
    // the path.
    for (const auto& [prefiks, przestrzen] : static_cast<const TDomXML*>(FWezel->doc->_private)->FPrzestrzenie)
        xmlXPathRegisterNs(kontekst.get(), Znaki(prefiks), Znaki(przestrzen));
    const auto wynik = Wlasny(xmlXPathNodeEval(FWezel, Znaki(sciezka.toUtf8()), kontekst.get()), xmlXPathFreeObject);
    if (!wynik) ZglosBladFmt(u"Błędna ścieżka XPath: %s", {sciezka});
    std::vector<TWezelXML> elementy;
    // A path that yields a number or a string, such as count(a), has no node set and gives an
    // empty result. Attributes and texts that were selected are left out.
    for (int i = 0; wynik->nodesetval && i < wynik->nodesetval->nodeNr; ++i)
        if (xmlNode* wezel = wynik->nodesetval->nodeTab[i]; wezel->type == XML_ELEMENT_NODE)
            elementy.emplace_back(wezel);
    return elementy;
}

TWezelXML TWezelXML::Wybierz(const QString& sciezka) const {
    const std::vector<TWezelXML> elementy = WybierzWszystkie(sciezka);
    return elementy.empty() ? TWezelXML() : elementy.front();
}

// An empty element is passed over silently here, whereas DodajElement raises an error for it.
void TWezelXML::UstawAtrybut(const QString& nazwa, const QString& wartosc) const {
    if (FWezel) xmlSetProp(FWezel, Znaki(SprawdzonaNazwa(nazwa)), Znaki(wartosc.toUtf8()));
}

TWezelXML TWezelXML::DodajElement(const QString& nazwa, TWezelXML przed) const {
    // The new element goes in front of przed, so przed must be a direct child of this element;
    // otherwise the insertion would land under another parent.
    if (!FWezel || (przed && przed.FWezel->parent != FWezel)) ZglosBladFmt(u"Błędne miejsce elementu %s", {nazwa});
    // The name is checked before the node exists, so a refused name leaves no node behind.
    xmlNode* nowy = xmlNewDocNode(FWezel->doc, nullptr, Znaki(SprawdzonaNazwa(nazwa)), nullptr);
    return TWezelXML(przed ? xmlAddPrevSibling(przed.FWezel, nowy) : xmlAddChild(FWezel, nowy));
}

// ---- A document

TDomXML::TDomXML(QString progID) : FProgID(std::move(progID)) {
    static std::once_flag gotowy;
    std::call_once(gotowy, xmlInitParser);
    Zastap(nullptr);
}

TDomXML::~TDomXML() { xmlFreeDoc(FDokument); }

// Takes ownership of the document and frees the previous one, with which all elements taken from
// it become invalid. Null stands for a new, empty document, so the other methods need not test
// FDokument.
void TDomXML::Zastap(xmlDoc* dokument) {
    xmlFreeDoc(FDokument);
    FDokument = dokument ? dokument : xmlNewDoc(nullptr);
    // Must be set for each new document, because WybierzWszystkie reaches FPrzestrzenie through
    // it.
    FDokument->_private = this;
    // Without an encoding, letters in attributes would be written as references.
    if (!FDokument->encoding) FDokument->encoding = xmlCharStrdup("UTF-8");
}

// Tells three cases apart: no declaration gives an empty result, a declaration without an encoding
// gives "UTF-8", and otherwise the name is returned as written, for example "ISO-8859-2".
static QByteArray ZadeklarowaneKodowanie(QByteArrayView bajty) {
    static const QRegularExpression deklaracja(
        uR"(\A(?:\x{EF}\x{BB}\x{BF})?<\?xml\s(?:[^>]*?encoding\s*=\s*["']([\w.-]+))?)"_s);
    constexpr qsizetype najdluzsza = 200;
    // Latin-1 turns each byte into one character, so the pattern can match the byte order mark as
    // three characters. An encoding named beyond the first 200 bytes is not seen.
    const auto wynik = deklaracja.match(QString::fromLatin1(bajty.first(std::min(bajty.size(), najdluzsza))));
    if (!wynik.hasMatch()) return {};
    return wynik.capturedLength(1) > 0 ? wynik.captured(1).toLatin1() : "UTF-8"_ba;
}

QString TekstXML(QByteArrayView bajty) {
    const TTypKodowaniaXML kodowanie = KodowanieXMLWgNazwy(ZadeklarowaneKodowanie(bajty));
    // The bytes count for more than the declaration: text that looks like UTF-8 is read as such
    // whatever it declares. When they do not fit, a declared UTF-8 must be wrong, and Windows-1250
    // is taken instead.
    if (WygladaNaUTF8(bajty)) return QString::fromUtf8(bajty);
    return AnsiNaUnicode(bajty, kodowanie == tkxUTF8 ? cpWin1250 : StronaKodowaniaXML(kodowanie));
}

static void UsunPusteTeksty(xmlNode* rodzic) {
    for (xmlNode *wezel = rodzic->children, *nastepny = nullptr; wezel; wezel = nastepny) {
        // Read in advance, because the node may be freed below.
        nastepny = wezel->next;
        if (wezel->type == XML_ELEMENT_NODE) {
            // The recursion goes as deep as the document, which the parser limits to 256 levels.
            UsunPusteTeksty(wezel);
        } else if (wezel->type == XML_TEXT_NODE && xmlIsBlankNode(wezel) && PelnaNazwa(*rodzic) != u"xsl:text") {
            // Blanks inside xsl:text stay, since a template uses them for spaces in its output.
            // CDATA sections have another node type and stay as well.
            xmlUnlinkNode(wezel);
            xmlFreeNode(wezel);
        }
    }
}

// The library compares each attribute of an element with all others.
static bool MaZaDuzoAtrybutow(QByteArrayView xml) {
    constexpr int najwiecej = 1000;
    // These may contain angle brackets and quotes that belong to no tag, so they are skipped as a
    // whole.
    constexpr std::pair<QByteArrayView, QByteArrayView> dodatki[] = {
        {"<!--", "-->"}, {"<![CDATA[", "]]>"}, {"<?", "?>"}};
    for (qsizetype i = xml.indexOf('<'); i >= 0; i = xml.indexOf('<', i)) {
        const auto* dodatek =
            std::ranges::find_if(dodatki, [&](const auto& znaki) { return xml.sliced(i).startsWith(znaki.first); });
        if (dodatek != std::end(dodatki)) {
            i = xml.indexOf(dodatek->second, i + dodatek->first.size());
            if (i < 0) return false;
            continue;
        }
        // Each quoted value counts as one attribute, and the jump to its closing quote keeps a '>'
        // inside it from ending the tag: <a b="x>y" c='z'> gives 2. With 1000 values an element
        // passes, the next one makes it fail.
        for (int atrybuty = 0; i < xml.size() && xml[i] != '>'; ++i) {
            if (xml[i] != '"' && xml[i] != '\'') continue;
            if (++atrybuty > najwiecej) return true;
            i = xml.indexOf(xml[i], i + 1);
            // An unclosed quote is left for the parser to report.
            if (i < 0) return false;
        }
    }
    return false;
}

// Nothing is read past the first error: a damaged document may have one at every character.
static void Przerwij(void* kto, const QString& powod) {
    auto* parser = static_cast<xmlParserCtxt*>(kto);
    QString& blad = *static_cast<QString*>(parser->_private);
    // Stopping the parser can bring further errors, so only the first reason is kept.
    if (blad.isEmpty()) blad = powod;
    xmlStopParser(parser);
}

bool TDomXML::Wczytaj(QByteArrayView bajty) {
    FBlad.clear();
    FKodowanie = ZadeklarowaneKodowanie(bajty);
    int opcje = XML_PARSE_NONET;
    QByteArray utf8;
    // The system's tables stop at the five bytes that this code page leaves undefined.
    if (KodowanieXMLWgNazwy(FKodowanie) == tkxWin1250) {
        // The slice drops a byte order mark before the declaration. The view bajty points into
        // utf8 from here on, so utf8 must outlive the parsing.
        bajty = utf8 = AnsiNaUTF8(bajty.sliced(bajty.indexOf('<')), cpWin1250);
        // The declaration still names the old encoding; if the parser obeyed it, the converted
        // text would be decoded a second time.
        opcje |= XML_PARSE_IGNORE_ENC;
    }

    if (MaZaDuzoAtrybutow(bajty)) {
        FBlad = u"Element XML ma za dużo atrybutów."_s;
        Zastap(nullptr);
        return false;
    }

    const TCisza cisza;
    const auto parser = Wlasny(xmlNewParserCtxt(), xmlFreeParserCtxt);
    parser->_private = &FBlad;
    parser->sax->serror = [](void* kto, xmlError* blad) {
        // Warnings and namespace errors do not stop the reading, so a document with an undeclared
        // prefix is still accepted.
        if (blad->level < XML_ERR_ERROR || blad->domain == XML_FROM_NAMESPACE) return;
        Przerwij(kto, Format(u"%s (wiersz %d)", {QString::fromUtf8(blad->message).section(u'\n', 0, 0), blad->line}));
    };
    // Entities are declared there, and with them comes all that a document could do to us.
    parser->sax->internalSubset = [](void* kto, const xmlChar*, const xmlChar*, const xmlChar*) {
        Przerwij(kto, u"Deklaracja DTD jest niedozwolona."_s);
    };
    // The parser takes the length as an int. A longer input gives null, which Zastap turns into an
    // empty document, and the missing root element is then reported as the error.
    xmlDoc* dokument = bajty.size() > std::numeric_limits<int>::max()
        ? nullptr
        : xmlCtxtReadMemory(parser.get(), bajty.data(), int(bajty.size()), nullptr, nullptr, opcje);
    Zastap(dokument);
    if (FBlad.isEmpty() && !Korzen()) FBlad = u"Dokument XML nie ma elementu głównego."_s;
    FBlad.isEmpty() ? UsunPusteTeksty(xmlDocGetRootElement(FDokument)) : Zastap(nullptr);
    return FBlad.isEmpty();
}

TWezelXML TDomXML::Korzen() const { return TWezelXML(xmlDocGetRootElement(FDokument)); }

TWezelXML TDomXML::DodajKorzen(const QString& nazwa) {
    // Checked first, because the library would put the new root in place of the present one.
    if (Korzen()) ZglosBlad(u"Dokument XML może mieć tylko jeden element główny."_s);
    xmlDocSetRootElement(FDokument, xmlNewDocNode(FDokument, nullptr, Znaki(SprawdzonaNazwa(nazwa)), nullptr));
    return Korzen();
}

void TDomXML::UstawPrzestrzenWyboru(const QString& prefiks, const QString& przestrzenNazw) {
    // The prefixes belong to this object and not to the loaded document, so they survive another
    // Wczytaj.
    FPrzestrzenie.emplace_back(prefiks.toUtf8(), przestrzenNazw.toUtf8());
}

QString TDomXML::XML(bool zWcieciami) const {
    // Part by part: saving the whole would change the document for a while, and other threads may be reading it.
    QStringList czesci;
    // Comments and processing instructions beside the root element are parts too, each starting on
    // its own line.
    for (xmlNode* wezel = FDokument->children; wezel; wezel = wezel->next)
        czesci +=
            ZapiszJakoTekst(zWcieciami ? XML_SAVE_FORMAT : 0, [&](xmlSaveCtxt* zapis) { xmlSaveTree(zapis, wezel); });
    return czesci.join(u'\n');
}

// ---- A template

TSzablonXSL::~TSzablonXSL() { xsltFreeStylesheet(FArkusz); }

void TSzablonXSL::Wczytaj(const TDomXML& arkusz) {
    static std::once_flag uciszony;
    std::call_once(uciszony, xsltSetGenericErrorFunc, nullptr, Milcz);
    // Both are allowed only directly under the root element, so no deeper search is needed. It
    // comes before compiling, which would already load the files named.
    for (TWezelXML element = arkusz.Korzen().Pierwszy(); element; element = element.Nastepny())
        if (element.NazwaLokalna() == u"import" || element.NazwaLokalna() == u"include")
            ZglosBlad(u"Szablon XSLT nie może dołączać innych plików."_s);

    const TCisza cisza;
    // The template keeps the tree it is compiled from and frees it later, so it gets a copy. Until
    // compiling has succeeded, kopia remains the owner.
    auto kopia = Wlasny(xmlCopyDoc(arkusz.FDokument, 1), xmlFreeDoc);
    xsltStylesheet* nowy = xsltParseStylesheetDoc(kopia.get());
    if (!nowy) ZglosBlad(u"Błędny szablon XSLT."_s);
    (void)kopia.release();  // it belongs to the template now
    // Exchanged only at the end, so after a failure the previous template remains in use.
    xsltFreeStylesheet(std::exchange(FArkusz, nowy));
}

QByteArray TSzablonXSL::Przeksztalc(const TDomXML& dokument) const {
    if (!FArkusz) ZglosBlad(u"Błędny szablon XSLT."_s);
    const TCisza cisza;
    const auto zakazy = Wlasny(xsltNewSecurityPrefs(), xsltFreeSecurityPrefs);
    for (const xsltSecurityOption zakaz : {XSLT_SECPREF_READ_FILE, XSLT_SECPREF_WRITE_FILE,
             XSLT_SECPREF_CREATE_DIRECTORY, XSLT_SECPREF_READ_NETWORK, XSLT_SECPREF_WRITE_NETWORK})
        xsltSetSecurityPrefs(zakazy.get(), zakaz, xsltSecurityForbid);

    const auto zrodlo = Wlasny(xmlCopyDoc(dokument.FDokument, 1), xmlFreeDoc);  // a transformation marks its source
    // Declared after zakazy and zrodlo, so it is destroyed before them; it refers to both.
    const auto kontekst = Wlasny(xsltNewTransformContext(FArkusz, zrodlo.get()), xsltFreeTransformContext);
    xsltSetCtxtSecurityPrefs(zakazy.get(), kontekst.get());
    const auto wynik =
        Wlasny(xsltApplyStylesheetUser(FArkusz, zrodlo.get(), nullptr, nullptr, nullptr, kontekst.get()), xmlFreeDoc);
    xmlChar* znaki = nullptr;
    int ile = 0;
    // A result can exist even though the transformation was stopped or met an error, so the state
    // is tested as well.
    if (!wynik || kontekst->state != XSLT_STATE_OK || xsltSaveResultToString(&znaki, &ile, wynik.get(), FArkusz) != 0)
        ZglosBlad(u"Błąd przekształcenia XSLT."_s);
    // The length is passed explicitly, as output in an encoding such as UTF-16 contains zero
    // bytes. The bytes are copied before the library's buffer is freed.
    return {reinterpret_cast<const char*>(Wlasny(znaki, xmlFree).get()), ile};
}
