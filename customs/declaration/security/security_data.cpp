#include "customs/declaration/security/security_data.h"
#include "customs/declaration/declaration_part.h"
#include "customs/declaration/documents/required_documents.h"
#include "customs/declaration/records/small_records.h"

KLASA_DEF(TFirmaBezp);
KLASA_DEF(TFirmaBezpPrzewoznik);
KLASA_DEF(TSADBezpieczBaz);
KLASA_DEF(TSADBezpieczTow);
KLASA_DEF(TSADKrajPrzewozu);
LISTA_DEF(TSADListaKrajPrzew);
KLASA_DEF(TTrasaBezp);
KLASA_DEF(TUrzadKolWprow);
LISTA_DEF(TListaUrzKolWprow);
KLASA_DEF(TSADBezpieczZgl);

bool TSADBezpieczTow::SaDaneBezpNCTSTow() const {
    return PolaMajaWartosc({nrNadawca, nrOdbiorca, nrNrRefPrzesylki, nrMPOplTransp, nrUNDG}, kpdKtorekolwiek);
}

bool TSADBezpieczZgl::SaDaneBezpNCTS() const {
    return PolaMajaWartosc({nrSCI, nrMPOplTransp, nrNrRefPrzesylki, nrNrRefPrzewozu, nrMiejsceWyl, nrMiejsceZal,
                               nrNadawca, nrOdbiorca, nrPrzewoznik},
               kpdKtorekolwiek)
        || !LubPusty(LubPusty(TrasaLubNic()).KrajeLubNic()).ListaPusta();
}
