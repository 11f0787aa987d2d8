// The fields that an object query names, and how their values are found in an object.
#pragma once

#include "persistence/queries/query_values.h"

class TQVEvalExpression;
class TQVFieldIndexList;
struct TFunkcjaZapytan;

// The objects that passed a query. It does not own them.
class IQVObjFilterResult : public virtual IInterface {
public:
    static constexpr QUuid IID = "{5B0E7C52-93A4-4D6F-8E21-C47A1F3D9B60}"_guid;
    virtual TListaWskObiektow& ObjList() = 0;
    virtual TObiekt* GetObject(int index) const = 0;  // none beyond the end
    virtual int Count() const = 0;
    virtual const TKlasa* ObjectClass() const = 0;
    virtual bool IsEmpty() const = 0;
};

class TQVObjQueryResult : public TObiekt {
    KLASA(TQVObjQueryResult, TObiekt);
    POLE_WSK(0, QVObjRef, TObiektBazowy);
};

// What the sub-query of a selected EXISTS field has found in one object.
class TQVObjExistsResult : public TQVObjQueryResult {
    KLASA(TQVObjExistsResult, TQVObjQueryResult);
    TRef<IQVObjFilterResult> FIQVObjFilterResult;

    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;
};

class TListaQVObjExistsResult : public TQVQueryList<TQVObjExistsResult> {
    KLASA(TListaQVObjExistsResult, TQVQueryList);
};

// One path of a query, however often it is used.
class TQVObjectField : public TQVNodeObject {
    KLASA(TQVObjectField, TQVNodeObject);
    POLE(1, QVFieldName, TPoleString);         // in lower case
    PODOBIEKT(2, FieldIndexes, TPoleIntList);  // empty for a path that each object resolves
    POLE(3, QVDataType, TPoleByte);
    POLE(4, Selected, TPoleBoolean);
    POLE(5, ExistsField, TPoleBoolean);
    POLE(6, StartListIndex, TPoleInteger);  // NaKoniec: the last element
    POLE(7, EndListIndex, TPoleInteger);
    POLE(8, QVFieldAlias, TPoleString);
    PODOBIEKT(9, ExistsResults, TListaQVObjExistsResult);

    explicit TQVObjectField(TObiektBazowy* rodzic = nullptr);

    void SetQVDataType(const TKlasa& klasaPola);
    void CheckQVDataType(const TObiektBazowy& obiekt);  // types a path that only an object can resolve

    // Whether it is a field of the model, and not computed.
    bool IsQVField() const { return !FRttiProperty && !FRttiFunction && !FCompiledExpression; }
    std::span<const int> Indexes() const;
    TStala NumberOrPath() const;  // as sorting and mappers name a field

    // None when it is empty. With `tworz`, what is missing on the way is made and marked as holding a value.
    // Changes this node only when it is an EVAL or has no type yet.
    TFieldRef GetFieldValue(TObiektBazowy& obiekt, bool tworz = false);

    const TKlasa* QVFieldClass = nullptr;
    QString FPath;                       // as written: letter case counts in the texts that it quotes
    const TKlasa* FRttiClass = nullptr;  // whose property or function it is
    const TOpisWlasciwosci* FRttiProperty = nullptr;
    std::shared_ptr<const TFunkcjaZapytan> FRttiFunction;
    TArrayOfVariant FRttiFunParams;
    std::shared_ptr<const TQVEvalExpression> FCompiledExpression;
    std::unique_ptr<TQVObjExistsResult> FTempExistsResult;  // of the object that is being evaluated

    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;

private:
    TFieldRef WartoscSkladowej(TPole* wlasciciel);
    TFieldRef WartoscWyrazenia(TObiektBazowy& obiekt);
    const QString& Sciezka();
};

// The class of what a path in the model's own syntax ends in; none when it leads nowhere.
const TKlasa* KlasaKoncaSciezki(const TObiektBazowy& obiekt, QStringView sciezka);

class TQVObjectFieldList : public TQVQueryList<TQVObjectField> {
    KLASA(TQVObjectFieldList, TQVQueryList);
    TQVObjectField* GetObjectFields(int nrElem) const { return (*this)[nrElem]; }
};

// The numbers of some fields as a tree: paths that begin alike share their entries.
class TQVFieldIndex : public TObiekt {
    KLASA(TQVFieldIndex, TObiekt);
    POLE(0, FieldIndex, TPoleSmallint);
    PODOBIEKT(1, SubFieldsIndexes, TQVFieldIndexList);

    void SetFieldAsBoolean(int nr, bool wartosc) { SetVariantowo(nr, wartosc); }
    void SetFieldAsByte(int nr, quint8 wartosc) { SetVariantowo(nr, wartosc); }
    void SetFieldAsCardinal(int nr, quint32 wartosc) { SetVariantowo(nr, wartosc); }
    void SetFieldAsDateTime(int nr, TDateTime wartosc) { SetVariantowo(nr, wartosc); }
    void SetFieldAsDouble(int nr, double wartosc) { SetVariantowo(nr, wartosc); }
    void SetFieldAsCurrency(int nr, Currency wartosc) { SetVariantowo(nr, wartosc); }
    void SetFieldAsInt64(int nr, qint64 wartosc) { SetVariantowo(nr, wartosc); }
    void SetFieldAsInteger(int nr, int wartosc) { SetVariantowo(nr, wartosc); }
    void SetFieldAsSmallint(int nr, qint16 wartosc) { SetVariantowo(nr, wartosc); }
    void SetFieldAsString(int nr, const QString& wartosc) { SetVariantowo(nr, wartosc); }
    void SetFieldAsRawByteString(int nr, const QByteArray& wartosc) { SetVariantowo(nr, wartosc); }
    void SetFieldAsVariant(int nr, const TVariant& wartosc) { SetVariantowo(nr, wartosc); }
    void SetFieldAsWideString(int nr, const QString& wartosc) { SetVariantowo(nr, TVariant::Szeroki(wartosc)); }
    void SetFieldAsWord(int nr, quint16 wartosc) { SetVariantowo(nr, wartosc); }
};

// One level of the tree, sorted by number.
class TQVFieldIndexList : public TQVQueryList<TQVFieldIndex> {
    KLASA(TQVFieldIndexList, TQVQueryList);

    const std::vector<TStala>& GetFieldIndexes();       // kept until the list is cleared
    void ClearUnselectedFields(TObiektBazowy& obiekt);  // clears all that the tree does not name
    void ZerujDane() override;

private:
    std::vector<TStala> FFieldIndexes;
};

class TQVObjectFieldRefList : public TQVQueryList<TQVObjectField, TListaWskObiektow> {
    KLASA(TQVObjectFieldRefList, TQVQueryList);

    TQVObjectField* GetObjectFieldRefs(int nrElem) const { return (*this)[nrElem]; }
    TQVFieldIndexList& QVFieldIndexList();  // built on first use
    void DodajObiekt(TObiektBazowy& obiekt, int gdzie = NaKoniec) override;
    void ZerujDane() override;

private:
    std::unique_ptr<TQVFieldIndexList> FQVFieldIndexList;
};
