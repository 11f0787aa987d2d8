#include "platform/module_records.h"
#include "base/model/class_kernel.h"
#include "base/model/memory_tracer.h"
#include "base/system/version_info.h"
#include "base/text/numbers.h"

KLASA_DEF(TModulDod);
KLASA_DEF(TInfoOPamieci);
KLASA_DEF(TDaneZapisWyjatku);

void TModulDod::WpiszDaneModulu() {
    SetNazwa(DajInfoWersji(u"InternalName"));
    SetWersja(DajTekstWersjiModulu());
    SetOpis(DajInfoWersji(u"Comments"));
}

void TInfoOPamieci::WpiszDaneModulu() {
    SetNazwaModulu(DajNazweProduktu());
    SetWersjaModulu(DajWersjeModulu());
    if (const TQVOKMemTracer* tracer = TQVOKMemTracer::Aktywny()) {
        TStringList opis;
        SetIleWgQVOK(tracer->DajInfoOPamieci(opis));
        OpisUzycia().SetJakoString(opis.Text());
    }
}

QString TInfoOPamieci::NazwaIWersjaMod() const {
    return GetMaWartosc(nrWersjaModulu) ? NazwaModulu() + u" ver "_s + WersjaNaTekst(WersjaModulu()) : NazwaModulu();
}

QString TInfoOPamieci::DajOpisPamWgQVOK() const {
    return IleWgQVOK() > 0 ? OpisRozmiaru(IleWgQVOK()) : u"brak danych"_s;
}

void RejestrujKlasyPlatformy() {
    JadroKlas().RejestrujKlasy({&TDaneZapisWyjatku::KlasaStat(), &TInfoOPamieci::KlasaStat(), &TModulDod::KlasaStat()});
}
