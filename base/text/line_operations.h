// What is done with lists of texts beyond their own operations. Lines count from 0 unless a comment says otherwise;
// a blank line holds only characters with codes of at most 32.
#pragma once

#include "base/core/values.h"
#include "base/text/string_list.h"
#include "base/text/text_queries.h"
#include <functional>

// In the order of the Polish alphabet.
void SortStrings(TStringList& lista, bool caseSensitive);  // a list that keeps itself sorted stays as it is
bool FindString(const TStringList& posortowana, QStringView tekst, int& nr, bool caseSensitive);  // or its place
TStringList& SetSortedDupIgnore(TStringList& lista, bool caseSensitive);                          // and empties it
inline void UstawListeSortowana(TStringList& lista, bool caseSensitive) { SetSortedDupIgnore(lista, caseSensitive); }

bool JestNaLiscie(QStringView tekst, const TStringList* lista);
bool ContainsString(const TStringList& lista, QStringView tekst);
bool ContainsOneOfStrings(const TStringList& lista, TTeksty teksty);
int IndexOfLineContaining(const TStringList& lista, QStringView fragment, bool caseInsensitive = false);  // or -1

// These tell whether something was deleted or cut.
bool DeleteString(TStringList& lista, QStringView tekst);  // every line that is exactly this text
bool DeleteStrings(TStringList& lista, const TStringList& zbedne);
bool RemoveDuplicates(TStringList& lista);  // of equal lines the last one stays, in a sorted list the first
bool RemoveEmptyStrings(TStringList& lista, bool takzeBiale = false);
bool RemoveLastEmptyStrings(TStringList& lista, bool takzeBiale = false);
bool TrimToLength(TStringList& lista, int dlugosc);

void TrimAllStrings(TStringList& lista, bool usunPuste = false);
bool AllStringsEmpty(const TStringList& lista, bool takzeBiale = false);
void ShrinkToSize(TStringList& lista, int ile);
inline void RemoveAllStrings(TStringList& lista) { ShrinkToSize(lista, 0); }
QString LastLine(const TStringList& lista);  // empty for an empty list
QString ExtractLastLine(TStringList& lista);
void DeleteLastLine(TStringList& lista);

template<class T> void ClearWithObjects(TStringList& lista) {  // T as it was stored
    for (int i = 0; i < lista.Count(); ++i)
        delete lista.Objects(i).Wskaznik<T>();
    lista.Clear();
}
void NilAllObjects(TStringList& lista);

// Also into a sorted list, for callers who know the place.
void DoInsert(TStringList& lista, int nr, const QString& tekst);
void DoInsertObject(TStringList& lista, int nr, const QString& tekst, TObiektLinii obiekt);

int AddFormatted(TStringList& lista, QStringView wzor, TStale dane);
// Whether the list has grown: a sorted one may ignore what it has.
bool AddedString(TStringList& lista, const QString& tekst);
bool AddedStringAt(TStringList& lista, const QString& tekst, int& nr);
bool AddedFormatted(TStringList& lista, QStringView wzor, TStale dane);
bool AddedFormattedAt(TStringList& lista, QStringView wzor, TStale dane, int& nr);
// The number of the new line, or -1.
int AddIfMissing(TStringList& lista, const QString& tekst, bool tylkoNiepusty = false);
int AddStringsIfMissing(TStringList& lista, const TStringList& teksty, bool tylkoNiepuste = false);
int AddIfNotEmpty(TStringList& lista, const QString& tekst);

// Several texts to a line: "a,b," "c,d," "e".
void AddStrings(TStringList& lista, const TStringList& teksty, int ileWLinii, QStringView separator);
void AssignStrings(TStringList& lista, const TStringList& teksty);
TStringList& AddWideStrings(TStringList& lista, const TWideStringList& teksty);  // in place of the old lines

// Lines from 1; empty beyond the list.
QString DajWierszListy(const TStringList& lista, int nrWiersza);
QString PolaczListe(const TStringList& lista, int pierwszy, int ostatni, QStringView cudzyslow, QStringView separator);

QString PolaczTekstyListy(
    const TStringList& lista, QStringView separator, bool przytnij = false, bool pominPuste = false);

QString GetApostrophedList(const TStringList& lista);  // 'a','b''c'
QString WrappedText(const TStringList& lista, int szerokosc, QStringView separator, bool przytnij = false);
void AlignNames(TStringList& lista);  // "a=1" to "a   = 1"
int TextLength(const TStringList& lista);
qint64 SavedMemory(const TStringList& lista);  // by texts that other holders share
// "B c;a" to "a,B,c". A given list keeps the codes and has its own order.
QString NormalizujListeKodow(QString kody, TStringList* lista = nullptr, bool duzeLitery = false);

void ForEachString(const TStringList& lista, const std::function<void(const QString&)>& akcja);
void ForEachString(const TStringList& lista, const std::function<void(const QString&, int nr)>& akcja);
inline void ForEachStringObject(const TStringList& lista, const std::function<void(const QString&, int nr)>& akcja) {
    ForEachString(lista, akcja);
}
bool DoWhile(const TStringList& lista, const std::function<bool(const QString&)>& warunek);  // all met it
bool AnyString(const TStringList& lista, const std::function<bool(const QString&)>& warunek);

// Counting lists have a number beside each line.
qintptr IncrementObject(TStringList& lista, int nr, int oIle);  // the new number
void ZliczTekst(const QString& tekst, TStringList& lista, int ile = 1, bool pominBialy = false);
QString DajNajczestszyTekst(const TStringList& lista);
QString DajNajrzadszyTekst(const TStringList& lista);
QString DajMedianeTekstu(const TStringList& lista);  // the middle of a sorted list, of another one by its numbers

// A text under construction is a QString.
QChar OstatniZnakBuildera(const QString& budowany);
void DopiszListeDoBuildera(QString& budowany, const TStringList& lista, QStringView separator);
