#include "base/model/objects/copying.h"
#include "base/model/lists/lists.h"
#include <algorithm>

TSpisObiektow::~TSpisObiektow() {
    for (TObiektBazowy* obiekt : FObiekty)
        if (obiekt) obiekt->UsunReferencje(*this);
}

int TSpisObiektow::Dodaj(TObiektBazowy& obiekt) {
    FObiekty.push_back(obiekt.DodajReferencje(*this) ? &obiekt : nullptr);
    return Ile();
}

int TSpisObiektow::NumerLubDodaj(TObiektBazowy& obiekt) {
    if (!obiekt.DodajReferencje(*this)) return Numer(obiekt);
    FObiekty.push_back(&obiekt);
    return Ile();
}

void TSpisObiektow::CofnijNumer() {
    if (TObiektBazowy* ostatni = FObiekty.back()) ostatni->UsunReferencje(*this);
    FObiekty.pop_back();
}

int TSpisObiektow::Numer(const TObiektBazowy& obiekt) const {
    const int pierwszy = std::max(Ile() - 16, 0);  // mostly it is one of the last
    for (int numer = Ile(); numer > pierwszy; --numer)
        if (FObiekty[numer - 1] == &obiekt) return numer;
    for (; FZindeksowane < pierwszy; ++FZindeksowane)
        FIndeks[FObiekty[FZindeksowane]] = FZindeksowane + 1;
    const auto wpis = FIndeks.find(&obiekt);
    return wpis != FIndeks.end() && FObiekty[wpis->second - 1] == &obiekt ? wpis->second : 0;
}

TKopierDanych::~TKopierDanych() {
    if (FSaReferencje) WykonajMimoBledow(u"TKopierDanych", [this] { PrzepnijReferencje(); });
}

const TObiektBazowy& TKopierDanych::ZrodloDla(const TObiektBazowy& cel, const TObiektBazowy& zrodlo) {
    if (&zrodlo != &cel && !zrodlo.StoiW(cel) && !cel.StoiW(zrodlo)) return zrodlo;
    FMigawki.push_back(Przejmij<TObiektBazowy>(zrodlo.Klasa().Utworz(zrodlo.Rodzic())));
    TKopierDanych kopier;
    FMigawki.back()->KopiujDane(zrodlo, &kopier);
    for (int numer = 1; numer <= kopier.FKopie.Ile(); ++numer)
        if (const TObiektBazowy* kopia = kopier.FKopie.Obiekt(numer))
            FOryginalyMigawek.try_emplace(kopia, const_cast<TObiektBazowy*>(kopier.FOryginaly[numer - 1]));
    return *FMigawki.back();
}

void TKopierDanych::KopiowanoDane(const TObiektBazowy& skad, TObiektBazowy& dokad) {
    FOryginaly.push_back(&skad);
    FKopie.Dodaj(dokad);
}

void TKopierDanych::KopiowanoCzesc(const TObiektBazowy& skad, TObiektBazowy& dokad) {
    KopiowanoDane(skad, dokad);
    FCzesciowe.push_back(FKopie.Ile());
}

void TKopierDanych::Pominieto(const TPole& pole) {
    const auto* czesc = Jako<TObiektBazowy>(&pole);
    if (!czesc) return;
    FOryginaly.push_back(czesc);
    FKopie.PominNumer();
    if (const auto* obiekt = Jako<TObiekt>(czesc)) {
        for (int nrPola = 0; nrPola <= obiekt->OstUzywanePole(); ++nrPola)
            if (const TPole* podpole = obiekt->PoleLubNic(nrPola)) Pominieto(*podpole);
    } else if (const auto* lista = Jako<TListaZObiektami>(czesc)) {
        for (const TObiektBazowy& element : *lista)
            Pominieto(element);
    }
}

void TKopierDanych::KopiowanoPole(TObiekt& obiekt, int nrPola) {
    if (Jako<TPoleWskObiektu>(obiekt.PoleLubNic(nrPola))) FPola.emplace_back(&obiekt, nrPola);
}

void TKopierDanych::PrzepnijReferencje() {
    FNumery.reserve(FKopie.Ile());
    for (int numer = 1; numer <= FKopie.Ile(); ++numer) {
        int& wpis = FNumery[FOryginaly[numer - 1]];
        if (wpis == 0 || FKopie.Obiekt(numer)) wpis = numer;
    }
    for (int numer = 1; numer <= FKopie.Ile(); ++numer) {
        TObiektBazowy* kopia = FKopie.Obiekt(numer);
        if (kopia && !std::ranges::binary_search(FCzesciowe, numer)) kopia->PrzepnijReferencje(*this);
    }
    for (const auto& [obiekt, nrPola] : FPola)
        if (obiekt.Wartosc()) static_cast<TObiekt*>(obiekt.Wartosc())->PrzepnijReferencje(*this, nrPola);
}

TObiektBazowy* TKopierDanych::KopiaLubOryginal(TObiektBazowy* cel) const {
    if (const int numer = FNumery.value(cel)) return FKopie.Obiekt(numer);
    const auto oryginal = FOryginalyMigawek.find(cel);
    return oryginal == FOryginalyMigawek.end() ? cel : oryginal->second.Wartosc();
}

// ---- Whole objects and lists.

void TObiektBazowy::KopiujDane(const TPole& zrodlo, TKopierDanych* kopier) {
    if (&zrodlo == this) return;
    const auto& obiekt = JakoLubBlad<TObiektBazowy>(zrodlo);
    const TBlokada blokada(*this, obiekt);
    if (kopier) {
        kopier->KopiowanoDane(obiekt, *this);
        WykonajKopiowanie(obiekt, *kopier);
    } else {
        TKopierDanych wlasny;
        KopiujDane(wlasny.ZrodloDla(*this, obiekt), &wlasny);
    }
}

void TObiektBazowy::KopiujDanePrzodkow(const TObiektBazowy& zrodlo, TKopierDanych* kopier) {
    if (&zrodlo == this || kopier) return KopiujDane(zrodlo, kopier);
    const TBlokada blokada(*this, zrodlo);
    TKopierDanych wlasny(tkdPolaPrzodka);
    KopiujDane(wlasny.ZrodloDla(*this, zrodlo), &wlasny);
}
