/*
 * Keeps the tree of groups and answers questions about it. WyznaczSekcjeGrupow first turns the
 * grouping columns into levels, and the groups then point at those. Objects sit in the leaves,
 * while counts, searches and opening work by recursion from a group down through its subgroups.
 * Row and selection counts are stored in the groups, so they must be refreshed after the tree
 * changes and before anything that numbers rows. Ended objects are noted first and taken out when
 * the leaf is next read.
 */
#include "gui/grid/groups.h"
#include "gui/grid/row_order.h"
#include "gui/grid/summaries.h"
#include <unordered_set>

KLASA_DEF(TSekcjaGrupow);            // not registered: never stored
LISTA_DEF(TListaSekcjiGrupow);       // not registered: never stored
KLASA_DEF(TKolumnaGrupujaca);        // not registered: never stored
LISTA_DEF(TListaKolumnGrupujacych);  // not registered: never stored
LISTA_DEF(TListaRefKolGrupuj);       // not registered: never stored
KLASA_DEF(TWierszeGrupy);            // not registered: never stored
KLASA_DEF(TGrupaWierszy);            // not registered: never stored
LISTA_DEF(TListaGrupWierszy);        // not registered: never stored
KLASA_DEF(TDaneGrupowania);          // not registered: never stored

// ---- Levels and grouping columns.

int TSekcjaGrupow::PorownajObiekty(const TObiektBazowy& a, const TObiektBazowy& b) const {
    // Gives null past the last column, so the comparison can ask for columns by number without
    // knowing how many there are.
    const auto kolumnaNr = [this](int nr) {
        const TKolumnaGrupujaca* kolumna = KolGrupujLubNic() ? (*KolGrupujLubNic())[nr] : nullptr;
        return kolumna ? kolumna->KolGrida : nullptr;
    };
    return PorownajWgKolumn(kolumnaNr, a, b);
}

void TDaneGrupowania::WyznaczSekcjeGrupow() {
    SekcjeGrupow().ZerujDane();
    TSekcjaGrupow* sekcja = nullptr;
    for (TKolumnaGrupujaca& kolumna : KolumnyGrupuj()) {
        // The first column opens a level even if it is marked as joined. Columns A, B joined to A,
        // and C give level 0 with A and B, and level 1 with C.
        if (!sekcja || !kolumna.KolGrida->JoinToPrev()) {
            sekcja = &SekcjeGrupow().Dodaj();
            // The number equals the index in SekcjeGrupow, which PogrupujWgRang relies on.
            sekcja->SetNrSekcji(SekcjeGrupow().GetIleObiektow() - 1);
        }
        sekcja->KolGrupuj().DodajObiekt(kolumna);
        kolumna.SetRefSekcja(sekcja);
    }
}

int TListaKolumnGrupujacych::GdzieWstawicWgPoz(int pozX) const {
    int nr = 0;
    // Counts the buttons whose middle lies left of pozX, so they must stand from left to right.
    // With buttons at 0 and 50, each 40 wide, the middles are 20 and 70: 30 gives place 1, and 100
    // gives 2, the end.
    while ((*this)[nr] && (*this)[nr]->BtnRect.left() + (*this)[nr]->BtnRect.width() / 2 < pozX)
        ++nr;
    return nr;
}

TKolumnaGrupujaca* TDaneGrupowania::DajKolumne(QPoint punkt) {
    for (TKolumnaGrupujaca& kolumna : KolumnyGrupuj())
        if (kolumna.BtnRect.contains(punkt)) return &kolumna;
    return nullptr;
}

TKolumnaGrupujaca* TDaneGrupowania::DajJoinBox(QPoint punkt) {
    // Starts at 1, since the first column has no column before it to join.
    for (int nr = 1; TKolumnaGrupujaca* kolumna = KolumnyGrupuj()[nr]; ++nr)
        if (kolumna->JoinRect.contains(punkt)) return kolumna;
    return nullptr;
}

// ---- The objects of a group.

void TWierszeGrupy::ZerujRefDo(TObiektBazowy& obiekt) {
    // PosortujWiersze compares this count before and after to learn that its copied pointers can
    // no longer be used.
    ++FIleUbylo;
    WykreslPozniej(obiekt);
    // A leaf outside a grouping tree has no root to tell.
    const auto* korzen = DajRodzica<TDaneGrupowania>();
    if (korzen && korzen->OnUbylWiersz) korzen->OnUbylWiersz();
}

// An empty list of subgroups counts as none, so such a group is treated as a leaf.
bool TGrupaWierszy::MaPodgrupy() const { return PodgrupyLubNic() && !PodgrupyLubNic()->ListaPusta(); }

TWierszeGrupy& TGrupaWierszy::DajWiersze() const {
    TWierszeGrupy& wiersze = const_cast<TGrupaWierszy*>(this)->Wiersze();
    // Takes out the ended objects before anyone sees the list, which is why even a const reader
    // changes it.
    wiersze.Uporzadkuj();
    return wiersze;
}

QString TGrupaWierszy::OpisTekstowy() const {
    QStringList czesci;
    if (MaPodgrupy()) czesci += u"podgrupy="_s + QString::number(PodgrupyLubNic()->GetIleObiektow());
    if (IleWierszy() > 0) czesci += u"wiersze="_s + QString::number(IleWierszy());
    if (IleWybranych() > 0) czesci += u"wybrano="_s + QString::number(IleWybranych());
    return czesci.join(u", ");
}

TObiektBazowy* TGrupaWierszy::DajObiektGrupy() const {
    // A leaf gives its first row. A group with subgroups takes the last object of the first
    // subgroup that has one, so empty subgroups do not hide the others.
    if (!MaPodgrupy()) return DajWiersze().GetObiekty(0);
    for (const TGrupaWierszy& podgrupa : *PodgrupyLubNic())
        if (TObiektBazowy* obiekt = podgrupa.DajOstObiektGrupy()) return obiekt;
    return nullptr;
}

TObiektBazowy* TGrupaWierszy::DajOstObiektGrupy() const {
    // An empty leaf asks for index -1, so GetObiekty must answer that with null.
    if (!MaPodgrupy()) return DajWiersze().GetObiekty(DajWiersze().GetIleObiektow() - 1);
    for (const TGrupaWierszy& podgrupa : PodgrupyLubNic()->OdKonca())
        if (TObiektBazowy* obiekt = podgrupa.DajOstObiektGrupy()) return obiekt;
    return nullptr;
}

void TGrupaWierszy::DajGrupowaneObiekty(TListaWskObiektow& lista) const {
    if (MaPodgrupy()) {
        for (const TGrupaWierszy& podgrupa : *PodgrupyLubNic())
            podgrupa.DajGrupowaneObiekty(lista);
    } else {
        for (TObiektBazowy& obiekt : DajWiersze())
            lista.DodajObiekt(obiekt);
    }
}

// It walks the shorter list and asks each object about the other one.
static int IleWspolnych(const TListaRefObiektow& a, const TListaRefObiektow& b) {
    // With 3 selected objects and a leaf of 10000 rows, 3 objects are asked.
    const bool aKrotsza = a.GetIleObiektow() < b.GetIleObiektow();
    int ile = 0;
    for (const TObiektBazowy& obiekt : aKrotsza ? a : b)
        ile += obiekt.MaRefOd(aKrotsza ? b : a);
    return ile;
}

bool TGrupaWierszy::ZawieraObiekty(const TListaRefObiektow& lista) const {
    if (!MaPodgrupy()) return IleWspolnych(DajWiersze(), lista) > 0;
    for (const TGrupaWierszy& podgrupa : *PodgrupyLubNic())
        if (podgrupa.ZawieraObiekty(lista)) return true;
    return false;
}

bool TGrupaWierszy::DajGrupowaneObiekty(TListaWskObiektow& lista, TPoleIntList& numWierszy, bool numCiagla,
    const TListaRefObiektow* wybrane, bool zNaglowkami, int ostLp) {
    const int bylo = lista.GetIleObiektow();
    if (!MaPodgrupy()) {
        for (TObiektBazowy& obiekt : DajWiersze()) {
            // Counts before the filter, so a selected row keeps its place in the group: if only
            // the third row is selected, it gets 3.
            ++ostLp;
            if (wybrane && !obiekt.MaRefOd(*wybrane)) continue;
            lista.DodajObiekt(obiekt);
            numWierszy.DodajWartosc(ostLp);
        }
        return lista.GetIleObiektow() > bylo;
    }
    for (TGrupaWierszy& podgrupa : Podgrupy()) {
        // The heading is put in afterwards, at this place, because only then is it known whether
        // the subgroup gave any objects. The number list has its own start, as the two lists may
        // arrive with different lengths.
        const int poczatek = lista.GetIleObiektow();
        const int poczatekNumerow = numWierszy.Rozmiar();
        if (podgrupa.DajGrupowaneObiekty(lista, numWierszy, numCiagla, wybrane, zNaglowkami, ostLp) && zNaglowkami) {
            lista.DodajObiekt(podgrupa, poczatek);
            numWierszy.DodajWartosc(0, poczatekNumerow);
        }
        // ostLp is passed by value, so what the subgroup counted does not come back. The whole
        // IleWierszy is added, with unselected rows: after a subgroup of 3 rows the next one
        // starts at 4.
        if (numCiagla) ostLp += podgrupa.IleWierszy();
    }
    return lista.GetIleObiektow() > bylo;
}

// ---- Counting.

int TGrupaWierszy::OdswiezIleWierszy() {
    // Only a leaf counts its own rows; a parent adds up what its subgroups return, and they store
    // their counts on the way.
    int ile = MaPodgrupy() ? 0 : DajWiersze().GetIleObiektow();
    for (TGrupaWierszy& podgrupa : Podgrupy())
        ile += podgrupa.OdswiezIleWierszy();
    ile > 0 ? SetIleWierszy(ile) : SetMaWartosc(nrIleWierszy, false);
    return ile;
}

int TGrupaWierszy::OdswiezIleWybranych(const TListaRefObiektow& wybrane) {
    int ile = MaPodgrupy() ? 0 : IleWspolnych(DajWiersze(), wybrane);
    for (TGrupaWierszy& podgrupa : Podgrupy())
        ile += podgrupa.OdswiezIleWybranych(wybrane);
    UstawIleWybranych(ile);
    return ile;
}

int TGrupaWierszy::IleWierszyWidac() const {
    if (!MaPodgrupy()) return DajWiersze().GetIleObiektow();
    int ile = 0;
    // The heading of an open subgroup is not counted: a closed subgroup beside an open leaf of 5
    // rows gives 6.
    for (const TGrupaWierszy& podgrupa : *PodgrupyLubNic())
        ile += podgrupa.Otwarta() ? podgrupa.IleWierszyWidac() : 1;
    return ile;
}

// ---- Opening and closing.

bool TGrupaWierszy::JestPodgrupa(bool otwarta) const {
    if (!MaPodgrupy()) return false;
    // Looks inside closed subgroups too, so an open group hidden in a closed one still counts.
    for (const TGrupaWierszy& podgrupa : *PodgrupyLubNic())
        if (podgrupa.Otwarta() == otwarta || podgrupa.JestPodgrupa(otwarta)) return true;
    return false;
}

void TGrupaWierszy::DlaDrzewaGrup(const std::function<void(TGrupaWierszy&)>& krok) {
    krok(*this);
    // Checked after the step, so the step may change the subgroups of the group it is given.
    if (!MaPodgrupy()) return;
    for (TGrupaWierszy& podgrupa : Podgrupy())
        podgrupa.DlaDrzewaGrup(krok);
}

static void UstawOtwarta(TGrupaWierszy& grupa, bool otwarta, bool& zmieniono) {
    // The flag is only ever raised, so one variable can gather the changes of a whole walk.
    if (grupa.Otwarta() == otwarta) return;
    grupa.SetOtwarta(otwarta);
    zmieniono = true;
}

bool TGrupaWierszy::OtworzZamknijPodgrupy(bool otworz) {
    bool zmieniono = false;
    DlaDrzewaGrup([&](TGrupaWierszy& grupa) {
        // The group it is called on keeps its own state.
        if (&grupa != this) UstawOtwarta(grupa, otworz, zmieniono);
    });
    return zmieniono;
}

// Opens the way to each leaf whose rows pass the test.
static bool OtworzDoLisci(TGrupaWierszy& grupa, bool& otwarto, const auto& szukany) {
    if (!grupa.MaPodgrupy()) return szukany(grupa.DajWiersze());
    bool znaleziono = false;
    // Goes on after a hit, as the objects sought may lie in several leaves. A subgroup is opened
    // only when something was found under it; the starting group is left as it is.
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
    return OtworzDoLisci(
        *this, otwarto, [&](const TListaRefObiektow& wiersze) { return IleWspolnych(wiersze, lista) > 0; });
}

bool TGrupaWierszy::OtworzGrupyWgListy(const TListaBazowa& lista, bool& otwarto) {
    // A plain list holds no references that its objects could be asked about, so they are looked
    // up by address. The set is built once for all leaves.
    std::unordered_set<const TObiektBazowy*> szukane;
    for (const TObiektBazowy& obiekt : lista)
        szukane.insert(&obiekt);
    return OtworzDoLisci(*this, otwarto, [&](const TListaWierszy& wiersze) {
        return std::ranges::any_of(
            wiersze.Obiekty(), [&](const TObiektBazowy* obiekt) { return szukane.contains(obiekt); });
    });
}

bool TDaneGrupowania::OtworzGrupyObiektow(const TListaBazowa& lista) {
    bool otwarto = false;
    const auto* referencje = Jako<TListaRefObiektow>(&lista);
    referencje ? OtworzGrupyWgListyRef(*referencje, otwarto) : OtworzGrupyWgListy(lista, otwarto);
    return otwarto;
}

bool TDaneGrupowania::OtworzGrupyObiektu(const TObiektBazowy& obiekt) {
    bool otwarto = false;
    // An object that is found with its way already open gives false.
    return ZnajdzIOtworzGrupy(obiekt, otwarto) && otwarto;
}
