#include "platform/message.h"

TWiadomosc::TWiadomosc(QString adres, QByteArrayView dane)
    : FAdres(std::move(adres)), FPoczatek(DajCzescTekstu(FAdres, 1, 2)), FDane(dane) {}

QString DajAdresZGUIDem(const QString& adres, QStringView adresZrodlowy, int odPola) {
    const QStringView koniec = DajCzescTekstu(adresZrodlowy, odPola, std::numeric_limits<int>::max());
    if (JestPusty(koniec)) return adres;
    return adres + (adres.endsWith(u'.') ? QString() : u"."_s) + koniec.toString();
}
