#include "customs/declaration/invoices/invoices.h"
#include "base/records/additional_fields.h"
#include "customs/declaration/corrections/corrections.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/invoices/invoice_goods.h"
#include "customs/declaration/parties/firms.h"

KLASA_DEF(TSADFakturaBezTowarow);
KLASA_DEF(TSADFaktura);
LISTA_DEF(TSADListaFaktur);
KLASA_DEF(TDaneFiltraFakturySAD);

bool TSADListaFaktur::SaTowaryStrategiczne() const {
    for (const TSADFaktura& faktura : *this)
        for (const TSADTowarFakt& towar : LubPusty(faktura.TowaryFaktLubNic()))
            if (towar.Militarny()) return true;
    return false;
}

QString TSADListaFaktur::Pole1cFaktur() const {
    std::optional<QString> wspolne;
    for (const TSADFaktura& faktura : *this) {
        for (const TSADTowarFakt& towar : LubPusty(faktura.TowaryFaktLubNic())) {
            if (!wspolne) wspolne = towar.P1c();
            if (towar.P1c() != *wspolne) return u"*"_s;
        }
    }
    return wspolne.value_or(QString());
}
