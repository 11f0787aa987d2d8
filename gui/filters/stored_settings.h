// What filter panels and controls remember between runs. The platform loads and saves both texts. Main thread only.
#pragma once

#include "base/model/lists/lists.h"

// ---- Filter panels: lines "key=object text" or "key=number"

TStringList& KonfiguracjePaneliFiltrow();
QString DajTekstKonfigFiltrow();
void UstawTekstKonfigFiltrow(const QString& tekst);  // drops lines of any other shape

bool CzySzybkiFiltrWylaczony();  // by the program's settings, which are asked once

// ---- Controls: one text for each class of them

using TProcDajKonfig = TZdarzenie<QString()>;

class TKonfigKontrolek : public TObiekt {
    KLASA(TKonfigKontrolek, TObiekt);
    POLE(0, Nazwa, TPoleString);
    POLE(1, Konfig, TPoleString);

    TProcDajKonfig ProcZwrocKonfig;
};

class TListaKonfigKontrolek : public TListaTyp<TKonfigKontrolek> {
    LISTA(TListaKonfigKontrolek);
};

void RejestrujKonfigKontrolki(const QString& nazwa, QString& konfig, TProcDajKonfig proc);
TListaKonfigKontrolek* DajListeKonfigKontrolek();  // up to date; none before the start and after the end
void UstawListeKonfigKontrolek(const QString& tekst);
bool WczytanoKonfigKontrolek();

// ---- Both

QString TekstWJednejLinii(const TObiektBazowy& obiekt);             // its text form in one line
bool WczytajLubZeruj(TObiektBazowy& obiekt, const QString& tekst);  // a damaged text leaves it empty

void UtworzUstawieniaFiltrow();
void ZwolnijUstawieniaFiltrow();
