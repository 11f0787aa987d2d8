#include "closer/model_classes.h"
#include "base/model/class_kernel.h"
#include "closer/closing_records.h"

void RejestrujKlasyZamykacza() {
    JadroKlas().RejestrujKlasy({
        &TZorvankniecieSADSklad::KlasaStat(),
        &TZorvanKonfig::KlasaStat(),
        &TSADGuidTypId::KlasaStat(),
        &TSADGuidTypIDLista::KlasaStat(),
        &TWidokZorvan::KlasaStat(),
        &TListaWidokZorvan::KlasaStat(),
        &TDaneWidokuZorvan::KlasaStat(),
    });
}
