/*
 * Follows pairs of referenced objects by recursion for up to 64 levels and queues the deeper ones,
 * which the outermost call then works off one by one. Stack use thus stays bounded on a long
 * chain, while the first difference found still ends the whole comparison.
 */
#include "base/model/objects/tree_comparison.h"
#include "base/model/objects/composite.h"
#include <QScopedValueRollback>

constexpr int NajdluzszyOdcinek = 64;  // of references followed on the stack

int TPorownywaczDanych::PorownajWskazane(const TObiektBazowy& co, const TObiektBazowy& zCzym) {
    if (FGlebokosc == NajdluzszyOdcinek) {
        FOdlozone.emplace_back(&co, &zCzym);
        return 0;
    }
    const QScopedValueRollback glebiej(FGlebokosc, FGlebokosc + 1);
    if (FGlebokosc > 1) return co.Porownaj(zCzym, this);

    // Only the outermost call, at depth 1, gets here. A queued pair starts again from that depth
    // and may queue more, so the loop goes by index and reads the size anew: an append can move
    // the vector's elements.
    FOdlozone.clear();
    int wynik = co.Porownaj(zCzym, this);
    for (std::size_t nr = 0; wynik == 0 && nr < FOdlozone.size(); ++nr)
        wynik = FOdlozone[nr].first->Porownaj(*FOdlozone[nr].second, this);
    return wynik;
}
