// What ties a list grid to objects of others: its selection and its link to the shown list.
#pragma once

#include "gui/grid/rows.h"

class TQVListGrid;
class TQVLGSelectedRows;

// Walks the selected objects in the order of the rows. The loop may remove the current object from the shown list.
class TEnumNaturalOrder {
public:
    explicit TEnumNaturalOrder(const TQVLGSelectedRows& wybrane) : FSelRows(wybrane) { ++*this; }
    TObiektBazowy& operator*() const { return *FCurrent; }
    void operator++();
    bool operator!=(std::default_sentinel_t) const { return FCurrent; }

private:
    const TQVLGSelectedRows& FSelRows;
    int FKtory = 0;
    TObiektBazowy* FCurrent = nullptr;
};

class TQVLGNaturalOrder {
public:
    explicit TQVLGNaturalOrder(const TQVLGSelectedRows& wybrane) : FSelRows(wybrane) {}
    TEnumNaturalOrder begin() const { return TEnumNaturalOrder(FSelRows); }
    std::default_sentinel_t end() const { return {}; }

private:
    const TQVLGSelectedRows& FSelRows;
};

// The selected objects, each once, in the order of their addresses. Only emptying the list, and the end of a selected
// object, reach the grid by themselves: after other changes call OdswiezPoZmianie.
class TQVLGSelectedRows : public TListaWierszy {
    KLASA(TQVLGSelectedRows, TListaWierszy);

    TQVListGrid* Grid = nullptr;

    void DodajObiekt(TObiektBazowy& obiekt, int gdzie = NaKoniec) override;  // the address decides where
    void InheritedDodajObiekt(TObiektBazowy& obiekt, int gdzie) { TListaWierszy::DodajObiekt(obiekt, gdzie); }
    TObiektBazowy* UsunTenObiekt(TObiektBazowy& obiekt);  // none when it was not selected

    // For many objects in a row, with Uporzadkuj after the last. Whether the object's state changed.
    bool UstawHurtem(TObiektBazowy& obiekt, bool zaznaczony);
    void Uporzadkuj() override;

    void ZerujDane() override;
    void ZerujRefDo(TObiektBazowy& obiekt) override;
    void WykonajKopiowanie(const TObiektBazowy& zrodlo, TKopierDanych& kopier) override;
    void OdswiezPoZmianie();
    TQVLGNaturalOrder NaturalOrder() const { return TQVLGNaturalOrder(*this); }

protected:
    void Porzuc(TObiektBazowy& obiekt) override { obiekt.UsunReferencje(*this); }

private:
    bool FDopisano = false;  // the end of the list is not in order yet
};

class TQVLGLinkDoListy : public TPoleRefObiektu {
public:
    explicit TQVLGLinkDoListy(TQVListGrid& grid) : FGrid(grid) {}
    TListaBazowa* GetLista() const { return static_cast<TListaBazowa*>(Wartosc()); }
    void SetLista(TListaBazowa* lista);
    void ZerujRefDo(TObiektBazowy& obiekt) override;
    std::recursive_mutex* Zamek() const override { return nullptr; }  // a grid lives on the main thread

private:
    TQVListGrid& FGrid;
};
