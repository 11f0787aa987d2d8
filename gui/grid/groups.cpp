#include "gui/grid/groups.h"
#include "gui/grid/summaries.h"

KLASA_DEF(TSekcjaGrupow);            // not registered: never stored
LISTA_DEF(TListaSekcjiGrupow);       // not registered: never stored
KLASA_DEF(TKolumnaGrupujaca);        // not registered: never stored
LISTA_DEF(TListaKolumnGrupujacych);  // not registered: never stored
LISTA_DEF(TListaRefKolGrupuj);       // not registered: never stored
KLASA_DEF(TGrupaWierszy);            // not registered: never stored
LISTA_DEF(TListaGrupWierszy);        // not registered: never stored
KLASA_DEF(TDaneGrupowania);          // not registered: never stored

TObiektBazowy* TGrupaWierszy::DajObiektGrupy() const {
    if (!MaPodgrupy()) return WierszeLubNic() ? WierszeLubNic()->GetObiekty(0) : nullptr;
    for (const TGrupaWierszy& podgrupa : *PodgrupyLubNic())
        if (TObiektBazowy* obiekt = podgrupa.DajOstObiektGrupy()) return obiekt;
    return nullptr;
}

TObiektBazowy* TGrupaWierszy::DajOstObiektGrupy() const {
    if (!MaPodgrupy()) {
        const TListaRefObiektow* wiersze = WierszeLubNic();
        return wiersze ? wiersze->GetObiekty(wiersze->GetIleObiektow() - 1) : nullptr;
    }
    for (const TGrupaWierszy& podgrupa : PodgrupyLubNic()->OdKonca())
        if (TObiektBazowy* obiekt = podgrupa.DajOstObiektGrupy()) return obiekt;
    return nullptr;
}

void TGrupaWierszy::DajGrupowaneObiekty(TListaWskObiektow& lista) const {
    if (MaPodgrupy()) {
        for (const TGrupaWierszy& podgrupa : *PodgrupyLubNic())
            podgrupa.DajGrupowaneObiekty(lista);
    } else if (WierszeLubNic()) {
        for (TObiektBazowy& obiekt : *WierszeLubNic())
            lista.DodajObiekt(obiekt);
    }
}

void TGrupaWierszy::DlaDrzewaGrup(const std::function<void(TGrupaWierszy&)>& krok) {
    krok(*this);
    if (!MaPodgrupy()) return;
    for (TGrupaWierszy& podgrupa : Podgrupy())
        podgrupa.DlaDrzewaGrup(krok);
}

static void UstawOtwarta(TGrupaWierszy& grupa, bool otwarta, bool& zmieniono) {
    if (grupa.Otwarta() == otwarta) return;
    grupa.SetOtwarta(otwarta);
    zmieniono = true;
}

bool TGrupaWierszy::OtworzZamknijPodgrupy(bool otworz) {
    bool zmieniono = false;
    DlaDrzewaGrup([&](TGrupaWierszy& grupa) {
        if (&grupa != this) UstawOtwarta(grupa, otworz, zmieniono);
    });
    return zmieniono;
}

// Opens the way to each leaf whose rows pass the test.
static bool OtworzDoLisci(TGrupaWierszy& grupa, bool& otwarto, const auto& szukany) {
    if (!grupa.MaPodgrupy()) return grupa.WierszeLubNic() && szukany(*grupa.WierszeLubNic());
    bool znaleziono = false;
    for (TGrupaWierszy& podgrupa : grupa.Podgrupy()) {
        if (!OtworzDoLisci(podgrupa, otwarto, szukany)) continue;
        UstawOtwarta(podgrupa, true, otwarto);
        znaleziono = true;
    }
    return znaleziono;
}

bool TGrupaWierszy::ZnajdzIOtworzGrupy(const TObiektBazowy& obiekt, bool& otwarto) {
    return OtworzDoLisci(*this, otwarto, [&](const TListaRefObiektow& wiersze) { return obiekt.MaRefOd(wiersze); });
}

bool TGrupaWierszy::OtworzGrupyWgListyRef(const TListaRefObiektow& lista, bool& otwarto) {
    return OtworzDoLisci(*this, otwarto, [&](const TListaRefObiektow& wiersze) {
        const bool mniejWierszy = wiersze.GetIleObiektow() < lista.GetIleObiektow();
        for (const TObiektBazowy& obiekt : mniejWierszy ? wiersze : lista)
            if (obiekt.MaRefOd(mniejWierszy ? lista : wiersze)) return true;
        return false;
    });
}

bool TDaneGrupowania::OtworzGrupyObiektu(const TObiektBazowy& obiekt) {
    bool otwarto = false;
    return ZnajdzIOtworzGrupy(obiekt, otwarto) && otwarto;
}
