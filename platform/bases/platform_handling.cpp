/*
 * Registers the component in the class kernel while it lives, and supplies the SQL Server pool and
 * login options.
 */
#include "platform/bases/platform_handling.h"
#include "base/model/class_kernel.h"
#include "db/login/mssql_options.h"
#include "db/sessions/database_pool.h"

void TObslugaPlatformyPluginu::AfterConstruction() { JadroKlas().RejestrujInterfejs(*this); }

void TObslugaPlatformyPluginu::BeforeDestruction() { JadroKlas().WyrejestrujInterfejs(*this); }

bool TObslugaPlatformyPluginuMS::TworzPuleBazDanych(TRef<IQVDatabasePool>& pula, const TRejestracjaBaz& rejestruj) {
    if (pula) ZglosBlad(u"Próba ponownego tworzenia puli obiektów"_s);
    // The pool is assigned before `rejestruj` runs, so it stays in `pula` even when the answer is
    // false.
    pula = Utworz<TImplemIQVDatabasePoolMS>(KlasaBazyDanych<TdtmQVDatabaseMS>());
    return rejestruj(*pula);
}

const TKlasa& TObslugaPlatformyPluginuMS::DajKlaseOpcjeLogow() const { return TOpcjeLogowMSSQL::KlasaStat(); }
