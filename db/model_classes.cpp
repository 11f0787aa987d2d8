#include "db/model_classes.h"
#include "base/model/class_kernel.h"
#include "db/login/mssql_options.h"
#include "db/login/server_logins.h"

void RejestrujKlasyBazDanych() {
    JadroKlas().RejestrujKlasy({
        &TDaneLogSerw::KlasaStat(),
        &TDaneLogowMSSQL::KlasaStat(),
        &TListaOpcjiLogSerw::KlasaStat(),
        &TListaOpcjiLogowMSSQL::KlasaStat(),
        &TOpcjeLogSerw::KlasaStat(),
        &TOpcjeLogowMSSQL::KlasaStat(),
    });
}
