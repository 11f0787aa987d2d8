// A list as a value of its own: what concerns all its elements.
#include "base/model/lists/lists.h"
#include <algorithm>

// ---- All elements at once.

void TListaBazowa::WpiszDaneDoPol(TStale pola, TStale wartosci) {
    for (TObiektBazowy& obiekt : *this)
        JakoLubBlad<TObiekt>(obiekt).WpiszDane(pola, wartosci);
}

void TListaBazowa::WpiszDaneDoPolWgFun(TStale pola, TStale wartosci, const TFunNumeru& funkcja) {
    for (int nr = 0; nr < GetIleObiektow(); ++nr)
        if (funkcja(nr)) JakoLubBlad<TObiekt>(*FObiekty[nr]).WpiszDane(pola, wartosci);
}

void TListaBazowa::WpiszDaneDoPolWgFun(TStale pola, TStale wartosci, const TFunWykonaj& funkcja) {
    WpiszDaneDoPolWgFun(pola, wartosci, [&](int nr) { return funkcja(*FObiekty[nr]); });
}

bool TListaBazowa::WpiszDoPolObiektowOCechach(
    TStale doPol, TStale wartosci, TStale polaCech, TStale wartosciCech, TRozmiarLiter rozmLiter) {
    bool jakis = false;
    WpiszDaneDoPolWgFun(doPol, wartosci, [&](const TObiektBazowy& obiekt) {
        const bool ma = obiekt.MaCechy(polaCech, wartosciCech, rozmLiter);
        jakis |= ma;
        return ma;
    });
    return jakis;
}

bool TListaBazowa::WykonajFun(const TFunWykonaj& funkcja) {
    for (TObiektBazowy& obiekt : *this)
        if (!funkcja(obiekt)) return false;
    return true;
}

void TListaBazowa::WykonajProc(const TProcWykonaj& procedura) {
    for (TObiektBazowy& obiekt : *this)
        procedura(obiekt);
}

void TListaBazowa::ZerujDanePol(TStale pola) {
    for (TObiektBazowy& obiekt : OdKonca())
        obiekt.ZerujDanePol(pola);
}

void TListaBazowa::ZerujDaneOprocz(TStale pomijane) {
    for (TObiektBazowy& obiekt : OdKonca())
        obiekt.ZerujDaneOprocz(pomijane);
}

void TListaBazowa::PrzytnijPolaWgRozm(
    bool trymuj, bool usunObceZnaki, bool doLinii, const TProcCoPrzycieto& coPrzycieto) {
    for (TObiektBazowy& obiekt : *this)
        obiekt.PrzytnijPolaWgRozm(trymuj, usunObceZnaki, doLinii, coPrzycieto);
}

void TListaBazowa::TrymujPolaTekstowe(bool podobiektyTez) {
    for (TObiektBazowy& obiekt : OdKonca())
        obiekt.TrymujPolaTekstowe(podobiektyTez);
}

void TListaBazowa::UsunZnakiSterujZPol(bool podobiektyTez) {
    for (TObiektBazowy& obiekt : OdKonca())
        obiekt.UsunZnakiSterujZPol(podobiektyTez);
}

bool TListaBazowa::WykonajDlaDrzewa(const TFunWykonaj& funkcja, const TKlasa* dlaKlasy, TOdwiedzone* odwiedzone) {
    if (odwiedzone && odwiedzone->contains(this)) return true;
    if (!TObiektBazowy::WykonajDlaDrzewa(funkcja, dlaKlasy, odwiedzone)) return false;
    if (!odwiedzone && Jako<TListaWskObiektow>(this)) return true;  // objects of others, even parents of the list
    for (TObiektBazowy& obiekt : *this)
        if (!obiekt.WykonajDlaDrzewa(funkcja, dlaKlasy, odwiedzone)) return false;
    return true;
}

// ---- As a field of an object.

bool TListaBazowa::PoleNiepuste(int nrPola) const {
    if (nrPola == -1) return !ListaPusta();
    return std::ranges::any_of(
        FObiekty, [nrPola](const TObiektBazowy* obiekt) { return obiekt->GetMaWartosc(nrPola); });
}

bool TListaBazowa::PoleMaDaneDoZapisu(int nrObiektu) const {
    if (nrObiektu == -1) return !ListaPusta();
    const TObiektBazowy* obiekt = GetObiekty(nrObiektu);
    return obiekt && obiekt->SaJakiesDane(-1);
}

void TListaBazowa::UstawNiepuste(int nrObiektu, bool niepuste) {
    if (niepuste) return;
    if (nrObiektu == -1) {
        ZerujDane();
    } else {
        UsunObiekt(nrObiektu);
    }
}

qint64 TListaBazowa::ZajmowanaPamiec() const { return TObiektBazowy::ZajmowanaPamiec() + qint64(4) * PojemnoscListy(); }
QString TListaBazowa::OpisTekstowy() const { return Format(u"%d elem.", {GetIleObiektow()}); }

QString TListaBazowa::WartWgMaski(const QString& maska, const TFormatSettings*) const {
    return maska == u"*" ? QString::number(GetIleObiektow()) : OpisTekstowy();
}

int TListaBazowa::PorownajParami(const TObiektBazowy& inna, const TFunPorownania& porownaj) const {
    const auto& lista = JakoLubBlad<TListaBazowa>(inna);
    const int roznica = GetIleObiektow() - lista.GetIleObiektow();
    if (roznica != 0) return roznica > 0 ? 1 : -1;
    for (int nr = 0; nr < GetIleObiektow(); ++nr)
        if (const int wynik = porownaj(*FObiekty[nr], *lista.FObiekty[nr])) return wynik;
    return 0;
}

int TListaBazowa::WykonajPorownWgPol(const TObiektBazowy& inny, TStale pola, TPorownywaczDanych& porownywacz) const {
    return PorownajParami(inny, [&](const TObiektBazowy& a, const TObiektBazowy& b) {
        return a.PorownajWgPol(b, pola, {}, {}, &porownywacz);  // the comparer has the options
    });
}

int TListaBazowa::WykonajPorownOproczPol(
    const TObiektBazowy& inny, TStale pomijane, TPorownywaczDanych& porownywacz) const {
    return PorownajParami(inny, [&](const TObiektBazowy& a, const TObiektBazowy& b) {
        return a.PorownajOproczPol(b, pomijane, {}, {}, &porownywacz);
    });
}
