// The methods of a context that may be called by their names. Nothing else can be reached that way.
//
//     std::vector<TMetodaKontekstu> DefMetody() override { return {{u"Przelicz"_s, this, &TBazaKursow::Przelicz}}; }
#pragma once

#include "base/model/fields/field_lines.h"
#include "db/interfaces.h"

class TMetodaKontekstu {
public:
    template<class K, class TWynik, class... TArgumenty>
    TMetodaKontekstu(QString nazwa, K* kontekst, TWynik (K::*metoda)(TArgumenty...))
        : Nazwa(std::move(nazwa)), FIleParametrow(sizeof...(TArgumenty)) {
        ((FOstatniToPolaczenie = JestPolaczeniem<std::decay_t<TArgumenty>>), ...);
        FWywolaj = [=](TWartosciSQL wartosci) {
            [&]<size_t... NR>(std::index_sequence<NR...>) {
                (kontekst->*metoda)(Argument<std::decay_t<TArgumenty>>(wartosci, NR)...);
            }
            (std::index_sequence_for<TArgumenty...>());
        };
    }

    void Wywolaj(TWartosciSQL wartosci) const;  // a connection as the last parameter may be left out

    QString Nazwa;

private:
    template<class T> static constexpr bool JestPolaczeniem = std::same_as<T, TRef<IQVDBConnection>>;

    template<class T> static T Argument(TWartosciSQL wartosci, size_t nr) {
        if constexpr (JestPolaczeniem<T>) {
            if (nr >= wartosci.size() || wartosci[nr].Pusty()) return {};
            return dynamic_cast<IQVDBConnection*>(wartosci[nr].JakoInterfejs().Wsk());
        } else if constexpr (std::same_as<T, TVariant>) {
            return wartosci[nr];
        } else {
            return ZVariantu<T>(wartosci[nr]);
        }
    }

    size_t FIleParametrow;
    bool FOstatniToPolaczenie = false;
    std::function<void(TWartosciSQL)> FWywolaj;
};
