#include "db/driver/sqlite/values/server_types.h"

std::span<const TTypSerwera> TypySerwera() {
    static constexpr TTypSerwera typy[] = {{u"varchar ( max )", ftMemo}, {u"nvarchar ( max )", ftWideMemo},
        {u"varbinary ( max )", ftBlob}, {u"varchar", ftString}, {u"nvarchar", ftWideString}, {u"text", ftMemo},
        {u"ntext", ftWideMemo}, {u"image", ftBlob}, {u"xml", ftFmtMemo}, {u"bit", ftBoolean}, {u"smallint", ftSmallint},
        {u"int", ftInteger}, {u"integer", ftInteger}, {u"bigint", ftLargeint}, {u"float", ftFloat},
        {u"money", ftCurrency}, {u"date", ftDate}, {u"time", ftTime}, {u"datetime", ftDateTime},
        {u"datetime2", ftDateTime}};
    return typy;
}

QString NazwaTypuSerwera(TTypPolaBazy typ) {
    for (const TTypSerwera& znany : TypySerwera())
        if (znany.Typ == typ) return znany.Nazwa();
    return u"int"_s;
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
    default: return kzZadna;
    }
}
