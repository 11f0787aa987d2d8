// The window with the ways of copying that are saved for one grid: the user's own, and those that others share.
#pragma once

#include "base/records/copy_options.h"
#include "gui/forms/form.h"

class TQVButton;
class TQVListGrid;
class TQVPageControl;

class TOknoEdytujKonfKopiowDlaGrida : public TQVForm {
    Q_OBJECT
public:
    TOknoEdytujKonfKopiowDlaGrida();

    // `zGrida` tells the columns of the grid, when they are known.
    void RozpakujDane(const TKonfKopiowDlaGrida& konf, const TOpcjeKopiowDlaGrida* zGrida, bool podglad);
    void SpakujDane(TKonfKopiowDlaGrida& konf) const { konf.KopiujDane(FKonf); }

protected:
    void DoShow() override;

private:
    struct TLista {
        TQVListGrid* Grid = nullptr;
        TQVButton *Edytuj = nullptr, *WGore = nullptr, *WDol = nullptr;
    };

    TLista NowaLista(const QString& nazwa, const QString& napisEdycji);
    TQVButton* Przycisk(const QString& nazwa, const QString& napis, const std::function<void()>& akcja);
    void KlawiszWlasnych(QWidget&, int& klawisz, Qt::KeyboardModifiers shift);
    void UstawDostepnosc();
    bool EdytujOpcje(TOpcjeKopiowDlaGrida& opcje, bool podglad);
    void Dodaj();
    void Edytuj(TQVListGrid& grid);
    void Usun();
    void ZmienNazwe();

    TKonfKopiowDlaGrida FKonf;
    TListaDaneKolumny FKolumnyGrida;
    TLista FWlasne, FCudze;
    TQVButton *FDodaj = nullptr, *FUsun = nullptr, *FZmienNazwe = nullptr;
    TQVPageControl* FStrony = nullptr;
    bool FPodglad = false;
};

bool EdytujKonfKopiowDlaGrida(TPole& konf, bool podglad, TObiektBazowy* opcjeZGrida);  // for the class kernel
