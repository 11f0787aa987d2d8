// The parts of a handler, in the order of their making. Any thread walks the list while parts come and go, so it knows
// who is inside which part. The lock is never held while a part works.
#pragma once

#include <QtGlobal>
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

    // Until the function answers something other than 0, which is the result.
    template<class TFunkcja> int DoPierwszego(TFunkcja funkcja) {
        std::unique_lock blokada(FZamek);
        for (TWpis& wpis : FWpisy) {
            if (wpis.Usuwany && !wpis.MaBiezacyWatek()) continue;  // whoever is inside still gets his answers
            const TWizyta wizyta(*this, wpis, blokada);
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

    // For what a part does outside of a walk.
    template<class TProcedura> void WykonajW(const TPlugBazowy& plug, TProcedura procedura) {
        std::unique_lock blokada(FZamek);
        const auto wpis = Znajdz(plug);
        if (wpis == FWpisy.end()) return;
        const TWizyta wizyta(*this, *wpis, blokada);
        procedura();
    }

private:
    struct TWpis {
        TPlugBazowy* Plug = nullptr;
        std::vector<std::thread::id> Watki = {};  // once for each call under way
        bool Usuwany = false;

        bool MaBiezacyWatek() const;
    };

    // Gives up the lock for its lifetime; the entry stays in the list meanwhile.
    class TWizyta {
    public:
        TWizyta(TListaPlugow& lista, TWpis& wpis, std::unique_lock<std::mutex>& blokada);
        ~TWizyta();
        Q_DISABLE_COPY(TWizyta)

    private:
        TListaPlugow& FLista;
        TWpis& FWpis;
        std::unique_lock<std::mutex>& FBlokada;
    };

    std::list<TWpis>::iterator Znajdz(const TPlugBazowy& plug);

    std::mutex FZamek;
    std::condition_variable FKtosWyszedl;
    std::list<TWpis> FWpisy;
};
