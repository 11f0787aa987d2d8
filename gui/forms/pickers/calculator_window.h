// The calculator: one modeless window on top of the others. It writes its result into the field in which the user
// was working.
#pragma once

#include "gui/forms/form.h"
#include "gui/forms/in_host.h"
#include "gui/forms/pickers/calculator.h"
#include "gui/kit/clock.h"

class QListWidget;
class TQVButton;
class TQVEdit;

// PokazKalkulator stands in in_host.h, which needs no widgets.
bool CzyKalkulatorWidoczny();
void ZamknijKalkulator();
QWidget* DajKalkulator();  // or none

// A grid whose cells can take the result. The list grid is none: it has no cells to type in.
class IGridDoEdycji : public virtual IInterface {
public:
    virtual bool PozwalaNaEdycje() const = 0;
    virtual void SetEditText(const QString& tekst) = 0;  // of the current cell
    virtual void SelectCell() = 0;                       // checks that cell as if it had just been selected
};

class TOknoKalkulatora : public TQVForm {
    Q_OBJECT
public:
    TOknoKalkulatora();
    ~TOknoKalkulatora() override { disconnect(FZmianaFokusu); }

protected:
    void WczytajUstawieniaOkna() override;
    void DoClose(TCloseAction& akcja) override;
    void resizeEvent(QResizeEvent*) override;

private:
    TQVButton* PrzyciskOperacji(const QString& nazwa, char16_t znak);
    void PowiazSasiadow();
    void ZnakWejscia(char16_t& znak);
    void ObsluzZnak(char16_t znak);
    void Kasuj();
    void PokazOperacje(char16_t znak);
    void UstalAktywnePole();
    void WyjdzSpodOknaModalnego();
    void WstawDoPola(bool zamknij);

    TKalkulator FKalkulator;
    QListWidget* lbxWyniki = nullptr;
    TQVEdit* edDane = nullptr;
    TQVButton* butDoPola = nullptr;
    TQVButton* butDoPolaIZamknij = nullptr;
    QWidget* shpOperacja = nullptr;
    QHash<char16_t, TQVButton*> FPrzyciski;
    std::vector<QPointer<QWidget>> FOkna;  // the others, in the order in which they were active
    QPointer<QWidget> AktywnePole;
    QMetaObject::Connection FZmianaFokusu;
    TTimer timTestDoPola;
};
