// Lets the user pick one of some texts: as radio buttons or, when they are many, from a combo box.
#pragma once

#include "gui/forms/form.h"

class QLabel;
class TOknoWyboru;
class TQVCheckBox;
class TQVExtComboBox;
class TQVRadioGroup;

struct TOpcjeWyboru {
    TZdarzenie<void(const QStringList& pozycje, int wybor, TOknoWyboru& okno)> OnZmianaWyb{};  // also when it moves
    int MaxPozycjiRadio = 20;
    bool TylkoPodglad = false;
    int MinSzerokosc = 0;
    QString Komentarz{};
    bool BezAnuluj = false;
    QString Opcja{};  // the caption of a check box; empty: there is none
    bool StanOpcji = false;
};

// The items are the lines of `pozycje`; "&" marks a shortcut, and "&&" is the sign itself.
// `wybor` is where it starts, and changes only with OK.
bool WybierzZListy(const QString& naglowek, const QString& opis, const QString& pozycje, qint16& wybor,
    const TOpcjeWyboru& opcje = {});

// The height of a radio button when so many share `miejsce` pixels. None: they do not fit.
std::optional<int> WysokoscPozycjiWyboru(int miejsce, int ilePozycji);

class TOknoWyboru : public TQVForm {
    Q_OBJECT
public:
    explicit TOknoWyboru(QWidget* rodzic = nullptr);

    virtual void UstawOknoWyboru(
        const QString& naglowek, const QString& opis, const QString& pozycje, qint16 wybor, const TOpcjeWyboru& opcje);
    qint16 Wybor() const { return FWybor; }
    bool StanOpcji() const;

protected:
    void DoShow() override;
    void KeyDown(int& klawisz, Qt::KeyboardModifiers mod) override;
    bool eventFilter(QObject* obiekt, QEvent* e) override;

private:
    int UstawListe(const QString& opis);  // both give the width that they need
    int UstawPrzyciski(const QString& opis, int wysokoscPozycji);
    void Wybierz(int nr);
    void ZglosZmiane();

    QLabel* labKomentarz = nullptr;
    TQVRadioGroup* rgLista = nullptr;
    TQVExtComboBox* cmbLista = nullptr;
    TQVCheckBox* chbOpcja = nullptr;
    QWidget* butAnuluj = nullptr;
    QStringList FPozycje, FSkroty;
    TOpcjeWyboru FOpcje;
    qint16 FWybor = 0;
};
