// The editors of the generated edit window: which control a field gets, where it stands, and how its value goes back.
#pragma once

#include "base/model/lists/lists.h"
#include <QRect>

class QFont;
class QWidget;
class TQVLabel;

// Also the order of the editors on the page.
enum TTypKontrolkiPola : quint8 { tkpJednowierszowa, tkpWielowierszowa, tkpPrzycisk };

class TPoleEdycji : public TObiekt {
    KLASA(TPoleEdycji, TObiekt);
    POLE(0, IndPolaObiektu, TPoleSmallint);
    POLE(1, TypKontrolki, TPoleByte);  // a TTypKontrolkiPola

    // The window owns both; either may be missing.
    TQVLabel* Etykieta = nullptr;
    QWidget* Kontrolka = nullptr;

    // Makes the control for the field IndPolaObiektu and, where it has no caption, its label. Neither has a parent yet.
    void UtworzEdytor(const TObiekt& obiekt, const QFont& czcionkaOkna);
    void UtworzEtykiete(const QString& nazwa, const QString& tekst, const QFont& czcionkaOkna);
    void OpiszPrzycisk(const TObiekt& obiekt);  // its hint and colour tell whether the nested object has data

    // An untouched editor is not written back: its text may be rounded, and a check box cannot show "no value".
    bool Zmienione() const { return Tresc() != FTrescPoczatkowa; }
    void ZapiszW(TObiekt& obiekt) const;  // a value that the field cannot hold is an error

    // These two show a field of the entry itself. Without `rozmPola` the longest text is the size of the field.
    void UstawRozmPola(QWidget& edycja, int nrPola) const;
    void WpiszDoPola(QWidget& edycja, int nrPola, int rozmPola = 0) const;

private:
    QString Tresc() const;

    QString FTrescPoczatkowa;
};

class TListaPolEdycji : public TListaTyp<TPoleEdycji> {
    LISTA(TListaPolEdycji);

    TPoleEdycji* GetPolaEdycji(int nrElem) const { return (*this)[nrElem]; }
    TPoleEdycji& DodajPoleEdycji(std::unique_ptr<TPoleEdycji> nowyElem = nullptr, int gdzie = NaKoniec);
};

bool PoleMaEdytor(const TObiekt& obiekt, int nrPola);  // one that is stored, and does not point at objects of others

// Comes with the sizes of the label and the control; a missing one has an empty rectangle.
struct TMiejsceEdytora {
    int TypKontrolki = tkpJednowierszowa;
    QRect Etykieta, Kontrolka;
};

constexpr int MarginesEdytorow = 15;

// Fills rows from the left; each kind of control begins a new one. The result is the room taken, with the margins.
QSize RozmiescEdytory(std::vector<TMiejsceEdytora>& edytory, int szerokoscStrony);
