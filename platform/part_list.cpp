#include "platform/part_list.h"
#include "base/core/type_names.h"
#include "base/system/process.h"
#include "platform/plugin_part.h"
#include "services/waiting.h"
#include <algorithm>

constexpr int CierpliwoscMs = 10'000;  // a reference that somebody has forgotten never comes back

void TListaPlugow::Dodaj(TPlugBazowy& plug) {
    const std::lock_guard blokada(FZamek);
    FWpisy.push_back({&plug});
}

void TListaPlugow::Usun(const TPlugBazowy& plug) {
    std::unique_lock blokada(FZamek);
    const auto wpis = Znajdz(plug);
    if (wpis == FWpisy.end()) return;
    const auto oddany = [&] { return !plug.MaReferencje(); };
    if (!CzekajNaWatki(FKtosWyszedl, blokada, oddany, QDeadlineTimer(CierpliwoscMs)))
        ZglosWyjatek(Format(u"%s jest zwalniany, choć ktoś trzyma jego interfejs", {NazwaTypu(typeid(plug))}));
    wpis->Usuwany = true;
    CzekajNaWatki(FKtosWyszedl, blokada, [&] { return wpis->Watki.empty(); });
    FWpisy.erase(wpis);
}

bool TListaPlugow::BiezacyWatekJestW(const TPlugBazowy& plug) {
    const std::lock_guard blokada(FZamek);
    const auto wpis = Znajdz(plug);
    return wpis != FWpisy.end() && wpis->MaBiezacyWatek();
}

std::list<TListaPlugow::TWpis>::iterator TListaPlugow::Znajdz(const TPlugBazowy& plug) {
    return std::ranges::find(FWpisy, &plug, &TWpis::Plug);
}

bool TListaPlugow::TWpis::MaBiezacyWatek() const {
    return std::ranges::find(Watki, std::this_thread::get_id()) != Watki.end();
}

TListaPlugow::TWizyta::TWizyta(TListaPlugow& lista, TWpis& wpis, std::unique_lock<std::mutex>& blokada)
    : FLista(lista), FWpis(wpis), FBlokada(blokada) {
    FWpis.Watki.push_back(std::this_thread::get_id());
    FBlokada.unlock();
}

TListaPlugow::TWizyta::~TWizyta() {
    FBlokada.lock();
    FWpis.Watki.erase(std::ranges::find(FWpis.Watki, std::this_thread::get_id()));
    if (FWpis.Usuwany) FLista.FKtosWyszedl.notify_all();
}
