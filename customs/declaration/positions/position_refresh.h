// What a position takes over from its invoice goods.
#pragma once

#include "customs/declaration/declaration_part.h"

class IUslugiJednostekZwyczajowych;
class TRozbijacz;
class TStringList;

class TOdswiezaniePozycji : public TCzescPozycji<TOdswiezaniePozycji> {
public:
    // Replaces all that has come from invoices; entries made by hand and those that stand everywhere stay.
    // The sets are not refreshed.
    void OdswiezDaneWgFaktur(int nrPoz, bool pominPole44 = false);
    bool OdswiezMasyIWartoscWgFaktur();  // false: an amount lacks a rate, and is left without a value
    bool OdswiezWartoscWgFaktur();       // likewise; the masses stay, since they may have been entered
    void OdswiezOpisWgFaktur(bool zerujOpisWgFakt);
    // What tells the user which goods a description is wanted for: one good, or all of the position.
    QString DajKontekstDlaOpisyTow(const TSADTowarFakt* towar = nullptr) const;
    bool KopiujIloscUzupZPola31();  // whether box 41 has got a quantity

    // ---- Permits and invoices in box 44, with the quantities of the goods.
    void WyznaczIlosciWgPozw(const TStringList& kodyDokum, const TStringList& kodyFakt, const TStringList* pominKody);
    // Answers whether the good has written its quantity. No `kodyFakt` means any code.
    bool DodajFaktureDoPola44(const TSADFaktura& faktura, const TSADUE* sad, const TStringList* kodyFakt,
        IUslugiJednostekZwyczajowych* uslugi, const TSADTowarFakt* towar, bool wgFaktur, const TStringList* pominKody);
    void DodajFakturyTowarowDoPola44(const TStringList* pominKody);  // those of all its goods, without quantities

    // ---- Splitting over its goods. 0 or false when a rate is missing; false also without goods or a declaration.
    double RozbijKwoteDlaTowaru(double kwota, int nrTowaru, TRozbijacz* rozbijacz = nullptr) const;
    bool RozbijOplatyPozNaTow();
    bool RozbijKorektyDoDrukuNaTow();
};
