// The window in which the user says what to copy from a grid, and where to.
#pragma once

#include "base/records/copy_options.h"
#include "gui/forms/form.h"

class QAbstractButton;
class TQVExtEdit;
class TRamkaWybierzElem;

class TOknoOpcjeKopiujDoSchowka : public TQVForm {
    Q_OBJECT
public:
    TOknoOpcjeKopiujDoSchowka();

    void RozpakujDane(const TOpcjeKopiowDlaGrida& opcje);
    void SpakujDane(TOpcjeKopiowDlaGrida& opcje);

private:
    void RozpakujKolumny();
    void PoZmianieCelu();
    void UstawDostepnosc();

    TOpcjeKopiowDlaGrida FOpcje;  // the frame's elements point into it
    QAbstractButton *FWskazany, *FZaznaczone, *FWszystkie, *FSchowek, *FExcel, *FCSV;
    QAbstractButton *FOtworz, *FBezNazw, *FZNaglowkami, *FJedenWiersz, *FWybraneKolumny, *FDopisz, *FPubliczna;
    TQVExtEdit* FSeparator;
    TRamkaWybierzElem* FKolumny;
};

bool EdytujOpcjeKopiowania(TPole& opcje, bool podglad, TObiektBazowy* parametry);  // for the class kernel
