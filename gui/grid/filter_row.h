// A line in which the user types a phrase: it finds the phrase in a list grid, marks it, and filters the rows by it.
//     auto* filtr = Nowa<TQVListGridFilter>(u"lgfTowary"_s);
//     filtr->SetOptions(lgfColumnChoice | lgfAnywhere | lgfFilter);
//     filtr->SetListGrid(grid);
// It leaves the grid's events to the form, but for an OnDrawText that is free.
#pragma once

#include "gui/grid/list_grid.h"

class TQVCheckBox;
class TQVExtComboBox;
class TQVExtEdit;

enum TQVLGFOption {
    lgfColumnChoice = 1 << 0,  // these three show a part each
    lgfAnywhere = 1 << 1,
    lgfFilter = 1 << 2,
    lgfStoreFilterConfig = 1 << 3,  // the column and the switches are kept while the library is loaded
    lgfFullPathConfig = 1 << 4,
    lgfHideEraser = 1 << 5,
};
Q_DECLARE_FLAGS(TQVLGFOptions, TQVLGFOption)
Q_DECLARE_OPERATORS_FOR_FLAGS(TQVLGFOptions)

class TQVListGridFilter : public TKontrolka<QWidget> {
    Q_OBJECT
    Q_PROPERTY(bool TrybPodgladu READ TrybPodgladu WRITE SetTrybPodgladu)
public:
    using TOnAcceptSearchCol = TZdarzenie<void(QWidget&, TQVLGColumn& kolumna, bool& przyjeta)>;

    TOnAcceptSearchCol OnAcceptSearchCol;
    QString ConfigGUID;  // in place of the owner's name in the key of the settings

    explicit TQVListGridFilter(QWidget* rodzic = nullptr);
    ~TQVListGridFilter() override;

    void Loaded();  // reads the settings, once; otherwise it runs when the row is first shown
    void LoadFilterConfig(const QString& id = {});
    void SaveFilterConfig(const QString& id = {});

    // ---- The search (filter_row.cpp).
    TQVListGrid* ListGrid() const { return FListGrid; }
    void SetListGrid(TQVListGrid* grid);
    const QString& SearchedText() const { return FSearchedText; }
    void SetSearchedText(const QString& tekst);
    const QString& FieldName() const { return FFieldName; }  // "*": all visible columns
    void SetFieldName(const QString& nazwa);
    TQVLGColumn* GetSelectedCol() const;         // none for all columns
    bool Anywhere() const { return FAnywhere; }  // false: only at the start of a cell
    void SetAnywhere(bool wszedzie);
    bool Filter() const { return FFilter; }
    void SetFilter(bool filtruj);

    // For a form that draws the texts itself and wants the marks too.
    void ListGridDrawText(QWidget& nadawca, int indeksKol, int wiersz, const QRect& r, TCellState stan, QPoint poz,
        const QString& tresc, bool rysujDomyslnie);

    // ---- The parts (filter_row_parts.cpp).
    TQVLGFOptions Options() const { return FOptions; }
    void SetOptions(TQVLGFOptions opcje);
    TQVExtEdit& SearchPhrase() const { return *FSearchPhrase; }
    decltype(OnKeyDown)& OnSearchKeyDown();

    QString SearchCaption() const;
    void SetSearchCaption(const QString& napis);
    const QString& ColumnsCaption() const { return FColumnsCaption; }
    void SetColumnsCaption(const QString& napis);
    const QString& AnywhereCaption() const { return FAnywhereCaption; }
    void SetAnywhereCaption(const QString& napis);
    const QString& FilterCaption() const { return FFilterCaption; }
    void SetFilterCaption(const QString& napis);  // one that is not empty switches lgfFilter on
    int ColumnsWidth() const { return FColumnsWidth; }
    void SetColumnsWidth(int szerokosc);
    bool LabelsAbove() const { return FLabelsAbove; }
    void SetLabelsAbove(bool powyzej);
    bool TrybPodgladu() const { return FTrybPodgladu; }
    void SetTrybPodgladu(bool podglad);
    TColor Color() const { return FColor; }
    void SetColor(TColor kolor);  // it shows only without ParentBackground
    bool ParentBackground() const { return !autoFillBackground(); }
    void SetParentBackground(bool odRodzica) { setAutoFillBackground(!odRodzica); }

    void UstawSasiada(int nr, QWidget* sasiad) override;
    QSize sizeHint() const override;

protected:
    void resizeEvent(QResizeEvent*) override { Rozmiesc(); }
    void showEvent(QShowEvent*) override;

private:
    void Podepnij();
    void Odepnij();
    void PoZmianieListy(QWidget&);
    void PoWlaczeniuKolumny(QWidget&, int);
    void PoWyborzeKolumn(QWidget&, TStringList&, TStringList&, bool, bool&) { WypelnijKolumny(); }
    void RysujTekst(
        QWidget&, int indeksKol, int wiersz, const QRect& r, TCellState stan, QPoint poz, const QString& tresc);
    bool FiltrujWiersz(QWidget&, int nrWLiscie);

    void WypelnijKolumny();
    void WybranoKolumne();
    bool WeWszystkich() const;
    int PrzeszukiwanaKolumna() const;
    bool Pasuje(const TObiektBazowy& obiekt, TQVLGColumn& kolumna) const;
    bool PasujeGdziekolwiek(const TObiektBazowy& obiekt);
    void Szukaj() { SzukajFrazy(false); }
    void SzukajFrazy(bool poPisaniu);
    void SzukajWeWszystkich();
    void SzukajWKolumnie();
    QString SciezkaUstawien() const;
    QString KluczUstawien(const QString& id) const;

    void UtworzPoleFrazy();
    void UtworzListeKolumn();
    TQVCheckBox* NowyPrzelacznik(const QString& nazwa, bool stan);
    void PolaczCzesci();
    void Rozmiesc();

    TQVLGFOptions FOptions;
    TQVExtEdit* FSearchPhrase = nullptr;
    QPointer<TQVExtComboBox> FSearchColumns;
    QPointer<TQVCheckBox> FAnywhereOption, FFilterOption;
    QString FColumnsCaption = u"&wg"_s;
    QString FAnywhereCaption = u"&wszędzie"_s;
    QString FFilterCaption = u"&filtruj"_s;
    int FColumnsWidth = 126;
    TColor FColor = clBtnFace;
    bool FLabelsAbove = false;
    bool FTrybPodgladu = false;

    QPointer<TQVListGrid> FListGrid;
    QString FSearchedText, FSearchedTextLower;
    QString FFieldName = u"*"_s;
    TPoleRefObiektu FLastFound;
    bool FAnywhere = true;
    bool FFilter = true;
    bool FSearchInitialized = false;
    std::optional<QString> FSciezka;  // from Loaded on: a form that ends is no owner any more
    bool FKonczy = false;

    // By their place in the list, the objects that the phrase has failed on. A longer phrase need not try them again.
    // They are forgotten whenever the grid filters for another reason than a search: its data may have changed.
    std::vector<const TObiektBazowy*> FOdrzucone;
    bool FTrwaSzukanie = false;
    int FPrzeszukiwana = 0;  // PrzeszukiwanaKolumna, asked once for all the rows of a search
};

void ZwolnijKonfiguracjeFiltrowGridow();  // at the end of the program
