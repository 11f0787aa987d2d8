// The binary form, as objects see it: a bitmap of the fields that follow, then their values.
#include "base/serialization/reader.h"
#include "base/serialization/writer.h"

void TObiektBazowy::ZapiszWStrumieniu(TStream& strumien) const { TZapisywaczDanych(strumien).ZapiszObiekt(*this); }
void TObiektBazowy::WczytajZeStrumienia(TStream& strumien) { TOdczytywaczDanych(strumien).WczytajObiekt(*this); }

void TObiektBazowy::ZapiszWStrumieniu(TZapisywaczDanych& zapisywacz) const { WykonajZapis(zapisywacz); }

// The object reports itself before its content is read, so an outer object gets its number ahead
// of the objects inside it.
void TObiektBazowy::WczytajZeStrumienia(TOdczytywaczDanych& odczytywacz) {
    const TPoziomZagniezdzenia poziom(odczytywacz.Glebokosc);
    odczytywacz.OdczytywanoPole(this);
    WykonajOdczyt(odczytywacz);
}

void TObiektBazowy::WykonajZapis(TZapisywaczDanych&) const { BledneWywolanie(u"WykonajZapis"); }
void TObiektBazowy::WykonajOdczyt(TOdczytywaczDanych&) { BledneWywolanie(u"WykonajOdczyt"); }
void TObiektBazowy::DajObiektyDoZapisu(TZapisywaczDanych& zapisywacz) const { zapisywacz.DodajObiekt(*this); }

// Goes depth first: the object, then what its fields hold, in the order of their numbers. A field
// that the filter rejects is left out with everything below it.
void TObiekt::DajObiektyDoZapisu(TZapisywaczDanych& zapisywacz) const {
    zapisywacz.DodajObiekt(*this);
    for (int nrPola = 0; nrPola <= OstUzywanePole(); ++nrPola) {
        if (!FPola[nrPola].Zlozone) continue;  // asking the field itself would fetch it from memory
        const auto* obiekt = static_cast<const TObiektBazowy*>(PoleLubNic(nrPola));
        if (obiekt && zapisywacz.CzyZapisacPoleObiektu(*this, nrPola)) obiekt->DajObiektyDoZapisu(zapisywacz);
    }
}

// The bitmap stands before the values, so a first pass gathers the fields and a second writes
// them. Fields 0 and 9 give two bytes, 1 and 2: bit 0 of the first and bit 1 of the second. With
// no fields the length is 0 and nothing follows.
void TObiekt::WykonajZapis(TZapisywaczDanych& zapisywacz) const {
    QVarLengthArray<const TPole*, 64> pola;
    QVarLengthArray<char, 16> mapa;
    zapisywacz.DlaPolDoZapisu(*this, [&](int nrPola, const TPole& pole, const TPlanPola*) {
        __builtin_prefetch(&pole);  // fields lie scattered in memory: this halves the time
        pola.append(&pole);
        while (mapa.size() <= nrPola / 8)
            mapa.append('\0');
        mapa[nrPola / 8] = char(mapa[nrPola / 8] | 1 << nrPola % 8);
    });
    zapisywacz.ZapiszKrotkaLiczbe(int(mapa.size()));
    zapisywacz.Cel.Dopisz({mapa.data(), mapa.size()});
    for (const TPole* pole : pola)
        pole->ZapiszWStrumieniu(zapisywacz);
}

void TObiekt::WykonajOdczyt(TOdczytywaczDanych& odczytywacz) {
    // Fields missing from the bitmap are not touched below, so old values have to go first.
    ZerujDane();
    QVarLengthArray<char, 16> mapa(odczytywacz.WczytajKrotkaLiczbe());
    odczytywacz.WczytajBufor(mapa.data(), mapa.size());
    for (int nrPola = 0; nrPola < mapa.size() * 8; ++nrPola) {
        // Values are taken in ascending order of field numbers, so the writer has to put them in
        // that order.
        if (!(mapa[nrPola / 8] >> nrPola % 8 & 1)) continue;
        TPole& pole = GetPola(nrPola);
        pole.WczytajZeStrumienia(odczytywacz);
        if (!Jako<TPoleWskObiektu>(&pole)) UstawNiepuste(nrPola, true);  // these when their object is known
    }
}
