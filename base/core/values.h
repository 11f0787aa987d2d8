// Values that know their type, lists of constants, and the messages made from them.
#pragma once

#include "base/core/currency.h"
#include "base/core/date_time.h"
#include "base/core/interfaces.h"
#include "base/core/text.h"
#include <span>
#include <variant>
#include <vector>

class TKlasa;
class TPole;
class TVariant;
struct TFormatSettings;

using TArrayOfVariant = std::vector<TVariant>;

enum TTypVar : quint16 {
    varEmpty = 0,  // was never set
    varNull = 1,   // is known to have no value; neither of the two is an empty text
    varSmallint = 2,
    varInteger = 3,
    varSingle = 4,
    varDouble = 5,
    varCurrency = 6,
    varDate = 7,
    varOleStr = 8,  // wide text
    varError = 10,  // a parameter that was not given
    varBoolean = 11,
    varVariant = 12,  // a reference to another value
    varUnknown = 13,  // an interface
    varShortInt = 16,
    varByte = 17,
    varWord = 18,
    varLongWord = 19,
    varInt64 = 20,
    varUInt64 = 21,
    varString = 256,  // byte text
    varUString = 258,
    varArray = 0x2000,  // plus the type of the elements
};

// A value of any plain type, or none: what fields, database columns and parameters exchange.
class TVariant {
public:
    TVariant();  // varEmpty
    TVariant(const TVariant&);
    TVariant(TVariant&&) noexcept;
    TVariant& operator=(const TVariant&);
    TVariant& operator=(TVariant&&) noexcept;
    ~TVariant();

    static TVariant Null() { return {varNull, qint64(0)}; }
    static TVariant BrakParametru() { return {varError, qint64(0)}; }
    static TVariant Szeroki(QString tekst) { return {varOleStr, std::move(tekst)}; }
    static TVariant Odwolanie(const TVariant& cel) { return {varVariant, &cel}; }  // which has to live longer

    template<LiczbaCalkowita T> TVariant(T liczba) : TVariant(TypCalkowitej<T>(), qint64(liczba)) {}
    template<Wyliczenie T> TVariant(T wartosc) : TVariant(int(wartosc)) {}
    template<std::same_as<bool> T> TVariant(T wartosc) : TVariant(varBoolean, qint64(wartosc)) {}
    TVariant(float liczba) : TVariant(varSingle, double(liczba)) {}
    TVariant(double liczba) : TVariant(varDouble, liczba) {}
    TVariant(Currency kwota) : TVariant(varCurrency, kwota.Skala) {}
    TVariant(TDateTime data) : TVariant(varDate, data.Dni) {}
    TVariant(QByteArray bajty) : TVariant(varString, std::move(bajty)) {}
    TVariant(QString tekst) : TVariant(varUString, std::move(tekst)) {}
    TVariant(QStringView tekst) : TVariant(tekst.toString()) {}
    template<std::size_t N>
    TVariant(const char16_t (&literal)[N])
        : TVariant(QString::fromRawData(reinterpret_cast<const QChar*>(literal), N - 1)) {}
    TVariant(TRef<IInterface> interfejs) : TVariant(varUnknown, std::move(interfejs)) {}
    TVariant(TArrayOfVariant elementy);

    TTypVar Typ() const { return FTyp; }
    // The value itself, behind any number of references.
    const TVariant& Cel() const { return FTyp == varVariant ? std::get<const TVariant*>(FTresc)->Cel() : *this; }
    bool Pusty() const { return FTyp <= varNull; }
    bool Calkowity() const {
        return FTyp == varSmallint || FTyp == varInteger || (FTyp >= varShortInt && FTyp <= varUInt64);
    }
    bool Tekstowy() const { return FTyp == varOleStr || FTyp == varString || FTyp == varUString; }

    // Conversions by the user's settings; EConvertError for what cannot be converted. Without a value: "", 0, false.
    // True is the number -1.
    QString JakoTekst() const;
    QByteArray JakoBajty() const;  // Windows-1250
    int JakoInteger() const;
    qint64 JakoInt64() const;
    double JakoDouble() const;
    Currency JakoCurrency() const;
    TDateTime JakoDataCzas() const;
    bool JakoBoolean() const;
    TRef<IInterface> JakoInterfejs() const;
    const TArrayOfVariant& JakoTablica() const;

    // Without a copy: the text of a text variant.
    const QString& Tekst() const { return std::get<QString>(FTresc); }        // varOleStr, varUString
    const QByteArray& Bajty() const { return std::get<QByteArray>(FTresc); }  // varString

private:
    using TTablica = std::shared_ptr<const TArrayOfVariant>;
    using TTresc = std::variant<qint64, double, QByteArray, QString, const TVariant*, TRef<IInterface>, TTablica>;

    template<class T> TVariant(TTypVar typ, T tresc) : FTresc(std::in_place_type<T>, std::move(tresc)), FTyp(typ) {}

    template<class T> static constexpr TTypVar TypCalkowitej() {
        constexpr bool znak = std::is_signed_v<T>;
        switch (sizeof(T)) {
        case 1: return znak ? varShortInt : varByte;
        case 2: return znak ? varSmallint : varWord;
        case 4: return znak ? varInteger : varLongWord;
        default: return znak ? varInt64 : varUInt64;
        }
    }

    [[no_unique_address]] TTresc FTresc;  // the type fits into its last bytes
    TTypVar FTyp = varEmpty;
};
static_assert(sizeof(TVariant) == 32);

// Kinds of constants. The numbers are stored in files.
enum TRodzajStalej : quint8 {
    vtInteger = 0,
    vtBoolean = 1,
    vtChar = 2,
    vtExtended = 3,
    vtString = 4,
    vtPointer = 5,
    vtPChar = 6,
    vtObject = 7,
    vtClass = 8,
    vtWideChar = 9,
    vtPWideChar = 10,
    vtAnsiString = 11,
    vtCurrency = 12,
    vtVariant = 13,
    vtInterface = 14,
    vtWideString = 15,
    vtInt64 = 16,
    vtUnicodeString = 17,
};

// One constant: 3, u"KodCN", nullptr ... Its kind is what selectors, traits and argument arrays ask for.
class TStala {
public:
    TStala(int liczba = 0) : TStala(vtInteger, liczba) {}
    template<LiczbaCalkowita T>
    requires(sizeof(T) >= sizeof(int)) TStala(T liczba) : TStala(vtInt64, qint64(liczba)) {}
    template<ZnakTekstu T> TStala(T) = delete;
    template<std::same_as<bool> T> TStala(T wartosc) : TStala(vtBoolean, wartosc) {}
    template<std::floating_point T> TStala(T liczba) : TStala(vtExtended, double(liczba)) { FUlamek = liczba; }
    TStala(TDateTime data) : TStala(data.Dni) {}
    TStala(Currency kwota) : TStala(vtCurrency, kwota) {}
    TStala(TVariant wartosc) : TStala(vtVariant, std::move(wartosc)) {}
    TStala(QByteArray bajty) : TStala(vtAnsiString, std::move(bajty)) {}
    TStala(QString tekst) : TStala(vtUnicodeString, std::move(tekst)) {}
    TStala(QStringView tekst) : TStala(tekst.toString()) {}
    template<std::size_t N> TStala(const char16_t (&literal)[N]) : TStala(vtUnicodeString, literal) {}
    TStala(std::nullptr_t) : TStala(vtPointer, {}) {}
    TStala(TPole* obiekt);
    TStala(const TKlasa* klasa) : TStala(vtClass, {}) { FKlasa = klasa; }
    TStala(TRef<IInterface> interfejs) : TStala(vtInterface, std::move(interfejs)) {}

    // For the kinds that only files hold: a text of the kind 2, 4, 6, 9, 10 or 15.
    TStala(TRodzajStalej rodzaj, TVariant wartosc) : FWartosc(std::move(wartosc)), FRodzaj(rodzaj) {}

    TRodzajStalej Rodzaj() const { return FRodzaj; }
    bool Nil() const { return FRodzaj == vtPointer; }     // no other address is kept
    const TVariant& Wartosc() const { return FWartosc; }  // of all but objects and classes
    long double Ulamek() const { return FUlamek; }        // vtExtended, with all its digits
    TPole* Obiekt() const { return FObiekt; }             // vtObject
    const TKlasa* Klasa() const { return FKlasa; }        // vtClass
    // A text of any kind, unless it stands in a variant.
    bool Tekstowa() const { return FRodzaj != vtVariant && FWartosc.Tekstowy(); }

private:
    [[no_unique_address]] TVariant FWartosc;  // of an object that counts references: one that keeps it alive
    TRodzajStalej FRodzaj = vtInteger;
    TPole* FObiekt = nullptr;
    const TKlasa* FKlasa = nullptr;
    long double FUlamek = 0;
};

// A list of constants such as {3, u"KodCN", nullptr}. For parameters only: it lives as long as the call.
class TStale : public std::span<const TStala> {
public:
    TStale(std::initializer_list<TStala> stale) : span(std::data(stale), stale.size()) {}
    TStale(const std::vector<TStala>& stale) : span(stale) {}
};

// These give the value of a constant.
QString VarRecNaTekst(const TStala& stala);
TVariant VarRecNaVariant(const TStala& stala);  // an error for pointers, objects, classes and interfaces

// %s %d %u %x %g %e %f %n %m %p %%, also with "-", width and precision, and "%0:s" for the first constant.
// EConvertError when the pattern and the constants do not match. Patterns also come from data.
QString Format(QStringView wzor, TStale dane);  // by the user's settings
QString Format(QStringView wzor, TStale dane, const TFormatSettings& ustawienia);
