/*
 * Fills objects from XML by driving a token parser, whose current token is the state that the
 * methods share. WczytajNaglowekXML belongs before the root element, because decoding and the
 * names of position attributes depend on the encoding and form it settles. Inside an element the
 * attributes are read first, then NastepnyElement moves from child to child until it returns false
 * at the end tag. Data without a place in the object are counted in PominietoDane, which decides
 * the result of WczytajObiekt.
 */
#include "base/serialization/xml_form.h"

TOdczytywaczXML::TOdczytywaczXML(TZrodloTekstu zrodlo, TStringCache* stringCache)
    : TOdczytywaczTekstuZRef(std::make_unique<TQVXMLParser>(std::move(zrodlo)), stringCache) {}

bool TOdczytywaczXML::WczytajObiekt(TObiektBazowy& obiekt) {
    obiekt.WczytajXMLCalosc(*this);
    // False does not mean that nothing was read: the object keeps what was found, but something in
    // the document was passed over.
    return PominietoDane == 0;
}

// ---- What surrounds the root.

void TOdczytywaczXML::WczytajNaglowekXML() {
    if (TypZapisuXML == tzxDomyslny) TypZapisuXML = tzxStandard;
    // Holds for a document without a declaration; one met in PominDodatki sets the encoding anew.
    if (KodowanieXML == tkxDomyslny) KodowanieXML = tkxUTF8;
    const QByteArrayView poczatek = Parser->TokenView();
    // Bytes 254 and 255 begin a UTF-16 byte order mark and occur nowhere in valid UTF-8.
    if (!poczatek.isEmpty() && quint8(poczatek[0]) > 253) ZglosBlad(u"Wykryto format UTF16 (nie jest wspierany)"_s);
    if (Parser->Token() != '<') {
        Parser->SkipTextUpTo('<');
        Parser->NextToken();
    }
    PominDodatki();
}

void TOdczytywaczXML::PominDodatki() {
    while (Parser->Token() != toKoniec) {
        Parser->ExpectToken('<');
        // A "<" at the very end of the text must fail here, or the next line would return as if a
        // tag had been found.
        if (Parser->Token() == toKoniec) Parser->CheckToken(toSymbol);
        if (Parser->Token() != '!' && Parser->Token() != '?') return;
        WczytajDodatek();
        Parser->NextToken();
    }
}

// From behind "<?xml" on. Without a known encoding it is UTF-8.
void TOdczytywaczXML::WczytajTypKodowaniaTekstu() {
    KodowanieXML = tkxUTF8;
    // The step to the next token also leaves the value of the pass before. In version="1.0" the
    // value is passed over, as the name is not "encoding".
    while (Parser->NextToken() == toSymbol) {
        const bool kodowanie = Parser->TokenSymbolIs("encoding");
        Parser->NextToken();
        Parser->ExpectToken('=');
        const TTypKodowaniaXML znane = KodowanieXMLWgNazwy(Parser->TokenView());
        if (!kodowanie || znane == tkxDomyslny) continue;
        KodowanieXML = znane;
        FPodanoKodowanie = true;
    }
    Parser->ExpectToken('?');
    Parser->CheckToken('>');
}

// What stands before the text that ends it. Goes past both.
QByteArray TOdczytywaczXML::WczytajDo(QByteArrayView koniec) {
    QByteArray tresc;
    // The last character of the end may also occur inside the text, so the tail is tested after
    // each one. For "a>b-->" the first pass gathers "a>", the second "a>b-->", and "a>b" is
    // returned.
    do {
        tresc += Parser->ReadTextUpTo(koniec.back());
        tresc += Parser->ReadNextChar();
    } while (!tresc.endsWith(koniec));
    tresc.chop(koniec.size());
    return tresc;
}

// A comment, an instruction, a declaration or CDATA, from the character behind "<" to the ">" that ends it.
// Gives what is text of the element.
QByteArray TOdczytywaczXML::WczytajDodatek() {
    if (Parser->Token() == '?') {
        if (Parser->NextToken() == toSymbol && Parser->TokenSymbolIs("xml")) {
            WczytajTypKodowaniaTekstu();
        } else {
            WczytajDo("?>");
        }
        return {};
    }
    switch (char znak = Parser->ReadNextChar()) {
    case '-':
        Parser->ReadNextChar();  // the second hyphen, which is no part of the end
        WczytajDo("-->");
        return {};
    case '[':
        if (WczytajDo("[") != "CDATA") Parser->ErrorFmt(BlednyToken, {u"["});
        // Returned without resolving references, since "&" has no special meaning in CDATA.
        return WczytajDo("]]>");
    default: PominDeklaracje(znak); return {};
    }
}

// A DOCTYPE, from its first letter on. In brackets it may have declarations, comments and instructions of its own.
void TOdczytywaczXML::PominDeklaracje(char znak) {
    QByteArray ostatnie;
    for (bool wNawiasach = false; znak != '>' || wNawiasach; znak = Parser->ReadNextChar()) {
        // Holds at most four characters, enough to recognise "<!--" whole and "<?" at its end.
        ostatnie = ostatnie.right(3) + znak;
        if (znak == '"' || znak == '\'') {
            // Quoted text is passed in one go, so that a bracket or ">" in it does not count as
            // the end of anything.
            WczytajDo({&znak, 1});
        } else if (ostatnie == "<!--") {
            WczytajDo("-->");
        } else if (ostatnie.endsWith("<?")) {
            WczytajDo("?>");
        } else if (znak == '[' || znak == ']') {
            wNawiasach = znak == '[';
        }
    }
}

// ---- Texts.

QAnyStringView TOdczytywaczXML::NazwaWDokumencie() {
    // The result views either the parser's token or FNazwa, so it must be used before the parser
    // goes on or this is called again.
    if (!Parser->HasHighBytes()) return QLatin1StringView(Parser->TokenView());
    return FNazwa = Przekoduj(Parser->TokenView());
}

QString TOdczytywaczXML::Przekoduj(QByteArrayView bajty) const {
    if (KodowanieXML != tkxUTF8) return AnsiNaUnicode(bajty, StronaKodowaniaXML(KodowanieXML));
    QString tekst = QString::fromUtf8(bajty);
    // A replacement character may stand in the text itself, and then the bytes are valid.
    // Otherwise OnBlednyUTF8 may give a substitute, and without one it is an error.
    if (!tekst.contains(QChar::ReplacementCharacter) || bajty.isValidUtf8()) return tekst;
    const std::optional<QString> zamiast = OnBlednyUTF8 ? OnBlednyUTF8(bajty.toByteArray()) : std::optional<QString>();
    if (!zamiast) Parser->ErrorFmt(u"błędna wartość UTF-8: \"%s\"", {bajty.toByteArray()});
    return *zamiast;
}

// A value with its references. Wide texts may be in either encoding, unless the document names a code page.
QString TOdczytywaczXML::Dekoduj(QByteArrayView bajty, bool wide) const {
    if (KodowanieXML == tkxUTF8 || (wide && KodowanieXML == tkxWin1250 && !FPodanoKodowanie && WygladaNaUTF8(bajty))) {
        if (std::optional<QString> tekst = DekodujUTF8WXML(bajty)) return *std::move(tekst);
        // A wide text that fails as UTF-8 is taken as Polish ANSI; a narrow one goes on to
        // Przekoduj, which deals with the bad bytes.
        if (wide) return DekodujZnakiXML(PolskiAnsiNaString(bajty));
    }
    // Recoding comes first, because numeric references name Unicode characters and not bytes of a
    // code page.
    return DekodujZnakiXML(Przekoduj(bajty));
}

// Line ends in a value are layout: those of the text itself are references.
static QByteArray BezKoncowLinii(QByteArray tekst) { return tekst.replace('\r', "").replace('\n', ""); }

QString TOdczytywaczXML::WczytajWartosc(bool wide) {
    // Decoding must come before NextToken, which replaces the token that the text is taken from.
    QString tekst = Parser->WasEndOfLine() ? Dekoduj(BezKoncowLinii(Parser->TokenString()), wide) : DekodujToken(wide);
    UzyjCache(tekst);
    Parser->NextToken();
    return tekst;
}

QString TOdczytywaczXML::DekodujToken(bool wide) const {
    // Pure ASCII without references needs neither recoding nor resolving.
    const bool zwykly = !Parser->HasHighBytes() && !Parser->HasEscapes();
    return zwykly ? DekodujASCII(Parser->TokenView()) : Dekoduj(Parser->TokenView(), wide);
}

QString TOdczytywaczXML::WczytajTekst() { return WczytajWartosc(false); }
QString TOdczytywaczXML::WczytajTekstWide() { return WczytajWartosc(true); }

QByteArray TOdczytywaczXML::WczytajTekstAnsi() {
    QByteArray tekst = BezKoncowLinii(Parser->TokenString());
    Parser->NextToken();
    return tekst;
}

void TOdczytywaczXML::PominTekstAnsi() { Parser->ExpectToken(toBajty); }

// The rest of a tag with its ">", which may also stand in quotes.
QByteArray TOdczytywaczXML::WczytajZnacznik() {
    QByteArray znacznik;
    // The quote that is open, or zero. In a="x>y"> the first pass stops at the ">" inside the
    // value with the quote still open, so the second reads on to the real end.
    char cudzyslow = '\0';
    do {
        for (const char znak : Parser->ReadTextUpTo('>')) {
            znacznik += znak;
            if (znak == cudzyslow) {
                cudzyslow = '\0';
            } else if (!cudzyslow && (znak == '"' || znak == '\'')) {
                cudzyslow = znak;
            }
        }
        znacznik += Parser->ReadNextChar();
    } while (cudzyslow);
    return znacznik;
}

// Gives the content with inner tags kept as text, and consumes the end tag. The depth counts inner
// elements still open: in x<b>y</b></a> it rises to 1 at <b>, falls to 0 at </b>, and so </a> is
// the end and "x<b>y</b>" the result.
QString TOdczytywaczXML::WczytajTrescPodpola(QByteArrayView nazwa, bool wide) {
    Parser->ReadTextUpTo('<');
    QString tresc = DekodujToken(wide);
    // The step of the loop also runs after "continue", which picks up the text behind a comment or
    // CDATA.
    for (int glebokosc = 0;; tresc += Dekoduj(Parser->ReadTextUpTo('<'), wide)) {
        Parser->NextToken();
        const char znak = Parser->NextToken();
        if (znak == '/' && glebokosc == 0) {
            Parser->NextToken();
            KoniecElementu(nazwa);
            return tresc;
        }
        if (znak == '!' || znak == '?') {
            tresc += Przekoduj(WczytajDodatek());
            continue;
        }
        if (znak != '/') Parser->CheckToken(toSymbol);
        QByteArray znacznik = Parser->TokenString();
        znacznik += WczytajZnacznik();
        if (znak == '/') --glebokosc;
        if (znak != '/' && !znacznik.endsWith("/>")) ++glebokosc;
        tresc += Dekoduj('<' + znacznik, wide);
    }
}

void TOdczytywaczXML::WczytajTrescProsta(bool zOdstepami) {
    Parser->ReadTextUpTo('<');
    if (!Parser->EndTagFollows()) {
        QByteArray tresc = Parser->TokenString();
        do {
            Parser->NextToken();
            const char znak = Parser->NextToken();
            if (znak != '!' && znak != '?') Parser->CharExpected('/');
            // CDATA are escaped here because the joined text is decoded later as one value; a bare
            // "&" would then be taken for a reference.
            tresc += KodujZnakiXMLAnsi(WczytajDodatek());
            tresc += Parser->ReadTextUpTo('<');
        } while (!Parser->EndTagFollows());
        Parser->ReplaceText(std::move(tresc));
    }
    Parser->TakeAsValue(zOdstepami);
}

QString TOdczytywaczXML::WczytajElementJakoTekst(bool wide) {
    Parser->CheckToken(toSymbol);
    const QByteArray nazwa = Parser->TokenString();
    const QByteArray znacznik = WczytajZnacznik();
    QString poczatek = Dekoduj('<' + nazwa + znacznik, wide);
    if (znacznik.endsWith("/>")) return poczatek;
    const QString tresc = WczytajTrescPodpola(nazwa, wide);
    // The end tag was consumed with the content, so it is rebuilt from the name.
    return poczatek + tresc + Dekoduj("</" + nazwa + '>', wide);
}

// ---- Elements.

// In the end tag, from the name on.
void TOdczytywaczXML::KoniecElementu(QByteArrayView nazwa) {
    if (Parser->TokenView() != nazwa) Parser->CheckTokenSymbol(nazwa);
    Parser->NextToken();
    // The ">" stays the current token, which NastepnyElement of the parent relies on.
    Parser->CheckToken('>');
}

void TOdczytywaczXML::ZakonczElement(QByteArrayView nazwa) {
    Parser->ExpectToken('<');
    Parser->ExpectToken('/');
    KoniecElementu(nazwa);
}

bool TOdczytywaczXML::JestPustyElement() {
    if (Parser->Token() != '/') return false;
    Parser->NextToken();
    Parser->CheckToken('>');
    return true;
}

// True leaves the child's name as the current token, and the caller must read that child to its
// end before calling again. False means the end of this element, or that PrzerwijOdczyt stopped
// the reading.
bool TOdczytywaczXML::NastepnyElement(QByteArrayView nazwa, TTresc* tresc) {
    if (PrzerwijOdczyt || JestPustyElement()) return false;
    // The token is ">" both after the start tag and after a finished child, so content is read on
    // from behind it in either case.
    if (Parser->Token() != '>') Parser->ErrorFmt(BlednyToken, {Parser->TokenString()});
    for (;;) {
        if (const QByteArrayView tekst = Parser->ReadTextUpTo('<'); !tekst.isEmpty()) DodajTresc(tekst, tresc);
        Parser->NextToken();
        switch (Parser->NextToken()) {
        case '/':
            Parser->NextToken();
            KoniecElementu(nazwa);
            return false;
        case '!':
        case '?':
            // Unlike plain text, CDATA count as data even when blank.
            if (const QByteArray cdata = WczytajDodatek(); !cdata.isEmpty() && tresc) {
                tresc->Tekst += Przekoduj(cdata);
            } else if (!cdata.isEmpty()) {
                ++PominietoDane;
            }
            break;
        default:
            Parser->CheckToken(toSymbol);
            // Blanks turn out to be layout once the first child appears: <a>  </a> keeps its two,
            // <a>  <b/></a> loses them. The exchange makes this happen once, so later text is not
            // cleared.
            if (tresc && !std::exchange(tresc->SaElementy, true) && tresc->Tekst.trimmed().isEmpty())
                tresc->Tekst.clear();
            return true;
        }
    }
}

// Blanks beside elements are layout.
void TOdczytywaczXML::DodajTresc(QByteArrayView tekst, TTresc* tresc) {
    if (tresc && !tresc->SaElementy) {
        // Decodes the parser's token and not the argument, so the text passed in must still be
        // that token.
        tresc->Tekst += DekodujToken(tresc->Wide);
        return;
    }
    const auto* znak = std::ranges::find_if(tekst, [](char bajt) { return quint8(bajt) > ' '; });
    if (znak == tekst.end()) return;
    if (tresc) {
        tresc->Tekst += Dekoduj({znak, tekst.end()}, tresc->Wide);
    } else {
        ++PominietoDane;
    }
}

void TOdczytywaczXML::PominAtrybuty() {
    while (Parser->Token() != '/' && Parser->Token() != '>') {
        Parser->ExpectToken(toSymbol);
        Parser->ExpectToken('=');
        PominTekstAnsi();
    }
}

static QString Sciezka(const TObiektBazowy& obiekt, const QString& nazwa) {
    const QString sciezka = obiekt.DajSciezkeDoSiebie();
    return sciezka.isEmpty() ? nazwa : sciezka + u'.' + nazwa;
}

// Declarations of namespaces are no data.
void TOdczytywaczXML::PominAtrybutXML(const TObiektBazowy& obiekt, QByteArrayView nazwa) {
    Parser->ExpectToken('=');
    const QByteArrayView pozycja = NazwaPozycji(TypZapisuXML);
    if (!pozycja.isEmpty() && nazwa.compare(pozycja, Qt::CaseInsensitive) == 0) {
        // Clamping keeps a huge number from wrapping in the conversion to int; negative ones
        // become -1.
        PozListy = int(std::clamp<qint64>(Parser->TokenInt(), -1, std::numeric_limits<int>::max()));
    } else if (nazwa != "xmlns" && !nazwa.startsWith("xmlns:")) {
        ++PominietoDane;
        if (CoPominieto) CoPominieto->Add(Sciezka(obiekt, Przekoduj(nazwa)));
    }
    PominTekstAnsi();
}

void TOdczytywaczXML::PominElementXML(const TObiektBazowy& obiekt, QByteArrayView nazwa) {
    ++PominietoDane;
    if (CoPominieto) CoPominieto->Add(Sciezka(obiekt, Przekoduj(nazwa)));
    const int pominieto = PominietoDane;  // it counts as one, whatever it holds
    PominTrescElementu(nazwa);
    PominietoDane = pominieto;
}

void TOdczytywaczXML::PominTrescElementu(QByteArrayView nazwa) {
    const TPoziomZagniezdzenia poziom(*Parser);
    PominAtrybuty();
    while (NastepnyElement(nazwa)) {
        // A copy, because the parser moves on while the name is still needed to check the end tag.
        const QByteArray dziecko = Parser->TokenString();
        Parser->NextToken();
        PominTrescElementu(dziecko);
    }
}

// ---- Lists.

int TOdczytywaczXML::MiejsceWgPozycji(qint64 pozycja, int ileJest) {
    if (pozycja == 0) Parser->Error(u"Zero w polu \"PozId\"");
    // Positions count from 1, places from 0. With 3 items present, position 4 gives place 3 and
    // leaves no gap; position 6 gives place 5 and takes 2 from FWolneMiejsca. That allowance is
    // spent across calls, so many small gaps add up. A position up to 3 names an item already
    // present.
    const qint64 pominiete = pozycja > ileJest ? pozycja - 1 - ileJest : 0;
    if (pozycja < 0 || pominiete > FWolneMiejsca) Parser->ErrorFmt(BlednyToken, {pozycja});
    FWolneMiejsca -= int(pominiete);
    return int(pozycja) - 1;
}

int TOdczytywaczXML::WczytajPozycje(int ileJest) {
    Parser->ExpectToken('=');
    const int miejsce = MiejsceWgPozycji(Parser->TokenInt(), ileJest);
    Parser->NextToken();
    return miejsce;
}

TOdczytywaczXML::TElementListy TOdczytywaczXML::WczytajElementListy(QByteArrayView nazwa, int ileJest, bool wide) {
    // Without a position the item goes behind those already present.
    TElementListy element{ileJest, {}};
    const QByteArrayView pozycja = NazwaPozycji(TypZapisuXML);
    while (Parser->Token() == toSymbol) {
        const bool jestPozycja = !pozycja.isEmpty() && Parser->TokenSymbolIs(pozycja);
        // Depends on the order of the enumeration: forms from tzxVizovo on may hold the text in
        // this attribute.
        const bool jestTekst = TypZapisuXML >= tzxVizovo && Parser->TokenSymbolIs("Txt");
        Parser->NextToken();
        if (jestPozycja) {
            element.Miejsce = WczytajPozycje(ileJest);
            continue;
        }
        Parser->ExpectToken('=');
        Parser->CheckToken(toBajty);
        const QString wartosc = wide ? WczytajTekstWide() : WczytajTekst();
        if (jestTekst) element.Tekst = wartosc;
    }
    if (JestPustyElement()) return element;
    Parser->CheckToken('>');
    element.Tekst += WczytajTrescPodpola(nazwa, wide);
    return element;
}

// ---- Errors.

void TOdczytywaczXML::KorygujTrescWyjatku(QString& tekst, const QString& nazwaPola) {
    const QString wstep = u"podczas odczytu pola \""_s;
    // As the error passes outwards, each outer field is put in front of the path: after C and then
    // B the message ends with the path "B.C".
    const qsizetype gdzie = tekst.indexOf(wstep);
    if (gdzie >= 0) {
        tekst.insert(gdzie + wstep.size(), nazwaPola + u'.');
    } else {
        tekst += u' ' + wstep + nazwaPola + u'"';
    }
}
