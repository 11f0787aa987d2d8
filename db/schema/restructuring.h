// Brings one table in line with its template. All changes of a table are one transaction: after a failure, or the death
// of the process, it is as it was. The connection must be open, and outside a transaction.
#pragma once

#include "db/schema/table_structure.h"

struct TZasadyRestrukturyzacji {
    bool TworzIdentity = true;
    bool PokazujKomunikaty = false;  // asks first, and shows the progress

    // All three run outside the transaction, so they may use the database. PoZmianiePola comes once it is committed.
    TQVRestructure PrzedRestrukturyzacja = {};
    TQVRestructure PoRestrukturyzacji = {};  // without it, differences that are left are an error
    TQVAfterFieldRestructure PoZmianiePola = {};
};

// Creates a missing table. Without a template it only has to exist. Answers the structure that it has in the end.
TWzorzecTablicy SprawdzTabliceWgWzorca(TPolaczenieBazy& polaczenie, const QString& tablica,
    const TWzorzecTablicy* wzorzec, const TZasadyRestrukturyzacji& zasady);

void ZastosujZmianyTablicy(TPolaczenieBazy& polaczenie, const QString& tablica, const TWzorzecTablicy& wzorzec,
    const TRozniceTablicy& roznice, const TZasadyRestrukturyzacji& zasady);

// Rebuilds the table and its indexes. A failure is only shown or logged.
void PrzebudujTablice(TPolaczenieBazy& polaczenie, const QString& tablica, bool pokazBlad, bool pominZablokowana);

// Whether the user is asked before a change. It holds for the whole process, until "Yes to all" or the first database.
void UstawPytanieORestrukturyzacje(bool pytaj);
