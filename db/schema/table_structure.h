// A table as the database has it, and how it differs from its template.
#pragma once

#include "services/table_template.h"
#include <QStringList>

class TPolaczenieBazy;
struct TKolumnaBazy;

TFieldDef DefinicjaPolaKolumny(const TKolumnaBazy& kolumna);

// The columns and indexes of a table, in the form of a template. Columns of the old types text and image read as
// strings, so that they differ from memos and blobs. A missing table is the driver's error 208.
TWzorzecTablicy CzytajStruktureTablicy(TPolaczenieBazy& polaczenie, const QString& tablica);
std::vector<TIndexDef> CzytajIndeksyTablicy(TPolaczenieBazy& polaczenie, const QString& tablica);  // without QVCI_...

// A primary key has no name in a template, and PK_... or ..._primaryKey in a database: each finds the others.
const TIndexDef* ZnajdzIndeksTablicy(
    const std::vector<TIndexDef>& indeksy, const QString& nazwa, const QString& tablica);
QStringList NazwyPolIndeksu(const TIndexDef& indeks);

struct TRozniceTablicy {
    TListaZmianPol Pola;
    TListaZmianInd Indeksy;

    bool Puste() const { return Pola.empty() && Indeksy.empty(); }
    QString Opis() const { return OpisRoznicTablicy(Pola, Indeksy); }
};

TRozniceTablicy PorownajZWzorcem(const TWzorzecTablicy& tablica, const TWzorzecTablicy& wzorzec);
TBladPolaTablicy PorownajKolumny(const TFieldDef& wTablicy, const TFieldDef& weWzorcu);  // by type and size
