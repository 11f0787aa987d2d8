// Objects that are kept in a database table.
//
// After loading: PrzygotujPoWczytaniu, UstalWyroznik. Before saving: CzyBylyZmiany, UzupelnijDane.
// Most steps also reach the database objects inside, as fields or in lists.
#pragma once

#include "base/model/lists/lists.h"

// What the user does with an object.
enum TTypOperUslugi { tolDodajNowy, tolEdytuj, tolKopiuj, tolZmienOpis, tolImport, tolPodglad, tolUsun };

class TSetOfOperUslugi {
public:
    constexpr TSetOfOperUslugi(std::initializer_list<TTypOperUslugi> operacje) {
        for (const TTypOperUslugi operacja : operacje)
            FBity |= 1 << operacja;
    }
    constexpr bool Ma(TTypOperUslugi operacja) const { return FBity >> operacja & 1; }

private:
    int FBity = 0;
};

class TObiektDB : public TObiekt {
    KLASA(TObiektDB, TObiekt);
    POLE(0, dbID, TPoleInteger);
    POLE(1, GUID, TPoleString, .rozmiar = 22);
    POLE(2, WyroznikPocz, TPoleInteger, .zapisywane = false);  // the checksum of what was loaded

    virtual bool PoleWWyrozniku(const TObiekt& obiekt, int nrPola) const;
    virtual bool WyswietlBledy(const TStringList& bledy, bool pytajCzyPominac) const;  // whether to ignore them
    virtual void UzupelnijDane();
    virtual void WpiszIDMastera(int nrPola, int id);
    virtual void PrzygotujPoWczytaniu();
    virtual void UstalWyroznik();
    virtual void ZerujDaneBazowe(TSetOfOperUslugi operacje);  // a copy becomes a new object
    virtual bool CzyBylyZmiany();                             // of this object alone
    int WyliczWyroznik() const;
    bool BezZmian() const { return FBezZmian; }  // as CzyBylyZmiany found last

private:
    bool FBezZmian = false;
};

class TListaObiektowDB : public TListaTyp<TObiektDB> {
    LISTA(TListaObiektowDB);
};

// How errors of such objects are shown. Set by the windows at their start.
using TFunWyswietlBledy = std::function<bool(const TStringList& bledy, bool pytajCzyPominac)>;
void UstawWyswietlanieBledow(TFunWyswietlBledy funkcja);
