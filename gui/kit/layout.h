// A window as one expression: named controls in rows, columns and groups.
//     setLayout(Kolumna({
//         Grupa(u"Konto"_s, Pola({{u"Numer:"_s, numer = Nowa<TQVEdit>(u"edNumer"_s)}})),
//         Wiersz({{}, Zamykajacy(u"butOk"_s, u"&OK"_s, mrOk), Zamykajacy(u"butAnuluj"_s, u"Anuluj"_s, mrCancel)}),
//     }));
// Braces, not parentheses, hold the parts: C++ builds them in the order written only between braces.
#pragma once

#include "gui/controls/button.h"
#include "gui/kit/any_control.h"
#include <QLabel>
#include <QLayout>
#include <QTabWidget>

struct TElement {
    QWidget* widget = nullptr;
    QLayout* uklad = nullptr;
    TElement() = default;  // {} is a stretch
    TElement(QWidget* w) : widget(w) {}
    TElement(QLayout* l) : uklad(l) {}
};
using TElementy = std::initializer_list<TElement>;
struct TPoleZNapisem {
    QString napis;
    TElement pole;
};

struct TStronaOkna {
    QString nazwa, tytul;
    QLayout* zawartosc = nullptr;
};

// The name is data: code, settings and tests find the control by it.
template<class T> T* Nowa(const QString& nazwa, const QString& tekst = {}) {
    auto* w = new T;
    w->setObjectName(nazwa);
    if (!tekst.isEmpty()) UstawTekstKontrolki(*w, tekst);
    return w;
}
QLayout* Wiersz(TElementy e);
QLayout* Kolumna(TElementy e);
QLayout* Pola(std::initializer_list<TPoleZNapisem> pola);   // labels in one column, fields in the other
QLayout* Siatka(std::initializer_list<TElementy> wiersze);  // {} leaves a cell empty
QLayout* BezMarginesow(QLayout* uklad);                     // for a frame or a panel inside a window
QTabWidget* Strony(const QString& nazwa, std::initializer_list<TStronaOkna> strony);
QWidget* Grupa(const QString& tytul, QLayout* zawartosc);
QLabel* Napis(const QString& tekst);
TQVButton* Zamykajacy(const QString& nazwa, const QString& tekst, int modalResult);  // mrCancel also answers Esc
template<class T> T* Staly(T* w, int szer, int wys) {
    w->setFixedSize(szer, wys);
    return w;
}
