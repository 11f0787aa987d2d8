// The tokenizer under the readers of all text forms. It splits bytes and never converts characters.
//
//     TQVXMLParser parser(strumien);                 // the first token is read
//     parser.CheckTokenSymbol("row");                // an error with line and column when it is not
//     while (parser.NextToken() == toSymbol) ...     // attributes
//     if (parser.Token() == '>') tresc = parser.ReadTextUpTo('<');
//
// Tokens are views into the input: bytes in memory are used in place, a stream is read in large blocks.
#pragma once

#include "base/model/values.h"

class TStream;
struct Currency;

// Kinds of tokens. Any other value is the punctuation character itself.
enum TRodzajTokenu : char {
    toKoniec = 0,
    toSymbol = 1,
    toBajty = 2,  // a text in single quotes; in XML every text
    toCalkowita = 3,
    toUlamkowa = 4,
    toTekst = 5,        // a text in double quotes: UTF-8
    toCalkowita64 = 6,  // only to ask CheckToken for one
};

// Where a reader reads from. The bytes stay as they are and are not copied.
struct TZrodloTekstu {
    TZrodloTekstu(TStream& strumien) : Strumien(&strumien) {}
    TZrodloTekstu(QByteArray tekst) : Tekst(std::move(tekst)) {}

    TStream* Strumien = nullptr;
    QByteArray Tekst;
};

class TQVParser {
public:
    explicit TQVParser(TZrodloTekstu zrodlo);
    TQVParser(const TQVParser&) = delete;
    virtual ~TQVParser();  // leaves the stream at the first byte of the current token

    void Reset();  // goes on where the stream stands now; bytes in memory start anew
    virtual char NextToken();

    // The current token. Views end with the next step of the parser.
    char Token() const { return FToken; }
    QByteArrayView TokenView() const { return {FTresc, FKoniecTresci}; }
    QByteArray TokenString() const { return TokenView().toByteArray(); }
    qsizetype TokenStringLength() const { return FKoniecTresci - FTresc; }
    bool TokenSymbolIs(QByteArrayView symbol) const;  // in any letter case
    qint64 TokenInt() const;                          // also a Boolean text: 1 or 0
    qint64 SourcePos() const { return FPozBufora + (FPoczatek - FBufor); }

    // What was seen in the text of the token. A text without the first two is ASCII that needs no decoding.
    bool HasHighBytes() const { return FCechy & ctWysokieBajty; }
    bool HasEscapes() const { return FCechy & ctZnakiSpecjalne; }  // "&" in XML, "\" in JSON
    bool WasEndOfLine() const { return FCechy & ctKoniecLinii; }

    // Errors when the token is another one.
    void CheckToken(char rodzaj) const;
    void CheckTokenSymbol(QByteArrayView symbol) const;
    void ExpectToken(char rodzaj);  // checks and goes past it
    void ExpectTokenSymbol(QByteArrayView symbol);

    // From the byte behind the current token on. The delimiter itself stays unread.
    QByteArrayView ReadTextUpTo(char ogranicznik);
    void SkipTextUpTo(char ogranicznik);
    char ReadNextChar();
    void HexToBinary(TStream& cel);  // up to "}"

    double StringToFloat(QByteArrayView tekst) const;
    Currency StringToCurrency(QByteArrayView tekst) const;

    [[noreturn]] void CharExpected(char znak) const;
    [[noreturn]] void Error(QStringView tekst) const;
    [[noreturn]] void ErrorFmt(QStringView wzor, TStale dane) const;
    QString FormatErrStr(QStringView tekst) const;  // with line and column of the token

protected:
    enum TCechaTokenu : quint8 { ctWysokieBajty = 1, ctZnakiSpecjalne = 2, ctKoniecLinii = 4 };

    const char* FBufor = nullptr;     // what is in memory of the input
    const char* FPoczatek = nullptr;  // first byte of the token
    const char* FTresc = nullptr;     // the token's text, in the buffer or in FNapis
    const char* FKoniecTresci = nullptr;
    qint64 FPozBufora = 0;
    char FToken = toKoniec;
    quint8 FCechy = 0;

private:
    friend class TPoziomZagniezdzenia;
    int FGlebokosc = 0;
};

class TQVXMLParser final : public TQVParser {
public:
    explicit TQVXMLParser(TZrodloTekstu zrodlo);
    char NextToken() override;

    bool ZachowajSpacje = false;  // for the next token only: blanks before it belong to it
};

class TQVJSONParser final : public TQVParser {
public:
    explicit TQVJSONParser(TZrodloTekstu zrodlo);
    char NextToken() override;  // escapes in texts stay as they are
};

// Readers call themselves for nested objects: one of these stands in every such call, so that input nested
// without end becomes an error instead of using up the stack.
class TPoziomZagniezdzenia {
public:
    explicit TPoziomZagniezdzenia(TQVParser& parser);
    explicit TPoziomZagniezdzenia(int& glebokosc);  // for readers without a parser
    TPoziomZagniezdzenia(const TPoziomZagniezdzenia&) = delete;
    ~TPoziomZagniezdzenia() { --FGlebokosc; }

private:
    int& FGlebokosc;
};
