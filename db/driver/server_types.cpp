#include "db/driver/server_types.h"
#include "db/driver/error_numbers.h"
#include "db/driver/provider.h"

std::span<const TTypSerwera> TypySerwera() {
    static constexpr TTypSerwera typy[] = {{u"varchar ( max )", ftMemo}, {u"nvarchar ( max )", ftWideMemo},
        {u"varbinary ( max )", ftBlob}, {u"varchar", ftString}, {u"nvarchar", ftWideString}, {u"text", ftMemo},
        {u"ntext", ftWideMemo}, {u"image", ftBlob}, {u"xml", ftFmtMemo}, {u"bit", ftBoolean}, {u"smallint", ftSmallint},
        {u"int", ftInteger}, {u"integer", ftInteger}, {u"bigint", ftLargeint}, {u"float", ftFloat},
        {u"money", ftCurrency}, {u"date", ftDate}, {u"time", ftTime}, {u"datetime", ftDateTime},
        {u"datetime2", ftDateTime}, {u"char", ftString, false}, {u"nchar", ftWideString, false},
        {u"varbinary", ftBlob, false}, {u"binary", ftBlob, false}, {u"timestamp", ftBlob, false},
        {u"tinyint", ftSmallint, false}, {u"real", ftFloat, false}, {u"double", ftFloat, false},
        {u"smallmoney", ftCurrency, false}, {u"smalldatetime", ftDateTime, false}, {u"sysname", ftWideString, false},
        {u"uniqueidentifier", ftWideMemo, false}, {u"datetimeoffset", ftWideMemo, false},
        {u"sql_variant", ftWideMemo, false}};
    return typy;
}

TTypPolaBazy TypPolaSerwera(const QString& nazwa, bool bezGranicy, int skala) {
    constexpr int SkalaKwoty = 4;
    if (nazwa == u"decimal" || nazwa == u"numeric")
        return skala == 0 ? ftLargeint : skala <= SkalaKwoty ? ftCurrency : ftFloat;
    for (const TTypSerwera& znany : TypySerwera()) {
        if (znany.Zapis != nazwa) continue;
        if (bezGranicy && znany.Typ == ftString) return ftMemo;
        return bezGranicy && znany.Typ == ftWideString ? ftWideMemo : znany.Typ;
    }
    throw EBladSterownika(BladKonwersji, u"nieobsługiwany typ kolumny: "_s + nazwa);
}

QString NazwaTypuSerwera(TTypPolaBazy typ) {
    if (typ == ftAutoInc || typ == ftWord) typ = ftInteger;
    for (const TTypSerwera& znany : TypySerwera())
        if (znany.Typ == typ) return znany.Nazwa();
    return u"nr "_s + QString::number(typ);
}

TKlasaZapisu KlasaZapisu(TTypPolaBazy typ) {
    switch (typ) {
    case ftSmallint:
    case ftInteger:
    case ftWord:
    case ftBoolean:
    case ftAutoInc:
    case ftLargeint: return kzCalkowita;
    case ftFloat:
    case ftCurrency:
    case ftDate:
    case ftTime:
    case ftDateTime: return kzUlamek;
    case ftString:
    case ftMemo:
    case ftFmtMemo:
    case ftWideString:
    case ftWideMemo: return kzTekst;
    case ftBlob: return kzBajty;
    case ftUnknown:
    case ftObject: break;
    }
    return kzZadna;
}
