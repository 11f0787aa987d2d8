#include "db/schema/column_types.h"
#include "base/core/errors.h"
#include "base/core/values.h"
#include <QStringTokenizer>

namespace {

// The server takes no number for a date or a time alone, so these get its day 0 as a text.
constexpr TTypKolumny TypyKolumn[] = {{ftString, u"VARCHAR", u"''"}, {ftWideString, u"VARCHAR", u"''"},
    {ftSmallint, u"SMALLINT", u"0"}, {ftInteger, u"INT", u"0"}, {ftBoolean, u"BIT", u"0"}, {ftFloat, u"FLOAT", u"0"},
    {ftCurrency, u"MONEY", u"0"}, {ftDate, u"DATE", u"'19000101'"}, {ftTime, u"TIME", u"'00:00:00'"},
    {ftDateTime, u"DATETIME", u"0"}, {ftAutoInc, u"INT", {}}, {ftBlob, u"VARBINARY(MAX)", u"0"},
    {ftMemo, u"NVARCHAR(MAX)", u"''"}, {ftWideMemo, u"NVARCHAR(MAX)", u"''"}, {ftFmtMemo, u"XML", u"''"},
    {ftLargeint, u"BIGINT", u"0"}};

enum TRodzajTypu : quint8 { rtLiczba, rtData, rtTekst, rtXML, rtBajty };

TRodzajTypu Rodzaj(TTypPolaBazy typ) {
    if (JestNapisem(typ) || JestMemo(typ)) return rtTekst;
    if (typ == ftDate || typ == ftTime || typ == ftDateTime) return rtData;
    return typ == ftFmtMemo ? rtXML : typ == ftBlob ? rtBajty : rtLiczba;
}

QString Convert(QStringView typ, const QString& wartosc) { return Format(u"CONVERT(%s, %s)", {typ, wartosc}); }

// From the shortest on: the first that gives the value back is taken.
QStringView WzoryTekstu(TTypPolaBazy typ) {
    switch (typ) {
    case ftFloat: return u"G15|G16|G17";
    case ftCurrency: return u"0.####";
    case ftTime: return u"HH:mm|HH:mm:ss|HH:mm:ss.fff";
    case ftDateTime: return u"yyyy-MM-dd|yyyy-MM-dd HH:mm|yyyy-MM-dd HH:mm:ss|yyyy-MM-dd HH:mm:ss.fff";
    default: return {};  // the usual text has everything
    }
}

QString JakoTekst(const TFieldDef& dawna, int najdluzszy) {
    QString zwykly = Convert(u"VARCHAR(30)", dawna.Name);
    const QStringView wzory = WzoryTekstu(dawna.DataType);
    if (wzory.isEmpty()) return zwykly;
    const QString wartosc = dawna.DataType == ftTime ? Convert(u"DATETIME2", dawna.Name) : dawna.Name;
    QString wybor = u"CASE"_s;
    for (const QStringView wzor : wzory.tokenize(u'|')) {
        const QString tekst = Format(u"FORMAT(%s, '%s', 'en-US')", {wartosc, wzor});
        wybor += Format(u" WHEN %s=%s", {Convert(TypKolumny(dawna.DataType).SQL, tekst), dawna.Name});
        if (najdluzszy > 0) wybor += Format(u" AND LEN(%s)<=%d", {tekst, najdluzszy});
        wybor += u" THEN "_s + tekst;
    }
    return Format(u"%s ELSE %s END", {wybor, zwykly});
}

}  // namespace

const TTypKolumny& TypKolumny(TTypPolaBazy typ) {
    const auto* miejsce = std::ranges::find(TypyKolumn, typ, &TTypKolumny::Typ);
    if (miejsce == std::end(TypyKolumn)) ZglosBladFmt(u"Nie znaleziono odpowiednika typu: %d", {int(typ)});
    return *miejsce;
}

// Some types the server converts only when it is told to, others not at all: these go through a text or a DATETIME.
QString WartoscWInnymTypie(const TFieldDef& dawna, const TFieldDef& nowa) {
    const TRodzajTypu z = Rodzaj(dawna.DataType), na = Rodzaj(nowa.DataType);
    const bool calkowita = z == rtLiczba && dawna.DataType != ftFloat && dawna.DataType != ftCurrency;
    // Without a size: what is too long for the new column stops the change, and is not cut.
    const QStringView typ = JestNapisem(nowa.DataType) ? QStringView(u"VARCHAR(MAX)") : TypKolumny(nowa.DataType).SQL;

    // The program reads the bytes of a blob as 8-bit text, but memos and XML have wide characters.
    const auto szeroki = [](TTypPolaBazy pole) { return JestMemo(pole) || pole == ftFmtMemo; };
    if ((z == rtBajty && szeroki(nowa.DataType)) || (szeroki(dawna.DataType) && na == rtBajty))
        return Convert(typ, Convert(u"VARCHAR(MAX)", dawna.Name));
    if (z == rtLiczba || z == rtData) {
        if (na == rtTekst) return JakoTekst(dawna, nowa.Size);
        if (na == rtXML) return Convert(typ, JakoTekst(dawna, 0));
        if (na == rtBajty && !calkowita) return Convert(typ, Convert(u"VARCHAR(MAX)", JakoTekst(dawna, 0)));
        if (dawna.DataType == ftDate || dawna.DataType == ftTime || nowa.DataType == ftDate || nowa.DataType == ftTime)
            return Convert(typ, Convert(u"DATETIME", dawna.Name));
    }
    if (na == rtLiczba || na == rtData) {
        if (z == rtXML) return Convert(typ, Convert(u"NVARCHAR(MAX)", dawna.Name));
        const bool naCalkowita = na == rtLiczba && nowa.DataType != ftFloat && nowa.DataType != ftCurrency;
        if (z == rtBajty && !naCalkowita) return Convert(typ, Convert(u"VARCHAR(MAX)", dawna.Name));
    }
    return Convert(typ, dawna.Name);
}
