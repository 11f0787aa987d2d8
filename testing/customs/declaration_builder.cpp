#include "testing/customs/declaration_builder.h"
#include "customs/declaration/context/context.h"
#include "customs/declaration/positions/position.h"
#include "customs/declaration/positions/position_list.h"

std::unique_ptr<TSADUE> NowySAD(const QString& typSADu, int ilePozycji) {
    auto sad = std::make_unique<TSADUE>();
    sad->P1Kontekst().SetTypSADu(typSADu);
    for (int i = 0; i < ilePozycji; ++i)
        sad->PozycjeSADu().Dodaj();
    return sad;
}
