// The window in which the user searches a list in memory by object queries. It keeps a history and a repository of
// named queries for each class of objects.
#pragma once

#include "base/text/string_list.h"
#include "gui/forms/form.h"

class IGUIDok;
class TfrmQVObjSelectResult;
class TListaBazowa;
class TQVButton;
class TQVObjectFilter;
class TQVRichEdit;

// Modal. An empty list is an error. `guiDok`, when given, can be asked to select what was found.
void PokazEdytorZapytanObiektowych(TListaBazowa& lista, const QString& tytul, IGUIDok* guiDok);

class TfrmObjQueryEditor : public TQVForm {
    Q_OBJECT
public:
    static constexpr int AnalizujCoMs = 1000;  // at most so often at a change; otherwise when the program comes to rest

    TfrmObjQueryEditor(TListaBazowa& lista, const QString& tytul, IGUIDok* guiDok);

    void WczytajZapytanie(const QString& zapytanie);  // it is no step to undo
    void WczytajZPliku(const QString& plik);          // these two show their errors
    void ZapiszWPliku(const QString& plik);
    void UpdateActions() override;

    TQVRichEdit* const memQuery;
    TfrmQVObjSelectResult* const FQVObjSelectResult;
    TQVPopupMenu* const ppmMemQuery;
    TQVPopupMenu* const ppmRepozytoriumZapyt;
    TStringList FHistoriaObjQuery;      // the newest first
    TStringList FRepozytoriumObjQuery;  // name=query

protected:
    void DoShow() override;
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;

private:
    QAction* DodajAkcje(const QString& nazwa, const QString& ikona, void (TfrmObjQueryEditor::*wykonaj)());
    QLayout* UtworzPasekOpcji();
    void memQueryChange();
    void OdswiezAkcje();
    void AnalizujZapytanie(bool bezwarunkowo);

    bool Kompiluj(TQVObjectFilter& filtr);
    bool PobierzParametry(TQVObjectFilter& filtr);
    void WykonajZapytanie();
    void aExecuteExecute();
    void aSaveExecute();
    void aWyczyscExecute();
    void butLoadClick();
    void butGeneratorClick();
    void WyczyscWynik();

    void IdzWHistorii(int oIle);
    void OdswiezPrzyciskiHistorii();

    void opcDodajDoRepozytoriumClick();
    void butRepozZapytClick();
    void DodajPozycjeRepozytorium(const QString& linia);
    void UsunZRepozytorium(const QString& linia, QMenu& pozycja);

    TListaBazowa& FQVObjectList;
    IGUIDok* const FIntGUIDok;
    const QString FResultTitle;
    QAction *aExecute = nullptr, *aSave = nullptr, *aWyczysc = nullptr, *opcDodajDoRepozytorium = nullptr;
    TQVButton *butHistoriaLewo = nullptr, *butHistoriaPrawo = nullptr, *butRepozZapyt = nullptr;
    int FAktPozWHist = 0;
    std::vector<int> FPoprzWybranePola;

    qint64 FCzasOstatniejAnalizy = 0;
    int FPierwszaLinia = -1, FOstatniaLinia = -1;
    bool FBylaZmiana = false, FTrwaAnalizaZapytania = false, FTrwaRozpakowanie = false;
};
