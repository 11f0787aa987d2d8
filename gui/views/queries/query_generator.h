// The window that writes a SELECT query from the fields that the user ticks.
#pragma once

#include "gui/forms/form.h"
#include "gui/kit/clock.h"

class TfrmDropDownList;
class TQVCheckBox;
class TQVEdit;
class TQVLabel;
class TQVMemo;
class TWidokDrzewaPol;

// `zapytanie` changes only with OK. `wybranePola`, unless it is empty, holds the ticked nodes before and after.
bool GenerujZapytanieObiektowe(const TKlasa& klasa, QString& zapytanie, std::vector<int>& wybranePola,
    bool kolumnaSzerokosci, bool wersjaDoWklejenia);

class TfrmGenerujObjQuery : public TQVForm {
    Q_OBJECT
public:
    static constexpr int SzukajPoMs = 500;

    TfrmGenerujObjQuery(const TKlasa& klasa, bool kolumnaSzerokosci, bool wersjaDoWklejenia);
    void GenerujTekst();

    TQVCheckBox* const cbxWersjaDoWklejenia;
    TQVEdit* const bedSzukaj;
    TWidokDrzewaPol* const vstDrzewoObiektu;
    TQVMemo* const memZapytanie;

protected:
    bool KlawiszDialogu(int klawisz, Qt::KeyboardModifiers mod) override;  // Esc first closes the list of hits
    bool event(QEvent* e) override;

private:
    void UtworzMenuDrzewa();
    void PodlaczSzukanie();
    void tmrSzukajTimer();
    void RozwinTrafienia();
    void ZwinTrafienia();
    void WejdzDoTrafien();
    void WybierzTrafienie();

    TQVLabel *labWybranych = nullptr, *labLinii = nullptr;
    QAction* FPrzyciskTrafien = nullptr;
    TTimer tmrSzukaj;
    const bool FWidocznyCBWersjaDoWklej, FWidocznaKolSzerPola;
    bool FWybranoOpisyKolumn = true, FWybranoSzerokoscKolumn = true;
    TfrmDropDownList* FOknoDropDownList = nullptr;  // made at the first search
    std::vector<int> FTrafienia;                    // the nodes of its items
    QString FPoprzSzukanyOpis;
};
