// An event with any number of listeners, who come and go at run time:
//     grid.ColumnOnOffEvent().Add(Metoda<&TFiltr::PoZmianieKolumn>(this));
#pragma once

#include "base/core/events.h"
#include <QVarLengthArray>
#include <algorithm>
#include <vector>

// T is a TZdarzenie. Whoever listens removes the handler before its object ends.
template<class T> class IQVDelegate {
public:
    virtual ~IQVDelegate() = default;
    virtual int Add(const T& obsluga) = 0;     // its index; a handler that is there already stays there once
    virtual int Remove(const T& obsluga) = 0;  // the index that it had, or -1
    virtual bool Hooked() const = 0;
};

// The side of the one who fires. An error of a handler passes, and the later ones are not called.
template<class T> class TQVDelegate final : public IQVDelegate<T> {
public:
    int Add(const T& obsluga) override {
        if (IndexOf(obsluga) < 0) FList.push_back(obsluga);
        return IndexOf(obsluga);
    }
    int Remove(const T& obsluga) override {
        const int nr = IndexOf(obsluga);
        if (nr >= 0) FList.erase(FList.begin() + nr);
        return nr;
    }
    bool Hooked() const override { return !FList.empty(); }

    // Both go in the order of subscription. The second stops at the first answer false.
    template<class... TArgumenty> void Wywolaj(TArgumenty&&... argumenty) const {
        DlaKazdej([&](const T& obsluga) { return obsluga(argumenty...), true; });
    }
    template<class... TArgumenty> bool WszyscySieZgadzaja(TArgumenty&&... argumenty) const {
        return DlaKazdej([&](const T& obsluga) { return obsluga(argumenty...); });
    }

private:
    int IndexOf(const T& obsluga) const {
        const auto miejsce = std::ranges::find(FList, obsluga);
        return miejsce == FList.end() ? -1 : int(miejsce - FList.begin());
    }

    // A handler may remove itself or others, and subscribe anew: each is called once, unless it has gone meanwhile.
    bool DlaKazdej(auto krok) const {
        const QVarLengthArray<T, 4> wywolywane(FList.begin(), FList.end());  // for a filter, once a row
        for (const T& obsluga : wywolywane) {
            if (IndexOf(obsluga) >= 0 && !krok(obsluga)) return false;
        }
        return true;
    }

    std::vector<T> FList;
};
