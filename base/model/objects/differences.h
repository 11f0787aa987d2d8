// What differs between two states of an object, as a tree that can be described to people.
//
//     TListaRoznic roznice;
//     if (PorownajObiekty(zapisany, obecny, roznice)) log += roznice.OpisTekstowy();
#pragma once

#include "base/model/lists/lists.h"

class TListaRoznic;
class TRoznica;

enum TOperRoznicy : quint8 { orZmieniono, orDodano, orUsunieto };

// May change the texts of a line. True: `pole` is the whole line now, and an empty one leaves it out.
// The wide description does not ask for the answer.
using TOnDajTresciRoznicy = std::function<bool(const TRoznica& roznica, QString& pole, QString& bylo, QString& jest)>;

class TListaRoznic : public TListaTyp<TRoznica> {
    LISTA(TListaRoznic);

    QString OpisTekstowy() const override { return DajOpisTekstowy({}); }
    QString OpisTekstowyWide() const { return DajOpisTekstowyWide({}); }
    QString DajOpisTekstowy(const TOnDajTresciRoznicy& onDajTresci) const;
    QString DajOpisTekstowyWide(const TOnDajTresciRoznicy& onDajTresci) const;  // counts elements from 0
    void DajNazwyZmienPol(TStringList& nazwy, const QString& prefiks = {}) const;
    void UsunZeroweDaty();  // "1899-12-30 12:00" becomes "12:00"
};

class TRoznica : public TObiekt {
    KLASA(TRoznica, TObiekt);
    POLE(0, Pole, TPoleString);  // the name of the field, or the path that chose it; empty for an element of a list
    POLE(1, Bylo, TPoleString);
    POLE(2, Jest, TPoleString);
    POLE(3, Oper, TPoleByte);          // TOperRoznicy
    PODOBIEKT(4, Podp, TListaRoznic);  // fields of an object, elements of a list
    POLE(5, Elem, TPoleInteger);       // the number of an element
    POLE(6, Wide, TPoleBoolean);       // the texts are carriers, as those of TPoleWideString
    POLE(7, Opis, TPoleString);

    bool MaPodpola() const { return PodpLubNic() && !PodpLubNic()->ListaPusta(); }
    QString OpisTekstowy() const override;
    QString SciezkaDoPola() const;  // from the outermost difference: "Pozycje[2].Kod"
    void DajNazwyZmienPol(TStringList& nazwy, const QString& prefiks = {}) const;
    void UsunZeroweDaty();
};

// How TRoznica and TListaRoznic become lines.
struct TOpisRoznic {
    TStringList& Opis;
    const TOnDajTresciRoznicy& OnDajTresci;
    bool Wide = false;

    void Dopisz(const TListaRoznic& roznice, const QString& akapit = {}, bool tylkoStan = false) const;
    void Dopisz(const TRoznica& roznica, const QString& akapit = {}, bool tylkoStan = false) const;

private:
    void DopiszElement(const TRoznica& element, const QString& poczatek, const QString& akapit, bool tylkoStan) const;
};

struct TOpcjeRoznic {
    bool WszystkiePola = false;  // also those that are not stored
    bool OproczPol = false;      // the chosen fields are those to leave out
};

// Fields are chosen by number, name or path; none means all. Whether anything differs.
bool PorownajObiekty(const TObiektBazowy& bylo, const TObiektBazowy& jest, TListaRoznic& roznice, TStale pola = {},
    const TOpcjeRoznic& opcje = {});
