#include "platform/module_records.h"
#include "base/model/class_kernel.h"
#include "base/model/memory_tracer.h"
#include "base/system/system_info.h"
#include "base/system/version_info.h"
#include "base/text/numbers.h"
#include "platform/bases/plugin_config.h"
#include "platform/clients/host_editing.h"

KLASA_DEF(TModulDod);
KLASA_DEF(TInfoOPamieci);
KLASA_DEF(TDaneZapisWyjatku);

void TModulDod::WpiszDaneModulu() {
    SetNazwa(DajInfoWersji(u"InternalName"));
    SetWersja(DajTekstWersjiModulu());
    SetOpis(DajInfoWersji(u"Comments"));
}

std::unique_ptr<TInfoOPamieci> ZbierzInfoOPamieci(bool tylkoTracer) {
    TStringList opis;
    const TQVOKMemTracer* tracer = TQVOKMemTracer::Aktywny();
    const qint64 wgTracera = tracer ? tracer->DajInfoOPamieci(opis) : 0;  // before the record, which would count too
    auto info = std::make_unique<TInfoOPamieci>();
    if (!tylkoTracer) {
        info->SetIleWgFastMM(DajZajetaPamiecMM());
        info->SetIleWgSys(DajZajetaPamiec());
    }
    if (tracer) {
        info->SetIleWgQVOK(wgTracera);
        info->OpisUzycia().SetJakoString(opis.Text());
    }
    info->SetNazwaModulu(DajNazweProduktu());
    info->SetWersjaModulu(DajWersjeModulu());
    return info;
}

QString TInfoOPamieci::NazwaIWersjaMod() const {
    return GetMaWartosc(nrWersjaModulu) ? NazwaModulu() + u" ver "_s + WersjaNaTekst(WersjaModulu()) : NazwaModulu();
}

QString TInfoOPamieci::DajOpisPamWgQVOK() const {
    return IleWgQVOK() > 0 ? OpisRozmiaru(IleWgQVOK()) : u"brak danych"_s;
}

void RejestrujKlasyPlatformy() {
    JadroKlas().RejestrujKlasy({&TDaneZapisWyjatku::KlasaStat(), &TInfoOPamieci::KlasaStat(), &TModulDod::KlasaStat(),
        &TDaneSterKonfiguracjiPluginu::KlasaStat(), &TKonfigPluginu::KlasaStat(),
        &TUstawUzytkownikaKonfigPluginu::KlasaStat(), &TUstawWspolneKonfigPluginu::KlasaStat(),
        &TDanePlugDefOknoEdycji::KlasaStat()});
}
