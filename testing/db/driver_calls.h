// What tests need to talk to a session of any provider.
#pragma once

#include "db/driver/provider.h"
#include <QStringList>
#include <gtest/gtest.h>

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

// The number of the error that `krok` ends in; -1 without one.
template<class TKrok> int NumerBledu(TKrok krok) {
    try {
        krok();
    } catch (const EBladSterownika& blad) {
        return blad.Numer;
    }
    return -1;
}

// Whether both have the same type, and are equal to the last bit.
inline testing::AssertionResult TeSame(const TVariant& jest, const TVariant& maByc) {
    const auto rowne = [&] {
        if (maByc.Typ() == varDouble || maByc.Typ() == varDate) return jest.JakoDouble() == maByc.JakoDouble();
        return maByc.Typ() == varString ? jest.Bajty() == maByc.Bajty() : jest.JakoTekst() == maByc.JakoTekst();
    };
    if (jest.Typ() == maByc.Typ() && rowne()) return testing::AssertionSuccess();
    const auto opis = [](const TVariant& wartosc) {
        const QString tekst = wartosc.JakoTekst();
        return u"'%1' (type %2, length %3)"_s.arg(tekst.left(60)).arg(wartosc.Typ()).arg(tekst.size()).toStdString();
    };
    return testing::AssertionFailure() << opis(jest) << " in place of " << opis(maByc);
}

// 0 to 255 again and again, each round shifted so that no piece is like the one before.
inline QByteArray WszystkieBajty(qsizetype dlugosc = 256) {
    QByteArray bajty(dlugosc, 0);
    char* dane = bajty.data();
    for (qsizetype i = 0; i < dlugosc; ++i)
        dane[i] = char(i + i / 256 % 251);
    return bajty;
}
