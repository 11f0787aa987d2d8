// What a query gives: the objects that passed, and for a selection a cursor over their selected fields.
//
//     for (wynik->First(); !wynik->Eof(); wynik->Next())
//         ... wynik->FieldByName(u"KodCN").JakoTekst() ...
#pragma once

#include "persistence/queries/object_query.h"

class IQVObjSelectResult;

// One field of one object of a result. It must not outlive the result.
class TQVFieldRec {
public:
    TQVFieldRec() = default;
    TQVFieldRec(TQVObjectField& pole, TObiekt& obiekt, int nrRekordu)
        : FQVObject(&obiekt), FQVObjectIndex(nrRekordu), FQVObjectField(&pole) {}

    const TFieldRef& DajWartosc(bool tworz = false) const;  // fetched once
    bool IsNull() const { return !DajWartosc(); }
    TVariant JakoVariant() const;
    QString JakoTekst() const;
    bool JakoBoolean() const;

    TObiekt* Object() const { return FQVObject; }
    TQVObjectField* ObjectField() const { return FQVObjectField; }
    QString FieldName() const { return FQVObjectField->QVFieldName(); }
    QString FieldAlias() const { return FQVObjectField->QVFieldAlias(); }
    int DataType() const;

    // ---- What the sub-query of a selected EXISTS field has found in this object.
    const TQVObjExistsResult* FindExistsResult(bool zglosBlad) const;
    bool SelectResultExists() const;
    TRef<IQVObjFilterResult> ExistsFilterResult() const;
    TRef<IQVObjSelectResult> ExistsSelectResult() const;  // none when the sub-query selects nothing

    // ---- The same under the names that windows use.
    int DajTypDanych() const { return DataType(); }
    QString DajNazwe() const { return FieldName(); }
    QString DajOpis() const { return FieldAlias(); }
    bool CzyWynikZagniezdzony() const { return SelectResultExists(); }
    TRef<IQVObjSelectResult> DajWynikZagniezdzony() const;

private:
    TObiekt* FQVObject = nullptr;
    int FQVObjectIndex = -1;
    TQVObjectField* FQVObjectField = nullptr;
    mutable TFieldRef FQVField;
    mutable bool FGetChecked = false;
    mutable const TQVObjExistsResult* FExistsResult = nullptr;
};

// A row of a flattened result. The path of a column is its number.
class TQVObjectRecord : public TObiekt {
    KLASA(TQVObjectRecord, TObiekt);

    std::vector<TQVFieldRec>& GetFieldRecList() { return FFieldRecList; }
    const std::vector<TQVFieldRec>& GetFieldRecList() const { return FFieldRecList; }
    TVariant DajTrescWgSciezki(QStringView nazwaPola, bool preferujTekst, bool sprawdzSciezke) const;

    TMiejscePola ObiektIPole(QStringView sciezka, bool tworz = false) override;  // for those who know only the base
    bool PoleNiepuste(int nrPola) const override { return nrPola == -1 && !FFieldRecList.empty(); }
    void ZerujDane() override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;

private:
    const TQVFieldRec* Kolumna(QStringView numer) const;

    std::vector<TQVFieldRec> FFieldRecList;
    std::vector<std::unique_ptr<TObiekt>> FKomorki;
};

class TQVObjectRecordList : public TQVQueryList<TQVObjectRecord> {
    KLASA(TQVObjectRecordList, TQVQueryList);
};

class IQVObjSelectResult : public virtual IQVObjFilterResult {
public:
    static constexpr QUuid IID = "{A81F46D9-2C7B-4E05-B3D8-6F90E52C17A4}"_guid;
    virtual void First() = 0;
    virtual void Last() = 0;
    virtual void Next() = 0;  // behind the last record it stays there, and Eof is true
    virtual void Prior() = 0;
    virtual bool Bof() const = 0;
    virtual bool Eof() const = 0;
    virtual TQVFieldRec Field(int index) = 0;
    virtual int RecNo() const = 0;
    virtual void SetRecNo(int index) = 0;
    virtual TQVFieldRec FieldByName(QStringView nazwa) = 0;
    virtual TQVFieldRec FieldByAlias(QStringView alias) = 0;
    virtual int FieldCount() const = 0;  // an empty result has no fields
    virtual TObiekt* CurrentObject() const = 0;
    virtual TQVObjectFieldList& ObjectFields() = 0;
    virtual TQVSortingList& OrderByFields() = 0;  // the selected ones only

    // Masters and their details as one table: a row for each detail. Made once.
    virtual TQVObjectRecordList& ObjectRecords() = 0;
};

// Objects lie scattered in memory, and a walk in their order mostly waits for it. So the processor is asked early for
// those a few places ahead: by the address alone, since an object there may be gone.
inline void PobierzZawczasu(const TListaBazowa& lista, int nrObiektu) {
    constexpr int Wyprzedzenie = 8;
    const auto* adres = reinterpret_cast<const char*>(lista.GetObiekty(nrObiektu + Wyprzedzenie));
    if (!adres) return;
    __builtin_prefetch(adres);
    __builtin_prefetch(adres + sizeof(TObiekt) - 1);  // its fields are listed at its end
}

class TImplemIQVObjFilterResult : public TLiczony, public virtual IQVObjFilterResult {
public:
    // A list given here lives as long as the result.
    explicit TImplemIQVObjFilterResult(std::unique_ptr<TListaBazowa> zrodlo = nullptr)
        : FQVObjListToFilter(std::move(zrodlo)) {}

    TListaWskObiektow& ObjList() override { return FQVObjList; }
    TObiekt* GetObject(int index) const override { return Jako<TObiekt>(FQVObjList.GetObiekty(index)); }
    int Count() const override { return FQVObjList.GetIleObiektow(); }
    const TKlasa* ObjectClass() const override { return FQVObjectClass; }
    bool IsEmpty() const override { return FQVObjList.ListaPusta(); }

    // ---- For whoever runs the query.
    void SetObjectClass(const TKlasa* klasa) { FQVObjectClass = klasa; }
    virtual void Clear() { FQVObjList.ZerujDane(); }

private:
    const std::unique_ptr<TListaBazowa> FQVObjListToFilter;
    TListaWskObiektow FQVObjList;
    const TKlasa* FQVObjectClass = nullptr;
};

class TImplemIQVObjSelectResult : public TImplemIQVObjFilterResult, public IQVObjSelectResult {
public:
    using TImplemIQVObjFilterResult::TImplemIQVObjFilterResult;

    void First() override;
    void Last() override;
    void Next() override;
    void Prior() override;
    bool Bof() const override { return FBOF || IsEmpty(); }
    bool Eof() const override { return FEOF || IsEmpty(); }
    TQVFieldRec Field(int index) override;
    int RecNo() const override { return FQVObjIndex; }
    void SetRecNo(int index) override;
    TQVFieldRec FieldByName(QStringView nazwa) override;
    TQVFieldRec FieldByAlias(QStringView alias) override;
    int FieldCount() const override { return FQVObjectFieldList.Count(); }
    TObiekt* CurrentObject() const override { return GetObject(FQVObjIndex); }
    TQVObjectFieldList& ObjectFields() override { return FQVObjectFieldList; }
    TQVSortingList& OrderByFields() override { return FQVOrderByFields; }
    TQVObjectRecordList& ObjectRecords() override;

    void Clear() override;

private:
    static constexpr int PrzedUruchomieniem = -2;
    TQVFieldRec PoleWg(int nrCechy, QStringView tekst, QStringView blad);

    bool FBOF = false;
    bool FEOF = false;
    int FQVObjIndex = PrzedUruchomieniem;
    TQVObjectFieldList FQVObjectFieldList;
    TQVSortingList FQVOrderByFields;
    std::unique_ptr<TQVObjectRecordList> FQVObjectRecordList;
};
