// The lists in which a grid keeps the objects of its rows. They stay quick when a million of these objects end.
#pragma once

#include "base/model/lists/lists.h"
#include <unordered_map>

// An element of the display list that is no object of the shown list. It is never selected.
class TSpecElemDispListy : public TObiekt {
    KLASA(TSpecElemDispListy, TObiekt);
};

// A summary row. It never becomes the current row.
class TStopka : public TSpecElemDispListy {
    KLASA(TStopka, TSpecElemDispListy);
};

// An object that ends leaves the list at once. But when thousands end in a row, a long list only notes them and looks
// empty until Uporzadkuj takes them out together. The grid calls that whenever it hands the list out: ask it anew.
class TListaWierszy : public TListaRefObiektow {
    KLASA(TListaWierszy, TListaRefObiektow);

    virtual void Uporzadkuj();
    bool Zawiera(const TObiektBazowy& obiekt) const { return obiekt.MaRefOd(*this); }  // without a search
    int IleUbylo() const { return FIleUbylo; }  // changes whenever an object ends or the list is emptied
    const std::vector<TObiektBazowy*>& Obiekty() const { return FObiekty; }

    void DodajObiekt(TObiektBazowy& obiekt, int gdzie = NaKoniec) override;
    void ZerujDane() override;
    void ZerujRefDo(TObiektBazowy& obiekt) override;

protected:
    void Wykresl(TObiektBazowy& obiekt);
    void WykreslPozniej(TObiektBazowy& obiekt);
    bool SaOdlozone() const { return !FOdlozone.empty(); }

    int FIleUbylo = 0;

private:
    std::vector<TObiektBazowy*> FOdlozone;  // the content, while the list looks empty
    std::vector<TObiektBazowy*> FWykreslone;
    qint64 FPrzejrzano = 0;  // elements walked over by single removals since the last Uporzadkuj
};

// The display list of a grid that sorts, filters or groups. It knows where its group rows and summary rows stand.
// Fill it by DodajObiekt and empty it by ZerujDane.
class TIndeksListy : public TListaWierszy {
    KLASA(TIndeksListy, TListaWierszy);

    TZdarzenie<void()> OnUbylWiersz;  // runs while the object ends, so it must not read the list

    void DodajObiekt(TObiektBazowy& obiekt, int gdzie = NaKoniec) override;
    void ZerujDane() override;
    void ZerujRefDo(TObiektBazowy& obiekt) override;
    void UstawKolejnosc(std::vector<TObiektBazowy*> teSameObiekty);

    // Indices in ascending order.
    const std::vector<int>& MiejscaGrup();
    const std::vector<int>& MiejscaStopek();

private:
    void Zapisz(const TObiektBazowy& obiekt, int nr);
    void SpiszMiejsca();

    std::vector<int> FGrupy;
    std::vector<int> FStopki;
    bool FMiejscaOk = true;
};

// Finds objects in a list that may change without notice. Single questions walk the list, many build a map.
class TMiejscaWierszy {
public:
    int Znajdz(const TListaBazowa& lista, const TObiektBazowy& obiekt);  // -1: not there
    void Zapomnij();

private:
    std::unordered_map<const TObiektBazowy*, int> FMiejsca;
    int FIlePrzejsc = 0;
};
