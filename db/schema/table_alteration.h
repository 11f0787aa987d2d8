// The statements that create and change one table. The caller runs them inside a transaction.
#pragma once

#include "base/core/values.h"
#include "db/schema/table_structure.h"

// Holds the values of a column while that is made anew.
constexpr QStringView KolumnaTymczasowa = u"xxxxxxxxxxx";

class TPrzerobkaTablicy {
public:
    // `tablica` is its structure before the first statement; for a new table only its name counts.
    TPrzerobkaTablicy(
        TPolaczenieBazy& polaczenie, TWzorzecTablicy tablica, const TWzorzecTablicy& wzorzec, bool tworzIdentity);

    void Utworz();
    void Zastosuj(const TRozniceTablicy& roznice);

    // A conversion that was cut short outside a transaction, by an older program, has left the values of a column in
    // the temporary one. They go back to their column; when that cannot be told, they stay and the answer is false.
    bool OdzyskajKolumneTymczasowa();

private:
    void Wykonaj(QStringView wzor, TStale dane);  // the first argument of the pattern is the table
    QString Definicja(const TFieldDef& pole, bool nowa) const;

    void ZmienPole(const TZmianaPola& zmiana);
    void DodajKolumne(const TFieldDef& pole, bool wymagana);
    void PrzepiszKolumne(const TFieldDef& pole, const TZmianaPola& zmiana);
    void OddajWartosci(const QString& kolumna, QStringView warunek = {});
    void UsunDomyslna(const QString& kolumna);
    void UsunKolumne(const QString& kolumna);

    void ZmienIndeks(const TZmianaInd& zmiana);
    void UsunIndeksyKolumny(const QString& kolumna, bool mimoBledow = false);
    void UsunIndeks(const TIndexDef& indeks, bool mimoBledow);
    void UtworzIndeks(const TIndexDef& indeks);
    void UtworzZwyklyIndeks(const TIndexDef& indeks);
    void DodajKluczGlowny(const TIndexDef& indeks);

    TPolaczenieBazy& FPolaczenie;
    const TWzorzecTablicy FTablica;
    const TWzorzecTablicy& FWzorzec;
    const bool FTworzIdentity;
    std::vector<TIndexDef> FStojace;   // the table's indexes that have not been dropped
    std::vector<TIndexDef> FUsuniete;  // those that have, and are not back yet
};
