/*
 * Writes GUIDs as short texts in a given alphabet, and turns host objects into the numbers of a
 * register and back.
 */
#include "base/text/unique_ids.h"
#include "base/core/errors.h"
#include "base/core/number_text.h"
#include <QUuid>
#include <bit>

QString NowyIdentyfikator() {
    return KodujGUID(QUuid::createUuid(), u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz@#");
}

QString KodujGUID(const QUuid& guid, QStringView alfabet) {
    // The size of the alphabet must be a power of two, as its bits are counted here and size - 1
    // serves as a mask below. With 64 characters each takes 6 bits, so 128 bits give 21 characters
    // and 2 bits over.
    const int bityZnaku = std::countr_zero(quint64(alfabet.size()));
    const auto bajty = std::bit_cast<std::array<quint8, 16>>(guid);

    QString tekst;
    uint bity = 0;
    int ileBitow = 0;
    for (int i = 15; i >= 0; --i) {
        bity = bity << 8 | bajty[i];
        ileBitow += 8;
        for (; ileBitow >= bityZnaku; ileBitow -= bityZnaku)
            tekst += alfabet[bity >> (ileBitow - bityZnaku) & (alfabet.size() - 1)];
    }
    // The bits left over are filled up with zeros on the right, so the last 2 of 128 become a 22nd
    // character.
    if (ileBitow > 0) tekst += alfabet[bity << (bityZnaku - ileBitow) & (alfabet.size() - 1)];
    return tekst;
}

QString PolaczenieNaTekst(IInterface* polaczenie) {
    return QString::number(polaczenie ? DajUchwyt(dynamic_cast<TLiczony&>(*polaczenie)) : 0);
}

TRef<IInterface> TekstNaPolaczenie(QStringView tekst) {
    const int uchwyt = StrToInt(tekst);
    TRef<IInterface> polaczenie = InterfejsUchwytu(uchwyt);
    // Zero means no connection and gives null without an error.
    if (uchwyt && !polaczenie) ZglosBladFmt(u"nieznane połączenie: %d", {uchwyt});
    return polaczenie;
}
