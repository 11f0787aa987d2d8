#include "closer/table/schema.h"
#include "db/interfaces.h"

// The versions that have brought these changes.
constexpr int WersjaZProcedurami = 200;
constexpr int WersjaZDataDodania = 202;
constexpr int WersjaZOpisem = 203;
constexpr int WersjaZeSklademWCzesci2 = 205;

// A change of the columns needs a new version. Without it existing databases stay as they are, and refuse every record
// that names a new column.
TdtmQVDBSchemaZorvan::TdtmQVDBSchemaZorvan(IInterface* owner) : TdtmQVDBSchema(owner, u"QVDBVER_Zorvan=2.05") {
    DodajWzorzec({u"Zorvan"_s,
        {
            {u"ID_ZORVAN"_s, ftAutoInc, 0, faReadonly},
            {u"Dane"_s, ftMemo},
            {u"Rodzaj"_s, ftInteger},
            {u"Data_Przetworzenia_Sklad"_s, ftDateTime},
            {u"Proc_Cz1"_s, ftString, 2},
            {u"Proc_Cz2"_s, ftString, 2},
            {u"Przetw_Cz1"_s, ftDateTime},
            {u"Przetw_Cz2"_s, ftDateTime},
            {u"Ident_Cz1"_s, ftString, RozmiarIdentyfikatoraZorvan},
            {u"Ident_Cz2"_s, ftString, RozmiarIdentyfikatoraZorvan},
            {u"Czy_Identyfikator"_s, ftSmallint},
            {u"Czy_SAD_Uzup"_s, ftSmallint},
            {u"DataDodaniaWpisu"_s, ftDateTime},
            {u"Opis"_s, ftString, RozmiarOpisuZorvan},
        },
        {{{}, u"ID_Zorvan"_s, ixPrimary | ixUnique}, {u"idx_zorvan_przet"_s, u"Przetw_cz1;Przetw_cz2;proc_cz1"_s}}});
}

bool TdtmQVDBSchemaZorvan::AktualizujDaneEtap1(IQVDatabase& baza, int wersja) {
    // A repair also comes here for a table that somebody has dropped.
    if (wersja >= 1 && baza.GetStructure()->TableExists(u"Zorvan"_s)) {
        baza.ExecSQL(u"DELETE FROM Zorvan WHERE Data_Przetworzenia_Sklad IS NOT NULL"_s);
        // Before 2.00 all rows are deleted: such tables lack the columns that are named below.
        if (wersja < WersjaZProcedurami) {
            baza.ExecSQL(u"DELETE FROM Zorvan"_s);
        } else if (wersja < WersjaZeSklademWCzesci2) {
            baza.ExecSQL(u"UPDATE Zorvan SET Ident_Cz2 = Ident_Cz1 "
                         "WHERE Proc_Cz2 = '71' AND Ident_Cz1 IS NOT NULL AND (Ident_Cz1 <> '')"_s);
            baza.ExecSQL(u"UPDATE Zorvan SET Ident_Cz1 = '' "
                         "WHERE Proc_Cz1 <> '71' AND Ident_Cz1 IS NOT NULL AND (Ident_Cz1 <> '')"_s);
        }
    }
    return TdtmQVDBSchema::AktualizujDaneEtap1(baza, wersja);
}

bool TdtmQVDBSchemaZorvan::AktualizujDaneEtap2(IQVDatabase& baza, int wersja) {
    if (wersja > 0 && wersja < WersjaZDataDodania) baza.ExecSQL(u"UPDATE Zorvan SET DataDodaniaWpisu = :0"_s, {Now()});
    if (wersja > 0 && wersja < WersjaZOpisem)
        baza.ExecSQL(u"UPDATE Zorvan SET Opis = :0, Ident_Cz1 = NULL WHERE Ident_Cz1 = :1"_s,
            {OpisPrzeterminowanego.toString(), OpisPrzeterminowanego.toString()});
    return TdtmQVDBSchema::AktualizujDaneEtap2(baza, wersja);
}
