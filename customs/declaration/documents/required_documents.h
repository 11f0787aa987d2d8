// Required documents, valuation details, tax references, the control office and seals.
#pragma once

#include "base/model/lists/lists.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/everywhere.h"

class TSADDokumWymag : public TObiekt {
    // The name given in POLE yields the getter, the setter and the nr constant used by searches
    // and clearing, as with Kod(), SetOpisKodu() and nrKod.
    KLASA(TSADDokumWymag, TObiekt);
    POLE(0, KodDokum, TPoleString, .rozmiar = 4);
    POLE(1, NrDokum, TPoleString, .rozmiar = 35);
    POLE(2, OpisKodu, TPoleString, .zapisywane = false);
    POLE(3, JmDokum, TPoleString);
    POLE(4, IloscDokum, TPoleDouble);
    POLE(5, PozIdDokum, TPoleInteger);
};

// A plain list, with no key or order of its own.
class TSADListaDokumWymag : public TListaTyp<TSADDokumWymag> {
    LISTA(TSADListaDokumWymag);
};

// The code identifies the entry. `Wszedzie` and `IDSzczeg` work as a pair: changing the first
// makes SetBylyZmiany call the helper that gives out the second.
class TSADSzczegWart : public TObiekt {
    KLASA(TSADSzczegWart, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 5);
    POLE(1, Wszedzie, TPoleBoolean);
    POLE(2, IDSzczeg, TPoleInteger);
    // Not saved with the declaration, so after reading it has to be looked up again from the code;
    // WczytajBrakujaceOpisy does this for the list.
    POLE(3, OpisKodu, TPoleString, .zapisywane = false);

    void SetBylyZmiany(int nrPola) override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

// The codes of valuation details, in their order.
class TSADListaSzczegWart : public TListaTyp<TSADSzczegWart> {
    LISTA(TSADListaSzczegWart);

    // `opis` is ignored when the code is already there.
    bool DodajSzczegGdyBrak(
        const QString& kod, const QString& opis = {}, int* gdzie = nullptr);  // whether it has added it
    bool ZapiszZmianySzczegWart(const TZmianyWszedzie& zmiany);
    void UsunZbedneIDDokum() { UsunZbedneIDWszedzie(*this); }
    void WczytajBrakujaceOpisy(const TObiektBazowy* sad = nullptr);
};

// The VAT number and the role together identify a reference. The other three fields take no part
// in searching or sorting, so two references that differ only in those count as the same one.
class TSADOdniesieniePodatkowe : public TObiekt {
    KLASA(TSADOdniesieniePodatkowe, TObiekt);
    POLE(0, Rola, TPoleString);
    POLE(1, NumerVAT, TPoleString);
    POLE(2, WgFaktur, TPoleBoolean);
    POLE(3, Wszedzie, TPoleBoolean);
    POLE(4, IDOdnies, TPoleInteger);

    QString TrescDlaPolaSAD() const;
    // Builds the text without looking at `WgFaktur`, so the caller decides when it applies.
    QString InfoOdniesWgFaktur(const QString& operacja) const;  // why the user cannot do that: "usunąć"

    void SetBylyZmiany(int nrPola) override;
    void UstawNiepuste(int nrPola, bool niepuste) override;
};

// Ordered by VAT number and role.
class TListaSADOdniesieniePodatkowe : public TListaTyp<TSADOdniesieniePodatkowe> {
    LISTA(TListaSADOdniesieniePodatkowe);

    void PosortujOdniesienia();
    TZnalezione JestOdniesienie(const QString& numerVAT, const QString& rola) const;
    // Only the number and the role of `wzor` are compared.
    TZnalezione JestOdniesienie(const TSADOdniesieniePodatkowe& wzor) const {
        return JestOdniesienie(wzor.NumerVAT(), wzor.Rola());
    }
    // These add a missing one in its place.
    TSADOdniesieniePodatkowe& DajOdniesienie(const QString& numerVAT, const QString& rola);
    // A newly added reference gets just the number and the role; `WgFaktur`, `Wszedzie` and the
    // identifier of `wzor` are not carried over.
    TSADOdniesieniePodatkowe& DajOdniesienie(const TSADOdniesieniePodatkowe& wzor) {
        return DajOdniesienie(wzor.NumerVAT(), wzor.Rola());
    }
    void DajNumOdniesPodat(TStringList& numery, QStringView rola = {}) const;  // appends; an empty role means any
    bool ZapiszZmianyOdniesPodat(const TZmianyWszedzie& zmiany);
};

// Three separate values: the class derives none from another, so changing the rate or the base
// leaves `KwotaVAT` as it was.
class TStawkaKwotaVAT : public TObiekt {
    KLASA(TStawkaKwotaVAT, TObiekt);
    POLE(0, KwotaVAT, TPoleDouble, .etykieta = u"Kwota VAT");
    POLE(1, StawkaVAT, TPoleDouble, .etykieta = u"Stawka VAT");
    POLE(2, PodstawaVAT, TPoleDouble, .etykieta = u"Podstawa VAT");
};

// Plain data without rules of its own: the code of the office, its name and its address in
// separate fields.
class TSADUCKontrolny : public TObiekt {
    KLASA(TSADUCKontrolny, TObiekt);
    POLE(0, KodUC, TPoleString, .rozmiar = 8);
    POLE(1, Nazwa, TPoleString, .rozmiar = 35);
    POLE(2, UlicaDom, TPoleString, .rozmiar = 35);
    POLE(3, KodPoczt, TPoleString, .rozmiar = 9);
    POLE(4, Miasto, TPoleString, .rozmiar = 35);
    POLE(5, Kraj, TPoleString, .rozmiar = 2);
};

class TSADZamkniecie : public TObiekt {
    KLASA(TSADZamkniecie, TObiekt);
    POLE(0, Numer, TPoleString, .rozmiar = 20);

    QString NazwaEdycjiPolaNr(int nrPola) const override;
};

// It has no key, and two seals with the same number both appear in OpisTekstowy.
class TSADListaZamkniec : public TListaTyp<TSADZamkniecie> {
    LISTA(TSADListaZamkniec);

    QString OpisTekstowy() const override;
};
