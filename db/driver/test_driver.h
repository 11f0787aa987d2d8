// What tests need to talk to a session of any provider.
#pragma once

#include "db/driver/provider.h"
#include <QStringList>

inline TParametrBazy Par(TTypPolaBazy typ, TVariant wartosc) { return {{}, typ, ptInput, std::move(wartosc)}; }

inline int Wykonaj(TSesjaSterownika& sesja, const QString& sql, std::vector<TParametrBazy> parametry = {}) {
    return sesja.UtworzInstrukcje(sql)->Wykonaj(parametry);
}

inline std::vector<TArrayOfVariant> Wiersze(
    TSesjaSterownika& sesja, const QString& sql, const std::vector<TParametrBazy>& parametry = {}) {
    const auto instrukcja = sesja.UtworzInstrukcje(sql);
    TArrayOfVariant wiersz(instrukcja->Otworz(parametry).size());
    std::vector<TArrayOfVariant> wiersze;
    while (instrukcja->CzytajWiersz(wiersz))
        wiersze.push_back(wiersz);
    return wiersze;
}

// "1,a;2,NULL"
inline QString Tabela(TSesjaSterownika& sesja, const QString& sql, const std::vector<TParametrBazy>& parametry = {}) {
    QStringList wiersze;
    for (const TArrayOfVariant& wiersz : Wiersze(sesja, sql, parametry)) {
        QStringList pola;
        for (const TVariant& pole : wiersz)
            pola.append(pole.Pusty() ? u"NULL"_s : pole.JakoTekst());
        wiersze.append(pola.join(u','));
    }
    return wiersze.join(u';');
}

// Of the error that a step ends in; -1 without one.
template<class TKrok> int NumerBledu(TKrok krok) {
    try {
        krok();
    } catch (const EBladSterownika& blad) {
        return blad.Numer;
    }
    return -1;
}
