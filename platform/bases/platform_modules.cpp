/*
 * Names and keeps the one default platform, and checks its type against the one requested.
 */
#include "platform/bases/platform_modules.h"
#include "base/core/errors.h"
#include "base/core/type_names.h"

void TRejestratorModulowPlatformy::Przyjmij(TComponent& platforma) {
    platforma.Name = u"PlatformaModulowDef"_s;
    FPlatformaDomyslna = &platforma;
}

void TRejestratorModulowPlatformy::SprawdzKlase(const std::type_info& klasa) const {
    const std::type_info& istniejaca = typeid(*FPlatformaDomyslna);
    // The types must match exactly; asking for a base class of the existing platform is also an
    // error.
    if (klasa != istniejaca)
        ZglosBladFmt(u"Próba utworzenia domyślnej platformy o innym typie (%s) niż istniejąca (%s)",
            {NazwaTypu(klasa), NazwaTypu(istniejaca)});
}
