// A comparison of two trees of objects: what counts as different, and which pairs are being compared already.
#pragma once

#include "base/core/value_order.h"
#include <set>
#include <vector>

class TObiektBazowy;
class TPole;

enum TRodzPorownPol { rpWszystkiePola, rpBezChwilowych };  // without the fields that are not stored
enum TTrybPorownRef { tprRefJakoWskazn, tprRefJakoSciezki, tprIgnorujRef };
enum TTrybPorownaniaDanych { tpdDomyslny, tpdPolaPrzodka };  // only what the common ancestor of both classes has

struct TOpcjePorownania {
    TRodzPorownPol Pola = rpWszystkiePola;
    TRozmiarLiter RozmLiter = rlRozmLiterNiewazny;
    quint32 LocaleID = lokProgramu;
    TTrybPorownRef Referencje = tprRefJakoWskazn;
    TTrybPorownaniaDanych Tryb = tpdDomyslny;
};

class TPorownywaczDanych {
public:
    TPorownywaczDanych(const TObiektBazowy* co, const TObiektBazowy* zCzym, const TOpcjePorownania& opcje = {})
        : ObiektCo(co), ObiektZCzym(zCzym), Opcje(opcje) {}

    // Ends the walk around a circle of references. Only this very pair counts as being compared.
    bool SaPorownywane(const TPole& co, const TPole& zCzym) const { return FPary.contains({&co, &zCzym}); }
    void Porownuje(const TPole& co, const TPole& zCzym) { FPary.emplace(&co, &zCzym); }

    // Compares the objects that two references point at. A long chain of them is walked in stretches.
    int PorownajWskazane(const TObiektBazowy& co, const TObiektBazowy& zCzym);
    void ZerujListy() { FPary.clear(); }

    const TObiektBazowy* const ObiektCo;  // the two roots, from which paths are told
    const TObiektBazowy* const ObiektZCzym;
    TOpcjePorownania Opcje;

private:
    std::set<std::pair<const TPole*, const TPole*>> FPary;
    std::vector<std::pair<const TObiektBazowy*, const TObiektBazowy*>> FOdlozone;
    int FGlebokosc = 0;  // in references
};
