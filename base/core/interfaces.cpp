#include "base/core/interfaces.h"
#include <mutex>
#include <unordered_map>

// The number of an object that is gone is not given again.
class TUchwytyInterfejsow {
public:
    int Daj(TLiczony& obiekt) {
        const std::lock_guard blokada(FZamek);
        if (!obiekt.FUchwyt) {
            obiekt.FUchwyt = ++FOstatni;
            FObiekty.emplace(obiekt.FUchwyt, &obiekt);
        }
        return obiekt.FUchwyt;
    }

    TRef<IInterface> Obiekt(int uchwyt) {
        const std::lock_guard blokada(FZamek);
        const auto miejsce = FObiekty.find(uchwyt);
        if (miejsce == FObiekty.end() || !Zatrzymaj(*miejsce->second)) return nullptr;
        TRef<IInterface> ref = miejsce->second;
        miejsce->second->TLiczony::Release();  // the one from Zatrzymaj, of which a descendant knows nothing
        return ref;
    }

    void Usun(TLiczony& obiekt) {
        const std::lock_guard blokada(FZamek);
        FObiekty.erase(obiekt.FUchwyt);
    }

private:
    // Adds a reference, unless the last one has just gone and another thread is freeing the object.
    static bool Zatrzymaj(TLiczony& obiekt) {
        int ile = obiekt.FLicznik;
        while (ile > 0 && ile < TLiczony::Zwalniany / 2)
            if (obiekt.FLicznik.compare_exchange_weak(ile, ile + 1)) return true;
        return false;
    }

    std::mutex FZamek;
    std::unordered_map<int, TLiczony*> FObiekty;
    int FOstatni = 0;
};

static TUchwytyInterfejsow& UchwytyInterfejsow() {
    static TUchwytyInterfejsow& uchwyty =
        *new TUchwytyInterfejsow;  // never freed: objects may outlive every static one
    return uchwyty;
}

TLiczony::~TLiczony() {
    if (FUchwyt) UchwytyInterfejsow().Usun(*this);
}

int DajUchwyt(TLiczony& obiekt) { return UchwytyInterfejsow().Daj(obiekt); }
TRef<IInterface> InterfejsUchwytu(int uchwyt) { return UchwytyInterfejsow().Obiekt(uchwyt); }
