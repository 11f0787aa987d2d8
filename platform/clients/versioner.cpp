/*
 * Carries the steps of a module's version change to the host. ZablokujWersjeGdyNowsza returns the
 * lock's result with an identifier, and ZapiszWersjeModulu and OdblokujWersje take such an
 * identifier to say which entry they mean.
 */
#include "platform/clients/versioner.h"
#include "base/core/number_text.h"
#include "platform/handler_base.h"
#include "platform/module_records.h"
#include "services/versioner_records.h"

TPlugWersjonator::TPlugWersjonator(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) {
    OczekujOdpowiedzi({u"BazaWersjonator.OdblokowanoWersje.", u"BazaWersjonator.WynikWersjonatora.",
        u"BazaWersjonator.ZapisanoWersje.", u"BazaWersjonator.WersjaModulu."});
}

TBlokadaWersji TPlugWersjonator::ZablokujWersjeGdyNowsza(const QString& nazwaModulu, int nowaWersja,
    TDaneWynikWersjonatora* daneWynik, bool pokazKom, bool blokadaRestr, const QString& nazwaAplik) {
    // Cleared first, so that results of an earlier call do not survive an empty reply.
    if (daneWynik) daneWynik->ZerujDane();
    TDaneZablokWersj dane;
    dane.SetNazwaModulu(nazwaModulu);
    dane.SetWersjaModulu(nowaWersja);
    dane.SetPokazKom(pokazKom);
    dane.SetNazwaAplik(nazwaAplik);
    dane.SetBlokadaRestr(blokadaRestr);
    const QByteArray wynik =
        WyslijWiadAnsiZOdp(u"BazaWersjonator.ZablokujWersjeGdyNowsza.", dane.GetJakoQVAnsiString());
    // Without a reply the caller gets a default TBlokadaWersji, and daneWynik stays cleared.
    if (wynik.isEmpty()) return {};
    // The reply uses the same record type as the request, so it is read over it.
    dane.SetJakoQVAnsiString(wynik);
    if (daneWynik) daneWynik->KopiujDane(dane.DaneWynik());
    return {dane.WynikZablokowania(), dane.Id_Wersjonator()};
}

void TPlugWersjonator::ZapiszWersjeModulu(int wersja, int idWersjonatora) {
    TDaneZablokWersj dane;
    dane.SetWersjaModulu(wersja);
    dane.SetId_Wersjonator(idWersjonatora);
    WyslijWiadAnsi(u"BazaWersjonator.ZapiszWersjeModulu.", dane.GetJakoQVAnsiString());
}

void TPlugWersjonator::OdblokujWersje(int idWersjonatora) {
    WyslijWiad(u"BazaWersjonator.OdblokujWersje.", QString::number(idWersjonatora));
}

int TPlugWersjonator::DajWersjeModulu(const QString& nazwaModulu) {
    // An empty reply or one that is not a number gives version 0.
    return TryStrToInt(WyslijWiadZOdp(u"BazaWersjonator.DajWersjeModulu.", nazwaModulu)).value_or(0);
}
