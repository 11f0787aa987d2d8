#include "base/core/values.h"
#include "base/core/errors.h"
#include "base/core/value_texts.h"
#include <cmath>
#include <limits>

TVariant::TVariant() = default;
TVariant::TVariant(const TVariant&) = default;
TVariant::TVariant(TVariant&&) noexcept = default;
TVariant& TVariant::operator=(const TVariant&) = default;
TVariant& TVariant::operator=(TVariant&&) noexcept = default;
TVariant::~TVariant() = default;

TVariant::TVariant(TArrayOfVariant elementy)
    : TVariant(TTypVar(varArray + varVariant), std::make_shared<const TArrayOfVariant>(std::move(elementy))) {}

[[noreturn]] static void NieDaSie(const TVariant& wartosc, QStringView jako) {
    const QString tekst = wartosc.Tekstowy() ? u'\'' + wartosc.JakoTekst() + u'\'' : u"typ %1"_s.arg(wartosc.Typ());
    throw EConvertError(u"%1 nie daje się odczytać jako %2"_s.arg(tekst, jako));
}

QString TVariant::JakoTekst() const {
    const TVariant& cel = Cel();
    switch (cel.FTyp) {
    case varEmpty:
    case varNull:
    case varError: return {};
    case varSingle:
    case varDouble: return FloatToStr(cel.JakoDouble(), UstawieniaUzytkownika());
    case varCurrency: return CurrToStr(cel.JakoCurrency(), UstawieniaUzytkownika());
    case varDate: return DateTimeToStr(cel.JakoDataCzas(), UstawieniaUzytkownika());
    case varOleStr:
    case varUString: return cel.Tekst();
    case varString: return PolskiAnsiNaString(cel.Bajty());
    case varBoolean: return cel.JakoBoolean() ? u"True"_s : u"False"_s;
    case varUInt64: return QString::number(quint64(std::get<qint64>(cel.FTresc)));
    default:
        if (!cel.Calkowity()) NieDaSie(cel, u"tekst");
        return QString::number(std::get<qint64>(cel.FTresc));
    }
}

QByteArray TVariant::JakoBajty() const {
    const TVariant& cel = Cel();
    return cel.FTyp == varString ? cel.Bajty() : StringNaPolskiAnsi(cel.JakoTekst());
}

double TVariant::JakoDouble() const {
    const TVariant& cel = Cel();
    switch (cel.FTyp) {
    case varEmpty:
    case varNull:
    case varError: return 0;
    case varSingle:
    case varDouble:
    case varDate: return std::get<double>(cel.FTresc);
    case varCurrency: return cel.JakoCurrency().JakoDouble();
    case varBoolean: return cel.JakoBoolean() ? -1 : 0;
    case varUInt64: return double(quint64(std::get<qint64>(cel.FTresc)));
    default:
        if (cel.Calkowity()) return double(std::get<qint64>(cel.FTresc));
        if (!cel.Tekstowy()) NieDaSie(cel, u"liczba");
        return TekstNaFloat(cel.JakoTekst());
    }
}

qint64 TVariant::JakoInt64() const {
    const TVariant& cel = Cel();
    if (cel.Calkowity()) {
        const qint64 liczba = std::get<qint64>(cel.FTresc);
        if (liczba < 0 && cel.FTyp == varUInt64) NieDaSie(cel, u"liczba całkowita");
        return liczba;
    }
    if (cel.Tekstowy()) {
        if (const auto liczba = TryStrToInt64(cel.JakoTekst())) return *liczba;
    }
    const double liczba = std::nearbyint(cel.JakoDouble());
    if (!(std::abs(liczba) < 0x1p63)) NieDaSie(cel, u"liczba całkowita");
    return qint64(liczba);
}

int TVariant::JakoInteger() const {
    const qint64 liczba = JakoInt64();
    if (!std::in_range<int>(liczba)) NieDaSie(*this, u"liczba 32-bitowa");
    return int(liczba);
}

Currency TVariant::JakoCurrency() const {
    const TVariant& cel = Cel();
    if (cel.FTyp == varCurrency) return Currency::ZeSkali(std::get<qint64>(cel.FTresc));
    if (cel.Calkowity()) return cel.JakoInt64();
    return cel.Tekstowy() ? TekstNaCurrency(cel.JakoTekst()) : Currency::ZDouble(cel.JakoDouble());
}

TDateTime TVariant::JakoDataCzas() const {
    const TVariant& cel = Cel();
    return cel.Tekstowy() ? StrToDateTime(cel.JakoTekst(), UstawieniaUzytkownika()) : TDateTime{cel.JakoDouble()};
}

bool TVariant::JakoBoolean() const {
    const TVariant& cel = Cel();
    if (cel.FTyp == varBoolean) return std::get<qint64>(cel.FTresc);
    return cel.Tekstowy() ? TekstNaBoolean(cel.JakoTekst()) : cel.JakoDouble() != 0;
}

TRef<IInterface> TVariant::JakoInterfejs() const {
    const TVariant& cel = Cel();
    if (cel.Pusty()) return {};
    if (cel.FTyp != varUnknown) NieDaSie(cel, u"interfejs");
    return std::get<TRef<IInterface>>(cel.FTresc);
}

const TArrayOfVariant& TVariant::JakoTablica() const {
    const TVariant& cel = Cel();
    if (!(cel.FTyp & varArray)) NieDaSie(cel, u"tablica");
    return *std::get<TTablica>(cel.FTresc);
}
