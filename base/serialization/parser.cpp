#include "base/serialization/parser.h"
#include "base/core/errors.h"
#include "base/core/value_texts.h"
#include "base/system/streams.h"
#include <QVarLengthArray>
#include <charconv>
#include <cmath>

constexpr qsizetype PierwszaPojemnosc = 131072;
constexpr int NajwiekszaGlebokosc = 500;
constexpr QStringView ZaGleboko = u"za głębokie zagnieżdżenie";

// The scan stops at the 0 behind the bytes. Those that belong to somebody else (fromRawData) may have none, so they are
// copied: a long text piece by piece, as from a stream.
TZrodloTekstu::TZrodloTekstu(QByteArray tekst) : Tekst(std::move(tekst)) {
    if (Tekst.capacity()) return;
    if (Tekst.size() < PierwszaPojemnosc) {
        Tekst = QByteArray(Tekst.constData(), Tekst.size());
    } else {
        FCudzyTekst = std::make_shared<TMemoryStream>(std::exchange(Tekst, {}));
        Strumien = FCudzyTekst.get();
    }
}

TQVParser::TQVParser(TZrodloTekstu zrodlo, TBezTokenu) : FZrodlo(std::move(zrodlo)) { ZacznijOdNowa(); }

TQVParser::~TQVParser() {
    if (!FZrodlo.Strumien || FPoczatek == FKoniec || dynamic_cast<TDecompressionStream*>(FZrodlo.Strumien)) return;
    WykonajMimoBledow(u"TQVParser", [this] { FZrodlo.Strumien->Seek(FPoczatek - FKoniec, soCurrent); });
}

void TQVParser::Reset() {
    ZacznijOdNowa();
    NextToken();
}

void TQVParser::ZacznijOdNowa() {
    if (FZrodlo.Strumien) {
        if (!FBlok) FBlok = std::make_unique_for_overwrite<char[]>(FPojemnosc = PierwszaPojemnosc);
        FBlok[0] = '\0';
        FBufor = FKoniec = FBlok.get();
        FPozBufora = FZrodlo.Strumien->Position();
    } else {
        FBufor = FZrodlo.Tekst.constBegin();
        FKoniec = FZrodlo.Tekst.constEnd();
    }
    FLiniaBufora = {1, FPozBufora};
    FPoczatek = FNastepny = FTresc = FKoniecTresci = FBufor;
    FToken = toKoniec;
}

// More input behind p, which stands at a 0. What lies before the current token is dropped.
bool TQVParser::Doczytaj(const char*& p) {
    if (p != FKoniec) ErrorFmt(u"Błędny token = %s", {u"#0"});
    if (!FZrodlo.Strumien) return false;
    FLiniaBufora = LiniaTokenu();
    FPozBufora = SourcePos();
    const qsizetype zostaje = FKoniec - FPoczatek;
    const qsizetype przedTrescia = FTresc - FPoczatek;
    if (zostaje * 5 > FPojemnosc * 4) {
        FPojemnosc = std::max(FPojemnosc, PierwszaPojemnosc) * 2;
        auto wiekszy = std::make_unique_for_overwrite<char[]>(FPojemnosc);
        std::copy_n(FPoczatek, zostaje, wiekszy.get());
        FBlok = std::move(wiekszy);
    } else {
        std::copy_n(FPoczatek, zostaje, FBlok.get());  // towards the start
    }
    char* koniec = FBlok.get() + zostaje;
    *koniec = '\0';
    FBufor = FPoczatek = FBlok.get();
    FTresc = FKoniecTresci = FBufor + przedTrescia;
    p = FNastepny = FKoniec = koniec;

    const qint64 ile = FZrodlo.Strumien->Read(koniec, FPojemnosc - zostaje - 1);
    koniec[ile] = '\0';
    FKoniec += ile;
    return ile > 0;
}

// Line ends are not counted while scanning: only errors ask for them, and dropped bytes.
TQVParser::TLinia TQVParser::LiniaTokenu() const {
    const QByteArrayView przed(FBufor, FPoczatek);
    const qsizetype koniecLinii = przed.lastIndexOf('\n');
    if (koniecLinii < 0) return FLiniaBufora;
    return {FLiniaBufora.Numer + int(std::ranges::count(przed, '\n')), FPozBufora + koniecLinii + 1};
}

bool TQVParser::TokenSymbolIs(QByteArrayView symbol) const {
    if (FToken != toSymbol || TokenStringLength() != symbol.size()) return false;
    const auto mala = [](char znak) { return znak >= 'A' && znak <= 'Z' ? znak + ('a' - 'A') : znak; };
    return std::ranges::equal(TokenView(), symbol, {}, mala, mala);
}

// For the conversions, which take text. What is no ASCII is no number either.
static auto Znaki(QByteArrayView bajty) { return QVarLengthArray<char16_t, 64>(bajty.begin(), bajty.end()); }

qint64 TQVParser::TokenInt() const {
    qint64 liczba = 0;
    const auto [koniec, blad] = std::from_chars(FTresc, FKoniecTresci, liczba);
    if (blad == std::errc() && koniec == FKoniecTresci) return liczba;
    const auto tekst = Znaki(TokenView());
    if (const auto inaczejZapisana = TryStrToInt64(tekst)) return *inaczejZapisana;
    if (const auto logiczna = ProbujTekstNaBoolean(tekst)) return *logiczna;
    Error(u"Spodziewana liczba całkowita");
}

double TQVParser::StringToFloat(QByteArrayView tekst) const {
    double liczba = 0;
    const auto [koniec, blad] = std::from_chars(tekst.begin(), tekst.end(), liczba);
    if (blad == std::errc() && koniec == tekst.end() && std::isfinite(liczba)) return liczba;
    if (const auto inaczejZapisana = ProbujTekstNaDouble(Znaki(tekst))) return *inaczejZapisana;
    Error(u"Spodziewana liczba ułamkowa");
}

Currency TQVParser::StringToCurrency(QByteArrayView tekst) const {
    if (const auto kwota = ProbujTekstNaCurrency(Znaki(tekst))) return *kwota;
    Error(u"Spodziewana liczba ułamkowa");
}

// In XML every value stands in quotes: a text serves as a number when it holds one.
void TQVParser::CheckOtherToken(char rodzaj) const {
    const auto liczbaWTekscie = [this](auto konwersja) {
        const QByteArrayView tekst = TokenView();
        return FToken == toBajty && (tekst == "T" || tekst == "N" || konwersja(Znaki(tekst)));
    };
    switch (rodzaj) {
    case toSymbol: Error(u"Spodziewany identyfikator");
    case toBajty:
    case toTekst: Error(u"Spodziewany tekst");
    case toCalkowita:
        if (!liczbaWTekscie(TryStrToInt)) Error(u"Spodziewana liczba całkowita");
        break;
    case toCalkowita64:
        if (FToken != toCalkowita && !liczbaWTekscie(TryStrToInt64)) Error(u"Spodziewana liczba całkowita");
        break;
    case toUlamkowa:
        if (FToken != toCalkowita && FToken != toBajty) Error(u"Spodziewana liczba ułamkowa");
        break;
    default: CharExpected(rodzaj);
    }
}

void TQVParser::CheckTokenSymbol(QByteArrayView symbol) const {
    if (!TokenSymbolIs(symbol)) ErrorFmt(u"Spodziewany symbol %s", {symbol.toByteArray()});
}

void TQVParser::CharExpected(char znak) const {
    const bool widoczny = quint8(znak) >= ' ';
    ErrorFmt(u"Spodziewany znak #%d%s",
        {int(quint8(znak)), widoczny ? u" ('"_s + PolskiAnsiNaString({&znak, 1}) + u"')"_s : QString()});
}

void TQVParser::Error(QStringView tekst) const { throw EQVParserError(FormatErrStr(tekst)); }
void TQVParser::ErrorFmt(QStringView wzor, TStale dane) const { Error(Format(wzor, dane)); }

QString TQVParser::FormatErrStr(QStringView tekst) const {
    const TLinia linia = LiniaTokenu();
    return Format(u"%s w linii %d na pozycji %d", {tekst, linia.Numer, SourcePos() - linia.Poczatek + 1});
}

TPoziomZagniezdzenia::TPoziomZagniezdzenia(TQVParser& parser) : FGlebokosc(parser.FGlebokosc) {
    if (FGlebokosc == NajwiekszaGlebokosc) parser.Error(ZaGleboko);
    ++FGlebokosc;
}

TPoziomZagniezdzenia::TPoziomZagniezdzenia(int& glebokosc) : FGlebokosc(glebokosc) {
    if (FGlebokosc == NajwiekszaGlebokosc) ZglosBlad(ZaGleboko.toString());
    ++FGlebokosc;
}
