// References to interfaces under text keys, in which case counts. Thread-safe.
#pragma once

#include "base/core/interfaces.h"
#include <QString>
#include <map>
#include <mutex>
#include <vector>

// References are given up outside the lock, so the end of an object may use the list.
class TQVListaInterfejsow {
public:
    ~TQVListaInterfejsow() { Zeruj(); }

    void DodajInterfejs(const QString& klucz, const TRef<IInterface>& interfejs);  // an error when the key is there
    bool UsunInterfejs(const QString& klucz);
    void Zeruj();  // from the last to the first

    bool JestInterfejs(const QString& klucz) const;
    int IleInterfejsow() const;

    template<class I> TRef<I> DajInterfejs(const QString& klucz) const { return dynamic_cast<I*>(Wpis(klucz).Wsk()); }

    template<class I> std::vector<TRef<I>> DajInterfejsy() const {  // in the order of the keys
        std::vector<TRef<I>> interfejsy;
        const std::lock_guard blokada(FSekcja);
        for (const auto& wpis : FLista)
            if (I* interfejs = dynamic_cast<I*>(wpis.second.Wsk())) interfejsy.emplace_back(interfejs);
        return interfejsy;
    }

private:
    using TLista = std::map<QString, TRef<IInterface>>;

    TRef<IInterface> Wpis(const QString& klucz) const;

    mutable std::mutex FSekcja;
    TLista FLista;
};
