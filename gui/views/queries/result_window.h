// Shows the result of a SELECT query in a grid: a row for each record, whose nested results open in windows of their
// own, or masters and details as one table. It can select the chosen objects in the view from which they came.
#pragma once

#include "gui/forms/form.h"
#include "gui/grid/list_grid.h"
#include "gui/views/view_interfaces.h"
#include "persistence/queries/results.h"

class TQVButton;
class TQVListGridFilter;

// Modal; true after OK. A `wysokosc` of 0 keeps the usual one. With `wybor`, `obiekt` gets the grid's current object.
bool PokazWynikZapytania(const TRef<IQVObjSelectResult>& wynik, int wysokosc, bool wybor, const QString& tytul,
    TObiektBazowy** obiekt = nullptr);

bool MoznaPokazacWJednejTabeli(IQVObjSelectResult& wynik);
TQVLGSummaryTypes DozwoloneSumyTypu(int typDanych);

class TfrmQVObjSelectResult : public TQVForm {
    Q_OBJECT
public:
    static constexpr int NajwyzszeZagniezdzone = 600;

    explicit TfrmQVObjSelectResult(QWidget* rodzic = nullptr);
    ~TfrmQVObjSelectResult() override;

    // The result's objects and the view must outlive the window. Without a result, and after an error, it is empty.
    void UnpackData(TRef<IQVObjSelectResult> wynik, const QString& tytul, IGUIDok* guiDok);
    void Dokuj(QWidget& panel);  // fills the panel of another window, without its own buttons

    TQVListGridFilter* const lgfFiltr;
    TQVListGrid* const lgObjects;
    TQVButton* const butWybierz;
    TQVButton* const butAnuluj;
    TQVPopupMenu* const pmlgObjects;
    QAction* const opcSelectObjects;
    QAction* const opcChangeView;
    TZdarzenie<void()> FOnSelectObjects;  // after the view has selected them

private:
    void PodlaczGrid();
    void UstawTytul();
    void WyczyscGrid();
    void PokazWidok(bool domyslny);
    TListaBazowa& KolumnyWidokuDomyslnego();
    TListaBazowa& KolumnyJednejTabeli();
    TQVLGColumn& DodajKolumne(const QString& tytul, const QString& nazwaPola, int tag);
    void PokazZnakiSortowania();

    int NrRekordu(const TObiektBazowy* obiekt);  // -1: it is none of the result's
    TObiektBazowy::TMiejscePola PoleObliczane(const TObiektBazowy& obiekt, int nrPola);
    TQVFieldRec PoleRekordu(const TObiektBazowy& obiekt, const TQVLGColumn& kolumna);
    bool JestZagniezdzona(const TQVLGColumn& kolumna) const { return FDefaultView && kolumna.FieldName().isEmpty(); }
    QString lgObjectsGetText(int indeksKol, int wiersz);
    int lgObjectsCompareFields(TQVLGColumn& kolumna, const TObiektBazowy& a, const TObiektBazowy& b);
    void lgObjectsDblClick(int kol, int wiersz);
    const TObiektBazowy* ObiektGlowny(const TObiektBazowy& wiersz);
    void opcSelectObjectsClick();

    TRef<IQVObjSelectResult> FIQVObjSelectResult;
    IGUIDok* FGUIDok = nullptr;
    QString FTitle;
    bool FDefaultView = true;
    std::vector<int> FPolaKolumn;  // of the default view: for each column the number of its field in the result
    QHash<const TObiektBazowy*, int> FObjectIndexes;
    std::unordered_map<int, std::unique_ptr<TQVObjectRecord>> FObliczone;  // of the default view, by record
};
