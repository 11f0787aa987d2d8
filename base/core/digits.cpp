#include "base/core/digits.h"
#include "base/core/number_text.h"
#include "base/core/text_cuts.h"
#include <cmath>

double ZaokraglijLiczbe(int miejsca, double liczba) {
    // All steps but the last use long double: stored amounts were rounded so, and have to come out the same.
    long double potega = 1;
    for (int i = 0; i < miejsca; ++i)
        potega *= 10;
    const long double modul = std::abs(liczba);
    const auto przesunieta = double(miejsca <= 2 ? (modul + 1e-8L) * potega : modul * potega + 1e-8L);
    if (!(przesunieta < 0x1p52)) return liczba;  // has no such decimals, or is no number
    const double wynik = std::round(przesunieta) / double(potega);
    return liczba < 0 && wynik > 0 ? -wynik : wynik;  // there is no -0 among amounts
}

QString OpisRozmiaru(qint64 bajty, bool bezDokladnej) {
    const auto zapis = [](QStringView maska, double liczba) {
        return PrzytnijTekst(FormatFloat(maska, liczba, UstawieniaUzytkownika()));
    };
    QString dokladnie = zapis(u"### ### ### ##0", double(bajty));
    if (bajty < 1024) return dokladnie;
    double ile = double(bajty) / 1024;
    QStringView jednostka = u" kB";
    for (const QStringView wieksza : {u" MB", u" GB"}) {
        if (ile < 1024) break;
        ile /= 1024;
        jednostka = wieksza;
    }
    const QString krotko = zapis(u"0.#", ile).append(jednostka);
    return bezDokladnej ? krotko : dokladnie + u" ("_s + krotko + u')';
}

void UstawBitWTablicy(QByteArray& tablica, int bit, bool wartosc) {
    const int bajt = bit / 8;
    if (bit < 0 || (bajt >= tablica.size() && !wartosc)) return;
    if (bajt >= tablica.size()) tablica.append(bajt + 1 - tablica.size(), '\0');
    const int maska = 1 << bit % 8;
    tablica[bajt] = char(wartosc ? tablica[bajt] | maska : tablica[bajt] & ~maska);
}
