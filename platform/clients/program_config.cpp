/*
 * Reads and writes program parameters by name through the host, and corrects the list of
 * additional fields on top of those two operations.
 */
#include "platform/clients/program_config.h"
#include "base/records/additional_fields.h"
#include "platform/handler_base.h"

TPlugKonfigProgramu::TPlugKonfigProgramu(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) {
    OczekujOdpowiedzi({u"KonfigProgramu.WartoscParam."});
}

QString TPlugKonfigProgramu::OdczytajParametr(const QString& nazwa) {
    return WyslijWiadZOdp(u"KonfigProgramu.OdczytajParametr.", nazwa);
}

void TPlugKonfigProgramu::ZapiszParametr(const QString& nazwa, const QString& wartosc) {
    // The name ends the address and the value is the content, while reading sends the name as the
    // content.
    FObsluga.WyslijPrzezCentrum(u"KonfigProgramu.ZapiszParametr."_s + nazwa, wartosc);
}

void TPlugKonfigProgramu::KorygujKonfPolDod(const std::function<void(TListaKonfPolDod&)>& korekta) {
    const QString parametr = u"KontekstUzyt.DodPolaEdycji"_s;
    TListaKonfPolDod pola;
    pola.SetJakoString(OdczytajParametr(parametr));
    // Taken after loading and before the correction, so that the comparison below shows only what
    // korekta has changed.
    const int wyroznik = pola.DajWyroznikObiektu();
    korekta(pola);
    if (pola.DajWyroznikObiektu() != wyroznik) ZapiszParametr(parametr, pola.GetJakoString());
}
