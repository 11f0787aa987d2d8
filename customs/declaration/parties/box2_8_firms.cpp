#include "customs/declaration/parties/box2_8_firms.h"
#include "base/text/text_changes.h"
#include "customs/declaration/declaration.h"
#include "customs/declaration/records/declaration_view.h"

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

QString TSADPole2lub8::OpisNaEkran(int maxDlug) const {
    constexpr QStringView Urwany = u"(...)";
    if (maxDlug == -1) maxDlug = TSADWidok().RozmPolaNr(TSADWidok::nrOdbiorca);
    if (maxDlug == 0) maxDlug = std::numeric_limits<qint16>::max();
    const TSADListaFirm2lub8* firmy = FirmyLubNic();
    if (!firmy || firmy->ListaPusta()) return {};

    QString opis = firmy->GetIleObiektow() > 1 ? u"różni: "_s : QString();
    for (int nr = 0; nr < firmy->GetIleObiektow() && opis.size() < maxDlug; ++nr)
        opis += (nr > 0 ? u", "_s : QString()) + PrzytnijTekst((*firmy)[nr]->Nazwa());
    if (opis.size() <= maxDlug) return opis;
    return opis.left(std::max<qsizetype>(0, maxDlug - Urwany.size())).append(Urwany);
}
