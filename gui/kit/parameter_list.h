// Lines of the form name=value with typed access. A value that is missing or malformed reads as the default.
#pragma once

#include "base/text/line_operations.h"

class TParameters : public TStringList {
public:
    void SetInteger(QStringView nazwa, int wartosc);
    void SetDouble(QStringView nazwa, double wartosc);  // with the user's decimal separator
    void SetBoolean(QStringView nazwa, bool wartosc);
    int GetInteger(QStringView nazwa, int domyslna) const;
    double GetDouble(QStringView nazwa, double domyslna) const;
    bool GetBoolean(QStringView nazwa, bool domyslna) const;
    bool Odczytano(QStringView nazwa, int& wartosc) const;  // false leaves `wartosc`

    // ---- The routines of line_operations.h, on this list

    using TNaTekscie = std::function<void(const QString&)>;
    using TNaLinii = std::function<void(const QString&, int nr)>;
    using TWarunek = std::function<bool(const QString&)>;
    using TStringList::AddStrings;

    template<class T> void ClearWithObjects() { ::ClearWithObjects<T>(*this); }
    void DoInsert(int nr, const QString& tekst) { ::DoInsert(*this, nr, tekst); }
    void DoInsertObject(int nr, const QString& tekst, TObiektLinii obiekt) {
        ::DoInsertObject(*this, nr, tekst, obiekt);
    }
    void NilAllObjects() { ::NilAllObjects(*this); }
    void AssignStrings(const TStringList& teksty) { ::AssignStrings(*this, teksty); }
    bool RemoveLastEmptyStrings(bool takzeBiale = false) { return ::RemoveLastEmptyStrings(*this, takzeBiale); }
    bool AllStringsEmpty(bool takzeBiale = false) const { return ::AllStringsEmpty(*this, takzeBiale); }
    bool RemoveEmptyStrings(bool takzeBiale = false) { return ::RemoveEmptyStrings(*this, takzeBiale); }
    bool RemoveDuplicates() { return ::RemoveDuplicates(*this); }
    QString LastLine() const { return ::LastLine(*this); }
    QString ExtractLastLine() { return ::ExtractLastLine(*this); }
    void DeleteLastLine() { ::DeleteLastLine(*this); }
    void TrimAllStrings(bool usunPuste = false) { ::TrimAllStrings(*this, usunPuste); }
    void RemoveAllStrings() { ::RemoveAllStrings(*this); }
    void ShrinkToSize(int ile) { ::ShrinkToSize(*this, ile); }
    TStringList& AddWideStrings(const TWideStringList& teksty) { return ::AddWideStrings(*this, teksty); }
    int AddIfMissing(const QString& tekst, bool tylkoNiepusty = false) {
        return ::AddIfMissing(*this, tekst, tylkoNiepusty);
    }
    int AddIfMissing(const TStringList& teksty, bool tylkoNiepuste = false) {
        return ::AddStringsIfMissing(*this, teksty, tylkoNiepuste);
    }
    int AddIfNotEmpty(const QString& tekst) { return ::AddIfNotEmpty(*this, tekst); }
    bool Added(const QString& tekst) { return ::AddedString(*this, tekst); }
    bool Added(const QString& tekst, int& nr) { return ::AddedStringAt(*this, tekst, nr); }
    bool Added(QStringView wzor, TStale dane) { return ::AddedFormatted(*this, wzor, dane); }
    bool Added(QStringView wzor, TStale dane, int& nr) { return ::AddedFormattedAt(*this, wzor, dane, nr); }
    TStringList& SetSortedDupIgnore(bool caseSensitive) { return ::SetSortedDupIgnore(*this, caseSensitive); }
    qint64 SavedMemory() const { return ::SavedMemory(*this); }
    void ForEach(const TNaTekscie& akcja) const { ::ForEachString(*this, akcja); }
    void ForEach(const TNaLinii& akcja) const { ::ForEachStringObject(*this, akcja); }
    bool DoWhile(const TWarunek& warunek) const { return ::DoWhile(*this, warunek); }
    bool Any(const TWarunek& warunek) const { return ::AnyString(*this, warunek); }
    bool Contains(QStringView tekst) const { return ::ContainsString(*this, tekst); }
    bool ContainsOneOf(TTeksty teksty) const { return ::ContainsOneOfStrings(*this, teksty); }
    void SortStrings(bool caseSensitive) { ::SortStrings(*this, caseSensitive); }
    bool FindString(QStringView tekst, int& nr, bool caseSensitive) const {
        return ::FindString(*this, tekst, nr, caseSensitive);
    }
    bool DeleteString(QStringView tekst) { return ::DeleteString(*this, tekst); }
    bool DeleteStrings(const TStringList& zbedne) { return ::DeleteStrings(*this, zbedne); }
    int TextLength() const { return ::TextLength(*this); }
    void AlignNames() { ::AlignNames(*this); }
    bool TrimToLength(int dlugosc) { return ::TrimToLength(*this, dlugosc); }
    QString WrappedText(int szerokosc, QStringView separator, bool przytnij = false) const {
        return ::WrappedText(*this, szerokosc, separator, przytnij);
    }
    void AddStrings(const TStringList& teksty, int ileWLinii, QStringView separator) {
        ::AddStrings(*this, teksty, ileWLinii, separator);
    }
    int IndexOfLineContaining(QStringView fragment, bool caseInsensitive = false) const {
        return ::IndexOfLineContaining(*this, fragment, caseInsensitive);
    }
    qintptr IncrementObjects(int nr, int oIle) { return ::IncrementObject(*this, nr, oIle); }
    QString GetApostrophedList() const { return ::GetApostrophedList(*this); }
};
