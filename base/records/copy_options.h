// How rows of a grid are copied to the clipboard: the ways that users have saved, for each grid.
#pragma once

#include "base/model/lists/lists.h"

// The numbers are stored.
enum TKtoreWiersze : quint8 { kwBiezacaKomorka, kwBiezacyWiersz, kwZaznaczone, kwWszystkieWiersze };
enum TGdzieKopiowac : quint8 { gkSchowek, gkArkusz, gkCSV };

class TDaneKolumny : public TObiekt {
    KLASA(TDaneKolumny, TObiekt);
    POLE(0, NazPola, TPoleString);
    POLE(1, OpisKol, TPoleString, .zapisywane = false);
};

class TListaDaneKolumny : public TListaTyp<TDaneKolumny> {
    LISTA(TListaDaneKolumny);
};

class TKonfKopiowania : public TObiekt {
    KLASA(TKonfKopiowania, TObiekt);
    POLE(0, GUIDOpcji, TPoleString);
    POLE(1, Separator, TPoleString);
    POLE(2, Jako1Wiersz, TPoleBoolean);
    POLE(3, ZNaglowGrup, TPoleBoolean);
    POLE(4, JestGrupow, TPoleBoolean);
    POLE(5, BezNazwKolumn, TPoleBoolean);
    POLE(6, OtworzPoSkop, TPoleBoolean);
    POLE(7, GdzieKopiowac, TPoleByte);
    POLE(8, KtoreWiersze, TPoleByte);
    PODOBIEKT(9, CoKopiowac, TListaDaneKolumny);
    POLE(10, NazwaOpcji, TPoleString);
};

class TListaKonfKopiowania : public TListaTyp<TKonfKopiowania> {
    LISTA(TListaKonfKopiowania);
};

// One of the user's own.
class TKonfKopiowaniaUzyt : public TKonfKopiowania {
    KLASA(TKonfKopiowaniaUzyt, TKonfKopiowania);
    POLE(11, Publiczna, TPoleBoolean);  // other users see it
};

class TListaKonfKopiowaniaUzyt : public TListaTyp<TKonfKopiowaniaUzyt> {
    LISTA(TListaKonfKopiowaniaUzyt);
};

// The same while it is being chosen.
class TOpcjeKopiowDlaGrida : public TKonfKopiowaniaUzyt {
    KLASA(TOpcjeKopiowDlaGrida, TKonfKopiowaniaUzyt);
    PODOBIEKT(12, KolumnyGrida, TListaDaneKolumny);
    POLE(13, ZapiszKonf, TPoleBoolean);
};

// Another user's. Only which one it is and whether to use it is stored: the rest stays with its owner.
class TKonfKopiowaniaCudza : public TKonfKopiowania {
    KLASA(TKonfKopiowaniaCudza, TKonfKopiowania);
    CECHY_POLA(Separator, cechy.zapisywane = false);
    CECHY_POLA(Jako1Wiersz, cechy.zapisywane = false);
    CECHY_POLA(ZNaglowGrup, cechy.zapisywane = false);
    CECHY_POLA(JestGrupow, cechy.zapisywane = false);
    CECHY_POLA(BezNazwKolumn, cechy.zapisywane = false);
    CECHY_POLA(OtworzPoSkop, cechy.zapisywane = false);
    CECHY_POLA(GdzieKopiowac, cechy.zapisywane = false);
    CECHY_POLA(KtoreWiersze, cechy.zapisywane = false);
    CECHY_POLA(CoKopiowac, cechy.zapisywane = false);
    POLE(11, Uzytkownik, TPoleString, .zapisywane = false);
    POLE(12, Uzyj, TPoleBoolean);

    void UsunCudzeDane() { ZerujDaneOprocz({nrNazwaOpcji}); }
};

class TListaKonfKopiowaniaCudza : public TListaTyp<TKonfKopiowaniaCudza> {
    LISTA(TListaKonfKopiowaniaCudza);
};

class TKonfKopiowDlaGrida : public TObiekt {
    KLASA(TKonfKopiowDlaGrida, TObiekt);
    POLE(0, AdresGrida, TPoleString);
    PODOBIEKT(1, KonfKopiow, TListaKonfKopiowaniaUzyt);
    PODOBIEKT(2, KonfCudze, TListaKonfKopiowaniaCudza);
};

class TListaKonfDlaGrida : public TListaTyp<TKonfKopiowDlaGrida> {
    LISTA(TListaKonfDlaGrida);
};

class TKonfigKopiowDoSchowka : public TObiekt {
    KLASA(TKonfigKopiowDoSchowka, TObiekt);
    PODOBIEKT(0, KonfGridow, TListaKonfDlaGrida);
};

// That of the process, made at first use. The platform loads and saves it.
TKonfigKopiowDoSchowka& DajKonfigKopiowDoSchowka();
void ZwolnijKonfigKopiowDoSchowka();
