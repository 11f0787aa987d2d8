// The parameters of a failed statement, for the log.
#include "base/core/date_text.h"
#include "base/crypto/hashes.h"
#include "base/records/error_reporting.h"
#include "base/system/start_parameters.h"
#include "db/sql_params.h"

namespace {

struct TOpis {
    QStringView Typ;
    QString Wartosc;
};

QString Tekst(const TVariant& wartosc) {
    switch (int(wartosc.Typ())) {
    case varBoolean: return wartosc.JakoBoolean() ? u"T"_s : u"N"_s;
    case varDate: return FormatDateTime(u"YYYY-MM-DD HH:NN:SS:ZZZ", wartosc.JakoDataCzas(), UstawieniaUzytkownika());
    case varUnknown:
    case varArray + varVariant: return u"?"_s;
    default: return wartosc.JakoTekst();
    }
}

QStringView NazwaTypu(TTypVar typ) {
    static const QMap<int, QStringView> nazwy = {{varEmpty, u"Empty"}, {varNull, u"Null"}, {varSmallint, u"Smallint"},
        {varInteger, u"Integer"}, {varSingle, u"Single"}, {varDouble, u"Double"}, {varCurrency, u"Currency"},
        {varDate, u"Date"}, {varOleStr, u"OleStr"}, {varError, u"Error"}, {varUnknown, u"Unknown"},
        {varShortInt, u"ShortInt"}, {varByte, u"Byte"}, {varWord, u"Word"}, {varLongWord, u"LongWord"},
        {varInt64, u"Int64"}, {varUInt64, u"UInt64"}, {varString, u"String"}, {varUString, u"UnicodeString"}};
    return nazwy.value(typ, u"Array");
}

TOpis Opis(const TQVParamSQL& parametr) {
    switch (parametr.DataType()) {
    case ftUnknown: return {NazwaTypu(parametr.AsVariant().Typ()), Tekst(parametr.AsVariant())};
    case ftString: return {u"ftString", parametr.AsString()};
    case ftInteger: return {u"ftInteger", Tekst(parametr.AsInteger())};
    case ftBoolean: return {u"ftBoolean", Tekst(parametr.AsBoolean())};
    case ftFloat: return {u"ftFloat", Tekst(parametr.AsFloat())};
    case ftCurrency: return {u"ftCurrency", Tekst(parametr.AsCurrency())};
    case ftDateTime: return {u"ftDateTime", Tekst(parametr.AsDateTime())};
    case ftLargeint: return {u"ftLargeint", Tekst(parametr.AsLargeInt())};
    case ftMemo: return {u"ftMemo", parametr.AsMemo()};
    case ftFmtMemo: return {u"ftFmtMemo", Tekst(parametr.AsRawMemo())};
    case ftObject: return {u"ftObject", u"?"_s};
    case ftBlob:
        if (parametr.IsSetAsBlob()) return {u"ftBlob", KodujBase64(parametr.AsBlob())};
        return {u"ftBlobStream", parametr.AsBlob().isEmpty() ? u"pusty blob"_s : KodujBase64(parametr.AsBlob())};
    default: return {u"?", Format(u"nieobsługiwany typ parametru: %d", {int(parametr.DataType())})};
    }
}

}  // namespace

void TQVSQLParams::QVSQLLog(const QString& sql, const QString& komunikat) {
    if (!JestParametrProgramu(u"SQLExceptionLog")) return;
    QString parametry = FParams.empty() ? QString() : u"\rParams:"_s;
    for (int i = 0; i < GetParamCount(); ++i) {
        const TOpis opis = Opis(GetParams(i));
        // A NULL still holds the number that it had before.
        parametry += Format(u"\r%d (%s) = %s", {i, opis.Typ, GetParams(i).IsNull() ? QString() : opis.Wartosc});
    }
    ZapiszWyjatekFmt(u"SQL exception:\r%s\rSQL:\r%s%s", {komunikat, sql, parametry});
}
