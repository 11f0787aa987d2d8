/*
 * Loads, saves and deletes shared settings by exchanging text with the host. Loading treats an
 * empty reply as no setting, while saving and deleting succeed only on the exact text "True".
 */
#include "platform/clients/shared_settings.h"
#include "base/core/number_text.h"

TPlugUstawWspolne::TPlugUstawWspolne(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) {
    OczekujOdpowiedzi({u"UstawWspolne.DaneUstaw.", u"UstawWspolne.DaneUsunieto."});
    OczekujOdpowiedzi({u"UstawWspolne.DaneZapisano.", u"UstawWspolne.DaneUsunieto."}, 4);  // behind the setting's name
}

bool TPlugUstawWspolne::WczytajUstawWspolne(const QString& nazwa, QString& dane) {
    // Held apart from dane, so that an empty reply leaves the caller's text unchanged.
    QString odpowiedz = WyslijWiadZOdp(u"UstawWspolne.WczytajUstawWspolne.", nazwa);
    if (odpowiedz.isEmpty()) return false;
    dane = std::move(odpowiedz);
    return true;
}

bool TPlugUstawWspolne::ZapiszUstawWspolne(const QString& nazwa, const QString& dane) {
    return WyslijWiadZOdp(u"UstawWspolne.ZapiszUstawWspolne."_s + nazwa + u'.', dane) == u"True";
}

QString TPlugUstawWspolne::GetUstawWspolne(const QString& nazwa) {
    QString dane;
    WczytajUstawWspolne(nazwa, dane);
    return dane;
}

QString TPlugUstawWspolne::GetUstawWspolne(const QString& nazwa, quint32 czasWMsek) {
    // A czasWMsek of 5000 gives an address ending in "Czas.5000.". An empty reply leads to a
    // second, ordinary request.
    const QString dane = WyslijWiadZOdp(u"UstawWspolne.WczytajUstawWspolneCzas.%1."_s.arg(czasWMsek), nazwa);
    return dane.isEmpty() ? GetUstawWspolne(nazwa) : dane;
}

bool TPlugUstawWspolne::AktualizujUstawWspolne(const QString&, const TFunAktualizUstawWsp&) {
    // This call must not return normally, as no value is returned after it.
    BrakMetody(u"AktualizujUstawWspolne");
}

bool TPlugUstawWspolne::UsunUstawWspolne(const QString& nazwa) {
    return WyslijWiadZOdp(u"UstawWspolne.UsunUstawWspolne.", nazwa) == u"True";
}
