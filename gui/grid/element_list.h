// A titled list of texts with a search box. The box finds an element or, with the filter on, hides all the others.
#pragma once

#include "base/text/string_list.h"
#include "gui/controls/edit.h"
#include "gui/controls/plain.h"
#include "gui/controls/standard.h"
#include "gui/forms/nested_frame.h"

class TfraListaElem : public TQVFrame {
    Q_OBJECT
public:
    explicit TfraListaElem(const QString& nazwa, QWidget* rodzic = nullptr);

    TQVLabel* labTytul = nullptr;
    TQVEdit* edSzukaj = nullptr;
    TQVCheckBox* cbxFiltruj = nullptr;
    TQVListBox* lbxLista = nullptr;
    bool Wytlusc = false;  // elements whose object is a grouping column of a grid are bold

    TStringList& ListaElem() { return FListaElem; }  // all elements; call OdswiezWidok after a change
    void RozpakujDane(const TStringList& lista);
    void SpakujDane(TStringList& lista) const;
    int NrElementu(const QString& tekst, TObiektLinii obiekt) const;  // -1: none; two columns may have one title
    void DodajDoListyElem(int indeks, const QString& tekst, TObiektLinii obiekt);  // not a second time
    void UsunZListyElem(const QString& tekst, TObiektLinii obiekt);
    void Filtruj();
    void OdswiezWidok();  // keeps the selected element

    // What the list box shows.
    QString Tekst(int nr) const { return lbxLista->item(nr)->text(); }
    TObiektLinii Obiekt(int nr) const;
    std::optional<QString> Zaznaczony() const;
    void Zaznacz(const std::optional<QString>& tekst);  // nothing when it is not shown
    void ZaznaczElement(const QString& tekst, TObiektLinii obiekt);

private:
    void Szukaj();
    void PiszWSzukanym(char16_t& znak);
    void RysujElement(TKanwa& kanwa, int nr, const QRect& r, TOwnerDrawState stan);

    TStringList FListaElem;
    QString FSzukane;  // trimmed, in capitals
    qint64 FOstKlawisz = 0;
};
