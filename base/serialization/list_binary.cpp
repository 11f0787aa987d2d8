// The binary form, as lists see it.
#include "base/model/lists/lists.h"
#include "base/serialization/reader.h"
#include "base/serialization/writer.h"

void TListaZObiektami::DajObiektyDoZapisu(TZapisywaczDanych& zapisywacz) const {
    zapisywacz.DodajObiekt(*this);
    for (const TObiektBazowy* obiekt : FObiekty)
        obiekt->DajObiektyDoZapisu(zapisywacz);
}

void TListaObiektow::WykonajZapis(TZapisywaczDanych& zapisywacz) const {
    zapisywacz.ZapiszLiczbe(GetIleObiektow());
    for (const TObiektBazowy* obiekt : FObiekty)
        obiekt->ZapiszWStrumieniu(zapisywacz);
}

// No place is reserved beforehand: the count may be any number.
void TListaObiektow::WykonajOdczyt(TOdczytywaczDanych& odczytywacz) {
    ZerujDane();
    for (int ile = odczytywacz.WczytajLiczbe(); ile > 0; --ile)
        DodajObiekt().WczytajZeStrumienia(odczytywacz);
}

void TKolekcjaObiektow::WykonajZapis(TZapisywaczDanych& zapisywacz) const {
    zapisywacz.ZapiszLiczbe(GetIleObiektow());
    for (const TObiektBazowy* obiekt : FObiekty) {
        zapisywacz.ZapiszAnsiDoStrumienia(obiekt->Klasa().Nazwa().toLatin1());
        obiekt->ZapiszWStrumieniu(zapisywacz);
    }
}

void TKolekcjaObiektow::WykonajOdczyt(TOdczytywaczDanych& odczytywacz) {
    ZerujDane();
    for (int ile = odczytywacz.WczytajLiczbe(); ile > 0; --ile) {
        const QString klasa = PolskiAnsiNaString(odczytywacz.WczytajAnsiZeStrumienia());
        TObiektBazowy* obiekt = DodajObiektKlasy(klasa);
        if (!obiekt) ZglosBladFmt(u"%s: nieznana klasa %s", {Klasa().Nazwa(), klasa});
        obiekt->WczytajZeStrumienia(odczytywacz);
    }
}

TObiektBazowy* TKolekcjaObiektow::DodajObiektKlasy(QStringView nazwaKlasy) {
    const TKlasa* klasa = DajKlaseONazwie(nazwaKlasy);
    if (!klasa || !klasa->DziedziczyPo(TObiektBazowy::KlasaStat())) return nullptr;
    return &DodajObiekt(Przejmij<TObiektBazowy>(klasa->Utworz()));
}

void TListaWskObiektow::WykonajZapis(TZapisywaczDanych& zapisywacz) const {
    zapisywacz.ZapiszLiczbe(
        int(std::ranges::count_if(FObiekty, [&](auto* obiekt) { return zapisywacz.Numer(obiekt); })));
    for (const TObiektBazowy* obiekt : FObiekty)
        if (const int numer = zapisywacz.Numer(obiekt)) zapisywacz.ZapiszLiczbe(numer);
}

void TListaWskObiektow::WykonajOdczyt(TOdczytywaczDanych& odczytywacz) {
    const int ile = odczytywacz.WczytajLiczbe();
    for (int miejsce = 0; miejsce < ile; ++miejsce)
        odczytywacz.WczytajRefZeStrumienia(*this, miejsce);
}
