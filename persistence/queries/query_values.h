// The constants and parameters of an object query.
#pragma once

#include "base/model/lists/text_list_field.h"
#include "persistence/queries/data_types.h"

class TQVOFParam;

// What the lists of a query have in common.
template<class T, class TBaza = TListaObiektow> class TQVQueryList : public TListaTyp<T, TBaza> {
public:
    using TListaTyp<T, TBaza>::TListaTyp;

    const TKlasa* KlasaElementow() const override { return &T::KlasaStat(); }
    int Count() const { return this->GetIleObiektow(); }
    template<class U = T> U& Add(std::unique_ptr<U> nowyElem, int gdzie = NaKoniec) {
        return static_cast<U&>(this->DodajObiekt(std::move(nowyElem), gdzie));
    }
};

class TQVNodeObject : public TObiekt {
    KLASA(TQVNodeObject, TObiekt);
    POLE(0, ObjectType, TPoleByte);  // qntValue or qntField
};

// A constant, the value of a parameter or an intermediate result. It is typed, and stands in the field whose number is
// its type, or untyped, and is only a variant.
class TQVValue : public TQVNodeObject {
    KLASA(TQVValue, TQVNodeObject);
    POLE(1, QVDataType, TPoleByte);
    POLE(2, ByteV, TPoleByte);
    POLE(3, BooleanV, TPoleBoolean);
    POLE(4, StringV, TPoleString);
    POLE(5, RawByteStringV, TPoleRawByteString);
    POLE(6, WideStringV, TPoleWideString);
    POLE(7, SmallintV, TPoleSmallint);
    POLE(8, WordV, TPoleWord);
    POLE(9, IntegerV, TPoleInteger);
    POLE(10, CardinalV, TPoleCardinal);
    POLE(11, Int64V, TPoleInt64);
    POLE(12, DoubleV, TPoleDouble);
    POLE(13, TDateV, TPoleDate);
    POLE(14, TTimeV, TPoleTime);
    POLE(15, TDateTimeV, TPoleDateTime);
    PODOBIEKT(16, TStringListV, TPoleStrList);
    PODOBIEKT(17, TWideStringListV, TPoleWideStrList);
    PODOBIEKT(18, TQVIntListFieldV, TPoleIntList);
    PODOBIEKT(19, TQVInt64ListFieldV, TPoleInt64List);
    PODOBIEKT(20, TQVDoubleListFieldV, TPoleDoubleList);
    POLE(21, TQVObjectAsStringV, TPoleString);  // an object in its text form
    POLE(22, IsObjectField, TPoleBoolean);      // the value stands in a list
    POLE(23, CurrencyV, TPoleCurrency);
    PODOBIEKT(24, TQVCurrencyListFieldV, TPoleCurrencyList);

    explicit TQVValue(TObiektBazowy* rodzic = nullptr);

    void SetQVValue(const TVariant& wartosc);    // into the field of the current type
    void SetAsVariant(const TVariant& wartosc);  // makes it untyped
    void SetHasValue();
    void ClearValue();  // it is typed and empty afterwards

    bool IsVariant() const { return FIsVariant; }
    bool GetHasValue() const;
    TVariant GetAsVariant() const;               // the type's default when it is empty
    TPole& GetValueField(int typ = qdtUnknown);  // an untyped value takes the type
    TPole& FieldObject();

    // An error unless a field of this type may be compared with the value. `typ` becomes the type for the value.
    static void CorrectDataType(const QString& nazwaPola, quint8& typ, const TVariant& wartosc);

    TQVOFParam* QVParamRef() const;  // none: a literal
    void SetQVParamRef(TQVOFParam* parametr);
    bool FromPool = false;

    void ZerujDane() override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;
    using TObiekt::PrzepnijReferencje;
    void PrzepnijReferencje(const TKopierDanych& kopier) override;

private:
    std::unique_ptr<TObiektBazowy> FQVObjectAsString;
    bool FIsVariant = false;
    TVariant FVariantV;
    TPoleRefObiektu FQVParamRef;
};

// The arguments of IN.
class TQVValueList : public TQVQueryList<TQVValue> {
    KLASA(TQVValueList, TQVQueryList);

    void SetValues(const TArrayOfVariant& wartosci);  // after an error those before the bad one stay
    TArrayOfVariant Values() const;

    quint8 FQVDataType = qdtUnknown;  // imposed on every argument
    TQVOFParam* QVParamRef() const;
    void SetQVParamRef(TQVOFParam* parametr);

    bool PoleNiepuste(int nrPola) const override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;
    void PrzepnijReferencje(const TKopierDanych& kopier) override;

private:
    TPoleRefObiektu FQVParamRef;
};

// ":name" in the text of a query. Its value may be changed between runs.
class TQVOFParam : public TObiekt {
    KLASA(TQVOFParam, TObiekt);
    POLE(0, ParamName, TPoleString);
    POLE_REF(1, QVValueRef, TObiektBazowy);  // a TQVValue or a TQVValueList

    TVariant Value() const;  // Null without one; an array for IN
    void SetValue(const TVariant& wartosc);
};

class TQVOFParamList : public TQVQueryList<TQVOFParam> {
    KLASA(TQVOFParamList, TQVQueryList);
    TQVOFParam* GetQVOFParams(int nrElem) const { return (*this)[nrElem]; }
};
