// The window behind the menu command "Zorvan...": the closing records, the newest first, with filters and the commands
// that show, expire, reopen and delete them.
#pragma once

#include "gui/views/filtered_view.h"
#include "gui/views/view_window.h"

class IUslugiZorvan;
class TWidokZorvan;

class TfraZorvan : public TfraWidokZFiltrami {
    Q_OBJECT
public:
    TfraZorvan();

    bool InicjujRamke(
        TRef<IQVOperacje> uslugi, bool podglad, bool trybWyboru, TObiektBazowy* obiektSter, bool autoKonfig) override;
    void Finalizuj();  // stores the settings of the grid and of the filters
    void OdswiezWgId(int idZorvan);
    int DajLimitWidoku() const override;

protected:
    void UpdateActions() override;
    void lgrDokumentyRowChanged() override;
    void WybierzBiezacy() override { aPokaz->trigger(); }

private:
    struct TWpis {
        int Id = BrakIdWidoku;
        QString DaneWyswietl;
    };

    void DodajKolumny();
    void DodajFiltry();
    TRef<IUslugiZorvan> UslugiZorvan() const;
    const TWidokZorvan* Biezacy() const;
    std::vector<TWpis> Wybrane() const;  // two or more selected rows, or else the current one

    void Pokaz();
    using TNaWpisie = void (IUslugiZorvan::*)(int);
    using TNaWielu = void (IUslugiZorvan::*)(const std::vector<int>&);
    void Ustaw(TNaWpisie operacja, TNaWielu naWielu, QStringView pytanieOWiele);
    void Usun();

    QAction* const aPokaz;
    QAction* const aPrzeterminowany;
    QAction* const aDoPrzetworzenia;
    QAction* const aUsun;
    int FIdZorvan = BrakIdWidoku;  // of the current row
};

class TfrmWidokZorvan : public TfrmWidokZRamka {
    Q_OBJECT
public:
    explicit TfrmWidokZorvan(QWidget* owner = nullptr);

    TfraZorvan* const fraZorvan;

protected:
    void RejestrujRamki(TListaDaneRamkiWidok& ramki) override;
    void DoClose(TCloseAction& akcja) override;
};
