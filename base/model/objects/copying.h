// A copy of a tree of objects: references inside the tree shall point into the copy.
#pragma once

#include "base/model/fields/reference.h"
#include <QHash>
#include <list>
#include <unordered_map>

// Objects met while a tree is copied or read, numbered from 1.
// A hook of their class may free one meanwhile: then its number stands for none.
class TSpisObiektow : private TWskazujacy {
public:
    TSpisObiektow() = default;
    ~TSpisObiektow() override;
    Q_DISABLE_COPY(TSpisObiektow)

    int Dodaj(TObiektBazowy& obiekt);  // one that is here already only uses up a number
    int NumerLubDodaj(TObiektBazowy& obiekt);
    void PominNumer() { FObiekty.push_back(nullptr); }
    void CofnijNumer();  // forgets the last one
    TObiektBazowy* Obiekt(int numer) const { return numer > 0 && numer <= Ile() ? FObiekty[numer - 1] : nullptr; }
    int Numer(const TObiektBazowy& obiekt) const;
    int Ile() const { return int(FObiekty.size()); }

private:
    void ZerujRefDo(TObiektBazowy& obiekt) override { FObiekty[Numer(obiekt) - 1] = nullptr; }

    std::vector<TObiektBazowy*> FObiekty;
    mutable std::unordered_map<const TObiektBazowy*, int> FIndeks;  // of the first FZindeksowane objects
    mutable int FZindeksowane = 0;
};

enum TTrybKopiowaniaDanych { tkdDomyslny, tkdPolaPrzodka };  // only what the common ancestor of both classes has

// One lives as long as something is copied. At its end, also after an error, references that were copied with their
// objects point at the copies.
class TKopierDanych {
public:
    explicit TKopierDanych(TTrybKopiowaniaDanych tryb = tkdDomyslny) : Tryb(tryb) {}
    ~TKopierDanych();
    Q_DISABLE_COPY(TKopierDanych)

    // What to read instead of an object that stands in the target or around it and would change meanwhile:
    // a copy, which is there until the end.
    const TObiektBazowy& ZrodloDla(const TObiektBazowy& cel, const TObiektBazowy& zrodlo);

    void KopiowanoDane(const TObiektBazowy& skad, TObiektBazowy& dokad);
    void KopiowanoCzesc(const TObiektBazowy& skad, TObiektBazowy& dokad);  // its fields are told one by one
    void KopiowanoPole(TObiekt& obiekt, int nrPola);                       // of an object not copied as a whole
    void Pominieto(const TPole& pole);  // a part without data, or unknown to the class: nothing in the copy may mean it
    void KopiowanoReferencje() { FSaReferencje = true; }

    // The copy of `cel`, or `cel` itself when it was not copied. None for a part that was left out, and for a copy that
    // a hook has freed.
    TObiektBazowy* KopiaLubOryginal(TObiektBazowy* cel) const;

    TTrybKopiowaniaDanych Tryb;

private:
    void PrzepnijReferencje();

    std::vector<const TObiektBazowy*> FOryginaly;
    TSpisObiektow FKopie;
    std::vector<int> FCzesciowe;  // the numbers of copies that also hold references of their own
    bool FSaReferencje = false;
    QHash<const TObiektBazowy*, int> FNumery;  // filled only when there are references
    std::list<std::pair<TPoleRefObiektu, int>> FPola;
    std::vector<std::unique_ptr<TObiektBazowy>> FMigawki;                         // copies of sources...
    std::unordered_map<const TObiektBazowy*, TPoleRefObiektu> FOryginalyMigawek;  // ...and what they were made from
};
