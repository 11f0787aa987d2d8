// The packages of box 31: from the invoice goods, entered by hand, or entered once for every position.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/everywhere.h"

// What becomes of the count of a package that is in the list already.
enum TDecyzjaLiczbaOpak { tdloPomin, tdloZastap, tdloDodaj };

bool JestOpakowanieMasowe(QStringView rodzOpak);  // goods in bulk, which have no count

class TSADOpakowanie : public TObiekt {
    KLASA(TSADOpakowanie, TObiekt);
    POLE(0, RodzOpak, TPoleString, .rozmiar = 2);
    POLE(1, ZnakiOpak, TPoleString, .rozmiar = 42);
    POLE(2, LiczbaOpak, TPoleInteger);
    POLE(3, WgFaktur, TPoleBoolean);
    POLE(4, OpisRodzOpak, TPoleString, .zapisywane = false);
    POLE(5, Wszedzie, TPoleBoolean);
    POLE(6, IDOpak, TPoleInteger);
    POLE(7, ZerujLiczbeOpak, TPoleBoolean, .zapisywane = false);

    bool OpakowanieMasowe() const { return JestOpakowanieMasowe(RodzOpak()); }

    void SetBylyZmiany(int nrPola) override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

// Ordered by kind, marks and WgFaktur, in any letter case.
class TSADListaOpakow : public TListaTyp<TSADOpakowanie> {
    LISTA(TSADListaOpakow);

    TZnalezione JestOpakowanie(const QString& rodzOpak, const QString& znakiOpak) const;
    void PosortujOpakowania();

    // Answers whether the package is a new one.
    bool DopiszOpakowanie(int liczbaOpak, bool jestLiczbaOpak, const QString& rodzOpak, const QString& znakiOpak,
        TDecyzjaLiczbaOpak coZLiczbaOpak);
    // The counts of invoice goods add up, and replace a count that was entered by hand.
    void DodajOpakZFakt(int liczbaOpak, bool jestLiczbaOpak, const QString& rodzOpak, const QString& znakiOpak);
    void DodajListeOpak(const TSADListaOpakow& opakowania, bool ignorujZnaki);  // each as by DodajOpakZFakt
    // A package that is there takes the given count, and its `Wszedzie` is cleared.
    void DolaczOpakowanie(const TSADOpakowanie& opakowanie, bool wgFakt);
    void DodajOpakowaniaZFakt(const TSADListaOpakow& opakowania);  // each as by DolaczOpakowanie

    bool ZapiszZmianyOpakowan(const TZmianyWszedzie& zmiany);
    void UsunZbedneIDOpak() { UsunZbedneIDWszedzie(*this); }

    bool SaOpakowaniaWszedzie() const;
    bool ReczneIWgFaktur() const;     // it holds both kinds
    int SumaOpakowan() const;         // a bulk package counts as one
    QString SumyOpakWgTypow() const;  // "3 CT; 1 PX"
    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);
};
