#include "services/model_classes.h"
#include "base/model/class_kernel.h"
#include "services/dictionary.h"
#include "services/dictionary_entries.h"
#include "services/request_records.h"
#include "services/versioner_records.h"

void RejestrujKlasyUslug() {
    JadroKlas().RejestrujKlasy({
        &TDanePlugBazoweDB::KlasaStat(),
        &TDaneWynikWersjonatora::KlasaStat(),
        &TDaneZablokWersj::KlasaStat(),
        &TListaPolDodPozSl::KlasaStat(),
        &TListaZakresowDat::KlasaStat(),
        &TPozycja::KlasaStat(),
        &TPozycjaKraj::KlasaStat(),
        &TZakresDat::KlasaStat(),
        &TListaPozycja::KlasaStat(),
        &TSlownikBazowy::KlasaStat(),
        &TSlownik::KlasaStat(),
        &TDaneFiltraSlownikow::KlasaStat(),
        &TDanePlugSlowniki::KlasaStat(),
    });
}
