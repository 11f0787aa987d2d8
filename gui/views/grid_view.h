// The view that shows its objects in a grid. A descendant adds the columns in its constructor.
//
// By itself it loads only as a detail, or when OnDajFiltrWgMastera answers true. Its layout is one column with panGrid
// in it: a descendant puts more above or below by Uklad().insertWidget.
#pragma once

#include "gui/grid/list_grid.h"
#include "gui/views/notifications.h"
#include "gui/views/view_frame.h"

class QBoxLayout;
class TQVActionList;
class TQVPanel;

// The editor of object queries; a test replaces it. It runs modally over the list, and selects rows through the view.
using TEdytorZapytan = TZdarzenie<void(TListaBazowa& lista, const QString& tytul, IGUIDok* widok)>;
TEdytorZapytan& EdytorZapytanWidoku();

void ZapomnijLimitWidokow();  // the program's row limit is read once; after this call once more

class TfraWidokBazowa : public TfraWidokBazowaBezGrida, public IWspolneGUIUslug, public IGUIDok {
    Q_OBJECT
public:
    static constexpr int OpoznienieMs = 500;  // after the last change of a filter, or of the current row

    explicit TfraWidokBazowa(const QString& nazwa, QWidget* rodzic = nullptr);
    ~TfraWidokBazowa() override;

    void ZamknijRamke() override;
    TRef<IQVOperacje> UchwytUslug() const override { return TfraWidokBazowaBezGrida::UchwytUslug(); }
    TQVListGrid& DajGrid() const override { return *lgrDokumenty; }
    QWidget* DajGlownyKomponentWidoku() const override { return lgrDokumenty; }

    // ---- Loading.
    bool ZmienWidok(qint16 zakladka = BezZakladki) override;
    // tylkoBiezacyDok: rereads only the selected rows, or the current one. ustawNaBiezacym: the object `id`, or with -1
    // the current one, stands afterwards where the current row stood.
    void OdswiezWidok(bool tylkoBiezacyDok, bool ustawNaBiezacym, int id) override;
    void PanelFiltrowGdyZmianaFiltra(QWidget* nadawca, qint16 zakladka);     // reloads after a pause
    virtual int DajLimitWidoku() const { return DajOgraniczenieIlosci(0); }  // 0: no limit
    static int DajOgraniczenieIlosci(int domyslne);  // the program's limit in place of a view's own, if it has one

    // ---- Finding. `top` is the pixel at which the row shall stand.
    bool ZnajdzNaLiscieWgId(int id, int top = TQVListGrid::GdziekolwiekY);
    bool ZnajdzNaLiscieWg(TStale jakiePola, TStale jakieWartosci, int top = TQVListGrid::GdziekolwiekY);
    virtual bool DodajDoListyObiektWgID(int id, int top = TQVListGrid::GdziekolwiekY);  // reads one that is not there

    // ---- The current object and the chosen ones (grid_view_choice.cpp).
    bool CzySaDane() const override;
    bool JestAktObiekt() const override;
    TObiekt* DajAktObiekt() const override;
    int DajIdZObiektu(const TObiektBazowy* obiekt = nullptr) const override;
    TPoleIntList& DajIdZaznObiektow(bool tylkoZaznaczone, bool kolejnoscWgGrida) override;
    void DajIdZaznObiektow(TPoleIntList& listaID, bool tylkoZaznaczone, bool kolejnoscWgGrida);
    // Asks the user which rows are meant. opisNaPotrzeby completes "Wybierz dane do ".
    bool DajListeIDZWyborem(TPoleIntList& listaDBId, const QString& opisNaPotrzeby,
        bool pokazOpcjeWyboruWszystkichWBazie, bool pokazOpcjeWyboruWszystkieWidoczne,
        bool pokazOknoWyboruGdyJednaOpcja);
    void ZaznaczWgListyID(const TPoleIntList& listaID, bool czyscZaznaczenie) override;
    virtual void WczytajWybraneDokum(TListaObiektow& listaDokum, const TFunWczytaj& funcWczyt = {});  // in full
    void DodajZaznaczoneWgPol(TListaObiektow& obiekty, TStale ktorePola) override;

    // ---- Sorting by the database.
    virtual bool SortowanieDBWgPola(const QString& /*nazwaPola*/) const { return false; }
    virtual bool UstawSortowanieWFiltrze(TQVDaneFiltraBazowe& filtr);  // whether any sorted column is such

    QString DajUstawieniaRamki() override;
    void WprowadzUstawieniaRamki(const QString& ustawienia) override;

    TQVPanel* const panGrid;
    TQVListGrid* const lgrDokumenty;
    TQVPopupMenu* const ppmDokumenty;
    TQVActionList* const ActionList;
    QAction* const aOdswiez;
    QAction* const aSzukajQVOF;
    TObslugaCWDlaGUIDok ObslugaCWDlaGUIDok;
    TZdarzenie<void(TQVDaneFiltraBazowe& daneWidok, qint16 zakladka)> GdyPakujWidok;  // by a view with filters

protected:
    QBoxLayout& Uklad() const;
    // A new action of ActionList, in no menu yet. An error of `wykonaj` is reported.
    QAction* DodajAkcje(const QString& nazwa, const QString& napis, std::function<void()> wykonaj);
    virtual void UpdateActions();  // enables them: when the program comes to rest, before the menu and before each runs

    virtual void PrzygotujFiltrBiezacych(TQVDaneFiltraBazowe& /*filtr*/) {}
    virtual bool PrzyjmijObiekt(TObiekt& /*obiekt*/) { return true; }  // one that DodajDoListyObiektWgID has read
    virtual void WybierzBiezacy();                                     // a double click

    void PoUtworzeniu() override;
    bool PrzygotujInicjacje(TObiektBazowy* obiektSter) override;
    void PoPodlaczeniuUslug() override { ObslugaCWDlaGUIDok.Rejestruj(*this); }
    void ZwolnijZasobyWidoku() override { ObslugaCWDlaGUIDok.Wyrejestruj(); }
    void PodepnijListe() override;
    void UstawLimitFiltra(TQVDaneFiltraBazowe& filtr) override;
    // After an error the grid is rebuilt, too. Otherwise the caller goes on with PrzebudujGrid.
    bool WczytajListe(TListaObiektow& lista, TQVDaneFiltraBazowe& filtr) override;
    void PrzebudujGrid();  // keeps the scroll position when FKeepStartXY is set; the details follow
    bool eventFilter(QObject* obiekt, QEvent* e) override;

    // ---- Handlers of the grid and of the actions.
    virtual void lgrDokumentyRowChanged();
    virtual void lgrDokumentySortChange();
    void lgrDokumentyDblClick() { WybierzBiezacy(); }
    void lgrDokumentyPokazWszystkie();
    std::optional<TOgraniczenieLiczbyRek> lgrDokumentyOgraniczLiczbeRek() const;
    void aSzukajQVOFExecute();

    qint16 FZakladka = BezZakladki;
    bool FOgraniczIleDok = false;
    bool FKeepStartXY = false;

private:
    void OdswiezBiezace(bool zachowajPozycje);
    void PodlaczGrid();
    void timOpozniaczFiltrTimer();
    void timOdswiezRamkiDetailiTimer();
    bool WybierzDoSzukania(TPoleIntList& listaID);

    TTimer timOpozniaczFiltr, timOdswiezRamkiDetaili;
};
