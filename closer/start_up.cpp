#include "closer/start_up.h"
#include "base/model/class_kernel.h"
#include "base/model/memory_tracer.h"
#include "base/records/model_classes.h"
#include "base/routines/cipher.h"
#include "base/routines/system_services.h"
#include "closer/version_info.h"
#include <vector>

TStart& StartProgramu() {
    // {u"name for the log", start, end}: each step may rely on those above it.
    static const std::vector<TKrokStartu> kroki = {
        {u"Usługi systemowe", [] { InicjujUslugiSystemowe(InfoWersji.toString()); }, ZwolnijSzyfratory},
        {u"Śledzenie pamięci", WlaczSledzeniePamieci, WylaczSledzeniePamieci},
        {u"Jądro klas", RejestrujKlasyBazowe, [] { JadroKlas().Zwolnij(); }},
    };
    static TStart start(kroki);
    return start;
}

bool TStart::Uruchom() {
    if (FStan == TStan::Spoczywa) {
        const std::lock_guard blokada(FZamek);
        if (FStan == TStan::Spoczywa) FStan = WykonajKroki() ? TStan::Dziala : TStan::Nieudany;
    }
    return FStan == TStan::Dziala;
}

void TStart::Zakoncz() noexcept {
    const std::lock_guard blokada(FZamek);
    CofnijKroki();
    FStan = TStan::Spoczywa;
}

bool TStart::WykonajKroki() {
    for (const TKrokStartu& krok : FKroki) {
        try {
            krok.Start();
        } catch (const std::exception& blad) {
            ZapiszWLogu(krok.Nazwa, blad);
            CofnijKroki();
            return false;
        }
        ++FWykonane;
    }
    return true;
}

void TStart::CofnijKroki() noexcept {
    while (FWykonane > 0) {
        const TKrokStartu& krok = FKroki[--FWykonane];
        if (krok.Koniec) WykonajMimoBledow(krok.Nazwa, krok.Koniec);
    }
}
