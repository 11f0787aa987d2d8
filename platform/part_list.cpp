#include "platform/part_list.h"
#include "base/core/type_names.h"
#include "base/system/process.h"
#include "platform/plugin_part.h"
#include "services/waiting.h"
#include <algorithm>

constexpr int CierpliwoscMs = 10'000;  // a reference that somebody has forgotten never comes back

void TListaPlugow::Dodaj(TPlugBazowy& plug) {
    const auto blokady = ZablokujTory();
    FWpisy.push_back({&plug});
}

void TListaPlugow::Usun(const TPlugBazowy& plug) {
    if (const std::lock_guard blokada(MojTor().Zamek); Znajdz(plug) == FWpisy.end()) return;
    std::unique_lock blokada(FZamekUsuwania);
    const auto oddany = [&] { return !plug.MaReferencje(); };
    if (!CzekajNaWatki(FKtosWyszedl, blokada, oddany, QDeadlineTimer(CierpliwoscMs)))
        ZglosWyjatek(Format(u"%s jest zwalniany, choć ktoś trzyma jego interfejs", {NazwaTypu(typeid(plug))}));
    CzekajNaWatki(FKtosWyszedl, blokada, [&] { return UsunGdyPusty(plug); });
}

bool TListaPlugow::UsunGdyPusty(const TPlugBazowy& plug) {
    const auto blokady = ZablokujTory();
    const auto wpis = Znajdz(plug);
    if (wpis == FWpisy.end()) return true;
    wpis->Usuwany = true;
    for (const TTor& tor : FTory)
        if (std::ranges::count(tor.Obecni, &*wpis, &TTor::TObecnosc::first) > 0) return false;
    FWpisy.erase(wpis);
    return true;
}

bool TListaPlugow::BiezacyWatekJestW(const TPlugBazowy& plug) {
    TTor& tor = MojTor();
    const std::lock_guard blokada(tor.Zamek);
    const auto wpis = Znajdz(plug);
    return wpis != FWpisy.end() && tor.BiezacyWatekJestW(*wpis);
}

TListaPlugow::TTor& TListaPlugow::MojTor() {
    static constinit std::atomic<std::size_t> ileWatkow = 0;
    static constinit thread_local std::size_t numer = 0;
    if (numer == 0) numer = ++ileWatkow;
    return FTory[numer % IleTorow];
}

std::array<std::unique_lock<std::mutex>, TListaPlugow::IleTorow> TListaPlugow::ZablokujTory() {
    std::array<std::unique_lock<std::mutex>, IleTorow> blokady;
    std::ranges::transform(FTory, blokady.begin(), [](TTor& tor) { return std::unique_lock(tor.Zamek); });
    return blokady;
}

std::list<TListaPlugow::TWpis>::iterator TListaPlugow::Znajdz(const TPlugBazowy& plug) {
    return std::ranges::find(FWpisy, &plug, &TWpis::Plug);
}

bool TListaPlugow::TTor::BiezacyWatekJestW(const TWpis& wpis) const {
    return std::ranges::find(Obecni, TObecnosc(&wpis, std::this_thread::get_id())) != Obecni.end();
}

TListaPlugow::TWizyta::TWizyta(TListaPlugow& lista, TTor& tor, const TWpis& wpis)
    : FLista(lista), FTor(tor), FWpis(wpis) {
    FTor.Obecni.emplace_back(&FWpis, std::this_thread::get_id());
    FTor.Zamek.unlock();
}

TListaPlugow::TWizyta::~TWizyta() {
    FTor.Zamek.lock();
    FTor.Obecni.erase(std::ranges::find(FTor.Obecni, TTor::TObecnosc(&FWpis, std::this_thread::get_id())));
    if (FWpis.Usuwany) FLista.FKtosWyszedl.notify_all();
}
