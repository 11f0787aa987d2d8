// Selecting rows.
#include "base/core/user_port.h"
#include "gui/grid/groups.h"
#include "gui/grid/list_grid.h"
#include "gui/kit/desktop.h"
#include <QScopedValueRollback>
#include <deque>

static bool DoZaznaczenia(const TObiektBazowy* element) { return element && !Jako<TSpecElemDispListy>(element); }

TQVLGSelectedRows& TQVListGrid::SelectedRows() const {
    FSelectedRows->Uporzadkuj();
    return *FSelectedRows;
}

bool TQVListGrid::SaZaznaczone() const {
    return DispLista() && !DispLista()->ListaPusta() && !SelectedRows().ListaPusta();
}

void TQVListGrid::PoZmianieZaznaczenia() {
    FOdlozone &= ~odZmianaZaznaczenia;
    if (!UstawDefAgregatyGdyBrak(true)) OdswiezSumyZaznaczonych();
    DopasujKolumny(true);
    OdswiezLiczbeWierszy();
    if (OnSelChange) OnSelChange(*this);
}

// The state that the handler wants. Should it free the object, `obiekt` becomes none.
bool TQVListGrid::ZapytajOZaznaczenie(TObiektBazowy*& obiekt, int nrWDispLiscie, bool zaznaczony) {
    if (!BeforeSelChange) return zaznaczony;
    const TPoleRefObiektu zywy(obiekt);
    BeforeSelChange(*this, nrWDispLiscie, zaznaczony);
    obiekt = zywy.Wartosc();
    return zaznaczony;
}

void TQVListGrid::SetObjectSelected(TObiektBazowy* obiekt, bool zaznaczony) {
    const int wiersz = obiekt ? WierszElementu(*obiekt) : -1;
    if (wiersz >= 0) UstawZaznaczenieWiersza(obiekt, wiersz - FixedRows(), zaznaczony);
}

void TQVListGrid::UstawZaznaczenieWiersza(TObiektBazowy* obiekt, int nrWDispLiscie, bool zaznaczony) {
    if (!DoZaznaczenia(obiekt) || GetObjectSelected(obiekt) == zaznaczony) return;
    if (ZapytajOZaznaczenie(obiekt, nrWDispLiscie, zaznaczony) != zaznaczony) return;
    if (!obiekt || !FSelectedRows->UstawHurtem(*obiekt, zaznaczony)) return;
    const int wiersz = FixedRows() + nrWDispLiscie;
    InvalidateRow(wiersz);
    if (TrwaZaznaczanie) return;
    FSelectedRows->Uporzadkuj();
    for (TGrupaWierszy* grupa = GrupaWiersza(wiersz); grupa; grupa = grupa->Nadgrupa()) {
        grupa->PoZmianieWybranych(zaznaczony);
        Invalidate();
    }
    PoZmianieZaznaczenia();
}

void TQVListGrid::ChangeSelection(int odWiersza, int doWiersza, bool zaznaczone) {
    if (!DispLista()) return;
    if (doWiersza < odWiersza) std::swap(odWiersza, doWiersza);
    bool zmieniono = false;
    {
        const QScopedValueRollback trwa(TrwaZaznaczanie, true);
        for (int wiersz = std::max(odWiersza, FixedRows()); wiersz <= doWiersza; ++wiersz) {
            TObiektBazowy* obiekt = DefGetObiekt(wiersz);
            if (!obiekt) break;
            if (!DoZaznaczenia(obiekt)) continue;
            const bool zaznaczony = ZapytajOZaznaczenie(obiekt, wiersz - FixedRows(), zaznaczone);
            if (obiekt && FSelectedRows->UstawHurtem(*obiekt, zaznaczony)) zmieniono = true;
        }
    }
    if (!zmieniono) return;
    Invalidate();
    if (!TrwaZaznaczanie) SelectedRows().OdswiezPoZmianie();
}

// ---- All rows.

bool TQVListGrid::PotwierdzOgraniczenie() {
    const std::optional<TOgraniczenieLiczbyRek> ile = OnOgraniczLiczbeRek ? OnOgraniczLiczbeRek() : std::nullopt;
    if (!ile) return true;
    const auto zapytaj = [&](const QString& pytanie, const std::vector<TOdpowiedz>& mozliwe, TOdpowiedz domyslna) {
        const QString wzor = u"Ograniczono liczbę %s do %d."_s + pytanie;
        return PortUzytkownika().ZadajPytanie(
            {}, Format(wzor, {ile->IloscCzego, ile->Ograniczenie, ile->Co}), mozliwe, domyslna);
    };
    if (!OnPokazWszystkie)
        return zapytaj(u"\rCzy na pewno chcesz zaznaczyć tylko te %s?"_s, {odpTak, odpAnuluj}, odpTak) == odpTak;
    const TOdpowiedz odpowiedz =
        zapytaj(u"\rCzy chcesz wczytać i zaznaczyć wszystkie\r%s w tym widoku?"_s, {odpTak, odpNie, odpAnuluj}, odpNie);
    if (odpowiedz == odpTak && OnPokazWszystkie) OnPokazWszystkie(*this);
    return odpowiedz != odpAnuluj;
}

// Whether all of them are selected now.
bool TQVListGrid::ZaznaczWyswietlane() {
    bool wszystkie = true;
    for (int nr = 0; TObiektBazowy* obiekt = DefGetObiekt(FixedRows() + nr); ++nr) {
        if (!DoZaznaczenia(obiekt)) continue;
        if (ZapytajOZaznaczenie(obiekt, nr, true) && obiekt) {
            FSelectedRows->UstawHurtem(*obiekt, true);
        } else if (!GetObjectSelected(obiekt)) {
            wszystkie = false;
        }
    }
    return wszystkie;
}

void TQVListGrid::ZaznaczWGrupach(TGrupaWierszy& grupa, bool otworz) {
    if (!BeforeSelChange) {
        grupa.DlaDrzewaGrup([&](TGrupaWierszy& czesc) {
            if (otworz) czesc.SetOtwarta(true);
            for (TObiektBazowy& obiekt : czesc.DajWiersze())
                FSelectedRows->UstawHurtem(obiekt, true);
        });
        return;
    }
    const bool korzen = &grupa == FDaneGrupow.get();
    TListaWierszy obiekty;
    grupa.DajGrupowaneObiekty(obiekty);
    const TPodmianaWierszy podmiana(*this, obiekty);
    const bool wszystkie = ZaznaczWyswietlane();
    bool otwarto = false;
    if (otworz && wszystkie && korzen) {
        FDaneGrupow->OtworzZamknijPodgrupy(true);
    } else if (otworz) {
        FDaneGrupow->OtworzGrupyWgListyRef(SelectedRows(), otwarto);
    }
}

void TQVListGrid::ZaznaczWszystkie(TGrupaWierszy* wGrupie, bool otworz) {
    const TPoleRefObiektu wskazana(wGrupie ? wGrupie : FDaneGrupow.get());
    if (!PotwierdzOgraniczenie()) return;
    const bool byloPusto = SelectedRows().ListaPusta();
    {
        const QScopedValueRollback trwa(TrwaZaznaczanie, true);
        if (SaKolumnyGrupuj()) {
            // Loading all records makes the groups anew.
            TGrupaWierszy* grupa = wskazana.Wartosc() ? Jako<TGrupaWierszy>(wskazana.Wartosc()) : DajBiezGrupe();
            if (grupa) ZaznaczWGrupach(*grupa, otworz);
            OdswiezWidokGrupWMiejscu();
            OdswiezIleZaznWGrupach();  // last, because handlers may have changed the selection meanwhile
        } else {
            ZaznaczWyswietlane();
        }
        Invalidate();
    }
    if (!SelectedRows().ListaPusta() || !byloPusto) PoZmianieZaznaczenia();
}

// ---- The current group.

bool TQVListGrid::CalaGrupaZaznaczona() const {
    const TGrupaWierszy* grupa = DajBiezGrupe();
    return grupa && grupa->IleWierszy() == grupa->IleWybranych();
}

bool TQVListGrid::SaZaznaczWGrupie() const { return DajBiezGrupe() && DajBiezGrupe()->IleWybranych() > 0; }

void TQVListGrid::ZaznaczGrupe() {
    if (TGrupaWierszy* grupa = DajBiezGrupe()) ZaznaczWszystkie(grupa, false);
}

void TQVListGrid::AnulujGrupe() {
    if (!SaZaznaczWGrupie()) return;
    TGrupaWierszy& grupa = *DajBiezGrupe();
    for (TGrupaWierszy* wyzsza = grupa.Nadgrupa(); wyzsza; wyzsza = wyzsza->Nadgrupa())
        wyzsza->UstawIleWybranych(wyzsza->IleWybranych() - grupa.IleWybranych());
    grupa.DlaDrzewaGrup([this](TGrupaWierszy& czesc) {
        czesc.UstawIleWybranych(0);
        for (TObiektBazowy& obiekt : czesc.DajWiersze())
            FSelectedRows->UstawHurtem(obiekt, false);
    });
    FSelectedRows->Uporzadkuj();
    Invalidate();
    PoZmianieZaznaczenia();
}

// ---- Walking over the selected rows.

bool TQVListGrid::KolejnyZaznaczony(bool wGore) {
    TListaWskObiektow grupowane;
    const TListaBazowa* lista = SelectedRows().ListaPusta() ? nullptr : ListaRobocza(grupowane);
    if (!lista) return false;
    const auto* grupa = Jako<TGrupaWierszy>(CurGridItem());
    const TObiektBazowy* poczatek = grupa ? grupa->DajObiektGrupy() : CurListItem();
    int nr = poczatek ? lista->ZnajdzObiekt(*poczatek) : -1;
    if (grupa && !wGore) nr = std::max(nr - 1, -1);  // the group's own object is the next one
    const int krok = wGore ? -1 : 1;
    for (nr += krok; TObiektBazowy* obiekt = lista->GetObiekty(nr); nr += krok) {
        if (!GetObjectSelected(obiekt)) continue;
        SetCurListItem(obiekt);
        return true;
    }
    Pulpit().DzwiekSystemowy(u"SystemAsterisk"_s);
    return false;
}

TListaWskObiektow& TQVListGrid::DajListeWybranych(TListaWskObiektow& lista, bool biezacyGdyBrakWybr) const {
    lista.ZerujDane();
    const TQVLGSelectedRows& wybrane = SelectedRows();
    if (wybrane.ListaPusta()) {
        if (biezacyGdyBrakWybr && CurListItem()) lista.DodajObiekt(*CurListItem());
        return lista;
    }
    std::vector<bool> wyswietlany(wybrane.GetIleObiektow());
    std::vector<TObiektBazowy*> poKolei;
    for (TObiektBazowy& obiekt : wybrane.NaturalOrder()) {
        const int miejsce = wybrane.WyszukajTenObiekt(obiekt).Gdzie;
        if (!wyswietlany[miejsce]) poKolei.push_back(&obiekt);  // a list of others' objects may hold one twice
        wyswietlany[miejsce] = true;
    }
    lista.SetPojemnoscListy(wybrane.GetIleObiektow());
    for (int nr = 0; nr < wybrane.GetIleObiektow(); ++nr)
        if (!wyswietlany[nr]) lista.DodajObiekt(*wybrane.GetObiekty(nr));
    for (TObiektBazowy* obiekt : poKolei)
        lista.DodajObiekt(*obiekt);
    return lista;
}

bool TQVListGrid::WykonajDlaWybranych(const TFunWykonaj& funkcja, bool biezacyGdyBrakWybr) {
    TListaWskObiektow lista;
    std::deque<TPoleRefObiektu> zywe;  // the function may free objects whose turn has not come
    for (TObiektBazowy& obiekt : DajListeWybranych(lista, biezacyGdyBrakWybr))
        zywe.emplace_back(&obiekt);
    for (const TPoleRefObiektu& obiekt : zywe)
        if (obiekt.Wartosc() && !funkcja(*obiekt.Wartosc())) return false;
    return !zywe.empty();
}
