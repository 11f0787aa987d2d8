// Two lists side by side, the chosen elements and the available ones. Buttons, keys and the mouse move elements
// between them and put the chosen ones in order. An element is a text with an object, and both tell it apart.
#pragma once

#include "gui/grid/element_list.h"

class TRamkaWybierzElem : public TQVFrame {
    Q_OBJECT
public:
    explicit TRamkaWybierzElem(const QString& nazwa, QWidget* rodzic = nullptr);
    ~TRamkaWybierzElem() override;

    TfraListaElem* const fraWybrane;
    TfraListaElem* const fraDostepne;
    TZdarzenie<void(QWidget&)> OnZmiana;  // after each move that the user has caused

    void RozpakujDane(const TStringList& wybrane, const TStringList& dostepne);
    void SpakujDane(TStringList& wybrane, TStringList& dostepne) const;  // also what a filter hides
    void OdswiezWidok();

    bool ReadOnly() const { return FReadOnly; }
    void SetReadOnly(bool tylkoOdczyt);
    bool DostepneSorted() const { return FDostSorted; }
    void SetDostepneSorted(bool posortowane);
    void SetWytlusc(bool wytlusc) { fraWybrane->Wytlusc = fraDostepne->Wytlusc = wytlusc; }

    // `pozSkad` counts what the source shows, `pozGdzie` all elements of the target.
    void PrzeniesWiersz(
        TfraListaElem& skad, TfraListaElem& gdzie, int pozSkad, int pozGdzie, bool zglosZmiane, bool odswiezWidok);
    void PrzeniesBiezacy(TfraListaElem& skad, TfraListaElem& gdzie);
    void PrzeniesWszystko(TfraListaElem& skad, TfraListaElem& gdzie);

    bool DajZaznaczone(TStringList& lista) const;  // appends the selected text of each list; whether there was any
    QString DajZaznaczony() const;                 // the first of them
    QString DajAktywny() const;                    // that of the list with the focus

    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

protected:
    void resizeEvent(QResizeEvent* e) override;
    bool eventFilter(QObject* obiekt, QEvent* e) override;

private:
    QWidget* Przycisk(QAction*& akcja, const QString& nazwaAkcji, const QString& nazwa, const QString& ikona,
        const QString& podpowiedz, const std::function<void()>& czynnosc);
    void OdswiezAkcje();
    void ZglosZmiane();
    void PrzestawWybrany(int skad, int dokad);
    void ObsluzKlawisz(const TfraListaElem& lista, int& klawisz, Qt::KeyboardModifiers mod);
    bool ObsluzMysz(TfraListaElem& lista, const QMouseEvent& e);
    TfraListaElem* CelUpuszczenia(const TfraListaElem& skad, QPoint naEkranie) const;
    void Upusc(TfraListaElem& skad, TfraListaElem& gdzie, QPoint naEkranie);

    QWidget* const panWybrane;
    QWidget* const panDostepne;
    TQVActionList* const alstPrzyciski;
    QAction *aWLewo = nullptr, *aWPrawo = nullptr, *aWszystkoWLewo = nullptr, *aWszystkoWPrawo = nullptr;
    QAction *aGora = nullptr, *aDol = nullptr, *aNaPoczatek = nullptr, *aNaKoniec = nullptr;
    QLayout* FPrzyciski = nullptr;

    bool FReadOnly = false;
    bool FDostSorted = false;
    int FDragItem = -1;  // under the last press of the mouse
    QPoint FPoczatekCiagniecia;
    bool FCiagnie = false;
};
