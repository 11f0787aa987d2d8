#include "customs/declaration/documents/additional_information.h"
#include "customs/declaration/guarantees/guarantees.h"

KLASA_DEF(TSADInfoDod);
LISTA_DEF(TSADListaInfoDod);
LISTA_DEF(TSADListaWskInfoDod);
KLASA_DEF(TSADInfoDodWPT);
LISTA_DEF(TSADListaInfoDodWPT);

bool TSADListaInfoDod::KodPowtarzalny(QStringView kod) const {
    static constexpr QStringView kody[] = {u"3PL04", u"3PL13", u"Y913", u"1PL03", u"0PL05", u"0PL06", u"0PL07",
        u"0PL08", u"0PL09", u"0PL10", u"4PL06", u"00700"};
    return std::ranges::find(kody, kod) != std::end(kody);
}
