#include "customs/declaration/parties/box2_8_firms.h"

KLASA_DEF(TSADFirma2lub8);
LISTA_DEF(TSADListaFirm2lub8);
LISTA_DEF(TSADListaWskFirm2lub8);
KLASA_DEF(TSADPole2lub8);

bool TSADListaFirm2lub8::ZawieraFirme(TFirma& firma) const {
    for (const TSADFirma2lub8& wlasna : *this) {
        firma.PrzytnijNazweFirmy();
        if (wlasna.FirmaZgodna(firma)) return true;
    }
    return false;
}
