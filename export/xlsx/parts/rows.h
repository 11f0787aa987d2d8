// The rows of a sheet in the order of their numbers.
#pragma once

#include "base/model/lists/lists.h"
#include "export/xlsx/parts/cells.h"

class TSheetDataRowBase : public TObiekt {
    KLASA(TSheetDataRowBase, TObiekt);
    POLE(0, r, TPoleInteger, .atrybut = true);
};

class TSheetDataRow : public TSheetDataRowBase {
    KLASA(TSheetDataRow, TSheetDataRowBase);
    POLE(1, spans, TPoleString, .atrybut = true);
    POLE(2, s, TPoleInteger, .atrybut = true);
    POLE(3, customFormat, TPoleString, .atrybut = true);
    PODOBIEKT(4, c, TListaSheetDataRowC);
    POLE(5, ht, TPoleDouble, .atrybut = true);
    POLE(6, dyDescent, TPoleDouble, .xml = u"x14ac:dyDescent", .atrybut = true);
    POLE(7, customHeight, TPoleString, .atrybut = true);

    // Cells without addresses stand side by side, from the first column that `spans` names.
    int KolumnaCelki(int nrCelki);
    TSheetDataRowC* ZnajdzCelke(int kolumna);
    TSheetDataRowC& DajCelke(int kolumna);  // makes a missing one, which may move the others in memory
    void UsunCelke(int kolumna);

    bool Niepusty() const;                                 // whether a cell has a value
    qint64 PozWPliku() const { return FPozWPliku; }        // 0 unless the row was only passed over
    void ZwolnijPamiecCelek() { ZerujDaneOprocz({nrr}); }  // only the number stays
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;

private:
    bool MaAdresy();
    void NadajAdresy();
    void Przejrzyj(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu);

    qint64 FPozWPliku = 0;
    bool FNiepusty = false;
};

class TListaSheetDataRow : public TListaTyp<TSheetDataRow> {
    LISTA(TListaSheetDataRow);

    TZnalezione WyszukajWiersz(int nrWiersza) const;
    void WykonajOdczytXML(TOdczytywaczXML& odczytywacz, QByteArrayView nazwaObiektu) override;
};

class TSheetData : public TObiekt {
    KLASA(TSheetData, TObiekt);
    PODOBIEKT(0, row, TListaSheetDataRow);

    bool PoleNiepuste(int nrPola) const override;  // a sheet must have this element, even an empty one
};
