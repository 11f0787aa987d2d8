/*
 * Hands errors to the host's log and falls back on the plug-in's own log when the host has not
 * taken them.
 */
#include "platform/clients/error_log.h"
#include "base/core/number_text.h"
#include "base/system/process.h"
#include "platform/handler_base.h"
#include "platform/module_records.h"

TPlugZapisWyjatku::TPlugZapisWyjatku(const TTworzenie& tworzenie) : TPlugBazowy(tworzenie) {
    OczekujOdpowiedzi({u"ZapisWyjatku.ZapisanoWyjatek.", u"ZapisWyjatku.WyslanoPlikBledowDoQV."});
}

int TPlugZapisWyjatku::ZapiszWyjatek(const QString& wyjatek, bool pokaz, const QString& komunikat, bool logujStos) {
    TDaneZapisWyjatku dane;
    dane.SetWyjatek(wyjatek);
    dane.SetPokaz(pokaz);
    dane.SetKomunikat(komunikat);
    dane.SetLogujStos(logujStos);
    // The stack is taken here, while the calls that led to the report are still on it.
    if (logujStos) dane.SetStos(StosWywolan());
    bool zapisany = false;
    // Callers are dealing with an error already, which a second one must not hide.
    WykonajMimoBledow(u"ZapiszWyjatek",
        [&] { zapisany = WyslijWiadAnsi(u"ZapisWyjatku.ZapiszWyjatek.", dane.GetJakoQVAnsiString()); });
    // Reached also when the sending itself has failed, because zapisany then keeps its initial
    // false.
    if (!zapisany) ZapiszWyjatekWLogu(wyjatek, komunikat);
    return zapisany;
}

void TPlugZapisWyjatku::WyslijPlikBledowDoQV() { WyslijWiadAnsi(u"ZapisWyjatku.WyslijPlikBledowDoQV."); }
