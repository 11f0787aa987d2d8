// The columns of a list grid. A column turns a field of an object into text and compares two objects by it.
//     grid.Columns().Add(u"Kod towaru|Kod"_s, u"KodCN"_s, 80).SetAlignment(taRightJustify);
#pragma once

#include "base/core/events.h"
#include "base/model/lists/lists.h"
#include <set>

class TQVListGrid;
class TQVLGColumnList;

enum TAlignment { taLeftJustify, taRightJustify, taCenter };
enum TQVLGSortType { stNotSorted, stAscending, stDescending };

enum class TQVFieldType {
    ftUnknown,    // only with its scope: the types of database fields have the same name
    ftRowNumber,  // the field name "*"
    ftVolatile,   // a path, or a name that the class does not declare
    ftCount,      // "Towary.*": the length of a list
    ftNormal,
    ftWideString,  // likewise
};
constexpr auto ftRowNumber = TQVFieldType::ftRowNumber;
constexpr auto ftVolatile = TQVFieldType::ftVolatile;
constexpr auto ftCount = TQVFieldType::ftCount;
constexpr auto ftNormal = TQVFieldType::ftNormal;

enum TQVLGSummaryType {
    suNone,
    suSum,
    suMin,
    suMax,
    suAvg,
    suNotNull,
    suNull,
    suVariety,
    suMostFreq,
    suLeastFreq,
    suMedian,
};
using TQVLGSummaryTypes = std::set<TQVLGSummaryType>;

QString NazwaRodzajuSumy(TQVLGSummaryType rodzaj);                     // "Sum"
std::optional<TQVLGSummaryType> RodzajSumyONazwie(QStringView nazwa);  // in any letter case

// A setter tells the grid, unless the collection is being updated. The column "*" cannot be sorted, grouped or summed.
class TQVLGColumn {
public:
    TQVLGColumn();
    virtual ~TQVLGColumn();
    Q_DISABLE_COPY_MOVE(TQVLGColumn)

    static TQVLGColumn* JakoKolumna(TObiektLinii obiekt);  // none when something else stands beside the line

    QString Hint;
    int Tag = 0;
    bool ShowCheckBox = false;
    bool AllowGrayed = false;
    bool Editable = false;
    bool HiddenByGrouping = false;  // it is shown again when it stops grouping
    TZdarzenie<bool(TQVLGColumn&, int wiersz, TObiektBazowy* obiekt)> OnIsEditable;
    // For values that don't stand in the objects of the rows: where that of a row is.
    TZdarzenie<TObiektBazowy::TMiejscePola(const TObiektBazowy& obiekt)> OnZnajdzPole;

    TQVListGrid* Grid() const;
    int Index() const { return FIndex; }  // in the collection; the display position is the grid's FindCol of it
    void SetIndex(int indeks);
    void Assign(const TQVLGColumn& zrodlo);

    const QString& ColName() const { return FColName; }  // variants of the title, the longest first: "Numer|Nr"
    void SetColName(const QString& nazwa);
    QString ColTitle() const;
    QString GetDisplayName() const;  // the first variant, or else the field name

    const QString& FieldName() const { return FFieldName; }
    void SetFieldName(const QString& nazwa);
    bool JestNumeremWiersza() const { return FFieldName == u"*"; }
    int FieldID() const { return FFieldID; }
    void SetFieldID(int nrPola) { FFieldID = nrPola; }
    TQVFieldType FieldType() const { return FFieldType; }
    void SetFieldType(TQVFieldType typ);
    TQVFieldType CheckFieldType(const TKlasa* klasa);  // remembered for all rows, unless lgNoCacheFldID

    const QString& Mask() const { return FMask; }
    void SetMask(const QString& maska);
    TAlignment Alignment() const { return FAlignment; }
    void SetAlignment(TAlignment wyrownanie);
    bool IsWide() const { return FIsWide; }
    void SetIsWide(bool szeroka);
    int Width() const { return FWidth; }  // also of a hidden column
    void SetWidth(int szerokosc);
    bool Visible() const { return FVisible; }
    void SetVisible(bool widoczna);

    TQVLGSortType SortType() const { return FSortType; }
    void SetSortType(TQVLGSortType typ);
    void CycleSortType();
    bool Grouping() const { return FGrouping; }
    void SetGrouping(bool grupuje);
    bool JoinToPrev() const { return FJoinToPrev; }  // it shares a level with the grouping column before it
    void SetJoinToPrev(bool zlaczona);
    TQVLGSummaryType SummaryType() const { return FSummaryType; }
    void SetSummaryType(TQVLGSummaryType rodzaj);

    bool IsEditable(int wiersz, TObiektBazowy* obiekt);
    void RefreshGridCol(bool calaKolumna);  // false: only its header

    // ---- Values. Reading creates nothing in the object.
    QString GetTextForLp(int lp) const;
    QString GetTextForObj(const TObiektBazowy* obiekt, int lp);
    QString GetTextForObjWide(const TObiektBazowy* obiekt, int lp);             // without the mask
    TVariant GetCountForObj(const TObiektBazowy& obiekt) const;                 // empty when the field is no list
    TPole* PoleObiektu(const TObiektBazowy* obiekt);                            // none without a value
    TObiektBazowy::TMiejscePola ZnajdzPole(const TObiektBazowy& obiekt) const;  // by the path

    // -1, 0 or 1. The second asks the grid's OnCompareFields first and minds the direction.
    int DefCompareFields(const TObiektBazowy& a, const TObiektBazowy& b);
    int CompareObjects(const TObiektBazowy& a, const TObiektBazowy& b);

private:
    friend class TQVLGColumnList;
    friend class TQVListGrid;  // it changes the sorting, grouping and summaries of many columns with one refresh

    TQVListGrid* AktywnyGrid() const;
    void UstawSzerokoscWGridzie();

    TQVLGColumnList* FKolumny = nullptr;
    int FIndex = -1;
    QString FColName;
    QString FFieldName;
    QString FMask;
    int FWidth = 0;
    TAlignment FAlignment = taLeftJustify;
    bool FVisible = true;
    TQVLGSortType FSortType = stNotSorted;
    int FFieldID = 0;
    TQVFieldType FFieldType = TQVFieldType::ftUnknown;
    bool FIsWide = false;
    bool FGrouping = false;
    bool FJoinToPrev = false;
    TQVLGSummaryType FSummaryType = suNone;
};

class TQVLGColumnList {
public:
    explicit TQVLGColumnList(TQVListGrid* grid = nullptr) : FGrid(grid) {}
    Q_DISABLE_COPY_MOVE(TQVLGColumnList)

    TQVListGrid* Grid() const { return FGrid; }
    int Count() const { return int(FKolumny.size()); }
    TQVLGColumn& GetColumn(int indeks) const;  // an error beyond the list
    TQVLGColumn& operator[](int indeks) const { return GetColumn(indeks); }
    TQVLGColumn* KolumnaLubNic(int indeks) const;
    bool Zawiera(const TQVLGColumn* kolumna) const;  // may be asked of one that a handler has deleted

    // A new column has the grid's default width. It may be of a descendant class.
    TQVLGColumn& Add(std::unique_ptr<TQVLGColumn> kolumna = std::make_unique<TQVLGColumn>());
    TQVLGColumn& Add(const QString& colName, const QString& fieldName, int width = 0);
    void Delete(int indeks);
    void Clear();
    void Assign(const TQVLGColumnList& zrodlo);

    // The last column with this field name, in any letter case.
    TZnalezione JestKolONazPola(QStringView nazwaPola) const;
    TQVLGColumn* DajKolONazPola(QStringView nazwaPola) const;
    void ResetFieldTypes();

    // Between the two the columns tell the grid nothing; at the end it lays them out once.
    void BeginUpdate() { ++FUpdateCount; }
    void EndUpdate();
    void WJednejZmianie(const std::function<void()>& zmiany);

    // for (TQVLGColumn& kolumna : grid.Columns()). The loop may add and delete columns.
    struct TEnumQVLGColumnList {
        const TQVLGColumnList& Lista;
        int Indeks = 0;
        TQVLGColumn& operator*() const { return Lista[Indeks]; }
        void operator++() { ++Indeks; }
        bool operator!=(std::default_sentinel_t) const { return Indeks < Lista.Count(); }
    };
    TEnumQVLGColumnList begin() const { return {*this}; }
    std::default_sentinel_t end() const { return {}; }

private:
    friend class TQVLGColumn;
    void Przenies(int skad, int dokad);
    void PoZmianie();

    TQVListGrid* FGrid;
    std::vector<std::unique_ptr<TQVLGColumn>> FKolumny;
    int FUpdateCount = 0;
};

// An entry for a column among the grouping or the summary columns. The grid removes it before the column ends.
class TKolumnaGrida : public TObiekt {
    KLASA(TKolumnaGrida, TObiekt);
    TQVLGColumn* KolGrida = nullptr;
};

class TListaKolumnGrida : public TListaTyp<TKolumnaGrida> {
    LISTA(TListaKolumnGrida);
    TZnalezione JestKolGrida(const TQVLGColumn* kolumna) const;
};
