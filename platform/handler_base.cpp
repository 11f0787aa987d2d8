/*
 * Takes messages from the host and routes them to the plug-in's parts. OdebranieWiad decodes the
 * address and, on the main thread, first runs the window hooks. The same message then goes through
 * ObsluzWiad to the parts whose listener ident matches. Outgoing text is encoded as Polish ANSI
 * and handed to the descendant's Ansi methods.
 */
#include "platform/handler_base.h"
#include "base/system/process.h"
#include "platform/plugin_part.h"
#include "platform/request.h"

// Parts are left here only when a descendant's constructor has failed. They need the list until they are gone.
TObslugaKomunikatowBazowa::~TObslugaKomunikatowBazowa() {
    // A copy, so that changes to Components() during the releases can't disturb the loop; it runs
    // from the last component to the first.
    const std::vector<TComponent*> pozostale(Components().rbegin(), Components().rend());
    for (TComponent* komponent : pozostale)
        WykonajMimoBledow(Name, [komponent] { Zwolnij(*komponent); });
}

int TObslugaKomunikatowBazowa::IleMasekWiad() {
    const std::lock_guard blokada(FZamekMasek);
    // The flag is set before the call, so the masks are registered at most once. RejestrujMaski
    // runs under the lock and must not call IleMasekWiad, as std::mutex is not recursive.
    if (!std::exchange(FSaMaski, true)) RejestrujMaski();
    return FMaski.Ile();
}

int TObslugaKomunikatowBazowa::OdebranieWiad(QByteArrayView adres, QByteArrayView dane) {
    const TWiadomosc wiadomosc(PolskiAnsiNaString(adres), dane);
    if (JestWatekGlowny()) ObsluzWiadOkna(wiadomosc);
    return ObsluzWiad(wiadomosc);
}

void TObslugaKomunikatowBazowa::ObsluzWiadOkna(const TWiadomosc& wiadomosc) {
    // Must precede the test for "QVPlugMenu.", which would match this address too.
    if (wiadomosc.Poczatek() == u"QVPlugMenu.OnCreate.")
        OtwartoOkno(wiadomosc.Pole(3).toString());
    else if (wiadomosc.Poczatek().startsWith(u"QVPlugMenu."))
        ObslugaOkien.UruchomMetode(wiadomosc.Pole(2), wiadomosc.Pole(3).toString(), wiadomosc.Dane());
    else if (wiadomosc.Poczatek() == u"NotifyEvent.OnClose.")
        ObslugaOkien.UruchomOnClose(wiadomosc.Pole(3), wiadomosc.Dane());
}

int TObslugaKomunikatowBazowa::ObsluzWiad(const TWiadomosc& wiadomosc) {
    if (wiadomosc.Dotyczy(u"QVPlugMenu.ValueOf.")) {
        // Another tag means that somebody else asked. Either way the parts don't see the answer.
        if (wiadomosc.Pole(3) == TagProperty) TZapytanie::PrzekazOdpowiedz(*this, TagProperty, wiadomosc);
        return wwNieobsluzona;
    }
    const QStringView ident = DajIdentSluch(wiadomosc.Poczatek());
    if (ident.isEmpty()) return PrzekazPlugom(wiadomosc, {});
    return PrzekazPlugom({QString(wiadomosc.Adres()).remove(ident.toString()), wiadomosc.DaneAnsi()}, ident);
}

int TObslugaKomunikatowBazowa::PrzekazPlugom(const TWiadomosc& wiadomosc, QStringView identSluchacza) {
    return FPlugi.DoPierwszego([&](TPlugBazowy& plug) {
        // A part with another ident counts as 0, the same as one that did not handle the message.
        return plug.DajIdentSluchacza() == identSluchacza ? plug.PrzetworzWiad(wiadomosc) : 0;
    });
}

void TObslugaKomunikatowBazowa::Odpowiedz(QStringView adres, QStringView dane) {
    OdpowiedzAnsi(StringNaPolskiAnsi(adres), StringNaPolskiAnsi(dane));
}

int TObslugaKomunikatowBazowa::WyslijPrzezCentrum(QStringView adres, QStringView dane) {
    return WyslijPrzezCentrumAnsi(StringNaPolskiAnsi(adres), StringNaPolskiAnsi(dane));
}
