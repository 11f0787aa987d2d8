// Guarantees and the amounts charged to them.
#pragma once

#include "base/model/lists/lists.h"
#include "base/model/lists/text_list_field.h"
#include "customs/declaration/declaration_fwd.h"
#include "customs/declaration/records/small_records.h"
#include <optional>

class TSADGwarancja : public TObiekt {
    KLASA(TSADGwarancja, TObiekt);
    POLE(0, Kod, TPoleString, .rozmiar = 1);
    POLE(1, Numer, TPoleString, .rozmiar = 37);
    POLE(2, NumerGRN, TPoleBoolean);
    POLE(3, KodDostepu, TPoleString, .rozmiar = 4);
    POLE(4, UrzadGwar, TPoleString, .rozmiar = 8);
    POLE(5, NiewaznaNaUE, TPoleBoolean);
    PODOBIEKT(6, NiewaznaNaKraje, TSADListaWylaczKraj);
    POLE(7, OpisKodu, TPoleString, .zapisywane = false);
    POLE(8, TINGlZobow, TPoleString, .rozmiar = 17);
    POLE(9, DozwoloneFirmy, TPoleString);

    std::unique_ptr<TSADGwarancja> KlonujObiekt(bool zRodzicem = false) const {
        return Klonuj(*this, zRodzicem ? Rodzic() : nullptr);
    }
    static int DajKontekstSlownikaGwar(const TObiektBazowy* sad);
};

// A country for which a guarantee is not valid.
class TSADWylaczKraj : public TObiekt {
    KLASA(TSADWylaczKraj, TObiekt);
    POLE(0, KodKraju, TPoleString, .rozmiar = 2);
    POLE(1, NazwaKraju, TPoleString, .zapisywane = false);
};

class TSADListaWylaczKraj : public TListaTyp<TSADWylaczKraj> {
    LISTA(TSADListaWylaczKraj);

    QString OpisTekstowy() const override;  // "(CH,NO)"
};

// An amount charged to a guarantee. WgAutom marks those that the program has worked out.
class TSADDaneCAL : public TObiekt {
    KLASA(TSADDaneCAL, TObiekt);
    POLE(0, Kwota, TPoleDouble);
    POLE(1, Waluta, TPoleString, .rozmiar = 3);
    POLE(2, NrGwar, TPoleString, .rozmiar = 24);
    POLE(3, WgAutom, TPoleBoolean);
};

class TSADListaDaneCAL : public TListaTyp<TSADDaneCAL> {
    LISTA(TSADListaDaneCAL);

    // None: a rate is missing, which the caller has to report.
    std::optional<double> DajSumeZabezpPLN(TSADListaKursowWalut& kursyWalut) const;
    std::optional<double> DajSumeZabezpEUR(TSADListaKursowWalut& kursyWalut) const;
    bool SaZabezpReczne() const;
};

class TSADDaneTRO : public TDaneTRO {
    KLASA(TSADDaneTRO, TDaneTRO);
    PODOBIEKT(2, PrzyjecieDok, TDataGodzina);
    PODOBIEKT(3, Uwagi, TPoleStrList);
    PODOBIEKT(4, KoniecObsl, TDataGodzina, .etykieta = u"Zakończenie obsługi");
};
