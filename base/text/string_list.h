// Lists of texts: TStringList holds QString lines, TAnsiStringList byte text. Beside each line there is room for
// a number or a pointer. A property X is read by X() and set by SetX(...).
#pragma once

#include "base/core/errors.h"
#include "base/core/events.h"
#include "base/core/interfaces.h"
#include <bit>
#include <functional>
#include <vector>

class TStream;

enum TDuplicates { dupIgnore, dupAccept, dupError };

// What stands beside a line: a number, or a pointer to something that belongs to others. Nothing is 0.
class TObiektLinii {
public:
    TObiektLinii() = default;
    TObiektLinii(std::nullptr_t) {}
    TObiektLinii(std::integral auto liczba) : FWartosc(qintptr(liczba)) {}
    template<class T> TObiektLinii(T* wskaznik) : FWartosc(std::bit_cast<qintptr>(wskaznik)) {}

    qintptr Liczba() const { return FWartosc; }
    template<class T> T* Wskaznik() const { return std::bit_cast<T*>(FWartosc); }  // T exactly as it was stored

    explicit operator bool() const { return FWartosc; }
    bool operator==(const TObiektLinii&) const = default;

private:
    qintptr FWartosc = 0;
};

template<class TTekst> class TListaTekstow {
public:
    using TWidok = std::conditional_t<std::is_same_v<TTekst, QString>, QStringView, QByteArrayView>;
    using TZnak = typename TTekst::value_type;

    TListaTekstow();
    virtual ~TListaTekstow() = default;
    Q_DISABLE_COPY_MOVE(TListaTekstow)

    int Count() const { return int(FLinie.size()); }
    const TTekst& Strings(int nr) const { return Linia(nr).Tekst; }
    const TTekst& operator[](int nr) const { return Strings(nr); }
    void SetStrings(int nr, TTekst tekst);  // keeps the object
    TObiektLinii Objects(int nr) const { return Linia(nr).Obiekt; }
    void SetObjects(int nr, TObiektLinii obiekt);

    int Add(TTekst tekst) { return AddObject(std::move(tekst), {}); }
    int AddObject(TTekst tekst, TObiektLinii obiekt);  // the number of the line; in a sorted list its place
    void AddStrings(const TListaTekstow& inna);
    void Insert(int nr, TTekst tekst) { InsertObject(nr, std::move(tekst), {}); }
    void InsertObject(int nr, TTekst tekst, TObiektLinii obiekt);
    void Delete(int nr);
    void Clear();
    void Exchange(int nr1, int nr2);
    void Move(int nr, int nowyNr);
    void Assign(const TListaTekstow& inna);  // lines, objects and the settings of the text forms
    bool Equals(const TListaTekstow& inna) const;

    // For callers who know the place, as after Find: neither order nor duplicates are looked at.
    void InsertItem(int nr, TTekst tekst, TObiektLinii obiekt = {});

    int IndexOf(TWidok tekst) const;  // -1: none
    int IndexOfObject(TObiektLinii obiekt) const;
    bool Find(TWidok tekst, int& nr) const;  // only in a sorted list; the line or the place where it belongs

    virtual int CompareStrings(TWidok tekst1, TWidok tekst2) const;  // decides order and equality
    void Sort();
    void CustomSort(const std::function<int(int, int)>& porownaj);  // of two line numbers: below 0, 0, above 0

    bool Sorted() const { return FSorted; }
    void SetSorted(bool sorted);
    TDuplicates Duplicates() const { return FDuplicates; }  // what Add does with an equal line of a sorted list
    void SetDuplicates(TDuplicates duplicates) { FDuplicates = duplicates; }
    bool CaseSensitive() const { return FCaseSensitive; }
    void SetCaseSensitive(bool caseSensitive);

    // In the order of the Polish alphabet some different texts count as equal. Identifiers and caches compare exactly.
    bool Dokladna() const { return FDokladna; }
    void SetDokladna(bool dokladna);

    int Capacity() const { return int(FLinie.capacity()); }
    void SetCapacity(int capacity);

    // Each line with its line break behind it. Read, a text ends at a zero character.
    TTekst Text() const;
    void SetText(TTekst tekst);
    TTekst CommaText() const { return Polacz(TZnak(u','), TZnak(u'"')); }
    void SetCommaText(TTekst tekst);
    TTekst DelimitedText() const { return Polacz(FDelimiter, FQuoteChar); }
    void SetDelimitedText(TTekst tekst);

    const TTekst& LineBreak() const { return FLineBreak; }  // CR LF also splits at a lone CR or LF
    void SetLineBreak(TTekst lineBreak) { FLineBreak = std::move(lineBreak); }
    TZnak Delimiter() const { return FDelimiter; }
    void SetDelimiter(TZnak delimiter) { FDelimiter = delimiter; }
    TZnak QuoteChar() const { return FQuoteChar; }
    void SetQuoteChar(TZnak quoteChar) { FQuoteChar = quoteChar; }
    bool StrictDelimiter() const { return FStrictDelimiter; }  // false: blanks separate as well
    void SetStrictDelimiter(bool strictDelimiter) { FStrictDelimiter = strictDelimiter; }

    // Lines of the form name=value.
    TZnak NameValueSeparator() const { return FNameValueSeparator; }
    void SetNameValueSeparator(TZnak separator) { FNameValueSeparator = separator; }
    TTekst Names(int nr) const;
    int IndexOfName(TWidok nazwa) const;
    TTekst Values(TWidok nazwa) const;
    void SetValues(TWidok nazwa, TWidok wartosc);  // an empty value deletes the line
    TTekst ValueFromIndex(int nr) const;
    void SetValueFromIndex(int nr, TWidok wartosc);  // -1: a new line

    // Between the two only one OnChanging and one OnChange are told. TJednaZmiana does it for a scope.
    void BeginUpdate();
    void EndUpdate();
    TZdarzenie<void()> OnChanging;
    TZdarzenie<void()> OnChange;

    // for (const QString& linia : lista), and the algorithms of std::ranges
    class TIterator;
    TIterator begin() const { return {FLinie.data()}; }
    TIterator end() const { return {FLinie.data() + FLinie.size()}; }

private:
    struct TLinia {
        TTekst Tekst;
        TObiektLinii Obiekt;
    };

    const TLinia& Linia(int nr) const;
    void SprawdzNieposortowana() const;
    void SortujOdNowa();
    void Changing();
    void Changed();
    TTekst Polacz(TZnak delimiter, TZnak quoteChar) const;
    TTekst WezPole(TWidok& tekst) const;
    void UstawWartosc(int nr, TTekst nazwa, TWidok wartosc);

    std::vector<TLinia> FLinie;
    TTekst FLineBreak;  // CR LF from the constructor
    TZnak FDelimiter = TZnak(u',');
    TZnak FQuoteChar = TZnak(u'"');
    TZnak FNameValueSeparator = TZnak(u'=');
    bool FStrictDelimiter = false;
    bool FSorted = false;
    bool FCaseSensitive = false;
    bool FDokladna = false;
    TDuplicates FDuplicates = dupIgnore;
    int FUpdateCount = 0;
};

template<class TTekst> class TListaTekstow<TTekst>::TIterator {
public:
    using difference_type = std::ptrdiff_t;
    using value_type = TTekst;

    TIterator() = default;
    TIterator(const TLinia* linia) : FLinia(linia) {}
    const TTekst& operator*() const { return FLinia->Tekst; }
    TIterator& operator++() {
        ++FLinia;
        return *this;
    }
    TIterator operator++(int) { return {FLinia++}; }
    bool operator==(const TIterator&) const = default;

private:
    const TLinia* FLinia = nullptr;
};

// Tells a scope's changes as one. Errors of OnChange at its end are logged.
template<class TTekst> class TJednaZmiana {
public:
    explicit TJednaZmiana(TListaTekstow<TTekst>& lista) : FLista(lista) { FLista.BeginUpdate(); }
    ~TJednaZmiana() {
        WykonajMimoBledow(u"OnChange", [this] { FLista.EndUpdate(); });
    }
    Q_DISABLE_COPY_MOVE(TJednaZmiana)

private:
    TListaTekstow<TTekst>& FLista;
};

extern template class TListaTekstow<QString>;
extern template class TListaTekstow<QByteArray>;

class TStringList : public TListaTekstow<QString> {};
using TWideStringList = TStringList;

class TAnsiStringList;

class IAnsiStringsAdapter : public virtual IInterface {
public:
    virtual void ReferenceStrings(TAnsiStringList& lista) = 0;
    virtual void ReleaseStrings() = 0;
};

// Lines of byte text, Windows-1250.
class TAnsiStringList : public TListaTekstow<QByteArray> {
public:
    ~TAnsiStringList() override;

    QByteArray LiniaListy(int nrLinii) const;  // counted from 1; empty beyond the list

    void AddPolishWideStringsTo(TStringList& lista) const;
    void AssignPolishWideStringsTo(TStringList& lista) const;  // with the settings of the text forms

    // The bytes as they are.
    void LoadFromFile(const QString& nazwaPliku);
    void LoadFromStream(TStream& strumien);
    void SaveToFile(const QString& nazwaPliku) const;
    void SaveToStream(TStream& strumien) const;

    const TRef<IAnsiStringsAdapter>& StringsAdapter() const { return FAdapter; }
    void SetStringsAdapter(TRef<IAnsiStringsAdapter> adapter);

private:
    TRef<IAnsiStringsAdapter> FAdapter;
};
