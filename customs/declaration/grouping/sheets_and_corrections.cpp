#include "customs/declaration/grouping/sheets_and_corrections.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration.h"

bool TArkuszeIKorekty::KorektaUkrywana(const TSADKorekta& korekta) const {
    return TekstWTablicy(korekta.KodKorekty(), {u"1STW", u"2STW"}) && sad().JakWypelnic(47) != Wypelniac;
}
