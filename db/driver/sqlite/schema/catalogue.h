// What the file tells of itself: the declared tables and the sequences. Names count in whatever letters.
#pragma once

#include "db/driver/sqlite/schema/table_definition.h"

// Nothing is kept in memory, so that changes by other connections and rollbacks need no care.
class TKatalogSQLite {
public:
    explicit TKatalogSQLite(TUchwytSQLite& uchwyt) : FUchwyt(uchwyt) {}

    void Przygotuj();  // makes it in an empty file; an error for a file that is somebody else's

    // Before a change reads anything: a transaction that has read cannot wait for its turn to write.
    void ZajmijDoZapisu();

    std::optional<TDefinicjaTabeli> Tabela(const QString& nazwa);
    TDefinicjaTabeli IstniejacaTabela(const QString& nazwa, int numerBledu);
    std::optional<TDefinicjaTabeli> TabelaWyzwalacza(const QString& wyzwalacz);
    std::optional<TOpisTabeli> ObcaTabela(const QString& nazwa);  // that another program has made; only to be read
    void Zapisz(const TDefinicjaTabeli& tabela);
    void Usun(const TDefinicjaTabeli& tabela);

    // The file of the locks bears the checksum of the definition by which its table was made.
    bool TabelaBlokadAktualna();
    void ZajmijPlikBlokad();     // waits for whoever is just changing the table
    void OdtworzTabeleBlokad();  // empty; the main file is only read

    TVariant OstatniaTozsamosc(const TDefinicjaTabeli& tabela);  // Null before the first row

    bool JestSekwencja(const QString& nazwa);
    void DodajSekwencje(const QString& nazwa, qint64 poczatek, qint64 krok);
    void UsunSekwencje(const QString& nazwa);

    void SprawdzNowaNazwe(const QString& nazwa);  // of a table, a trigger or a sequence: error 2714 when it is taken

private:
    TUchwytSQLite& FUchwyt;
};

// The catalogue for one translation. From its opening the connection sees one state of the file, so that the statement
// is prepared for the very tables that it was translated for.
class TKatalogPrzekladu : public TKatalogTabel {
public:
    static constexpr QStringView NumerWiersza = u"_rowid_";

    // With `zNumeremWiersza` each table has that column too.
    TKatalogPrzekladu(TUchwytSQLite& uchwyt, bool zNumeremWiersza);

    void Otworz();  // else the first table does it
    std::optional<TOpisTabeli> OpiszTabele(const QString& nazwa) override;
    const TDefinicjaTabeli& Zapisywana(const QString& nazwaSQLite) const;  // an error for one of another program

private:
    TUchwytSQLite& FUchwyt;
    const bool FZNumeremWiersza;
    std::optional<TPolecenieSQLite> FOtwartyOdczyt;
    std::map<QString, TDefinicjaTabeli> FOpisane;
};
