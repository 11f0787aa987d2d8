// The adding machine behind the calculator's window: a register, a pending operation and a paper tape.
#pragma once

#include "base/core/text.h"
#include <QStringList>

enum TStanKalkulatora { stan0, stan1, stan2 };  // nothing pending, an operation pending, a result shown

class TKalkulator {
public:
    static QString Formatuj(double wartosc);  // the decimal separators of all lines stand in one column

    // `znak` is one of * + - / =. The input is cleared when it has been used.
    void ObsluzZnak(char16_t znak, QString& wejscie);
    void Kasuj();  // the register stays
    QString Wynik() const;

    QStringList Tasma;
    double Rejestr = 0;
    TStanKalkulatora Stan = stan0;
    char16_t Operacja = u' ';

private:
    void Wykonaj(QString& wejscie);
    void DodajLinie(QChar znak, double wartosc) { Tasma += znak + Formatuj(wartosc); }
};
