// The tokenizer under the readers of all text forms. It splits bytes and never converts characters.
//
//     TQVXMLParser parser(strumien);                     // the first token is read
//     parser.ExpectToken('<');                           // an error with line and column when it is not there
//     while (parser.NextToken() == toSymbol) ...         // attributes
//     if (parser.Token() == '>') tresc = parser.ReadTextUpTo('<');
//
// Tokens are views into the input: bytes in memory are used in place, a stream is read in large blocks.
#pragma once

#include "base/core/values.h"
#include <array>
#include <memory>

class TStream;
using TZnakiDialektu = std::array<quint8, 256>;  // what each byte may be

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

// Errors of several dialects.
constexpr auto BlednyToken = u"Błędny token = %s";
constexpr auto KoniecPliku = u"Nieoczekiwany koniec pliku";

// Where a reader reads from. Bytes are neither copied nor changed.
struct TZrodloTekstu {
    TZrodloTekstu(TStream& strumien) : Strumien(&strumien) {}
    TZrodloTekstu(QByteArray tekst);

    TStream* Strumien = nullptr;
    QByteArray Tekst;

private:
    std::shared_ptr<TStream> FCudzyTekst;
};

class TQVParser {
public:
    explicit TQVParser(TZrodloTekstu zrodlo);
    Q_DISABLE_COPY_MOVE(TQVParser)
    virtual ~TQVParser();  // leaves the stream at the first byte of the current token

    void Reset();  // goes on where the stream stands now; bytes in memory start anew
    virtual char NextToken();

    // The current token. A view ends with the next step of the parser.
    char Token() const { return FToken; }
    QByteArrayView TokenView() const { return {FTresc, FKoniecTresci}; }
    QByteArray TokenString() const { return TokenView().toByteArray(); }
    qsizetype TokenStringLength() const { return FKoniecTresci - FTresc; }
    bool TokenSymbolIs(QByteArrayView symbol) const;  // in any letter case
    qint64 TokenInt() const;                          // also a Boolean text: 1 or 0
    qint64 SourcePos() const { return FPozBufora + (FPoczatek - FBufor); }

    // What the text of the token holds. Without the first two it is ASCII that needs no decoding.
    bool HasHighBytes() const { return FCechy & ctWysokieBajty; }
    bool HasEscapes() const { return FCechy & ctZnakiSpecjalne; }  // "&" in XML, "\" in JSON
    bool WasEndOfLine() const { return FCechy & ctKoniecLinii; }

    // Errors when the token is another one. "Expect" also goes past it.
    void CheckToken(char rodzaj) const {
        if (FToken != rodzaj) CheckOtherToken(rodzaj);
    }
    void CheckTokenSymbol(QByteArrayView symbol) const;
    void ExpectToken(char rodzaj) { CheckToken(rodzaj), NextToken(); }
    void ExpectTokenSymbol(QByteArrayView symbol) { CheckTokenSymbol(symbol), NextToken(); }

    // These go on from the end of the current token.
    QByteArrayView ReadTextUpTo(char ogranicznik);  // the delimiter itself stays unread
    bool EndTagFollows();                           // behind a text up to "<", which stays the current token
    void ReplaceText(QByteArray tekst);             // in place of what was read
    void TakeAsValue(bool zOdstepami);              // what was read so becomes a text like one in quotes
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
    enum TCecha : quint8 { ctWysokieBajty = 1, ctZnakiSpecjalne = 2, ctKoniecLinii = 4 };
    enum TBezTokenu { BezTokenu };
    TQVParser(TZrodloTekstu zrodlo, TBezTokenu);  // for dialects, which read the first token themselves

    // The steps of NextToken. They walk with a pointer of their own, which follows when the buffer moves.
    const char* PoczatekTokenu(bool pominOdstepy = true);
    const char* ZacznijTresc(const char* p) { return FTresc = FKoniecTresci = p; }
    char Znak(const char*& p);
    bool Doczytaj(const char*& p);
    const char* PominZnaki(const char* p, const TZnakiDialektu& znaki, quint8 rola);
    const char* Szukaj(const char* p, char a, char b, char c);
    const char* PominUcieczki(const char* p);
    const char* KoniecTekstu(const char* p, char a, char b);
    char NazwaLiczbaLubZnak(const char* p, const TZnakiDialektu& znaki);
    char Liczba(const char* p, const TZnakiDialektu& znaki);
    bool WezZnak(char a, char b);
    char Zakoncz(char rodzaj, const char* koniec) { return Zakoncz(rodzaj, koniec, koniec); }
    char Zakoncz(char rodzaj, const char* koniecTresci, const char* koniec);

    quint8 FCechy = 0;

private:
    friend class TPoziomZagniezdzenia;
    struct TLinia {
        int Numer;
        qint64 Poczatek;
    };

    void ZacznijOdNowa();
    TLinia LiniaTokenu() const;
    void CheckOtherToken(char rodzaj) const;
    char Napis(const char* p);
    const char* ZaCudzyslowem(const char* p, char cudzyslow);
    const char* KodZnaku(const char* p);

    const TZrodloTekstu FZrodlo;
    std::unique_ptr<char[]> FBlok;
    qsizetype FPojemnosc = 0;

    // The input in memory, with a 0 behind it, and where in the whole input it starts.
    const char* FBufor = nullptr;
    const char* FKoniec = nullptr;
    qint64 FPozBufora = 0;
    TLinia FLiniaBufora = {};

    char FToken = toKoniec;
    const char* FPoczatek = nullptr;
    const char* FNastepny = nullptr;  // the first byte behind the token
    const char* FTresc = nullptr;     // the text of the token: in the buffer, or put together in FSklejony
    const char* FKoniecTresci = nullptr;
    QByteArray FSklejony;
    int FGlebokosc = 0;
};

class TQVXMLParser final : public TQVParser {
public:
    explicit TQVXMLParser(TZrodloTekstu zrodlo);
    char NextToken() override;

    bool ZachowajSpacje = false;  // for the next token only: a blank is a token, too
};

class TQVJSONParser final : public TQVParser {
public:
    explicit TQVJSONParser(TZrodloTekstu zrodlo);
    char NextToken() override;  // escapes in texts stay as they are

private:
    char DowolnyToken();
    char Napis(const char* p);
};

// Readers call themselves for nested objects. One of these stands in every such call, so that input nested without
// end becomes an error instead of using up the stack.
class TPoziomZagniezdzenia {
public:
    explicit TPoziomZagniezdzenia(TQVParser& parser);
    explicit TPoziomZagniezdzenia(int& glebokosc);  // for readers without a parser
    Q_DISABLE_COPY_MOVE(TPoziomZagniezdzenia)
    ~TPoziomZagniezdzenia() { --FGlebokosc; }

private:
    int& FGlebokosc;
};
