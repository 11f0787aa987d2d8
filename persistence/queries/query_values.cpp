/*
 * Stores the constants and parameters of a query and decides which values may stand beside a field
 * of a given type. A parameter passes a new value to the TQVValue or TQVValueList it refers to,
 * and CorrectDataType() checks it against the type known there and gives the type under which it
 * is stored. A value is either typed, with its content in the field of that number, or a bare
 * variant; FIsVariant decides which of the two is read.
 */
#include "persistence/queries/query_values.h"
#include "base/core/value_texts.h"
#include "base/model/class_kernel.h"
#include "base/model/objects/copying.h"

KLASA_DEF(TQVNodeObject);  // not registered: no text names it
KLASA_DEF(TQVValue);
KLASA_DEF(TQVValueList);    // not registered: no text names it
KLASA_DEF(TQVOFParam);      // not registered: no text names it
KLASA_DEF(TQVOFParamList);  // not registered: no text names it

TQVValue::TQVValue(TObiektBazowy* rodzic) : TQVNodeObject(rodzic) { SetObjectType(qntValue); }

void TQVValue::SetQVValue(const TVariant& wartosc) {
    const int typ = QVDataType();
    if (typ < qdtByte) ZglosBladFmt(u"unsupported data type %s", {QString::number(typ)});
    if (wartosc.Tekstowy() && (typ == qdtDouble || typ == qdtCurrency)) {
        GetPola(typ).SetJakoString(wartosc.JakoTekst());
    } else {
        GetPola(typ).SetJakoVariant(wartosc);
    }
    FQVObjectAsString.reset();
    SetHasValue();
    SetIsObjectField(JestTypemListyWartosci(typ));
}

// The type number is left as it was, so FIsVariant has to be asked before QVDataType(), as
// GetHasValue() and GetAsVariant() do.
void TQVValue::SetAsVariant(const TVariant& wartosc) {
    SetIsObjectField(false);
    FIsVariant = true;
    FVariantV = wartosc.Cel();
}

void TQVValue::SetHasValue() {
    GetPola(QVDataType());
    SetMaWartosc(QVDataType(), true);
}

// Works on the field of the current type, so it has to run before the type is changed; otherwise
// the old field would stay marked as filled. The type itself is kept.
void TQVValue::ClearValue() {
    if (QVDataType() != qdtUnknown) SetMaWartosc(QVDataType(), false);
    SetMaWartosc(nrIsObjectField, false);
    FQVObjectAsString.reset();
    FIsVariant = false;
    FVariantV = {};
}

bool TQVValue::GetHasValue() const {
    if (FIsVariant) return !FVariantV.Pusty();
    const int typ = QVDataType();
    return typ != qdtUnknown && PoleNiepuste(typ);
}

TVariant TQVValue::GetAsVariant() const {
    if (FIsVariant) return FVariantV;
    if (QVDataType() == qdtUnknown) return TVariant::Null();
    // An empty typed value gives the default of its type, not Null. Whoever must tell the two
    // apart asks GetHasValue() first, as TQVOFParam::Value() does.
    return GetHasValue() ? PoleLubNic(QVDataType())->GetJakoVariant() : DomyslnaWartoscTypu(QVDataType());
}

TPole& TQVValue::GetValueField(int typ) {
    if (FIsVariant && typ != qdtUnknown) {
        SetQVDataType(quint8(typ));
        // SetQVValue() reads FVariantV by reference, so the variant may be dropped only
        // afterwards. If the conversion raises an error, the value stays a variant.
        if (!FVariantV.Pusty()) SetQVValue(FVariantV);
        FIsVariant = false;
        FVariantV = {};
    }
    return GetPola(QVDataType());
}

TPole& TQVValue::FieldObject() {
    if (QVDataType() != qdtObject) return GetValueField();
    if (!FQVObjectAsString) {
        // The text must begin with the word "object", in upper or lower case, and the name of a
        // registered class. The object is kept only once it has read the text without an error,
        // and then until SetQVValue() or ClearValue() drops it.
        const QString tekst = TQVObjectAsStringV();
        const QStringList slowa = tekst.simplified().split(u' ');
        if (slowa.size() < 2 || slowa[0].compare(u"object", Qt::CaseInsensitive) != 0)
            ZglosBladFmt(u"cannot extract a class name from string: %s", {tekst});
        const TKlasa* klasa = JadroKlas().JestKlasaONazwie(slowa[1]);
        if (!klasa || !klasa->DziedziczyPo(TObiektBazowy::KlasaStat()))
            ZglosBladFmt(u"class \"%s\" is not registered in the QVObjectKernel", {slowa[1]});
        auto obiekt = Przejmij<TObiektBazowy>(klasa->Utworz());
        obiekt->SetJakoString(tekst);
        FQVObjectAsString = std::move(obiekt);
    }
    return *FQVObjectAsString;
}

// The type for a text beside a field of the given type; nothing when it cannot be read as such a value.
static std::optional<quint8> TypDlaTekstu(quint8 typ, const QString& tekst) {
    const auto gdy = [&](bool poprawny) { return poprawny ? std::optional(typ) : std::nullopt; };
    // The argument only carries the type T. The text is read as a 64-bit number and then checked
    // against the range of T: "300" is refused beside a qdtByte field and accepted beside a
    // qdtSmallint one.
    const auto calkowita = [&]<class T>(T) {
        const auto liczba = TryStrToInt64(tekst);
        return gdy(liczba && std::in_range<T>(*liczba));
    };
    const TFormatSettings& ustawienia = UstawieniaProgramu();
    switch (typ) {
    case qdtByte: return calkowita(quint8());
    case qdtBoolean:
        return gdy(
            tekst.compare(u"true", Qt::CaseInsensitive) == 0 || tekst.compare(u"false", Qt::CaseInsensitive) == 0);
    case qdtString:
    case qdtRawByteString:
    case qdtWideString: return typ;
    case qdtSmallint: return calkowita(qint16());
    case qdtWord: return calkowita(quint16());
    case qdtInteger:
    case qdtIntList: return calkowita(qint32());
    case qdtCardinal: return calkowita(quint32());
    case qdtInt64:
    case qdtInt64List: return calkowita(qint64());
    case qdtDouble:
    case qdtDoubleList: return gdy(ProbujTekstNaDouble(tekst).has_value());
    case qdtDate: return gdy(TryStrToDate(tekst, ustawienia).has_value());
    case qdtTime: return gdy(TryStrToTime(tekst, ustawienia).has_value());
    case qdtDateTime: return gdy(TryStrToDateTime(tekst, ustawienia).has_value());
    case qdtCurrency:
    case qdtCurrencyList: return gdy(TryStrToCurr(tekst, ustawienia).has_value());
    case qdtStrList:
    case qdtObject: return qdtString;
    case qdtWideStrList: return qdtWideString;
    default: return {};
    }
}

// An accepted number gets the type of the variant, not that of the field; an empty value or a date
// takes the field's type. Numbers are judged by their variant type alone, texts by their content:
// beside a qdtWord field the varInteger 5 is refused, but the text "5" is accepted.
static std::optional<quint8> TypDlaWartosci(quint8 typ, const TVariant& wartosc) {
    const auto gdy = [&](bool pasuje) {
        return pasuje ? std::optional<quint8>(TypDanychVariantu(wartosc)) : std::nullopt;
    };
    // The ranges rest on the type numbers being the field numbers of TQVValue: 12 to 15 run from
    // DoubleV to TDateTimeV, 18 to 20 over three of the lists. The currency types lie outside and
    // are named singly. Each flag includes the one above it, so a field that takes fractions also
    // takes 64-bit and 32-bit integers.
    const bool ulamek = (typ >= qdtDouble && typ <= qdtDateTime) || typ == qdtCurrency;
    const bool od64Bitow = ulamek || typ == qdtInt64;
    const bool od32Bitow =
        od64Bitow || typ == qdtInteger || (typ >= qdtIntList && typ <= qdtDoubleList) || typ == qdtCurrencyList;
    switch (wartosc.Typ()) {
    case varEmpty:
    case varNull: return typ;
    case varShortInt:
    case varSmallint:
    case varInteger: return gdy(od32Bitow || typ == qdtSmallint);
    case varSingle:
    case varDouble:
    case varCurrency: return gdy(ulamek);
    case varDate: return ulamek ? std::optional(typ) : std::nullopt;
    case varOleStr: return gdy(typ == qdtWideString || typ == qdtWideStrList);
    case varBoolean: return gdy(typ == qdtBoolean);
    case varByte: return gdy(od32Bitow || typ == qdtSmallint || typ == qdtByte);
    case varWord: return gdy(od32Bitow || typ == qdtWord);
    case varLongWord: return gdy(od64Bitow || typ == qdtCardinal);
    case varInt64: return gdy(od64Bitow);
    case varString:
    case varUString: return TypDlaTekstu(typ, wartosc.JakoTekst());
    default: return {};
    }
}

void TQVValue::CorrectDataType(const QString& nazwaPola, quint8& typ, const TVariant& wartosc) {
    const std::optional<quint8> nowy = TypDlaWartosci(typ, wartosc.Cel());
    if (!nowy) {
        ZglosBladFmt(u"field \"%s\" data type (%d) not compatible with variant type (%d)",
            {nazwaPola, int(typ), int(wartosc.Cel().Typ())});
    }
    // The value stands beside one element of a list, so a list type is replaced by its element
    // type: the text "7" beside qdtIntList comes out as qdtInteger.
    switch (*nowy) {
    case qdtIntList: typ = qdtInteger; break;
    case qdtInt64List: typ = qdtInt64; break;
    case qdtDoubleList: typ = qdtDouble; break;
    case qdtCurrencyList: typ = qdtCurrency; break;
    default: typ = *nowy;
    }
}

TQVOFParam* TQVValue::QVParamRef() const { return Jako<TQVOFParam>(FQVParamRef.Wartosc()); }
void TQVValue::SetQVParamRef(TQVOFParam* parametr) { FQVParamRef.UstawWartosc(parametr); }

void TQVValue::ZerujDane() {
    ClearValue();
    TQVNodeObject::ZerujDane();
}

void TQVValue::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    // Drops the old content first. The variant state and the parameter reference are not declared
    // as numbered fields and are copied by hand below. The object made from a text is not copied,
    // as FieldObject() makes it on demand.
    ClearValue();
    TQVNodeObject::WykonajKopiowanie(zrodlo, kopier);
    if (const auto* wartosc = Jako<TQVValue>(&zrodlo)) {
        FIsVariant = wartosc->FIsVariant;
        FVariantV = wartosc->FVariantV;
        FQVParamRef.KopiujDane(wartosc->FQVParamRef, &kopier);
    }
}

void TQVValue::PrzepnijReferencje(const TKopierDanych& kopier) {
    if (FQVParamRef.Wartosc()) FQVParamRef.UstawWartosc(kopier.KopiaLubOryginal(FQVParamRef.Wartosc()));
}

// ---- The arguments of IN.

void TQVValueList::SetValues(const TArrayOfVariant& wartosci) {
    ZerujDane();
    for (const TVariant& wartosc : wartosci) {
        if (wartosc.Cel().Pusty()) ZglosBlad(u"\"null\" value cannot be an argument for IN function"_s);
        auto argument = std::make_unique<TQVValue>();
        // Each argument starts from a fresh copy of the imposed type, because CorrectDataType()
        // changes it. With a type number of 0 nothing is imposed and the argument stays a variant.
        if (quint8 typ = FQVDataType) {
            TQVValue::CorrectDataType({}, typ, wartosc);
            argument->SetQVDataType(typ);
            argument->SetQVValue(wartosc.Cel());
        } else {
            argument->SetAsVariant(wartosc);
        }
        Add(std::move(argument));
    }
}

TArrayOfVariant TQVValueList::Values() const {
    TArrayOfVariant wartosci;
    for (const TQVValue& wartosc : *this)
        wartosci.push_back(wartosc.GetAsVariant());
    return wartosci;
}

TQVOFParam* TQVValueList::QVParamRef() const { return Jako<TQVOFParam>(FQVParamRef.Wartosc()); }
void TQVValueList::SetQVParamRef(TQVOFParam* parametr) { FQVParamRef.UstawWartosc(parametr); }

// A list that waits for the values of its parameter has to be copied with the query too.
bool TQVValueList::PoleNiepuste(int nrPola) const {
    return nrPola == -1 ? !ListaPusta() || FQVParamRef.Wartosc() : TQVQueryList::PoleNiepuste(nrPola);
}

void TQVValueList::WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) {
    TQVQueryList::WykonajKopiowanie(zrodlo, kopier);
    if (const auto* lista = Jako<TQVValueList>(&zrodlo)) {
        FQVDataType = lista->FQVDataType;
        FQVParamRef.KopiujDane(lista->FQVParamRef, &kopier);
    }
}

void TQVValueList::PrzepnijReferencje(const TKopierDanych& kopier) {
    if (FQVParamRef.Wartosc()) FQVParamRef.UstawWartosc(kopier.KopiaLubOryginal(FQVParamRef.Wartosc()));
}

// ---- Parameters.

TVariant TQVOFParam::Value() const {
    if (const auto* lista = Jako<TQVValueList>(QVValueRef())) return lista->Values();
    const auto* wartosc = Jako<TQVValue>(QVValueRef());
    return wartosc && wartosc->GetHasValue() ? wartosc->GetAsVariant() : TVariant::Null();
}

void TQVOFParam::SetValue(const TVariant& wartosc) {
    if (auto* lista = Jako<TQVValueList>(QVValueRef())) {
        try {
            return lista->SetValues(wartosc.JakoTablica());
        } catch (Exception& blad) {
            // SetValues() does not name the parameter in its errors, so the name is put before the
            // message here; the bare throw passes on the same object with the changed text.
            blad.Message = Format(u"Parameter \"%s\": %s", {ParamName(), blad.Message});
            throw;
        }
    }
    auto* cel = Jako<TQVValue>(QVValueRef());
    if (!cel) ZglosBladFmt(u"there is no parameter of name \"%s\"", {ParamName()});  // its condition is gone
    if (wartosc.Cel().Pusty()) return cel->ClearValue();
    quint8 typ = cel->QVDataType();
    if (typ == qdtUnknown) return cel->SetAsVariant(wartosc);
    // Checked before anything is cleared, so a value of the wrong type raises its error and leaves
    // the old one in place.
    TQVValue::CorrectDataType(u"parameter \""_s + ParamName() + u'"', typ, wartosc);
    cel->ClearValue();
    cel->SetQVDataType(typ);
    cel->SetQVValue(wartosc.Cel());
}
