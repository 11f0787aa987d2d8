#include "customs/declaration/parties/box2_8_firms.h"
#include "base/text/text_changes.h"
#include "customs/declaration/declaration.h"

KLASA_DEF(TSADFirma2lub8);
LISTA_DEF(TSADListaFirm2lub8);
LISTA_DEF(TSADListaWskFirm2lub8);
KLASA_DEF(TSADPole2lub8);

bool TSADListaFirm2lub8::ZawieraFirme(TFirma& firma) const {
    for (const TSADFirma2lub8& wlasna : *this) {
        firma.PrzytnijNazweFirmy();
        if (wlasna.FirmaZgodna(firma)) return true;
    }
    return false;
}

bool TSADFirma2lub8::OsobaFizBezObowiazkuNIP() const {
    return RodzKon() == u"F" && Kraj() == u"PL" && DajEORI() == NaturalPerson && DajRodzica<TSADUE>();
}

void TSADPole2lub8::GenerujTrescDoDruku() {
    const bool wiele = Firmy().GetIleObiektow() > 1;
    SetFlagiFirmy(wiele ? FlagiFirmy() | FlagaJestWieleFirm : FlagiFirmy() & ~FlagaJestWieleFirm);
    TStringList& tresc = TrescDoDruku().Wartosc;
    tresc.Clear();
    if (wiele)
        tresc.SetText(u"\r\r\r"_s + Spacje(20) + u"Różni - 00200"_s);
    else if (!Firmy().ListaPusta() && DajRodzica<TSADUE>())
        TSADUE::DajTrescFirmy(*Firmy()[0], tresc);
}

void TSADPole2lub8::PrzytnijNazwyFirm() {
    for (TFirma& firma : Firmy())
        firma.PrzytnijNazweFirmy();
}
