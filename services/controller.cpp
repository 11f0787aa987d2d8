#include "services/controller.h"
#include <algorithm>

TKontroler::~TKontroler() {
    WykonajMimoBledow(u"TKontroler", [this] { Zakoncz(); });
}

void TKontroler::Rejestruj(IKontrolowany& sluchacz) {
    const std::lock_guard blokada(FZamek);
    if (std::ranges::find(FLista, &sluchacz, &TRef<IKontrolowany>::Wsk) == FLista.end()) FLista.emplace_back(&sluchacz);
}

void TKontroler::Wyrejestruj(IKontrolowany& sluchacz) {
    TRef<IKontrolowany> wyjety;  // let go after the lock: it may be the last reference
    const std::lock_guard blokada(FZamek);
    const auto miejsce = std::ranges::find(FLista, &sluchacz, &TRef<IKontrolowany>::Wsk);
    if (miejsce == FLista.end()) return;
    wyjety = std::move(*miejsce);
    FLista.erase(miejsce);
}

void TKontroler::Operacja(const QString& ident) {
    bool anuluj = false;
    if (PrzedOperacja) PrzedOperacja(ident, anuluj);
    if (anuluj) return;
    for (const TRef<IKontrolowany>& sluchacz : Sluchacze())
        sluchacz->Operacja(ident);
}

void TKontroler::OdepnijKontroler() {
    for (const TRef<IKontrolowany>& sluchacz : Sluchacze())
        sluchacz->OdepnijKontroler();
}

void TKontroler::Zakoncz() {
    TSluchacze ostatni;
    {
        const std::lock_guard blokada(FZamek);
        ostatni.swap(FLista);
    }
    // One that is not told would keep pointing at a controller that is gone.
    std::exception_ptr pierwszyBlad;
    for (const TRef<IKontrolowany>& sluchacz : ostatni) {
        try {
            sluchacz->OdepnijKontroler();
        } catch (const std::exception&) {
            if (!pierwszyBlad) pierwszyBlad = std::current_exception();
        }
    }
    if (pierwszyBlad) std::rethrow_exception(pierwszyBlad);
}

TKontroler::TSluchacze TKontroler::Sluchacze() const {
    const std::lock_guard blokada(FZamek);
    return FLista;
}
