// A message on its way through the plug-in. Many look at its address, so that is cut once. Its data may be tens of
// megabytes, so they stay where the sender has them until somebody takes them. It lives as long as the sender's call.
#pragma once

#include "base/core/text.h"
#include "base/text/text_fields.h"

class TWiadomosc {
public:
    TWiadomosc(QString adres, QByteArrayView dane);
    Q_DISABLE_COPY(TWiadomosc)

    const QString& Adres() const { return FAdres; }
    QStringView Poczatek() const { return FPoczatek; }  // two fields, with the dot behind them if the address goes on
    QStringView Pole(int nrPola) const { return DajCzescTekstu(FAdres, nrPola); }

    // Whether the beginning is this one, in any letter case: "QVPluginy.Halo", or "Application.ValueOf." and anything.
    bool Dotyczy(QStringView poczatek) const {
        return poczatek.size() == FPoczatek.size() && poczatek.compare(FPoczatek, Qt::CaseInsensitive) == 0;
    }

    QByteArrayView DaneAnsi() const { return FDane; }
    QString Dane() const { return PolskiAnsiNaString(FDane); }  // converts at each call

private:
    const QString FAdres;
    const QStringView FPoczatek;
    const QByteArrayView FDane;
};

// For a reply that carries the request's identifier: the address, and the source's fields from this one on.
QString DajAdresZGUIDem(const QString& adres, QStringView adresZrodlowy, int odPola);
