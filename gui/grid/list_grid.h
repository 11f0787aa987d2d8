// The grid that shows a list of objects: an object a row, a field a column. docs/grid.md has the recipe.
//
// Grid row r shows element r - FixedRows of the display list. `indeksKol` is a column's index in Columns(), `kol` its
// display position. The grid owns neither the list nor its objects; they may end at any time. It notices nothing else:
// after changing the list call RefreshView.
#pragma once

#include "base/core/data_kinds.h"
#include "gui/grid/columns.h"
#include "gui/grid/delegate.h"
#include "gui/grid/icons.h"
#include "gui/grid/pixel_grid.h"
#include "gui/grid/selected_rows.h"
#include "gui/grid/stored_configs.h"
#include "gui/kit/clock.h"

class TDaneAgregowania;
class TDaneGrupowania;
class TGrupaWierszy;
class TKolumnaGrupujaca;
class TPodmianaWierszy;
class TPoleIntList;
class TQVPanelLiczbaRek;
class TQVParam;
class TWierszSum;

enum TQVLGOption {
    lgColumnsOnOff = 1 << 0,  // the user may hide, show and choose columns
    lgAutoConfig = 1 << 1,    // the columns are stored
    lgSortingOnOff = 1 << 2,
    lgInternalSorting = 1 << 3,  // without it sorted columns only show their marks and raise OnSortChange
    lgAutoSearch = 1 << 4,       // typed characters search the current column
    lgRowSelecting = 1 << 5,
    lgNoLastColAlign = 1 << 6,
    lgNoCacheFldID = 1 << 7,  // for lists whose objects are of unrelated classes
    lgCharsNeeded = 1 << 8,
    lgStoreSorting = 1 << 9,
    lgFullPathConfig = 1 << 10,
    lgNoLocateAfterSort = 1 << 11,
    lgGroupingOnOff = 1 << 12,
    lgStoreGrouping = 1 << 13,
    lgContinuousNumbering = 1 << 14,  // row numbers run on across groups
    lgOddEvenColors = 1 << 15,
    lgHideGroupingCols = 1 << 16,
    lgSummaryOnOff = 1 << 17,
    lgDontStoreSummary = 1 << 18,
    lgNoSumaryForSelRows = 1 << 19,
};
Q_DECLARE_FLAGS(TQVLGOptions, TQVLGOption)
Q_DECLARE_OPERATORS_FOR_FLAGS(TQVLGOptions)

// The list holds only so many of the records that its view would show.
struct TOgraniczenieLiczbyRek {
    int Ograniczenie = 0;
    QString IloscCzego;  // "zgłoszeń"
    QString Co;          // "zgłoszenia"
};

class TQVListGrid : public TQVSpecGrid {
    Q_OBJECT
    Q_PROPERTY(TOpcjaWymagalnosci Wymagalnosc READ Wymagalnosc WRITE SetWymagalnosc)
public:
    using TGetTextEvent = TZdarzenie<QString(QWidget&, int indeksKol, int wiersz)>;
    using TDrawTextEvent = TZdarzenie<void(
        QWidget&, int indeksKol, int wiersz, const QRect& r, TCellState stan, QPoint poz, const QString& tresc)>;
    using TFilterRowsEvent = TZdarzenie<bool(QWidget&, int nrWLiscie)>;  // an index into ListaGrida
    using TColumnEvent = TZdarzenie<void(QWidget&, int indeksKol)>;
    using TAfterColsChoosingEvent =
        TZdarzenie<void(QWidget&, TStringList& wybrane, TStringList& dostepne, bool grupujace, bool& wynik)>;

    // ---- Events of rows and cells. A handler finds the object of a row by DefGetObiekt.
    TNotifyEvent OnRefreshView, OnSortChange, OnSelChange;
    TZdarzenie<void(QWidget&, int nrWDispLiscie, bool& zaznaczony)> BeforeSelChange;
    TFilterRowsEvent OnFilterRows;
    TZdarzenie<int(TQVLGColumn&, const TObiektBazowy& a, const TObiektBazowy& b)> OnCompareFields;
    TZdarzenie<bool(QWidget&, int kol)> OnCanSortCol;
    TGetTextEvent OnGetText, OnGetTextWide, OnGetTextForCopy;
    TZdarzenie<void(QWidget&, int indeksKol, int wiersz, TObiektBazowy* obiekt, TIkonaGrida& ikona, TIconPosition& poz)>
        OnGetIcon;
    TZdarzenie<void(QWidget&, QString& podpowiedz, TObiektBazowy* obiekt, int indeksKol, int wiersz)>
        OnGetHint;  // never raised
    TZdarzenie<int(QWidget&, int indeksKol, int wiersz, TObiektBazowy* obiekt)> OnCalcCellWidth;
    TZdarzenie<std::optional<TOgraniczenieLiczbyRek>()> OnOgraniczLiczbeRek;  // none: all records are loaded
    TNotifyEvent OnPokazWszystkie;
    TDrawTextEvent OnDrawText, OnDrawTextWide;
    TZdarzenie<void(QWidget&, TQVLGColumn& kolumna, const QRect& r, bool przezroczysty, const QString& tytul)>
        OnDrawHeader;
    TZdarzenie<void(QWidget&, TKanwa& kanwa, const QRect& r)> OnDrawStatus;

    // ---- Events of columns, groups, summaries and copying.
    TColumnEvent OnColumnOnOff;
    TZdarzenie<void(QWidget&, TStringList& wybrane, TStringList& dostepne, bool grupujace)> BeforeColsChoosing;
    TAfterColsChoosingEvent AfterColsChoosing;
    TNotifyEvent AfterGridColsChange, OnGroupingChange, OnGroupBarChange, OnGroupSumChange;
    TZdarzenie<bool(QWidget&, int indeksKol)> OnCanGroupByCol;
    TCellClickEvent OnGroupDblClick;
    TZdarzenie<QString(QWidget&, TGrupaWierszy& grupa)> OnGetGroupDescr;
    TZdarzenie<void(QWidget&, int wiersz, const QRect& r, const QString& opis)> OnDrawGroupDescr;
    TZdarzenie<void(QWidget&, int indeksKol, TQVLGSummaryTypes& dozwolone)> OnCanAggregateCol;
    TZdarzenie<bool(QWidget&, TObiektBazowy& obiekt)> OnCanAggregateObj;
    TZdarzenie<void(QWidget&, bool& mozna, bool biezCelka)> OnMoznaDoSchowka;

    // For those who follow a grid without taking its events from the form.
    IQVDelegate<TNotifyEvent>& ListaGridaChangeEvent() { return FListaGridaChangeEvent; }
    IQVDelegate<TFilterRowsEvent>& FilterRowsEvent() { return FFilterRowsEvent; }
    IQVDelegate<TColumnEvent>& ColumnOnOffEvent() { return FColumnOnOffEvent; }
    IQVDelegate<TAfterColsChoosingEvent>& AfterColsChoosingEvent() { return FAfterColsChoosingEvent; }

    explicit TQVListGrid(QWidget* rodzic = nullptr);
    ~TQVListGrid() override;  // stores the settings

    // Reads the stored settings, once. Call it when the grid has its name, options, columns and its place in the form;
    // otherwise it runs when the grid is first shown.
    void Loaded();

    TQVLGColumnList& Columns() { return FColumns; }
    const TQVLGColumnList& Columns() const { return FColumns; }
    TQVLGColumn* KolumnaNaPozycji(int kol) const { return FColumns.KolumnaLubNic(GetColOrder(kol)); }
    TQVLGOptions LGOptions() const { return FLGOptions; }
    void SetLGOptions(TQVLGOptions opcje);
    TOpcjaWymagalnosci Wymagalnosc() const { return FWymagalnosc; }
    virtual void SetWymagalnosc(TOpcjaWymagalnosci wymagalnosc);
    void SetColor(TColor kolor) override;
    QRect GetClientRect() const override;  // without the panel below the rows
    void SetStartX(int x) override;
    void UpdateScrollRange() override;
    bool CanSelect(int kol, int wiersz) override;

    // ---- The list and its rows (list_grid.cpp).
    TListaBazowa* ListaGrida() const { return FLinkDoListy.GetLista(); }
    void SetListaGrida(TListaBazowa* lista);
    TListaBazowa* DispLista() const;  // filtered and sorted, with group rows and summary rows; none without a list
    TListaBazowa* DajListeWyswietlana() const { return DispLista(); }
    const TListaBazowa* ListaRobocza(TListaWskObiektow& naGrupowane) const;  // only objects, of closed groups too
    const TKlasa* KlasaWierszy() const;  // of a list whose elements are objects with fields
    virtual bool CzyPusto() const;
    int IleRekordow() const;

    TObiektBazowy* DefGetObiekt(int wiersz) const;  // also a group row or a summary row
    template<class T> T* DefGetObiekt(int wiersz) const { return Jako<T>(DefGetObiekt(wiersz)); }
    int NumerWiersza(int wiersz) const;  // what the column "*" shows

    TObiektBazowy* CurGridItem() const { return DefGetObiekt(Row()); }
    void SetCurGridItem(TObiektBazowy* element) { ZnajdzNaLiscie(element); }
    TObiektBazowy* CurListItem() const;  // none in a group row
    void SetCurListItem(TObiektBazowy* obiekt) { ZnajdzNaLiscie(obiekt); }
    bool JestBiezObiekt() const { return CurListItem(); }
    template<class T> T* DajBiezacyObiekt() const { return Jako<T>(CurListItem()); }
    TQVLGColumn* CurGridColumn() const { return KolumnaNaPozycji(Col()); }
    void SetCurGridColumn(const TQVLGColumn& kolumna) { SetCol(FindCol(kolumna.Index())); }

    // To keep the current element on its line over a rebuild: ZnajdzNaLiscie(poz.Element.Wartosc(), poz.PozY).
    struct TPozycjaGrida {
        TPoleRefObiektu Element;
        int PozY;
    };
    TPozycjaGrida DajBiezPozGrida(bool bezGrup = false) const;

    // ---- Rebuilding, sorting and filtering (list_grid_sorting.cpp).
    std::vector<TQVLGColumn*> SortedCols;  // by priority; the columns keep it in step
    bool BlokadaZmianySort = false;        // the user may not change the sorting

    void RefreshView(bool keepStartX = false, bool keepStartY = false);
    void RefreshSorting();
    void ClearSorting();
    bool RefreshAfterColValueChange(TQVLGColumn& kolumna);  // whether the view had to be rebuilt
    bool Filtered() const { return FFiltered; }
    void SetFiltered(bool filtruj);
    bool WierszPrzechodziFiltr(int nrWLiscie);
    int PorownajWgSortowania(const TObiektBazowy& a, const TObiektBazowy& b);
    static int DefPorownajPola(const TObiektBazowy& a, const TObiektBazowy& b, int nrPola);
    static int DefPorownajPola(const TObiektBazowy& a, const TObiektBazowy& b, QStringView sciezka);
    TZnalezione SortedByColName(QStringView nazwaPola) const;  // its place in SortedCols
    TQVLGSortType SortingByColName(QStringView nazwaPola) const;
    bool JestSortowaniePo(const QStringList& nazwyPol) const;
    bool JestSortowaniePo(QStringView nazwaPola) const { return SortedByColName(nazwaPola).Jest; }
    TQVLGColumn* ColByFieldName(QStringView nazwaPola) const;  // the first one

    // ---- The selection (list_grid_selection.cpp). It does not depend on the current row.
    bool TrwaZaznaczanie = false;  // for many changes in a row: call SelectedRows().OdswiezPoZmianie() after them

    TQVLGSelectedRows& SelectedRows() const;
    bool SaZaznaczone() const;
    bool GetObjectSelected(const TObiektBazowy* obiekt) const { return obiekt && FSelectedRows->Zawiera(*obiekt); }
    void SetObjectSelected(TObiektBazowy* obiekt, bool zaznaczony);  // only one that is displayed
    bool CurRowSelected() const { return GetObjectSelected(CurGridItem()); }
    void SetCurRowSelected(bool zaznaczony) { UstawZaznaczenieWiersza(CurGridItem(), Row() - FixedRows(), zaznaczony); }
    void ToggleCurRow() { SetCurRowSelected(!CurRowSelected()); }
    void UstawZaznaczenieWiersza(TObiektBazowy* obiekt, int nrWDispLiscie, bool zaznaczony);
    void ChangeSelection(int odWiersza, int doWiersza, bool zaznaczone);
    void ZaznaczWszystkie(TGrupaWierszy* wGrupie = nullptr, bool otworz = true);
    void AnulujWszystkie() { SelectedRows().ZerujDane(); }
    TGrupaWierszy* DajBiezGrupe() const { return GrupaWiersza(Row()); }
    bool CalaGrupaZaznaczona() const;
    bool SaZaznaczWGrupie() const;
    void ZaznaczGrupe();
    void AnulujGrupe();
    bool KolejnyZaznaczony(bool wGore);
    TListaWskObiektow& DajListeWybranych(TListaWskObiektow& lista, bool biezacyGdyBrakWybr) const;  // in row order
    bool WykonajDlaWybranych(const TFunWykonaj& funkcja, bool biezacyGdyBrakWybr);  // false also when there are none
    virtual void PoZmianieZaznaczenia();

    // ---- What cells hold (list_grid_cells.cpp). Row 0 holds the titles.
    QString TC_FieldForCurRow;
    bool TC_OdczytZGrida = false;
    QString TC_TextForCurRow() { return GetTextForCurRow(TC_FieldForCurRow, TC_OdczytZGrida); }

    QString GetCellText(int indeksKol, int wiersz);
    QString GetCellTextWide(int indeksKol, int wiersz);
    QString GetCellTextForCopy(int indeksKol, int wiersz);
    QString DefGetText(int indeksKol, int wiersz);
    QString DefGetTextWide(int indeksKol, int wiersz);
    QString GetTextForCurRow(const QString& nazwaPola, bool odczytZGrida);
    QString GetTextWideForCurRow(const QString& nazwaPola);
    TPole* DefGetPoleObiektu(int indeksKol, const TObiektBazowy* obiekt);  // none without a value
    TPole* DefGetPole(int indeksKol, int wiersz) { return DefGetPoleObiektu(indeksKol, DefGetObiekt(wiersz)); }
    void DefGetIcon(int indeksKol, int wiersz, TObiektBazowy* obiekt, TIkonaGrida& ikona, TIconPosition& poz);
    static int DefGetIconWidth(const TIkonaGrida& ikona, TIconPosition poz);
    static int DefGetIconHeight(const TIkonaGrida& ikona);
    bool DefGetHint(QString& podpowiedz, TObiektBazowy* obiekt, int indeksKol, int wiersz);  // a text that is cut off
    void WpiszKolumny(TQVParam& kolumny, bool tylkoWidoczne);  // their fields, by number or path
    void WpiszWidoczneKolumny(TQVParam& kolumny) { WpiszKolumny(kolumny, true); }
    TQVListGridIconList& GridIconList() { return FGridIconList; }

    // ---- Painting (list_grid_painting.cpp). A text stays inside the right and bottom line of its rectangle.
    TAlignment WyrownanieTekstu = taLeftJustify;  // which end of a text, or its middle, stands at `poz`

    void DefCellColors(int kol, int wiersz, TCellState stan) override;
    void DefDrawCell(int kol, int wiersz, const QRect& r, TCellState stan, bool wypelnij) override;
    void DrawHeader(TQVLGColumn& kolumna, const QRect& r, bool przezroczysty, const QString& tytul);
    void DefDrawHeader(TQVLGColumn& kolumna, const QRect& r, bool przezroczysty, const QString& tytul);
    QString DajTytulKol(const TQVLGColumn& kolumna, int szerokosc) const;
    void DefDrawText(int indeksKol, int wiersz, const QRect& r, TCellState stan, QPoint poz, const QString& tresc,
        TKanwa* kanwa = nullptr);
    void DefDrawTextWide(int indeksKol, int wiersz, const QRect& r, TCellState stan, QPoint poz, const QString& tresc);
    // Marks the phrase, given in lower case, in the cell's text. Whether it is there.
    bool DefDrawSearchedText(int indeksKol, int wiersz, const QRect& r, TCellState stan, QPoint poz,
        const QString& tresc, const QString& szukany, bool wszedzie, bool rysujTresc);
    static void DefDrawStatus(
        TKanwa& kanwa, QRect r, const QString& status, const TIkonaGrida& ikona, TIconPosition poz);
    void PodswietlWiersz();  // flashes the current row; takes a quarter of a second
    void InvalidateGroupBar();
    void InvalidateStatus();

    // ---- Widths and visibility of columns (list_grid_widths.cpp).
    bool TrwaDopasowanie = false;  // handlers are asked for a measurement, not for painting

    void SetColWidths(int kol, int szerokosc) override;
    void OdswiezUkladKolumn();
    void WyrownajDoPrawej();  // stretches the last column to the right edge
    int DefCalcCellWidth(int indeksKol, int wiersz, TObiektBazowy* element);
    int WyznaczMinSzer(TQVLGColumn& kolumna, bool wgAgregatu);
    void DopasujKolumne(TQVLGColumn& kolumna, bool wgAgregatu);  // wgAgregatu: to the sums only, and never narrower
    void DopasujKolumny(bool wgAgregatu);
    void UkryjKolumne(TQVLGColumn& kolumna);  // never the last visible one
    void UkryjKolumnePola(QStringView nazwaPola);
    void PokazKolumnePola(QStringView nazwaPola, int naPozycji = -1);
    void UstawWidocznoscKolumnyPola(QStringView nazwaPola, bool widoczna);
    bool KolumnaPolaWidoczna(QStringView nazwaPola) const;
    bool KtorasKolumnaWidoczna(TStale pola, const TKlasa* klasa = nullptr) const;  // by name, or by number in the class
    int FirstVisibleCol() const;                                                   // -1: none
    int VisbleColCount() const;
    bool SaUkryteKolumny() const { return VisbleColCount() < FColumns.Count(); }
    void PoWlaczeniuKolumny(TQVLGColumn& kolumna);  // it was shown or hidden

    // ---- Finding (list_grid_search.cpp). Without a match the nearest row becomes current, and the answer is false.
    bool FindValue(
        const TVariant& wartosc, int indeksKol = -1, bool wszedzie = false, TObiektBazowy* sugerowany = nullptr);
    bool FindValueByFieldName(
        const TVariant& wartosc, QStringView nazwaPola, bool wszedzie = false, TObiektBazowy* sugerowany = nullptr);
    void ZnajdzNaLiscie(TObiektBazowy* element, int oczekiwanyY = GdziekolwiekY);  // opens the groups that hide it
    bool ZnajdzNaLiscieWgID(int nrPola, int id, int oczekiwanyY = GdziekolwiekY);
    bool ZnajdzNaLiscieWgID(const QString& nazwaPola, int id, int oczekiwanyY = GdziekolwiekY);
    TObiektBazowy* DajKolejnyWiersz(bool wGore) const;  // the object before or after the current one

    // ---- Settings as texts (list_grid_config.cpp). `id` tells apart several sets of one grid.
    QString ConfigGUID;  // in place of the owner's name in the key
    QString DefColumnsConfig, DefSortingConfig;

    QString ColumnsConfig() const;  // "Numer=80|Data=-60"
    void SetColumnsConfig(const QString& tekst);
    bool UstawKonfigKolumn(const QString& tekst);  // columns that the text does not know keep their place
    QString SortingConfig() const;                 // "+Data|-Kwota|[B]"
    void SetSortingConfig(const QString& tekst);
    QString GroupingConfig() const;  // "+Kraj|+Miasto"
    void SetGroupingConfig(const QString& tekst);
    QString SummaryConfig() const;  // "+-++Sum=Kwota|Avg=Cena"
    void SetSummaryConfig(const QString& tekst);
    void PrzywrocDefKolumny();

    QString DajIdKonfiguracji() const;
    QString KluczKonfiguracji(const QString& id = {}) const;
    QString GetColumnsData(const QString& id = {}) const { return Zapamietane(rkgKolumny, id); }
    QString GetSortingData(const QString& id = {}) const { return Zapamietane(rkgSortowanie, id); }
    QString GetGroupingData(const QString& id = {}) const { return Zapamietane(rkgGrupowanie, id); }
    QString GetSummaryData(const QString& id = {}) const { return Zapamietane(rkgPodsumowania, id); }
    void SetColumnsData(const QString& id, const QString& tekst) { Zapamietaj(rkgKolumny, id, tekst); }
    void SetSortingData(const QString& id, const QString& tekst) { Zapamietaj(rkgSortowanie, id, tekst); }
    void SetGroupingData(const QString& id, const QString& tekst) { Zapamietaj(rkgGrupowanie, id, tekst); }
    void SetSummaryData(const QString& id, const QString& tekst) { Zapamietaj(rkgPodsumowania, id, tekst); }
    bool LoadColumnsConfig(const QString& id, bool ustawGdyBrakKonf);
    void SaveColumnsConfig(const QString& id = {});
    void LoadSortingConfig(const QString& id = {});
    void SaveSortingConfig(const QString& id = {});
    void LoadGroupingConfig(const QString& id = {});
    void SaveGroupingConfig(const QString& id = {});
    void LoadSummaryConfig(const QString& id = {});
    void SaveSummaryConfig(const QString& id = {});
    void LoadAllConfigs();
    void SaveAllConfigs();

    // ---- Groups (list_grid_groups.cpp), and choosing columns in a window (list_grid_column_choice.cpp).
    static constexpr int WysokoscPaskaGrup = 30;
    static constexpr int WciecieGrupy = 15;

    TDaneGrupowania& DaneGrupow() const { return *FDaneGrupow; }
    bool SaKolumnyGrupuj() const;
    int WciecieGrup() const;
    TZnalezione FindGroupingCol(const TQVLGColumn* kolumna) const;
    bool JestGrupowaniePo(const QStringList& nazwyPol) const;
    bool JestGrupowaniePo(QStringView nazwaPola) const { return JestGrupowaniePo(QStringList{nazwaPola.toString()}); }
    bool MoznaGrupowacPoKol(int indeksKol);
    void AddGroupingCol(TQVLGColumn* kolumna, int gdzie = NaKoniec);
    void DeleteGroupingCol(TQVLGColumn* kolumna);
    void MoveGroupingCol(int skad, int dokad);
    bool GroupBarVisible() const { return FGroupBarVisible; }
    void SetGroupBarVisible(bool widoczny);
    void PoszerzPierwszaKolumne();
    void RefreshGrouping();
    void OdswiezPosortowGrup();
    void OdswiezDispListeGrup();
    void OdswiezWidokGrup();
    void OdswiezWidokGrupWMiejscu();  // the current element stays current, and on its line
    void OdswiezIleZaznWGrupach();
    void ZwinRozwinBiezaca(bool zPodgrupami);
    void ZwinBiezaca();
    void ZwinWszystkie();
    void RozwinWszystkie();
    std::optional<int> DajPoprzGrupe(const TGrupaWierszy* grupa) const;  // a row above the current one
    bool IdzDoPoprzGrupy(const TGrupaWierszy* grupa);
    bool WybierzKolGrupowania();
    bool WybierzKolTabelki();

    // ---- The group bar and the group rows (list_grid_group_bar.cpp, list_grid_group_painting.cpp).
    QString DajOpisGrupyDlaKG(int wiersz, TGrupaWierszy& grupa, TKolumnaGrupujaca& kolumna);
    void DefDrawGroupDescr(const QString& opis, QRect& r);
    TGrupaWierszy* TrafionoWezelGrupy(QPoint punkt);
    static QRect ObszarWezlaGrupy(const QRect& obszar, const QPixmap& znak);

    static inline bool BylyRozgrupowania = false;  // the user has dragged a button off a bar, so needs no hint any more

    // ---- Summaries and the panel below the rows (list_grid_summaries.cpp, list_grid_summary_painting.cpp).
    static constexpr int WysokoscTytuluSumy = 13;

    TDaneAgregowania& DaneAgregow() const { return *FDaneAgregow; }
    bool Footer() const { return FFooter; }
    void SetFooter(bool jest);
    bool GroupFooters() const { return FGroupFooters; }
    void SetGroupFooters(bool sa);
    bool AlwaysFooters() const { return FAlwaysFooters; }
    void SetAlwaysFooters(bool sa);
    bool ShowSumTitles() const { return FShowSumTitles; }
    void SetShowSumTitles(bool pokazuj);
    bool SelectionFooter() const {
        return Options().testFlag(goRowSelect) && !FLGOptions.testFlag(lgNoSumaryForSelRows);
    }
    bool SaKolumnyAgreguj() const;
    TQVLGSummaryTypes WyznaczDostepneAgregaty(TQVLGColumn& kolumna);
    TQVLGSummaryTypes DajDostepneAgregaty(TQVLGColumn& kolumna);
    bool UstawDefAgregaty(bool odswiezPoZmianie);
    bool UstawDefAgregatyGdyBrak(bool odswiezPoZmianie);
    bool AddAggregCol(TQVLGColumn* kolumna);
    void DeleteAggregCol(TQVLGColumn* kolumna);
    void UstawAgregatKolumny(TQVLGColumn& kolumna);
    void RefreshAggregates(bool dopasujKolumny);
    void OdswiezSumyZaznaczonych();
    QString DajTrescAgregatu(const TQVLGColumn& kolumna, TWierszSum& sumy);
    int WysokoscWierszaSum() const;
    bool PokazujTytulySum() const;
    void RysujTloStopki(TKanwa& kanwa, const QRect& wiersz, bool zaznaczone, int lewyX, int prawyX);
    void RysujKomorkiSum(TKanwa& kanwa, int odKol, int doKol, int wiersz, TWierszSum& sumy,
        const TQVLGColumn* kolPodMysza, int wierszPodMysza, int wciecie, int goraY, bool zaznaczone);

    bool PokazIleRekordow() const { return FPokazIleRekordow; }
    void SetPokazIleRekordow(bool pokazuj);
    TQVPanelLiczbaRek* PnlLiczbaRek() const;
    bool OgraniczonoLiczbeRek() const;  // the panel shows its notice
    QRect DajObszarStatusu() const;
    int WysokoscPaneluStopki() const;
    void UstawPanelStopki();
    void OdswiezLiczbeWierszy();

    // ---- Keys (list_grid_input.cpp), the mouse (list_grid_mouse.cpp), menus (list_grid_menus.cpp) and copying
    // (list_grid_copy.cpp).
    enum TTimerGrida { tgSzukanie = 1, tgInfoORozgrupowaniu = 2 };
    struct TUslugaSchowka {
        TZdarzenie<void(TQVListGrid&)> OnDajPopup, OnDoSchowka;
    };
    static TUslugaSchowka& UslugaSchowka();  // the same for all grids

    bool CanMoveCols() override;
    bool UstalKliknietyObszar(QPoint punkt);
    void PrzerwijSzukanie(int kol);
    void ObsluzTimer(TTimerGrida ktory);
    TQVPopupMenu& DajMenuGrida();
    TQVPopupMenu& DajMenuKolumn();
    TQVPopupMenu* DajMenuStopki();
    void KopiujDaneDoSchowka(bool biezCelka);
    // The text that went to the clipboard; none when nothing was copied. The numbers are a TKtoreWiersze and a
    // TGdzieKopiowac; no `nryKolumn` means the visible columns.
    std::optional<QString> DaneDoSchowka(int ktoreWiersze, bool bezNazwKolumn = false,
        const std::vector<int>& nryKolumn = {}, int kopGdzie = 0, bool zNaglGrup = false, bool jako1Wiersz = false,
        const QString& separator = {});
    QString OpisGrupyDoSchowka(int wiersz, TGrupaWierszy& grupa, bool bezIlosci);

protected:
    void paintEvent(QPaintEvent* e) override;
    void Paint(const QRect& obszar) override;
    void CellSelected(int poprzKol, int poprzWiersz) override;
    void ColResized(int kol) override;
    void ColMoved(int skad, int dokad) override;
    bool WierszBezKomorek(int wiersz) const override;
    void Resize() override;
    void showEvent(QShowEvent* e) override;

    bool event(QEvent* e) override;
    void KeyDown(int& klawisz, Qt::KeyboardModifiers shift) override;
    void KeyPress(char16_t& znak) override;
    void MouseDown(const TMyszSiatki& mysz) override;
    void MouseMove(const TMyszSiatki& mysz) override;
    void MouseUp(const TMyszSiatki& mysz) override;
    void FixedClick(int kol, int wiersz, const TMyszSiatki& mysz) override;
    void CellDblClick(int kol, int wiersz) override;
    std::optional<QRect> GetInsertRect() override;
    TQVPopupMenu* GetPopupMenu() override;
    void DoExit() override;

    QString FSearchBuf;  // typed for the incremental search; the header shows it

private:
    friend class TPodmianaWierszy;
    friend class TQVLGColumnList;
    friend class TQVLGLinkDoListy;
    friend class TQVLGSelectedRows;
    friend class TQVPanelLiczbaRek;

    // While an object ends, its owner may be half gone and thousands more may follow: handlers hear of it later, once.
    enum TOdlozone { odZmianaZaznaczenia = 1, odWidok = 2, odUbytek = 4 };
    void Odloz(TOdlozone co);
    void WykonajOdlozone();
    void PoKoncuListy();
    void PoUbytkuWierszy();                      // counts and sums forget the objects that have ended
    bool ZapomnijKolumne(TQVLGColumn& kolumna);  // whether the rows depended on it

    TIndeksListy& IndeksListy();                             // made when there is none
    int WierszElementu(const TObiektBazowy& element) const;  // -1: not displayed
    std::optional<int> WierszGrupy(int wiersz) const;        // the nearest group row at or above it
    TGrupaWierszy* GrupaWiersza(int wiersz) const;
    void ZglosInnyObiekt();
    bool JestFiltr() const { return FFiltered && (OnFilterRows || FFilterRowsEvent.Hooked()); }
    bool SortujeSam() const { return FLGOptions.testFlag(lgInternalSorting) && !SortedCols.empty(); }
    void OdswiezBezGrupowania();
    void UstawLiczbeWierszy();
    void PosortujIndeks();
    void UstawKolorWymagalnosci();

    bool ZapytajOZaznaczenie(TObiektBazowy*& obiekt, int nrWDispLiscie, bool zaznaczony);
    bool PotwierdzOgraniczenie();
    bool ZaznaczWyswietlane();
    void ZaznaczWGrupach(TGrupaWierszy& grupa, bool otworz);
    void OdswiezInfoOOgraniczeniu();

    void RysujWiersze(const TZakresKomorek& zakres);
    void RysujDane(const TQVLGColumn& kolumna, int wiersz, const QRect& r, TCellState stan);
    void RysujTresc(int indeksKol, int wiersz, const QRect& r, TCellState stan, TAlignment wyrownanie, bool bezTekstu);
    std::optional<QString> SzerokaTresc(int indeksKol, int wiersz);
    void RysujIkone(const TIkonaGrida& ikona, TIconPosition poz, const QRect& r);
    void PiszWKomorce(TKanwa& kanwa, const QRect& r, QPoint poz, const QString& tekst) const;
    std::optional<int> SzerokoscDopasowana(TQVLGColumn& kolumna, bool wgAgregatu);

    void KlawiszWLewo(int& klawisz, Qt::KeyboardModifiers shift);
    void ZaznaczStroneWierszy(bool wGore);
    bool WykonajSkrotMenu(const QKeyEvent& klawisz);
    void DodajPozycjeKolumny(
        QMenu& menu, const QString& nazwa, const QString& napis, const std::function<void(TQVLGColumn&)>& akcja);
    void PrzedMenuKolumn(TQVPopupMenu& menu);
    void PrzedMenuStopki(TQVPopupMenu& menu);

    bool WPaskuGrup(int y) const { return FGroupBarVisible && y < TopMargin(); }
    bool WcisnietoPozaKomorka(const TMyszSiatki& mysz);
    bool TrafionoKratke(int indeksKol, int wiersz, QPoint punkt);
    void PrzelaczPoleLogiczne(int indeksKol, int wiersz);
    bool ObrazekWGridzie() const { return FMovingRect.intersects(GetClientRect()); }  // the one that is dragged
    bool ObrazekPodNaglowkiem(int oWierszy) const;
    bool MoznaUpuscicNaPasku();
    int MiejsceWPaskuGrup() const;
    QCursor KursorPrzeciagania();
    void UpuscPrzyciskGrupy(TQVLGColumn& kolumna);
    void UpuscKolumne(TQVLGColumn& kolumna);
    void PrzelaczZlacze(TQVLGColumn& kolumna);

    bool IdzDoNumeru(const TVariant& numer);
    bool ZnajdzWgPola(int nrPola, const QString& nazwaPola, int id, int oczekiwanyY);
    QString Zapamietane(TRodzajKonfGrida rodzaj, const QString& id) const;
    void Zapamietaj(TRodzajKonfGrida rodzaj, const QString& id, const QString& tekst);
    QStringList NazwyWlascicieli() const;

    void OdswiezWgGrupowania();  // fills IndeksListy, which it empties before the old groups end
    void Przegrupuj();
    void PosortujWierszeGrup();
    void ZmienDrzewoGrup(const std::function<void()>& zmiana);
    void ZbudujDispListeGrup();
    bool WybierzKolumnyZList(TStringList& wybrane, TStringList& dostepne, bool grupujace);
    void WywolajAfterColsChoosing(TStringList& wybrane, TStringList& dostepne, bool grupujace, bool& wynik);
    void RozmiescPrzyciskiGrup();
    void RysujPasekGrup();
    void RysujZlaczonePrzyciski();
    void UstawInfoORozgrupowaniu();          // starts or stops the hint and its timer
    void TyknijInfoORozgrupowaniu();         // a tick of that timer
    void PoRozgrupowaniuMysza(int licznik);  // the hint had so many ticks left; it fades now and does not come again
    void OdswiezInfoORozgrupowaniu();
    void RysujInfoORozgrupowaniu();
    void RysujWierszeZGrupami(const TZakresKomorek& zakres);
    void RysujWierszGrupy(int wiersz, TGrupaWierszy& grupa);
    void RysujWciecie(int wiersz, int ilePoziomow, int poczatekLinii);
    void RysujWezelGrupy(const QRect& obszar, bool otwarta);
    void RysujOpisGrupy(int wiersz, const QRect& obszar, TGrupaWierszy& grupa);
    void RysujWartoscGrupy(int wiersz, const QString& wartosc, const TIkonaGrida& ikona, TIconPosition poz, QRect& r);
    bool UsunKolumneSum(const TQVLGColumn& kolumna);  // false: it is no summary column
    void UstawOpcjeStopek(bool& opcja, bool wartosc);
    bool JestStopkaZaznaczonych() const { return SelectionFooter() && !SelectedRows().ListaPusta(); }
    void RysujKomorkeSumy(TKanwa& kanwa, int kol, int wiersz, TWierszSum& sumy, int wciecie, int goraY, TColor ramka);
    void OdswiezSumyWidoku();  // the totals of an ungrouped view
    void WyznaczKonceWierszy();
    void RysujWierszSum(const TZakresKomorek& zakres, int wiersz, TWierszSum& sumy, int wciecie = 0);

    TQVLGColumnList FColumns{this};
    TQVLGLinkDoListy FLinkDoListy{*this};
    const std::unique_ptr<TDaneGrupowania> FDaneGrupow;
    const std::unique_ptr<TDaneAgregowania> FDaneAgregow;
    const std::unique_ptr<TQVLGSelectedRows> FSelectedRows;
    std::unique_ptr<TIndeksListy> FIndeksListy;  // none while the list is shown as it is; ends before the groups
    const TPodmianaWierszy* FPodmiana = nullptr;
    const TObiektBazowy* FZgloszonyObiekt = nullptr;  // current at the last OnRowChanged; it may have ended since
    mutable TMiejscaWierszy FMiejsca;
    TQVListGridIconList FGridIconList;
    TQVDelegate<TNotifyEvent> FListaGridaChangeEvent;
    TQVDelegate<TFilterRowsEvent> FFilterRowsEvent;
    TQVDelegate<TColumnEvent> FColumnOnOffEvent;
    TQVDelegate<TAfterColsChoosingEvent> FAfterColsChoosingEvent;

    TQVLGOptions FLGOptions = lgInternalSorting | lgContinuousNumbering;
    TOpcjaWymagalnosci FWymagalnosc = wBrak;
    TColor FDefColor = clWhite;  // what Color is while it does not mark a required input
    QStringList FWlasciciele;    // as they were last seen: a form that ends is no owner any more
    QRect FBlysk;
    int FOdlozone = 0;
    bool FWczytany = false;
    bool FKonczy = false;
    bool FFiltered = false;
    bool FTrwaPrzebudowa = false;
    bool FPonowPrzebudowe = false;
    bool FTrwaRefreshSorting = false;

    bool FGroupBarVisible = false;
    bool FTrwaRefreshGrouping = false;
    bool FPonowGrupowanie = false;
    bool FTrwaZmianaPoWybKolumn = false;
    int FUngrInfoCounter = 0;

    bool FFooter = false;
    bool FGroupFooters = false;
    bool FAlwaysFooters = false;
    bool FShowSumTitles = true;
    bool FBylyDefAgregaty = false;
    bool FTrwaRefreshAggregates = false;  // running or deferred
    bool FNeedsAggregRefresh = false;
    bool FTrwajaSumyZaznaczonych = false;
    bool FPonowSumyZaznaczonych = false;
    bool FPokazIleRekordow = false;
    QPointer<QWidget> FPnlLiczbaRek;

    QPointer<TQVPopupMenu> FMenuKolumn, FMenuStopki;
    QPointer<TQVPopupMenu> FPopupGrida;  // the menu that has the grid's items already
    TTimer FTimerSzukania, FTimerInfoORozgrupowaniu;
    TPoleRefObiektu FClickedJoinBox;  // a TKolumnaGrupujaca
    TPoleRefObiektu FClickedFooter;   // a TStopka
    TQVLGColumn* FMovingCol = nullptr;
    TQVLGColumn* FColUnderCursor = nullptr;
    int FRowUnderCursor = -1;
    int FKliknietaKol = -1;
    int FKliknietyWiersz = -1;
    bool FPopupMyszka = false;
    bool FAllJoinBoxes = false;
    bool FBylaSpacja = false;
};

// For a scope the grid answers questions about its rows from elsewhere, so that its events serve rows that are not
// displayed: from another list with its row numbers (nothing is painted meanwhile), or with one row's element replaced.
class TPodmianaWierszy {
public:
    TPodmianaWierszy(TQVListGrid& grid, TListaWierszy& lista, const TPoleIntList* numery = nullptr);
    TPodmianaWierszy(TQVListGrid& grid, int wiersz, TObiektBazowy* element);
    ~TPodmianaWierszy();
    Q_DISABLE_COPY_MOVE(TPodmianaWierszy)

private:
    friend class TQVListGrid;
    TQVListGrid& FGrid;
    const TPodmianaWierszy* const FPoprzednia;
    TListaWierszy* FLista = nullptr;
    const TPoleIntList* FNumery = nullptr;
    int FWiersz = -1;
    TPoleRefObiektu FElement;
};
