// The tree of groups of a grouped grid. A group holds either subgroups or rows; the root belongs to the grid.
#pragma once

#include "base/model/lists/value_lists.h"
#include "gui/grid/columns.h"
#include "gui/grid/rows.h"
#include <QRect>

class TListaGrupWierszy;
class TListaRefKolGrupuj;
class TWierszSum;

// One level of the grouping: a column, and those joined to it.
class TSekcjaGrupow : public TObiekt {
    KLASA(TSekcjaGrupow, TObiekt);
    POLE(0, NrSekcji, TPoleInteger);
    PODOBIEKT(1, KolGrupuj, TListaRefKolGrupuj);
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
};

class TListaRefKolGrupuj : public TListaTyp<TKolumnaGrupujaca, TListaRefObiektow> {
    LISTA(TListaRefKolGrupuj);
};

class TGrupaWierszy : public TSpecElemDispListy {
    KLASA(TGrupaWierszy, TSpecElemDispListy);
    PODOBIEKT(0, Podgrupy, TListaGrupWierszy);
    POLE(1, Otwarta, TPoleBoolean);
    POLE(2, IleWierszy, TPoleInteger);  // with those of the subgroups; no value for 0, as in the next
    POLE(3, IleWybranych, TPoleInteger);
    PODOBIEKT(4, Wiersze, TListaRefObiektow);
    POLE_WSK(5, WskSekcjaGrupow, TSekcjaGrupow);
    PODOBIEKT(6, WierszSum, TWierszSum);

    TSekcjaGrupow* SekcjaGrupow() const { return WskSekcjaGrupow(); }  // none for the root
    TGrupaWierszy* Nadgrupa() const { return DajRodzica<TGrupaWierszy>(); }
    bool MaPodgrupy() const { return GetMaWartosc(nrPodgrupy); }

    // One object stands for the group: all have the same key. None for an empty group.
    TObiektBazowy* DajObiektGrupy() const;
    TObiektBazowy* DajOstObiektGrupy() const;
    void DajGrupowaneObiekty(TListaWskObiektow& lista) const;  // appends those of open and closed groups, in order

    void DlaDrzewaGrup(const std::function<void(TGrupaWierszy&)>& krok);        // this one first
    bool OtworzZamknijPodgrupy(bool otworz);                                    // whether any has changed
    bool ZnajdzIOtworzGrupy(const TObiektBazowy& obiekt, bool& otwarto);        // whether the object was found
    bool OtworzGrupyWgListyRef(const TListaRefObiektow& lista, bool& otwarto);  // whether any of them was found
    void PoZmianieWybranych(bool wybrany) { UstawIleWybranych(IleWybranych() + (wybrany ? 1 : -1)); }
    void UstawIleWybranych(int ile) { ile > 0 ? SetIleWybranych(ile) : SetMaWartosc(nrIleWybranych, false); }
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

    void PrzedGrupowaniem() { ZerujDaneOprocz({nrKolumnyGrupuj, nrSekcjeGrupow}); }
    bool OtworzGrupyObiektu(const TObiektBazowy& obiekt);  // whether any had to be opened
};
