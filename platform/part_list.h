// The parts of a handler, in the order of their making. Any thread walks the list while parts come and go, so it knows
// who is inside which part. No lock is held while a part works.
#pragma once

#include <QtGlobal>
#include <array>
#include <condition_variable>
#include <list>
#include <mutex>
#include <thread>
#include <vector>

class TPlugBazowy;

class TListaPlugow {
public:
    void Dodaj(TPlugBazowy& plug);
    // Waits for those who hold a reference; then lets nobody in any more, and waits for those who are inside.
    void Usun(const TPlugBazowy& plug);
    bool BiezacyWatekJestW(const TPlugBazowy& plug);

    // Visits the parts until the function answers something other than 0, and answers that.
    template<class TFunkcja> int DoPierwszego(TFunkcja funkcja) {
        TTor& tor = MojTor();
        const std::lock_guard blokada(tor.Zamek);
        for (const TWpis& wpis : FWpisy) {
            if (wpis.Usuwany && !tor.BiezacyWatekJestW(wpis)) continue;  // whoever is inside still gets his answers
            const TWizyta wizyta(*this, tor, wpis);
            if (const int wynik = funkcja(*wpis.Plug)) return wynik;
        }
        return 0;
    }
    template<class TProcedura> void DlaKazdego(TProcedura procedura) {
        DoPierwszego([&](TPlugBazowy& plug) {
            procedura(plug);
            return 0;
        });
    }

    // Counts the calling thread as inside the part while `procedura` runs.
    template<class TProcedura> void WykonajW(const TPlugBazowy& plug, TProcedura procedura) {
        TTor& tor = MojTor();
        const std::lock_guard blokada(tor.Zamek);
        const auto wpis = Znajdz(plug);
        if (wpis == FWpisy.end()) return;
        const TWizyta wizyta(*this, tor, *wpis);
        procedura();
    }

private:
    struct TWpis {
        TPlugBazowy* Plug = nullptr;
        bool Usuwany = false;
    };

    // Threads walk the list in lanes, each under the lock of its own, so they do not wait for each other.
    // Whoever changes the list locks all lanes.
    struct alignas(64) TTor {
        using TObecnosc = std::pair<const TWpis*, std::thread::id>;

        std::mutex Zamek;
        std::vector<TObecnosc> Obecni;  // once for each call under way

        bool BiezacyWatekJestW(const TWpis& wpis) const;
    };
    static constexpr std::size_t IleTorow = 8;

    // Gives up the lock of the lane for its lifetime; the entry stays in the list meanwhile.
    class TWizyta {
    public:
        TWizyta(TListaPlugow& lista, TTor& tor, const TWpis& wpis);
        ~TWizyta();
        Q_DISABLE_COPY(TWizyta)

    private:
        TListaPlugow& FLista;
        TTor& FTor;
        const TWpis& FWpis;
    };

    TTor& MojTor();
    std::array<std::unique_lock<std::mutex>, IleTorow> ZablokujTory();
    std::list<TWpis>::iterator Znajdz(const TPlugBazowy& plug);
    bool UsunGdyPusty(const TPlugBazowy& plug);

    std::array<TTor, IleTorow> FTory;
    std::list<TWpis> FWpisy;
    std::mutex FZamekUsuwania;
    std::condition_variable FKtosWyszedl;
};
