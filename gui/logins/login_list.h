// A list of login options in a frame, and the window in which it is edited or one of its entries is chosen.
#pragma once

#include "gui/forms/form.h"

class TListaOpcjiLogow;
class TOpcjeLogow;
class TQVButton;
class TQVListGrid;

class TfraEdycjaListyOpcjiLogow : public TQVFrameBazowa {
    Q_OBJECT
public:
    TfraEdycjaListyOpcjiLogow();
    ~TfraEdycjaListyOpcjiLogow() override;

    // The frame works on a copy. The entry with the name of `opcje` becomes the current one.
    void RozpakujDane(bool podglad, const TListaOpcjiLogow& lista, const TOpcjeLogow* opcje);
    void SpakujDane(TListaOpcjiLogow& lista, TOpcjeLogow* opcje) const;  // in view mode the list stays as it was

    TZdarzenie<void()> OnWybor;  // a double click or Enter; without it they edit the entry
    TZdarzenie<void(bool pusta)> OnZmianaListy;

private:
    void ZbudujMenu();
    TOpcjeLogow* Biezace() const;
    std::unique_ptr<TOpcjeLogow> NoweOpcje() const;
    void Odswiez(TObiektBazowy* biezace = nullptr);
    void Dodaj();
    void Edytuj();
    void Usun();
    void ZmienNazwe();
    void Przenies(int oIle);
    void Wklej();
    void Eksportuj();
    void Importuj();
    void Wybierz() { OnWybor ? OnWybor() : Edytuj(); }
    void KlawiszListy(QWidget&, int& klawisz, Qt::KeyboardModifiers mod);

    std::unique_ptr<TListaOpcjiLogow> FLista;
    bool FPodglad = false;
    TQVListGrid* lgrLista = nullptr;
    TQVButton *butDodaj = nullptr, *butEdytuj = nullptr, *butUsun = nullptr, *butZmienNazwe = nullptr;
    TQVButton *butWGore = nullptr, *butWDol = nullptr;
};

class TOknoEdytujListeOpcjiLogow : public TQVForm {
    Q_OBJECT
public:
    explicit TOknoEdytujListeOpcjiLogow(bool wybor);

    // Shows the window; true after OK. `opcje` name the proposed entry and take the chosen one.
    bool Wykonaj(TListaOpcjiLogow& lista, TOpcjeLogow* opcje, bool podglad, bool bezAnulowania = false);

    const bool Wybor;

private:
    TfraEdycjaListyOpcjiLogow* fraLista = nullptr;
    TQVButton *butOk = nullptr, *butAnuluj = nullptr;
};
