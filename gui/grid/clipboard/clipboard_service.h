// The service that puts a copy item, with the user's saved options, into the menu of every grid, and carries them out.
#pragma once

#include "base/core/events.h"
#include "base/records/copy_options.h"

class QAction;
class QWidget;
class TQVListGrid;
class TQVPopupMenu;

using TProcObslugiKonfSchowka = TZdarzenie<void(TKonfKopiowDlaGrida&)>;

class TObslugaSchowkaBazowa {
public:
    TObslugaSchowkaBazowa() = default;
    virtual ~TObslugaSchowkaBazowa() = default;
    Q_DISABLE_COPY_MOVE(TObslugaSchowkaBazowa)

    // For whoever shares options between users.
    TProcObslugiKonfSchowka PrzedPopupKonfSchowka, PrzedEdycjaKonfiguracjiSchowka, PoEdycjiKonfiguracjiSchowka,
        PoAnulowaniuEdycjiKonfSchowka;

    virtual void WczytajDaneGrida(QWidget* grid, TOpcjeKopiowDlaGrida& opcje) = 0;
    virtual TQVPopupMenu* DajPopupGrida(QWidget* grid) = 0;
    virtual void KopiujDoSchowka(QWidget* grid, TKonfKopiowania* konf) = 0;
    virtual QString DajNazweKopiujDoSchowka() = 0;

    void OnDajPopup(QWidget& grid);   // brings the copy item up to date
    void OnDoSchowka(QWidget& grid);  // opens the saved options as a menu or, without any, the window of options
    void WpiszOpcKopiowDoMenu(const QString& adres, TQVPopupMenu& menu);
    void RozpakujOpcjeDoMenu(TKonfKopiowDlaGrida* konfGrida, TQVPopupMenu& menu);
    static QAction* DajMenuKopiowania(const TQVPopupMenu& menu);

    void KliknietoInneDane(QWidget* grid);
    bool DopiszOpcjeKopiow(QWidget& grid, TOpcjeKopiowDlaGrida& opcje);  // asks for its name

    // Both ask for the file. A copy uses the second: the clipboard may hold something else by then.
    static void ZClipboardDoCSV(bool otworzPoSkop);
    static void TekstDoCSV(const QString& tekst, bool otworzPoSkop);

private:
    void KlikInneDane(QAction& pozycja);
    void KlikOpcje(QAction& pozycja, TKonfKopiowania* opcja);
    void KlikKonfOpcje(QAction& pozycja);
};

// It is the service of all list grids for as long as it lives.
class TObslugaSchowkaQVListGrid : public TObslugaSchowkaBazowa {
public:
    TObslugaSchowkaQVListGrid();
    ~TObslugaSchowkaQVListGrid() override;

    void WczytajDaneGrida(QWidget* grid, TOpcjeKopiowDlaGrida& opcje) override;
    TQVPopupMenu* DajPopupGrida(QWidget* grid) override;
    void KopiujDoSchowka(QWidget* grid, TKonfKopiowania* konf) override;
    QString DajNazweKopiujDoSchowka() override { return u"Kopiuj do schowka, Excela, CSV ..."_s; }
    static std::vector<int> DajNumeryKolumn(const TListaDaneKolumny& kolumny, const TQVListGrid& grid);
};

// Asks until the name is one that may stand in the menu beside the `wlasne` options. False: cancelled.
bool PodajNazweOpcjiKopiow(QString& nazwa, const TListaKonfKopiowaniaUzyt* wlasne);

// A step of the start: the service, and the windows that edit its options.
void InicjujObslugeSchowka();
void ZwolnijObslugeSchowka();
TObslugaSchowkaQVListGrid* ObslugaSchowka();
