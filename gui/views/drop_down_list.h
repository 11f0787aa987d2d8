// A list without a border that drops down under an edit, and marks the searched text in its items.
#pragma once

#include "gui/controls/plain.h"

// The inside of the list for so many items, the widest of which has `najszersza` pixels.
QSize RozmiarListyRozwijanej(int ilePozycji, int wysokoscPozycji, int najszersza, int szerKontrolki, int szerPaska);

// A window of its own, in front of its owner's. Going into it is no exit from the edit.
class TfrmDropDownList : public TKontrolka<QFrame> {
    Q_OBJECT
public:
    using TGdyMysz = TZdarzenie<void(QWidget& lista, const QMouseEvent& e)>;
    using TGdyKlawisz = TZdarzenie<void(QWidget& lista, int& klawisz, Qt::KeyboardModifiers mod)>;

    // It ends with its owner.
    static TfrmDropDownList* CreateDropDownListForm(
        QWidget& owner, QWidget& kontrolkaParent, TGdyMysz listBoxOnMouseUp, TGdyKlawisz listBoxOnKeyDown);
    int IleSasiadow() const override { return 0; }

    void ShowDropdown(const QString& szukanyOpis);  // after filling lbListBox; the focus stays where it is
    void WejdzDoListy();                            // gives it the keyboard
    void setVisible(bool widoczna) override;        // hiding gives the focus back to the control

    TQVListBox* const lbListBox;

protected:
    bool eventFilter(QObject* obiekt, QEvent* e) override;

private:
    explicit TfrmDropDownList(QWidget& owner);
    void WrocDoKontrolki();

    QPointer<QWidget> FKontrolkaParent;
    QString FSzukanyOpis;
    TGdyMysz FListBoxOnMouseUp;
    TGdyKlawisz FListBoxOnKeyDown;
};
