/*
 * Ties field classes and variants to the type codes of queries, and calculates and compares values
 * for them. KlasyTypow is read both ways: from a class to its code and, for a computed field, from
 * the code to the class. DzialanieNaVariantach settles empty values, joined texts and bit
 * operators itself; the rest goes through JakoLiczba into Arytmetyka, which tries exact integers
 * before doubles. A comparison takes two steps: PorownajVariantyZapytania gives a sign, and
 * SpelniaPorownanie checks it against the operator.
 */
#include "persistence/queries/data_types.h"
#include "base/core/value_texts.h"
#include "base/model/lists/text_list_field.h"

namespace {

// Klasa is a function, not a reference, so that the table can be constexpr and a class is asked
// for at lookup.
struct TKlasaTypu {
    TQVDataType Typ;
    const TKlasa& (*Klasa)();
};

// Lists are objects too, so they stand before them.
constexpr TKlasaTypu KlasyTypow[] = {{qdtByte, TPoleByte::KlasaStat}, {qdtBoolean, TPoleBoolean::KlasaStat},
    {qdtString, TPoleString::KlasaStat}, {qdtRawByteString, TPoleRawByteString::KlasaStat},
    {qdtWideString, TPoleWideString::KlasaStat}, {qdtSmallint, TPoleSmallint::KlasaStat},
    {qdtWord, TPoleWord::KlasaStat}, {qdtInteger, TPoleInteger::KlasaStat}, {qdtCardinal, TPoleCardinal::KlasaStat},
    {qdtInt64, TPoleInt64::KlasaStat}, {qdtDouble, TPoleDouble::KlasaStat}, {qdtCurrency, TPoleCurrency::KlasaStat},
    {qdtDate, TPoleDate::KlasaStat}, {qdtTime, TPoleTime::KlasaStat}, {qdtDateTime, TPoleDateTime::KlasaStat},
    {qdtStrList, TPoleStrList::KlasaStat}, {qdtWideStrList, TPoleWideStrList::KlasaStat},
    {qdtIntList, TPoleIntList::KlasaStat}, {qdtInt64List, TPoleInt64List::KlasaStat},
    {qdtDoubleList, TPoleDoubleList::KlasaStat}, {qdtCurrencyList, TPoleCurrencyList::KlasaStat},
    {qdtObjectList, TListaBazowa::KlasaStat}, {qdtObject, TObiektBazowy::KlasaStat}};

}  // namespace

TQVDataType TypDanychKlasy(const TKlasa& klasaPola) {
    for (const auto& [typ, klasa] : KlasyTypow)
        if (klasaPola.DziedziczyPo(klasa())) return typ;
    ZglosBladFmt(u"TQVObjectField.SetQVDataType: field type \"%s\" is not supported", {klasaPola.Nazwa()});
}

// A type without a code of its own gets a wider one: Single counts as double, ShortInt as
// smallint. Empty and Null give qdtUnknown, not an error, so the caller has to check for it.
TQVDataType TypDanychVariantu(const TVariant& wartosc) {
    switch (wartosc.Cel().Typ()) {
    case varByte: return qdtByte;
    case varBoolean: return qdtBoolean;
    case varUString: return qdtString;
    case varString: return qdtRawByteString;
    case varOleStr: return qdtWideString;
    case varShortInt:
    case varSmallint: return qdtSmallint;
    case varWord: return qdtWord;
    case varInteger: return qdtInteger;
    case varLongWord: return qdtCardinal;
    case varInt64: return qdtInt64;
    case varSingle:
    case varDouble: return qdtDouble;
    case varDate: return qdtDateTime;
    case varCurrency: return qdtCurrency;
    default: return qdtUnknown;
    }
}

// The casts fix the type of the variant. Dates, times and amounts get a plain 0.0, which carries
// no date or currency type.
TVariant DomyslnaWartoscTypu(int typ) {
    switch (typ) {
    case qdtByte: return quint8(0);
    case qdtBoolean: return false;
    case qdtString: return QString();
    case qdtRawByteString: return QByteArray();
    case qdtWideString: return TVariant::Szeroki({});
    case qdtSmallint: return qint16(0);
    case qdtWord: return quint16(0);
    case qdtInteger: return 0;
    case qdtCardinal: return quint32(0);
    case qdtInt64: return qint64(0);
    case qdtDouble:
    case qdtDate:
    case qdtTime:
    case qdtDateTime:
    case qdtCurrency: return 0.0;
    default: ZglosBladFmt(u"default Variant value not supported for data type %d", {typ});
    }
}

TFieldRef TFieldRef::Obliczone(int typ, const TVariant& wartosc) {
    // Codes 2 to 15 and 23 each have a row in KlasyTypow, so the search below finds one. A new
    // code inside the range needs a row too, or the end of the table would be dereferenced.
    if ((typ < qdtByte || typ > qdtDateTime) && typ != qdtCurrency)
        ZglosBladFmt(u"unsupported data type %s", {QString::number(typ)});
    const TQVDataType typPola = typ == qdtWideString ? qdtString : TQVDataType(typ);
    TFieldRef pole(std::ranges::find(KlasyTypow, typPola, &TKlasaTypu::Typ)->Klasa().Utworz());
    pole->SetJakoVariant(wartosc);
    return pole;
}

// ---- Operators.

static TVariant JakoLiczba(const TVariant& wartosc) {
    if (wartosc.Typ() == varBoolean) return wartosc.JakoInteger();
    if (!wartosc.Tekstowy()) return wartosc;
    // The narrowest type that holds the number wins: "12" becomes an int, "3000000000" an Int64,
    // and "1.5" is left to JakoDouble.
    if (const auto liczba = TryStrToInt(wartosc.JakoTekst())) return *liczba;
    if (const auto liczba = TryStrToInt64(wartosc.JakoTekst())) return *liczba;
    return wartosc.JakoDouble();
}

// Has 32 bits as long as the operands have them and it fits.
static TVariant WynikCalkowity(qint64 wynik, const TVariant& a, const TVariant& b) {
    // 2000000000 + 2000000000 does not fit and stays an Int64; an Int64 operand keeps even a small
    // result at 64 bits.
    if (a.Typ() != varInt64 && b.Typ() != varInt64 && std::in_range<int>(wynik)) return int(wynik);
    return wynik;
}

// Nothing when the result needs more than 64 bits, or is no whole number.
static std::optional<qint64> Dokladnie(int op, qint64 a, qint64 b) {
    qint64 wynik = 0;
    // For a division the last branch is true without calculating anything, so even 6 / 3 is left
    // to the doubles.
    const bool zaDuzy = op == qopAdd ? __builtin_add_overflow(a, b, &wynik)
        : op == qopSubtract          ? __builtin_sub_overflow(a, b, &wynik)
                                     : op != qopMultiply || __builtin_mul_overflow(a, b, &wynik);
    return zaDuzy ? std::nullopt : std::optional(wynik);
}

static TVariant Arytmetyka(int op, const TVariant& a, const TVariant& b) {
    if (a.Calkowity() && b.Calkowity()) {
        // On overflow there is no error: the calculation goes on in doubles, which lose the last
        // digits.
        if (const auto wynik = Dokladnie(op, a.JakoInt64(), b.JakoInt64())) return WynikCalkowity(*wynik, a, b);
    }
    const bool suma = op == qopAdd || op == qopSubtract;
    const bool kwotaA = a.Typ() == varCurrency, kwotaB = b.Typ() == varCurrency;
    // Amounts are added as scaled integers, free of the rounding of doubles. A double beside an
    // amount does not qualify and is handled below.
    if (suma && (kwotaA || a.Calkowity()) && (kwotaB || b.Calkowity()) && (kwotaA || kwotaB)) {
        if (const auto skala = Dokladnie(op, a.JakoCurrency().Skala, b.JakoCurrency().Skala))
            return Currency::ZeSkali(*skala);
    }
    const double x = a.JakoDouble(), y = b.JakoDouble();
    if (op == qopDivide && y == 0) ZglosBlad(u"division by zero"_s);
    const double wynik = op == qopAdd ? x + y : op == qopSubtract ? x - y : op == qopMultiply ? x * y : x / y;
    // A date plus or minus a number is a date; the difference of two dates is a plain number.
    if (suma && (a.Typ() == varDate) != (b.Typ() == varDate)) return TDateTime{wynik};
    // An amount divided by a number is an amount, but divided by another amount it is a ratio,
    // hence a double.
    if (op == qopDivide ? kwotaA && !kwotaB : kwotaA || kwotaB) return Currency::ZDouble(wynik);
    return wynik;
}

TVariant DzialanieNaVariantach(int op, const TVariant& a, const TVariant& b) {
    if (op < qopAdd || op > qopBitNot) ZglosBladFmt(u"invalid operator %d", {op});
    // The second operand of "~" is empty by default, so it must not turn the result into Null.
    if (a.Pusty() || (b.Pusty() && op != qopBitNot)) return TVariant::Null();
    if (op == qopBitNot)
        return a.Typ() == varBoolean ? TVariant(!a.JakoBoolean()) : WynikCalkowity(~a.JakoInt64(), a, a);
    // Both have to be texts: "2" + "3" is "23", while "2" + 3 goes through JakoLiczba and gives 5.
    if (op == qopAdd && a.Tekstowy() && b.Tekstowy()) return QString(a.JakoTekst() + b.JakoTekst());
    if (op != qopBitAnd && op != qopBitOr) return Arytmetyka(op, JakoLiczba(a), JakoLiczba(b));
    const qint64 bity = op == qopBitAnd ? a.JakoInt64() & b.JakoInt64() : a.JakoInt64() | b.JakoInt64();
    return a.Typ() == varBoolean && b.Typ() == varBoolean ? TVariant(bity != 0) : WynikCalkowity(bity, a, b);
}

int PorownajVariantyZapytania(const TVariant& a, const TVariant& b) {
    if (a.Pusty() || b.Pusty()) return PorownajVariantyDokladnie(a, b);
    // Puts the text on the left, so the conversion below is written once. It recurses one level at
    // most, as the swapped pair no longer meets the condition.
    if (b.Tekstowy() && !a.Tekstowy()) return -PorownajVariantyZapytania(b, a);
    try {
        if (!a.Tekstowy() || b.Tekstowy() || b.Typ() == varBoolean) return PorownajVariantyDokladnie(a, b);
        // "10" against 9 is compared as 10 against 9 and gives 1, whereas "10" against "9" has
        // been compared as texts above.
        return PorownajVariantyDokladnie(b.Typ() == varDate ? TVariant(a.JakoDataCzas()) : JakoLiczba(a), b);
    } catch (const EConvertError&) {
        ZglosBlad(u"cannot compare variants"_s);
    }
}

bool SpelniaPorownanie(int op, int wynikPorownania) {
    switch (op) {
    case qopEqual: return wynikPorownania == 0;
    case qopGreater: return wynikPorownania > 0;
    case qopGreaterOrEqual: return wynikPorownania >= 0;
    case qopLess: return wynikPorownania < 0;
    case qopLessOrEqual: return wynikPorownania <= 0;
    default: ZglosBladFmt(u"unsupported required result %d", {op});
    }
}
