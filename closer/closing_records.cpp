/*
 * Registers the closer's record and list classes, keeps the case list of a record sorted, and
 * turns the record text stored in a table row into the line shown for it.
 */
#include "closer/closing_records.h"
#include "base/core/date_text.h"
#include "base/text/line_operations.h"

KLASA_DEF(TZorvankniecieSADSklad);
KLASA_DEF(TZorvanKonfig);
KLASA_DEF(TSADGuidTypId);
LISTA_DEF(TSADGuidTypIDLista);
KLASA_DEF(TWidokZorvan);
LISTA_DEF(TListaWidokZorvan);
KLASA_DEF(TDaneWidokuZorvan);

// A repeated case is ignored, so b, a, b is kept as a, b.
void TZorvankniecieSADSklad::UstawOpcjeList(int nrPola) {
    if (nrPola == nrListaGUIDowWyw) UstawSortowanieListy(nrPola, dupIgnore, rlRozmLiterWazny);
}

void TWidokZorvan::UstawDaneWyswietl() {
    // Cleared first, so that empty or unreadable data leaves no text of an earlier record behind.
    SetDaneWyswietl({});
    if (Dane().isEmpty()) return;
    TZorvankniecieSADSklad wpis;
    try {
        if (!wpis.WczytajZTekstu(Dane()) && !wpis.GetMaWartosc(-1)) return;
    } catch (const Exception&) {
        return;  // the row is shown all the same
    }
    QString opis = wpis.NumerEwid();
    // An unset date is not later than TDateTime() and is left out, brackets included.
    if (wpis.DataEwid().Data() > TDateTime())
        opis += Format(u" (%s)", {DateToStr(wpis.DataEwid(), UstawieniaUzytkownika())});
    opis += Format(u" [%s]", {wpis.GUID()});
    const TStringList& sprawy = wpis.ListaGUIDowWyw().Wartosc;
    if (sprawy.Count() > 0) opis += u" ["_s + PolaczTekstyListy(sprawy, u", ") + u']';
    SetDaneWyswietl(opis);
}
