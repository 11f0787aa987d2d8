#include "base/model/fields/reference.h"
#include "base/core/number_text.h"
#include "base/model/objects/copying.h"
#include "base/model/objects/object.h"
#include <unordered_map>

KLASA_POLA_DEF(TPoleWskObiektu);
KLASA_POLA_DEF(TPoleRefObiektu);

void TPoleWskObiektu::UstawRodzica(TObiekt* rodzic, int nrPola) {
    FRodzic = rodzic;
    FNrPola = nrPola;
}

static TObiektBazowy* ObiektLubBlad(int uchwyt) {
    TObiektBazowy* obiekt = ObiektUchwytu(uchwyt);
    if (!obiekt && uchwyt) ZglosBladFmt(u"nie ma już obiektu nr %d", {uchwyt});
    return obiekt;
}

TVariant TPoleWskObiektu::GetJakoVariant() const { return DajUchwyt(FWartosc); }
void TPoleWskObiektu::SetJakoVariant(const TVariant& wartosc) { UstawWartosc(ObiektLubBlad(wartosc.JakoInteger())); }
QString TPoleWskObiektu::GetJakoString() const { return QString::number(DajUchwyt(FWartosc)); }
void TPoleWskObiektu::SetJakoString(const QString& tekst) { UstawWartosc(ObiektLubBlad(StrToInt(tekst))); }

QString TPoleWskObiektu::WartWgMaski(const QString& maska, const TFormatSettings* ustawienia) const {
    return FWartosc ? FWartosc->WartWgMaski(maska, ustawienia) : QString();
}

QString TPoleWskObiektu::SciezkaDoPolaWskazanego(const TObiektBazowy* odObiektu) const {
    return FWartosc ? FWartosc->DajSciezkeDoSiebie({.OdObiektu = odObiektu}) : QString();
}

void TPoleWskObiektu::KopiujDane(const TPole& zrodlo, TKopierDanych* kopier) {
    const auto* pole = Jako<TPoleWskObiektu>(&zrodlo);  // a related class may use the number for another kind
    UstawWartosc(pole ? pole->FWartosc : nullptr);
    if (kopier) kopier->KopiowanoReferencje();
}

int TPoleWskObiektu::Porownaj(const TPole& inne, TPorownywaczDanych* porownywacz) const {
    const TTrybPorownRef tryb = porownywacz ? porownywacz->Opcje.Referencje : tprRefJakoWskazn;
    if (&inne == this || tryb == tprIgnorujRef) return 0;
    const auto* pole = Jako<TPoleWskObiektu>(&inne);
    if (!pole) return PorownajZInnymRodzajem(inne, porownywacz);
    if (tryb == tprRefJakoSciezki) {
        return PorownajTekstyDokladnie(
            SciezkaDoPolaWskazanego(porownywacz->ObiektCo), pole->SciezkaDoPolaWskazanego(porownywacz->ObiektZCzym));
    }
    if (FWartosc == pole->FWartosc) return 0;
    if (!FWartosc || !pole->FWartosc) return FWartosc ? 1 : -1;
    if (!porownywacz) return FWartosc->Porownaj(*pole->FWartosc);
    if (porownywacz->SaPorownywane(*this, inne)) return 0;
    porownywacz->Porownuje(*this, inne);
    return porownywacz->PorownajWskazane(*FWartosc, *pole->FWartosc);
}

int TPoleWskObiektu::PorownajZCecha(const TStala& cecha, TRozmiarLiter rozmLiter, quint32 localeID) const {
    if (cecha.Rodzaj() != vtObject) return TPole::PorownajZCecha(cecha, rozmLiter, localeID);
    return cecha.Obiekt() == FWartosc ? 0 : std::less<const TPole*>()(cecha.Obiekt(), FWartosc) ? -1 : 1;
}

void TPoleRefObiektu::UstawWartosc(TObiektBazowy* wartosc) {
    const TBlokada blokada(*this);
    if (FWartosc) FWartosc->UsunReferencje(*this);
    FWartosc = wartosc;
    if (FWartosc) FWartosc->DodajReferencje(*this);
}

// The field gets another lock, and its object may be asking for it just now.
void TPoleRefObiektu::UstawRodzica(TObiekt* rodzic, int nrPola) {
    const TBlokada blokada(*this);
    const auto referencje = FWartosc ? FWartosc->ZablokujReferencje() : std::unique_lock<std::mutex>();
    TPoleWskObiektu::UstawRodzica(rodzic, nrPola);
}

void TPoleRefObiektu::ZerujRefDo(TObiektBazowy& obiekt) {
    if (&obiekt != FWartosc) return;
    FWartosc = nullptr;
    if (FRodzic && FRodzic->PoleLubNic(FNrPola) == this)  // one that is being freed has left its place
        FRodzic->UstawNiepuste(FNrPola, false);
}

std::recursive_mutex* TPoleRefObiektu::Zamek() const {
    static std::recursive_mutex polLuzem;
    return FRodzic ? FRodzic->Zamek() : &polLuzem;
}

namespace {

class TUchwyty : private TWskazujacy {
public:
    int Daj(TObiektBazowy& obiekt) {
        const std::lock_guard blokada(FZamek);
        int& uchwyt = FUchwyty[&obiekt];
        if (!uchwyt) {
            uchwyt = ++FOstatni;  // the number of an object that is gone is not given again
            FObiekty.emplace(uchwyt, &obiekt);
            obiekt.DodajReferencje(*this);
        }
        return uchwyt;
    }

    TObiektBazowy* Obiekt(int uchwyt) const {
        const std::lock_guard blokada(FZamek);
        const auto wpis = FObiekty.find(uchwyt);
        return wpis == FObiekty.end() ? nullptr : wpis->second;
    }

    bool Zna(const TObiektBazowy* obiekt) const {
        const std::lock_guard blokada(FZamek);
        return FUchwyty.contains(obiekt);
    }

    int Ile() const {
        const std::lock_guard blokada(FZamek);
        return int(FObiekty.size());
    }

private:
    void ZerujRefDo(TObiektBazowy& obiekt) override {
        const std::lock_guard blokada(FZamek);
        FObiekty.erase(FUchwyty.extract(&obiekt).mapped());
    }

    mutable std::mutex FZamek;
    std::unordered_map<int, TObiektBazowy*> FObiekty;
    std::unordered_map<const TObiektBazowy*, int> FUchwyty;
    int FOstatni = 0;
};

TUchwyty& Uchwyty() {
    static TUchwyty& uchwyty = *new TUchwyty;  // never freed: objects may outlive every static one
    return uchwyty;
}

}  // namespace

int DajUchwyt(TObiektBazowy* obiekt) { return obiekt ? Uchwyty().Daj(*obiekt) : 0; }
TObiektBazowy* ObiektUchwytu(int uchwyt) { return Uchwyty().Obiekt(uchwyt); }
int IleUchwytow() { return Uchwyty().Ile(); }
bool CzyPoprawnyObiekt(const TObiektBazowy* obiekt) { return Uchwyty().Zna(obiekt); }
