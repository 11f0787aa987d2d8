#include "db/sql_params.h"
#include "base/system/streams.h"
#include "db/blob_stream.h"

TQVParamSQL::TQVParamSQL() = default;
TQVParamSQL::~TQVParamSQL() = default;

QByteArray TQVParamSQL::AsBlob() const {
    if (FIsSetAsBlob) return FBlobValue;
    return FBlobStream ? FBlobStream->Bajty() : QByteArray();
}

TRef<IQVStreamWriter> TQVParamSQL::AsStreamWriter() const { return FStreamWriter; }

TMemoryStream& TQVParamSQL::BlobStream() {
    if (!FBlobStream) FBlobStream = std::make_unique<TMemoryStream>();
    FDataType = ftBlob;
    FIsNull = FIsSetAsBlob = false;
    return *FBlobStream;
}

void TQVParamSQL::SetAsVariant(const TVariant& wartosc) {
    const TVariant& cel = wartosc.Cel();
    cel.Typ() == varBoolean ? SetAsBoolean(cel.JakoBoolean()) : Ustaw(ftUnknown, FValue, cel);
}

void TQVParamSQL::SetAsStreamWriter(const TRef<IQVStreamWriter>& zapisywacz) {
    Ustaw(ftObject, FStreamWriter, zapisywacz);
    FIsNull = !zapisywacz;
}

void TQVParamSQL::Clear(TTypPolaBazy typ) {
    FValue = TVariant::Null();
    FStringValue.clear();
    FBlobValue.clear();
    if (FBlobStream) FBlobStream->Clear();
    const bool duzy = FDataType == ftBlob || FDataType == ftMemo || FDataType == ftFmtMemo;
    if (typ != ftUnknown || !duzy) FDataType = typ;
    FIsSetAsBlob = false;
    FIsNull = true;
}

// ---- From the caller

void TQVParamSQL::Przyjmij(const TVariant& wartosc) {
    constexpr QStringView ZnacznikUTF8 = u"ď»ż";  // the byte order mark, seen as Windows-1250: it is encoded already
    const TVariant& cel = wartosc.Cel();
    switch (int(cel.Typ())) {
    case varOleStr:
        return cel.Tekst().startsWith(ZnacznikUTF8) ? SetAsString(cel.Tekst()) : SetAsUTF8String(cel.Tekst());
    case varUString: return SetAsString(cel.Tekst());
    case varString: return SetAsString(cel.JakoTekst());
    case varArray + varVariant: return PrzyjmijPare(cel.JakoTablica());
    default: return SetAsVariant(cel);
    }
}

[[noreturn]] static void ZglosZlyTyp(QStringView czego, int typ) {
    ZglosBladFmt(u"nieobsługiwany typ %s: %d", {czego, typ});
}

void TQVParamSQL::PrzyjmijPare(const TArrayOfVariant& para) {
    if (para.size() < 2) ZglosZlyTyp(u"parametru", varArray + varVariant);
    const TVariant& wartosc = para[1].Cel();
    const TTypVar rodzaj = wartosc.Typ();
    switch (const int typ = para[0].JakoInteger()) {
    case ftBlob: return PrzyjmijBlob(wartosc);
    case ftMemo:
        if (!wartosc.Tekstowy()) ZglosZlyTyp(u"memo", rodzaj);
        return SetAsMemo(wartosc.JakoTekst());
    case ftFmtMemo:
        if (rodzaj != varString) ZglosZlyTyp(u"memo", rodzaj);
        return SetAsRawMemo(wartosc.Bajty());
    case ftWideString:
        if (rodzaj != varOleStr && rodzaj != varUString) ZglosZlyTyp(u"WideString", rodzaj);
        return SetAsUTF8String(wartosc.Tekst());
    case ftObject: {
        if (rodzaj != varUnknown) ZglosZlyTyp(u"object", rodzaj);
        const TRef<IInterface> obiekt = wartosc.JakoInterfejs();
        auto* zapisywacz = dynamic_cast<IQVStreamWriter*>(obiekt.Wsk());
        if (obiekt && !zapisywacz) ZglosBrakInterfejsu(IQVStreamWriter::IID);
        return SetAsStreamWriter(zapisywacz);
    }
    default: ZglosZlyTyp(u"parametru", typ);
    }
}

// A number is the handle of a stream that counts its references, never an address.
void TQVParamSQL::PrzyjmijBlob(const TVariant& wartosc) {
    if (wartosc.Tekstowy()) return SetAsBlob(wartosc.JakoBajty());
    const TRef<IInterface> obiekt = wartosc.Typ() == varInteger ? InterfejsUchwytu(wartosc.JakoInteger()) : nullptr;
    auto* strumien = dynamic_cast<TStream*>(obiekt.Wsk());
    if (!strumien) ZglosZlyTyp(u"bloba", wartosc.Typ());
    strumien->SetPosition(0);
    BlobStream().SetBajty(strumien->ReadToEnd());
}

// ---- To the driver

void TQVParamSQL::Przekaz(TParametrBazy& cel) const {
    cel.Typ = TypDlaBazy();
    if (FDataType == ftUnknown && cel.Typ != ftUnknown)  // most values are such: one copy is enough
        cel.Wartosc = FValue;
    else
        cel.Wartosc = FIsNull ? TVariant::Null() : WartoscDlaBazy();
}

static TTypPolaBazy TypWariantu(const TVariant& wartosc) {
    switch (wartosc.Typ()) {
    case varEmpty:
    case varNull: return ftUnknown;
    case varShortInt:
    case varByte:
    case varSmallint: return ftSmallint;
    case varWord:
    case varInteger: return ftInteger;
    case varLongWord:
    case varInt64:
    case varUInt64: return ftLargeint;
    case varSingle:
    case varDouble: return ftFloat;
    case varCurrency: return ftCurrency;
    case varDate: return ftDateTime;
    case varString: return ftString;
    case varOleStr:
    case varUString: return ftWideString;
    default: ZglosZlyTyp(u"parametru", wartosc.Typ());
    }
}

TTypPolaBazy TQVParamSQL::TypDlaBazy() const {
    switch (FDataType) {
    case ftUnknown: return FIsNull ? ftUnknown : TypWariantu(FValue);
    case ftBoolean: return FIsNull ? ftBoolean : ftInteger;
    case ftMemo: return ftWideMemo;
    case ftFmtMemo:
    case ftObject: return ftMemo;
    default: return FDataType;
    }
}

TVariant TQVParamSQL::WartoscDlaBazy() const {
    const auto niepusta = [](const auto& tresc) { return tresc.isEmpty() ? TVariant::Null() : TVariant(tresc); };
    switch (FDataType) {
    case ftString: return FStringValue;
    case ftInteger:
    case ftBoolean: return FIntegerValue;
    case ftLargeint: return FInt64Value;
    case ftFloat: return FFloatValue;
    case ftCurrency: return FCurrencyValue;
    case ftDateTime: return FDateTimeValue;
    case ftMemo: return niepusta(FStringValue);
    case ftFmtMemo: return niepusta(FBlobValue);
    case ftBlob: return niepusta(AsBlob());
    case ftObject: return BajtyZapisywacza(*FStreamWriter);
    case ftUnknown:  // only a NULL has one of these
    case ftSmallint:
    case ftWord:
    case ftDate:
    case ftTime:
    case ftAutoInc:
    case ftWideString:
    case ftWideMemo: break;
    }
    return TVariant::Null();
}

// ---- The list

TQVParamSQL& TQVSQLParams::Dodaj(int index) {
    if (index < 0) ZglosBladFmt(u"brak parametru SQL o numerze: %d", {index});
    if (index >= GetParamCount()) FParams.resize(size_t(index) + 1);
    FParams[index] = Utworz<TQVParamSQL>();
    return *FParams[index];
}

void TQVSQLParams::SetParamCount(int ile) { FParams.resize(std::max(ile, 0)); }

TQVParamSQL& TQVSQLParams::ParamByName(QStringView nazwa) {
    for (const TRef<TQVParamSQL>& parametr : FParams)
        if (parametr && nazwa.compare(parametr->ParamName(), Qt::CaseInsensitive) == 0) return *parametr;
    ZglosBladFmt(u"brak parametru SQL o nazwie: %s", {nazwa});
}

void TQVSQLParams::ClearParams() {
    for (const TRef<TQVParamSQL>& parametr : FParams)
        if (parametr) parametr->Clear(ftUnknown);
}

void TQVSQLParams::CopyParams(TWartosciSQL wartosci) {
    FParams.resize(wartosci.size());
    for (int i = 0; i < GetParamCount(); ++i)
        GetParams(i).Przyjmij(wartosci[i]);
}

void TQVSQLParams::TypParamError(int typ) { ZglosBladFmt(u"nieobsługiwany typ parametru%d", {typ}); }
