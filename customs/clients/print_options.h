// Which cards of a declaration are printed, and how.
#pragma once

#include "base/model/lists/lists.h"

class TOpcjeDrukuSAD : public TObiekt {
    KLASA(TOpcjeDrukuSAD, TObiekt);
    POLE(0, FlagiDostKart, TPoleByte);
    POLE(1, FlagiWybrKart, TPoleByte);
    POLE(2, KartaDlaKsieg, TPoleSmallint);
    POLE(3, GrupujWgKart, TPoleBoolean);
    POLE(4, PonowWybor, TPoleBoolean);
    POLE(5, DrukPouczen, TPoleBoolean);
    POLE(6, Dwustronnie, TPoleSmallint);
    POLE(7, WybrOpcja, TPoleSmallint);
    POLE(8, DrukNalezCelne, TPoleBoolean);
    POLE(9, DrukWszystPol, TPoleBoolean);

    // The cards are 1 to 8; any other one reads as false and cannot be set.
    bool DostepneKarty(int karta) const;
    void SetDostepneKarty(int karta, bool dostepna);
    bool WybraneKarty(int karta) const;
    void SetWybraneKarty(int karta, bool wybrana);
};

class TKonfExpSadDoPdf : public TOpcjeDrukuSAD {
    KLASA(TKonfExpSadDoPdf, TOpcjeDrukuSAD);
    POLE(10, TypSADu, TPoleString, .rozmiar = 1);
    POLE(11, TylkoPierwszeStrony, TPoleBoolean);
    POLE(12, CzcionkaDrukuPDF, TPoleString);

    // Adds the cards of this kind of declaration, or else of TypSADu, and chooses all that are available.
    void DajDefKonf(const QString& typSadu = {});
};
