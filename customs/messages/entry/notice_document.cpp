#include "customs/messages/entry/notice_document.h"
#include "customs/declaration/fees/fee_sums.h"
#include "customs/declaration/records/reference_numbers.h"
#include "customs/declaration/records/small_records.h"
#include "customs/messages/common/checks.h"
#include "customs/messages/entry/notice.h"

KLASA_DEF(TPowiadomUE);
KLASA_DEF(TPowiadomUESAD);
LISTA_DEF(TListaPowiadomUESAD);
KLASA_DEF(TPowiadomUEDaneCeliny);

QString TPowiadomUE::DajNumerCelny() const {
    const QString numer = DaneCelinyLubNic() ? DaneCelinyLubNic()->VizovoPWD() : QString();
    const QString mrn = DaneNCTSLubNic() ? DaneNCTSLubNic()->MRN() : QString();
    return numer.isEmpty() || mrn.isEmpty() ? QString(numer + mrn) : QString(numer + u", "_s + mrn);
}

QString TListaPowiadomUESAD::OpisTekstowy() const {
    TPoleIntList identyfikatory;
    for (const TPowiadomUESAD& sad : *this)
        identyfikatory.DodajWartosc(sad.IDSAD());
    return identyfikatory.OpisTekstowy();
}

bool TPowiadomUEDaneCeliny::DokumentPoprawny(bool pokazInfo, bool pytajOIgnorowanieBledow) {
    constexpr QStringView dluga = u"XXX/000000/00/000000/0000", krotka = u"XXX/000000/000000/0000";
    TKontrolaKomunikatu kontrola;
    const QString numer = VizovoPWD();
    kontrola.Gdy(!numer.isEmpty() && !PasujeDoMaski(numer, dluga) && !PasujeDoMaski(numer, krotka),
        u"błędny format numeru PWD (inny niż \"%s\" lub \"%s\")", {dluga, krotka});
    return kontrola.Wynik(pokazInfo, pytajOIgnorowanieBledow);
}
