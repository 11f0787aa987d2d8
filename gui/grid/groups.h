// The tree of groups of a grouped grid. A group holds either subgroups or rows; the root belongs to the grid.
#pragma once

#include "base/model/lists/value_lists.h"
#include "gui/grid/columns.h"
#include "gui/grid/rows.h"
#include <QRect>

class TDaneAgregowania;
class TListaGrupWierszy;
class TListaRefKolGrupuj;
class TWierszSum;

// One level of the grouping: a column, and those joined to it.
class TSekcjaGrupow : public TObiekt {
    KLASA(TSekcjaGrupow, TObiekt);
    POLE(0, NrSekcji, TPoleInteger);
    PODOBIEKT(1, KolGrupuj, TListaRefKolGrupuj);

    int PorownajObiekty(const TObiektBazowy& a, const TObiektBazowy& b) const;  // in the directions of the columns
};

class TListaSekcjiGrupow : public TListaTyp<TSekcjaGrupow> {
    LISTA(TListaSekcjiGrupow);
};

class TKolumnaGrupujaca : public TKolumnaGrida {
    KLASA(TKolumnaGrupujaca, TKolumnaGrida);
    POLE_REF(0, RefSekcja, TSekcjaGrupow);

    TSekcjaGrupow* Sekcja() const { return RefSekcja(); }
    QRect BtnRect;  // where its button and its join box stand in the group bar
    QRect JoinRect;
};

class TListaKolumnGrupujacych : public TListaTyp<TKolumnaGrupujaca, TListaKolumnGrida> {
    LISTA(TListaKolumnGrupujacych);
    int GdzieWstawicWgPoz(int pozX) const;  // the place of a column that is dropped there on the group bar
};

class TListaRefKolGrupuj : public TListaTyp<TKolumnaGrupujaca, TListaRefObiektow> {
    LISTA(TListaRefKolGrupuj);
};

// The rows of a leaf. Objects that end are only noted, however few: TGrupaWierszy::DajWiersze takes them out.
class TWierszeGrupy : public TListaWierszy {
    KLASA(TWierszeGrupy, TListaWierszy);
    void ZerujRefDo(TObiektBazowy& obiekt) override;
    void UstawKolejnosc(std::vector<TObiektBazowy*> teSameObiekty) { FObiekty = std::move(teSameObiekty); }
};

// What the display list is made of.
struct TUkladGrup {
    bool NumCiagla = false;                   // row numbers run on across groups
    TDaneAgregowania* DaneAgregow = nullptr;  // none: nothing is summed
    bool StopkiGrup = false;
    bool StopkiZamkGrup = false;
};

class TGrupaWierszy : public TSpecElemDispListy {
    KLASA(TGrupaWierszy, TSpecElemDispListy);
    PODOBIEKT(0, Podgrupy, TListaGrupWierszy);
    POLE(1, Otwarta, TPoleBoolean);
    POLE(2, IleWierszy, TPoleInteger);  // with those of the subgroups; no value for 0, as in the next
    POLE(3, IleWybranych, TPoleInteger);
    PODOBIEKT(4, Wiersze, TWierszeGrupy);  // read it by DajWiersze
    POLE_WSK(5, WskSekcjaGrupow, TSekcjaGrupow);
    PODOBIEKT(6, WierszSum, TWierszSum);

    TSekcjaGrupow* SekcjaGrupow() const { return WskSekcjaGrupow(); }  // none for the root
    TGrupaWierszy* Nadgrupa() const { return DajRodzica<TGrupaWierszy>(); }
    int Poziom() const { return SekcjaGrupow() ? SekcjaGrupow()->NrSekcji() : -1; }
    bool MaPodgrupy() const;
    TWierszeGrupy& DajWiersze() const;
    QString OpisTekstowy() const override;  // "wiersze=12, wybrano=3"

    // One object stands for the group: all have the same key. None for an empty group.
    TObiektBazowy* DajObiektGrupy() const;
    TObiektBazowy* DajOstObiektGrupy() const;
    void DajGrupowaneObiekty(TListaWskObiektow& lista) const;  // appends those of open and closed groups, in order
    // The same with their row numbers, perhaps only the selected ones, perhaps with a group's row before its objects.
    // Whether anything was appended.
    bool DajGrupowaneObiekty(TListaWskObiektow& lista, TPoleIntList& numWierszy, bool numCiagla,
        const TListaRefObiektow* wybrane, bool zNaglowkami, int ostLp = 0);

    TZnalezione ZnajdzPodgrupeDla(TObiektBazowy& obiekt) const;  // or else the place where its group belongs
    TGrupaWierszy& DodajPodgrupe(TSekcjaGrupow& sekcja, int gdzie = NaKoniec);
    void UsunPustePodgrupy();
    void PosortujGrupy();
    void PosortujWiersze(const TFunPorownania& porownaj);  // of all leaves

    void DlaDrzewaGrup(const std::function<void(TGrupaWierszy&)>& krok);        // this one first
    bool OtworzZamknijPodgrupy(bool otworz);                                    // whether any has changed
    bool ZnajdzIOtworzGrupy(const TObiektBazowy& obiekt, bool& otwarto);        // whether the object was found
    bool OtworzGrupyWgListyRef(const TListaRefObiektow& lista, bool& otwarto);  // whether any of them was found
    bool OtworzGrupyWgListy(const TListaBazowa& lista, bool& otwarto);
    bool SaOtwarteGrupy() const { return JestPodgrupa(true); }
    bool SaZamknieteGrupy() const { return JestPodgrupa(false); }

    int OdswiezIleWierszy();
    int OdswiezIleWybranych(const TListaRefObiektow& wybrane);
    int IleWierszyWidac() const;  // a closed subgroup counts as one
    bool ZawieraObiekty(const TListaRefObiektow& lista) const;
    void PoZmianieWybranych(bool wybrany) { UstawIleWybranych(IleWybranych() + (wybrany ? 1 : -1)); }
    void UstawIleWybranych(int ile) { ile > 0 ? SetIleWybranych(ile) : SetMaWartosc(nrIleWybranych, false); }

    // ---- The display list and the summary rows (group_rows.cpp).
    void DopiszDoDisplisty(
        TListaWskObiektow& lista, TPoleIntList& numery, const TUkladGrup& uklad, TWierszSum* sumyRodzica);
    TWierszSum* PrzygotujWierszSum(TDaneAgregowania* dane);  // emptied; none without the data
    void AgregujGrupe(TDaneAgregowania& dane, TWierszSum* sumyRodzica);
    void UsunAgregat(int ktory);

private:
    bool JestPodgrupa(bool otwarta) const;
};

class TListaGrupWierszy : public TListaTyp<TGrupaWierszy> {
    LISTA(TListaGrupWierszy);
};

class TDaneGrupowania : public TGrupaWierszy {
    KLASA(TDaneGrupowania, TGrupaWierszy);
    PODOBIEKT(7, KolumnyGrupuj, TListaKolumnGrupujacych);
    POLE(8, DanePrzycOk, TPoleBoolean);  // the buttons of the group bar are laid out
    PODOBIEKT(9, SekcjeGrupow, TListaSekcjiGrupow);
    PODOBIEKT(10, NumWierszy, TPoleIntList);  // the row number of each element of the display list

    TZdarzenie<void()> OnUbylWiersz;  // runs while a grouped object ends, so it must not read the tree

    TZnalezione JestKolGrida(const TQVLGColumn* kolumna) { return KolumnyGrupuj().JestKolGrida(kolumna); }
    TKolumnaGrupujaca* DajKolumne(QPoint punkt);  // whose button in the group bar is there
    TKolumnaGrupujaca* DajJoinBox(QPoint punkt);

    void WyznaczSekcjeGrupow();  // only while there are no groups: they point at their levels
    void DodajDoGrupowania(TObiektBazowy& obiekt, bool wybrany);
    void OdswiezDispListe(TListaWskObiektow& lista, const TUkladGrup& uklad);

    // These two read each field once, so they are for grids without OnCompareFields. The first needs an empty tree.
    void PogrupujWgRang(const std::vector<TObiektBazowy*>& obiekty);
    void PosortujWierszeWgRang(const std::vector<TQVLGColumn*>& kolumny);

    void PrzedGrupowaniem() { ZerujDaneOprocz({nrKolumnyGrupuj, nrSekcjeGrupow}); }
    bool OtworzGrupyObiektu(const TObiektBazowy& obiekt);  // whether any had to be opened
    bool OtworzGrupyObiektow(const TListaBazowa& lista);
};
